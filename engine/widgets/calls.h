#pragma once

#include <string>
#include <vector>

#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"

namespace engine {

// A handler named in data: the method of the nearest component that has it, at or above `from`. Layouts may write just
// the method's name; the search then begins at the widget itself.
struct Call {
    std::string method;
    Ref<Object> from;
    std::string argument;  // converted to what the method takes
    FIELDS(Call, void, method, from, argument)
};

// What happens on a click, a change or a submit. Layouts list calls and code adds handlers; a copied widget keeps the
// calls only. Handlers run from a copy of the list, so they may change it, or destroy the widget.
class Event {
public:
    // The only handler from now on. `handler` takes no arguments and is a function, or a method of an owner and ends
    // with it.
    template <class... Handler>
    void set(Handler&&... handler) {
        clear();
        add(std::forward<Handler>(handler)...);
    }
    template <class F>
    void add(F handler) {
        m_handlers.connect(std::move(handler));
    }
    template <class Owner, class F>
    void add(Owner* owner, F handler) {
        if constexpr (std::is_member_function_pointer_v<F>)
            m_handlers.connect(owner, [owner = Ref<Owner>(owner), handler] { ((*owner).*handler)(); });
        else
            m_handlers.connect(owner, std::move(handler));
    }
    void clear();
    bool empty() const { return m_calls.empty() && m_handlers.empty(); }

    void operator()(const Component& widget) const;

private:
    friend struct TypeOf<Event>;
    std::vector<Call> m_calls;
    Signal<> m_handlers;
};

// To data, an event is its list of calls.
template <>
struct TypeOf<Event> {
    static constexpr Type type() {
        return {.kind = Kind::List,
                .size = sizeof(Event),
                .element = &typeOf<Call>,
                .count = [](const void* event) { return static_cast<const Event*>(event)->m_calls.size(); },
                .at = [](void* event, size_t i) -> void* { return &static_cast<Event*>(event)->m_calls[i]; },
                .resize = [](void* event, size_t n) { static_cast<Event*>(event)->m_calls.resize(n); }};
    }
};

}  // namespace engine
