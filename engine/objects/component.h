#pragma once

#include "engine/objects/handlers.h"
#include "engine/objects/ref.h"
#include "engine/objects/routine.h"

namespace engine {

class Component;
class Object;
class World;

// What the engine knows of a component class beside its fields.
struct ComponentType {
    const Class& fields;
    Component* (*make)();
    size_t size;
    uint8_t hooks;  // which per-frame hooks the class has
};

// A class on an object. docs/engine.md tells when each hook runs: `created` once, before the caller's next line;
// `enabled` and `disabled` at every change of "active in the scene"; `started` once, before the first fixed step or
// update.
class Component : public Entity {
public:
    enum Hook : uint8_t { Update = 1, FixedUpdate = 2, LateUpdate = 4 };
    // What walks over the scene look for; a class takes its roles when it is made.
    enum Role : uint8_t {
        Draws = 1,
        HoldsWidgets = 2,
        TakesTouch = 4,
        StaysSeen = 8  // also while it is switched off, as a button is
    };
    bool has(uint8_t roles) const { return m_roles & roles; }  // one of them

    virtual void created() {}
    virtual void enabled() {}
    virtual void started() {}
    virtual void fixedUpdate() {}
    virtual void update() {}
    virtual void lateUpdate() {}
    virtual void disabled() {}
    virtual void destroyed() {}
    virtual void focusChanged(bool /*focused*/) {}
    virtual void pauseChanged(bool /*paused*/) {}
    virtual void quitting() {}

    Object& object() const { return *m_object; }
    const ComponentType& type() const { return *m_type; }

    // The component's own flag, apart from the object's.
    bool isEnabled() const { return m_enabled; }
    void setEnabled(bool enabled);
    // Switched on, and on an object that is active in the scene.
    bool isActive() const { return m_active; }

    // Goes on at once to the first wait. The routine ends with this component, and when its object is switched off;
    // on an inactive object nothing runs.
    RoutineHandle run(Routine routine);
    void stopRoutines();

    // Removes this component alone, at the end of the frame.
    void destroy();

    // Calls one of the methods that data may reach. False when the class has none of that name.
    bool call(std::string_view method, const Argument& argument = {});

protected:
    explicit Component(uint8_t roles = 0) : m_roles(roles) {}
    ~Component() override;

private:
    friend class Object;
    friend class World;

    void refreshActive();

    Object* m_object = nullptr;
    const ComponentType* m_type = nullptr;
    RoutineList m_routines;
    bool m_enabled = true;
    bool m_active = false;
    bool m_created = false;
    bool m_startAsked = false;
    bool m_started = false;
    bool m_doomed = false;
    bool m_dead = false;
    uint8_t m_beats = 0;  // the per-frame lists that hold it
    uint8_t m_roles;

    FIELDS(Component, void)
};

namespace detail {

template <class T>
constexpr uint8_t hooksOf() {
    // A hook that is not reachable from here is an override that the class keeps to itself.
    constexpr auto has = [](auto inherited) { return !inherited.value; };
    uint8_t hooks = 0;
    if constexpr (requires { &T::update; })
        hooks |= has(std::is_same<decltype(&T::update), void (Component::*)()>{}) ? Component::Update : 0;
    else
        hooks |= Component::Update;
    if constexpr (requires { &T::fixedUpdate; })
        hooks |= has(std::is_same<decltype(&T::fixedUpdate), void (Component::*)()>{}) ? Component::FixedUpdate : 0;
    else
        hooks |= Component::FixedUpdate;
    if constexpr (requires { &T::lateUpdate; })
        hooks |= has(std::is_same<decltype(&T::lateUpdate), void (Component::*)()>{}) ? Component::LateUpdate : 0;
    else
        hooks |= Component::LateUpdate;
    return hooks;
}

}  // namespace detail

template <class T>
const ComponentType& componentType() {
    static const ComponentType type{classOf<T>(), []() -> Component* { return new T; }, sizeof(T),
                                    detail::hooksOf<T>()};
    return type;
}

// The components that layouts can name. A name is the class's own, without its namespace.
const ComponentType* findComponentType(std::string_view name);
const std::vector<const ComponentType*>& allComponentTypes();

struct RegisterComponent {
    explicit RegisterComponent(const ComponentType& type);
};

}  // namespace engine

// Lets layouts create a component by its class name; stands once, in the class's .cpp.
#define COMPONENT(Name) static const ::engine::RegisterComponent registered##Name{::engine::componentType<Name>()};
