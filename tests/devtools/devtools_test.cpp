/*
 * Checks models of the development tools on bare worlds, without opening a scene: the rating of
 * three taps, the blocks chosen by a click, the timing bar and the text of the result view. Each
 * test makes the objects it needs and reads the outcome straight from their fields or return
 * values.
 */
#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "game/devtools/debug/result_debug_view.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/devtools/shoot_test/shoot_test.h"

namespace zorvane {

using namespace engine;

namespace {

using enum TimingRating;

TEST(OlderMatch, ThreeTapsComeToOneRating) {
    EXPECT_EQ(combinedRating({GOOD, GOOD, GOOD}), GOOD);
    EXPECT_EQ(combinedRating({PERFECT, PERFECT, PERFECT}), PERFECT);
    // The result is neither the worst tap nor an average: one MISS spoils two PERFECT, yet beside
    // two BAD it gives GOOD.
    EXPECT_EQ(combinedRating({PERFECT, PERFECT, MISS}), MISS);
    EXPECT_EQ(combinedRating({BAD, BAD, MISS}), GOOD);
    EXPECT_EQ(combinedRating({BAD, BAD, BAD}), BAD);
}

TEST(OlderMatch, AClickChoosesARunOfUpToThreeBlocks) {
    // Blocks, the slot clicked counted from 1, and the slots chosen in order, the clicked one
    // first. The side taken next depends on the place on the board: in .xxxx.. slot 4 goes on to 3
    // and 2, while slot 6, third in its run as well, takes 7 before 5. A gap ends the run.
    const std::tuple<std::string_view, int, std::string_view> cases[] = {
        {".xxxx..", 4, "432"}, {"..xxxx.", 4, "435"}, {"...xxxx", 4, "456"}, {"xxxx...", 2, "213"},
        {".xxx...", 2, "234"}, {"...xxxx", 6, "675"}, {"...xxx.", 6, "654"}, {"x.x....", 1, "1"}};
    for (const auto& [blocks, clicked, chosen] : cases) {
        World world;
        world.make("Stage")->add<StageManager>();
        const auto board = world.make("Board")->add<BlockSystemController>();
        for (const char kind : blocks) {
            const BlockRef block = board->blockList.emplace_back(world.make("Block")->add<BlockController>());
            block->SlotIndex = static_cast<int>(board->blockList.size());
            block->BlockAttribute = kind == 'x' ? BlockAttribute::STRIKER : BlockAttribute::PASS;
        }
        board->RegisterBlock(board->blockList[clicked - 1]);
        std::string slots;
        for (const BlockRef& block : board->SelectedBlockList) slots += std::to_string(block->SlotIndex);
        EXPECT_EQ(slots, chosen) << blocks;
    }
}

TEST(ShootScene, TheBarMissesAtItsFiftyFirstAdvance) {
    World world;
    const auto gauge = world.make("Gauge")->add<TestTimingController>();
    gauge->run(gauge->ProgressTimingGaugeBar());
    // Starts at 1 because run() already makes the first advance; 50 steps add the rest. The limit
    // of 100 ends the loop if no MISS comes.
    int advances = 1;
    for (; gauge->TimingRating() != MISS && advances < 100; ++advances) world.step(0.016f);
    EXPECT_EQ(advances, 51);
}

TEST(ResultDebugView, NumbersItsLinesInParagraphs) {
    World world;
    const auto view = world.make("View")->add<ZVInGameUIResultDebugViewObj>();
    EXPECT_EQ(view->GetDebugString(), "");
    view->SetData(std::make_shared<BattleResultBase>(BattleResultBase{.outCount = 2, .killCount = -3, .passCount = 9}));
    // Numbers run on across paragraphs, and the blank line stands only between them, so the text
    // ends with a single line break.
    EXPECT_TRUE(view->GetDebugString().starts_with("1. outCount : 2 \n2. killCount : -3 \n\n3. "));
    EXPECT_TRUE(view->GetDebugString().ends_with("13. passCount : 9 \n"));
}

}  // namespace

}  // namespace zorvane
