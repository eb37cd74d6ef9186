/*
 * Receives animation events on a body and either moves the match camera or passes them by name to
 * the parent object. The camera handlers go through camera(), which gives none in power-save mode,
 * and showFx and CameraZoom ask isWatched themselves. Everything sent to the character goes
 * through tell.
 */
#include "game/match/effects/zorvane_ani_event_controller.h"

#include "engine/motion/tween.h"
#include "game/app/state/game_manager.h"
#include "game/match/combat/body_markers.h"
#include "game/match/combat/throws/zv_in_game_ball_controller.h"
#include "game/match/effects/effects.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

COMPONENT(ZorvaneAniEventController)

namespace {

bool isWatched() { return !GameManager::ins()->IsPowerSaveMode(); }

// None outside a match, and while nobody watches.
engine::Ref<ZVInGameCameraController> camera() { return isWatched() ? ZVInGameCameraController::existing() : nullptr; }

}  // namespace

// Sends to the direct parent; without one the event is dropped.
void ZorvaneAniEventController::tell(std::string_view method, const engine::Argument& argument) {
    if (const engine::Ref<engine::Object> character = object().parent()) character->send(method, argument);
}

void ZorvaneAniEventController::CameraZoom(float value) {
    if (isWatched()) tell("OnCameraZoom", value);
}

void ZorvaneAniEventController::CameraZoom_Dead(float value) {
    // Aims at the marker below the body, and does nothing if the body has none.
    const auto centre = object().getBelow<DummyCenter>();
    if (camera() && centre) camera()->FocusTargetWithFov(&centre->object(), value, 0.2f);
}

void ZorvaneAniEventController::CameraZoom_MapCenter() {
    const auto play = GameManager::ins()->inGamePlayingManager();
    if (!camera() || !play) return;
    engine::stopTweens(camera(), "shake");
    camera()->DoFocusTargetWithFov_Default(&play->object());
}

void ZorvaneAniEventController::CameraZoom_Ball(float value) {
    const auto play = GameManager::ins()->inGamePlayingManager();
    if (!camera() || !play) return;
    // Shake tweens on the camera end before it is aimed anew, even when there is no ball to aim
    // at.
    engine::stopTweens(camera(), "shake");
    if (play->info.ballCtr) camera()->FocusTargetWithFov(&play->info.ballCtr->object(), value);
}

void ZorvaneAniEventController::CameraShake(float inDuration) {
    engine::shake(camera(), {0.5f, 0, 0.5f}, {.time = inDuration});
}

void ZorvaneAniEventController::showFx(std::string_view method, const std::string& key) {
    if (!isWatched() || key.empty()) return;
    tell(method, key);
    // Comes on top of the message, so with a parent that also plays the effect it would appear
    // twice.
    if (isTestShowFx) playFx(key, {.parent = &object()});
}

}  // namespace zorvane
