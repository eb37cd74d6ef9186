#pragma once

// Small parts that effects and bodies are made with.

#include "engine/objects/object.h"

namespace engine {
class Label;
}

namespace zorvane {

// Keeps its object on a target, or on a fixed point.
class FollowTargetObject : public engine::Component {
    FIELDS(FollowTargetObject, engine::Component, isAutoPlay, info)
public:
    using ObjectRef = engine::Ref<engine::Object>;

    struct ObjectInfo {
        ObjectRef target;
        engine::Vec3 addPos;
        bool isUseForceVecPos = false;  // `vecPos` in place of the target
        engine::Vec3 vecPos;
        FIELDS(ObjectInfo, void, target, addPos, isUseForceVecPos, vecPos)
    } info;

    // Take the one that the object has, or add one. It waits for `DoStart`.
    static engine::Ref<FollowTargetObject> DoCreate(const ObjectRef& object, engine::Vec3 point);
    static engine::Ref<FollowTargetObject> DoCreate(const ObjectRef& object, const ObjectRef& target);
    static engine::Ref<FollowTargetObject> DoCreate(const ObjectRef& object, const ObjectInfo& info);
    static void DoDestroy(const ObjectRef& object);

    void DoStart();
    void Pause() { isPause = true; }
    void Resume() { isPause = false; }
    void DoShow(bool inBool) { object().setActive(inBool); }
    void DoMoveFollow();

    void started() override;
    void enabled() override;
    void lateUpdate() override;

private:
    bool isAutoPlay = false;
    bool isStart = false;
    bool isPause = false;
};

// Turns its object as the match's camera is turned.
class BillboardObject : public engine::Component {
    FIELDS(BillboardObject, engine::Component)
public:
    static engine::Ref<BillboardObject> DoCreate(const engine::Ref<engine::Object>& inParentObject);
    void UpdatePosition();

    void enabled() override { UpdatePosition(); }
    void lateUpdate() override { UpdatePosition(); }
};

// Pins the size, angles or place of its object, whatever moves above it.
class FxForceTransform : public engine::Component {
    FIELDS(FxForceTransform, engine::Component, position, rotation, scale)
public:
    struct ChildStruct {
        bool isUsed = false;
        bool isLocal = false;  // a size always holds in the world
        engine::Vec3 vector;
        FIELDS(ChildStruct, void, isUsed, isLocal, vector)
    };
    ChildStruct position, rotation, scale;

    void lateUpdate() override;
};

// The text inside an effect.
class ZVInGameFxCanvasTextObject : public engine::Component {
    FIELDS(ZVInGameFxCanvasTextObject, engine::Component)
public:
    static engine::Ref<ZVInGameFxCanvasTextObject> DoCreate(const engine::Ref<engine::Object>& object,
                                                            std::string_view text);
    void InitView();
    void SetText(std::string_view inText);
    void DoShow(bool inBool);

    void created() override { InitView(); }

private:
    engine::Ref<engine::Object> canvasObject;
    engine::Ref<engine::Label> textObject;
};

// The parts of a body that show only from its front.
class ZorvanePartIndicatorFront : public engine::Component {
    FIELDS(ZorvanePartIndicatorFront, engine::Component, GoChestPlate, m_GoChestPlateList)
public:
    engine::Ref<engine::Object> GoChestPlate;
    std::vector<engine::Ref<engine::Object>> m_GoChestPlateList;

    void SetActiveObjList(bool isEnable);
    engine::Routine ChangeSprite(float t, engine::Colour /*color*/) { co_await engine::seconds(t); }
};

}  // namespace zorvane
