/*
 * Runs two strips of the player's characters on a common base: one along the lower edge of the
 * screen and one with a filter. InitScrollView takes the owned characters, lets the strip's
 * listed() choose and order them into viewUcDataList, and fills the cards from that. The focus is
 * curUcData; taps pass through click() to the strip's OnClickItem, while moveFocus finds a serial
 * in viewUcDataList and scrolls to it. After changes to the account, RefreshView rebuilds the list
 * and looks up the focused character again.
 */
#include "game/ui/widgets/strips/scroll_view_player.h"

#include "engine/base/format.h"
#include "engine/widgets/scroll_view.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/lists/character_sale.h"
#include "game/ui/characters/lists/popup_player_view.h"
#include "game/ui/equipment/bag/popup_expand_inven.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"

namespace zorvane {

using engine::bound;

COMPONENT(ScrollView_Player_Bottom)
COMPONENT(ScrollView_Player)

namespace {

constexpr float kBottomListHeight = 55;  // above the strip's own place

// Two empty pointers do not count as the same, so without a focus no card is selected.
bool isSame(const UserCharacterPtr& one, const UserCharacterPtr& other) { return one && other && one->Sn == other->Sn; }

// 0 stands for no character; moveFocus finds no such serial among real ones and takes the first
// entry.
int64_t serialOf(const UserCharacterPtr& character) { return character ? character->Sn : 0; }

}  // namespace

void CharacterStrip::InitScrollView() {
    // While the list is out of sight nothing is read: viewUcDataList and the count stay as they
    // were until a later call.
    if (!_ListView.m_ItemList || !_ListView.m_ItemList->activeInScene()) return;
    // Comes before Show, which displays viewUcDataList; moveFocus later uses the same vector for
    // its indices.
    UpdateCharacterList();
    _ListView.Show<PlayerThumbnail>("PlayerThumbnail", viewUcDataList,
                                    std::bind_front(&CharacterStrip::UpdateCharThumbSlot, this));
}

void CharacterStrip::UpdateCharacterList() {
    const zvUserData& user = account().userData;
    const UserCharacters& owned = user.GetUserCharacterList();
    viewUcDataList = listed(owned);
    // The count covers all owned characters, also those that listed() leaves out.
    setText(m_lblItemCount, countText(static_cast<int>(owned.size()), user.teamInfoData.CurrentCharacterSlot));
}

void CharacterStrip::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.object().setScale(engine::Vec3{1, 1, 1} * cardScale());
    card.UpdateButton(index, character, bound(this, [this](int, UserCharacterPtr one) { click(std::move(one)); }));
    card.SetSelect(isSame(character, curUcData));
    card.ActiveInTeam(true);
    // The same test sets the look and the tap, so a character that cannot be focused is still
    // listed but does not react.
    card.SetActive(canFocus(*character));
    card.SetClickAble(canFocus(*character));
}

std::string CharacterStrip::countText(int owned, int slots) const { return engine::format("{0}/{1}", owned, slots); }

void CharacterStrip::click(UserCharacterPtr character) {
    // Drops empty characters and the one already focused, so a strip's OnClickItem can rely on a
    // new, existing character.
    if (character && !isSame(character, curUcData)) OnClickItem(std::move(character));
}

void CharacterStrip::UpdateCharInv(UserCharacterPtr character) {
    // The focus has to be set before UpdateSelect compares the cards with it; the owner is told
    // last, when the strip already shows the change.
    curUcData = std::move(character);
    UpdateSelect();
    m_actChangeFocus(curUcData);
}

void CharacterStrip::UpdateSelect() {
    // Only the marks on existing cards change here; the list is neither rebuilt nor scrolled.
    for (const auto& card : object().allBelow<PlayerThumbnail>())
        card->SetSelect(isSame(card->characterInfo(), curUcData));
}

// Focuses the character with this serial, or the first one if it is not listed. With serials 11,
// 22 and 33, 22 gives index 1 and 99 gives index 0. An empty list returns false and keeps the old
// focus. The owner is not told here; that is up to the caller.
bool CharacterStrip::moveFocus(int64_t serial, bool isSpring) {
    if (viewUcDataList.empty()) return false;
    auto place = std::ranges::find(viewUcDataList, serial, serialOf);
    if (place == viewUcDataList.end()) place = viewUcDataList.begin();
    curUcData = *place;
    UpdateSelect();
    _ListView.SetFocus(static_cast<int>(place - viewUcDataList.begin()), isSpring);
    return true;
}

UserCharacterPtr CharacterStrip::focusedInAccount() const {
    // Looks the character up again by Sn, so the focus picks up what the account holds now instead
    // of an older object.
    return curUcData ? account().userData.GetUserCharacter(curUcData->Sn) : nullptr;
}

void CharacterStrip::ScrollViewReset() {
    SetFocusChar(0);
    _ListView.Reset();
}

void CharacterStrip::OnClickOrder() { openSortMenu<ScrollOrderView>(m_BtnOrder, sortChosen())->SetData(true, true); }

bool CharacterStrip::isExpandedFully() {
    return PopupExpandInven::isExpandedFully(PopupExpandInven::eExpandType::Char);
}

void CharacterStrip::OnClickExpand() { PopupExpandInven::Offer(PopupExpandInven::eExpandType::Char); }

// Along the lower edge

void ScrollView_Player_Bottom::created() {
    // Fetches the stored sort into m_sort before the base class wires the strip and draws the
    // order button from it.
    ZorvaneApplication::Instance()->GetPlayerWindowSort(m_sort.kind, m_sort.isUp);
    CharacterStrip::created();
    onClick(m_btnTotalList, this, &ScrollView_Player_Bottom::OnClickTotalList);
    CalcuratePanelSize();
    // A changed screen size moves the edges and the clip area, so they are worked out again; the
    // list is rebuilt only when a character is focused.
    engine::world().part<engine::Screen>().changed.connect(this, [this] {
        CalcuratePanelSize();
        if (curUcData) RefreshView();
    });
}

void ScrollView_Player_Bottom::SetData(int64_t focusSerial, FocusChanged changed) {
    if (changed) m_actChangeFocus = std::move(changed);
    // Set before the list is filled, so that its card is already marked as selected when it is
    // first drawn.
    curUcData = account().userData.GetUserCharacter(focusSerial);
    CalcuratePanelSize();
    InitScrollView();
    SetOrderButtonState();
}

void ScrollView_Player_Bottom::RefreshView() {
    // Rebuilt before the focus is set, so that the focus is sought among the current characters.
    // If the account no longer yields the focused one, the serial passed on is 0.
    InitScrollView();
    curUcData = focusedInAccount();
    SetFocusChar(serialOf(curUcData));
}

void ScrollView_Player_Bottom::CalcuratePanelSize() {
    // The list gets the screen's width less BUTTON_WIDTH. If these were 1280 and 200, width would
    // be 1080: the side views stand at -640 and 640, the panel starts at -540, and its clip area,
    // centred 540 further right, reaches to 540.
    const float screen = windows().SCREEN_WIDTH(), width = screen - BUTTON_WIDTH;
    m_View_Left->setPosition({-screen / 2, 0, 0});
    m_View_Right->setPosition({screen / 2, 0, 0});
    m_ScrollViewTouch->setSize(std::trunc(width), m_ScrollViewTouch->height());
    m_ScrollViewPanel->setPosition({-width / 2, kBottomListHeight, 0});
    const engine::Ref<engine::Panel> view = m_ScrollViewUI->panel();
    // The clip area's height is read back and passed on unchanged; only the width follows the
    // screen.
    view->setClip({width / 2, 0}, {width, view->clipArea().height});
}

UserCharacters ScrollView_Player_Bottom::listed(const UserCharacters& owned) const {
    return inStripOrder(GetUserCharacterListSort(owned, m_sort.kind, m_sort.isUp), true);
}

std::string ScrollView_Player_Bottom::countText(int owned, int slots) const {
    // Only the owned number is coloured, and only above the limit: 100 of 100 stays plain, 101 of
    // 100 turns red. The colour constant serves as the format string, so it needs a place for the
    // number.
    return engine::format(owned > slots ? Constants::COLOR_TEXT_RED_CODE : "{0}", owned) + "/" + std::to_string(slots);
}

bool ScrollView_Player_Bottom::canFocus(const UserCharacterInfo& character) const {
    // Materials stay in the list but can be neither focused nor tapped.
    return !isMaterial(*character.m_refCharacterTableData);
}

void ScrollView_Player_Bottom::OnClickOrder() {
    ACT_Click();
    CharacterStrip::OnClickOrder();
}

void ScrollView_Player_Bottom::OnSortChosen(eSORT kind) {
    CharacterStrip::OnSortChosen(kind);
    // Stored after the base class has applied the choice to m_sort, so the next strip to be
    // created starts with this order.
    ZorvaneApplication::Instance()->SetPlayerWindowSort(m_sort.kind, m_sort.isUp);
}

void ScrollView_Player_Bottom::OnClickExpand() {
    // ACT_Click is sent only when the slots are already fully expanded; the offer follows in both
    // cases.
    if (isExpandedFully()) ACT_Click();
    CharacterStrip::OnClickExpand();
}

void ScrollView_Player_Bottom::OnClickTotalList() {
    const auto popup = windows().ShowPopup<PopupPlayerView>();
    if (!popup) return;
    popup->SetData(PopupPlayerView::eMode::List);
    // A choice in the popup takes the same way as a tap on a card, including the check for the
    // character already focused.
    popup->ACT_CHANGE = bound(this, [this](UserCharacterPtr character) { click(std::move(character)); });
}

// With a filter

void ScrollView_Player::SetData(FocusChanged changed) {
    if (changed) m_actChangeFocus = std::move(changed);
    // The strip starts without a focus, so no card is selected until SetFocusChar or a tap.
    curUcData.reset();
    SetOrderButtonState();
    InitScrollView();
}

void ScrollView_Player::SetFocusChar(int64_t serial) {
    // The owner gets the character really focused, which is the first listed one when the serial
    // is not in the list. An empty list tells it nothing.
    if (moveFocus(serial, true)) m_actChangeFocus(curUcData);
}

void ScrollView_Player::ResetFilter() {
    m_Filter.reset();
    InitScrollView();
    SetFocusChar(0);  // the captain stands first
}

void ScrollView_Player::RefreshView() {
    curUcData = focusedInAccount();
    // A focused character that is gone, or no focus at all, drops the filter and focuses the first
    // entry. Otherwise the filter stays, and if it hides the character, SetFocusChar takes the
    // first one that passes.
    if (!curUcData) return ResetFilter();
    InitScrollView();
    SetFocusChar(curUcData->Sn);
}

UserCharacters ScrollView_Player::listed(const UserCharacters& owned) const {
    // Filtered before sorting; without a filter the whole list is copied.
    const UserCharacters passing = m_Filter ? GetUserCharacterListFilter(owned, *m_Filter) : owned;
    return inStripOrder(GetUserCharacterListSort(passing, m_sort.kind, m_sort.isUp), false);
}

bool ScrollView_Player::canFocus(const UserCharacterInfo& character) const {
    // Trainers are listed but cannot be focused or tapped.
    return !character.m_refCharacterTableData->IsTrainer;
}

void ScrollView_Player::OnClickItem(UserCharacterPtr character) {
    // Passed as a copy, because the serial is still needed below to scroll the list to the tapped
    // card.
    UpdateCharInv(character);
    SetFocusChar(character->Sn);
}

void ScrollView_Player::OnClickFilter() {
    // With true, the kind of player can be chosen as well. Confirming rebuilds the list but leaves
    // curUcData alone, even if the new filter hides it.
    editFilter(*this, m_Filter, true, [this] { InitScrollView(); });
}

void ScrollView_Player::OnClickSale() {
    const auto popup = windows().ShowPopup<PopupSalePlayerMulti>();
    if (!popup) return;
    popup->SetData();
    // The focused character may be among those sold, so RefreshView looks it up again instead of
    // just redrawing the list.
    popup->ACT_CONFIRM = bound(this, [this] { RefreshView(); });
}

}  // namespace zorvane
