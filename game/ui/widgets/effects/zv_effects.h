#pragma once

#include <string>
#include <vector>

#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"

namespace engine {
class Animator;
}

namespace zorvane {

// The pictures of an effect, by name and in their order. Names beyond them are left out.
class zvEffect_Resource : public engine::Component {
    FIELDS(zvEffect_Resource, engine::Component, texResourcesList)
public:
    virtual void SetResourceIcon(const std::vector<std::string>& names);

    void created() override;

private:
    std::vector<engine::Ref<engine::Texture>> texResourcesList;
};

// The texts of an effect, likewise. Labels without one are emptied.
class zvEffect_Text : public engine::Component {
    FIELDS(zvEffect_Text, engine::Component, laTextList)
public:
    virtual void SetTextLabel(const std::vector<std::string>& texts);

private:
    std::vector<engine::Ref<engine::Label>> laTextList;
};

// Plays effects one after another, in front of the panel that it lies on.
class zvEffect_Continuous : public engine::Component {
    FIELDS(zvEffect_Continuous, engine::Component, ParentWhiteOut, ParentEffect, EffectWhiteOut, EffectObjList,
           isMaintain, CallEffectEndDelay)
public:
    // Both make the steps, and do nothing at all once that is done. What the layout names goes before the arguments.
    void InitResourcesName(const std::vector<std::string>& names, bool isViewWhiteOut, engine::Action<> endListener);
    void SetUIContents(engine::Action<> endListener);

    void EffectPlay();  // from the current step on
    void Clear();       // hidden, at the first step

    // For the current step.
    void SetEffectResourcesSprite(const std::vector<std::string>& names);
    void SetEffectTextLabel(const std::vector<std::string>& texts);

    engine::Action<> EffectEnd;    // once: after the last step, or when it is switched off
    bool isMaintain = true;        // the last step stays in sight
    float CallEffectEndDelay = 0;  // a step begins so long before the end of the one before

    void disabled() override;

private:
    struct Step {
        engine::Ref<engine::Object> object;
        engine::Ref<engine::Animator> animator;
    };

    engine::Ref<engine::Object> currentObject() const;
    void raisePanels() const;
    engine::Routine CoPlay();

    engine::Ref<engine::Object> ParentWhiteOut, ParentEffect;
    std::string EffectWhiteOut;  // names of templates
    std::vector<std::string> EffectObjList;

    engine::Ref<engine::Object> goWhiteOut;
    std::vector<Step> m_steps;
    size_t nowEffectStep = 0;
    bool isPrefCondition = false;
    engine::RoutineSlot m_playing;
};

// Tilts its object to and fro for a while, from its start on.
class zvEffect_Shake : public engine::Component {
    FIELDS(zvEffect_Shake, engine::Component, EndShakeTime)
public:
    void Init() { object().setTransform(m_rest); }

    float EndShakeTime = 2;
    engine::Action<> effectEndListener;

    void started() override;

private:
    engine::Routine CoShake();

    engine::Transform m_rest;
};

}  // namespace zorvane
