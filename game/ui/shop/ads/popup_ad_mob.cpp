/*
 * Shows the terms and the reward of one video placement and asks the server for leave to start it.
 * The opener's action, kept by SetInfo, runs only on a positive answer; a refusal leaves the popup
 * as it is.
 */
#include "game/ui/shop/ads/popup_ad_mob.h"

#include "engine/base/format.h"
#include "game/net/requests/advertisement_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/shop/ads/advertisement.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

COMPONENT(PopupAdMob)

namespace {

// Only the story's placement tells a number.
int rewardCount(const JAdMobMainData& placement) {
    // The reward item's UseValue names a group, whose first row holds the count; 0 is returned
    // where there is no number to tell.
    const auto item = tables().GetItemSubData(placement.AdMobRewardId);
    if (ADMOB_TYPE(placement.Id) != ADMOB_TYPE::PVE || !item) return 0;
    const auto group = tables().GetAdmobRewardDataGroup(item->UseValue);
    return group.empty() ? 0 : group.front()->ItemCount;
}

}  // namespace

void PopupAdMob::SetInfo(const AdvertisementInfo& ad, engine::Action<> isFinish) {
    curAd = ad;
    actionFinish = std::move(isFinish);
    // The row has to be set before the two calls below, which read it unchecked.
    m_AdmobData = tables().GetAdMobMainData(ad.adMobId);
    SetLabel(ad);
    RewardScroiveView();
}

void PopupAdMob::SetLabel(const AdvertisementInfo& ad) {
    // With 3 views in a run and 5 runs the description tells 15, while the counter shows what is
    // left of 3.
    const int inRun = m_AdmobData->AdMobContinuousViewCount, runs = m_AdmobData->AdMobMaxViewCycleCount;
    setText(m_LbDes, engine::format(GetUIText("AdMob_Popup_DescriptionText"), inRun * runs));
    setText(m_LCount, engine::format(GetUIText("AdMob_ContinuousViewCountText"), ad.continuousRemainCount, inRun));
}

void PopupAdMob::RewardScroiveView() {
    m_Rewards->Show({{ProductType::SUB_ITEM, m_AdmobData->AdMobRewardId, rewardCount(*m_AdmobData)}});
}

void PopupAdMob::OnClickAdMob() {
    testPhotonServer::RequestAdvertisementWatchStart(curAd, [play = actionFinish](bool ok) {
        if (ok) play();
    });
}

}  // namespace zorvane
