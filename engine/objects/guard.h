#pragma once

#include <utility>

namespace engine {

class Entity;

// Counts the engine calls under way: what a callback destroyed is freed when the outermost one has returned.
class EngineCall {
public:
    explicit EngineCall(const Entity* owner = nullptr) : m_former(s_running) {
        if (owner) s_running = owner;
        ++s_depth;
    }
    ~EngineCall() {
        s_running = m_former;
        if (--s_depth == 0 && s_garbage) freeGarbage();
    }
    EngineCall(const EngineCall&) = delete;
    EngineCall& operator=(const EngineCall&) = delete;

    static void garbageWaits() { s_garbage = true; }
    // Whose callback runs, the innermost that is somebody's; none between callbacks.
    static const Entity* running() { return s_running; }

private:
    const Entity* m_former;
    static inline const Entity* s_running = nullptr;
    static void freeGarbage();
    static inline int s_depth = 0;
    static inline bool s_garbage = false;
};

// Logs the exception under way with the owner's path.
void reportFault(const Entity* owner);

// Runs one entry of a loop so that a fault in it never stops the others. False when it threw.
template <class F>
bool guarded(const Entity* owner, F&& fn) {
    EngineCall call(owner);
    try {
        fn();
        return true;
    } catch (...) {
        reportFault(owner);
        return false;
    }
}

}  // namespace engine
