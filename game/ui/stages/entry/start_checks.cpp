/*
 * Builds lists of conditions for entering a match and runs them. Each factory pairs a test with
 * the reaction to its failure, and passes walks the list in order. The tests read the account when
 * they run, not when the list is built.
 */
#include "game/ui/stages/entry/start_checks.h"

#include "engine/base/lists.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

bool passes(const StartChecks& checks) {
    const auto failed = std::ranges::find_if(checks, [](const StartCheck& check) { return !check.test(); });
    // An empty list passes too.
    if (failed == checks.end()) return true;
    failed->refuse();
    return false;
}

// A null team fails just as an empty one does.
StartCheck hasMembers(TeamPtr team) {
    return {[team] { return team && team->GetTeamCharacterCount() > 0; }, [] { toast("SERVER_ERROR_0902"); }};
}

StartCheck hasCharacterRoom() {
    return {[] { return !account().userData.IsFullCharacterSlot(); },
            [] { windows().ShowNotEnoughCharSlotMessagePopup(); }};
}

StartCheck hasEquipmentRoom() {
    return {[] { return !account().userData.IsFullEquipInventory(); },
            [] { windows().ShowNotEnoughEquipSlotMessagePopup(); }};
}

StartCheck hasTicketRoom() {
    return {[] { return !account().userData.IsFullInvitationTicketInventory(); },
            [] { windows().ShowNotEnoughTicketSlotMessagePopup(); }};
}

// With a cost of 5, holding 5 passes and holding 4 opens the recharge popup.
StartCheck hasShoes(int count) {
    return {[count] { return heldGoods(GoodsId::SHOES) >= count; }, [] { windows().ShowShoesRechargePopup(); }};
}

StartCheck hasOne(GoodsId ticket, std::string refusalTextId) {
    return {[ticket] { return heldGoods(ticket) > 0; }, [refusalTextId] { toast(refusalTextId); }};
}

// The mode's own checks go last, so the player is asked to recharge or find a ticket only once the
// team and the room are in order.
StartChecks entryChecks(TeamPtr team, const StartChecks& own) {
    StartChecks checks{hasMembers(std::move(team)), hasCharacterRoom(), hasEquipmentRoom(), hasTicketRoom()};
    engine::append(checks, own);
    return checks;
}

int heldGoods(GoodsId goods) { return account().userData.teamInfoData.GetGoodsCount(goods); }

GoodsId challengeTicket() {
    return heldGoods(GoodsId::FREE_CHALLENGE_TICKET) > 0 ? GoodsId::FREE_CHALLENGE_TICKET : GoodsId::CHALLENGE_TICKET;
}

}  // namespace zorvane
