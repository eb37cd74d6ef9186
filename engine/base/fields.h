#pragma once

// One list of a class's fields serves every reader and writer: JSON bodies, table rows, layouts, copies and
// look-ups by name are ordinary functions over the descriptions below, not templates per record.

#include <array>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

class Component;
struct Class;
struct EnumList;
struct Handler;

// Names a type in a call, so that its description is found beside the type itself.
template <class T>
struct Tag {};

enum class Kind : uint8_t {
    Bool,
    Int32,
    Int64,
    Float,
    Double,
    Text,
    Enum,
    Record,
    List,
    Array,
    Nested,
    Reference,
    Json
};

// How to reach the values inside a field without knowing its type at compile time.
struct Type {
    Kind kind;
    uint32_t size;
    const Type* element = nullptr;               // List, Array, Nested
    const Class& (*record)() = nullptr;          // Record
    const EnumList& (*enumeration)() = nullptr;  // Enum
    std::string_view target = {};                // Reference: name of the class it may hold
    size_t (*count)(const void*) = nullptr;      // List, Array; Nested: 1 when the record was there
    void* (*at)(void*, size_t) = nullptr;        // List, Array, Nested
    void (*resize)(void*, size_t) = nullptr;     // List; Nested: 0 forgets the record, 1 marks it as there
    // List of numbers or bools: adds `count` values that lie side by side, much faster than one by one.
    void (*append)(void* list, const void* values, size_t count) = nullptr;
};

struct Field {
    std::string_view name;
    const Type* type;
    uint32_t offset;

    void* in(void* object) const { return static_cast<char*>(object) + offset; }
    const void* in(const void* object) const { return static_cast<const char*>(object) + offset; }
};

struct Class {
    std::string_view name;
    const Class* base;              // none at the root of a family
    std::span<const Field> fields;  // its own ones, in the order declared
    std::span<const Handler> handlers;
    std::span<const Field* const> allFields;              // those of the bases first
    bool (*fromText)(std::string_view, void*) = nullptr;  // where one text can stand for the record

    bool is(const Class& other) const;
    bool is(std::string_view className) const;
    // The most derived field of that name.
    const Field* field(std::string_view fieldName) const;
    const Field* fieldIgnoringCase(std::string_view fieldName) const;
    const Handler* handler(std::string_view method) const;
};

// A nested record that remembers whether it was there. It can be read either way: an absent one holds its
// creation values.
template <class T>
class Nested {
public:
    Nested() = default;
    Nested(T value) : m_value(std::move(value)), m_present(true) {}

    explicit operator bool() const { return m_present; }
    const T& operator*() const { return m_value; }
    const T* operator->() const { return &m_value; }
    T& operator*() { return m_value; }
    T* operator->() { return &m_value; }
    void reset() { *this = {}; }
    T& emplace() {
        m_value = {};
        m_present = true;
        return m_value;
    }

private:
    T m_value{};
    bool m_present = false;
};

struct EnumMember {
    std::string name;
    int value;
};

// The members of an enumeration in the order declared; two names may share a value.
struct EnumList {
    EnumList(std::string_view name, std::string_view declaration);

    // "" for a value that has no name.
    std::string_view nameOf(int value) const;
    // Accepts an exact member name or decimal text, blanks around it trimmed.
    bool parse(std::string_view text, int& value) const;

    std::string name;
    std::vector<EnumMember> members;
};

template <class E>
const EnumList& enumList() {
    return describeEnum(Tag<E>{});
}
template <class E>
std::string_view enumName(E value) {
    return enumList<E>().nameOf(static_cast<int>(value));
}
template <class E>
bool parseEnum(std::string_view text, E& out) {
    int value = 0;
    if (!enumList<E>().parse(text, value)) return false;
    out = static_cast<E>(value);
    return true;
}

template <class T>
const Class& classOf() {
    return describe(Tag<T>{});
}

// The unqualified name of a type, also of one that is only declared.
template <class T>
constexpr std::string_view typeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    const size_t colon = text.rfind(':');
    return colon == text.npos ? text : text.substr(colon + 1);
}

template <class T>
struct TypeOf;  // specialised for every kind of field

template <class T>
inline constexpr Type typeOf = TypeOf<T>::type();

template <class T>
requires std::is_arithmetic_v<T>
struct TypeOf<T> {
    static constexpr Type type() {
        constexpr Kind kind = std::is_same_v<T, bool>     ? Kind::Bool
                              : std::is_same_v<T, float>  ? Kind::Float
                              : std::is_same_v<T, double> ? Kind::Double
                              : sizeof(T) == 8            ? Kind::Int64
                                                          : Kind::Int32;
        static_assert(std::is_floating_point_v<T> || std::is_same_v<T, bool> || sizeof(T) >= 4,
                      "whole numbers in records have 32 or 64 bits");
        return {.kind = kind, .size = sizeof(T)};
    }
};

template <>
struct TypeOf<std::string> {
    static constexpr Type type() { return {.kind = Kind::Text, .size = sizeof(std::string)}; }
};

template <class T>
requires std::is_enum_v<T>
struct TypeOf<T> {
    static_assert(sizeof(T) == 4);
    static constexpr Type type() { return {.kind = Kind::Enum, .size = 4, .enumeration = &enumList<T>}; }
};

template <class T>
requires std::is_class_v<T>
struct TypeOf<T> {
    static constexpr Type type() { return {.kind = Kind::Record, .size = sizeof(T), .record = &classOf<T>}; }
};

template <class List>
struct TypeOfList {
    using Value = typename List::value_type;
    static constexpr Type type() {
        Type type{.kind = Kind::List,
                  .size = sizeof(List),
                  .element = &typeOf<Value>,
                  .count = [](const void* list) { return static_cast<const List*>(list)->size(); },
                  .at = [](void* list, size_t i) -> void* { return &(*static_cast<List*>(list))[i]; },
                  .resize = [](void* list, size_t n) { static_cast<List*>(list)->resize(n); }};
        if constexpr (std::is_arithmetic_v<Value>)
            type.append = [](void* list, const void* values, size_t count) {
                const auto first = static_cast<const Value*>(values);
                static_cast<List*>(list)->insert(static_cast<List*>(list)->end(), first, first + count);
            };
        return type;
    }
};
template <class T>
struct TypeOf<std::vector<T>> : TypeOfList<std::vector<T>> {};
// A list of flags: those of a vector have no address.
template <>
struct TypeOf<std::deque<bool>> : TypeOfList<std::deque<bool>> {};

template <class T, size_t N>
struct TypeOf<std::array<T, N>> {
    using Fixed = std::array<T, N>;
    static constexpr Type type() {
        return {.kind = Kind::Array,
                .size = sizeof(Fixed),
                .element = &typeOf<T>,
                .count = [](const void*) { return N; },
                .at = [](void* list, size_t i) -> void* { return &(*static_cast<Fixed*>(list))[i]; }};
    }
};

template <class T>
struct TypeOf<Nested<T>> {
    static constexpr Type type() {
        return {.kind = Kind::Nested,
                .size = sizeof(Nested<T>),
                .element = &typeOf<T>,
                .count = [](const void* record) -> size_t { return bool(*static_cast<const Nested<T>*>(record)); },
                .at = [](void* record, size_t) -> void* { return &**static_cast<Nested<T>*>(record); },
                .resize =
                    [](void* record, size_t n) {
                        auto& nested = *static_cast<Nested<T>*>(record);
                        n ? void(nested.emplace()) : nested.reset();
                    }};
    }
};

namespace detail {

std::span<const Field* const> joinFields(const Class* base, std::span<const Field> fields);

template <class T, class Base>
Class makeClass(std::string_view name, std::span<const Field> fields) {
    Class made{name, nullptr, fields, {}, {}};
    if constexpr (!std::is_void_v<Base>) {
        static_assert(std::is_polymorphic_v<T> == std::is_polymorphic_v<Base>,
                      "a base's fields must keep their places");
        made.base = &classOf<Base>();
    }
    if constexpr (requires { handlersOf(Tag<T>{}); }) made.handlers = handlersOf(Tag<T>{});
    made.allFields = joinFields(made.base, fields);
    if constexpr (requires(T & record) { readText(std::string_view(), record); })
        made.fromText = [](std::string_view text, void* record) { return readText(text, *static_cast<T*>(record)); };
    return made;
}

}  // namespace detail
}  // namespace engine

// Applies `macro(context, x)` to each further argument: sixteen at a time, since every scan reads all that has been
// written so far, and this runs for each record in each file.
#define ENGINE_EACH(macro, context, ...) __VA_OPT__(ENGINE_SCAN(ENGINE_EACH1(macro, context, __VA_ARGS__)))
#define ENGINE_EACH1(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH2(macro, context, __VA_ARGS__))
#define ENGINE_EACH2(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH3(macro, context, __VA_ARGS__))
#define ENGINE_EACH3(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH4(macro, context, __VA_ARGS__))
#define ENGINE_EACH4(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH5(macro, context, __VA_ARGS__))
#define ENGINE_EACH5(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH6(macro, context, __VA_ARGS__))
#define ENGINE_EACH6(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH7(macro, context, __VA_ARGS__))
#define ENGINE_EACH7(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH8(macro, context, __VA_ARGS__))
#define ENGINE_EACH8(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH9(macro, context, __VA_ARGS__))
#define ENGINE_EACH9(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH10(macro, context, __VA_ARGS__))
#define ENGINE_EACH10(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH11(macro, context, __VA_ARGS__))
#define ENGINE_EACH11(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH12(macro, context, __VA_ARGS__))
#define ENGINE_EACH12(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH13(macro, context, __VA_ARGS__))
#define ENGINE_EACH13(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH14(macro, context, __VA_ARGS__))
#define ENGINE_EACH14(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH15(macro, context, __VA_ARGS__))
#define ENGINE_EACH15(macro, context, x, ...) macro(context, x) __VA_OPT__(ENGINE_EACH16(macro, context, __VA_ARGS__))
#define ENGINE_EACH16(macro, context, x, ...) \
    macro(context, x) __VA_OPT__(ENGINE_EACH_AGAIN ENGINE_PARENS(macro, context, __VA_ARGS__))
#define ENGINE_EACH_AGAIN() ENGINE_EACH1
#define ENGINE_PARENS ()
#define ENGINE_SCAN(...) ENGINE_SCAN2(ENGINE_SCAN2(__VA_ARGS__))
#define ENGINE_SCAN2(...) ENGINE_SCAN1(ENGINE_SCAN1(ENGINE_SCAN1(__VA_ARGS__)))
#define ENGINE_SCAN1(...) __VA_ARGS__

#define ENGINE_FIELD(Owner, member) \
    {#member, &::engine::typeOf<decltype(Owner::member)>, static_cast<uint32_t>(offsetof(Owner, member))},

// Lists the fields of a class; `Base` is `void` at the root of a family. Stands inside the class. The list is a
// template so that only those files pay for it that use it: most only read some members.
#define FIELDS(Owner, Base, ...)                                                                        \
    using Self = Owner;                                                                                 \
    template <std::same_as<Owner> Listed>                                                               \
    [[maybe_unused]] friend const ::engine::Class& describe(::engine::Tag<Listed>) {                    \
        static constexpr ::engine::Field fields[] = {ENGINE_EACH(ENGINE_FIELD, Listed, __VA_ARGS__){}}; \
        static const ::engine::Class made =                                                             \
            ::engine::detail::makeClass<Listed, Base>(#Owner, {fields, std::size(fields) - 1});         \
        return made;                                                                                    \
    }

// Declares an enumeration of the game whose names can be read, written and listed. Stands in a namespace.
#define ENUM(Name, ...)                                                                   \
    enum class Name : int { __VA_ARGS__ };                                                \
    [[maybe_unused]] inline const ::engine::EnumList& describeEnum(::engine::Tag<Name>) { \
        static const ::engine::EnumList list(#Name, #__VA_ARGS__);                        \
        return list;                                                                      \
    }
