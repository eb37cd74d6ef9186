/*
 * Starts the attribution service and sends events to it. SetData starts it with the market's id,
 * while CoAwaitReady looks each frame whether it is ready and only then sets isInit. The list form
 * of SendEvent turns its data into JSON and passes it to the message form, which hands it to the
 * service; the form with two texts goes no further than the log.
 */
#include "game/login/zorvane_tracker.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/device/device.h"
#include "game/app/zorvane_application.h"
#include "game/login/platform_settings.h"

namespace zorvane {

namespace {

constexpr int kMostFramesToWait = 1500;

engine::Attribution& service() { return engine::device().services.kochava; }

std::string appGuid(ProviderType market) {
    if (market == ProviderType::ONESTORE) return platformSettings.appGuidKey_ONEStore;
    if (market == ProviderType::IOS) return platformSettings.appGuidKey_iOS;
    return market == ProviderType::ANDROID ? platformSettings.appGuidKey_Google : "";
}

// Case matters: "Shop" gives 9 in eUserViewPoint, "shop" gives None. Enum must have a member None
// for this to compile.
template <class Enum>
Enum named(std::string_view text) {
    for (const engine::EnumMember& member : engine::enumList<Enum>().members)
        if (member.name == text) return static_cast<Enum>(member.value);
    return Enum::None;
}

}  // namespace

void cTrackerMsgManager::Add(cTrackerEventMsg event) {
    if (isDebugMode) m_MsgList_Debug.push_back(std::move(event));
}

void cTrackerMsgManager::Remove(size_t index) {
    // An index past the end is ignored; events behind the removed one move up by one.
    if (index < m_MsgList_Debug.size()) m_MsgList_Debug.erase(m_MsgList_Debug.begin() + static_cast<ptrdiff_t>(index));
}

void ZorvaneTracker::SetData() {
    const auto application = ZorvaneApplication::Instance();
    if (!application->isTrackerView) return;
    engine::logInfo("Init Tracker");
    if (isInit) return;
    run(CoAwaitReady());
    service().initialise(appGuid(application->userMarketType));
}

engine::Routine ZorvaneTracker::CoAwaitReady() {
    for (int frames = 0; !service().ready(); ++frames) {
        // At 60 frames a second this gives up after about 25 seconds. isInit then stays false, so
        // a later SetData can start over.
        if (frames > kMostFramesToWait) co_return engine::logError("TimeOver Tracker Init");
        co_await engine::nextFrame();
    }
    isInit = true;
    engine::logInfo("App Start");
    // The std::string picks the form that only logs.
    SendEvent("Scene_Logo_View", std::string());
}

void ZorvaneTracker::OnStart() const { engine::logInfo("Login Start"); }

void ZorvaneTracker::SendEvent(const std::string& _EventName, const std::string& _curValue) const {
    if (ZorvaneApplication::Instance()->isTrackerView)
        engine::logInfo(engine::format("Event Data : {0} / {1}", _EventName, _curValue));
}

void ZorvaneTracker::SendEvent(const std::string& _eventName, const std::vector<cTrackerSendData>& _data) const {
    // Filled in the order of the fields, so reordering cTrackerEventMsg would break this.
    SendEvent({_eventName, engine::toJson(_data), _data.empty()});
}

void ZorvaneTracker::SendEvent(const cTrackerEventMsg& _event) const {
    if (_event.m_EmptyData) return service().send({_event.EventName});
    // The JSON goes as one text under the key "data", not as separate parameters.
    service().send({_event.EventName, {{"data", _event.m_SendDataStringFiedMap}}});
}

eUserViewPoint ZorvaneTracker::paserDataViewPoint(std::string_view text) { return named<eUserViewPoint>(text); }
eEventType ZorvaneTracker::paserDataType(std::string_view text) { return named<eEventType>(text); }
eEventAction ZorvaneTracker::paserDataEventAction(std::string_view text) { return named<eEventAction>(text); }
eConditionType ZorvaneTracker::paserDataConditionType(std::string_view text) { return named<eConditionType>(text); }

}  // namespace zorvane
