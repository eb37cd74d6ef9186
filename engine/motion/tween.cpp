/*
 * Runs timed changes of objects and components. The calls at the end of the code become a Tween,
 * which startTween puts into the world's list, and that list is stepped in the frame's Tweens
 * stage. A step adds the frame's time, finds the start value once the delay is over, writes the
 * eased value through the tween's kind and then tells the callbacks. An empty target marks a tween
 * as done; it stays in the list until the end of a step, so that indices hold while callbacks
 * start or stop others.
 */
#include "engine/motion/tween.h"

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/motion/smooth.h"
#include "engine/objects/world.h"

namespace engine {

namespace {

using namespace detail;

// Timers of the same length add up the frames too, but round in their own way. A tween that ends a trifle early never
// touches anything after such a timer has run out.
constexpr float kEarly = 0.0001f;

// The tweens of one world, in the order in which they were started.
class Tweens {
public:
    explicit Tweens(World& world) : m_world(world) {
        world.onStage(FrameStage::Tweens, [this] { step(); });
    }

    void add(Tween tween) { m_tweens.push_back(std::move(tween)); }

    template <class Visit>
    void visit(const Ref<Object>& object, const Visit& visit) {
        if (!object) return;
        for (size_t i = 0; i < m_tweens.size(); ++i)
            if (m_tweens[i].target && m_tweens[i].object == object) visit(m_tweens[i]);
    }

private:
    void step() {
        if (m_tweens.empty()) return;
        const size_t count = m_tweens.size();  // those that callbacks add begin with the next frame
        for (size_t i = 0; i < count; ++i) advance(m_tweens[i], m_world.time().delta);
        std::erase_if(m_tweens, [](const Tween& tween) { return !tween.target; });
    }

    static void advance(Tween& tween, float delta) {
        Entity* target = tween.target.entity();
        if (!target || tween.paused) return;
        tween.passed += delta;
        if (tween.passed < tween.delay - kEarly) return;
        if (!tween.begun) tween.begin(tween.kind->read(*target));

        // A time of 0 ends even a repeating tween here, which keeps shareOf from dividing by zero.
        // With a delay of 0.2 and a time of 0.5, a tween that runs once is over from 0.6999 on.
        // The end value is then taken as it stands, not worked out, so no rounding gets into it.
        const bool over =
            tween.passed >= tween.delay + tween.time - kEarly && (tween.repeat == Repeat::Once || tween.time <= 0);
        const TweenValue now = over ? tween.to : tween.between(eased(tween.ease, shareOf(tween)));
        tween.kind->write(*target, now);
        if (over) tween.target = {};
        // This must stay the last use of `tween`: a callback that starts another one can make the
        // vector grow, and the reference would dangle. The target is cleared before, so a callback
        // that stops the object's tweens does not meet a finished one again.
        if (over || tween.onUpdate) tell(tween.object, now, tween.onUpdate, over ? tween.onEnd : Action<>());
    }

    static float shareOf(const Tween& tween) {
        // The first step may come up to kEarly before the delay is over, hence the lower bound of
        // 0.
        const float share = std::max(0.f, tween.passed - tween.delay) / tween.time;
        if (tween.repeat == Repeat::Once) return std::min(share, 1.f);
        if (tween.repeat == Repeat::Loop) return share - std::floor(share);
        // There and back: a share of 1.25 gives 0.75 on the way back, and 2.5 gives 0.5 on the way
        // out again.
        return 1 - std::abs(std::fmod(share, 2.f) - 1);
    }

    // By value: the callbacks may start tweens, which moves the list.
    static void tell(Ref<Object> object, TweenValue now, Action<TweenValue> onUpdate, Action<> onEnd) {
        if (onUpdate) guarded(object.get(), [&] { onUpdate(now); });
        // The object is asked for again, since onUpdate may have destroyed it; its end is then not
        // told.
        if (onEnd && object) guarded(object.get(), [&] { onEnd(); });
    }

    World& m_world;
    std::vector<Tween> m_tweens;
};

Vec3 placeOf(const Object& object, Space space) {
    return space == Space::World ? object.worldPosition() : object.position();
}
void setPlace(Object& object, Space space, Vec3 place) {
    space == Space::World ? object.setWorldPosition(place) : object.setPosition(place);
}

// Reading and writing are plain function pointers that cannot carry a space along, so there is one
// kind for each space. Both have the same name, as has kPath, so stopping "moveto" finds them all.
template <Space space>
constexpr TweenKind kMove{
    "moveto", [](const Entity& e) { return pack(placeOf(static_cast<const Object&>(e), space)); },
    [](Entity& e, const TweenValue& v) { setPlace(static_cast<Object&>(e), space, unpack<Vec3>(v)); }};
constexpr TweenKind kScale{"scaleto", [](const Entity& e) { return pack(static_cast<const Object&>(e).scale()); },
                           [](Entity& e, const TweenValue& v) { static_cast<Object&>(e).setScale(unpack<Vec3>(v)); }};
constexpr TweenKind kRotate{"rotateto", [](const Entity& e) { return pack(static_cast<const Object&>(e).angles()); },
                            [](Entity& e, const TweenValue& v) { static_cast<Object&>(e).setAngles(unpack<Vec3>(v)); }};

// These leave all to `onUpdate`.
constexpr auto kReadNothing = [](const Entity&) { return TweenValue{}; };
constexpr auto kWriteNothing = [](Entity&, const TweenValue&) {};
constexpr TweenKind kValue{"valueto", kReadNothing, kWriteNothing};
constexpr TweenKind kPath{"moveto", kReadNothing, kWriteNothing};
constexpr TweenKind kShake{"shake", kReadNothing, kWriteNothing};

// Runs `step` with the share of the way, from 0 to 1.
void drive(const TweenKind& kind, const Tweened& what, const Tweening<Vec3>& how, Action<float> step) {
    // The 0 is a given `from`, so the tween has begun from the outset and its eased value, from 0
    // to 1, is itself the share. The caller's own onUpdate is not passed on, because it expects a
    // Vec3; moveAlong calls it with the place.
    start<float>(kind, what.object(), what.object().get(), 1,
                 {how.time, how.delay, how.ease, how.space, how.repeat, 0, std::move(step), how.onEnd});
}

}  // namespace

namespace detail {

void startTween(Tween tween) {
    // A given `from` shows at once, even while the delay still runs. This relies on start() having
    // turned away a null target.
    if (tween.begun) tween.kind->write(*tween.target.entity(), tween.from);
    world().part<Tweens>().add(std::move(tween));
}

}  // namespace detail

void moveTo(const Tweened& what, Vec3 to, const Tweening<Vec3>& how) {
    start(how.space == Space::World ? kMove<Space::World> : kMove<Space::Local>, what.object(), what.object().get(), to,
          how);
}

void scaleTo(const Tweened& what, Vec3 to, const Tweening<Vec3>& how) {
    start(kScale, what.object(), what.object().get(), to, how);
}

void scaleTo(const Tweened& what, float to, const Tweening<Vec3>& how) { scaleTo(what, Vec3{to, to, to}, how); }

void rotateTo(const Tweened& what, Vec3 degrees, const Tweening<Vec3>& how) {
    start(kRotate, what.object(), what.object().get(), degrees, how);
}

void moveAlong(const Tweened& what, std::vector<Vec3> points, const Tweening<Vec3>& how) {
    if (!what.object() || points.empty()) return;
    // kPath writes nothing, so startTween cannot put the object at `from`; it has to be done here.
    // The first step then finds it there and begins the path at that place.
    if (how.from) setPlace(*what.object(), how.space, *how.from);
    // `points` and `begun` live on between frames inside the lambda. Copies of an Action share one
    // function, so the copy that tell() calls changes the same state.
    drive(kPath, what, how,
          [object = what.object(), points = std::move(points), space = how.space, onUpdate = how.onUpdate,
           begun = false](float share) mutable {
              const Vec3 here = placeOf(*object, space);
              // Done at the first step, so that moves during the delay count. An object at 0 with
              // the points 5 and 9 gets the path 0, 5, 9 and is at 5 at half the way. A first
              // point equal to the place is not doubled, as that would make a leg without length.
              if (!std::exchange(begun, true) && here != points.front()) points.insert(points.begin(), here);
              const Vec3 place = alongPath(points, share);
              setPlace(*object, space, place);
              onUpdate(place);
          });
}

void shake(const Tweened& what, Vec3 reach, const Tweening<Vec3>& how) {
    if (!what.object()) return;
    drive(kShake, what, how,
          [object = what.object(), reach, space = how.space, home = Vec3{},
           thrown = std::optional<Vec3>()](float share) mutable {
              // Others may move the object meanwhile, as a camera that follows the ball.
              const Vec3 here = placeOf(*object, space);
              // A place other than the one left last time means that someone else moved the
              // object, and home goes along by the difference. With home at 10 and the object
              // thrown to 12, finding it at 15 makes home 13.
              if (!thrown)
                  home = here;
              else if (here != *thrown)
                  home += here - *thrown;
              Random& random = globalRandom();
              // The reach shrinks in step with the share: a reach of 2 allows at most 0.5 to
              // either side at a share of 0.75.
              const auto throwOf = [&](float most) { return most * (1 - share) * random.between(-1, 1); };
              const Vec3 offset{throwOf(reach.x), throwOf(reach.y), throwOf(reach.z)};
              setPlace(*object, space, share < 1 ? home + offset : home);
              // Read back and not taken from the sum above, since setting a place may round it,
              // and the next step would take that difference for a move by others.
              thrown = placeOf(*object, space);
          });
}

void valueTo(const Tweened& owner, float from, float to, const Tweening<float>& how) {
    Tweening<float> known = how;
    known.from = from;
    start(kValue, owner.object(), owner.object().get(), to, known);
}

void valueTo(const Tweened& owner, Colour from, Colour to, const Tweening<Colour>& how) {
    Tweening<Colour> known = how;
    known.from = from;
    start(kValue, owner.object(), owner.object().get(), to, known);
}

void stopTweens(const Tweened& what, std::string_view kind) {
    world().part<Tweens>().visit(what.object(), [&](Tween& tween) {
        if (!kind.empty() && !equalIgnoringCase(tween.kind->name, kind)) return;
        tween.target = {};
        // The end value is a share of 1, at which the step of shake() puts the object back home.
        if (tween.kind == &kShake && tween.passed >= tween.delay) tween.onUpdate(tween.to);
    });
}

void pauseTweens(const Tweened& what) {
    // The delay stands still as well, because advance() returns before it counts the frame.
    world().part<Tweens>().visit(what.object(), [](Tween& tween) { tween.paused = true; });
}

void resumeTweens(const Tweened& what) {
    world().part<Tweens>().visit(what.object(), [](Tween& tween) { tween.paused = false; });
}

}  // namespace engine
