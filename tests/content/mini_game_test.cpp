/*
 * Plays the sliding puzzle by touches, as a player would while the game loads. The fixture goes to
 * the log-in, puts the puzzle's view on the UI root and counts the calls that start the game. To
 * solve a board, solution reads the cells of the pieces and searches for the moves, and solve
 * touches the pieces in that order; other tests move or hold pieces themselves.
 */
#include <gtest/gtest.h>

#include "engine/base/random.h"
#include "engine/layouts/template.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/zorvane_application.h"
#include "game/content/mini_game_sliding_puzzle.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

class MiniGameTest : public GameTest {
protected:
    MiniGameTest() {
        // Seeded before the view is made, so that each run meets the same boards.
        engine::globalRandom() = engine::Random(7);
        reachLogin();
        view = engine::instantiate("StartLoading/MiniGame/MiniGame_Puzzle", engine::uiRoot());
        puzzle = view->get<MiniGameSlidingPuzzle>();
        puzzle->OnClickStartGame = [this] { ++begun; };
        player.frames(2);
    }
    // The gap is a piece like the others, the last of the nine.
    const PuzzlePiece& gap() const { return *puzzle->pieces().back(); }
    bool solved() const {
        return std::ranges::all_of(puzzle->pieces(),
                                   [](const auto& piece) { return piece->index == piece->originIndex; });
    }
    // The touches that solve the board: a search over the boards that the gap can reach.
    std::vector<std::string> solution() const;
    void solve() {
        // The whole path is worked out once, before the first touch changes the board.
        for (const std::string& piece : solution()) ASSERT_TRUE(player.touch("MiniGame_Puzzle/Puzzle/" + piece));
    }

    engine::Ref<engine::Object> view;
    engine::Ref<MiniGameSlidingPuzzle> puzzle;
    int begun = 0;
};

std::vector<std::string> MiniGameTest::solution() const {
    using Board = std::string;  // the piece in each cell; '8' is the gap
    Board first(9, ' ');
    for (size_t i = 0; i < 9; ++i) {
        const PuzzleCell cell = puzzle->pieces()[i]->index;
        // Here x is the row and y the column: cell (1, 2) becomes 1 * 3 + 2 = 5.
        first[static_cast<size_t>(cell.x * 3 + cell.y)] = static_cast<char>('0' + i);
    }
    // For each board seen, the board before it and the piece that moved. Boards are visited by
    // their number of moves, so the first way to a board is also a shortest one.
    std::map<Board, std::pair<Board, char>> cameFrom{{first, {}}};
    const Board done = "012345678";
    for (std::vector<Board> edge{first}; !cameFrom.contains(done) && !edge.empty();) {
        std::vector<Board> next;
        for (const Board& board : edge) {
            const int at = static_cast<int>(board.find('8'));
            for (const int step : {-1, 1, -3, 3}) {
                const int to = at + step;
                // A sideways step must stay in its row: from cell 2, +1 gives 3, but 3 / 3 is 1
                // and 2 / 3 is 0.
                if (to < 0 || to > 8 || (std::abs(step) == 1 && to / 3 != at / 3)) continue;
                Board moved = board;
                std::swap(moved[static_cast<size_t>(at)], moved[static_cast<size_t>(to)]);
                const char piece = board[static_cast<size_t>(to)];
                if (cameFrom.try_emplace(moved, board, piece).second) next.push_back(moved);
            }
        }
        edge = std::move(next);
    }
    std::vector<std::string> touches;
    // Walks back from the solved board, hence the reversal below. The names count from 1, so piece
    // '7' is touched as Puzzle8.
    for (Board board = done; board != first; board = cameFrom.at(board).first)
        touches.push_back("Puzzle" + std::to_string(cameFrom.at(board).second - '0' + 1));
    std::ranges::reverse(touches);
    return touches;
}

TEST_F(MiniGameTest, IsSolvedPictureAfterPictureUntilTheGameBegins) {
    EXPECT_FALSE(player.shown("Confirm"));
    ASSERT_TRUE(player.touch("GameStart/Play"));
    EXPECT_FALSE(player.shown("GameStart"));
    EXPECT_EQ(player.textOf("Guide"), "Slide the pieces into place while you wait.");
    ASSERT_FALSE(solved());
    const auto picture = view->find("Center/Original/Texture")->get<engine::SpriteRenderer>();
    const std::string first = picture->sprite();

    solve();
    EXPECT_TRUE(solved());
    EXPECT_TRUE(player.shown("Complete"));
    EXPECT_EQ(player.textOf("Confirm"), "Next picture");
    ASSERT_TRUE(player.touch("Confirm"));
    EXPECT_NE(picture->sprite(), first);
    EXPECT_FALSE(solved());
    EXPECT_FALSE(player.shown("Complete"));
    EXPECT_EQ(begun, 0);

    // The new board is still unsolved: the end of loading is enough to offer the start.
    puzzle->OnResourceLoadFinished();
    EXPECT_EQ(player.textOf("Confirm"), "Start the game");
    ASSERT_TRUE(player.touch("Confirm"));
    EXPECT_EQ(begun, 1);
}

TEST_F(MiniGameTest, OnlyNeighboursOfTheGapMove) {
    player.touch("GameStart/Play");
    for (const auto& piece : puzzle->pieces()) {
        // Both cells are read before the touch, and anew for each piece, since a move changes
        // them. The gap is at distance 0 from itself and so has to stay.
        const PuzzleCell before = piece->index, free = gap().index;
        const bool isNear = std::abs(before.x - free.x) + std::abs(before.y - free.y) == 1;
        player.touch("MiniGame_Puzzle/Puzzle/" + piece->object().name());
        EXPECT_EQ(piece->index, isNear ? free : before) << piece->object().name();
    }
}

TEST_F(MiniGameTest, TestersSolveItByHoldingAPiece) {
    player.touch("GameStart/Play");
    const auto game = ZorvaneApplication::Instance();
    game->ServerAddressType = eServerIPType::SERVER_LIVE;
    player.hold("Puzzle/Puzzle8", 6);
    EXPECT_FALSE(solved());
    game->ServerAddressType = eServerIPType::SERVER_QA;
    // Time after the release does not count: 3 held and 4 waited leave the board as it is, 6 held
    // solve it.
    player.hold("Puzzle/Puzzle1", 3);
    player.seconds(4);
    EXPECT_FALSE(solved());
    player.hold("Puzzle/Puzzle8", 6);
    EXPECT_TRUE(solved());
    EXPECT_TRUE(player.shown("Complete"));
}

}  // namespace
}  // namespace zorvane
