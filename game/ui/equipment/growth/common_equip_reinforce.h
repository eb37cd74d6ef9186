/*
 * Declares the reinforcement window, the option rows it lights up and the popup that asks for
 * confirmation. The window keeps the target, the table row for its next step and a copy from
 * before the attempt, and compares the copy with the result to decide which rows flash. Each row
 * runs its own flash, so several can play side by side while the window's routine goes on.
 */
#pragma once

#include "engine/motion/animator.h"
#include "engine/objects/world.h"
#include "engine/widgets/basic_widgets.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/account/owned.h"
#include "game/tables/item_records.h"
#include "game/tables/row.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/widgets/forms/growth_cost.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class EquipHeading;
class EquipMaterialSlot;
class EquipThumbnail;

// An option of the item, which flashes when a reinforcement has changed it.
class ReinforceOption : public engine::Component {
    FIELDS(ReinforceOption, engine::Component, mName, mValue, mEffect)

public:
    void Show(const UserEquipmentInfoData::StatInfo& stat);
    // Returns at once and leaves the flash to the routine in m_flash, so the window can start
    // several rows in one loop.
    void Flash() { m_flash = run(coEffectOption()); }
    void disabled() override;  // a flash leaves nothing behind

private:
    engine::Routine coEffectOption();

    engine::Ref<engine::Label> mName, mValue;
    engine::Ref<engine::Object> mEffect;
    engine::RoutineSlot m_flash;
};

// Tries to reinforce an item by one step. The server decides whether it takes.
class Common_EquipReinforce : public BaseMainWindow {
    FIELDS(Common_EquipReinforce, BaseMainWindow, m_Heading, m_listOption, m_listSource, m_btnReinForce,
           m_lblReinForecGold, m_sprGlobaBuff, m_RightViewPanel, m_Thumb_Before, m_Thumb_After, m_lblSuccessRate,
           m_lblRightMessage, m_Effect_Success, m_Effect_Fail, m_Effect_BackPanel)

public:
    void Init() override;
    void OnEnterWindow() override;
    void OnStartWindow() override;
    void OnExitWindow() override;
    void SetData(UserEquipmentPtr data);
    void OnClickReinForce();

private:
    void SetRightView();
    void SetLeftView();
    void ReinforceButtonState();
    // Built anew from m_reinforce at each call, so it follows the row that SetData chose last.
    GrowthPrice price() const;
    bool CheckReinforceAble() const;
    void RequestReinForce();
    void ResultReinForce(bool isSuccess, bool reinforceResult);
    void StartEffect();
    engine::Routine coEffectSource();
    // The one place where a completed attempt gives the escape key back; an early return added
    // here would have to do so too.
    engine::Routine coEffectResult(bool result);
    void ShowEffectOption(size_t index);

    engine::Ref<EquipHeading> m_Heading;
    std::vector<engine::Ref<ReinforceOption>> m_listOption;
    // SetRightView reads the first two entries without checking the size, so both must be
    // assigned.
    std::vector<engine::Ref<EquipMaterialSlot>> m_listSource;  // two
    engine::Ref<engine::Button> m_btnReinForce;
    engine::Ref<engine::Label> m_lblReinForecGold, m_lblSuccessRate, m_lblRightMessage;
    engine::Ref<engine::Object> m_sprGlobaBuff, m_RightViewPanel, m_Effect_BackPanel;
    engine::Ref<EquipThumbnail> m_Thumb_Before, m_Thumb_After;
    engine::Ref<engine::Animator> m_Effect_Success, m_Effect_Fail;

    // m_BeforeData is filled by RequestReinForce and holds the options as they were before the
    // attempt.
    UserEquipmentPtr m_Target, m_BeforeData;
    Row<JEquipReinforceData> m_reinforce;  // none at the top
    // Set by SetRightView alone, and not updated while an item has no next step.
    // CheckReinforceAble looks at the row first, so an old value does no harm.
    bool m_hasMaterials = false;
    // Carries the server's verdict from ResultReinForce to coEffectSource, which picks the effect
    // by it.
    bool m_ReforeceResult = false;
    bool m_isEnterfirst = true;
    // m_coEffectSource runs from the answer to the end of the effects, and OnClickReinForce
    // refuses taps meanwhile.
    engine::RoutineSlot m_coEffectSource, m_priceWatch;
};

class PopupEquipReinforceConfirm : public PopupConfirm {
    FIELDS(PopupEquipReinforceConfirm, PopupConfirm, m_thumb)

public:
    void SetData(UserEquipmentPtr item);

private:
    engine::Ref<EquipThumbnail> m_thumb;
};

}  // namespace zorvane
