/*
 * Decides which team attacks first and shows the referee's toss that gives it the ball. The teams'
 * highest Dexterity and a random draw go to leftWinsJumpBall, though a debug switch or the
 * tutorial can overrule the outcome. DoActionJumpBallStart picks the attacking team and then its
 * catcher, in that order, because showJumpBall needs the catcher before the toss. The scene is
 * thus a replay of a result already fixed, and the catcher holds the ball officially near its end.
 */
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/content/sound_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

namespace zorvane {

using engine::Ease;
using engine::Vec3;

namespace {

// Looks at the whole team, not just its jumper. A team without characters gives 0.
float highestDexterity(const ZVInGameTeamController& team) {
    float highest = 0;
    for (const CharacterRef& character : team.info.charCtrList)
        highest = std::max(highest, character->GetCharStatApplyValue(eCharacterStat::Dexterity));
    return highest;
}

void move(const engine::Tweened& what, Vec3 to, float time, Ease ease = Ease::Linear) {
    engine::moveTo(what, to, {.time = time, .ease = ease, .space = engine::Space::World});
}

void playOnAll(const std::vector<CharacterRef>& jumpers, std::string_view animation) {
    for (const CharacterRef& jumper : jumpers) {
        jumper->view->isForceNoChangePlayAni = false;
        jumper->view->DoAnimationPlay(animation);
    }
}

// The speed stays on the animator until it is set again, which is why the walk back at 2 is
// followed by a call with 1. A referee without an animator just gets the animation.
void playAtSpeed(ZVInGameRefereeController& referee, std::string_view animation, float speed) {
    if (referee.info.refereeAnimator) referee.info.refereeAnimator->speed = speed;
    referee.DoPlayAnimation(animation);
}

}  // namespace

bool ZVInGamePlayingManager::GetJumpballSuccess_LeftTeam(const Team& inTeamCtr_Left, const Team& inTeamCtr_Right) {
    // With a team missing, the left side wins without a random draw.
    if (!inTeamCtr_Left || !inTeamCtr_Right) return true;
    return leftWinsJumpBall(highestDexterity(*inTeamCtr_Left), highestDexterity(*inTeamCtr_Right), GetRandom(0, 101));
}

// The winner comes first and the loser second. The list is empty when either team is missing.
auto ZVInGamePlayingManager::GetJumpballSuccess_TeamList(const Team& inTeamCtr_Left, const Team& inTeamCtr_Right)
    -> std::vector<Team> {
    if (!inTeamCtr_Left || !inTeamCtr_Right) return {};
    if (GetJumpballSuccess_LeftTeam(inTeamCtr_Left, inTeamCtr_Right)) return {inTeamCtr_Left, inTeamCtr_Right};
    return {inTeamCtr_Right, inTeamCtr_Left};
}

void ZVInGamePlayingManager::UpdateJumpBallSelectOffenceTeam() {
    // Drawn also where it does not count, so that the later draws stay the same.
    bool leftAttacks = GetJumpballSuccess_LeftTeam(info.playerTeamCtr, info.enemyTeamCtr);
    if (debugSwitch.isForceStartOffenceTeam) leftAttacks = debugSwitch.forceStartOffenctTeam == eTeamType::Team_Left;
    // The tutorial has the last word: the player attacks there even if the debug switch names the
    // other team.
    SelectOffenceTeam(leftAttacks || info.gameMgr->info.isTutorial);
}

void ZVInGamePlayingManager::DoActionJumpBallStart(Done inOnFinish) {
    UpdateJumpBallSelectOffenceTeam();
    info.ofnTeamCtr->UpdateNextHasBallCharacterControllerForRandom(eFormationSideType::Inside);
    // Skipping hands over the ball directly and leaves the game speed as it is, since that is set
    // in the callback after the show.
    if (debugSwitch.isSkipJumpBall) {
        SetHasBallCharacter(info.ofnTeamCtr->info.nextHasBallCharCtr, true);
        return inOnFinish();
    }
    Characters jumpers;
    for (const Team& team : teams()) {
        const Character jumper = team->info.jumperCharCtr;
        // A team without a jumper is left out, and the show goes on with whoever remains.
        if (!jumper) continue;
        jumpers.push_back(jumper);
        // Takes half a second, so the jumpers are in place before getReady changes their pose at
        // second 1.
        move(jumper, team->GetCurrentFormationPosition(0), 0.5f);
    }
    showJumpBall(jumpers, [this, inOnFinish] {
        DoActionToggleGameSpeed(debugSwitch.battleSpeed);
        inOnFinish();
    });
}

// Sets up the steps as lambdas and starts them by time at the end. They capture by copy because
// they run after this function has returned.
void ZVInGamePlayingManager::showJumpBall(const Characters& jumpers, Done done) {
    const auto referee = info.refreeCtr;
    const auto ball = info.ballCtr;
    const Character catcher = info.ofnTeamCtr->info.nextHasBallCharCtr;
    const ObjectRef body = referee->initParams.refereeViewObject;
    const Vec3 centre = referee->initParams.posJumpBall->worldPosition();
    const Vec3 home = referee->initParams.posDefeault->worldPosition();

    const auto getReady = [=] {
        // Placed exactly, as the referee's one-second walk to the same point ends at this moment.
        body->setWorldPosition(centre);
        referee->DoPlayAnimation("jumpball ready");
        playOnAll(jumpers, "jump ready");
    };
    const auto toss = [=] {
        ball->object().setWorldPosition(centre);
        ball->DoShowCurrentBallObject(true);
        // The ball rises for half a second to 3 above the centre, from 2.75 to 3.25. The drop
        // starts right then and brings it down to 2 above the centre by 3.5, shortly before the
        // tip at 3.7.
        move(ball, centre + Vec3{0, 3, 0}, 0.5f, Ease::OutSine);
        SoundManager::ins()->PlaySFXSound("CM_Pass_1");
    };
    const Vec3 withinReach = centre + Vec3{0, 2, 0};
    const auto drop = [=] { move(ball, withinReach, 0.25f, Ease::InSine); };
    const auto tip = [=, this] {
        focusOnCourt();
        ball->DoShowFxJumpBallTouch(info.fxParentObject);
        ball->MoveBallWithCurve(catcher, {});
    };
    const auto walkBack = [=] {
        playAtSpeed(*referee, "walk", 2);
        move(body, home, 0.5f);
        playOnAll(jumpers, "jump ready");
    };
    const auto relax = [=] {
        for (const Character& jumper : jumpers) jumper->view->DoAnimationIdle();
    };
    const auto arrive = [=] {
        playAtSpeed(*referee, "idel", 1);
        // The walk home starts at 4 and lasts half a second, so at 4.6 this fixes the final place.
        body->setWorldPosition(home);
    };

    info.camaraCtr->DoFocusTargetWithFov(&object(), 17);
    playAtSpeed(*referee, "jump ready walk", 1);
    move(body, centre, 1);
    ball->SelectShootBallObject(eOffenceActionType::Pass);
    // Hidden until the toss has moved it to the centre and shows it again.
    ball->DoShowCurrentBallObject(false);
    // Times count from the start of the show, not from the step before. The jumpers leave the
    // ground at 3 while the ball is still rising, and the catcher becomes the holder at 4.7, one
    // second after the tip.
    playShow({{1, getReady},
              {2, [=] { referee->DoPlayAnimation("go fight"); }},
              {2.75f, toss},
              {3, [=] { playOnAll(jumpers, "jump"); }},
              {3.25f, drop},
              {3.7f, tip},
              {4, walkBack},
              {4.1f, relax},
              {4.6f, arrive},
              {4.7f, [=, this] { SetHasBallCharacter(catcher, true); }},
              {5, done}});
}

}  // namespace zorvane
