/*
 * Loads and shows rewarded video ads and tells callers how it went. Init picks the ids and
 * connects the service's callbacks; until it has run, LoadAds answers with a failure. DoShowAds
 * goes through LoadAds and shows the ad when that succeeds. The callbacks then move curStatus on,
 * and CoClosed calls the close and reward listeners.
 */
#include "game/login/zv_ads_mgr.h"

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "game/app/zorvane_application.h"
#include "game/login/platform_settings.h"

namespace zorvane {

COMPONENT(ZVAdsMgr)

namespace {

std::string testDevice() {
    std::string id = engine::device().identity.id;
    // toupper must not get a negative value, hence the cast for bytes outside ASCII.
    for (char& letter : id) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    return id;
}

}  // namespace

void ZVAdsMgr::Init() {
    if (!isUse || ad) return;
    chooseIds();
    ad = &engine::device().services.rewardedVideo;
    ad->initialise(appId);
    ad->onLoaded = bound(this, [this] { loadEnded(true); });
    ad->onFailed = bound(this, [this](const std::string&) { loadEnded(false); });
    // Clears a reward left from an earlier ad, so that it cannot count for this one.
    ad->onOpening = bound(this, [this] { isReward = false; });
    ad->onRewarded = bound(this, [this] {
        curStatus = eStatus::Show_Reward;
        isReward = true;
    });
    ad->onClosed = bound(this, [this] { run(CoClosed()); });
    curStatus = eStatus::Init;
}

void ZVAdsMgr::chooseIds() {
    const auto application = ZorvaneApplication::existing();
    // Without an application this is a test with market NONE, and the ids keep the values they
    // had.
    isTest = !application || application->ServerAddressType != eServerIPType::SERVER_LIVE;
    const ProviderType market = application ? application->userMarketType : ProviderType::NONE;
    if (market != ProviderType::ANDROID && market != ProviderType::IOS) return;
    const auto& ids = market == ProviderType::ANDROID ? platformSettings.ads_google : platformSettings.ads_ios;
    appId = ids.appId;
    unitId = isTest ? ids.testUnitId : ids.unitId;
}

void ZVAdsMgr::started() {
    Init();
    if (ad && isAutoPlay && curStatus == eStatus::Init) LoadAds();
}

bool ZVAdsMgr::IsAdsLoaed() const { return ad && ad->loaded(); }

void ZVAdsMgr::LoadAds(std::string inUnitID, engine::Action<bool> inOnLoaded) {
    if (!ad) {
        engine::logError("](E> " + object().name() + ".ad == null");
        return inOnLoaded(false);
    }
    if (IsAdsLoaed() && inUnitID == unitId) return inOnLoaded(true);
    // An empty listener leaves the waiting one in place. While a load runs, a new listener
    // replaces the waiting one and gets that load's result.
    if (inOnLoaded) onAdLoaded = std::move(inOnLoaded);
    if (curStatus == eStatus::Loading) return;
    curStatus = eStatus::Loading;
    unitId = std::move(inUnitID);
    ad->load(unitId, isTest ? testDevice() : "");
}

void ZVAdsMgr::loadEnded(bool isReady) {
    curStatus = isReady ? eStatus::Loaded_Success : eStatus::Loaded_Fail;
    // Emptied before the call, so a listener that loads again can set the next one.
    std::exchange(onAdLoaded, {})(isReady);
}

void ZVAdsMgr::DoShowAds(engine::Action<> inOnReward, engine::Action<> inOnClose, engine::Action<> inOnFail) {
    LoadAds([=, this](bool isReady) {
        if (!isReady) return inOnFail();
        if (inOnReward) onAdRewarded = inOnReward;
        if (inOnClose) onAdClosed = inOnClose;
        curStatus = eStatus::Show;
        ad->show();
    });
}

void ZVAdsMgr::ForgetListeners() {
    onAdLoaded = {};
    onAdRewarded = {};
    onAdClosed = {};
}

void ZVAdsMgr::OnBtnViewAdClicked(const std::string& inUnitID) {
    if (IsAdsLoaed() && inUnitID == unitId) return DoShowAds({}, {}, {});
    LoadAds(inUnitID, {});
}

engine::Routine ZVAdsMgr::CoClosed() {
    curStatus = eStatus::Show_Close;
    // The reward flag is read only after this second, so a reward reported shortly after closing
    // still counts.
    co_await engine::seconds(1);
    // The reward listener is forgotten even when nothing was earned, and closing is told before
    // the reward.
    const engine::Action<> rewarded = std::exchange(onAdRewarded, {});
    const bool isEarned = std::exchange(isReward, false);
    std::exchange(onAdClosed, {})();
    if (isEarned) rewarded();
}

}  // namespace zorvane
