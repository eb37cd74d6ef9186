#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/objects/object.h"

namespace engine {

// The frame's times. Seconds; `now` and `realNow` count from the world's creation.
struct Time {
    double now = 0;  // scaled
    double realNow = 0;
    float delta = 0;  // scaled; inside a fixed step, the step
    float unscaledDelta = 0;
    float scale = 1;
    uint64_t frame = 0;
};

inline constexpr float kFixedStep = 0.02f;
inline constexpr int kMostFixedSteps = 12;

// What the frame calls between the objects' hooks; a part of the engine signs in with one of these.
enum class FrameStage { Input, Tweens, Animators, SceneSwitch, Draw };

// A tree of objects and the frame that drives it. It needs no window and has no clock of its own.
class World {
public:
    World();
    // One that never runs: its objects get no hooks and are only copied from.
    struct Aside {};
    explicit World(Aside);
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    // The world that free functions such as `frameTime()` speak of: the newest alive.
    static World& current() {
        if (!s_current) throwNone();
        return *s_current;
    }
    static bool exists() { return s_current != nullptr; }

    // One frame of `dt` real seconds.
    void step(float dt);
    const Time& time() const { return m_time; }
    void setTimeScale(float scale) { m_time.scale = scale < 0 ? 0 : scale; }
    void onStage(FrameStage stage, std::function<void()> call);

    // One object of a class that the engine or the game keeps beside the tree, such as the touches under way. It is
    // made with this world at the first call and ends with it.
    template <class T>
    T& part();

    Ref<Object> make(std::string name, Ref<Object> parent = {});
    // The copy has the tree with its fields, active flags and scales; references inside the tree point into the
    // copy, and handlers that code added are not copied. It is called "name(Clone)".
    Ref<Object> copy(const Object& original, Ref<Object> parent);

    // Builds a tree whose components get their first hooks together once it stands whole: children before parents
    // in `created`, parents first in `enabled`. None when it destroyed itself meanwhile.
    Ref<Object> build(std::string name, Ref<Object> parent, const std::function<void(Object&)>& fill);

    // Active objects only, by name or path, with or without a leading "/".
    Ref<Object> find(std::string_view path) const;
    // Kept objects included, in the order of creation; found even while their `created` runs.
    template <class T>
    Ref<T> first() const;
    template <class T>
    std::vector<Ref<T>> all() const;
    std::vector<Ref<Object>> roots() const;
    std::span<Object* const> rootsNow() const { return m_roots; }
    size_t objectCount() const { return m_objectCount; }

    // Loads take effect at the end of the frame and finish in the order asked.
    // `build` makes the scene's objects; `loaded` runs when their first hooks have run.
    void loadScene(std::string name, std::function<void()> build, Action<> loaded = {});
    const std::string& sceneName() const { return m_sceneName; }
    Signal<> sceneLoaded;
    // True while a scene's objects are being torn down: hooks that open popups or send requests do nothing then.
    bool leavingScene() const { return m_leaving; }

    // Told of each object that is about to be switched off or destroyed, before its own hooks; set only by who waits
    // for one.
    std::function<void(Object&)> beforeHidden;

    // The player looks elsewhere, or has put the program aside, and comes back. The frames go on.
    void setFocus(bool focused);
    void setPaused(bool paused);
    void quit();
    bool quitAsked() const { return m_quit; }

private:
    friend class Component;
    friend class EngineCall;
    friend class Object;
    friend class RoutinePromise;

    struct SceneLoad {
        std::string name;
        std::function<void()> build;
        Action<> loaded;
    };
    using Beat = std::vector<Component*>;  // components that have one of the per-frame hooks

    void startWaiting();
    void fixedSteps();
    template <class Call>
    void beat(Beat& list, Component::Hook hook, const Call& call);
    void joinBeats(Component& component);
    void resumeRoutines(Phase phase);
    void runStage(FrameStage stage);
    void destroyDoomed();
    void switchScenes();
    Ref<Object> bringUp(Object& root);
    void callCreated(Object& object);
    void tearDown(Object& object);
    void discard(Component& component);
    static void freeGarbage();
    void destroyAll(bool keptToo);
    template <class Call>
    void tellAll(const Call& call);
    static size_t nextPart();
    [[noreturn]] static void throwNone();
    inline static World* s_current = nullptr;

    Time m_time;
    double m_fixedLeft = 0;
    std::vector<Object*> m_roots;
    std::vector<Component*> m_components;  // in creation order
    std::vector<Component*> m_toStart;
    Beat m_updates, m_fixedUpdates, m_lateUpdates;
    Link m_waiting[3];
    uint64_t m_pass = 1;
    std::vector<Ref<Object>> m_doomed;
    std::vector<Ref<Component>> m_doomedComponents;
    inline static std::vector<Object*> s_deadObjects;
    inline static std::vector<Component*> s_deadComponents;
    std::deque<SceneLoad> m_loads;
    std::vector<std::pair<FrameStage, std::function<void()>>> m_stages;
    std::vector<std::shared_ptr<void>> m_parts;
    std::string m_sceneName;
    size_t m_objectCount = 0;
    bool m_aside = false;
    bool m_filling = false;  // a tree is being made; its hooks wait until it stands whole
    bool m_leaving = false;
    bool m_paused = false;
    bool m_quit = false;
};

template <class T>
T& World::part() {
    static const size_t index = nextPart();
    if (index >= m_parts.size()) m_parts.resize(index + 1);
    if (!m_parts[index]) {
        auto made = std::make_shared<T>(*this);
        m_parts[index] = made;
    }
    return *static_cast<T*>(m_parts[index].get());
}

template <class T>
Ref<T> World::first() const {
    for (Component* component : m_components)
        if (T* found = component->m_dead ? nullptr : dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
std::vector<Ref<T>> World::all() const {
    std::vector<Ref<T>> all;
    for (Component* component : m_components)
        if (T* found = component->m_dead ? nullptr : dynamic_cast<T*>(component)) all.push_back(found);
    return all;
}

inline World& world() { return World::current(); }
inline float frameTime() { return world().time().delta; }
inline float unscaledFrameTime() { return world().time().unscaledDelta; }
inline double gameTime() { return world().time().now; }
inline double realTime() { return world().time().realNow; }

}  // namespace engine
