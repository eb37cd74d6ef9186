#pragma once

#include <map>
#include <string>
#include <string_view>

#include "game/app/singletons.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/enums.h"

namespace zorvane {

class PopupConsent;
class PopupNickName;

ENUM(eServerIPType, SERVER_DEVELOPMENT = 1, SERVER_QA = 2, SERVER_LIVE = 100, SERVER_LIVE_REVIEW = 101)
ENUM(DayOfWeek, Sunday = 0, Monday = 1, Tuesday = 2, Wednesday = 3, Thursday = 4, Friday = 5, Saturday = 6)

// What the build machine writes down.
namespace Build {
inline std::string user_market_type;
inline std::string server_ip_address;
}  // namespace Build

// Where the game finds its servers on the web. Only these addresses differ from one publisher to the next.
struct ServerAddresses {
    std::string downloads = "http://localhost:3080/ZorvaneGlobal/";  // text files of development builds
    std::string patches = "http://localhost:3080/patch/ZorvaneTaiwan/";
    std::map<std::string, std::string, std::less<>> maintenance = {
        {"SERVER_LIVE_TWN", "https://localhost:3080/maintenance/checkmaintenance"},
        {"SERVER_DEVELOPMENT_TWN", "http://localhost:3080/maintenance/checkmaintenance"},
        {"SERVER_QA_TWN", "http://localhost:3080/maintenance/checkmaintenance"}};
    std::string questions = "support@localhost";  // the customer service's mail
    std::string errorReports = "developers@localhost";
};

// The build's settings and what the whole run shares: the market, the servers, the switches for features and tests.
// The log-in scene carries it; a restart begins with a new one.
class ZorvaneApplication : public zvSingleTon<ZorvaneApplication> {
    FIELDS(ZorvaneApplication, zvSingleTon<ZorvaneApplication>, svnRevision, isPowerLogEnable, userMarketType,
           ServerAddressType, isStorydialogSkip, AllOpenContentsOpen, isCurrentDayOfWeekChange, weekValue,
           isTrackerView, isServerEnable, EnableBundle, isBundleLocalTestMode, isForceBundleDownload, ForceDisableCheat,
           isJenkinsBuild, m_PopupNickName, m_PopupConsent)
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
    void started() override { SetJenkinsBuild(); }

    const std::string& QuestionMailAddress() const { return addresses.questions; }
    // The reply of the last account log-in. Requests made from now on carry its token.
    const ResAccountLogin& AccountLoginInfo() const { return m_accountLogin; }
    void SetAccountLoginInfo(ResAccountLogin reply);

    // How the player signed in last, and the account's key; kept on the device, the key among its credentials.
    AccountType userAccountType() const;
    void SetUserAccountType(AccountType type);
    std::string UserKey() const;
    void SetUserKey(const std::string& key);

    // Folders end with "/".
    std::string GetTextFailesPath() const;
    std::string_view GetServerStr() const;
    std::string GetRedirectionFileName() const;
    std::string GetMaintenanceConfigFileName(eServerIPType curServerType) const;

    // None when the scene has no such popup.
    engine::Ref<PopupNickName> ShowPopupNickName();
    engine::Ref<PopupConsent> ShowPopupConsent();

    // Whether this is an Android below API level 26.
    bool CheckAndroidVersion() const;

    // A message above everything else, with the way to try again.
    void ShowNetReconnection(std::string_view title, std::string_view message, engine::Action<> actConfirm);

    // Opens a mail with an exception for the developers; the same one only once in a row.
    void HandleException(std::string_view logString, std::string_view stackTrace);

private:
    void SetJenkinsBuild();

    ResAccountLogin m_accountLogin;
    std::string errorLogcontent;
    engine::Ref<PopupNickName> m_PopupNickName;
    engine::Ref<PopupConsent> m_PopupConsent;
};

}  // namespace zorvane
