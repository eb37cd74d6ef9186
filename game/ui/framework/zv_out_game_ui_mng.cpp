/*
 * Runs what lies over the screens outside a match: the loading popup, the rolling notice, error
 * messages, a countdown and touch effects. Init fills in the popup and the touch parts from a
 * layout, and calls that need a missing part do nothing or go straight to their finish action. The
 * countdown and the removal of each touch effect are routines that go on over later frames, while
 * update looks for new touches.
 */
#include "game/ui/framework/zv_out_game_ui_mng.h"

#include "engine/base/numbers.h"
#include "engine/layouts/template.h"
#include "engine/widgets/touch.h"
#include "game/app/zorvane_application.h"
#include "game/ui/framework/server_errors.h"
#include "game/ui/framework/zv_popup_base.h"
#include "game/ui/lobby/notices/zv_bar_notice_message.h"

namespace zorvane {

COMPONENT(zvOutGameUIMng)

namespace {

constexpr float kTouchEffectTime = 1;

void disableBackKey(bool disabled) {
    if (const auto application = ZorvaneApplication::existing()) application->isEscapeDisable = disabled;
}

}  // namespace

// Only for one that no scene has brought.
void zvOutGameUIMng::Init() {
    const engine::Ref<engine::Object> look = engine::instantiate("OutGame/PrefabUI/OutGameUI", &object());
    if (!look) return;
    if (const auto loading = look->find("Loading")) PopupLoading = loading->get<zvPopupBase>();
    effectTr = look->find("Touches");
    TouchEffectObj = look->find("TouchEffect");
}

void zvOutGameUIMng::ShowLoadingPopup(bool inIsUseForceShow) {
    if (!PopupLoading) return;
    disableBackKey(true);
    // Each showing sets this anew, so a later plain one ends an earlier forced one.
    isForceShowLoadingPopup = inIsUseForceShow;
    PopupLoading->object().setActive(true);
}

void zvOutGameUIMng::HideLoadingPopup(bool inIsUseForceShow) {
    disableBackKey(false);
    if (inIsUseForceShow) isForceShowLoadingPopup = false;
    // After a forced showing, a plain hide leaves the popup up; only a forced hide takes it away.
    if (!isForceShowLoadingPopup) engine::hide(PopupLoading);
}

void zvOutGameUIMng::DoShowBarNoticeRollingMessage(std::string_view inString, float inDelayTime, bool inIsForceShow,
                                                   const engine::Action<>& inOnFinish) {
    // The finish action still runs without a bar, so a caller waiting for it goes on.
    if (!barNoticeMessage_Rolling) return inOnFinish();
    barNoticeMessage_Rolling->DoShowNoticeMessage(inString, inDelayTime, inIsForceShow, inOnFinish);
}

int zvOutGameUIMng::CommonResultMsgPopup(int _resultValue, int /*_exceptionFlagsValue*/,
                                         const engine::Action<>& _exceptionFunction) {
    if (_resultValue != 0) HandleServerError(_resultValue, _exceptionFunction);
    return _resultValue;
}

void zvOutGameUIMng::OnClickReset(float resetTime) {
    // A call during a running countdown is ignored and does not restart it.
    if (!TimerCoroutine.running()) TimerCoroutine = run(CoCountdown(resetTime));
}

engine::Routine zvOutGameUIMng::CoCountdown(float resetTime) {
    resettime = resetTime;
    CoroutineStartCallback();
    while (resettime >= 0) {
        resettime -= engine::frameTime();
        // Counts the started second as whole: with 2.4 seconds left the callback gets 3.
        CoroutineRoofCallback(engine::toInt(resettime) + 1);
        co_await engine::nextFrame();
    }
    // Its action may begin the next countdown.
    const engine::Action<> ended = std::exchange(CoroutineEndCallback, {});
    CoroutineStartCallback = {};
    CoroutineRoofCallback = {};
    // Cleared before the end action, or OnClickReset called from it would still see a running
    // countdown.
    TimerCoroutine = {};
    ended();
}

void zvOutGameUIMng::update() {
    if (isTouchEffectLock) return;
    for (const engine::Touch& touch : engine::touches().all())
        if (touch.down && touch.id == 0) return ShowTouchEffect(touch.position);
}

void zvOutGameUIMng::ShowTouchEffect(engine::Vec2 pixel) {
    if (!effectTr || !TouchEffectObj) return;
    const engine::Vec2 place = engine::pointOn(*effectTr, pixel);
    MouseClickPosition = effectTr->pointToWorld({place.x, place.y, 0});
    touchEffectObj = engine::world().copy(*TouchEffectObj, effectTr);
    touchEffectObj->setPosition({place.x, place.y, 0});
    // A copy of an inactive template starts out inactive.
    touchEffectObj->setActive(true);
    // The routine gets its own reference, because the next touch overwrites touchEffectObj.
    run(CoRemoveTouchEffect(touchEffectObj));
}

engine::Routine zvOutGameUIMng::CoRemoveTouchEffect(engine::Ref<engine::Object> effect) {
    co_await engine::realSeconds(kTouchEffectTime);
    // The effect may be gone already, for instance together with its parent.
    if (effect) effect->destroy();
}

}  // namespace zorvane
