/*
 * Finds objects by path, works out the pixel where a finger would meet them and feeds touches and
 * keys to the world, running frames in between. A path becomes objects in search(), aim() picks
 * one of them, placeOf() turns it into a pixel, and the touch methods press, run frames and
 * release there. Time passes only through the app's frame(), so a caller sees the effect of an
 * action once its frames have run. The same file prints the visible tree.
 */
#include "engine/app/driver.h"

#include "engine/widgets/label.h"
#include "engine/widgets/touch.h"

namespace engine {

namespace {

// Looks through the class's field table and returns the first of these names that holds text. The
// check of the kind is what permits the cast; a field of another type is passed over. The pointer
// leads into the component and lasts no longer than it does.
const std::string* textIn(const Component& component) {
    for (const char* name : {"m_text", "text", "m_value"}) {
        const Field* field = component.type().fields.field(name);
        if (field && field->type->kind == Kind::Text) return static_cast<const std::string*>(field->in(&component));
    }
    return nullptr;
}

// A quoted name loses its first and last character and is compared with the label's text: "\"OK\""
// fits a Label that reads OK.
bool named(const Object& object, std::string_view name) {
    if (name.size() > 1 && name.front() == '"') {
        const Ref<Label> label = object.get<Label>();
        return label && label->text() == name.substr(1, name.size() - 2);
    }
    // The full name is tried first, so a path may also spell out the suffix. After that each
    // "(Clone)", 7 characters long, is cut off: "Item(Clone)(Clone)" fits "Item".
    std::string_view own = object.name();
    if (own == name) return true;
    while (own.ends_with("(Clone)")) own.remove_suffix(7);
    return own == name;
}

// The active objects that have the names on their way, in their order.
void search(std::span<Object* const> objects, std::string_view path, std::vector<Ref<Object>>& found) {
    // A part that begins with a quote is not split, so a label's text may contain a slash, as in
    // "1/2". It must therefore be the last part of a path.
    const size_t slash = path.starts_with('"') ? path.npos : path.find('/');
    for (Object* object : objects) {
        if (!object->activeInScene()) continue;
        const bool fits = named(*object, path.substr(0, slash));
        if (fits && slash == path.npos) found.emplace_back(object);
        // Where a part fits, the children are searched for the rest; elsewhere for the same path,
        // which is what allows gaps. For "Popup/Confirm", a Confirm at any depth below Popup is
        // found. A complete match is searched further too, so equal names within each other are
        // all found.
        search(object->childrenNow(), fits && slash != path.npos ? path.substr(slash + 1) : path, found);
    }
}

// The object itself or the nearest one above it that has a collider, in use or not.
const Object* touchedFor(const Object* object) {
    while (object && !object->get<BoxCollider>()) object = object->parent().get();
    return object;
}

// Two spaces of indent for each level, then the name and the active components, as in `Confirm
// Label "OK"`. An inactive object hides everything below it.
void describe(const Object& object, int depth, std::string& out) {
    if (!object.activeInScene()) return;
    out.append(depth * 2, ' ').append(object.name());
    std::string separator = "  ";
    for (const Component* component : object.componentsNow()) {
        if (!component->isActive()) continue;
        out.append(separator).append(component->type().fields.name);
        separator = ", ";
        if (const std::string* text = textIn(*component)) out.append(" \"").append(*text).append("\"");
    }
    out += '\n';
    for (const Object* child : object.childrenNow()) describe(*child, depth + 1, out);
}

}  // namespace

std::string visibleTree() {
    std::string out;
    for (const Object* root : world().rootsNow()) describe(*root, 0, out);
    return out;
}

void Driver::frames(int count) {
    for (int i = 0; i < count; ++i) m_app.frame(kFrame);
}

// Rounds up, so a short time is not lost: 0.02 s is 1.2 frames and runs 2.
void Driver::seconds(float time) { frames(static_cast<int>(std::ceil(time / kFrame))); }

// One second takes 10 frames here instead of 60. Times below 0.05 s round to no frame at all.
void Driver::hurry(float time) {
    constexpr float kLongFrame = 0.1f;
    for (int left = static_cast<int>(std::round(time / kLongFrame)); left > 0; --left) m_app.frame(kLongFrame);
}

// The test comes before the first frame, so a condition that holds already costs none. With `most`
// at 0, one frame still runs and the test is asked once more.
bool Driver::waitFor(const std::function<bool()>& test, float most) {
    for (float waited = 0; !test(); waited += kFrame) {
        if (waited > most) return false;
        m_app.frame(kFrame);
    }
    return true;
}

std::vector<Ref<Object>> Driver::findAll(std::string_view path) const {
    std::vector<Ref<Object>> found;
    search(m_app.world.rootsNow(), path, found);
    return found;
}

Ref<Object> Driver::find(std::string_view path) const {
    const std::vector<Ref<Object>> found = findAll(path);
    return found.empty() ? nullptr : found.front();
}

std::string Driver::textOf(std::string_view path) const {
    const Ref<Object> object = find(path);
    if (!object) return {};
    // The first component with a text field decides, even when its text is empty. An empty answer
    // can thus also mean that the object is missing or has no text.
    for (const Ref<Component>& component : object->allBelow<Component>(Search::ActiveOnly))
        if (const std::string* text = textIn(*component)) return *text;
    return {};
}

// The collider's centre goes before the widget's, and an object with neither is aimed at its own
// origin. Cameras are asked from last to first, and the first that sees the layer settles it. The
// pixel may lie off the screen; obstacle() checks for that.
std::optional<Vec2> Driver::placeOf(const Object& object) {
    Vec2 centre;
    if (const Ref<BoxCollider> box = object.get<BoxCollider>())
        centre = box->area().centre();
    else if (const Ref<Widget> widget = object.get<Widget>())
        centre = widget->area().centre();
    const std::vector<Ref<Camera>> cameras = camerasInOrder();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        if (!(*camera)->sees(object.layer())) continue;
        const Vec3 at = (*camera)->toScreen(object.pointToWorld({centre.x, centre.y, 0}));
        return Vec2{at.x, at.y};
    }
    return std::nullopt;
}

std::optional<Vec2> Driver::placeOf(std::string_view path) const {
    const Ref<Object> object = aim(path);
    return object ? placeOf(*object) : std::nullopt;
}

std::string Driver::obstacle(const Object& object) {
    const std::optional<Vec2> at = placeOf(object);
    if (!at) return "no camera shows it";
    const Screen& screen = world().part<Screen>();
    if (!Rect{0, 0, screen.width(), screen.height()}.contains(*at)) return "it is off the screen";
    const Ref<Object> front = touches().objectAt(*at);
    if (!front) return "nothing takes a touch there";
    // A touch also counts as arriving when it lands on something below the object, or on the
    // nearest collider at or above it: a caption without a collider is reached through its button.
    if (front->isBelow(object) || front.get() == touchedFor(&object)) return {};
    return front->path() + " is in the way";
}

// A single match is returned without a look at what covers it; obstacles only help to choose among
// several.
Ref<Object> Driver::aim(std::string_view path) const {
    const std::vector<Ref<Object>> found = findAll(path);
    if (found.size() > 1)
        for (const Ref<Object>& object : found)
            if (obstacle(*object).empty()) return object;
    return found.empty() ? nullptr : found.front();
}

bool Driver::touch(std::string_view path) { return hold(path, 2 * kFrame); }

bool Driver::hold(std::string_view path, float time) {
    const std::optional<Vec2> at = placeOf(path);
    if (at) holdAt(*at, time);
    return at.has_value();
}

bool Driver::drag(std::string_view path, Vec2 by, float time) {
    const std::optional<Vec2> from = placeOf(path);
    if (!from) return false;
    const Ref<UIRoot> root = m_app.world.first<UIRoot>();
    // Pixels to a UI unit. At 0.5 units per pixel this is 2, so a drag by {10, 20} moves the
    // finger by {20, -40} pixels; y changes its sign because UI units count upwards.
    const float pixels = root ? 1 / root->unitsPerPixel() : 1;
    dragBetween(*from, *from + Vec2{by.x * pixels, -by.y * pixels}, time);
    return true;
}

// The two frames after the release let the world respond before the caller looks at the result.
void Driver::holdAt(Vec2 pixel, float time) {
    touches().press(pixel);
    seconds(time);
    touches().release(pixel);
    frames(2);
}

void Driver::dragBetween(Vec2 fromPixel, Vec2 toPixel, float time) {
    // At least two moves, however short the time. The last step has a fraction of 1 and so ends on
    // `toPixel`, where the finger is then released.
    const int steps = std::max(2, static_cast<int>(time / kFrame));
    touches().press(fromPixel);
    frames(1);
    for (int i = 1; i <= steps; ++i) {
        touches().move(lerp(fromPixel, toPixel, static_cast<float>(i) / steps));
        frames(1);
    }
    touches().release(toPixel);
    frames(2);
}

void Driver::key(std::string name) {
    touches().pressKey(std::move(name));
    frames(2);
}

void Driver::type(std::string text) {
    touches().type(std::move(text));
    frames(2);
}

}  // namespace engine
