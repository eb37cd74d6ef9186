#pragma once

#include "engine/objects/component.h"

namespace engine {
class SpriteRenderer;
}

namespace zorvane {

// A ball of a draw's effect, made of the two pictures "ball_1" and "ball_2".
class Dummy_EffectGacha_ChangeSpriteRenderer : public engine::Component {
    FIELDS(Dummy_EffectGacha_ChangeSpriteRenderer, engine::Component, mainSpriteName, subSpriteName, mainSpriteRenderer,
           subSpriteRenderer)
public:
    void SetSpriteRenderer();
    void ChangeSpriteRenderer(const std::string& _texName, const std::string& _parentName = {});

    std::string mainSpriteName, subSpriteName;

private:
    engine::Ref<engine::SpriteRenderer> mainSpriteRenderer, subSpriteRenderer;
};

// The balls of one scene of the effect.
struct cEffectGacha_DummyChangeSpriteRenderer {
    std::string Name;
    engine::Ref<engine::Object> m_Parent;
    std::vector<engine::Ref<Dummy_EffectGacha_ChangeSpriteRenderer>> m_ArrayDummyObject;
    FIELDS(cEffectGacha_DummyChangeSpriteRenderer, void, Name, m_Parent, m_ArrayDummyObject)

    void SetDummyList();
};

// Shows a ball for each result in every scene of a draw's effect, in one of two looks.
class EffectGacha_ChangeSpriteRenderer : public engine::Component {
    FIELDS(EffectGacha_ChangeSpriteRenderer, engine::Component, ChangeSpriteRendererList)
public:
    void SetDummyList();
    // Grades above `_targetValue` get `_str1`, the others `_str2`.
    void ChangeSprite(const std::vector<int>& _gradeList, int _targetValue, const std::string& _str1,
                      const std::string& _str2);

    std::vector<cEffectGacha_DummyChangeSpriteRenderer> ChangeSpriteRendererList;
};

}  // namespace zorvane
