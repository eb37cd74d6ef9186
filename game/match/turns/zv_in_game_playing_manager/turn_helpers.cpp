/*
 * Lookups and small effects that the steps of a turn share: who holds a place, who is on the
 * court, which defence answers a side, and how a skill, a pose or a camera zoom is set off. They
 * keep no state and work on the characters and teams handed in. A lookup without a match gives an
 * empty reference or optional, which the caller has to test before use.
 */
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

#include "engine/base/lists.h"
#include "game/match/effects/zorvane_ani_event_controller.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"

namespace zorvane {

CharacterRef atPlace(const std::vector<CharacterRef>& characters, int formationNo) {
    for (const CharacterRef& character : characters)
        if (character->info.formationNo == formationNo) return character;
    return {};
}

// The inside list is copied before the outside one is appended, so the team's own lists stay as
// they are.
std::vector<CharacterRef> onCourt(const ZVInGameTeamController& team) {
    std::vector<CharacterRef> characters = team.info.insideCharCtrList;
    engine::append(characters, team.info.outsideCharCtrList);
    return characters;
}

std::optional<eTeamFormationType> defenceAgainst(eFormationSideType side) {
    switch (side) {
        case eFormationSideType::Inside:
            return eTeamFormationType::Defence_Inside;
        case eFormationSideType::Outside_Top:
            return eTeamFormationType::Defence_Outside_Top;
        case eFormationSideType::Outside_Middle:
            return eTeamFormationType::Defence_Outside_Middle;
        case eFormationSideType::Outside_Bottom:
            return eTeamFormationType::Defence_Outside_Bottom;
        default:
            return {};
    }
}

// The reaction reaches the skill only through `HitSkill`, so an invoked skill is applied before
// this returns.
bool useSkill(const CharacterRef& character, eCharacterSkillType slot, eCatcherActionType reaction) {
    const auto skill = character->DoSkillInvoke(slot);
    if (!skill) return false;
    skill->HitSkill(reaction);
    return true;
}

void strikeSkillPose(const CharacterRef& character) {
    // The callback holds its own copy of the view reference and needs nothing from this call once
    // it has returned.
    character->view->DoAnimationPlay("defSkill", false, 0, [view = character->view] { view->DoAnimationIdle(); });
}

void zoomOn(const CharacterRef& character, float fieldOfView) {
    if (const auto events = character->object().getBelow<ZorvaneAniEventController>()) events->CameraZoom(fieldOfView);
}

void zoomOnBall(const CharacterRef& thrower, float fieldOfView) {
    if (const auto events = thrower->object().getBelow<ZorvaneAniEventController>())
        events->CameraZoom_Ball(fieldOfView);
}

}  // namespace zorvane
