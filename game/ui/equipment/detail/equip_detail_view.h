#pragma once

#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"

namespace zorvane {

class EquipHeading;
class PlayerThumbnail;

// What the panels of an item and of a growth stone share. Each reads its item anew whenever it comes into sight.
class EquipDetailBase : public engine::Component {
    FIELDS(EquipDetailBase, engine::Component, m_btnClose, m_Heading)

public:
    const UserEquipmentPtr& INFO() const { return m_EquipInfo; }
    virtual void RefreshData() = 0;
    void OnClickClose();  // tells the owner, and is gone

    engine::Action<> ACT_CLOSE;
    engine::Action<> ACT_REFRESH;  // what somebody wears, or a preset, has changed

    void created() override;
    void enabled() override;

protected:
    UserEquipmentPtr currentItem() const;
    void showItem(UserEquipmentPtr item);
    void offerSale();

    UserEquipmentPtr m_EquipInfo;

private:
    engine::Routine coReread();

    engine::Ref<engine::Button> m_btnClose;
    engine::Ref<EquipHeading> m_Heading;
    engine::RoutineSlot m_rereading;
};

// A stat, with an arrow where another one is held against it.
class Stat_Item : public engine::Component {
    FIELDS(Stat_Item, engine::Component, label, value, Arrow)

public:
    using Stat = std::optional<UserEquipmentInfoData::StatInfo>;
    void Show(const Stat& stat, const Stat& other);

private:
    engine::Ref<engine::Label> label, value;
    engine::Ref<engine::Sprite> Arrow;
};

// One item in full, with all that can be done to it.
class EquipDetailView : public EquipDetailBase {
    FIELDS(EquipDetailView, EquipDetailBase, m_btnLock, m_btnTrash, m_btnRemovePreset, m_btnLevelUp, m_btnEnchant,
           m_btnSkillOpen, m_btnEquip, m_PlayerThumb, m_Main_Stat, m_list_Option_Stat, m_LockIcon)

public:
    // Without a target the item can only be taken off. No item empties the panel.
    void SetData(UserEquipmentPtr inInfo, UserCharacterPtr inEquipTargetPlayer);
    void SetData(UserEquipmentPtr inInfo, UserEquipmentPtr inInfoOther, UserCharacterPtr inEquipTargetPlayer);
    void RefreshData() override;  // drops the comparison

    void OnClickLock();
    void onClickTrash();
    void OnClickLevelUp();
    void OnClickEnchant();
    void OnClickSkillOpen();
    void OnClickEquip();
    void OnClickRemovePreset();

    void created() override;

private:
    void showButtons(const UserEquipmentInfoData& item);
    void showStats(const UserEquipmentPtr& other);

    engine::Ref<engine::Button> m_btnLock, m_btnTrash, m_btnRemovePreset, m_btnLevelUp, m_btnEnchant, m_btnSkillOpen,
        m_btnEquip;
    engine::Ref<PlayerThumbnail> m_PlayerThumb;
    engine::Ref<Stat_Item> m_Main_Stat;
    std::vector<engine::Ref<Stat_Item>> m_list_Option_Stat;
    engine::Ref<engine::Sprite> m_LockIcon;
    UserCharacterPtr m_EquipTargetPlayer;
};

// A growth stone, which can only be sold.
class EquipDetailView_GrowStone : public EquipDetailBase {
    FIELDS(EquipDetailView_GrowStone, EquipDetailBase, m_btnSell, m_Sell_Icon, m_Sell_Value)

public:
    void SetData(UserEquipmentPtr inInfo);
    void RefreshData() override { SetData(currentItem()); }
    void OnClickSell();

    void created() override;

private:
    engine::Ref<engine::Button> m_btnSell;
    engine::Ref<engine::Texture> m_Sell_Icon;
    engine::Ref<engine::Label> m_Sell_Value;
};

}  // namespace zorvane
