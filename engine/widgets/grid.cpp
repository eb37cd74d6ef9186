/*
 * Places the shown children of an object in cells or in an endless row. Grid computes each place
 * from the child's index. WrapGrid lays out one round of items, and wrap then shifts by whole
 * rounds those that lie too far from the middle of the view; it runs again at each clipMoved of
 * the scroll view's panel.
 */
#include "engine/widgets/grid.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/scroll_view.h"

namespace engine {

COMPONENT(Grid)
COMPONENT(WrapGrid)

namespace {

std::vector<Ref<Object>> shownChildren(const Object& object) {
    std::vector<Ref<Object>> children = object.children();
    std::erase_if(children, [](const Ref<Object>& child) { return !child->activeSelf() || child->doomed(); });
    return children;
}

}  // namespace

void Grid::arrange() {
    const std::vector<Ref<Object>> children = shownChildren(object());
    // At least 1 even without children, as the rows are found by dividing by it.
    const int count = static_cast<int>(children.size()),
              columns = std::max(1, perRow > 0 ? std::min(perRow, count) : count);
    // Rounds up: 7 children in 3 columns need 3 rows.
    const int rows = (count + columns - 1) / columns;
    const Vec2 share = shareOf(pivot);
    // The share moves the cells over the grid's own place: with 0.5, 3 columns of 100 begin at
    // -100 and the middle one stands at 0.
    const float left = -share.x * cell.x * static_cast<float>(columns - 1);
    const float top = (1 - share.y) * cell.y * static_cast<float>(std::max(0, rows - 1));
    for (int i = 0; i < count; ++i)
        children[i]->setPosition({left + cell.x * static_cast<float>(i % columns),
                                  top - cell.y * static_cast<float>(i / columns), children[i]->position().z});
}

void WrapGrid::started() {
    const Ref<ScrollView> scroll = object().getAbove<ScrollView>();
    if (scroll) scroll->panel()->clipMoved.connect(this, [this] { wrap(); });
    arrange();
}

void WrapGrid::arrange() {
    const Ref<ScrollView> scroll = object().getAbove<ScrollView>();
    const bool down = scroll && !scroll->movesHorizontally();
    float at = 0;
    for (const Ref<Object>& child : shownChildren(object())) {
        child->setPosition(down ? Vec3{0, -at, 0} : Vec3{at, 0, 0});
        at += itemSize;
    }
    // The items were laid out from 0, wherever the view stands by now.
    wrap();
}

void WrapGrid::wrap() {
    const Ref<ScrollView> scroll = object().getAbove<ScrollView>();
    if (!scroll || !scroll->panel()) return;
    const std::vector<Ref<Object>> children = shownChildren(object());
    const Vec2 middle = scroll->panel()->clipArea().centre();
    const Vec3 centre = object().pointFromWorld(scroll->object().pointToWorld({middle.x, middle.y, 0}));
    const auto axis = scroll->movesHorizontally() ? &Vec3::x : &Vec3::y;
    const float round = itemSize * static_cast<float>(children.size());
    bool moved = false;
    for (const Ref<Object>& child : children) {
        Vec3 at = child->position();
        // Eight items of 100 make a round of 800. With the centre at 450, an item at 0 gives -450
        // / 800, which rounds to -1, and so moves to 800.
        const float turns = std::round((at.*axis - centre.*axis) / std::max(round, 1.f));
        if (turns == 0) continue;
        at.*axis -= turns * round;
        child->setPosition(at);
        moved = true;
    }
    if (moved) scroll->recompute();
}

}  // namespace engine
