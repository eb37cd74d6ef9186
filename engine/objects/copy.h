#pragma once

#include <functional>

#include "engine/base/fields.h"
#include "engine/objects/ref.h"

namespace engine {

class Object;

// Copies the listed fields of a record; members that are not listed keep their creation values.
void copyFields(const Class& type, const void* from, void* to);

// Calls `visit` for every handle among the listed fields, those inside lists and nested records too.
void visitReferences(const Class& type, void* record, const std::function<void(AnyRef&)>& visit);

// Fills `copy`, which is new and empty, with the components and children of `original`.
void copyTree(const Object& original, Object& copy);

}  // namespace engine
