#include "engine/base/fields.h"

#include <strings.h>

#include <algorithm>
#include <charconv>

namespace engine {

namespace {

std::string_view trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r\n");
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

bool equalIgnoringCase(std::string_view a, std::string_view b) {
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

template <class Equal>
const Field* findField(const Class* type, const Equal& equal) {
    for (; type; type = type->base)
        for (const Field& field : type->fields)
            if (equal(field.name)) return &field;
    return nullptr;
}

bool parseWhole(std::string_view text, int& value) {
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

bool Class::is(const Class& other) const {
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

std::vector<const Field*> Class::allFields() const {
    std::vector<const Field*> all;
    if (base) all = base->allFields();
    for (const Field& field : fields) all.push_back(&field);
    return all;
}

EnumList::EnumList(std::string_view name, std::string_view declaration) : name(name) {
    int next = 0;
    while (!declaration.empty()) {
        const size_t comma = std::min(declaration.find(','), declaration.size());
        const std::string_view member = declaration.substr(0, comma);
        const size_t equals = member.find('=');
        if (equals != member.npos) parseWhole(trimmed(member.substr(equals + 1)), next);
        members.push_back({std::string(trimmed(member.substr(0, equals))), next++});
        declaration.remove_prefix(std::min(comma + 1, declaration.size()));
    }
}

std::string_view EnumList::nameOf(int value) const {
    const auto found = std::ranges::find(members, value, &EnumMember::value);
    return found == members.end() ? std::string_view() : found->name;
}

bool EnumList::parse(std::string_view text, int& value) const {
    text = trimmed(text);
    const auto found = std::ranges::find(members, text, &EnumMember::name);
    if (found == members.end()) return parseWhole(text, value);
    value = found->value;
    return true;
}

}  // namespace engine
