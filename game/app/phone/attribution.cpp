/*
 * Turns player milestones into named events with key-value pairs of text and hands them to the
 * device's AppsFlyer service. Each public function ends in send(), the one place that submits an
 * event. Those driven by an enum pass through sendListed() first, which finds the reported name in
 * a table by the enumerator's own name. Nothing here remembers what was sent, so a second call
 * sends the event again.
 */
#include "game/app/phone/attribution.h"

#include <map>

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/device/device.h"

namespace zorvane {

using engine::enumName;
using engine::format;
using engine::toText;

namespace {

namespace AppsFlyerDic {
// enumName() supplies the keys, so they must match the enumerators of both enums letter for
// letter, and a new enumerator needs a row here.
const std::map<std::string_view, std::string> DicEventName = {{"Downloads_Start", "01_Downloads_Start"},
                                                              {"Downloads_Done", "02_Downloads_Done"},
                                                              {"Account_Create", "03_Account_Create"},
                                                              {"Nickname_Create", "04_Nickname_Create"},
                                                              {"Terms_Agreement", "05_Terms_Agreement"},
                                                              {"TenGacha_Done", "06_TenGacha_Done"},
                                                              {"Tutorial_Stage", "07_Tutorial_Stage"},
                                                              {"Login_Guest", "Login_Guest"},
                                                              {"Login_Google", "Login_Google"},
                                                              {"Login_Facebook", "Login_Facebook"},
                                                              {"Login_Apple", "Login_Apple"},
                                                              {"Login_ludovia", "Login_ludovia"}};
}  // namespace AppsFlyerDic

void send(std::string name, std::vector<std::pair<std::string, std::string>> values) {
    engine::device().services.appsFlyer.send({std::move(name), std::move(values)});
}

// Only the event's name comes from the table; the pair inside keeps the plain one. Tutorial_Stage
// goes out as 07_Tutorial_Stage, holding Tutorial_Stage = Success. at() throws for an event
// without a row.
void sendListed(std::string_view event, const char* value) {
    send(AppsFlyerDic::DicEventName.at(event), {{std::string(event), value}});
}

}  // namespace

void SendAFUnique(eAppsFlyerUnique inEventType) { sendListed(enumName(inEventType), "Success"); }

void SendAFLogin(eAppsFlyerLogin inEventType) { sendListed(enumName(inEventType), "User Login Type"); }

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
    // Step 0 is reported as step 20, so both give Beginner_20; step 3 gives Beginner_03.
    const std::string name = format("Beginner_{0:D2}", inQuestStep == 0 ? 20 : inQuestStep);
    send(name, {{name, "Beginner Quest Clear"}});
}

void SendAFStageClear(int inWorldIndex, int instageIndex) {
    // Only the stage is padded: world 3, stage 7 gives Stage_3_07.
    const std::string name = format("Stage_{0}_{1:D2}", inWorldIndex, instageIndex);
    send(name, {{name, "Stage Clear"}});
}

void SendAFLevel(int inLevel) { send(format("Level_{0:D2}", inLevel), {{toText(inLevel), "User Account Level"}}); }

}  // namespace zorvane
