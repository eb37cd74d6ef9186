/*
 * Plays devtools scenes through the Driver and checks what a player would see: positions, label
 * texts, input fields. The fixture starts a local game for each test, and its open() runs five
 * frames before a test looks at the scene. Where input or a message needs time to take effect,
 * frames or seconds are run before the check.
 */
#include "engine/widgets/texture.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/devtools/debug/result_debug_view.h"
#include "server/local_server.h"
#include "tests/devtools/scene_fixture.h"

namespace zorvane {

using namespace engine;

namespace {

TEST_F(SceneTest, TheWalkerGoesToTheFingerAndItsFollowerAfterIt) {
    open("TestScene_Movers");
    player.holdAt({800, 300}, 0.1f);
    player.seconds(12);
    EXPECT_NEAR(Driver::placeOf(*player.find("Walker"))->x, 800, 1);
    EXPECT_LT((player.find("Follower")->position() - player.find("Walker")->position()).length(), 0.1f);
}

TEST_F(SceneTest, TheFrameRateWaitsForTimeToPass) {
    // The fixture's open() is not used because its five frames would let time pass; the frames
    // below last 0 seconds.
    ASSERT_TRUE(local.game.app.open("TestScene_Shoot"));
    for (int i = 0; i < 5; ++i) local.game.app.frame(0);
    ASSERT_TRUE(player.shown("Label_fps"));
    EXPECT_EQ(player.textOf("Label_fps"), "");
    // The frame lasts 20 ms and a tenth of that is expected: 2.0 ms, which makes 1000 / 2.0 = 500
    // fps.
    local.game.app.frame(0.02f);
    EXPECT_EQ(player.textOf("Label_fps"), "2.0 ms (500 fps)");
}

TEST_F(SceneTest, TheFlipBookShowsThirtyCellsForTwoFramesEach) {
    open("TestScene_Layouts");
    const Ref<Object> book = player.find("FlipBook");
    book->send("PlayAgain");
    int frames = 0;
    // Thirty cells at two frames each make 60. The limit of 100 lets a book that never hides fail
    // the test instead of hanging it.
    for (; book->activeSelf() && frames < 100; ++frames) player.frames(1);
    EXPECT_EQ(frames, 60);
}

TEST_F(SceneTest, TheClientsPagesShareTheirFields) {
    open("TestScene_Client");
    const auto goTo = [this](const std::string& status) {
        player.find("Client")->send("SetStatus", status);
        player.frames(2);
    };
    const auto field = [this](const std::string& name) { return player.find(name)->get<Input>()->value(); };
    goTo("InTeam");
    player.touch("fieldModel3");
    player.type("42");
    player.frames(2);
    goTo("InItem");
    // The value typed into fieldModel3 on one page turns up in fieldModel9 on the next, so an
    // object's name does not tell which value it holds.
    EXPECT_EQ(field("fieldModel3"), "");
    EXPECT_EQ(field("fieldModel9"), "42");
    goTo("InGuild");
    EXPECT_EQ(player.textOf("buttonModel28"), "GotoBack");
    goTo("InSystem");
    EXPECT_FALSE(player.shown("buttonModel0"));
}

TEST_F(SceneTest, TheResultViewShowsItsRecord) {
    ZVInGameUIResultDebugViewObj::DoShowPopup(std::make_shared<BattleResultBase>(BattleResultBase{.outCount = 2}),
                                              uiRoot());
    EXPECT_TRUE(player.shown("\"BattleResultData\""));
    EXPECT_TRUE(player.textOf("ZVInGameUIResult_DebugView/value").starts_with("1. outCount : 2 \n"));
}

TEST_F(SceneTest, ACommandsExperienceBeyond32BitsIsClamped) {
    // 5000000000 exceeds 2147483647, the largest 32-bit int, so a plain narrowing would give a
    // wrong number.
    local.server().game.add({.protocol = "GMCommand", .body = R"({"userAccountExp":{"level":9,"exp":5000000000}})"});
    player.seconds(2);
    player.touch("btn_Cheat");
    player.seconds(1);
    player.touch("Command_ID");
    player.type("goods 1 5");
    player.key("Return");
    player.seconds(1);
    EXPECT_EQ(account().userData.teamInfoData.Exp, std::numeric_limits<int>::max());
}

}  // namespace

}  // namespace zorvane
