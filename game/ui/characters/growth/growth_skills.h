/*
 * Declares a slot with icon and level, and the row of slots that answers taps. The four click
 * handlers pass fixed indices, 0 to 3, to one shared method, which uses them for the slot and for
 * the skill table alike. The row remembers the id of the character it was last filled with, for
 * the tooltip.
 */
#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// A skill's icon with its level.
class GradeUpSkill : public engine::Component {
    FIELDS(GradeUpSkill, engine::Component, m_Thumb, m_Value)
public:
    engine::Ref<engine::Texture> m_Thumb;
    engine::Ref<engine::Label> m_Value;
};

// The skills that a character has, side by side. A tap explains one.
class GrowthSkills : public engine::Component {
    FIELDS(GrowthSkills, engine::Component, m_listSkill)
    HANDLERS(OnClickSpecialSkill, OnClickPowerSkill, OnClickDefenceSkill, OnClickTranscendSkill)
public:
    void UpdateSkillSlot(const UserCharacterInfo& character, bool withTranscend);
    // Relies on the transcend slot being the last one; this switches the icon, not the slot.
    void ShowTranscendIcon(bool isShown) { show(m_listSkill.back()->m_Thumb, isShown); }
    engine::Vec3 transcendPlace() const { return m_listSkill.back()->object().worldPosition(); }

    void OnClickSpecialSkill() { explain(0); }
    void OnClickPowerSkill() { explain(1); }
    void OnClickDefenceSkill() { explain(2); }
    void OnClickTranscendSkill() { explain(3); }
    void CloseSkillToolTip() { m_ToolTipSkill.close(); }

private:
    void UpdateSkillSlotPosition();
    void explain(size_t slot);

    std::vector<engine::Ref<GradeUpSkill>> m_listSkill;  // as `kLevelledSkills`
    int m_characterId = 0;
    ScopedObject m_ToolTipSkill;
};

}  // namespace zorvane
