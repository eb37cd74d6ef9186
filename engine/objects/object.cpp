/*
 * Keeps the scene tree: who is whose parent, where each node stands and whether it is active. A
 * change of flag, parent or life ends in refreshActive(), which carries the new state down through
 * components and children and may run hooks, so its outside callers first open an EngineCall to
 * hold back the freeing of destroyed parts. Places are stored relative to the parent and worked
 * out up the chain on demand, while a shared counter stamps changes for moves() to report.
 */
#include "engine/objects/object.h"

#include <algorithm>

#include "engine/objects/world.h"

namespace engine {

namespace {

std::vector<std::string>& layers() {
    static std::vector<std::string> names{"Default"};
    return names;
}

// One counter serves all objects, so a later change has a higher stamp than an earlier one
// wherever it happens, and moves() can compare parent with child.
uint64_t nextMove() {
    static uint64_t moves = 0;
    return ++moves;
}

int nextId() {
    static int id = 0;
    return ++id;
}

}  // namespace

int layerNumber(std::string_view name) {
    const auto found = std::ranges::find(layers(), name);
    if (found != layers().end()) return static_cast<int>(found - layers().begin());
    layers().emplace_back(name);
    return static_cast<int>(layers().size()) - 1;
}

std::string_view layerName(int number) {
    return number >= 0 && number < static_cast<int>(layers().size()) ? layers()[number] : std::string_view();
}

Object::Object(World& world, std::string name) : m_world(world), m_name(std::move(name)), m_id(nextId()) {}

Object::~Object() = default;

std::string Object::path() const { return m_parent ? m_parent->path() + "/" + m_name : m_name; }

void Object::setActive(bool active) {
    if (m_activeSelf == active) return;
    m_activeSelf = active;
    EngineCall call;
    refreshActive();
}

// Hooks may change the tree and the flags while this walks: everything is read again at each step.
void Object::refreshActive() {
    const auto isToBeActive = [this] { return m_activeSelf && !m_dead && (!m_parent || m_parent->m_active); };
    // Runs while the object still counts as active. The callback may change the flags, which is
    // why the next line tests again.
    if (m_active && !isToBeActive() && m_world.beforeHidden) m_world.beforeHidden(*this);
    if (m_active == isToBeActive()) return;
    // Flipped before the walk, because children judge themselves by this flag.
    m_active = !m_active;
    for (size_t i = 0; i < m_components.size(); ++i) m_components[i]->refreshActive();
    for (size_t i = 0; i < m_children.size();) {
        Object* const child = m_children[i];
        child->refreshActive();
        // Where children have left, others have moved up; to ask one twice does nothing.
        i = i < m_children.size() && m_children[i] == child ? i + 1 : 0;
    }
    // A hook may have switched the object on again, and then its routines go on.
    if (m_active) return;
    for (size_t i = 0; i < m_components.size(); ++i) m_components[i]->stopRoutines();
}

void Object::setLayerBelow(int layer) {
    m_layer = layer;
    for (Object* child : m_children) child->setLayerBelow(layer);
}

void Object::setTransform(const Transform& transform) {
    if (m_transform == transform) return;
    m_transform = transform;
    m_moves = nextMove();
}

void Object::setPosition(Vec3 position) { setTransform({position, m_transform.angles, m_transform.scale}); }
void Object::setAngles(Vec3 degrees) { setTransform({m_transform.position, degrees, m_transform.scale}); }
void Object::setScale(Vec3 scale) { setTransform({m_transform.position, m_transform.angles, scale}); }

uint64_t Object::moves() const { return m_parent ? std::max(m_moves, m_parent->moves()) : m_moves; }

Affine Object::toWorld() const {
    const Affine own = Affine::of(m_transform);
    return m_parent ? m_parent->toWorld() * own : own;
}

Vec3 Object::worldPosition() const { return toWorld().origin; }

void Object::setWorldPosition(Vec3 position) { setPosition(m_parent ? m_parent->pointFromWorld(position) : position); }

void Object::setParent(Ref<Object> parent, Keep keep) {
    Object* to = parent.get();
    // Refuses a parent from this object's own subtree, itself included: that would close a loop
    // which path() and toWorld() never leave.
    if (to == m_parent || (to && to->isBelow(*this))) return;
    EngineCall call;
    const Vec3 place = keep == Keep::World ? worldPosition() : Vec3{};
    Vec3 stretch{1, 1, 1};
    if (keep == Keep::World) {
        const auto sizes = [](const Object* object) {
            const Affine place = object ? object->toWorld() : Affine{};
            return Vec3{place.x.length(), place.y.length(), place.z.length()};
        };
        const Vec3 from = sizes(m_parent), target = sizes(to);
        const auto share = [](float a, float b) { return b == 0 ? 1 : a / b; };
        // With an old parent of size 2 and a new one of 4 the share is 0.5, so an own scale of 3
        // becomes 1.5 and the world size stays 6. Angles are not adjusted and stay relative to the
        // parent.
        stretch = {share(from.x, target.x), share(from.y, target.y), share(from.z, target.z)};
    }
    detach();
    m_parent = to;
    (to ? to->m_children : m_world.m_roots).push_back(this);
    // Needed even when the transform stays the same: leaving a parent stamped 9 for one stamped 4
    // could otherwise make moves() fall.
    m_moves = nextMove();
    if (keep == Keep::World) {
        setScale({m_transform.scale.x * stretch.x, m_transform.scale.y * stretch.y, m_transform.scale.z * stretch.z});
        setWorldPosition(place);
    }
    refreshActive();
}

void Object::detach() { std::erase(m_parent ? m_parent->m_children : m_world.m_roots, this); }

bool Object::isBelow(const Object& ancestor) const {
    for (const Object* object = this; object; object = object->m_parent)
        if (object == &ancestor) return true;
    return false;
}

std::vector<Ref<Object>> Object::children() const { return {m_children.begin(), m_children.end()}; }

Ref<Object> Object::addChild(std::string name) { return m_world.make(std::move(name), this); }

Ref<Object> Object::find(std::string_view path) const {
    const size_t slash = path.find('/');
    for (Object* child : m_children) {
        if (child->m_name != path.substr(0, slash)) continue;
        if (slash == path.npos) return child;
        // Siblings may share a name: for "a/b", when the first "a" has no "b", the next "a" is
        // tried.
        if (Ref<Object> found = child->find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

Component* Object::addComponent(const ComponentType& type) {
    Component* component = type.make();
    component->m_object = this;
    component->m_type = &type;
    m_components.push_back(component);
    m_world.m_components.push_back(component);
    // While the world is filling, created() is not run here and m_created stays false.
    if (m_world.m_filling) return component;
    EngineCall call;
    component->m_created = true;
    guarded(component, [&] { component->created(); });
    component->refreshActive();
    return component;
}

void Object::destroy() {
    if (std::exchange(m_doomed, true)) return;
    m_world.m_doomed.push_back(this);
}

void Object::destroyNow() {
    if (m_dead) return;
    EngineCall call;
    // m_dead makes refreshActive() switch the tree off whatever the other flags say, and makes a
    // repeated call from a hook return at once.
    m_doomed = m_dead = true;
    refreshActive();
    if (!slot()->target) return;  // a hook has destroyed an object above it, and this one with that
    detach();
    m_world.tearDown(*this);
}

void Object::keepOverScenes() {
    setParent(nullptr, Keep::World);
    m_kept = true;
}

void Object::renewLease() {
    // A handle taken at lease 2 stops matching when this makes it 3, and then depends on
    // heldInside(). Children keep their leases.
    ++slot()->lease;
    for (const Component* component : m_components) ++component->slot()->lease;
}

bool Object::send(std::string_view method, const Argument& argument) {
    bool known = false;
    // Walks a copy made of handles, since a called method may add or destroy components; a
    // destroyed one reads as none and is skipped.
    for (const Ref<Component> component : std::vector<Ref<Component>>(m_components.begin(), m_components.end()))
        if (component) known |= component->call(method, argument);
    return known;
}

}  // namespace engine
