#pragma once

#include "game/account/owned.h"
#include "game/tables/row.h"
#include "game/ui/widgets/cards/skill_kinds.h"
#include "game/ui/widgets/tooltips/tool_tip_base.h"

namespace zorvane {

class SkillThumbnail;
class TeamMarkThumbnail;
struct JPersonalCombinationData;
struct JTeamCombinationData;

// Explains a skill or a buff. It hides when there is none.
class ToolTipSkill : public ToolTipBase {
    FIELDS(ToolTipSkill, ToolTipBase, m_Thumb, m_lblType, m_lblDesc)
public:
    using eSkill = eSkillKind;

    void SetData(const UserCharacterPtr& character, eSkill kind);
    void SetData(int characterId, eSkill kind);  // at its highest level; the character need not be owned
    void SetDataTeamMartBuff(int teamMarkId);
    void SetDataTeamBuff(const Row<JTeamCombinationData>& combination);
    void SetDataPersonalCombi(const Row<JPersonalCombinationData>& combination);

private:
    void showBuff(std::string_view typeId, const Row<JSkill_CommonData>& skill);

    engine::Ref<SkillThumbnail> m_Thumb;
    engine::Ref<engine::Label> m_lblType, m_lblDesc;
};

// From now on a tooltip stands beside the icon as long as it is pressed.
void explainWhilePressed(SkillThumbnail& icon, engine::Action<ToolTipSkill&> fill);
void explainWhilePressed(TeamMarkThumbnail& mark);

}  // namespace zorvane
