/*
 * Fills a row of skill slots with icon and level for one character, and opens a tooltip beside the
 * slot that is tapped. Slots and `kLevelledSkills` are matched by index, so both must keep the
 * same order. UpdateSkillSlot has to run before a tap is answered, because explain() hands on the
 * character id stored there.
 */
#include "game/ui/characters/growth/growth_skills.h"

#include "game/ui/characters/growth/levelled_skills.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/card_rows.h"
#include "game/ui/widgets/tooltips/tool_tip_skill.h"

namespace zorvane {

COMPONENT(GradeUpSkill)
COMPONENT(GrowthSkills)

namespace {

constexpr float kPitch = 120;

}  // namespace

void GrowthSkills::UpdateSkillSlot(const UserCharacterInfo& character, bool withTranscend) {
    m_characterId = character.CharacterId;
    for (size_t i = 0; const LevelledSkill& skill : kLevelledSkills) {
        const engine::Ref<GradeUpSkill> slot = m_listSkill.at(i++);
        const Row<JSkill_CommonData> row = skill.rowOf(character);
        // Without a row the slot is hidden, and its old picture and level stay untouched.
        show(slot, row && (withTranscend || skill.type != eSkillType::TranscendSkill));
        if (!row) continue;
        replacePicture(slot->m_Thumb, row->SkillIcon);
        setText(slot->m_Value, std::to_string(skill.levelOf(character)));
    }
    // Comes last, once it is settled which slots are shown.
    UpdateSkillSlotPosition();
}

void GrowthSkills::UpdateSkillSlotPosition() { lineUp(m_listSkill.front()->object().parent()->children(), kPitch); }

void GrowthSkills::explain(size_t slot) {
    const auto toolTip = openToolTip<ToolTipSkill>(m_ToolTipSkill);
    if (!toolTip) return;
    toolTip->SetData(m_characterId, kLevelledSkills[slot].kind);
    toolTip->PlaceBeside(m_listSkill.at(slot)->object().worldPosition());
    toolTip->ACT_BLOCKER = engine::bound(this, &GrowthSkills::CloseSkillToolTip);
}

}  // namespace zorvane
