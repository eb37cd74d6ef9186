/*
 * Lets the player pick items to feed to one target item and sends that choice to the server.
 * SetData fixes the target, empties the choice and rebuilds the list; from then on a change to
 * m_listSelect goes through RefreshSource, which previews level and cost and redraws the window.
 * Confirming plays an effect first, and the request goes out when that ends. The answer reaches
 * ResultLevelUp, which hands the account's current item to SetData and so starts over. The
 * previewed level in m_CheckTempLevel links these steps: both the cap checks and the choice of
 * effect read it.
 */
#include "game/ui/equipment/growth/common_equip_level_up.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/widgets/touch.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/growth/feeding.h"
#include "game/ui/equipment/growth/level_up_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/card_rows.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/effects/play_to_end.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/scopes.h"
#include "game/ui/widgets/strips/popup_filter_select.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/strips/scroll_view_equip.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::Ref;
using engine::toText;

COMPONENT(Common_EquipLevelUp)

namespace {

// Distance between the centres of neighbouring material cards when there is room. Five cards of
// 120 at this pitch span 4 * 130 + 120 = 640, just inside the panel's 650; six would span 770.
constexpr int kRoomyPitch = 130;

}  // namespace

void Common_EquipLevelUp::Init() {
    _windowName = EWINDOW_NAME::Common_EquipLevelUp;
    onClick(m_btnLevelUp, this, &Common_EquipLevelUp::OnClickLevelUp);
    onClick(m_btnOrder, this, &Common_EquipLevelUp::OnClickOrder);
    onClick(m_btnFilter, this, &Common_EquipLevelUp::OnClickFilter);
    onClick(m_btnRelease, this, &Common_EquipLevelUp::OnClickRelease);
    onClick(m_btnRegistration, this, &Common_EquipLevelUp::OnClickRegistration);
}

void Common_EquipLevelUp::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    // True only on the first entry after construction or after OnExitWindow. Entering again
    // without an exit in between returns here and keeps the chosen materials and the tab.
    if (!std::exchange(m_isEnterfirst, false)) return;
    hide(m_Effect);
    InitScrollTab();
    SetOrderButtonState();
    // Looked up again by serial, because the account may have changed since the target was set. An
    // item that is gone gives null, which SetData accepts.
    SetData(m_Target ? ownedItem(m_Target->Sn) : nullptr);
}

// Gold and materials may have come by mail, or a locked item has been released.
void Common_EquipLevelUp::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // Stay keeps the scroll position, as the player is coming back to a list already in use. The
    // choice is kept too: RefreshSource only recomputes the preview and the price.
    InitScrollView(CUIListView::Scroll::Stay);
    RefreshSource();
}

void Common_EquipLevelUp::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // Leaving during the effect stops the routine before it sends the request. ResultLevelUp would
    // then never run to give the escape key back, so the next line does it.
    m_coLevelUpEffect.stop();
    DisableEscape(false);
    m_isEnterfirst = true;
    // Only the tab goes back to its default; the filter and the sort order last until the next
    // entry.
    m_eParstTab = PARTS::NONE;
}

// Accepts null, which leaves an empty list and a disabled level-up button. The target has to be
// stored first, since the three calls below all read it.
void Common_EquipLevelUp::SetData(UserEquipmentPtr data) {
    m_Target = std::move(data);
    SetEquipState();
    initSourcePanel();
    InitScrollView();
}

void Common_EquipLevelUp::SetEquipState() {
    m_Heading->Show(m_Target);
    if (!m_Target) return;
    setText(m_lblStateType, m_Target->STAT_MAIN().Label);
    // Levels count from 1 while the stat lookup counts from 0, so a level 1 item asks for entry 0.
    // showLevel shifts the previewed level in the same way.
    setText(m_lblStateBefore, toText(m_Target->TABLE().getMainStat(m_Target->level - 1)));
    setText(m_lblLevel_Current, levelText(m_Target->level));
}

void Common_EquipLevelUp::initSourcePanel() {
    m_listSelect.clear();
    RefreshSource();
}

// Has to run again whenever m_eParstTab changes, because the highlight is set here by comparing
// each tab's part with it.
void Common_EquipLevelUp::InitScrollTab() {
    for (const auto& tab : m_listTab) {
        tab->ActiveButton(tab->PART_TYPE() == m_eParstTab);
        tab->ACT_CLICK_EQUIP = bound(this, &Common_EquipLevelUp::OnClickTab);
    }
}

void Common_EquipLevelUp::SetOrderButtonState() { showOrder(m_btnOrder, m_sort); }

void Common_EquipLevelUp::UpdateScrollList() {
    const UserEquipments& owned = account().userData.GetUserEquipmentItemList();
    // Without a target there is nothing to feed, so the list stays empty. OnClickRegistration
    // relies on this: a list with entries proves that m_Target is set.
    m_listUeDataSort = m_Target ? feedCandidates(owned, *m_Target, m_eParstTab, m_Filter, m_sort) : UserEquipments();
    const PARTS part = m_Target ? m_Target->TABLE().PART_TYPE() : PARTS::NONE;
    // A list with entries isn't enough for the automatic pick: if it holds nothing that
    // autoPickOrder would take, the button is disabled.
    ZorvaneUtil::SetButtonEnable(m_btnRegistration, !autoPickOrder(m_listUeDataSort, part).empty());
}

void Common_EquipLevelUp::InitScrollView(CUIListView::Scroll scroll) {
    UpdateScrollList();
    m_ScrollView.Show<EquipThumbnail>("EquipThumbnail", m_listUeDataSort,
                                      std::bind_front(&Common_EquipLevelUp::UpdateThumbSlot, this), scroll);
}

void Common_EquipLevelUp::UpdateThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index) {
    card.UpdateButton(index, item, bound(this, &Common_EquipLevelUp::OnClickItem));
    // The mark is worked out from m_listSelect and not kept on the item, so clearing the choice
    // needs no pass over the items.
    card.SetSelect(isChosen(*item));
    veilIfBound(card);
    card.SetEffectExpUp(hasBonus(*item));
}

bool Common_EquipLevelUp::isChosen(const UserEquipmentInfoData& item) const {
    // Compares serials, not pointers, so two objects that stand for the same item count as one.
    return std::ranges::any_of(m_listSelect, [&](const UserEquipmentPtr& chosen) { return chosen->Sn == item.Sn; });
}

bool Common_EquipLevelUp::hasBonus(const UserEquipmentInfoData& item) const {
    // True for a material of the target's own part. It only drives the mark on the cards; the
    // experience itself is worked out in previewFeeding.
    return m_Target && item.TABLE().PART_TYPE() == m_Target->TABLE().PART_TYPE();
}

// Tests the level the target would reach with the chosen materials, not the one it has now. The
// answer is only as fresh as the last RefreshSource.
bool Common_EquipLevelUp::isCapReached() const { return m_CheckTempLevel >= tables().GetGlobalData()->EquipMaxLevel; }

// The order of the tests matters. An item already chosen is taken out before the count and the cap
// are looked at; otherwise a full choice, or one that reaches the highest level, could not be
// undone from the list. Worn, preset and locked items never reach AddSource, and a locked one
// brings up the lock popup instead of a message.
void Common_EquipLevelUp::OnClickItem(int, UserEquipmentPtr data) {
    if (!data) return;
    if (data->IsEquiped()) return toast("ToastMsg_WearingEquip");
    if (data->IsPreset()) return toast("EquipmentPreset_ToastMsg_Registered_Item_No_Material");
    if (data->IsLock) return PopupEquipLock::Offer(data, {});
    if (isChosen(*data)) return RemoveSource(data);
    if (m_listSelect.size() >= MAX_SOURCE_COUNT)
        return windows().ShowToastPopup(format(GetUIText("ToastMsg_LimitedMaterialInfo"), MAX_SOURCE_COUNT));
    if (isCapReached()) return toast("ToastMsg_AchievementMaximumLevel");
    AddSource(std::move(data));
}

void Common_EquipLevelUp::AddSource(UserEquipmentPtr data) {
    m_listSelect.push_back(std::move(data));
    RefreshSource();
}

void Common_EquipLevelUp::RemoveSource(const UserEquipmentPtr& data) {
    // Erasing by serial does nothing if the item isn't among the chosen, so a repeated call is
    // harmless.
    std::erase_if(m_listSelect, [&](const UserEquipmentPtr& chosen) { return chosen->Sn == data->Sn; });
    RefreshSource();
}

void Common_EquipLevelUp::OnClickRegistration() {
    if (m_listUeDataSort.empty()) return;
    if (isCapReached()) return toast("ToastMsg_AchievementMaximumLevel");
    // Duplicates can't arise, because RefreshSource shows this button only while nothing is
    // chosen. The loop walks the copy that autoPickOrder returns, so the list on show keeps its
    // order.
    for (const UserEquipmentPtr& item : autoPickOrder(m_listUeDataSort, m_Target->TABLE().PART_TYPE())) {
        if (m_listSelect.size() >= MAX_SOURCE_COUNT) return;
        // Asked again for each item, since AddSource refreshes the previewed level. If the third
        // item brings the target to the highest level, the fourth is not added and the message
        // appears.
        if (isCapReached()) return toast("ToastMsg_AchievementMaximumLevel");
        AddSource(item);
    }
}

void Common_EquipLevelUp::OnClickRelease() {
    initSourcePanel();
    InitScrollView();
}

// Brings the window in line with m_listSelect. Release and registration swap places depending on
// whether anything is chosen, and the help text gives way to the next level.
void Common_EquipLevelUp::RefreshSource() {
    const bool hasSources = !m_listSelect.empty();
    show(m_btnRelease, hasSources);
    show(m_btnRegistration, !hasSources);
    show(m_lblMessage_Help, !hasSources);
    show(m_lblLevel_Next, hasSources);
    showSources();
    m_ScrollView.Refresh();
    // The preview needs a target. With none, the price is set to 0 and the level labels are left
    // as they were.
    if (!m_Target) return showGold(0);

    const FeedPreview after = previewFeeding(*m_Target, m_listSelect);
    // Must be stored before showLevel, which asks isCapReached whether to write the top-level
    // text.
    m_CheckTempLevel = after.level;
    showLevel(after);
    showGold(after.gold);
}

void Common_EquipLevelUp::showSources() {
    const int count = static_cast<int>(m_listSelect.size());
    const int spacing = squeezedPitch(count, SIZE_THUMB, SIZE_SOURCE_PANEL, kRoomyPitch);
    const auto clicked = bound(this, &Common_EquipLevelUp::OnClickSourceItem);
    for (int i = 0; i < std::ssize(m_listSourceThumb); ++i) {
        const Ref<EquipThumbnail>& card = m_listSourceThumb[i];
        show(card, i < count);
        if (i >= count) continue;
        card->UpdateButton(i, m_listSelect[i], clicked);
        card->SetEffectExpUp(hasBonus(*m_listSelect[i]));
        // Centres the row on the panel's origin. With three cards at a spacing of 130 the
        // positions are -130, 0 and 130; with two they are -65 and 65.
        card->object().setPosition({static_cast<float>(spacing * i - spacing * (count - 1) / 2), 0, 0});
    }
}

void Common_EquipLevelUp::showLevel(const FeedPreview& after) {
    setText(m_lblStateAfter, toText(m_Target->TABLE().getMainStat(after.level - 1)));
    setText(m_lblLevel_Next, isCapReached() ? topLevelText() : levelText(after.level));

    setValue(m_Progress, after.ratio());
    setText(m_lblLevelExpPercent, percentText(engine::toInt(after.ratio() * 100)));
    setText(m_lblLevelExp, expText(after.rest, after.need));
}

void Common_EquipLevelUp::showGold(int cost) {
    // The cost comes in undiscounted. The label, the test for enough gold and the watch all use
    // shownCost(), so they can't disagree about the discount.
    const GrowthPrice price{.goodsCost = cost, .discount = BuffType::Gold_Reduce_Equip_LevelUp};
    const bool isShort = !hasGold(price.shownCost());
    show(m_sprGlobaBuff, price.isDiscounted());
    showCost(m_lblLevelUpGold, toText(price.shownCost(), "N0"), isShort);
    // Needs both a choice and enough gold. An empty choice costs nothing, so the gold test alone
    // would leave the button enabled.
    ZorvaneUtil::SetButtonEnable(m_btnLevelUp, !m_listSelect.empty() && !isShort);
    // The lambda copies the price, because the routine outlives this call and a reference to the
    // local would dangle.
    m_priceWatch = run(watchPrice([price] { return price.shownCost(); }));
}

// Rebuilds the list but leaves m_listSelect alone, so materials picked under one tab stay chosen
// while the player looks at another.
void Common_EquipLevelUp::OnClickTab(PARTS part) {
    m_eParstTab = part;
    InitScrollTab();
    InitScrollView();
}

void Common_EquipLevelUp::OnClickFilter() {
    editFilter(*this, m_Filter, true, [this] { InitScrollView(); });
}

void Common_EquipLevelUp::OnClickOrder() {
    const auto chosen = bound(this, &Common_EquipLevelUp::OnClickOrderView);
    openSortMenu<ScrollOrderView_Equip>(m_btnOrder, chosen)->SetData(true);
}

void Common_EquipLevelUp::OnClickOrderView(eSORT kind) {
    m_sort.choose(kind);
    SetOrderButtonState();
    InitScrollView();
}

void Common_EquipLevelUp::OnClickLevelUp() {
    if (m_listSelect.empty() || m_coLevelUpEffect.running()) return;
    // A snapshot of the item before feeding. ResultLevelUp compares levels with it, and the result
    // popup counts up from it.
    m_BeforeData = copyOf(*m_Target);
    const auto popup = windows().ShowPopup<PopupEquipLevelUpConfirm>();
    if (!popup) return;
    popup->SetData(m_listSelect);
    // Captures the choice as it stood when the popup opened, so the items sent are the ones the
    // warning was worked out from.
    popup->ACT_CONFIRM = bound(this, [this, materials = m_listSelect] { ShowLevelUpEffect(materials); });
}

void Common_EquipLevelUp::ShowLevelUpEffect(UserEquipments materials) {
    DisableEscape(true);
    m_coLevelUpEffect = run(coLevelUpEffect(std::move(materials)));
}

// Takes the materials by value, because a coroutine's frame keeps only a reference to a reference
// parameter, and the caller's list may be gone after the first wait. The touch block lives in that
// frame as well, so it covers the effect and the sending of the request.
engine::Routine Common_EquipLevelUp::coLevelUpEffect(UserEquipments materials) {
    const TouchBlock touches;
    // Equal levels mean that the materials only add experience, so the smaller effect plays. This
    // goes by the preview, as the server hasn't been asked yet.
    if (m_BeforeData->level == m_CheckTempLevel)
        co_await CoShowEffect(m_Effect, "Equip_ExpUp_Global", 0.5f);
    else
        co_await CoShowEffect(m_Effect, "Equip_LevelUp_Global");
    RequestLevelUp(materials);
}

void Common_EquipLevelUp::RequestLevelUp(const UserEquipments& materials) {
    std::vector<int64_t> serials;
    for (const UserEquipmentPtr& material : materials) serials.push_back(material->Sn);
    const auto answered = bound(this, &Common_EquipLevelUp::ResultLevelUp);
    testPhotonServer::RequestEquipItemLevel(m_Target, std::move(serials), answered);
}

void Common_EquipLevelUp::ResultLevelUp(bool isSuccess) {
    // Comes before the early return, so the escape key works again after a failed request too.
    DisableEscape(false);
    const UserEquipmentPtr item = isSuccess ? ownedItem(m_BeforeData->Sn) : nullptr;
    // On failure the choice stays as it is, and the player can try again without picking anew.
    if (!item) return;
    // The popup appears only when the level has really changed; a gain within the level just
    // redraws the window through SetData.
    if (item->level != m_BeforeData->level)
        if (const auto popup = windows().ShowPopup<PopupEquipLevelUpResult>()) popup->SetData(m_BeforeData, item, true);
    SetData(item);
}

}  // namespace zorvane
