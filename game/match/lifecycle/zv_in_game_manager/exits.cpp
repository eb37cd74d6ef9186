// The ways out of a match, and the change of teams within a raid.

#include "game/app/state/game_manager.h"
#include "game/app/zorvane_scene.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/vocabulary.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

// Takes the player out of a match, into another scene or into a fresh run of the same mode. The
// plain exits hand their scene change to DoMoveScene_Common. The tower, daily battle and
// underground moves go to ZorvaneScene first and pass reenteringScene as the way on, some of them
// with stayingAtResult as the way back to the HUD. CoLeaveWithNotice serves a stage that could not
// be set up, and ChangeNextRaidTeam swaps teams without leaving the scene.
void ZVInGameBaseManager::DoMoveOutGame() {
    DoMoveScene_Common([] { ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame); });
}

void ZVInGameBaseManager::DoMoveSceneLobby() {
    DoMoveScene_Common([] {
        // The window is chosen before the scene change is asked for, so the choice is already made
        // when the lobby comes up.
        windows().SetLobbyWindow();
        ZorvaneScene::go_Lobby();
    });
}

void ZVInGameBaseManager::DoMoveCompetition() { DoMoveScene_Common(&ZorvaneScene::go_Lobby); }
void ZVInGameBaseManager::DoMoveChallengeScene() { DoMoveScene_Common(&ZorvaneScene::go_ChallengeScene); }

void ZVInGameBaseManager::DoMoveSceneReplay() {
    DoMoveScene_Common([this] { ZorvaneScene::goReplayGame_Story({}, bound(this, [this] { Restart(); })); });
}

void ZVInGameBaseManager::DoMoveSceneRaplaySubStory() {
    DoMoveScene_Common([this] { ZorvaneScene::goReplayGame_SubStory({}, bound(this, [this] { Restart(); })); });
}

// Gives back a callback and changes nothing itself; the in-game scene is loaded again only when
// the receiver calls it.
engine::Action<> ZVInGameBaseManager::reenteringScene() {
    return bound(this,
                 [this] { DoMoveScene_Common([] { ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame); }); });
}

// Captures the HUD rather than this, so the callback does not reach through the manager when it
// runs. Without a HUD it does nothing.
engine::Action<> ZVInGameBaseManager::stayingAtResult() {
    return [hud = baseInfo().uiMgr] {
        if (hud) hud->RecoverFromRefusal();
    };
}

void ZVInGameBaseManager::DoMoveSceneReplayTower() {
    ZorvaneScene::goReplayGame_Tower(stayingAtResult(), reenteringScene());
}
void ZVInGameBaseManager::DoMoveNextTowerStage() {
    ZorvaneScene::goNextGameStage_Tower(stayingAtResult(), reenteringScene());
}
void ZVInGameBaseManager::DoMoveDailyBattleRetry() {
    ZorvaneScene::goRetryGameStage_DailyBattle({}, reenteringScene());
}

void ZVInGameBaseManager::DoMoveUndergroundAutoNext(engine::Action<> resetCallback) {
    ZorvaneScene::goRetryNextStage_UnderGround(
        stayingAtResult(), [resetCallback, reenter = reenteringScene()](int result) {
            // Only this one code leads to resetCallback, which is called unchecked and so must be
            // set. Any other result enters the scene again.
            result == static_cast<int>(ResponseResult::UNDERGROUND_STADIUM_NOT_RESET) ? resetCallback() : reenter();
        });
}

// However the notice is closed.
engine::Routine ZVInGameManager::CoLeaveWithNotice() {
    // A failed set-up never calls its finish callback, so the end of DoActionGameLoad cannot be
    // relied on to close the loading screen.
    endLoading();
    if (const auto camera = ZVInGameCameraController::existing()) camera->DoShowScreenfadeCamera(true);
    if (info.uiMgr) windows().InitInGame(info.uiMgr->uiInfo.UIPopupParentObject);
    // The wait below looks at the popup once a frame. A null reference ends it as well, so the
    // move to the lobby does not hang on a popup that is gone.
    const engine::Ref<PopupBase> notice =
        windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"), GetUIText("Ingame_Msg_StageMissing"));
    while (notice && notice->isActive()) co_await engine::nextFrame();
    DoMoveSceneLobby();
}

// Runs as a chain: a delay, then the camera's exit, then the change itself, and last OnGameReady,
// which is handed inOnFinish. The swap therefore waits for the camera's exit callback.
void ZVInGameManager::ChangeNextRaidTeam(int /*inCurTeamIndex*/, engine::Action<> inOnFinish) {
    const auto change = [this, inOnFinish] {
        const auto camera = ZVInGameCameraController::ins();
        camera->DoFocusTargetWithFov_Default(&info.playingMgr->object());
        // The reserved skill and its gauge are cleared before the swap, so the next team does not
        // start with what the last one had saved up.
        info.playingMgr->info.reserveTeamPassSkill = false;
        if (info.uiMgr) info.uiMgr->ResetTeamPassSkillGauge();
        info.teamMgr->info.playerTeamCtr->ChangeNextRaidTeam();
        if (info.uiMgr) info.uiMgr->UpdateViewTopLeftTeamIndex();
        // The count and the captain's points are refreshed after the swap, when playerTeamCtr has
        // already moved to the next team.
        info.playingMgr->UpdateTeamCharCount(1);
        info.playingMgr->UpdateCaptainSkillPoint();
        camera->OnGameReady(inOnFinish);
    };
    delay(this, 2, [change] { ZVInGameCameraController::ins()->OnGameExit(change); });
}

}  // namespace zorvane
