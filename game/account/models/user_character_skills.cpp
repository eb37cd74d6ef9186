// What a character's model tells about its skills.

#include <algorithm>

#include "game/account/models/user_character_info.h"
#include "game/account/skill_rows.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

// Gives the four kinds with a level of their own an entry each, built from the skill group in the
// character's table row and the current level fields. The table row must be set before. The
// assignment replaces the whole list, so pointers that GetUserCharacterSkillData() handed out
// earlier no longer hold.
void UserCharacterInfo::InitSkillData() {
    const int group = m_refCharacterTableData->SkillGroupId;
    m_CharacterSkillInfoList = {{eSkillType::SpecialSkill, {group, SpecialSkillLevel, eSkillType::SpecialSkill}},
                                {eSkillType::PowerSkill, {group, PowerSkillLevel, eSkillType::PowerSkill}},
                                {eSkillType::DefenceSkill, {group, DefenceSkillLevel, eSkillType::DefenceSkill}},
                                {eSkillType::TranscendSkill, {group, TranscendSkillLevel, eSkillType::TranscendSkill}}};
}

// Carries changed level fields into the entries that InitSkillData() made. It adds no entry, so
// before InitSkillData() it does nothing, and it leaves the group alone: a different table row
// needs InitSkillData() again.
void UserCharacterInfo::UpdateCharacterSkillLevel() {
    // Only the first element names std::pair, since the list takes its type from that one and the
    // others convert to it.
    for (const auto& [type, level] : {std::pair(eSkillType::PowerSkill, PowerSkillLevel),
                                      {eSkillType::SpecialSkill, SpecialSkillLevel},
                                      {eSkillType::DefenceSkill, DefenceSkillLevel},
                                      {eSkillType::TranscendSkill, TranscendSkillLevel}})
        if (const auto skill = m_CharacterSkillInfoList.find(type); skill != m_CharacterSkillInfoList.end())
            skill->second.m_SkillLevel = level;
}

// The pointer leads into the list itself, so it shows later level updates but must not be kept
// past the next InitSkillData().
const CharacterSkillInfoData* UserCharacterInfo::GetUserCharacterSkillData(eSkillType type) const {
    const auto skill = m_CharacterSkillInfoList.find(type);
    return skill == m_CharacterSkillInfoList.end() ? nullptr : &skill->second;
}

int UserCharacterInfo::GetUserCharacterSkillLevel(eSkillType type) const {
    if (const CharacterSkillInfoData* skill = GetUserCharacterSkillData(type)) return skill->m_SkillLevel;
    // A kind without an entry counts as level 1, except transcendence, which counts as not yet
    // learned: with an empty list PowerSkill gives 1 and TranscendSkill gives 0.
    return type == eSkillType::TranscendSkill ? 0 : 1;
}

// The rows of a character's skills have the number of its group, followed by two digits for the kind.
Row<JSkill_SpecialData> UserCharacterInfo::SKILL_SPECIAL() const { return tables().GetSkill_SpecialData(skillRow(11)); }
Row<JSkill_DefenceData> UserCharacterInfo::SKILL_DEFENCE() const { return tables().GetSkill_DefenceData(skillRow(21)); }
Row<JSkill_TranscendData> UserCharacterInfo::SKILL_TRANSCEND() const {
    // Below grade 1 the row stays empty without a lookup, even if the table has one for the group.
    return TranscendGrade < 1 ? Row<JSkill_TranscendData>() : tables().GetSkill_TranscendData(skillRow(31));
}
Row<JSkill_LeaderData> UserCharacterInfo::SKILL_LEADER() const { return tables().GetSkill_LeaderData(skillRow(41)); }
Row<JSkill_DoubleData> UserCharacterInfo::SKILL_DOUBLE() const { return tables().GetSkill_DoubleData(skillRow(51)); }
Row<JSkill_PowerData> UserCharacterInfo::SKILL_POWER() const { return tables().GetSkill_PowerData(skillRow(71)); }
Row<JSkill_SpecialData> UserCharacterInfo::SKILL_SPECIAL_DUO() const {
    // Uses the special skill table and its digits 11 too, but with the duo group: group 12 leads
    // to row 1211.
    return tables().GetSkill_SpecialData(m_refCharacterTableData->DuoSkillGorupId * 100 + 11);
}

Row<JSkill_GrowInfoData> UserCharacterInfo::SKILL_GROW_UP() const {
    return tables().GetSkill_GrowInfoData(m_refCharacterTableData->Rarity);
}
// Growth depends on rarity and grade, not on the character, so characters that agree in both share
// a row.
Row<JSkill_TranscendGrowInfoData> UserCharacterInfo::SKILL_GROW_UP_TRANSCEND() const {
    return tables().GetSkill_TranscendGrowInfoData(m_refCharacterTableData->Rarity, TranscendGrade);
}

// Searches by person, not by character id, so all characters of one person find the same
// combination. If several combinations list the person, the first in table order wins; if none
// does, the row is empty.
Row<JPersonalCombinationData> UserCharacterInfo::SKILL_PERSONAL() const {
    for (const auto& combination : tables().GetTableData<TABLEDATA::JPersonalCombination>())
        if (std::ranges::count(combination->PersonId, m_refCharacterTableData->CharPersonId)) return combination;
    return {};
}
Rows<JTeamCombinationData> UserCharacterInfo::SKILL_TEAM_COMBINATION() const {
    return tables().all<TABLEDATA::JTeamCombination>("TeamId", m_refCharacterTableData->TeamId);
}

namespace {

Row<JSkill_CommonData> skillOf(const Row<JPersonalCombinationData>& combination) {
    // Lets callers pass on the result of SKILL_PERSONAL() unchecked, since a character without a
    // combination gives an empty skill row here.
    return combination ? firstSkillOfGroup(combination->SkillGroupId) : Row<JSkill_CommonData>();
}

}  // namespace

const std::string& UserCharacterInfo::SKILL_LEDAER_NAME() const { return GetUIText(SKILL_LEADER()->SkillNameId); }
const std::string& UserCharacterInfo::SKILL_PERSONAL_NAME() const {
    return GetUIText(skillOf(SKILL_PERSONAL())->SkillNameId);
}
const std::string& UserCharacterInfo::SKILL_TEAM_COMBINATION_NAME() const {
    const Rows<JTeamCombinationData> combinations = SKILL_TEAM_COMBINATION();
    // All the team's combinations go by the name of the first. The check keeps combinations[0]
    // from being read when the team has none.
    return GetUIText(combinations.empty() ? "" : firstSkillOfGroup(combinations[0]->SkillGroupId)->SkillNameId);
}

std::string UserCharacterInfo::SKILL_SPECIAL_DESC() const {
    return skillDescription(SKILL_SPECIAL(), SpecialSkillLevel);
}
std::string UserCharacterInfo::SKILL_POWER_DESC() const { return skillDescription(SKILL_POWER(), PowerSkillLevel); }
std::string UserCharacterInfo::SKILL_DEFENCE_DESC() const {
    return skillDescription(SKILL_DEFENCE(), DefenceSkillLevel);
}
std::string UserCharacterInfo::SKILL_TRANSCEND_DESC() const {
    return skillDescription(SKILL_TRANSCEND(), TranscendSkillLevel);
}
std::string UserCharacterInfo::SKILL_LEADER_DESC() const { return skillDescription(SKILL_LEADER(), LeaderSkillLevel); }
// The double, personal and team skills are described at a fixed level 1, as no level field is used
// for them.
std::string UserCharacterInfo::SKILL_DOUBLE_DESC() const { return skillDescription(SKILL_DOUBLE(), 1); }
std::string UserCharacterInfo::SKILL_SPECIAL_DUO_DESC() const {
    return skillDescription(SKILL_SPECIAL_DUO(), SpecialSkillLevel);
}
std::string UserCharacterInfo::SKILL_PERSONAL_DESC() const { return skillDescription(skillOf(SKILL_PERSONAL()), 1); }
// The key is the number of people a combination asks for, so the texts come out from the smallest
// number up. emplace keeps the first text if two combinations ask for the same number.
std::map<int, std::string> UserCharacterInfo::SKILL_TEAM_COMBINATION_DESC() const {
    std::map<int, std::string> descriptions;
    for (const auto& combination : SKILL_TEAM_COMBINATION())
        descriptions.emplace(combination->NumberOfPeople,
                             skillDescription(firstSkillOfGroup(combination->SkillGroupId), 1));
    return descriptions;
}

}  // namespace zorvane
