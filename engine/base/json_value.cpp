/*
 * Looks into and changes a value whose kind is known only at run time. The readers don't fail on
 * another kind: they give back the caller's default or a shared, constant empty object that lives
 * as long as the program. Look-ups build on those readers, so a chain through something absent
 * ends in null. The two changing methods turn the value into the container they need first.
 */
#include "engine/base/json.h"

namespace engine {

JsonValue::JsonValue(const char* text) : m_value(std::string(text)) {}
JsonValue::JsonValue(std::string text) : m_value(std::move(text)) {}
JsonValue::JsonValue(Array items) : m_value(std::move(items)) {}
JsonValue::JsonValue(Object members) : m_value(std::move(members)) {}

bool JsonValue::toBool(bool otherwise) const {
    const bool* value = std::get_if<bool>(&m_value);
    return value ? *value : otherwise;
}

// A fraction is cut towards zero, so 2.9 gives 2 and -2.9 gives -2. A double of 2^63 or beyond, or
// NaN, fails the comparison and gives the default, since the cast would be undefined.
int64_t JsonValue::toWhole(int64_t otherwise) const {
    if (const int64_t* value = std::get_if<int64_t>(&m_value)) return *value;
    const double* value = std::get_if<double>(&m_value);
    return value && std::abs(*value) < 0x1p63 ? static_cast<int64_t>(*value) : otherwise;
}

double JsonValue::toNumber(double otherwise) const {
    if (const int64_t* value = std::get_if<int64_t>(&m_value)) return static_cast<double>(*value);
    const double* value = std::get_if<double>(&m_value);
    return value ? *value : otherwise;
}

const std::string& JsonValue::toText() const {
    static const std::string none;
    const std::string* value = std::get_if<std::string>(&m_value);
    return value ? *value : none;
}

const JsonValue::Array& JsonValue::items() const {
    static const Array none;
    const Array* value = std::get_if<Array>(&m_value);
    return value ? *value : none;
}

const JsonValue::Object& JsonValue::members() const {
    static const Object none;
    const Object* value = std::get_if<Object>(&m_value);
    return value ? *value : none;
}

// Searches from the front, so of equal keys the first one counts.
const JsonValue& JsonValue::operator[](std::string_view key) const {
    static const JsonValue none;
    const auto found = std::ranges::find(members(), key, &Member::key);
    return found == members().end() ? none : found->value;
}

const JsonValue& JsonValue::operator[](size_t index) const {
    static const JsonValue none;
    return index < items().size() ? items()[index] : none;
}

// A key that exists keeps its place in the order. Adding one can move the members in memory, which
// ends references got from earlier look-ups.
void JsonValue::set(std::string_view key, JsonValue value) {
    if (!isObject()) m_value = Object();
    Object& object = std::get<Object>(m_value);
    const auto found = std::ranges::find(object, key, &Member::key);
    if (found == object.end())
        object.push_back({std::string(key), std::move(value)});
    else
        found->value = std::move(value);
}

void JsonValue::add(JsonValue item) {
    if (!isArray()) m_value = Array();
    std::get<Array>(m_value).push_back(std::move(item));
}

}  // namespace engine
