/*
 * Words time spans and runs countdowns on labels. countDown attaches a Countdown to the label's
 * object or reuses the one there, so a label has one end time at once. Starting writes the first
 * text, and each update then compares the end with the server's clock until nothing is left. An
 * empty m_text marks a countdown that is not running.
 */
#include "game/ui/widgets/time_texts.h"

#include "engine/base/format.h"
#include "engine/widgets/label.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::format;
using engine::TimeSpan;

COMPONENT(Countdown)

namespace {

constexpr int kDaysUntilResting = 30;

TimeSpan notBelowZero(TimeSpan span) { return std::max(span, TimeSpan()); }

int64_t wholeSeconds(TimeSpan span) { return span.count / engine::oneSecond.count; }

}  // namespace

std::string timeLeftText(TimeSpan left) {
    left = notBelowZero(left);
    const int hours = left.hours(), minutes = left.minutes(), seconds = left.seconds();
    // The largest unit that is not zero picks the text, and the smaller ones are passed along:
    // 3,725 seconds uses the hour text with 1, 2 and 5.
    if (left >= engine::oneDay)
        return format(GetUIText("Commodity_Left_Day"), engine::toText(left.days(), "N0"), hours, minutes, seconds);
    if (hours > 0) return format(GetUIText("Commodity_Left_Hour"), hours, minutes, seconds);
    if (minutes > 0) return format(GetUIText("Commodity_Left_Min"), minutes, seconds);
    return format(GetUIText("Commodity_Left_Sec"), seconds);
}

// A single day is told in hours.
std::string timeAgoText(TimeSpan past) {
    past = notBelowZero(past);
    if (past.days() > 1) return format(GetUIText("Commodity_DaysAgo"), past.days());
    // Total hours are needed here, since spans of up to two days arrive: 30 hours has days() of 1
    // and is told as 30 hours.
    if (past >= engine::oneHour) return format(GetUIText("Commodity_HoursAgo"), past.count / engine::oneHour.count);
    return format(GetUIText("Commodity_MinutesAgo"), past.minutes());
}

std::string lastSeenText(TimeSpan past) {
    // Whole days are compared, so 30 days and 23 hours is still told in days, and resting begins
    // at 31.
    return past.days() > kDaysUntilResting ? GetUIText("Commodity_Resting") : timeAgoText(past);
}

std::string clockText(TimeSpan span) {
    span = notBelowZero(span);
    return format("{0:D2}:{1:D2}:{2:D2}", span.count / engine::oneHour.count, span.minutes(), span.seconds());
}

void Countdown::start(engine::Ticks end, Text text, engine::Action<> ended) {
    m_end = end;
    m_text = std::move(text);
    m_ended = std::move(ended);
    write(notBelowZero(m_end - serverNow()));
}

void Countdown::update() {
    if (!m_text) return;
    const TimeSpan left = notBelowZero(m_end - serverNow());
    // Frames within the same second leave the label alone, which saves building the text again.
    if (wholeSeconds(left) != m_shownSeconds) write(left);
    if (left > TimeSpan()) return;
    // Stopping and emptying m_ended come before the call, so that the action may start a new
    // countdown on this label without having it stopped or its own action wiped afterwards.
    stop();
    std::exchange(m_ended, {})();
}

void Countdown::write(TimeSpan left) {
    m_shownSeconds = wholeSeconds(left);
    setText(object().get<engine::Label>(), m_text(left));
}

void countDown(const engine::Ref<engine::Label>& label, engine::Ticks end, Countdown::Text text,
               engine::Action<> ended) {
    if (label) label->object().getOrAdd<Countdown>()->start(end, std::move(text), std::move(ended));
}

void stopCountdown(const engine::Ref<engine::Label>& label) {
    if (const auto countdown = label ? label->object().get<Countdown>() : nullptr) countdown->stop();
}

std::string ZorvaneUtil::GetIntToDateTimeText(int seconds) {
    // The remainder of a negative number is negative in C++, so a day is added and the remainder
    // taken again: -1 becomes 86399, or 23:59:59, and 90000 becomes 3600, or 01:00:00.
    const int ofDay = (seconds % 86400 + 86400) % 86400;
    return format("{0:D2}:{1:D2}:{2:D2}", ofDay / 3600, ofDay / 60 % 60, ofDay % 60);
}

}  // namespace zorvane
