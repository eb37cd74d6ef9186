/*
 * Drives one character list through three modes that share a selection and a redraw path. Entering
 * a mode or changing a filter flag goes through startOver, which drops the selection, while a new
 * sort order or a Refresh calls draw directly and keeps it. Drawing filters and sorts the
 * account's characters into m_listUcDataSort, fills the list of the current mode and then updates
 * what depends on the selection. A tap answers at once in list mode; in the other two it passes
 * the refusals and changes the selection.
 */
#include "game/ui/characters/lists/popup_player_view.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/lists/character_sale.h"
#include "game/ui/characters/lists/extraction_panel.h"
#include "game/ui/characters/refusals.h"
#include "game/ui/equipment/bag/popup_extract.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;

COMPONENT(PopupPlayerView)

namespace {

constexpr float kCardScale = 0.9f;

// By mode.
constexpr std::string_view kTitles[] = {"Player_TabName_AllCharacterView", "Commodity_PopupTop_SellPlayer",
                                        "PieceExtract_PopupTitle"};

// Checked from top to bottom. The two entries without a toast lead to a popup that offers to
// undress or unlock the character.
constexpr Refusal kRefusals[] = {{Obstacle::Captain, "ToastMsg_CaptainPlayer"},
                                 {Obstacle::InTeam, "ToastMsg_EntryPlayer"},
                                 {Obstacle::Equipped},
                                 {Obstacle::AtWork, "ToastMsg_Arbeiting"},
                                 {Obstacle::Locked}};

// Flags start at the rarity with value 1, so value 3 gives index 2. A value of 0 would wrap round
// to the largest size_t and must not be passed.
size_t flagOf(ePARTS_RARITY rarity) { return static_cast<size_t>(rarity) - 1; }

}  // namespace

void PopupPlayerView::Init() {
    PopupBase::Init();
    // This limit bounds both single taps and the automatic selection in sale mode.
    MAX_SELL_COUNT = tables().GetGlobalData()->CharacterBatchSelectionMaxCount;
    m_Filter.Player[0] = m_ExtractFilter.Player[0] = true;
    onClickFlag(m_listFilterPlayer, bound(this, &PopupPlayerView::OnClickFilterPlayer));
    onClickFlag(m_listFilterRare, bound(this, &PopupPlayerView::OnClickFilterRare));
    onClickFlag(m_listFilterElement, bound(this, &PopupPlayerView::OnClickFilterElement));
    onClickFlag(m_listFilterAttribute, bound(this, &PopupPlayerView::OnClickFilterAttribute));
    onClickFlag(m_listFilterGrade, bound(this, &PopupPlayerView::OnClickFilterGrade));
    onClick(m_btnFilterReset, this, &PopupPlayerView::OnClickFilterReset);
    onClick(m_BtnSort, this, &PopupPlayerView::OnClickOrderButton);

    onClick(m_btnSaleMode, this, &PopupPlayerView::OnClickSaleMode);
    onClick(m_btnCancel, this, &PopupPlayerView::OnClickListMode);
    onClick(m_btnAutoSelect, this, &PopupPlayerView::OnClickAutoSelect);
    onClick(m_btnAutoClear, this, &PopupPlayerView::OnClickAutoClear);
    onClick(m_btnSale, this, &PopupPlayerView::OnClickSale);

    onClick(m_BtnCharSort, this, &PopupPlayerView::OnClickCharacterOrder);
    onClick(m_BtnExtractFilter, this, &PopupPlayerView::OnClickExtractFilter);
    onClick(m_BtnExtractCancel, this, &PopupPlayerView::OnClickPieceExtractionCancel);
    m_TapLegend->ACT_CLICK = bound(this, &PopupPlayerView::OnClickExtractionLegend);
    m_TapHero->ACT_CLICK = bound(this, &PopupPlayerView::OnClickExtractionHero);
    // Starting over reads the account again and forgets the character that was just extracted.
    m_CharacterPieceExtraction->ACT_EXTRACTED = bound(this, [this] { startOver(m_eWindowMode); });
}

void PopupPlayerView::SetEnterState(const std::string& text1, const std::string& text2) {
    eMode mode = eMode::List;
    if (!engine::parseEnum(text1, mode)) engine::logWarning("Not Found Enum : " + text1 + " " + text2);
    // Entered directly for a sale, the popup has no list mode to go back to, so cancel closes it,
    // unlike the binding made in Init.
    if (mode == eMode::Sell) onClick(m_btnCancel, this, &PopupPlayerView::OnClickClose);
    // Any value other than Sell or Extraction ends up as List, which also covers text that names
    // no mode.
    SetData(mode == eMode::Sell || mode == eMode::Extraction ? mode : eMode::List);
}

void PopupPlayerView::Refresh() {
    PopupBase::Refresh();
    draw(Scroll::Stay);
}

// Extraction takes the way through its legend tab, because that mode also needs the rarity filter
// set before it draws.
void PopupPlayerView::SetData(eMode mode) { mode == eMode::Extraction ? OnClickPieceExtraction() : startOver(mode); }

// The mode and the empty selection must be in place before draw, which reads both for the title,
// the choice of list and the cards.
void PopupPlayerView::startOver(eMode mode) {
    m_eWindowMode = mode;
    m_listSelect.clear();
    draw(Scroll::ToStart);
}

// The list is filled before showSelection runs, because the automatic selection button is enabled
// according to the fresh m_listUcDataSort.
void PopupPlayerView::draw(Scroll scroll) {
    setText(m_lblTitle, GetUIText(kTitles[static_cast<size_t>(m_eWindowMode)]));
    show(m_CharacterAllList, !isExtracting());
    show(m_CharacterPieceExtraction, isExtracting());
    show(m_ViewListMode, m_eWindowMode == eMode::List);
    show(m_ViewSaleMode, m_eWindowMode == eMode::Sell);
    showFilter();
    isExtracting() ? InitPieceScrollView(scroll) : InitScrollView(scroll);
    showSelection();
}

void PopupPlayerView::InitScrollView(Scroll scroll) {
    UpdateOrderButton();
    UpdateCharacterList(m_Filter, m_Sort);
    showList(scroll);
}

void PopupPlayerView::InitPieceScrollView(Scroll scroll) {
    UpdateExtractOrderButton();
    UpdateCharacterList(m_ExtractFilter, m_ExtractSort);
    showList(scroll);
}

// Filters first and sorts what is left, then lets the mode rearrange the result: browsing order
// for List, sale order for Sell and Extraction. The result is kept because the automatic selection
// works on it later.
void PopupPlayerView::UpdateCharacterList(const FilterInfo& filter, SortChoice sort) {
    const UserCharacters passing = GetUserCharacterListFilter(account().userData.GetUserCharacterList(), filter);
    const UserCharacters sorted = GetUserCharacterListSort(passing, sort.kind, sort.isUp);
    m_listUcDataSort = m_eWindowMode == eMode::List ? inBrowsingOrder(sorted) : inSaleOrder(sorted);
}

void PopupPlayerView::showList(Scroll scroll) {
    list().Show<PlayerThumbnail>("PlayerThumbnail", m_listUcDataSort,
                                 std::bind_front(&PopupPlayerView::UpdateCharThumbSlot, this), scroll);
}

void PopupPlayerView::UpdateCharThumbSlot(PlayerThumbnail& card, const UserCharacterPtr& character, int index) {
    card.object().setScale(engine::Vec3{1, 1, 1} * kCardScale);
    card.UpdateButton(index, character, bound(this, [this](int, UserCharacterPtr tapped) { OnClickItem(tapped); }));
    card.ActiveInTeam(true);
    card.SetSelect(m_listSelect.has(*character));
    if (m_eWindowMode == eMode::List) {
        // Characters that serve only as material can be seen here but not picked.
        const bool plays = !isMaterial(*character->m_refCharacterTableData);
        card.SetActive(plays);
        card.SetClickAble(plays);
        return;
    }
    card.SetActive(!character->IsMain && !character->IsInTeam() && !character->IsLock && !character->IsInTeam_Arbeit());
    // Inactive cards stay clickable, so that a tap can tell the player why the character is
    // refused or offer a remedy.
    card.SetClickAble(true);
    card.ActiveAtWork();
}

// A selected character is taken out without asking for refusals. One that is not selected has to
// pass them first, and after undressing the same tap is repeated with the current record.
void PopupPlayerView::OnClickItem(const UserCharacterPtr& character) {
    if (!character) return;
    if (m_eWindowMode == eMode::List) return Answer(ACT_CHANGE, character);
    if (!m_listSelect.remove(*character)) {
        const Remedies remedies{.undressed = bound(this, &PopupPlayerView::OnClickItem)};
        if (refuse(kRefusals, character, remedies)) return;
        // Clearing before adding keeps an extraction to one character. It comes after the
        // refusals, so a refused tap leaves the earlier choice alone.
        if (isExtracting()) m_listSelect.clear();
        selectForSale(m_listSelect, *character, MAX_SELL_COUNT);
    }
    selectionChanged();
}

// Redraws the cards in place; the filter and the order are not worked out again.
void PopupPlayerView::selectionChanged() {
    list().Refresh();
    showSelection();
}

void PopupPlayerView::showSelection() {
    if (isExtracting()) {
        // Extraction holds one character at most, so the first is the whole selection, and an
        // empty one is passed on as null.
        const UserCharacters chosen = m_listSelect.characters();
        return m_CharacterPieceExtraction->SetExtraction(chosen.empty() ? nullptr : chosen.front());
    }
    UpdateSaleGoods();
    UpdateSaleButton();
}

void PopupPlayerView::toggle(std::vector<bool>& flags, int index) {
    flipFlag(flags, index);
    startOver(m_eWindowMode);
}

void PopupPlayerView::OnClickFilterReset() {
    m_Filter = FilterInfo();
    startOver(m_eWindowMode);
}

void PopupPlayerView::showFilter() {
    showFlags(m_listFilterPlayer, m_Filter.Player);
    showFlags(m_listFilterRare, m_Filter.Rare);
    showFlags(m_listFilterElement, m_Filter.Element);
    showFlags(m_listFilterAttribute, m_Filter.Attribute);
    showFlags(m_listFilterGrade, m_Filter.Grade);
    // The tabs are lit from the filter's flags and not from the last tap, so they also follow a
    // filter chosen in the popup.
    m_TapLegend->ActiveButton(m_ExtractFilter.Rare[flagOf(ePARTS_RARITY::LEGEND)]);
    m_TapHero->ActiveButton(m_ExtractFilter.Rare[flagOf(ePARTS_RARITY::HERO)]);
}

void PopupPlayerView::UpdateOrderButton() { showOrder(m_BtnSort, m_Sort); }

void PopupPlayerView::OnClickOrderButton() {
    openSortMenu<ScrollOrderView>(m_BtnSort, bound(this, &PopupPlayerView::OnChangeOrder))->SetData(true, false);
}

// Sorting does not change which characters are listed, so the selection stays; only the scroll
// position returns to the start.
void PopupPlayerView::OnChangeOrder(eSORT kind) {
    m_Sort.choose(kind);
    draw(Scroll::ToStart);
}

// The count compares the selection with everything owned, not with the filtered list: 3 chosen out
// of 120 owned shows 3 and 120 even if only 40 pass the filter.
void PopupPlayerView::UpdateSaleGoods() {
    m_Totals->Show(m_listSelect.characters());
    setText(m_lblSelectCount, engine::format(GetUIText("Commodity_PopupText_EquipSelectCount"), m_listSelect.size(),
                                             account().userData.GetUserCharacterList().size()));
}

void PopupPlayerView::UpdateSaleButton() {
    ZorvaneUtil::SetButtonEnable(m_btnSale, !m_listSelect.empty());
    ZorvaneUtil::SetButtonEnable(m_btnAutoSelect, !sparedFirst(m_listUcDataSort).empty());
}

// Nothing happens when at least as many are selected as could be spared, as with 12 chosen by hand
// and 10 spared. Otherwise the size is tested before each addition, so from an empty selection, a
// limit of 30 and 40 spared the first 30 are taken.
void PopupPlayerView::OnClickAutoSelect() {
    const UserCharacters spared = sparedFirst(m_listUcDataSort);
    if (m_listSelect.size() >= std::ssize(spared)) return;
    for (const UserCharacterPtr& character : spared)
        if (m_listSelect.size() < MAX_SELL_COUNT) m_listSelect.add(*character);
    selectionChanged();
}

void PopupPlayerView::ResetSelect() {
    m_listSelect.clear();
    selectionChanged();
}

void PopupPlayerView::OnClickSale() {
    if (m_listSelect.empty()) return;
    const auto popup = windows().ShowPopup<PopupSalePlayerMultiConfirm>();
    if (!popup) return;
    popup->SetData(m_listSelect);
    // The selection is emptied only once the sale is confirmed, so backing out keeps it.
    popup->ACT_CONFIRM = bound(this, &PopupPlayerView::ResetSelect);
}

// Leaves exactly one rarity flag set and the rest of the extraction filter as it was. For a rarity
// of value 4 only index 3 becomes true.
void PopupPlayerView::extractRarity(ePARTS_RARITY rarity) {
    for (size_t i = 0; i < m_ExtractFilter.Rare.size(); ++i) m_ExtractFilter.Rare[i] = i == flagOf(rarity);
    startOver(eMode::Extraction);
}

void PopupPlayerView::UpdateExtractOrderButton() { showOrder(m_BtnCharSort, m_ExtractSort); }

void PopupPlayerView::OnClickCharacterOrder() {
    openSortMenu<ScrollOrderView_Extract>(m_BtnCharSort, bound(this, &PopupPlayerView::OnExtractChangeOrder))
        ->SetData(true, true);
}

void PopupPlayerView::OnExtractChangeOrder(eSORT kind) {
    m_ExtractSort.choose(kind);
    draw(Scroll::ToStart);
}

// An answer without a filter puts a default-built one in place of the current one.
void PopupPlayerView::OnClickExtractFilter() {
    const auto popup = windows().ShowPopup<PopupExtractFilterSelect>();
    if (!popup) return;
    popup->SetFilter(m_ExtractFilter, true);
    popup->ACT_UPDATE =
        bound(this, [this](std::optional<FilterInfo> filter) { m_ExtractFilter = filter.value_or(FilterInfo()); });
}

}  // namespace zorvane
