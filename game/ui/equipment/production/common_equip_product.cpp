/*
 * Runs the workshop window from four choices: the mode, the part, the grade and the sort order.
 * Handlers change one of them, then call RefreshLeftView for the recipe or composition side and
 * InitScrollView for the equipment list. A tapped card goes to the view of the current mode, and
 * what that view holds decides which items and buttons the next redraw shows. Entering the window
 * selects the stored part, which fills both sides.
 */
#include "game/ui/equipment/production/common_equip_product.h"

#include "engine/widgets/grid.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/detail/popup_equip_detail.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/production/common_equip_product_compose.h"
#include "game/ui/equipment/production/common_equip_product_upgrade.h"
#include "game/ui/equipment/production/workshop_lists.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/strips/scroll_order_view.h"
#include "game/ui/widgets/strips/scroll_view_equip.h"
#include "game/ui/widgets/tooltips/tool_tip_owned.h"

namespace zorvane {

using engine::bound;

COMPONENT(Common_EquipProduct)

namespace {

Rows<JEquipProductionData> allRecipes() { return tables().GetTableData<TABLEDATA::JEquipProduction>(); }

}  // namespace

void Common_EquipProduct::Init() {
    _windowName = EWINDOW_NAME::Common_EquipProduct;
    initButton();
    InitInvenTab();
    // Both views share one callback, so a change in either redraws the list from its start.
    m_ViewUpgrade->ACT_REFRESH_INVEN = m_ViewCompose->ACT_REFRESH_INVEN =
        bound(this, &Common_EquipProduct::RefreshInventory);
}

void Common_EquipProduct::initButton() {
    onClick(m_btnOrder, this, &Common_EquipProduct::OnClickOrder);
    onClick(m_btnAllRelease, this, &Common_EquipProduct::OnClickAllRelease);
    onClick(m_btnDeselect, this, &Common_EquipProduct::OnClickAllRelease);
    onClick(m_btnAutoJoin, this, &Common_EquipProduct::OnClickAutoJoin);
    m_btnModeUpgrade->ACT_CLICK = bound(this, &Common_EquipProduct::OnClickTabModeUpgrade);
    for (const auto& tab : m_Tab_Parts) tab->ACT_CLICK_EQUIP = bound(this, &Common_EquipProduct::OnClickPartsTab);
}

void Common_EquipProduct::InitInvenTab() {
    const Rows<JEquipProductionData> recipes = allRecipes();
    // The position of a tab is its grade. Tab 0 stands for all grades and is shown in any case;
    // tab 3, say, appears only if some recipe takes material of grade 3.
    for (int grade = 0; grade < std::ssize(m_List_Tab_Grade); ++grade) {
        const auto takesGrade = [grade](const auto& recipe) { return recipe->MaterialEquipmentGrade == grade; };
        show(m_List_Tab_Grade[grade], grade == 0 || std::ranges::any_of(recipes, takesGrade));
        m_List_Tab_Grade[grade]->ACT_CLICK = bound(this, [this, grade] { OnClickTabGrade(grade); });
    }
    // The grid is arranged after the loop, once it is settled which tabs are shown.
    m_ScrollView_Tab->getBelow<engine::Grid>()->arrange();
}

void Common_EquipProduct::SetEnterState(const std::string& Depth1, const std::string& Depth2) {
    BaseMainWindow::SetEnterState(Depth1, Depth2);
    // Any other Depth1 leaves the mode as it is.
    if (Depth1 == "EquipProduct") OnClickTabModeUpgrade();
    if (Depth1 == "EquipCompose") OnClickTabModeCompose();
}

void Common_EquipProduct::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    SetOrderButtonState();
    // This also sets the grade tab to 0 and draws both sides, so entering needs no further
    // refresh.
    OnClickPartsTab(m_eParstTab);
}

void Common_EquipProduct::OnPauseWindow() {
    BaseMainWindow::OnPauseWindow();
    isPause = true;
}

void Common_EquipProduct::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    // The exchange reads and clears the flag, so only a start that follows a pause redraws. The
    // list then keeps its scroll position.
    if (!std::exchange(isPause, false)) return;
    RefreshLeftView();
    RefreshScrollView();
}

void Common_EquipProduct::OnExitWindow() {
    BaseMainWindow::OnExitWindow();
    // The sort choice outlives the visit, and the grade is not reset here because the next entry
    // sets it to 0.
    m_eMode = eMODE::UPGRADE;
    m_eParstTab = PARTS::ARMOR;
    isPause = false;
    m_ViewUpgrade->InitView();
    m_ViewCompose->InitView();
}

void Common_EquipProduct::UpdateTabMode(eMODE mode) {
    // The exchange stores the new mode and returns the old one. Choosing the current mode again
    // stops here, so the views are not initialised anew and keep what was put in.
    if (std::exchange(m_eMode, mode) == mode) return;
    m_ViewUpgrade->InitView();
    m_ViewCompose->InitView();
    RefreshLeftView();
    InitScrollView();
}

void Common_EquipProduct::OnClickPartsTab(PARTS part) {
    m_eParstTab = part;
    RefreshLeftView();
    OnClickTabGrade(0);
}

void Common_EquipProduct::OnClickTabGrade(int grade) {
    UpdateInvenTab(grade);
    InitScrollView();
}

void Common_EquipProduct::UpdateInvenTab(int grade) {
    m_TabGrade = grade;
    // The counter follows the tabs in order, so exactly the one whose position equals the grade
    // becomes active.
    for (int own = 0; const auto& tab : m_List_Tab_Grade) tab->ActiveButton(own++ == grade);
}

void Common_EquipProduct::SetOrderButtonState() { showOrder(m_btnOrder, m_sort); }

void Common_EquipProduct::OnClickOrder() {
    const auto chosen = bound(this, &Common_EquipProduct::OnClickOrderView);
    openSortMenu<ScrollOrderView_Equip>(m_btnOrder, chosen)->SetData(true);
}

void Common_EquipProduct::OnClickOrderView(eSORT kind) {
    // The same kind again turns the direction round, and a new kind starts upwards. From grade
    // upwards, choosing grade gives downwards, and choosing it once more gives upwards.
    m_sort = {kind, kind != m_sort.kind || !m_sort.isUp};
    SetOrderButtonState();
    InitScrollView();
}

void Common_EquipProduct::OnClickAllRelease() {
    // Composing initialises its whole view, while the recipe side resets only its inputs.
    isComposing() ? m_ViewCompose->InitView() : m_ViewUpgrade->InitInputProductEquip();
    RefreshLeftView();
    InitScrollView();
}

void Common_EquipProduct::OnClickAutoJoin() {
    // The list as shown is passed on, already filtered and sorted, so it has to be up to date at
    // this point.
    if (isComposing()) m_ViewCompose->AutoJoinItem(m_listUeDataSort);
}

void Common_EquipProduct::RefreshLeftView() {
    UpdateViewEquipUpgrade();
    UpdateViewEquipCompose();
}

void Common_EquipProduct::UpdateViewEquipUpgrade() {
    // Only the view of the current mode is refreshed; the other is just hidden and catches up when
    // the mode changes.
    show(m_ViewUpgrade, !isComposing());
    if (!isComposing()) m_ViewUpgrade->RefreshView(m_eParstTab);
}

void Common_EquipProduct::UpdateViewEquipCompose() {
    show(m_ViewCompose, isComposing());
    if (isComposing()) m_ViewCompose->SetUpdate(m_eParstTab);
}

void Common_EquipProduct::InitScrollView(CUIListView::Scroll scroll) {
    UpdateProductTab();
    UpdateInvenTabState();
    UpdateInvenBottomState();
    // The list must be rebuilt before Show, which draws its cards from m_listUeDataSort.
    UpdateScrollList();
    m_ScrollView.Show<EquipThumbnail>("EquipThumbnail", m_listUeDataSort,
                                      std::bind_front(&Common_EquipProduct::UpdateThumbSlot, this), scroll);
}

void Common_EquipProduct::UpdateProductTab() {
    m_btnModeUpgrade->ActiveButton(!isComposing());
    for (const auto& tab : m_Tab_Parts) tab->ActiveButton(tab->PART_TYPE() == m_eParstTab);
}

void Common_EquipProduct::UpdateInvenTabState() {
    // While a chosen recipe waits for its materials, the grade tabs and the bottom bar give way to
    // a message.
    const bool isWaiting = bool(m_ViewUpgrade->SELECT_PRODUCT_ITEM());
    show(m_Top_Upgrade, !isComposing());
    show(m_Top_Compose, isComposing());
    show(m_ScrollView_Tab, !isWaiting && !isComposing());
    show(m_ScrollView_Bottom, !isWaiting);
    show(m_ScroolView_Tab_Msg, isWaiting);
}

void Common_EquipProduct::UpdateInvenBottomState() {
    const bool hasSource = m_ViewCompose->COMPOSE_ID() != 0;
    show(m_btnOrder, !isComposing());
    show(m_btnAllRelease, !isComposing());
    // Composing offers one of these two at a time: joining until a source is chosen, deselecting
    // from then on. In the other mode both are hidden.
    show(m_btnAutoJoin, isComposing() && !hasSource);
    show(m_btnDeselect, isComposing() && hasSource);
}

void Common_EquipProduct::UpdateScrollList() {
    UserEquipments items = GetInvenListSort(account().userData.GetUserEquipmentItemList(), m_sort.kind, m_sort.isUp);
    // Sorting comes first and removal keeps the order. Items already put into the recipe leave the
    // list, so they cannot be put in twice.
    std::erase_if(items, [&](const UserEquipmentPtr& item) { return m_ViewUpgrade->CheckInputEquip(item->Sn); });
    const auto list = [&](UserEquipments shown, std::string_view emptyTextId) {
        m_listUeDataSort = std::move(shown);
        setText(m_ScroolView_Msg, m_listUeDataSort.empty() ? GetUIText(emptyTextId) : "");
    };
    // The part narrows the list for composing and for browsing, but the grade only for browsing.
    // With a recipe waiting, the recipe itself decides.
    if (isComposing())
        list(compositionStock(items, m_eParstTab, m_ViewCompose->COMPOSE_ID()), "EquipCompose_Notice_No_Equipment");
    else if (const auto waiting = m_ViewUpgrade->SELECT_PRODUCT_ITEM())
        list(recipeMaterials(items, *waiting), "Challenge_Reid_NoMaterial");
    else
        list(productionStock(items, allRecipes(), m_eParstTab, m_TabGrade), "Challenge_Reid_NoEquipment");
}

void Common_EquipProduct::UpdateThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index) {
    explainWhenHeld(card);
    card.UpdateButton(index, item, bound(this, &Common_EquipProduct::OnClickItem));
    // Chosen sources of a composition stay in the list and are marked, unlike the inputs of a
    // recipe, which are taken out of it.
    card.SetSelect(item->Sn == m_ViewCompose->SOURCE_1() || item->Sn == m_ViewCompose->SOURCE_2());
    if (isComposing()) return veilIfBound(card);
    card.ActiveEquipState(true);
    if (item->IsPreset()) card.ActivePresetState(true);
}

void Common_EquipProduct::OnClickItem(int, UserEquipmentPtr item) {
    if (!item) return;
    // Composing shows the detail of worn and preset items instead of using them. In the other mode
    // each item opens its detail until a recipe is waiting.
    if (isComposing() ? item->IsEquiped() || item->IsPreset() : !m_ViewUpgrade->SELECT_PRODUCT_ITEM())
        return ShowEquipDetailpopup(item);
    // Worn items get this far only while a recipe waits, since composing has already sent them to
    // the detail.
    if (item->IsEquiped()) return toast("ToastMsg_WearingEquip");
    if (item->IsLock) return ShowEquipLockPopup(item);
    isComposing() ? m_ViewCompose->InputInvenItem(*item) : m_ViewUpgrade->InputInvenItem(*item);
    // The input changes which items are listed and marked, so the list is built again.
    InitScrollView();
}

void Common_EquipProduct::ShowEquipLockPopup(UserEquipmentPtr item) {
    PopupEquipLock::Offer(std::move(item), bound(this, &Common_EquipProduct::EquipLockRelease),
                          "Commodity_PopupText_RegistLockedEquipment");
}

void Common_EquipProduct::EquipLockRelease(int64_t serial) {
    // The item is looked up anew by its serial, because it may be gone by the time the popup
    // answers. The redraw below follows either way.
    if (const UserEquipmentPtr item = ownedItem(serial); item && !isComposing()) m_ViewUpgrade->InputInvenItem(*item);
    OnClickTabGrade(0);
}

}  // namespace zorvane
