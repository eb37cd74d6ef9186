#pragma once

#include "engine/widgets/label.h"
#include "game/net/protocol/shop_records.h"
#include "game/tables/row.h"
#include "game/ui/widgets/forms/popup_confirm.h"

namespace zorvane {

class RewardRow;
struct JAdMobMainData;

// Offers a video for a reward. It stays open until its opener has the reward.
class PopupAdMob : public PopupConfirm {
    FIELDS(PopupAdMob, PopupConfirm, m_LbDes, m_LCount, m_Rewards)
public:
    // The action runs when the server lets the view begin.
    void SetInfo(const AdvertisementInfo& ad, engine::Action<> isFinish);
    void OnClickAdMob();
    void OnClickConfirm() override { OnClickAdMob(); }

private:
    void SetLabel(const AdvertisementInfo& ad);
    void RewardScroiveView();
    engine::Ref<engine::Label> m_LbDes, m_LCount;
    engine::Ref<RewardRow> m_Rewards;
    AdvertisementInfo curAd;
    Row<JAdMobMainData> m_AdmobData;
    engine::Action<> actionFinish;
};

}  // namespace zorvane
