/*
 * Draws a team's buffs as a line of icons and explains the one that is pressed. showTeamBuffs
 * gathers the buffs and gives each icon its own copy, which comes back through the pressed
 * callback; explainTeamBuff takes such a buff, opens or closes the tooltip and lights the slots of
 * its members. A team mark's buff does not hold its id, so markId has to travel beside it.
 */
#include "game/ui/team/team_buff_icons.h"

#include "game/account/models/user_character_info.h"
#include "game/content/zv_resource_manager.h"
#include "game/ui/framework/screen_fit.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/player_thumbnail.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"
#include "game/ui/widgets/tooltips/tool_tip_skill.h"

namespace zorvane {

using engine::Ref;

namespace {

constexpr float kBuffIconStep = 150;

// Only combinations carry a table row, so the rows are tested first and the kind after them. A
// leader passive is read through its first member's character, which therefore has to be there.
void showBuffOn(SkillThumbnail& icon, const TeamBuff& buff, int markId) {
    if (buff.teamRow)
        icon.SetTeamCombiBuff(buff.teamRow);
    else if (buff.personalRow)
        icon.SetPersonalCombiBuff(buff.personalRow);
    else if (buff.kind == TeamBuff::Kind::LeaderPassive)
        icon.SetLeaderSkill(buff.members.front().character->SKILL_LEADER());
    else
        icon.SetTeamMartBuff(markId);
}

// Keep these cases in step with the icon's, or the tooltip will explain something else than the
// icon shows.
void showBuffOn(ToolTipSkill& tip, const TeamBuff& buff, int markId) {
    if (buff.teamRow)
        tip.SetDataTeamBuff(buff.teamRow);
    else if (buff.personalRow)
        tip.SetDataPersonalCombi(buff.personalRow);
    else if (buff.kind == TeamBuff::Kind::LeaderPassive)
        tip.SetData(buff.members.front().character, ToolTipSkill::eSkill::LEADER);
    else
        tip.SetDataTeamMartBuff(markId);
}

}  // namespace

void showTeamBuffs(const Ref<engine::Object>& panel, const UserCharacters& team, const UserCharacterPtr& leader,
                   int markId, const engine::Action<const TeamBuff&, bool>& pressed) {
    for (const Ref<engine::Object>& icon : panel->children()) icon->destroyNow();
    const TeamMembers members = teamMembers(team);
    TeamBuffs buffs;
    // The order of these calls is the order of the icons.
    AddTeamMark(buffs, markId);
    AddTeamBuff(buffs, members);
    AddPersonalBuff(buffs, members);
    if (leader) AddLeaderPassive(buffs, leader->Sn);

    for (float x = 0; const TeamBuff& buff : buffs) {
        const Ref<engine::Object> made = zvResourceManager::ins()->Instantiate("SkillThumbnail", panel);
        // exchange answers the old x, so the icons stand at 0, 150, 300 and so on.
        made->setPosition({std::exchange(x, x + kBuffIconStep), 0, 0});
        const Ref<SkillThumbnail> icon = made->get<SkillThumbnail>();
        showBuffOn(*icon, buff, markId);
        // The buff is captured by value because the list is gone when the icon is pressed.
        icon->ACT_PRESS = [pressed, buff](bool isPressed) { pressed(buff, isPressed); };
    }
}

void explainTeamBuff(const TeamBuff& buff, int markId, bool isPressed, ScopedObject& toolTip,
                     const Ref<engine::Object>& parent, const std::vector<Ref<TeamPlayerSlot>>& slots) {
    toolTip.close();
    if (isPressed) {
        const Ref<ToolTipSkill> tip = toolTip.open("ToolTipSkill", parent)->get<ToolTipSkill>();
        tip->SetBlockActiveButton(false);
        showBuffOn(*tip, buff, markId);
    }
    for (const Ref<TeamPlayerSlot>& slot : slots) {
        // A buff without members, such as the team mark, lights no slot.
        const bool isLit =
            isPressed && slot->INFO() && std::ranges::count(buff.members, slot->INFO(), &TeamMember::character) > 0;
        slot->THUMB()->SetBuffEffect(isLit);
        if (isLit)
            slot->object().get<engine::Panel>()->setDepth(WindowManager::DEPTH_TOOLTIP + 1);
        else
            slot->object().get<AutoPanelDepthFinder>()->init();
    }
}

}  // namespace zorvane
