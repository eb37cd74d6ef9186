/*
 * Holds what the whole application shares: the chosen server and market, the addresses of its text
 * files, the log-in reply and the error reports. SetJenkinsBuild can override server and market,
 * and DataInit derives the file addresses from them, so the choice must stand before DataInit
 * runs. Once SetlogMessageReceived has hooked the log, messages pass through LogCallback and then
 * on to the former sink.
 */
#include "game/app/zorvane_application.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/device/device.h"
#include "engine/widgets/widget.h"
#include "game/app/state/game_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/net/protocol/account_records.h"
#include "game/net/protocol/base_records.h"
#include "game/ui/lobby/popup_consent.h"
#include "game/ui/lobby/popup_nick_name.h"

namespace zorvane {

using engine::enumName;
using engine::format;

COMPONENT(ZorvaneApplication)

void ZorvaneApplication::created() {
    zvSingleTon::created();
    sessionToken.reset();
}

void ZorvaneApplication::destroyed() {
    // The sink installed here captures this object, so it must not outlive it. Nothing is restored
    // if none was installed.
    if (m_formerLogSink) engine::setLogSink(*m_formerLogSink);
}

void ZorvaneApplication::DataInit() {
    // Both live servers turn the battle test off, whatever was set before.
    if (ServerAddressType == eServerIPType::SERVER_LIVE || ServerAddressType == eServerIPType::SERVER_LIVE_REVIEW)
        isBattleTestEnable = false;
    // These addresses are worked out once and do not follow a later change of server or market.
    curRedirectionAdressFile_Url = GetRedirectionFileName();
    curMaintenanceConfigFile_Url = GetMaintenanceConfigFileName(ServerAddressType);
    GameManager::ins()->ClearRepeatBattle();
    CreateAnidroidJava();
    // Both settings must be loaded before the push switches are read below.
    LoadFxSetting();
    LoadPushableSetting();
    if (isPush) SetPushTopics(true);
    if (isNightPush) SetNightPushTopics(true);
}

const ResAccountLogin& ZorvaneApplication::AccountLoginInfo() const {
    // Gives callers a valid, empty reply to refer to before the first log-in.
    static const ResAccountLogin none{};
    return m_accountLogin ? *m_accountLogin : none;
}

void ZorvaneApplication::SetAccountLoginInfo(ResAccountLogin reply) {
    // The token is copied first, because the next line moves the reply away.
    sessionToken = reply.userToken;
    m_accountLogin = std::make_shared<const ResAccountLogin>(std::move(reply));
}

std::string_view ZorvaneApplication::GetServerStr() const {
    switch (ServerAddressType) {
        case eServerIPType::SERVER_QA:
            return "AZURE_QA";
        case eServerIPType::SERVER_LIVE:
            return "AZURE_LIVE";
        case eServerIPType::SERVER_LIVE_REVIEW:
            return "AZURE_REVIEW";
        // Development shares this name with any server type not listed above.
        default:
            return "AZURE_DEV";
    }
}

std::string ZorvaneApplication::GetTextFailesPath() const {
    // For SERVER_QA and ANDROID the result is the patch address, then "AZURE_QA/ANDROID/", then
    // textFileAdress_Parent and a slash. Only development uses the download address.
    const std::string base =
        ServerAddressType == eServerIPType::SERVER_DEVELOPMENT ? addresses.downloads + "TAIWAN/" : addresses.patches;
    return format("{0}{1}/{2}/{3}/", base, GetServerStr(), enumName(userMarketType), textFileAdress_Parent);
}

std::string ZorvaneApplication::GetRedirectionFileName() const {
    return format("{0}{1}.txt", GetTextFailesPath(), redirectionFileName);
}

std::string ZorvaneApplication::GetMaintenanceConfigFileName(eServerIPType curServerType) const {
    // A gateway listed for the server, under a key such as "SERVER_QA_TWN", replaces the text
    // file.
    const auto gateway = addresses.MaintenanceAddress.find(format("{0}_TWN", enumName(curServerType)));
    if (gateway != addresses.MaintenanceAddress.end()) return gateway->second;
    return format("{0}{1}.txt", GetTextFailesPath(), ClientConfigFileName);
}

void ZorvaneApplication::SetJenkinsBuild() {
    // Other builds keep the values they have. A build text that matches none of the names below
    // also changes nothing.
    if (!isJenkinsBuild) return;
    if (Build::user_market_type == "ANDROID") userMarketType = ProviderType::ANDROID;
    if (Build::user_market_type == "ONESTORE") userMarketType = ProviderType::ONESTORE;
    if (Build::server_ip_address == "SERVER_DEVELOPMENT") ServerAddressType = eServerIPType::SERVER_DEVELOPMENT;
    if (Build::server_ip_address == "SERVER_QA") ServerAddressType = eServerIPType::SERVER_QA;
}

engine::Ref<PopupNickName> ZorvaneApplication::ShowPopupNickName() {
    engine::show(m_PopupNickName);
    return m_PopupNickName;
}

engine::Ref<PopupConsent> ZorvaneApplication::ShowPopupConsent() {
    engine::show(m_PopupConsent);
    return m_PopupConsent;
}

// True only for Android below API level 26. The level is read from up to three characters after
// the first dash in the system text; without a dash, or with an unreadable number, the answer is
// false.
bool ZorvaneApplication::CheckAndroidVersion() const {
    const engine::DeviceProfile& phone = engine::device().profile;
    if (phone.platform != engine::Platform::Android) return false;
    const size_t dash = phone.systemText.find('-');
    if (dash == std::string::npos) return false;
    const std::string_view level = std::string_view(phone.systemText).substr(dash + 1, 3);
    return engine::parseNumber<int>(level).value_or(26) < 26;
}

void ZorvaneApplication::HandleException(std::string_view logString, std::string_view stackTrace) {
    const engine::DeviceProfile& phone = engine::device().profile;
    const std::string model = format("-------------\n[GLOBAL]\nDevice Model : {0} \nDevice OS : {1} \n-------------",
                                     phone.model, phone.systemText);
    std::string report =
        format("[GameServer] curStatus : {0} \n[ArenaServer] curStatus : {1} \n\n[ErrorLog]\n{2} \n{3} \n\n\n{4}",
               testPhotonServer::gameServerStatus(), "Disconnected", logString, stackTrace, model);
    // Only the latest report is remembered, so an error repeated in a row opens one mail, while A,
    // B, A opens three. The server's status is part of the text, so the same error under another
    // status counts as new.
    if (report == errorLogcontent) return;
    errorLogcontent = std::move(report);
    // Subject and body are escaped, since their spaces, line breaks and signs such as & would
    // otherwise break the mail address.
    engine::device().outside.open(format("mailto:{0}?subject={1}&body={2}", addresses.errorReports,
                                         engine::percentEscaped("테스트빌드 오류 보고"),
                                         engine::percentEscaped(errorLogcontent)));
}

void ZorvaneApplication::SetlogMessageReceived() {
    // A second hook would store this object's own sink as the former one, and each message would
    // then call itself without end.
    if (m_formerLogSink) return;
    m_formerLogSink = engine::setLogSink([this](engine::LogLevel level, std::string_view text) {
        LogCallback(text, {}, level);
        // There may have been no sink before, in which case the stored one is empty and must not
        // be called.
        if (*m_formerLogSink) (*m_formerLogSink)(level, text);
    });
}

void ZorvaneApplication::LogCallback(std::string_view InCondition, std::string_view InStacktrace,
                                     engine::LogLevel InType) {
    // Only errors are kept, the newest at the top.
    if (InType == engine::LogLevel::Error)
        m_DebugText.insert(0, format("Exception-{0}\r\n{1}\r\n\r\n", InCondition, InStacktrace));
}

}  // namespace zorvane
