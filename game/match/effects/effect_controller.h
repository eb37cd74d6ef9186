#pragma once

#include "engine/objects/world.h"

namespace engine {
class Animator;
}

namespace zorvane {

// Effect objects that are shown together, under a code.
struct EffectControllerObjectStruct {
    std::string code;
    std::vector<engine::Ref<engine::Object>> effectObjectList;

    // Each is hidden again when it has finished; after the last one it calls back.
    void DoPlay(float inTime, engine::Action<> inOnFinish) const;
    void DoPlay() const;
    void DoHide() const;
    void Destroy() const;

    FIELDS(EffectControllerObjectStruct, void, code, effectObjectList)
};

// Plays the groups of effects that a layout holds, and waits for any effect to run its course. Times are the match's;
// 0 or less stands for the effect's own length.
class EffectController : public engine::Component {
    FIELDS(EffectController, engine::Component, effectObjectList)
public:
    using ObjectRef = engine::Ref<engine::Object>;

    void AddEffectObjectStruct(EffectControllerObjectStruct inStruct);  // replaces one of its code, and starts hidden
    void SubEffectObjectStruct(const EffectControllerObjectStruct& inStruct);
    const EffectControllerObjectStruct* GetEffect(std::string_view inCode) const;
    bool HasEffect(std::string_view inCode) const { return GetEffect(inCode) != nullptr; }
    bool isShowEffect(std::string_view inCode) const;
    // For an unknown code both call back at once and answer false. The second starts one that is running anew.
    bool DoPlayEffect(std::string_view inCode, float inDuration = 0, engine::Action<> inOnFinish = {});
    bool DoShowEffect(std::string_view inCode, float inDuration = 0, engine::Action<> inOnFinish = {});
    void DoHideEffect(std::string_view inCode);
    void DoHideEffectAll();
    void SetTransform(std::string_view inCode, engine::Vec3 inVecPos, engine::Vec3 inVecEuler, engine::Vec3 inVecScale,
                      const ObjectRef& inParentTransform = {});

    // At once for none, and never for an effect that loops, unless a time is given.
    static void DoFxFinishDuration(const ObjectRef& effect, float time, engine::Action<> onFinish);
    static void DoFxFinishDuration(const engine::Ref<engine::Animator>& animator, float time,
                                   engine::Action<> onFinish);
    // Always calls back.
    static void DoFxFinishDurationForAnimator(const ObjectRef& effect, float time, engine::Action<> onFinish);
    // The same wait; they call back also when the effect is missing, or has gone meanwhile.
    static void DoFxHide(const ObjectRef& effect, float time = 0, engine::Action<> onFinish = {});
    static void DoFxRemove(const ObjectRef& effect, float time = 0, engine::Action<> onFinish = {});
    static void HideFxObject(const ObjectRef& effect);
    static void SetParticleSystemLoop(const ObjectRef& effect, bool loops);
    static void PlayParticleSystem(const ObjectRef& effect);  // from the start

    void destroyed() override;

private:
    std::vector<EffectControllerObjectStruct> effectObjectList;  // of two with one code, the first counts
};

}  // namespace zorvane
