/*
 * Checks the current screen for flaws that a player would notice and lists what can be touched.
 * inSight() asks each camera for the labels or colliders it sees and turns them into rectangles of
 * pixels; the public functions then judge these by size, overlap and what a touch would reach.
 * Nothing is changed in the world, and the answers hold for the present moment only, so they must
 * be asked for again after a frame.
 */
#include "engine/app/looks.h"

#include "engine/base/format.h"
#include "engine/layouts/skeleton.h"
#include "engine/motion/widget_tween.h"
#include "engine/widgets/button.h"
#include "engine/widgets/hit.h"
#include "engine/widgets/label.h"
#include "engine/widgets/map_camera.h"

namespace engine {

namespace {

// In pixels.
constexpr float kSlack = 3;  // by which things may touch or stick out
// Compared with the style's size times the scale on the screen, not with the style's size alone.
constexpr float kSmallestFont = 14.5f;

// Something shown, with the pixels that it covers.
template <class T>
struct InSight {
    Ref<T> part;
    Rect pixels;
    Seen seen;
    // Taken from the height before clipping, so a label that is half cut off keeps its true scale.
    float scale;  // pixels to a unit of its own
    bool pans;    // on a map or a court, which passes under the screen's edges and controls
};

// Where the two do not meet, a side comes out negative: 0 to 10 and 20 to 30 give a width of -10.
// The callers compare with a bound and so read that as no overlap.
Rect common(Rect a, Rect b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.right(), b.right()) - x, std::min(a.top(), b.top()) - y};
}

bool overlap(Rect a, Rect b) {
    const Rect both = common(a, b);
    return both.width > kSlack && both.height > kSlack;
}

// Lets the inner one stick out by less than the slack: of a width of 100, more than 97 must lie
// inside.
bool holds(Rect outer, Rect inner) {
    const Rect both = common(outer, inner);
    return both.width > inner.width - kSlack && both.height > inner.height - kSlack;
}

Rect wholeScreen() { return {0, 0, world().part<Screen>().width(), world().part<Screen>().height()}; }

// Where the letters stand, or the collider.
Rect areaOf(BoxCollider& box) { return box.area(); }
// The free width is shared out by the alignment's number: with a label 200 wide and text 120 wide,
// 1 shifts the text by 40 and 2 by 80. The corner is the upper one and y counts upwards, hence the
// height is subtracted.
Rect areaOf(Label& label) {
    const Vec2 size = label.layout().size(), corner = label.textCorner();
    const Align align = label.layout().style().align;
    const float rest = (label.width() - size.x) * static_cast<float>(align) / 2;
    return {corner.x + rest, corner.y - size.y, size.x, size.y};
}

// Those of which some part is on the screen.
template <class T>
std::vector<InSight<T>> inSight(uint8_t role) {
    // The cameras are gone through one by one, so a part that two of them see is listed twice.
    std::vector<InSight<T>> found;
    for (const Ref<Camera>& camera : camerasInOrder()) {
        const bool pans = !camera->orthographic || camera->object().get<MapCamera>();
        visitSeen(*camera, role, [&](Component& component, const Seen& seen) {
            auto* const part = dynamic_cast<T*>(&component);
            // Invisible labels are left out, but a collider takes touches whatever its alpha.
            if (!part || (role == Component::Draws && seen.alpha <= 0)) return;
            const Rect area = areaOf(*part);
            const Vec2 a = seen.toPixels({area.x, area.y, 0}), b = seen.toPixels({area.right(), area.top(), 0});
            // Turning to pixels may swap the corners, so the smaller coordinate and the absolute
            // distance are taken.
            Rect pixels{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
            if (seen.clipped) pixels = common(pixels, seen.clip);
            if (!overlap(pixels, wholeScreen())) return;
            found.push_back({part, pixels, seen, std::abs(b.y - a.y) / area.height, pans});
        });
    }
    return found;
}

// The middle of the visible piece, so a button that is half off the screen is still probed at a
// point that a finger can touch.
Vec2 middleOf(const InSight<BoxCollider>& box) { return common(box.pixels, wholeScreen()).centre(); }

// Only the object itself counts; a collider of a child in front of it means that it is not
// reached.
bool isReached(const InSight<BoxCollider>& box) {
    return touches().objectAt(middleOf(box)).get() == &box.part->object();
}

// Either the component is a TouchTarget or its class has a handler for clicks or presses. Inactive
// components do not count.
bool answersTouches(const Object& object) {
    return std::ranges::any_of(object.componentsNow(), [](const Component* component) {
        const Class& type = component->type().fields;
        return component->isActive() &&
               (dynamic_cast<const TouchTarget*>(component) || type.handler("OnClick") || type.handler("OnPress"));
    });
}

// The name of the edge that a text passes; none when it stays inside.
const char* edgePassed(const InSight<Label>& text, const std::vector<InSight<BoxCollider>>& buttons) {
    // The first edge passed is the one named: box, then screen, then button. Text on a map is
    // spared the screen check, since it may pass the edges.
    Label& label = *text.part;
    const Vec2 size = label.layout().size();
    if (size.x > label.width() + kSlack || size.y > label.height() + kSlack) return "its box";
    if (!text.pans && !holds(wholeScreen(), text.pixels)) return "the screen";
    for (const InSight<BoxCollider>& button : buttons) {
        // Only a button's direct child whose centre lies on it is its caption. Clipped buttons are
        // left out because their rectangle is cut and would make the text seem too wide. Only the
        // width is compared.
        const bool isCaption = label.object().parent().get() == &button.part->object();
        if (isCaption && button.pixels.contains(text.pixels.centre()) && !button.seen.clipped &&
            text.pixels.width > button.pixels.width + kSlack)
            return "its button";
    }
    return nullptr;
}

// As a card's may be that is drawn at a scale. One that is still growing is judged later.
bool isTiny(const InSight<Label>& text) {
    const Ref<TweenScale> tween = text.part->object().getAbove<TweenScale>();
    const bool grows = tween && tween->isActive();
    // A size of 20 drawn at 0.5 gives 10 pixels and is reported; at 0.75 it gives 15 and passes.
    return !text.pans && !grows && text.part->layout().style().size * text.scale < kSmallestFont;
}

// A button that lies wholly on another one is meant to.
bool collide(const InSight<BoxCollider>& a, const InSight<BoxCollider>& b) {
    // Different panel depths are no collision, so a popup may cover the buttons below it. One of
    // the two must also be reachable, or something else covers both and the overlap does not
    // matter to a finger.
    return a.pans == b.pans && a.seen.order.panelDepth == b.seen.order.panelDepth && overlap(a.pixels, b.pixels) &&
           !holds(a.pixels, b.pixels) && !holds(b.pixels, a.pixels) && !a.part->object().isBelow(b.part->object()) &&
           !b.part->object().isBelow(a.part->object()) && (isReached(a) || isReached(b));
}

void findSkeletons(std::span<Object* const> objects, std::vector<std::string>& flaws) {
    for (const Object* object : objects) {
        if (!object->activeInScene()) continue;
        if (object->tag() == kSkeletonTag) flaws.push_back(object->path() + " has no layout of its own");
        // The search goes on below a skeleton too, so one within another is reported as well.
        findSkeletons(object->childrenNow(), flaws);
    }
}

// Needs at least one digit, followed by a brace or a colon: "{0}" and "{0:N0}" count, "{}" and
// "{name}" do not. In "Lv. {0}" the brace is at 4 and the digits end at 6, where the closing brace
// stands.
bool hasPlaceholder(std::string_view text) {
    for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
        const size_t end = text.find_first_not_of("0123456789", at + 1);
        if (end != text.npos && end > at + 1 && (text[end] == '}' || text[end] == ':')) return true;
    }
    return false;
}

}  // namespace

std::vector<std::string> flawsInSight() {
    std::vector<std::string> flaws;
    std::vector<InSight<BoxCollider>> buttons = inSight<BoxCollider>(Component::TakesTouch);
    // Keeps only the colliders whose own object has a Button.
    std::erase_if(buttons, [](const auto& box) { return !box.part->object().template get<Button>(); });
    for (const InSight<Label>& text : inSight<Label>(Component::Draws)) {
        const char* const edge = edgePassed(text, buttons);
        // A label gives one line at most; an edge that it passes goes before its small size.
        if (!edge && !isTiny(text)) continue;
        flaws.push_back(format("\"{0}\" in {1} {2}", text.part->text(), text.part->object().path(),
                               edge ? std::string("leaves ") + edge : "is too small to read"));
    }
    // The inner loop stops at `a`, so each pair is compared once and no button with itself.
    for (auto a = buttons.begin(); a != buttons.end(); ++a)
        for (auto b = buttons.begin(); b != a; ++b)
            if (collide(*a, *b)) flaws.push_back(b->part->object().path() + " overlaps " + a->part->object().path());
    findSkeletons(world().rootsNow(), flaws);
    return flaws;
}

std::vector<std::string> placeholdersInSight() {
    std::vector<std::string> found;
    for (const InSight<Label>& text : inSight<Label>(Component::Draws))
        if (hasPlaceholder(text.part->text()))
            found.push_back(format("\"{0}\" in {1} is not filled", text.part->text(), text.part->object().path()));
    return found;
}

std::vector<Touchable> touchablesInSight() {
    const std::vector<InSight<BoxCollider>> boxes = inSight<BoxCollider>(Component::TakesTouch);
    // The points are gathered first and asked about in one call. Entry i of `boxes`, `middles` and
    // `fronts` belongs together, so no box may be skipped here. Where nothing takes the touch, the
    // comparison below fails before `fronts[i]` is dereferenced.
    std::vector<Vec2> middles;
    for (const InSight<BoxCollider>& box : boxes) middles.push_back(middleOf(box));
    const std::vector<Ref<Object>> fronts = objectsAt(middles);
    std::vector<Touchable> found;
    for (size_t i = 0; i < boxes.size(); ++i)
        if (fronts[i].get() == &boxes[i].part->object() && answersTouches(*fronts[i]))
            found.push_back({fronts[i], middles[i]});
    return found;
}

}  // namespace engine
