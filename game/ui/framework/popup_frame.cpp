/*
 * Sizes the popup card and lays out its parts around the middle, which is the origin. If width or
 * height is zero at creation, both are measured from the content. Sizes given to setSize are taken
 * as they are, without the lower limits.
 */
#include "game/ui/framework/popup_frame.h"

#include "engine/widgets/label.h"

namespace zorvane {

COMPONENT(PopupFrame)

namespace {

constexpr float kHead = 84;  // from the upper edge to the content
constexpr float kMargin = 40;
constexpr float kCorner = 42;  // from the edges to the middle of the close button
constexpr float kNarrowest = 480;
constexpr float kLowest = 260;

void place(const engine::Ref<engine::Object>& part, float x, float y) {
    if (part) part->setPosition({x, y, 0});
}

void resize(const engine::Ref<engine::Object>& part, float width, float height) {
    if (const auto widget = part ? part->get<engine::Widget>() : nullptr) widget->setSize(width, height);
}

}  // namespace

void PopupFrame::created() {
    if (width == 0 || height == 0) measure();
    arrange();
}

void PopupFrame::setSize(float newWidth, float newHeight) {
    width = newWidth;
    height = newHeight;
    arrange();
}

void PopupFrame::measure() {
    const engine::Rect needed = Content ? boundsBelow(*Content, object()) : engine::Rect();
    // Content of 600 by 300 makes a card of 680 by 424. Small content still gets 480 by 260.
    width = std::max(kNarrowest, needed.width + 2 * kMargin);
    height = std::max(kLowest, needed.height + kHead + kMargin);
    // Centres the content between the head and the lower margin: (40 - 84) / 2 puts it 22 below
    // the middle of the card.
    place(Content, 0, (kMargin - kHead) / 2);
}

void PopupFrame::arrange() const {
    const float right = width / 2, top = height / 2;
    resize(Ground, width, height);
    place(m_lblTitle, 0, top - kCorner);
    // Takes off 168, or 84 for each side, so a card 480 wide has a title 312 wide.
    resize(m_lblTitle, width - 4 * kCorner, 44);
    place(TitleMark, 0, top - kHead + 10);
    place(m_btnClose, right - kCorner, top - kCorner);
    show(m_btnClose, closes);
}

}  // namespace zorvane
