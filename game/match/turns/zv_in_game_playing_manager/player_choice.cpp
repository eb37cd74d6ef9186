/*
 * Takes the attacking side's choice of a block and turns it into the start of the turn's action.
 * Opening the board unlocks the blocks and starts the auto-play wait; a picked block, the team
 * pass button or the lack of a selectable block then leads to actOnChoice, which moves the match
 * to TurnActionStart. These routes share info.isSelectBlock, true while the blocks are locked, and
 * awaitsChoice(), tested again late because a delayed step may arrive after another route has
 * answered. A block's choice sets the action type, the acting character and the target before the
 * action starts.
 */
#include "game/match/teams/blocks/stack_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

constexpr size_t kTeamPassPlayers = 5;

}  // namespace

// The choice has no time limit of its own; the match's clock runs.
void ZVInGamePlayingManager::DoActionWaittingSelectOffence() {
    if (debugSwitch.isForceTeamPassSkillGauge && info.uiMgr)
        info.uiMgr->SetTeamPassSkillGauge(100000, ZVInGameUIGaugeSkillObject::eStatusType::Add);
    if (const auto board = info.playingBlockMgr) {
        // Unlocking is left to this step, handed through both board calls below, so the blocks
        // stay locked while the board turns to the offence side.
        const Done open = step([this, board] {
            SetBlockSelectable(true);
            SendHangEvent("OnShowOffenceBlock");
            if (!board->CheckSelectableOffenceBlock()) return DoNoAction();
            // Cleared before the routine starts, because its loop ends at once while the flag is
            // still true from an earlier choice.
            autoGamePlayApplied = false;
            m_autoWait = run(CrtApplyAutoGamePlay(0.3f));
        });
        board->UpdateOffenceBlockTargetCharCtr(info.enemyTeamCtr->info.EnemyTargetingCharCtr);
        SetBlockSelectable(false);
        board->DoShowChangePlayingTurnTypeBlock(eGamePlayingTurnType::Offence,
                                                step([=] { board->DoSelectActivePlayingTurnTypeBlock(true, open); }));
    }
    if (info.stackBlockManager) info.stackBlockManager->SetBlockSelecable(true);
}

void ZVInGamePlayingManager::SetBlockSelectable(bool inBool) {
    // The flag is the inverse of the argument and is kept even without a board, since the team
    // pass and auto play read it too.
    info.isSelectBlock = !inBool;
    if (info.playingBlockMgr) info.playingBlockMgr->SetBlockSelectable(inBool);
}

void ZVInGamePlayingManager::DoSelectOffenceAction() {
    if (info.isSelectBlock) return;
    SetBlockSelectable(false);
    SendHangEvent("OnOffenceBlockSelectClick", info.playingBlockMgr->info.offenceBlockCtr.curBlockList);
}

void ZVInGamePlayingManager::DoActionSelectOffenceAction() {
    if (!awaitsChoice()) return;
    // Provoking characters overrule the selected target: one of them is picked, and the targeting
    // effect is left out.
    const Characters& provoking = info.defTeamCtr->info.enemyTargetingForceCharCtrList;
    const bool isProvoked = !provoking.empty();
    info.curDefCharCtr = isProvoked ? pick(provoking) : settleTarget(info.defTeamCtr);
    if (!isProvoked) DoShowFxEnemyTargeting(info.curDefCharCtr);

    if (const auto board = info.playingBlockMgr) {
        takeTimingResult();
        // With no block used, the ball holder takes NoAction at once, without the select event or
        // the half-second delay below.
        if (board->info.offenceBlockCtr.usedBlockList.empty()) {
            info.curOffenceType = eOffenceActionType::NoAction;
            info.curOfnCharCtr = info.curHasBallCharCtr();
            return actOnChoice();
        }
        takeChosenBlock(isProvoked);
        after(1, [board] { board->OnSelectOffenceBlock(); });
    }
    SendHangEvent("OnOffenceBlockSelect");
    if (isAthletic())
        info.reserveDoActionTurnStart = true;
    else
        after(0.5f, [this] { actOnChoice(); });
}

void ZVInGamePlayingManager::takeTimingResult() {
    OffenceBlockTimingEventStruct& timing = info.playingBlockMgr->info.ofnBlockTimingEventData;
    const eOfnBlockTimingEventResultType forced = debugSwitch.forceOfnBlockTimingEventResut;
    // Written into the timing data before the two copies are made, so the damage percent and the
    // result type belong to the same result.
    if (debugSwitch.isForceOfnBlockTimingEventResut && forced != eOfnBlockTimingEventResultType::None)
        timing.SetUpdatData(forced);
    info.curOfnBlockAddDamagePercent = timing.curAddDamagePercent;
    info.curOfnBlockTimingEventResultType = timing.curTimingResultType;
}

void ZVInGamePlayingManager::takeChosenBlock(bool isProvoked) {
    info.curOffenceType = eOffenceActionType::None;
    const BlockCard block = info.playingBlockMgr->info.offenceBlockCtr.usedBlockList.front();
    if (!block) return;
    info.curOfnCharCtr = block->info.charCtr;
    info.curOffenceType = offenceActionOf(block->info.curBlockType, block->groupSize());
    // Auto play picks its own target for a shot only where the rule targets by element, and never
    // against a provocation.
    if (block->info.isShot() && !isProvoked && debugSwitch.isAutoPlay && rules().targetsByElement) {
        if (const Character target = GetLeagueTargetCharacter(info.curOfnCharCtr)) {
            info.curDefCharCtr = target;
            DoSelectCharacter(target, true);
        }
    } else if (info.curOffenceType == eOffenceActionType::Pass) {
        // A group of 3 gives level 3, and a group of 0 still gives 1. For a pass, curDefCharCtr
        // holds the catching teammate instead of a defender.
        info.curAddPassLevel = std::max(1, block->groupSize());
        info.curDefCharCtr = DoSelectOffencePassCatcherInOtherLine();
    } else if (info.curOffenceType == eOffenceActionType::MissShoot) {
        info.curOfnCharCtr = info.playerTeamCtr->GetCharCtrInInsideForRandom();
    }

    // Counted after the branches above, so that a pass earns points by the level it has just set.
    const int points = leaderPointsOf(*tables().GetGlobalData(), info.curOffenceType, info.curAddPassLevel);
    if (const Character captain = info.playerTeamCtr->info.captainCharCtr)
        captain->AddCharUpdateStat(eCharacterStat::LeaderPoint, static_cast<float>(points), 0);
    UpdateCaptainSkillPoint();
}

// Only the first answer to a choice counts.
void ZVInGamePlayingManager::actOnChoice() {
    if (awaitsChoice()) DoActionGamePlaying(eGamePlayingStatus::TurnActionStart);
}

void ZVInGamePlayingManager::DoNoAction() {
    SetBlockSelectable(false);
    if (!awaitsChoice() || !playerAttacks()) return;
    info.curOffenceType = eOffenceActionType::NoAction;
    info.curOfnCharCtr = info.curHasBallCharCtr();
    after(0.3f, [this] { actOnChoice(); });
}

// Makes the ball holder the thrower and draws the catcher from the other line: an inside holder
// throws to the outside, an outside holder to the inside. Without a holder the result is empty and
// the thrower stays as it was.
CharacterRef ZVInGamePlayingManager::DoSelectOffencePassCatcherInOtherLine() {
    const Character holder = info.curHasBallCharCtr();
    if (!holder) return {};
    info.curOfnCharCtr = holder;
    return holder->IsInside() ? info.ofnTeamCtr->GetCharCtrInOutsideForRandom()
                              : info.ofnTeamCtr->GetCharCtrInInsideForRandom();
}

bool ZVInGamePlayingManager::TeamPassSkillUsable() const {
    const TurnRules::TeamPass counted = rules().teamPass;
    if (counted == TurnRules::TeamPass::Never || info.isSelectBlock || !awaitsChoice()) return false;
    const ZVInGameTeamController& team = *info.playerTeamCtr;
    // With seven members and four on court, OnCourt compares 4 with 5 and refuses, while counting
    // the whole team compares 7 with 5 and allows it.
    const size_t players = (counted == TurnRules::TeamPass::OnCourt ? onCourt(team) : team.info.charCtrList).size();
    return team.info.teamPassSkillGroupId > 0 && players >= kTeamPassPlayers;
}

bool ZVInGamePlayingManager::ToggleReserveTeamPassSkill() {
    if (!info.uiMgr || !info.uiMgr->IsTeamPassSkillUsable())
        info.reserveTeamPassSkill = false;
    else if (debugSwitch.isAutoPlay)
        info.reserveTeamPassSkill = !info.reserveTeamPassSkill;
    return info.reserveTeamPassSkill;
}

void ZVInGamePlayingManager::DoActionSelectOffenceActionTeamPassSkill() {
    // A click that cannot be used now is taken as a reservation instead. The test must come before
    // the blocks are locked, because locked blocks make the skill unusable.
    if (!TeamPassSkillUsable()) {
        ToggleReserveTeamPassSkill();
        return;
    }
    SetBlockSelectable(false);
    info.reserveTeamPassSkill = false;
    info.curOffenceType = eOffenceActionType::TeamPassSkill;
    actOnChoice();
    if (const auto gauge = info.uiMgr ? info.uiMgr->UITeamPassSkillGaugeSkillObject() : nullptr) {
        gauge->OnActionClick(step([this, gauge] {
            if (const Character captain = info.playerTeamCtr->info.captainCharCtr)
                captain->SetCharUpdateStat(eCharacterStat::LeaderPoint, 0, 0);
            gauge->SetStatus(ZVInGameUIGaugeSkillObject::eStatusType::Add);
            UpdateCaptainSkillPoint();
        }));
    }
    SendHangEvent("OnTeamPassSkillBlockSelect");
}

void ZVInGamePlayingManager::ApplyAutoGamePlay() {
    if (!debugSwitch.isAutoPlay || info.isSelectBlock || !awaitsChoice() || !playerAttacks()) return;
    const auto board = info.playingBlockMgr;
    if (!board || !board->info.offenceBlockCtr.isSelectable || m_autoChoice.running()) return;
    // Ends the loop in CrtApplyAutoGamePlay, so one opening of the board gets one automatic choice
    // from it.
    autoGamePlayApplied = true;
    m_autoChoice = run(board->DoSelectOffenceBlockAtAutoSelectMode());
}

// Auto play waits for a finger that is dragging a block.
engine::Routine ZVInGamePlayingManager::CrtApplyAutoGamePlay(float inPeriod) {
    float waited = 0;
    while (debugSwitch.isAutoPlay && !info.isSelectBlock && !autoGamePlayApplied) {
        waited += engine::frameTime();
        // With a period of 0.3 and frames of 0.125 seconds, the third frame reaches 0.375 and
        // makes the attempt. A drag at that moment puts it off by another whole period, as the
        // count has already gone back to 0.
        if (waited > inPeriod) {
            waited = 0;
            if (!info.playingBlockMgr->info.isOffenceDraging) ApplyAutoGamePlay();
        }
        co_await engine::nextFrame();
    }
}

}  // namespace zorvane
