#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/ui/widgets/hold.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class EquipMaterialSlot;
class EquipThumbnail;
class RewardThumbnail;
class UserEquipmentInfoData;

// Where a recipe takes its piece of equipment.
class ProductEquipMaterialSlot : public engine::Component {
    FIELDS(ProductEquipMaterialSlot, engine::Component, m_button, m_StateNormal, m_StateRemove, m_StateSelect, m_Thumb)
    HANDLERS(OnPress)

public:
    enum class eState {
        NONE = 0,
        REMOVE = 1,  // offers to give its item back; a pick replaces it
        SELECT = 2   // empty, and waits for a pick
    };

    void init();  // empty and at rest
    void SetState(eState state);
    void SetStart(int index, UserEquipmentPtr item);
    void SetData(UserEquipmentPtr item, bool isEffect);
    void ResetPlayTween();

    int INDEX() const { return m_index; }
    engine::Ref<EquipThumbnail> THUMB() const { return m_Thumb; }
    eState STATE() const { return m_eState; }
    const UserEquipmentPtr& INFO() const { return m_info; }
    void OnClickThumb() { ACT_CLICK(m_eState); }
    void OnPress(bool isPress);

    engine::Action<eState> ACT_CLICK;
    engine::Action<bool> ACT_PRESS;
    engine::Action<UserEquipmentPtr> ACT_LONG_PRESS;

    void created() override;

private:
    engine::Ref<engine::Button> m_button;
    engine::Ref<engine::Object> m_StateNormal, m_StateRemove, m_StateSelect;
    engine::Ref<EquipThumbnail> m_Thumb;
    int m_index = -1;
    UserEquipmentPtr m_info;
    eState m_eState = eState::NONE;
    Hold m_hold;
};

struct EquipProductListItemData {
    Row<JEquipProductionData> m_Table;
    int64_t m_SelectEquipSn = 0;  // in its slot
    bool isWaiting = false;
};

// The row of a recipe. It only mirrors what the view remembers.
class EquipProductListItem : public engine::Component {
    FIELDS(EquipProductListItem, engine::Component, m_btnFrame, m_Thumb, m_lblRarity, m_lblName, m_lblMaterialGrade,
           m_Slot, m_Materials, m_lblProductCost, m_lblProductCondition_Level, m_lblProductCondition_Reinforce,
           m_txtCostIcon, m_btnProduct)

public:
    void OnItemUpdate(const EquipProductListItemData& data);

    engine::Action<int, ProductEquipMaterialSlot::eState> ACT_CLICK_SLOT;  // recipe, and the state before the click
    engine::Action<int, int64_t> ACT_PRODUCT;                              // recipe and material
    engine::Action<> ACT_CLICK_FRAME;

    void created() override;

private:
    void SetSlot(int64_t serial);
    void InitSlot() { m_Slot->init(); }
    void SetSlotState(ProductEquipMaterialSlot::eState state) { m_Slot->SetState(state); }
    void OnClickSlot(ProductEquipMaterialSlot::eState before) { ACT_CLICK_SLOT(m_Info.m_Table->Id, before); }
    void OnClickProduct() { ACT_PRODUCT(m_Info.m_Table->Id, m_Info.m_SelectEquipSn); }
    void OnClickFrame() { ACT_CLICK_FRAME(); }
    void showRecipe(const JEquipProductionData& recipe);
    void UpdateMaterial(const JEquipProductionData& recipe);
    void UpdateProductButton(const JEquipProductionData& recipe, bool hasItems);

    engine::Ref<engine::Button> m_btnFrame, m_btnProduct;
    engine::Ref<RewardThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblRarity, m_lblName, m_lblMaterialGrade, m_lblProductCost,
        m_lblProductCondition_Level, m_lblProductCondition_Reinforce;
    engine::Ref<ProductEquipMaterialSlot> m_Slot;
    std::vector<engine::Ref<EquipMaterialSlot>> m_Materials;
    engine::Ref<engine::Texture> m_txtCostIcon;
    EquipProductListItemData m_Info;
};

// The recipes of a part, with the equipment that the player has laid into their slots.
class Common_EquipProduct_Upgrade : public engine::Component {
    FIELDS(Common_EquipProduct_Upgrade, engine::Component, m_ProductScrollView)

public:
    void InitView();
    void InitInputProductEquip();                // empties all slots
    void SetUpdate(PARTS part);                  // from the top of its recipes
    void RefreshView(PARTS part);                // the list keeps its place as long as the part is the same
    bool CheckInputEquip(int64_t serial) const;  // it lies in some slot
    void InputInvenItem(const UserEquipmentInfoData& item);
    Row<JEquipProductionData> SELECT_PRODUCT_ITEM() const;  // the recipe that waits for a pick, if any

    engine::Action<> ACT_REFRESH_INVEN;

private:
    void LoadProductScrollList(CUIListView::Scroll scroll = CUIListView::Scroll::Stay);
    std::vector<EquipProductListItemData> LoadProductListData() const;
    void OnProductItemUpdated(EquipProductListItem& row, const EquipProductListItemData& data);
    void OnClickProductSlot(int recipeId, ProductEquipMaterialSlot::eState before);
    void OnClickProduct(int recipeId, int64_t serial);
    void OnClickBack();
    void RequestEquipProduct(int recipeId, int64_t serial);

    CUIListView m_ProductScrollView;
    PARTS m_eParstTab = PARTS::NONE;
    std::map<int, int64_t> m_dicInputProductEquip;  // by recipe
    std::optional<int> m_waitingRecipe;
};

}  // namespace zorvane
