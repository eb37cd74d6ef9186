/*
 * Shows the recipes of one part as rows and lets the player lay a piece of equipment into each
 * recipe's slot, then requests the product. The view holds the state: a map from recipe to serial,
 * and at most one recipe that waits for a pick. Each change to these rebuilds the row data and
 * reloads the list, so rows and slots are only drawn from it. Clicks travel the other way, from
 * slot to row to view, with the recipe id added by the row. Production passes through a confirm
 * popup, and success empties that slot and reveals the item.
 */
#include "game/ui/equipment/production/common_equip_product_upgrade.h"

#include "engine/base/format.h"
#include "engine/motion/widget_tween.h"
#include "engine/widgets/touch.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/common/constants.h"
#include "game/net/protocol/payload_records.h"
#include "game/net/requests/equipment_requests.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/product_kinds.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/equip_parts.h"
#include "game/ui/equipment/production/workshop_popups.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/equip_thumbnail.h"
#include "game/ui/widgets/price_texts.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::bound;
using engine::format;
using engine::toText;

COMPONENT(ProductEquipMaterialSlot)
COMPONENT(EquipProductListItem)
COMPONENT(Common_EquipProduct_Upgrade)

using eState = ProductEquipMaterialSlot::eState;

void ProductEquipMaterialSlot::created() {
    m_button = object().get<engine::Button>();
    onClick(m_button, this, &ProductEquipMaterialSlot::OnClickThumb);
    // The card lies within the slot, so its own collider is switched off to leave touches to the
    // slot's button.
    m_Thumb->object().get<engine::BoxCollider>()->setEnabled(false);
    init();
}

void ProductEquipMaterialSlot::init() {
    m_info.reset();
    hide(m_Thumb);
    SetState(eState::NONE);
}

// Exactly one of the three looks is visible for a known state. The tween restarts after the
// switch, so the look that has just appeared plays from its beginning.
void ProductEquipMaterialSlot::SetState(eState state) {
    m_eState = state;
    show(m_StateNormal, state == eState::NONE);
    show(m_StateRemove, state == eState::REMOVE);
    show(m_StateSelect, state == eState::SELECT);
    ResetPlayTween();
}

void ProductEquipMaterialSlot::ResetPlayTween() {
    if (m_eState != eState::NONE) engine::restartTweens(m_eState == eState::REMOVE ? m_StateRemove : m_StateSelect);
}

void ProductEquipMaterialSlot::SetStart(int index, UserEquipmentPtr item) {
    m_index = index;
    SetData(std::move(item), false);
}

// Null empties the slot and also puts its state back to NONE. With an item the state stays as it
// was, so a caller that wants another one sets it afterwards.
void ProductEquipMaterialSlot::SetData(UserEquipmentPtr item, bool isEffect) {
    if (!item) return init();
    m_info = std::move(item);
    show(m_Thumb);
    m_Thumb->UpdateView(m_info, isEffect);
}

void ProductEquipMaterialSlot::OnPress(bool isPress) {
    ACT_PRESS(isPress);
    // The item is looked up when the hold completes and not when it starts, so a slot that is
    // empty by then reports no long press.
    m_hold.press(*this, isPress, Constants::LONG_PRESS_INTERVAL_LONG, [this] {
        if (m_info) ACT_LONG_PRESS(m_info);
    });
}

void EquipProductListItem::created() {
    onClick(m_btnFrame, this, &EquipProductListItem::OnClickFrame);
    onClick(m_btnProduct, this, &EquipProductListItem::OnClickProduct);
    m_Slot->ACT_CLICK = bound(this, &EquipProductListItem::OnClickSlot);
}

void EquipProductListItem::OnItemUpdate(const EquipProductListItemData& data) {
    m_Info = data;
    // The slot has to be filled before its state is set: emptying it resets the state to NONE, and
    // the choice below reads INFO().
    SetSlot(data.m_SelectEquipSn);
    // A row that is not waiting rests at NONE, even with an item in it. A waiting row offers
    // removal when it is filled and selection when it is empty.
    SetSlotState(!data.isWaiting ? eState::NONE : m_Slot->INFO() ? eState::REMOVE : eState::SELECT);
    showRecipe(*data.m_Table);
    UpdateMaterial(*data.m_Table);
}

void EquipProductListItem::SetSlot(int64_t serial) {
    const UserEquipmentPtr item = ownedItem(serial);
    // A serial of 0, or one whose item is no longer owned, gives an empty slot.
    item ? m_Slot->SetData(item, false) : InitSlot();
}

void EquipProductListItem::showRecipe(const JEquipProductionData& recipe) {
    const ItemEquipInfo result(tables().GetItemEquipData(recipe.ResultEquipmentId));
    m_Thumb->UpdateView(RewardInfo(ProductType::EQUIP_ITEM, recipe.ResultEquipmentId, 1));
    m_Thumb->ActiveCount(false);
    setText(m_lblRarity, format("<{0}>", result.getRarityText()));
    setText(m_lblName, result.NAME());
    setText(m_lblMaterialGrade, format(GetUIText("Challenge_Reid_EquipmentGrade"),
                                       engine::enumName(ePARTS_GRADE(recipe.MaterialEquipmentGrade))));
    // A requirement of 0 means there is none, so its label is hidden; from 1 up it is shown.
    show(m_lblProductCondition_Level, recipe.MaterialEquipmentLevel >= 1);
    setText(m_lblProductCondition_Level, levelText(recipe.MaterialEquipmentLevel));
    show(m_lblProductCondition_Reinforce, recipe.MaterialEquipmentReinforce >= 1);
    setText(m_lblProductCondition_Reinforce,
            format(GetUIText("Commodity_PlusCount"), recipe.MaterialEquipmentReinforce));
}

// ShowAll draws the material slots and also reports whether the materials suffice, which the
// button needs.
void EquipProductListItem::UpdateMaterial(const JEquipProductionData& recipe) {
    const bool hasItems =
        EquipMaterialSlot::ShowAll(m_Materials, materialsOf(recipe), EquipMaterialSlot::Price::Recipe);
    UpdateProductButton(recipe, hasItems);
}

void EquipProductListItem::UpdateProductButton(const JEquipProductionData& recipe, bool hasItems) {
    // Holding exactly the cost is enough: 500 held against a cost of 500 is not short, 499 is.
    const bool isShort = heldCount(ProductType::GOODS, recipe.GoodsId) < recipe.GoodsCost;
    setText(m_lblProductCost, redIf(isShort, toText(recipe.GoodsCost, "N0")));
    loadInto(m_txtCostIcon, tables().GetGoodsData(recipe.GoodsId)->ItemIcon);
    // Reads the slot's item, so the slot must already have been filled for this row.
    ZorvaneUtil::SetButtonEnable(m_btnProduct, m_Slot->INFO() && hasItems && !isShort);
}

void Common_EquipProduct_Upgrade::InitView() {
    InitInputProductEquip();
    // With the part back at NONE, the next RefreshView for a real part counts as a change and
    // starts at the top.
    m_eParstTab = PARTS::NONE;
}

void Common_EquipProduct_Upgrade::InitInputProductEquip() {
    m_dicInputProductEquip.clear();
    m_waitingRecipe.reset();
}

void Common_EquipProduct_Upgrade::SetUpdate(PARTS part) {
    // A change of part ends the wait for a pick but keeps the equipment laid into slots, which is
    // there again when the player returns to that part.
    if (std::exchange(m_eParstTab, part) != part) m_waitingRecipe.reset();
    LoadProductScrollList(CUIListView::Scroll::ToStart);
}

void Common_EquipProduct_Upgrade::RefreshView(PARTS part) {
    part == m_eParstTab ? LoadProductScrollList() : SetUpdate(part);
}

bool Common_EquipProduct_Upgrade::CheckInputEquip(int64_t serial) const {
    return std::ranges::any_of(m_dicInputProductEquip, [&](const auto& slot) { return slot.second == serial; });
}

// The row is empty when no recipe waits, so callers have to test it before use.
Row<JEquipProductionData> Common_EquipProduct_Upgrade::SELECT_PRODUCT_ITEM() const {
    return m_waitingRecipe ? tables().GetEquipProductionData(*m_waitingRecipe) : Row<JEquipProductionData>();
}

std::vector<EquipProductListItemData> Common_EquipProduct_Upgrade::LoadProductListData() const {
    std::vector<EquipProductListItemData> rows;
    for (const auto& recipe : tables().GetTableData<TABLEDATA::JEquipProduction>()) {
        if (PARTS(recipe->Parts) != m_eParstTab) continue;
        const auto slot = m_dicInputProductEquip.find(recipe->Id);
        // A recipe without an entry gets serial 0. An empty optional equals no id, so no row is
        // marked as waiting when nothing waits.
        rows.push_back(
            {recipe, slot == m_dicInputProductEquip.end() ? 0 : slot->second, m_waitingRecipe == recipe->Id});
    }
    return rows;
}

void Common_EquipProduct_Upgrade::LoadProductScrollList(CUIListView::Scroll scroll) {
    m_ProductScrollView.Show<EquipProductListItem>(
        "EquipProductListItem", LoadProductListData(),
        std::bind_front(&Common_EquipProduct_Upgrade::OnProductItemUpdated, this), scroll);
}

// Connects a row to this view before filling it. The row passes its own recipe id along, so the
// same handlers serve all rows.
void Common_EquipProduct_Upgrade::OnProductItemUpdated(EquipProductListItem& row,
                                                       const EquipProductListItemData& data) {
    row.ACT_CLICK_SLOT = bound(this, &Common_EquipProduct_Upgrade::OnClickProductSlot);
    row.ACT_PRODUCT = bound(this, &Common_EquipProduct_Upgrade::OnClickProduct);
    row.ACT_CLICK_FRAME = bound(this, &Common_EquipProduct_Upgrade::OnClickBack);
    row.OnItemUpdate(data);
}

void Common_EquipProduct_Upgrade::InputInvenItem(const UserEquipmentInfoData& item) {
    if (!m_waitingRecipe) return;
    // The exchange ends the wait while it yields the recipe, so one pick fills one slot and a
    // second is ignored. An item already in that slot is overwritten.
    m_dicInputProductEquip[*std::exchange(m_waitingRecipe, std::nullopt)] = item.Sn;
    LoadProductScrollList();
}

// The state before the click decides. NONE makes this recipe the waiting one, in place of any
// other; REMOVE takes its item out and ends the wait; SELECT just ends the wait.
void Common_EquipProduct_Upgrade::OnClickProductSlot(int recipeId, eState before) {
    if (before == eState::REMOVE) m_dicInputProductEquip.erase(recipeId);
    m_waitingRecipe = before == eState::NONE ? std::optional(recipeId) : std::nullopt;
    LoadProductScrollList();
    // Raised last, so that listeners asking for SELECT_PRODUCT_ITEM or CheckInputEquip get the new
    // state.
    ACT_REFRESH_INVEN();
}

void Common_EquipProduct_Upgrade::OnClickBack() {
    m_waitingRecipe.reset();
    LoadProductScrollList();
    ACT_REFRESH_INVEN();
}

void Common_EquipProduct_Upgrade::OnClickProduct(int recipeId, int64_t serial) {
    const auto popup = windows().ShowPopup<PopupEquipProductConfirm>();
    if (!popup) return;
    // Recipe and serial are held by value, so the request matches what the popup showed, whatever
    // happens to the slots in between.
    popup->ACT_CONFIRM = bound(this, [this, recipeId, serial] { RequestEquipProduct(recipeId, serial); });
    popup->SetData(recipeId, serial);
}

void Common_EquipProduct_Upgrade::RequestEquipProduct(int recipeId, int64_t serial) {
    // On failure the item stays in its slot for another try. On success the entry goes first,
    // because OnClickBack reloads the list from the map and then refreshes the inventory.
    const auto answered = bound(this, [this, recipeId](bool isSuccess, const UserEquipItem* made) {
        if (!isSuccess) return;
        m_dicInputProductEquip.erase(recipeId);
        OnClickBack();
        PopupEquipRevealBase::Reveal(ePopup::PopupEquipProductResult, made);
    });
    testPhotonServer::RequestEquipItemProduct(recipeId, serial, answered);
}

}  // namespace zorvane
