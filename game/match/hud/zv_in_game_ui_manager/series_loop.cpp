// After a match of a series: whether another follows, and how it begins in the same scene.

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/results/common/zv_in_game_ui_result_popup_object_4.h"
#include "game/match/results/series/popup_repeat_battle_info.h"
#include "game/match/results/series/popup_repeat_battle_ready.h"
#include "game/match/results/series/series_rules.h"
#include "game/match/results/zv_in_game_ui_result_popup_object_story.h"
#include "game/match/timing/delays.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/raid_requests.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/trial_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/stages/entry/start_checks.h"

namespace zorvane {

using namespace testPhotonServer;
using Hud = ZVInGameUIManager;

namespace {

// Used by playingAgain as the pause between resetting the match and starting the next one.
constexpr float kResetSeconds = 1.3f;  // the teams walk back behind the result

GameManager& game() { return *GameManager::ins(); }
int teamNumber() { return account().userData.currentTeamIndex; }
void dismissSupporter() { account().userData.teamInfoData.SupporterInfo = nullptr; }

// Why a raid takes no more matches; empty for any other answer.
std::string_view raidClosure(ResponseResult result) {
    using enum ResponseResult;
    if (result == RAID_NOT_OPEN_TIME) return "Raid_Repeat_Popup_Reinforced_Close_Gym";
    if (result == RAID_RESET_TIME_OVER || result == NOT_ACTIVE_ENHANCE_RAID)
        return "Raid_Repeat_Popup_Normal_Change_Elemental_Time";
    return {};
}

}  // namespace

// Goes on with the series only when lackOfRoom gives no reason against it. A finished series has
// its closing text as the reason; otherwise the text tells what is full.
void Hud::DecideRepeatBattle() {
    const SeriesWords& words = seriesWords(rule());
    const bool isComplete = !hasMatchesLeft();
    const std::string_view reason = isComplete ? words.finished : lackOfRoom(words);
    // With matches left, the supporter is dropped here, whether the series goes on or stops for
    // lack of room. A completed series decides about the supporter when the record closes.
    if (!isComplete) dismissSupporter();
    if (reason.empty()) return continueSeries();

    // A completed series of exactly one match ends with the supporter offer, as after a single
    // match. A longer one, or one cut short, just clears the supporter.
    const bool meetsSupporter = isComplete && game().maxRepeatBattleCount == 1;
    const engine::Ref<PopupBase> record = stopSeries(reason, bound(this, [this, meetsSupporter] {
                                                         if (!meetsSupporter) return dismissSupporter();
                                                         const auto offer = ShowSupportPopup(&dismissSupporter);
                                                         if (gameResultPopup) gameResultPopup->popupBase = offer;
                                                     }));
    // The check on record matters: without one, stopSeries has already run the callback, and
    // popupBase may hold the supporter offer, which an empty record would overwrite.
    if (gameResultPopup && record) gameResultPopup->popupBase = record;
}

// Uses the page's own listeners to begin the next match. A climb moves to the next stage if that
// listener is set and otherwise replays like the other rules.
void Hud::continueSeries() {
    const bool climbs = rule() == eInGameRule::INGAME_CHALLENGE_UNDERGROUND;
    const auto& page = *gameResultPopupInfo;
    // Marks the page as already clicked while the countdown is pending; freeResult clears the mark
    // if the series stops.
    gameResultPopupInfo->isClicked = true;
    countDownTo(climbs && page.onAutoNextStagePlayListener ? page.onAutoNextStagePlayListener
                                                           : page.onClickReplayListener);
    if (!climbs) run(CoShowReviewPopup());
}

// The raid counterpart of DecideRepeatBattle. It needs matches left and room for equipment, and
// does nothing outside a series.
void Hud::DecideRaidRepeatBattle() {
    if (!game().isRepeatBattle) return;
    if (hasMatchesLeft() && !account().userData.IsFullEquipInventory())
        return countDownTo(bound(this, [this] { ReStartRaidGame(); }));
    // Reaching this point with matches left means that the equipment inventory is full, which is
    // how the reason is chosen below.
    const SeriesWords& words = seriesWords(rule());
    // stopSeries shows the arrow through freeResult, so it has to be hidden afterwards. Closing
    // the record brings it back; without a record the arrow simply stays.
    if (stopSeries(hasMatchesLeft() ? words.equipmentFull : words.finished, bound(this, [this] { freeResult(); })))
        showRaidArrow(false);
}

// Two stages lead to the next match: a half-second delay, then the ready popup, whose callbacks
// either play on or end the series.
void Hud::countDownTo(Done nextMatch) {
    // Removes a pending timer first, so that two countdowns cannot both start a match. The new one
    // is kept in the member because LeaveOrAskToStop pauses it there.
    if (autoNextStageWaittingTimer) autoNextStageWaittingTimer->Remove();
    autoNextStageWaittingTimer = delay(this, 0.5f, [this, nextMatch] {
        if (!game().isRepeatBattle) return freeResult();  // stopped meanwhile
        DoShowAutoBattleNoticePopup(false);
        showRaidArrow(false);
        const Done play = bound(this, [this, nextMatch] {
            // Back is blocked before the request goes out, so the player cannot leave the result
            // while the next match is being set up. freeResult allows it again after a refusal.
            if (gameResultPopup) gameResultPopup->SetBackButtonAble(false);
            nextMatch();
        });
        UIRepeatBattlePopup = PopupRepeatBattleReady::CountDown(play, bound(this, [this] {
                                                                    endSeries();
                                                                    freeResult();
                                                                }));
    });
}

// Tells why, with the record. `then` runs once that is closed, or at once without it.
engine::Ref<PopupBase> Hud::stopSeries(std::string_view reasonId, Done then) {
    // Has to be forced: the match is over, so an unforced call would merely wait for a next match
    // that is not coming.
    if (game().IsPowerSaveMode()) PowerSaveModeOff(true);
    // The series is ended and the result freed before the record opens, because without a record
    // the callback runs immediately and must find both done.
    endSeries();
    freeResult();
    const auto record = PopupRepeatBattleInfo::Tell(reasonId, seriesWords(rule()).title);
    if (record)
        record->onClosed = std::move(then);
    else
        then();
    return record;
}

// Undoes the locks set for a coming match on whichever result screens exist. It may be called
// repeatedly, since it just sets the same values.
void Hud::freeResult() {
    if (gameResultPopupInfo) gameResultPopupInfo->isClicked = false;
    if (gameResultPopup) gameResultPopup->SetBackButtonAble(true);
    if (gameClearPopup) {
        gameClearPopup->info->isClicked = false;
        gameClearPopup->SetBackButtonAble(true);
    }
    showRaidArrow(true);
}

void Hud::showRaidArrow(bool shown) {
    if (gameClearPopup) gameClearPopup->ShowRaidArrow(shown);
}

// The lobby is chosen as the window before the scene change that leaves the match.
void Hud::StopRepeatBattleAtMonthChange() {
    const auto record = stopSeries("AutoMatch_Popup_Info_AutoQuit_ChangeMonth", bound(this, [] {
                                       windows().SetLobbyWindow();
                                       ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
                                   }));
    if (gameResultPopup) gameResultPopup->popupBase = record;
}

// With a clear popup the player stays on it and can act again. Otherwise the match is left,
// telling what could not be paid for or, if lackOfPay is empty, that the request was refused.
void Hud::RecoverFromRefusal() {
    if (!gameClearPopup) return leaveSeries(lackOfPay().empty() ? "Story_Repeat_Popup_Refused" : lackOfPay());
    endSeries();
    freeResult();
}

void Hud::leaveSeries(std::string_view reasonId) {
    // The match is captured when the record opens and tested when it closes, so the move out is
    // skipped if there was none.
    stopSeries(reasonId, [match = info.gameMgr] {
        if (match) match->DoMoveOutGame();
    });
}

// What a request of a restart is given: after a yes, the next step.
engine::Action<bool> Hud::ifAccepted(Done next) {
    return bound(this, [this, next](bool isAccepted) { isAccepted ? next() : RecoverFromRefusal(); });
}

// The match is reset first, and the HUD follows after kResetSeconds, giving the teams time to walk
// back.
engine::Action<bool> Hud::playingAgain() {
    return ifAccepted([this] {
        info.gameMgr->ResetGame();
        delay(this, kResetSeconds, [this] { playAgain(); });
    });
}

// Adapts playingAgain to requests that answer with a result code as well; the code is dropped and
// the yes or no decides.
engine::Action<bool, int> Hud::playingTrialAgain() {
    return [play = playingAgain()](bool isAccepted, int) { play(isAccepted); };
}

// Expects the match manager to be reset already. OnClickPowerSaveMode does nothing while the
// finish flag is set, so the power save screen could not return otherwise. Ready comes last, as it
// sets the match going.
void Hud::playAgain() {
    ResetGame();
    if (game().IsPowerSaveMode()) OnClickPowerSaveMode();
    info.gameMgr->GameActionForGameStatus(eGameStatus::Ready);
}

// The restarts share one pattern: an entry request, then a start request sent after a yes, then
// the reset. A no at either step ends in RecoverFromRefusal.
void Hud::ReStartStoryGame() {
    RequestStoryStageBattleIn(teamNumber(), info.gameMgr->info.curStageID,
                              ifAccepted([this] { RequestStoryStageBattleStart(playingAgain()); }));
}

void Hud::ReStartSubStoryGame() {
    RequestSubStoryStageBattleIn(teamNumber(), game().curSubStoryData->Id,
                                 ifAccepted([this] { RequestSubStoryStageBattleStart(playingAgain()); }));
}

void Hud::ReStartTeamChallengeGame() {
    const int stage = game().TeamChallengeData->Id;
    // A series keeps to the ticket choice stored for it, while a single replay looks at the
    // current ticket. The value is fixed before the first request, so a reply cannot change it.
    const bool pays = game().isRepeatBattle ? game().isUsePaidTicket : challengeTicket() == GoodsId::CHALLENGE_TICKET;
    RequestTeamChallengeBattleIn(teamNumber(), stage, ifAccepted([=, this] {
                                     RequestTeamChallengeBattleStart(stage, pays, playingTrialAgain());
                                 }));
}

void Hud::ReStartWeelkyGame() {
    // Read once and captured, so that both requests name the same stage.
    const int stage = game().ChallengeDailyBattleData->Id;
    RequestChallengeDailyBattleIn(
        teamNumber(), stage, ifAccepted([=, this] { RequestChallengeDailyBattleStart(stage, playingTrialAgain()); }));
}

void Hud::ReStartUnderGroundGame() {
    const int floor = game().UnderGroundStadiumData->Id;
    const auto start = ifAccepted([=, this] { RequestUnderGroundBattleStart(floor, playingTrialAgain()); });
    RequestUnderGroundBattleIn(teamNumber(), floor, bound(this, [this, start](bool isAccepted, int result) {
                                   // Caught before the general yes-or-no step, which would treat
                                   // it as an ordinary refusal instead of telling about the month
                                   // change and returning to the lobby.
                                   if (ResponseResult(result) == ResponseResult::UNDERGROUND_STADIUM_NOT_RESET)
                                       return StopRepeatBattleAtMonthChange();
                                   start(isAccepted);
                               }));
}

void Hud::ReStartRaidGame() {
    const auto start = ifAccepted([this] {
        RequestRaidBattleStart(ifAccepted([this] {
            // Unlike playingAgain, a raid goes straight from the reset to the next match without
            // the pause.
            info.gameMgr->ResetGame();
            playAgain();
        }));
    });
    const RaidGameTeamInfo& raid = account().userData.RaidGameTeam;
    RequestRaidBattleIn(raid.TABLE_STAGE()->Id, raid.Rank(), bound(this, [this, start](int result) {
                            const std::string_view closure = raidClosure(ResponseResult(result));
                            // A closure text ends the series with that reason. Outside a series,
                            // or for another code, the result becomes a yes or no: 0 sends the
                            // start request, anything else goes to RecoverFromRefusal.
                            game().isRepeatBattle && !closure.empty() ? leaveSeries(closure) : start(result == 0);
                        }));
}

}  // namespace zorvane
