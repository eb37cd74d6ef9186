/*
 * Queues pointer, wheel and text reports and turns them once a frame into calls on the components
 * they concern. The reporting methods merely append to m_events; the world's input stage runs
 * runEvents(), which clears the last frame's state and passes the queue to handle(). A press fixes
 * the object of a touch, and the release goes to that object wherever the finger is by then, while
 * moves go to the component that took the drag. m_current names the touch last worked on.
 */
#include "engine/widgets/touch.h"

#include <algorithm>

#include "engine/widgets/hit.h"
#include "engine/widgets/widget.h"

namespace engine {

COMPONENT(BoxCollider)

namespace {

constexpr float kDragPixels = 6;  // a finger that trembles does not drag

// What ends with this frame has been answered: a second quick tap is meant for nothing else.
bool isEnding(Ref<Object> object) {
    while (object && !object->doomed()) object = object->parent();
    return bool(object);
}

}  // namespace

Rect BoxCollider::area() const {
    Vec2 extent{size.x, size.y};
    // Only x and y decide, and both have to be zero: a size of 0 by 50 stays as it is. A size of
    // 40 by 20 centred at 10, 0 gives a box from -10, -10 to 30, 10.
    if (extent == Vec2{}) {
        if (const Ref<Widget> widget = object().get<Widget>()) {
            const Rect covered = widget->area();
            return {covered.x + centre.x, covered.y + centre.y, covered.width, covered.height};
        }
        extent = {100, 100};
    }
    return {centre.x - extent.x / 2, centre.y - extent.y / 2, extent.x, extent.y};
}

Touches::Touches(World& world) : m_world(world) {
    world.onStage(FrameStage::Input, [this] { runEvents(); });
}

void Touches::press(Vec2 pixel, int id) { m_events.push_back({Event::Press, id, pixel, 0, {}}); }
void Touches::move(Vec2 pixel, int id) { m_events.push_back({Event::Move, id, pixel, 0, {}}); }
void Touches::release(Vec2 pixel, int id) { m_events.push_back({Event::Release, id, pixel, 0, {}}); }
void Touches::scroll(Vec2 pixel, float notches) { m_events.push_back({Event::Scroll, 0, pixel, notches, {}}); }
void Touches::type(std::string text) { m_events.push_back({Event::Type, 0, {}, 0, std::move(text)}); }
void Touches::compose(std::string text) { m_events.push_back({Event::Compose, 0, {}, 0, std::move(text)}); }
void Touches::pressKey(std::string key) { m_events.push_back({Event::Key, 0, {}, 0, std::move(key)}); }
void Touches::click(Vec2 pixel) {
    press(pixel);
    release(pixel);
}

void Touches::runEvents() {
    m_keys.clear();
    m_backUsed = false;
    // A released touch stays listed for the rest of its frame, so that all() still shows it, and
    // goes at the next.
    std::erase_if(m_touches, [](const Touch& touch) { return touch.up; });
    for (Touch& touch : m_touches) touch.down = false;
    // The queue is emptied before the first event is handled, so what a handler reports, say by
    // click(), waits for the next run and cannot disturb this loop.
    for (const Event& event : std::exchange(m_events, {})) handle(event);
}

void Touches::handle(const Event& event) {
    switch (event.kind) {
        case Event::Press:
            begin(event);
            break;
        case Event::Move:
            // Without a held touch of this id the pointer is a mouse passing over; while one is
            // held, hovering is left alone.
            if (Touch* touch = find(event.id))
                moveTo(*touch, event.pixel);
            else
                hover(objectAt(event.pixel));
            break;
        case Event::Release:
            if (Touch* touch = find(event.id)) end(*touch, event.pixel);
            break;
        case Event::Scroll: {
            bool taken = false;
            for (Ref<Object> object = objectAt(event.pixel); object && !taken; object = object->parent())
                tell(object, [&](TouchTarget& target) { taken = taken || target.scrolled(event.notches); });
            break;
        }
        case Event::Type:
            tellFocus([&](TouchTarget& target) { target.typed(event.text); });
            break;
        case Event::Compose:
            tellFocus([&](TouchTarget& target) { target.composing(event.text); });
            break;
        case Event::Key:
            m_keys.push_back(event.text);
            tellFocus([&](TouchTarget& target) { target.keyPressed(event.text); });
            break;
    }
}

// Only the engine's own components; what they do may change the list.
template <class Call>
void Touches::tell(Ref<Object> object, const Call& call) {
    if (!object) return;
    const auto components = object->componentsNow();
    for (const Ref<Component>& component : std::vector<Ref<Component>>(components.begin(), components.end()))
        if (auto* target = dynamic_cast<TouchTarget*>(component.get()))
            guarded(component.get(), [&] { call(*target); });
}

template <class Call>
void Touches::tellFocus(const Call& call) {
    const Ref<Component> focus = m_focus;
    if (auto* target = dynamic_cast<TouchTarget*>(focus.get())) guarded(focus.get(), [&] { call(*target); });
}

void Touches::hover(Ref<Object> object) {
    if (object == m_hovered) return;
    tell(std::exchange(m_hovered, object), [](TouchTarget& target) { target.hovered(false); });
    tell(object, [](TouchTarget& target) { target.hovered(true); });
}

void Touches::begin(const Event& event) {
    if (find(event.id)) return;
    m_current = event.id;
    const Ref<Object> object = objectAt(event.pixel);
    m_touches.push_back({event.id, event.pixel, event.pixel, object, true, true});
    // A press outside the focused component's object, or on nothing, takes the focus away; one on
    // that object keeps it.
    if (m_focus && (!object || &m_focus->object() != object.get())) setFocus(nullptr);
    hover(nullptr);
    if (!object) return;
    // While a touch is held, an object about to be hidden gets its release first, and with pressed
    // cleared it can give no click later.
    m_world.beforeHidden = [this](Object& hidden) {
        for (size_t i = 0; i < m_touches.size(); ++i)
            if (m_touches[i].pressed.get() == &hidden) letGo(m_touches[i]);
    };
    tell(object, [&](TouchTarget& target) {
        if (Touch* now = find(event.id)) target.pressed(*now, true);
    });
    if (object) object->send("OnPress", true);
}

void Touches::letGo(Touch& touch) {
    // The object leaves the touch before any handler runs, so a handler that hides it and so comes
    // back here finds null, and the release is told once.
    const Ref<Object> object = std::exchange(touch.pressed, nullptr);
    if (!object) return;
    const Touch now = touch;
    Touch told = now;
    tell(object, [&](TouchTarget& target) { target.pressed(told, false); });
    if (object) object->send("OnPress", false);
}

void Touches::moveTo(Touch& touch, Vec2 pixel) {
    const Vec2 delta = pixel - touch.position;
    touch.position = pixel;
    m_current = touch.id;
    const int id = touch.id;
    // The distance counts from where the press began, not from the last move: 5 across and 3 down
    // is 5.83 pixels and no drag, 5 and 4 is 6.40 and starts one. The flag is set even if nobody
    // takes the drag, so targets are asked once per touch.
    if (!touch.dragging && (pixel - touch.began).length() > kDragPixels) {
        touch.dragging = true;
        for (Ref<Object> object = touch.pressed; object; object = object->parent()) {
            bool taken = false;
            const auto components = object->componentsNow();
            for (const Ref<Component>& component : std::vector<Ref<Component>>(components.begin(), components.end())) {
                auto* target = dynamic_cast<TouchTarget*>(component.get());
                Touch* now = find(id);
                if (taken || !target || !now || !component->isActive()) continue;
                guarded(component.get(), [&] { taken = target->dragStarted(*now); });
                if (taken) m_drags.emplace_back(id, component);
            }
            if (taken) break;
        }
    }
    const auto drag = std::ranges::find(m_drags, id, &std::pair<int, Ref<Component>>::first);
    if (drag == m_drags.end() || !drag->second) return;
    const Ref<UIRoot> root = m_world.first<UIRoot>();
    // Pixels become UI units and y turns upwards: on a 1920 x 1080 screen a pixel is 720 / 1080
    // units, so 30 pixels down arrive as 0, -20.
    const float units = root ? root->unitsPerPixel() : 1;
    const Ref<Component> taker = drag->second;
    Touch* now = find(id);
    guarded(taker.get(), [&] {
        dynamic_cast<TouchTarget&>(*taker).dragged(*now, {delta.x * units, -delta.y * units});
    });
}

void Touches::end(Touch& touch, Vec2 pixel) {
    const int id = touch.id;
    // A release elsewhere counts as a last move, so a swipe reported as just a press and a release
    // still starts a drag.
    if (!(pixel == touch.position)) moveTo(touch, pixel);
    Touch* now = find(id);
    if (!now) return;
    now->held = false;
    now->up = true;
    m_current = id;
    // letGo() clears pressed, so the object is kept for the click. Targets hear of the release,
    // then of the drag's end, then of the click.
    const Ref<Object> object = now->pressed;
    letGo(*now);
    const auto drag = std::ranges::find(m_drags, id, &std::pair<int, Ref<Component>>::first);
    if (drag != m_drags.end()) {
        const Ref<Component> taker = drag->second;
        m_drags.erase(drag);
        Touch told = *now;
        if (taker) guarded(taker.get(), [&] { dynamic_cast<TouchTarget&>(*taker).dragEnded(told); });
    }
    // The object under the pixel is looked up after those handlers have run, so what they have
    // shown or hidden counts. A drag alone does not prevent the click; that takes cancelClick().
    const bool click =
        object && object->activeInScene() && !isEnding(object) && !now->clickCancelled && objectAt(pixel) == object;
    if (click) {
        Touch told = *now;
        tell(object, [&](TouchTarget& target) { target.clicked(told); });
        if (object) object->send("OnClick");
    }
    if (std::ranges::none_of(m_touches, &Touch::held)) m_world.beforeHidden = nullptr;
}

Touch* Touches::find(int id) {
    // Released touches are skipped, so a second click() in one frame gets a touch of its own
    // although the first, also id 0, is still listed.
    const auto found = std::ranges::find_if(m_touches, [&](const Touch& t) { return t.id == id && t.held; });
    return found == m_touches.end() ? nullptr : &*found;
}

Touch Touches::current() const {
    const auto found = std::ranges::find(m_touches, m_current, &Touch::id);
    return found == m_touches.end() ? Touch{} : *found;
}

void Touches::cancelClick() {
    Ref<Object> pressed;
    for (Touch& touch : m_touches)
        if (touch.id == m_current && !std::exchange(touch.clickCancelled, true)) pressed = touch.pressed;
    tell(pressed, [](TouchTarget& target) { target.clickLost(); });
}

bool Touches::keyDown(std::string_view key) const { return std::ranges::find(m_keys, key) != m_keys.end(); }

// The key is tested first, so asking in a frame without it uses nothing up.
bool Touches::useBackKey() { return keyDown("Escape") && !std::exchange(m_backUsed, true); }

Ref<Object> Touches::objectAt(Vec2 pixel) const { return objectsAt({&pixel, 1}).front(); }

void Touches::setFocus(Ref<Component> target) {
    if (target == m_focus) return;
    // The new focus is in place before the former one hears of the loss, so a handler that asks
    // sees the new one.
    const Ref<Component> former = std::exchange(m_focus, target);
    if (auto* left = dynamic_cast<TouchTarget*>(former.get())) guarded(former.get(), [&] { left->focusLost(); });
}

}  // namespace engine
