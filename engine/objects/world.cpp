/*
 * Drives a tree of objects through frames and governs how objects begin and end. `step` advances
 * the times, then runs stages, hooks and routines in a fixed order, and leaves doomed objects and
 * scene changes to the end. Trees are filled first and brought up afterwards, so hooks see them
 * whole. Ending happens in two steps: `tearDown` and `discard` run the last hooks and put the dead
 * on shared lists, and `freeGarbage` deletes them later. Hooks may change nearly any list here, so
 * loops work on copies, on taken lists or by index.
 */
#include "engine/objects/world.h"

#include <algorithm>

#include "engine/objects/copy.h"

namespace engine {

namespace {

// All that live, the newest last.
std::vector<World*> worlds;

std::string describe(const Entity* owner) {
    if (const auto* component = dynamic_cast<const Component*>(owner))
        return component->object().path() + " (" + std::string(component->type().fields.name) + ")";
    if (const auto* object = dynamic_cast<const Object*>(owner)) return object->path();
    return "the game";
}

}  // namespace

void EngineCall::freeGarbage() {
    s_garbage = false;
    World::freeGarbage();
}

// Call it only from within a catch block: the bare `throw` raises the current exception again to
// learn its type, and without one the program terminates.
void reportFault(const Entity* owner) {
    try {
        throw;
    } catch (const std::exception& fault) {
        logError(describe(owner) + ": " + fault.what());
    } catch (...) {
        logError(describe(owner) + ": an unknown fault");
    }
}

World::World() {
    worlds.push_back(this);
    s_current = this;
}

// `m_filling` stays true for good, so each `build` here takes itself for a nested one and skips
// `bringUp`. Nor does this world become the current one.
World::World(Aside) : m_aside(true), m_filling(true) { worlds.push_back(this); }

World::~World() {
    {
        EngineCall call;
        m_leaving = true;
        destroyAll(true);
    }
    std::erase(worlds, this);
    // Searches from the newest back, passing over worlds set aside. With A, B and an aside C, the
    // end of B makes A current.
    const auto running = std::ranges::find(worlds.rbegin(), worlds.rend(), false, &World::m_aside);
    s_current = running == worlds.rend() ? nullptr : *running;
}

void World::throwNone() { throw std::logic_error("there is no world"); }

size_t World::nextPart() {
    static size_t parts = 0;
    return parts++;
}

void World::onStage(FrameStage stage, std::function<void()> call) { m_stages.emplace_back(stage, std::move(call)); }

// Each is called as a copy: a part that signs in meanwhile moves the list.
void World::runStage(FrameStage stage) {
    // The size is read anew each time, so a part that signs in for this very stage is still called
    // in this pass.
    for (size_t i = 0; i < m_stages.size(); ++i)
        if (m_stages[i].first == stage) guarded(nullptr, std::function(m_stages[i].second));
}

void World::step(float dt) {
    EngineCall call;
    ++m_time.frame;
    m_time.unscaledDelta = dt;
    // At scale 0.5 a frame of 0.016 s moves `now` by 0.008 and `realNow` by 0.016. At scale 0
    // waits on game time stand still while real ones go on.
    m_time.delta = dt * m_time.scale;
    m_time.realNow += dt;
    m_time.now += m_time.delta;

    runStage(FrameStage::Input);
    startWaiting();
    fixedSteps();
    runStage(FrameStage::Tweens);
    beat(m_updates, Component::Update, [](Component& c) { c.update(); });
    resumeRoutines(Phase::Frame);
    runStage(FrameStage::Animators);
    beat(m_lateUpdates, Component::LateUpdate, [](Component& c) { c.lateUpdate(); });
    resumeRoutines(Phase::EndOfFrame);
    destroyDoomed();
    runStage(FrameStage::SceneSwitch);
    switchScenes();
    startWaiting();  // what this frame has opened is drawn as it begins, not as its layout has it
    runStage(FrameStage::Draw);
}

void World::startWaiting() {
    // The list is taken whole: a component queued by a `started` hook goes to the fresh list and
    // waits for the next call.
    for (Component* component : std::exchange(m_toStart, {})) {
        component->m_startAsked = false;
        if (!component->m_active) continue;
        component->m_started = true;
        guarded(component, [&] { component->started(); });
        if (component->m_active) joinBeats(*component);
    }
}

void World::joinBeats(Component& component) {
    if (!component.m_started) {
        if (!std::exchange(component.m_startAsked, true)) m_toStart.push_back(&component);
        return;
    }
    // A component switched off and on again between two passes is still in its list with its bit
    // set; the mask keeps it from being entered twice. Hooks 0b011 with beats 0b001 leave 0b010 to
    // join.
    const uint8_t missing = component.m_type->hooks & ~component.m_beats;
    if (missing & Component::Update) m_updates.push_back(&component);
    if (missing & Component::FixedUpdate) m_fixedUpdates.push_back(&component);
    if (missing & Component::LateUpdate) m_lateUpdates.push_back(&component);
    component.m_beats |= missing;
}

// Who joins during the pass is called from the next one on; who was switched off leaves the list here.
template <class Call>
void World::beat(Beat& list, Component::Hook hook, const Call& call) {
    const size_t count = list.size();
    size_t kept = 0;
    for (size_t i = 0; i < count; ++i) {
        Component* component = list[i];
        if (!component->m_active) {
            component->m_beats &= ~hook;
            continue;
        }
        list[kept++] = component;
        guarded(component, [&] { call(*component); });
    }
    // Closes the gap between those kept and those that joined meanwhile. Of 5 entries with 1
    // switched off and 2 new, `kept` is 4, only index 4 is erased and 6 remain.
    list.erase(list.begin() + kept, list.begin() + count);
}

void World::fixedSteps() {
    // What doesn't fill a step is carried over: 0.05 s gives two steps and leaves about 0.01 for
    // the next frame.
    m_fixedLeft += m_time.delta;
    // Hooks that ask for the frame time during a fixed step get the step's length; the frame's own
    // value is put back below.
    const float delta = std::exchange(m_time.delta, kFixedStep);
    int steps = 0;
    for (; m_fixedLeft >= kFixedStep && steps < kMostFixedSteps; ++steps) {
        m_fixedLeft -= kFixedStep;
        beat(m_fixedUpdates, Component::FixedUpdate, [](Component& c) { c.fixedUpdate(); });
        resumeRoutines(Phase::FixedStep);
    }
    // After a long frame the backlog is dropped, or slow frames would call for ever more steps. A
    // frame of 1 s runs 12 steps, and of the 0.76 s left only 0.02 stays.
    if (steps == kMostFixedSteps) m_fixedLeft = std::min<double>(m_fixedLeft, kFixedStep);
    m_time.delta = delta;
    if (steps) startWaiting();
}

void World::resumeRoutines(Phase phase) {
    ++m_pass;
    Link& waiting = m_waiting[static_cast<int>(phase)];
    // The cursor is a link in the list itself, so it keeps its place whichever routines leave or
    // die while one runs. It moves past a routine before `due`, which may destroy that routine.
    Link cursor;
    cursor.insertBefore(*waiting.next);
    while (cursor.next != &waiting) {
        RoutinePromise& routine = static_cast<RoutinePromise::Place*>(cursor.next)->routine;
        if (routine.m_pass == m_pass) return;  // began to wait during this pass, like all behind it
        cursor.insertBefore(*routine.m_waiting.next);
        if (routine.due(m_time)) RoutinePromise::resume(routine);
    }
}

Ref<Object> World::make(std::string name, Ref<Object> parent) {
    auto* object = new Object(*this, std::move(name));
    ++m_objectCount;
    object->m_parent = parent.get();
    (parent ? parent->m_children : m_roots).push_back(object);
    object->m_active = !parent || parent->m_active;
    if (parent) object->m_layer = parent->m_layer;
    return object;
}

Ref<Object> World::build(std::string name, Ref<Object> parent, const std::function<void(Object&)>& fill) {
    EngineCall call;
    // Only the outermost build brings its tree up; a nested one returns its root without hooks,
    // and the outer one reaches it as part of its own tree.
    const bool outer = std::exchange(m_filling, true);
    const Ref<Object> root = make(std::move(name), parent);
    try {
        fill(*root);
    } catch (...) {
        m_filling = outer;
        root->destroyNow();
        throw;
    }
    m_filling = outer;
    return outer ? root : bringUp(*root);
}

Ref<Object> World::copy(const Object& original, Ref<Object> parent) {
    return build(original.name() + "(Clone)", parent, [&](Object& copy) { copyTree(original, copy); });
}

Ref<Object> World::bringUp(Object& root) {
    // Hooks may move objects out of the tree, such as those that outlive their scene: the lists are made before.
    std::vector<Object*> parentsFirst, childrenFirst;
    // Walks down, so a parent's active flag is settled before its children read it. For A holding
    // B holding C, `created` runs in the order C, B, A, and the active state is refreshed in the
    // order A, B, C.
    const auto settle = [&](const auto& settle, Object& object) -> void {
        object.m_active = object.m_activeSelf && (!object.m_parent || object.m_parent->m_active);
        parentsFirst.push_back(&object);
        for (Object* child : object.m_children) settle(settle, *child);
        childrenFirst.push_back(&object);
    };
    settle(settle, root);
    for (Object* object : childrenFirst) callCreated(*object);
    for (Object* object : parentsFirst)
        for (size_t i = 0; i < object->m_components.size(); ++i) object->m_components[i]->refreshActive();
    return root.m_dead ? nullptr : &root;
}

void World::callCreated(Object& object) {
    for (size_t i = 0; i < object.m_components.size(); ++i) {
        Component* component = object.m_components[i];
        // The mark is set before the hook runs, so a nested call can't run it twice. The loop
        // rereads the size and so also reaches components that the hook adds.
        if (component->m_dead || std::exchange(component->m_created, true)) continue;
        guarded(component, [&] { component->created(); });
    }
}

// The object is switched off and detached already. Children end before their parents.
void World::tearDown(Object& object) {
    object.m_dead = true;
    const auto endChildren = [&] {
        // Takes the front child anew each time instead of iterating, because the hooks of a child
        // may add or remove its siblings.
        while (!object.m_children.empty()) {
            Object* child = object.m_children.front();
            object.m_children.erase(object.m_children.begin());
            tearDown(*child);
        }
    };
    endChildren();
    for (size_t i = 0; i < object.m_components.size(); ++i) discard(*object.m_components[i]);
    endChildren();  // those that the last hooks have added
    object.retire();
    s_deadObjects.push_back(&object);
    EngineCall::garbageWaits();
    --m_objectCount;
}

void World::discard(Component& component) {
    if (component.m_dead) return;
    // Marked before any hook runs, so a hook that leads back here for the same component returns
    // at once.
    component.m_dead = true;
    component.refreshActive();
    component.stopRoutines();
    // A component whose `created` was never called, as in a build that threw, gets no `destroyed`
    // either.
    if (component.m_created) guarded(&component, [&] { component.destroyed(); });
    component.retire();
    s_deadComponents.push_back(&component);
    EngineCall::garbageWaits();
}

void World::destroyDoomed() {
    for (const Ref<Component>& component : std::exchange(m_doomedComponents, {})) {
        if (!component) continue;
        Component& dead = *component;
        discard(dead);
        std::erase(dead.m_object->m_components, &dead);
    }
    // This list is taken only after the components are done, so objects doomed by their last hooks
    // still go in this frame. Those doomed from here on wait for the next.
    for (const Ref<Object>& object : std::exchange(m_doomed, {}))
        if (object) object->destroyNow();
}

void World::freeGarbage() {
    const auto dead = [](const Component* component) { return component->m_dead; };
    // The dead lists are shared by all worlds, so each world is swept. The sweep comes before the
    // deletes because it reads `m_dead` from the components themselves.
    for (World* world : worlds)
        for (auto* list : {&world->m_components, &world->m_toStart, &world->m_updates, &world->m_fixedUpdates,
                           &world->m_lateUpdates})
            std::erase_if(*list, dead);
    for (const Component* component : std::exchange(s_deadComponents, {})) delete component;
    for (const Object* object : std::exchange(s_deadObjects, {})) delete object;
}

Ref<Object> World::find(std::string_view path) const {
    if (path.starts_with('/')) path.remove_prefix(1);
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    const auto search = [&](const auto& search, std::span<Object* const> objects) -> Object* {
        for (Object* object : objects) {
            if (!object->m_active) continue;
            if (object->m_name == first) {
                // For "a/b" each active "a" is tried in turn: when one has no active "b", the
                // search goes on below it and then to its siblings.
                Object* found = slash == path.npos ? object : object->find(path.substr(slash + 1)).get();
                if (found && found->m_active) return found;
            }
            if (Object* found = search(search, object->m_children)) return found;
        }
        return nullptr;
    };
    return search(search, m_roots);
}

std::vector<Ref<Object>> World::roots() const { return {m_roots.begin(), m_roots.end()}; }

void World::loadScene(std::string name, std::function<void()> build, Action<> loaded) {
    m_loads.push_back({std::move(name), std::move(build), std::move(loaded)});
}

void World::switchScenes() {
    // The count is fixed up front, so a scene asked for while another is being built waits for the
    // next frame.
    for (size_t waiting = m_loads.size(); waiting > 0; --waiting) {
        const SceneLoad load = std::move(m_loads.front());
        m_loads.pop_front();
        m_leaving = true;
        destroyAll(false);
        m_leaving = false;
        m_sceneName = load.name;
        guarded(nullptr, load.build);
        guarded(nullptr, [&] { load.loaded(); });
        sceneLoaded();
    }
}

void World::destroyAll(bool keptToo) {
    // `roots()` returns a copy, as destroying changes the list. The check skips roots that the
    // hooks of an earlier one have already ended.
    for (const Ref<Object>& root : roots())
        if (root && (keptToo || !root->m_kept)) root->destroyNow();
}

template <class Call>
void World::tellAll(const Call& call) {
    for (const Ref<Component>& component : all<Component>())
        if (component && component->m_active) guarded(component.get(), [&] { call(*component); });
}

void World::setFocus(bool focused) {
    tellAll([&](Component& c) { c.focusChanged(focused); });
}
void World::setPaused(bool paused) {
    // `exchange` yields the former state, so being told the same state twice calls no hooks.
    if (std::exchange(m_paused, paused) == paused) return;
    tellAll([&](Component& c) { c.pauseChanged(paused); });
}
void World::quit() {
    if (std::exchange(m_quit, true)) return;
    tellAll([](Component& c) { c.quitting(); });
}

}  // namespace engine
