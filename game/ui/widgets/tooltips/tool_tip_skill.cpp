/*
 * Explains skills and buffs in a tooltip that stands beside an icon while it is pressed. The press
 * handler opens and places the tooltip, then a fill function calls one of the SetData methods.
 * Skills take their text from a character object, real or made up for the purpose, while the three
 * kinds of buff look up a common skill row and meet in showBuff. Several of these paths deactivate
 * the tooltip when there is nothing to show.
 */
#include "game/ui/widgets/tooltips/tool_tip_skill.h"

#include "game/account/models/user_character_info.h"
#include "game/account/skill_rows.h"
#include "game/app/common/constants.h"
#include "game/match/skills/skill_descriptions.h"
#include "game/net/protocol/payload_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

using engine::Ref;

COMPONENT(ToolTipSkill)

namespace {

// Used for both the grade and the skill level of a character shown at its highest.
constexpr int kHighestTranscendence = 5;

// Makes a handler that opens on true and closes on false. The holder is shared, so copies of the
// handler still act on the same tooltip.
engine::Action<bool> toolTipBeside(Ref<engine::Object> icon, engine::Action<ToolTipSkill&> fill) {
    return [holder = std::make_shared<ScopedObject>(), icon, fill](bool isPress) {
        if (!isPress) return holder->close();
        const Ref<ToolTipSkill> tip = openToolTip<ToolTipSkill>(*holder);
        if (!tip) return;
        tip->PlaceBeside(icon->worldPosition());
        // The fill runs last, since it may deactivate the tooltip that was just opened.
        fill(*tip);
    };
}

}  // namespace

void ToolTipSkill::SetData(const UserCharacterPtr& character, eSkill kind) {
    const SkillKind* skill = skillKind(kind);
    // The duo shot counts only for characters that have a duo skill; in these cases no label is
    // written.
    if (!character || !skill || (kind == eSkill::SPECIAL_SHOT_DUO && !character->IsDuoSkill())) return;
    // showOn draws the thumbnail and also tells whether this character has the skill, so it must
    // run before the texts.
    if (!skill->showOn(*m_Thumb, *character)) return object().setActive(false);
    setText(m_lblType, (skill->isOwn ? "◆ " : "") + GetUIText(skill->titleId));
    // The skill kind holds a pointer to a member function, which is called on this character to
    // get its text.
    setText(m_lblDesc, ((*character).*skill->description)());
}

void ToolTipSkill::SetData(int characterId, eSkill kind) {
    const Row<JCharacterData> row = tables().GetCharacterData(characterId);
    const Row<JSkill_GrowInfoData> growth = tables().GetSkill_GrowInfoData(row->Rarity);
    if (!row || !growth) return;
    // The descriptions need a character object, so one is made up with the highest skill levels
    // for its rarity. The character's own level stays 1. The overload above then treats it like an
    // owned one.
    const auto master = std::make_shared<UserCharacterInfo>();
    master->ConvertUserCharacterData(UserCharacter{.characterId = characterId,
                                                   .level = 1,
                                                   .offenceSkillLevel = growth->OffenceSkillMaxLevel,
                                                   .powerShootLevel = growth->PowerShotMaxLevel,
                                                   .defenceSkillLevel = growth->DefSkillMaxLevel,
                                                   .transcendGrade = kHighestTranscendence,
                                                   .transcendSkillLevel = kHighestTranscendence});
    SetData(master, kind);
}

void ToolTipSkill::SetDataTeamMartBuff(int teamMarkId) {
    // The thumbnail decides whether the team mark has a buff; without one the tooltip goes away.
    if (!m_Thumb->SetTeamMartBuff(teamMarkId)) return object().setActive(false);
    showBuff("Player_Info_TeamMark", mainSkillOfGroup(tables().GetTeamMarkData(teamMarkId)->SkillGroupId));
}

void ToolTipSkill::SetDataTeamBuff(const Row<JTeamCombinationData>& combination) {
    if (!combination) return;
    m_Thumb->SetTeamCombiBuff(combination);
    // The row id is derived from the group: group 120 leads to skill 1201.
    showBuff("Player_Info_TeamBuff", tables().GetSkill_CommonData(combination->SkillGroupId * 10 + 1));
}

void ToolTipSkill::SetDataPersonalCombi(const Row<JPersonalCombinationData>& combination) {
    if (!combination) return object().setActive(false);
    m_Thumb->SetPersonalCombiBuff(combination);
    if (const auto skill = firstSkillOfGroup(combination->SkillGroupId))
        showBuff("Player_Info_PlayerCombinationBuff", skill);
}

void ToolTipSkill::showBuff(std::string_view typeId, const Row<JSkill_CommonData>& skill) {
    setText(m_lblType, GetUIText(typeId));
    setText(m_lblDesc, ZorvaneUtil::ParserSkillDesc(skill->DescripionId, 1, Constants::COLOR_TEXT_GREEN));
}

void explainWhilePressed(SkillThumbnail& icon, engine::Action<ToolTipSkill&> fill) {
    icon.ACT_PRESS = toolTipBeside(&icon.object(), std::move(fill));
}

void explainWhilePressed(TeamMarkThumbnail& mark) {
    // The mark's id is read at the press, not here, so the tooltip follows a mark whose data
    // changes later.
    mark.ACT_PRESS = toolTipBeside(&mark.object(), [mark = Ref<TeamMarkThumbnail>(&mark)](ToolTipSkill& tip) {
        tip.SetDataTeamMartBuff(mark->TeamMarkData()->Id);
    });
}

}  // namespace zorvane
