#pragma once

#include <string_view>
#include <vector>

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"

namespace zorvane {

class CharSlot;
class SkillThumbnail;
class TeamMarkThumbnail;

// The part of the information tab with the skills that take a team: their icons in a line, and what the chosen one
// does. The choice stays for the next character that has such a skill.
class GroupSkillView : public engine::Component {
    FIELDS(GroupSkillView, engine::Component, m_Skill_Leader, m_Skill_TeamMark, m_Skill_Double, m_Skill_Personal,
           m_lblSkill_Name, m_SkillView_Leader, m_SkillView_Leader_Desc, m_SkillView_Team, m_SkillView_Team_List_Count,
           m_SkillView_Team_List_Desc, m_SkillView_Double, m_SkillView_Double_Desc, m_listDoubleShotChar,
           m_SkillView_Personal, m_SkillView_Personal_Name, m_SkillView_Personal_Desc, m_SkillView_Personal_List_Char)
public:
    enum class eSkillSlot { Leader = 0, Team = 1, DoubleShot = 2, Personal = 3 };

    void SetSkill(UserCharacterPtr character);  // not while it is hidden

    void OnClickSkillLeader() { choose(eSkillSlot::Leader); }
    void OnClickSkillTeamCombination() { choose(eSkillSlot::Team); }
    void OnClickSkillDouble() { choose(eSkillSlot::DoubleShot); }
    void OnClickSkillPersonal() { choose(eSkillSlot::Personal); }

    void created() override;

private:
    void SetSkillThumbPostion();
    void choose(eSkillSlot slot);
    void UpdateSkill_Leader();
    void UpdateSkill_Team();
    void UpdateSkill_DoubleShot();
    void UpdateSkill_Personal();

    engine::Ref<SkillThumbnail> m_Skill_Leader, m_Skill_Double, m_Skill_Personal;
    engine::Ref<TeamMarkThumbnail> m_Skill_TeamMark;
    engine::Ref<engine::Object> m_SkillView_Leader, m_SkillView_Team, m_SkillView_Double, m_SkillView_Personal;
    engine::Ref<engine::Label> m_lblSkill_Name, m_SkillView_Leader_Desc, m_SkillView_Double_Desc,
        m_SkillView_Personal_Name, m_SkillView_Personal_Desc;
    std::vector<engine::Ref<engine::Label>> m_SkillView_Team_List_Count, m_SkillView_Team_List_Desc;  // by team size
    std::vector<engine::Ref<CharSlot>> m_listDoubleShotChar, m_SkillView_Personal_List_Char;

    UserCharacterPtr m_character;
    eSkillSlot m_eSkillSlot = eSkillSlot::Leader;
};

}  // namespace zorvane
