#pragma once

#include "game/match/skills/skill_types.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

// The skill objects of a team are kept apart by these. Turns advance them in this order; passives never count down.
enum class SkillGroup { Special, Power, Defence, Transcend, Team, AI, Passive, None };

// What follows from the slot that a skill sits in.
struct SkillSlot {
    eSkillType type;
    SkillGroup group;
    eSkillActiveActionEventType trigger;  // fired on the character when the slot is invoked; may be None
    eOffenceActionType offence;           // of its damage; may be None
};

const SkillSlot& skillSlot(eCharacterSkillType slot);

}  // namespace zorvane
