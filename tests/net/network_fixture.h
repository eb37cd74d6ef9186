/*
 * Runs the game's network code in memory: a loopback server stands in for a real peer, records
 * each request as text and lets a replaceable function choose the reply. A test calls connect
 * first, then sends with ask and steps frames so that replies can come back through the facade.
 * Requests gather in one list and answers in another, so both ends of an exchange can be compared
 * as plain strings.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/app/app.h"
#include "engine/peer/loopback.h"
#include "game/app/zorvane_application.h"
#include "game/net/connection/photon_engines.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/parameters.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/framework/zv_popup_base.h"

namespace zorvane {

// The game's side of the network against a server that says what a test wants.
class NetworkTest : public testing::Test {
protected:
    // The body runs after all members are built, so the server declared further down already
    // exists here.
    NetworkTest() {
        engine::GamePeer::setMaker(server->maker());
        application->LoginServerAddress = "server:1";
        facade->CreateAndRegisterResponseHandler("server:1");
    }
    // The maker is static and would outlast the fixture, so it is emptied for whatever runs next.
    ~NetworkTest() override { engine::GamePeer::setMaker({}); }

    void frames(int count) {
        while (count-- > 0) app.world.step(0.02f);
    }
    void connect() {
        int connected = 0;
        facade->Result = [&](bool ok) { connected += ok; };
        facade->GameServerConnect("server:1");
        frames(10);
        ASSERT_EQ(connected, 1);
        // Drops what connecting itself sent, so the first entry a test sees is its own request.
        sent.clear();
    }
    void ask(Protocol protocol, std::string body = "{}") {
        // The id goes first, the reverse of the callback's order: id 502, result 0 and body {}
        // give "502 0 {}".
        facade->ReqData_ToGame(protocol, std::move(body), [this](int result, int id, const std::string& value) {
            answers.push_back(std::to_string(id) + " " + std::to_string(result) + " " + value);
        });
    }
    // How many messages wait for the player's answer.
    size_t messages() const { return app.world.all<Popup_Message>().size(); }
    void answerMessage(const char* handler) {
        windows().GetCurrentPopup()->object().send(handler);
        frames(1);
    }
    bool loads() const { return zvOutGameUIMng::Instance()->PopupLoading->object().activeInScene(); }

    using Lines = std::vector<std::string>;
    Lines sent;     // what reached the server, as "id body"
    Lines answers;  // what the game heard, as "id result body"
    std::function<std::optional<engine::PeerResponse>(Protocol, const std::string&)> answer =
        [](Protocol protocol, const std::string& body) { return responseOf(protocol, ResponseResult::OK, body); };

    // Members are built in declaration order, so the app exists before the singletons below are
    // asked for.
    engine::App app{{.headless = true}};
    std::shared_ptr<engine::LoopbackServer> server =
        std::make_shared<engine::LoopbackServer>([this](const engine::PeerRequest& request) {
            const int id = *parameter<int32_t>(request.table, ParameterCode::ProtocolId);
            const std::string& body = *parameter<std::string>(request.table, ParameterCode::ProtocolBody);
            sent.push_back(std::to_string(id) + " " + body);
            return answer(static_cast<Protocol>(id), body);
        });
    engine::Ref<ZorvaneApplication> application = ZorvaneApplication::Instance();
    engine::Ref<ZVNetworkMgr> facade = testPhotonServer::Instance();
};

}  // namespace zorvane
