/*
 * Prepares the log-in scene and decides whether this device and this version may go on to the
 * servers. DataInit resets the scene and starts the services; the checks for permission, Play
 * Games, version and maintenance then each call their callback to let the flow continue, or show a
 * message that takes its place. VersionCheck gathers its findings in VersionCheckData and judges
 * them together once the client configuration has come. That configuration also supplies the login
 * server's address, so it has to be read before the connection is made.
 */
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/state/game_manager.h"
#include "game/app/zorvane_application.h"
#include "game/login/platform_settings.h"
#include "game/login/zorvane_google_login_manager.h"
#include "game/login/zorvane_tracker.h"
#include "game/login/zv_intro_pref.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/login/zv_store_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::device;
using engine::hide;

namespace {

constexpr const char* strKEY_PERMISSION_STORAGE = "ZV_PERMISSION_STORAGE";
constexpr const char* kPlayGamesPackage = "com.google.android.play.games";
constexpr float kLongestMaintenanceCheck = 1;

struct WwebData {
    std::string result, title, message, link_url, start, expire;
    FIELDS(WwebData, void, result, title, message, link_url, start, expire)
};

bool isAndroid() { return device().profile.platform == engine::Platform::Android; }

void quit() { engine::world().quit(); }

std::string versionText(const ZorvaneApplication& application) {
    std::string text = "ver " + device().profile.applicationVersion;
    if (!application.svnRevision.empty()) text += "." + application.svnRevision;
    if (application.ServerAddressType == eServerIPType::SERVER_LIVE) return text;
    return engine::format("{0} {1} {2}", text, engine::enumName(application.ServerAddressType),
                          engine::enumName(application.userMarketType));
}

// None when a part is no number.
std::optional<std::vector<int>> partsOf(std::string_view version) {
    std::vector<int> parts;
    for (const std::string& text : engine::split(version, ".")) {
        const std::optional<int> part = engine::parseNumber<int>(text);
        if (!part) return std::nullopt;
        parts.push_back(*part);
    }
    return parts;
}

}  // namespace

bool isVersionAllowed(std::string_view version, std::string_view minVersion) {
    auto own = partsOf(version);
    const auto oldest = partsOf(minVersion);
    // Refuses when either text is unreadable or the minimum has fewer parts than the version. A
    // shorter version is filled up with zeros and compared part by part as numbers: 1.10 against
    // 1.9.5 becomes 1,10,0 against 1,9,5 and passes, while 1.2 against 1.2.1 becomes 1,2,0 and
    // fails.
    if (!own || !oldest || oldest->size() < own->size()) return false;
    own->resize(oldest->size());
    return *own >= *oldest;
}

bool IsiOSMinVersion() {
    std::string system = device().profile.systemText;
    for (const char* word : {"iOS", "iPhone", " "}) system = engine::replaceAll(system, word, "");
    // "iOS 12.4" becomes "12.4", whose first part 12 is too low; "iOS 13.1" passes. A text that
    // gives no number counts as 13 and passes too.
    return engine::parseNumber<int>(engine::split(system, ".").front()).value_or(13) > 12;
}

void zvLoginManager::DataInit(const Done& done) {
    const auto application = ZorvaneApplication::Instance();
    // The intro may have left the world at triple speed.
    engine::world().setTimeScale(1);
    device().profile.staysAwake = true;
    setText(laDevVersion, versionText(*application));
    hide(btnTouchLogin);
    InitLoadingBar(false);
    ServerLoadingText(false);
    VersionCheckData = {};
    bindButtons();
    engine::show(prefIntro);

    application->DataInit();
    zvStoreManager::Instance()->InitStore();
    // The token comes by callback, so registrationId can still be empty when AccountCreate sends
    // it.
    device().services.push.askToken(bound(this, [this](const std::string& token) { registrationId = token; }));
    ZorvaneGoogleLoginManager::Instance()->InitGoogle();
    ZorvaneTracker::Instance()->OnStart();
    AdvertisingId = device().profile.advertisingId;
    GameManager::ins()->_isFirstRunApp = true;
    done();
}

void zvLoginManager::bindButtons() {
    onClick(btnTouchLogin, this, &zvLoginManager::OnClickTouchScreen);
    onClick(btnPermissionCheck, this, &zvLoginManager::OnClickPermissionCheck);
    // The first entry names std::pair so that the others can be plain braces; every handler
    // therefore needs the same signature. The buttons start hidden, and the sign-in flow shows
    // those it offers.
    for (const auto& [button, signIn] : {std::pair{btnGuestLogin, &zvLoginManager::OnClickGuestLogin},
                                         {btnLudoviaLogin, &zvLoginManager::OnClickLudoviaLogin},
                                         {btnFaceBookLogin, &zvLoginManager::OnClickFaceBookLogin},
                                         {btnGoogleLogin, &zvLoginManager::OnClickGoogleLogin},
                                         {btnGameCenterLogin, &zvLoginManager::OnClickGameCenterLogin},
                                         {btnGameSingInWithAppleLogin, &zvLoginManager::OnClickAppleLogin}}) {
        onClick(button, this, signIn);
        hide(button);
    }
}

void zvLoginManager::CheckPermission(Done done) {
    if (!isAndroid()) return done();
    ZorvaneApplication::Instance()->OnBrowseGalleryButtonPress(
        [&](bool isHeld) { isHeld ? done() : engine::show(texPermissionWindow); });
}

void zvLoginManager::OnClickPermissionCheck() {
    ZorvaneApplication::Instance()->OnGrantButtonPress(bound(this, [this](bool isGranted) {
        if (CurrentLoginStep != Step::CheckPermission) return;
        // After a refusal the permission window stays open and the step does not change, so the
        // player can press the button again.
        if (!isGranted) return tell("Commodity_Msg_Notice", "Commodity_Msg_PermissionStorage", {});
        hide(texPermissionWindow);
        device().settings.setInt(strKEY_PERMISSION_STORAGE, 1);
        goTo(Step::Check_GPGS);
    }));
}

void zvLoginManager::CheckGooglePlayServices(Report report) {
    if (!isAndroid()) return report(true);
    setText(laLoadingPer, GetUIText("InspectionMsg_GooglePlayService"));
    const auto judge = [report](const std::string& version) {
        // An empty version means that Play Games was not found. Confirming the message opens its
        // store page and reports false.
        if (!version.empty()) return report(true);
        windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"), GetUIText("InspectionMsg_NoPlayGames"),
                                          [report] {
                                              device().outside.open(platformSettings.marketLink + kPlayGamesPackage);
                                              report(false);
                                          });
    };
    ZorvaneApplication::Instance()->DoActionCheckInternet(
        [judge] { ZorvaneApplication::Instance()->GetDevicePlayGamesServiceVersion(judge); });
}

void zvLoginManager::VersionCheck(Done done) {
    setText(laLoadingPer, GetUIText("InspectionMsg_AppVersion"));
    // Answers before it returns, so InternetCondition is set by the time the configuration arrives
    // and is judged below.
    Check_Internet([this](bool isOnline) { VersionCheckData.InternetCondition = isOnline; });
    Check_ClientVersion([this, done] {
        const auto application = ZorvaneApplication::Instance();
        const auto& config = application->clientConfigData;
        // The order decides which message is seen: maintenance first, then the connection, then
        // the version. A build on the review server passes the maintenance test, because
        // Check_ClientVersion has changed the server type by now.
        if (!config.ServerStatus && application->ServerAddressType != eServerIPType::SERVER_LIVE_REVIEW)
            return void(
                windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"), config.MaintenanceMsg, quit));
        if (!VersionCheckData.InternetCondition)
            return tell("Commodity_Msg_Notice", "BUNDLE_MESSAGE_INTERNET_CHECK", then(Step::VersionCheck));
        if (VersionCheckData.ClientVersionCondition) return done();
        tell("Commodity_Msg_Notice", "Commodity_Msg_NewVersionNotice", [this] {
            // Leaving the step makes connectAs and the other methods that test it ignore answers
            // that are still to come.
            CurrentLoginStep = Step::None;
            openStorePage();
            testPhotonServer::GoLogoScene(false);
        });
    });
}

void zvLoginManager::Check_Internet(const Report& report) { report(CheckStepCondition()); }

void zvLoginManager::Check_ClientVersion(Done done) {
    const auto application = ZorvaneApplication::Instance();
    application->InitClientConfigData(bound(this, [this, application, done] {
        const auto& config = application->clientConfigData;
        const std::string& version = device().profile.applicationVersion;
        VersionCheckData.ClientVersionCondition = true;
        // An exact match with the review version wins over everything else and skips the minimum
        // version. Otherwise the minimum and the normal address count only while the servers are
        // up; when they are down, the condition stays true and VersionCheck shows the maintenance
        // message.
        if (config.ReviewVersion == version) {
            application->ServerAddressType = eServerIPType::SERVER_LIVE_REVIEW;
            application->LoginServerAddress = config.ReviewServerUrl;
            GameManager::ins()->SetReviewServerConnect();
            application->curRedirectionAdressFile_Url = application->GetRedirectionFileName();
        } else if (config.ServerStatus) {
            VersionCheckData.ClientVersionCondition = isVersionAllowed(version, config.MinVersion);
            application->LoginServerAddress = config.GameServerUrl;
        }
        done();
    }));
}

// The address and the callback are taken by value because the routine outlives the call that
// starts it.
engine::Routine zvLoginManager::CheckWebData(std::string address, Done endListener) {
    const engine::WebCall call = device().web.get(address);
    const double end = engine::world().time().realNow + kLongestMaintenanceCheck;
    co_await engine::until([&] { return call.done() || engine::world().time().realNow > end; });
    // Being late, failing and sending unreadable text all end in an empty result, so a silent
    // maintenance page does not keep players out. Any result but the two names below shows the
    // message, and endListener is not called.
    const bool answered = call.done() && call.error().empty();
    const WwebData data = engine::fromJson<WwebData>(answered ? call.text() : "{}").value_or(WwebData());
    if (data.result.empty() || data.result == "NotFoundServerMaintenance" || data.result == "PassServerMaintenance")
        co_return endListener();
    windows().ShowPopupConfirmMessage(data.title, data.message, [link = data.link_url] {
        if (link.empty()) return quit();
        device().outside.open(link);
        testPhotonServer::GoLogoScene(false);
    });
}

}  // namespace zorvane
