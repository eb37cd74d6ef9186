/*
 * Runs one place of the click game: it holds a target, puts a gauge over it, judges the tap and
 * throws the stone. A try goes from begin, which places the gauge, to count, which starts the
 * timer and accepts taps, and then to end, directly when time runs out or through judgeTap after a
 * tap. `clickGaugeTimer` is the countdown, while `clickGaugeTweenObj` holds the short waits before
 * and after it. removeGauge drops the gauge and these timers, both to close a try and to cancel
 * one without a result. A target must be placed before a try or a throw can start.
 */
#include "game/ui/missions/clickgame/zv_in_game_click_game_click_slot_object.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/motion/tween.h"
#include "engine/widgets/view.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/timing/delays.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Action;
using engine::Object;
using engine::Ref;
using engine::Vec3;
using ClickSlot = ZVInGameClickGameClickSlotObject;
using Interaction = eGameClickGameClickActionType;
using Pattern = UIIconTitleValuePatternObject;

COMPONENT(ZVInGameClickGameClickSlotObject)

namespace {

constexpr std::string_view kRing = "InGame/Arbeit_ClickGame/UIFX_OfnBlock_Timing_Buoy_Game";
constexpr std::string_view kTapMarker = "InGame/Arbeit_ClickGame/UIFX_Touch_Buoy";
constexpr std::string_view kResultMarker = "InGame/FX/UIFX_OfnBlock_Timing_Result";
constexpr std::string_view kStone = "InGame/FX/IngameFX_Stone";
constexpr float kWidestRing = 10;
constexpr float kGaugeLingers = 0.1f;  // real seconds
constexpr float kResultShows = 1.5f;

// By result; the later ones have none.
constexpr std::array<std::string_view, 4> stClickGaugeResultIconResourceNameTable{
    "", "ingame_timing_text_perpect", "ingame_timing_text_bad", "ingame_timing_text_miss"};

Ref<Object> make(std::string_view key, const Ref<Object>& parent) {
    const Ref<Object> made = zvResourceManager::ins()->Instantiate(key, parent);
    if (!made) engine::logError(engine::format("(E> lGameObject == null : {0}", key));
    return made;
}

void giveBackAfter(const WaitOwner& owner, float seconds, const Ref<Object>& effect, Action<> then) {
    // This wait is not among the timers that removeGauge drops, so a marker or a stone outlasts
    // the end of the try.
    delay(owner, seconds, [effect, then] {
        if (effect) zvResourceManager::ins()->DestroyOrCache(effect);
        then();
    });
}

void shrinkRing(const Ref<Object>& gauge, float percent) {
    // The percentage runs from 0 to 100: at 0 the scale is 10, at 50 it is 5.5 and at 100 it is 1.
    const float size = engine::lerp(kWidestRing, 1.f, percent / 100);
    if (const auto ring = gauge ? Pattern::GetClassInfo(gauge)->bgSprite : nullptr)
        ring->object().setScale({size, size, 1});
}

}  // namespace

void ClickSlot::DoActionClickObject(const ClickTargetData& inData, Action<> inOnFinish) {
    const auto target = info.curClickObj ? nullptr : ZVInGameClickGameClickObject::DoCreateObject(inData, &object());
    if (!target) return inOnFinish();
    // Set before DoAction_FeverMode, which reads the `clickActionType` of the target held.
    info.curClickObj = target;
    DoAction_FeverMode(info.isFever);
    target->SetSlotObjet(this);
    // The target's own Clear leaves its listeners alone, so one from an earlier use could still be
    // here.
    target->info.onActionResultListener = {};
    target->info.onActionFinishListener = bound(this, [this, target, inOnFinish] {
        target->object().setActive(false);
        target->info.onActionFinishListener = {};
        info.curClickObj = nullptr;
        // Only a link to this slot is cut; one that another slot has set since then stays.
        if (target->info.curSlotObj.get() == this) target->SetSlotObjet(nullptr);
        inOnFinish();
    });
}

void ClickSlot::DoAction_FeverMode(bool inBool) {
    info.isFever = inBool;
    const Interaction usual = info.curClickObj ? info.curClickObj->clickActionType : Interaction::TimeGauge;
    info.curTouchActionType = inBool ? Interaction::Touch : usual;
}

void ClickSlot::DoActionClickObject(float inTime, float inSuccessTime, OnClickResult inOnResult) {
    if (info.curTouchActionType != Interaction::TimeGauge) return DoActionTouchObject(inTime, inOnResult);
    DoActionClickGaugeObject(inTime, inSuccessTime, inOnResult);
}

void ClickSlot::DoActionClickGaugeObject(float inTime, float inSuccessTime, OnClickResult inOnResult) {
    begin({.gauge = kRing, .time = inTime, .successTime = inSuccessTime, .shrinks = true, .onResult = inOnResult});
}

void ClickSlot::DoActionTouchObject(float inTime, OnClickResult inOnResult) {
    begin({.gauge = kTapMarker, .time = inTime, .successTime = 0, .shrinks = false, .onResult = inOnResult});
}

void ClickSlot::begin(Try attempt) {
    if (info.isFinish || !info.curClickObj || !info.clickGaugeObjectParent || !info.gameCamera || !info.uiCamera)
        return;
    // An earlier try is cancelled here without a result, so two never run side by side.
    removeGauge();
    const Ref<Object> gauge = info.curClickGaugeObj = make(attempt.gauge, info.clickGaugeObjectParent);
    if (!gauge) return attempt.onResult(Result::None);

    // The target is placed for the game camera and the gauge for the UI camera, so the position
    // passes through viewport coordinates. The next line puts the gauge on whole local units: 12.6
    // becomes 13.
    gauge->setWorldPosition(info.uiCamera->fromViewport(info.gameCamera->toViewport(info.curClickObj->hitPoint())));
    gauge->setPosition({std::round(gauge->position().x), std::round(gauge->position().y), 0});
    if (attempt.shrinks) shrinkRing(gauge, 0);
    // Counting starts after a zero delay. The wait belongs to `clickGaugeTweenObj`, so removeGauge
    // can still call it off.
    clickGaugeTweenObj.AddTimer(delayReal(this, 0, [this, attempt] { count(attempt); }));
}

void ClickSlot::count(const Try& attempt) {
    clickGaugeTimer = delayReal(this, attempt.time, [this, attempt] { end(attempt, Result::TimeOver); });
    if (attempt.shrinks)
        clickGaugeTimer->onUpdateListener = bound(this, [this] {
            if (clickGaugeTimer) shrinkRing(info.curClickGaugeObj, clickGaugeTimer->percent);
        });
    if (info.curClickGaugeObj)
        Pattern::GetClassInfo(info.curClickGaugeObj)->onClickOneselfButtonListener =
            bound(this, [this, attempt] { judgeTap(attempt); });
}

void ClickSlot::judgeTap(const Try& attempt) {
    // Read before stopCounting drops the timer. With a time of 2 and a success time of 1.5, a tap
    // at 1.6 succeeds, one at 1.2 fails, and no tap by 2 ends as TimeOver. A touch try has a
    // success time of 0, so its taps succeed.
    const Result result = clickGaugeTimer->currentDuration >= attempt.successTime ? Result::Success : Result::Fail;
    stopCounting();
    DoActionOfnBlockTimingEventResult(result, info.curClickGaugeObj, {});
    // The result is told once the gauge has lingered for 0.1 seconds; it does not wait for the
    // marker, which shows for 1.5.
    clickGaugeTweenObj.AddTimer(delayReal(this, kGaugeLingers, [this, attempt, result] { end(attempt, result); }));
}

void ClickSlot::end(const Try& attempt, Result result) {
    const OnClickResult onResult = attempt.onResult;  // the try goes with its timers
    // The gauge goes before the callback runs, so a new try begun in that callback is not torn
    // down.
    removeGauge();
    onResult(result);
}

// The gauge takes a tap only while its timer runs.
void ClickSlot::stopCounting() {
    if (const TimerPtr timer = std::exchange(clickGaugeTimer, nullptr)) timer->Remove();
    if (info.curClickGaugeObj) Pattern::GetClassInfo(info.curClickGaugeObj)->onClickOneselfButtonListener = {};
}

void ClickSlot::removeGauge() {
    // Comes first, while the gauge is still at hand: a gauge kept in the cache must not hold on to
    // this try's tap listener.
    stopCounting();
    clickGaugeTweenObj.Renew();
    if (info.curClickGaugeObj) zvResourceManager::ins()->DestroyOrCache(std::exchange(info.curClickGaugeObj, nullptr));
}

void ClickSlot::DoActionOfnBlockTimingEventResult(Result inResultType, Ref<Object> inPosObject, Action<> inOnFinish) {
    const Ref<Object> marker = make(kResultMarker, info.clickGaugeObjectParent);
    if (!marker) return inOnFinish();
    if (inPosObject) marker->setWorldPosition(inPosObject->worldPosition());
    if (const auto icon = Pattern::GetClassInfo(marker)->iconSprite) {
        icon->setName(engine::valueAt(stClickGaugeResultIconResourceNameTable, static_cast<int>(inResultType)));
        icon->resizeToNatural();
    }
    giveBackAfter(this, kResultShows, marker, inOnFinish);
}

Vec3 ClickSlot::landingOf(Result result) const {
    if (result == Result::Success || result == Result::Bad) return info.curClickObj->hitPoint();
    // Fail uses the miss point, which is relative to the slot: for an unrotated, unscaled slot at
    // (10, 2, 0), a miss point of (1.5, 0.4, 0) gives (11.5, 2.4, 0). The remaining results aim at
    // the slot's own origin.
    return object().pointToWorld(result == Result::Fail ? info.curClickObj->info.missPointPos : Vec3());
}

void ClickSlot::DoActionShootBall(Result inResultType, float inTime, Action<> inOnFinish) {
    const Ref<Object> stone =
        info.isFinish || !info.curClickObj || !info.gameCamera ? nullptr : make(kStone, &object());
    if (!stone) return inOnFinish();
    stone->setLayerBelow(engine::layerNumber("Default"));
    const Vec3 start = shootBallStartPos == Vec3() ? info.gameCamera->object().worldPosition() : shootBallStartPos;
    constexpr engine::Ease ease = engine::Ease::OutCirc;
    moveTo(stone, landingOf(inResultType),
           {.time = inTime, .ease = ease, .space = engine::Space::World, .from = start});
    scaleTo(stone, 1, {.time = inTime, .ease = ease, .from = shootBallStartScale});
    // Flight, scaling and this wait all take `inTime`, so the stone is given back as it lands.
    giveBackAfter(this, inTime, stone, inOnFinish);
}

void ClickSlot::DoPauseCount(bool inBool) {
    // The countdown is not among the timers of `clickGaugeTweenObj`, so the two are paused
    // separately.
    if (clickGaugeTimer) clickGaugeTimer->DoPauseCount(inBool);
    inBool ? clickGaugeTweenObj.Pause() : clickGaugeTweenObj.Resume();
}

void ClickSlot::DoAction_Finish() {
    info.isFinish = true;
    removeGauge();
}

void ClickSlot::DoAction_Hide(Action<> inOnFinish) {
    if (!info.curClickObj) return inOnFinish();
    DoAction_Finish();
    // Left set, the flag would make begin and DoActionShootBall refuse from now on.
    info.isFinish = false;
}

}  // namespace zorvane
