#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <utility>

#include "engine/objects/ref.h"

namespace engine {

class Component;
class Routine;
class World;

// Links of a list without allocations; a link leaves its list when it dies.
struct Link {
    Link* previous = this;
    Link* next = this;

    Link() = default;
    Link(const Link&) = delete;
    Link& operator=(const Link&) = delete;
    ~Link() { unlink(); }

    bool linked() const { return next != this; }
    void unlink() {
        previous->next = next;
        next->previous = previous;
        previous = next = this;
    }
    void insertBefore(Link& other) {
        unlink();
        previous = other.previous;
        next = &other;
        previous->next = next->previous = this;
    }
};

// When a waiting routine goes on.
enum class Phase : uint8_t { Frame, FixedStep, EndOfFrame };

struct Wait {
    Phase phase = Phase::Frame;
    double scaledUntil = 0;  // game time
    double realUntil = 0;    // real time
    std::function<bool()> test;
};

inline Wait nextFrame() { return {}; }
Wait seconds(float scaled);
Wait realSeconds(float real);
Wait fixedStep();
Wait endOfFrame();
// Tested at once, then each frame.
Wait until(std::function<bool()> test);

class RoutinePromise : public Entity {
public:
    // Thousands of short routines run in a match: their memory is kept for the next ones.
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);

    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    struct Finish {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(std::coroutine_handle<RoutinePromise> self) noexcept;
        void await_resume() noexcept {}
    };
    Finish final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { m_fault = std::current_exception(); }

    // Refers to a value that stays in the coroutine until it goes on.
    struct Waiting {
        const Wait& wait;
        bool await_ready() const { return wait.test && wait.test(); }
        void await_suspend(std::coroutine_handle<RoutinePromise> self) const { self.promise().waitFor(wait); }
        void await_resume() const {}
    };
    Waiting await_transform(const Wait& wait) { return {wait}; }
    Routine&& await_transform(Routine&& inner);

private:
    friend class Component;
    friend class Routine;
    friend class RoutineHandle;
    friend class RoutineList;
    friend class World;

    void waitFor(const Wait& wait);
    // A test that fails ends the routine.
    bool due(const struct Time& time);
    // Goes on to the next wait; cleans up when that was the end, or when it was stopped meanwhile.
    static void resume(RoutinePromise& leaf);
    std::coroutine_handle<RoutinePromise> handle() {
        return std::coroutine_handle<RoutinePromise>::from_promise(*this);
    }

    struct Place : Link {
        explicit Place(RoutinePromise& routine) : routine(routine) {}
        RoutinePromise& routine;
    };

    // The outermost routine carries the owner and the run's state; inner ones only lead to it.
    RoutinePromise* m_root = this;
    std::coroutine_handle<RoutinePromise> m_outer;
    Component* m_owner = nullptr;
    const Wait* m_wait = nullptr;
    uint64_t m_pass = 0;  // the pass in which it began to wait
    std::exception_ptr m_fault;
    Place m_waiting{*this};
    Place m_ofOwner{*this};
    bool m_running = false;
    bool m_stopped = false;
};

// A step-by-step task. Write them as member functions that take their arguments by value, and start them with
// `Component::run`; `co_await CoInner()` runs another one to its end.
class [[nodiscard]] Routine {
public:
    using promise_type = RoutinePromise;

    Routine() = default;
    explicit Routine(std::coroutine_handle<RoutinePromise> handle) : m_handle(handle) {}
    Routine(Routine&& other) noexcept : m_handle(std::exchange(other.m_handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(m_handle, other.m_handle);
        return *this;
    }
    ~Routine() {
        if (m_handle) m_handle.destroy();
    }

    bool await_ready() { return !m_handle || m_handle.done(); }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<RoutinePromise> outer) {
        m_handle.promise().m_outer = outer;
        m_handle.promise().m_root = outer.promise().m_root;
        return m_handle;
    }
    void await_resume() {
        if (m_handle && m_handle.promise().m_fault) std::rethrow_exception(m_handle.promise().m_fault);
    }

private:
    friend class Component;
    friend class World;
    std::coroutine_handle<RoutinePromise> m_handle;
};

inline Routine&& RoutinePromise::await_transform(Routine&& inner) { return std::move(inner); }

// A routine under way; reads as ended once it has.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(const RoutinePromise* routine) : m_routine(routine) {}

    bool running() const;
    // Works from inside the routine too: it then ends at its next wait.
    void stop();

private:
    AnyRef m_routine;
};

// Waits for a routine that runs on its own.
Wait ended(RoutineHandle routine);

// Holds one run at a time: assigning another stops the former.
class RoutineSlot {
public:
    RoutineSlot& operator=(RoutineHandle routine) {
        std::exchange(m_routine, routine).stop();
        return *this;
    }
    bool running() const { return m_routine.running(); }
    void stop() { m_routine.stop(); }

private:
    RoutineHandle m_routine;
};

// The routines of one owner.
class RoutineList {
public:
    void add(RoutinePromise& routine);
    void stopAll();

private:
    Link m_head;
};

}  // namespace engine
