/*
 * Builds effects from template names and plays them in turn, fills their pictures and texts, and
 * shakes an object. For a sequence, InitResourcesName() or SetUIContents() makes the hidden steps
 * once, then EffectPlay() starts the routine that moves nowEffectStep along. The setters for
 * pictures and texts reach only the step at that index, so they have to be called while it is
 * current.
 */
#include "game/ui/widgets/effects/zv_effects.h"

#include "engine/base/lists.h"
#include "engine/base/random.h"
#include "engine/motion/animator.h"
#include "game/ui/framework/zv_out_game_dummy_animator.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

COMPONENT(zvEffect_Resource)
COMPONENT(zvEffect_Text)
COMPONENT(zvEffect_Continuous)
COMPONENT(zvEffect_Shake)

namespace {

constexpr int kAbovePanel = 250;
constexpr int kLeastTilt = 6, kMostTilt = 15;  // degrees

Ref<engine::Animator> animatorOf(const Object& effect) {
    // An animator on the effect itself wins; otherwise one is sought through a
    // zvOutGame_DummyAnimator below it. With neither the result is null, and the step takes no
    // time.
    if (const auto own = effect.get<engine::Animator>()) return own;
    const auto named = effect.getBelow<zvOutGame_DummyAnimator>();
    return named ? named->GetAnimator() : nullptr;
}

}  // namespace

void zvEffect_Resource::created() {
    for (const auto& texture : texResourcesList) clearPicture(texture);
}

void zvEffect_Resource::SetResourceIcon(const std::vector<std::string>& names) {
    for (size_t i = 0; i < std::min(names.size(), texResourcesList.size()); ++i)
        setPictureNow(texResourcesList[i], names[i]);
}

void zvEffect_Text::SetTextLabel(const std::vector<std::string>& texts) {
    // Runs over the labels, not the texts: with three labels and one text, the last two are
    // emptied.
    for (size_t i = 0; i < laTextList.size(); ++i) setText(laTextList[i], engine::valueAt(texts, i));
}

void zvEffect_Continuous::InitResourcesName(const std::vector<std::string>& names, bool isViewWhiteOut,
                                            engine::Action<> endListener) {
    if (isPrefCondition) return;
    if (EffectObjList.empty()) EffectObjList = names;
    if (isViewWhiteOut && EffectWhiteOut.empty()) EffectWhiteOut = "DiretUI_WhiteOut";
    SetUIContents(std::move(endListener));
}

void zvEffect_Continuous::SetUIContents(engine::Action<> endListener) {
    if (std::exchange(isPrefCondition, true)) return;
    if (ParentWhiteOut && !EffectWhiteOut.empty()) goWhiteOut = engine::instantiate(EffectWhiteOut, ParentWhiteOut);
    if (ParentEffect) {
        if (const auto panel = ParentEffect->get<engine::Panel>()) panel->setSortingOrder(0);
        for (const std::string& name : EffectObjList)
            if (const Ref<Object> made = engine::instantiate(name, ParentEffect))
                m_steps.push_back({made, animatorOf(*made)});
    }
    // Hides what was just made, so nothing is seen before EffectPlay(). It comes before the
    // listener, which may start playing right away.
    Clear();
    endListener();
}

void zvEffect_Continuous::EffectPlay() {
    // Makes the steps if nobody has yet. This happens even for an object outside the active scene,
    // though nothing is played then.
    SetUIContents({});
    if (!object().activeInScene()) return;
    raisePanels();
    // Two routines at once would both advance nowEffectStep, so the earlier one is stopped first.
    m_playing.stop();
    m_playing = run(CoPlay());
}

void zvEffect_Continuous::raisePanels() const {
    const Ref<engine::Panel> around = object().parent() ? object().parent()->get<engine::Panel>() : nullptr;
    // Without a panel on the parent there is no depth to go by. With one at depth 10, both effect
    // panels go to 260.
    if (!around) return;
    for (const Ref<Object>& parent : {ParentWhiteOut, ParentEffect})
        if (const auto panel = parent ? parent->get<engine::Panel>() : nullptr)
            panel->setDepth(around->depth() + kAbovePanel);
}

engine::Routine zvEffect_Continuous::CoPlay() {
    engine::show(goWhiteOut);
    while (nowEffectStep < m_steps.size()) {
        const Step step = m_steps[nowEffectStep];
        engine::show(step.object);
        show(step.animator);
        // With a length of 2 and a CallEffectEndDelay of 0.5, the next step begins after 1.5
        // seconds. A step without an animator doesn't wait at all.
        if (step.animator) co_await engine::seconds(step.animator->length() - CallEffectEndDelay);
        // Leaves before the last step is hidden or the index moves past it, so isMaintain can keep
        // it in sight and the setters still reach it.
        if (nowEffectStep + 1 >= m_steps.size()) break;
        step.animator ? hide(step.animator) : engine::hide(step.object);
        ++nowEffectStep;
    }
    if (!isMaintain) Clear();
    engine::hide(goWhiteOut);
    // The action is taken out before it is called, so it can't run twice, and it may set a new
    // EffectEnd itself.
    std::exchange(EffectEnd, {})();
}

void zvEffect_Continuous::Clear() {
    nowEffectStep = 0;
    engine::hide(goWhiteOut);
    for (const Step& step : m_steps) {
        hide(step.animator);
        engine::hide(step.object);
    }
}

void zvEffect_Continuous::disabled() {
    // Switching off in the middle of a sequence still reports the end. After a finished one
    // EffectEnd is already empty.
    Clear();
    std::exchange(EffectEnd, {})();
}

Ref<Object> zvEffect_Continuous::currentObject() const {
    // Null when no steps were made; both setters below then do nothing.
    return nowEffectStep < m_steps.size() ? m_steps[nowEffectStep].object : nullptr;
}

void zvEffect_Continuous::SetEffectResourcesSprite(const std::vector<std::string>& names) {
    if (const auto pictures = currentObject() ? currentObject()->get<zvEffect_Resource>() : nullptr)
        pictures->SetResourceIcon(names);
}

void zvEffect_Continuous::SetEffectTextLabel(const std::vector<std::string>& texts) {
    if (const auto labels = currentObject() ? currentObject()->get<zvEffect_Text>() : nullptr)
        labels->SetTextLabel(texts);
}

void zvEffect_Shake::started() {
    // Taken before the first tilt, as Init() returns the object to this transform.
    m_rest = object().transform();
    run(CoShake());
}

engine::Routine zvEffect_Shake::CoShake() {
    int side = -1;
    // The sign flips with each fixed step, so the angles could run -8, 12, -6, each of a random
    // size.
    for (float elapsed = 0; elapsed < EndShakeTime; elapsed += engine::kFixedStep, side = -side) {
        object().setAngles({0, 0, static_cast<float>(side * engine::globalRandom().whole(kLeastTilt, kMostTilt + 1))});
        co_await engine::fixedStep();
    }
    // The object is upright again one frame before the listener hears of the end.
    Init();
    co_await engine::nextFrame();
    effectEndListener();
}

}  // namespace zorvane
