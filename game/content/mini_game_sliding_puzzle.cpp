/*
 * Runs a sliding puzzle of three by three cells that the player can solve while the game loads.
 * puzzlePieces holds the pieces in a fixed order with the gap last; a move only swaps their index
 * cells, placePieces then sets the positions, and CheckComplete compares each index with its
 * originIndex. created has to run first, since everything else counts on the pieces it finds.
 * loadCompleted decides what the confirm button does: go on to the next puzzle, or start the game.
 */
#include "game/content/mini_game_sliding_puzzle.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/random.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/touch.h"
#include "game/app/zorvane_application.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::format;

COMPONENT(PuzzlePiece)
COMPONENT(MiniGameSlidingPuzzle)

namespace {

constexpr int kSide = 3;
constexpr float kCellSize = 200;
constexpr int kShuffleSteps = 100;
constexpr float kBackDoorSeconds = 5;
constexpr const char* kPictures = "StartLoading/MiniGame/";

// In a cell x is the row, counted downwards, and y the column. Cell {2, 0} lies at (-200, -400),
// and {0, 1} at the origin.
engine::Vec3 placeOf(PuzzleCell cell) {
    return {(static_cast<float>(cell.y) - 1) * kCellSize, static_cast<float>(-cell.x) * kCellSize, 0};
}

}  // namespace

void MiniGameSlidingPuzzle::created() {
    engine::hide(labelGuide);
    if (m_buttonGameStart) m_buttonGameStart->onClick.set(this, &MiniGameSlidingPuzzle::OnClickButtonGameStart);
    if (buttonConfirm) buttonConfirm->onClick.set(this, &MiniGameSlidingPuzzle::OnClickButtonConfirm);
    if (const auto original = object().find("Center/Original/Texture"))
        srOriginal = original->get<engine::SpriteRenderer>();
    findPieces();
    miniGameList = tables().GetTableData<TABLEDATA::JMiniGame>();
}

void MiniGameSlidingPuzzle::findPieces() {
    for (int i = 0; i < PUZZLE_LENGTH; ++i) {
        // The last piece is the gap, which is why puzzlePieces.back() means the gap in the rest of
        // the code.
        const std::string name = i + 1 < PUZZLE_LENGTH ? format("Puzzle{0}", i + 1) : "NoBlock";
        const auto found = object().find("Center/Puzzle/" + name);
        if (!found) throw std::runtime_error("the puzzle has no piece " + name);
        const auto piece = found->getOrAdd<PuzzlePiece>();
        // Piece 5 belongs in row 5 / 3 = 1 and column 5 % 3 = 2.
        piece->originIndex = piece->index = {i / kSide, i % kSide};
        piece->OnClickPiece = [this](PuzzlePiece& clicked) { OnClickPiece(clicked); };
        piece->OnPressPiece = [this](bool down) { OnPressPiece(down); };
        puzzlePieces.push_back(piece);
    }
}

void MiniGameSlidingPuzzle::NextPuzzle() {
    engine::show(labelGuide);
    engine::hide(goConfirm);
    engine::hide(goComplete);
    // Without rows the pictures stay as they are, and the pieces are shuffled all the same.
    if (!miniGameList.empty()) {
        // Starts over after the last row: of three rows, 2 is followed by 0.
        currentMiniGameIndex = (currentMiniGameIndex + 1) % static_cast<int>(miniGameList.size());
        const JMiniGameData& row = *miniGameList[currentMiniGameIndex];
        const std::string picture = kPictures + row.IllustFilename;
        if (srOriginal) srOriginal->setSprite(picture);
        // In the order of puzzlePieces, so that block 1 goes to the first piece. The gap gets no
        // picture.
        const std::string* const blocks[] = {&row.Block_num1, &row.Block_num2, &row.Block_num3, &row.Block_num4,
                                             &row.Block_num5, &row.Block_num6, &row.Block_num7, &row.Block_num8};
        for (size_t i = 0; i < std::size(blocks); ++i)
            if (const auto image = puzzlePieces[i]->object().get<engine::SpriteRenderer>())
                image->setSprite(*blocks[i], picture + "_Puzzle");
    }
    ShufflePieceIndex();
}

// The gap walks over the board, so that every board can be solved.
void MiniGameSlidingPuzzle::ShufflePieceIndex() {
    for (int i = 0; i < kShuffleSteps; ++i) {
        // Asked anew for each step, as the gap has moved. It has two neighbours in a corner, three
        // at an edge and four in the middle.
        const auto near = neighbours(puzzlePieces.back()->index);
        swapWithGap(*near[engine::globalRandom().whole(0, static_cast<int>(near.size()))]);
    }
    // Only the end of the walk is shown, not its steps.
    placePieces();
}

// Left, right, above and below.
std::vector<engine::Ref<PuzzlePiece>> MiniGameSlidingPuzzle::neighbours(PuzzleCell cell) const {
    std::vector<engine::Ref<PuzzlePiece>> found;
    for (const PuzzleCell& step : {PuzzleCell{0, -1}, {0, 1}, {-1, 0}, {1, 0}}) {
        // May lie off the board; no piece has such a cell, so edges need no test. From {0, 0} only
        // {0, 1} and {1, 0} are found.
        const PuzzleCell next{cell.x + step.x, cell.y + step.y};
        const auto piece = std::ranges::find(puzzlePieces, next, [](const auto& piece) { return piece->index; });
        if (piece != puzzlePieces.end()) found.push_back(*piece);
    }
    return found;
}

// Changes the cells only: the order of puzzlePieces must stay, and callers have to call
// placePieces afterwards.
void MiniGameSlidingPuzzle::swapWithGap(PuzzlePiece& piece) { std::swap(piece.index, puzzlePieces.back()->index); }

void MiniGameSlidingPuzzle::placePieces() {
    for (const auto& piece : puzzlePieces) piece->object().setPosition(placeOf(piece->index));
}

void MiniGameSlidingPuzzle::OnClickPiece(PuzzlePiece& piece) {
    // A piece can move only when the gap is among its neighbours; a click on any other changes no
    // cell.
    if (engine::contains(neighbours(piece.index), puzzlePieces.back())) swapWithGap(piece);
    placePieces();
    CheckComplete();
}

void MiniGameSlidingPuzzle::CheckComplete() {
    const auto isHome = [](const auto& piece) { return piece->index == piece->originIndex; };
    if (!std::ranges::all_of(puzzlePieces, isHome)) return;
    engine::show(goComplete);
    ShowButton();
}

// Called when the puzzle is solved and when loading ends, in either order. If loading ends second,
// the button's text changes from next to start.
void MiniGameSlidingPuzzle::ShowButton() {
    engine::hide(labelGuide);
    engine::show(goConfirm);
    setText(labelConfirmButton, GetUIText(loadCompleted ? "MiniGame_Btn_Start" : "MiniGame_Btn_Next"));
    if (loadCompleted) engine::hide(m_objGameStart);
}

// The button appears even if the puzzle is unsolved, so the player need not finish it to start the
// game.
void MiniGameSlidingPuzzle::OnResourceLoadFinished() {
    loadCompleted = true;
    ShowButton();
}

void MiniGameSlidingPuzzle::OnClickButtonGameStart() {
    engine::hide(m_objGameStart);
    engine::show(labelGuide);
    setText(labelGuide, GetUIText("MiniGame_Info"));
}

void MiniGameSlidingPuzzle::OnClickButtonConfirm() {
    engine::hide(goConfirm);
    // Asks for the state at the time of the click, so loading that ended since the last puzzle
    // counts.
    if (loadCompleted) return OnClickStartGame();
    NextPuzzle();
}

// Testers need not solve it.
void MiniGameSlidingPuzzle::OnPressPiece(bool down) {
    if (ZorvaneApplication::Instance()->ServerAddressType == eServerIPType::SERVER_LIVE) return;
    // Press and release both refill the five seconds, so shorter holds do not add up.
    pressTime = kBackDoorSeconds;
    isPressed = down;
}

void MiniGameSlidingPuzzle::update() {
    // Once the time has run out this returns early, so BackDoor runs once for each press, however
    // long it lasts.
    if (!isPressed || pressTime <= 0) return;
    pressTime -= engine::frameTime();
    if (pressTime <= 0) BackDoor();
}

void MiniGameSlidingPuzzle::BackDoor() {
    engine::touches().cancelClick();  // the release moves nothing
    // Sends the gap home as well; CheckComplete then finds the board solved and goes on as after a
    // real solution.
    for (const auto& piece : puzzlePieces) piece->index = piece->originIndex;
    placePieces();
    CheckComplete();
}

}  // namespace zorvane
