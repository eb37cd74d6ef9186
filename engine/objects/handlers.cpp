/*
 * Finds the method that data names, searching a class before its bases, and turns the loosely
 * typed argument into the type that method takes, falling back to zero, false, empty text or no
 * object where nothing fits.
 */
#include "engine/objects/handlers.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/objects/object.h"

namespace engine {

// The first match wins, so an entry of a derived class hides one of the same name in its base.
const Handler* Class::handler(std::string_view method) const {
    for (const Class* type = this; type; type = type->base)
        for (const Handler& handler : type->handlers)
            if (handler.name == method) return &handler;
    return nullptr;
}

namespace detail {

namespace {

double toNumber(const Argument& argument) {
    if (const auto* flag = std::get_if<bool>(&argument)) return *flag;
    if (const auto* whole = std::get_if<int>(&argument)) return *whole;
    if (const auto* real = std::get_if<float>(&argument)) return *real;
    const auto* text = std::get_if<std::string>(&argument);
    return text ? parseNumber<double>(*text).value_or(0) : 0;
}

}  // namespace

// Text is true only in these three spellings: "2" gives false although the int 2 gives true.
bool toBool(const Argument& argument) {
    const auto* text = std::get_if<std::string>(&argument);
    return text ? *text == "true" || *text == "True" || *text == "1" : toNumber(argument) != 0;
}

int toInt(const Argument& argument) { return engine::toInt(toNumber(argument)); }
float toFloat(const Argument& argument) { return static_cast<float>(toNumber(argument)); }

std::string toText(const Argument& argument) {
    if (const auto* text = std::get_if<std::string>(&argument)) return *text;
    if (const auto* flag = std::get_if<bool>(&argument)) return *flag ? "True" : "False";
    // Without engine:: the call would find this very function, turn the int into an Argument and
    // recurse without end.
    if (const auto* whole = std::get_if<int>(&argument)) return engine::toText(*whole);
    if (const auto* real = std::get_if<float>(&argument)) return engine::toText(*real);
    return {};
}

Ref<Object> toObject(const Argument& argument) {
    const auto* object = std::get_if<Ref<Object>>(&argument);
    return object ? *object : Ref<Object>();
}

}  // namespace detail
}  // namespace engine
