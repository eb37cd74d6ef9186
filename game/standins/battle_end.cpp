// The server hears nothing of a battle's end or of the next one yet, and there are no result screens.

#include "game/app/zorvane_scene.h"
#include "game/match/hud/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_manager.h"
#include "game/match/teams/zv_in_game_team_controller.h"
#include "game/match/turns/zv_in_game_playing_manager.h"
#include "game/net/protocol/enums.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane {

using engine::Action;

// Closes the battle within this one call. The result has to be set before inOnFinish, which may
// read it.
void ZVInGameManager::DoActionGameResult(Action<> inOnFinish) {
    info.isGamePauseAble = false;
    SetGameSpeedable(false);
    if (info.uiMgr) info.uiMgr->DoActionUIGameFinish();
    // Without a playing manager there is no winner either, which counts as a draw below.
    const auto winner = info.playingMgr ? info.playingMgr->info.winTeamCtr : nullptr;
    // The order decides: a player who gives up loses, even if team 1 is named as winner. Otherwise
    // no winner is a draw, team 1 is a win and any other team a loss.
    info.resultType = info.isGiveUp                  ? BattleResult::LOSE
                      : !winner                      ? BattleResult::DRAW
                      : winner->info.teamTypeNo == 1 ? BattleResult::WIN
                                                     : BattleResult::LOSE;
    inOnFinish();
}

// The same 0 for every condition.
int ZVInGameManager::GetStageClearCondition(BattleResultConditionId) const { return 0; }

// The notice becomes a toast, which takes over inOnFinish. The result is null, so a caller has no
// popup to hold on to.
engine::Ref<zvPopupBase> ZVInGameUIManager::DoShowPopupNotice(std::string inText, Action<> inOnFinish) {
    windows().ShowToastPopup(inText, std::move(inOnFinish));
    return nullptr;
}

// In these replays and next stages the first action is not called. The second runs before the
// function returns, so the caller's state must be ready by then.
void ZorvaneScene::goReplayGame_Story(Action<>, Action<> onSuccess) { onSuccess(); }
void ZorvaneScene::goReplayGame_SubStory(Action<>, Action<> onSuccess) { onSuccess(); }
void ZorvaneScene::goReplayGame_Tower(Action<>, Action<> onSuccess) { onSuccess(); }
void ZorvaneScene::goNextGameStage_Tower(Action<>, Action<> onSuccess) { onSuccess(); }
void ZorvaneScene::goRetryGameStage_DailyBattle(Action<>, Action<> onSuccess) { onSuccess(); }
void ZorvaneScene::goRetryNextStage_UnderGround(Action<>, Action<int> onSuccess) { onSuccess(0); }

}  // namespace zorvane
