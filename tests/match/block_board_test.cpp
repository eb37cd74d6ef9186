/*
 * Checks the board of cards from which an attack is chosen: merging, dragging, choosing,
 * refilling, the timing gauge and auto play. A test lays a hand written as letters, acts through
 * touches or direct calls, lets time pass, and reads the board back as text in the same notation.
 * Two counters record how often the board reports a selection and an action to the turn engine.
 * Further tests cover the spawn chances, the stacked bar and a whole match under random touches.
 */
#include <gmock/gmock.h>

#include "engine/base/json.h"
#include "engine/widgets/label.h"
#include "game/app/state/game_manager.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/lifecycle/hang_event_manager.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/teams/blocks/sample_hand.h"
#include "game/match/teams/blocks/stack_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_slot_object.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using testing::ElementsAre;
using Card = ZVInGameUIPlayingBlockObject;
using Result = eOfnBlockTimingEventResultType;
using enum eGamePlayingBlockType;

// Boards are written as sample hands; a digit tells how many have merged.
class BlockBoardTest : public MatchTest {
protected:
    void SetUp() override {
        lineUp();
        // A copy of the list, so letters keep their characters even when a test takes someone out
        // of the team.
        inside = home().info.insideCharCtrList;
        // Takes the place of the turn engine's handlers, so a choice is counted here and the turn
        // does not move on by itself.
        board().info.onSelectOffenceBlock = [this] { ++commits; };
        board().info.onActionOffenceBlock = [this] { ++actions; };
    }

    static ZVInGamePlayingBlockManager& board() { return *turns().initParams.playingBlockManager; }
    static BlockCards& cards() { return board().info.offenceBlockCtr.curBlockList; }
    static BlockCards& spent() { return board().info.offenceBlockCtr.usedBlockList; }
    static OffenceBlockTimingEventStruct& timing() { return board().info.ofnBlockTimingEventData; }
    // Counts card objects below the board, whether listed or not. A card that left the list but
    // not the scene shows up here.
    static size_t cardsInScene() { return board().object().allBelow<Card>().size(); }
    static std::string slot(int place) { return "BlockSlot_" + std::to_string(place); }

    // The board holds just these, merged as far as they lie side by side, and is open for a choice.
    void lay(std::string_view letters) {
        // The old cards go first. Spawning is switched off before the turn changes, so that only
        // the written hand lies on the board; the second that follows leaves time for merging, and
        // the counters start at zero after all this.
        board().ResetGame();
        board().spawnNewBlocks = false;
        board().DoShowChangePlayingTurnTypeBlock(eGamePlayingTurnType::Offence, {});
        dealSampleHand(board(), letters);
        player.seconds(1);
        board().SetBlockSelectable(true);
        board().SetOffenceBlockDragable(true);
        commits = actions = 0;
    }

    // Writes one letter for a group and its size if above 1, so two merged cards of the first
    // character beside one of the second read "A2B". Characters are lettered by their place in the
    // initial line-up.
    std::string read() const {
        std::string text;
        for (const BlockCard& card : cards()) {
            const auto character = std::ranges::find(inside, card->info.charCtr) - inside.begin();
            // The text is indexed by the number of the block type, so its order has to follow the
            // enum: 2 gives W for a double shot, 3 gives P for a pass and 4 gives x for a disturb
            // card.
            text += card->is(Offence) ? static_cast<char>('A' + character)
                                      : " AWPx"[static_cast<int>(card->info.curBlockType)];
            if (card->groupSize() > 1) text += std::to_string(card->groupSize());
        }
        return text;
    }

    // After merging or dragging, a card must hang below the slot that matches its place in the
    // list, without offset and at full size.
    void expectAllAtHome() const {
        for (int place = 0; place < std::ssize(cards()); ++place) {
            EXPECT_EQ(cards()[place]->object().parent()->name(), slot(place));
            EXPECT_EQ(cards()[place]->object().position().x, 0);
            EXPECT_EQ(cards()[place]->object().scale().x, 1);
        }
    }

    // Chains the two steps that open a turn: the second starts in the callback of the first.
    // Waiting for the flag also keeps it alive until the last callback has used it.
    void openAttack() {
        bool open = false;
        board().DoShowChangePlayingTurnTypeBlock(eGamePlayingTurnType::Offence, [&] {
            board().DoSelectActivePlayingTurnTypeBlock(true, [&] { open = true; });
        });
        ASSERT_TRUE(player.waitFor([&] { return open; }));
    }

    void lock(int character, eAbilityLock what) {
        inside[character]->info.noUseSwitch.currentNoUseSwitch.set(what, true);
    }

    std::vector<CharacterRef> inside;
    int commits = 0, actions = 0;
};

// Merging goes from the front: three equal cards give a pair and a single, and eight give two
// fours, as a group does not grow past four. Disturb and double shot cards stay single. The
// combine event comes once for BAAAAC and twice for the eight, hence 3.
TEST_F(BlockBoardTest, EqualNeighboursMergeIntoPairsAndFours) {
    int fours = 0;
    HangEventManager::Receive("OnOffenceBlockCombineSkill", &board(), [&](const HangEventSendStruct&) { ++fours; });
    for (const auto& [laid, merged] : {std::pair{"AAB", "A2B"},
                                       {"AAA", "A2A"},
                                       {"BAAAAC", "BA4C"},
                                       {"ABA", "ABA"},
                                       {"PPxxWW", "P2xxWW"},
                                       {"AAAAAAAAB", "A4A4B"}}) {
        lay(laid);
        EXPECT_EQ(read(), merged);
        expectAllAtHome();
    }
    EXPECT_EQ(fours, 3);
    lay("AAAABBPPC");
    picture("board");
    board().ResetGame();
    // Merged cards are objects of their own in the scene, so the reset has to remove those too.
    EXPECT_EQ(cardsInScene(), 0u);
}

// The glow must be switched on even if the merge happens while the screen is covered: the pair has
// it, the single card beside it does not.
TEST_F(BlockBoardTest, CardsThatMergeBehindThePowerSaveScreenGlowToo) {
    GameManager& game = *GameManager::ins();
    game.isRepeatBattle = true;
    game.SetPowerSaveMode(true);
    lay("AAB");
    EXPECT_TRUE(cards()[0]->object().find("Cover/boaderEffect")->activeSelf());
    EXPECT_FALSE(cards()[1]->object().find("Cover/boaderEffect")->activeSelf());
    // Both switches sit on the game manager and are put back to off after use.
    game.SetPowerSaveMode(false);
    game.isRepeatBattle = false;
}

TEST_F(BlockBoardTest, AFingerReordersCardsAndMergesThem) {
    struct Case {
        const char* laid;
        int from;
        float way, time;
        const char* left;
    };
    // Places run against the x axis, 114 to a place: -228 takes the first card of ABCA two places
    // on, where it meets the other A and gives BCA2. A way of -60 falls short and the card
    // returns. A drag must never count as a choice.
    for (const auto& [laid, from, way, time, left] : {
             Case{"ABCA", 0, -228, 0.4f, "BCA2"},
             {"ABCA", 3, 228, 0.04f, "A2BC"},  // a flick
             {"BAB", 1, -900, 0.6f, "B2A"},    // past the last card
             {"ABC", 1, -60, 0.2f, "ABC"},     // not far enough
             {"ABC", 2, 500, 0.2f, "CAB"},     // past the edge
         }) {
        lay(laid);
        player.drag(slot(from), {way, 30}, time);
        player.seconds(1);
        EXPECT_EQ(read(), left) << laid;
        EXPECT_EQ(commits, 0);
        expectAllAtHome();
    }
}

// A second slide begins as soon as the drag is over but before the card has come to rest. The drop
// must still be reported, once, and the card must be draggable again.
TEST_F(BlockBoardTest, ADropSettlesAlthoughANewerSlideFollows) {
    lay("ABC");
    int settled = 0, done = 0;
    HangEventManager::Receive("OnDropOffenceBlock", &board(), [&](const HangEventSendStruct&) { ++settled; });
    board().DoActionDragDropOffenceBlock(cards()[0], 2, true, 0.1f, [&] { ++done; });
    ASSERT_TRUE(player.waitFor([&] { return !board().info.isOffenceDraging; }));
    board().DoUpdateOffenceBlocks({});
    player.seconds(1);
    EXPECT_EQ(read(), "BCA");
    EXPECT_EQ(settled, 1);
    EXPECT_TRUE(cards()[0]->info.isDragable);

    // Place 7 does not exist among three cards. The callback is expected within the call, as no
    // frame runs before the check; a caller waiting for it would otherwise hang.
    board().DoActionDragDropOffenceBlock(cards()[0], 7, true, 0.1f, [&] { ++done; });
    EXPECT_EQ(done, 2) << "towards an empty place";
}

// Two drags are carried out, ABC to BAC and back. The third has no effect, where a free one would
// give BAC again.
TEST_F(BlockBoardTest, TheDragLimitEndsDragging) {
    board().debugSwitch.isUseOfnBlockDragCount = true;
    board().initParams.offenceBlockMoveCountList = {9, 2};
    lay("ABC");
    for (const char* left : {"BAC", "ABC", "ABC"}) {
        player.drag(slot(0), {-114, 0});
        player.seconds(1);
        EXPECT_EQ(read(), left);
    }
}

// After merging, the pair lies at place 2 with a disturb card on either side. Choosing it spends 2
// + 2 = 4 cards, and the touch on place 0 right after it comes too late to count.
TEST_F(BlockBoardTest, AChoiceSpendsTheGroupAndTheDisturbCardsBesideIt) {
    lay("BxAAxBx");
    player.touch(slot(2));
    player.touch(slot(0));
    EXPECT_EQ(commits, 1);
    EXPECT_EQ(actions, 1);
    ASSERT_EQ(spent().size(), 4u);
    EXPECT_EQ(Card::GetOffenceActionType(spent()[0]), eOffenceActionType::PowerShoot);
    EXPECT_EQ(turns().info.useCountDisturbBlockDestroyDouble, 1);
    player.seconds(1);
    board().OnSelectOffenceBlock();
    // With the middle gone the two B cards become neighbours and merge. Seven cards less four
    // leave three in the scene, as a pair consists of two.
    EXPECT_EQ(read(), "B2x");
    EXPECT_EQ(cardsInScene(), 3u);

    // A chosen disturb card is spent alone, without the equal one beside it, and makes a miss.
    lay("xxA");
    player.touch(slot(0));
    ASSERT_EQ(spent().size(), 1u);
    EXPECT_EQ(Card::GetOffenceActionType(spent()[0]), eOffenceActionType::MissShoot);
}

// Both reports must come even without a card, or a turn engine that waits for them would stay
// where it is.
TEST_F(BlockBoardTest, AChoiceWithoutACardTellsTheTurnEngineBothSteps) {
    lay("A");
    board().DoSelectOffenceBlock(nullptr, {});
    EXPECT_EQ(commits, 1);
    EXPECT_EQ(actions, 1);
    EXPECT_TRUE(spent().empty());
}

// The tap brings a message that goes away by itself, and no choice is reported.
TEST_F(BlockBoardTest, ATapInTheOtherSidesTurnOnlySaysSo) {
    lay("A");
    board().DoShowChangePlayingTurnTypeBlock(eGamePlayingTurnType::Defence, {});
    player.seconds(1);
    player.touch(slot(0));
    EXPECT_TRUE(player.shown("BlockBoard/ToastMessage"));
    picture("board_toast");
    player.seconds(1);
    EXPECT_FALSE(player.shown("BlockBoard/ToastMessage"));
    EXPECT_EQ(commits, 0);
}

// A long press on a merged pair chooses nothing, while the same press on the single card beside it
// does.
TEST_F(BlockBoardTest, ALongPressOnAPairDoesNotChooseIt) {
    lay("AAB");
    player.hold(slot(0), 0.7f);
    EXPECT_EQ(commits, 0);
    player.frames(2);
    player.hold(slot(1), 0.7f);
    EXPECT_EQ(commits, 1);
}

// The first character may not use the skill and the second may not use cards. In A4A2BW that
// leaves only the pair: the four would need the skill.
TEST_F(BlockBoardTest, LocksAndCoolTimesHoldCardsBack) {
    lock(0, eAbilityLock::isCantOffenceSkill);
    lock(1, eAbilityLock::isNoUseBlock);
    for (const int character : {1, 2})
        inside[character]->GetSkillInvoke(eCharacterSkillType::Special_Main)->curTurnCountType =
            eSkillTurnCountType::Time;
    const auto skill = inside[2]->GetSkillInvoke(eCharacterSkillType::Special_Main);
    skill->curCooltime = 3;
    lay("AAAAAABW");
    ASSERT_EQ(read(), "A4A2BW");
    EXPECT_THAT(board().GetSelectableBlockList(), ElementsAre(cards()[1]));
    picture("board_locks");

    // The four is held back by the cool time of 3, which its label shows, while the single card
    // beside it can be played. Once the time is 0 the whole board can be chosen.
    lay("CCCCD");
    EXPECT_THAT(board().GetSelectableBlockList(), ElementsAre(cards()[1]));
    EXPECT_EQ(player.textOf(slot(0) + "/Cover/value"), "3");
    skill->curCooltime = 0;
    player.seconds(0.5f);
    EXPECT_EQ(board().GetSelectableBlockList(), cards());
}

// Before the attack opens, B leaves the court, nobody remains outside to pass to, and no partners
// are left for a double shot. Their cards and the disturb card go, and of A, A, C, A the first two
// then merge.
TEST_F(BlockBoardTest, AnAttackOpensWithoutWhatCannotBePlayed) {
    lay("ABPAxCWA");
    std::erase(home().info.insideCharCtrList, inside[1]);
    home().info.outsideCharCtrList.clear();
    for (const CharacterRef& character : inside) character->info.doubleSkillCharCtrList.clear();
    openAttack();
    player.seconds(2);
    EXPECT_EQ(read(), "A2CA");
    EXPECT_EQ(cardsInScene(), 4u);
}

// An attack fills three cards up to nine, and opening another with a full board adds none.
TEST_F(BlockBoardTest, ATurnRefillsEveryPlaceOnce) {
    board().info.playerOffenceBlockSpawn.isNoUseSpawnDisturbBlock = true;
    lay("ABC");
    board().spawnNewBlocks = true;
    openAttack();
    EXPECT_EQ(cardsInScene(), 9u);
    openAttack();
    EXPECT_EQ(cardsInScene(), 9u);

    // At 100 percent each free draw would be a pass. With only a double shot on the board, the
    // last of three new cards has to be a character's all the same.
    board().info.playerOffenceBlockSpawn.passBlockProb = 100;
    lay("W");
    const BlockCards made = board().SpawnOffenceBlocks(3);
    EXPECT_TRUE(made[0]->is(Offence_Pass) && made[1]->is(Offence_Pass));
    EXPECT_TRUE(made[2]->is(Offence)) << "no board is left without a character";
    // The four passes lie merged at one place but count as four cards, which is the limit, so no
    // further pass is drawn.
    lay("PPPP");
    EXPECT_FALSE(board().SpawnOffenceBlocks(2)[0]->is(Offence_Pass)) << "four that have merged are still four";
}

// The arrow depends on the pair of elements: PASSION is strong against COURAGE, weak against
// FIGHTING and even with itself, where neither arrow is shown.
TEST_F(BlockBoardTest, ACardShowsItsPlayerAndHowTheirElementFaresAgainstTheTarget) {
    inside[0]->info.playerType = eElementalType::PASSION;
    lay("A");
    EXPECT_EQ(player.find(slot(0) + "/Card/MaskTexture/charIcon")->get<engine::Texture>()->name(),
              inside[0]->info.charData->thumbResourceName);
    const CharacterRef target = guests().info.insideCharCtrList[0];
    for (const auto& [element, up, down] : {std::tuple(eElementalType::COURAGE, true, false),
                                            {eElementalType::FIGHTING, false, true},
                                            {eElementalType::PASSION, false, false}}) {
        target->info.playerType = element;
        board().UpdateOffenceBlockTargetCharCtr(target);
        EXPECT_EQ(player.shown("charClassTypeIcon_Up"), up) << engine::enumName(element);
        EXPECT_EQ(player.shown("charClassTypeIcon_Down"), down) << engine::enumName(element);
    }
    // The element is changed without telling the board. The newly laid card must work out its
    // arrow from the target it was given earlier.
    target->info.playerType = eElementalType::COURAGE;
    lay("A");
    EXPECT_TRUE(player.shown("charClassTypeIcon_Up")) << "a new card knows the target";
}

// Follows the weights through one set of rules whose state changes from step to step, so the order
// of the checks matters. With all kinds possible the characters get 100 - 6 - 12 - 2 = 80; a kind
// that drops out leaves its share to them, as in 86 without a double shot.
TEST_F(BlockBoardTest, TheChancesFollowTheCourtAndTheBoard) {
    BlockSpawnForPlayerStruct rules{.doubleShotProb = 6, .passBlockProb = 12, .disturbBlockProb = 2};
    rules.SetTeamCtr(&home());
    const auto shares = [&](bool force = false) {
        std::vector<float> sums(4);
        // Adds up the weights by kind. Kinds are numbered from 1, hence the shift by one.
        for (const BlockChance& line : rules.chances(force)) sums[static_cast<int>(line.kind) - 1] += line.weight;
        return sums;  // characters, double shot, pass, disturb
    };
    for (const CharacterRef& character : inside)
        character->info.doubleSkillCharCtrList = home().info.outsideCharCtrList;
    EXPECT_THAT(shares(), ElementsAre(86, 0, 12, 2)) << "a partner outside has no part in a double shot";
    inside[0]->info.doubleSkillCharCtrList = {inside[1]};
    EXPECT_THAT(shares(), ElementsAre(80, 6, 12, 2));
    // Forced, only characters can be drawn, whatever the other chances say.
    EXPECT_THAT(shares(true), ElementsAre(100, 0, 0, 0));
    // Four passes and one double shot on the board use up both kinds, so only disturb's 2 is taken
    // from 100.
    rules.curPassBlockCount = 4;
    rules.curDoubleShotCount = 1;
    EXPECT_THAT(shares(), ElementsAre(98, 0, 0, 2));
    rules.curPassBlockCount = 0;
    // Without anyone outside there is no pass. Three characters at 22 each make 66, and the 22 of
    // the missing fourth is added to the disturb cards.
    home().info.outsideCharCtrList.clear();
    home().info.insideCharCtrList.pop_back();
    EXPECT_THAT(shares(), ElementsAre(66, 0, 0, 12 + 22));
    // With eight disturb cards on the board none may follow: three characters keep a quarter each,
    // 75, and the missing quarter goes to nobody.
    rules.curDisturbBlockCount = 8;
    EXPECT_THAT(shares(), ElementsAre(75, 0, 0, 0));
    rules.alwaysSpawnPassBlock = true;
    EXPECT_THAT(shares(), ElementsAre(66, 0, 12, 0));
    // Characters, passes and disturb cards are now all ruled out, and the draw must come back
    // empty.
    rules.isNoUseSpawnPass = true;
    home().info.insideCharCtrList.clear();
    EXPECT_FALSE(rules.DoSpawnOffenceBlock(false));
}

// The first touch chooses the card and starts the gauge, the second stops it, and a third must
// change nothing. A wait of 2 lets the gauge run out, so the action has already come before the
// second touch and the result is a miss.
TEST_F(BlockBoardTest, TheMomentOfTheTapGivesTheResult) {
    struct Case {
        const char* laid;
        float wait;
        Result result;
        float percent;
    };
    for (const auto& [laid, wait, result, percent] : {Case{"AAAA", 0.2f, Result::Bad, 0},
                                                      {"W", 1, Result::Great, 20},
                                                      {"AAAA", 1.35f, Result::Perfect, 35},
                                                      {"AAAA", 2, Result::Miss, 0}}) {
        lay(laid);
        // The match runs at 6.6 times its speed, yet the results follow the waits as written, so
        // the gauge must not speed up with it.
        engine::world().setTimeScale(6.6f);
        player.touch(slot(0));
        player.seconds(wait);
        EXPECT_EQ(actions, result == Result::Miss);
        if (result == Result::Great) picture("board_gauge");
        player.touch(slot(0));
        if (result == Result::Perfect) picture("board_gauge_result");
        player.touch(slot(0));
        player.seconds(0.3f);
        EXPECT_EQ(timing().curTimingResultType, result);
        EXPECT_EQ(timing().curAddDamagePercent, percent);
        EXPECT_EQ(actions, 1);
        EXPECT_FALSE(timing().timingFxObj);
    }
    // At exactly 0.3 the earlier entry still applies.
    EXPECT_EQ(timing().GetTimingResultType(0.3f), Result::Bad) << "an entry begins after its time";
}

// The pause comes at 0.6 and outlasts the gauge's normal run, but the result stays at Good. After
// the reset nothing may be reported late by the gauge that was still open.
TEST_F(BlockBoardTest, APauseFreezesTheGaugeAndAReplayEndsIt) {
    lay("AAAA");
    player.touch(slot(0));
    player.seconds(0.6f);
    board().DoPauseOfnBlockTimingEventTimer(true);
    player.seconds(3);
    EXPECT_EQ(timing().curTimingResultType, Result::Good);
    board().DoPauseOfnBlockTimingEventTimer(false);
    board().ResetGame();
    player.seconds(3);
    EXPECT_EQ(actions, 0);
    EXPECT_EQ(timing().curTimingResultType, Result::None);
}

// Four A cards lie apart. Auto play has to bring them together and then choose the four, which
// leaves BCD. The gauge must stop with the same time at either speed.
TEST_F(BlockBoardTest, AutoPlayGathersASpecialShotAtAnySpeed) {
    board().SetAutoPlay(true);
    for (const float speed : {1.65f, 6.6f}) {
        lay("ABACADA");
        engine::world().setTimeScale(speed);
        board().run(board().DoSelectOffenceBlockAtAutoSelectMode());
        ASSERT_TRUE(player.waitFor([&] { return actions == 1; }));
        EXPECT_EQ(Card::GetOffenceActionType(spent()[0]), eOffenceActionType::SpecialShoot);
        EXPECT_EQ(timing().curTimingTime, 0.35f);
        EXPECT_EQ(read(), "BCD");
    }
}

TEST_F(BlockBoardTest, AutoPlayPassesAsOftenAsTheRulesSay) {
    board().SetAutoPlay(true);
    for (const int chance : {0, 100}) {
        // Copies the global record, changes one chance and loads it back as a table with a single
        // entry. At 0 the pass on the board is left alone, at 100 it is chosen.
        JGlobalDataData rules = *tables().GetGlobalData();
        rules.BattleAutoPassProb = chance;
        tables().SetTableJsonData(TABLEDATA::JGlobalData, R"({"array":[)" + engine::toJson(rules) + "]}");
        lay("ABPC");
        board().run(board().DoSelectOffenceBlockAtAutoSelectMode());
        ASSERT_TRUE(player.waitFor([&] { return actions == 1; }));
        EXPECT_EQ(spent()[0]->is(Offence_Pass), chance == 100);
    }
}

// The bar keeps one stack for each character and adds passes and disturb cards; total counts the
// cards in them.
TEST_F(BlockBoardTest, TheStackedBarRefillsByPlacesAndSpendsOnce) {
    const auto bar = engine::world().make("Bar", &board().object())->add<StackBlockManager>();
    player.frames(1);
    bar->SetTeamController(&home());
    const auto total = [&] {
        int sum = bar->passBlock->stackCount + bar->disturbBlock->stackCount;
        for (const auto& stack : bar->charBlockArray) sum += stack->stackCount;
        return sum;
    };
    EXPECT_EQ(total(), 9);
    // A stack takes one place however high it is. Stacks of 4, 2 and 1 and one pass hold 8 cards
    // but only four of nine places, so five cards are added and the total is 13.
    for (int place = 0; const int count : {4, 2, 1, 0}) bar->charBlockArray[place++]->SetStackCount(count);
    bar->passBlock->SetStackCount(1);
    bar->OnSelectOffenceBlock();
    bar->SpawnBlocks();
    EXPECT_EQ(total(), 8 + 5);

    bar->onActionOffenceBlock = [this] { ++actions; };
    // The special shot costs four cards, so 9 becomes 5. The second touch finds the choice made
    // and must not spend four more.
    bar->charBlockArray[0]->SetStackCount(9);
    bar->SetBlockSelecable(true);
    player.seconds(0.5f);
    picture("stacked_bar");
    player.touch("Bar/specialButton");
    player.touch("Bar/specialButton");
    EXPECT_EQ(actions, 1);
    EXPECT_EQ(bar->offenceType, eOffenceActionType::SpecialShoot);
    EXPECT_EQ(bar->offenceChar, inside[0]);
    EXPECT_EQ(bar->charBlockArray[0]->stackCount, 5);

    // Puts a player from outside on the first place of the court. The stack there must pass to the
    // newcomer and start at 0, without the 5 cards of the one replaced.
    const CharacterRef newcomer = home().info.insideCharCtrList[0] = home().info.outsideCharCtrList[0];
    bar->OnChangedInsideCharacter();
    EXPECT_EQ(bar->charBlockArray[0]->charController, newcomer);
    EXPECT_EQ(bar->charBlockArray[0]->stackCount, 0);
}

// Two fingers press, drag and let go anywhere on the board, in every phase of a turn, and auto play comes and goes.
TEST_F(MatchTest, RestlessFingersNeverJamTheBoard) {
    start();
    const ZVInGamePlayingBlockManager& board = *turns().initParams.playingBlockManager;
    // A fixed seed makes the same touches come again, so a failure can be repeated.
    engine::Random whim(1);
    bool down[2] = {};
    // Runs until the match reaches its result; the limit on deeds turns a jammed board into a
    // failure instead of an endless loop.
    for (int deed = 0; match().info.curGameStatus < eGameStatus::Result; ++deed) {
        ASSERT_LT(deed, 10000);
        const int finger = whim.whole(0, 2);
        const engine::Vec2 pixel{whim.between(400, 1150), 650};
        const bool moves = down[finger] && whim.whole(0, 3) == 0;
        // A finger that is down moves in one case out of three. Otherwise the condition below
        // flips its state: a raised finger presses, and a held one is let go where the touch last
        // was.
        if (moves)
            engine::touches().move(pixel, finger);
        else if ((down[finger] = !down[finger]))
            engine::touches().press(pixel, finger);
        else
            engine::touches().release(engine::touches().current().position, finger);
        if (whim.whole(0, 40) == 0) turns().DoActionToggleAuto(whim.whole(0, 2) == 0);
        player.frames(whim.whole(1, 8));

        const BlockCards& cards = board.info.offenceBlockCtr.curBlockList;
        ASSERT_LE(std::ssize(cards), BLOCK_COUNT_MAX);
        // After each deed the listed cards must exist, be active and be listed once, whatever the
        // board is doing at that moment.
        for (const BlockCard& card : cards) {
            ASSERT_TRUE(card && card->object().activeSelf());
            ASSERT_EQ(std::ranges::count(cards, card), 1);
        }
    }
    EXPECT_TRUE(home().info.isLose || guests().info.isLose) << "the clock ran out";
}

}  // namespace
}  // namespace zorvane
