#include "game/net/protocol/away_operations.h"
#include "game/net/protocol/character_operations.h"
#include "game/net/protocol/equipment_operations.h"
#include "game/net/protocol/preset_operations.h"
#include "server/rules/goods.h"
#include "server/rules/rows.h"

namespace server {

namespace {

using Rules = JGlobalDataData;

// Buys one more expansion of what `bought` counts.
template <int ResUserInfo::*bought, int Rules::*most, int Rules::*goods, int Rules::*price>
ResponseResult expand(Call& call, const ReqBase&, ResSlotExpand& reply) {
    const Rules& rules = globalRules(call.tables);
    int& count = call.player.info.*bought;
    if (count >= rules.*most) return ResponseResult::MAX_EXPAND_SLOT;
    reply.slotCount = ++count;
    return pay(call, rules.*goods, rules.*price, reply.goodsList);
}

}  // namespace

void addSlotOperations(Operations& operations) {
    using Info = ResUserInfo;
    operations.add<Protocol::CharacterSlotExpand>(
        expand<&Info::characterSlotExpandCount, &Rules::MaxCharSlotExpandCount, &Rules::BuyCharSlotGoodsId,
               &Rules::BuyCharSlotCost>);
    operations.add<Protocol::InventorySlotExpand>(
        expand<&Info::inventorySlotExpandCount, &Rules::MaxEquipSlotExpandCount, &Rules::BuyEquipSlotGoodsId,
               &Rules::BuyEquipSlotCost>);
    operations.add<Protocol::AwayGameTicketSlotExpand>(
        expand<&Info::ticketSlotExpandCount, &Rules::MaxAwayGameSlotExpandCount, &Rules::BuyAwayGameSlotGoodsId,
               &Rules::BuyAwayGameSlotCost>);
    operations.add<Protocol::CharacterLockerSlotExpand>(
        expand<&Info::characterLockerSlotExpandCount, &Rules::MaxLockerRoomCharSlotExpandCount,
               &Rules::BuyLockerRoomCharSlotGoodsId, &Rules::BuyLockerRoomCharSlotCost>);
    operations.add<Protocol::EquipLockerSlotExpand>(
        expand<&Info::equipLockerSlotExpandCount, &Rules::MaxLockerRoomEquipSlotExpandCount,
               &Rules::BuyLockerRoomEquipSlotGoodsId, &Rules::BuyLockerRoomEquipSlotCost>);
    operations.add<Protocol::TeamSlotExpand>(expand<&Info::teamslotExpandCount, &Rules::TeamSlotExpandCount,
                                                    &Rules::TeamSlotPriceGoodsId, &Rules::TeamSlotPrice>);
}

}  // namespace server
