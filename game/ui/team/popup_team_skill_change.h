/*
 * A list row that shows one team skill, and a popup that picks among such rows. A row hands its
 * own skill to ACT_CLICK; the popup keeps it as the choice and gives it out through ACT_CONFIRM.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/models/skill_team_info.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

class Button_ChangeState;

class ListItemTeamSkill : public engine::Component {
    FIELDS(ListItemTeamSkill, engine::Component, m_Thumb, m_Skill_Name, m_Skill_Desc, m_Button)
public:
    void SetData(SkillTeamInfo skill, bool isSelect);
    void SetData(Row<JSKill_TeamData> row, bool isSelect) { SetData(SkillTeamInfo(std::move(row)), isSelect); }
    void SetSelect(bool isSelect);
    const SkillTeamInfo& INFO() const { return m_TeamSkill; }
    // The popup binds this anew each time it fills the row.
    engine::Action<SkillTeamInfo> ACT_CLICK;

    void created() override;

private:
    engine::Ref<engine::Texture> m_Thumb;
    engine::Ref<engine::Label> m_Skill_Name, m_Skill_Desc;
    engine::Ref<Button_ChangeState> m_Button;
    SkillTeamInfo m_TeamSkill;
};

// Chooses the skill of a numbered team or of the raid's. The device keeps the choice; the server never hears of it.
class PopupTeamSkillChange : public PopupConfirm {
    FIELDS(PopupTeamSkillChange, PopupConfirm, m_ScrollView)
public:
    void SetData(int TeamNo, SkillTeamInfo info, bool isRaid);
    void SetData(SkillTeamInfo info) { SetData(0, std::move(info), false); }  // for no team: nothing is stored
    void OnClickConfirm() override;

    // Answered after the choice is stored, so a listener can already read it from the team.
    engine::Action<SkillTeamInfo> ACT_CONFIRM;

private:
    void SetTeamSkillList();
    // Set m_SelectData before this, since the fill compares each row with it.
    void UpdateSelectSlot() { m_ScrollView.Refresh(); }
    void OnClickItem(SkillTeamInfo skill);

    CUIListView m_ScrollView;
    // Counts only while m_isRaid is false.
    int m_TeamNo = 0;
    bool m_isRaid = false;
    SkillTeamInfo m_SelectData;
};

}  // namespace zorvane
