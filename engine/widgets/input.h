#pragma once

#include <optional>

#include "engine/widgets/calls.h"
#include "engine/widgets/glide.h"
#include "engine/widgets/label.h"
#include "engine/widgets/touch.h"

namespace engine {

// A field that the player types into. It draws its text itself, unless a label is set for that; the label then always
// shows the value alone, and before any handler runs.
class Input : public Widget, public TouchTarget {
    FIELDS(Input, Widget, m_value, m_placeholder, m_limit, m_manyLines, m_fontSize, m_activeColour, m_label, onChange,
           onSubmit)
public:
    Input();

    const std::string& value() const { return m_value; }
    // Cut to the limit. Tells the handlers when the value really differs; a change made by one of them is told when all
    // have run.
    void setValue(std::string_view value);
    // In 16-bit units, as the limit counts.
    size_t length() const;
    void setLimit(int units) { m_limit = units; }  // 0: none
    void setPlaceholder(std::string text) { m_placeholder = std::move(text); }
    Ref<Label> label() const { return m_label; }

    // Whether the player types into it.
    bool isSelected() const;
    void select();

    Event onChange;
    Event onSubmit;  // at the Return key; a field of many lines tells it when the player leaves

    // Where the text stands, in pixels: for the window's keyboard.
    Rect typingArea();

    void created() override;
    void disabled() override;
    void clicked(Touch& touch) override;
    void typed(std::string_view text) override;
    void composing(std::string_view text) override;
    void keyPressed(std::string_view key) override;
    void focusLost() override;
    void draw(Canvas& canvas, const Seen& seen) override;

private:
    void insert(std::string_view text);
    void erase(size_t begin, size_t end);
    void moveCursor(size_t to);
    void leave();
    void showValue();
    void tellChange();

    Rect textArea();
    const TextLayout& text() { return m_label ? m_label->layout() : m_layout; }
    // The text's upper left corner, in the object's units.
    Vec2 textCorner();
    void scrollToCursor();
    size_t cursorIndex() const;  // in characters of the shown text
    void drawCursor(Canvas& canvas, const Seen& seen, Vec2 corner);

    std::string m_value;
    std::string m_placeholder;
    int m_limit = 0;
    bool m_manyLines = false;
    float m_fontSize = 24;
    Colour m_activeColour{0, 0, 0, 0};  // of the text while the player types; transparent: its colour stays
    Ref<Label> m_label;

    size_t m_cursor = 0;  // in bytes of the value
    std::string m_composed;
    TextLayout m_layout, m_hint;
    float m_scrolled = 0;  // across, or down in a field of many lines
    double m_movedAt = 0;
    Glide m_focus{0.15f};
    bool m_telling = false, m_changedAgain = false;
};

inline void setText(const Ref<Input>& input, std::string_view text) {
    if (input) input->setValue(text);
}

}  // namespace engine
