#include "engine/objects/handlers.h"

#include <charconv>

#include "engine/objects/object.h"

namespace engine {

const Handler* Class::handler(std::string_view method) const {
    for (const Class* type = this; type; type = type->base)
        for (const Handler& handler : type->handlers)
            if (handler.name == method) return &handler;
    return nullptr;
}

namespace detail {

namespace {

template <class Number>
Number toNumber(const Argument& argument) {
    if (const auto* flag = std::get_if<bool>(&argument)) return *flag;
    if (const auto* whole = std::get_if<int>(&argument)) return static_cast<Number>(*whole);
    if (const auto* real = std::get_if<float>(&argument)) return static_cast<Number>(*real);
    Number value = 0;
    if (const auto* text = std::get_if<std::string>(&argument))
        std::from_chars(text->data(), text->data() + text->size(), value);
    return value;
}

}  // namespace

bool toBool(const Argument& argument) {
    const auto* text = std::get_if<std::string>(&argument);
    return text ? *text == "true" || *text == "True" || *text == "1" : toNumber<int>(argument) != 0;
}

int toInt(const Argument& argument) { return toNumber<int>(argument); }
float toFloat(const Argument& argument) { return toNumber<float>(argument); }

std::string toText(const Argument& argument) {
    if (const auto* text = std::get_if<std::string>(&argument)) return *text;
    if (const auto* flag = std::get_if<bool>(&argument)) return *flag ? "True" : "False";
    if (const auto* whole = std::get_if<int>(&argument)) return std::to_string(*whole);
    return {};
}

Ref<Object> toObject(const Argument& argument) {
    const auto* object = std::get_if<Ref<Object>>(&argument);
    return object ? *object : Ref<Object>();
}

}  // namespace detail
}  // namespace engine
