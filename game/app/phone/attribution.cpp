#include "game/app/phone/attribution.h"

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/device/device.h"

namespace zorvane {

using engine::enumName;
using engine::format;
using engine::toText;

namespace {

void send(std::string name, std::vector<std::pair<std::string, std::string>> values) {
    engine::device().services.appsFlyer.send({std::move(name), std::move(values)});
}

}  // namespace

void SendAFUnique(eAppsFlyerUnique inEventType) {
    const std::string name(enumName(inEventType));
    send(format("{0:D2}_{1}", static_cast<int>(inEventType) + 1, name), {{name, "Success"}});
}

void SendAFLogin(eAppsFlyerLogin inEventType) {
    const std::string name(enumName(inEventType));
    send(name, {{name, "User Login Type"}});
}

void SendAFAds() { send("af_ad_view", {{"af_ad_view", "User watched Ad"}, {"af_quantity", "1"}}); }

void SendAFPurchase(double inPrice, std::string_view inOrderId, const std::string& packageName) {
    engine::device().services.appsFlyer.setCurrencyCode("TWD");
    send(packageName, {{"af_content_type", packageName},
                       {"af_content_id", engine::replaceAll(inOrderId, "qx_", "")},
                       {"af_currency", "TWD"},
                       {"af_revenue", toText(inPrice)},
                       {"af_quantity", "1"}});
}

void SendAFBeginnerQuest(int inQuestStep) {
    const std::string name = format("Beginner_{0:D2}", inQuestStep == 0 ? 20 : inQuestStep);
    send(name, {{name, "Beginner Quest Clear"}});
}

void SendAFStageClear(int inWorldIndex, int instageIndex) {
    const std::string name = format("Stage_{0}_{1:D2}", inWorldIndex, instageIndex);
    send(name, {{name, "Stage Clear"}});
}

void SendAFLevel(int inLevel) { send(format("Level_{0:D2}", inLevel), {{toText(inLevel), "User Account Level"}}); }

}  // namespace zorvane
