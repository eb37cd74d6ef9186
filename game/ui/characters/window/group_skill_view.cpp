/*
 * Shows the skills of one character that involve a team, as a line of icons with one detail pane
 * for the selected icon. SetSkill stores the character, fills the icons and passes the remembered
 * slot to choose, which the icon clicks call as well. choose settles on a slot, stores it,
 * switches the panes and hands over to the matching UpdateSkill_ method. Those methods read
 * m_character unchecked and rely on choose having returned early while none is set.
 */
#include "game/ui/characters/window/group_skill_view.h"

#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/account/skill_rows.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/characters/combinations.h"
#include "game/ui/team/team_buffs.h"
#include "game/ui/widgets/cards/card_rows.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

using engine::bound;
using engine::Object;
using engine::Ref;

COMPONENT(GroupSkillView)

namespace {

constexpr float kIconPitch = 160;
constexpr float kMemberPitch = 216;

}  // namespace

void GroupSkillView::created() {
    m_Skill_Leader->ACT_CLICK = bound(this, [this](Ref<SkillThumbnail>) { OnClickSkillLeader(); });
    m_Skill_TeamMark->ACT_CLICK = bound(this, [this] { OnClickSkillTeamCombination(); });
    m_Skill_Double->ACT_CLICK = bound(this, [this](Ref<SkillThumbnail>) { OnClickSkillDouble(); });
    m_Skill_Personal->ACT_CLICK = bound(this, [this](Ref<SkillThumbnail>) { OnClickSkillPersonal(); });
}

void GroupSkillView::SetSkill(UserCharacterPtr character) {
    // A call made while the view is hidden is dropped and the earlier character stays, so the
    // caller has to show the view first and set the skill afterwards, as
    // PlayerWindow_Info::showLowerHalf does.
    if (!character || !object().activeSelf()) return;
    m_character = std::move(character);
    show(m_Skill_Leader, m_Skill_Leader->SetLeaderSkill(m_character->SKILL_LEADER()));
    m_Skill_TeamMark->SetData(m_character->m_refCharacterTableData->TeamId);
    show(m_Skill_Double, m_Skill_Double->SetDoubleShotSkill(m_character));
    show(m_Skill_Personal, m_Skill_Personal->SetPersonalCombiBuff(m_character));
    // Runs after the icons have been shown or hidden, so that the line is laid out from their
    // final state.
    SetSkillThumbPostion();
    // Called even when the slot stays the same, because the pane's texts still belong to the
    // previous character.
    choose(m_eSkillSlot);
}

void GroupSkillView::SetSkillThumbPostion() { lineUp(m_Skill_Leader->object().parent()->children(), kIconPitch); }

void GroupSkillView::choose(eSkillSlot slot) {
    using enum eSkillSlot;
    if (!m_character) return;
    // With DoubleShot remembered, a character without SKILL_DOUBLE opens on Leader, and Leader is
    // then what is remembered. This also keeps UpdateSkill_DoubleShot from dereferencing an empty
    // row.
    if ((slot == DoubleShot && !m_character->SKILL_DOUBLE()) || (slot == Personal && !m_character->SKILL_PERSONAL()))
        slot = Leader;
    m_eSkillSlot = slot;
    // Ties the selection mark of an icon to its pane, so that both follow the same comparison and
    // two panes are not open together.
    const auto mark = [slot](eSkillSlot own, const auto& icon, const Ref<Object>& detail) {
        icon->SetActiveSelect(slot == own);
        show(detail, slot == own);
    };
    mark(Leader, m_Skill_Leader, m_SkillView_Leader);
    mark(Team, m_Skill_TeamMark, m_SkillView_Team);
    mark(DoubleShot, m_Skill_Double, m_SkillView_Double);
    mark(Personal, m_Skill_Personal, m_SkillView_Personal);
    switch (slot) {
        case Leader:
            return UpdateSkill_Leader();
        case Team:
            return UpdateSkill_Team();
        case DoubleShot:
            return UpdateSkill_DoubleShot();
        case Personal:
            return UpdateSkill_Personal();
    }
}

void GroupSkillView::UpdateSkill_Leader() {
    setText(m_lblSkill_Name, GetUIText("Player_Skill_LeaderPassiveSkill"));
    setText(m_SkillView_Leader_Desc, m_character->SKILL_LEADER_DESC());
}

void GroupSkillView::UpdateSkill_Team() {
    setText(m_lblSkill_Name, GetUIText("Player_Skill_TeamBuff"));
    // Not const, because the lookup by team size uses operator[], which gives an empty text for a
    // size without an entry.
    std::map<int, std::string> descriptions = m_character->SKILL_TEAM_COMBINATION_DESC();
    const auto combinations = teamCombinations(m_character->m_refCharacterTableData->TeamId);
    for (int line = 0; line < std::ssize(m_SkillView_Team_List_Count); ++line) {
        const Row<JTeamCombinationData> one = engine::valueAt(combinations, line);
        const auto skill = one ? mainSkillOfGroup(one->SkillGroupId) : Row<JSkill_CommonData>();
        setText(m_SkillView_Team_List_Count[line], skill ? GetUIText(skill->SkillNameId) : "");
        setText(m_SkillView_Team_List_Desc.at(line), descriptions[one->NumberOfPeople]);
    }
}

void GroupSkillView::UpdateSkill_DoubleShot() {
    const Row<JSkill_DoubleData> shot = m_character->SKILL_DOUBLE();
    setText(m_lblSkill_Name, GetUIText("Player_Skill_DoubleShoot"));
    setText(m_SkillView_Double_Desc, skillDescription(shot));
    m_listDoubleShotChar.at(0)->Show(m_character->m_refCharacterTableData);
    m_listDoubleShotChar.at(1)->Show(doubleShotPartner(*shot));
}

void GroupSkillView::UpdateSkill_Personal() {
    const Row<JCharacterData>& own = m_character->m_refCharacterTableData;
    const Row<JPersonalCombinationData> combination = personalCombinationOf(*own);
    const Row<JSkill_CommonData> skill = firstSkillOfGroup(combination->SkillGroupId);
    setText(m_lblSkill_Name, GetUIText("Player_Skill_PlayerCombinationBuff"));
    // choose has already shown the pane, so it has to be hidden again here when the group has no
    // skill; the heading stays.
    if (!skill) return hide(m_SkillView_Personal);
    setText(m_SkillView_Personal_Name, GetUIText(skill->SkillNameId));
    setText(m_SkillView_Personal_Desc, skillDescription(skill));

    Rows<JCharacterData> members = otherMembers(*combination, *own);
    members.insert(members.begin(), own);
    // Fits the list to the card slots, with the character itself first. With four slots, two other
    // members leave one empty row for the last card, while five others lose the last two.
    members.resize(m_SkillView_Personal_List_Char.size());
    for (size_t i = 0; i < members.size(); ++i) m_SkillView_Personal_List_Char[i]->Show(members[i]);
    lineUp(m_SkillView_Personal_List_Char.at(0)->object().parent()->children(), kMemberPitch);
}

}  // namespace zorvane
