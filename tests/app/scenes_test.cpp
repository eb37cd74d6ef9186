/*
 * Plays the whole game without a window, from the logo through login and lobby into a match and
 * back, and checks which scene, panel and music the player meets. Changes of scene take several
 * frames, so the tests ask for one, let the driver run frames until a condition holds, and compare
 * afterwards. ScenesTest turns what is seen into a log of changes, which makes the order of events
 * testable. Most tests pass the login first, since a game starts at the logo.
 */
#include <fstream>

#include "engine/assets/pack.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "engine/widgets/view.h"
#include "game/account/models/team_character_info_data.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_public_loading_window.h"
#include "game/content/ab_downloader.h"
#include "game/content/sound_manager.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using engine::Ref;
using engine::world;

class ScenesTest : public GameTest {
protected:
    // Notes what changes in sight from frame to frame, until `test` holds.
    void watchUntil(const std::function<bool()>& test) {
        // The notes are taken before the test is asked, so the frame that ends the wait is in the
        // log too. Changes seen in the same frame are written in the order of these calls, scene
        // first and touch last.
        ASSERT_TRUE(player.waitFor(
            [&] {
                note("scene", world().sceneName());
                note("logo", player.shown("PublisherLogo") ? "shown" : "");
                note("video", player.shown("Video Player") ? "shown" : "");
                note("loading panel", player.shown("Panel_Loading") ? "shown" : "");
                note("music", SoundManager::ins()->PlayingBGMName());
                note("touch", player.shown("btnTouchLogin") ? "awaited" : "");
                return test();
            },
            30));
    }
    // The scene's name changes while the loading panel still covers it, so the name alone would
    // hold too early.
    bool inScene(std::string_view name) { return world().sceneName() == name && !player.shown("Panel_Loading"); }
    // Empties the log but not what was last seen: a state that lasts is not reported again after a
    // take.
    std::string takeEvents() { return std::exchange(events, ""); }

private:
    void note(const std::string& what, const std::string& value) {
        // Writes a line only when the value differs from the last one. An unknown key starts out
        // empty, so something not yet seen writes nothing, while "BGM_Title" followed by "" gives
        // "music gone".
        if (std::exchange(last[what], value) != value) events += what + " " + (value.empty() ? "gone" : value) + "\n";
    }
    std::map<std::string, std::string> last;
    std::string events;
};

TEST_F(ScenesTest, ThePlayerGoesFromTheLogoIntoAMatchAndBack) {
    watchUntil([&] { return player.shown("btnTouchLogin"); });
    EXPECT_EQ(takeEvents(),
              "scene Logo\n"
              "logo shown\n"
              "logo gone\n"
              "video shown\n"
              "scene Login_Renewal\n"
              "video gone\n"
              "music BGM_Title\n"
              "touch awaited\n");
    player.touch("btnTouchLogin");
    watchUntil([&] { return inScene("OutGame"); });
    EXPECT_EQ(takeEvents(), "scene OutGame\nmusic BGM_Lobby\ntouch gone\n");
    EXPECT_EQ(GameManager::ins()->SceneStatus, eScene_Status::OutGame);

    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
    // Waits for the name alone, because the loading panel stays up here and inScene would not
    // hold.
    watchUntil([&] { return world().sceneName() == "Ingame_Main_Renewal"; });
    EXPECT_EQ(player.textOf("Panel_Loading/Percent"), "0%");
    GameManager::ins()->inGameManager()->Clear();  // no stage has been chosen
    ZorvaneScene::DoActionSceneBGM_Battle(5);
    // The music needs time to change. The watch after it ends at its first look and only notes the
    // state reached.
    player.seconds(1);
    watchUntil([] { return true; });
    EXPECT_EQ(takeEvents(), "loading panel shown\nscene Ingame_Main_Renewal\nmusic BGM_Boss\n");
    EXPECT_EQ(ZorvaneScene::LastScene(), "OutGame");

    // No match runs that would end the loading, so the panel is closed by hand before going back.
    ZorvaneScene::Instance()->Panel_Loading->LoadinEnd();
    ZorvaneScene::go_Lobby();
    watchUntil([&] { return inScene("OutGame"); });
    testPhotonServer::GoLogoScene(false);
    watchUntil([&] { return player.shown("btnTouchLogin"); });
    // The way from the logo to the touch is the same as at the first start, which shows that a
    // restart goes through the whole opening again.
    EXPECT_EQ(takeEvents(),
              "scene OutGame\n"
              "music BGM_Lobby\n"
              "loading panel gone\n"
              "scene Logo\n"
              "logo shown\n"
              "music gone\n"
              "logo gone\n"
              "video shown\n"
              "scene Login_Renewal\n"
              "video gone\n"
              "music BGM_Title\n"
              "touch awaited\n");
}

TEST_F(ScenesTest, ARestartLeavesOnlyWhatLivesOn) {
    reachLogin();
    player.touch("btnTouchLogin");
    player.seconds(1);
    // Holding the former account keeps its memory in use, so the new one cannot get the same
    // address and the comparison below means something.
    const std::shared_ptr<GameManager::UserInfo> formerAccount = GameManager::ins()->mUserInfo;
    // From here to the restart, state is left behind that must not survive: a rule, a mark, a
    // tower Id, a server time far ahead and a singleton of the lobby.
    GameManager::ins()->currentInGameRule = eInGameRule::INGAME_RAID;
    GameManager::ins()->TeamMark = {7};
    GameManager::ins()->ChallengeTowerLastClearID = 9;
    ZorvaneTimeManager::Instance()->SetServerNowTime(engine::moment(2031, 1, 1));
    zvOutGameUIMng::Instance();
    testPhotonServer::GoLogoScene(false);
    player.frames(2);

    std::vector<std::string> left;
    for (const Ref<engine::Object>& root : world().roots()) left.push_back(root->name());
    // The order of the roots is not part of the promise, so the names are compared sorted. A new
    // object that lives through restarts has to be added to this list.
    std::ranges::sort(left);
    EXPECT_EQ(left, (std::vector<std::string>{"Logo", "Singleton of GameManager", "Singleton of SoundManager",
                                              "Singleton of TutorialManager", "Singleton of WindowManager",
                                              "ZorvaneApplication", "_ABDownloader", "_ZorvaneGoogleLoginManager",
                                              "_ZorvaneTimeManager", "_ZorvaneTracker", "_zvStoreManager"}));
    EXPECT_NE(GameManager::ins()->mUserInfo, formerAccount);
    EXPECT_EQ(GameManager::ins()->currentInGameRule, eInGameRule::NONE) << "a match that was cut off is forgotten";
    EXPECT_TRUE(GameManager::ins()->TeamMark.empty());
    EXPECT_EQ(GameManager::ins()->ChallengeTowerLastClearID, 0);
    // The local game starts its clock in 2026, so a time below 2031 shows that the one set above
    // is gone.
    EXPECT_LT(serverNow(), engine::moment(2031, 1, 1));
}

TEST_F(ScenesTest, AWindowBringsTheLobbysMusicBack) {
    reachLogin();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    watchUntil([&] { return inScene("OutGame"); });
    SoundManager::ins()->PlayUISoundLoop("UIFX_Gauge_Loop");
    // The mixer lists the clip, SE_Gauge, and not the name under which the sound was asked for.
    const auto hearsGauge = [] { return std::ranges::count(engine::mixer().heard(), "SE_Gauge") > 0; };
    EXPECT_TRUE(player.waitFor(hearsGauge));
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    // Checked with no frame in between: the change itself silences the loop, even when it leads to
    // the scene already shown.
    EXPECT_FALSE(hearsGauge());
    watchUntil([&] { return inScene("OutGame"); });
    // Battle music is put on in the lobby, so that opening the shop has something to replace.
    ZorvaneScene::DoActionSceneBGM_Battle(5);
    watchUntil([] { return SoundManager::ins()->PlayingBGMName() == "BGM_Boss"; });
    windows().PushWindow(EWINDOW_NAME::ShopWindow);
    watchUntil([] { return SoundManager::ins()->PlayingBGMName() == "BGM_Lobby"; });
}

TEST_F(ScenesTest, OfTwoScenesOfOneNameTheFirstIsLoaded) {
    reachLogin();
    // The process number keeps test programs that run side by side out of each other's folder.
    const std::filesystem::path folder = testing::TempDir() + "/twins_" + std::to_string(getpid());
    for (const char* bundle : {"East", "West"}) {
        std::filesystem::create_directories(folder / "data/layouts" / bundle);
        std::ofstream(folder / "data/layouts" / bundle / "Court.json") << "{}";
    }
    engine::packContent(folder / "data", folder / "Android");
    ABDownloader::Instance()->object().destroyNow();  // it knows the game's own bundles
    // The former loader is gone, so this makes a new one. It gets its root before Initialize,
    // which reads the index from there.
    const Ref<ABDownloader> loader = ABDownloader::Instance();
    loader->rootUrl = folder / "Android";
    loader->Initialize();
    ASSERT_TRUE(player.waitFor([&] { return !loader->FindAssetBundleName("Court").empty(); }));
    // Makes sure the name really is ambiguous: findOnly gives nothing for it, while
    // FindAssetBundleName above settles on one bundle.
    ASSERT_FALSE(loader->index().findOnly("Court"));

    ZorvaneApplication::Instance()->EnableBundle = true;
    ZorvaneScene::ChangeScene("Court");
    EXPECT_TRUE(player.waitFor([] { return world().sceneName() == "Court"; }));
    std::filesystem::remove_all(folder);
}

TEST_F(ScenesTest, TheLogoStaysTwoRealSecondsWhateverTheGamesSpeed) {
    // At speed 0 a wait in game time would never end, and at 5 it would take 0.68 seconds instead
    // of 3.4.
    for (const float scale : {1.f, 0.f, 5.f}) {
        testPhotonServer::GoLogoScene(false);
        ASSERT_TRUE(player.waitFor([&] { return player.shown("PublisherLogo"); }));
        world().setTimeScale(scale);
        const double from = world().time().realNow;
        ASSERT_TRUE(player.waitFor([&] { return !player.shown("PublisherLogo"); }));
        // Two seconds of standing with 0.7 before and after them, measured on the real clock.
        EXPECT_NEAR(world().time().realNow - from, 0.7 + 2 + 0.7, 0.1) << scale;
    }
}

TEST(LogoTest, WideScreensAreDrawnWithFewerPixels) {
    struct Case {
        int width, height, fittedWidth, fittedHeight, frameRate;
    };
    // Wider screens are brought to 1560 and keep their shape: 1080 * 1560 / 2400 = 702, and 1080 *
    // 1560 / 1920 = 877.5, cut to 877. These run at 30 frames a second; the one that already fits
    // keeps its size and gets 60.
    for (const Case& c :
         {Case{2400, 1080, 1560, 702, 30}, Case{1920, 1080, 1560, 877, 30}, Case{1560, 720, 1560, 720, 60}}) {
        // The size is given when the game is made, so each case needs a game of its own and the
        // fixture is not used.
        Game game({.headless = true, .width = c.width, .height = c.height, .settings = testing::TempDir()});
        engine::Driver(game.app).frames(2);
        const engine::Screen& screen = world().part<engine::Screen>();
        EXPECT_EQ(screen.width(), c.fittedWidth);
        EXPECT_EQ(screen.height(), c.fittedHeight);
        EXPECT_EQ(game.app.device.profile.frameRate, c.frameRate);
    }
}

TEST_F(ScenesTest, OfTwoChangesTheNewerSceneStays) {
    reachLogin();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
    // Asked for before the first change has had a frame, so the match's scene must never come up.
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    watchUntil([&] { return inScene("OutGame"); });
    EXPECT_EQ(takeEvents().find("Ingame"), std::string::npos);
    // The dropped change still counts as the last scene, although the player never saw it.
    EXPECT_EQ(ZorvaneScene::LastSceneType(), eSceneType::InGame);

    GameManager::ins()->currentInGameRule = eInGameRule::INGAME_AWAYGAME;
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
    player.seconds(2.5f);
    EXPECT_TRUE(player.shown("AwayGame"));
    // The away game shows its own view first while the lobby is still the scene, which leaves time
    // to turn back.
    EXPECT_EQ(world().sceneName(), "OutGame");
    ZorvaneScene::go_Lobby();
    // Long enough for the abandoned change to come through if going to the lobby had not cancelled
    // it.
    player.seconds(4);
    EXPECT_TRUE(inScene("OutGame"));
    EXPECT_FALSE(player.shown("AwayGame"));
}

TEST_F(ScenesTest, TheActionBeforeAChangeRunsOnce) {
    reachLogin();
    std::string calls;
    ZorvaneScene::SetOnSceneChangeStart([&] {
        calls += "first ";
        // Set while the first action runs. The action must be taken out before it is called, or
        // clearing it afterwards would lose this new one.
        ZorvaneScene::SetOnSceneChangeStart([&] { calls += "second "; });
    });
    // An empty name is no change, so the action stays waiting.
    ZorvaneScene::ChangeScene("");
    EXPECT_EQ(calls, "");
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    EXPECT_EQ(calls, "first ");
    // Two changes but one more call: the second action is used up by the first of them.
    for (int i = 0; i < 2; ++i) ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    EXPECT_EQ(calls, "first second ");
}

TEST_F(ScenesTest, TheMatchPlaysTheThemeOfTheLastCharacterThatHasOne) {
    reachLogin();
    // Characters 71 and 73 have a theme of their own, under an Id equal to theirs. 74, who joins
    // below, has none.
    tables().SetTableJsonData(TABLEDATA::JBgm, R"({"array":[{"Id":4,"FileName":"BGM_Match"},
                                                            {"Id":71,"FileName":"BGM_Title"},
                                                            {"Id":73,"FileName":"BGM_Lobby"}]})");
    const auto playsIn = [&](int bgm) {
        ZorvaneScene::DoActionSceneBGM_Battle(bgm);
        player.seconds(0.5f);
        return SoundManager::ins()->PlayingBGMName();
    };
    EXPECT_EQ(playsIn(4), "BGM_Match");
    zvUserData& user = account().userData;
    const auto team = std::make_shared<TeamCharacterInfoData>();
    // The next free number, made the current team at once, so that the match looks at this team.
    team->TeamNo = user.currentTeamIndex = user.GetUserTeamCount() + 1;
    for (const int place : {1, 3, 4}) {
        const auto member = std::make_shared<UserCharacterInfo>();
        member->Sn = member->CharacterId = 70 + place;
        user.SetUserCharacterData(member);
        team->JoinTeam(place, member);
    }
    user.AddTeamInfoData(team);
    // The same request now gives another tune: 74 at the last place has no theme, so 73 decides,
    // and 71 is passed over as the earlier one.
    EXPECT_EQ(playsIn(4), "BGM_Lobby");
}

TEST_F(ScenesTest, ASceneThatCannotBeLoadedEndsInTheLogo) {
    reachLogin();
    ZorvaneScene::ChangeScene("Nowhere");
    // Known as soon as the change is asked for, before the message appears. Confirming that
    // message leads to the logo.
    EXPECT_EQ(ZorvaneScene::CurSceneType(), eSceneType::None);
    ASSERT_TRUE(player.waitFor([&] { return player.shown("Popup_Message"); }, 2));
    player.seconds(0.2f);
    player.touch("Popup_Message/m_btnConfirm");
    EXPECT_TRUE(player.waitFor([&] { return inScene("Logo"); }, 2));
}

}  // namespace
}  // namespace zorvane
