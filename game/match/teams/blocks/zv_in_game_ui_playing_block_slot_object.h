#pragma once

#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

class ZVInGameUIPlayingBlockObject;

// One place of the board. It holds a card with those merged into it, and slides them home.
class ZVInGameUIPlayingBlockSlotObject : public engine::Component {
    FIELDS(ZVInGameUIPlayingBlockSlotObject, engine::Component)
public:
    using CardRef = engine::Ref<ZVInGameUIPlayingBlockObject>;
    static constexpr engine::Vec3 kHome{0, 0, 0.1f};  // of a card in its slot
    static constexpr float kSettleTime = 0.1f;        // from the end of a slide until it is over

    struct Info {
        int no = 0;
        std::vector<CardRef> blockList;
    } info;

    static engine::Ref<ZVInGameUIPlayingBlockSlotObject> DoCreate(int no, engine::Ref<engine::Object> parent);

    // The cards take the slot's number and stay where they are on the screen.
    void SetBlockObject(const CardRef& card);
    void SetBlockObjectList(std::vector<CardRef> cards);
    // A newer slide drops the completion of this one.
    void DoAnimationMoveBlock(float time, engine::Action<> onFinish);
    void DoAnimationMoveBlock(engine::Action<> onFinish) { DoAnimationMoveBlock(0.3f, std::move(onFinish)); }

private:
    // Not any more once the card is dragged or has gone to another slot.
    bool holds(const CardRef& card) const;

    ZVInGameTweenObject tweenAnimation{this};
};

}  // namespace zorvane
