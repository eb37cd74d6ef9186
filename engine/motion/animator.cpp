/*
 * Steps the active animators of a world in one frame stage: each first enters a triggered state,
 * moves its time on, collects the events that fall due and poses its parts; only then are those
 * events sent. `enter` puts the old parts back to rest and binds the new ones. States, tracks and
 * events are plain pointers into the shared data, so the current state must be left before
 * `m_data` is replaced.
 */
#include "engine/motion/animator.h"

#include "engine/base/format.h"
#include "engine/motion/appearance.h"

namespace engine {

COMPONENT(Animator)

// The active animators of one world. All take their poses before the first event is told.
class Animators {
public:
    explicit Animators(World& world) : m_world(world) {
        world.onStage(FrameStage::Animators, [this] { step(); });
    }

    void add(Animator& animator) { m_active.push_back(&animator); }
    void remove(Animator& animator) { std::erase(m_active, Ref<Animator>(&animator)); }

private:
    void step() {
        std::erase(m_active, nullptr);
        // Sent after the loop, since a called method may switch animators on or off and so change
        // `m_active`. Each entry shares the data, which keeps `event` valid if its animator gets
        // another animation meanwhile.
        std::vector<Animator::DueEvent> due;
        for (const Ref<Animator>& animator : m_active) animator->advance(m_world.time().delta, due);
        for (const Animator::DueEvent& each : due)
            if (each.animator && each.animator->isActive()) tell(each.animator->object(), *each.event);
    }

    static void tell(Object& object, const ClipEvent& event) {
        Argument argument;
        if (event.with.isWhole())
            argument = static_cast<int>(event.with.toWhole());
        else if (event.with.isNumber())
            argument = static_cast<float>(event.with.toNumber());
        else if (event.with.isText())
            argument = event.with.toText();
        if (!object.send(event.call, argument))
            logOnce(LogLevel::Warning, format("{0}: no method \"{1}\" for its animation", object.path(), event.call));
    }

    World& m_world;
    std::vector<Ref<Animator>> m_active;
};

void Animator::setAnimation(std::string name) {
    if (m_animation == name) return;
    m_animation = std::move(name);
    // Leaves the old state while its data still lives: `created` replaces `m_data`, and the parts
    // point into it.
    enter(nullptr);
    created();
    rebind();
}

bool Animator::play(std::string_view state) {
    const AnimationState* found = m_data ? m_data->find(state) : nullptr;
    if (found)
        enter(found);
    else
        logOnce(LogLevel::Warning,
                format("{0}: its animation \"{1}\" has no state \"{2}\"", object().path(), m_animation, state));
    return found != nullptr;
}

void Animator::rebind() {
    m_trigger.clear();
    enter(m_data && !m_data->states.empty() ? &m_data->states.front() : nullptr);
}

void Animator::setNumber(std::string_view name, int value) {
    std::erase_if(m_numbers, [&](const auto& number) { return number.first == name; });
    m_numbers.emplace_back(name, value);
}

void Animator::created() { m_data = findData(); }

AnimationPtr Animator::findData() const {
    Animations& animations = world().part<Animations>();
    AnimationPtr found = m_animation.empty() ? nullptr : animations.find(m_animation);
    if (m_animation.empty()) {
        constexpr std::string_view copied = "(Clone)";
        // Climbs to the nearest object, itself included, that has the suffix: "Spark(Clone)" looks
        // up "Spark". A name without data ends at the usual animation.
        Ref<Object> root = &object();
        while (root && !root->name().ends_with(copied)) root = root->parent();
        if (root)
            found = animations.find(std::string_view(root->name()).substr(0, root->name().size() - copied.size()));
    }
    return found ? found : animations.usual();
}

void Animator::enabled() {
    if (std::exchange(m_anew, false)) rebind();
    world().part<Animators>().add(*this);
}

void Animator::disabled() {
    // The next `enabled` begins anew only if the object itself left the scene; switching off just
    // this component keeps state and time.
    m_anew = !object().activeInScene();
    world().part<Animators>().remove(*this);
}

void Animator::enter(const AnimationState* state) {
    // The old parts go back first, because a new `Part` takes the transform it finds as its rest;
    // otherwise offsets would add up.
    for (const Part& part : m_parts) part.pose({});
    m_parts.clear();
    m_state = state;
    m_time = 0;
    m_nextEvent = 0;
    if (!state) return;
    for (const PoseTrack& track : state->poses) {
        const Ref<Object> part = track.part.empty() ? &object() : object().find(track.part);
        if (part) m_parts.emplace_back(track, *part);
    }
}

void Animator::advance(float delta, std::vector<DueEvent>& due) {
    if (!m_trigger.empty() && m_data) {
        const std::string trigger = std::exchange(m_trigger, {});
        const auto state = std::ranges::find(m_data->states, trigger, &AnimationState::trigger);
        play(state == m_data->states.end() ? trigger : state->name);
    }
    if (!m_state) return;
    m_time += delta * speed;
    // One step may pass through several states. Events must stand in order of time, as the scan
    // stops at the first that is not yet due.
    do {
        const std::vector<ClipEvent>& events = m_state->events;
        for (; m_nextEvent < events.size() && events[m_nextEvent].time <= m_time; ++m_nextEvent)
            due.push_back({this, m_data, &events[m_nextEvent]});
    } while (m_time >= m_state->length && goOn());
    for (const Part& part : m_parts) part.pose(part.track->at(m_time));
}

// False when the state rests at its end.
bool Animator::goOn() {
    const AnimationState* next = follower();
    // Taken before `enter` sets the time to 0, so the surplus carries over: at 0.53 of a length of
    // 0.5, the next round starts at 0.03.
    const float over = m_time - m_state->length;
    if (next)
        enter(next);
    else if (m_state->loop)
        m_nextEvent = 0;
    else
        return false;
    m_time = over;
    return true;
}

const AnimationState* Animator::follower() const {
    if (m_state->next.empty()) return nullptr;
    std::string name = m_state->next;
    // With "Type" at 2, "Open_{Type}" becomes "Open_2"; a number not set leaves its mark in the
    // name.
    for (const auto& [number, value] : m_numbers) {
        const std::string mark = "{" + number + "}";
        if (const size_t at = name.find(mark); at != name.npos) name.replace(at, mark.size(), std::to_string(value));
    }
    return m_data->find(name);
}

Animator::Part::Part(const PoseTrack& track, Object& object)
    : track(&track), object(&object), rest(object.transform()), opacity(opacityOf(object)) {
    constexpr PoseKey atRest;
    // One key that differs from rest is enough to claim a channel for the whole state.
    for (const PoseKey& key : track.keys) {
        moves |= key.position != atRest.position;
        turns |= key.angles != atRest.angles;
        stretches |= key.scale != atRest.scale;
        fades |= key.opacity != atRest.opacity;
    }
}

void Animator::Part::pose(const PoseKey& key) const {
    if (!object) return;
    // Starts from the present transform, so channels without a flag keep what others wrote.
    // Offsets add to the rest, scale multiplies it: 2 at rest and 1.5 in the key give 3.
    Transform now = object->transform();
    if (moves) now.position = rest.position + key.position;
    if (turns) now.angles = rest.angles + key.angles;
    if (stretches) now.scale = {rest.scale.x * key.scale.x, rest.scale.y * key.scale.y, rest.scale.z * key.scale.z};
    object->setTransform(now);
    if (fades) setOpacity(*object, opacity * key.opacity);
}

}  // namespace engine
