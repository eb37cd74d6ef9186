#pragma once

#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"
#include "game/tables/row.h"

namespace engine {
class Button;
class Label;
class SpriteRenderer;
}  // namespace engine

namespace zorvane {

struct JMiniGameData;

// A place on the board: the row from the top and the column from the left.
struct PuzzleCell {
    int x = 0;
    int y = 0;
    bool operator==(const PuzzleCell&) const = default;
};

// One piece of the picture, or the gap.
class PuzzlePiece : public engine::Component {
    FIELDS(PuzzlePiece, engine::Component)
    HANDLERS(OnClick, OnPress)
public:
    PuzzleCell originIndex;  // its home
    PuzzleCell index;        // where it lies now
    engine::Action<PuzzlePiece&> OnClickPiece;
    engine::Action<bool> OnPressPiece;

    void OnClick() { OnClickPiece(*this); }
    void OnPress(bool down) { OnPressPiece(down); }
};

// A picture in nine pieces to slide into place while the game's content arrives. Once it has, the button that offered
// the next picture begins the game.
class MiniGameSlidingPuzzle : public engine::Component {
    FIELDS(MiniGameSlidingPuzzle, engine::Component, goComplete, goConfirm, labelGuide, labelConfirmButton,
           buttonConfirm, m_objGameStart, m_buttonGameStart)
public:
    static constexpr int PUZZLE_LENGTH = 9;

    engine::Action<> OnClickStartGame;
    void OnResourceLoadFinished();

    void created() override;
    void started() override { NextPuzzle(); }
    void update() override;

    const std::vector<engine::Ref<PuzzlePiece>>& pieces() const { return puzzlePieces; }  // in home order, the gap last

private:
    void findPieces();
    void NextPuzzle();
    void ShufflePieceIndex();
    std::vector<engine::Ref<PuzzlePiece>> neighbours(PuzzleCell cell) const;
    void swapWithGap(PuzzlePiece& piece);
    void placePieces();
    void OnClickPiece(PuzzlePiece& piece);
    void OnPressPiece(bool down);
    void BackDoor();
    void CheckComplete();
    void ShowButton();
    void OnClickButtonGameStart();
    void OnClickButtonConfirm();

    engine::Ref<engine::Object> goComplete, goConfirm, m_objGameStart;
    engine::Ref<engine::Label> labelGuide, labelConfirmButton;
    engine::Ref<engine::Button> buttonConfirm, m_buttonGameStart;
    engine::Ref<engine::SpriteRenderer> srOriginal;
    std::vector<engine::Ref<PuzzlePiece>> puzzlePieces;

    Rows<JMiniGameData> miniGameList;
    int currentMiniGameIndex = -1;
    bool loadCompleted = false;
    bool isPressed = false;
    float pressTime = 0;  // until a held piece solves the puzzle
};

}  // namespace zorvane
