/*
 * Lets a label run through its panel in a loop while its text is too wide, and leaves it still
 * otherwise. Each fixed step compares text and width with the stored state, and starts or stops
 * the routine to match; reset() stops it, removes the copy and puts the label back.
 */
#include "game/ui/widgets/moving_label.h"

#include "engine/base/text.h"
#include "engine/widgets/label.h"
#include "engine/widgets/panel.h"

namespace zorvane {

COMPONENT(MovingLabel)

void MovingLabel::started() {
    m_Panel = object().get<engine::Panel>();
    if (m_TargetLabel) takeText();
}

void MovingLabel::fixedUpdate() {
    if (!m_Panel || !m_TargetLabel) return;
    if (m_TargetLabel->text() != m_curString) takeText();
    const bool isTooLong = m_Panel->clipArea().width < MARGIN_FRONT + m_TargetLabel->width();
    // With a panel of 200 and a front margin of 10, a text of 190 stands still and one of 191
    // runs.
    if (isTooLong == m_coMovingProcesss.running()) return;
    reset();
    if (isTooLong) m_coMovingProcesss = run(CoMove());
}

void MovingLabel::takeText() {
    m_curString = m_TargetLabel->text();
    for (const char* lineBreak : {"\r\n", "\r", "\n"}) m_curString = engine::replaceAll(m_curString, lineBreak, " ");
    // The cleaned text goes back to the label, or the comparison in fixedUpdate() would differ at
    // each step.
    m_TargetLabel->setText(m_curString);
    reset();
}

void MovingLabel::reset() {
    m_coMovingProcesss.stop();
    if (m_TargetLabel_Clone) m_TargetLabel_Clone->destroy();
    engine::hide(std::exchange(m_TargetLabel_Clone, nullptr));
    if (m_TargetLabel) m_TargetLabel->object().setPosition({MARGIN_FRONT, 0, 0});
}

// The text and a copy follow each other; the one that has left on the left lines up again.
engine::Routine MovingLabel::CoMove() {
    engine::Ref<engine::Object> ahead = &m_TargetLabel->object();
    engine::Ref<engine::Object> behind = m_TargetLabel_Clone = engine::world().copy(*ahead, ahead->parent());
    const float width = m_TargetLabel->width();
    const engine::Vec3 apart{width + MARGIN_BETWEEN, 0, 0};
    behind->setPosition(ahead->position() + apart);
    co_await engine::seconds(TIME_START_DELAY);
    while (true) {
        // With a width of 200 and a gap of 30, the follower is at 30 when the leader reaches -200;
        // it takes the lead, and the other goes to about 260.
        if (ahead->position().x <= -width) std::swap(ahead, behind);
        ahead->setPosition(ahead->position() - engine::Vec3{MOVING_SPEED * engine::frameTime(), 0, 0});
        behind->setPosition(ahead->position() + apart);
        co_await engine::nextFrame();
    }
}

}  // namespace zorvane
