#pragma once

#include <string>
#include <string_view>

#include "engine/widgets/widget.h"
#include "engine/window/text_layout.h"

namespace engine {

ENUM(Overflow, Grow = 0,  // the label is as large as its text
     GrowHeight = 1,      // its width breaks the lines
     Shrink = 2)          // its size stays and the letters get smaller until they fit
ENUM(TextAlign, ByPivot = 0, Left = 1, Centre = 2, Right = 3)

// A text. Its size is right as soon as the text is set, on hidden objects too.
class Label : public Widget {
    FIELDS(Label, Widget, m_text, m_font, m_fontSize, m_bold, m_align, m_overflow, m_lineSpacing, m_markup, m_outline,
           m_outlineWidth)
public:
    const std::string& text() const { return m_text; }
    void setText(std::string_view text);
    // By name, as the theme lists them.
    const std::string& font() const { return m_font; }
    void setFont(std::string_view name);
    float fontSize() const { return m_fontSize; }
    void setFontSize(float size) { change(m_fontSize, size); }
    Overflow overflow() const { return m_overflow; }
    void setOverflow(Overflow overflow) { change(m_overflow, overflow); }
    void setAlign(TextAlign align) { change(m_align, align); }
    // Whether marks such as "[FF0000]" act; texts that players type show them as they stand.
    void setMarkup(bool acts) { change(m_markup, acts); }
    Colour outline() const { return m_outline; }
    void setOutline(Colour colour, float width = 2);

    float width() override;
    float height() override;
    void setSize(float width, float height) override;
    void setPivot(Pivot pivot) override;

    // The text as it is set now, and where its upper left corner lies in the object's units.
    const TextLayout& layout();
    Vec2 textCorner();

    void draw(Canvas& canvas, const Seen& seen) override;

private:
    template <class T>
    void change(T& field, T value) {
        m_stale |= field != value;
        field = value;
    }

    std::string m_text;
    std::string m_font;
    float m_fontSize = 24;
    bool m_bold = false;
    TextAlign m_align = TextAlign::ByPivot;
    Overflow m_overflow = Overflow::Grow;
    float m_lineSpacing = 0;
    bool m_markup = true;
    Colour m_outline{0, 0, 0, 1};
    float m_outlineWidth = 0;

    TextLayout m_layout;
    bool m_stale = true;
};

inline void setText(const Ref<Label>& label, std::string_view text) {
    if (label) label->setText(text);
}

}  // namespace engine
