#include "engine/base/compare.h"

#include <cstring>
#include <string>

namespace engine {
namespace {

// With the size known, this is one instruction and no call.
template <size_t size>
bool sameBytes(const void* a, const void* b) {
    return std::memcmp(a, b, size) == 0;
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
            if (count != type.count(b)) return false;
            for (size_t i = 0; i < count; ++i)
                if (!sameValue(*type.element, type.at(const_cast<void*>(a), i), type.at(const_cast<void*>(b), i)))
                    return false;
            return true;
        }
        case Kind::Reference:
        case Kind::Json:
            return false;
        case Kind::Bool:
            return sameBytes<1>(a, b);
        case Kind::Int32:
        case Kind::Enum:
        case Kind::Float:
            return sameBytes<4>(a, b);
        case Kind::Int64:
        case Kind::Double:
            return sameBytes<8>(a, b);
    }
    return false;
}

}  // namespace

bool sameFields(const Class& type, const void* a, const void* b) {
    for (const Field* field : type.allFields)
        if (!sameValue(*field->type, field->in(a), field->in(b))) return false;
    return true;
}

}  // namespace engine
