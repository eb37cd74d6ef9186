/*
 * Runs a GameServer inside the test process and talks to it in protocol bodies, with no network
 * between. The constructor writes a folder of tables and starts the server; a test that changes
 * tables must call start() again. Requests pass from get through ask to send, which calls the
 * server, collects its events and hands back the result. create and logIn keep the key and token
 * that later requests carry, and the clock is the plain member now.
 */
#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "game/net/protocol/operations.h"
#include "game/net/protocol/parameters.h"
#include "server/game_server.h"

namespace server {

// A server whose tables are empty but for a few rows, and clients that only send and read bodies.
class ServerTest : public testing::Test {
protected:
    ServerTest() {
        // Clears what an earlier process with the same id may have left behind.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "tables");
        // Gives every table of the real data an empty file, so that none is missing and a test
        // sees just the rows written here. The path is relative, so the tests have to run from the
        // folder that holds data.
        for (const auto& file : std::filesystem::directory_iterator("data/tables"))
            table(file.path().stem().c_str(), "");
        table("JGlobalData", R"({"DefaultTeamSlot":2,"DefaultMaxShoes":20,"ShoesRecoveryTime":60,
                                 "ShoesRecoveryCount":1,"StartCharacter":[1,2,3]})");
        table("JCharacter", R"({"Id":1,"CharPersonId":1,"MaxLv":3,"SellGoldCount":50},
                               {"Id":2,"CharPersonId":2,"SellGoldCount":70},{"Id":3,"CharPersonId":1})");
        // Level 4 has a row although character 1 has a MaxLv of 3, so the table alone would not
        // stop it there.
        table("JCharacterExp", R"({"CurrentLv":2,"RequireExp":10},{"CurrentLv":3,"RequireExp":10},
                                  {"CurrentLv":4,"RequireExp":10},{"CurrentLv":2,"Rarity":1,"RequireExp":1})");
        table("JAccountInfo", R"({"CurrentLv":1,"MaxShoes":20},{"CurrentLv":2,"RequireExp":5,"MaxShoes":30})");
        table("JItem_Equip", R"({"Id":7,"Parts":2,"SellProductType":1,"SellId":1,"SellCount":5},{"Id":8,"Parts":2})");
        // Minimum and maximum are equal, so the amounts do not depend on the seed. The 6
        // AccountEXP are more than the 5 that level 2 requires.
        table("JReward", R"({"Id":4,"GoodsId1":1,"GoodsCount1Min":100,"GoodsCount1Max":100,"AccountEXP":6,
                             "CharacterEXP":500,"EquipItemId1":7,"EquipCount1Min":1,"EquipCount1Max":1,
                             "EquipRate1":1000,"SubtemId1":9,"SubCount1Min":2,"SubCount1Max":2,"SubRate1":0})");
        table("JStoryStage",
              R"({"Id":11,"WorldId":1,"EnergyCount":6,"StageRewardId":4,"StarclearConditionId":[101,201,401],
                                 "StarclearConditionValue":[0,1,2],"StarclearGoodsId":[3,3,3],"StarclearGoodsCount":[5,5,5]},
                                {"Id":12,"WorldId":1,"PrevStoryId":11})");
        table("JStoryWorld", R"({"Id":1,"StarCount":[1,9],"StarRewardId":[3,3],"StarRewardCount":[20,20]})");
        start();
    }
    ~ServerTest() override { std::filesystem::remove_all(folder); }

    void table(const char* name, const std::string& rows) {
        // Overwrites the file, so a second call for a table drops the earlier rows instead of
        // adding to them. Empty rows give an empty list, and the stream closes at the end of the
        // statement, before a server can read the file.
        std::ofstream(folder / "tables" / (std::string(name) + ".json")) << "[" << rows << "]";
    }
    void start() {
        // emplace destroys the running server before it builds the next, and both use the kept
        // folder, so this acts as a restart that keeps the players. The clock is read through this
        // object, so changing now takes effect at once.
        game.emplace(GameServer::Settings{.folder = (folder / "kept").string(),
                                          .tables = (folder / "tables").string(),
                                          .now = [this] { return now; },
                                          .seed = 1});
    }

    // The result; the reply is filled when there is one.
    template <Protocol protocol>
    ResponseResult ask(typename Operation<protocol>::Request request,
                       typename Operation<protocol>::Response* reply = {}) {
        // Replaces whatever token the caller set; before the first log-in it is empty.
        request.userToken = token;
        // The reader runs only for OK, so a refused request leaves the caller's reply untouched.
        return send(protocol, engine::toJson(request), [&](const std::string& body) {
            auto read = engine::fromJson<typename Operation<protocol>::Response>(body);
            ASSERT_TRUE(read) << body;
            if (reply) *reply = std::move(*read);
        });
    }
    ResponseResult send(Protocol protocol, std::string body, const std::function<void(const std::string&)>& read = {}) {
        const auto answer = game->answer(connection, requestOf(protocol, std::move(body)));
        // Events of earlier answers are dropped even if this one brings none, so a test must look
        // at them before its next request.
        events.clear();
        for (const engine::PeerEvent& event : answer.events)
            events[EventCode(*parameter<int32_t>(event.table, ParameterCode::EventCode))] =
                *parameter<std::string>(event.table, ParameterCode::EventBody);
        // END stands for no response at all, which keeps it apart from the results that a server
        // sends.
        if (!answer.response) return ResponseResult::END;
        const auto result = static_cast<ResponseResult>(answer.response->returnCode);
        const auto* reply = parameter<std::string>(answer.response->table, ParameterCode::ProtocolBody);
        if (result == ResponseResult::OK && read) read(*reply);
        return result;
    }

    void create(std::string name) {
        ReqAccountCreate request;
        request.accountType = static_cast<int>(AccountType::DEVELOPER);
        request.name = std::move(name);
        ResAccountCreate created;
        ASSERT_EQ(ask<Protocol::AccountCreate>(request, &created), ResponseResult::OK);
        // Key and token belong to the account created last; an earlier one can only return if the
        // test has saved its key.
        key = created.userKey;
        logIn();
    }
    void logIn() {
        ResAccountLogin reply;
        ASSERT_EQ(ask<Protocol::AccountLogin>({.userKey = key}, &reply), ResponseResult::OK);
        token = reply.userToken;
    }
    template <Protocol protocol>
    typename Operation<protocol>::Response get(typename Operation<protocol>::Request request = {}) {
        typename Operation<protocol>::Response reply;
        // A refusal marks the test as failed but does not stop it, and the caller gets a default
        // reply.
        EXPECT_EQ(ask<protocol>(std::move(request), &reply), ResponseResult::OK) << engine::enumName(protocol);
        return reply;
    }
    int goods(GoodsId id) {
        ResGoodsInfo reply;
        EXPECT_EQ(ask<Protocol::GoodsInfo>({}, &reply), ResponseResult::OK);
        for (const UserGoods& held : reply.goodsList)
            if (held.goodsId == static_cast<int>(id)) return held.goodsCount;
        // Distinguishes goods that are not listed from goods with a count of 0.
        return -1;
    }

    // The process id keeps test programs that run side by side out of each other's files.
    const std::filesystem::path folder =
        std::filesystem::path(testing::TempDir()) / ("server_test_" + std::to_string(getpid()));
    // Starts at a fixed date, so that the periods in the tables can be written as constants around
    // it.
    int64_t now = engine::moment(2024, 5, 1).count;
    std::optional<GameServer> game;
    engine::ConnectionId connection = 1;
    std::string key, token;
    std::map<EventCode, std::string> events;  // the last of each kind that came with the last answer
};

}  // namespace server
