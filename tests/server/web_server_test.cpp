/*
 * Runs the web server in the test's own process and talks to it in two ways: through the engine's
 * web client, whose calls advance with the app's frames, and through bare sockets that send a
 * request letter by letter or read an answer slowly. The fixture owns a folder, an app and a
 * server whose makeTrouble callback collects what was posted. The tests cover the addresses and
 * bundles it serves, the posts it turns down, and its time limits on slow connections. A derived
 * fixture adds a second server with a 64 MiB file, to see what becomes of a long answer.
 */
#include "server/web_server.h"

#include <gtest/gtest.h>
#include <poll.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/app/app.h"
#include "engine/peer/socket.h"
#include "game/net/sync/zorvane_server_sync_agent.h"
#include "server/game_server.h"
#include "tests/server/real_time.h"

namespace server {
namespace {

// Has just the two fields the test needs; FIELDS lists them for the JSON reader.
struct Config {
    bool ServerStatus = false;
    std::string GameServerUrl;
    FIELDS(Config, void, ServerStatus, GameServerUrl)
};

class WebSide : public testing::Test {
protected:
    // The first answer waits for the content to be packed.
    WebSide() { app.device.web.limits.answerSeconds = 600; }

    // Web calls finish only while frames run, so each wait goes through here. Running out of time
    // is a failed expectation, not an exception, and the test goes on.
    void frames(const std::function<bool()>& until) { EXPECT_TRUE(framesUntil(app, 0.01f, until)); }
    // What is there, or the error.
    std::string get(const std::string& path) {
        const engine::WebCall call = engine::device().web.get(web.address() + path);
        frames([&] { return call.done(); });
        return call.error().empty() ? std::string(call.text()) : "error " + std::to_string(call.status());
    }

    // MSG_NOSIGNAL turns a closed connection into a false result; without it SIGPIPE would end the
    // whole test process.
    static bool sendLetter(const engine::Socket& to) { return send(to.handle(), "G", 1, MSG_NOSIGNAL) == 1; }
    // A connection that has sent its first letter.
    engine::Socket visit(const WebServer& to) {
        engine::HostAndPort place;
        engine::parseAddress(to.address().substr(strlen("http://")), place);
        engine::SocketAddress address = engine::lookUp(place).at(0);
        engine::Socket made = engine::openSocket(address);
        // The result of connect is not looked at: the wait below repeats until a letter can be
        // sent, which shows that the connection stands.
        connect(made.handle(), address.get(), address.length);
        frames([&] { return sendLetter(made); });
        return made;
    }

    const OwnFolder own;
    const std::string folder = own.path;
    engine::App app{{.headless = true, .settings = folder}};
    std::vector<Trouble> troubles;
    // Declared after troubles, so the server is gone before the vector its callback fills.
    WebServer web{{.gameServer = "host:1",
                   .content = "data",
                   .bundles = folder + "/bundles",
                   .makeTrouble = [this](Trouble trouble) { troubles.push_back(std::move(trouble)); }}};
};

TEST_F(WebSide, TellsWhereEverythingIs) {
    const std::string texts = "/ZorvaneGlobal/TAIWAN/AZURE_DEV/ANDROID/TextFiles/";
    EXPECT_EQ(get(texts + "abRedirectionAddress.txt"), web.address() + "/bundles");
    EXPECT_EQ(get(texts + "Config.txt"), get("/maintenance/checkmaintenance"));
    EXPECT_GT(get("/bundles/Android/Android").size(), 100u);
    // A path that climbs out of the bundles is answered with 404.
    EXPECT_EQ(get("/bundles/../players/1.json"), "error 404");

    const auto makeTrouble = [&](const char* json) {
        const engine::WebCall call = engine::device().web.post(web.address() + "/trouble", json);
        frames([&] { return call.done(); });
        return call.status();
    };
    // Neither refused body may reach makeTrouble: after three posts the vector holds one entry.
    EXPECT_EQ(makeTrouble("{"), 400);
    EXPECT_EQ(makeTrouble(R"({"protocol":"GoodsInf"})"), 400);
    EXPECT_EQ(makeTrouble(R"({"silent":true})"), 200);
    ASSERT_EQ(troubles.size(), 1u);
    EXPECT_TRUE(troubles[0].silent);
}

TEST_F(WebSide, TellsWhyThereAreNoBundlesAndTriesAgain) {
    std::filesystem::create_directories(folder + "/content/layouts/Common");
    std::ofstream(folder + "/content/layouts/Common/Lamp.json") << "{}";
    const WebServer other({.content = folder + "/content", .bundles = folder + "/other"});
    const auto askAddress = [&] {
        const engine::WebCall call =
            engine::device().web.get(other.address() + "/x/TextFiles/abRedirectionAddress.txt");
        frames([&] { return call.done(); });
        return std::to_string(call.status()) + " " + std::string(call.text());
    };
    const std::string obstacle = folder + "/other/Android";
    // An empty file where the server needs a folder. The braces matter: with parentheses this line
    // would declare a variable named obstacle.
    std::ofstream{obstacle};
    EXPECT_TRUE(askAddress().starts_with("507 " + obstacle + "/")) << askAddress();
    std::filesystem::remove(obstacle);
    // The same server succeeds once the obstacle is gone, so a failed attempt is not remembered.
    EXPECT_EQ(askAddress(), "200 " + other.address() + "/bundles");
}

TEST_F(WebSide, TakesTroubleOnlyWhereAskedToAndNeitherFromPagesNorUnbounded) {
    const auto post = [&](const WebServer& to, engine::WebFields headers) {
        const engine::WebCall call = engine::device().web.post(to.address() + "/trouble", "{}", std::move(headers));
        frames([&] { return call.done(); });
        return call.status();
    };
    // Without a makeTrouble callback the address does not exist. The temporary server lives until
    // the end of this statement, long enough for the call.
    EXPECT_EQ(post(WebServer({}), {}), 404);
    EXPECT_EQ(post(web, {{"Origin", "http://example.org"}}), 403);
    EXPECT_EQ(post(web, {{"Host", "example.org"}}), 403);
    EXPECT_EQ(post(web, {{"Transfer-Encoding", "chunked"}}), 411);
    EXPECT_EQ(post(web, {{"Content-Encoding", "gzip"}}), 411);
    EXPECT_TRUE(troubles.empty());
}

TEST_F(WebSide, SharesItsPortWithNobody) {
    const int port = std::stoi(web.address().substr(web.address().rfind(':') + 1));
    EXPECT_THROW(WebServer({.port = port}), std::runtime_error);
}

TEST_F(WebSide, TheSyncAgentReadsRecords) {
    const auto agent = app.world.make("agent")->add<zorvane::ZorvaneServerSyncAgent>();
    // A second agent, which must not remain beside the first: the last line expects a single one.
    app.world.make("second")->add<zorvane::ZorvaneServerSyncAgent>();
    int answers = 0;
    std::string address;
    const engine::Action<const Config&> take = [&](const Config& config) {
        ++answers;
        address = config.GameServerUrl;
    };
    // An error and a body that is no Config come first; neither may call take, so answers stays at
    // 1.
    agent->run(agent->GetData<Config>(web.address() + "/nothing", take));
    agent->run(agent->GetData<Config>(web.address() + "/bundles/Android/Android", take));
    agent->run(agent->GetData<Config>(web.address() + "/maintenance/checkmaintenance", take));
    frames([&] { return answers > 0; });
    EXPECT_EQ(address, "host:1");
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(app.world.all<zorvane::ZorvaneServerSyncAgent>().size(), 1u);
}

TEST_F(WebSide, WhoSendsALetterNowAndThenKeepsNobodyOutAndIsCutOff) {
    std::vector<engine::Socket> slow;
    for (int i = 0; i < 20; ++i) slow.push_back(visit(web));
    const engine::WebCall call = engine::device().web.get(web.address() + "/maintenance/checkmaintenance");
    frames([&] {
        // A letter per frame keeps all 20 connections busy with unfinished requests while an
        // ordinary call has to get through.
        std::ranges::for_each(slow, sendLetter);
        return call.done();
    });
    EXPECT_EQ(call.status(), 200);

    const WebServer hasty({.requestSeconds = 1});
    const engine::Socket late = visit(hasty);
    // Letters keep arriving on every frame, so the one-second limit must count for the request as
    // a whole and not for the silence between letters.
    frames([&] { return !sendLetter(late); });
}

// Leaves a request for a 64 MiB file on a raw socket, its answer unread until take() is called.
class LargeAnswer : public WebSide {
protected:
    LargeAnswer() {
        // The server, a member, is built before this body runs, so it has been given the folder by
        // the time the file is written.
        std::ofstream(folder + "/large/file") << std::string(kSize, ' ');
        slow = visit(*other);
        // visit() has already sent the G, so the server reads "GET".
        const std::string_view request = "ET /bundles/file HTTP/1.1\r\n\r\n";
        send(slow.handle(), request.data(), request.size(), MSG_NOSIGNAL);
    }
    void take(std::chrono::milliseconds pause) {
        std::string piece(50'000, ' ');
        pollfd answer{slow.handle(), POLLIN, 0};
        // Ends when the server closes the connection, on an error, or after 20 seconds without
        // data.
        while (poll(&answer, 1, 20'000) == 1) {
            const ssize_t got = recv(slow.handle(), piece.data(), piece.size(), 0);
            if (got <= 0) break;
            taken += got;
            std::this_thread::sleep_for(pause);
        }
    }

    static constexpr size_t kSize = 64 << 20;
    std::optional<WebServer> other{std::in_place, WebServer::Settings{.content = "data", .bundles = folder + "/large"}};
    engine::Socket slow;
    // Atomic because the reader thread adds to it while the test thread watches it.
    std::atomic<size_t> taken = 0;
};

TEST_F(LargeAnswer, EndsWithTheServer) {
    // At most 50,000 bytes every 10 ms make 64 MiB last over 13 seconds, so the server is
    // destroyed in the middle of the answer.
    std::thread reader([&] { take(std::chrono::milliseconds(10)); });
    frames([&] { return taken > 0; });
    other.reset();
    reader.join();
    EXPECT_LT(taken, kSize);
}

TEST_F(LargeAnswer, ComesWholeOverALineThatPauses) {
    // With nobody reading, the buffers between the two sides fill up and the server has to wait
    // without giving up.
    std::this_thread::sleep_for(std::chrono::seconds(11));
    take({});
    // More than kSize, because the headers are counted too.
    EXPECT_GT(taken, kSize);
}

TEST_F(WebSide, BearsTheLongestAddresses) {
    // One name far beyond the usual 255 bytes of a file system, then a path made of nothing but
    // separators.
    for (const char letter : {'a', '/'}) EXPECT_EQ(get("/" + std::string(8100, letter)), "error 404");
}

}  // namespace
}  // namespace server
