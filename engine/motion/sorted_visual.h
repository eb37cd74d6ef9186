#pragma once

#include "engine/widgets/drawing.h"

namespace engine {

// Something in the match's own space, where sorting layer and order alone decide what stands in front.
class SortedVisual : public Visual {
    FIELDS(SortedVisual, Visual, sortingLayer, sortingOrder)
public:
    std::string sortingLayer;  // by name; "" leaves that of the panel around it
    int sortingOrder = 0;

    void arrange(DrawOrder& order) const override {
        if (!sortingLayer.empty()) order.sortingLayer = sortingLayerNumber(sortingLayer);
        order.sortingOrder = sortingOrder;
    }

protected:
    SortedVisual() : Visual(Draws) {}
};

}  // namespace engine
