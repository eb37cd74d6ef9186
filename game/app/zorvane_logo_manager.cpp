/*
 * Plays the opening as a chain in which the end of each step starts the next: the logo fades in,
 * stays for two seconds, fades out, then the video runs and the log-in scene is loaded. Whatever
 * template or part is missing, its step is skipped, so the chain still arrives at the log-in.
 */
#include "game/app/zorvane_logo_manager.h"

#include "engine/base/numbers.h"
#include "engine/device/device.h"
#include "engine/layouts/scene.h"
#include "engine/motion/widget_tween.h"
#include "engine/widgets/video_player.h"
#include "game/app/restart.h"
#include "game/app/zorvane_application.h"

namespace zorvane {

using engine::instantiate;
using engine::Object;
using engine::Ref;

COMPONENT(ZorvaneLogoManager)

void ZorvaneLogoManager::started() {
    SetScreenResolution();
    tearDownForRestart();
    if (CIObject.empty()) return MirrowenLogoEnd();

    const Ref<Object> SaphrelLogo = instantiate(SaphrelLogoObject, UICam);
    if (SaphrelLogo) tween_FadeOut = SaphrelLogo->getBelow<engine::TweenAlpha>();
    if (!tween_FadeOut) return SaphrelLogoEnd();
    tween_FadeOut->finished.set(this, &ZorvaneLogoManager::StartWaitTwoSeconds);
    tween_FadeOut->forward();
}

// More pixels than this cost more than they show.
void ZorvaneLogoManager::SetScreenResolution() {
    constexpr int kWidest = 1560;
    engine::Screen& screen = engine::world().part<engine::Screen>();
    if (screen.width() <= kWidest) return;
    // Keeps the proportions: 3120 by 1560 becomes 1560 by 780.
    screen.setSize(kWidest, engine::toInt(screen.height() / screen.width() * kWidest));
    // Only reached when the screen was made smaller; others keep their frame rate.
    engine::device().profile.frameRate = 30;
}

engine::Routine ZorvaneLogoManager::Co_WaitForTwoSeconds() {
    co_await engine::realSeconds(2);
    EndFadeIn();
}

void ZorvaneLogoManager::EndFadeIn() {
    // The same tween now runs backward, so its end must lead on to the video instead of starting
    // the wait again.
    tween_FadeOut->finished.set(this, &ZorvaneLogoManager::SaphrelLogoEnd);
    tween_FadeOut->backward();
}

void ZorvaneLogoManager::SaphrelLogoEnd() {
    if (UIRoot) UIRoot->destroyNow();
    const Ref<Object> renderCIObject = instantiate(CIObject);
    const Ref<engine::VideoPlayer> player = renderCIObject ? renderCIObject->getBelow<engine::VideoPlayer>() : nullptr;
    // Without a player nothing would ever report an end, so the log-in follows at once.
    if (!player) return MirrowenLogoEnd();
    player->looping = false;
    player->reachedEnd.set(this, &ZorvaneLogoManager::MirrowenLogoEnd);
}

// The log-in scene brings an application object of its own. The film goes with this scene.
void ZorvaneLogoManager::MirrowenLogoEnd() {
    if (const auto application = ZorvaneApplication::existing()) application->object().destroyNow();
    engine::loadScene("Login_Renewal");
}

}  // namespace zorvane
