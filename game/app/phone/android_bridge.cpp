/*
 * Connects the application to the Android activity and to the phone's services. Calls go out by
 * function name, and answers that come later arrive in handlers such as OnCheckPermission, which
 * pass them to the callbacks waiting in lists. A callback is put in its list before the call goes
 * out, and taken off before it runs. Away from Android there is no activity, and CheckPermission
 * and RequestPermission then report success at once. Changes of focus plan and cancel the notice
 * about full stamina.
 */
#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/text.h"
#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/match/timing/delays.h"
#include "game/tables/settings_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::device;
using engine::format;

namespace {

const std::string kPlayGames = "com.google.android.play.games";
const std::string kWriteFiles = "android.permission.WRITE_EXTERNAL_STORAGE";

struct NeededPermission {
    int code;
    std::string name;
};
const NeededPermission lRequestPermissionCodeTable[] = {{1, kWriteFiles}};

bool onAndroid() { return device().profile.platform == engine::Platform::Android; }

// The first word of the form 5.0.24; "" when there is none.
std::string versionIn(std::string_view text) {
    // Exactly two dots are asked for, and only spaces part the words: "Play 5.0.24 (x)" gives
    // 5.0.24, while 5.0 is passed over.
    for (const std::string& word : engine::split(text, " "))
        if (std::ranges::count(word, '.') == 2) return word;
    return {};
}

// An answer may ask again.
void answerAll(std::vector<engine::Action<std::string>>& waiting, const std::string& answer) {
    for (const auto& callback : std::exchange(waiting, {})) engine::guarded(nullptr, [&] { callback(answer); });
}

void subscribe(const std::string& topic, bool on) {
    engine::PushMessages& push = device().services.push;
    on ? push.subscribe(topic) : push.unsubscribe(topic);
}

}  // namespace

engine::Activity* ZorvaneApplication::GetActivity() {
    if (!curActivity) CreateAnidroidJava();
    return curActivity;
}

void ZorvaneApplication::CreateAnidroidJava() {
    if (curActivity || !onAndroid() || !device().activity.answer) return;
    curActivity = &device().activity;
    // curActivity must be set by now: the call inside goes through GetActivity, which would come
    // back here without end if it were still null.
    InitAnidroidJava();
}

void ZorvaneApplication::InitAnidroidJava() { CallJavaFunc("SetMessageObjectName", object().name()); }

bool ZorvaneApplication::CallJavaFunc(std::string_view inFuncName, const std::string& inParams) {
    engine::Activity* const activity = GetActivity();
    return activity && activity->call(inFuncName, inParams);
}

void ZorvaneApplication::OnBrowseGalleryButtonPress(const engine::Action<bool>& action) const {
    // Only looks the permission up and doesn't ask for it; away from Android the answer is false.
    action(onAndroid() && device().hasPermission(kWriteFiles));
}

void ZorvaneApplication::OnGrantButtonPress(engine::Action<bool> action) { run(CoGrant(std::move(action))); }

engine::Routine ZorvaneApplication::CoGrant(engine::Action<bool> action) {
    device().requestPermission(kWriteFiles);
    // The pause lets the dialog take the focus first; otherwise m_focused could still be true from
    // before, and the permission would be read too early.
    co_await engine::seconds(0.2f);
    co_await engine::until([this] { return m_focused; });  // the system's dialog has closed
    action(device().hasPermission(kWriteFiles));
}

bool ZorvaneApplication::CheckPermission(const std::string& _permissionName) {
    if (!onAndroid()) return true;
    engine::Activity* const activity = GetActivity();
    // On Android a lacking activity, or an answer other than true, counts as refused.
    return activity && activity->ask("STCheckPermission", _permissionName) == engine::Activity::Value(true);
}

void ZorvaneApplication::CheckPermission(const std::string& _permissionName, engine::Action<bool> inResult) {
    if (!GetActivity()) return inResult(!onAndroid());
    // Answers carry no permission name, so they are matched by order alone: the oldest listener
    // gets the next answer. It is queued before the call so that an immediate answer finds it.
    onCheckPermissionListener.push_back(std::move(inResult));
    CallJavaFunc("CheckPermission", _permissionName);
}

void ZorvaneApplication::OnCheckPermission(const std::string& inResult) {
    if (onCheckPermissionListener.empty()) return;
    const engine::Action<bool> asked = std::move(onCheckPermissionListener.front());
    // Taken off before it is called, so a callback that asks again finds the queue in order.
    onCheckPermissionListener.pop_front();
    asked(inResult == "1");
}

void ZorvaneApplication::RequestPermission(int inRequestPermissionCode, const std::string& inPermissionName,
                                           engine::Action<> _yes, engine::Action<> _no) {
    engine::Activity* const activity = GetActivity();
    // With no activity the request is settled at once: refused on Android, granted elsewhere.
    if (!activity) return onAndroid() ? _no() : _yes();
    m_permissionRequests.push_back({inRequestPermissionCode, std::move(_yes), std::move(_no)});
    activity->call("RequestPermission", inRequestPermissionCode, inPermissionName);
}

void ZorvaneApplication::answerRequests(int code, bool granted) {
    // Moves the requests with this code to the end, in the order they were made: for code 1, a
    // list of 1, 2, 1 becomes 2, 1, 1 and `others` spans the last two. They are copied out and
    // erased before the callbacks run, since one of these may add a new request to the list.
    const auto others = std::ranges::stable_partition(
        m_permissionRequests, [&](const PermissionRequest& request) { return request.code != code; });
    const std::vector<PermissionRequest> answered(others.begin(), others.end());
    m_permissionRequests.erase(others.begin(), others.end());
    for (const PermissionRequest& request : answered) granted ? request.yes() : request.no();
}

// Comes without a code.
void ZorvaneApplication::onDeniedAndDontAskAgainCall() {
    // So each waiting request is refused, whatever its code.
    for (const PermissionRequest& request : std::exchange(m_permissionRequests, {})) request.no();
}

bool ZorvaneApplication::CheckPermissionAuto() {
    return std::ranges::all_of(lRequestPermissionCodeTable,
                               [this](const NeededPermission& needed) { return CheckPermission(needed.name); });
}

void ZorvaneApplication::CheckPermissionAuto(const engine::Action<bool>& inResult) {
    // Shared by the callbacks, which can outlive this call. One refusal turns it false for good,
    // and done is called for each answer, granted or not, so that inResult gets the joint result.
    const auto all = std::make_shared<bool>(true);
    const engine::Action<> done = whenAllDone(std::size(lRequestPermissionCodeTable), [=] { inResult(*all); });
    for (const NeededPermission& needed : lRequestPermissionCodeTable)
        CheckPermission(needed.name, [=](bool granted) {
            *all &= granted;
            done();
        });
}

void ZorvaneApplication::RequestPermissionAuto(engine::Action<> inOnSuccess, engine::Action<> inOnFail) {
    const auto all = std::make_shared<bool>(true);
    const engine::Action<> done =
        whenAllDone(std::size(lRequestPermissionCodeTable), [=] { *all ? inOnSuccess() : inOnFail(); });
    // A refusal must clear the flag before it calls done, because the last done reads it.
    for (const NeededPermission& needed : lRequestPermissionCodeTable)
        RequestPermission(needed.code, needed.name, done, [=] {
            *all = false;
            done();
        });
}

void ZorvaneApplication::DoSendLocalPush(int64_t inPendingTime, const std::string& inTitle,
                                         const std::string& inMessage, int inPushReqId) {
    if (engine::Activity* const activity = GetActivity())
        activity->call("SendLocalPush", inPendingTime, inTitle, inMessage, inPushReqId);
}

void ZorvaneApplication::DoCancelLocalPush(const std::string& inTitle, const std::string& inMessage, int inPushReqId) {
    if (engine::Activity* const activity = GetActivity())
        activity->call("CancelLocalPush", inTitle, inMessage, inPushReqId);
}

void ZorvaneApplication::DoSendLocalPush() {
    if (isPush) DoSendLocalPush_Shoes();
}

// For the moment when the stamina is full again.
void ZorvaneApplication::DoSendLocalPush_Shoes() {
    const TeamInfoData& header = account().userData.teamInfoData;
    const auto clock = ZorvaneTimeManager::Instance();
    const auto shoes = header.DicGoods.find(GoodsId::SHOES);
    const auto settings = tables().GetGlobalData();
    // Without settings, server time or a SHOES entry the moment can't be worked out.
    if (!settings || clock->GetServerConnectTime() == engine::Ticks() || shoes == header.DicGoods.end()) return;
    const int missing = header.MaxShoes - shoes->second.goodsCount;
    if (missing <= 0) return;
    const engine::TimeSpan recovery = engine::oneSecond * settings->ShoesRecoveryTime;
    const engine::Ticks next = engine::Ticks(shoes->second.lastUpdateTime) + recovery;
    // `next` brings the first missing point, and each further one takes a full recovery. With 3
    // missing, 600 s each and the last update 200 s ago this is 400 + 2 * 600 = 1600 s, so the
    // delay becomes 1603000 ms.
    const engine::TimeSpan untilFull = next - clock->ServerNowTime() + recovery * (missing - 1);
    constexpr int64_t margin = 3000;
    const int64_t delay = static_cast<int64_t>(untilFull.totalSeconds() * 1000) + margin;
    // A moment more than three seconds past is dropped; a delay from 0 up to the margin is raised
    // to 3000 ms by the max below.
    if (delay < 0) return;
    DoSendLocalPush(std::max(delay, margin), {}, GetUITextGame(pushId_Shoes, true), pushId_Shoes);
}

void ZorvaneApplication::SetPushableSetting() {
    engine::Activity* const activity = GetActivity();
    if (!activity) return;
    // Saved and sent together, so without an activity neither happens here.
    SavePushableSetting();
    activity->call("SetPushableSetting", isPush, isNightPush);
}

void ZorvaneApplication::focusChanged(bool focused) {
    // CoGrant waits for this flag. Losing the focus plans the stamina notice, and gaining it
    // cancels the planned one.
    m_focused = focused;
    focused ? DoCancelLocalPush() : DoSendLocalPush();
}

void ZorvaneApplication::SetPushTopics(bool push) { subscribe(format("/topics/zorvaneM_{0}", GetCountryCode()), push); }
void ZorvaneApplication::SetNightPushTopics(bool push) { subscribe("/topics/zorvaneM_n", push); }

std::string_view ZorvaneApplication::GetCountryCode() const {
    // The code follows the device's language, not its region: a language not listed counts as ENG,
    // and Japanese makes the push topic /topics/zorvaneM_JPN.
    switch (device().profile.language) {
        case engine::Language::Korean:
            return "KOR";
        case engine::Language::Japanese:
            return "JPN";
        case engine::Language::ChineseTraditional:
            return "TWN";
        default:
            return "ENG";
    }
}

bool ZorvaneApplication::GetDevicePlayGamesServiceVersion(engine::Action<std::string> inOnResult) {
    // Queued first, so that a failed call answers it with an empty text along with the others; the
    // callback has then run before false is returned.
    onResult_GetDevicePlayGamesServiceVersion.push_back(std::move(inOnResult));
    if (CallJavaFunc("GetAppVersion", kPlayGames)) return true;
    answerAll(onResult_GetDevicePlayGamesServiceVersion, {});
    return false;
}

void ZorvaneApplication::OnGetAppVersion(const std::string& inVersion) {
    const std::string version = versionIn(inVersion);
    // Text without such a version is passed on as it came.
    answerAll(onResult_GetDevicePlayGamesServiceVersion, version.empty() ? inVersion : version);
}

void ZorvaneApplication::GetGPGSLastestVersion(engine::Action<std::string> inOnSuccess,
                                               engine::Action<std::string> inOnError) {
    run(CoLastestVersion(std::move(inOnSuccess), std::move(inOnError)));
}

engine::Routine ZorvaneApplication::CoLastestVersion(engine::Action<std::string> inOnSuccess,
                                                     engine::Action<std::string> inOnError) {
    const engine::WebCall call = device().web.get(addresses.playGames);
    co_await engine::until([&call] { return call.done(); });
    if (!call.error().empty()) co_return inOnError(call.error());
    constexpr std::string_view opening = "<title>", closing = "</title>";
    const std::string_view page = call.text();
    const size_t title = page.find(opening), end = page.find(closing);
    std::string version;
    // npos is the largest value, so title < end is false when the opening tag is missing; the
    // second test covers a missing closing tag.
    if (title < end && end != page.npos)
        version = versionIn(page.substr(title + opening.size(), end - title - opening.size()));
    version.empty() ? inOnError("NO_VERSION") : inOnSuccess(version);
}

void ZorvaneApplication::CheckGooglePlayServices(engine::Action<std::string> inOnFinish) {
    onFinishListener_CompareVersion.push_back(std::move(inOnFinish));
    CallJavaFunc("CompareVersion", kPlayGames);
}
void ZorvaneApplication::OnCompareVersion(const std::string& result) {
    answerAll(onFinishListener_CompareVersion, result);
}
void ZorvaneApplication::CheckGooglePlayServices_2() { CallJavaFunc("CheckGooglePlayServices", object().name()); }

bool ZorvaneApplication::IsHasPlayGamesService() {
    engine::Activity* const activity = GetActivity();
    return activity && activity->ask("HasApp", kPlayGames) == engine::Activity::Value(true);
}
bool ZorvaneApplication::IsPlayServicesAvailable() {
    engine::Activity* const activity = GetActivity();
    // Only a status of 0 counts as available; with no activity the answer is false.
    return activity && activity->ask("GetPlayServicesStatus") == engine::Activity::Value(0);
}

void ZorvaneApplication::OnCheckGooglePlayServices(const std::string& text) {
    engine::logInfo("Play services: " + text);
}
void ZorvaneApplication::onCreateJava(const std::string& text) { engine::logInfo("phone: " + text); }
void ZorvaneApplication::onNetworkRefresh(int type) { engine::logInfo(format("network {0}", type)); }

}  // namespace zorvane
