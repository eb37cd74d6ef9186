/*
 * Answers questions about classes and enumerations from their descriptions. A class is searched
 * from itself up through its bases, while joinFields lays out the same chain once as a flat list,
 * bases first. EnumList gets its members by reading the text of the declaration, which the ENUM
 * macro passes along.
 */
#include "engine/base/fields.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/text.h"

namespace engine {

namespace {

template <class Equal>
const Field* findField(const Class* type, const Equal& equal) {
    // Starting at the class itself lets its own field hide one of the same name in a base.
    for (; type; type = type->base)
        for (const Field& field : type->fields)
            if (equal(field.name)) return &field;
    return nullptr;
}

}  // namespace

bool Class::is(const Class& other) const {
    // Compares addresses, which works because each description is a single static object.
    for (const Class* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

bool Class::is(std::string_view className) const {
    for (const Class* type = this; type; type = type->base)
        if (type->name == className) return true;
    return false;
}

const Field* Class::field(std::string_view fieldName) const {
    return findField(this, [&](std::string_view name) { return name == fieldName; });
}

const Field* Class::fieldIgnoringCase(std::string_view fieldName) const {
    return findField(this, [&](std::string_view name) { return equalIgnoringCase(name, fieldName); });
}

std::span<const Field* const> detail::joinFields(const Class* base, std::span<const Field> fields) {
    const std::span<const Field* const> inherited = base ? base->allFields : std::span<const Field* const>();
    const size_t count = inherited.size() + fields.size();
    // Lives as long as the class's description, which is never destroyed.
    const Field** all = new const Field*[count];
    const Field** next = std::ranges::copy(inherited, all).out;
    // Only pointers are stored, so the field array must live as long as the list; FIELDS makes it
    // static.
    for (const Field& field : fields) *next++ = &field;
    return {all, count};
}

EnumList::EnumList(std::string_view name, std::string_view declaration) : name(name) {
    int next = 0;
    while (!declaration.empty()) {
        const size_t comma = std::min(declaration.find(','), declaration.size());
        const std::string_view member = declaration.substr(0, comma);
        const size_t equals = member.find('=');
        // Counts as the language does: "A, B=5, C" gives 0, 5 and 6. Explicit values have to be
        // written as numbers.
        if (equals != member.npos) next = parseNumber<int>(member.substr(equals + 1)).value_or(next);
        members.push_back({std::string(trimmed(member.substr(0, equals))), next++});
        // The last member has no comma behind it, and the min keeps the cut within the text.
        declaration.remove_prefix(std::min(comma + 1, declaration.size()));
    }
}

std::string_view EnumList::nameOf(int value) const {
    // When names share a value, the one declared first is given.
    const auto found = std::ranges::find(members, value, &EnumMember::value);
    return found == members.end() ? std::string_view() : found->name;
}

bool EnumList::parse(std::string_view text, int& value) const {
    const auto found = std::ranges::find(members, trimmed(text), &EnumMember::name);
    // Names go first. A number is accepted even if no member has it, and when both fail the value
    // stays as it was.
    const std::optional<int> known = found == members.end() ? parseNumber<int>(text) : found->value;
    value = known.value_or(value);
    return known.has_value();
}

}  // namespace engine
