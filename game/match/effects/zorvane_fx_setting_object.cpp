/*
 * Holds where an effect belongs and the transform it was created with, so that a reused effect can
 * be put back as it was. The static getters accept objects without settings, and DoReset leaves
 * those untouched.
 */
#include "game/match/effects/zorvane_fx_setting_object.h"

namespace zorvane {

COMPONENT(ZorvaneFxSettingObject)

void ZorvaneFxSettingObject::created() {
    // Has to be read before the effect is moved or given a parent, because DoReset returns to
    // these values.
    vecStartPos = object().position();
    vecStartRot = object().angles();
    vecStartScale = object().scale();
}

engine::Ref<ZorvaneFxSettingObject> ZorvaneFxSettingObject::GetComponent(const ObjectRef& object) {
    return object ? object->get<ZorvaneFxSettingObject>() : nullptr;
}

eFxPosType ZorvaneFxSettingObject::GetFxPosType(const ObjectRef& object) {
    const auto settings = GetComponent(object);
    return settings ? settings->fxPosType : eFxPosType::None;
}

eFxFrontType ZorvaneFxSettingObject::GetFxFrontType(const ObjectRef& object) {
    const auto settings = GetComponent(object);
    // None means no settings here, whereas a component left at its default says Front.
    return settings ? settings->fxFrontType : eFxFrontType::None;
}

eFxScaleType ZorvaneFxSettingObject::GetFxScaleType(const ObjectRef& object) {
    const auto settings = GetComponent(object);
    return settings ? settings->fxScaleType : eFxScaleType::None;
}

void ZorvaneFxSettingObject::DoReset(const ObjectRef& object) {
    if (const auto settings = GetComponent(object))
        object->setTransform({settings->vecStartPos, settings->vecStartRot, settings->vecStartScale});
}

}  // namespace zorvane
