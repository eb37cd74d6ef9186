#include "engine/app/driver.h"

#include "engine/widgets/touch.h"
#include "engine/widgets/widget.h"

namespace engine {

namespace {

constexpr float kFrame = 1 / 60.f;

bool named(const Object& object, std::string_view name) {
    std::string_view own = object.name();
    if (own == name) return true;
    while (own.ends_with("(Clone)")) own.remove_suffix(7);
    return own == name;
}

// The first active object in tree order that has the names on its way, in their order.
Object* search(std::span<Object* const> objects, std::string_view path) {
    const size_t slash = path.find('/');
    for (Object* object : objects) {
        if (!object->activeInScene()) continue;
        if (named(*object, path.substr(0, slash))) {
            if (slash == path.npos) return object;
            if (Object* found = search(object->childrenNow(), path.substr(slash + 1))) return found;
        }
        if (Object* found = search(object->childrenNow(), path)) return found;
    }
    return nullptr;
}

const std::string* textIn(const Component& component) {
    for (const char* name : {"m_text", "text", "m_value"}) {
        const Field* field = component.type().fields.field(name);
        if (field && field->type->kind == Kind::Text) return static_cast<const std::string*>(field->in(&component));
    }
    return nullptr;
}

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

void Driver::seconds(float time) { frames(static_cast<int>(std::ceil(time / kFrame))); }

bool Driver::waitFor(const std::function<bool()>& test, float most) {
    for (float waited = 0; !test(); waited += kFrame) {
        if (waited > most) return false;
        m_app.frame(kFrame);
    }
    return true;
}

Ref<Object> Driver::find(std::string_view path) const { return search(m_app.world.rootsNow(), path); }

std::string Driver::textOf(std::string_view path) const {
    const Ref<Object> object = find(path);
    if (!object) return {};
    for (const Ref<Component>& component : object->allBelow<Component>(Search::ActiveOnly))
        if (const std::string* text = textIn(*component)) return *text;
    return {};
}

bool Driver::place(std::string_view path, Vec2& pixel) const {
    const Ref<Object> object = find(path);
    if (!object) return false;
    Vec2 centre;
    if (const Ref<BoxCollider> box = object->get<BoxCollider>())
        centre = box->area().centre();
    else if (const Ref<Widget> widget = object->get<Widget>())
        centre = widget->area().centre();
    const std::vector<Ref<Camera>> cameras = camerasInOrder();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        if (!(*camera)->sees(object->layer())) continue;
        const Vec3 at = (*camera)->toScreen(object->pointToWorld({centre.x, centre.y, 0}));
        pixel = {at.x, at.y};
        return true;
    }
    return false;
}

bool Driver::touch(std::string_view path) {
    Vec2 at;
    if (!place(path, at)) return false;
    touches().press(at);
    frames(2);
    touches().release(at);
    frames(2);
    return true;
}

bool Driver::hold(std::string_view path, float time) {
    Vec2 at;
    if (!place(path, at)) return false;
    touches().press(at);
    seconds(time);
    touches().release(at);
    frames(2);
    return true;
}

bool Driver::drag(std::string_view path, Vec2 by, float time) {
    Vec2 from;
    if (!place(path, from)) return false;
    const Ref<UIRoot> root = m_app.world.first<UIRoot>();
    const float pixels = root ? 1 / root->unitsPerPixel() : 1;
    const Vec2 way{by.x * pixels, -by.y * pixels};
    const int steps = std::max(2, static_cast<int>(time / kFrame));
    touches().press(from);
    frames(1);
    for (int i = 1; i <= steps; ++i) {
        touches().move(from + way * (static_cast<float>(i) / steps));
        frames(1);
    }
    touches().release(from + way);
    frames(2);
    return true;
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
