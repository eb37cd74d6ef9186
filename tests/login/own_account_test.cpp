/*
 * Starts the game several times over one folder and checks which account comes back. Between two
 * starts the tests delete or damage the settings, the identity file or the player's file, and then
 * compare the player's serial with the one noted before. The same serial means that the account
 * was found again, another one that a new account was made. The old game has to be shut down
 * before its files are touched, which is why the tests reset it first.
 */
#include <fstream>

#include "engine/base/files.h"
#include "game/app/state/user_info.h"
#include "server/local_server.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

// One device with its own server, from one start of the game to the next.
class OwnAccount : public testing::Test {
protected:
    // The tests of one process share the folder's name, so an account left behind would be known
    // to the next test.
    ~OwnAccount() override { std::filesystem::remove_all(folder); }

    // The driver goes first because it refers to the game's app, and the old game goes before the
    // new one opens the same folder.
    void start() {
        player.reset();
        local.reset();
        local.emplace(engine::AppOptions{
            .headless = true, .open = std::string(ZorvaneScene::SceneName_Login), .settings = folder});
        local->skipDownload();
        local->game.app.device.web.waitsForAnswers = true;
        local->game.app.open(ZorvaneScene::SceneName_Login.data());
        player.emplace(local->game.app);
    }
    // From the box that asks how.
    void signIn() {
        start();
        awaitAndTouch("btnLudoviaLogin");
    }
    // Being shown is not enough: a popup that still covers the button would take the touch, so the
    // wait also asks for a free way to it.
    void awaitAndTouch(const std::string& path) {
        ASSERT_TRUE(
            player->waitFor([&] { return player->shown(path) && player->obstacle(*player->find(path)).empty(); }, 40))
            << path;
        player->seconds(0.5f);  // until it rests
        player->touch(path);
    }
    void nameTeam(const char* name) {
        awaitAndTouch("PopupNickName/inputNickName");
        player->type(name);
        awaitAndTouch("PopupNickName/btnOk");
        awaitAndTouch("Popup_Message/m_btnYes");
    }

    // The process number keeps test programs that run side by side out of each other's accounts.
    const std::string folder = testing::TempDir() + "/own_account_" + std::to_string(getpid());
    // Declared before the driver and therefore destroyed after it, as the driver refers to this
    // game.
    std::optional<LocalGame> local;
    std::optional<engine::Driver> player;
};

// Three starts: a new account, the same one with the settings deleted, and one whose file on the
// server is damaged. Only the last may lead to another serial, and not before a message has told
// the player.
TEST_F(OwnAccount, OutlivesTheSettingsAndIsNotReplacedWithoutAWord) {
    signIn();
    nameTeam("Dodgers");
    awaitAndTouch("btnTouchLogin");
    const int64_t serial = local->server().player()->serial;
    std::vector<std::string> told;
    for (const auto& event : local->game.app.device.services.appsFlyer.events()) told.push_back(event.name);
    EXPECT_EQ(told, (std::vector<std::string>{"04_Nickname_Create", "Login_ludovia"}));

    local.reset();
    std::filesystem::remove_all(folder + "/settings");
    signIn();
    awaitAndTouch("btnTouchLogin");
    EXPECT_EQ(local->server().player()->serial, serial);

    local.reset();
    std::filesystem::remove_all(folder + "/settings");
    const std::string file = folder + "/server/players/" + std::to_string(serial) + ".json";
    // A lone brace is no complete JSON, so the player's file cannot be read at the next start.
    std::ofstream(file) << "{";
    signIn();
    ASSERT_TRUE(player->waitFor([&] { return player->shown("Popup_Message"); }));
    // The message has to name the place where the damaged file is kept, so that it can still be
    // found.
    EXPECT_NE(player->textOf("Popup_Message/m_lblDesc").find(file + ".broken"), std::string::npos);
    player->seconds(1);
    local->game.app.savePicture("build/pictures/login_damaged.png");
    awaitAndTouch("Popup_Message/m_btnConfirm");
    nameTeam("Phoenix");
    awaitAndTouch("btnTouchLogin");
    EXPECT_NE(local->server().player()->serial, serial);
}

// Here the settings keep the key while the identity file changes. Afterwards the settings go
// instead, and in the end the identity and the player's file.
TEST_F(OwnAccount, IsFoundByItsKeyWhenTheDeviceIsNoLongerKnown) {
    const std::string identity = folder + "/identity.jsonl";
    signIn();
    nameTeam("Dodgers");
    awaitAndTouch("btnTouchLogin");
    const int64_t serial = local->server().player()->serial;

    std::string whole;
    engine::readFile(identity, whole);
    const std::string otherKey = whole + R"({"key":"key","kind":3,"text":"bad"})" + "\n";
    // Three states of the identity file: the old content with one more line, a broken line, and
    // nothing. In each the key alone must lead to the title, so start is used and no sign-in
    // button is touched.
    for (const std::string& rest : {otherKey, std::string("{"), std::string()}) {
        local.reset();
        std::ofstream(identity) << rest;
        start();
        awaitAndTouch("btnTouchLogin");
        ASSERT_TRUE(local->server().player());
        EXPECT_EQ(local->server().player()->serial, serial);
    }

    // The device is known again, also without the key.
    local.reset();
    // The identity file was emptied in the last round above, so finding the account without
    // settings shows that the log-in by key wrote the device down again.
    std::filesystem::remove_all(folder + "/settings");
    signIn();
    awaitAndTouch("btnTouchLogin");
    EXPECT_EQ(local->server().player()->serial, serial);

    // Nor is the key known.
    local.reset();
    std::filesystem::remove(identity);
    std::filesystem::remove(folder + "/server/players/" + std::to_string(serial) + ".json");
    start();
    ASSERT_TRUE(player->waitFor([&] { return player->shown("PopupNickName"); }, 40));
    // A key that leads nowhere is answered with the choice of a name and without a toast.
    EXPECT_FALSE(player->shown("PopupSystemToast"));
    nameTeam("Phoenix");
    awaitAndTouch("btnTouchLogin");
    EXPECT_NE(local->server().player()->serial, serial);
}

}  // namespace
}  // namespace zorvane
