/*
 * Passes presses on to the owner, runs the long press through a hold timer and plays the scale
 * effect for the card classes that derive from it.
 */
#include "game/ui/widgets/cards/owned_thumbnail.h"

#include "engine/motion/widget_tween.h"
#include "engine/widgets/touch.h"
#include "engine/widgets/widget.h"
#include "game/app/common/constants.h"

namespace zorvane {

void OwnedThumbnail::SetEffectExpUp(bool isEffect) { engine::show(m_Effect_ExpUp, isEffect); }

void OwnedThumbnail::PlaySettingEffect() {
    const auto tween =
        engine::playTween<engine::TweenScale>(object(), m_ScaleEffectFrom, m_ScaleEffectTo, m_ScaleEffectDuration);
    tween->curve = m_ScaleEffecCurve;
}

// Gives an empty action when no effect is wanted; otherwise the effect waits until the picture is
// shown, so it does not play on a blank card.
engine::Action<> OwnedThumbnail::settingEffectIf(bool isEffect) {
    if (!isEffect) return {};
    return engine::bound(this, [this] { PlaySettingEffect(); });
}

void OwnedThumbnail::OnPress(bool isPress) {
    ACT_PRESS(isPress);
    m_hold.press(*this, isPress, Constants::LONG_PRESS_INTERVAL_LONG, [this] {
        // The click is cancelled only if longPress found an action to run; without one, a long
        // hold still ends as a click.
        if (longPress()) engine::touches().cancelClick();
    });
    // Runs on short presses too, so a listener must not take it as proof that a long press
    // happened.
    if (!isPress) LONG_PRESS_END();
}

}  // namespace zorvane
