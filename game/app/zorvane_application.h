#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include <optional>

#include "engine/base/log.h"
#include "game/app/common/singletons.h"
#include "game/app/stored_user_settings.h"
#include "game/net/protocol/enums.h"

namespace engine {
class Activity;
}

namespace zorvane {

struct ResAccountLogin;
class PopupConsent;
class PopupNickName;
class Popup_Message;

ENUM(eServerIPType, SERVER_DEVELOPMENT = 1, SERVER_QA = 2, SERVER_LIVE = 100, SERVER_LIVE_REVIEW = 101)
ENUM(DayOfWeek, Sunday = 0, Monday = 1, Tuesday = 2, Wednesday = 3, Thursday = 4, Friday = 5, Saturday = 6)

// What the build machine writes down.
namespace Build {
inline std::string user_market_type = "ANDROID";
inline std::string server_ip_address = "SERVER_LOCALHOST_DEV";
inline std::string version = "5.0.24";
inline int version_code = 30;
}  // namespace Build

// Where the game finds its servers on the web. Only these addresses differ from one publisher to the next.
struct ServerAddresses {
    std::string downloads = "http://localhost:3080/ZorvaneGlobal/";  // text files of development builds
    std::string patches = "http://localhost:3080/patch/ZorvaneTaiwan/";
    std::map<std::string, std::string, std::less<>> MaintenanceAddress = {
        {"SERVER_LIVE_TWN", "https://localhost:3080/maintenance/checkmaintenance"},
        {"SERVER_DEVELOPMENT_TWN", "http://localhost:3080/maintenance/checkmaintenance"},
        {"SERVER_QA_TWN", "http://localhost:3080/maintenance/checkmaintenance"}};
    std::string questions = "support@localhost";  // the customer service's mail
    std::string errorReports = "developers@localhost";
    std::string playGames = "http://localhost:3080/playgames";  // the page that names the newest Play Games
};

// The build's settings and what the whole run shares: the market, the servers, the switches for features and tests.
// The log-in scene carries it; a restart begins with a new one.
class ZorvaneApplication : public zvSingleTon<ZorvaneApplication>, public StoredUserSettings {
    FIELDS(ZorvaneApplication, zvSingleTon<ZorvaneApplication>, svnRevision, isPowerLogEnable, userMarketType,
           ServerAddressType, isStorydialogSkip, AllOpenContentsOpen, isCurrentDayOfWeekChange, weekValue,
           isTrackerView, isServerEnable, EnableBundle, isBundleLocalTestMode, isForceBundleDownload, ForceDisableCheat,
           isJenkinsBuild, m_PopupNickName, m_PopupConsent)
    HANDLERS(OnCheckPermission, OnRequestPermission_Granted, OnRequestPermission_Denied, onDeniedAndDontAskAgainCall,
             OnGetAppVersion, OnCompareVersion, OnCheckGooglePlayServices, OnCheckGooglePlayServices_2, onCreateJava,
             onNetworkRefresh)
public:
    static constexpr std::string_view textFileAdress_Parent = "TextFiles";
    static constexpr std::string_view redirectionFileName = "abRedirectionAddress";
    static constexpr std::string_view ClientConfigFileName = "Config";

    inline static ServerAddresses addresses;

    // Set in the log-in scene.
    std::string svnRevision;
    bool isPowerLogEnable = false;
    ProviderType userMarketType = ProviderType::ANDROID;
    eServerIPType ServerAddressType = eServerIPType::SERVER_DEVELOPMENT;
    bool isStorydialogSkip = false;
    bool AllOpenContentsOpen = false;
    bool isCurrentDayOfWeekChange = false;  // the server clock's day is `weekValue`
    DayOfWeek weekValue = DayOfWeek::Sunday;
    bool isTrackerView = false;
    bool isServerEnable = true;
    bool EnableBundle = false;  // content comes from bundles, not from the packaged resources
    bool isBundleLocalTestMode = false;
    bool isForceBundleDownload = false;
    bool ForceDisableCheat = false;
    bool isJenkinsBuild = false;

    std::string curRedirectionAdressFile_Url;
    std::string curMaintenanceConfigFile_Url;
    std::string LoginServerAddress;  // the game server; empty: nobody to connect to
    bool isRepeatDialog = false;     // a story match shows its dialogues again
    bool isBattleTestEnable = true;
    bool isEscapeDisable = false;  // the back key does nothing

    void created() override;
    void destroyed() override;
    void started() override { SetJenkinsBuild(); }
    void focusChanged(bool focused) override;

    // When the log-in scene begins.
    void DataInit();

    const std::string& QuestionMailAddress() const { return addresses.questions; }
    // The reply of the last account log-in. Requests made from now on carry its token.
    const ResAccountLogin& AccountLoginInfo() const;  // blank before the first log-in
    void SetAccountLoginInfo(ResAccountLogin reply);

    // Folders end with "/".
    std::string GetTextFailesPath() const;
    std::string_view GetServerStr() const;
    std::string GetRedirectionFileName() const;
    std::string GetMaintenanceConfigFileName(eServerIPType curServerType) const;

    // What the servers tell a client before it connects.
    struct cClientConfigData {
        bool ServerStatus = false;  // open; otherwise `MaintenanceMsg` is for the player
        std::string MaintenanceMsg;
        std::string MinVersion;
        std::string ReviewVersion;  // who has it plays on the review server
        std::string GameServerUrl;
        std::string ReviewServerUrl;
        FIELDS(cClientConfigData, void, ServerStatus, MaintenanceMsg, MinVersion, ReviewVersion, GameServerUrl,
               ReviewServerUrl)
    };
    cClientConfigData clientConfigData;
    // Behind the loading popup, for as long as it takes: a fetch that fails is tried again.
    void InitClientConfigData(engine::Action<> _endListener);
    engine::Routine WebFileDownLoad(engine::Action<> _endListener);

    bool Check_Internet() const;
    // Without a network the player is warned and `inOnFail` runs; it is checked again when they confirm.
    void DoActionCheckInternet(engine::Action<> inOnSuccess, engine::Action<> inOnFail = {});
    // A message above everything else, with the way to try again.
    engine::Ref<Popup_Message> ShowNetReconnection(std::string_view title, std::string_view message,
                                                   engine::Action<> _actConfirm);

    // None when the scene has no such popup.
    engine::Ref<PopupNickName> ShowPopupNickName();
    engine::Ref<PopupConsent> ShowPopupConsent();

    // Whether this is an Android below API level 26.
    bool CheckAndroidVersion() const;

    // Opens a mail with an exception for the developers; the same one only once in a row.
    void HandleException(std::string_view logString, std::string_view stackTrace);
    // From now on the errors of the log are collected too, the newest first.
    void SetlogMessageReceived();
    void LogCallback(std::string_view InCondition, std::string_view InStacktrace, engine::LogLevel InType);
    std::string m_DebugText;

    // The game's own part on the phone. Its methods are called by name; it answers with messages to this object. None
    // where there is no such part: then every question below has its answer at once.
    engine::Activity* GetActivity();
    bool CallJavaFunc(std::string_view inFuncName, const std::string& inParams);

    // Files on the phone, as the log-in asks for them.
    void OnBrowseGalleryButtonPress(const engine::Action<bool>& action) const;
    void OnGrantButtonPress(engine::Action<bool> action);

    bool CheckPermission(const std::string& _permissionName);
    void CheckPermission(const std::string& _permissionName, engine::Action<bool> inResult);
    void RequestPermission(int inRequestPermissionCode, const std::string& inPermissionName, engine::Action<> _yes,
                           engine::Action<> _no);
    // Every permission that the game needs.
    bool CheckPermissionAuto();
    void CheckPermissionAuto(const engine::Action<bool>& inResult);
    void RequestPermissionAuto(engine::Action<> inOnSuccess, engine::Action<> inOnFail);

    // Notifications that the phone shows later, by their id; a new one replaces the one before.
    static constexpr int pushId_Shoes = 30001000;
    void DoSendLocalPush(int64_t inPendingTime, const std::string& inTitle, const std::string& inMessage,
                         int inPushReqId);
    void DoCancelLocalPush(const std::string& inTitle, const std::string& inMessage, int inPushReqId);
    // Those of a player who leaves the game.
    void DoSendLocalPush();
    void DoCancelLocalPush() { DoCancelLocalPush({}, {}, pushId_Shoes); }
    void SetPushableSetting();

    void SetPushTopics(bool push);  // of the player's country
    void SetNightPushTopics(bool push);
    std::string_view GetCountryCode() const;

    // The version of Play Games; "" where it is not installed. False when nobody could be asked.
    bool GetDevicePlayGamesServiceVersion(engine::Action<std::string> inOnResult);
    void GetGPGSLastestVersion(engine::Action<std::string> inOnSuccess, engine::Action<std::string> inOnError);
    void CheckGooglePlayServices(engine::Action<std::string> inOnFinish);
    void CheckGooglePlayServices_2();
    bool IsHasPlayGamesService();
    bool IsHasPlayGamesService_2() { return IsHasPlayGamesService(); }
    bool IsPlayServicesAvailable();

    // The phone's messages.
    void OnCheckPermission(const std::string& inResult);
    void OnRequestPermission_Granted(int code) { answerRequests(code, true); }
    void OnRequestPermission_Denied(int code) { answerRequests(code, false); }
    void onDeniedAndDontAskAgainCall();
    void OnGetAppVersion(const std::string& inVersion);
    void OnCompareVersion(const std::string& result);
    void OnCheckGooglePlayServices(const std::string& text);
    void OnCheckGooglePlayServices_2(const std::string& text) { OnCheckGooglePlayServices(text); }
    void onCreateJava(const std::string& text);
    void onNetworkRefresh(int type);

private:
    struct PermissionRequest {
        int code;
        engine::Action<> yes, no;
    };
    using TextAnswers = std::vector<engine::Action<std::string>>;

    void CreateAnidroidJava();
    void InitAnidroidJava();
    engine::Routine CoGrant(engine::Action<bool> action);
    engine::Routine CoLastestVersion(engine::Action<std::string> inOnSuccess, engine::Action<std::string> inOnError);
    void answerRequests(int code, bool granted);
    void DoSendLocalPush_Shoes();
    void SetJenkinsBuild();

    std::shared_ptr<const ResAccountLogin> m_accountLogin;
    std::string errorLogcontent;
    std::optional<engine::LogSink> m_formerLogSink;
    engine::Ref<PopupNickName> m_PopupNickName;
    engine::Ref<PopupConsent> m_PopupConsent;

    engine::Activity* curActivity = nullptr;
    bool m_focused = true;
    // Who waits for an answer of the phone. Checks are answered in their order, a version tells all who asked for it.
    std::deque<engine::Action<bool>> onCheckPermissionListener;
    std::vector<PermissionRequest> m_permissionRequests;
    TextAnswers onResult_GetDevicePlayGamesServiceVersion;
    TextAnswers onFinishListener_CompareVersion;
};

}  // namespace zorvane
