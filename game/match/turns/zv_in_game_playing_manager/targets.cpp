/*
 * Keeps the marks that decide whom each side aims at. DoSelectCharacter sets the mark on the enemy
 * team, while chooseEnemyTarget finds the one on the player's team and
 * UpdateEnemyTeamSelectTargeting stores it. refreshTargets renews both, and settleTarget mends a
 * team's mark when it no longer fits. In both choices a character from
 * enemyTargetingForceCharCtrList goes before the one that would otherwise be taken.
 */
#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/skills/zv_in_game_target_select_data.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"
#include "game/tables/character_records.h"

// A team's `EnemyTargetingCharCtr` is the one among its own whom the other side aims at.

namespace zorvane {

namespace {

CharacterRef nextAttacker(const ZVInGameAIEnemyManager& enemy) {
    for (const EnemyBlockPtr& block : enemy.info.offenceBlockSpwan.curOffenceBlockList)
        if (block->charCtr && !block->isNoUsedSelect) return block->charCtr;
    return {};
}

// Only a row that spells "Health" as the stat does can steer the aim.
Row<JAIData> aimingRowOf(const CharacterRef& attacker) {
    // Two passes, so a Health row whose condition holds beats a "none" row even if that one stands
    // earlier in the table.
    const Rows<JAIData>& rows = attacker->info.charData->refAiTableData;
    for (const Row<JAIData>& row : rows)
        if (engine::trimmed(row->ConditionType) == "Health" &&
            ZVInGamePlayingManager::IsCheckEnemyStatCondition(attacker, eCharacterStat::Health, row->HealthPercent))
            return row;
    for (const Row<JAIData>& row : rows)
        if (hasCondition(*row, "none")) return row;
    return {};
}

}  // namespace

// A pause stops even a forced call, while isSelectBlock gives way to InIsForce. Choosing someone
// of the player's own team changes no mark and only refreshes the status.
void ZVInGamePlayingManager::DoSelectCharacter(Character inCharCtr, bool InIsForce) {
    if (info.gameMgr->info.isGamePause || (info.isSelectBlock && !InIsForce)) return;
    if (!inCharCtr || !inCharCtr->IsInside() || inCharCtr->info.isDead || !inCharCtr->info.myTeamCtr) return;
    if (inCharCtr->info.myTeamCtr != info.playerTeamCtr) {
        // Whoever was asked for, a provoking enemy takes the mark, and the effect and the offence
        // blocks below follow it too.
        if (const Character provoking = pick(info.enemyTeamCtr->info.enemyTargetingForceCharCtrList))
            inCharCtr = provoking;
        info.enemyTeamCtr->info.EnemyTargetingCharCtr = inCharCtr;
        DoShowFxEnemyTargeting(inCharCtr);
        if (info.playingBlockMgr) info.playingBlockMgr->UpdateOffenceBlockTargetCharCtr(inCharCtr);
    }
    refreshCharacterStatus();
}

void ZVInGamePlayingManager::DoSelectNextEnemyTarget() {
    if (!info.enemyTeamCtr || debugSwitch.isFullAutoMode) return;
    // A copy, so that rotating it leaves the team's own order alone. With A, B, C, D inside and B
    // marked it becomes C, D, A, B: C is tried first and B last. Without a current mark nothing is
    // rotated and the search starts at A.
    Characters inTurn = info.enemyTeamCtr->info.insideCharCtrList;
    if (inTurn.empty()) return;
    const auto current = std::ranges::find(inTurn, info.enemyTeamCtr->info.EnemyTargetingCharCtr);
    if (current != inTurn.end()) std::ranges::rotate(inTurn, current + 1);
    const auto next = std::ranges::find_if(inTurn, isTargetable);
    // If nobody can be aimed at, the one after the current mark is taken all the same.
    DoSelectCharacter(next == inTurn.end() ? inTurn.front() : *next, true);
}

// Taken by value, because the caller may pass one of the very fields that are cleared here, and
// the later comparisons still need the character.
void ZVInGamePlayingManager::DoNoSelectCharacter(Character inCharCtr) {
    if (!inCharCtr) return;
    for (const Team& team : teams())
        for (Character* target : {&team->info.myTargetingCharCtr, &team->info.EnemyTargetingCharCtr})
            if (*target == inCharCtr) *target = {};
}

void ZVInGamePlayingManager::refreshTargets() {
    if (playerAttacks() || !info.playerTeamCtr->info.EnemyTargetingCharCtr)
        UpdateEnemyTeamSelectTargeting();
    else if (info.playingBlockMgr)
        info.playingBlockMgr->DoShowOffenceBlock({});

    const Team enemies = info.enemyTeamCtr;
    if (debugSwitch.isFullAutoMode && !playerAttacks()) DoSelectCharacter(enemies->GetCharCtrInInsideForRandom(), true);
    // Read only now, since the draw for full auto mode above may have moved the mark.
    const Character target = enemies->info.EnemyTargetingCharCtr;
    if (!target || !isTargetable(target)) DoSelectCharacter(enemies->GetCharCtrInInsideForRandom(), true);
}

// Whom a throw at the team really goes to: the marked one, unless it is gone or hides.
CharacterRef ZVInGamePlayingManager::settleTarget(const Team& team) {
    // A reference, so a replacement becomes the team's mark and does not serve this one throw
    // only.
    Character& target = team->info.EnemyTargetingCharCtr;
    if (!target) {
        target = team->GetCharCtrInInsideForRandom();
    } else if (!isTargetable(target) && !engine::contains(team->info.enemyTargetingForceCharCtrList, target)) {
        // A hiding target is replaced only if someone else can be aimed at; when all hide, the
        // mark stays. One from the force list does not get here, even if it hides.
        Characters others;
        std::ranges::copy_if(team->info.insideCharCtrList, std::back_inserter(others), isTargetable);
        if (!others.empty()) target = pick(others);
    }
    return target;
}

void ZVInGamePlayingManager::UpdateEnemyTeamSelectTargeting() {
    // The team's mark, the AI manager and the effect must all get the same character, which is
    // empty when the player's team has nobody inside.
    const Character target = chooseEnemyTarget();
    info.playerTeamCtr->info.EnemyTargetingCharCtr = target;
    if (info.enemyAIMgr) info.enemyAIMgr->SetTargetCharCtr(target);
    DoShowFxPlayerTeamTargeting(target);
}

CharacterRef ZVInGamePlayingManager::chooseEnemyTarget() {
    ZVInGameTeamController& players = *info.playerTeamCtr;
    if (players.info.insideCharCtrList.empty()) return {};
    if (const Character provoking = pick(players.info.enemyTargetingForceCharCtrList)) return provoking;
    // Counted from 1, with 0 for no forced place: a value of 3 aims at place 2.
    const int forcedPlace = static_cast<int>(debugSwitch.forceEnemyTeamTargetNoType);
    if (debugSwitch.isForceEnemyTeamTarget && forcedPlace > 0)
        return atPlace(players.info.insideCharCtrList, forcedPlace - 1);

    Character target;
    if (const Character attacker = info.enemyAIMgr ? nextAttacker(*info.enemyAIMgr) : Character())
        target = rules().targetsByElement ? GetLeagueTargetCharacter(attacker) : targetByAiRows(attacker);
    // The random draw covers a missing AI manager, no usable block and a rule that found nobody.
    return target ? target : players.GetCharCtrInInsideForRandom();
}

CharacterRef ZVInGamePlayingManager::targetByAiRows(const Character& attacker) {
    const Row<JAIData> row = aimingRowOf(attacker);
    // The second id is a fallback and is asked only if the first is 0 or names nobody.
    for (const int id : {row->FirstTargetId, row->SecondTargetId}) {
        if (id == 0) continue;
        const ZVInGameTargetSelectData rule(id);
        const Characters named =
            ZVInGameTargetSelectData::GetSelectTargetList({&rule, attacker, attacker, info.randomData});
        if (!named.empty()) return pick(named);
    }
    return {};
}

// The weakest of the first element that the other team has, among those that the attacker prefers.
CharacterRef ZVInGamePlayingManager::GetLeagueTargetCharacter(const Character& inAttacker) {
    if (!inAttacker) return {};
    const Team others = inAttacker->info.teamTypeNo == 1 ? info.enemyTeamCtr : info.playerTeamCtr;
    for (const eElementalType element : preferredTargets(inAttacker->info.playerType)) {
        Characters candidates = others->info.insideCharCtrList;
        std::erase_if(candidates, [&](const Character& c) { return c->info.playerType != element; });
        if (candidates.empty()) continue;
        // Only now are the hiding ones dropped. If all of this element hide, the search does not
        // move on to the next preferred element but draws from the whole team.
        std::erase_if(candidates, std::not_fn(isTargetable));
        if (candidates.empty()) return others->GetCharCtrInInsideForRandom();
        // On equal health the one earlier in the team's list wins.
        return std::ranges::min(candidates, {},
                                [](const Character& c) { return c->GetCharStatApplyValue(eCharacterStat::Health); });
    }
    return {};
}

}  // namespace zorvane
