#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/asset.h"
#include "engine/base/text.h"
#include "engine/objects/world.h"

namespace engine {

class JsonValue;
class Template;
using TemplatePtr = std::shared_ptr<Template>;

// An object tree made from data once, from which live ones are copied.
class Template {
public:
    // What cannot be read is logged with file, line and reason; the rest stands.
    static TemplatePtr read(const Asset& layout);
    static TemplatePtr make(std::string name, const std::function<void(Object&)>& fill);
    ~Template();

    const std::string& name() const { return m_root->name(); }
    const Object& root() const { return *m_root; }

private:
    explicit Template(Ref<Object> root) : m_root(root) {}
    Ref<Object> m_root;
};

// Finds templates by name. The game installs where layouts come from; without that they are read from the
// packaged resources. What no source knows is made from the field list of the class that the name names.
class Templates {
public:
    explicit Templates(World&) {}

    TemplatePtr find(std::string_view name);

    std::function<AssetPtr(std::string_view name)> source;
    // For names without a layout.
    std::function<TemplatePtr(std::string_view name)> otherwise;

private:
    TextMap<std::weak_ptr<Template>> m_found;  // alive as long as their assets
    TextMap<TemplatePtr> m_made;
};

// The copy is called "name(Clone)". None when nothing knows the name, or when it destroyed itself while it was made.
Ref<Object> instantiate(std::string_view name, Ref<Object> parent = {});
Ref<Object> instantiate(const Template& original, Ref<Object> parent = {});

// Fills the references that a layout leaves out: each points to the object below its component that bears the field's
// name, with or without "m_"; a list of them to the children of that object. The nearest fitting one counts. A
// record that begins with a reference is treated as that reference.
void bindByName(Object& root);

// Fills a field from data. References are texts: a path from the tree's root, or ".." parts from the object itself.
// False with a reason when the value does not fit.
bool setField(const Type& type, void* field, const JsonValue& value, std::string& why);

}  // namespace engine
