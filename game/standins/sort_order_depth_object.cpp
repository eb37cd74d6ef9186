/*
 * Shifts the sorting order of the panels below an object and can put it back. DoCreate records
 * each panel's starting order, SetSortOrderDepth computes from that record, and DoDestroy restores
 * it.
 */
#include "game/standins/sort_order_depth_object.h"

#include "engine/widgets/panel.h"

namespace zorvane {

engine::Ref<SortOrderDepthObject> SortOrderDepthObject::DoCreate(engine::Object& object, eSetSortOrderDepthType) {
    const engine::Ref<SortOrderDepthObject> depth = object.getOrAdd<SortOrderDepthObject>();
    // Recorded once only; a second reading could take shifted orders for the starting ones.
    if (depth->startSortOrderTable.empty())
        for (const auto& panel : object.allBelow<engine::Panel>())
            depth->startSortOrderTable.emplace_back(panel, panel->sortingOrder());
    return depth;
}

void SortOrderDepthObject::DoDestroy(engine::Object& object) {
    const engine::Ref<SortOrderDepthObject> depth = object.get<SortOrderDepthObject>();
    if (!depth) return;
    // Depth 0 puts the panels back before the record is lost.
    depth->SetSortOrderDepth(0, eSetSortOrderDepthType::Default);
    depth->destroy();
}

void SortOrderDepthObject::SetSortOrderDepth(int inDepth, eSetSortOrderDepthType inType) {
    if (std::exchange(curSortOrderDepth, inDepth) == inDepth) return;
    // Counts from the start, so shifts do not add up: from 3, Sum with 10 gives 13, and then with
    // 20 gives 23. Panels that are gone are skipped.
    for (const auto& [panel, start] : startSortOrderTable)
        if (panel) panel->setSortingOrder(inType == eSetSortOrderDepthType::Sum ? start + inDepth : start);
}

}  // namespace zorvane
