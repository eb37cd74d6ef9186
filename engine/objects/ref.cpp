#include "engine/objects/ref.h"

#include <utility>

#include "engine/objects/guard.h"
#include "engine/objects/object.h"

namespace engine {

namespace {

// Slots outlive every handle, so that a stale one can always be asked. A free one points at the next.
struct FreeSlot : Slot {
    FreeSlot* next = nullptr;
};
FreeSlot* freeSlots = nullptr;

void makeSlots() {
    constexpr int count = 1024;
    auto* slots = new FreeSlot[count];
    for (int i = 0; i < count; ++i) slots[i].next = std::exchange(freeSlots, &slots[i]);
}

}  // namespace

Entity::Entity() {
    if (!freeSlots) makeSlots();
    FreeSlot* slot = freeSlots;
    freeSlots = slot->next;
    slot->target = this;
    slot->lease = 0;
    m_slot = slot;
}

Entity::~Entity() {
    retire();
    auto* slot = static_cast<FreeSlot*>(m_slot);
    slot->next = std::exchange(freeSlots, slot);
}

void Entity::retire() {
    m_slot->target = nullptr;
    ++m_slot->life;
}

void AnyRef::throwEmpty(std::string_view type) { throw EmptyRef("an empty reference to " + std::string(type)); }

bool AnyRef::heldInside() const {
    const auto objectOf = [](const Entity* entity) {
        const auto* component = dynamic_cast<const Component*>(entity);
        return component ? &component->object() : static_cast<const Object*>(entity);
    };
    const Object* tree = objectOf(m_slot->target);
    if (!tree) return false;
    // A handler of one of its own parts, such as what a button does.
    const Object* running = objectOf(EngineCall::running());
    if (running && running->isBelow(*tree)) return true;
    const char* here = reinterpret_cast<const char*>(this);
    return tree->visit(Search::All, [&](Component* owner) {
        const char* begin = reinterpret_cast<const char*>(owner);
        return here >= begin && here < begin + owner->type().size;
    });
}

}  // namespace engine
