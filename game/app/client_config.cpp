/*
 * Fetches the client configuration over the web and tries again until it has one.
 * InitClientConfigData starts the WebFileDownLoad routine, whose rounds go from connection check
 * to download to parsing; a failure in the last two leads to a pause and a new round. The end
 * listener runs once, after clientConfigData is filled, and is never told of a failure.
 */
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "game/app/zorvane_application.h"
#include "game/match/timing/delays.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/popup_message.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

namespace {

constexpr float kFirstPause = 1, kLongestPause = 30;  // seconds between attempts

}  // namespace

void ZorvaneApplication::InitClientConfigData(engine::Action<> _endListener) {
    zvOutGameUIMng::Instance()->ShowLoadingPopup(false);
    run(WebFileDownLoad(std::move(_endListener)));
}

engine::Routine ZorvaneApplication::WebFileDownLoad(engine::Action<> _endListener) {
    // With these limits the pauses run 1, 2, 4, 8, 16 and then 30 seconds, as 32 is cut to the
    // limit.
    for (float pause = kFirstPause;; pause = std::min(2 * pause, kLongestPause)) {
        // Shared because the popup's callbacks keep copies and may set it long after
        // DoActionCheckInternet has returned.
        const auto online = std::make_shared<bool>(false);
        // The loading popup would take the touches that are meant for the warning.
        DoActionCheckInternet([online] { *online = true; },
                              [] { zvOutGameUIMng::Instance()->HideLoadingPopup(false); });
        // Must be read before the wait, after which the flag is true in any case; it tells whether
        // the loading popup was hidden and has to come back.
        const bool warned = !*online;
        const engine::Wait reached = engine::until([online] { return *online; });
        co_await reached;
        if (warned) zvOutGameUIMng::Instance()->ShowLoadingPopup(false);

        const engine::WebCall call = engine::device().web.get(curMaintenanceConfigFile_Url);
        co_await engine::until([&call] { return call.done(); });
        std::string why = call.error();
        if (why.empty()) {
            if (auto config = engine::fromJson<cClientConfigData>(call.text(), engine::Keys::Exact, &why)) {
                clientConfigData = std::move(*config);
                zvOutGameUIMng::Instance()->HideLoadingPopup(false);
                _endListener();
                co_return;
            }
        }
        engine::logWarning(engine::format("the client configuration is asked for again in {0} s: {1}", pause, why));
        co_await engine::realSeconds(pause);
    }
}

bool ZorvaneApplication::Check_Internet() const { return engine::device().profile.online(); }

void ZorvaneApplication::DoActionCheckInternet(engine::Action<> inOnSuccess, engine::Action<> inOnFail) {
    if (Check_Internet()) return inOnSuccess();
    // Both callbacks are captured by value, since the player may confirm long after the caller has
    // returned; inOnFail runs again on each check that fails.
    const auto again = [=, this] { DoActionCheckInternet(inOnSuccess, inOnFail); };
    windows().ShowPopupConfirmMessage(GetUIText("BUNDLE_MESSAGE_ALERT"), GetUIText("BUNDLE_MESSAGE_INTERNET_CHECK"),
                                      bound(this, [=, this] { delay(this, 0, again); }));
    inOnFail();
}

engine::Ref<Popup_Message> ZorvaneApplication::ShowNetReconnection(std::string_view title, std::string_view message,
                                                                   engine::Action<> _actConfirm) {
    const engine::Ref<PopupBase> popup = windows().ShowPopup(ePopup::Popup_Message, true);
    const engine::Ref<Popup_Message> shown = dynamic_cast<Popup_Message*>(popup.get());
    if (!shown) return nullptr;
    shown->SetPanelDepth(WindowManager::DEPTH_POPUP_SYSTEM);
    shown->SetData(title, message, std::move(_actConfirm));
    return shown;
}

}  // namespace zorvane
