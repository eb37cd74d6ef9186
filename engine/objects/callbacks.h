#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/objects/guard.h"
#include "engine/objects/ref.h"

namespace engine {

// One slot for a callback, silent when empty. A call may replace or clear the slot it came from.
template <class... Args>
class Action {
public:
    Action() = default;
    Action(std::nullptr_t) {}
    template <class F>
    requires(!std::is_base_of_v<Action, std::remove_cvref_t<F>> && std::is_invocable_v<F&, Args...>) Action(F&& fn)
        // A function first, so that what follows is compiled once and not for each lambda.
        : m_call(std::make_shared<Call>(Call(std::forward<F>(fn)))) {
        if constexpr (requires { fn == nullptr; }) {
            if (!*m_call) m_call.reset();
        }
    }

    explicit operator bool() const { return m_call != nullptr; }
    // Whether one is a copy of the other.
    bool isSame(const Action& other) const { return m_call == other.m_call; }
    void operator()(Args... args) const {
        if (const auto call = m_call) (*call)(std::forward<Args>(args)...);
    }

private:
    using Call = std::function<void(Args...)>;
    std::shared_ptr<Call> m_call;
};

template <class T, class F>
struct Bound {
    Ref<T> owner;
    mutable F fn;

    void operator()(auto&&... args) const {
        if (!owner) return;
        if constexpr (std::is_member_function_pointer_v<F>)
            ((*owner).*fn)(std::forward<decltype(args)>(args)...);
        else
            fn(std::forward<decltype(args)>(args)...);
    }
};

// A function, or a method of the owner, that is silent when the owner is gone. For redrawing only, never for changes to
// the account.
template <class T, class F>
Bound<T, F> bound(T* owner, F fn) {
    return {Ref<T>(owner), std::move(fn)};
}

// Several listeners, called in the order they came. A subscription ends with its owner; listeners may come and go
// during a call, and one that fails does not stop the others.
template <class... Args>
class Signal {
public:
    template <class F>
    void connect(const Entity* owner, F&& fn) {
        std::erase_if(m_listeners, [](const Listener& l) { return l.owner.isDestroyed(); });
        m_listeners.push_back({AnyRef(owner), owner != nullptr, Action<Args...>(std::forward<F>(fn))});
    }
    template <class F>
    void connect(F&& fn) {
        connect(nullptr, std::forward<F>(fn));
    }
    void disconnect(const Entity* owner) {
        std::erase_if(m_listeners, [&](const Listener& l) { return l.owned && l.owner.entity() == owner; });
    }
    void clear() { m_listeners.clear(); }
    bool empty() const { return m_listeners.empty(); }

    void operator()(Args... args) const {
        if (m_listeners.empty()) return;
        const std::vector<Listener> listeners = m_listeners;
        for (const Listener& listener : listeners)
            if (!listener.owned || listener.owner) guarded(listener.owner.entity(), [&] { listener.call(args...); });
    }

private:
    struct Listener {
        AnyRef owner;
        bool owned;
        Action<Args...> call;
    };
    std::vector<Listener> m_listeners;
};

}  // namespace engine
