#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class EquipHeading;
class UserEquipmentInfoData;

// Asks before materials are used up, and warns of valuable ones.
class PopupEquipLevelUpConfirm : public PopupConfirm {
    FIELDS(PopupEquipLevelUpConfirm, PopupConfirm, m_lblWarning)

public:
    void SetData(const UserEquipments& materialList);

private:
    engine::Ref<engine::Label> m_lblWarning;
};

// Runs an item's experience bar from what it was to what it is. A tap skips to the end.
class PopupEquipLevelUpResult : public PopupBase {
    FIELDS(PopupEquipLevelUpResult, PopupBase, m_btnBackPanel, m_btnConfirm, m_Heading, m_lblLevel_Before,
           m_lblLevel_After, m_ProgressBar, m_lblProgress, m_lblExp, m_lblMainStatType, m_lblMainStatValue,
           m_objMainStatArrow, m_lblMainStatChange)

public:
    void Init() override;
    void SetClose() override;
    void SetData(UserEquipmentPtr dataBefore, UserEquipmentPtr dataAfter, bool isAnimation);  // it always runs
    void OnClickSkip() { m_isSkip = true; }
    void UpdateStat(const UserEquipmentInfoData& item);

private:
    engine::Routine coExpUpdate();
    void showBar(int level, float exp, bool isFinal);

    engine::Ref<engine::Button> m_btnBackPanel, m_btnConfirm;
    engine::Ref<EquipHeading> m_Heading;
    engine::Ref<engine::Label> m_lblLevel_Before, m_lblLevel_After, m_lblProgress, m_lblExp, m_lblMainStatType,
        m_lblMainStatValue, m_lblMainStatChange;
    engine::Ref<engine::Progress> m_ProgressBar;
    engine::Ref<engine::Object> m_objMainStatArrow;
    UserEquipmentPtr m_DataBefore, m_DataAfter;
    bool m_isSkip = false;
    engine::RoutineSlot m_running;
};

}  // namespace zorvane
