// How a card is chosen and spent, by the player or by auto play.

#include "engine/motion/tween.h"
#include "engine/widgets/widget.h"
#include "game/app/common/random_picks.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::Action;
using Board = ZVInGamePlayingBlockManager;
using Card = ZVInGameUIPlayingBlockObject;
using enum eGamePlayingBlockType;

namespace {

// Works on its own copy of the list, so the board's cards stay as they are. Null entries are
// dropped too, which lets callers use the result without checking each card.
BlockCards those(BlockCards cards, const std::function<bool(const Card&)>& fits) {
    std::erase_if(cards, [&](const BlockCard& card) { return !card || !fits(*card); });
    return cards;
}

// The size has to match exactly: a search for singles does not find pairs.
BlockCards ofKind(const BlockCards& cards, eGamePlayingBlockType kind, int groupSize) {
    return those(cards, [&](const Card& card) { return card.is(kind) && card.groupSize() == groupSize; });
}

// The mover is to be dropped on the partner's place. Both are null when there is nothing to
// combine.
struct Move {
    BlockCard mover, partner;
};

// The last character card that has an equal before it goes to the first of them; failing that, one pass to another.
Move findMove(const BlockCards& cards, int groupSize) {
    // With A, B, A on places 0 to 2, the card on 2 goes to place 0. The order becomes A, A, B, and
    // the two equal cards are neighbours that can merge.
    const BlockCards shots = ofKind(cards, Offence, groupSize);
    for (size_t later = shots.size(); later-- > 0;)
        for (size_t earlier = 0; earlier < later; ++earlier)
            if (shots[earlier]->info.charCtr == shots[later]->info.charCtr) return {shots[later], shots[earlier]};
    const BlockCards passes = ofKind(cards, Offence_Pass, groupSize);
    return passes.size() < 2 ? Move{} : Move{passes[0], passes[1]};
}

}  // namespace

BlockCards Board::GetSelectableBlockList() const {
    return those(info.offenceBlockCtr.curBlockList, [](const Card& card) { return !card.info.isNoUsedSelect; });
}

// In a defence turn it only shows a toast for half a second. There, and when a choice has been
// made or is not allowed, `inOnFinish` is not called. A null card is a valid choice: the turn goes
// on, but nothing is spent.
void Board::DoSelectOffenceBlock(BlockCard inBlockObject, Action<> inOnFinish) {
    BlackGroupController& group = info.offenceBlockCtr;
    if (info.curPlayingTurnType == eGamePlayingTurnType::Defence) {
        DoShowToastMessage(true);
        return after(0.5f, [this] { DoShowToastMessage(false); });
    }
    if (group.isSelected || !group.isSelectable) return;
    // Set before the timing event starts, so a second tap while it runs is ignored.
    group.isSelected = true;
    group.isSelectable = false;
    group.usedBlockList.clear();
    if (inBlockObject) {
        // Cards that cannot merge carry an empty group, so a double shot or a disturb block
        // becomes a group of its own here.
        if (inBlockObject->groupSize() == 0) inBlockObject->info.blockGroupList = {inBlockObject};
        inBlockObject->setTouchable(false);
    }
    dropDraggedCard();
    info.onSelectOffenceBlock();
    // The card is spent only once the timing event reports back, and the listeners hear of the
    // action after that.
    DoActionOfnBlockTimingEvent(inBlockObject, [=, this] {
        if (inBlockObject) spend(inBlockObject);
        inOnFinish();
        info.onActionOffenceBlock();
    });
}

// Takes the card, its group and the disturb blocks right beside it off the board. A card on place
// 4 with disturb blocks on 3 and 5 breaks both, which counts as a double break. A disturb block
// that is chosen itself leaves its neighbours alone.
void Board::spend(const BlockCard& card) {
    BlockCards used = card->info.blockGroupList;
    if (used.empty()) used = {card};
    for (const BlockCard& neighbour : {cardAt(card->info.no - 1), cardAt(card->info.no + 1)})
        if (!card->is(Offence_Disturb) && neighbour && neighbour->is(Offence_Disturb)) used.push_back(neighbour);
    // Includes the cards that merged into this one and have already left the board, so that
    // `OnSelectOffenceBlock` can remove them as well.
    info.offenceBlockCtr.usedBlockList = used;

    int broken = 0;
    for (const BlockCard& spent :
         takeOff([&](const Card& onBoard) { return std::ranges::count(used, &onBoard, &BlockCard::get) > 0; })) {
        if (spent->is(Offence_Disturb)) {
            ++broken;
            after(0.2f, [spent] { breakCard(spent); });
            continue;
        }
        spent->DoShowFxSelect();
        engine::moveTo(spent, spent->object().position() + engine::Vec3{0, 100, 0},
                       {.time = 0.5f, .ease = engine::Ease::InBack});
        after(0.5f, [spent] { engine::hide(spent); });
    }
    if (broken > 1) ++turnEngine()->info.useCountDisturbBlockDestroyDouble;
    // The rest closes up when the spent cards have finished their half second of flight.
    after(0.5f, [this] { DoUpdateOffenceBlocks({}); });
}

void Board::breakCard(const BlockCard& card) {
    if (card) card->DoShowFxSelect();
    engine::hide(card);  // unless the effect has removed it already
}

void Board::OnSelectOffenceBlock() {
    // The list is emptied as it is read, so a second call finds nothing to remove.
    for (const BlockCard& card : std::exchange(info.offenceBlockCtr.usedBlockList, {}))
        if (card) card->RemoveSelf();
}

engine::Routine Board::DoSelectOffenceBlockAtAutoSelectMode() {
    // With another select type, or with nothing to choose, auto play skips the merging and takes
    // the first card or none.
    if (const BlockCards choosable = GetSelectableBlockList();
        choosable.empty() || info.playerOffenceBlockSpawn.blockSelectTypeNo != 0) {
        DoSelectOffenceBlock(choosable.empty() ? nullptr : choosable.front(), {});
        co_return;
    }
    // Singles come first, since they make the pairs that the last two rounds join into fours. A
    // round moves one card at most, and a round without a move takes no time.
    for (const int groupSize : {1, 1, 1, 1, POWERBLOCK_GROUP_COUNT, POWERBLOCK_GROUP_COUNT})
        co_await CrtAutoCombineBlock(groupSize);
    co_await engine::seconds(0.3f);

    // The player may have been quicker.
    if (!info.offenceBlockCtr.isSelectable) co_return;
    const auto turns = turnEngine();
    if (turns->info.reserveTeamPassSkill && turns->TeamPassSkillUsable())
        turns->DoActionSelectOffenceActionTeamPassSkill();
    else
        DoSelectOffenceBlock(autoChoice(), {});
}

engine::Routine Board::CrtAutoCombineBlock(int inTargetGroupCount) {
    // The cards are searched anew in every round, because the move before has changed their
    // places.
    const Move move = findMove(cards(), inTargetGroupCount);
    if (!move.mover || info.offenceBlockCtr.isSelected) co_return;
    DoActionDragDropOffenceBlock(move.mover, move.partner->info.no, true, 0.1f, {});
    co_await engine::seconds(0.5f);
}

BlockCard Board::autoChoice() const {
    const BlockCards choosable = GetSelectableBlockList();
    const BlockCards passes = those(choosable, [](const Card& card) { return card.is(Offence_Pass); });
    // This roll gives passes the first chance. If it fails, they can still be picked from the
    // third list below.
    if (!passes.empty() && engine::globalRandom().whole(0, 100) < tables().GetGlobalData()->BattleAutoPassProb)
        return passes.front();

    const bool isAthletic = currentMatchRule() == eInGameRule::INGAME_ATHLETIC;
    const BlockCards preferred[] = {
        ofKind(choosable, Offence, SPECIALBLOCK_GROUP_COUNT),
        isAthletic ? ofKind(choosable, Offence, POWERBLOCK_GROUP_COUNT)
                   : those(choosable, [](const Card& card) { return card.is(Offence_DoubleShoot); }),
        those(choosable, [](const Card& card) { return !card.is(Offence_Disturb); }),
        choosable,
    };
    // The first list with a card in it decides, and chance picks within it. With a pair and a
    // double shot on the board, an athletic match takes the pair and another match the double
    // shot.
    for (const BlockCards& candidates : preferred)
        if (!candidates.empty()) return EnumerableExtension::PickRandom(candidates);
    return nullptr;
}

}  // namespace zorvane
