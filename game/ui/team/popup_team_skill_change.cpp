/*
 * Lists the team skills and holds one of them as the choice until it is confirmed. A click on a
 * row replaces the choice and refreshes the list; confirming stores it in the raid's team or in
 * the numbered one, then hands it to the listener. SetData has to come first, as the rows are
 * marked by comparing them with the choice it keeps.
 */
#include "game/ui/team/popup_team_skill_change.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/button_change_state.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using engine::bound;

COMPONENT(ListItemTeamSkill)
COMPONENT(PopupTeamSkillChange)

void ListItemTeamSkill::created() {
    m_Button->ACT_CLICK = bound(this, [this] { ACT_CLICK(m_TeamSkill); });
}

void ListItemTeamSkill::SetData(SkillTeamInfo skill, bool isSelect) {
    m_TeamSkill = std::move(skill);
    replacePicture(m_Thumb, m_TeamSkill.TABLE()->SkillIcon);
    setText(m_Skill_Name, m_TeamSkill.NAME());
    setText(m_Skill_Desc, m_TeamSkill.DESC());
    SetSelect(isSelect);
}

void ListItemTeamSkill::SetSelect(bool isSelect) { m_Button->ActiveButton(isSelect); }

void PopupTeamSkillChange::SetData(int TeamNo, SkillTeamInfo info, bool isRaid) {
    m_TeamNo = TeamNo;
    m_isRaid = isRaid;
    m_SelectData = std::move(info);
    SetTeamSkillList();
}

void PopupTeamSkillChange::SetTeamSkillList() {
    const auto fill = [this](ListItemTeamSkill& item, const Row<JSKill_TeamData>& skill) {
        // No row is marked while the choice has no table row.
        item.SetData(skill, m_SelectData.TABLE() && skill->Id == m_SelectData.TABLE()->Id);
        item.ACT_CLICK = bound(this, &PopupTeamSkillChange::OnClickItem);
    };
    m_ScrollView.Show<ListItemTeamSkill>("ListItemTeamSkill",
                                         tables().all<TABLEDATA::JSKill_Team>("SkillPattenNumberId", 1), fill);
}

void PopupTeamSkillChange::OnClickItem(SkillTeamInfo skill) {
    m_SelectData = std::move(skill);
    UpdateSelectSlot();
}

void PopupTeamSkillChange::OnClickConfirm() {
    // With nothing chosen the popup just closes: nothing is stored and ACT_CONFIRM is not
    // answered.
    if (!m_SelectData.TABLE()) return OnClickClose();
    // The raid flag wins over the number. A number without a team stores nothing, yet the choice
    // is still answered.
    if (m_isRaid)
        account().userData.RaidGameTeam.SetTeamSkill(m_SelectData);
    else if (const TeamPtr team = account().userData.GetUserTeamInfo(m_TeamNo))
        team->SetTeamSkill(m_SelectData);
    Answer(ACT_CONFIRM, m_SelectData);
}

}  // namespace zorvane
