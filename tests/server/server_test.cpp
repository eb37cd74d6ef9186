#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "game/net/protocol/operations.h"
#include "game/net/protocol/parameters.h"
#include "server/game_server.h"

namespace server {
namespace {

using std::filesystem::path;

// A server with a few rows of every table that it reads, and clients that only send and read bodies.
class ServerTest : public testing::Test {
protected:
    ServerTest() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder / "tables");
        table("JGlobalData", R"({"DefaultTeamSlot":2,"DefaultMaxShoes":20,"ShoesRecoveryTime":60,
                                 "ShoesRecoveryCount":1,"StartCharacter":[1,2,3]})");
        table("JCharacter", R"({"Id":1,"CharPersonId":1,"MaxLv":3,"SellGoldCount":50},
                               {"Id":2,"CharPersonId":2,"SellGoldCount":70},{"Id":3,"CharPersonId":1})");
        table("JCharacterExp", R"({"CurrentLv":2,"RequireExp":10},{"CurrentLv":3,"RequireExp":10},
                                  {"CurrentLv":4,"RequireExp":10},{"CurrentLv":2,"Rarity":1,"RequireExp":1})");
        table("JAccountInfo", R"({"CurrentLv":1,"MaxShoes":20},{"CurrentLv":2,"RequireExp":5,"MaxShoes":30})");
        table("JItem_Equip", R"({"Id":7,"Parts":2,"SellProductType":1,"SellId":1,"SellCount":5},{"Id":8,"Parts":2})");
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

    void table(const char* name, const std::string& rows) {
        std::ofstream(folder / "tables" / (std::string(name) + ".json")) << "[" << rows << "]";
    }
    void start() {
        game.emplace(GameServer::Settings{.folder = (folder / "kept").string(),
                                          .tables = (folder / "tables").string(),
                                          .now = [this] { return now; },
                                          .seed = 1});
    }

    // The result; the reply is filled when there is one.
    template <Protocol protocol>
    ResponseResult ask(typename Operation<protocol>::Request request,
                       typename Operation<protocol>::Response* reply = {}) {
        request.userToken = token;
        return send(protocol, engine::toJson(request), [&](const std::string& body) {
            auto read = engine::fromJson<typename Operation<protocol>::Response>(body);
            ASSERT_TRUE(read) << body;
            if (reply) *reply = std::move(*read);
        });
    }
    ResponseResult send(Protocol protocol, std::string body, const std::function<void(const std::string&)>& read = {}) {
        const auto answer = game->answer(connection, requestOf(protocol, std::move(body)));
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
        key = created.userKey;
        logIn();
    }
    void logIn() {
        ResAccountLogin reply;
        ASSERT_EQ(ask<Protocol::AccountLogin>({.userKey = key}, &reply), ResponseResult::OK);
        token = reply.userToken;
    }
    int goods(GoodsId id) {
        ResGoodsInfo reply;
        EXPECT_EQ(ask<Protocol::GoodsInfo>({}, &reply), ResponseResult::OK);
        for (const UserGoods& held : reply.goodsList)
            if (held.goodsId == static_cast<int>(id)) return held.goodsCount;
        return -1;
    }

    const path folder = path(testing::TempDir()) / "server_test";
    int64_t now = engine::moment(2024, 5, 1).count;
    std::optional<GameServer> game;
    engine::ConnectionId connection = 1;
    std::string key, token;
};

TEST_F(ServerTest, AnswersNobodyWithoutTokenAndProvedKey) {
    create("first");
    const std::string firstToken = token;
    connection = 2;
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::INVALID_USER_TOKEN);  // the token alone is not enough
    create("second");
    token = firstToken;
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::INVALID_USER_TOKEN);
    token = "";
    EXPECT_EQ(send(Protocol::UserInfo, "{}"), ResponseResult::INVALID_USER_TOKEN);

    EXPECT_EQ(ask<Protocol::AccountLogin>({.userKey = "1." + key.substr(2)}), ResponseResult::NOT_FOUND_USER_KEY);
    EXPECT_EQ(ask<Protocol::PlugLogIn>({.userKey = ""}), ResponseResult::NOT_FOUND_USER_KEY);

    // A new log-in ends the one before.
    connection = 1;
    token = firstToken;
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::OK);
    key = "";
    ReqAccountCheck check;
    check.accountType = static_cast<int>(AccountType::DEVELOPER);
    check.userId = "99.nonsense";
    EXPECT_EQ(ask<Protocol::AccountCheck>(check), ResponseResult::NOT_FOUND_USER_KEY);
}

TEST_F(ServerTest, ASignInIsProvedByItsKey) {
    ReqAccountCreate request;
    request.accountType = static_cast<int>(AccountType::LUDOVIA);
    request.userId = "player";
    request.ludoviaKey = "secret";
    request.name = "name";
    ResAccountCreate created;
    ASSERT_EQ(ask<Protocol::AccountCreate>(request, &created), ResponseResult::OK);
    EXPECT_EQ(ask<Protocol::AccountCreate>(request), ResponseResult::ALREADY_LINK_SAME_ACCOUNT);

    ReqAccountCheck check;
    check.accountType = request.accountType;
    check.userId = "player";
    check.ludoviaKey = "guess";
    EXPECT_EQ(ask<Protocol::AccountCheck>(check), ResponseResult::UNKNOWN_ACCOUNT);
    check.ludoviaKey = "secret";
    ResAccountCheck found;
    EXPECT_EQ(ask<Protocol::AccountCheck>(check, &found), ResponseResult::OK);
    EXPECT_EQ(found.userKey, created.userKey);

    std::string kept;
    for (const auto& file : std::filesystem::directory_iterator(folder / "kept" / "players"))
        std::getline(std::ifstream(file.path()), kept, '\0');
    EXPECT_NE(kept.find("player"), std::string::npos);
    EXPECT_EQ(kept.find("secret"), std::string::npos);
    EXPECT_EQ(kept.find(created.userKey), std::string::npos);
}

TEST_F(ServerTest, RefusesWhatIsNoRequest) {
    create("name");
    const std::string proof = R"("userToken":")" + token + "\"";
    struct Case {
        Protocol protocol;
        std::string body;
        ResponseResult result;
    };
    for (const Case& c :
         {Case{Protocol::GoodsInfo, "", ResponseResult::INVALID_PACKET_DATA},
          Case{Protocol::GoodsInfo, "[1]", ResponseResult::INVALID_PACKET_DATA},
          Case{Protocol::TeamEdit, "{" + proof + R"(,"teamCharacterSnList":{}})", ResponseResult::INVALID_PACKET_DATA},
          Case{Protocol::GoodsInfo, "{" + proof + ",\"x\":\"" + std::string(70'000, 'x') + "\"}",
               ResponseResult::INVALID_PACKET_DATA},
          Case{static_cast<Protocol>(77), "{" + proof + "}", ResponseResult::INVALID_PROTOCOL},
          Case{Protocol::RaidStageList, "{" + proof + "}", ResponseResult::OK},
          Case{Protocol::CheckVersion, R"({"protocolVersion":"old"})", ResponseResult::MISMATCH_PROTOCOL_VERSION}})
        EXPECT_EQ(send(c.protocol, c.body), c.result) << c.body.substr(0, 80);
    EXPECT_TRUE(game->answer(connection, {1, {{3, "{}"}}}).hangUp);
}

TEST_F(ServerTest, AStageIsEnteredPaidAndRewarded) {
    create("name");
    const ReqStoryStageBattleIn in{.selectTeamNo = 1, .stageId = 11};
    ReqStoryStageBattleEnd end;
    end.stageId = 11;
    end.battleResult = static_cast<int>(BattleResult::WIN);
    end.conditionValue = {1, 2, 2};

    EXPECT_EQ(ask<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 12}),
              ResponseResult::PRESTAGE_CLEARINFO_ERROR);
    EXPECT_EQ(ask<Protocol::StoryStageBattleStart>({}), ResponseResult::INVALID_BATTLE_SEQUENCE);
    EXPECT_EQ(ask<Protocol::StoryStageBattleIn>(in), ResponseResult::OK);
    EXPECT_EQ(ask<Protocol::StoryStageBattleEnd>(end), ResponseResult::INVALID_BATTLE_SEQUENCE);
    ResStoryStageBattleStart started;
    EXPECT_EQ(ask<Protocol::StoryStageBattleStart>({}, &started), ResponseResult::OK);
    EXPECT_EQ(started.shoesCount, 14);
    EXPECT_EQ(ask<Protocol::StoryStageBattleStart>({}), ResponseResult::INVALID_BATTLE_SEQUENCE);

    now += 90 * engine::oneSecond.count;
    ResStoryStageBattleEnd ended;
    ASSERT_EQ(ask<Protocol::StoryStageBattleEnd>(end, &ended), ResponseResult::OK);
    EXPECT_EQ(ended.starClearId, (std::array{101, 0, 401}));
    EXPECT_EQ(ended.shoesCount, 15);
    EXPECT_EQ(ended.userAccountExp->level, 2);
    ASSERT_EQ(ended.characterExp.size(), 3u);
    EXPECT_EQ(ended.characterExp[0].level, 3);  // the character's last one
    EXPECT_EQ(ended.rewardDatabase.goodsList.back().goodsCount, 10'100);
    EXPECT_EQ(ended.rewardDatabase.equipItemList.size(), 1u);
    EXPECT_TRUE(ended.rewardDatabase.subItemList.empty());
    EXPECT_EQ(ask<Protocol::StoryStageBattleEnd>(end), ResponseResult::INVALID_BATTLE_SEQUENCE);
    EXPECT_EQ(ask<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 12}), ResponseResult::OK);

    EXPECT_EQ(goods(GoodsId::FREE_BLUE_GEM), 1010);
    EXPECT_EQ(ask<Protocol::StoryWorldReward>({.worldId = 1, .rewardStarCount = 9}),
              ResponseResult::NOT_ENOUGH_WORLD_STAR_COUNT);
    EXPECT_EQ(ask<Protocol::StoryWorldReward>({.worldId = 1, .rewardStarCount = 1}), ResponseResult::OK);
    EXPECT_EQ(ask<Protocol::StoryWorldReward>({.worldId = 1, .rewardStarCount = 1}),
              ResponseResult::ALREADY_RECEIVE_WORLD_REWARD);
    EXPECT_EQ(goods(GoodsId::FREE_BLUE_GEM), 1030);
}

TEST_F(ServerTest, KeepsWhatItAnswersOverARestart) {
    create("name");
    ResCharacterList mine;
    ask<Protocol::CharacterList>({}, &mine);
    const int64_t first = mine.characterList[0].sn, second = mine.characterList[1].sn, third = mine.characterList[2].sn;
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {second}}), ResponseResult::IS_TEAM_MEMBER);
    EXPECT_EQ(ask<Protocol::TeamEdit>({.teamNo = 1, .leaderSn = first, .teamCharacterSnList = {first, third, 0, 0, 0}}),
              ResponseResult::INVALID_TEAM_MEMBER);  // both show the same person
    EXPECT_EQ(ask<Protocol::TeamEdit>({.teamNo = 1, .leaderSn = first, .teamCharacterSnList = {0, first, 0, 0, 0}}),
              ResponseResult::OK);
    // An error in the middle takes nothing.
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {second, first}}), ResponseResult::IS_MAIN);
    EXPECT_EQ(ask<Protocol::CharacterSell>({.sellCharacterSnList = {second}}), ResponseResult::OK);

    start();
    EXPECT_EQ(ask<Protocol::CharacterList>({}), ResponseResult::INVALID_USER_TOKEN);
    EXPECT_EQ(ask<Protocol::PlugLogIn>({.userKey = key}), ResponseResult::OK);
    ask<Protocol::CharacterList>({}, &mine);
    EXPECT_EQ(mine.characterList.size(), 2u);
    EXPECT_EQ(goods(GoodsId::GOLD), 10'070);
}

TEST_F(ServerTest, AnItemIsWornByOneCharacterOnOnePart) {
    create("name");
    for (int i = 0; i < 2; ++i) {
        ask<Protocol::StoryStageBattleIn>({.selectTeamNo = 1, .stageId = 11});
        ask<Protocol::StoryStageBattleStart>({});
        ReqStoryStageBattleEnd end;
        end.stageId = 11;
        end.battleResult = static_cast<int>(BattleResult::WIN);
        ask<Protocol::StoryStageBattleEnd>(end);
    }
    ResEquipItemList items;
    ask<Protocol::EquipItemList>({}, &items);
    ASSERT_EQ(items.equipItemList.size(), 2u);
    const int64_t a = items.equipItemList[0].sn, b = items.equipItemList[1].sn;

    EXPECT_EQ(ask<Protocol::EquipItemEquip>({.characterSn = 1, .itemSn = a, .equipParts = 1}),
              ResponseResult::INVALID_EQUIP_PARTS);
    EXPECT_EQ(ask<Protocol::EquipItemEquip>({.characterSn = 1, .itemSn = a, .equipParts = 2}), ResponseResult::OK);
    ResEquipItemEquip changed;
    EXPECT_EQ(ask<Protocol::EquipItemEquip>({.characterSn = 1, .itemSn = b, .equipParts = 2}, &changed),
              ResponseResult::OK);
    ASSERT_EQ(changed.updateEquipItemList.size(), 2u);
    EXPECT_EQ(changed.updateEquipItemList[1].equipCharacterSn, 0);
    EXPECT_EQ(changed.updateCharacter->gloveSn, b);
    EXPECT_EQ(ask<Protocol::EquipItemMultiEquip>({.characterSn = 2, .equipItemSns = {a, b}}),
              ResponseResult::INVALID_EQUIP_PARTS);
    ResEquipItemMultiEquip moved;
    EXPECT_EQ(ask<Protocol::EquipItemMultiEquip>({.characterSn = 2, .equipItemSns = {b}}, &moved), ResponseResult::OK);
    ASSERT_EQ(moved.updateCharacterList.size(), 2u);
    EXPECT_EQ(moved.updateCharacterList[0].gloveSn, 0);
    EXPECT_EQ(ask<Protocol::EquipItemSell>({.snList = {b}}), ResponseResult::IS_EQUIPPED);
    EXPECT_EQ(ask<Protocol::EquipItemSell>({.snList = {a}}), ResponseResult::OK);
}

TEST_F(ServerTest, TroubleComesOnDemand) {
    create("name");
    game->add({.protocol = "GoodsInfo", .times = 2, .result = 509});
    EXPECT_EQ(ask<Protocol::UserInfo>({}), ResponseResult::OK);
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::NOT_ENOUGH_SHOES);
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::NOT_ENOUGH_SHOES);
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::OK);
    game->add({.silent = true});
    EXPECT_EQ(ask<Protocol::GoodsInfo>({}), ResponseResult::END);
    game->add({.protocol = "PlugLogIn", .banReason = 1});
    ResPlugLogIn reply;
    EXPECT_EQ(ask<Protocol::PlugLogIn>({.userKey = key}, &reply), ResponseResult::OK);
    EXPECT_EQ(reply.banReason, 1);
}

}  // namespace
}  // namespace server
