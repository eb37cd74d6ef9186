// How the board is refilled and laid out, and how neighbours merge.

#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "engine/widgets/widget.h"
#include "game/content/sound_manager.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_slot_object.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using Board = ZVInGamePlayingBlockManager;
using enum eGamePlayingBlockType;

namespace {

// Double shots, disturb blocks and character cards without a character stay single.
bool canMerge(const ZVInGameUIPlayingBlockObject& card) {
    return card.is(Offence_Pass) || (card.is(Offence) && card.info.charCtr);
}

// Two singles make a pair, and two pairs a four.
bool belongTogether(const ZVInGameUIPlayingBlockObject& a, const ZVInGameUIPlayingBlockObject& b) {
    // Sizes have to be equal, so a single beside a pair waits for another single. The upper limit
    // keeps two fours apart.
    return canMerge(a) && b.is(a.info.curBlockType) && a.info.charCtr == b.info.charCtr &&
           a.groupSize() == b.groupSize() && a.groupSize() <= POWERBLOCK_GROUP_COUNT;
}

}  // namespace

// One round of the board's update. Merges and spawns lead back here, so the rounds go on until no
// neighbours merge and no new cards are due, and `inOnFinish` is handed on until then.
void Board::DoUpdateOffenceBlocks(Action<> inOnFinish) {
    // Later steps leave out the dragged card, so a drag whose card is gone or hidden has to be
    // forgotten first.
    if (!info.curDragingBlockObj || !info.curDragingBlockObj->object().activeInScene()) forgetDrag();
    std::erase(cards(), nullptr);
    DoUpdateOffenceBlocks_Setting();
    if (std::ssize(cards()) >= BLOCK_COUNT_MAX) {
        // A full board also withdraws the request for new cards.
        spawnNewBlocks = false;
        return inOnFinish();
    }
    // New cards come once for each request, since `SpawnOffenceBlocks` clears the flag. The rounds
    // after that only merge and close gaps.
    if (spawnNewBlocks) return DoUpdateOffenceBlocks_Spawn(std::move(inOnFinish));
    UpdateOffenceBlockGroup([=, this] { DoUpdateOffenceBlocks_Spawn({}, inOnFinish); });
}

void Board::DoUpdateOffenceBlocks_Setting() {
    const int count = static_cast<int>(cards().size());
    for (int place = 0; place < count; ++place) {
        const BlockCard card = cardAt(place);
        if (!card) continue;
        card->UpdateView();
        if (card == info.curDragingBlockObj) continue;
        // The front card lies on top: with nine cards, place 0 gets 900 and place 8 gets 100. A
        // dragged card, at 950, is above them all.
        card->SetPanelDepth((count - place) * 100);
        if (const SlotRef slot = slotAt(place)) slot->SetBlockObject(card);
    }
}

void Board::DoUpdateOffenceBlocks_Spawn(Action<> inOnFinish) {
    DoUpdateOffenceBlocks_Spawn(SpawnOffenceBlocks(BLOCK_COUNT_MAX - static_cast<int>(cards().size())),
                                std::move(inOnFinish));
}

void Board::DoUpdateOffenceBlocks_Spawn(const BlockCards& inNewCards, Action<> inOnFinish) {
    for (const BlockCard& card : inNewCards) {
        cards().push_back(card);
        ZVInGameUtil::SetGameObjectParent(&card->object(), viewInfo.UIOffenceBlockParentObject);
        // One place beyond the last, from where the new cards slide in.
        card->object().setPosition({placeX(BLOCK_COUNT_MAX), 0, 0});
    }
    // Merges and new cards shift the list, so the dragged card goes back to the place it was last
    // dragged to.
    insertDraggedCard();
    slideCardsHome();
    // Does not wait for the slides that have just started.
    if (inNewCards.empty()) return inOnFinish();
    after(0.3f, [=, this] { UpdateOffenceBlockGroup([=, this] { DoUpdateOffenceBlocks(inOnFinish); }); });
}

void Board::slideCardsHome(const Action<>& onFinish) {
    // Waits for one report per card. Gaps, cards without a slot and the dragged card therefore
    // report at once below, or `onFinish` would never run.
    const Action<> arrived = whenAllDone(cards().size(), onFinish);
    for (int place = 0, count = static_cast<int>(cards().size()); place < count; ++place) {
        const BlockCard card = cardAt(place);
        const SlotRef slot = slotAt(place);
        if (card) {
            // Set for the dragged card too, as spending and auto play find a card's place and
            // neighbours by this number.
            card->info.no = place;
            card->SetFrontBlock(cardAt(place - 1));
        }
        if (!card || !slot || card == info.curDragingBlockObj) {
            arrived();
            continue;
        }
        slot->SetBlockObject(card);
        slot->DoAnimationMoveBlock(kSlideTime, arrived);
    }
}

BlockCards Board::SpawnOffenceBlocks(int inCount) {
    spawnNewBlocks = false;
    BlockSpawnForPlayerStruct& rules = info.playerOffenceBlockSpawn;
    // Counted afresh from the board. Passes count by group size, so a pair of them counts as 2,
    // while a merged character card counts as 1.
    rules.curCharBlockCount = rules.curDoubleShotCount = rules.curPassBlockCount = rules.curDisturbBlockCount = 0;
    for (const BlockCard& card : cards())
        if (card) rules.countOf(card->info.curBlockType) += card->is(Offence_Pass) ? card->groupSize() : 1;

    BlockCards made;
    for (int left = inCount; left > 0; --left) {
        // The last card is forced to be a character card if the board would otherwise have none.
        const BlockCard card = rules.DoSpawnOffenceBlock(left == 1 && rules.curCharBlockCount == 0);
        InitOffenceBlockObject(card);
        if (card) made.push_back(card);
    }
    return made;
}

int Board::GetSpawnOffenceBlockSelectIndex(const std::vector<int>& weights,
                                           const std::vector<eGamePlayingBlockType>& kinds) const {
    using Forced = eDebugOffenceBlockType;
    if (weights.empty()) return 0;
    const int drawn = ZVInGameUtil::GetRandomPercentKeyNameForIntArray(weights);
    const Forced forced = debugSwitch.forceSpawnOffenceBlockType;
    if (!debugSwitch.isForceSpawnOffenceBlock || forced == Forced::All) return drawn;
    // A forced character is an index into the weights, and the last index is not accepted: with
    // five weights, 0 to 3 are used and 4 falls back to the drawn one.
    if (forced <= Forced::Char_4)
        return static_cast<int>(forced) < std::ssize(weights) - 1 ? static_cast<int>(forced) : drawn;
    const auto found = std::ranges::find(kinds, forced == Forced::Pass ? Offence_Pass : Offence_DoubleShoot);
    // A forced kind that is not on offer falls back to the drawn index too.
    return found == kinds.end() ? drawn : static_cast<int>(found - kinds.begin());
}

void Board::UpdateOffenceBlockGroup(Action<> inOnFinish) {
    for (const BlockCard& card : cards()) {
        // Merged groups stay as they are. Only single cards get their group anew, and those that
        // cannot merge get an empty one.
        if (!card || card->groupSize() > 1) continue;
        card->DoShowFxInvoke(false);
        card->info.blockGroupList = canMerge(*card) ? BlockCards{card} : BlockCards{};
    }
    // Merges the first fitting neighbours and then starts the whole update over, because the merge
    // has changed the places. Four equal singles take three merges: a pair, a second pair, then
    // the four.
    for (int place = 1; place < std::ssize(cards()); ++place) {
        const BlockCard front = cardAt(place - 1), back = cardAt(place);
        // The dragged card merges only after it has been dropped.
        if (!front || !back || front == info.curDragingBlockObj || back == info.curDragingBlockObj) continue;
        if (!belongTogether(*front, *back)) continue;
        merge(front, back);
        return DoUpdateOffenceBlocks(std::move(inOnFinish));
    }
    // If the player should choose but no card can be chosen, the turn engine takes over and
    // `inOnFinish` is not called.
    if (info.offenceBlockCtr.isSelectable && !CheckSelectableOffenceBlock()) return turnEngine()->DoNoAction();
    inOnFinish();
}

// Every member gets the same full list, with the front card's group first. The first entry is the
// card that stays on the board.
void Board::merge(const BlockCard& front, const BlockCard& back) {
    BlockCards group = front->info.blockGroupList;
    engine::append(group, back->info.blockGroupList);
    for (const BlockCard& member : group) member->info.blockGroupList = group;
    back->DoShowFxInvoke(true);
    SoundManager::ins()->PlayUISound("UI_Block_Merge");
    DoActionOffenceBlockCombine(back);
    if (group.size() == SPECIALBLOCK_GROUP_COUNT) SendHangEvent("OnOffenceBlockCombineSkill", back);
}

void Board::DoActionOffenceBlockCombine(const BlockCard& inBlockObject) {
    const BlockCards group = inBlockObject->info.blockGroupList;
    if (group.empty()) return;
    const BlockCard main = group.front();
    for (const BlockCard& minor : std::span(group).subspan(1)) {
        // Leaves the board's list at once, so the next round no longer counts it, though it stays
        // visible for another 0.3 seconds.
        std::erase(cards(), minor);
        minor->setTouchable(false);
        // Already hidden by an earlier merge.
        if (!minor->object().activeSelf()) continue;
        // The slot that takes the main card takes its whole group and slides it home.
        after(0.3f, [minor] {
            engine::stopTweens(minor);
            engine::hide(minor);
        });
    }
    after(0.1f, [main, isSpecial = group.size() == SPECIALBLOCK_GROUP_COUNT] {
        if (!main) return;
        main->DoShowFxInvoke(true);
        if (isSpecial) main->DoShowFxCombineBlock();
        main->UpdateView();
        engine::scaleTo(main, 1, {.time = 0.2f, .ease = Ease::OutBack, .from = engine::Vec3{1.5f, 1.5f, 1.5f}});
    });
}

// Refreshes only the look of singles and pairs when a drag begins. The groups themselves stay, and
// so do fours.
void Board::ResetBlockGroup() {
    for (const BlockCard& card : cards()) {
        const int size = card ? card->groupSize() : 0;
        if (size == 1 || size == POWERBLOCK_GROUP_COUNT) card->UpdateView();
        if (size == 1) card->DoShowFxInvoke(false);
    }
}

}  // namespace zorvane
