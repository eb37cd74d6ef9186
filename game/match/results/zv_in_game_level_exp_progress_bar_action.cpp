/*
 * Turns one span of time into a run of bar fillings. `OnDoAction` splits the time into timer
 * loops, one for each level touched; on each update `advance` asks `percentNow` for the share and
 * stores it in `curExpData`, and `enterNextLevel` moves the level between loops. Begin and finish
 * data and `time` must be set before the action starts, and the listeners read the result from
 * `curExpData`.
 */
#include "game/match/results/zv_in_game_level_exp_progress_bar_action.h"

#include "engine/base/format.h"
#include "game/content/sound_manager.h"

namespace zorvane {

using Bar = ZVInGameLevelExpProgressBarAction;

Bar::ExpStruct::ExpStruct(int level, float curExp, float startExp, float endExp, int maxLevel)
    : level(level), curExp(curExp), startExp(startExp), endExp(endExp), maxLevel(maxLevel) {
    UpdatePercent();
}

// The maximum level is tested first, so its bar is full whatever the totals say. With a start of
// 100, an end of 300 and 175 reached, the share is 75 / 200 = 0.375. The conditions also keep the
// divisor above zero.
void Bar::ExpStruct::UpdatePercent() {
    if (level == maxLevel)
        curExpPercent = 1;
    else if (curExp > startExp && endExp > startExp)
        curExpPercent = (curExp - startExp) / (endExp - startExp);
    else
        curExpPercent = level == 1 && endExp > 0 ? curExp / endExp : 0;
}

// The timer's listeners capture a raw `this`, so the timer has to go before the members do.
Bar::~ZVInGameLevelExpProgressBarAction() {
    if (timerObject) timerObject->Remove();
    stopSound();
}

std::string Bar::percentText(float share) { return engine::format("{0:N2}%", share * 100); }

void Bar::OnDoAction(engine::Action<> done) {
    beginExpData.UpdatePercent();
    finishExpData.UpdatePercent();
    curExpData = beginExpData;
    startSound();

    if (timerObject) timerObject->Remove();
    timerObject = std::make_shared<ZVInGameTimer>();
    // From level 3 to level 5 there are three loops: the rest of 3, the whole of 4 and the part of
    // 5. With a `time` of 3 each loop gets 1.
    if (beginExpData.curExpPercent != finishExpData.curExpPercent)
        timerObject->loop = std::abs(finishExpData.level - beginExpData.level) + 1;
    timerObject->finishTime = time / static_cast<float>(timerObject->loop);
    timerObject->onUpdateListener = [this] { advance(); };
    timerObject->onChangeLoopListener = [this] { enterNextLevel(); };
    timerObject->onFinishLoopListener = [this, done] {
        // `onFinishListener` is a member and may drop the owner's pointer to this action, as the
        // result slot's does. This local reference keeps the action alive until `done` has
        // returned.
        const auto self = shared_from_this();
        timerObject = nullptr;
        curExpData = finishExpData;
        stopSound();
        onFinishListener();
        done();
    };
    timerObject->Start();
}

// The first loop starts at the begin share and the last ends at the finish share; loops between
// run the whole width. Level 3 at 0.4 to level 5 at 0.2 gives 0.4 to 1, 0 to 1, then 0 to 0.2.
// Downwards the direction turns round: 0.2 to 0, 1 to 0, 1 to 0.4.
float Bar::percentNow() const {
    const float loopStart = goesUp() ? 0 : 1;
    float from = loopStart, to = 1 - loopStart;
    if (timerObject->loop == 1) {
        from = beginExpData.curExpPercent;
        to = beginExpData.level == finishExpData.level ? finishExpData.curExpPercent : 1;
    } else if (timerObject->currentLoop == 0) {
        from = beginExpData.curExpPercent;
    } else if (timerObject->currentLoop == timerObject->loop - 1) {
        // A maximum level has no bar to fill, so going up to it the last loop stands at 1.
        if (finishExpData.level == finishExpData.maxLevel) from = 1;
        to = finishExpData.curExpPercent;
    }
    return from + (to - from) * (timerObject->percent / 100);
}

void Bar::advance() {
    if (const float percent = percentNow(); std::exchange(curExpData.curExpPercent, percent) != percent)
        onChangeListener(*this);
    onUpdateListener();
}

void Bar::enterNextLevel() {
    curExpData.level += goesUp() ? 1 : -1;
    // This is the end of the loop just left, full going up and empty going down; the next
    // `advance` replaces it.
    curExpData.curExpPercent = goesUp() ? 1 : 0;
    onChangeLoopListener();
}

// A bar that stands still is silent: one that is never resumed would sound for good.
void Bar::OnDoPause() {
    if (!timerObject) return;
    timerObject->Pause();
    stopSound();
}

void Bar::OnDoResume() {
    if (!timerObject) return;
    timerObject->Resume();
    startSound();
}

void Bar::startSound() {
    m_sounds = beginExpData.level != finishExpData.level || beginExpData.curExpPercent != finishExpData.curExpPercent;
    if (m_sounds) SoundManager::ins()->PlayUISoundLoop("UIFX_Gauge_Loop");
}

void Bar::stopSound() {
    // The flag is cleared as it is read, so a stop after the finish and another from the
    // destructor end the loop once, and a bar that started no sound stops none.
    if (!std::exchange(m_sounds, false)) return;
    if (const auto sound = SoundManager::existing()) sound->StopSFXLoop();
}

}  // namespace zorvane
