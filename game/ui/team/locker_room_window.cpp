/*
 * Shows the locker and the inventory side by side and moves characters and equipment between them.
 * The window owns the current type and hands it to both LockerRoom sides, which read the account's
 * lists, filter and sort them, and draw through the callbacks that the window set in Init. A tap
 * on a card comes back to the window, which checks the state and the free slots, sends a request,
 * and changes the account's lists only after a result of 0. Each answer ends in UpdateView, so
 * both sides are drawn again from the account.
 */
#include "game/ui/team/locker_room_window.h"

#include "engine/base/format.h"
#include "game/account/account_steps.h"
#include "game/account/models/user_character_info.h"
#include "game/app/state/user_info.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/net/requests/character_requests.h"
#include "game/net/requests/preset_requests.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/popup_player_release.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/forms/tab_bar.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

namespace zorvane {

using engine::bound;
using steps::owned;
using Scroll = CUIListView::Scroll;

COMPONENT(LockerRoom)
COMPONENT(LockerRoomWindow)

namespace {

using Kind = PopupExpandInven::eExpandType;

// The slots of one of the four lists, and how more are bought.
struct Slots {
    // A pointer to the member, not a number: count() reads the account at each call, so bought
    // slots show at the next draw.
    int TeamInfoData::*held;
    Kind kind;

    int count() const { return owned().teamInfoData.*held; }
    bool canGrow() const { return !PopupExpandInven::isExpandedFully(kind); }
    void offerMore() const { PopupExpandInven::Offer(kind); }
};

// By type; the inventory's, then the locker's.
constexpr Slots kSlots[2][2] = {
    {{&TeamInfoData::CurrentCharacterSlot, Kind::Char}, {&TeamInfoData::CurrentLockerCharacterSlot, Kind::LockerChar}},
    {{&TeamInfoData::CurrentInventorySlot, Kind::Equip}, {&TeamInfoData::CurrentLockerEquipSlot, Kind::LockerEquip}},
};

// The bool serves as the column: false is 0, the inventory, and true is 1, the locker. For
// equipment in the locker this gives kSlots[1][1], with Kind::LockerEquip.
const Slots& slotsOf(eLockerRoomType type, bool isLocker) { return kSlots[static_cast<size_t>(type)][isLocker]; }

// Tells the player when there is none.
bool lockerHasRoom(eLockerRoomType type, size_t stored) {
    const Slots& slots = slotsOf(type, true);
    // The stored number is unsigned and the slot count is an int; cmp_less compares them by value.
    // With 30 slots, 29 stored things leave room for one more and 30 do not.
    if (std::cmp_less(stored, slots.count())) return true;
    if (!slots.canGrow()) {
        toast("LockerRoom_ToLockerRoom_TosatMsg_MaxSlotOver_Failure");
    } else if (const auto message = windows().ShowPopup<Popup_Message>()) {
        // Agreeing only opens the offer for more slots. The move itself is not taken up again,
        // because the caller has already been told false; the player taps the card once more.
        message->SetData(
            GetUIText("Commodity_PopupTop_Notice"), GetUIText("LockerRoomSlot_Popup_NoEnoughSlotMsg"),
            [slots] { slots.offerMore(); }, GetUIText("PlayerSlot_Popup_SlotBuyBtn"));
        message->ActiveCloseButton(true);
    }
    return false;
}

// Draws a character for either side; only the click differs. The wrapper drops the card's index,
// since the handlers need just the character.
void showCharacter(PlayerThumbnail& card, const UserCharacterPtr& character, int index,
                   engine::Action<UserCharacterPtr> click) {
    card.UpdateButton(index, character, [click](int, UserCharacterPtr tapped) { click(tapped); });
    card.ActiveInTeam(true);
    card.ActiveAtWork();
    // These are the three states in which OnClickInvenCharItem answers with a toast and moves
    // nothing. Keep the two in step.
    card.SetActive(!character->IsMain && !character->IsInTeam() && !character->IsInTeam_Arbeit());
}

}  // namespace

// One side

void LockerRoom::created() {
    onClick(m_BtnExpand, this, &LockerRoom::OnClickExpand);
    onClick(m_BtnFilter, this, &LockerRoom::OnClickFilter);
    onClick(m_BtnOrder, this, &LockerRoom::OnClickOrder);
}

// Takes the type before anything else, because sort() picks its entry by m_type, and so do the
// order button and the lists below.
void LockerRoom::UpdateView(eLockerRoomType type) {
    const bool isNew = std::exchange(m_type, type) != type;
    // The exchange stands on the left of the || so that the flag is cleared even when the type is
    // new as well. The other way round, a tab change would leave it set, and some later redraw
    // would jump to the top.
    const Scroll scroll = std::exchange(isScrollViewReset, false) || isNew ? Scroll::ToStart : Scroll::Stay;
    SetOrderButtonState();
    if (m_type == eLockerRoomType::Character)
        showCharacters(scroll);
    else
        showEquipment(scroll);
}

void LockerRoom::SetOrderButtonState() { showOrder(m_BtnOrder, sort()); }

// Clears the choices for both types, not just the one on show. It draws nothing; the next
// UpdateView shows the result.
void LockerRoom::forgetChoices() {
    m_sorts = {};
    m_CharFilter.reset();
    m_EquipFilter = EquipFilterInfo();
}

void LockerRoom::showCharacters(Scroll scroll) {
    const UserCharacters& held = isLocker ? owned().GetUserLockerRommCharList() : owned().GetUserCharacterList();
    // Counted before the filter, because the label tells how many slots are taken and not how many
    // cards are listed. Twelve held in 50 slots read "12/50", even if the filter lets three
    // through.
    showCount(held.size());
    m_ListView.Show<PlayerThumbnail>("PlayerThumbnail", GetUcDataSort(held, m_CharFilter, sort()), fillCharacter,
                                     scroll);
}

void LockerRoom::showEquipment(Scroll scroll) {
    // Which list is read depends on isLocker alone, so one class serves both sides.
    const UserEquipments& held = isLocker ? owned().GetUserLockerEquipItemList() : owned().GetUserEquipmentItemList();
    showCount(held.size());
    m_ListView.Show<EquipThumbnail>("EquipThumbnail", GetUeDataSort(held, m_EquipFilter, sort()), fillEquipment,
                                    scroll);
}

void LockerRoom::showCount(size_t held) {
    setText(m_CountLabel, engine::format("{0}/{1}", held, slotsOf(m_type, isLocker).count()));
}

void LockerRoom::OnClickExpand() { slotsOf(m_type, isLocker).offerMore(); }

// The window redraws when the popup has closed.
void LockerRoom::OnClickFilter() {
    // Only notes the change, as a position in the old list means nothing in the newly filtered
    // one. UpdateView uses the note up.
    const auto changed = [this] { isScrollViewReset = true; };
    if (m_type == eLockerRoomType::Character)
        editFilter(*this, m_CharFilter, true, changed);
    else
        editFilter(*this, m_EquipFilter, true, changed);
}

void LockerRoom::OnClickOrder() {
    const engine::Action<eSORT> chosen = bound(this, &LockerRoom::OnClickOrderView);
    if (m_type == eLockerRoomType::Character)
        openSortMenu<ScrollOrderView>(m_BtnOrder, chosen)->SetData(true, true);
    else
        openSortMenu<ScrollOrderView_Equip>(m_BtnOrder, chosen)->SetData(true);
}

void LockerRoom::OnClickOrderView(eSORT kind) {
    // sort() returns a reference, so the choice is kept in m_sorts for this type. The other type
    // and the other side keep their own order.
    sort().choose(kind);
    isScrollViewReset = true;
    UpdateView(m_type);
}

// The window

void LockerRoomWindow::Init() {
    _windowName = EWINDOW_NAME::LockerRoomWindow;
    // The tab's number is cast to the enum, so the tabs must stand in its order: 0 for characters,
    // 1 for equipment. Any number but 0 opens the equipment.
    m_Tabs->ACT_SELECT = bound(this, [this](int tab) {
        eLockerRoomType(tab) == eLockerRoomType::Character ? OnClickCharacter() : OnClickEquip();
    });
    InitCharScorllView();
    InitEquipScrollView();
}

// Both sides get their callbacks here, before the first UpdateView passes them on to the lists.
// The two differ in the tap: one takes out, the other stores.
void LockerRoomWindow::InitCharScorllView() {
    m_Locker->fillCharacter = std::bind_front(&LockerRoomWindow::UpdateCharLocker, this);
    m_Inventory->fillCharacter = std::bind_front(&LockerRoomWindow::UpdateCharInven, this);
}

void LockerRoomWindow::InitEquipScrollView() {
    m_Locker->fillEquipment = std::bind_front(&LockerRoomWindow::UpdateEquipLocker, this);
    m_Inventory->fillEquipment = std::bind_front(&LockerRoomWindow::UPdateEquipInven, this);
}

// The log-in does not bring what lies in the locker.
void LockerRoomWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    // The two requests answer separately, and each answer redraws whatever its two numbers say.
    // Until then the window shows what the account already holds.
    const auto redraw = bound(this, [this](int, int) { UpdateView(); });
    zvLoginManager::ReqDataLockerRoomCharacterList(redraw);
    zvLoginManager::ReqDataLockerRoomEquipItemList(redraw);
}

void LockerRoomWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    UpdateView();
}

void LockerRoomWindow::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // Order and filter last for one visit. The tab stays, as m_CurType is not reset.
    m_Locker->forgetChoices();
    m_Inventory->forgetChoices();
}

void LockerRoomWindow::openTab(eLockerRoomType type) {
    m_CurType = type;
    UpdateView();
}

void LockerRoomWindow::UpdateButtonView() { m_Tabs->Select(static_cast<int>(m_CurType)); }

// Both sides always get the same type, and both are redrawn, since a move changes the count and
// the cards of each.
void LockerRoomWindow::UpdateView() {
    UpdateButtonView();
    m_Locker->UpdateView(m_CurType);
    m_Inventory->UpdateView(m_CurType);
    windows().UpdateGoods();
}

void LockerRoomWindow::UpdateCharLocker(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    showCharacter(card, character, index, bound(this, &LockerRoomWindow::OnClickLockerCharItem));
}

void LockerRoomWindow::UpdateCharInven(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    showCharacter(card, character, index, bound(this, &LockerRoomWindow::OnClickInvenCharItem));
}

void LockerRoomWindow::UpdateEquipLocker(EquipThumbnail& card, const UserEquipmentPtr& item, int index) {
    showEquipment(card, item, index, &LockerRoomWindow::OnClickLockerEquipItem);
    card.ActiveEquipState(false);
}

void LockerRoomWindow::UPdateEquipInven(EquipThumbnail& card, const UserEquipmentPtr& item, int index) {
    showEquipment(card, item, index, &LockerRoomWindow::OnClickInvenEquipItem);
    card.ActiveEquipState(item->IsEquiped());
    // Being worn outranks being in a preset: an item that is both gets only the worn mark.
    if (!item->IsEquiped() && item->IsPreset()) card.ActivePresetState(true);
}

// The handler comes as a member pointer, so the two sides share the drawing and the hold, and only
// the tap differs.
void LockerRoomWindow::showEquipment(EquipThumbnail& card, const UserEquipmentPtr& item, int index,
                                     void (LockerRoomWindow::*click)(UserEquipmentPtr)) {
    card.UpdateButton(index, item,
                      bound(this, [this, click](int, UserEquipmentPtr tapped) { (this->*click)(tapped); }));
    card.SetSelect(false);
    onHold(card, this, &LockerRoomWindow::OnPressInvenItem, &LockerRoomWindow::OnLongPressInvenItem);
}

// Nothing opens on the press itself; the tooltip waits for the long press and goes when the finger
// lifts.
void LockerRoomWindow::OnPressInvenItem(bool isPress) {
    if (!isPress) m_ToolTip.close();
}

void LockerRoomWindow::OnLongPressInvenItem(const UserEquipmentPtr& item, engine::Vec3 cardPlace) {
    // Growth stones are shown as a reward with their count; all other items get the equipment
    // explanation beside the card.
    if (!item->TABLE().IS_GROWSTONE()) return explainBeside(cardPlace, item, m_ToolTip);
    if (const auto tip = openToolTip<ToolTipReward>(m_ToolTip))
        tip->SetData({ProductType::EQUIP_ITEM, item->ItemId, item->Count}, cardPlace);
}

// Makes the answer handler for the four moves. Result 0 means that the server agreed. The step
// runs before the redraw, or the lists would be drawn as they were; the redraw also follows a
// refusal.
engine::Action<int> LockerRoomWindow::whenMoved(engine::Action<> step) {
    return [step, redraw = bound(this, &LockerRoomWindow::UpdateView)](int result) {
        if (result == 0) step();
        redraw();
    };
}

// The first reason that applies is the one told, so a captain who also plays in a team gets the
// captain's text. A character who still wears equipment gets the release popup instead of a
// request, and the locker's room is not looked at in that case.
void LockerRoomWindow::OnClickInvenCharItem(UserCharacterPtr data) {
    if (data->IsMain) return toast("ToastMsg_CaptainPlayer_LockerRoom");
    if (data->IsInTeam()) return toast("ToastMsg_EntryPlayer_LockerRoom");
    if (data->IsInTeam_Arbeit()) return toast("ToastMsg_Arbeiting");
    if (data->IsHasEquipItem()) {
        if (const auto popup = windows().ShowPopup<PopupPlayerEquipRelease>()) popup->SetData(data);
    } else if (lockerHasRoom(eLockerRoomType::Character, owned().GetUserLockerRommCharList().size())) {
        testPhotonServer::RequestLockerCharIn(data->Sn, whenMoved({}));  // the request moves it
    }
}

void LockerRoomWindow::OnClickLockerCharItem(UserCharacterPtr data) {
    // Here the inventory must have room, not the locker, and this is settled before the server is
    // asked.
    if (owned().IsFullCharacterSlot()) return windows().ShowNotEnoughCharSlotMessagePopup();
    // Runs only on result 0. The lambda holds the character itself, so it can be added to the
    // inventory list and then dropped from the locker list by its Sn.
    const auto takeOut = [data] {
        owned().SetUserCharacterData(data);
        owned().DelUserLockerRoomCharacterData(data->Sn);
    };
    testPhotonServer::RequestLockerCharOut(data->Sn, whenMoved(takeOut));
}

void LockerRoomWindow::OnClickInvenEquipItem(UserEquipmentPtr data) {
    // Prepared up front but used only in the last branch, after the server's agreement.
    const auto store = [data] {
        owned().CreateLockerRoomEquipment(data);
        owned().DeleteEquipItemList({data});
    };
    // An item that is worn or in a preset is not moved; its detail popup opens instead.
    if (data->IsEquiped() || data->IsPreset()) {
        ShowEquipDetailpopup(data);
    } else if (lockerHasRoom(eLockerRoomType::Equip, owned().GetUserLockerEquipItemList().size())) {
        testPhotonServer::RequestLockerEquipIn(data->Sn, whenMoved(store));
    }
}

void LockerRoomWindow::OnClickLockerEquipItem(UserEquipmentPtr data) {
    if (owned().IsFullEquipInventory()) return windows().ShowNotEnoughEquipSlotMessagePopup();
    // The mirror of the store step: the item joins the inventory first and then leaves the
    // locker's list.
    const auto takeOut = [data] {
        owned().UpdateUserEquipmentData(data);
        owned().DeleteUserLockerEquipItem(data->Sn);
    };
    testPhotonServer::RequestLockerEquipOut(data->Sn, whenMoved(takeOut));
}

}  // namespace zorvane
