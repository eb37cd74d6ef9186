/*
 * Sells additional places for characters, equipment and tickets, in the bag or the locker, for
 * blue gems. A table with one entry per kind ties a text to the account's counters, the rules for
 * limit, step and price, and the handler that confirms, so the methods need no branches by kind.
 * Offer turns away a kind that is at its limit and otherwise opens the popup, which setUp fills.
 * Confirming goes through the kind's handler to buy, and a result of 0 closes the popup.
 */
#include "game/ui/equipment/bag/popup_expand_inven.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/away_requests.h"
#include "game/net/requests/character_requests.h"
#include "game/net/requests/equipment_requests.h"
#include "game/net/requests/preset_requests.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/forms/cost_line.h"

namespace zorvane {

COMPONENT(PopupExpandInven)

namespace {

using Header = TeamInfoData;
using Rules = JGlobalDataData;
using namespace testPhotonServer;

// Holds pointers to members instead of values, so the table can be constant while each read gets
// the account's and the rules' current numbers. A new kind needs an entry at the place that its
// enum value gives.
struct SlotKind {
    std::string_view textId;
    int Header::*places, Header::*bought;
    int Rules::*mostBought, Rules::*step, Rules::*price;
    void (PopupExpandInven::*confirm)();
};

// By eExpandType, from 1.
constexpr SlotKind kKinds[] = {
    {"Bag_Places_Characters", &Header::CurrentCharacterSlot, &Header::characterSlotExpandCount,
     &Rules::MaxCharSlotExpandCount, &Rules::BuyCharSlot, &Rules::BuyCharSlotCost,
     &PopupExpandInven::OnClickConfirm_Char},
    {"Bag_Places_Equipment", &Header::CurrentInventorySlot, &Header::inventorySlotExpandCount,
     &Rules::MaxEquipSlotExpandCount, &Rules::BuyEquipSlot, &Rules::BuyEquipSlotCost,
     &PopupExpandInven::OnClickConfirm_Equip},
    {"Bag_Places_Tickets", &Header::CurrentInvitationSlot, &Header::ticketSlotExpandCount,
     &Rules::MaxAwayGameSlotExpandCount, &Rules::BuyAwayGameSlot, &Rules::BuyAwayGameSlotCost,
     &PopupExpandInven::OnClickOnfirm_Invitation},
    {"Bag_Places_LockerCharacters", &Header::CurrentLockerCharacterSlot, &Header::lockerCharSlotExpandCount,
     &Rules::MaxLockerRoomCharSlotExpandCount, &Rules::BuyLockerRoomCharSlot, &Rules::BuyLockerRoomCharSlotCost,
     &PopupExpandInven::OnClickConfirm_LockerChar},
    {"Bag_Places_LockerEquipment", &Header::CurrentLockerEquipSlot, &Header::lockerEquipSlotExpandCount,
     &Rules::MaxLockerRoomEquipSlotExpandCount, &Rules::BuyLockerRoomEquipSlot, &Rules::BuyLockerRoomEquipSlotCost,
     &PopupExpandInven::onClickConfirm_LockerEquip}};

// Type 1 reads entry 0 and type 3 reads entry 2, the tickets. None has no entry, so callers must
// rule it out first.
const SlotKind& kindOf(PopupExpandInven::eExpandType type) { return kKinds[static_cast<int>(type) - 1]; }

}  // namespace

// None counts as full, which keeps Offer and setUp from looking up an entry for it. The limit
// applies to purchases, not places: with 5 allowed, 4 bought leaves one more and 5 leaves none.
bool PopupExpandInven::isExpandedFully(eExpandType type) {
    if (type == eExpandType::None) return true;
    const SlotKind& kind = kindOf(type);
    return account().userData.teamInfoData.*kind.bought >= (*tables().GetGlobalData()).*kind.mostBought;
}

void PopupExpandInven::Offer(eExpandType type) {
    if (isExpandedFully(type)) return toast("ToastMsg_MaximumSlot");
    if (const auto popup = windows().ShowPopup<PopupExpandInven>()) popup->setUp(type);
}

void PopupExpandInven::setUp(eExpandType type) {
    m_eExpandType = type;
    if (isExpandedFully(type)) return OnClickClose();
    const SlotKind& kind = kindOf(type);
    const Row<Rules> rules = tables().GetGlobalData();
    const int places = account().userData.teamInfoData.*kind.places;
    setText(m_lblKind, GetUIText(kind.textId));
    setText(m_lblCurrentSlot, std::to_string(places));
    // With 50 places and a step of 5 this shows 55. The price below is shown as it stands in the
    // rules, not multiplied by the step.
    setText(m_lblUpgradeSlot, std::to_string(places + (*rules).*kind.step));
    m_Cost->Show(GoodsId::BLUE_GEM, (*rules).*kind.price);
}

void PopupExpandInven::OnClickConfirm() {
    // The handler is a pointer to a member function, so it has to be called on this popup through
    // ->*.
    if (m_eExpandType != eExpandType::None) (this->*kindOf(m_eExpandType).confirm)();
}

void PopupExpandInven::OnClickConfirm_Char() { buy(RequestCharacterSlotExpand); }
void PopupExpandInven::OnClickConfirm_Equip() { buy(RequestInventorySlotExpand); }
void PopupExpandInven::OnClickOnfirm_Invitation() { buy(RequestAwayGameTicketSlotExpand); }
void PopupExpandInven::OnClickConfirm_LockerChar() { buy(RequestLockerCharacterSlotExpand); }
void PopupExpandInven::onClickConfirm_LockerEquip() { buy(RequestLockerEquipSlotExpand); }

// Takes a plain function pointer, so each request must have this exact signature. The confirm
// action runs before the request is sent, so it tells listeners of the press and not of a
// completed purchase.
void PopupExpandInven::buy(void (*request)(OnStatus)) {
    ACT_CONFIRM();
    request(engine::bound(this, &PopupExpandInven::ResInventoryExpand));
}

// Any result other than 0 leaves the popup open with its offer. The first argument isn't used.
void PopupExpandInven::ResInventoryExpand(int, int result) {
    if (result == 0) OnClickClose();
}

}  // namespace zorvane
