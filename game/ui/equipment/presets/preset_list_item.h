#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/net/protocol/preset_records.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"

namespace zorvane {

class EquipThumbnail;
class PresetLock;

// One slot of the presets. It opens and renames itself and gives up an item at a second tap on it; what concerns the
// character is left to its panel.
class PresetListItem : public engine::Component {
    FIELDS(PresetListItem, engine::Component, m_BtnItem, m_SlotLabel, m_Contents, m_Parts, m_RemoveObjList, m_FxObjList,
           m_PresetSoundObj, m_Lock, m_BtnNameChange, m_BtnUnLock, m_BtnSave, m_BtnDelete, m_BtnEquip)
public:
    // A slot that is not open has no record. `isUnLock`: it is the next to be opened.
    void UpdateView(int index, const PreSetInfo* inData, Row<JEquipmentPresetSlotData> inTableData, bool isLock,
                    bool isUnLock);
    int Index() const { return m_Index; }

    void SetRemoveObjEnable(bool isEnable);
    void SetUnLockActive(bool isActive) { isUnLockActive = isActive; }  // whether it answers taps
    void SetPresetFx(const PreSetUpdateInfo* saved);                    // none hides the effects

    engine::Action<> ACT_UPDATE, ACT_Click;
    engine::Action<int, int, int> ACT_SAVE;      // tab, slot, index
    engine::Action<int, int> ACT_EQUIP;          // tab, slot
    engine::Action<PreSetInfo, int> ACT_REMOVE;  // with the index
    engine::Action<bool> ACT_UnLock;

    void created() override;
    void enabled() override { SetPresetFx(nullptr); }

private:
    void showPart(int part);
    void OnClickPart(int part, const UserEquipmentPtr& item);
    void OnClickNameChange();
    void OnClickUnLock();
    void markForRemoval(int part);

    engine::Ref<engine::Button> m_BtnItem, m_BtnNameChange, m_BtnUnLock, m_BtnSave, m_BtnDelete, m_BtnEquip;
    engine::Ref<engine::Label> m_SlotLabel;
    engine::Ref<engine::Object> m_Contents, m_PresetSoundObj;
    std::vector<engine::Ref<EquipThumbnail>> m_Parts;  // all three by PARTS, from 1
    std::vector<engine::Ref<engine::Object>> m_RemoveObjList, m_FxObjList;
    engine::Ref<PresetLock> m_Lock;

    std::optional<PreSetInfo> m_InfoData;
    Row<JEquipmentPresetSlotData> m_refTableData;
    std::string m_SlotName;
    int m_Index = 0;
    int m_SlotSelectIndex = -1;  // the part that the next tap on it removes
    bool m_isUnLock = false;
    bool isUnLockActive = true;
};

}  // namespace zorvane
