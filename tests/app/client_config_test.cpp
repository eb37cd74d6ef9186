/*
 * Checks that the client configuration is fetched again after failures and that a missing network
 * brings up a message instead of a request. A local HTTP server plays the configuration host,
 * while the tests step the world by hand and confirm the message as a player would. The last test
 * runs a whole headless application to see that the message can be reached.
 */
#include <gtest/gtest.h>

#include "engine/app/driver.h"
#include "engine/device/device.h"
#include "engine/layouts/skeleton.h"
#include "engine/layouts/template.h"
#include "game/app/zorvane_application.h"
#include "tests/message.h"
#include "tests/site.h"

namespace zorvane {
namespace {

class ClientConfigTest : public testing::Test {
protected:
    ClientConfigTest() { world.part<engine::Templates>().otherwise = engine::makeSkeleton; }
    // Frames of a tenth of a second, as fast as the server answers.
    template <class Test>
    bool waitFor(Test test) {
        // The server answers on its own threads in real time while frames are stepped, so the loop
        // yields between them. The bound ends a wait whose answer does not come.
        for (int i = 0; i < 100'000 && !test(); ++i) {
            device.step(0.1f);
            world.step(0.1f);
            std::this_thread::yield();
        }
        return test();
    }
    engine::Device device;
    engine::World world;
    engine::Ref<ZorvaneApplication> game = ZorvaneApplication::Instance();
};

TEST_F(ClientConfigTest, IsFetchedUntilItCanBeRead) {
    httplib::Server server;
    std::vector<double> times;
    server.Get("/config", [&](const httplib::Request&, httplib::Response& response) {
        times.push_back(engine::realTime());
        // The first answer fails by status, the second by content that is no JSON, and the third
        // can be read.
        if (times.size() == 1) response.status = 503;
        response.set_content(times.size() < 3 ? "<html>" : R"({"ServerStatus":true,"MinVersion":"1.2","New":[]})", "");
    });
    const Site site(server);
    game->curMaintenanceConfigFile_Url = site.base + "/config";
    game->clientConfigData.MaintenanceMsg = "of the last fetch";

    device.profile.reachability = engine::Reachability::None;
    int done = 0;
    game->InitClientConfigData([&] { ++done; });
    for (int i = 0; i < 20; ++i) world.step(0.1f);
    // Without a network no request goes out; the fetch waits until the message is confirmed.
    EXPECT_TRUE(times.empty());
    ASSERT_TRUE(shownMessage());
    device.profile.reachability = engine::Reachability::Carrier;
    shownMessage()->OnClickConfirm();
    ASSERT_TRUE(waitFor([&] { return done > 0; }));
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(game->clientConfigData.ServerStatus);
    EXPECT_EQ(game->clientConfigData.MinVersion, "1.2");
    // The fetched configuration replaces the old one as a whole, so a field missing from the
    // answer does not keep its earlier text.
    EXPECT_EQ(game->clientConfigData.MaintenanceMsg, "");
    ASSERT_EQ(times.size(), 3u);
    // The wait grows with the failures: at least one second, then at least two.
    EXPECT_GE(times[1] - times[0], 1);
    EXPECT_GE(times[2] - times[1], 2);
}

TEST_F(ClientConfigTest, WarnsUntilThereIsANetwork) {
    device.profile.reachability = engine::Reachability::None;
    int reached = 0, failed = 0;
    game->DoActionCheckInternet([&] { ++reached; }, [&] { ++failed; });
    EXPECT_EQ(failed, 1);
    const auto confirm = [&] {
        ASSERT_TRUE(shownMessage());
        shownMessage()->OnClickConfirm();
        // These frames give the next check time to run and, if it fails, to show its message
        // again.
        for (int i = 0; i < 5; ++i) world.step(0.1f);
    };
    confirm();
    // The failure callback runs for each failed check, not just for the first.
    EXPECT_EQ(failed, 2);
    device.profile.reachability = engine::Reachability::Local;
    confirm();
    EXPECT_EQ(reached, 1);
    EXPECT_EQ(failed, 2);
    EXPECT_FALSE(shownMessage());
}

TEST(ClientConfigWarning, CanBeTouchedWhileTheConfigurationIsAwaited) {
    // The application brings its own device and world, so the fixture is not used here.
    engine::App app({.headless = true});
    engine::Driver player(app);
    engine::uiRoot()->addChild("PopupParent");
    engine::device().profile.reachability = engine::Reachability::None;
    ZorvaneApplication::Instance()->InitClientConfigData({});
    player.seconds(1);
    // The confirm button has to lie free while the fetch is pending, or the player could not get
    // past the message.
    EXPECT_EQ(engine::Driver::obstacle(*player.find("m_btnConfirm")), "");
}

}  // namespace
}  // namespace zorvane
