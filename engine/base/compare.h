#pragma once

#include "engine/base/fields.h"

namespace engine {

// Whether two records of plain data hold the same, field by field. References and free JSON never count as the same.
bool sameFields(const Class& type, const void* a, const void* b);

template <class Record>
bool sameFields(const Record& a, const Record& b) {
    return sameFields(classOf<Record>(), &a, &b);
}

}  // namespace engine
