/*
 * Steps a match through its states by callbacks: GameActionForGameStatus records the state, runs
 * its step and hands that step an action which enters the next, so the chain rests until the step
 * calls back. The steps pass the work on to the managers held in `info` and then to the base
 * class. Giving up leaves the chain, but shares m_hasResult with the normal end, so that one
 * battle gets one result. ResetGame prepares the same match for another run, while Clear empties
 * `info` altogether.
 */
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"

#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_scene.h"
#include "game/content/ab_downloader.h"
#include "game/content/sound_manager.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/effects/zv_in_game_fx_manager.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/match_rules.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_map_manager.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/zv_back_button_manager.h"

namespace zorvane {

using engine::Action;
using engine::Ref;

COMPONENT(ZVInGameManager)

namespace {

// A raid gets the team index as well as the boss panel; rules not named here leave the HUD as it
// is.
void showBossPanel(ZVInGameUIManager& hud, eInGameRule rule) {
    if (rule == eInGameRule::INGAME_RAID) hud.UpdateViewTopLeftTeamIndex();
    if (rule == eInGameRule::INGAME_RAID || rule == eInGameRule::INGAME_TEAM_CHALLENGE) {
        hud.SetBossInfo();
        hud.SetBossAIMarkTurn();
        hud.UpdateBossInfo();
    } else if (rule == eInGameRule::INGAME_ATHLETIC) {
        hud.SetAthleticBossInfo();
        hud.UpdateAthleticBossInfo();
    }
}

void resetOnlookers() {
    if (const auto camera = ZVInGameCameraController::existing()) camera->Clear();
    if (const auto referee = ZVInGameRefereeController::existing()) referee->Clear();
}

}  // namespace

eInGameRule currentMatchRule() {
    const Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    // After Clear the manager may still be there, but its emptied `info` answers NONE too.
    return match ? match->info.curGameRuleType : eInGameRule::NONE;
}

const MatchRule& ZVInGameManager::rule() const { return matchRule(info.curGameRuleType); }

void ZVInGameManager::started() {
    if (!isUse || !isAutoPlay) return;
    const Ref<ZorvaneDataStorage> storage = ZorvaneDataStorage::Instance();
    // The match needs the local tables. If they are loaded, it starts after a 0.01 second delay;
    // otherwise the end of the loading starts it.
    if (storage->isDataLoadComplate)
        delay(this, 0.01f, [this] { DoActionStart(); });
    else
        run(storage->LoadLocalDatabase_New(bound(this, [this] { DoActionStart(); })));
}

void ZVInGameManager::DoActionStart() {
    engine::assets().releaseUnused();
    // Leaving the scene by whatever route clears the match through this hook; DoGameDestroy takes
    // it off again.
    ZorvaneScene::SetOnSceneChangeStart(bound(this, [this] { Clear(); }));
    info.curGameStatus = eGameStatus::GameSceneStart;
    SendHangEvent("OnGameSceneStart");
    GameActionForGameStatus(eGameStatus::InitParam);
}

// Only builds the action. The state changes when the step calls it, not when it is passed along.
Action<> ZVInGameManager::entering(eGameStatus status) {
    return bound(this, [this, status] { GameActionForGameStatus(status); });
}

void ZVInGameManager::GameActionForGameStatus(eGameStatus inGameStatus) {
    using enum eGameStatus;
    // Handled before the status is written: a late request to give up is turned down in
    // DoActionGameGiveUp and must not overwrite the status of a battle that already has its
    // result.
    if (inGameStatus == GiveUp) return DoActionGameGiveUp({});
    // The exchange sets the flag and returns its old value, so the first Result passes and a
    // second one is dropped, as is one that arrives after giving up.
    if (inGameStatus == Result && std::exchange(m_hasResult, true)) return;
    info.curGameStatus = inGameStatus;
    switch (inGameStatus) {
        case InitParam:
            return DoActionGameInitParams(entering(Create));
        case Create:
            return DoActionGameCreate(entering(Load));
        case Load:
            return void(run(DoActionGameLoad(entering(Init))));
        case Init:
            return DoActionGameInit(entering(Ready));
        case Ready:
            return DoActionGameReady(entering(PlayingStart));
        case PlayingStart:
            // Result is entered when play has ended, not when this step returns.
            return DoActionGamePlayingStart(entering(Result));
        case Result:
            return DoActionGameResult(entering(Finish));
        case Finish:
            return DoActionGameFinish({});
        default:
            return;
    }
}

void ZVInGameManager::DoActionGameCreate(Action<> inOnFinish) {
    if (info.uiMgr) info.uiMgr->OnGameOpen();
    if (info.teamMgr) {
        // The teams built by InitTeamUserCharData have to be handed over before Create.
        info.teamMgr->SetTeamInitParamsList({info.team1BaseParams, info.team2BaseParams});
        info.teamMgr->Create();
    }
    ZVInGameBaseManager::DoActionGameCreate(inOnFinish);
}

void ZVInGameManager::DoActionGameInit(Action<> inOnFinish) {
    if (info.teamMgr) info.teamMgr->GameInit();
    if (info.playingMgr) info.playingMgr->GameInit();
    if (info.uiMgr) {
        showBossPanel(*info.uiMgr, info.curGameRuleType);
        info.uiMgr->SetGaugeSkillData(eGaugeSkillButtonType::TeamPassSkill);
    }
    ZVInGameBaseManager::DoActionGameInit(inOnFinish);
}

void ZVInGameManager::DoActionGameReady(Action<> inOnFinish) {
    // Ready is entered again for a replay, and ResetGame keeps the handle. Without this test each
    // replay would add another back button event, and one press could toggle the pause twice.
    if (!m_backKey)
        m_backKey = ZVBackButtonEventStruct::AddBackButtonEvent(
            this, [this] { DoActionGamePause(!info.isGamePause); }, ZVBackButtonEventStruct::actionType::Loop);
    if (info.playingMgr) info.playingMgr->DoActionGamePlaying(eGamePlayingStatus::Ready);
    if (const auto camera = ZVInGameCameraController::existing()) {
        camera->SetTransitionsFxTexure(info.curGameRuleType);
        delay(camera, 0.1f, [camera] { camera->OnGameReady(); });
    }
    ZVInGameBaseManager::DoActionGameReady([this, inOnFinish] { showIntro(inOnFinish); });
}

void ZVInGameManager::showIntro(Action<> inOnFinish) {
    // This way out skips introduceStage too, so it starts no stage music.
    if (!info.uiMgr || debugSwitch.isSkipGameIntroduce) return inOnFinish();

    // Built from the inside out. The order on screen is the intro, the story dialog if the rule
    // has one, then introduceStage, which ends in `inOnFinish`.
    const Action<> introduce = bound(this, [this, inOnFinish] { introduceStage(inOnFinish); });
    info.uiMgr->DoShowIntro(info.curGameRuleType, bound(this, [this, introduce] {
                                if (!rule().hasDialog) return introduce();
                                info.uiMgr->DoShowStoryDialog(StoryIngameType::Start, info.curGameRuleType, introduce);
                            }));
}

CharacterRef ZVInGameManager::stageBoss() const {
    const MatchRule& row = rule();
    const bool showsBoss = row.boss == MatchRule::Boss::Always ||
                           (row.boss == MatchRule::Boss::OnBossStage && info.stageData->isBossStage);
    // Also empty while there is no enemy team; callers treat that the same as a rule that shows no
    // boss.
    if (!showsBoss || !info.teamMgr || !info.teamMgr->info.enemyTeamCtr) return {};
    return ZVInGameUtil::GetValueInArray(info.teamMgr->info.enemyTeamCtr->GetBossCharCtrList(), 0);
}

void ZVInGameManager::playStageMusic() const {
    const int own = info.stageData->bgm;
    // The stage's own music wins. With bgm 12, 12 is played; with bgm 0 it is the rule's bossMusic
    // if stageBoss finds one, and its plain music if not.
    ZorvaneScene::DoActionSceneBGM_Battle(own > 0 ? own : stageBoss() ? rule().bossMusic : rule().music);
}

// The stage's music and, where it has one, its boss.
void ZVInGameManager::introduceStage(Action<> inOnFinish) {
    playStageMusic();
    const CharacterRef boss = stageBoss();
    // The music has started by now, so power saving under a rule with dialog drops only the boss's
    // entrance. `inOnFinish` must still run, or the match would stay in Ready.
    if (!boss || (rule().hasDialog && GameManager::ins()->IsPowerSaveMode())) return inOnFinish();
    info.uiMgr->DoShowFxIntroduceBoss(boss, inOnFinish);
}

void ZVInGameManager::DoActionGamePlayingStart(Action<> inOnFinish) {
    if (info.uiMgr) info.uiMgr->isGameSpeedAble = true;
    if (info.playingMgr) {
        // Set before play starts, so that the listener is in place however soon play ends.
        info.playingMgr->info.onFinishListener = std::move(inOnFinish);
        info.playingMgr->DoActionGamePlaying(eGamePlayingStatus::Start);
    }
    // The base gets an empty action because `inOnFinish` now belongs to the end of play; calling
    // it here would enter Result at once.
    ZVInGameBaseManager::DoActionGamePlayingStart({});
}

void ZVInGameManager::DoActionGameGiveUp(Action<> inOnFinish) {
    if (std::exchange(m_hasResult, true)) return;
    info.curGameStatus = eGameStatus::GiveUp;
    ZVInGameBaseManager::DoActionGameGiveUp({});
    // The pause is lifted first, then play is halted and the pending waits are dropped, so that
    // nothing left over from play runs on into the result.
    DoActionGamePause(false);
    if (info.playingMgr) info.playingMgr->Halt();
    dropAllWaits();
    // Called directly, since GameActionForGameStatus would refuse Result now that m_hasResult is
    // set.
    DoActionGameResult(std::move(inOnFinish));
}

void ZVInGameManager::DoActionGameFinish(Action<> inOnFinish) {
    // The result stays up for 3 seconds. Destroying comes before the move because it removes the
    // scene hook, which would otherwise call Clear on the way to the lobby.
    delay(this, 3, [this] {
        DoGameDestroy();
        DoMoveSceneLobby();
    });
    ZVInGameBaseManager::DoActionGameFinish(inOnFinish);
}

void ZVInGameManager::DoActionUpdateLoagingView() {
    const Rows<JLoadingData> tips = tables().GetLoadingDataList();
    if (!info.uiMgr || tips.empty()) return;
    info.uiMgr->SetViewLoadingBG(tips[engine::globalRandom().whole(0, static_cast<int>(tips.size()))]->FileName);
}

void ZVInGameManager::ResetGame() {
    engine::assets().releaseUnused();
    if (info.teamMgr) info.teamMgr->ResetGame();
    if (info.playingMgr) info.playingMgr->ResetGame();
    if (const auto skills = ZVInGameSkillManager::existing()) skills->ResetGame();
    resetOnlookers();
    info.resultType = {};
    // m_hasResult has to drop here, or the replay's Result would be ignored and the match would
    // never finish.
    info.isGameDestroy = info.isGamePause = info.isGamePauseAble = info.isGiveUp = m_hasResult = false;
}

void ZVInGameManager::Restart() {
    ZVInGameBaseManager::Restart();
    if (const auto camera = ZVInGameCameraController::existing()) camera->DoShowScreenfadeCamera(false);
}

void ZVInGameManager::GameStop(Action<> inOnFinish) {
    const Action<> stop = bound(this, [this, inOnFinish] { ZVInGameBaseManager::GameStop(inOnFinish); });
    const auto camera = ZVInGameCameraController::existing();
    if (!camera) return stop();
    // The fade runs in match time, which a pause holds still.
    if (info.isGamePause) DoActionGamePause(false);
    // Cleared only after the pause above is lifted. A new pause during the fade would hold up
    // `stop`.
    info.isGamePauseAble = false;
    camera->OnGameLeave(stop);
}

void ZVInGameManager::Clear() {
    // Routines stop first, so that none goes on working with managers that are being cleared.
    stopRoutines();
    if (info.teamMgr) info.teamMgr->Clear();
    if (info.playingMgr) info.playingMgr->Clear();
    if (info.uiMgr) info.uiMgr->Clear();
    if (info.mapMgr) info.mapMgr->Clear();
    resetOnlookers();
    ZVInGameBaseManager::Clear();
    if (const auto effects = ZVInGameFxManager::existing()) effects->RemoveFxObjectList();
    // Has to come before `info` is replaced, which forgets that the match was paused and would
    // leave the sound effects held.
    if (info.isGamePause) SoundManager::ins()->PauseSFX(false);
    // Drops the manager references, so their Clear calls must come earlier. The fresh value brings
    // its own empty stageData, which keeps that pointer usable.
    info = {};
    m_backKey = nullptr;
    m_hasResult = false;
    engine::assets().releaseUnused();
}

void ZVInGameManager::DoGameDestroy() {
    // Repeated calls do nothing while the flag stands; ResetGame and Clear lower it.
    if (info.isGameDestroy) return;
    ZVInGameBaseManager::DoGameDestroy();
    ZorvaneScene::SetOnSceneChangeStart({});
    // At the program's end these may have gone first.
    if (const auto cache = zvResourceManager::existing()) cache->ClearCacheAll(eResourceUseType::None);
    const auto application = ZorvaneApplication::existing();
    if (const auto bundles = ABDownloader::existing(); bundles && application && application->EnableBundle)
        bundles->UnloadAllAssetBundle();
}

// A player who comes back to the game finds it paused.
void ZVInGameManager::pauseChanged(bool paused) {
    // Acts on the return, when `paused` is false, and only while play is running outside a
    // tutorial.
    if (paused || info.isTutorial || !info.playingMgr || !info.playingMgr->IsGamePlaying()) return;
    if (info.uiMgr && GameManager::ins()->IsPowerSaveMode()) info.uiMgr->PowerSaveModeOff(false);
    DoActionGamePause(true);
}

}  // namespace zorvane
