#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/objects/component.h"
#include "engine/objects/transform.h"

namespace engine {

class World;

// Layers are known by name in data and by number in code; an unknown name gets the next number.
int layerNumber(std::string_view name);
std::string_view layerName(int number);

enum class Keep { Local, World };       // what stays when an object gets another parent
enum class Search { All, ActiveOnly };  // whether look-ups below an object see inactive ones

// A node of the scene: a name, a place, children in order and components.
class Object final : public Entity {
public:
    const std::string& name() const { return m_name; }
    void setName(std::string name) { m_name = std::move(name); }
    // "UI Root/PopupParent/Popup_Message": for messages and look-ups.
    std::string path() const;
    int id() const { return m_id; }
    const std::string& tag() const { return m_tag; }
    void setTag(std::string tag) { m_tag = std::move(tag); }

    bool activeSelf() const { return m_activeSelf; }
    bool activeInScene() const { return m_active; }
    void setActive(bool active);

    int layer() const { return m_layer; }
    void setLayer(int layer) { m_layer = layer; }
    void setLayerBelow(int layer);  // on the whole tree

    // Place, size and angles, relative to the parent unless the name says otherwise.
    const Transform& transform() const { return m_transform; }
    void setTransform(const Transform& transform);
    Vec3 position() const { return m_transform.position; }
    void setPosition(Vec3 position);
    Vec3 angles() const { return m_transform.angles; }
    void setAngles(Vec3 degrees);
    Vec3 scale() const { return m_transform.scale; }
    void setScale(Vec3 scale);
    Vec3 worldPosition() const;
    void setWorldPosition(Vec3 position);
    Affine toWorld() const;
    Vec3 pointToWorld(Vec3 local) const { return toWorld().apply(local); }
    Vec3 pointFromWorld(Vec3 world) const { return toWorld().inverse().apply(world); }
    // Grows with every change of a place, size or angle at this object or above it.
    uint64_t moves() const;

    Ref<Object> parent() const { return m_parent; }
    void setParent(Ref<Object> parent, Keep keep);
    bool isBelow(const Object& ancestor) const;  // or the same
    size_t childCount() const { return m_children.size(); }
    Ref<Object> child(size_t index) const { return index < m_children.size() ? m_children[index] : nullptr; }
    // A copy of the list, so that callbacks may change it.
    std::vector<Ref<Object>> children() const;
    std::span<Object* const> childrenNow() const { return m_children; }  // for walks that call nobody

    Ref<Object> addChild(std::string name);

    // A direct child by its exact name, or a path "a/b". Inactive ones count.
    Ref<Object> find(std::string_view path) const;

    // Components by type: on this object, below it (itself first, parents before children), nearest above it.
    template <class T>
    Ref<T> get() const;
    template <class T>
    Ref<T> getBelow(Search search = Search::All) const;
    template <class T>
    std::vector<Ref<T>> allBelow(Search search = Search::All) const;
    template <class T>
    Ref<T> getAbove() const;
    std::span<Component* const> componentsNow() const { return m_components; }

    template <class T>
    Ref<T> add() {
        return static_cast<T*>(addComponent(componentType<T>()));
    }
    template <class T>
    Ref<T> getOrAdd() {
        if (Ref<T> found = get<T>()) return found;
        return add<T>();
    }
    Component* addComponent(const ComponentType& type);

    // Acts at the end of the frame; until then the object is alive and its callbacks finish.
    void destroy();
    // Every handle to it reads as none on the next line, also from inside its own callback.
    void destroyNow();
    bool doomed() const { return m_doomed; }

    // Outlives its scene with its routines. Moves to the top of the scene when it has a parent.
    void keepOverScenes();
    bool kept() const { return m_kept; }

    // Empties the handles to it and its components that are held outside its tree: for objects that are issued from a
    // pool and return to it. What its own parts hold and do stays as it is.
    void renewLease();

    // Calls a method by name on the components here that have it. False when none has.
    bool send(std::string_view method, const Argument& argument = {});

private:
    friend class AnyRef;
    friend class Component;
    friend class World;

    Object(World& world, std::string name);
    ~Object() override;

    template <class Visit>
    bool visit(Search search, const Visit& visit) const;
    void refreshActive();
    void detach();

    World& m_world;
    std::string m_name;
    std::string m_tag;
    Object* m_parent = nullptr;
    std::vector<Object*> m_children;
    std::vector<Component*> m_components;
    Transform m_transform;
    uint64_t m_moves = 0;
    int m_id;
    int m_layer = 0;
    bool m_activeSelf = true;
    bool m_active = false;
    bool m_kept = false;
    bool m_doomed = false;
    bool m_dead = false;
};

template <class Visit>
bool Object::visit(Search search, const Visit& visitor) const {
    if (search == Search::ActiveOnly && !m_active) return false;
    for (Component* component : m_components)
        if (visitor(component)) return true;
    for (Object* child : m_children)
        if (child->visit(search, visitor)) return true;
    return false;
}

template <class T>
Ref<T> Object::get() const {
    for (Component* component : m_components)
        if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
}

template <class T>
Ref<T> Object::getBelow(Search search) const {
    T* found = nullptr;
    visit(search, [&](Component* component) { return (found = dynamic_cast<T*>(component)) != nullptr; });
    return found;
}

template <class T>
std::vector<Ref<T>> Object::allBelow(Search search) const {
    std::vector<Ref<T>> all;
    visit(search, [&](Component* component) {
        if (T* found = dynamic_cast<T*>(component)) all.push_back(found);
        return false;
    });
    return all;
}

template <class T>
Ref<T> Object::getAbove() const {
    for (const Object* object = this; object; object = object->m_parent)
        if (Ref<T> found = object->get<T>()) return found;
    return nullptr;
}

}  // namespace engine
