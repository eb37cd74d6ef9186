/*
 * Tests how characters grow: by feeding on others, upgrading, transcending, awakening and raising
 * skills. The constructor writes small tables with round numbers, starts the server and gives the
 * player a fixed set of characters and goods, so that each expected sum can be worked out from the
 * tables. The tests then send requests about character 1, with amend changing the stored player
 * directly where play would take too long. Refusals are checked together with what they must leave
 * untouched.
 */
#include "game/net/protocol/character_operations.h"
#include "tests/server/server_fixture.h"

namespace server {
namespace {

using enum ResponseResult;

// The first character is the captain, at grade 4. The others are 2 and 3 of another person, 4 its twin and 5 locked.
class GrowthServer : public ServerTest {
protected:
    GrowthServer() {
        table("JGlobalData", R"({"ElementExpBonus":10,"ReduceExpRate":50,"StartCharacter":[4]})");
        table("JCharacter", R"({"Id":4,"CharPersonId":1,"Grade":4,"MaxLv":3,"UpgradeId":5},
            {"Id":5,"CharPersonId":1,"Grade":5,"MaxLv":3,"MaxTranscendGrade":1,"TranscendMaxLv":[4],"MaxAwakenGrade":2,
             "AwakenMaxLv":[5,6],"AwakenSubItemId":9,"CharacterExp":500},
            {"Id":7,"CharPersonId":2,"Grade":5,"CharacterExp":125,"LevelupGoldCost":500})");
        table("JCharacterExp", R"({"Grade":4,"CurrentLv":2,"RequireExp":100},{"Grade":4,"CurrentLv":3,"RequireExp":100},
            {"Grade":5,"CurrentLv":2,"RequireExp":150},{"Grade":5,"CurrentLv":3,"RequireExp":150},
            {"Grade":5,"CurrentLv":4,"RequireExp":130})");
        table("JCharacterUpGrade", R"({"Grade":4,"SubItemId1":9,"SubItemCount1":2,"GoodsId":1,"GoodsCost":1000})");
        table("JCharacterTranscendUp", R"({"TranscendGrade":1,"GoodsId":1,"GoodsCost":100})");
        table("JCharacterAwaken", R"({"Id":22,"AwakenSlot":2,"AwakenPieceCount":1,"GoodsId":1,"GoodsCost":10})");
        table("JSkill_GrowInfo", R"({"OffenceSkillMaxLevel":3,"OffenceSkillCost":[0,10,16,99]})");
        table("JPackageBuff", R"({"Id":1,"PackageBuffType":"Gold_Reduce_Character_Grade","Value":10},
                                 {"Id":2,"PackageBuffType":"Gold_Reduce_Character_Grade","Value":20})");
        start();
        create("Growers");
        amend([](Player& player) {
            // The start character has serial 1, so these become 2, 3 and 4, and the locked one
            // below becomes 5. Requests name these serials, not the ids of the table.
            for (const int id : {7, 7, 5}) player.addCharacter(id).isLock = false;
            player.addCharacter(7).isLock = true;
            // Three are just enough for the whole way: the upgrade takes 2 and the awakening 1.
            player.subItem(9).itemCount = 3;
            player.purse(static_cast<int>(GoodsId::SKILL_POINT)).goodsCount = 30;
        });
    }

    // Returns nothing because ASSERT_TRUE leaves the function with a plain return. A failure here
    // therefore does not stop the calling test at once.
    void amend(const std::function<void(Player&)>& change) {
        ASSERT_TRUE(game->amend(game->playerOn(connection)->serial, [&](Call& call) { change(call.player); }));
    }
    // Feeds the given serials to character 1. The reply is filled only when the caller passes a
    // place for it.
    ResponseResult feed(std::vector<int64_t> materials, ResCharacterLevelUp* reply = {}) {
        return ask<Protocol::CharacterLevelUp>({.characterSn = 1, .materialSnList = std::move(materials)}, reply);
    }
};

TEST_F(GrowthServer, RefusedMaterialsCostNothing) {
    EXPECT_EQ(feed({}), NOT_ENOUGH_MATERIAL);
    // A character cannot be its own material, so this counts as none. Naming 2 twice is refused as
    // well, so it cannot be paid for twice.
    EXPECT_EQ(feed({1}), NOT_ENOUGH_MATERIAL);
    EXPECT_EQ(feed({2, 2}), NOT_FOUND_CHARACTER);
    EXPECT_EQ(feed({2, 5}), IS_LOCKED);
    // The number of materials is checked before the doubles, or this would give
    // NOT_FOUND_CHARACTER like the pair above.
    EXPECT_EQ(feed(std::vector<int64_t>(11, 2)), TOO_MANY_MATERIAL_CHARACTER);
    EXPECT_EQ(ask<Protocol::CharacterUpgrade>({.characterSn = 1}), NOT_ENOUGH_CHARACTER_LEVEL);
    EXPECT_EQ(ask<Protocol::CharacterTrencend>({.characterSn = 1, .materialSn = 4}), NOT_ENOUGH_CHARACTER_GRADE);
    EXPECT_EQ(get<Protocol::CharacterList>().characterList.size(), 5u);
    EXPECT_EQ(goods(GoodsId::GOLD), 10000);
}

TEST_F(GrowthServer, LevelsOutliveAChangeOfTheTables) {
    amend([](Player& player) {
        // Level 3 of grade 4 begins at 100 + 100 = 200, so an exp of 10 no longer fits it. The
        // next log-in keeps the level and lifts the exp to 200.
        std::tie(player.character(1)->level, player.character(1)->exp) = std::pair(3, 10);
        // Here the exp is ahead of the level: 160 is past the 150 that level 2 of grade 5 asks
        // for, so the level rises and the exp stays.
        player.character(4)->exp = 160;
        std::tie(player.info.level, player.info.exp) = std::pair(2, 1);
    });
    logIn();
    const std::vector<UserCharacter> kept = get<Protocol::CharacterList>().characterList;
    EXPECT_EQ(std::pair(kept[0].level, kept[0].exp), std::pair(3, int64_t{200}));
    EXPECT_EQ(std::pair(kept[3].level, kept[3].exp), std::pair(2, int64_t{160}));
    EXPECT_EQ(get<Protocol::UserInfo>().exp, 5);
}

TEST_F(GrowthServer, ACharacterGoesTheWholeWay) {
    ResCharacterLevelUp fed;
    ASSERT_EQ(feed({2}, &fed), OK);
    // The material gives 125 and the bonus of 10 percent makes it 137.5, which becomes 138. That
    // is past the 100 for level 2.
    EXPECT_EQ(std::pair(fed.updateCharacter->level, fed.updateCharacter->exp), std::pair(2, int64_t{138}));
    ASSERT_EQ(feed({3}, &fed), OK);
    // 138 + 138 would be 276, but MaxLv is 3 and the exp stops at the 200 where that level begins.
    EXPECT_EQ(std::pair(fed.updateCharacter->level, fed.updateCharacter->exp), std::pair(3, int64_t{200}));
    EXPECT_EQ(feed({4}), ALREADY_MAX_LEVEL);

    // Two buffs are running and the third ends exactly now, which already counts as over. The
    // reductions apply one after the other: 1000 less 10 percent is 900, less 20 percent is 720,
    // not 700.
    amend([this](Player& player) { player.buffs = {{1, now, now + 1}, {2, now, now + 1}, {2, 0, now}}; });
    const auto graded = get<Protocol::CharacterUpgrade>({.characterSn = 1});
    EXPECT_EQ(graded.updateCharacter->characterId, 5);
    // At grade 5, level 3 begins at 150 + 150, so the exp is moved to the new table.
    EXPECT_EQ(graded.updateCharacter->exp, 300);
    EXPECT_EQ(goods(GoodsId::GOLD), 10000 - 2 * 500 - 720);

    amend([](Player& player) { player.character(5)->isLock = false; });
    EXPECT_EQ(ask<Protocol::CharacterAwaken>({.characterSn = 1, .awakenSlot = 2}), NOT_ENOUGH_TRANSCEND_GRADE);
    // Material must be of the same person: character 5 has CharPersonId 2, while character 4
    // shares 1 with the captain.
    EXPECT_EQ(ask<Protocol::CharacterTrencend>({.characterSn = 1, .materialSn = 5}), INVALID_PERSONAL_ID);
    EXPECT_EQ(get<Protocol::CharacterTrencend>({.characterSn = 1, .materialSn = 4}).updateCharacter->transcendGrade, 1);
    EXPECT_EQ(goods(GoodsId::GOLD), 10000 - 2 * 500 - 720 - 100);
    ASSERT_EQ(feed({5}, &fed), OK);
    // Transcending raised the highest level from 3 to 4. 300 + 138 = 438 reaches the 430 where
    // level 4 begins.
    EXPECT_EQ(fed.updateCharacter->level, 4);

    const auto awakened = get<Protocol::CharacterAwaken>({.characterSn = 1, .awakenSlot = 2});
    // One entry for each slot: the first is still empty, and the second holds the Id of the record
    // used. The last item 9 is spent, so it is listed as deleted.
    EXPECT_EQ(awakened.updateCharacter->awaken, std::vector({0, 22}));
    EXPECT_EQ(awakened.delSubItemList, std::vector({9}));
    EXPECT_EQ(ask<Protocol::CharacterAwaken>({.characterSn = 1, .awakenSlot = 2}), INVALID_CHARACTER_AWAKEN_SLOT);
}

TEST_F(GrowthServer, NobodyBecomesAPlayerWhoIsNotThere) {
    // UpgradeId 6 leads to no record in this table. The upgrade must fail before anything is taken
    // or the character is changed.
    table("JCharacter", R"({"Id":4,"Grade":4,"UpgradeId":6})");
    start();
    logIn();
    EXPECT_EQ(ask<Protocol::CharacterUpgrade>({.characterSn = 1}), TABLE_ERROR);
    EXPECT_EQ(get<Protocol::CharacterList>().characterList.at(0).characterId, 4);
    EXPECT_EQ(goods(GoodsId::GOLD), 10000);
}

TEST_F(GrowthServer, SkillsRiseToTheirCapAndAResetRoundsDown) {
    const auto raise = [&](int type) {
        return ask<Protocol::CharacterSkillReinforce>({.characterSn = 1, .skillType = type});
    };
    EXPECT_EQ(ask<Protocol::CharacterSkillInitialization>({.characterSn = 1}), INVALID_SKILL_LEVEL);
    EXPECT_EQ(raise(4), INVALID_SKILL_TYPE);
    // The table gives a highest level for the offence skill only, so this other type cannot rise
    // at all.
    EXPECT_EQ(raise(3), MAX_SKILL);
    EXPECT_EQ(raise(1), OK);
    EXPECT_EQ(raise(1), OK);
    // The two raises cost 10 and 16, 26 in all. The skill is then at level 3, its highest, and the
    // 99 is never charged.
    EXPECT_EQ(raise(1), MAX_SKILL);
    EXPECT_EQ(ask<Protocol::CharacterSkillInitialization>({.characterSn = 1}), OK);
    // The reset returns 15 of the 26 points spent, which leaves 19, and takes 15 blue gems.
    EXPECT_EQ(goods(GoodsId::SKILL_POINT), 30 - 26 + 15);
    EXPECT_EQ(goods(GoodsId::FREE_BLUE_GEM), 1000 - 15);
}

}  // namespace
}  // namespace server
