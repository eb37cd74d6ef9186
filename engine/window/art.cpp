/*
 * Draws pictures from their names alone: the words in a name choose a shape, a colour and a symbol
 * or letters. drawArt() asks lookOf(), which finds the look in the looks map or has makeLook()
 * build it from the theme's rules, and a Painter made for that one call then draws the shape into
 * the canvas. artSize() uses the same looks for default sizes. Looks stay until forgetArt(), so
 * new rules or hues in the theme show after that call.
 */
#include "engine/window/art.h"

#include "engine/base/text.h"
#include "engine/window/canvas.h"
#include "engine/window/theme.h"

namespace engine {
namespace {

// How one name looks.
struct Look {
    ArtShape shape = ArtShape::Tile;
    Colour colour;
    // Laid out again for each drawing from symbolText, so a Painter needs a Look it can change.
    TextLayout symbol;
    std::string symbolText;
};

TextMap<Look> looks;

constexpr Colour white;
constexpr float thickestGauge = 40;    // a thicker bar holds things
constexpr float smallestRaised = 240;  // a panel this large lies over others and casts a shadow

Colour operator*(Colour a, Colour b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
Colour faded(Colour colour, float opacity) { return {colour.r, colour.g, colour.b, colour.a * opacity}; }
Colour lighter(Colour colour, float share) { return faded(lerp(colour, white, share), colour.a); }
Colour darker(Colour colour, float share) { return faded(lerp(colour, {0.02f, 0.03f, 0.1f, 1}, share), colour.a); }

// "m_ConfirmBtn2" is m, Confirm, Btn.
std::vector<std::string_view> wordsOf(std::string_view name) {
    enum Kind { Other, Lower, Upper };
    const auto kind = [&](size_t i) {
        const char c = i < name.size() ? name[i] : ' ';
        return c >= 'a' && c <= 'z' ? Lower : c >= 'A' && c <= 'Z' ? Upper : Other;
    };
    std::vector<std::string_view> words;
    size_t begin = 0;
    // Runs one step past the end, where kind() gives Other and so closes the last word.
    for (size_t i = 0; i <= name.size(); ++i) {
        // A capital starts a word after a small letter or before one: ConfirmBtn splits at B, and
        // HPBar gives HP and Bar. Digits count as separators.
        const bool newWord = kind(i) == Upper && i > begin && (kind(i - 1) == Lower || kind(i + 1) == Lower);
        if (kind(i) != Other && !newWord) continue;
        if (i > begin) words.push_back(name.substr(begin, i - begin));
        begin = newWord ? i : i + 1;
    }
    return words;
}

// A longer word also holds where names are written without separators, as in "levelupbtn".
bool says(std::string_view spoken, std::string_view word) {
    // Words of one or two letters have to match whole, or "ss" would be found in "boss".
    if (spoken.size() < word.size() || (word.size() < 3 && spoken.size() != word.size())) return false;
    return equalIgnoringCase(spoken.substr(spoken.size() - word.size()), word);
}

// Stable over runs and machines.
size_t numberOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    // Lower case first, so a name keeps its hue however it is capitalised. std::hash would not do,
    // as its values may differ between runs.
    for (const char c : lowerCase(name)) hash = (hash ^ static_cast<uint8_t>(c)) * 16777619u;
    return hash ^ hash >> 15;
}

Colour hueOf(std::string_view name, ArtShape shape) {
    const std::vector<Colour>& hues = shape == ArtShape::Button ? theme().buttonHues : theme().hues;
    // No hues at all means the panel colour, and no remainder by zero.
    return hues.empty() ? theme().panel : hues[numberOf(name) % hues.size()];
}

// Short words tell most: the grade "SS", the key "A". Else it is the last word that no rule knows.
std::string initials(std::string_view name, const std::vector<std::string_view>& tellingWords) {
    if (tellingWords.empty()) {
        // Digits are never part of a word, so when the rules know every word the last digit still
        // sets names apart: star_3 gives 3 if a rule knows star.
        const size_t digit = name.find_last_of("0123456789");
        return digit == name.npos ? "" : std::string(1, name[digit]);
    }
    const auto brief = std::ranges::find_if(tellingWords, [](std::string_view word) { return word.size() <= 2; });
    std::string letters(brief != tellingWords.end() ? *brief : tellingWords.back().substr(0, 1));
    for (char& letter : letters) letter = static_cast<char>(std::toupper(letter));
    return letters;
}

Look makeLook(std::string_view name) {
    Look look;
    bool hasShape = false, hasColour = false;
    std::vector<std::string_view> telling = wordsOf(name);
    // The whole list stays for matching, since a word one rule has used up may also fit a later
    // rule; telling keeps those that no rule knows.
    const std::vector<std::string_view> words = telling;
    for (const ArtRule& rule : theme().art) {
        const auto known = [&](std::string_view spoken) {
            return std::ranges::any_of(rule.words, [&](const std::string& word) { return says(spoken, word); });
        };
        if (std::ranges::none_of(words, known)) continue;
        std::erase_if(telling, known);
        // The theme's order is the priority: the first matching rule that has a shape settles it,
        // and colour and symbol are settled the same way, maybe by other rules.
        if (rule.shape && !std::exchange(hasShape, true)) look.shape = *rule.shape;
        if (rule.colour && !std::exchange(hasColour, true)) look.colour = *rule.colour;
        if (look.symbolText.empty()) look.symbolText = rule.symbol;
    }
    // Waits for the end of the rules, because buttons draw from their own hues.
    if (!hasColour) look.colour = hueOf(name, look.shape);
    const bool mayHaveLetters = look.shape == ArtShape::Tile || look.shape == ArtShape::Symbol;
    if (look.symbolText.empty() && mayHaveLetters) look.symbolText = initials(name, telling);
    return look;
}

Look& lookOf(std::string_view name) {
    const auto known = looks.find(name);
    if (known != looks.end()) return known->second;
    return looks.emplace(name, makeLook(name)).first->second;
}

class Painter {
public:
    Painter(Canvas& canvas, Look& look, Rect area, Colour tint)
        : m_canvas(canvas), m_look(look), m_area(area), m_tint(tint), m_side(std::min(area.width, area.height)) {}

    void draw() {
        switch (m_look.shape) {
            case ArtShape::Tile:
                return tile();
            case ArtShape::Symbol:
                // The tint is left out here, as symbol() multiplies it in itself.
                return symbol(0.9f, m_look.colour);
            case ArtShape::Button:
                return button();
            case ArtShape::Panel:
                return panel();
            case ArtShape::Frame:
                return frame();
            case ArtShape::Line:
                return m_canvas.rect(m_area, theme().line * m_tint, m_side / 2);
            case ArtShape::Gauge:
                return m_side > thickestGauge ? panel() : gauge();
            case ArtShape::Portrait:
                return portrait();
            case ArtShape::Fill:
                return m_canvas.rect(m_area, m_tint);
        }
    }

private:
    void tile() {
        const Colour colour = m_look.colour * m_tint;
        m_canvas.gradient(m_area, lighter(colour, 0.14f), colour, std::min(m_side * 0.24f, theme().panelRadius));
        symbol(0.6f, white);
    }

    void button() {
        const Colour colour = m_look.colour * m_tint;
        // At 200 x 60 the lip is 4, so the face is 56 high and the darker rectangle beneath shows
        // as a strip along its edge.
        const float radius = std::min(theme().buttonRadius, m_side * 0.4f), lip = std::min(4.0f, m_side * 0.08f);
        const Rect face{m_area.x, m_area.y, m_area.width, m_area.height - lip};
        m_canvas.rect(m_area, darker(colour, 0.4f), radius);
        m_canvas.gradient(face, lighter(colour, 0.12f), colour, radius);
        // Wide buttons get no symbol: 200 x 60 is past 1.5 times its height, 80 x 60 is not.
        if (m_area.width < 1.5f * m_area.height) symbol(0.6f, white);
    }

    void panel() {
        if (m_area.width >= 1280 && m_area.height >= 700) return backdrop();
        const float radius = std::min(theme().panelRadius, m_side * 0.2f);
        const Colour colour = lerp(theme().panel, faded(m_look.colour, theme().panel.a), 0.06f) * m_tint;
        if (m_side >= smallestRaised) {
            const Rect below{m_area.x, m_area.y + 8, m_area.width, m_area.height};
            m_canvas.shadow(below, {0, 0, 0, 0.45f * m_tint.a}, 24, radius);
        }
        m_canvas.gradient(m_area, lighter(colour, 0.05f), colour, radius);
        m_canvas.border(m_area, theme().line * m_tint, 1.5f, radius);
    }

    // The court seen from above, hardly lighter than the ground.
    void backdrop() {
        m_canvas.gradient(m_area, theme().ground * m_tint, theme().groundLower * m_tint);
        const Colour chalk = faded(theme().line * m_tint, 0.35f);
        const Vec2 centre = m_area.centre();
        const float thickness = 4, ring = m_area.height * 0.24f;
        const Rect court{m_area.x + 60, m_area.y + 60, m_area.width - 120, m_area.height - 120};
        m_canvas.border(court, chalk, thickness, 24);
        // A square whose corner radius is half its side is a circle.
        m_canvas.border({centre.x - ring, centre.y - ring, 2 * ring, 2 * ring}, chalk, thickness, ring);
        m_canvas.rect({centre.x - thickness / 2, court.y + thickness, thickness, court.height - 2 * thickness}, chalk);
    }

    void frame() {
        const float radius = std::min(theme().buttonRadius, m_side * 0.2f);
        m_canvas.rect(m_area, faded(m_look.colour * m_tint, 0.16f), radius);
        m_canvas.border(m_area, lighter(m_look.colour, 0.15f) * m_tint, std::clamp(m_side * 0.03f, 1.5f, 3.0f), radius);
    }

    void gauge() {
        const Colour colour = m_look.colour * m_tint;
        m_canvas.gradient(m_area, lighter(colour, 0.25f), colour, m_side / 2);
    }

    // A head and shoulders.
    void portrait() {
        const Colour colour = m_look.colour * m_tint;
        const float radius = std::min(m_side * 0.16f, theme().panelRadius);
        m_canvas.gradient(m_area, lighter(colour, 0.1f), darker(colour, 0.45f), radius);
        const Colour figure = lighter(colour, 0.55f);
        const Vec2 neck{m_area.centre().x, m_area.top() - m_side * 0.34f};
        std::array<Vec2, 21> shoulders;
        for (size_t i = 0; i < shoulders.size(); ++i) {
            // The angle runs from pi to two pi in 20 steps, so the points rise from the left end
            // of the base line at top() to neck height at step 10 and fall to the right end; the
            // polygon closes along the base.
            const float angle = 3.14159265f * (1 + static_cast<float>(i) / (shoulders.size() - 1));
            shoulders[i] = {neck.x + std::cos(angle) * m_side * 0.38f, m_area.top() + std::sin(angle) * m_side * 0.34f};
        }
        m_canvas.polygon(shoulders, figure);
        // The disc reaches 0.04 of the side past the neck, so head and shoulders overlap without a
        // gap.
        m_canvas.disc({neck.x, neck.y - m_side * 0.14f}, m_side * 0.18f, figure);
    }

    void symbol(float share, Colour colour) {
        if (m_look.symbolText.empty()) return;
        const bool letters = m_look.symbolText.size() == 2;
        // A tile of 64 gives one letter 64 * 0.6 = 38.4, rounded to 38; two letters are cut to 0.8
        // of that, 31, to fit the width.
        const float size = std::round(std::min(m_side * share * (letters ? 0.8f : 1), 60.0f));
        m_look.symbol.set(m_look.symbolText, {.size = size, .bold = true, .markup = false});
        const Vec2 middle = m_area.centre(), extent = m_look.symbol.size();
        m_canvas.text(m_look.symbol, {middle.x - extent.x / 2, middle.y - extent.y / 2}, colour * m_tint);
    }

    Canvas& m_canvas;
    Look& m_look;
    Rect m_area;
    Colour m_tint;
    float m_side;
};

}  // namespace

void drawArt(Canvas& canvas, std::string_view name, Rect area, Colour tint, float fill) {
    // A fill above 1 counts as full, and zero or less draws nothing.
    const Rect part{area.x, area.y, area.width * std::min(fill, 1.0f), area.height};
    if (part.width <= 0 || part.height <= 0) return;
    Look& look = lookOf(name);
    if (fill >= 1) return Painter(canvas, look, area, tint).draw();
    if (look.shape == ArtShape::Gauge) return Painter(canvas, look, part, tint).draw();  // both ends stay round
    // Other shapes are drawn at full size and cut off, so the picture is uncovered rather than
    // squeezed. unclip() has to follow, or later drawing would be cut as well.
    canvas.clip(canvas.placed(part));
    Painter(canvas, look, area, tint).draw();
    canvas.unclip();
}

Vec2 artSize(std::string_view name) {
    // Asking for a size makes and keeps the look too, if the name is new.
    switch (lookOf(name).shape) {
        case ArtShape::Tile:
            return {64, 64};
        case ArtShape::Symbol:
            return {32, 32};
        case ArtShape::Button:
            return {200, 60};
        case ArtShape::Panel:
            return {480, 320};
        case ArtShape::Frame:
            return {120, 120};
        case ArtShape::Line:
            return {320, 2};
        case ArtShape::Gauge:
            return {240, 16};
        case ArtShape::Portrait:
            return {120, 120};
        case ArtShape::Fill:
            return {1280, 720};
    }
    return {};
}

// Painters hold references into the map, so this must not run during a drawing.
void forgetArt() { looks.clear(); }

}  // namespace engine
