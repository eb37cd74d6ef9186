/*
 * Finds the double shot and the personal combination of a character in the tables and shows them
 * in tooltips. The free functions do the searching and return an empty row or list when nothing
 * fits. Both tooltips take their data through the overloads of ToolTipCombination, which turn an
 * owned character or an id into a table row and pass it to the tooltip's own SetData. That one
 * fills texts, thumbnail and the CharSlots.
 */
#include "game/ui/characters/combinations.h"

#include <algorithm>

#include "engine/base/lists.h"
#include "game/account/models/user_character_info.h"
#include "game/account/skill_rows.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/skill_thumbnail.h"

namespace zorvane {

COMPONENT(CharSlot)
COMPONENT(ToolTipDoubleShot)
COMPONENT(ToolTipPersonalBuff)

namespace {

// Trainers show nobody: their person is 0.
Rows<JCharacterData> rowsOfPerson(int person) {
    return person == 0 ? Rows<JCharacterData>() : tables().all<TABLEDATA::JCharacter>("CharPersonId", person);
}

}  // namespace

Row<JSkill_DoubleData> doubleShotOf(const JCharacterData& character) {
    // The id is built from the skill group: group 12 leads to row 1251.
    return tables().GetSkill_DoubleData(character.SkillGroupId * 100 + 51);
}

// Persons are tried in the order of the row, and those without table rows are skipped. Among equal
// lowest grades the first row wins.
Row<JCharacterData> doubleShotPartner(const JSkill_DoubleData& shot) {
    for (const int person : shot.DoubleShotChar)
        if (const Rows<JCharacterData> rows = rowsOfPerson(person); !rows.empty())
            return *std::ranges::min_element(rows, {}, [](const auto& row) { return row->Grade; });
    return {};
}

// The loop runs to the end on purpose of its result: a later match replaces an earlier one.
Row<JPersonalCombinationData> personalCombinationOf(const JCharacterData& character) {
    Row<JPersonalCombinationData> last;
    for (const auto& combination : tables().GetTableData<TABLEDATA::JPersonalCombination>())
        if (engine::contains(combination->PersonId, character.CharPersonId)) last = combination;
    return last;
}

// Each other person adds one row, the first that the table returns, whatever its grade. Persons
// without rows leave no gap.
Rows<JCharacterData> otherMembers(const JPersonalCombinationData& combination, const JCharacterData& character) {
    Rows<JCharacterData> members;
    for (const int person : combination.PersonId)
        if (const auto rows = rowsOfPerson(person); person != character.CharPersonId && !rows.empty())
            members.push_back(rows.front());
    return members;
}

void CharSlot::Show(const Row<JCharacterData>& character) {
    object().setActive(bool(character));
    if (!character) return;
    replacePicture(thumb, character->CharCardThumbResource);
    replacePicture(team, tables().GetTeamMarkData(character->TeamId)->IconName);
    setText(m_name, GetUIText(character->NameId));
}

void ToolTipCombination::SetData(const UserCharacterPtr& character) {
    // A null character becomes an empty row, which the tooltip's own SetData then receives.
    SetData(character ? character->m_refCharacterTableData : Row<JCharacterData>());
}

void ToolTipCombination::SetData(int CharId) { SetData(tables().GetCharacterData(CharId)); }

void ToolTipCombination::showTexts(const Row<JSkill_CommonData>& skill) {
    setText(m_lblName, GetUIText(skill->SkillNameId));
    setText(m_lblDesc, skillDescription(skill));
}

void ToolTipDoubleShot::SetData(const Row<JCharacterData>& character) {
    const Row<JSkill_DoubleData> shot = doubleShotOf(*character);
    if (!character || !shot) return OnClickBlocker();
    showTexts(shot);
    const Row<JCharacterData> partner = doubleShotPartner(*shot);
    // The texts are set by now; the thumbnail and the slots are filled only with a partner.
    if (!partner) return;
    m_Thumb->SetDoubleShotSkill(shot);
    m_listChar.at(0)->Show(character);
    m_listChar.at(1)->Show(partner);
}

void ToolTipPersonalBuff::SetData(const Row<JCharacterData>& character) {
    if (!character) return;
    const Row<JPersonalCombinationData> combination = personalCombinationOf(*character);
    if (!combination || !m_Thumb->SetPersonalCombiBuff(combination)) return;
    const Row<JSkill_CommonData> skill = firstSkillOfGroup(combination->SkillGroupId);
    if (!skill) return;
    showTexts(skill);
    Rows<JCharacterData> partners = otherMembers(*combination, *character);
    // Now there is one entry per slot: surplus members are cut off, and missing ones become empty
    // rows that hide their slots.
    partners.resize(m_listChar.size());
    // Filling runs from the last slot back. With three slots and members A and B, A goes to slot
    // 2, B to slot 1, and slot 0 is hidden.
    for (size_t i = 0; i < partners.size(); ++i) m_listChar[partners.size() - 1 - i]->Show(partners[i]);
}

}  // namespace zorvane
