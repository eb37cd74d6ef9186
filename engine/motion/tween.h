#pragma once

#include <array>
#include <cstring>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/motion/ease.h"
#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace engine {

enum class Space { Local, World };

// How a tween runs, in scaled time. All of it is optional:
//
//     moveTo(ball, target, {.time = 0.3f, .ease = Ease::InSine, .onEnd = [..] { .. }});
//
// A given `from` is taken at once; without it the tween starts from what it finds when its delay is over.
template <class T>
struct Tweening {
    float time = 0.5f;
    float delay = 0;
    Ease ease = Ease::OutQuad;
    Space space = Space::Local;  // of positions
    Repeat repeat = Repeat::Once;
    std::optional<T> from;
    Action<T> onUpdate;
    Action<> onEnd;
};

// What a tween moves: an object, or the one that a component is on. A missing one is let be.
class Tweened {
public:
    Tweened(Object& object) : m_object(&object) {}
    Tweened(const Ref<Object>& object) : m_object(object) {}
    template <class T>
    requires std::is_base_of_v<Component, T> Tweened(const Ref<T>& component) {
        if (component) m_object = &component->object();
    }
    const Ref<Object>& object() const { return m_object; }

private:
    Ref<Object> m_object;
};

// Each tween lands exactly on its end value, tells so, and touches nothing afterwards. It also ends, silently, with
// its object, and goes on while that is hidden. A new one does not stop those that run; of two that move the same
// thing, the later one wins.
void moveTo(const Tweened& what, Vec3 to, const Tweening<Vec3>& how = {});
// Along a smooth line from where it stands through all points.
void moveAlong(const Tweened& what, std::vector<Vec3> points, const Tweening<Vec3>& how = {});
void scaleTo(const Tweened& what, Vec3 to, const Tweening<Vec3>& how = {});
void scaleTo(const Tweened& what, float to, const Tweening<Vec3>& how = {});
// Angles turn as far as they say: 720 degrees are two turns.
void rotateTo(const Tweened& what, Vec3 degrees, const Tweening<Vec3>& how = {});
// Throws the object about, up to `reach` at first and ever less, and leaves it where it would be without.
void shake(const Tweened& what, Vec3 reach, const Tweening<Vec3>& how = {});
// Only calls `onUpdate`; ends with `owner`.
void valueTo(const Tweened& owner, float from, float to, const Tweening<float>& how);
void valueTo(const Tweened& owner, Colour from, Colour to, const Tweening<Colour>& how);
// For every component that has a colour or an alpha.
template <class T>
void colourTo(const Ref<T>& part, Colour to, const Tweening<Colour>& how = {});
template <class T>
void fadeTo(const Ref<T>& part, float alpha, const Tweening<float>& how = {});

// All tweens of an object, or those of one kind: "moveto", "scaleto", "rotateto", "shake", "valueto", "colorto" or
// "fadeto", ignoring case. Nothing is called and the object stays as it is; a shaken one goes back to its place.
void stopTweens(const Tweened& what, std::string_view kind = {});
void pauseTweens(const Tweened& what);
void resumeTweens(const Tweened& what);

namespace detail {

// A number, a point, angles or a colour.
using TweenValue = std::array<float, 4>;

template <class T>
TweenValue pack(const T& value) {
    TweenValue packed{};
    std::memcpy(packed.data(), &value, sizeof(T));
    return packed;
}
template <class T>
T unpack(const TweenValue& packed) {
    T value;
    std::memcpy(static_cast<void*>(&value), packed.data(), sizeof(T));
    return value;
}

// One kind of tween: its name and how it reads and changes its target.
struct TweenKind {
    std::string_view name;
    TweenValue (*read)(const Entity& target);
    void (*write)(Entity& target, const TweenValue& value);
};

struct Tween {
    const TweenKind* kind;
    Ref<Object> object;
    AnyRef target;  // the object or one of its components
    TweenValue from{};
    TweenValue to{};
    float time;
    float delay;
    Ease ease;
    Repeat repeat;
    Action<TweenValue> onUpdate;
    Action<> onEnd;
    float passed = 0;
    bool begun = false;  // it knows where it starts
    bool paused = false;

    void begin(const TweenValue& value) {
        from = value;
        begun = true;
    }
    TweenValue between(float share) const {
        TweenValue value;
        for (size_t i = 0; i < value.size(); ++i) value[i] = from[i] + (to[i] - from[i]) * share;
        return value;
    }
};

void startTween(Tween tween);

template <class T>
void start(const TweenKind& kind, const Ref<Object>& object, const Entity* target, const T& to,
           const Tweening<T>& how) {
    if (!target) return;
    Tween tween{&kind, object, AnyRef(target), {}, pack(to), how.time, how.delay, how.ease, how.repeat};
    if (how.from) tween.begin(pack(*how.from));
    if (how.onUpdate) tween.onUpdate = [call = how.onUpdate](const TweenValue& now) { call(unpack<T>(now)); };
    tween.onEnd = how.onEnd;
    startTween(std::move(tween));
}

}  // namespace detail

template <class T>
void colourTo(const Ref<T>& part, Colour to, const Tweening<Colour>& how) {
    static constexpr detail::TweenKind kind{
        "colorto", [](const Entity& e) { return detail::pack(static_cast<const T&>(e).colour()); },
        [](Entity& e, const detail::TweenValue& v) { static_cast<T&>(e).setColour(detail::unpack<Colour>(v)); }};
    detail::start(kind, Tweened(part).object(), part.get(), to, how);
}

template <class T>
void fadeTo(const Ref<T>& part, float alpha, const Tweening<float>& how) {
    static constexpr detail::TweenKind kind{
        "fadeto", [](const Entity& e) { return detail::pack(static_cast<const T&>(e).alpha()); },
        [](Entity& e, const detail::TweenValue& v) { static_cast<T&>(e).setAlpha(v[0]); }};
    detail::start(kind, Tweened(part).object(), part.get(), alpha, how);
}

}  // namespace engine
