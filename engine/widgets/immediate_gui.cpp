/*
 * Serves each call with the next copy from the pool of its kind and makes a new one when the pool
 * runs out. The calls have to come before lateUpdate, which hides the copies not asked for, starts
 * the count anew and forgets the click. A copy is known only by its turn, so leaving out one call
 * shifts the later ones of its kind to other copies.
 */
#include "engine/widgets/immediate_gui.h"

#include "engine/base/text.h"
#include "engine/objects/world.h"
#include "engine/widgets/view.h"

namespace engine {

COMPONENT(ImmediateGui)

ImmediateGui::Slot& ImmediateGui::take(Pool& pool, const Object& model, Rect area) {
    if (pool.used == pool.slots.size()) {
        const Ref<Object> made = world().copy(model, &object());
        made->setName(model.name() + std::to_string(pool.used));
        onClick(made->get<Button>(), this, [this, made] { m_clicked = made; });
        pool.slots.push_back({made, {}});
    }
    Slot& slot = pool.slots[pool.used++];
    const Ref<UIRoot> root = object().getAbove<UIRoot>();
    const float unit = root->unitsPerPixel();
    // From pixels with y down to units from the middle with y up: with 0.5 units per pixel and a
    // root of 1280 x 720, (100, 40) becomes (-590, 340).
    slot.object->setPosition({area.x * unit - root->activeWidth() / 2, root->activeHeight() / 2 - area.y * unit, 0});
    for (const Ref<Widget>& widget : slot.object->allBelow<Widget>())
        widget->setSize(area.width * unit, area.height * unit);
    show(slot.object);
    return slot;
}

Ref<Label> ImmediateGui::label(Rect area, std::string_view text) {
    const Ref<Label> label = take(m_labels, *m_labelModel, area).object->get<Label>();
    setText(label, text);
    return label;
}

bool ImmediateGui::button(Rect area, std::string_view text) {
    const Ref<Object> button = take(m_buttons, *m_buttonModel, area).object;
    setText(button->getBelow<Label>(), text);
    return button == m_clicked;
}

void ImmediateGui::edit(Slot& slot, std::string& text, int limit) {
    const Ref<Input> input = slot.object->get<Input>();
    input->setLimit(limit);
    // If something was typed, it wins over the caller's text. Either way the caller gets back what
    // the input holds, perhaps shortened by the limit.
    if (input->value() == slot.text) input->setValue(text);  // nothing was typed meanwhile
    slot.text = text = input->value();
}

void ImmediateGui::textField(Rect area, std::string& text, int limit) {
    edit(take(m_fields, *m_fieldModel, area), text, limit);
}

void ImmediateGui::passwordField(Rect area, std::string& text, int limit) {
    Slot& slot = take(m_secrets, *m_secretModel, area);
    edit(slot, text, limit);
    // Comes after edit, which may change the text. There is one star for each character, not for
    // each byte.
    setText(slot.object->find("Mask")->get<Label>(), std::string(characterCount(text), '*'));
}

void ImmediateGui::lateUpdate() {
    // With 5 copies of which 3 were used, those at 3 and 4 are hidden.
    for (Pool* pool : {&m_labels, &m_buttons, &m_fields, &m_secrets})
        for (size_t i = std::exchange(pool->used, 0); i < pool->slots.size(); ++i) hide(pool->slots[i].object);
    m_clicked = nullptr;
}

}  // namespace engine
