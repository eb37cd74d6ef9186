#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/shop_records.h"

namespace zorvane {

ENUM(ADMOB_TYPE, NONE = 0, SHOP = 10001, PVE = 10002, WEEKLY = 10003, CHALLENGE_TOWER = 10004)

// The button for the rewarded videos of one placement: free, counting down, or not available. Template
// "Shop/Advertisement", 184 x 56.
class Advertisement : public engine::Component {
    FIELDS(Advertisement, engine::Component, m_BtnAdMob, m_LbAdMob, m_iconReward)
public:
    void SetData(ADMOB_TYPE type);
    void AdMobLoad();  // asks the server how the placements stand

    void enabled() override;

private:
    void takeRecord();
    void SetIcon();
    void AdMobPreparing();
    void SetInfo();
    void NextTimeStart();
    void OnClickAdMob();
    static void OnClickNotAdMob();
    void AdvertisementPlay(engine::Ref<engine::Object> offer);
    // The player is rewarded even when the button has gone meanwhile.
    static void RequestAdvertisementWatchEnd(engine::Ref<Advertisement> button, const AdvertisementInfo& ad,
                                             engine::Ref<engine::Object> offer);
    engine::TimeSpan timeLeft() const;
    engine::Routine NextInitTime();
    engine::Routine NextDayTime();

    engine::Ref<engine::Button> m_BtnAdMob;
    engine::Ref<engine::Label> m_LbAdMob;
    engine::Ref<engine::Texture> m_iconReward;

    ADMOB_TYPE curentAdType = ADMOB_TYPE::NONE;
    std::optional<AdvertisementInfo> curAd;
    engine::RoutineSlot m_Timer, m_nextDayTimer;
};

}  // namespace zorvane
