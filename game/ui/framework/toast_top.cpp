/*
 * Shows passing messages. ToastTop queues its texts and lets one routine show them in turn, until
 * the queue is empty and the object destroys itself; ToastTopRight holds a single text and counts
 * down to its own end.
 */
#include "game/ui/framework/toast_top.h"

#include "engine/base/format.h"
#include "engine/widgets/basic_widgets.h"

namespace zorvane {

COMPONENT(ToastTop)
COMPONENT(ToastTopRight)

namespace {

constexpr float kEdges = 20;  // of the strip, on which no text rests

}  // namespace

void ToastTop::AddMessage(std::string_view msg) {
    engine::logInfo(engine::format("{0} AddMessage() {1}", object().name(), msg));
    m_listMessage.emplace_back(msg);
    // A running routine reaches the new text by itself; a second one would move the same label and
    // take texts from the same queue.
    if (!m_coSlideText.running()) m_coSlideText = run(CoSlideText());
}

// The top bar may have been hidden in between.
void ToastTop::enabled() {
    if (!m_listMessage.empty()) m_coSlideText = run(CoSlideText());
}

engine::Routine ToastTop::CoSlideText() {
    const float shown = m_Panel_Label->clipArea().width - kEdges;
    // A text leaves the queue only after its time, also by way of continue, so a routine started
    // anew by enabled() begins with the one that was cut short.
    for (; !m_listMessage.empty(); m_listMessage.pop_front()) {
        m_label->setText(m_listMessage.front());
        const float length = m_label->width();
        if (length <= shown) {
            setTextLeft(-length / 2);
            co_await engine::realSeconds(Time_Basic);
            continue;
        }
        setTextLeft(-shown / 2);
        co_await engine::realSeconds(Time_Slide_Start);
        // With 600 units shown, a text of 900 starts with its left end at -300 and slides to -600,
        // where its right end meets the edge at 300.
        while (textLeft() + length > shown / 2) {
            co_await engine::nextFrame();
            setTextLeft(textLeft() - engine::frameTime() * Time_Slide_Speed);
        }
        co_await engine::realSeconds(Time_Slide_End);
    }
    SetClose();
}

float ToastTop::textLeft() const { return m_label->object().position().x; }

void ToastTop::setTextLeft(float x) {
    const engine::Vec3 place = m_label->object().position();
    m_label->object().setPosition({x, place.y, place.z});
}

void ToastTopRight::SetMessage(std::string_view msg) {
    setText(m_label, msg);
    curTime = TOAST_POPUP_TIME;
}

void ToastTopRight::update() {
    if (curTime <= 0) return;
    curTime -= engine::frameTime();
    if (curTime <= 0) object().destroy();
}

}  // namespace zorvane
