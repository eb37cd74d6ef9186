/*
 * Checks two things on Player records without a running server: that the lock options mark rare
 * finds, and that the comparison of players notices small changes. The first test pays rewards
 * through give from the real tables; the second changes copies of one player and compares them
 * with the original.
 */
#include <gtest/gtest.h>

#include "engine/base/compare.h"
#include "game/tables/character_records.h"
#include "server/players/sample_players.h"
#include "server/rules/rewards.h"

namespace server {
namespace {

TEST(Options, OnlyRareFindsAreLockedAndOnlyWhenThePlayerAsked) {
    Tables tables("data/tables");
    engine::Random random(1);
    Player player = newPlayer(tables, 1, "Dodgers");
    Call call{player, tables, random, 0};
    const auto isLocked = [&](const JCharacterData& row) {
        // give reports into gains and also adds to the player; the two must agree on the lock, or
        // the client would show another state than the one kept.
        RewardDatabase gains;
        give(call, {ProductType::CHARACTER, row.Id, 1}, gains);
        EXPECT_EQ(gains.characterList.back().isLock, player.characters.back().isLock);
        return player.characters.back().isLock;
    };
    // Over a range, minmax returns copies of the rows, so both stay valid after the call.
    const auto [common, rare] = std::ranges::minmax(tables.rows<T::JCharacter>(), {},
                                                    [](const JCharacterData& row) { return row.Rarity * row.Grade; });
    EXPECT_FALSE(isLocked(rare));
    player.info.characterLock = true;
    EXPECT_TRUE(isLocked(rare));
    EXPECT_FALSE(isLocked(common));

    const JItem_EquipData best = std::ranges::max(tables.rows<T::JItem_Equip>(), {},
                                                  [](const JItem_EquipData& row) { return row.Rarity * row.Grade; });
    for (const bool isChosen : {false, true}) {
        player.info.equipLock = isChosen;
        RewardDatabase gains;
        give(call, {ProductType::EQUIP_ITEM, best.Id, 1}, gains);
        EXPECT_EQ(gains.equipItemList.back().isLock, isChosen);
    }
}

// A player who counts as unchanged is not written.
TEST(KeptPlayers, AChangeAtAnyDepthIsSeen) {
    Player kept;
    // The values are chosen so that each change below keeps the sizes: awaken already has an index
    // 1, and both node maps have two letters.
    kept.addCharacter(1).awaken = {0, 0};
    kept.addEquipItem(2).nodeMap = "AA";
    EXPECT_TRUE(engine::sameFields(kept, Player(kept)));
    // The plus turns each lambda into a plain function pointer, which gives the list one element
    // type. The appended coupon is 0, so only the length of the list tells it from before.
    for (void (*change)(Player&) :
         {+[](Player& one) { one.characters[0].awaken[1] = 3; }, +[](Player& one) { one.equipment[0].nodeMap = "AB"; },
          +[](Player& one) { one.info.equipLock = true; }, +[](Player& one) { one.coupons.push_back(0); }}) {
        Player changed = kept;
        change(changed);
        EXPECT_FALSE(engine::sameFields(kept, changed));
    }
}

}  // namespace
}  // namespace server
