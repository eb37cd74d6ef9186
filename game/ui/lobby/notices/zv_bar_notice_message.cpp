/*
 * Shows one message at a time in a bar, either running through it or sliding in and out with it.
 * Both ways start with begin, which refuses while a forced message shows, and finish with end,
 * which hides the bar and lifts the block.
 */
#include "game/ui/lobby/notices/zv_bar_notice_message.h"

#include "engine/motion/widget_tween.h"
#include "game/match/timing/zv_in_game_timer.h"

namespace zorvane {

using engine::Action;
using engine::Vec3;

COMPONENT(zvBarNoticeMessage)

constexpr float kSecondsPerUnit = 0.02f;
constexpr Vec3 kOutOfSight{1000, 0, 0};

// Only a forced message blocks. An ordinary one can be overtaken by the next call.
bool zvBarNoticeMessage::begin(std::string_view text, bool isForced, const Action<>& onRefused) {
    if (isForceShowMessage) {
        onRefused();
        return false;
    }
    SetMessage(text);
    SetForceShowMessage(isForced);
    DoShow(true);
    return true;
}

void zvBarNoticeMessage::end() {
    DoShow(false);
    SetForceShowMessage(false);
}

bool zvBarNoticeMessage::DoShowNoticeMessage(std::string_view inString, float delTimeSec, bool inIsForceShow,
                                             const Action<>& inOnFinish) {
    if (!begin(inString, inIsForceShow, inOnFinish)) return false;
    if (inString.empty() || !title || !bg) {
        end();
        return false;
    }
    // The text starts and ends just outside the bar. With a title 200 wide and a bar 300 wide,
    // half is 150 and edge 250, so it moves from 250 to -250 in (200 + 150) * 0.02 = 7 seconds.
    const float length = title->width(), half = std::floor(bg->width() / 2), edge = length * 0.5f + half;
    const auto passing =
        engine::playTween<engine::TweenPosition>(title, {edge, 0, 0}, {-edge, 0, 0}, (length + half) * kSecondsPerUnit);
    passing->finished.set(this, [this, delTimeSec, inOnFinish] {
        end();
        ZVInGameTimer::Delay(delTimeSec, inOnFinish);
    });
    return true;
}

bool zvBarNoticeMessage::DoShowAniNotice(std::string_view inString, bool inIsForceShow, const Action<>& inOnFinish) {
    if (!begin(inString, inIsForceShow, inOnFinish)) return false;
    m_sliding = run(DoTweenAniShowAuto(inOnFinish));
    return true;
}

// Takes the action by value, since the routine outlives the caller's reference. The whole show
// lasts 0.5 + 1 + 0.25 seconds.
engine::Routine zvBarNoticeMessage::DoTweenAniShowAuto(Action<> inOnFinish) {
    co_await DoTweenAniShow(true, 0.5f);
    co_await engine::seconds(1);
    co_await DoTweenAniShow(false, 0.25f);
    // Comes before the callback, so that a message started from there is not refused.
    end();
    inOnFinish();
}

engine::Routine zvBarNoticeMessage::DoTweenAniShow(bool inShow, float time) {
    // A move still under way would pull Body against the new one.
    engine::stopTweens(Body);
    if (inShow)
        engine::moveTo(Body, {}, {.time = time, .ease = engine::Ease::OutCirc, .from = kOutOfSight});
    else
        engine::moveTo(Body, kOutOfSight, {.time = time, .ease = engine::Ease::InCirc});
    co_await engine::seconds(time);
}

}  // namespace zorvane
