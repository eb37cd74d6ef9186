#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/fields.h"

namespace engine {

enum class Keys { Exact, IgnoreCase };  // IgnoreCase: exact first, then without regard to case

// Reads a value of the described type. In records unknown keys are passed over, and a member that is missing or
// `null` keeps its value. False for empty text, `null`, malformed text or a value of the wrong type; `why` then tells
// the place and the reason, and what was read before it stays in `value`.
bool readJson(std::string_view text, const Type& type, void* value, Keys keys = Keys::Exact,
              std::string* why = nullptr);
bool readJson(std::string_view text, const Class& type, void* record, Keys keys = Keys::Exact,
              std::string* why = nullptr);

// Reads the rows of a table into a list: either a bare array or {"array":[...]}. Keys are exact.
bool readRows(std::string_view text, const Type& list, void* rows, std::string* why = nullptr);

// Members of the bases included, in the order declared, without spaces; enumerations as numbers.
std::string writeJson(const Type& type, const void* value);
std::string writeJson(const Class& type, const void* record);

// Records, lists of them, or a JsonValue.
template <class T>
std::optional<T> fromJson(std::string_view text, Keys keys = Keys::Exact, std::string* why = nullptr) {
    std::optional<T> value(std::in_place);
    if (!readJson(text, typeOf<T>, &*value, keys, why)) value.reset();
    return value;
}

template <class T>
std::optional<std::vector<T>> rowsFromJson(std::string_view text, std::string* why = nullptr) {
    std::optional<std::vector<T>> rows(std::in_place);
    if (!readRows(text, typeOf<std::vector<T>>, &*rows, why)) rows.reset();
    return rows;
}

template <class T>
std::string toJson(const T& value) {
    return writeJson(typeOf<T>, &value);
}

// Any JSON, for layouts, settings and bodies that have no record; a record can hold one as a member. What is missing
// reads as null and a value of another kind as the given default, so that a chain of look-ups needs no checks.
class JsonValue {
public:
    struct Member;
    using Array = std::vector<JsonValue>;
    using Object = std::vector<Member>;  // in the order written

    JsonValue() = default;
    template <class T>
    requires std::is_arithmetic_v<T> JsonValue(T value) : m_value(static_cast<Stored<T>>(value)) {}
    JsonValue(const char* text);
    JsonValue(std::string text);
    JsonValue(Array items);
    JsonValue(Object members);

    bool isNull() const { return is<std::monostate>(); }
    bool isBool() const { return is<bool>(); }
    bool isWhole() const { return is<int64_t>(); }
    bool isNumber() const { return is<int64_t>() || is<double>(); }
    bool isText() const { return is<std::string>(); }
    bool isArray() const { return is<Array>(); }
    bool isObject() const { return is<Object>(); }

    bool toBool(bool otherwise = false) const;
    int64_t toWhole(int64_t otherwise = 0) const;  // cuts off a fraction
    double toNumber(double otherwise = 0) const;
    const std::string& toText() const;  // "" for other kinds
    const Array& items() const;         // none for other kinds
    const Object& members() const;      // none for other kinds

    const JsonValue& operator[](std::string_view key) const;
    const JsonValue& operator[](size_t index) const;

    // Makes this an object, or an array, if it is something else.
    void set(std::string_view key, JsonValue value);
    void add(JsonValue item);

    // Where the value stood in the text it was read from, counted from 1.
    int line = 0;

private:
    template <class T>
    using Stored =
        std::conditional_t<std::is_same_v<T, bool>, bool, std::conditional_t<std::is_integral_v<T>, int64_t, double>>;
    template <class T>
    bool is() const {
        return std::holds_alternative<T>(m_value);
    }

    std::variant<std::monostate, bool, int64_t, double, std::string, Array, Object> m_value;
};

struct JsonValue::Member {
    std::string key;
    JsonValue value;
};

// For files that people read and edit: what fits into a line stays together, the rest is spread and indented.
std::string readableJson(const JsonValue& value);

template <>
struct TypeOf<JsonValue> {
    static constexpr Type type() { return {.kind = Kind::Json, .size = sizeof(JsonValue)}; }
};

}  // namespace engine
