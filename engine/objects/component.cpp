/*
 * Keeps a component's active state, its routines and its removal, and the register of component
 * types by name. The switch, the object's state and the component's own life meet in
 * refreshActive, which calls a hook just when the outcome changes.
 */
#include "engine/objects/component.h"

#include <map>

#include "engine/objects/world.h"

namespace engine {

namespace {

struct Registry {
    std::map<std::string_view, const ComponentType*> byName;
    std::vector<const ComponentType*> all;
};

// Built at first use, because the COMPONENT objects of other .cpp files register during static
// initialisation, whose order across files is not fixed.
Registry& registry() {
    static Registry registry;
    return registry;
}

}  // namespace

Component::~Component() = default;

void Component::setEnabled(bool enabled) {
    if (m_enabled == enabled) return;
    m_enabled = enabled;
    refreshActive();
}

void Component::refreshActive() {
    const bool active = m_enabled && m_created && !m_dead && m_object->m_active;
    if (active == m_active) return;
    // Stored before the hook runs, so that a hook that calls setEnabled compares with the new
    // state.
    m_active = active;
    if (!active) {
        guarded(this, [&] { disabled(); });
        return;
    }
    m_object->m_world.joinBeats(*this);
    guarded(this, [&] { enabled(); });
}

RoutineHandle Component::run(Routine routine) {
    if (!routine.m_handle || m_dead || !m_object->m_active) return {};
    RoutinePromise& promise = std::exchange(routine.m_handle, {}).promise();
    m_routines.add(promise);
    // List and owner must be set before the resume, which runs the routine's code at once.
    promise.m_owner = this;
    const RoutineHandle handle(&promise);
    RoutinePromise::resume(promise);
    return handle;
}

void Component::stopRoutines() { m_routines.stopAll(); }

void Component::destroy() {
    // A second call adds nothing, so the world's list holds the component once.
    if (std::exchange(m_doomed, true)) return;
    m_object->m_world.m_doomedComponents.push_back(this);
}

bool Component::call(std::string_view method, const Argument& argument) {
    const Handler* handler = m_type->fields.handler(method);
    if (!handler) return false;
    guarded(this, [&] { handler->call(this, argument); });
    return true;
}

const ComponentType* findComponentType(std::string_view name) {
    const auto found = registry().byName.find(name);
    return found == registry().byName.end() ? nullptr : found->second;
}

const std::vector<const ComponentType*>& allComponentTypes() { return registry().all; }

RegisterComponent::RegisterComponent(const ComponentType& type) {
    // The first type of a name wins; a later one enters neither the map nor the list.
    if (registry().byName.emplace(type.fields.name, &type).second) registry().all.push_back(&type);
}

}  // namespace engine
