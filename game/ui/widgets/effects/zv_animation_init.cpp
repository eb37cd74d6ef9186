/*
 * Records the transforms, active flags and pictures below an object and writes them back when it
 * is switched off. The record is made once, at the start or earlier through DoCreate(), and the
 * restoring and colouring methods work only on what it holds. Children added later are therefore
 * unknown to it until DoCreate() records anew.
 */
#include "game/ui/widgets/effects/zv_animation_init.h"

#include "engine/motion/animator.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/widget.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(zvAnimationInit)
COMPONENT(zvAnimationIvent)

Ref<zvAnimationInit> zvAnimationInit::GetComponent(const Ref<Object>& object) {
    return object ? object->getOrAdd<zvAnimationInit>() : nullptr;
}

Ref<zvAnimationInit> zvAnimationInit::DoCreate(const Ref<Object>& object) {
    const Ref<zvAnimationInit> own = GetComponent(object);
    if (!own) return nullptr;
    // Without this reset SaveInit() would return at once and keep the old pose.
    own->isSavedInit = false;
    own->SaveInit();
    return own;
}

void zvAnimationInit::ResetAnimatorTrigger(const Ref<engine::Animator>& animator) {
    if (animator) animator->resetTriggers();
}

void zvAnimationInit::started() {
    SaveInit();
    ResetAnimatorTrigger(object().get<engine::Animator>());
}

void zvAnimationInit::SaveInit() {
    // Tests and sets the flag in one step. If DoCreate() ran before started(), the pose it took is
    // the one that stays.
    if (std::exchange(isSavedInit, true)) return;
    objectList.clear();
    m_pictures.clear();
    saveBelow(object());
    for (const auto& shown : object().allBelow<engine::SpriteRenderer>())
        m_pictures.push_back({shown, shown->sprite(), shown->sheet(), shown->flipX, shown->flipY, shown->colour()});
}

void zvAnimationInit::saveBelow(const Object& parent) {
    // Goes down depth first. The object itself isn't recorded, so its own transform and active
    // flag are never put back.
    for (Object* child : parent.childrenNow()) {
        objectList.push_back({child, child->transform(), child->activeSelf()});
        saveBelow(*child);
    }
}

void zvAnimationInit::UpdateInitData() {
    for (const ObjectStruct& saved : objectList) {
        // Objects that have gone since the record was made are skipped.
        if (!saved.gameObject) continue;
        saved.gameObject->setTransform(saved.transform);
        saved.gameObject->setActive(saved.isActive);
    }
    // The colour is left out here: a tint from SetColor() outlasts switching off, until
    // SetColor_Original() is called.
    for (const Picture& saved : m_pictures) {
        if (!saved.renderer) continue;
        saved.renderer->setSprite(saved.sprite, saved.sheet);
        saved.renderer->flipX = saved.flipX;
        saved.renderer->flipY = saved.flipY;
    }
}

void zvAnimationInit::SetColor(engine::Colour colour) {
    for (const Picture& saved : m_pictures)
        if (saved.renderer) saved.renderer->setColour(colour);
}

void zvAnimationInit::SetColor_Original() {
    for (const Picture& saved : m_pictures)
        if (saved.renderer) saved.renderer->setColour(saved.colour);
}

// The outline stays hidden until the animation raises OnEventOutlineTiming().
void zvAnimationIvent::started() { engine::hide(selectionOutLine); }

void zvAnimationIvent::OnEventOutlineTiming() { engine::show(selectionOutLine); }

}  // namespace zorvane
