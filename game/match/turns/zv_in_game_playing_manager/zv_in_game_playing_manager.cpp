/*
 * Drives the match from state to state: `DoActionGamePlaying` records a status, runs its step and
 * gives that step a completion which enters the next status. Completions and delays are wrapped by
 * `step`, so raising one counter in `dropSteps` voids all that are still pending. The clock runs
 * beside the states and mostly just sets `isGamePlayFinish`, which the states read at their
 * borders to turn to the result. The random pick, the list of all characters and the has-ball flag
 * serve the other phases too.
 */
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "engine/widgets/widget.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/hud/ingame_tutorial_step.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

namespace zorvane {

COMPONENT(ZVInGamePlayingManager)
COMPONENT(ZVInGameSinglePlayingMgr)

namespace {

using Status = eGamePlayingStatus;

// At the usual speed of a match, a second of its clock is a real one.
constexpr float kClockSpeed = 1 / 1.65f;

// Seconds to wait after an action before it is judged; offences not named here are judged without
// a pause.
float pauseAfter(eOffenceActionType offence) {
    switch (offence) {
        case eOffenceActionType::NormalShoot:
        case eOffenceActionType::SpecialShoot:
            return 0.5f;
        case eOffenceActionType::PowerShoot:
        case eOffenceActionType::DoubleShoot:
            return 0.2f;
        case eOffenceActionType::Pass:
            return 0.3f;
        default:
            return 0;
    }
}

// A team whose alive list is empty has no health left, since `all_of` is true for an empty list.
bool hasHealthLeft(const ZVInGameTeamController& team) {
    return !std::ranges::all_of(team.info.aliveCharCtrList, [](const CharacterRef& c) { return c->IsHPEmpty(); });
}

}  // namespace

void ZVInGamePlayingManager::DoActionGamePlaying(Status inGamePlayingStatus) {
    if (!mayEnter(inGamePlayingStatus)) return;
    // Set before the event and the step, as both may lead to code that asks for the current
    // status.
    info.curGamePlayingStatus = inGamePlayingStatus;
    SendHangEvent("OnDoActionGamePlaying", inGamePlayingStatus);
    switch (inGamePlayingStatus) {
        case Status::Ready:
            // The empty completion leads nowhere: `Start` has to be entered by a call from
            // elsewhere.
            return DoActionGamePlayingReady({});
        case Status::Start:
            return withBothSidesManned(entering(Status::JumpBallStart));
        case Status::JumpBallStart:
            return openPlay();
        case Status::MatchStart:
            return DoActionMatchStart([this] {
                // `GameStart` has no row among the outcomes, so the first line-up treats it
                // neither as a lost ball nor as the same side going on.
                info.curTurnCheckType = eTurnCheckType::GameStart;
                DoActionGamePlaying(Status::TurnReady);
                if (isAthletic()) run(CrtMacroNormalShoot());
            });
        case Status::TurnReady:
            // Catches a clock that ran out while the turn before was being played to its end.
            if (info.isGamePlayFinish) return DoActionGamePlaying(Status::GamePlayResult);
            return DoActionTurnReady(entering(Status::TurnActionReady));
        case Status::TurnActionReady:
            return DoActionTurnActionReady(entering(Status::WaitingControl));
        case Status::WaitingControl:
            return waitForControl();
        case Status::TurnActionStart:
            return startTurnAction();
        case Status::TurnActionFinish:
            return finishTurnAction();
        case Status::TurnCheck:
            return DoActionTurnFinish();
        case Status::TurnChange:
            // The flag is read when the change is done, so time that runs out during the change
            // still leads to the result.
            return DoActionTeamChange(
                [this] { DoActionGamePlaying(info.isGamePlayFinish ? Status::GamePlayResult : Status::TurnReady); });
        case Status::GamePlayResult:
            // Must come before `entering` below: a completion made earlier would carry the old
            // count and be void, and the match would never get past its result.
            dropSteps();
            return DoActionGamePlayResult(
                entering(rules().closingScene ? Status::GamePlayResult_Animation : Status::Finish));
        case Status::GamePlayResult_Animation:
            return DoActionGameResultAnimation(entering(Status::Finish));
        case Status::Finish:
            return info.onFinishListener();
        default:
            return;
    }
}

// Relies on the order of the enum. From the result on, only a later status is accepted, so a
// second call for `GamePlayResult` is ignored. Before that, an athletic match whose time is up
// accepts nothing but the result and what follows it.
bool ZVInGamePlayingManager::mayEnter(Status status) const {
    if (info.curGamePlayingStatus >= Status::GamePlayResult) return status > info.curGamePlayingStatus;
    // Elsewhere the turn under way is played to its end.
    return !(isAthletic() && info.isGamePlayFinish) || status >= Status::GamePlayResult;
}

// The status is assigned directly instead of entered, so `onFinishListener` is not called. With
// the pending steps dropped and `mayEnter` refusing anything not after `Finish`, play does not
// resume by itself.
void ZVInGamePlayingManager::Halt() {
    dropSteps();
    info.curGamePlayingStatus = Status::Finish;
    info.isGamePlayFinish = true;
    info.gamePlayingTimer->Remove();
    SetBlockSelectable(false);
}

// Turns false as soon as the time is up, even while the last turn is still being played.
bool ZVInGamePlayingManager::IsGamePlaying() const {
    return info.curGamePlayingStatus > Status::JumpBallStart && !info.isGamePlayFinish;
}

// An athletic match skips the jump ball and lets the player's team attack; a tutorial shows its
// pages between the jump ball and the start.
void ZVInGamePlayingManager::openPlay() {
    const Done matchStart = entering(Status::MatchStart);
    if (isAthletic()) {
        SelectOffenceTeam(true);
        DoActionToggleGameSpeed(debugSwitch.battleSpeed);
        return matchStart();
    }
    if (!info.gameMgr->info.isTutorial) return DoActionJumpBallStart(matchStart);
    DoActionJumpBallStart([this, matchStart] { showTutorialStep(matchStart); });
}

void ZVInGamePlayingManager::showTutorialStep(Done done) {
    const ObjectRef camera = engine::world().find("InGameUI/Camera");
    const ObjectRef pages =
        zvResourceManager::ins()->Instantiate("InGame_Tutorial_Step", engine::world().find("InGameUI"));
    // Without the pages the match simply goes on; the camera is hidden only after this test, so it
    // is not left off.
    if (!pages) return done();
    engine::hide(camera);
    pages->getOrAdd<IngameTutorialStep>()->SetStepFinishAction([camera, done] {
        engine::show(camera);
        done();
    });
}

void ZVInGamePlayingManager::waitForControl() {
    DoGamePlayTimeResume();
    // The line-up has used the last result by now; from here the field waits for the outcome of
    // the coming action.
    info.curTurnCheckType = eTurnCheckType::None;
    if (playerAttacks()) return DoActionWaittingSelectOffence();
    // The targets of an athletic match never throw.
    if (isAthletic()) return DoActionGamePlaying(Status::TurnActionFinish);
    if (info.playingBlockMgr) info.playingBlockMgr->DoShowChangePlayingTurnTypeBlock(eGamePlayingTurnType::Defence, {});
    DoActionSelectDefenceActionForRandom_EnemyTeam();
}

// An action needs a ball holder. Without one the referee turns, gives out a ball, and the action
// follows 0.2 seconds later.
void ZVInGamePlayingManager::startTurnAction() {
    const Done act = [this] { DoActionTurnStart(entering(Status::TurnActionFinish)); };
    if (info.curHasBallCharCtr()) return act();
    info.refreeCtr->MoveToLookAtTarget(ObjectRef(),
                                       step([=, this] { DoActionRefereeGiveBall([=, this] { after(0.2f, act); }); }));
}

void ZVInGamePlayingManager::finishTurnAction() {
    const Damage reflected = info.damageReflectionObject;
    // Reflected damage is held until the action is over, and lapses if the team of its
    // `ofnCharCtr` has nobody with health left.
    if (info.isReflectionTurn && reflected && hasHealthLeft(*reflected->ofnCharCtr->info.myTeamCtr))
        reflected->defCharCtr->DoApplyDamage(reflected);
    info.damageReflectionObject = {};
    DoActionDefCharCatchPassiveSkillActive([this] {
        // `exchange` reads the flag and clears it in one go, so the extra second counts for this
        // action alone: a reflected normal shot waits 0.5 + 1 = 1.5 seconds, a pass without
        // reflection 0.3.
        const float forReflection = std::exchange(info.isReflectionTurn, false) ? 1 : 0;
        after(pauseAfter(info.curOffenceType) + forReflection, entering(Status::TurnCheck));
    });
}

TimerPtr ZVInGamePlayingManager::DoGamePlayTimeStart() {
    return DoGamePlayTimeStart(engine::toInt(info.gamePlayTime), {}, {});
}

TimerPtr ZVInGamePlayingManager::DoGamePlayTimeStart(int inTime, Done inOnChangeTime, Done inOnFinish) {
    // With the time switched off there is no timer to return, and callers get an empty pointer.
    if (debugSwitch.isNoUsedGameTime) return {};
    showClock();
    ZVInGameTimer& clock = *info.gamePlayingTimer;
    clock.SetOwner(this);
    clock.timeSpeed = kClockSpeed;
    // One loop is one second of the match clock and `inTime` is the number of loops. With 600
    // loops, the display shows 590 after the tenth.
    clock.finishTime = 1;
    clock.loop = inTime;
    clock.currentLoop = 0;
    clock.onChangeLoopListener = [this, inTime, inOnChangeTime] {
        info.curPlayTime = info.gamePlayingTimer->currentLoop;
        if (info.uiMgr) info.uiMgr->SetGamePlayingTime(static_cast<float>(inTime - info.curPlayTime));
        inOnChangeTime();
    };
    clock.onFinishLoopListener = [this, inOnFinish] {
        info.curPlayTime = engine::toInt(info.gamePlayTime);
        if (info.uiMgr) info.uiMgr->SetGamePlayingTime(0);
        info.isGamePlayFinish = true;
        // Only an athletic match or an open choice ends right here. Otherwise the turn is played
        // out, and `TurnReady` or `TurnChange` finds the flag.
        if (isAthletic() || awaitsChoice()) return DoActionGamePlaying(Status::GamePlayResult);
        inOnFinish();
    };
    // A clock already running takes the new settings without being started twice.
    if (!clock.isStart) clock.Start();
    return info.gamePlayingTimer;
}

void ZVInGamePlayingManager::showClock() {
    if (info.uiMgr) info.uiMgr->SetGamePlayingTime(info.gamePlayTime);
}

// Holds the timing event of the blocks along with the match clock, which `DoGamePlayTimePause`
// alone does not.
void ZVInGamePlayingManager::DoPauseCount(bool inBool) {
    info.gamePlayingTimer->DoPauseCount(inBool);
    if (info.playingBlockMgr) info.playingBlockMgr->DoPauseOfnBlockTimingEventTimer(inBool);
}

void ZVInGamePlayingManager::SendHangEvent(std::string inEventName, std::any inParams) {
    HangEventManager::Send(std::move(inEventName), this, std::move(inParams));
}

void ZVInGamePlayingManager::AddHangEvent(std::string inEventName, HangEventReceiveStruct::Listener inDelegate) {
    HangEventManager::Receive(std::move(inEventName), this, std::move(inDelegate));
}

// The count is captured when the step is made and compared when it runs. A step made at count 2
// does nothing once `dropSteps` has raised it to 3.
auto ZVInGamePlayingManager::step(Done action) -> Done {
    return engine::bound(this, [this, dropped = m_stepsDropped, action = std::move(action)] {
        if (dropped == m_stepsDropped) action();
    });
}

auto ZVInGamePlayingManager::entering(Status status) -> Done {
    return step([this, status] { DoActionGamePlaying(status); });
}

void ZVInGamePlayingManager::after(float seconds, Done action) { delay(this, seconds, step(std::move(action))); }

// The delays are not chained: each counts from this call, so entries at 0.5 and 1 run half a
// second apart.
void ZVInGamePlayingManager::playShow(std::initializer_list<TimedAction> actions) {
    for (const TimedAction& entry : actions) after(entry.seconds, entry.action);
}

// Raising the count voids the callbacks that are already handed out, while routines have to be
// stopped separately. The throw under way is let go as well.
void ZVInGamePlayingManager::dropSteps() {
    ++m_stepsDropped;
    stopRoutines();
    curShootInfo = {};
}

eInGameRule ZVInGamePlayingManager::rule() const {
    return info.gameMgr ? info.gameMgr->info.curGameRuleType : eInGameRule::NONE;
}

TurnRules ZVInGamePlayingManager::rules() const { return turnRulesOf(rule()); }

// The player's team comes first, then the enemy; a team not yet set is left out.
auto ZVInGamePlayingManager::everybody() const -> Characters {
    Characters all;
    for (const Team& team : teams())
        if (team) engine::append(all, team->info.charCtrList);
    return all;
}

CharacterRef ZVInGamePlayingManager::pick(const Characters& characters) const {
    // An empty list makes no draw, so the shared random sequence does not advance. The index
    // relies on an exclusive upper bound.
    return characters.empty() ? Character() : characters[GetRandom(0, static_cast<int>(characters.size()))];
}

void ZVInGamePlayingManager::ManagerInfo::SetCurHasBallCharCtr(const Character& holder) {
    // Clearing before setting keeps the flag on one character at most, and leaves it true when the
    // same holder is given again.
    if (_curHasBallCharCtr) _curHasBallCharCtr->HasBall = false;
    _curHasBallCharCtr = holder;
    if (holder) holder->HasBall = true;
}

}  // namespace zorvane
