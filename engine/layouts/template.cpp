/*
 * Turns layout data into object trees that stand in a world apart, and copies live objects from
 * them. Template::read parses a layout and then takes three steps on a new root: Reader::read
 * builds objects and components and queues the references, Reader::resolve looks up their paths,
 * and bindByName searches for those still empty. The order matters, since a path may name an
 * object that comes later in the data, and a reference that is already set is left alone.
 * Templates::find tries a template that is still alive, then the source, then the fallback for
 * names without a layout.
 */
#include "engine/layouts/template.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/objects/copy.h"
#include "engine/widgets/calls.h"

namespace engine {

namespace {

// Where the originals stand. It outlives every template, also those that statics hold.
World& aside() {
    // ~Template destroys its root in this world, so a template held by a static would reach into a
    // dead world at exit if this one were destroyed too.
    static World& world = *new World(World::Aside{});
    return world;
}

// Lets a reference hold the object, or the component there that fits.
bool pointTo(const Object& target, const Type& type, void* field) {
    // The field is handled as an AnyRef whatever its declared target, so the checks below are what
    // keeps an object without the wanted component out of it.
    auto& reference = *static_cast<AnyRef*>(field);
    if (type.target == "Object") return reference = AnyRef(&target), true;
    for (const Component* component : target.componentsNow())
        if (component->type().fields.is(type.target)) return reference = AnyRef(component), true;
    return false;
}

// Fills the list with one reference for each child that fits, in the order of the children. It is
// made long enough for all of them first and cut afterwards. A child that does not fit leaves the
// count as it is, so the next one takes its slot: of three children whose second lacks the
// component, the first and third land in slots 0 and 1. With no match the list ends up empty and
// the caller searches on.
bool pointToAll(const Object& target, const Type& list, void* field) {
    const std::span<Object* const> children = target.childrenNow();
    list.resize(field, children.size());
    size_t count = 0;
    for (const Object* child : children) count += pointTo(*child, *list.element, list.at(field, count));
    list.resize(field, count);
    return count > 0;
}

// Reads one layout into a new tree. References wait until the tree stands.
class Reader {
public:
    Reader(const Asset& layout, Object& root) : m_layout(layout), m_root(root) {}

    void read(Object& object, const JsonValue& data) {
        if (!data.isObject()) return complain(data, "an object was expected");
        // Whatever else is said holds over the template, wherever it stands.
        if (const JsonValue& name = data["template"]; !name.isNull()) useTemplate(object, name);
        for (const auto& [key, value] : data.members())
            if (key != "template") readMember(object, key, value);
    }

    // Call it once read() has returned for the root. A path that fails is logged and its field
    // stays as it was; the others are still resolved.
    void resolve() {
        for (const Pending& pending : m_pending) {
            std::string why;
            if (!setReference(pending, why)) complain(*pending.value, why);
        }
    }

private:
    // A reference to be set later. These are bare pointers into the new tree and into the parsed
    // data, so both have to stay in place until resolve() is done.
    struct Pending {
        Object* from;
        const Type* type;
        void* field;
        const JsonValue* value;
    };

    // The fixed keys belong to the object itself; any other key is taken as the name of a
    // component.
    void readMember(Object& object, const std::string& key, const JsonValue& value) {
        std::string why;
        const auto fill = [&](auto& place) {
            if (!setField(typeOf<std::remove_reference_t<decltype(place)>>, &place, value, why)) complain(value, why);
        };
        Transform transform = object.transform();
        if (key == "name") {
            // The root keeps the name that Template::make gave it, because Template::name() reads
            // it from there.
            if (&object != &m_root) object.setName(value.toText());
        } else if (key == "active") {
            object.setActive(value.toBool(true));
        } else if (key == "layer") {
            object.setLayer(layerNumber(value.toText()));
        } else if (key == "tag") {
            object.setTag(value.toText());
        } else if (key == "at") {
            fill(transform.position);
        } else if (key == "angles") {
            fill(transform.angles);
        } else if (key == "scale") {
            // One number scales evenly: 2 becomes (2, 2, 2).
            if (value.isNumber())
                transform.scale = Vec3{1, 1, 1} * static_cast<float>(value.toNumber());
            else
                fill(transform.scale);
        } else if (key == "children") {
            // Each entry makes a new object, even where a template has already brought a child of
            // the same name.
            for (const JsonValue& child : value.items()) {
                Ref<Object> made = object.addChild("Object");
                read(*made, child);
            }
        } else if (value.isArray()) {
            for (const JsonValue& each : value.items()) readComponent(object, key, each);
        } else {
            readComponent(object, key, value);
        }
        object.setTransform(transform);
    }

    void useTemplate(Object& object, const JsonValue& name) {
        const TemplatePtr part = world().part<Templates>().find(name.toText());
        if (!part) return complain(name, format("there is no template \"{0}\"", name.toText()));
        // The object keeps its own name across the copy; a "name" in the data is applied later,
        // with the other members.
        const std::string own = object.name();
        copyTree(part->root(), object);
        object.setName(own);
    }

    void readComponent(Object& object, const std::string& name, const JsonValue& data) {
        const ComponentType* type = findComponentType(name);
        if (!type) return complain(data, format("there is no component \"{0}\"", name));
        Component* component = nullptr;
        // The types are compared for identity, so a component of a derived class does not count.
        // If several match, the last one is used.
        for (Component* there : object.componentsNow())
            if (&there->type() == type) component = there;  // from the template that the object uses
        if (!component) component = object.addComponent(*type);
        for (const auto& [key, value] : data.members()) {
            // A class that has a field called exactly "enabled" gets the value there instead.
            if (key == "enabled" && !type->fields.field(key)) {
                component->setEnabled(value.toBool(true));
                continue;
            }
            const Field* field = type->fields.field(key);
            // The exact name goes first, so "title" reaches a field "title" before "m_title".
            if (!field) field = type->fields.field("m_" + key);
            if (!field)
                complain(value, format("{0} has no field \"{1}\"", name, key));
            else
                readField(object, *field->type, field->in(component), value);
        }
    }

    // Walks through lists and records itself instead of leaving them to setField, because a
    // reference inside them has to be queued together with the object that its path starts from.
    // Values of other kinds go to setField, and so does a record written as a list or a text; a
    // reference reached that way is refused.
    void readField(Object& object, const Type& type, void* field, const JsonValue& value) {
        if (type.kind == Kind::Reference) {
            m_pending.push_back({&object, &type, field, &value});
        } else if (type.kind == Kind::List) {
            // One value stands for a list of one.
            const size_t count = value.isArray() ? value.items().size() : 1;
            // The size has to be set before the elements are read: their addresses may be queued,
            // and a later resize could move them.
            type.resize(field, count);
            for (size_t i = 0; i < count; ++i)
                readField(object, *type.element, type.at(field, i), value.isArray() ? value[i] : value);
        } else if (type.kind == Kind::Record && value.isObject()) {
            for (const auto& [key, part] : value.members()) {
                const Field* member = type.record().field(key);
                if (!member)
                    complain(part, format("{0} has no field \"{1}\"", type.record().name, key));
                else
                    readField(object, *member->type, member->in(field), part);
            }
        } else {
            std::string why;
            if (!setField(type, field, value, why)) complain(value, why);
        }
        // The record has been read by now, so this sees the method from the data.
        if (type.kind == Kind::Record && type.record().is(classOf<Call>()))
            checkMethod(static_cast<const Call*>(field)->method, value);
    }

    // Whose it is shows at the click: the layout may become a part of another, which has it.
    void checkMethod(const std::string& method, const JsonValue& place) {
        // One component type with such a handler is enough, so this catches a misspelt name but
        // not a call aimed at the wrong object.
        const auto hasIt = [&](const ComponentType* type) { return type->fields.handler(method) != nullptr; };
        if (std::ranges::none_of(allComponentTypes(), hasIt))
            complain(place, format("no method is called \"{0}\"", method));
    }

    // A path that begins with a dot starts at the object that holds the reference, any other at
    // the root; an empty one means the root itself. For "../List/Grid" the loop climbs to the
    // parent and leaves "List/Grid" to be found below it.
    bool setReference(const Pending& pending, std::string& why) {
        const std::string& path = pending.value->toText();
        Object* target = pending.from;
        std::string_view rest = path;
        if (path.empty() || path[0] != '.') target = &m_root;
        while (rest.starts_with("../") || rest == "..") {
            // Climbing past the top gives null. The loop still uses up the remaining steps, and
            // the missing target is reported below.
            target = target ? target->parent().get() : nullptr;
            // A closing ".." has two characters, not three, and remove_prefix must not take more
            // than there is.
            rest.remove_prefix(std::min<size_t>(3, rest.size()));
        }
        if (rest.starts_with("./")) rest.remove_prefix(2);
        if (target && !rest.empty() && rest != ".") target = target->find(rest).get();
        if (!target) {
            why = format("there is no object \"{0}\"", path);
            return false;
        }
        if (pointTo(*target, *pending.type, pending.field)) return true;
        why = format("\"{0}\" has no {1}", path, pending.type->target);
        return false;
    }

    void complain(const JsonValue& place, std::string_view why) {
        logError(format("{0}:{1}: {2}", m_layout.file, place.line, why));
    }

    const Asset& m_layout;
    Object& m_root;
    std::vector<Pending> m_pending;
};

// Takes an object by field names, a list by the order of allFields, or a single value for the
// first field of kind Text. Fields that are not mentioned keep their values, so a list of two sets
// the first two. It stops at the first failure, and what was set before that stays set.
bool setRecord(const Class& record, void* field, const JsonValue& value, std::string& why) {
    const std::span<const Field* const> members = record.allFields;
    if (value.isObject()) {
        for (const auto& [key, part] : value.members()) {
            const Field* member = record.field(key);
            if (!member) return why = format("{0} has no field \"{1}\"", record.name, key), false;
            if (!setField(*member->type, member->in(field), part, why)) return false;
        }
        return true;
    }
    if (value.isArray()) {
        for (size_t i = 0; i < value.items().size(); ++i) {
            if (i >= members.size()) return why = format("{0} has {1} members", record.name, members.size()), false;
            if (!setField(*members[i]->type, members[i]->in(field), value[i], why)) return false;
        }
        return true;
    }
    // Has to come before the short form, which would look for a text field instead of reading the
    // colour.
    if (value.isText() && record.is(classOf<Colour>())) {
        const std::optional<Colour> colour = colourFromHex(value.toText());
        if (!colour) return why = format("\"{0}\" is no colour", value.toText()), false;
        *static_cast<Colour*>(field) = *colour;
        return true;
    }
    // A short form: a record that begins with a text can be given as that text.
    for (const Field* member : members)
        if (member->type->kind == Kind::Text) return setField(*member->type, member->in(field), value, why);
    return why = format("{0} was expected", record.name), false;
}

}  // namespace

// Does a breadth-first search below the object for each open reference of its components, then the
// same for every child. Near grows while it is walked, hence the index: the children of an object
// that does not match go to the end, so nearer levels are tried first.
void bindByName(Object& root) {
    for (Component* component : root.componentsNow()) {
        for (const Field* field : component->type().fields.allFields) {
            void* place = field->in(component);
            const Type* type = field->type;
            // Goes one level deep: if the first field is a record again, it is not opened and the
            // field is skipped.
            if (type->kind == Kind::Record && !type->record().allFields.empty()) {
                const Field* first = type->record().allFields.front();
                place = first->in(place);
                type = first->type;
            }
            const bool isList = type->kind == Kind::List && type->element->kind == Kind::Reference;
            // Only an empty list or a null reference is searched for. A path that could not be
            // resolved therefore gets a second chance by name.
            const bool isOpen =
                isList ? type->count(place) == 0 : type->kind == Kind::Reference && !*static_cast<AnyRef*>(place);
            if (!isOpen) continue;
            const std::string_view brief = field->name.substr(field->name.starts_with("m_") ? 2 : 0);
            std::vector<const Object*> near(root.childrenNow().begin(), root.childrenNow().end());
            for (size_t i = 0; i < near.size(); ++i) {
                const bool isNamed = near[i]->name() == field->name || near[i]->name() == brief;
                // The right name is not enough: if the object lacks the component, the search goes
                // on, also among its children.
                if (isNamed && (isList ? pointToAll : pointTo)(*near[i], *type, place)) break;
                near.insert(near.end(), near[i]->childrenNow().begin(), near[i]->childrenNow().end());
            }
        }
    }
    for (Object* child : root.childrenNow()) bindByName(*child);
}

// Calls itself for the parts of lists, arrays and records. When a part fails, those before it keep
// their new values, so false does not mean that the field is untouched.
bool setField(const Type& type, void* field, const JsonValue& value, std::string& why) {
    const auto expect = [&](bool fits, std::string_view what) {
        if (!fits) why = format("{0} was expected", what);
        return fits;
    };
    switch (type.kind) {
        case Kind::Bool:
            if (!expect(value.isBool(), "true or false")) return false;
            *static_cast<bool*>(field) = value.toBool();
            return true;
        case Kind::Int32:
            if (!expect(value.isNumber(), "a number")) return false;
            *static_cast<int32_t*>(field) = static_cast<int32_t>(value.toWhole());
            return true;
        case Kind::Int64:
            if (!expect(value.isNumber(), "a number")) return false;
            *static_cast<int64_t*>(field) = value.toWhole();
            return true;
        case Kind::Float:
            if (!expect(value.isNumber(), "a number")) return false;
            *static_cast<float*>(field) = static_cast<float>(value.toNumber());
            return true;
        case Kind::Double:
            if (!expect(value.isNumber(), "a number")) return false;
            *static_cast<double*>(field) = value.toNumber();
            return true;
        case Kind::Text:
            if (!expect(value.isText(), "a text")) return false;
            *static_cast<std::string*>(field) = value.toText();
            return true;
        case Kind::Enum: {
            // Enum fields are written through an int pointer, so a described enum has to be stored
            // as an int.
            if (value.isNumber()) return *static_cast<int*>(field) = static_cast<int>(value.toWhole()), true;
            const EnumList& names = type.enumeration();
            if (names.parse(value.toText(), *static_cast<int*>(field))) return true;
            return why = format("\"{0}\" is no {1}", value.toText(), names.name), false;
        }
        case Kind::Record:
            return setRecord(type.record(), field, value, why);
        case Kind::List:
            if (!expect(value.isArray(), "a list")) return false;
            type.resize(field, value.items().size());
            for (size_t i = 0; i < value.items().size(); ++i)
                if (!setField(*type.element, type.at(field, i), value[i], why)) return false;
            return true;
        case Kind::Array:
            // The size is fixed: a shorter list leaves the remaining elements as they were, a
            // longer one is refused before anything is written.
            if (!expect(value.isArray() && value.items().size() <= type.count(field), "a shorter list")) return false;
            for (size_t i = 0; i < value.items().size(); ++i)
                if (!setField(*type.element, type.at(field, i), value[i], why)) return false;
            return true;
        case Kind::Nested:
            // Handled like a list of exactly one element, which has to be there before it can be
            // filled.
            type.resize(field, 1);
            return setField(*type.element, type.at(field, 0), value, why);
        case Kind::Json:
            *static_cast<JsonValue*>(field) = value;
            return true;
        case Kind::Reference:
            // A path needs an object to start from, which is not known here; Reader queues
            // references before they get this far.
            return why = "a reference was not expected here", false;
    }
    return false;
}

TemplatePtr Template::read(const Asset& layout) {
    std::string why;
    const std::optional<JsonValue> data = fromJson<JsonValue>(layout.bytes, Keys::Exact, &why);
    if (!data) {
        logError(format("{0}: {1}", layout.file, why));
        return nullptr;
    }
    return make(layout.name, [&](Object& root) {
        Reader reader(layout, root);
        reader.read(root, *data);
        reader.resolve();
        bindByName(root);
    });
}

// The constructor is private, so make_shared could not be used here.
TemplatePtr Template::make(std::string name, const std::function<void(Object&)>& fill) {
    const Ref<Object> root = aside().make(std::move(name));
    fill(*root);
    return TemplatePtr(new Template(root));
}

// The template owns its tree, which goes with the last TemplatePtr.
Template::~Template() { m_root->destroyNow(); }

TemplatePtr Templates::find(std::string_view name) {
    // These are weak pointers: an expired one falls through and the source is asked again.
    if (const auto known = m_found.find(name); known != m_found.end())
        if (TemplatePtr found = known->second.lock()) return found;
    if (const AssetPtr layout = source ? source(name) : nullptr) {
        // A layout that exists but cannot be parsed gives null here; the fallback is not tried for
        // it.
        const auto found = layout->decoded<Template>([](const Asset& asset) { return Template::read(asset); });
        m_found[std::string(name)] = found;
        return found;
    }
    std::string key = lowerCase(name);
    // Null is remembered as well, so otherwise has to be set before such a name is first looked
    // up. The source is asked before this, so a layout that turns up later still wins.
    if (const auto known = m_made.find(key); known != m_made.end()) return known->second;
    return m_made[std::move(key)] = otherwise ? otherwise(name) : nullptr;
}

Ref<Object> instantiate(const Template& original, Ref<Object> parent) { return world().copy(original.root(), parent); }

Ref<Object> instantiate(std::string_view name, Ref<Object> parent) {
    const TemplatePtr original = world().part<Templates>().find(name);
    return original ? instantiate(*original, parent) : nullptr;
}

}  // namespace engine
