// How the board follows a card that a finger or auto play drags.

#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_slot_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/tables/row.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using Board = ZVInGamePlayingBlockManager;

// Connects a card to the board. A card has to come through here before it is used, or its taps and
// drags would not reach the board.
void Board::InitOffenceBlockObject(const BlockCard& inBlockObject) {
    const BlockCard card = inBlockObject;
    if (!card) return;
    card->SetTargetCharCtr(info.targetCharCtr);
    card->SetDragCollisionPosX(placeX(BLOCK_COUNT_MAX - 1), placeX(0));
    card->SetBlockDragable(info.isOffenceDragable);
    card->info.onSelectListener = [this, card] { DoSelectOffenceBlock(card, {}); };
    card->info.onDragListener = [this, card] { beginDrag(card); };
    card->info.onDropListener = [this, card] { drop(card); };
    card->info.onDragSlotChangeListener = [this, card](const SlotRef& slot) { moveDraggedCard(card, slot->info.no); };
}

void Board::SetOffenceBlockDragable(bool inBool, const std::vector<int>& inBlockNoList) {
    // An empty list means the whole board and also sets the board's own switch. With numbers, only
    // the cards on those places change.
    if (inBlockNoList.empty()) info.isOffenceDragable = inBool;
    // Runs over a copy, so a change to the board's list on the way cannot break the loop.
    for (const BlockCard& card : BlockCards(cards()))
        if (card && (inBlockNoList.empty() || engine::contains(inBlockNoList, card->info.no)))
            card->SetBlockDragable(inBool);
}

// The allowance depends on how many characters are inside. Without a limit both counts are 0, and
// `OnOfnBlockDropResult` takes a maximum of 0 as unlimited.
void Board::ResetOffenceBlockDragCount() {
    const bool limited = debugSwitch.isUseOfnBlockDragCount && info.teamCtr;
    info.curOffenceBlockMoveCount = info.curOffenceBlockMoveCountMax =
        limited ? atLevel(initParams.offenceBlockMoveCountList,
                          static_cast<int>(info.teamCtr->info.insideCharCtrList.size()))
                : 0;
}

void Board::beginDrag(const BlockCard& card) {
    // A card that the board does not follow, such as under a second finger, stays in its slot.
    if (!info.isOffenceDragable || info.isOffenceDraging || !isOnBoard(card)) {
        if (card != info.curDragingBlockObj) card->cancelDrag();
        return;
    }
    info.isOffenceDraging = true;
    info.curDragingBlockObj = card;
    info.curDraingBlockSlotNo = card->info.no;
    // Without a limit this simply runs below 0.
    --info.curOffenceBlockMoveCount;
    ResetBlockGroup();
    engine::stopTweens(card);
    // Keeps the world position, so the card does not jump when it changes its parent.
    card->object().setParent(viewInfo.UIOffenceBlockParentObject, engine::Keep::World);
    card->SetPanelDepth(BLOCK_COUNT_MAX * 100 + 50);  // above the other cards, but below whatever covers the match
    engine::scaleTo(card, 1.2f, {.time = 0.2f, .ease = Ease::OutBack});
    SendHangEvent("OnDragOffenceBlock", card);
}

// May be called many times on the way across one slot. Only a new place moves the other cards,
// which may then merge among themselves while the dragged card stays out of it.
void Board::moveDraggedCard(const BlockCard& card, int place) {
    if (card != info.curDragingBlockObj || place == info.curDraingBlockSlotNo) return;
    info.curDraingBlockSlotNo = place;
    insertDraggedCard();
    slideCardsHome([this] { UpdateOffenceBlockGroup({}); });
}

// Takes the card out before putting it in again, so the place counts without it. In a, b, c, d, e
// with b dragged to place 3, the list shrinks to a, c, d, e and becomes a, c, d, b, e. Places past
// the end mean the end. A card that is no longer on the board is not put back.
void Board::insertDraggedCard() {
    if (!info.curDragingBlockObj || std::erase(cards(), info.curDragingBlockObj) == 0) return;
    const auto place = std::clamp<std::ptrdiff_t>(info.curDraingBlockSlotNo, 0, std::ssize(cards()));
    cards().insert(cards().begin() + place, info.curDragingBlockObj);
}

void Board::drop(const BlockCard& card) {
    if (!card || card != info.curDragingBlockObj) return;
    // Has to come before the slide, which leaves out the dragged card: otherwise this one would
    // stay where it was let go.
    forgetDrag();
    engine::stopTweens(card, "scaleto");
    engine::scaleTo(card, 1, {.time = 0.2f, .ease = Ease::InBack});
    slideCardsHome();
    // By the clock rather than by the slides, whose completions a newer slide would drop.
    after(kSlideTime + ZVInGameUIPlayingBlockSlotObject::kSettleTime, [this, card] {
        // Slots and depths are settled before neighbours merge, and the drop is reported only
        // after the merging is done.
        DoUpdateOffenceBlocks_Setting();
        UpdateOffenceBlockGroup([this, card] { OnOfnBlockDropResult(card); });
    });
}

void Board::dropDraggedCard() {
    if (const BlockCard card = info.curDragingBlockObj) card->DoDrop();
    // Ends the drag even if the drop did not reach the board.
    forgetDrag();
}

void Board::forgetDrag() {
    info.isOffenceDraging = false;
    info.curDragingBlockObj = nullptr;
    info.curDraingBlockSlotNo = -1;
}

// With a maximum of 2, the second drag brings the count to 0 and its drop locks the cards. The
// event is sent either way.
void Board::OnOfnBlockDropResult(const BlockCard& inBlockObject) {
    const bool usedUp = debugSwitch.isUseOfnBlockDragCount && info.curOffenceBlockMoveCountMax > 0 &&
                        info.curOffenceBlockMoveCount <= 0;
    if (info.offenceBlockCtr.isSelectable) SetOffenceBlockDragable(!usedUp);
    SendHangEvent("OnDropOffenceBlock", inBlockObject);
}

void Board::DoActionDragDropOffenceBlock(BlockCard inBlock, int inDropNo, bool inIsForce, float inTime,
                                         Action<> inOnFinish) {
    const int place = std::clamp(inDropNo, 0, BLOCK_COUNT_MAX - 1);
    if (!inBlock || !cardAt(place)) return inOnFinish();
    if (inIsForce) {
        // Locks every card against the player, then sets only the board's switch again, because
        // `beginDrag` refuses without it. The cards are unlocked when the drop is handled.
        SetOffenceBlockDragable(false);
        info.isOffenceDragable = true;
    }
    inBlock->DoDrag();
    // The board may have refused the drag, for instance because another card is being dragged.
    if (inBlock != info.curDragingBlockObj) return inOnFinish();

    // The slots are crossed by its way and not by contacts, which a fast match would skip between two frames.
    const auto cross = [this, inBlock](engine::Vec3 at) { moveDraggedCard(inBlock, placeAt(at.x)); };
    const engine::Vec3 goal{placeX(place), 0, 0};
    engine::moveTo(inBlock, goal, {.time = inTime, .ease = Ease::OutQuart, .onUpdate = cross});
    // The card may have been let go on the way, so it is checked again. The last step sets the
    // goal itself and does not rely on the tween having got there. `inOnFinish` runs in both
    // cases.
    after(inTime + 0.1f, [=, this] {
        if (inBlock && inBlock == info.curDragingBlockObj) {
            inBlock->object().setPosition(goal);
            cross(goal);
            inBlock->DoDrop();
        }
        after(0.1f, inOnFinish);
    });
}

}  // namespace zorvane
