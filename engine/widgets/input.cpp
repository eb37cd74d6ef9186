/*
 * Edits a text of one or many lines. The value is UTF-8 and the cursor a byte offset into it that
 * has to lie between two characters; text still being composed is shown at the cursor but is not
 * yet part of the value. Keys and typed text go through insert and erase, which change the value,
 * move the cursor, show the result and then call the handlers. The text appears in a linked label
 * or, without one, in a layout that the input draws and scrolls itself.
 */
#include "engine/widgets/input.h"

#include "engine/base/text.h"
#include "engine/widgets/faces.h"

namespace engine {

COMPONENT(Input)

namespace {

constexpr float kPadding = 16;
constexpr float kHint = 0.45f;    // how strong the placeholder is
constexpr int kMostRounds = 100;  // of handlers that change the value again and again

size_t characterBefore(std::string_view text, size_t at) {
    if (at == 0) return 0;
    // Bytes of the form 10xxxxxx continue a character, so the search goes on to its first byte:
    // from behind a two-byte character it steps back by 2.
    do --at;
    while (at > 0 && (text[at] & 0xC0) == 0x80);
    return at;
}

size_t characterAfter(std::string_view text, size_t at) {
    if (at < text.size()) nextCharacter(text, at);
    return at;
}

// The beginning of the text that has at most so many 16-bit units.
std::string_view firstUnits(std::string_view text, int most) {
    size_t at = 0;
    for (int units = 0; at < text.size();) {
        size_t next = at;
        // A character above 0xFFFF takes two units and is never split: with a limit of 3, only the
        // first of two such characters stays.
        units += nextCharacter(text, next) > 0xFFFF ? 2 : 1;
        if (units > most) break;
        at = next;
    }
    return text.substr(0, at);
}

}  // namespace

// StaysSeen keeps the input among the visited components while it is switched off.
Input::Input() : Widget(StaysSeen) { Widget::setSize(320, 56); }

void Input::created() {
    // Touches are matched against box colliders only, so without one the input could not be
    // tapped.
    object().getOrAdd<BoxCollider>();
    m_cursor = m_value.size();
    if (m_label) m_label->setMarkup(false);
    showValue();
}

size_t Input::length() const { return unitCount(m_value); }

void Input::setValue(std::string_view value) {
    if (m_limit > 0) value = firstUnits(value, m_limit);
    m_composed.clear();
    // An equal value tells no change. This also ends the rounds in tellChange once a handler has
    // nothing left to correct.
    if (value == m_value) return;
    m_value = value;
    m_cursor = m_value.size();
    showValue();
    tellChange();
}

void Input::insert(std::string_view text) {
    std::string kept;
    // Control characters are dropped, and line breaks too unless there are many lines. The cast
    // matters: where char is signed, the bytes of characters beyond ASCII would be negative and
    // get lost.
    for (const char c : text)
        if (static_cast<uint8_t>(c) >= ' ' || (c == '\n' && m_manyLines)) kept += c;
    // Only the room that is left counts: with a limit of 10 and a length of 8, two units go in.
    // The length can exceed a limit that was lowered later, hence the 0.
    if (m_limit > 0) kept = firstUnits(kept, std::max(0, m_limit - static_cast<int>(length())));
    if (kept.empty()) return;
    m_value.insert(m_cursor, kept);
    moveCursor(m_cursor + kept.size());
    tellChange();
}

void Input::erase(size_t begin, size_t end) {
    // Backspace at the beginning and Delete at the end arrive here with nothing to erase, and no
    // change is told.
    if (begin == end) return;
    m_value.erase(begin, end - begin);
    moveCursor(begin);
    tellChange();
}

void Input::moveCursor(size_t to) {
    m_cursor = to;
    // Starts the blinking anew, so that the cursor is visible right after each step.
    m_movedAt = realTime();
    showValue();
}

void Input::showValue() {
    std::string shown = m_value;
    shown.insert(m_cursor, m_composed);
    if (m_label) {
        m_label->setText(shown);
        // An active colour without alpha means that there is none, and the label keeps its own.
        if (m_activeColour.a > 0) m_label->setColour(isSelected() ? m_activeColour : m_colour);
        return;
    }
    TextStyle style{.size = m_fontSize, .markup = false};
    if (m_manyLines) style.wrapWidth = textArea().width;
    m_layout.set(shown, style);
    scrollToCursor();
}

void Input::tellChange() {
    m_changedAgain = true;
    if (m_telling) return;
    EngineCall call;  // a handler may destroy this input
    m_telling = true;
    const Ref<Input> self = this;
    // A handler that changes the value comes back into tellChange, which only sets the flag; this
    // loop then calls the handlers again. One that turns "a" into "A" is called twice: the second
    // time it sets an equal value, and the loop ends.
    for (int round = 0; self && round < kMostRounds && std::exchange(m_changedAgain, false); ++round) onChange(*this);
    m_telling = false;
}

bool Input::isSelected() const { return touches().hasFocus(*this); }

void Input::select() {
    if (!isActive() || isSelected()) return;
    // The focus comes first, because showing the value asks isSelected for the colour and for
    // scrolling.
    touches().setFocus(this);
    m_focus.turn(true);
    moveCursor(m_value.size());
}

void Input::leave() {
    if (isSelected()) touches().setFocus(nullptr);
}

void Input::focusLost() {
    m_focus.turn(false);
    m_composed.clear();
    m_scrolled = 0;
    showValue();
    // With many lines Return only breaks the line, so leaving the field is what submits it. A
    // single line submits on Return.
    if (m_manyLines) onSubmit(*this);
}

void Input::disabled() { leave(); }

void Input::clicked(Touch& touch) {
    if (!isEnabled()) return;
    // Selecting scrolls to the end of the text, but the finger aimed at the text as it stood
    // before.
    const float seen = m_scrolled;
    select();  // which goes to the end of the text
    m_scrolled = seen;
    const Vec2 corner = textCorner(), point = pointOn(object(), touch.position);
    const float line = text().size().y / static_cast<float>(text().lineCount());
    const auto distance = [&](size_t character) {
        const Vec2 cursor = text().cursorAt(character);
        const float down = std::abs(corner.y - point.y - cursor.y - line / 2);
        return std::abs(corner.x + cursor.x - point.x) + (down > line / 2 ? down * 1000 : 0);
    };
    size_t best = m_value.size(), character = 0;
    float nearest = distance(characterCount(m_value));
    // Bytes and characters advance together, since the layout counts in characters and the cursor
    // in bytes.
    for (size_t at = 0; at < m_value.size(); at = characterAfter(m_value, at), ++character) {
        if (const float away = distance(character); away < nearest) {
            nearest = away;
            best = at;
        }
    }
    moveCursor(best);
}

void Input::typed(std::string_view text) {
    m_composed.clear();
    insert(text);
}

void Input::composing(std::string_view text) {
    m_composed = text;
    // The cursor stays where it is; the call shows the composed text and restarts the blinking.
    moveCursor(m_cursor);
}

void Input::keyPressed(std::string_view key) {
    if (!m_composed.empty()) return;  // the key is the input method's
    if (key == "Backspace") {
        erase(characterBefore(m_value, m_cursor), m_cursor);
    } else if (key == "Delete") {
        erase(m_cursor, characterAfter(m_value, m_cursor));
    } else if (key == "Left") {
        moveCursor(characterBefore(m_value, m_cursor));
    } else if (key == "Right") {
        moveCursor(characterAfter(m_value, m_cursor));
    } else if (key == "Home") {
        moveCursor(0);
    } else if (key == "End") {
        moveCursor(m_value.size());
    } else if (key == "Escape") {
        touches().useBackKey();  // it only closes the keyboard
        leave();
    } else if (key == "Return" || key == "Keypad Enter") {
        if (m_manyLines) return insert("\n");
        // Leaves before it submits, so that a handler can select a field again without losing the
        // focus at once.
        leave();
        onSubmit(*this);
    }
}

Rect Input::textArea() {
    const Rect box = area();
    // A single line is centred in the full height and needs no padding above and below.
    const float down = m_manyLines ? kPadding : 0;
    return {box.x + kPadding, box.y + down, std::max(0.f, box.width - 2 * kPadding),
            std::max(0.f, box.height - 2 * down)};
}

Vec2 Input::textCorner() {
    if (m_label) {
        const Vec2 corner = m_label->textCorner();
        // The label may be moved or scaled against the input, so its corner goes through world
        // space.
        const Vec3 point = object().pointFromWorld(m_label->object().pointToWorld({corner.x, corner.y, 0}));
        return {point.x, point.y};
    }
    const Rect area = textArea();
    if (m_manyLines) return {area.x, area.top() + m_scrolled};
    return {area.x - m_scrolled, area.centre().y + m_layout.size().y / 2};
}

// Counts characters up to the end of the composed text: behind a two-byte character, with two more
// composed, the byte offset is 2 and the index 3.
size_t Input::cursorIndex() const {
    return characterCount(std::string_view(m_value).substr(0, m_cursor)) + characterCount(m_composed);
}

void Input::scrollToCursor() {
    if (!isSelected()) return;
    const Vec2 cursor = m_layout.cursorAt(cursorIndex());
    const float at = m_manyLines ? cursor.y : cursor.x;
    const float end = m_manyLines ? at + m_layout.size().y / static_cast<float>(m_layout.lineCount()) : at + 2;
    const float room = m_manyLines ? textArea().height : textArea().width;
    // Scrolls only as far as the cursor needs. In a room of 288, a cursor at 500 ends at 502 and
    // scrolls to 214; back at 300 nothing moves, and at 100 the scroll falls to 100. The inner
    // minimum keeps the bounds in order when a line is higher than the room.
    m_scrolled = std::clamp(m_scrolled, std::min(at, std::max(0.f, end - room)), at);
}

Rect Input::typingArea() {
    const Rect box = area();
    // The upper left and the lower right corner, so that width and height come out positive with y
    // down.
    const Vec2 a = pixelOf(object(), {box.x, box.top()}), b = pixelOf(object(), {box.right(), box.y});
    return {a.x, a.y, b.x - a.x, b.y - a.y};
}

void Input::draw(Canvas& canvas, const Seen& seen) {
    const Rect box = area(), inner = textArea();
    const Vec2 corner = textCorner(), at{corner.x - box.x, box.top() - corner.y};  // y down, as it is drawn
    placeOn(canvas, seen, *this);
    drawField(canvas, seen, {0, 0, box.width, box.height}, m_focus.value());

    // The clip is given in pixels, unlike the drawing after placeOn, which uses the widget's
    // units.
    const Vec2 low = seen.toPixels({inner.x, inner.top(), 0}), high = seen.toPixels({inner.right(), inner.y, 0});
    canvas.clip({low.x, low.y, high.x - low.x, high.y - low.y});
    if (m_value.empty() && m_composed.empty() && !m_placeholder.empty()) {
        m_hint.set(m_placeholder, text().style());
        Colour colour = shownColour(seen);
        colour.a *= kHint;
        canvas.text(m_hint, at, colour);
    }
    // A linked label is a widget of its own and draws the text itself.
    if (!m_label) {
        const bool active = isSelected() && m_activeColour.a > 0;
        canvas.text(m_layout, at, active ? seen.shown(m_activeColour) : shownColour(seen));
    }
    if (isSelected()) drawCursor(canvas, seen, at);
    canvas.unclip();
}

void Input::drawCursor(Canvas& canvas, const Seen& seen, Vec2 corner) {
    const TextLayout& shown = text();
    const float line = shown.size().y / static_cast<float>(shown.lineCount());
    const Vec2 cursor = corner + shown.cursorAt(cursorIndex());
    if (!m_composed.empty()) {
        const Vec2 begin = corner + shown.cursorAt(cursorIndex() - characterCount(m_composed));
        // The line under the composed text is drawn only if that text begins and ends on the same
        // line.
        if (begin.y == cursor.y) canvas.rect({begin.x, begin.y + line, cursor.x - begin.x, 2}, shownColour(seen));
    }
    // Shown for 0.6 of each second, counted from the last move of the cursor.
    if (std::fmod(realTime() - m_movedAt, 1.0) < 0.6)
        canvas.rect({cursor.x, cursor.y + 2, 2, line - 4}, shownColour(seen));
}

}  // namespace engine
