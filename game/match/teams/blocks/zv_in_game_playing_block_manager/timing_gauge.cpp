// The ring that closes around a chosen special or double shot, and the player's tap on it.

#include "engine/motion/widget_tween.h"
#include "game/app/state/game_manager.h"
#include "game/content/sound_manager.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/teams/blocks/zv_in_game_playing_block_manager/zv_in_game_playing_block_manager.h"
#include "game/match/teams/blocks/zv_in_game_ui_playing_block_slot_object.h"
#include "game/match/timing/delays.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Action;
using Board = ZVInGamePlayingBlockManager;
using Pattern = UIIconTitleValuePatternObject;
using Timing = OffenceBlockTimingEventStruct;

namespace {

// Seconds after the ring starts to move at which auto play taps by itself.
constexpr float kAutoTapTime = 0.35f;
constexpr float kBreath = 0.1f;  // real seconds before the ring moves, and after the tap

// `share` of the gauge's time has passed.
void showRing(const Timing& timing, float share) {
    const Pattern::ViewInfo* gauge = Pattern::GetClassInfo(timing.timingFxObj);
    if (!gauge || !gauge->bgSprite) return;
    // The ring is drawn at 20 times its size at share 0, 10.5 times at 0.5 and its own size at 1.
    // The colour goes by curTimingTime and not by `share`, so the data has to be updated before
    // the ring is drawn.
    const float size = engine::lerp(20.f, 1.f, share);
    gauge->bgSprite->object().setScale({size, size, 1});
    gauge->bgSprite->setColour(timing.GetGaugeColor(timing.curTimingTime));
}

}  // namespace

bool Board::needsTiming(const BlockCard& card) const {
    if (!card || !card->info.isShot() || !debugSwitch.isUseOfnBlockTimingEvent) return false;
    // A double shot is timed at any group size; other shots need SPECIALBLOCK_GROUP_COUNT cards,
    // unless the all-block switch is on.
    return debugSwitch.isUseOfnBlockTimingEventAllBlock || card->is(eGamePlayingBlockType::Offence_DoubleShoot) ||
           card->groupSize() >= SPECIALBLOCK_GROUP_COUNT;
}

// The layout may name an anchor for each place, counted from 1, and one such as "4.5" for a pair there.
Board::ObjectRef Board::timingAnchor(const BlockCard& card) const {
    const std::string name =
        std::to_string(card->info.no + 1) + (card->groupSize() == POWERBLOCK_GROUP_COUNT ? ".5" : "");
    const ObjectRef anchors = viewInfo.UIFxTimingEventParentObject;
    // A layout without the named anchor puts the ring on the card's slot, and a card without a
    // slot puts it on the board itself.
    if (const ObjectRef anchor = anchors ? anchors->find(name) : nullptr) return anchor;
    return card->info.slotObject ? &card->info.slotObject->object() : &object();
}

void Board::DoActionOfnBlockTimingEvent(const BlockCard& inBlockObject, Action<> inOnFinish) {
    if (!needsTiming(inBlockObject)) return inOnFinish();
    const ObjectRef anchor = timingAnchor(inBlockObject);
    Timing& timing = info.ofnBlockTimingEventData;
    // Create() sets timingDelay and the result lists once and startGauge reads them after this
    // call, so Reset has to leave them alone.
    timing.Reset();
    timing.autoSelectTime = kAutoTapTime;
    timing.timingFxObj = zvResourceManager::ins()->Instantiate("InGame/FX/UIFX_OfnBlock_Timing", anchor);
    if (Pattern::ViewInfo* gauge = Pattern::GetClassInfo(timing.timingFxObj)) {
        timing.timingFxObj->setLayerBelow(
            engine::layerNumber(GameManager::ins()->IsPowerSaveMode() ? "Default" : "UI"));
        gauge->onClickOneselfButtonListener = [this] { DoActiveOfnBlockTimingEvent(); };
    }
    // Drawn once by hand, because updateGauge does not run until the timer starts after the
    // breath.
    showRing(timing, 0);
    timing.tweenActionObj.AddTimer(delayReal(this, kBreath, [=, this] { startGauge(anchor, inOnFinish); }));
}

void Board::startGauge(const ObjectRef& anchor, const Action<>& onFinish) {
    Timing& timing = info.ofnBlockTimingEventData;
    const Action<> end = [this, onFinish] {
        info.ofnBlockTimingEventData.removeGauge();
        onFinish();
    };
    // Runs when no tap came in time. The result is judged one second past the last listed time, so
    // a list ending in 1.2 gives 2.2, and `end` follows without the breath that a tap gets.
    timing.timingTimer = delayReal(this, timing.timingDelay, [=, this, &timing] {
        stopGauge(timing.resultTimeList.empty() ? 0 : timing.resultTimeList.back() + 1, anchor);
        end();
    });
    timing.timingTimer->onUpdateListener = [this] { updateGauge(); };
    m_onGaugeTap = [=, this, &timing] {
        // Auto play is judged at autoSelectTime itself, so a late frame at 0.37 still counts as
        // 0.35.
        stopGauge(info.isAutoPlay ? timing.autoSelectTime : timing.timingTimer->currentDuration, anchor);
        timing.tweenActionObj.AddTimer(delayReal(this, kBreath, end));
    };
}

void Board::updateGauge() {
    Timing& timing = info.ofnBlockTimingEventData;
    if (!timing.timingTimer) return;
    const float time = timing.timingTimer->currentDuration;
    // Read before SetUpdateData replaces curTimingTime, so that the event below goes out only when
    // the type changes.
    const eOfnBlockTimingEventResultType shown = timing.GetTimingResultType(timing.curTimingTime);
    timing.SetUpdateData(time);
    showRing(timing, timing.timingTimer->percent / 100);
    if (timing.curTimingResultType != shown) SendHangEvent("OnChangeOfnBlockTimingResultType", &timing);
    // Stays last, because the tap clears timingTimer, which the lines above still use.
    if (info.isAutoPlay && time >= timing.autoSelectTime) DoActiveOfnBlockTimingEvent();
}

void Board::stopGauge(float time, const ObjectRef& anchor) {
    Timing& timing = info.ofnBlockTimingEventData;
    // Needs a running timer. The member is cleared first, so a further tap or update sees null and
    // leaves the gauge alone.
    std::exchange(timing.timingTimer, nullptr)->Remove();
    timing.SetUpdateData(time);
    DoActionOfnBlockTimingEventResult(anchor);
}

void Board::DoActiveOfnBlockTimingEvent() {
    // m_onGaugeTap outlives its gauge, so the timer is the guard: a tap during the first breath or
    // after the gauge has stopped does nothing.
    if (info.ofnBlockTimingEventData.timingTimer) m_onGaugeTap();
}

void Board::DoPauseOfnBlockTimingEventTimer(bool inPause) {
    Timing& timing = info.ofnBlockTimingEventData;
    if (timing.timingTimer) timing.timingTimer->DoPauseCount(inPause);
    // The breath before the ring moves counts real time too.
    inPause ? timing.tweenActionObj.Pause() : timing.tweenActionObj.Resume();
}

void Board::DoActionOfnBlockTimingEventResult(const ObjectRef& inParent) {
    // Power saving drops the sound along with the effect; the timing result is already stored by
    // then.
    if (!debugSwitch.isUseOfnBlockTimingEvent || GameManager::ins()->IsPowerSaveMode()) return;
    const std::string path = "InGame/FX/UIFX_OfnBlock_Timing_Result";
    const ObjectRef effect = zvResourceManager::ins()->Instantiate(path, inParent);
    if (!effect) return engine::logError("(E> lFxObj == null : " + path);
    const Timing::ResultLook& look = Timing::lookOf(info.ofnBlockTimingEventData.curTimingResultType);
    Pattern::DoCreate(effect)->SetIconName(look.textSprite);
    engine::restartTweens(effect);
    delay(effect, 1.5f, [effect] { zvResourceManager::ins()->DestroyOrCache(effect); });
    if (!look.sound.empty()) SoundManager::ins()->PlayUISound(look.sound);
}

}  // namespace zorvane
