#include "engine/objects/copy.h"

#include <cstring>
#include <unordered_map>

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
        case Kind::Record:
            copyFields(type.record(), from, to);
            break;
        case Kind::List:
        case Kind::Array:
        case Kind::Nested: {
            const size_t count = type.count(from);
            if (type.resize) type.resize(to, count);
            for (size_t i = 0; i < count; ++i)
                copyValue(*type.element, type.at(const_cast<void*>(from), i), type.at(to, i));
            break;
        }
        default:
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

using Twins = std::unordered_map<const Entity*, Entity*>;  // each part of the original and its copy

void copyObject(const Object& original, Object& copy, Twins& twins) {
    twins[&original] = &copy;
    copy.setActive(original.activeSelf());
    copy.setLayer(original.layer());
    copy.setTag(original.tag());
    copy.setTransform(original.transform());
    for (Component* component : original.componentsNow()) {
        Component* twin = copy.addComponent(component->type());
        twins[component] = twin;
        twin->setEnabled(component->isEnabled());
        copyFields(component->type().fields, component, twin);
    }
    for (Object* child : original.childrenNow()) copyObject(*child, *world().make(child->name(), &copy), twins);
}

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
    Twins twins;
    copyObject(original, copy, twins);
    for (const auto& [from, to] : twins) {
        auto* component = dynamic_cast<Component*>(to);
        if (!component) continue;
        visitReferences(component->type().fields, component, [&](AnyRef& reference) {
            if (const auto twin = twins.find(reference.entity()); twin != twins.end()) reference = AnyRef(twin->second);
        });
    }
}

}  // namespace engine
