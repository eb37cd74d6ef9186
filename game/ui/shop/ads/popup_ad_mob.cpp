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
    const auto item = tables().GetItemSubData(placement.AdMobRewardId);
    if (ADMOB_TYPE(placement.Id) != ADMOB_TYPE::PVE || !item) return 0;
    const auto group = tables().GetAdmobRewardDataGroup(item->UseValue);
    return group.empty() ? 0 : group.front()->ItemCount;
}

}  // namespace

void PopupAdMob::SetInfo(const AdvertisementInfo& ad, engine::Action<> isFinish) {
    curAd = ad;
    actionFinish = std::move(isFinish);
    const Row<JAdMobMainData> row = tables().GetAdMobMainData(ad.adMobId);
    const int inRun = row->AdMobContinuousViewCount;
    setText(m_LbDes, engine::format(GetUIText("AdMob_Popup_DescriptionText"), inRun * row->AdMobMaxViewCycleCount));
    setText(m_LCount, engine::format(GetUIText("AdMob_ContinuousViewCountText"), ad.continuousRemainCount, inRun));
    m_Rewards->Show({{ProductType::SUB_ITEM, row->AdMobRewardId, rewardCount(*row)}});
}

void PopupAdMob::OnClickAdMob() {
    testPhotonServer::RequestAdvertisementWatchStart(curAd, [play = actionFinish](bool ok) {
        if (ok) play();
    });
}

}  // namespace zorvane
