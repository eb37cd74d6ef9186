/*
 * Checks what a player gains and loses through the collection book, sales and extraction. The
 * fixture sets up a small book and one spare character outside the team, and each test compares
 * the purse and the replies with those rows. Refused requests come first in the tests, so that the
 * accepted one after them also shows that they took and marked nothing.
 */
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

// The player begins with characters 1, 2 and 3 in a team, and with 4 beside them.
class RosterServer : public ServerTest {
protected:
    // Serial 1 is the first character of the starting team. 100 lies clear of the serials given
    // out at the start.
    static constexpr int64_t kCaptain = 1, kSpare = 100;

    RosterServer() {
        table("JCharacter", R"({"Id":1,"Grade":1,"AwakenSubItemId":8},{"Id":2,"Grade":1},{"Id":3,"Grade":1},
            {"Id":4,"Grade":1,"SellGoldCount":5,"SellSeedCount":3,"AwakenSubItemId":8},{"Id":5,"Grade":1})");
        table("JCollectionData",
              R"({"Id":1,"TeamId":6,"CollectionSlot":[1,2,5]},{"Id":2,"TeamId":7,"CollectionSlot":[3]})");
        table("JCollectionTeam", R"({"Id":6,"TeamId":6,"CollectionStar":2,"RewardTeamMark":6},
                                    {"Id":7,"TeamId":7,"CollectionStar":2})");
        table("JCollectionReward", R"({"Grade":1,"RewardGoodsId":13,"RewardGoodsCount":4})");
        table("JCharacterPieceExtract", R"({"InputCharacterGrade":1,"SubItemId":9,"SubItemCount":2,"GoodsId":1,
                                            "GoodsCost":100,"OutputPieceCount":10})");
        start();
        create("Ada");
        // The first account has serial 1. It receives exactly the two of sub-item 9 that one
        // extraction costs.
        game->amend(1, [](Call& call) {
            call.player.addCharacter(4).sn = kSpare;
            call.player.subItem(9).itemCount = 2;
        });
    }
};

TEST_F(RosterServer, EachRewardOfTheBookIsGivenOnceAndKept) {
    const auto claim = [&](int page, std::vector<int> ids) {
        return ask<Protocol::CollectionCharacterReward>({.collectionList = {{page, ids}}});
    };
    // Character 5 is on the page but not owned, and 3 is owned but not on the page. The repeated 1
    // fails as already rewarded. Each list is refused whole, so 1 is still open for the valid
    // claim.
    EXPECT_EQ(claim(1, {1, 5}), CANT_FIND_CHARACTER_COLLECTION);
    EXPECT_EQ(claim(1, {3}), CANT_FIND_COLLECTION);
    EXPECT_EQ(claim(1, {1, 1}), ALREADY_COLLECTION_REWARD);
    EXPECT_EQ(claim(1, {1, 2}), OK);
    // Two characters at 4 each; a partial payment of a refused list would make it more.
    EXPECT_EQ(goods(GoodsId::SKILL_POINT), 8);
    EXPECT_EQ(ask<Protocol::CollectionTeamReward>({.teamId = 7}), NOT_ENOUGH_COLLECTION_STAR);
    EXPECT_EQ(get<Protocol::CollectionTeamReward>({.teamId = 6}).teamMarkId, 6);

    // Builds a new server over the same kept folder, so the answers below come from what was
    // saved. The old token is replaced by logging in.
    start();
    logIn();
    // One flag for each slot of [1,2,5]: the first two are claimed, and 5 is not.
    EXPECT_EQ(get<Protocol::CollectionList>().characterCollectionList.at(0).rewardList, "1,1,0,");
    EXPECT_EQ(ask<Protocol::CollectionTeamReward>({.teamId = 6}), ALREADY_COLLECTION_REWARD);
    EXPECT_EQ(std::ranges::count(get<Protocol::TeamMarkList>().teamMarkList, 6), 1);
}

TEST_F(RosterServer, ASalePaysAllThatTheRowPromises) {
    const int gold = goods(GoodsId::GOLD);
    get<Protocol::CharacterSell>({.sellCharacterSnList = {kSpare}});
    EXPECT_EQ(goods(GoodsId::GOLD), gold + 5);
    EXPECT_EQ(goods(GoodsId::SKILL_POINT), 3);
}

TEST_F(RosterServer, AnExtractionIsPaidForAndSparesTheCaptain) {
    const int gold = goods(GoodsId::GOLD);
    EXPECT_EQ(ask<Protocol::CharacterExtract>({.characterSn = kCaptain}), IS_MAIN);
    const auto reply = get<Protocol::CharacterExtract>({.characterSn = kSpare});
    // The two items are used up, so the reply lists 9 as deleted instead of updating it to 0.
    EXPECT_EQ(reply.delSubItemList, std::vector{9});
    EXPECT_EQ(reply.updateSubItemList.at(0).itemCount, 10);
    EXPECT_EQ(goods(GoodsId::GOLD), gold - 100);
    // The items are gone as well by now, so the missing character has to be noticed before the
    // missing cost.
    EXPECT_EQ(ask<Protocol::CharacterExtract>({.characterSn = kSpare}), NOT_FOUND_CHARACTER);
}

}  // namespace
}  // namespace server
