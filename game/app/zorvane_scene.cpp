/*
 * Changes scenes behind a loading screen and chooses the music that goes with them. ChangeScene
 * records the new scene and its type, then lets the one object that outlives the scenes run a
 * routine, either with the ordinary panel or with the away game's view. Both routines load through
 * CoLoadScene, which leaves its result in `async`, and finish in enterScene, which reads it. The
 * scene status has to be set before the load, since it decides who takes the loading screen away.
 * PreLoadingData fills the resource cache and moves the same bar.
 */
#include "game/app/zorvane_scene.h"

#include "engine/assets/assets.h"
#include "engine/base/format.h"
#include "engine/layouts/scene.h"
#include "engine/motion/animator.h"
#include "engine/widgets/label.h"
#include "engine/widgets/slider.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/main_character.h"
#include "game/account/models/team_character_info_data.h"
#include "game/account/models/user_character_info.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_public_loading_window.h"
#include "game/content/ab_downloader.h"
#include "game/content/sound_manager.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/tables/character_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/base_main_window.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

using engine::format;
using engine::Ref;
using engine::Routine;

COMPONENT(ZorvaneScene)

namespace {

// Ids in the music table. The lobby's is only the fallback for a main character without a theme.
constexpr int kLoginBgm = 2;
constexpr int kLobbyBgm = 3;
constexpr int kDrawBgm = 11;
constexpr int kMostTries = 3;  // of a scene's bundle

constexpr std::pair<std::string_view, eSceneType> SceneTypeTable[] = {
    {ZorvaneScene::SceneName_Login, eSceneType::Login},
    {ZorvaneScene::SceneName_OutGame, eSceneType::OutGame},
    {ZorvaneScene::SceneName_InGame, eSceneType::InGame}};

// A scene outside the table can still be loaded; it just has the type None.
eSceneType typeOf(std::string_view scene) {
    for (const auto& [name, type] : SceneTypeTable)
        if (name == scene) return type;
    return eSceneType::None;
}

// The former scene's memory is free before the new one's windows are built.
void OnSceneLoaded() { engine::assets().releaseUnused(); }

// Reads the status that ChangeScene sets before it starts the load, so it speaks of the scene that
// is coming.
bool entersMatch() { return GameManager::ins()->SceneStatus == eScene_Status::InGame; }

// Without a row the music that is playing goes on.
void DoActionSceneBGM(const Row<JBgmData>& music) {
    if (music) SoundManager::ins()->PlayBGM(music->Id, 1, 0, false);
}

bool drawIsOpen() {
    const Ref<WindowManager> manager = WindowManager::existing();
    const Ref<BaseMainWindow> window = manager ? manager->CurrentMainWindow() : nullptr;
    return window && window->mWindowName() == EWINDOW_NAME::GachaWindow;
}

// The characters that the player brings into this match, in their order; 0 for an empty place.
std::vector<int> charactersInMatch() {
    const zvUserData& user = account().userData;
    const Ref<ZVInGameManager> match = GameManager::ins()->inGameManager();
    // With no match there is no rule either, and the player's current team is used below.
    const eInGameRule rule = match ? match->info.curGameRuleType : eInGameRule::NONE;
    std::vector<int> ids;
    // Relay and raid teams leave their empty places out, while the ordinary team below gives one
    // entry for each of its five places. A missing team gives an empty list.
    if (rule == eInGameRule::INGAME_RELAYGAME) {
        if (!user.RelayGameTeam) return ids;
        for (const auto& line : user.RelayGameTeam->TeamMemberData)
            for (const auto& member : line)
                if (member && member->m_charInfo) ids.push_back(member->m_charInfo->CharacterId);
    } else if (rule == eInGameRule::INGAME_RAID) {
        for (const auto& team : user.RaidGameTeam.TeamMemberData())
            for (const auto& member : team)
                if (member) ids.push_back(member->CharacterId);
    } else if (const auto team = user.GetUserTeamInfo(user.currentTeamIndex)) {
        for (int place = 0; place < 5; ++place) ids.push_back(team->GetCharacterId(place));
    }
    return ids;
}

}  // namespace

Ref<ZorvaneScene> ZorvaneScene::Instance() {
    // Looks in the world when created has not run yet. The result can still be null, and
    // ChangeScene checks for that.
    if (!s_instance) s_instance = engine::world().first<ZorvaneScene>();
    return s_instance;
}

void ZorvaneScene::created() {
    // The first object stays through all scenes, so a scene that brings another copy would double
    // it. The copy leaves before it can take over s_instance or connect to sceneLoaded a second
    // time.
    if (s_instance && s_instance.get() != this) return object().destroy();
    s_instance = this;
    zviOS.SetInfo();
    object().keepOverScenes();
    engine::world().sceneLoaded.connect(this, &OnSceneLoaded);
}

void ZorvaneScene::ChangeScene(std::string_view sceneName) {
    if (sceneName.empty()) return;
    // A copy, because the caller may pass a view of currentScene, which is overwritten below.
    const std::string name(sceneName);
    // Taken out of the member before it is called, so it serves one change only and may register a
    // new one for the next.
    engine::guarded(nullptr, std::exchange(onSceneChangeStart, {}));
    // Has to come before the load, since entersMatch relies on it.
    GameManager::ins()->SetSceneStatus(name == SceneName_InGame ? eScene_Status::InGame : eScene_Status::OutGame);
    zvResourceManager::ins()->DestroyOrCacheAll();
    lastScene = std::exchange(currentScene, name);
    lsstSceneType = std::exchange(curSceneType, typeOf(name));
    // Reads currentScene, so it must follow the lines above. A match gets its music through
    // DoActionSceneBGM_Battle.
    if (curSceneType != eSceneType::InGame) DoActionSceneBGM_Auto();
    // The new scene starts at normal speed, whatever the former one had set.
    engine::world().setTimeScale(1);
    if (const Ref<ZorvaneScene> changer = Instance())
        changer->ShowLoadingPanel();
    else
        engine::logError(format("{0}: nobody can change the scene before the log-in", name));
}

void ZorvaneScene::go_ChallengeScene() { GameManager::ins()->currentInGameRule = eInGameRule::NONE; }

void ZorvaneScene::go_Lobby() {
    // Clears the rule first. With the away game's rule still set, ShowLoadingPanel would show the
    // away view on the way back to the lobby.
    go_ChallengeScene();
    ChangeScene(SceneName_OutGame);
}

// A change that is still under way gives way to this one.
void ZorvaneScene::ShowLoadingPanel() {
    // A stopped routine never reaches enterScene, so whatever loading screen it had opened is put
    // away here.
    stopRoutines();
    engine::hide(Panel_Loading);
    AwayGameLoadingEnd();
    SoundManager::ins()->StopSFX();
    SoundManager::ins()->StopSFXLoop();
    const bool away = GameManager::ins()->currentInGameRule == eInGameRule::INGAME_AWAYGAME;
    run(away ? AsyncChangeScene_AwayGame() : AsyncChangeScene());
}

Routine ZorvaneScene::AsyncChangeScene() {
    engine::show(Panel_Loading);
    co_await CoLoadScene(true);
    enterScene();
}

Routine ZorvaneScene::AsyncChangeScene_AwayGame() {
    static constexpr std::string_view kZones[] = {"", "Euro", "Asia", "America", "SouthAmerica"};
    engine::show(m_TfParent);
    m_ObjAwayGameLoading = zvResourceManager::ins()->Instantiate("awaywindow_Loading", m_TfParent);
    const auto ticket = account().userData.curAwayGameTicketData;
    // Without a ticket the zone is 0, which triggers no animation. Zone 3 triggers "America".
    const int zone = ticket ? ticket->m_refTableData->Zone : 0;
    if (const Ref<engine::Object> view = m_ObjAwayGameLoading ? m_ObjAwayGameLoading->find("mainwindow") : nullptr)
        if (const auto animator = view->get<engine::Animator>(); animator && zone >= 1 && zone <= 4)
            animator->trigger(std::string(kZones[zone]));
    // Gives the view three seconds before the load even begins, however fast that load is.
    co_await engine::seconds(3);
    // No progress is shown, because the away view takes the place of the panel with the bar.
    co_await CoLoadScene(false);
    enterScene();
}

// Leaves `async` empty when the scene cannot be had.
Routine ZorvaneScene::CoLoadScene(bool showsProgress) {
    async = nullptr;
    // With bundles the scene's own bundle has to be open before the scene can be taken from it;
    // otherwise the scene is loaded by its name.
    if (ZorvaneApplication::Instance()->EnableBundle) {
        const Ref<ABDownloader> loader = ABDownloader::Instance();
        co_await ABDownloader::OpenBundle(loader->FindAssetBundleName(currentScene), false, kMostTries);
        async = loadSceneFrom(loader->GetLoadedAsset(currentScene));
    } else {
        async = engine::loadScene(currentScene);
    }
    // For scenes other than the match, progress from 0.9 up is shown as full: 0.45 gives 45% and
    // 0.92 gives 100%.
    while (async && !async->done) {
        // The match fills the bar by itself, later.
        if (showsProgress) UpdateLoadingPercent(entersMatch() ? 0 : async->progress >= 0.9f ? 1 : async->progress);
        co_await engine::nextFrame();
    }
}

// The match hides the loading screen itself, and hands the window manager its popup parent.
void ZorvaneScene::enterScene() {
    // A match that could not be loaded does not return here. It goes on to the message below like
    // any other scene.
    if (async && entersMatch()) return;
    engine::hide(Panel_Loading);
    AwayGameLoadingEnd();
    // The windows are set up only after the loading screen is gone and only when there is a scene
    // to hold them.
    if (async) return windows().InitOutGame();
    engine::logError(format("the scene {0} cannot be loaded", currentScene));
    // The player is not left on an empty screen: confirming the message leads back to the logo
    // scene.
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"), GetUIText("Scene_Msg_LoadFailed"),
                                      [] { testPhotonServer::GoLogoScene(false); });
}

// Takes a share from 0 to 1 and writes it as whole percent, so 0.5 becomes "50%". PreLoadingData
// uses it too.
void ZorvaneScene::UpdateLoadingPercent(float fraction) {
    engine::show(laLoadingPer);
    setText(laLoadingPer, format("{0:N0}%", fraction * 100));
    engine::show(slLoadingPer);
    setValue(slLoadingPer, fraction);
}

// Also called when no away view was ever made, so it checks before it destroys one.
void ZorvaneScene::AwayGameLoadingEnd() {
    engine::hide(m_TfParent);
    if (m_ObjAwayGameLoading) m_ObjAwayGameLoading->destroy();
}

// The log-in has a fixed piece. In the lobby an open draw window comes first, then the main
// character's theme, then the lobby's own piece. Scenes of other names leave the music as it is.
void ZorvaneScene::DoActionSceneBGM_Auto() {
    if (currentScene == SceneName_Login) return DoActionSceneBGM(tables().GetBgmData(kLoginBgm));
    if (currentScene != SceneName_OutGame) return;
    if (drawIsOpen()) return DoActionSceneBGM(tables().GetBgmData(kDrawBgm));
    const UserCharacterPtr main = mainCharacter();
    // A character's theme stands in the music table under the character's own id, so the id serves
    // for both lookups.
    const int theme = main ? main->CharacterId : 0;
    DoActionSceneBGM(tables().GetBgmData(tables().GetBgmData(theme) ? theme : kLobbyBgm));
}

// Starts from the given piece and lets the characters replace it. The loop does not stop at a
// find, so the last character with a theme wins: for 5, 0, 9 with themes for 5 and 9, it is 9.
// When none has a theme, the given piece is played.
void ZorvaneScene::DoActionSceneBGM_Battle(int inBgmId) {
    int theme = inBgmId;
    for (const int id : charactersInMatch())
        if (id > 0 && tables().GetBgmData(id)) theme = id;
    DoActionSceneBGM(tables().GetBgmData(theme));
}

namespace {

// Only the names of the windows; PreLoadingData puts the folder in front.
constexpr std::string_view _preLoadWindowList[] = {"storywindow", "challengewindow", "competitionwindow"};
constexpr std::string_view _preLoadingInGameFX[] = {"InGame/FX/StatFx/StatFX_PowerUp",
                                                    "InGame/FX/StatFx/StatFX_Heal",
                                                    "InGame/FX/StatFx/StatFX_AimUp",
                                                    "InGame/FX/StatFx/StatFX_AimUp_head",
                                                    "InGame/FX/StatFx/StatFX_Def_Piercing",
                                                    "InGame/FX/StatFx/StatFX_DefenceDown",
                                                    "InGame/FX/StatFx/StatFX_DefenceDown_head",
                                                    "InGame/FX/StatFx/StatFX_CriticalChanceUp",
                                                    "InGame/FX/StatFx/StatFX_CriticalChanceUp_head",
                                                    "InGame/FX/StatFx/StatFX_Special_Stun",
                                                    "InGame/FX/StatFx/StatFX_Special_Stun_head",
                                                    "InGame/FX/StatFx/StatFX_DefenceUp",
                                                    "InGame/FX/StatFx/StatFX_DefenceUp_head",
                                                    "InGame/FX/StatFx/StatFX_PassUp_All_head",
                                                    "InGame/FX/StatFx/StatFX_DefenceDown_All_M",
                                                    "InGame/FX/StatFx/StatFX_StealUp",
                                                    "InGame/FX/StatFx/StatFX_StealUp_head",
                                                    "InGame/FX/StatFx/StatFX_DamageUp_Attacker",
                                                    "InGame/FX/StatFx/StatFX_DamageUp_Attacker_head",
                                                    "InGame/FX/StatFx/StatFX_CriticalDamageUp",
                                                    "InGame/FX/StatFx/StatFX_CriticalDamageUp_head",
                                                    "InGame/FX/StatFx/StatFX_Stun",
                                                    "InGame/FX/StatFx/StatFX_DodgeUp",
                                                    "InGame/FX/StatFx/StatFX_DodgeUp_head",
                                                    "InGame/FX/StatFx/StatFX_DotDamage_Target",
                                                    "InGame/FX/StatFx/StatFX_DotDamage_Target_head",
                                                    "InGame/ball/NomalShoot",
                                                    "InGame/ball/PowerShoot",
                                                    "InGame/FX/IngameFX_Normal_hit",
                                                    "InGame/FX/IngameFX_Power_hit",
                                                    "InGame/FX/IngameFX_Special_hit",
                                                    "InGame/ball/PassBuffLv1",
                                                    "InGame/ball/PassBuffLv3",
                                                    "InGame/ball/PassBuffLv5",
                                                    "InGame/ball/Plus_PowerShoot_Striker",
                                                    "InGame/ball/Plus_PowerShoot_Attacker",
                                                    "InGame/ball/Plus_PowerShoot_Defender",
                                                    "ZVInGameCharHPBar_boss",
                                                    "ZVInGameCharHPBar_test"};
// Ids in the character table. What gets loaded is the object that each row names, so the table
// must be loaded and have these rows before PreLoadingData runs.
constexpr int _preLoadingCharacter[] = {1010145, 1100145, 1070145, 1090145, 1090235, 1050135, 1140135};

}  // namespace

// Loads the items one after another and moves the bar from startPercent to the end. With
// startPercent at 0.5, the bar stands at 0.5 + 0.5 * 0.5 = 0.75 when half of the items are in.
// Once a run has finished, later calls return at once and leave the bar alone.
Routine ZorvaneScene::PreLoadingData(float startPercent) {
    if (preLoadingComplete) co_return;
    struct Item {
        std::string key;
        eResourceUseType type;
    };
    std::vector<Item> items;
    for (const std::string_view window : _preLoadWindowList)
        items.push_back({format("OutGame/PrefabUI/Window/{0}", window), eResourceUseType::OutGame_Common});
    for (const std::string_view effect : _preLoadingInGameFX)
        items.push_back({std::string(effect), eResourceUseType::InGame});
    for (const int id : _preLoadingCharacter)
        items.push_back({tables().GetCharacterData(id)->CharObjectResource, eResourceUseType::InGame});
    int loaded = 0;
    for (const Item& item : items) {
        // A character row may name no object, and then there is nothing to load.
        if (item.key.empty()) continue;
        co_await zvResourceManager::ins()->PreLoadCacheAsync(item.key, item.type);
        UpdateLoadingPercent(startPercent +
                             (1 - startPercent) * static_cast<float>(++loaded) / static_cast<float>(items.size()));
    }
    // Set only after the last item, so a run that was stopped on the way starts again from the
    // first one.
    preLoadingComplete = true;
}

}  // namespace zorvane
