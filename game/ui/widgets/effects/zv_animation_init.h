#pragma once

#include <string>
#include <vector>

#include "engine/objects/object.h"

namespace engine {
class Animator;
class SpriteRenderer;
}  // namespace engine

namespace zorvane {

// Remembers how everything below its object stands, and puts it back whenever the object is switched off: an animated
// object that is used again begins in its first pose.
class zvAnimationInit : public engine::Component {
    FIELDS(zvAnimationInit, engine::Component)
public:
    // The object's own, which is added where it lacks one; the second also remembers the pose anew.
    static engine::Ref<zvAnimationInit> GetComponent(const engine::Ref<engine::Object>& object);
    static engine::Ref<zvAnimationInit> DoCreate(const engine::Ref<engine::Object>& object);
    static void ResetAnimatorTrigger(const engine::Ref<engine::Animator>& animator);

    virtual void SaveInit();  // only the first time
    virtual void UpdateInitData();

    // Of all the pictures that it remembers.
    void SetColor(engine::Colour colour);
    void SetColor_Original();

    void started() override;
    void disabled() override { UpdateInitData(); }

private:
    struct ObjectStruct {
        engine::Ref<engine::Object> gameObject;
        engine::Transform transform;
        bool isActive;
    };
    struct Picture {
        engine::Ref<engine::SpriteRenderer> renderer;
        std::string sprite, sheet;
        bool flipX, flipY;
        engine::Colour colour;
    };

    void saveBelow(const engine::Object& parent);

    bool isSavedInit = false;
    std::vector<ObjectStruct> objectList;
    std::vector<Picture> m_pictures;
};

// Shows an outline when the animation calls for it.
class zvAnimationIvent : public engine::Component {
    FIELDS(zvAnimationIvent, engine::Component, selectionOutLine)
    HANDLERS(OnEventOutlineTiming)
public:
    void OnEventOutlineTiming();

    void started() override;

private:
    engine::Ref<engine::Object> selectionOutLine;
};

}  // namespace zorvane
