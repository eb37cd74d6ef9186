#include "engine/base/compare.h"

#include <cstring>
#include <string>

namespace engine {
namespace {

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
        default:
            return std::memcmp(a, b, type.size) == 0;
    }
}

}  // namespace

bool sameFields(const Class& type, const void* a, const void* b) {
    for (const Field* field : type.allFields)
        if (!sameValue(*field->type, field->in(a), field->in(b))) return false;
    return true;
}

}  // namespace engine
