/*
 * Deals hands of attack blocks to the enemy manager from small spawn tables, then changes the
 * court or the blocks and checks which block is chosen and what `UpdateBlock` keeps. Blocks are
 * followed by their `SpawnNo`, which runs on over drawn blocks, so a gap in the numbers shows what
 * was dropped.
 */
#include "game/match/teams/enemy_ai/zv_in_game_ai_enemy_manager.h"
#include "game/match/teams/enemy_ai/zv_in_game_ui_playing_block_enemy_ai_object.h"
#include "game/tables/settings_records.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using enum eGamePlayingBlockType;

class EnemyAITest : public MatchTest {
protected:
    static ZVInGameAIEnemyManager& ai() { return *ZVInGameAIEnemyManager::ins(); }
    // This is the manager's live list: tests rewrite blocks through it to set up a case.
    static EnemyBlocks& hand() { return ai().info.offenceBlockSpwan.curOffenceBlockList; }
    static void deal(JBlockSpawnData row) { ai().SetSpawnOfnBlockTableData(Row(std::move(row))); }
    static std::vector<int> spawnNumbers() {
        std::vector<int> numbers;
        for (const EnemyBlockPtr& block : hand()) numbers.push_back(block->SpawnNo);
        return numbers;
    }

    EnemyBlockPtr choose() {
        // The answer comes through a callback, which is expected even when no block can be used;
        // the result is then null.
        bool chosen = false;
        ai().DoSelectOffenceAction(1, [&] { chosen = true; });
        EXPECT_TRUE(player.waitFor([&] { return chosen; }));
        return ai().info.curSelectOffenceBlock;
    }
};

TEST_F(EnemyAITest, PlaysTheFirstUsableBlockAndDrawsBehindTheRest) {
    lineUp();
    deal({.Type = 1, .OneBlockProb = {1}});
    const CharacterRef silenced = guests().info.insideCharCtrList[0];
    silenced->info.noUseSwitch.currentNoUseSwitch.set(eAbilityLock::isCantOffenceSkill, true);
    hand()[0]->charCtr = hand()[1]->charCtr = silenced;
    // Both front blocks belong to the silenced thrower, but only the one stacked to 4 counts as a
    // skill. The second block is therefore the first usable one, and once it is played 2 is
    // missing and 8 is drawn at the end.
    hand()[0]->blockStackCount = 4;
    EXPECT_EQ(choose(), hand()[1]);

    ai().SetTargetCharCtr(home().info.insideCharCtrList[0]);
    ai().DoShowUIDebug(true);
    player.frames(3);
    picture("enemy_hand");
    const auto shown = player.find("Offence/Default")->allBelow<ZVInGameUIPlayingBlockEnemyAIObject>();
    ASSERT_EQ(shown.size(), 7u);
    EXPECT_TRUE(shown[0]->object().find("subIcon")->activeSelf());
    EXPECT_FALSE(shown[1]->object().find("subIcon")->activeSelf());

    ai().OnSelectOffenceDefaultBlock();
    ai().UpdateBlock();
    EXPECT_EQ(spawnNumbers(), (std::vector{1, 3, 4, 5, 6, 7, 8}));

    for (const CharacterRef& character : guests().info.insideCharCtrList)
        character->info.noUseSwitch.currentNoUseSwitch.set(eAbilityLock::isNoUseBlock, true);
    EXPECT_FALSE(choose());
    EXPECT_EQ(hand().size(), 7u);
}

TEST_F(EnemyAITest, AShuffledHandFollowsTheSeed) {
    lineUp();
    const auto dealWith = [](uint32_t seed) {
        engine::globalRandom() = engine::Random(seed);
        deal({.Type = 0, .OneBlockProb = {1}});
        return spawnNumbers();
    };
    EXPECT_EQ(dealWith(5), dealWith(5));
    EXPECT_NE(dealWith(5), dealWith(6));
}

TEST_F(EnemyAITest, DoubleShotsNeedFifteenBlocksBetweenThem) {
    lineUp();
    const auto& inside = guests().info.insideCharCtrList;
    inside[0]->info.doubleSkillCharCtrList = {inside[1]};
    deal({.Type = 1, .ThreeBlockProb = {0.001f}, .DoubleShotProb = 1000});
    for (const EnemyBlockPtr& block : hand())
        EXPECT_EQ(block->curBlockType, block->no == 4 ? Offence_DoubleShoot : Offence);

    // Without a partner the double shot can't be thrown: the block with `no` 4, which has
    // `SpawnNo` 5, goes and 8 is drawn.
    inside[0]->info.doubleSkillCharCtrList.clear();
    ai().UpdateBlock();
    EXPECT_EQ(spawnNumbers(), (std::vector{1, 2, 3, 4, 6, 7, 8}));
}

TEST_F(EnemyAITest, DropsWhatNoLongerFitsTheCourt) {
    lineUp();
    deal({.Type = 1, .OneBlockProb = {1}});
    auto& team = guests().info;
    for (const EnemyBlockPtr& block : hand()) block->charCtr = team.insideCharCtrList[0];
    // Block 2 loses its thrower and block 3 is a pass with nobody left outside to take it, so both
    // go and 8 and 9 fill the hand.
    hand()[1]->charCtr = team.insideCharCtrList.back();
    hand()[2]->curBlockType = Offence_Pass;
    team.insideCharCtrList.pop_back();
    team.outsideCharCtrList.clear();
    ai().UpdateBlock();
    EXPECT_EQ(spawnNumbers(), (std::vector{1, 4, 5, 6, 7, 8, 9}));
}

TEST_F(EnemyAITest, AgainstPlayersAKnockOutDealsANewHand) {
    lineUp(eInGameRule::INGAME_MAINLEAGUE);
    deal({.Type = 1, .OneBlockProb = {1}});
    guests().info.insideCharCtrList.pop_back();
    // Losing a player from the inside list alone draws nothing here, so 7 stays last. Only the
    // shorter alive list brings a new hand, starting at 8.
    ai().UpdateBlock();
    EXPECT_EQ(hand().back()->SpawnNo, 7);
    guests().info.aliveCharCtrList.pop_back();
    ai().UpdateBlock();
    EXPECT_EQ(hand().front()->SpawnNo, 8);
}

TEST_F(EnemyAITest, AnswersWithoutRulesAndWithoutATeam) {
    lineUp();
    // This clears the team as well as the rules. A table alone is not enough to choose from; with
    // a team, even an empty table gives a block.
    ai().info = {};
    EXPECT_FALSE(choose());
    ai().SetSpawnOfnBlockTableData({});
    EXPECT_FALSE(choose());
    ai().SetTeamCtr(&guests());
    ai().SetSpawnOfnBlockTableData({});
    EXPECT_TRUE(choose());
}

}  // namespace
}  // namespace zorvane
