/*
 * Answers the request for equipment presets with the tab and slot of each table row that is marked
 * open; nothing is read from the player or changed, and the request's content is ignored.
 */
#include "game/net/protocol/preset_records.h"
#include "game/tables/item_records.h"
#include "server/operations.h"

namespace server {

namespace {

// The slots that are open from the start.
ResponseResult list(Call& call, const ReqPreSetList&, ResPreSetList& reply) {
    for (const auto& slot : call.tables.rows<JEquipmentPresetSlotData>("JEquipmentPresetSlot"))
        if (slot.IsOpen) reply.preSetInfos.push_back({{.tabId = slot.GroupId, .slotId = slot.Id}});
    return ResponseResult::OK;
}

}  // namespace

void addPresetOperations(Operations& operations) { operations.add<Protocol::PreSetList>(list); }

}  // namespace server
