#pragma once

#include <string>

#include "engine/widgets/basic_widgets.h"
#include "game/account/owned.h"
#include "game/tables/character_records.h"
#include "game/tables/row.h"
#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

class SkillThumbnail;

// The skills that take other characters, as the tables tell them: whether the player owns those does not matter.

Row<JSkill_DoubleData> doubleShotOf(const JCharacterData& character);
// The first partner who has a row, at the lowest grade.
Row<JCharacterData> doubleShotPartner(const JSkill_DoubleData& shot);
// The last one that names the character's person.
Row<JPersonalCombinationData> personalCombinationOf(const JCharacterData& character);
Rows<JCharacterData> otherMembers(const JPersonalCombinationData& combination, const JCharacterData& character);

// A member of a combination: card, team and name.
class CharSlot : public engine::Component {
    FIELDS(CharSlot, engine::Component, thumb, team, m_name)
public:
    void Show(const Row<JCharacterData>& character);  // none hides it

private:
    engine::Ref<engine::Texture> thumb, team;
    engine::Ref<engine::Label> m_name;
};

// Explains a skill that a character has together with others.
class ToolTipCombination : public ToolTipBase {
    FIELDS(ToolTipCombination, ToolTipBase, m_Thumb, m_lblName, m_lblDesc, m_listChar)
public:
    void SetData(const UserCharacterPtr& character);
    void SetData(int CharId);
    virtual void SetData(const Row<JCharacterData>& character) = 0;

protected:
    void showTexts(const Row<JSkill_CommonData>& skill);

    engine::Ref<SkillThumbnail> m_Thumb;
    std::vector<engine::Ref<CharSlot>> m_listChar;

private:
    engine::Ref<engine::Label> m_lblName, m_lblDesc;
};

// With the character and its first partner. It closes when there is no such shot.
class ToolTipDoubleShot : public ToolTipCombination {
    FIELDS(ToolTipDoubleShot, ToolTipCombination)
public:
    using ToolTipCombination::SetData;
    void SetData(const Row<JCharacterData>& character) override;
};

// With the other members, from the last row backwards.
class ToolTipPersonalBuff : public ToolTipCombination {
    FIELDS(ToolTipPersonalBuff, ToolTipCombination)
public:
    using ToolTipCombination::SetData;
    void SetData(const Row<JCharacterData>& character) override;
};

}  // namespace zorvane
