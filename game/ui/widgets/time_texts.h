#pragma once

#include <functional>
#include <string>

#include "engine/base/dates.h"
#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"

namespace engine {
class Label;
}

namespace zorvane {

// Lengths below zero read as zero.
std::string timeLeftText(engine::TimeSpan left);  // "2 d 3 h left", "40 s left"
std::string timeAgoText(engine::TimeSpan past);   // "3 d ago", "5 min ago"
std::string lastSeenText(engine::TimeSpan past);  // the same, but "Resting" after a month
std::string clockText(engine::TimeSpan span);     // "26:03:09"

// Counts down on its label to a moment of the server's clock. The text is made once a second.
class Countdown : public engine::Component {
    FIELDS(Countdown, engine::Component)
public:
    using Text = std::function<std::string(engine::TimeSpan)>;

    // Writes at once, in place of the countdown before. `ended` runs once, from a later frame on, while the label is in
    // sight.
    void start(engine::Ticks end, Text text, engine::Action<> ended);
    void stop() { m_text = nullptr; }

    void update() override;

private:
    void write(engine::TimeSpan left);

    engine::Ticks m_end;
    Text m_text;
    engine::Action<> m_ended;
    int64_t m_shownSeconds = 0;
};

void countDown(const engine::Ref<engine::Label>& label, engine::Ticks end, Countdown::Text text = timeLeftText,
               engine::Action<> ended = {});
// For a row that shows something else now.
void stopCountdown(const engine::Ref<engine::Label>& label);

namespace ZorvaneUtil {
std::string GetIntToDateTimeText(int seconds);  // "HH:mm:ss", whole days dropped
}

}  // namespace zorvane
