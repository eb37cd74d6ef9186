#pragma once

#include "engine/motion/animation.h"
#include "engine/objects/world.h"

namespace engine {

// Plays the states of an animation, in scaled time: moves the parts below its object and calls the methods that the
// data names. Begins anew whenever its object is switched on. Without a name it plays the animation that is called as
// the template it came from or, if there is none, the usual one.
class Animator : public Component {
    FIELDS(Animator, Component, m_animation, speed)
public:
    float speed = 1;  // 0 freezes it

    void setAnimation(std::string name);

    // From the state's start, also when it already runs. It is the current one at once. False for an unknown state,
    // which changes nothing.
    bool play(std::string_view state);
    // Back to the first state.
    void rebind();
    // Plays the state of that name or trigger when the animators have their turn in the frame, unless it is taken back
    // before.
    void trigger(std::string name) { m_trigger = std::move(name); }
    void resetTriggers() { m_trigger.clear(); }
    // A number for the names of follow-on states.
    void setNumber(std::string_view name, int value);

    bool hasState(std::string_view name) const { return m_data && m_data->find(name); }
    // Of the current state: "" and 0 when there is none.
    std::string_view state() const { return m_state ? std::string_view(m_state->name) : std::string_view(); }
    float length() const { return m_state ? m_state->length : 0; }

    void created() override;
    void enabled() override;
    void disabled() override;

private:
    friend class Animators;

    // A part that the current state moves, and how it stood before. What no key changes is left to others.
    struct Part {
        const PoseTrack* track;
        Ref<Object> object;
        Transform rest;
        float opacity;
        bool moves = false, turns = false, stretches = false, fades = false;

        Part(const PoseTrack& track, Object& object);
        void pose(const PoseKey& key) const;
    };
    struct DueEvent {
        Ref<Animator> animator;
        AnimationPtr data;
        const ClipEvent* event;
    };

    AnimationPtr findData() const;
    void enter(const AnimationState* state);
    void advance(float delta, std::vector<DueEvent>& due);
    bool goOn();
    const AnimationState* follower() const;

    std::string m_animation;
    AnimationPtr m_data;
    const AnimationState* m_state = nullptr;
    float m_time = 0;
    size_t m_nextEvent = 0;
    std::vector<Part> m_parts;
    std::string m_trigger;
    std::vector<std::pair<std::string, int>> m_numbers;
    bool m_anew = true;
};

}  // namespace engine
