/*
 * Runs the extra shots of an athletic match and raises the target a level when it is beaten.
 * CrtMacroNormalShoot lets the shooters rest and offers each rested one to takeMacroTurn, which
 * starts the turn's own action or throws a plain shot through MacroNormalShoot.
 * reserveDoActionTurnStart ties this loop to the turns: while it is set, the chosen attacker's
 * next shot becomes the turn's action. A beaten target goes into curDeadCharCtrList, where
 * raiseAthleticBoss finds it, gives it the next level's stats and empties the list.
 */
#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "game/app/state/game_manager.h"
#include "game/match/combat/throws/zv_in_game_normal_shoot.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/effects.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"
#include "game/net/protocol/league_records.h"
#include "game/tables/character_records.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"

// In an athletic match everybody inside keeps throwing at one target beside the turns, and a target that is beaten
// rises a level.

namespace zorvane {

namespace {

constexpr float kMacroPause = 5;  // seconds between one character's shots
constexpr float kMacroTick = 0.1f;

}  // namespace

engine::Routine ZVInGamePlayingManager::CrtMacroNormalShoot() {
    co_await engine::seconds(kMacroPause);
    if (info.enemyTeamCtr->info.charCtrList.empty()) co_return;
    // A table value of 50 becomes a factor of 0.5, so a shot of 200 damage does 100.
    normalShootPanalty = static_cast<float>(GameManager::ins()->AthleticData->NormalShootPenalty) * 0.01f;
    const Character target = info.enemyTeamCtr->info.charCtrList.front();
    // A reference, so changes to the team inside show up while the loop runs. Rest times belong to
    // positions, not characters, and their number is fixed here; the loop below therefore stops at
    // the shorter of the two lists.
    const Characters& shooters = info.playerTeamCtr->info.insideCharCtrList;
    std::vector<float> startDelayList(shooters.size());
    // Random starts spread the shots out: a shooter that begins at 3 throws after about 2 seconds,
    // one that begins at 0 after 5.
    for (float& rested : startDelayList) rested = engine::globalRandom().between(0, kMacroPause);

    while (!info.isGamePlayFinish && !target->info.isDead) {
        for (size_t i = 0; i < std::min(startDelayList.size(), shooters.size()); ++i) {
            float& rested = startDelayList[i];
            rested += kMacroTick;
            // A shooter that is busy or refused keeps its rest time and is tried again at the next
            // tick.
            if (rested >= kMacroPause && shooters[i]->view->IsIdleState() && takeMacroTurn(shooters[i], target))
                rested = 0;
        }
        co_await engine::seconds(kMacroTick);
    }
}

// The chosen attacker plays the turn's action in place of its shot. Neither begins when it could not end in time.
bool ZVInGamePlayingManager::takeMacroTurn(const Character& shooter, const Character& target) {
    const float timeLeft = info.gamePlayTime - static_cast<float>(info.curPlayTime);
    if (info.reserveDoActionTurnStart && shooter == info.curOfnCharCtr) {
        // The turn's action needs more time than a plain shot: with 3 seconds left the chosen
        // attacker no longer begins, while the others may still throw.
        if (timeLeft <= 3.1f) return false;
        // Cleared before the action starts, so that one choice is played only once.
        info.reserveDoActionTurnStart = false;
        info.SetCurHasBallCharCtr(shooter);
        info.athleticShootCharCtr = shooter;
        actOnChoice();
        return true;
    }
    // The character that played the turn's action throws no plain shots for as long as
    // athleticShootCharCtr names it.
    if (timeLeft <= 1.1f || shooter == info.athleticShootCharCtr) return false;
    MacroNormalShoot(shooter, target);
    return true;
}

void ZVInGamePlayingManager::MacroNormalShoot(const Character& inShooter, const Character& inCatcher) {
    const Damage damage = std::make_shared<ZVInGameDamageStruct>();
    damage->ofnCharCtr = inShooter;
    damage->defCharCtr = inCatcher;
    damage->isUsePassBuff = damage->isUseOfnBlockAddDamagePercnet = false;
    damage->offenceType = eOffenceActionType::NormalShoot;
    damage->catcherActionType = eCatcherActionType::Normal;
    damage->SetRandomData(info.randomData);
    damage->UpdateDamageValue(false);
    for (int* value : {&damage->damageValue, &damage->damageValueAtBase})
        *value = engine::toInt(static_cast<float>(*value) * normalShootPanalty);

    const auto shot = std::make_shared<ZVInGameNormalShoot>("NormalShoot_" + inShooter->object().name());
    const auto ball = shot->ballCtr = ZVInGameBallController::DoCreate(initParams.gamePlayingRoot);
    // Forgets balls that are gone, so the list does not grow with every shot.
    std::erase(m_macroBalls, nullptr);
    m_macroBalls.push_back(ball);
    shot->damageInfo = damage;
    const Done sendOffTarget = step([this, inCatcher] {
        // Several shots can be in the air at once, so another may have finished the target
        // already; addOnce keeps it from being listed twice.
        if (inCatcher->info.isDead) return;
        engine::addOnce(info.curDeadCharCtrList, inCatcher);
        DoActionOutForDeadCharList({});
    });
    shot->mCharacterDeadListener = [sendOffTarget](const Character&) { sendOffTarget(); };

    const Done walkBack = step([this, inShooter, inCatcher] {
        // The shooter may have been chosen for the coming turn during its throw; it then stays
        // where it is instead of walking back.
        if (info.reserveDoActionTurnStart && inShooter == info.curOfnCharCtr) return;
        info.playerTeamCtr->DoActionMoveFormation(inShooter, 0.3f, &inCatcher->object());
    });
    shot->DoAction([ball, walkBack] {
        if (!ball) return;
        // The wait belongs to the ball, so it ends without a callback if the ball goes first.
        delay(ball, 1, [ball, walkBack] {
            ball->RemoveSelf();
            walkBack();
        });
    });
}

// False when it has no further level, or nothing of the kind was beaten.
bool ZVInGamePlayingManager::raiseAthleticBoss() {
    const auto beaten =
        std::ranges::find(info.curDeadCharCtrList, 2, [](const Character& c) { return c->info.teamTypeNo; });
    if (beaten == info.curDeadCharCtrList.end()) return false;
    const Character boss = *beaten;
    const int level = info.athleticLastLevel;
    // Read before the stats change, because the total damage and the difference added below both
    // need the old maximum.
    const float healthMax = boss->GetCharStatApplyValue(eCharacterStat::HealthMax);
    // Each level's health counts towards the total damage once, even if this runs again for the
    // same level.
    if (!engine::contains(info.atlheticLevelIdList, level)) {
        info.atlheticLevelIdList.push_back(level);
        info.athleticTotalDamage += healthMax;
    }
    const Row<JAthleticLevelData> next = tables().GetAthleticLevelData(level + 1);
    // After the last level the match ends here, and the list of the beaten is left as it is.
    if (!next) {
        boss->view->DoAnimationHit();
        info.isGamePlayFinish = true;
        return false;
    }
    // The capsule is graded by the level just beaten, not by the one that follows.
    playFx("IngameFX_Capsule" + std::to_string(capsuleGrade(GameManager::ins()->AthleticRewardList, level)),
           {.parent = info.fxParentObject, .at = boss->object().worldPosition() + engine::Vec3{0, 0.5f, 0}});
    boss->info.charData->level = ++info.athleticLastLevel;

    const Row<JEnemyData> stronger = tables().GetEnemyData(next->EnemyId);
    const auto health = static_cast<float>(stronger->Health);
    const float defence = boss->GetCharStatApplyValue(eCharacterStat::Defence);
    ZVInGameCharacterStatObject& stats = boss->info.statObject;
    // Stats are changed by adding, so the maximum gets only the difference: from 1000 to 1500 adds
    // 500. Health gets the new amount in full.
    stats.updateStat.AddStat(eCharacterStat::HealthMax, health - healthMax, 0);
    stats.updateStat.AddStat(eCharacterStat::Health, health, 0);
    stats.updateStat.AddStat(eCharacterStat::Defence, static_cast<float>(stronger->Defence) - defence, 0);
    // Damage beyond the last level's health carries over: with 1500 new health and an overflow of
    // 200, 1300 is added in all. The exchange sets the overflow to 0, so it is taken off once.
    stats.updateStat.AddStat(eCharacterStat::Health, -std::exchange(info.athleticOverflowDamage, 0), 0);
    stats.UpdateCurrentStat();

    boss->view->isForceNoChangePlayAni = false;
    boss->view->DoAnimationPlay("Open", false, 0, [view = boss->view] { view->DoAnimationIdle(); });
    if (info.uiMgr) info.uiMgr->UpdateAthleticBossInfo();
    // The boss plays on at its new level and must not be found among the beaten again.
    info.curDeadCharCtrList.clear();
    return true;
}

void ZVInGamePlayingManager::SubAthleticCharacterTurnCount(const Character& inCharCtr) {
    if (!isAthletic() || !inCharCtr) return;
    inCharCtr->AddSkillStatTurnCount(-1.f);
    refreshCharacterStatus();
}

}  // namespace zorvane
