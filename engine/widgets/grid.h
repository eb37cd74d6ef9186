#pragma once

#include "engine/widgets/widget.h"

namespace engine {

// Lays out the shown children in their order, row by row: on demand, and whenever it is switched on.
class Grid : public Component {
    FIELDS(Grid, Component, cell, perRow, pivot)
    HANDLERS(arrange)
public:
    Vec2 cell{100, 100};
    int perRow = 0;                // 0: one row; 1: a column
    Pivot pivot = Pivot::TopLeft;  // where its own place lies among the middles of its cells

    void arrange();
    void enabled() override { arrange(); }
};

// Lays out the shown children in a row, or in a column, that has no end: what leaves the scroll view around it on one
// side comes back on the other. Its children should be longer than the view by one at least.
class WrapGrid : public Component {
    FIELDS(WrapGrid, Component, itemSize)
    HANDLERS(arrange)
public:
    float itemSize = 100;

    void arrange();
    void started() override;

private:
    void wrap();
};

}  // namespace engine
