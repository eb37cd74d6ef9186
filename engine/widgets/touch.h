#pragma once

#include <vector>

#include "engine/objects/world.h"
#include "engine/widgets/view.h"

namespace engine {

// Where an object can be touched: a box in its own units. Without a size it covers the widget on its object, or
// 100 x 100 units where there is none.
class BoxCollider : public Component {
    FIELDS(BoxCollider, Component, centre, size)
public:
    BoxCollider() : Component(TakesTouch) {}
    Vec3 centre;
    Vec3 size;

    Rect area() const;
};

// One finger, or the mouse.
struct Touch {
    int id = 0;
    Vec2 position;  // pixels, y down
    Vec2 began;
    Ref<Object> pressed;
    bool held = false;
    bool down = false;  // since this frame
    bool up = false;    // in this frame
    bool dragging = false;
    bool clickCancelled = false;
};

// What an engine component does with touches of its object. Game classes have `OnPress(bool)` and `OnClick()` among
// their handlers instead.
class TouchTarget {
public:
    virtual ~TouchTarget() = default;
    virtual void pressed(Touch&, bool /*down*/) {}
    virtual void clicked(Touch&) {}
    // Whether it takes the drag; the nearest one above that does gets it otherwise.
    virtual bool dragStarted(Touch&) { return false; }
    virtual void dragged(Touch&, Vec2 /*delta, UI units, y up*/) {}
    virtual void dragEnded(Touch&) {}
    // Whether it takes the turn of the wheel; the nearest one above that does gets it otherwise.
    virtual bool scrolled(float /*notches, away from the player*/) { return false; }
    // The press under way has become something else, such as a scroll, and gives no click.
    virtual void clickLost() {}
    virtual void hovered(bool /*over*/) {}  // by a mouse that is not pressed
    // While it has the focus.
    virtual void typed(std::string_view /*text*/) {}
    // What an input method shows before it types the finished character; empty when it has.
    virtual void composing(std::string_view /*text*/) {}
    virtual void keyPressed(std::string_view /*key*/) {}
    virtual void focusLost() {}
};

// Turns what the window or a script reports into presses, drags and clicks of objects, and keeps the keys of the
// frame. Everything reported acts in the frame's input stage.
class Touches {
public:
    explicit Touches(World& world);

    void press(Vec2 pixel, int id = 0);
    void move(Vec2 pixel, int id = 0);
    void release(Vec2 pixel, int id = 0);
    void scroll(Vec2 pixel, float notches);
    void type(std::string text);
    void compose(std::string text);
    void pressKey(std::string key);  // "Escape" is the back key
    // Press and release in one frame.
    void click(Vec2 pixel);

    const std::vector<Touch>& all() const { return m_touches; }  // those held or released in this frame
    // The touch whose callbacks run, or the first one.
    Touch current() const;
    // The touch under way gives no click: for holds that have already done something.
    void cancelClick();

    bool keyDown(std::string_view key) const;  // pressed in this frame
    // True once a frame, for the first who asks.
    bool useBackKey();

    Ref<Object> objectAt(Vec2 pixel) const;

    void setFocus(Ref<Component> target);
    Ref<Component> focus() const { return m_focus; }
    bool hasFocus(const Component& target) const { return m_focus.get() == &target; }

private:
    struct Event {
        enum Kind { Press, Move, Release, Scroll, Type, Compose, Key } kind;
        int id;
        Vec2 pixel;
        float notches;
        std::string text;
    };

    void runEvents();
    void handle(const Event& event);
    void begin(const Event& event);
    void moveTo(Touch& touch, Vec2 pixel);
    void hover(Ref<Object> object);
    void end(Touch& touch, Vec2 pixel);
    void letGo(Touch& touch);  // the pressed object hears of the release, once
    Touch* find(int id);
    template <class Call>
    void tell(Ref<Object> object, const Call& call);
    template <class Call>
    void tellFocus(const Call& call);

    World& m_world;
    std::vector<Event> m_events;
    std::vector<Touch> m_touches;
    std::vector<std::pair<int, Ref<Component>>> m_drags;  // who took the drag of a touch
    std::vector<std::string> m_keys;
    Ref<Component> m_focus;
    Ref<Object> m_hovered;
    int m_current = 0;
    bool m_backUsed = false;
};

inline Touches& touches() { return world().part<Touches>(); }

}  // namespace engine
