/*
 * Runs a bar that counts a team's blocks in stacks. The manager fills the stacks with draws from
 * the spawn rules, and a click on a stack's button comes back to it to be paid for with blocks. An
 * accepted click stores the action and the character, then runs the callback. It also locks the
 * bar, so the owner has to call `SetBlockSelecable` before each further choice.
 * `SetTeamController` has to run before the bar is used, because it makes the stacks that the
 * other methods read.
 */
#include "game/match/teams/blocks/stack_block_manager.h"

#include "engine/motion/widget_tween.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Button;
using engine::Ref;
using Pattern = UIIconTitleValuePatternObject;
using enum eGamePlayingBlockType;

COMPONENT(StackBlock)
COMPONENT(StackBlockManager)

namespace {

// The places that so many blocks of a character take once they have merged into fours and pairs.
int placesOf(int count) { return count / 4 + count % 4 / 2 + count % 2; }

}  // namespace

// Finds the parts before anything is shown, since the two calls at the end already work on them.
// With no character and a count of 0, all three roots and the power and special buttons end up
// hidden.
void StackBlock::Init(Ref<StackBlockManager> inManager) {
    stackBlockManager = inManager;
    characterRoot = object().find("character");
    passRoot = object().find("pass");
    disturbRoot = object().find("disturb");
    stackCountLabel = Pattern::GetUILabel(&object(), "stackCount");
    powerButton = Pattern::GetUIComponent<Button>(characterRoot, "powerButton");
    specialButton = Pattern::GetUIComponent<Button>(characterRoot, "specialButton");

    engine::onClick(Pattern::GetUIComponent<Button>(passRoot), this, &StackBlock::OnClickBlock);
    engine::onClick(Pattern::GetUIComponent<Button>(disturbRoot), this, &StackBlock::OnClickBlock);
    engine::onClick(Pattern::GetUIComponent<Button>(characterRoot, "normalButton"), this,
                    &StackBlock::OnClickNormalShoot);
    engine::onClick(powerButton, this, &StackBlock::OnClickPowerShoot);
    engine::onClick(specialButton, this, &StackBlock::OnClickSpecialShoot);
    ClearCharacter();
    SetStackCount(0);
}

// A character stack without a character shows none of its three roots, which is how
// `ClearCharacter` blanks it.
void StackBlock::SetData(eStackBlockType inBlockType, CharacterRef inCharCtr) {
    blockType = inBlockType;
    charController = inCharCtr;
    engine::show(characterRoot, blockType == eStackBlockType::Character && charController);
    engine::show(passRoot, blockType == eStackBlockType::Pass);
    engine::show(disturbRoot, blockType == eStackBlockType::Disturb);
    if (charController)
        engine::loadInto(Pattern::GetUITexture(characterRoot, "normalButton/thumbTexture"),
                         charController->info.charData->thumbResourceName);
}

void StackBlock::SetStackCount(int inCount) {
    // `exchange` stores the new count and returns the old one, so the label pops only when the
    // number really changes and the stack is visible in the scene.
    if (std::exchange(stackCount, inCount) != inCount && object().activeInScene())
        engine::playTween<engine::TweenScale>(stackCountLabel, {2, 2, 1}, {1, 1, 1}, 0.3f);
    engine::setText(stackCountLabel, std::to_string(stackCount));
    engine::show(powerButton, stackCount >= POWERBLOCK_GROUP_COUNT);
    engine::show(specialButton, stackCount >= SPECIALBLOCK_GROUP_COUNT);
}

void StackBlock::OnClickBlock() {
    if (stackBlockManager) stackBlockManager->OnClickedStackBlock(this);
}

void StackBlock::OnClickNormalShoot() {
    if (stackBlockManager) stackBlockManager->OnClickedNormalShoot(this);
}

void StackBlock::OnClickPowerShoot() {
    if (stackBlockManager) stackBlockManager->OnClickedPowerShoot(this);
}

void StackBlock::OnClickSpecialShoot() {
    if (stackBlockManager) stackBlockManager->OnClickedSpecialShoot(this);
}

void StackBlockManager::created() { m_rules.passBlockMaxCount = 3; }

void StackBlockManager::started() {
    object().setPosition({0, 100, 0});
    m_rules.Init();
}

// The stacks have to exist before the last two calls, which use them without a check. A second
// call keeps the stacks that stand, and a character who is still inside keeps the count.
void StackBlockManager::SetTeamController(Ref<ZVInGameTeamController> inTeamController) {
    m_rules.SetTeamCtr(inTeamController);
    int place = 0;
    for (StackRef& stack : charBlockArray) makeStack(stack, place++, eStackBlockType::Character);
    makeStack(passBlock, place++, eStackBlockType::Pass);
    makeStack(disturbBlock, place, eStackBlockType::Disturb);
    OnChangedInsideCharacter();
    SpawnBlocks();
}

void StackBlockManager::makeStack(StackRef& stack, int place, eStackBlockType type) {
    if (stack) return;
    const Ref<engine::Object> made = zvResourceManager::ins()->Instantiate("StackBlock", &object());
    // Place 0 lies at x = -330 and place 5, the disturb stack, at -330 + 170 * 5 = 520.
    made->setPosition({-330 + 170 * static_cast<float>(place), 0, 0});
    stack = made->getOrAdd<StackBlock>();
    stack->Init(this);
    stack->SetData(type);
}

// First frees the stacks of characters who are no longer inside, then hands free stacks to
// newcomers. In this order a substitute can take over the stack of the player who left within the
// same call. Blocks of the one who left are lost, while the others keep theirs.
void StackBlockManager::OnChangedInsideCharacter() {
    if (!m_rules.teamCtr) return;
    for (const StackRef& stack : charBlockArray) {
        if (stack->charController && m_rules.isInside(stack->charController)) continue;
        engine::hide(stack);
        stack->SetStackCount(0);
        stack->ClearCharacter();
    }
    for (const CharacterRef& character : m_rules.teamCtr->info.insideCharCtrList) {
        // A stack without a character counts as free. If none is left, the newcomer goes without
        // one.
        const StackRef free = IsSetCharacter(character) ? nullptr : stackOf(nullptr);
        engine::show(free);
        if (free) free->SetData(eStackBlockType::Character, character);
    }
}

bool StackBlockManager::IsSetCharacter(const CharacterRef& inCharCtr) const { return inCharCtr && stackOf(inCharCtr); }

StackBlockManager::StackRef StackBlockManager::stackOf(const CharacterRef& character) const {
    for (const StackRef& stack : charBlockArray)
        if (stack && stack->charController == character) return stack;
    return nullptr;
}

void StackBlockManager::SpawnBlocks() {
    if (!m_rules.teamCtr) return;
    // Passes and disturb blocks take a place each, but character blocks are counted as merged: 7
    // of them take 7/4 + 3/2 + 1 = 3 places. With 2 passes and 1 disturb block, 9 - 2 - 1 - 3
    // leaves 3 draws.
    int free = BLOCK_COUNT_MAX - passBlock->stackCount - disturbBlock->stackCount;
    for (const StackRef& stack : charBlockArray) free -= placesOf(stack->stackCount);
    // The number of draws is fixed beforehand, even if a drawn block completes a pair. The last
    // draw is forced to be a character block when no character stack holds one.
    for (; free > 0; --free)
        SpawnBlock(free == 1 &&
                   std::ranges::none_of(charBlockArray, [](const StackRef& stack) { return stack->stackCount > 0; }));
}

void StackBlockManager::SpawnBlock(bool inForceSpawnCharBlock) {
    if (!m_rules.teamCtr) return;
    // Refreshed for each draw, because earlier draws of the same refill may have changed the
    // stacks.
    m_rules.curPassBlockCount = passBlock->stackCount;
    m_rules.curDisturbBlockCount = disturbBlock->stackCount;
    const eGamePlayingBlockType kind = drawBlock(m_rules.chances(inForceSpawnCharBlock)).kind;
    if (kind == None) return;
    // There is no stack for double shots: their share goes to the characters.
    const StackRef stack = kind == Offence_Pass      ? passBlock
                           : kind == Offence_Disturb ? disturbBlock
                                                     : stackOf(m_rules.drawInsideCharacter());
    // The draw is lost if the drawn character has no stack.
    if (stack) stack->AddStackCount(1);
}

void StackBlockManager::OnSelectOffenceBlock() {
    if (disturbBlock) disturbBlock->SetStackCount(0);
}

// A stack that holds too little leaves the bar unlocked, so another choice is still possible. The
// lock is set before the callback runs, so a callback that unlocks the bar again is not overruled.
// For passes and disturb blocks `offenceChar` becomes null, as their stacks never get a character.
void StackBlockManager::spend(const StackRef& stack, int count) {
    if (!blockSelectable || stack->stackCount < count) return;
    blockSelectable = false;
    stack->SubStackCount(count);
    offenceType = offenceActionOf(stack == passBlock      ? Offence_Pass
                                  : stack == disturbBlock ? Offence_Disturb
                                                          : Offence,
                                  count);
    offenceChar = stack->charController;
    onActionOffenceBlock();
}

}  // namespace zorvane
