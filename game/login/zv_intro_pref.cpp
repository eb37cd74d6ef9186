/*
 * Keeps the listener that a skip calls, so Init must run before the button is pressed, and sets
 * the whole world's time scale.
 */
#include "game/login/zv_intro_pref.h"

#include "engine/widgets/button.h"

namespace zorvane {

COMPONENT(zvIntroPref)

void zvIntroPref::started() { onClick(btnSkip, this, &zvIntroPref::OnClickIntroSkip); }

void zvIntroPref::Init(engine::Action<bool> endListener) {
    isPlayIng = false;
    EndIntroAni = std::move(endListener);
}

bool zvIntroPref::OnFastTime(bool _isPress) {
    engine::world().setTimeScale(_isPress ? 3 : 1);
    return _isPress;
}

}  // namespace zorvane
