/*
 * Runs a board card from its spawning to its return to the cache. Spawning wipes what an earlier
 * use left, wires the input, binds the characters and only then draws. What belongs to one use
 * sits mostly in `info`, which Clear() resets as a whole, so subscriptions held through it have to
 * be undone first. A press starts a countdown that update() turns into a skill tooltip, and a
 * click is passed on as a selection unless a lock or that tooltip stands in the way. Drags and
 * reached slots leave through the listeners in `info`.
 */
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_object.h"

#include "engine/base/format.h"
#include "engine/widgets/button.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/teams/blocks/zv_in_game_ui_block_drag_drop_item.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_slot_object.h"

namespace zorvane {

using engine::Ref;
using Card = ZVInGameUIPlayingBlockObject;
using enum eGamePlayingBlockType;

COMPONENT(ZVInGameUIPlayingBlockObject)

namespace {

constexpr float kLongPress = 0.5f;
// How far before a slot's middle a dragged card has reached it: in world units, about a third of a slot.
constexpr float kReach = 0.1f;

}  // namespace

BlockCard Card::SpawnBlock(eGamePlayingBlockType type, CharacterRef shooter, CharacterRef partner) {
    const Ref<engine::Object> made = instantiateCard("ZVInGameUIPlayingBlock", type);
    if (!made) return nullptr;
    const BlockCard card = made->getOrAdd<Card>();
    made->setName("Card");
    // Resets all of `info`, so the type has to be set after it. The type in turn has to be there
    // before SetCharacterController(), which follows the shooter's skill only on an Offence card.
    card->Clear();
    card->info.curBlockType = type;
    card->Init();
    card->SetCharacterController(shooter, partner);
    card->LoadIconResource();
    card->UpdateView();
    return card;
}

eOffenceActionType Card::GetOffenceActionType(const BlockCard& card) {
    return card ? offenceActionOf(card->info.curBlockType, card->groupSize()) : eOffenceActionType::NoAction;
}

void Card::Init() {
    engine::onClick(object().get<engine::Button>(), this, &Card::DoSelect);
    dragItem = object().get<ZVInGameUIBlockDragDropItem>();
    if (dragItem) {
        dragItem->isUsedCollisionWidth = true;
        dragItem->onDragListener = [this] { DoDrag(); };
        dragItem->onDropListener = [this] { DoDrop(); };
        dragItem->onOverlap = [this](Ref<engine::Object> other) {
            touchSlot(other->get<ZVInGameUIPlayingBlockSlotObject>());
        };
    }
    // After Clear() `info.isDragable` is true again. This hands the value on to a drag item that
    // may have been switched off in an earlier use.
    SetBlockDragable(info.isDragable);
    SetPanelSortOrder(0);
    setTouchable(true);
}

void Card::Clear() {
    if (dragItem) dragItem->Clear();
    stopCooltimeView();
    // Has to happen before `info = {}` below, which forgets the skill this card listens to.
    if (info.skillInvokeObject)
        info.skillInvokeObject->SubOnChangeTurnCountListener(this, &Card::OnChangeSkillTurnCount);
    isPressed = false;
    hideTooltip();
    DoShowFxInvoke(false);
    RemoveAllFx();
    info = {};
}

void Card::RemoveSelf() {
    // Raised before the members are visited: the group contains this card as well, and its own
    // call then returns here instead of recursing without end.
    if (std::exchange(info.isRemoved, true)) return;
    for (const BlockCard& member : BlockCards(info.blockGroupList))
        if (member) member->RemoveSelf();
    Clear();
    // Clear() has just reset the flag with the rest of `info`. Raised again, it keeps a second
    // call from giving the card back twice.
    info.isRemoved = true;
    zvResourceManager::ins()->DestroyOrCache(&object());
}

bool Card::IsUseableSkill() const { return object().activeInScene() && is(Offence) && isSpecial(); }

void Card::SetCharacterController(CharacterRef shooter, CharacterRef partner) {
    info.charCtr = shooter;
    info.subCharCtr = partner;
    if (!shooter || !is(Offence)) return;
    info.skillInvokeObject = shooter->GetSkillInvoke(eCharacterSkillType::Special_Main);
    if (!info.skillInvokeObject)
        return engine::logError(engine::format("character {0} has no special skill", shooter->info.charId));
    info.skillInvokeObject->AddOnChangeTurnCountListener(this, &Card::OnChangeSkillTurnCount);
}

void Card::SetTargetCharCtr(CharacterRef target) {
    info.targetCharCtr = target;
    UpdateViewCharType();
}

void Card::SetNextBlock(const BlockCard& card) {
    if (!card) return;
    info.nextBlock = card;
    card->info.frontBlock = this;
}

// Left to the other card, so both links are set in one place: A.SetFrontBlock(B) makes A the next
// of B and B the front of A. A null card leaves existing links as they are.
void Card::SetFrontBlock(const BlockCard& card) {
    if (card) card->SetNextBlock(this);
}

void Card::DoForceNoActive(bool /*used*/, bool forbid) {
    info.isNoSelectForce = forbid;
    UpdateView();
}

// A skill other than the current one can still call here after the shooter was changed. The card
// then leaves that skill's listeners and redraws nothing.
void Card::OnChangeSkillTurnCount(ZVInGameSkillBaseObject& skill) {
    if (&skill == info.skillInvokeObject.get()) return UpdateView();
    skill.SubOnChangeTurnCountListener(this, &Card::OnChangeSkillTurnCount);
}

void Card::setTouchable(bool touchable) {
    if (const auto collider = object().get<engine::BoxCollider>()) collider->setEnabled(touchable);
}

void Card::SetBlockDragable(bool dragable) {
    info.isDragable = dragable;
    if (dragItem) dragItem->setEnabled(dragable);  // switched off, it drops the card
    UpdateViewDebug();
}

void Card::SetDragCollisionPosX(float min, float max) {
    if (!dragItem) return;
    dragItem->collisionMinX = min;
    dragItem->collisionMaxX = max;
}

// Only double shots and shots merged to at least POWERBLOCK_GROUP_COUNT react. A release stops the
// countdown but leaves an open tooltip to update().
void Card::OnPress(bool pressed) {
    const bool hasSkill = is(Offence_DoubleShoot) || (is(Offence) && groupSize() >= POWERBLOCK_GROUP_COUNT);
    if (!info.charCtr || !hasSkill) return;
    isPressed = pressed;
    longPressTime = pressed ? kLongPress : 0;
}

void Card::update() {
    if (longPressTime > 0) {
        longPressTime -= engine::unscaledFrameTime();
        if (longPressTime <= 0) showTooltip();
    } else if (!isPressed) {
        // Closing the tooltip here and not in OnPress() lets a click that comes with the release
        // still find it open, so DoSelect() does not take a long press for a choice.
        hideTooltip();
    }
}

void Card::showTooltip() {
    if (!info.charCtr) return;
    // Set before the skill is looked up, so a long press blocks the selection even when there is
    // no skill to show.
    tooltipVisible = true;
    const auto& shooter = info.charCtr->info;
    const bool isDouble = is(Offence_DoubleShoot);
    const auto& skills = isDouble      ? shooter.doubleSkillList
                         : isSpecial() ? shooter.specialSkillList
                                       : shooter.powerSkillList;
    if (skills.empty() || !skills[0]) return;
    const std::string icon = isSpecial() ? "" : shooter.charData->thumbResourceName;
    ZVInGameUIManager::ins()->SetVisibleSkillToolTip(true, skills[0]->tableData.get(), icon, !isDouble);
}

void Card::hideTooltip() {
    longPressTime = 0;
    if (!std::exchange(tooltipVisible, false)) return;
    if (const auto hud = ZVInGameUIManager::existing()) hud->SetVisibleSkillToolTip(false);
}

void Card::DoSelect() {
    if (!info.isNoSelectForce && !info.isNoUsedSelect && !tooltipVisible) info.onSelectListener();
}

void Card::DoDrag() {
    hideTooltip();
    info.isDraging = true;
    UpdateViewDebug();
    info.onDragListener();
}

void Card::DoDrop() {
    // The drag is ended first, so the listener already finds `isDraging` false.
    cancelDrag();
    info.onDropListener();
}

void Card::cancelDrag() {
    if (dragItem) dragItem->Clear_Drag();
    info.isDraging = false;
    UpdateViewDebug();
}

// Slots count to the left.
void Card::touchSlot(const Ref<ZVInGameUIPlayingBlockSlotObject>& slot) {
    if (!slot || !info.isDraging || slot->info.no == info.no) return;
    // Positive while the card is to the right of the slot. Going left to a higher number, with the
    // slot at x = -0.3, a card at -0.15 gives 0.15 and has not reached it; at -0.25 it gives 0.05,
    // which is below kReach, and the board is told. To the right the signs are reversed.
    const float way = object().worldPosition().x - slot->object().worldPosition().x;
    if (slot->info.no > info.no ? way < kReach : way > -kReach) info.onDragSlotChangeListener(slot);
}

}  // namespace zorvane
