#pragma once

#include <string_view>

#include "engine/widgets/view.h"
#include "game/app/common/singletons.h"

namespace zorvane {

class zvBarNoticeMessage;
class zvPopupBase;

// What lies over every screen, in and out of the match: the loading popup that requests show while they wait, the
// notice bars and the mark under a touching finger.
class zvOutGameUIMng : public zvSingleTon<zvOutGameUIMng> {
    FIELDS(zvOutGameUIMng, zvSingleTon<zvOutGameUIMng>, PopupLoading, barNoticeMessage, barNoticeMessage_Rolling,
           effectTr, TouchEffectObj, isTouchEffectLock)
public:
    // One shown by force stays until it is hidden by force, or shown again without. The back key waits meanwhile.
    void ShowLoadingPopup(bool inIsUseForceShow);
    void HideLoadingPopup(bool inIsUseForceShow);

    // Without a notice bar the finish action runs at once.
    void DoShowBarNoticeRollingMessage(std::string_view inString, float inDelayTime, bool inIsForceShow,
                                       const engine::Action<>& inOnFinish);

    // Tells the player of every result but 0, unlike the window manager's check, which knows more harmless ones.
    int CommonResultMsgPopup(int _resultValue, int _exceptionFlagsValue, const engine::Action<>& _exceptionFunction);

    // Counts down to below 0 and reports the seconds left in each frame. One countdown at a time.
    void OnClickReset(float resetTime);

    void Init() override;
    void update() override;

    engine::Ref<zvPopupBase> PopupLoading;
    engine::Ref<zvBarNoticeMessage> barNoticeMessage;
    engine::Ref<zvBarNoticeMessage> barNoticeMessage_Rolling;
    bool isForceShowLoadingPopup = false;
    int currentPopupStackCount = 0;
    engine::Ref<engine::Object> effectTr;  // holds the marks of touches
    engine::Vec3 MouseClickPosition;
    engine::Ref<engine::Object> TouchEffectObj;  // what the marks are copies of
    bool isTouchEffectLock = false;
    engine::Ref<engine::Object> touchEffectObj;  // the last mark
    float resettime = 0;
    engine::Action<int> CoroutineRoofCallback;
    engine::Action<> CoroutineEndCallback;
    engine::Action<> CoroutineStartCallback;
    engine::RoutineHandle TimerCoroutine;

private:
    void ShowTouchEffect(engine::Vec2 pixel);
    engine::Routine CoRemoveTouchEffect(engine::Ref<engine::Object> effect);
    engine::Routine CoCountdown(float resetTime);
};

}  // namespace zorvane
