#pragma once

#include "game/app/common/singletons.h"

namespace zorvane {

class ZVInGameCharacterController;

// Holds the effects that lie on the court, and decides whether a character's effect rides on it or takes the field.
class ZVInGameFxManager : public MonoSingletonForOneScene<ZVInGameFxManager> {
    FIELDS(ZVInGameFxManager, MonoSingletonForOneScene<ZVInGameFxManager>)
public:
    using ObjectRef = engine::Ref<engine::Object>;
    using CharRef = engine::Ref<ZVInGameCharacterController>;

    struct ManagerInfo {
        ObjectRef fxParent;
        std::vector<ObjectRef> fxObjectList;
    } info;

    void InitFx();
    void AddFx(const ObjectRef& inFxObject);  // at the holder's origin
    void AddFx(const ObjectRef& inFxObject, const CharRef& inCharCtr) { AddCharFx(inFxObject, inCharCtr); }
    void AddCharFx(const ObjectRef& inFxObject, const CharRef& inCharCtr);  // nothing for one without settings
    void SubFx(const ObjectRef& inFxObject);
    void SubCharFx(const ObjectRef& inFxObject, const CharRef& inCharCtr);
    void RefleshFxObjectList();
    void RemoveFxObjectList();  // gives them all back

    void created() override;
};

}  // namespace zorvane
