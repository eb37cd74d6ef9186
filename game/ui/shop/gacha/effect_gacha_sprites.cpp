/*
 * Gives the balls in each scene of a draw's effect one of two looks. SetDummyList gathers the
 * balls below each scene's parent, and SetSpriteRenderer finds the two renderers of a single ball.
 * ChangeSprite relies on what both have stored: it walks the gathered balls and hands a picture
 * name down to each.
 */
#include "game/ui/shop/gacha/effect_gacha_sprites.h"

#include "engine/motion/sprite_renderer.h"

namespace zorvane {

using engine::Ref;
using engine::SpriteRenderer;

COMPONENT(Dummy_EffectGacha_ChangeSpriteRenderer)
COMPONENT(EffectGacha_ChangeSpriteRenderer)

void Dummy_EffectGacha_ChangeSpriteRenderer::SetSpriteRenderer() {
    // If several renderers share a name, the last one found is kept.
    for (const Ref<SpriteRenderer>& renderer : object().allBelow<SpriteRenderer>()) {
        if (renderer->object().name() == "ball_1") mainSpriteRenderer = renderer;
        if (renderer->object().name() == "ball_2") subSpriteRenderer = renderer;
    }
}

void Dummy_EffectGacha_ChangeSpriteRenderer::ChangeSpriteRenderer(const std::string& _texName, const std::string&) {
    const auto change = [](const Ref<SpriteRenderer>& renderer, const std::string& picture, std::string& name) {
        // A ball without this renderer skips the picture and keeps the name it had.
        if (!renderer) return;
        show(renderer);
        renderer->setSprite("EffectResources/" + picture);
        name = renderer->sprite();
    };
    // With "gold", ball_1 gets "EffectResources/gold" and ball_2 gets "EffectResources/gold2".
    change(mainSpriteRenderer, _texName, mainSpriteName);
    change(subSpriteRenderer, _texName + "2", subSpriteName);
}

void cEffectGacha_DummyChangeSpriteRenderer::SetDummyList() {
    m_ArrayDummyObject = m_Parent->allBelow<Dummy_EffectGacha_ChangeSpriteRenderer>();
    Name = engine::format("[{0}][{1}]", m_Parent->name(), m_ArrayDummyObject.size());
}

void EffectGacha_ChangeSpriteRenderer::SetDummyList() {
    for (auto& group : ChangeSpriteRendererList)
        if (group.m_Parent) group.SetDummyList();
}

void EffectGacha_ChangeSpriteRenderer::ChangeSprite(const std::vector<int>& _gradeList, int _targetValue,
                                                    const std::string& _str1, const std::string& _str2) {
    for (const auto& group : ChangeSpriteRendererList)
        for (size_t place = 0; const auto& ball : group.m_ArrayDummyObject) {
            // Places start at 0 in each scene, so every scene shows the same results. With 1 grade
            // and 10 balls, the first is shown and nine are hidden; grades beyond the last ball
            // are ignored.
            show(ball, place < _gradeList.size());
            if (place < _gradeList.size()) ball->ChangeSpriteRenderer(_gradeList[place] > _targetValue ? _str1 : _str2);
            ++place;
        }
}

}  // namespace zorvane
