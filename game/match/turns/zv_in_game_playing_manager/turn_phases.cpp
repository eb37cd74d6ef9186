/*
 * Carries out what happens inside the phases of a match: getting ready, opening a turn, lining up,
 * judging the result and swapping sides. Each phase changes the shared `info` and then calls its
 * completion, often after a delay, and that completion enters the next state. `curTurnCheckType`
 * carries the result of one action into the next line-up, where `outcomeOf` turns it into who
 * attacks and whether the referee must bring a ball. Health changes arrive in between through a
 * listener and fill the list of those to be sent off. The holder of the ball is changed through
 * `SetHasBallCharacter` and `releaseBall`, which keep the flag, the visible ball and its mark in
 * step.
 */
#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "engine/widgets/widget.h"
#include "game/content/sound_manager.h"
#include "game/match/combat/throws/zv_in_game_pass.h"
#include "game/match/combat/zv_in_game_char_hp_bar_object.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/teams/blocks/stack_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

namespace zorvane {

namespace {

using Check = eTurnCheckType;
using Cheer = SupporterCheerType;
using Event = eSkillActiveActionEventType;

// What follows from the outcome of a turn.
struct Outcome {
    // `NoTurnPlayed` stands for results without a row in the table. It leads to a change of sides
    // as well, but without the send-off that `SidesChange` goes through first.
    enum Next { NoTurnPlayed, SidesChange, SameSide };

    Check check;
    Next next = NoTurnPlayed;
    bool ballIsLost = false;            // the referee brings a new one
    Cheer whenAttacking = Cheer::None;  // from the player's supporter
    Cheer whenDefending = Cheer::None;
};

// A check that is not listed, such as `GameStart`, yields the defaults: no turn played, the ball
// kept and no cheer.
Outcome outcomeOf(Check check) {
    // Reading a row: `Kill` changes sides, has the referee bring a ball, and cheers `GetOut` if
    // the player's side attacked or `Out` if it defended. `Damage` changes sides too, but leaves
    // the ball in play and brings no cheer.
    static constexpr Outcome kOutcomes[] = {
        {Check::Miss, Outcome::SidesChange, true},
        {Check::Dodge, Outcome::SidesChange, true, Cheer::None, Cheer::Dodge},
        {Check::Damage, Outcome::SidesChange},
        {Check::Kill, Outcome::SidesChange, true, Cheer::GetOut, Cheer::Out},
        {Check::PercectCatch, Outcome::SidesChange, false, Cheer::None, Cheer::PerfectCatch},
        {Check::PassSteal, Outcome::SidesChange, false, Cheer::None, Cheer::Steal},
        {Check::OfnNoAction, Outcome::SidesChange},
        {Check::Pass, Outcome::SameSide},
        {Check::Skill, Outcome::SameSide},
    };
    const auto found = std::ranges::find(kOutcomes, check, &Outcome::check);
    return found == std::end(kOutcomes) ? Outcome{check} : *found;
}

}  // namespace

// Hooks every character of both teams up to the engine and turns them to the referee before the
// camera starts the match.
void ZVInGamePlayingManager::DoActionGamePlayingReady(Done inOnFinish) {
    for (const Character& character : everybody()) {
        character->UpdateChracterDirection(ObjectRef(&info.refreeCtr->object()));
        character->info.onCharAniEventCameraZoomListener =
            engine::bound(this, [this](const ObjectRef& target, float value) { SetCameraZoom(target, value); });
        // Disconnecting first keeps one connection per character when this phase runs again;
        // otherwise a single change of health would be handled twice.
        character->info.onChangeHPListener.disconnect(this);
        character->info.onChangeHPListener.connect(this, [this, character] { onHealthChanged(character); });
        if (character->view && character->view->hpBar) AddUIHpBar(&character->view->hpBar->object());
    }
    HideGhostCharacter(false);
    info.camaraCtr->OnGamePlayingStart(std::move(inOnFinish));
}

// Whoever is healed before the turn is over stays on the court.
void ZVInGamePlayingManager::onHealthChanged(const Character& character) {
    // The listener runs at each change of health, so healing has to undo an earlier entry;
    // otherwise a revived character would still be listed as dead.
    if (!character->IsHPEmpty()) {
        std::erase(info.curDeadCharCtrList, character);
        return;
    }
    DoNoSelectCharacter(character);
    // Further hits on a character without health must not list it a second time.
    engine::addOnce(info.curDeadCharCtrList, character);
    CancelTranscendSkill(character);
}

// Brings up the HUD and the board, applies the team stats before the `GameStart` skills fire, and
// starts the clock. The completion is called at once, while the board may still be filling.
void ZVInGamePlayingManager::DoActionMatchStart(Done inOnFinish) {
    showClock();
    if (const auto hud = info.uiMgr) {
        hud->DoShowAnimationGamePlayingTopMenu(true, 1);
        hud->SetUIToggle_AutoPlay(debugSwitch.isAutoPlay);
        hud->SetUIToggle_GameSpeed(debugSwitch.battleSpeed, false);
        hud->DoShowUIToggle_AutoPlay(!debugSwitch.isFullAutoMode);
    }
    if (const auto board = info.playingBlockMgr) {
        // The board fills while the first turn gets ready, and must not lock a choice that has opened meanwhile.
        const auto unlessChoosing = [this](Done action) {
            // The test runs when the board calls back, not when the wrapper is made, so it sees
            // the state of that moment. `step` also voids the callback if the match has ended or
            // been reset by then.
            return step([this, action] {
                if (!awaitsChoice() || !playerAttacks()) action();
            });
        };
        const Done lock = unlessChoosing([this] { SetBlockSelectable(false); });
        board->DoShowChangePlayingTurnTypeBlock(eGamePlayingTurnType::Offence, unlessChoosing([board, lock] {
                                                    board->info.curPlayingTurnType = eGamePlayingTurnType::Offence;
                                                    board->DoSelectActivePlayingTurnTypeBlock(true, lock);
                                                }));
    }
    refreshCharacterStatus();
    DoSelectCharacter(pick(info.enemyTeamCtr->info.insideCharCtrList), true);
    info.teamMgr->DoApply_AddTeamStat();
    for (const Team& team : teams()) team->UpdateSkillActionEvent(Event::GameStart);
    DoGamePlayTimeStart();
    SendHangEvent("OnBattleStart");
    inOnFinish();
}

// Opens the turn of the side now in attack. If the send-off leaves a team with nobody, the result
// takes over and nothing in the callback below runs.
void ZVInGamePlayingManager::DoActionTurnReady(Done inOnFinish) {
    CameraDarkness_Off();
    // Emptied before the turn events, so that whatever the list holds at the send-off was added by
    // this turn's opening.
    info.curDeadCharCtrList.clear();
    info.ofnTeamCtr->info.curTurnType = eGamePlayingTurnType::Offence;
    info.defTeamCtr->info.curTurnType = eGamePlayingTurnType::Defence;
    fireTurnEvents();
    SendHangEvent("OnGameTurnStart");
    DoShowCaptainSkillPoint(playerAttacks());
    DoActionOutForDeadCharList([this, inOnFinish] {
        info.curDeadCharCtrList.clear();
        const auto goOn = [this, inOnFinish] {
            announceTurn();
            inOnFinish();
        };
        // Without a transcend skill the turn goes on at once; otherwise 3 seconds pass and the
        // view returns to the court before the turn is announced.
        if (!updateTranscendSkills()) return goOn();
        after(3, [this, goOn] {
            focusOnCourt();
            goOn();
        });
    });
}

// Each loop completes one stage for both teams, offence first, before the next begins. Merged into
// one loop, the attackers' `TurnStart` effects would come before the defenders' skills are
// refreshed.
void ZVInGamePlayingManager::fireTurnEvents() {
    const Team sides[] = {info.ofnTeamCtr, info.defTeamCtr};
    // This runs once for each side's offence, so half a turn each time adds up to one whole turn
    // per round.
    if (const auto skills = ZVInGameSkillManager::existing()) skills->UpdateTurnCount(-0.5f);
    for (const Team& team : sides) team->RefleshSkill();
    for (const Team& team : sides) team->UpdateSkillActionEvent(Event::TurnStart);
    info.ofnTeamCtr->UpdateSkillActionEvent(Event::OffenceTurn);
    info.defTeamCtr->UpdateSkillActionEvent(Event::DefenceTurn);
    for (const Team& team : sides) team->UpdateSkillActionEvent(Event::ChangeHealth);
    info.ofnTeamCtr->AddTurnStack(1);
}

void ZVInGamePlayingManager::announceTurn() {
    if (info.enemyAIMgr) {
        info.enemyAIMgr->SetTurnCount(info.curPlayingTurnCount, info.enemyTeamCtr->info.curTurnType);
        info.enemyAIMgr->SetPlayingGameTime(static_cast<float>(info.curPlayTime));
    }
    if (info.playingBlockMgr) info.playingBlockMgr->info.curPlayingTurnType = info.playerTeamCtr->info.curTurnType;
    // Comes after the send-off, which may have changed who is inside; the stack is told of that
    // before it spawns blocks. Blocks appear only for an attack of the player's team.
    if (info.stackBlockManager && playerAttacks()) {
        info.stackBlockManager->OnChangedInsideCharacter();
        info.stackBlockManager->SpawnBlocks();
    }
    refreshCharacterStatus();
    if (info.uiMgr) info.uiMgr->UpdateBossAIMarkTurn();
}

void ZVInGamePlayingManager::DoActionTurnActionReady(Done inOnFinish) {
    // When the same side goes on after a pass or a skill, the targets already chosen are kept.
    if (!info.isSkipWaitingSelect) refreshTargets();
    SetEnemyAISkillInvoke([this, inOnFinish] {
        // An athletic match has no formations to take: it forgets the last shooter and waits a
        // second. The clock is then resumed on entering `WaitingControl`.
        if (isAthletic()) {
            info.athleticShootCharCtr = {};
            return after(1, inOnFinish);
        }
        focusOnCourt();
        takeFormations([this, inOnFinish] {
            DoGamePlayTimeResume();
            inOnFinish();
        });
    });
}

// Lines both teams up in one of three ways: after the referee has handed out a ball, around the
// present holder when the same side goes on, or at a slower pace when the sides have changed.
// `done` waits until the time given for the move has passed.
void ZVInGamePlayingManager::takeFormations(Done done) {
    const auto lineUp = [this](float seconds) {
        info.ofnTeamCtr->DoActionChanegFormationType(eTeamFormationType::Offence, seconds);
        info.defTeamCtr->DoActionChanegFormationType(eTeamFormationType::Defence_Inside, seconds);
    };
    const Character holder = info.curHasBallCharCtr();
    // Still the result of the previous action, since `waitForControl` clears it only after the
    // line-up. Clearing it earlier would make every line-up look like the first.
    const Outcome last = outcomeOf(info.curTurnCheckType);
    // Tries again every 0.1 seconds until the catch is over. A lost ball skips this wait, because
    // the referee replaces it anyway.
    if (!last.ballIsLost && isStillCatching()) return after(0.1f, [this, done] { takeFormations(done); });
    if (!holder || last.ballIsLost) {
        const Done withBall = [=, this] {
            lineUp(0.35f);
            after(0.35f + 0.2f, done);
        };
        // The teams move only once the ball has been received: 0.35 seconds to line up and 0.2 to
        // settle, so `done` comes 0.55 seconds later.
        info.refreeCtr->MoveToLookAtTarget(ObjectRef(), step([=, this] { DoActionRefereeGiveBall(withBall); }));
    } else if (last.next == Outcome::SameSide) {
        info.ofnTeamCtr->DoActionChanegFormationType(eTeamFormationType::Offence, 0.35f);
        // The defence turns towards the side where the holder stands. For a side without a
        // matching defence it keeps its present formation.
        if (const auto formation = defenceAgainst(holder->info.curFormationSideType))
            info.defTeamCtr->DoActionChanegFormationType(*formation, 0.35f, &holder->object());
        after(0.35f, done);
    } else {
        lineUp(1);
        after(1, done);
    }
}

// After a catch or a critical hit it takes a moment to get hold of the ball.
bool ZVInGamePlayingManager::isStillCatching() const {
    // The throw is held weakly; once it is gone, nobody counts as catching and the line-up can go
    // on.
    const auto shot = m_lastThrow.lock();
    return shot && shot->curActionStatus == eShootActionStatus::Catch_Finish;
}

// Judges the finished action and picks the next state. The clock stands still from here until the
// next line-up or choice resumes it.
void ZVInGamePlayingManager::DoActionTurnFinish() {
    DoGamePlayTimePause();
    refreshCharacterStatus();
    SetBlockSelectable(false);
    focusOnCourt();
    info.isSkipWaitingSelect = false;
    // `DoActionAllKill` calls back only when it answers true, so on that path it alone enters the
    // result; going on here would enter a second state.
    if (DoActionAllKill(entering(eGamePlayingStatus::GamePlayResult))) return;

    SendHangEvent("OnTurnFinishCheck", info.curTurnCheckType);
    const Outcome outcome = outcomeOf(info.curTurnCheckType);
    if (outcome.check == Check::Dodge) ++info.curMissCount;
    // Taking the ball from a side that did nothing leaves no holder, which makes the next
    // `takeFormations` call on the referee.
    if (outcome.check == Check::OfnNoAction) SetHasBallCharacter({}, false);
    const Cheer cheer = playerAttacks() ? outcome.whenAttacking : outcome.whenDefending;
    if (info.uiMgr && cheer != Cheer::None) info.uiMgr->DoShowSupporterCheer(1, cheer);

    if (outcome.next == Outcome::SidesChange)
        return DoActionOutForDeadCharList(entering(eGamePlayingStatus::TurnChange));
    // A pass or a skill goes straight back to `TurnActionReady`: no send-off, no turn events and
    // no new targets, as it is still the same side's turn.
    info.isSkipWaitingSelect = true;
    DoActionGamePlaying(outcome.next == Outcome::SameSide ? eGamePlayingStatus::TurnActionReady
                                                          : eGamePlayingStatus::TurnChange);
}

void ZVInGamePlayingManager::DoActionTeamChange(Done inOnFinish) {
    if (info.enemyAIMgr) info.enemyAIMgr->UpdateBlock();
    // Two changes of side make one round. From the starting values 0 and 1, the first change
    // leaves the round at 1, the second makes it 2, the third keeps 2 and the fourth makes it 3.
    if (++info.curChangeTurnCount % 2 == 0) ++info.curPlayingTurnCount;
    info.curPassCount = info.curMissCount = 0;
    forgetTimingResult();
    info.ballCtr->DoShowPassFx(0);
    HideGhostCharacter(true);  // one that never got to pass the ball on
    setSides(info.defTeamCtr, info.ofnTeamCtr);
    // Must follow `setSides`, because `playerAttacks` compares against the new offence.
    if (info.playingBlockMgr && playerAttacks()) info.playingBlockMgr->spawnNewBlocks = true;
    after(0.25f, std::move(inOnFinish));
}

// Clears the damage bonus and timing result that one side earned, so the other side's offence does
// not start with them.
void ZVInGamePlayingManager::forgetTimingResult() {
    info.curOfnBlockAddDamagePercent = 0;
    info.curOfnBlockTimingEventResultType = eOfnBlockTimingEventResultType::None;
    if (info.playingBlockMgr) info.playingBlockMgr->info.ofnBlockTimingEventData.Reset();
}

// Team 1 is the player's, the first entry of `teams()`; with false the enemy attacks.
void ZVInGamePlayingManager::SelectOffenceTeam(bool isSelectTeam1) {
    setSides(teams()[isSelectTeam1 ? 0 : 1], teams()[isSelectTeam1 ? 1 : 0]);
}

// The teams are taken by value because `DoActionTeamChange` passes the very fields written here.
// By reference, the first assignment would overwrite the second argument and leave one team on
// both sides. The team manager's copy is kept equal to this one.
void ZVInGamePlayingManager::setSides(Team offence, Team defence) {
    info.ofnTeamCtr = info.teamMgr->info.ofnTeamCtr = offence;
    info.defTeamCtr = info.teamMgr->info.defTeamCtr = defence;
    offence->info.curTeamActionType = eTeamActionType::Offence;
    defence->info.curTeamActionType = eTeamActionType::Defence;
}

// Takes the ball away from everyone, puts it at the referee and tosses it to a random attacker
// inside. Without such an attacker it completes at once and nobody gets the ball.
void ZVInGamePlayingManager::DoActionRefereeGiveBall(Done inOnFinish) {
    const Character catcher = info.ofnTeamCtr->GetCharCtrInInsideForRandom();
    if (!catcher) return inOnFinish();
    const auto ball = info.ballCtr;
    // The path is fixed now, from where both stand at this moment, and is not adjusted if the
    // catcher moves before the toss.
    const auto path =
        ZVInGamePass::GetPassMovePosList(info.refreeCtr->object().worldPosition(), catcher->object().worldPosition());
    const auto toss = [ball, path] {
        ball->DoShowCurrentBallObject(true);
        engine::moveAlong(ball, path, {.time = 0.5f, .ease = engine::Ease::Linear, .space = engine::Space::World});
        SoundManager::ins()->PlaySFXSound("CM_Pass_1");
    };
    const auto receive = [this, ball, catcher] {
        // The flight has to stop before the ball is attached to the catcher, or the tween could go
        // on moving it.
        engine::stopTweens(ball);
        SetHasBallCharacter(catcher, true);
        catcher->view->DoAnimationPlay("catch pass");
    };

    // There is one ball: whoever is still struggling with the last throw lets go of it.
    ++m_ballsGiven;
    for (const Character& character : everybody()) character->DoShowBall(false);
    // Detaches the ball from its former holder before it is reset and placed at the referee.
    releaseBall(false);
    info.refreeCtr->DoPlayAnimation("right ball");
    engine::stopTweens(ball);
    ball->Reset();
    ball->SelectShootBallObject(eOffenceActionType::Pass);
    ball->DoShowCurrentBallObject(false);
    ball->object().setWorldPosition(info.refreeCtr->initParams.refereeBallObject->worldPosition());
    // The times all count from now: the toss starts at 0.5 and flies for 0.5 seconds, so the catch
    // at 1 meets the ball as it arrives.
    playShow({{0.5f, toss}, {1, receive}, {1, inOnFinish}});
}

// Hands the ball to a character, or to nobody when the reference is empty, and lets the referee's
// gaze follow.
void ZVInGamePlayingManager::SetHasBallCharacter(Character inCharCtr, bool inIsShowBall) {
    if (!inCharCtr) {
        releaseBall(inIsShowBall);
        return info.refreeCtr->MoveToLookAtTarget(ObjectRef());
    }
    // Runs before the holder is replaced, while the former one is still known. Giving the ball to
    // the same character again skips the hiding.
    if (const Character former = info.curHasBallCharCtr(); former && former != inCharCtr) former->DoShowBall(false);
    info.SetCurHasBallCharCtr(inCharCtr);
    const ObjectRef holder = &inCharCtr->object();
    inCharCtr->DoShowBall(true);
    inCharCtr->view->DoAnimationIdle();
    info.ballCtr->SetParentObject(inCharCtr->view->goBall);
    // While somebody holds the ball, the shared ball object stays hidden, and the character shows
    // the ball instead.
    info.ballCtr->DoShowCurrentBallObject(false);
    DoShowFxHasBall(holder);
    info.refreeCtr->MoveToLookAtTarget(holder);
}

void ZVInGamePlayingManager::releaseBall(bool isShown) {
    // The former holder has to be read before the next line clears it, or its ball would stay
    // visible.
    if (const Character former = info.curHasBallCharCtr()) former->DoShowBall(false);
    info.SetCurHasBallCharCtr({});
    engine::hide(fxHasBall);
    // The mark returns to the common effects parent, so it no longer hangs on the former holder's
    // object.
    if (fxHasBall) fxHasBall->setParent(info.fxParentObject, engine::Keep::Local);
    info.ballCtr->SetParentObject({});
    info.ballCtr->DoShowCurrentBallObject(isShown);
}

}  // namespace zorvane
