/*
 * Compares two records of one class through their field descriptions. sameFields walks the
 * flattened field list, compares runs of numbers as raw bytes and hands other values to sameValue,
 * which calls back for records inside records. The first difference ends the walk.
 */
#include "engine/base/compare.h"

#include <cstring>
#include <string>

namespace engine {
namespace {

// Equal ones have equal bytes.
bool isNumber(const Type& type) {
    switch (type.kind) {
        case Kind::Bool:
        case Kind::Int32:
        case Kind::Int64:
        case Kind::Enum:
        case Kind::Float:
        case Kind::Double:
            return true;
        default:
            return false;
    }
}

bool sameValue(const Type& type, const void* a, const void* b) {
    switch (type.kind) {
        case Kind::Text:
            return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
        case Kind::Record:
            return sameFields(type.record(), a, b);
        case Kind::List:
        case Kind::Array:
        case Kind::Nested: {
            const size_t count = type.count(a);
            // For Nested the count is 0 or 1, so two absent records are equal without a look
            // inside, while an absent and a present one differ.
            if (count != type.count(b)) return false;
            for (size_t i = 0; i < count; ++i)
                if (!sameValue(*type.element, type.at(const_cast<void*>(a), i), type.at(const_cast<void*>(b), i)))
                    return false;
            return true;
        }
        case Kind::Reference:
        case Kind::Json:
            return false;
        default:
            return std::memcmp(a, b, type.size) == 0;
    }
}

}  // namespace

bool sameFields(const Class& type, const void* a, const void* b) {
    const std::span<const Field* const> fields = type.allFields;
    for (size_t i = 0; i < fields.size();) {
        const Field& first = *fields[i++];
        if (!isNumber(*first.type)) {
            if (!sameValue(*first.type, first.in(a), first.in(b))) return false;
            continue;
        }
        // Numbers that lie side by side are compared at once.
        uint32_t end = first.offset + first.type->size;
        // A run ends at a gap, since padding bytes may differ in equal records. Int32 fields at
        // offsets 0 and 4 give one comparison of 8 bytes; a bool at 0 and an int32 at 4 give two.
        while (i < fields.size() && fields[i]->offset == end && isNumber(*fields[i]->type))
            end += fields[i++]->type->size;
        if (std::memcmp(first.in(a), first.in(b), end - first.offset) != 0) return false;
    }
    return true;
}

}  // namespace engine
