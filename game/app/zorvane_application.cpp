#include "game/app/zorvane_application.h"

#include "engine/base/encoding.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/device/device.h"
#include "engine/widgets/widget.h"
#include "game/net/protocol/base_records.h"
#include "game/standins/popups.h"

namespace zorvane {

using engine::enumName;
using engine::format;

COMPONENT(ZorvaneApplication)

void ZorvaneApplication::created() {
    zvSingleTon::created();
    sessionToken.reset();
}

void ZorvaneApplication::SetAccountLoginInfo(ResAccountLogin reply) {
    m_accountLogin = std::move(reply);
    sessionToken = m_accountLogin.userToken;
}

std::string_view ZorvaneApplication::GetServerStr() const {
    switch (ServerAddressType) {
        case eServerIPType::SERVER_QA:
            return "AZURE_QA";
        case eServerIPType::SERVER_LIVE:
            return "AZURE_LIVE";
        case eServerIPType::SERVER_LIVE_REVIEW:
            return "AZURE_REVIEW";
        default:
            return "AZURE_DEV";
    }
}

std::string ZorvaneApplication::GetTextFailesPath() const {
    const std::string base =
        ServerAddressType == eServerIPType::SERVER_DEVELOPMENT ? addresses.downloads + "TAIWAN/" : addresses.patches;
    return format("{0}{1}/{2}/{3}/", base, GetServerStr(), enumName(userMarketType), textFileAdress_Parent);
}

std::string ZorvaneApplication::GetRedirectionFileName() const {
    return format("{0}{1}.txt", GetTextFailesPath(), redirectionFileName);
}

std::string ZorvaneApplication::GetMaintenanceConfigFileName(eServerIPType curServerType) const {
    const auto gateway = addresses.maintenance.find(format("{0}_TWN", enumName(curServerType)));
    if (gateway != addresses.maintenance.end()) return gateway->second;
    return format("{0}{1}.txt", GetTextFailesPath(), ClientConfigFileName);
}

void ZorvaneApplication::SetJenkinsBuild() {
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

bool ZorvaneApplication::CheckAndroidVersion() const {
    const engine::DeviceProfile& phone = engine::device().profile;
    if (phone.platform != engine::Platform::Android) return false;
    const size_t dash = phone.systemText.find('-');
    if (dash == std::string::npos) return false;
    const std::string_view level = std::string_view(phone.systemText).substr(dash + 1, 3);
    return engine::parseNumber<int>(level).value_or(26) < 26;
}

}  // namespace zorvane
