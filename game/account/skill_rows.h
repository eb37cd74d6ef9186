#pragma once

// Skills as the screens outside a match find and tell them.

#include <string>

#include "game/tables/character_records.h"
#include "game/tables/row.h"

namespace zorvane {

Row<JSkill_CommonData> firstSkillOfGroup(int skillGroupId);
// With its values at that level in green; "" without a skill.
std::string skillDescription(const Row<JSkill_CommonData>& skill, int level = 1);

}  // namespace zorvane
