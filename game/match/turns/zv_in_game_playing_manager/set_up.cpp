/*
 * Builds the state a match's turns run on, returns it to the start for another play, and takes it
 * down at the end. GameInit collects the teams, referee, ball and camera, then connects the
 * blocks, settles auto play and speed, and fills the HUD last, since each of these stages reads
 * what the earlier ones set. ResetGame keeps the teams and connections and wipes only the play
 * state, while Clear removes the objects and nearly all of the stored references. Auto play and
 * speed are remembered on the device separately for each rule.
 */
#include "engine/base/format.h"
#include "engine/device/device.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/taken_clicks.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/effects/effects.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/teams/blocks/stack_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"
#include "game/match/teams/zv_in_game_team_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"
#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

namespace {

// Kept on the device, for each rule its own.
constexpr std::string_view KEY_AUTOPLAY = "INGAME_AUTOPLAY_{0}";
constexpr std::string_view KEY_FASTPLAY = "INGAME_FASTPLAY_{0}";

// A rule numbered 3 gives INGAME_AUTOPLAY_3, so renumbering the rules would attach stored settings
// to other rules.
std::string settingOf(std::string_view key, eInGameRule rule) { return engine::format(key, static_cast<int>(rule)); }

eBattleSpeed speedOf(int stored) {
    // Any stored number other than 0 and 1, negative ones included, is read as X4. Speeds are
    // stored by their enum number, so BASE and X2 must stay 0 and 1 for a saved speed to come back
    // unchanged.
    return stored == 0 ? eBattleSpeed::BASE : stored == 1 ? eBattleSpeed::X2 : eBattleSpeed::X4;
}

engine::Ref<engine::Object> childCalled(engine::Object& parent, const std::string& name) {
    // An existing child is reused, so calling Create again does not add a second canvas or effect
    // root.
    const auto found = parent.find(name);
    return found ? found : parent.addChild(name);
}

}  // namespace

void ZVInGamePlayingManager::started() {
    if (!isUsed) return;
    AddHangEvent("OnGameCreate", [this](const HangEventSendStruct&) { OnGameCreate(); });
    AddHangEvent("OnGamePlayingStart", [this](const HangEventSendStruct&) { OnGamePlayingStart(); });
}

void ZVInGamePlayingManager::OnGamePlayingStart() {
    if (info.uiMgr && GameManager::ins()->IsPowerSaveMode()) info.uiMgr->OnClickPowerSaveMode();
}

void ZVInGamePlayingManager::Create() {
    InitUICanvas();
    InitFx();
}

void ZVInGamePlayingManager::InitUICanvas() {
    const ObjectRef& given = initParams.gamePlayingUICanvasParent;
    info.uiCanvasParent = given ? given : childCalled(object(), "UICanvas");
    info.uiCanvas_HPParent = childCalled(*info.uiCanvasParent, "UICanvas_HPBar");
    info.uiCanvas_HPParent->getOrAdd<engine::Panel>()->setSortingOrder(5);
}

void ZVInGamePlayingManager::InitFx() {
    const ObjectRef& given = initParams.gamePlayingFXPerent;
    info.fxParentObject = given ? given : childCalled(object(), "FX");
    RemoveFxObjectList();
}

void ZVInGamePlayingManager::GameInit() {
    // Nothing has been set up yet when this returns; the lines after it and the helpers they call
    // use the match manager without testing it again.
    if (!info.gameMgr || !info.gameMgr->initParams.teamManager)
        return engine::logError("a match cannot be played without its manager and teams");
    if (!info.gameMgr->debugSwitch.isLocalMode) DoActionEnemyAllKillPlay(GetEnemyAllKillPlay());
    SetGamePlayTime();
    info.passCountMax = tables().GetGameFormulaData()->MaxPassN;

    info.teamMgr = info.gameMgr->initParams.teamManager;
    info.playerTeamCtr = info.teamMgr->info.playerTeamCtr;
    info.enemyTeamCtr = info.teamMgr->info.enemyTeamCtr;
    // Comes after teamMgr is set, because SetRandomData passes the source on to the teams only
    // when there is a team manager.
    SetRandomData(info.randomData);
    InitSelectChar();

    info.refreeCtr = ZVInGameRefereeController::ins();
    engine::show(info.refreeCtr->info.refereeAnimator, !isAthletic());
    info.ballCtr = ZVInGameBallController::DoCreate(initParams.gamePlayingRoot);
    info.camaraCtr = ZVInGameCameraController::ins();
    focusOnCourt();

    // The blocks come before auto play and speed, since chooseAutoAndSpeed passes its result to
    // the board. The HUD follows both, as full auto mode decides whether its target change button
    // is shown.
    setUpBlocks();
    chooseAutoAndSpeed();
    if (info.uiMgr) setUpHud();
    if (const auto skills = ZVInGameSkillManager::existing()) skills->LocalMgr()->InitUISkillDebug();
}

void ZVInGamePlayingManager::SetGamePlayTime() {
    // The global game time is the default; an athletic match takes its own play time, and a raid
    // takes the hard or the normal time by its type.
    const Row<JGlobalDataData> global = tables().GetGlobalData();
    int seconds = global->GameTime;
    if (isAthletic()) {
        seconds = GameManager::ins()->AthleticData->PlayTime;
    } else if (rule() == eInGameRule::INGAME_RAID) {
        const bool isHard = account().userData.RaidGameTeam.RAID_TYPE() == eRaidType::REINFORCE;
        seconds = isHard ? global->HardRaidGameTime : global->NormalRaidGameTime;
    }
    info.gamePlayTime = static_cast<float>(seconds);
}

void ZVInGamePlayingManager::SetRandomData(const RandomPtr& inRandomData) {
    info.randomData = inRandomData;
    if (info.teamMgr) info.teamMgr->SetRandomData(inRandomData);
    if (const auto skills = ZVInGameSkillManager::existing()) skills->SetRandomData(inRandomData);
}

void ZVInGamePlayingManager::InitSelectChar() {
    // Two ways lead to a new target: a provocation reported by a team, which selects with true,
    // and a tap on a character, which selects with false. Taps are ignored in full auto mode and
    // on characters that cannot be targeted, while provocations are not filtered here.
    for (const Team& team : teams())
        team->SetChangeTargetingCharListener(engine::bound(this, [this](const Character& provoking) {
            DoSelectCharacter(provoking, true);
            UpdateEnemyTeamSelectTargeting();
        }));
    for (const Character& character : everybody())
        character->info.onSelectListener = engine::bound(this, [this, character] {
            if (debugSwitch.isFullAutoMode || !isTargetable(character)) return;
            // The target is held by reference and its former value by copy, so the comparison
            // after the selection sees whether it really changed. A tap that leaves the target as
            // it was is not reported as taken.
            const Character& target = info.enemyTeamCtr->info.EnemyTargetingCharCtr;
            const Character before = target;
            DoSelectCharacter(character, false);
            if (target != before) engine::world().part<engine::TakenClicks>().taken(character->object());
        });
}

void ZVInGamePlayingManager::setUpBlocks() {
    if (const auto board = info.playingBlockMgr = initParams.playingBlockManager) {
        board->SetTeamCtr(info.playerTeamCtr);
        // The board reports twice: first that a block was picked, which locks the blocks, and
        // later that the pick is to be acted on, which reads the used blocks and starts the
        // action.
        board->info.onSelectOffenceBlock = engine::bound(this, [this] { DoSelectOffenceAction(); });
        board->info.onActionOffenceBlock = engine::bound(this, [this] { DoActionSelectOffenceAction(); });
        board->Create();
        board->DoSpawnBlocks({});
        if (info.stackBlockManager) board->initParams.UIBlockRootObj->setPosition({0, -300, 0});
    }
    if (const auto enemy = info.enemyAIMgr = initParams.enemyAIManager) {
        enemy->SetTeamCtr(info.enemyTeamCtr);
        enemy->SetSpawnOfnBlockTableData(info.gameMgr->info.stageData->aiBlockSpawnData);
        enemy->DoCreate();
    }
}

// What the player last chose, unless the rule decides; a run of repeated battles has the last word.
void ZVInGamePlayingManager::chooseAutoAndSpeed() {
    // Later steps overwrite earlier ones. With a stored speed of X4, a rule whose full auto is
    // Always turns both auto flags on and sets X2; a repeated battle then replaces X2 with the
    // speed of the series.
    if (!info.gameMgr->debugSwitch.isLocalMode) {
        if (!info.gameMgr->info.isTutorial) LoadSettingPrefs();
        const TurnRules::FullAuto fullAuto = rules().fullAuto;
        // Unless the rule says Never, the stored auto play is overwritten as well: with IsAutoMode
        // false, a stored "on" becomes off.
        if (fullAuto != TurnRules::FullAuto::Never)
            debugSwitch.isAutoPlay = debugSwitch.isFullAutoMode =
                fullAuto == TurnRules::FullAuto::Always || account().competitionData.LeagueData.IsAutoMode;
        if (fullAuto == TurnRules::FullAuto::Always) debugSwitch.battleSpeed = eBattleSpeed::X2;
    }
    if (info.gameMgr->IsRepeatBattle()) {
        debugSwitch.isAutoPlay = true;
        debugSwitch.battleSpeed = speedOf(static_cast<int>(GameManager::ins()->repeatBattleSpeed()));
    }
    // The speed is only remembered up to here; it reaches the match when DoActionToggleGameSpeed
    // passes it on.
    if (!info.playingBlockMgr) return;
    info.playingBlockMgr->SetBlockerOn(debugSwitch.isFullAutoMode);
    info.playingBlockMgr->SetAutoPlay(debugSwitch.isAutoPlay);
}

void ZVInGamePlayingManager::LoadSettingPrefs() {
    const engine::Settings& settings = engine::device().settings;
    debugSwitch.isAutoPlay = settings.getInt(settingOf(KEY_AUTOPLAY, rule())) != 0;
    debugSwitch.battleSpeed = speedOf(settings.getInt(settingOf(KEY_FASTPLAY, rule())));
}

void ZVInGamePlayingManager::storeSetting(std::string_view key, int value) const {
    // In a series they are the series' own.
    if (!info.gameMgr->debugSwitch.isLocalMode && !info.gameMgr->IsRepeatBattle())
        engine::device().settings.setInt(settingOf(key, rule()), value);
}

void ZVInGamePlayingManager::setUpHud() {
    ZVInGameUIManager& hud = *info.uiMgr;
    showClock();
    if (isAthletic()) {
        hud.InitDamageStatus(info.playerTeamCtr);
        hud.DoShowUIToggle_GameSpeed(false);
    } else {
        for (const Team& team : teams()) {
            hud.UpdateViewTeamInfo(team->info.teamTypeNo, team);
            UpdateTeamCharCount(team->info.teamTypeNo);
            hud.UpdateSupporterInfo(team->info.teamTypeNo, team);
        }
    }
    hud.InitCharacterStatus(info.playerTeamCtr, info.enemyTeamCtr);
    hud.AddClickEventUIToggle_AutoPlay(engine::bound(this, [this](bool on) { DoActionToggleAuto(on); }));
    hud.AddClickEventUIToggle_GameSpeed(
        engine::bound(this, [this](eBattleSpeed speed) { DoActionToggleGameSpeed(speed); }));

    hud.AddClickEventUIToggle_Pause({});
    setUpTeamPassGauge();
    hud.SetOnClickTargetChangeButton(engine::bound(this, [this] { DoSelectNextEnemyTarget(); }));
    engine::show(hud.UITargetChangeButton(), !debugSwitch.isFullAutoMode);
    engine::Signal<>& turned = WindowManager::ins()->onOrientationChanged;
    // The connection is keyed by the HUD, so dropping the old one first keeps a second setup from
    // adjusting the safe area twice per turn of the screen. The handler holds the HUD itself and
    // does not need this manager.
    turned.disconnect(&hud);
    turned.connect(&hud, [hud = info.uiMgr] { hud->ChangeSafeArea(); });
    hud.ChangeSafeArea();
}

void ZVInGamePlayingManager::setUpTeamPassGauge() {
    const auto gauge = info.uiMgr->UITeamPassSkillGaugeSkillObject();
    const int group = info.playerTeamCtr->info.teamPassSkillGroupId;
    // A team without a team pass, or a HUD without the gauge, is a normal case and passes
    // silently. A group with no maximum in the table is logged, and its button gets no click
    // listener.
    if (!gauge || group <= 0) return;
    const std::optional<int> full = teamPassGaugeMax(*tables().GetGlobalData(), group);
    if (!full) return engine::logError(engine::format("the team pass of group {0} has no gauge", group));
    info.uiMgr->SetGaugeSkillButton_GaugeMax(eGaugeSkillButtonType::TeamPassSkill, *full);
    gauge->info.onClickListener = engine::bound(this, [this] { DoActionSelectOffenceActionTeamPassSkill(); });
}

void ZVInGamePlayingManager::DoActionToggleGameSpeed(eBattleSpeed battleSpeed) {
    // It is also applied anew, after the jump ball and each skill.
    if (std::exchange(debugSwitch.battleSpeed, battleSpeed) != battleSpeed)
        storeSetting(KEY_FASTPLAY, static_cast<int>(battleSpeed));
    info.gameMgr->SetGameSpeed(ZVInGameManager::ManagerInfo::timeScaleOf(battleSpeed), false);
}

void ZVInGamePlayingManager::DoActionToggleAuto(bool inBool) {
    debugSwitch.isAutoPlay = inBool;
    if (info.playingBlockMgr) info.playingBlockMgr->SetAutoPlay(inBool);
    // Needs the new flag already in place, because it returns at once while auto play is off. When
    // auto play is switched on during an open choice, it makes the choice without waiting for the
    // period.
    ApplyAutoGamePlay();
    if (!inBool) {
        m_autoChoice.stop();
        // A reservation can be turned on only in auto play, so it is dropped together with it.
        info.reserveTeamPassSkill = false;
        if (info.uiMgr) info.uiMgr->UpdateGaugeSkillButton(eGaugeSkillButtonType::TeamPassSkill);
    }
    storeSetting(KEY_AUTOPLAY, inBool);
}

void ZVInGamePlayingManager::ResetGame() {
    // Pending delayed steps belong to the play that is ending and go first, so that none of them
    // acts on the state rebuilt below.
    dropSteps();
    RemoveFxObjectList();
    info.ResetGame();
    // Filled again after info.ResetGame, together with the play time, so the wipe cannot undo
    // them.
    info.passCountMax = tables().GetGameFormulaData()->MaxPassN;
    SetGamePlayTime();
    debugSwitch.isForceAllKillEnemyTeam = debugSwitch.isForceAllKillPlayerTeam = false;
    chooseAutoAndSpeed();

    if (info.playingBlockMgr) {
        info.playingBlockMgr->ResetGame();
        info.playingBlockMgr->spawnNewBlocks = true;
    }
    forgetTimingResult();
    if (const Character captain = info.playerTeamCtr->info.captainCharCtr)
        captain->SetCharUpdateStat(eCharacterStat::LeaderPoint, 0, 0);
    UpdateCaptainSkillPoint();
    for (const Team& team : teams()) {
        UpdateTeamCharCount(team->info.teamTypeNo);
        team->info.EnemyTargetingCharCtr = {};
    }
    engine::hide(fxEnemyTargeting);
    engine::hide(fxPlayerTeamTargeting);
    // A match that was given up has stopped in the middle of a turn.
    CameraDarkness_Off();
    // The holder is emptied before the ball itself is reset, so no character is still recorded as
    // having it.
    SetHasBallCharacter({}, false);
    info.ballCtr->Reset();
}

void ZVInGamePlayingManager::Clear() {
    dropSteps();
    if (const auto loop = ZVInGameEventManager::existing()) loop->Remove();
    if (info.playingBlockMgr) info.playingBlockMgr->Clear();
    if (info.stackBlockManager) info.stackBlockManager->Clear();
    // The list is emptied before the balls are removed, and the main ball joins them so that one
    // loop handles them all. Empty references are skipped.
    auto balls = std::exchange(m_macroBalls, {});
    balls.push_back(info.ballCtr);
    for (const auto& ball : balls)
        if (ball) ball->RemoveSelf();
    for (const Character& ghost : info.ghostCharacterList)
        if (ghost) ghost->RemoveSelf();
    // Each mark is cleared in the same step that hands it over for removal, so no member keeps
    // pointing to a removed effect.
    for (ObjectRef* mark : {&fxHasBall, &fxEnemyTargeting, &fxPlayerTeamTargeting}) removeFx(std::exchange(*mark, {}));
    RemoveFxObjectList();
    _camEffectExceptList.clear();
    info.Clear();
}

void ZVInGamePlayingManager::ManagerInfo::ResetGame() {
    gamePlayingTimer->Remove();
    // Assigns only the PlayInfo base, so fields declared in ManagerInfo itself keep their values.
    // A new field that must start afresh with every play belongs in PlayInfo.
    static_cast<PlayInfo&>(*this) = {};
}

void ZVInGamePlayingManager::ManagerInfo::Clear() {
    // Everything goes back to its default except the three fields copied back below. A field that
    // must outlive the match has to be added to them.
    const ManagerInfo former = std::exchange(*this, {});
    powerSaveMode = former.powerSaveMode;
    uiCameraCtr = former.uiCameraCtr;
    stackBlockManager = former.stackBlockManager;
}

}  // namespace zorvane
