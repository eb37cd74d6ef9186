/*
 * Deals blocks into seven slots, dresses each by its attribute and status, and collects the run
 * around a chosen block. InitBlock fixes the kind and look, then ReceiveNextBlock wakes a hidden
 * block and gives it the next slot. Whether a block's object is active doubles as the record of
 * which blocks are free to deal. Clicks go to the stage manager, and RegisterBlock leaves its
 * result in SelectedBlockList. Whoever deals a fresh board must first set slotIndexNow back to 1.
 */
#include "game/devtools/prototype/block_system.h"

#include "engine/base/log.h"
#include "engine/motion/tween.h"
#include "game/devtools/prototype/stage_manager.h"

namespace zorvane {

using namespace engine;

COMPONENT(BlockController)
COMPONENT(BlockSystemController)

namespace {

constexpr int kSlots = 7;
constexpr size_t kLongestRun = 3;
constexpr Vec3 kParked{1000, 0, 0}, kWaiting{2000, 0, 0};
// Indexed by the value of BlockAttribute, so the rows must stay in the order of that enum. The
// last row also serves values beyond the table.
constexpr struct {
    std::string_view ball, defenceCard;
} kLooks[] = {
    {"dummy_ball", "pass_defenceBlock"},
    {"common_striker_ball", "striker_defenceBlock"},
    {"common_attacker_ball", "attacker_defenceBlock"},
    {"common_defence_ball", "defender_defenceBlock"},
    {"common_Supporter_ball", "Supporter_defenceBlock"},
    {"no texture", "no texture"},
};

// Slot 1 lies at 0 and slot 7 at 684. UpdateBlockIndexs compares positions with these values for
// exact equality, so dealing has to use the same function.
float xOfSlot(int slot) { return static_cast<float>(slot - 1) * 114; }

}  // namespace

void BlockController::InitBlock(zorvane::BlockAttribute type) {
    BlockAttribute = type;
    if (type == BlockAttribute::PASS) Player = nullptr;
    DisplayBlock();
}

void BlockController::DisplayBlock() {
    const auto& look = kLooks[std::min(static_cast<size_t>(BlockAttribute), std::size(kLooks) - 1)];
    setSprite(spriteBallType, look.ball);
    setSprite(spriteCardTypeDef, look.defenceCard);
    show(spriteCardTypeDef, !StageManager::Instance()->IsAttackPhase());
    // Only a pass sets its attack card here. For a player's block the picture must come from the
    // code that assigns Player.
    if (BlockAttribute == BlockAttribute::PASS) setSprite(spriteCardTypeAtt, "thumbnail_cha_pass");
}

void BlockController::ChangeAttributeBlockStatus(AttributeBlockStatus status) {
    using enum AttributeBlockStatus;
    blockStatus = status;
    if (status == INACTIVE) {
        object().setPosition(kParked);
        return object().setActive(false);
    }
    show(GoTouch, status == USED);
    // SELECTED leaves the frame as it was; the other active statuses decide it anew.
    if (status != SELECTED) show(GoFrame, status == NORMAL);
    const Vec3 at = object().position();
    // The lift is added to the present position, while NORMAL and USED set y to 0 and so bring a
    // raised block down.
    object().setPosition(status == SELECTED ? at + Vec3{0, 20, 0} : Vec3{at.x, 0, 0});
    object().setScale(Vec3{1, 1, 1} * (status == SELECTED ? 1.1f : 1));
}

void BlockController::OnClickBlock() {
    const auto stage = StageManager::Instance();
    if (stage->State() == StageState::WaitInput) stage->BlockClickProgress(this);
}

void BlockSystemController::ReceiveNextBlock() {
    const auto isHidden = [](const BlockRef& block) { return !block->object().activeSelf(); };
    const auto next = std::ranges::find_if(blockList, isHidden);
    // After seven deals slotIndexNow is 8 and further calls do nothing, as when no hidden block is
    // left.
    if (slotIndexNow > kSlots || next == blockList.end()) return;
    show(*next);
    (*next)->ChangeAttributeBlockStatus(AttributeBlockStatus::NORMAL);
    (*next)->SlotIndex = slotIndexNow;
    moveTo(*next, {xOfSlot(slotIndexNow++), 0, 0}, {.time = 0.1f, .from = kParked});
    for (const BlockRef& block : blockList)
        if (isHidden(block)) block->object().setPosition(kWaiting);
}

void BlockSystemController::UpdateBlockIndexs() {
    for (const BlockRef& block : blockList) {
        // Starting from kOffBoard means that inactive blocks, and those between two slots, end up
        // outside the range 1 to 7.
        block->SlotIndex = BlockController::kOffBoard;
        if (block->blockStatus == AttributeBlockStatus::INACTIVE) continue;
        for (int slot = 1; slot <= kSlots; ++slot)
            if (block->object().position().x == xOfSlot(slot)) block->SlotIndex = slot;
    }
}

bool BlockSystemController::CheckBlockToRegister(int index, const BlockRef& selectedblock) {
    const auto block = std::ranges::find(blockList, index, [](const BlockRef& each) { return each->SlotIndex; });
    if (block == blockList.end()) return false;
    // Two passes match in attack as well, since InitBlock clears Player for both and null equals
    // null.
    const bool matches = StageManager::Instance()->IsAttackPhase()
                             ? (*block)->Player == selectedblock->Player
                             : (*block)->BlockAttribute == selectedblock->BlockAttribute;
    if (matches) SelectedBlockList.push_back(*block);
    return matches;
}

// The run grows to the left first; only from the sixth slot does it look right first.
void BlockSystemController::RegisterBlock(const BlockRef& selectedblock) {
    // The limit counts from what the list already holds: an empty list may grow to 3, the chosen
    // block included.
    const size_t full = SelectedBlockList.size() + kLongestRun;
    SelectedBlockList.push_back(selectedblock);
    const int slot = selectedblock->SlotIndex;
    const auto grow = [&](int step) {
        for (int next = slot + step; next >= 1 && next <= kSlots && SelectedBlockList.size() < full; next += step)
            if (!CheckBlockToRegister(next, selectedblock)) break;
    };
    if (slot >= 1 && slot <= kSlots) {
        // Slot 6 tries 7 first, then 5 and 4 while there is room. Slot 4 takes 3 and 2 if both
        // match, and then the second walk adds nothing. Slot 1 has no left side and takes 2 and 3.
        const int first = slot == 6 ? 1 : -1;
        grow(first);
        grow(-first);
    } else {
        logInfo("[Error]:SlotIndex가 잘못되었습니다.");
    }
    for (const BlockRef& block : SelectedBlockList) block->ChangeAttributeBlockStatus(AttributeBlockStatus::USED);
}

void BlockSystemController::SpinOverBlockList() {
    // The look is refreshed only when the turn ends, and DisplayBlock then reads the phase again
    // to show or hide the defence card.
    for (const BlockRef& block : blockList)
        rotateTo(block, {360, 0, 0}, {.time = 0.3f, .from = Vec3{}, .onEnd = [block] { block->DisplayBlock(); }});
}

}  // namespace zorvane
