#pragma once

// Methods that data can reach by name: button handlers of layouts, touches, clip events and device messages.

#include <array>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/fields.h"
#include "engine/objects/ref.h"

namespace engine {

using Argument = std::variant<std::monostate, bool, int, float, std::string, Ref<Object>>;

struct Handler {
    std::string_view name;
    void (*call)(Component* component, const Argument& argument);
};

namespace detail {

// Converts between the plain kinds, so that "1" from a device message reaches a method that takes an int.
bool toBool(const Argument& argument);
int toInt(const Argument& argument);
float toFloat(const Argument& argument);
std::string toText(const Argument& argument);
Ref<Object> toObject(const Argument& argument);

template <class A>
A convert(const Argument& argument) {
    if constexpr (std::is_same_v<A, bool>)
        return toBool(argument);
    else if constexpr (std::is_enum_v<A>)
        return static_cast<A>(toInt(argument));
    else if constexpr (std::is_same_v<A, int>)
        return toInt(argument);
    else if constexpr (std::is_same_v<A, float>)
        return toFloat(argument);
    else if constexpr (std::is_same_v<A, std::string>)
        return toText(argument);
    else
        return toObject(argument);
}

template <auto method>
struct MethodCall;

template <class R, class T, R (T::*method)()>
struct MethodCall<method> {
    static void call(Component* component, const Argument&) { (static_cast<T*>(component)->*method)(); }
};

template <class R, class T, class A, R (T::*method)(A)>
struct MethodCall<method> {
    static void call(Component* component, const Argument& argument) {
        (static_cast<T*>(component)->*method)(convert<std::remove_cvref_t<A>>(argument));
    }
};

}  // namespace detail
}  // namespace engine

#define ENGINE_HANDLER(Owner, method) {#method, &::engine::detail::MethodCall<&Owner::method>::call},

// Lists the methods of a class that data may call; stands behind FIELDS, and is a template as they are. Each takes no
// argument, or one that is a bool, int, float, text or object. A derived class adds to its base's list.
#define HANDLERS(...)                                                                                       \
    template <std::same_as<Self> Listed>                                                                    \
    friend std::span<const ::engine::Handler> handlersOf(::engine::Tag<Listed>) {                           \
        static constexpr ::engine::Handler handlers[] = {ENGINE_EACH(ENGINE_HANDLER, Listed, __VA_ARGS__)}; \
        return handlers;                                                                                    \
    }
