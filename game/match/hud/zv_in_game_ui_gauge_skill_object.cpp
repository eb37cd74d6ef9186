/*
 * Runs a skill button that fills with points and moves through statuses on which its effects and
 * clicks depend. SetGauge is the hub: it stores the points, decides whether a click counts and
 * picks the next status, which DoActionStatus keeps and DoShowFx turns into title, icon and
 * effect. A click calls the listener while the gauge is active and toggles the reservation while
 * it is not. OnActionClick puts the button into Action, and from then on SetGauge stores and draws
 * points but leaves the status alone until it is changed from elsewhere.
 */
#include "game/match/hud/zv_in_game_ui_gauge_skill_object.h"

#include "engine/motion/tween.h"
#include "engine/motion/widget_tween.h"
#include "engine/widgets/view.h"
#include "game/app/state/game_manager.h"
#include "game/match/effects/effect_controller.h"
#include "game/match/effects/effects.h"
#include "game/match/hud/hud_parts.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

using engine::Ease;
using engine::Vec3;
using Gauge = ZVInGameUIGaugeSkillObject;
using Status = Gauge::eStatusType;

COMPONENT(ZVInGameUIGaugeSkillObject)

namespace {

constexpr float kUnreadyAlpha = 0.35f;

}  // namespace

void Gauge::created() {
    const engine::Ref<engine::Object> body = object().find("Body");
    uiInfo = {.bodyParent = body,
              .iconParent = childOf(body, "iconFrame"),
              .ballIcon = childOf(body, "ball"),
              .reservationCover = childOf(body, "ReservationCover"),
              .title_on = object().find("Head/title_on/title_on"),
              .icon = partOf<engine::Texture>(body, "iconFrame/icon"),
              .gauge = partOf<engine::Sprite>(body, "gauge")};
    onClick(object().get<engine::Button>(), this, &Gauge::DoActionClick);
    effectCtr = object().get<EffectController>();
    // Comes last because it draws through uiInfo and effectCtr, which are filled above.
    SetGauge(0);
}

void Gauge::started() {
    // laidOut is captured before the first move, so each change of the screen starts from the
    // designed position and the shifts do not add up.
    const auto place = [this, laidOut = object().position()] {
        object().setPosition(ZVInGameUIManager::GetModifiedPositionByWidth(laidOut));
    };
    engine::world().part<engine::Screen>().changed.connect(this, place);
    place();
}

void Gauge::SetGauge(float value) {
    // A frozen gauge drops the points it is given, so AddGauge has no effect on it either.
    if (!info.isActive) return;
    // The old points go to gaugeBefore while the new ones are held between 0 and gaugeMax. At 90
    // of 100, AddGauge(20) leaves 90 before and 100 now.
    info.gaugeBefore = std::exchange(info.gaugeNow, std::max(0.f, std::min(value, info.gaugeMax)));
    const float fill = filledShare(info.gaugeNow, info.gaugeMax);
    info.gaugePercent = fill * 100;
    setFill(uiInfo.gauge, fill);

    const bool isBusy = info.curStatus == Status::Action || info.curStatus == Status::Cooltime;
    const bool hasRisen = info.gaugeNow > info.gaugeBefore;
    // A click counts only on a full gauge outside Action and Cooltime.
    info.isClickable = !isBusy && fill == 1;
    if (isBusy) return;
    if (fill < 1) {
        // Shows the look of None without storing it, so curStatus stays as it was unless the
        // points have risen.
        DoShowFx(Status::None);
        if (!hasRisen) return;
        DoActionStatus(Status::Add);
        pop(1.5f);
    } else if (hasRisen) {
        pop(1.5f);
        // When this effect ends, SetGauge runs again with the same points. Nothing has risen then,
        // so the last branch goes on to Invoke. Should Action have begun meanwhile, the busy check
        // returns first.
        DoActionStatus(Status::InvokeReady, bound(this, [this] { SetGauge(info.gaugeNow); }));
    } else if (info.curStatus != Status::Invoke) {
        // A gauge already in Invoke is left alone, so repeated calls do not restart its effect.
        DoActionStatus(Status::Invoke);
    }
}

void Gauge::DoActionStatus(eStatusType status, engine::Action<> inOnFinish) {
    info.curStatus = status;
    DoShowFx(status, 0, std::move(inOnFinish));
}

void Gauge::DoShowFx(eStatusType status, float time, engine::Action<> inOnFinish) {
    static constexpr std::string_view codes[] = {"None", "Add", "InvokeReady", "Invoke", "Action", "Cooltime"};
    // With no controller the finish runs at once, so a chain that waits for it still moves on.
    if (!effectCtr) return inOnFinish();

    // Before the effect, whose finish may come at once and go on to the next status.
    engine::show(uiInfo.title_on, status == Status::Invoke);
    const bool isReady = status == Status::InvokeReady || status == Status::Invoke || status == Status::Action;
    if (uiInfo.icon) uiInfo.icon->setAlpha(isReady ? 1 : kUnreadyAlpha);
    if (const engine::Ref<engine::Object> frame = uiInfo.iconParent) {
        if (status == Status::Invoke) {
            engine::playTween<engine::TweenScale>(frame, {1, 1, 1}, {1.2f, 1.2f, 1.2f}, 0.3f)->repeat =
                engine::Repeat::PingPong;
        } else if (const auto pulse = frame->get<engine::TweenScale>()) {
            // A pulse that is stopped halfway leaves the frame somewhere between 1 and 1.2, hence
            // the scale is set back.
            pulse->setEnabled(false);
            frame->setScale({1, 1, 1});
        }
    }
    // The status is the index, so codes must keep the order of eStatusType.
    const std::string_view code = codes[static_cast<int>(status)];
    // A status without an effect of its own clears those still showing.
    if (!effectCtr->HasEffect(code)) hideEffects();
    effectCtr->DoPlayEffect(code, time, std::move(inOnFinish));
}

void Gauge::pop(float fromScale) {
    // Without this an earlier pop would go on scaling the same body against the new one.
    engine::stopTweens(uiInfo.bodyParent, "scaleto");
    engine::scaleTo(uiInfo.bodyParent, 1, {.time = 0.5f, .ease = Ease::InOutBack, .from = Vec3{1, 1, 1} * fromScale});
    // DoActionActive relies on this: freezing hid the effects but kept the status, and SetGauge
    // does not restart an Invoke that is already set.
    if (info.curStatus == Status::Invoke || info.curStatus == Status::Cooltime) DoActionStatus(info.curStatus);
}

void Gauge::hideEffects() const {
    if (effectCtr) effectCtr->DoHideEffectAll();
}

void Gauge::DoActionActive(bool active) {
    if (std::exchange(info.isActive, active) == active) return;
    UpdateView();
    engine::show(uiInfo.ballIcon, !active);
    if (active) return pop(2);
    engine::stopTweens(uiInfo.ballIcon);
    engine::rotateTo(uiInfo.ballIcon, {0, 0, 720}, {.time = 1, .from = Vec3{}});
    engine::scaleTo(uiInfo.ballIcon, 1.3f, {.time = 0.5f, .ease = Ease::OutBack, .from = Vec3{0.2f, 0.2f, 0.2f}});
}

void Gauge::DoActionClick() {
    if (info.isNoUsedClick || !info.isClickable) return;
    // While frozen, isClickable keeps its last value, because SetGauge returns early. A gauge that
    // was full can therefore still be pressed to reserve the pass, and pressed again to take that
    // back.
    if (info.isActive)
        info.onClickListener();
    else if (const auto turns = GameManager::ins()->inGamePlayingManager())
        turns->ToggleReserveTeamPassSkill();
    UpdateView();
}

void Gauge::OnActionClick(engine::Action<> inOnFinish) {
    if (!uiInfo.fxInvokeObject) uiInfo.fxInvokeObject = makeFx("UIFX_LeaderSkill_touch", {.parent = &object()});
    engine::show(uiInfo.fxInvokeObject);
    delay(this, 3, [this] { engine::hide(uiInfo.fxInvokeObject); });
    // Must come before the two lines below: it calls SetGauge, which would make a full gauge
    // clickable again while the status is not yet Action.
    UpdateView();
    info.isClickable = false;
    DoActionStatus(Status::Action, std::move(inOnFinish));
}

void Gauge::UpdateView() {
    info.isActive ? SetGauge(info.gaugeNow) : hideEffects();
    const auto turns = GameManager::ins()->inGamePlayingManager();
    engine::show(uiInfo.reservationCover, turns && turns->info.reserveTeamPassSkill);
}

void Gauge::SetSkillTableData(const ZVSkillTableData& skill) { loadInto(uiInfo.icon, skill.SkillIcon); }

void Gauge::ResetGame() {
    // Values are written directly here, since SetGauge would ignore a frozen gauge. isActive,
    // gaugeMax and the listener are kept.
    DoActionStatus(Status::None);
    info.gaugeBefore = info.gaugeNow = info.gaugePercent = 0;
    info.isClickable = false;
    setFill(uiInfo.gauge, 0);
    engine::hide(uiInfo.reservationCover);
}

void Gauge::Clear() {
    hideEffects();
    // Unlike ResetGame this also drops the listener and puts gaugeMax back to 1, so both have to
    // be set again.
    info = {};
}

}  // namespace zorvane
