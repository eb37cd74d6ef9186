#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class LaterCalls;

// The game's own part on the platform's side. Its methods are called by name; it answers at once with a value, or
// later with a message to a named object.
class Activity {
public:
    using Value = std::variant<std::monostate, bool, int, int64_t, std::string, std::vector<std::string>>;
    using Values = std::vector<Value>;

    explicit Activity(LaterCalls& later) : m_later(later) {}

    // Who carries out the methods; the game installs it, since they are its own.
    std::function<Value(std::string_view method, const Values& arguments)> answer;

    // False when nobody answers or the method failed.
    template <class... Arguments>
    bool call(std::string_view method, Arguments... arguments) {
        return invoke(method, {Value(std::move(arguments))...}, nullptr);
    }
    // For methods with a result; nothing when the call failed.
    template <class... Arguments>
    Value ask(std::string_view method, Arguments... arguments) {
        Value result;
        invoke(method, {Value(std::move(arguments))...}, &result);
        return result;
    }

    // Calls a method of the active object of that name on a later frame; messages keep their order.
    void send(std::string object, std::string method, std::string text = {});

private:
    bool invoke(std::string_view method, const Values& arguments, Value* result);

    LaterCalls& m_later;
};

}  // namespace engine
