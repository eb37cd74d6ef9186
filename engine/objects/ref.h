#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

#include "engine/base/fields.h"

namespace engine {

class Entity;
class Object;

// Where a handle finds its target. `life` changes when the target is destroyed, `lease` when it is issued from a
// pool or returned to it; 0 is one that has never been in a pool's hands.
struct Slot {
    Entity* target = nullptr;
    uint32_t life = 1;
    uint32_t lease = 0;
};

// What a handle can point at: an object or a component.
class Entity {
public:
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;
    Slot* slot() const { return m_slot; }

protected:
    Entity();
    virtual ~Entity();
    // From here on every handle to it reads as none.
    void retire();

private:
    Slot* m_slot;
};

struct EmptyRef : std::logic_error {
    using std::logic_error::logic_error;
};

class AnyRef {
public:
    AnyRef() = default;
    explicit AnyRef(const Entity* target) {
        if (!target) return;
        m_slot = target->slot();
        m_life = m_slot->life;
        m_lease = m_slot->lease;
    }

    Entity* entity() const {
        if (!m_slot || m_slot->life != m_life) return nullptr;
        if (m_lease == 0 || m_lease == m_slot->lease || heldInside()) return m_slot->target;
        return nullptr;
    }
    explicit operator bool() const { return entity() != nullptr; }
    // It had a target, and reads as none for good: also inside a tree that has been through a pool.
    bool isDestroyed() const { return m_slot && m_slot->life != m_life; }

protected:
    [[noreturn]] static void throwEmpty(std::string_view type);

private:
    // What a component keeps of its own tree holds when the tree goes through a pool, whoever asks.
    bool heldInside() const;

    Slot* m_slot = nullptr;
    uint32_t m_life = 0;
    uint32_t m_lease = 0;
};

// A handle that reads as none once its target is destroyed. It also reads as none once the target is returned to a
// pool, unless a component of the same tree holds it: as a field, in a list that its FIELDS name, or in a handler.
// Using an empty one throws.
template <class T>
class Ref : public AnyRef {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : AnyRef(target) {}
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other) : AnyRef(other) {}

    T* get() const { return static_cast<T*>(entity()); }
    T* operator->() const {
        if (T* target = get()) return target;
        throwEmpty(typeName<T>());
    }
    T& operator*() const { return *operator->(); }
    friend bool operator==(const Ref& a, const Ref& b) { return a.entity() == b.entity(); }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
};

template <class T>
struct TypeOf<Ref<T>> {
    static constexpr Type type() { return {.kind = Kind::Reference, .size = sizeof(Ref<T>), .target = typeName<T>()}; }
};

}  // namespace engine
