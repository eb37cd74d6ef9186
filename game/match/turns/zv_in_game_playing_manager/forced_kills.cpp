/*
 * Acts on debug switches that knock out one character or a whole team. Both ways strike through
 * DoApplyDamage with a very large value. DoActionAllKill then plays its own timed show up to the
 * finish, while DoActionTestKill marks the turn as a Kill and returns. The last two methods hold
 * the wish to repeat the enemy's defeat in static members of DebugSwitch, so it outlives a single
 * manager.
 */
#include "engine/motion/tween.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

// The testers' short ways to a knock-out or a result.

namespace zorvane {

namespace {

// The attacker may be empty, as DoActionAllKill passes on whatever captain the team has.
void strikeDown(const CharacterRef& victim, const CharacterRef& attacker) {
    const DamagePtr damage = std::make_shared<ZVInGameDamageStruct>();
    damage->ofnCharCtr = attacker;
    damage->damageValue = damage->damageValueAtBase = 10'000'000;
    victim->DoApplyDamage(damage);
}

// So that the conditions of stages and missions are met as well.
void countOneOfEach(ZVInGameCharacterController& captain) {
    using enum eSkillActiveActionEventType;
    for (const auto deed : {SpecialSkill, PowerSkill, DefenceSkill, SubDefenceSkill, TeamSkill, DoubleShoot, Steal,
                            Pass, NormalShoot, StrongShoot, Dead})
        captain.AddCharActionCount(deed, 1);
}

}  // namespace

// False means that nothing was done and inOnFinish will not be called, so the caller must carry on
// itself. True means that inOnFinish follows at the end of the show. If both switches are set, the
// enemy team falls.
bool ZVInGamePlayingManager::DoActionAllKill(Done inOnFinish) {
    if (!debugSwitch.isForceAllKillEnemyTeam && !debugSwitch.isForceAllKillPlayerTeam) return false;
    const Team victims = debugSwitch.isForceAllKillEnemyTeam ? info.enemyTeamCtr : info.playerTeamCtr;
    const Team attackers = debugSwitch.isForceAllKillEnemyTeam ? info.playerTeamCtr : info.enemyTeamCtr;
    const Character captain = attackers->info.captainCharCtr;
    // A copy, as the fall animation runs a second later and must reach everyone struck, even if
    // the team's list has changed.
    const Characters struck = victims->info.charCtrList;

    engine::shake(info.camaraCtr, {1, 1, 1}, {.time = 1});
    if (captain) countOneOfEach(*captain);
    for (const Character& victim : struck) strikeDown(victim, captain);
    const auto fall = [struck] {
        for (const Character& victim : struck) victim->view->DoAnimationHit();
    };
    const auto wipeOut = [this, victims] {
        // decideOutcome compares the numbers alive, so emptying this list gives the other side the
        // win while the clock still has time: 0 against 5, for example.
        victims->info.aliveCharCtrList.clear();
        if (info.uiMgr) info.uiMgr->SetTeamCharCount(victims->info.teamTypeNo, 0);
        focusOnCourt();
    };
    playShow({{1, fall},
              {1.5f, [this] { info.refreeCtr->DoActionCutsceneCharacterDeath(); }},
              {2, wipeOut},
              {4, inOnFinish}});
    return true;
}

void ZVInGamePlayingManager::DoActionTestKill() {
    const bool hitsEnemy = debugSwitch.KillEnemyFormationNo >= 1;
    // A reference to the switch itself, so the exchange below clears the request and it is served
    // once, even if nobody stands at that place. A request of 2 reads index 1. When both switches
    // are set, the enemy's goes first and the player's waits for a later call.
    int& asked = hitsEnemy ? debugSwitch.KillEnemyFormationNo : debugSwitch.KillPlayerFormationNo;
    if (asked < 1) return;
    const Team victims = hitsEnemy ? info.enemyTeamCtr : info.playerTeamCtr;
    const Character victim = atPlace(victims->info.insideCharCtrList, std::exchange(asked, 0) - 1);
    const Character captain = (hitsEnemy ? info.playerTeamCtr : info.enemyTeamCtr)->info.captainCharCtr;
    if (!victim || !captain) return;
    strikeDown(victim, captain);
    info.curTurnCheckType = eTurnCheckType::Kill;
}

// Sets the static wish and this manager's own switches together, including the one that
// DoActionAllKill reads, so false withdraws them all.
void ZVInGamePlayingManager::DoActionEnemyAllKillPlay(bool inBool) {
    DebugSwitch::IsAutoEnemyAllKillGamePlay = debugSwitch.isAutoEnemyAllKillGamePlay =
        debugSwitch.isForceAllKillEnemyTeam = inBool;
}

bool ZVInGamePlayingManager::GetEnemyAllKillPlay() {
    // The exchange stores the current rule and returns the one stored before. If they differ, the
    // wish is cleared, so it carries over between matches of the same rule but not into another.
    // Without a gameMgr the rules are not compared.
    if (info.gameMgr && std::exchange(DebugSwitch::LastInGameRuleType, rule()) != rule())
        DebugSwitch::IsAutoEnemyAllKillGamePlay = false;
    return DebugSwitch::IsAutoEnemyAllKillGamePlay;
}

}  // namespace zorvane
