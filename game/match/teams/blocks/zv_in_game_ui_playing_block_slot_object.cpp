/*
 * Gives cards their place on the board and brings them home. Taking cards over stamps them with
 * the slot's number and makes them its children without moving them on the screen; the slide
 * afterwards closes the distance. The slide reports once, after every entry of the list has been
 * accounted for, and checks each card again at its end, since it may have left meanwhile.
 */
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_slot_object.h"

#include "engine/motion/tween.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_object.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Ref;
using Slot = ZVInGameUIPlayingBlockSlotObject;

COMPONENT(ZVInGameUIPlayingBlockSlotObject)

Ref<Slot> Slot::DoCreate(int no, Ref<engine::Object> parent) {
    const auto made = zvResourceManager::ins()->Instantiate("InGame/IngameMain/UI/ZVInGameUIPlayingBlockSlot", parent);
    if (!made) return nullptr;
    const Ref<Slot> slot = made->getOrAdd<Slot>();
    slot->info.no = no;
    return slot;
}

void Slot::SetBlockObject(const CardRef& card) {
    // A merged card brings its whole group; one with an empty group, or alone in it, comes by
    // itself.
    if (card) SetBlockObjectList(card->groupSize() > 1 ? card->info.blockGroupList : BlockCards{card});
}

void Slot::SetBlockObjectList(std::vector<CardRef> cards) {
    if (cards.empty()) return;
    info.blockList = std::move(cards);
    for (const CardRef& card : info.blockList) {
        if (!card) continue;
        card->info.no = info.no;
        card->info.slotObject = this;
        if (!holds(card)) card->object().setParent(&object(), engine::Keep::World);
        card->UpdateViewDebug();
    }
}

void Slot::DoAnimationMoveBlock(float time, engine::Action<> onFinish) {
    tweenAnimation.Renew();
    // Waits for as many calls as the list has entries, so null and inactive cards have to report
    // too, or the completion would never come.
    const engine::Action<> arrived = whenAllDone(info.blockList.size(), std::move(onFinish));
    // Runs over a copy, because `arrived` can call the completion inside the loop and that may
    // change the list.
    for (const CardRef& card : BlockCards(info.blockList)) {
        if (!card || !card->object().activeInScene()) {
            if (card) card->object().setPosition({});
            arrived();
            continue;
        }
        engine::stopTweens(card, "moveto");
        // A card already home waits only for the settling: with a time of 0.3 it reports after 0.1
        // s, a sliding one after 0.4 s.
        const bool isHome = card->object().position().x == 0;
        if (isHome)
            card->object().setPosition(kHome);
        else
            engine::moveTo(card, kHome, {.time = time, .ease = engine::Ease::Linear});
        tweenAnimation.AddTimer((isHome ? 0 : time) + kSettleTime, [this, card, arrived] {
            if (holds(card)) card->object().setPosition(kHome);
            arrived();
        });
    }
}

bool Slot::holds(const CardRef& card) const { return card && card->object().parent().get() == &object(); }

}  // namespace zorvane
