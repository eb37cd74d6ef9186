#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/preset_records.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class PresetListItem;
class PresetLock;

// A tab of the presets, which may still have to be bought.
class PresetTabButton : public ButtonTab {
    FIELDS(PresetTabButton, ButtonTab, m_BtnName, m_Lock)
public:
    void SetData(int inIndex, bool isLock, std::string inName);  // without a name it is called by its number
    const std::string& TabName() const { return m_TabName; }
    void ActiveButton(bool isActive) override;
    void OnClick() override { ACT_CLICK_TAB(INDEX); }
    void ShowUnLockAnimation();

    engine::Action<> ACT_UPDATE;  // the lock has opened

private:
    engine::Ref<engine::Label> m_BtnName;
    engine::Ref<PresetLock> m_Lock;
    std::string m_TabName;
};

// The panel of the equipment presets: saves what a character wears, and puts a saved set on in one tap. The presets
// belong to the account, not to the character.
class EquipPreset : public engine::Component {
    FIELDS(EquipPreset, engine::Component, m_BtnNameChange, m_ScrollView, m_BtnTabList)
public:
    // For so many seconds after a save, an equip or an emptying, the same is ignored.
    static constexpr float timeCheck = 2;

    void SetCharacterSn(int64_t inSn) { m_CharSn = inSn; }
    // The action draws the character's equipment anew.
    void SetData(engine::Action<> actRefresh);
    void RefreshData();  // not while a slot is being opened
    void SetRemoveObjDisable();
    void SetPresetUnLockEnable(bool isEnable);

    void SetPresetData(int inTabId, int inSlotId, int inIndex);
    void SetPresetEquip(int inTabId, int inSlotId);
    void RemovePresetData(const PreSetInfo& inData, int inIndex);
    void OnClickTab(int tab, bool isLock);
    void OnClickNameChage();

    void enabled() override;
    void disabled() override;
    void update() override;

private:
    void Init();
    void UpdateView();
    void fillRow(PresetListItem& row, const Rows<JEquipmentPresetSlotData>& slots, int index);
    void offerTab(int tab);
    void save(PreSetUpdateInfo worn, int index);
    void setUnLocking(bool isUnLocking);
    void showChange();

    engine::Ref<engine::Button> m_BtnNameChange;
    CUIListView m_ScrollView;
    std::vector<engine::Ref<PresetTabButton>> m_BtnTabList;  // from tab 1

    int m_SelectTabId = 0;  // 0 before the first use
    int64_t m_CharSn = 0;
    engine::Action<> m_actRefresh;
    float m_SaveTime = 0, m_EquipTime = 0, m_DeleteTime = 0;  // left to wait
    bool isUnLockAnimation = false;
};

}  // namespace zorvane
