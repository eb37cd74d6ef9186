/*
 * Runs raids, the athletic and the relay game against a server with a handful of rows. A test
 * writes its tables, then replaces the running server so that they are used, and creates an
 * account. Most then repeat a request with changed input and compare the reply with a value worked
 * out from the rows. Where the play itself could not easily supply characters or equipment, amend
 * puts them into the kept player.
 */
#include "game/net/protocol/command_operations.h"
#include "game/net/protocol/league_operations.h"
#include "game/net/protocol/raid_operations.h"
#include "tests/server/server_fixture.h"

namespace server {

TEST_F(ServerTest, ACommandOpensRaidRanksByElementAndUpToTheLast) {
    table("JRaidStadium", R"({"Id":1,"RaidStageGroupId":1,"MaxRank":2},{"Id":2,"RaidStageGroupId":2,"MaxRank":2})");
    table("JRaidStage", R"({"Id":1,"RaidStageGroupId":1,"ElementalType":1},
                           {"Id":2,"RaidStageGroupId":2,"ElementalType":3})");
    table("JRaidRank", R"({"Id":1,"RaidStageGroupId":1,"ElementalType":1,"RaidRank":1},
                          {"Id":2,"RaidStageGroupId":1,"ElementalType":1,"RaidRank":2},
                          {"Id":3,"RaidStageGroupId":2,"ElementalType":3,"RaidRank":1},
                          {"Id":4,"RaidStageGroupId":2,"ElementalType":3,"RaidRank":2})");
    // Built by hand because start() does not set takesCommands. The clock and the seed are left to
    // the defaults of Settings.
    game.emplace(GameServer::Settings{
        .folder = (folder / "kept").string(), .tables = (folder / "tables").string(), .takesCommands = true});
    create("Tester");
    const auto ranksAfter = [this](std::string command) {
        const ResGmCommnad reply = get<Protocol::GMCommand>({.command = std::move(command)});
        std::vector<int> ranks;
        for (const RaidStage& stage : reply.raidStageList->raidStageList) ranks.push_back(stage.rank);
        return ranks;
    };
    // The 9 is held to the MaxRank of 2, and the 3 selects by ElementalType, so stage 2 rises to
    // rank 2 while stage 1 stays at 1.
    EXPECT_EQ(ranksAfter("raidrank 9 3"), (std::vector{1, 2}));
    EXPECT_EQ(ask<Protocol::RaidBattleIn>({.stage = {2, 2}}), ResponseResult::OK);
    // No row has ElementalType 4, yet stage 2 comes down from 2 to 1, and a rank of 0 ends at 1,
    // the lowest. The battle that was open a moment ago is then refused.
    EXPECT_EQ(ranksAfter("raidrank 0 4"), (std::vector{1, 1}));
    EXPECT_EQ(ask<Protocol::RaidBattleIn>({.stage = {2, 2}}), ResponseResult::INVALID_RAID_RANK);
}

TEST_F(ServerTest, AWinOnALowerRaidRankKeepsTheHigherOnesOpen) {
    table("JRaidStadium", R"({"Id":1,"RaidStageGroupId":1,"MaxRank":3})");
    table("JRaidStage", R"({"Id":1,"RaidStageGroupId":1})");
    table("JRaidRank", R"({"RaidStageGroupId":1,"RaidRank":1},{"RaidStageGroupId":1,"RaidRank":2},
                          {"RaidStageGroupId":1,"RaidRank":3})");
    start();
    create("Tester");
    // Winning rank 1 opens 2, and winning 2 opens 3. The last pair wins rank 1 again: an answer of
    // played plus one would be 2, but 3 has to stay open.
    for (const auto& [played, open] : {std::pair(1, 2), {2, 3}, {1, 3}}) {
        // A battle goes through in, start and end, and the end names the same stage and rank as
        // the entry.
        get<Protocol::RaidBattleIn>({.stage = {1, played}});
        get<Protocol::RaidBattleStart>();
        ReqRaidBattleEnd end;
        end.stage = {1, played};
        end.battleResult = static_cast<int>(BattleResult::WIN);
        EXPECT_EQ(get<Protocol::RaidBattleEnd>(end).nextStage->rank, open);
    }
}

TEST_F(ServerTest, TheAthleticKeepsTheBestDamageAndPaysTheGoldOfTheLastLevel) {
    table("JAthletic", R"({"Id":1,"EnterGuageValue":[0,0],"StartTime":"2020-01-01 00:00:00",
                           "EndTime":"2099-01-01 00:00:00"})");
    table("JAthleticLevel", R"({"Id":1,"FinalRewardGold":10},{"Id":2,"FinalRewardGold":100})");
    start();
    create("Tester");
    std::vector<int64_t> team;
    game->amend(game->playerOn(connection)->serial, [&team](Call& call) {
        while (team.size() < 6) team.push_back(call.player.addCharacter(1).sn);
    });
    int gold = goods(GoodsId::GOLD);
    // Levels 1 and 2 together pay 100, the gold of level 2, and not the sum of 110. The second run
    // is weaker: it pays the 10 of level 1 and leaves the best damage at 50.
    for (const auto& [damage, levels, pay] : {std::tuple(50, std::vector{1, 2}, 100), {30, {1}, 10}}) {
        get<Protocol::AthleticIn>();
        get<Protocol::AthleticStart>({.leaderSn = team[0], .teamCharacterSnList = team});
        EXPECT_EQ(get<Protocol::AthleticEnd>({.damage = damage, .levelIdList = levels}).athleticInfo->bestDamage, 50);
        // gold is raised inside the comparison, so the second round expects both payments on top
        // of the starting sum.
        EXPECT_EQ(goods(GoodsId::GOLD), gold += pay);
    }
}

TEST_F(ServerTest, ARelayTeamTakesEachItemOnce) {
    create("Tester");
    game->amend(game->playerOn(connection)->serial, [](Call& call) { call.player.addEquipItem(7); });
    const int64_t item = game->playerOn(connection)->equipment.front().sn;
    // One serial sent three times must fill one place, or a single item would count for three.
    get<Protocol::RelayGameTeamSetting>({.equipItemSnList = {item, item, item}, .characters = {{.sn = 1}}});
    EXPECT_EQ(game->playerOn(connection)->relay.equipment.size(), 1u);
}

TEST_F(ServerTest, EachRelayRunLeadsToTheNextWorld) {
    // World 2 is written first, so a list that starts with stage 101 follows the worlds and not
    // the order of the rows.
    table("JRelayGameStage", R"({"Id":201,"WorldId":2,"GroundId":1},{"Id":101,"WorldId":1,"GroundId":1})");
    start();
    create("Tester");
    EXPECT_EQ(get<Protocol::RelayGameStageList>({}).stageList.front().stageId, 101);
    // The first run moves on from world 1 to 2, and the next one, with no world 3, returns to 1. A
    // second start on the same day is refused, so the clock moves a day between them.
    for (const int stage : {201, 101}) {
        EXPECT_EQ(get<Protocol::RelayGameInitialization>({}).stageList.front().stageId, stage);
        EXPECT_EQ(ask<Protocol::RelayGameInitialization>({}), ResponseResult::RELAY_GAME_TICKET_NOT_RESET_TIME);
        now += engine::oneDay.count;
    }
}

TEST_F(ServerTest, ARelayTradeNeedsRoomForItsPlayers) {
    table("JRelayGameShop", R"({"Id":1,"PriceGoodsId":2001,"PriceGoodsCount":10})");
    start();
    create("Tester");
    // The answer must name the missing slots and not the price, which would be 1000 for a hundred
    // trades.
    EXPECT_EQ(ask<Protocol::RelayGameShopBuyItem>({.shopId = 1, .count = 100}), ResponseResult::MAX_CHARACTER_SLOT);
}

TEST_F(ServerTest, ARelayTradeBringsNoTrainer) {
    table("JRelayGameShop", R"({"Id":1,"PriceGoodsId":1,"PriceGoodsCount":1,"RewardGroupId":5})");
    table("JRewardGroup", R"({"Id":5,"ProductType":4,"ClassRarity":[1],"NormalGrade":[1]})");
    // All three rows share Rarity and Grade, so only the two flags can keep characters 1 and 3 out
    // of the draw.
    table("JCharacter", R"({"Id":1,"Rarity":1,"Grade":1,"IsTrainer":true},{"Id":2,"Rarity":1,"Grade":1},
                           {"Id":3,"Rarity":1,"Grade":1,"IsTranscendUp":true})");
    // This replaces the fixture's whole row. The hundred slots leave room for the twenty players
    // bought below.
    table("JGlobalData", R"({"StartCharacter":[2],"DefaultCharSlot":100})");
    start();
    create("Tester");
    // Twenty trades make it very unlikely that a wrongly included character would never be drawn.
    // The loop's reference to the list keeps the whole reply alive.
    for (const UserCharacterExp& player :
         get<Protocol::RelayGameShopBuyItem>({.shopId = 1, .count = 20}).rewardDatabase.characterList)
        EXPECT_EQ(player.characterId, 2);
}

}  // namespace server
