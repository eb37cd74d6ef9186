/*
 * Handles the player's controls around a series of repeated matches: the progress bar, the
 * question whether to stop, and the power save screen. Clicks on the progress widget arrive
 * through the callbacks set in InitAutoBattleProgressObject, so that has to run before
 * UpdateViewAutoBattle can draw anything. Leaving during a series goes through LeaveOrAskToStop,
 * which holds the countdown to the next match while the question is open. Power save is a flag on
 * GameManager plus a screen and a hidden UI camera, and the three are switched together.
 */
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/zv_in_game_power_save_mode.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/popup_user_level_up.h"
#include "game/match/results/series/popup_repeat_battle_info.h"
#include "game/match/results/series/series_rules.h"
#include "game/match/results/series/zv_in_game_ui_auto_battle_progress_object.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/zv_in_game_timer.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/stages/story/zv_popup_story_dialog.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Ref;

namespace {

// Relies on the declared order of eGamePlayingStatus: each status from MatchStart to ChangeTurn,
// both included, counts as under way. The finish flag overrides the status.
bool isUnderWay(const ZVInGamePlayingManager::ManagerInfo& play) {
    return !play.isGamePlayFinish && play.curGamePlayingStatus >= eGamePlayingStatus::MatchStart &&
           play.curGamePlayingStatus <= eGamePlayingStatus::ChangeTurn;
}

}  // namespace

// Wires the widget once. If it is not found, the member stays empty and the next call looks again.
void ZVInGameUIManager::InitAutoBattleProgressObject() {
    if (UIAutoBattle_New) return;
    UIAutoBattle_New = partOf<ZVInGameUIAutoBattleProgressObject>(objectOf(UIBottomGroup), "ZVInGameUIAutoBattle");
    if (!UIAutoBattle_New) return;
    UIAutoBattle_New->info.onClickShowAutoBattlePopup = bound(this, [this] { OnClickAutoBattleRewardPopup(); });
    UIAutoBattle_New->info.onClickExitAutoBattle = bound(this, [this] { OnClickAutoBattle(); });
    UIAutoBattle_New->info.onClickPowerSaveMode = bound(this, [this] { OnClickPowerSaveMode(); });
}

ZVInGameUIManager::PatternRef ZVInGameUIManager::UIAutoBattle() {
    // The lookup is cached by the assignment inside the condition, so the click listener is
    // attached just once, when the widget is first found.
    if (!_UIAutoBattle && (_UIAutoBattle = patternOf(objectOf(UIBottomGroup), "ZVInGameUIAutoBattle")))
        _UIAutoBattle->classInfo.onClickOneselfButtonListener = bound(this, [this] { OnClickAutoBattle(); });
    return _UIAutoBattle;
}

void ZVInGameUIManager::DoShowAutoBattle(bool inBool) { engine::show(UIAutoBattle(), inBool); }

void ZVInGameUIManager::UpdateViewAutoBattle() {
    if (!info.gameMgr || !UIAutoBattle_New) return;
    const GameManager& game = *GameManager::ins();
    UIAutoBattle_New->UpdateViewAutoBattleButton(game.isRepeatBattle);
    // RepeatBattleCount starts from zero here, so one is added for display: a count of 2 with a
    // maximum of 10 passes 3 and 10 to the text.
    if (const PatternRef head = UIAutoBattle_New->uiInfo.UIHeadPattern; head && game.isRepeatBattle)
        head->SetTitle(
            engine::format(GetUIText(seriesWords(rule()).bar), game.RepeatBattleCount + 1, game.maxRepeatBattleCount));
}

void ZVInGameUIManager::DoShowAutoBattleRewardPopup(bool inBool) {
    if (!info.gameMgr || !inBool) return;
    if (const auto record = windows().ShowPopup<PopupRepeatBattleInfo>())
        record->UpdateView({}, false, GetUIText(seriesWords(rule()).barTitle));
}

// A false inBool opens nothing and calls neither callback. Otherwise one of them runs, depending
// on the player's answer, so both must be callable.
void ZVInGameUIManager::DoShowAutoBattleNoticePopup(bool inBool, Done inOnOk, Done inOnCancel) {
    const auto notice = info.gameMgr && inBool ? windows().ShowPopup<PopupRepeatBattleInfo>() : nullptr;
    if (!notice) return;
    const SeriesWords& words = seriesWords(rule());
    notice->UpdateView(GetUIText(words.stopQuestion), true, GetUIText(words.barTitle));
    // The series is switched off before inOnOk runs, so the callback already sees it stopped. The
    // match is captured and tested again because the answer can come much later.
    notice->ACT_Confirm = [match = info.gameMgr, inOnOk] {
        if (match) match->SetRepeatBattle(false);
        inOnOk();
    };
    notice->ACT_Cancel = std::move(inOnCancel);
}

// Outside a series leave runs at once and stay is not called. Within one the decision waits for
// the popup.
void ZVInGameUIManager::LeaveOrAskToStop(Done leave, Done stay) {
    if (!info.gameMgr || !info.gameMgr->IsRepeatBattle()) return leave();
    // The local copy makes sure that the timer resumed after staying is the same one that was
    // paused, even if the member has been replaced meanwhile.
    const TimerPtr nextMatch = autoNextStageWaittingTimer;
    if (nextMatch) nextMatch->DoPauseCount(true);
    DoShowAutoBattleNoticePopup(true, std::move(leave), [nextMatch, stay] {
        stay();
        if (nextMatch) nextMatch->DoPauseCount(false);
    });
}

void ZVInGameUIManager::DoActionUIGameFinish() {
    removeShows();
    DoShowDamageStatus(false);
    const auto board = info.playingMgr ? info.playingMgr->info.playingBlockMgr : nullptr;
    if (!board) return;
    board->DoShow(false);
    board->SetBlockerOn(false);
}

engine::Routine ZVInGameUIManager::CoShowReviewPopup() {
    while (isInSight(popupStoryDialog) || isInSight(popupLevelUp)) co_await engine::nextFrame();
    auto& story = account().storyData;
    // The exchange sets the flag and returns its old value, so the request is made once while the
    // flag stays set. If the stage is not cleared, the flag is left alone.
    if (story.IsStageClear(1, 1, 10) && !std::exchange(story.IS_CLEAR_EASY_1_10, true))
        windows().ShowPopup(ePopup::PopupReview);
}

void ZVInGameUIManager::OnClickPowerSaveMode() {
    if (!info.gameMgr || !info.playingMgr || info.gameMgr->debugSwitch.isLocalMode) return;
    const ZVInGamePlayingManager::ManagerInfo& play = info.playingMgr->info;
    if (play.isGamePlayFinish || !play.powerSaveMode) return;
    GameManager::ins()->SetPowerSaveMode(true);
    engine::hide(play.uiCameraCtr);
    engine::show(play.powerSaveMode);
    play.powerSaveMode->OnPowerSaveMode();
}

void ZVInGameUIManager::PowerSaveModeOff(bool bForceOff) {
    if (!info.gameMgr || !info.playingMgr) return;
    const ZVInGamePlayingManager::ManagerInfo& play = info.playingMgr->info;
    // Between matches an unforced call does not end the mode; it starts a wait that calls back
    // here once play is under way. A forced call skips this, as stopSeries needs after a finished
    // match.
    if (!bForceOff && !isUnderWay(play)) {
        run(CoWatchNextMatch());
        return;
    }
    engine::show(play.uiCameraCtr);
    if (play.powerSaveMode) play.powerSaveMode->OffPowerSaveMode();
    GameManager::ins()->SetPowerSaveMode(false);
    if (info.teamMgr) info.teamMgr->RestorePowerSaveMode();
}

engine::Routine ZVInGameUIManager::CoWatchNextMatch() {
    // The wait also ends when the playing manager is gone, since no match would then come to
    // satisfy it.
    co_await engine::until([this] { return !info.playingMgr || isUnderWay(info.playingMgr->info); });
    // The next level of a climb has a scene of its own, which begins as it is told.
    if (!info.playingMgr) GameManager::ins()->SetPowerSaveMode(false);
    // The mode may have been switched off during the wait, in which case there is nothing left to
    // undo.
    if (GameManager::ins()->IsPowerSaveMode()) PowerSaveModeOff(false);
}

}  // namespace zorvane
