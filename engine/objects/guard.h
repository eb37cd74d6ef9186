#pragma once

#include <string_view>

namespace engine {

class Entity;

// Counts the engine calls under way: what a callback destroyed is freed when the outermost one has returned.
class EngineCall {
public:
    EngineCall() { ++s_depth; }
    ~EngineCall() {
        if (--s_depth == 0 && s_garbage) freeGarbage();
    }
    EngineCall(const EngineCall&) = delete;
    EngineCall& operator=(const EngineCall&) = delete;

    static void garbageWaits() { s_garbage = true; }

private:
    static void freeGarbage();
    static inline int s_depth = 0;
    static inline bool s_garbage = false;
};

// Logs the exception under way with the owner's path.
void reportFault(const Entity* owner);
void reportMisuse(std::string_view what);

// Runs one entry of a loop so that a fault in it never stops the others. False when it threw.
template <class F>
bool guarded(const Entity* owner, F&& fn) {
    EngineCall call;
    try {
        fn();
        return true;
    } catch (...) {
        reportFault(owner);
        return false;
    }
}

}  // namespace engine
