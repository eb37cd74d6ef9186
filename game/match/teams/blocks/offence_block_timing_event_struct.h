#pragma once

#include "game/match/teams/blocks/block_types.h"
#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

// The timing gauge of a special or double shot: which moment gives which result, and the result of this turn.
struct OffenceBlockTimingEventStruct {
    struct ResultLook {
        engine::Colour colour;
        std::string_view textSprite;
        std::string_view sound;
    };
    // `None` has no colour, text or sound.
    static const ResultLook& lookOf(eOfnBlockTimingEventResultType type);

    eOfnBlockTimingEventResultType curTimingResultType = eOfnBlockTimingEventResultType::None;
    float curAddDamagePercent = 0;
    int curIndex = 0;
    float curTimingTime = 0;
    float autoSelectTime = 0;  // when auto play taps

    float timingDelay = 1.5f;  // how long the gauge runs, in real seconds
    // Side by side: from which second on, which result, and what it adds to the damage.
    std::vector<float> resultTimeList;
    std::vector<int> timingResultTypeNoList;
    std::vector<float> addDamagePercentList;

    TimerPtr timingTimer;  // while the gauge runs
    ZVInGameTweenObject tweenActionObj;
    engine::Ref<engine::Object> timingFxObj;

    // A time that equals an entry's start still belongs to the entry before.
    void SetUpdateData(float time);
    // A result that the table lacks adds nothing.
    void SetUpdatData(eOfnBlockTimingEventResultType type);
    eOfnBlockTimingEventResultType GetTimingResultType(float time) const;
    static engine::Colour GetGaugeColor(eOfnBlockTimingEventResultType type) { return lookOf(type).colour; }
    engine::Colour GetGaugeColor(float time) const { return GetGaugeColor(GetTimingResultType(time)); }
    // Forgets the result; a gauge that is still shown goes without a word.
    void Reset();
    void removeGauge();
};

}  // namespace zorvane
