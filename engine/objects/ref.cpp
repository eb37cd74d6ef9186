#include "engine/objects/ref.h"

#include <algorithm>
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

// As a field of its own, or in a list that its FIELDS name.
bool keeps(const Component& owner, const void* handle) {
    const auto within = [at = static_cast<const char*>(handle)](const void* begin, size_t size) {
        return at >= begin && at < static_cast<const char*>(begin) + size;
    };
    if (within(&owner, owner.type().size)) return true;
    return std::ranges::any_of(owner.type().fields.allFields, [&](const Field* field) {
        const Type& type = *field->type;
        if (type.kind != Kind::List || type.element->kind != Kind::Reference) return false;
        void* list = const_cast<void*>(field->in(&owner));
        const size_t count = type.count(list);
        return count && within(type.at(list, 0), count * type.element->size);
    });
}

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
    // What a hook or handler of one of its own parts works with, such as what a button does.
    const Object* running = objectOf(EngineCall::running());
    if (running && running->isBelow(*tree)) return true;
    return tree->visit(Search::All, [&](Component* owner) { return keeps(*owner, this); });
}

}  // namespace engine
