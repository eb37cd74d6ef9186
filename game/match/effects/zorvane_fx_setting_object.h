#pragma once

#include "engine/objects/object.h"

namespace zorvane {

ENUM(eFxPosType, None = 0, Char_Head = 1, Char_Body = 2, Char_Arm = 3, Char_Foot = 4, Char_Center = 5,
     Char_ShootThrow = 6, Field_Inside_Center = 10, Field_Target = 11, Field_Center = 12)
ENUM(eFxFrontType, None = 0, Front = 1, Back = 2, UI_Front = 3, UI_Back = 4, Maximum_Front = 5)
ENUM(eFxScaleType, None = 0, Target_Scale = 1)

// Says where an effect goes when a character gets it.
class ZorvaneFxSettingObject : public engine::Component {
    FIELDS(ZorvaneFxSettingObject, engine::Component, isTextFx, isFollowTarget, fxPosType, fxFrontType, fxScaleType)
public:
    using ObjectRef = engine::Ref<engine::Object>;

    bool isTextFx = false;
    bool isFollowTarget = true;
    eFxPosType fxPosType = eFxPosType::None;
    eFxFrontType fxFrontType = eFxFrontType::Front;
    eFxScaleType fxScaleType = eFxScaleType::None;
    // As its template stands.
    engine::Vec3 vecStartPos, vecStartRot, vecStartScale{1, 1, 1};

    // None, or `None`, for a missing object and one without settings.
    static engine::Ref<ZorvaneFxSettingObject> GetComponent(const ObjectRef& object);
    static eFxPosType GetFxPosType(const ObjectRef& object);
    static eFxFrontType GetFxFrontType(const ObjectRef& object);
    static eFxScaleType GetFxScaleType(const ObjectRef& object);
    static void DoReset(const ObjectRef& object);

    void created() override;
};

}  // namespace zorvane
