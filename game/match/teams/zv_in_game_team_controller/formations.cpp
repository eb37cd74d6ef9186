// Where a side's characters stand, and how they get there.

#include "engine/motion/tween.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_formation_group_object.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;
using engine::Vec3;
using ObjectRef = ZVInGameTeamController::ObjectRef;

namespace {

constexpr float kLongestWay = 8;  // takes the whole time of a change of formation
constexpr float kShortestWalk = 0.2f;
constexpr float kNoWay = 0.1f;  // is gone without a step

void arrive(const CharacterRef& character, Vec3 position, ObjectRef faced) {
    // Sets the exact position, whatever the tween has reached by now.
    character->object().setWorldPosition(position);
    character->view->DoAnimationIdle();
    // Without a target the character faces the referee, if there is one.
    if (const auto referee = ZVInGameRefereeController::existing(); referee && !faced) faced = &referee->object();
    character->UpdateChracterDirection(faced);
    if (character->IsInside()) character->DoChageColorInside();
    ZVInGameTeamFormationGroupObject::UpdateCharacterControllerFormationType(character);
}

}  // namespace

void ZVInGameTeamController::selectFormation(eTeamFormationType type) {
    // Under the athletic rule, whatever type the caller asks for is replaced.
    const bool isAthletic = currentMatchRule() == eInGameRule::INGAME_ATHLETIC;
    if (initParams.formationObject)
        initParams.formationObject->DoSelectFormation(isAthletic ? eTeamFormationType::Athletic : type);
}

// Null when there is no formation object, which callers treat as having no place.
ObjectRef ZVInGameTeamController::placeOf(int formationNo) const {
    return initParams.formationObject ? initParams.formationObject->place(formationNo) : nullptr;
}

void ZVInGameTeamController::InitTeamFormationPosition(bool isReset) {
    if (!initParams.formationObject) return;
    initParams.formationObject->Init();
    // Selected before anyone is placed, because placeOf asks the same formation object for the
    // places.
    selectFormation(eTeamFormationType::Default);
    // A reset gives new numbers: raid teams have their own scheme, relay teams keep the numbers
    // they have, and the rest count from 0 in list order. The list may hold no empty entry here.
    if (isReset && IsRaidTeam())
        numberRaidTeams();
    else if (isReset && !IsRelayGameTeam())
        for (int number = 0; const CharRef& character : info.charCtrList) character->info.formationNo = number++;
    for (const CharRef& character : info.charCtrList) putOnPlace(character);
}

void ZVInGameTeamController::putOnPlace(const CharRef& character) {
    // A move still under way would otherwise pull the character off the place it is given below.
    engine::stopTweens(character, "moveto");
    ZVInGameTeamFormationGroupObject::UpdateCharacterControllerFormationType(character);
    // Those who rest and those whose number has no place both go to the bench, and neither takes a
    // place.
    const ObjectRef place = rests(*character) ? nullptr : placeOf(character->info.formationNo);
    if (!place) return character->object().setPosition(POSITION_BENCH);
    character->object().setWorldPosition(place->worldPosition());
    character->UpdateChracterDirection(Vec3());
    initParams.formationObject->takePlace(character->info.formationNo);
}

void ZVInGameTeamController::DoActionChanegFormationType(eTeamFormationType type, float duration,
                                                         const ObjectRef& target, Action<> inOnFinish) {
    selectFormation(type);
    // The braces copy both lists, so changes to the side's lists during the loop do not disturb
    // it.
    for (const CharList& list : {info.insideCharCtrList, info.outsideCharCtrList})
        for (const CharRef& character : list) {
            const ObjectRef place = character ? placeOf(character->info.formationNo) : nullptr;
            if (!place || character->HasLock(eAbilityLock::isNoMoveFormation)) continue;
            // The time grows with the distance, so people walk at about the same pace. With a
            // duration of 2, a way of 4 takes 1, a way of 12 is capped at 8 and takes 2, and a way
            // of 0.4 would take 0.1 but is raised to 0.2.
            const float way = (place->worldPosition() - character->object().worldPosition()).length();
            DoActionMoveFormation(character,
                                  std::max(kShortestWalk, std::min(way, kLongestWay) / kLongestWay * duration), target);
        }
    // Bound to the duration alone and not to the walks, so it also fires when nobody had to move.
    m_walks.AddTimer(duration, std::move(inOnFinish));
}

void ZVInGameTeamController::DoActionMoveFormation(const CharRef& inCharCtr, float duration, const ObjectRef& target,
                                                   Action<> inOnFinish) {
    const ObjectRef place = inCharCtr ? placeOf(inCharCtr->info.formationNo) : nullptr;
    // Finishes at once, so that a caller waiting for the end of the move is not left hanging.
    if (!place) return inOnFinish();
    Vec3 position = place->worldPosition();
    // Those inside end up a little off their mark, while those outside stand exactly on it. The
    // two draws come from the match's source, so their number and order are part of its sequence.
    if (inCharCtr->IsInside()) {
        // The match's source takes its bounds as whole numbers.
        position.x += GetRandom(0.f, 1.f) - 0.5f;
        position.z += GetRandom(0.f, 1.f) - 0.5f;
    }
    inCharCtr->view->DoAnimationIdle();
    // Looks towards the place while walking; arrive turns the character to the target afterwards.
    inCharCtr->UpdateChracterDirection(place);
    MoveCharacterToPosition(inCharCtr, position, duration, target, std::move(inOnFinish));
}

void ZVInGameTeamController::MoveCharacterToPosition(const CharRef& inCharCtr, Vec3 position, float duration,
                                                     const ObjectRef& target, Action<> inOnFinish) {
    // The captures are copies, since the arguments are references that may be gone when the timer
    // fires. With a duration of 1 the move starts at 0.2 and arrive runs at 1.3.
    m_walks.AddTimer(0.2f, [=, this] {
        // The character may have gone in the meantime; the end is reported all the same, here and
        // in the inner timer.
        if (!inCharCtr) return inOnFinish();
        // Within 0.1 of the goal the walk animation is left out, but the move still runs.
        if ((position - inCharCtr->object().worldPosition()).length() > kNoWay)
            inCharCtr->view->DoAnimationPlay("walk");
        engine::moveTo(inCharCtr, position, {.time = duration, .space = engine::Space::World});
        // Waits 0.1 longer than the move, so that arrive has the last word on the position.
        m_walks.AddTimer(duration + 0.1f, [=] {
            if (inCharCtr) arrive(inCharCtr, position, target);
            inOnFinish();
        });
    });
}

Vec3 ZVInGameTeamController::GetCurrentFormationPosition(int formationNo) const {
    const ObjectRef place = placeOf(formationNo);
    return place ? place->worldPosition() : POSITION_BENCH;
}

// -1 when all are taken. A team pass moves people to places that nobody took.
int ZVInGameTeamController::firstFreePlace(int lowest) const {
    // Only characters in the outside list hold a number here.
    const auto isHeld = [&](int number) {
        return std::ranges::any_of(info.outsideCharCtrList,
                                   [&](const CharRef& one) { return one && one->info.formationNo == number; });
    };
    if (initParams.formationObject)
        for (const int number : initParams.formationObject->objectInfo.limitFormationNoList)
            if (number >= lowest && !isHeld(number)) return number;
    return -1;
}

void ZVInGameTeamController::UpdateChracterDirection(const CharList& characters, const ObjectRef& target) {
    for (const CharRef& character : characters)
        if (character) character->UpdateChracterDirection(target);
}

void ZVInGameTeamController::DoPlayCharAniamtion(const CharList& characters, const std::string& name, bool isForce) {
    // An empty name leaves everyone in the animation they are playing.
    if (name.empty()) return;
    for (const CharRef& character : characters)
        if (character) character->view->DoAnimationPlay(name, isForce);
}

}  // namespace zorvane
