/*
 * Lays out a text lazily and draws it. Setters that change the text's shape mark the layout stale
 * when a value really differs, and the next call that needs a size, a corner or a drawing rebuilds
 * it once in layout(). Measured sizes come from that same layout, so they hold before anything is
 * drawn. The outline is used at drawing alone and leaves the layout as it is.
 */
#include "engine/widgets/label.h"

#include "engine/window/theme.h"

namespace engine {

COMPONENT(Label)

namespace {

constexpr float kSmallest = 0.5f;  // letters shrink to half their size at most

}  // namespace

void Label::setText(std::string_view text) {
    if (text == m_text) return;
    m_text = text;
    m_stale = true;
}

void Label::setFont(std::string_view name) {
    if (name == m_font) return;
    m_font = name;
    m_stale = true;
}

void Label::setOutline(Colour colour, float width) {
    m_outline = colour;
    m_outlineWidth = width;
}

float Label::width() { return m_overflow == Overflow::Grow ? layout().size().x : m_width; }
float Label::height() { return m_overflow == Overflow::Shrink ? m_height : layout().size().y; }

void Label::setSize(float width, float height) {
    change(m_width, width);
    change(m_height, height);
}

void Label::setPivot(Pivot pivot) { change(m_pivot, pivot); }

const TextLayout& Label::layout() {
    if (!std::exchange(m_stale, false)) return m_layout;
    const FontStyle font = fontStyle(m_font);
    TextStyle style;
    style.size = m_fontSize;
    style.script = font.script;
    style.wrapWidth = m_overflow == Overflow::Grow ? 0 : m_width;
    style.lineSpacing = m_lineSpacing;
    // TextAlign has ByPivot in front, so Left (1) becomes 0. By the pivot, a share of 0, 0.5 or 1
    // across becomes 0, 1 or 2.
    style.align = m_align != TextAlign::ByPivot ? static_cast<Align>(static_cast<int>(m_align) - 1)
                                                : static_cast<Align>(static_cast<int>(pivotShare().x * 2));
    style.bold = m_bold || font.bold;
    style.markup = m_markup;
    m_layout.set(m_text, style);
    if (m_overflow != Overflow::Shrink) return m_layout;
    const auto fits = [&] { return m_layout.size().x <= m_width + 0.5f && m_layout.size().y <= m_height + 0.5f; };
    // A size of 24 goes down in steps of 1 to 12 at the latest; a text that does not fit even then
    // keeps that size.
    while (!fits() && style.size > m_fontSize * kSmallest) {
        style.size -= 1;
        m_layout.set(m_text, style);
    }
    return m_layout;
}

Vec2 Label::textCorner() {
    const Rect box = area();
    const float rest = box.height - layout().size().y;
    // In a box of 40 with a text of 30, a pivot share of 0.5 puts the text 5 below the top.
    return {box.x, box.top() - rest * (1 - pivotShare().y)};
}

void Label::draw(Canvas& canvas, const Seen& seen) {
    if (m_text.empty()) return;
    const Rect box = area();
    const TextLayout& text = layout();
    canvas.place(seen.placement(box.centre(), box.width, box.height));
    canvas.text(text, {0, box.top() - textCorner().y}, shownColour(seen), seen.shown(m_outline), m_outlineWidth);
}

}  // namespace engine
