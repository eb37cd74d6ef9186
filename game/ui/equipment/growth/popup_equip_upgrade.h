#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class EquipMaterialSlot;
class EquipThumbnail;
class StatRow;
class UserEquipmentInfoData;

// A ring of some row, with its nodes and the stats that such a ring has.
class EquipUpgradeView : public engine::Component {
    FIELDS(EquipUpgradeView, engine::Component, m_Thumb, m_Node, m_MainStat, m_SubStatList)

public:
    void Show(const Row<JItem_EquipData>& row, int openedNodes);  // no row hides it

private:
    engine::Ref<EquipThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_Node;
    engine::Ref<StatRow> m_MainStat;
    std::vector<engine::Ref<StatRow>> m_SubStatList;
};

// Turns a ring into the one of the next grade, for another ring, gold and sub items.
class PopupEquipUpgrade : public PopupBase {
    FIELDS(PopupEquipUpgrade, PopupBase, m_btnLimitBreak, m_btnMaterial, m_Before, m_After, m_MaterialEquip, m_SubItems,
           m_GoodsLabel)

public:
    void Init() override;
    void Refresh() override;
    void SetEquipData(UserEquipmentPtr inData);  // none closes it
    void SetMaterialEquip(UserEquipmentPtr materialEquip);
    void OnClickSubItem(int itemId);
    void OnClickLimitBreak();
    void OnClicknMaterialEquip();

    engine::Action<int64_t> ACT_UPGRADE;  // with the serial, which the ring keeps

private:
    void showPrice();

    engine::Ref<engine::Button> m_btnLimitBreak, m_btnMaterial;
    engine::Ref<EquipUpgradeView> m_Before, m_After, m_MaterialEquip;
    std::vector<engine::Ref<EquipMaterialSlot>> m_SubItems;
    engine::Ref<engine::Label> m_GoodsLabel;
    UserEquipmentPtr m_beforEquip, m_MaterialEquipInfo;
    Row<JEquipUpgradeData> upgradeData;
};

// Lets the player choose the item that an upgrade uses up.
class PopupMaterialEquip : public PopupConfirm {
    FIELDS(PopupMaterialEquip, PopupConfirm, m_AblePlayerGrid, m_ScrollView)

public:
    void SetData(UserEquipmentPtr data, UserEquipmentPtr selectData);
    void Refresh() override;
    void OnClickItem(int index, UserEquipmentPtr data);
    void OnClickConfirm() override { Answer(ACT_CONFIRM, m_SelectEquipData); }

    engine::Action<UserEquipmentPtr> ACT_CONFIRM;  // may be none

private:
    void UpdateAbleEquipThumb();
    void InitScrollView();
    UserEquipments UpdateEquipList() const;
    void UpdateEquipThumbSlot(EquipThumbnail& card, const UserEquipmentPtr& item, int index);
    bool isChosen(const UserEquipmentInfoData& item) const;

    CUIListView m_AblePlayerGrid, m_ScrollView;
    UserEquipmentPtr m_EquipData, m_SelectEquipData;
    Rows<JItem_EquipData> m_accepted;
};

}  // namespace zorvane
