#pragma once

#include "game/match/timing/zv_in_game_action.h"

namespace zorvane {

// Rolls a number from one value to another in match time, for numbers and bars that count up. The last change it
// tells is one short of the end; `onFinishListener` finds the finish value.
template <class T>
class ZVInGameCounting : public ZVInGameAction {
public:
    using CountingPtr = std::shared_ptr<ZVInGameCounting>;

    static CountingPtr DoPlay(T start, T finish, float time, engine::Action<ZVInGameCounting&> inOnChange,
                              engine::Action<> inOnFinish);

    T startValue = 0;
    T finishValue = 0;
    T curValue = 0;
    float time = 0;
    TimerPtr timerObject;
    engine::Action<> onUpdateListener;  // at the start and in every frame
    engine::Action<> onFinishListener;
    engine::Action<ZVInGameCounting&> onChangeListener;

protected:
    void OnDoAction(engine::Action<> done) override;
    void OnDoPause() override;
    void OnDoResume() override;

private:
    void Show(T value);
};

using ZVInGameCountingOfFloat = ZVInGameCounting<float>;
using ZVInGameCountingOfInt = ZVInGameCounting<int>;

}  // namespace zorvane
