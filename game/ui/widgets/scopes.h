#pragma once

#include <memory>

#include "engine/objects/object.h"

// What is blocked, hidden or shown for a while. Each lasts as long as its object: as a local of a routine it ends with
// the routine, also when that is stopped; as an optional field it ends at `reset()` or with its screen.
//
//     Routine PopupGrowthResult::coGradeUpEffect() {
//         const BackKeyBlock backKey;
//         const HiddenWindow window;
//         co_await CoPlayToEnd(m_EffectAnimator, "ChaGradeUp", ...);
//     }
namespace zorvane {

// The back key does nothing. Its end leaves the blocks of others alone.
class BackKeyBlock {
public:
    BackKeyBlock();

private:
    std::shared_ptr<void> m_holder;
};

// The current window and the top bar are out of sight, until the last of these has gone.
class HiddenWindow {
public:
    HiddenWindow();

private:
    std::shared_ptr<void> m_hiding;
};

// An object that lies elsewhere in the scene and goes with its holder.
class ScopedObject {
public:
    ScopedObject() = default;
    ScopedObject(const ScopedObject&) = delete;
    ScopedObject& operator=(const ScopedObject&) = delete;
    ~ScopedObject();

    // In place of the one before. None when there is no such template.
    engine::Ref<engine::Object> open(std::string_view templateName, engine::Ref<engine::Object> parent);
    void close();  // at once

private:
    engine::Ref<engine::Object> m_object;
};

// Nothing can be touched but the system's own messages.
class TouchBlock {
public:
    TouchBlock();

private:
    ScopedObject m_blocker;
};

}  // namespace zorvane
