#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

enum class eSkillType : int;
struct LevelledSkill;

// Raises one skill by a level. It closes after the reply, whatever that says.
class PopupSkillLevelUp : public PopupConfirm {
    FIELDS(PopupSkillLevelUp, PopupConfirm, m_btnDuoSkill, m_ChangeIcon, m_txtSkill, m_lblSkillName,
           m_lblSkillLevel_Before, m_lblSkillLevel_After, m_lblSkill_Source_Count)
public:
    void Init() override;
    void SetData(UserCharacterPtr character, const LevelledSkill& skill, bool isDuoShown = false);
    void OnClickConfirm() override { RequestCharSkillLevelUp(); }
    void OnClickDuoSkill() { SetData(m_PlayerData, *m_skill, !m_isDuoSkillClickAble); }  // the tab is not told

    engine::Action<eSkillType> ACT_LEVELUP;

private:
    void RequestCharSkillLevelUp();
    void ResultCharSkillLevelUp(bool isSuccess);

    engine::Ref<engine::Button> m_btnDuoSkill;
    engine::Ref<engine::Sprite> m_ChangeIcon;
    engine::Ref<engine::Texture> m_txtSkill;
    engine::Ref<engine::Label> m_lblSkillName, m_lblSkillLevel_Before, m_lblSkillLevel_After, m_lblSkill_Source_Count;

    UserCharacterPtr m_PlayerData;
    const LevelledSkill* m_skill = nullptr;
    bool m_isDuoSkillClickAble = false;
};

// Sets all skills back for gems, and returns a part of their points. It closes after the reply, whatever that says.
class PopupSkillLevelClear : public PopupConfirm {
    FIELDS(PopupSkillLevelClear, PopupConfirm, m_lblReturnSpPoint, m_lblClearBlueJam)
public:
    void SetData(UserCharacterPtr character);
    void OnClickConfirm() override { RequestCharSkillClear(); }

    engine::Action<> ACT_CLEAR;

private:
    void UpdateReturnSp();
    void RequestCharSkillClear();

    engine::Ref<engine::Label> m_lblReturnSpPoint, m_lblClearBlueJam;
    UserCharacterPtr m_PlayerData;
};

}  // namespace zorvane
