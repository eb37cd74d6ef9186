/*
 * Runs the TCP peer against a real server on the local host, and the in-process loopback server
 * frame by frame. The tests make progress by calling Service on a peer and service on the server,
 * so the TCP fixture pumps both until a condition holds. What a client hears and what the server
 * is asked are written down as lines of text, so that a test can compare a whole sequence at once.
 * Raw sockets and hand-made frames cover what a well-behaved client would not send.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <chrono>
#include <filesystem>

#include "engine/base/log.h"
#include "engine/peer/frames.h"
#include "engine/peer/loopback.h"
#include "engine/peer/peer_server.h"
#include "engine/peer/socket.h"
#include "engine/peer/tcp_peer.h"

namespace {

using namespace engine;
using Lines = std::vector<std::string>;

// Each entry becomes a space, the key, an equals sign and the value, so keys 2 and 9 with value 1
// read " 2=1 9=1". A value that is not an int32_t must be a string, or std::get throws.
std::string text(const PeerTable& table) {
    std::string line;
    for (const auto& [key, value] : table) {
        const auto* number = std::get_if<int32_t>(&value);
        line += " " + std::to_string(key) + "=" + (number ? std::to_string(*number) : std::get<std::string>(value));
    }
    return line;
}

// Holds a peer as a component of the game does, and writes down what it hears.
struct Client : GamePeerListener {
    std::shared_ptr<GamePeer> peer;
    Lines heard;
    // Starts encryption as soon as the connection is up. A test that replaces this handler has to
    // do that itself if it wants the encrypted channel. The lambda holds this, so a copied Client
    // would still act on the peer of the first one.
    std::function<void(StatusCode)> onStatus = [this](StatusCode status) {
        if (status == StatusCode::Connect) peer->EstablishEncryption();
    };

    void DebugReturn(DebugLevel, const std::string&) override {}
    void OnOperationResponse(const PeerResponse& response) override {
        heard.push_back("response " + std::to_string(response.returnCode) + text(response.table));
    }
    void OnStatusChanged(StatusCode status) override {
        // Written down before the handler runs, because a handler may release the peer or throw,
        // and the tests still expect the line.
        heard.emplace_back(enumName(status));
        onStatus(status);
    }
    void OnEvent(const PeerEvent& event) override { heard.push_back("event" + text(event.table)); }

    bool send(const PeerTable& table, bool encrypted = true) { return peer->Send({1, table}, true, 0, encrypted); }
};

const std::string& folder() {
    // The static makes the folder on first use and keeps that one path for the whole run. mkdtemp
    // writes the real name over the six X in place, which is why it gets the string's own buffer.
    static const std::string made = [] {
        std::string path = std::filesystem::temp_directory_path() / "peerXXXXXX";
        return std::string(mkdtemp(path.data()));
    }();
    return made;
}
struct RemoveFolder : testing::Environment {
    void TearDown() override { std::filesystem::remove_all(folder()); }
};
// Registered during static initialization, before the tests run. GoogleTest takes ownership of the
// environment, so nothing here deletes it.
const auto* const removeFolder = testing::AddGlobalTestEnvironment(new RemoveFolder);

// A server and its clients in one thread.
struct TcpPeer : testing::Test, PeerServerListener {
    // The fixture is built anew for each test, but makeCertificate keeps a pair that is already in
    // the folder, so later tests reuse the first one.
    CertificateFiles files = makeCertificate(folder());
    PeerServer::Settings settings{.certificate = files.certificate, .key = files.key};
    // Empty until the first connection, so that a test can still change the settings. A second
    // emplace replaces a running server.
    std::optional<PeerServer> server;
    Client client;
    Lines served;

    // The table steers the server: a text under key 3 is answered with the same table and code -7,
    // and a number under key 9 makes it drop the client. With both in one request, the answer is
    // given before the drop.
    void onRequest(ConnectionId id, const PeerRequest& request, bool encrypted) override {
        served.push_back((encrypted ? "secret" : "open") + text(request.table));
        if (find<std::string>(request.table, 3)) server->respond(id, {1, -7, request.table});
        if (find<int32_t>(request.table, 9)) server->drop(id);
    }
    void onClosed(ConnectionId) override { served.emplace_back("closed"); }

    void connect(Client& who, const std::string& certificate, const std::string& host = "127.0.0.1") {
        if (!server) server.emplace(settings, *this);
        who.peer = tcpPeers(certificate)(who, PeerTransport::Tcp);
        ASSERT_TRUE(who.peer->Connect(host + ":" + std::to_string(server->port()), "Game"));
        // Connect merely begins the attempt. Its outcome is told during Service, so nothing may
        // have been heard yet.
        EXPECT_TRUE(who.heard.empty());
    }

    // Frames of both sides until the condition holds; false after a minute.
    bool until(const std::function<bool()>& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            // Looked at anew in each round, because a handler may have released the peer during
            // the last one.
            if (client.peer) client.peer->Service();
            server->service(1);
        }
        return true;
    }
    bool untilHeard(const std::string& line) {
        return until([&] { return std::ranges::count(client.heard, line) > 0; });
    }
};

TEST_F(TcpPeer, EncryptsThenAnswersInOrder) {
    connect(client, files.certificate, "localhost");
    EXPECT_EQ(client.peer->State(), PeerState::Connecting);
    bool refused = false;
    client.onStatus = [&](StatusCode status) {
        if (status == StatusCode::Connect) {
            // Before EstablishEncryption an encrypted send is refused and an open one goes out as
            // it is. After it, even a message sent as open is held back until the channel is up
            // and then arrives encrypted, which is why 2=3 is served as secret.
            refused = !client.send({{2, 1}});
            client.send({{2, 2}}, false);
            EXPECT_TRUE(client.peer->EstablishEncryption());
            // A second call is refused while the first is still under way.
            EXPECT_FALSE(client.peer->EstablishEncryption());
            client.send({{2, 3}}, false);
        } else if (status == StatusCode::EncryptionEstablished) {
            client.send({{2, INT32_MIN}, {3, "{\"a\":\"\xC3\xA9\"}"}});
        }
    };
    ASSERT_TRUE(untilHeard("response -7 2=-2147483648 3={\"a\":\"\xC3\xA9\"}"));
    EXPECT_TRUE(refused);
    EXPECT_EQ(client.peer->State(), PeerState::Connected);
    // Connect, EncryptionEstablished and a single response: of the requests sent, just the last
    // has the key 3 that gets an answer.
    EXPECT_EQ(client.heard.size(), 3u);
    // What was sent while the channel came up waited for it.
    EXPECT_EQ(served, (Lines{"open 2=2", "secret 2=3", "secret 2=-2147483648 3={\"a\":\"\xC3\xA9\"}"}));
}

TEST_F(TcpPeer, TellsNothingToAServerWithAnotherCertificate) {
    // The client expects a certificate from a second folder, while the server shows the one from
    // the fixture.
    connect(client, makeCertificate(folder() + "/other").certificate);
    ASSERT_TRUE(untilHeard("EncryptionFailedToEstablish"));
    EXPECT_FALSE(client.send({{2, 1}}));
    EXPECT_EQ(client.peer->State(), PeerState::Disconnected);
    ASSERT_TRUE(until([&] { return !served.empty(); }));
    // The server sees the connection close and no request at all: the failed check comes before
    // anything is told to it.
    EXPECT_EQ(served, (Lines{"closed"}));
    EXPECT_EQ(client.heard, (Lines{"Connect", "EncryptionFailedToEstablish"}));

    client.heard.clear();
    // A certificate file that does not exist fails in the same way and at the same point, not when
    // the peer is made or told to connect.
    connect(client, folder() + "/missing.crt");
    EXPECT_TRUE(untilHeard("EncryptionFailedToEstablish"));
}

TEST_F(TcpPeer, ReadsTheLastAnswerBeforeTheServerHangsUp) {
    connect(client, files.certificate);
    ASSERT_TRUE(untilHeard("EncryptionEstablished"));
    const std::string large(3 << 20, 'x');
    // The limit covers the whole payload. A text of that length leaves no room for the key and the
    // rest of the message, so the send is refused.
    EXPECT_FALSE(client.send({{3, std::string(kMaxPayload, 'x')}}));
    // Key 3 asks for an answer of 3 MiB and key 9 for a drop right after it, so the server has to
    // finish sending before it hangs up.
    client.send({{3, large}, {9, 1}});
    // Follows the request that ends the connection, so it must not be served: the list ends up as
    // the large request and "closed".
    client.send({{2, 1}});
    ASSERT_TRUE(untilHeard("DisconnectByServerReasonUnknown"));
    // Connect and EncryptionEstablished take the first two places.
    EXPECT_EQ(client.heard[2], "response -7 3=" + large + " 9=1");
    EXPECT_FALSE(client.send({{2, 1}}));
    EXPECT_TRUE(until([&] { return served.back() == "closed"; }));
    EXPECT_EQ(served.size(), 2u);
}

TEST_F(TcpPeer, SurvivesAServerThatIsGone) {
    connect(client, files.certificate);
    ASSERT_TRUE(untilHeard("EncryptionEstablished"));
    const std::string address = "127.0.0.1:" + std::to_string(server->port());
    // emplace destroys the old server before it builds the new one, which cuts the client off. The
    // address taken above still names the old port, where nobody listens any more.
    server.emplace(settings, *this);
    // The sends fail although the peer has not been serviced since the server went. The status
    // that reports the loss becomes the third line heard.
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(client.send({{2, i}}));
    ASSERT_TRUE(until([&] { return client.heard.size() == 3; }));

    client.heard.clear();
    client.peer = tcpPeers(files.certificate)(client, PeerTransport::Tcp);
    // A missing port and a port above 65535 are refused at once. A well-formed address without a
    // server is accepted, and the failure comes later as ExceptionOnConnect.
    EXPECT_FALSE(client.peer->Connect("127.0.0.1", ""));
    EXPECT_FALSE(client.peer->Connect("127.0.0.1:99999", ""));
    EXPECT_TRUE(client.peer->Connect(address, ""));
    EXPECT_TRUE(untilHeard("ExceptionOnConnect"));
    EXPECT_EQ(tcpPeers("")(client, PeerTransport::Udp), nullptr);
}

TEST_F(TcpPeer, AHandlerMayEndItFromInside) {
    connect(client, files.certificate);
    // Lets go of the peer from within its own Service call. The peer has to last until that call
    // returns, and must tell nothing more afterwards.
    client.onStatus = [&](StatusCode) { client.peer = nullptr; };
    ASSERT_TRUE(until([&] { return !client.peer; }));
    EXPECT_EQ(client.heard, (Lines{"Connect"}));
}

TEST_F(TcpPeer, ManyRequestsOfOneKeepNobodyWaiting) {
    constexpr int kMany = 200;
    Client other;
    connect(client, files.certificate);
    connect(other, files.certificate);
    ASSERT_TRUE(until([&] {
        // until services just the fixture's client, so the second one is pumped here.
        other.peer->Service();
        return client.heard.size() == 2 && other.heard.size() == 2;
    }));
    for (int i = 0; i < kMany; ++i) client.send({{2, i}});
    other.send({{2, -1}});
    while (served.size() <= kMany) server->service(60'000);  // which must not sleep while something is left
    // The single request was sent after 200 others and yet has to be among the first 20 served, so
    // the server must take turns between connections and not empty one queue first.
    EXPECT_LT(std::ranges::find(served, "secret 2=-1") - served.begin(), 20);
}

// Connects by hand, says what it is told and waits for the server to hang up.
struct Strangers : TcpPeer {
    Socket open(const std::string& bytes) {
        if (!server) server.emplace(settings, *this);
        HostAndPort place;
        parseAddress("127.0.0.1:" + std::to_string(server->port()), place);
        SocketAddress address = lookUp(place).at(0);
        Socket socket = openSocket(address);
        ::connect(socket.handle(), address.get(), address.length);
        // Gives the server a round to take in the connection before the bytes are sent.
        server->service(1000);
        ::send(socket.handle(), bytes.data(), bytes.size(), MSG_NOSIGNAL);
        return socket;
    }
    bool isHungUp(const Socket& socket) {
        char answer[4096];
        // Zero is an orderly close, and ECONNRESET one that came with a reset. Anything else,
        // including received bytes, counts as still open, so the caller asks again and each call
        // takes away some of what has arrived.
        const ssize_t count = recv(socket.handle(), answer, sizeof answer, 0);
        return count == 0 || (count < 0 && errno == ECONNRESET);
    }
    const std::string hello = frameOf({MessageType::Hello, 0, 0, {{0, "Game"}}});
};

TEST_F(Strangers, AreHungUpOnWhenTheyTalkNonsense) {
    // Has to be set before the first open, which builds the server from the settings.
    settings.application = "Game";
    const std::string encrypt = frameOf({MessageType::Encrypt});
    // In order: another protocol, a request before the greeting, a foreign application, a second
    // greeting, plain bytes where the handshake belongs, a second request for encryption, and a
    // message that belongs to the server's side.
    const std::string cases[] = {
        "GET / HTTP/1.1\r\n\r\n",
        frameOf({MessageType::Request, 1}),
        frameOf({MessageType::Hello, 0, 0, {{0, "Other"}}}),
        hello + hello,
        hello + encrypt + "no handshake",
        hello + encrypt + encrypt,
        hello + frameOf({MessageType::Response, 1}),
    };
    for (const std::string& bytes : cases) {
        const Socket socket = open(bytes);
        EXPECT_TRUE(until([&] { return isHungUp(socket); })) << bytes;
    }
}

TEST_F(Strangers, HoldABoundedShareOfTheServer) {
    settings.maxConnections = 1;
    // With room for one, the second connection pushes out the first, which has greeted but asked
    // for nothing, and stays itself.
    const Socket first = open(hello), second = open(hello);
    EXPECT_TRUE(until([&] { return isHungUp(first); })) << "who only sits there makes room";
    EXPECT_FALSE(isHungUp(second));

    // With no time allowed for the handshake, a connection that says nothing is closed.
    settings.handshakeSeconds = 0;
    server.emplace(settings, *this);
    const Socket silent = open("");
    EXPECT_TRUE(until([&] { return isHungUp(silent); }));
}

TEST_F(Strangers, DoNotTakeAPlayersPlaceByTalking) {
    settings.maxConnections = 2;
    connect(client, files.certificate);
    ASSERT_TRUE(untilHeard("EncryptionEstablished"));
    client.send({{2, 1}});
    ASSERT_TRUE(until([&] { return served.size() == 1; }));
    // The stranger has a request served just as the player has, but without encryption. When the
    // newcomer needs a place, that must not be enough: the stranger goes and the player stays.
    const Socket stranger = open(hello + frameOf({MessageType::Request, 1}));
    ASSERT_TRUE(until([&] { return served.size() == 2; }));
    const Socket newcomer = open(hello);
    EXPECT_TRUE(until([&] { return isHungUp(stranger); }));
    EXPECT_EQ(client.peer->State(), PeerState::Connected);
}

TEST(PeerFrames, AreReadWholeOrNotAtAll) {
    // Covers a negative return code, an empty text, the highest key and a text with a zero byte
    // inside, which needs its length given or it would end at the zero.
    const PeerMessage message{MessageType::Event, 200, -3, {{0, -1}, {4, ""}, {255, std::string("a\0b", 3)}}};
    const std::string frame = frameOf(message);
    FrameReader reader;
    std::vector<PeerMessage> read;
    // Fed one byte at a time, so next has to stay empty until a frame is complete, and start
    // cleanly on the one that follows.
    for (char byte : frame + frame) {
        reader.append({&byte, 1});
        if (auto next = reader.next()) read.push_back(*next);
    }
    ASSERT_EQ(read.size(), 2u);
    EXPECT_EQ(frameOf(read[1]), frame);

    using namespace std::string_literals;
    // The s suffix keeps the zero bytes. A plain literal would end at the first one when it
    // becomes a string.
    const std::string malformed[] = {
        "\0\0\0\0"s,                                    // no payload
        "\xFF\xFF\xFF\xFF"s,                            // too long
        "\4\0\0\0\6\0\0\0"s,                            // unknown type of message
        "\5\0\0\0\3\0\0\0\1"s,                          // a key alone
        "\x0A\0\0\0\3\0\0\0\1\2\0\0\0\0"s,              // unknown type of value
        "\x0A\0\0\0\3\0\0\0\1\1\1\0\0\0"s,              // a text that is longer than the frame
        "\x10\0\0\0\3\0\0\0\1\0\0\0\0\0\1\0\0\0\0\0"s,  // a key twice
    };
    for (const std::string& bytes : malformed) {
        FrameReader strict;
        // A good frame follows the bad bytes, and the reader must not pick it up: once malformed,
        // it stays so and gives out nothing more.
        strict.append(bytes + frame);
        EXPECT_FALSE(strict.next());
        EXPECT_TRUE(strict.malformed()) << testing::PrintToString(bytes);
        EXPECT_FALSE(strict.next());
    }
}

TEST(PeerCertificate, IsKeptAndItsKeyIsPrivate) {
    const std::string place = folder() + "/kept/deep";
    const CertificateFiles files = makeCertificate(place);
    struct stat first {
    }, second{};
    ASSERT_EQ(stat(files.key.c_str(), &first), 0);
    EXPECT_EQ(first.st_mode & 0777, 0600u);
    makeCertificate(place);
    ASSERT_EQ(stat(files.key.c_str(), &second), 0);
    // The same inode means that the second call left the key file in place instead of writing a
    // new one.
    EXPECT_EQ(first.st_ino, second.st_ino);

    // A pair that does not belong together is made anew.
    std::filesystem::copy_file(makeCertificate(folder()).key, files.key,
                               std::filesystem::copy_options::overwrite_existing);
    makeCertificate(place);
    struct : PeerServerListener {
        void onRequest(ConnectionId, const PeerRequest&, bool) override {}
        void onClosed(ConnectionId) override {}
    } nobody;
    // The constructor checks the pair, so its not throwing shows that the mismatched key was
    // replaced. Below, a folder in place of the key makes it throw.
    EXPECT_NO_THROW(PeerServer({.certificate = files.certificate, .key = files.key}, nobody));
    EXPECT_THROW(PeerServer({.certificate = files.certificate, .key = place}, nobody), std::runtime_error);
}

struct Loopback : testing::Test {
    // Answers each request with its own code and table, so a test recognizes a response by what it
    // sent.
    std::shared_ptr<LoopbackServer> server = std::make_shared<LoopbackServer>([](const PeerRequest& request) {
        return PeerResponse{request.code, 0, request.table};
    });
    Client client;

    // Already asks for a connection, so each test starts in the Connecting state with no frame
    // gone by.
    Loopback() {
        client.peer = server->maker()(client, PeerTransport::Tcp);
        client.peer->Connect("host:1", "Game");
    }
    Lines frames(int count) {
        // Clears first, so the result holds just what these frames brought.
        client.heard.clear();
        for (int i = 0; i < count; ++i) client.peer->Service();
        return client.heard;
    }
};

TEST_F(Loopback, TakesAFrameForEachStep) {
    EXPECT_EQ(client.peer->State(), PeerState::Connecting);
    EXPECT_EQ(frames(1), Lines{});
    EXPECT_EQ(client.peer->State(), PeerState::InitializingApplication);
    EXPECT_EQ(frames(1), Lines{"Connect"});
    EXPECT_FALSE(client.send({{2, 1}}));
    EXPECT_EQ(frames(1), Lines{"EncryptionEstablished"});
    EXPECT_TRUE(client.send({{2, 1}}));
    // The delay counts frames: the second request is due in the third. The event raised below
    // would be due in the first, but it waits behind that response, so both come in the third
    // frame.
    server->delay = 3;
    EXPECT_TRUE(client.send({{2, 2}}));
    server->delay = 1;
    server->raise({1, {{4, 5}}});
    EXPECT_EQ(frames(1), Lines{"response 0 2=1"});
    EXPECT_EQ(frames(1), Lines{});
    EXPECT_EQ(frames(1), (Lines{"response 0 2=2", "event 4=5"}));  // nothing overtakes
}

TEST_F(Loopback, GoesWrongOnDemand) {
    frames(3);
    // One message is swallowed without a word: the first request gets no answer, the second does.
    server->lost = 1;
    client.send({{2, 1}});
    client.send({{2, 2}});
    EXPECT_EQ(frames(3), Lines{"response 0 2=2"});
    client.send({{2, 3}});
    // Takes effect with the next frame, so the state is still Connected right after. The request
    // sent just before it is lost as well.
    server->drop(StatusCode::TimeoutDisconnect);
    EXPECT_EQ(client.peer->State(), PeerState::Connected);
    EXPECT_EQ(frames(3), Lines{"TimeoutDisconnect"});
    EXPECT_EQ(client.peer->State(), PeerState::Disconnected);
    EXPECT_FALSE(client.send({{2, 4}}));

    server->refusesConnections = true;
    client.peer = server->maker()(client, PeerTransport::Tcp);
    client.peer->Connect("host:1", "Game");
    EXPECT_EQ(frames(3), Lines{"ExceptionOnConnect"});
    server->refusesConnections = false;
    server->refusesEncryption = true;
    client.peer = server->maker()(client, PeerTransport::Tcp);
    client.peer->Connect("host:1", "Game");
    EXPECT_EQ(frames(4), (Lines{"Connect", "EncryptionFailedToEstablish"}));
}

TEST_F(Loopback, GoesOnAfterAFaultyHandler) {
    client.onStatus = [&](StatusCode status) {
        // Asked for before the throw, so encryption still comes up. The exception must end in the
        // log and not in the caller of Service.
        client.peer->EstablishEncryption();
        if (status == StatusCode::Connect) throw std::runtime_error("expected by the test");
    };
    std::string logged;
    const LogSink former = setLogSink([&](LogLevel, std::string_view line) { logged += line; });
    EXPECT_EQ(frames(3), (Lines{"Connect", "EncryptionEstablished"}));
    // The sink refers to a local string, so the former one has to be back before the test ends.
    setLogSink(former);
    EXPECT_NE(logged.find("expected by the test"), std::string::npos);
}

TEST_F(Loopback, IsSilentAfterDisconnect) {
    frames(3);
    client.send({{2, 1}});
    server->raise({1, {}});
    // Drops the response and the event that were still on their way, and no status is told for it
    // either.
    client.peer->Disconnect();
    EXPECT_EQ(frames(3), Lines{});
}

}  // namespace
