#pragma once

#include "engine/objects/callbacks.h"
#include "game/app/common/singletons.h"

namespace engine {
class RewardedVideo;
}

namespace zorvane {

// Loads and shows the rewarded videos of the advertising service.
class ZVAdsMgr : public zvSingleTon<ZVAdsMgr> {
    FIELDS(ZVAdsMgr, zvSingleTon<ZVAdsMgr>, isUse, isAutoPlay)
public:
    enum class eStatus { None, Init, Loading, Loaded_Success, Loaded_Fail, Show, Show_Reward, Show_Close };

    void Init() override;

    // Tells whether a video is ready. While one loads, the newest callback takes the place of the one that waits.
    void LoadAds(engine::Action<bool> inOnLoaded = {}) { LoadAds(unitId, std::move(inOnLoaded)); }
    void LoadAds(std::string inUnitID, engine::Action<bool> inOnLoaded);
    bool IsAdsLoaed() const;
    // Loads first where it has to. A second after the video comes the close, then the reward if it was earned.
    void DoShowAds(engine::Action<> inOnReward, engine::Action<> inOnClose, engine::Action<> inOnFail);
    // Nobody hears the end of the video under way.
    void ForgetListeners();

    void OnBtnViewAdClicked() { OnBtnViewAdClicked(unitId); }
    void OnBtnViewAdClicked(const std::string& inUnitID);

    void started() override;

private:
    void chooseIds();
    void loadEnded(bool isReady);
    engine::Routine CoClosed();

    bool isUse = true;
    bool isAutoPlay = true;  // a video is loaded from the start

    engine::RewardedVideo* ad = nullptr;  // the device's
    std::string appId, unitId;
    bool isTest = false;
    bool isReward = false;
    eStatus curStatus = eStatus::None;
    engine::Action<bool> onAdLoaded;
    engine::Action<> onAdRewarded, onAdClosed;
};

}  // namespace zorvane
