/*
 * Checks a simulated phone whose DeviceProfile scripts how its services behave. Requests to those
 * services are answered by callback on a later step, never inside the request, so most tests ask,
 * check that nothing has come yet, step and compare the recorded events. Tests change
 * device.profile between requests to script refusals. The Listener on the "Application" object
 * records what reaches the world, namely focus changes and messages sent by name.
 */
#include "engine/device/device.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "engine/objects/world.h"

namespace {

using namespace engine;

// Writes down what reaches it.
class Listener : public Component {
    FIELDS(Listener, Component)
    HANDLERS(OnGetAppVersion)
public:
    // Reached by name: a message sent to "Application" for "OnGetAppVersion" ends up here, once
    // the handler is listed above.
    void OnGetAppVersion(std::string text) { heard.push_back(text); }
    void focusChanged(bool focused) override { heard.push_back(focused ? "focus" : "no focus"); }

    std::vector<std::string> heard;
};

class DeviceTest : public testing::Test {
protected:
    // One frame, the device before the world. A single call is enough for a waiting message to
    // arrive at the listener.
    void step() {
        device.step(0.1f);
        world.step(0.1f);
    }

    World world;
    Device device;
    // The object's name is the address that activity.send() uses. The world is declared first
    // because this initialiser needs it.
    Ref<Listener> listener = world.make("Application")->add<Listener>();
};

TEST_F(DeviceTest, TheNewestDeviceIsInUse) {
    EXPECT_EQ(&engine::device(), &device);
    auto second = std::make_unique<Device>();
    EXPECT_EQ(&engine::device(), second.get());
    // The new device is built before the assignment destroys the old one. That destructor
    // therefore runs while a newer device is in use, and must leave it so.
    second = std::make_unique<Device>();
    EXPECT_EQ(&engine::device(), second.get());
    second.reset();
    // With the newer ones gone, the fixture's device, which is still alive, is in use again.
    EXPECT_EQ(&engine::device(), &device);
}

TEST_F(DeviceTest, IsKnownByItsOwnNameWhateverBecomesOfItsSettings) {
    const std::string folder = testing::TempDir() + "/device_identity_" + std::to_string(getpid());
    // Each call builds a device, copies its identity and destroys it, like one run of the game
    // after another on the same folder.
    const auto start = [&] { return Device({.dataFolder = folder}).identity; };
    const DeviceIdentity first = start();
    EXPECT_GE(first.key.size(), 32u);
    // Only the settings go, so the identity must also be kept elsewhere in the data folder. Once
    // the whole folder is removed, a new one is made.
    std::filesystem::remove_all(folder + "/settings");
    EXPECT_EQ(start().id, first.id);
    EXPECT_EQ(start().key, first.key);
    std::filesystem::remove_all(folder);
    EXPECT_NE(start().id, first.id);
    EXPECT_NE(start().key, first.key);
    std::filesystem::remove_all(folder);
}

TEST_F(DeviceTest, TheSamplePhoneCanBeRead) {
    // The path is relative, so the test has to run from the folder that contains data.
    const DeviceProfile phone = loadProfile("data/device.json");
    EXPECT_EQ(phone.platform, Platform::Android);
    EXPECT_EQ(phone.reachability, Reachability::Local);
    EXPECT_EQ(phone.permissions, std::vector<std::string>{"android.permission.WRITE_EXTERNAL_STORAGE"});
    EXPECT_FALSE(phone.dataFolder.starts_with("~"));
    EXPECT_EQ(phone.services.pushToken, "push-token");
    // A missing file gives the default profile and no error.
    EXPECT_EQ(loadProfile("data/nothing.json").model, DeviceProfile().model);
}

TEST_F(DeviceTest, ALowerResolutionKeepsTheSafeShareOfTheScreen) {
    DeviceProfile phone{.screenWidth = 2400, .screenHeight = 1080, .safeArea = {100, 0, 2200, 1080}};
    phone.setResolution(1560, 702);
    EXPECT_EQ(phone.screenWidth, 1560);
    // 1560 / 2400 = 0.65, so the left edge moves from 100 to 65 and the width shrinks from 2200 to
    // 1430.
    EXPECT_EQ(phone.safeArea, (Rect{65, 0, 1430, 702}));
}

TEST_F(DeviceTest, TheClockCanBeSetAndMovesWithTheFrames) {
    Device seoul({.timeZone = "+09:00"});
    // The moment held is UTC. Ten steps of 0.1 s carry it past midnight, and local time is nine
    // hours ahead of that.
    seoul.clock.hold(moment(2021, 3, 5, 23, 59, 59));
    for (int i = 0; i < 10; ++i) seoul.step(0.1f);
    EXPECT_EQ(dateText(seoul.clock.utc(), "yyyy-MM-dd HH:mm:ss"), "2021-03-06 00:00:00");
    EXPECT_EQ(dateText(seoul.clock.local(), "yyyy-MM-dd HH:mm:ss"), "2021-03-06 09:00:00");
    // The sign covers the minutes too: -03:30 is -3.5 hours, not -2.5.
    EXPECT_EQ(Device({.timeZone = "-03:30"}).clock.zone(), oneHour * -3.5);
}

TEST_F(DeviceTest, ActivityAnswersAtOnceOrByMessageOnALaterFrame) {
    // While no answer function is set, a call reports false.
    EXPECT_FALSE(device.activity.call("GetAppVersion", std::string("package")));
    device.activity.answer = [&](std::string_view method, const Activity::Values& arguments) -> Activity::Value {
        // An exception does not leave call(); it comes back as false.
        if (method == "Broken") throw std::runtime_error("no such method");
        // A returned value reaches the caller of ask() at once, unlike the messages below, which
        // wait for a step.
        if (method == "STCheckPermission") return std::get<std::string>(arguments.at(0)) == "camera";
        device.activity.send("Application", "OnGetAppVersion", "5.0.24");
        // No object has this name. The message is lost without holding up the one after it.
        device.activity.send("Nobody", "OnGetAppVersion", "lost");
        device.activity.send("Application", "OnGetAppVersion", std::get<std::string>(arguments.at(0)));
        return {};
    };
    EXPECT_FALSE(device.activity.call("Broken"));
    EXPECT_EQ(device.activity.ask("STCheckPermission", "camera"), Activity::Value(true));
    EXPECT_TRUE(device.activity.call("GetAppVersion", "package"));
    EXPECT_TRUE(listener->heard.empty());
    step();
    EXPECT_EQ(listener->heard, (std::vector<std::string>{"5.0.24", "package"}));
}

TEST_F(DeviceTest, AskingForAPermissionTakesTheFocusUntilItIsAnswered) {
    device.profile.refusedPermissions = {"microphone"};
    for (const char* name : {"camera", "camera", "microphone"}) {
        device.requestPermission(name);
        step();
    }
    EXPECT_TRUE(device.hasPermission("camera"));
    EXPECT_FALSE(device.hasPermission("microphone"));
    // Three requests but only two pairs of focus changes: the second one for the camera finds the
    // permission granted and asks nobody. A refusal takes the focus just as a grant does.
    EXPECT_EQ(listener->heard, (std::vector<std::string>{"no focus", "focus", "no focus", "focus"}));
}

TEST_F(DeviceTest, OnlyWebStoreAndMailLinksAreOpened) {
    std::vector<std::string> opened;
    device.outside.opener = [&](const std::string& address) { opened.push_back(address); };
    const std::vector<std::string> fine = {"https://example.com/?a=b", "mailto:help@example.com?subject=%20a",
                                           "market://details?id=game"};
    for (const std::string& address : fine) EXPECT_TRUE(device.outside.open(address));
    // These fail for being empty, for another scheme or none, or for a blank or line break inside
    // an otherwise accepted address.
    for (const char* address : {"", "file:///etc/passwd", "--version", "https://a b", "javascript:1", "http://a\n"})
        EXPECT_FALSE(device.outside.open(address)) << address;
    // Equal lists show that the refused addresses never reached the opener, not merely that open()
    // returned false.
    EXPECT_EQ(opened, fine);
}

TEST_F(DeviceTest, AStoreKeepsAPurchaseUntilItIsConsumed) {
    GoogleBilling& store = device.services.googleBilling;
    std::vector<std::string> events;
    store.onPurchased = [&](const StorePurchase& purchase) { events.push_back("bought " + purchase.productId); };
    store.onPurchaseFailed = [&](const std::string& why, int) { events.push_back(why); };
    store.onConsumed = [&](const StorePurchase& purchase) { events.push_back("consumed " + purchase.productId); };
    store.onInventory = [&](const std::vector<StorePurchase>& pending) {
        events.push_back("pending " + std::to_string(pending.size()));
    };
    // Runs one request, checks that nothing was reported from inside it, then steps once and
    // returns what came.
    const auto after = [&](const auto& ask) {
        events.clear();
        ask();
        EXPECT_TRUE(events.empty());
        step();
        return events;
    };
    using Events = std::vector<std::string>;
    EXPECT_EQ(after([&] { store.buy("box"); }), Events{"bought box"});
    // A bought product stays owned until it is consumed, so buying it again fails and the
    // inventory still lists it as pending.
    EXPECT_EQ(after([&] { store.buy("box"); }), Events{"the product is already owned"});
    EXPECT_EQ(after([&] { store.requestProducts({"box"}, nullptr); }), Events{"pending 1"});
    EXPECT_EQ(after([&] { store.consume("box"); }), Events{"consumed box"});
    device.profile.services.googleBilling.refusal = "cancelled";
    EXPECT_EQ(after([&] { store.buy("box"); }), Events{"cancelled"});
    // The cancelled purchase left nothing behind.
    EXPECT_EQ(after([&] { store.requestProducts({"box"}, nullptr); }), Events{"pending 0"});
}

TEST_F(DeviceTest, SignInsTellWhoCameOrWhyNot) {
    Services& services = device.services;
    std::vector<std::string> events;
    const auto run = [&] {
        events.clear();
        // In each script either the token or the error is empty, so joining them shows which one
        // came.
        services.apple.logIn([&](const AppleAnswer& answer) { events.push_back(answer.idToken + answer.error); });
        services.apple.credentialState("somebody",
                                       [&](const AppleAnswer& answer) { events.emplace_back(enumName(answer.state)); });
        services.facebook.initialise([&] { events.push_back("ready"); },
                                     [&](bool shown) { events.push_back(shown ? "shown" : "hidden"); });
        services.facebook.logIn([&](const std::string& error) { events.push_back(services.facebook.token() + error); });
        EXPECT_TRUE(events.empty());
        step();
        step();
        return events;
    };
    using Events = std::vector<std::string>;
    device.profile.services.apple = {.idToken = "", .error = "cancelled"};
    device.profile.services.facebook.refusal = "no account";
    // "hidden" and "shown" frame the log-in, whose own answer comes last. "ready" is reported even
    // though the account is refused, but initialised() stays false.
    EXPECT_EQ(run(), (Events{"cancelled", "NotFound", "ready", "hidden", "shown", "no account"}));
    EXPECT_FALSE(services.facebook.initialised());
    // Assigning a whole script resets the members it does not name, which drops the earlier error
    // and, below, the refusal. The userId now matches the one asked about, so the state becomes
    // Authorized.
    device.profile.services.apple = {.userId = "somebody", .idToken = "apple"};
    device.profile.services.facebook = {.token = "facebook"};
    EXPECT_EQ(run(), (Events{"apple", "Authorized", "ready", "hidden", "shown", "facebook"}));
}

TEST_F(DeviceTest, OneStoreTellsWhatItHoldsPieceByPiece) {
    OneStore& store = device.services.oneStore;
    store.setPending({{.productId = "a"}, {.productId = "b"}});
    std::vector<std::string> events;
    store.onConnected = [&](bool ok) { events.push_back(ok ? "connected" : "not connected"); };
    // Both callbacks share one recorder, so their lines differ only by position: support first,
    // then log-in.
    store.onSupport = store.onLogIn = [&](const std::string& answer) { events.push_back(answer); };
    store.onPending = [&](const StorePurchase& purchase) { events.push_back(purchase.productId); };
    const auto run = [&] {
        events.clear();
        store.connect("key");
        store.askSupport();
        store.logIn();
        store.askPending();
        step();
        return events;
    };
    using Events = std::vector<std::string>;
    // onPending is called once for each purchase held, in the order given, not once with a list.
    EXPECT_EQ(run(), (Events{"connected", "onSuccess", "onSuccess", "a", "b"}));
    // Emptied so that the second run shows only the refusals. unsupported makes both connect and
    // askSupport fail, while refusal is the answer to logIn.
    store.setPending({});
    device.profile.services.oneStore = {.unsupported = "onErrorNeedUpdateException", .refusal = "no log-in"};
    EXPECT_EQ(run(), (Events{"not connected", "onErrorNeedUpdateException", "no log-in"}));
}

TEST_F(DeviceTest, ServicesAnswerOrRefuseAsTheirScriptSays) {
    PlayGames& games = device.services.playGames;
    RewardedVideo& video = device.services.rewardedVideo;
    std::vector<std::string> events;
    video.onLoaded = [&] { events.push_back("loaded"); };
    video.onFailed = [&](const std::string& why) { events.push_back(why); };
    video.onRewarded = [&] { events.push_back("rewarded"); };
    video.onClosed = [&] { events.push_back("closed"); };
    const auto run = [&] {
        events.clear();
        games.authenticate([&](bool ok, const std::string& message) { events.push_back(ok ? "in" : message); });
        games.showAchievements([&](int status) { events.push_back(std::to_string(status)); });
        video.load("unit");
        // The video has to be loaded before it can be shown, so load() gets a frame of its own.
        step();
        video.show();
        step();
        return events;
    };
    using Events = std::vector<std::string>;
    EXPECT_EQ(run(), (Events{"in", "1", "loaded", "rewarded", "closed"}));
    EXPECT_EQ(games.player().userId, device.profile.services.playGames.userId);

    device.profile.services.playGames.refusal = "no account";
    device.profile.services.rewardedVideo.watchedToEnd = false;
    // A video not watched to its end closes without "rewarded". The refused sign-in also makes
    // showAchievements answer -3 where it was 1, and leaves the player empty.
    EXPECT_EQ(run(), (Events{"no account", "-3", "loaded", "closed"}));
    EXPECT_EQ(games.player().userId, "");

    device.profile.services.rewardedVideo.refusal = "no video";
    // After a failed load, show() reports nothing more, not even "closed".
    EXPECT_EQ(run(), (Events{"no account", "-3", "no video"}));
}

}  // namespace
