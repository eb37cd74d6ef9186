/*
 * Sends text commands to a server that does not take them and then to one that does, with the
 * player's gold showing whether a command had an effect.
 */
#include "game/net/protocol/command_operations.h"
#include "tests/server/server_fixture.h"

namespace server {

TEST_F(ServerTest, OnlyADevelopmentServerTakesCommands) {
    const auto command = [this](std::string text) {
        ReqGMCommand request;
        request.command = std::move(text);
        return ask<Protocol::GMCommand>(request);
    };
    create("Tester");
    EXPECT_EQ(command("goods 1 7654"), ResponseResult::INVALID_OPERATION);
    EXPECT_NE(goods(GoodsId::GOLD), 7654);

    // The new server opens the same folder, so the account is still there to log in.
    game.emplace(GameServer::Settings{
        .folder = (folder / "kept").string(), .tables = (folder / "tables").string(), .takesCommands = true});
    logIn();
    EXPECT_EQ(command("goods 1 7654"), ResponseResult::OK);
    for (const char* wrong :
         {"", "goods 1", "goods 1 -5", "goods 77777 1", "character 99 max", "post 0 1 1", "post 2 7 max", "fly 1 2"})
        EXPECT_EQ(command(wrong), ResponseResult::INVALID_PACKET_DATA) << wrong;
    // None of the wrong commands has touched the gold.
    EXPECT_EQ(goods(GoodsId::GOLD), 7654);
}

}  // namespace server
