/*
 * Duplicates a tree of objects in two passes. The first walks the original depth first, builds
 * each object and component anew, copies the listed fields by their kind and notes every original
 * with its copy, along with the handles that came over filled. The second looks up each noted
 * handle and moves it to the copy when its target lies inside the tree; a handle to something
 * outside keeps its target. The passes cannot be merged, because a handle may point at a part that
 * is copied later.
 */
#include "engine/objects/copy.h"

#include <algorithm>
#include <cstring>

#include "engine/base/json.h"
#include "engine/objects/world.h"

namespace engine {

namespace {

void copyValue(const Type& type, const void* from, void* to) {
    switch (type.kind) {
        case Kind::Text:
            *static_cast<std::string*>(to) = *static_cast<const std::string*>(from);
            break;
        case Kind::Reference:
            *static_cast<AnyRef*>(to) = *static_cast<const AnyRef*>(from);
            break;
        case Kind::Json:
            *static_cast<JsonValue*>(to) = *static_cast<const JsonValue*>(from);
            break;
        case Kind::Record:
            copyFields(type.record(), from, to);
            break;
        case Kind::List:
        case Kind::Array:
        case Kind::Nested: {
            const size_t count = type.count(from);
            // Runs before the loop so that each element has a place to go; a type without resize
            // is taken at the size it has.
            if (type.resize) type.resize(to, count);
            for (size_t i = 0; i < count; ++i)
                copyValue(*type.element, type.at(const_cast<void*>(from), i), type.at(to, i));
            break;
        }
        default:
            // Copies raw bytes, so a kind that owns memory needs a case of its own above.
            std::memcpy(to, from, type.size);
    }
}

void visitValue(const Type& type, void* value, const std::function<void(AnyRef&)>& visit) {
    switch (type.kind) {
        case Kind::Reference:
            visit(*static_cast<AnyRef*>(value));
            break;
        case Kind::Record:
            visitReferences(type.record(), value, visit);
            break;
        case Kind::List:
        case Kind::Array:
        case Kind::Nested:
            for (size_t i = 0, count = type.count(value); i < count; ++i)
                visitValue(*type.element, type.at(value, i), visit);
            break;
        default:
            break;
    }
}

// Each part of an original with its copy, and the handles that may have to point at copies.
struct Copying {
    std::vector<std::pair<const Entity*, Entity*>> twins;
    // These are addresses inside the copied fields, list elements included, so no copied list may
    // be resized before resolve() has run.
    std::vector<AnyRef*> references;

    void object(const Object& original, Object& copy) {
        twins.emplace_back(&original, &copy);
        copy.setActive(original.activeSelf());
        copy.setLayer(original.layer());
        copy.setTag(original.tag());
        copy.setTransform(original.transform());
        for (Component* component : original.componentsNow()) {
            Component* twin = copy.addComponent(component->type());
            twins.emplace_back(component, twin);
            twin->setEnabled(component->isEnabled());
            copyFields(component->type().fields, component, twin);
            // Visits the copy and not the original, since resolve() writes through these
            // addresses.
            visitReferences(component->type().fields, twin, [&](AnyRef& reference) {
                if (reference) references.push_back(&reference);
            });
        }
        for (Object* child : original.childrenNow()) object(*child, *copy.addChild(child->name()));
    }

    void resolve() {
        if (references.empty()) return;
        // The binary search below needs this order. If B and C were copied to B2 and C2, the
        // handle to C that B2 took over becomes one to C2; a handle to an outside D finds no pair
        // and stays.
        std::ranges::sort(twins);
        for (AnyRef* reference : references) {
            const Entity* target = reference->entity();
            const auto twin = std::ranges::lower_bound(twins, target, {}, [](const auto& pair) { return pair.first; });
            if (twin != twins.end() && twin->first == target) *reference = AnyRef(twin->second);
        }
    }
};

}  // namespace

void copyFields(const Class& type, const void* from, void* to) {
    if (type.base) copyFields(*type.base, from, to);
    for (const Field& field : type.fields) copyValue(*field.type, field.in(from), field.in(to));
}

void visitReferences(const Class& type, void* record, const std::function<void(AnyRef&)>& visit) {
    if (type.base) visitReferences(*type.base, record, visit);
    for (const Field& field : type.fields) visitValue(*field.type, field.in(record), visit);
}

void copyTree(const Object& original, Object& copy) {
    Copying copying;
    copying.object(original, copy);
    copying.resolve();
}

}  // namespace engine
