/*
 * Moves a value from start to finish with a timer and tells listeners as it goes. DoPlay fills in
 * values and listeners before it starts the step; OnDoAction then ties them to a timer, whose
 * percent gives the value for each update.
 */
#include "game/match/timing/zv_in_game_counting.h"

#include "engine/base/numbers.h"

namespace zorvane {

namespace {

float between(float start, float finish, float percent) { return start + (finish - start) * percent / 100; }
// Works in double, since the difference of two ints could overflow and a float holds every whole
// number exactly only up to 16777216.
int between(int start, int finish, float percent) {
    return engine::toInt(start + (static_cast<double>(finish) - start) * percent / 100);
}

}  // namespace

template <class T>
typename ZVInGameCounting<T>::CountingPtr ZVInGameCounting<T>::DoPlay(T start, T finish, float time,
                                                                      engine::Action<ZVInGameCounting&> inOnChange,
                                                                      engine::Action<> inOnFinish) {
    const auto counting = std::make_shared<ZVInGameCounting>();
    counting->startValue = start;
    counting->finishValue = finish;
    counting->time = time;
    counting->onChangeListener = std::move(inOnChange);
    counting->onFinishListener = std::move(inOnFinish);
    counting->DoAction({});
    return counting;
}

template <class T>
void ZVInGameCounting<T>::OnDoAction(engine::Action<> done) {
    timerObject = std::make_shared<ZVInGameTimer>();
    timerObject->SetOwner(shared_from_this());
    timerObject->onStartLoopListener = [this] {
        curValue = startValue;
        // Told directly rather than through Show, which would stay silent if curValue already
        // equalled the start value, as with 0 in a new object.
        onChangeListener(*this);
        onUpdateListener();
    };
    // The timer holds this callback, so a shared pointer to the timer in it would form a cycle.
    timerObject->onUpdateListener = [this, timer = timerObject.get()] {
        Show(between(startValue, finishValue, timer->percent));
    };
    timerObject->Start(time, [this, done] {
        curValue = finishValue;
        onFinishListener();
        done();
    });
}

template <class T>
void ZVInGameCounting<T>::Show(T value) {
    // An int that stays the same over several frames is reported once, while onUpdateListener runs
    // on each call.
    if (std::exchange(curValue, value) != value) onChangeListener(*this);
    onUpdateListener();
}

template <class T>
void ZVInGameCounting<T>::OnDoPause() {
    if (timerObject) timerObject->Pause();
}

template <class T>
void ZVInGameCounting<T>::OnDoResume() {
    if (timerObject) timerObject->Resume();
}

// The members are defined here and not in the header, so each type in use needs its line or
// linking fails.
template class ZVInGameCounting<float>;
template class ZVInGameCounting<int>;

}  // namespace zorvane
