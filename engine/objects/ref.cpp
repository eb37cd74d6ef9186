#include "engine/objects/ref.h"

#include <deque>
#include <vector>

#include "engine/objects/object.h"

namespace engine {

namespace {

// Slots outlive every handle, so that a stale one can always be asked.
struct Slots {
    std::deque<Slot> all;
    std::vector<Slot*> free;
};

Slots& slots() {
    static Slots& slots = *new Slots;
    return slots;
}

}  // namespace

Entity::Entity() {
    Slots& pool = slots();
    if (pool.free.empty()) {
        m_slot = &pool.all.emplace_back();
    } else {
        m_slot = pool.free.back();
        pool.free.pop_back();
    }
    m_slot->target = this;
    m_slot->lease = 0;
}

Entity::~Entity() {
    retire();
    slots().free.push_back(m_slot);
}

void Entity::retire() {
    m_slot->target = nullptr;
    ++m_slot->life;
}

void AnyRef::throwEmpty(std::string_view type) { throw EmptyRef("an empty reference to " + std::string(type)); }

bool AnyRef::heldInside() const {
    const auto* component = dynamic_cast<Component*>(m_slot->target);
    const Object* tree = component ? &component->object() : static_cast<Object*>(m_slot->target);
    while (tree && !tree->m_leased) tree = tree->m_parent;
    const char* here = reinterpret_cast<const char*>(this);
    return tree && tree->visit(Search::All, [&](Component* owner) {
        const char* begin = reinterpret_cast<const char*>(owner);
        return here >= begin && here < begin + owner->type().size;
    });
}

}  // namespace engine
