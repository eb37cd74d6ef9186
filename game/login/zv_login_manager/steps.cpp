/*
 * Drives the log-in scene as a chain of steps, from the first online check to the change of scene.
 * goTo records the step, NextStep checks that the device is online, and enter starts the step's
 * work, usually with a callback that leads to the next one. CurrentLoginStep is set before the
 * check, so a step that meets no connection is tried again once the player confirms the message.
 * The chain rests at ReadyToLobby until a touch, while update handles the back key.
 */
#include "engine/device/device.h"
#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/phone/attribution.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_scene.h"
#include "game/content/mini_game_sliding_puzzle.h"
#include "game/content/sound_manager.h"
#include "game/login/saphrel_event.h"
#include "game/login/zorvane_tracker.h"
#include "game/login/zv_intro_pref.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/login/zv_user_config_manager.h"
#include "game/match/timing/delays.h"
#include "game/net/connection/test_photon_server.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/lobby/popup_consent.h"
#include "game/ui/lobby/popup_nick_name.h"
#include "game/ui/lobby/tutorial/tutorial_manager.h"

namespace zorvane {

using engine::hide;
using engine::show;

COMPONENT(zvLoginManager)

namespace {

constexpr int kIntroBgm = 1;
constexpr int kTitleBgm = 2;

// Both Apple account types send the same event. An account type that is not listed here sends no
// log-in event.
constexpr std::pair<AccountType, eAppsFlyerLogin> kLoginEvents[] = {
    {AccountType::GUEST, eAppsFlyerLogin::Login_Guest},
    {AccountType::FACEBOOK, eAppsFlyerLogin::Login_Facebook},
    {AccountType::GOOGLE_PLUS, eAppsFlyerLogin::Login_Google},
    {AccountType::APPLE_GAMECENTER, eAppsFlyerLogin::Login_Apple},
    {AccountType::APPLE_ID, eAppsFlyerLogin::Login_Apple},
    {AccountType::LUDOVIA, eAppsFlyerLogin::Login_ludovia}};

// A popup that exists but has been hidden, as the consent popup is after closing, does not count
// as shown.
bool isShown(const auto& popup) { return popup && popup->object().activeInScene(); }

}  // namespace

// Activation has to wait for initialisation, so it runs directly only if that was done before, and
// otherwise from the callback. The second callback stops game time while the game is not shown.
void zvLoginManager::created() {
    engine::Facebook& facebook = engine::device().services.facebook;
    if (facebook.initialised()) return facebook.activate();
    facebook.initialise([&facebook] { facebook.activate(); },
                        [](bool isGameShown) { engine::world().setTimeScale(isGameShown ? 1 : 0); });
}

void zvLoginManager::started() {
    windows().SetEscapeDisableUseWindow(*this, true);  // the back key is this scene's own
    // If the intro cannot be instantiated, prefIntro stays empty; playIntro and endIntro both
    // allow for that.
    if (const auto intro = engine::instantiate("StartLoading/LocalPopup/IntroPref", goParentIntro))
        prefIntro = intro->get<zvIntroPref>();
    hide(btnTouchLogin);
    hide(btnGuestLogin);
    hide(btnLudoviaLogin);
    hide(videoSkipButton);
    InitLoadingBar(false);
    ServerLoadingText(false);
    zvOutGameUIMng::Instance()->ShowLoadingPopup(false);
    GameManager::ins()->Initialize();
    StartGame();
}

void zvLoginManager::StartGame() {
    if (!CheckStepCondition()) {
        // The loading popup would lie over the message, and no text is loaded yet.
        zvOutGameUIMng::Instance()->HideLoadingPopup(false);
        // SettingStartDB runs first because tell looks its texts up by id. Confirming starts
        // StartGame from the top, so the message comes back until the device is online.
        return ZorvaneDataStorage::Instance()->SettingStartDB(bound(
            this, [this] { tell("BUNDLE_MESSAGE_ALERT", "BUNDLE_MESSAGE_NETWORK_CHECK", [this] { StartGame(); }); }));
    }
    const auto application = ZorvaneApplication::Instance();
    if (application->isServerEnable)
        testPhotonServer::Instance()->CreateAndRegisterResponseHandler(application->LoginServerAddress);
    goTo(Step::InitUserDB);
}

void zvLoginManager::goTo(Step step) {
    CurrentLoginStep = step;
    NextStep();
}

zvLoginManager::Done zvLoginManager::then(Step step) {
    return bound(this, [this, step] { goTo(step); });
}

zvLoginManager::Report zvLoginManager::thenEither(Step success, Step failure) {
    return bound(this, [=, this](bool succeeded) { goTo(succeeded ? success : failure); });
}

void zvLoginManager::tell(std::string_view titleId, std::string_view textId, Done confirmed) {
    windows().ShowPopupConfirmMessage(GetUIText(titleId), GetUIText(textId), bound(this, std::move(confirmed)));
}

// The end of the session has its own message, and leaves nothing to try again.
void zvLoginManager::offerRetry(Done retry) {
    if (testPhotonServer::Instance()->hasEnded()) return;
    tell("Commodity_Msg_Notice", "NetworkMsg_TryReconnection", std::move(retry));
}

void zvLoginManager::NextStep() {
    // Connectivity is tested anew for each step. If it fails at LoadServerData, for example, that
    // stays the current step, and confirming the message enters it again rather than starting the
    // chain over.
    if (CheckStepCondition()) return enter(CurrentLoginStep);
    zvOutGameUIMng::Instance()->HideLoadingPopup(false);
    testPhotonServer::Instance()->wait.Begin(ConnectionWait::For::Internet);
    tell("BUNDLE_MESSAGE_ALERT", "BUNDLE_MESSAGE_INTERNET_CHECK", [this] {
        // The wait is ended before trying again, since NextStep begins it anew if there is still
        // no connection.
        testPhotonServer::Instance()->wait.Begin(ConnectionWait::For::Nothing);
        NextStep();
    });
}

void zvLoginManager::enter(Step step) {
    switch (step) {
        case Step::InitUserDB:
            return zvUserConfigManager::SetUserDB([this](const cUserConfigData&) { goTo(Step::LoadStartDB); });
        case Step::LoadStartDB:
            return ZorvaneDataStorage::Instance()->SettingStartDB(bound(this, [this] {
                ZorvaneTracker::Instance()->SetData();
                goTo(Step::InitSetting);
            }));
        case Step::InitSetting:
            return DataInit(then(Step::IntroEnd));
        case Step::IntroPlay:
            return playIntro();
        case Step::IntroEnd:
            return endIntro();
        case Step::CheckPermission:
            return CheckPermission(then(Step::Check_GPGS));
        case Step::Check_GPGS:
            // The chain does not reach VersionCheck until the check succeeds; a failed one is
            // repeated by way of delay.
            return CheckGooglePlayServices(bound(this, [this](bool isInstalled) {
                isInstalled ? goTo(Step::VersionCheck) : void(delay(this, 0, then(Step::Check_GPGS)));
            }));
        case Step::VersionCheck:
            return VersionCheck(then(Step::LoadBundleReady));
        case Step::LoadBundleReady:
            // The title music waits for this answer. Without bundles, LoadBundleStart is passed
            // over.
            return InitBundleCheck([this](bool usesBundles) {
                SoundManager::ins()->PlayBGM(kTitleBgm, 1, 0, true);
                goTo(usesBundles ? Step::LoadBundleStart : Step::LoadBundleEnd);
            });
        case Step::LoadBundleStart:
            return LoadBundleStart(then(Step::LoadBundleEnd));
        case Step::LoadBundleEnd:
            // The next step is entered before the video player is removed, so the removal runs
            // after whatever that step does at once.
            goTo(Step::LoadResourcesReady);
            return RemoveBundleVideoPlayer();
        case Step::LoadResourcesReady:
            return TableLoadReady(then(Step::LoadResourcesStart));
        case Step::LoadResourcesStart:
            return void(run(TableDataLoadStart(then(Step::LoadResourcesEnd))));
        case Step::LoadResourcesEnd:
            // With a puzzle present the chain halts here: the puzzle is told that loading has
            // finished, and the move to ServerConnectReady is not made by this step.
            return slidingPuzzle ? slidingPuzzle->OnResourceLoadFinished() : goTo(Step::ServerConnectReady);
        case Step::ServerConnectReady:
            return chooseSignIn();
        case Step::UserConsentWindow:
            return askConsent();
        case Step::CreateNickName:
            return askName();
        case Step::GameServerConnect:
            return GameServerConnect(bound(this, [this](bool connected) { onConnected(connected); }));
        case Step::AccountCheck:
            return AccountCheck([this](bool known, ResponseResult result) { onAccountChecked(known, result); });
        case Step::AccountLogin:
            return ReqDataAccountLogin([this](bool success, ResponseResult result) { onLoggedIn(success, result); });
        case Step::LoadServerData:
            ServerLoadingText(true);
            return InitServerData();
        case Step::ReadyToLobby:
            return readyToLobby();
        // Steps without a case, such as Waiting, start nothing and leave the chain at rest.
        default:
            return;
    }
}

void zvLoginManager::playIntro() {
    SoundManager::ins()->PlayBGM(kIntroBgm, 1, 0, true);
    if (!prefIntro) return goTo(Step::IntroEnd);
    // Both outcomes lead to IntroEnd, so it makes no difference how the intro ends. The callback
    // is handed over before Play, so it is in place when playing starts.
    prefIntro->Init(thenEither(Step::IntroEnd, Step::IntroEnd));
    prefIntro->Play();
}

void zvLoginManager::endIntro() {
    engine::world().setTimeScale(1);
    // InitSetting leads straight here, so the intro made in started() is destroyed even if it was
    // not played. The exchange empties prefIntro first, which keeps the member from pointing at a
    // destroyed object.
    if (prefIntro) std::exchange(prefIntro, {})->object().destroy();
    zvOutGameUIMng::Instance()->HideLoadingPopup(false);
    goTo(Step::CheckPermission);
}

void zvLoginManager::askConsent() {
    const auto application = ZorvaneApplication::Instance();
    popupConsent = application->ShowPopupConsent();
    // No popup means there is nothing to ask, and the chain goes on to the name at once.
    if (!popupConsent) return goTo(Step::CreateNickName);
    // The player's choice is copied into the application before SavePushableSetting, which would
    // otherwise save the former value.
    popupConsent->ACT_CONFIRM = bound(this, [this, application] {
        application->isNightPush = popupConsent->isAdvertising;
        application->SavePushableSetting();
        SendAFUnique(eAppsFlyerUnique::Terms_Agreement);
        goTo(Step::CreateNickName);
    });
    // Closing without confirming does not move the chain on; the sign-in is dropped instead.
    popupConsent->ACT_CLOSE = bound(this, [this](engine::Ref<engine::Object> popup) {
        hide(popup);
        forgetSignIn();
    });
}

void zvLoginManager::readyToLobby() {
    ServerLoadingText(false);
    InitLoadingBar(false);
    show(btnTouchLogin);
    TutorialManager::ins()->Clear();
    SaphrelEvent::SendEvent(SaphrelEventType::RunApp, {"", "", engine::device().profile.applicationVersion});
    // Account types appear once each in the table, so at most one event is sent.
    for (const auto& [type, event] : kLoginEvents)
        if (type == ZorvaneApplication::Instance()->userAccountType()) SendAFLogin(event);
    GameManager::ins()->UserInfoInitialize();
}

void zvLoginManager::OnClickTouchScreen() {
    ZorvaneTracker::Instance()->SendEvent("Scene_Login_Touch", std::string());
    if (!CheckStepCondition()) return toast("BUNDLE_MESSAGE_INTERNET_CHECK");
    if (CurrentLoginStep != Step::ReadyToLobby) return;
    // Leaving ReadyToLobby before the scene changes makes a second touch stop at the check above,
    // so the change is not started twice.
    CurrentLoginStep = Step::Waiting;
    ZorvaneTimeManager::Instance()->SetClientConnectTime();
    ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
}

void zvLoginManager::ServerLoadingText(bool shown) { show(ParentServerConnect, shown); }

bool zvLoginManager::CheckGameReady() const { return ZorvaneDataStorage::Instance()->isDataLoadComplate; }

bool zvLoginManager::CheckStepCondition() const { return engine::device().profile.online(); }

void zvLoginManager::update() {
    // A press of the back key does one thing: it closes the consent popup, else the name popup,
    // else the quit popup, and if none of these is there it opens the quit popup.
    if (!engine::touches().keyDown("Escape") || ZorvaneApplication::Instance()->isEscapeDisable) return;
    if (isShown(popupConsent)) return popupConsent->ClosePopup();
    if (isShown(popupNickName)) return popupNickName->ClosePopup();
    // The member is emptied as the popup is closed, so the next press opens a new one.
    if (popupApplicationQuit) return std::exchange(popupApplicationQuit, {})->OnClickClose();
    popupApplicationQuit = windows().ShowPopupApplicationClose();
}

}  // namespace zorvane
