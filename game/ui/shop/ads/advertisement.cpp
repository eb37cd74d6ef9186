/*
 * Runs the button of one rewarded video placement. It copies the placement's record from the
 * account and shows from it either the views left, a countdown or a notice that nothing is ready.
 * A click opens PopupAdMob, whose action plays the video; the server's answer to the finished view
 * then renews the record. When the countdown or the server's day runs out, the records are
 * requested again and the button is drawn anew.
 */
#include "game/ui/shop/ads/advertisement.h"

#include "engine/base/format.h"
#include "game/app/phone/attribution.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/login/zv_ads_mgr.h"
#include "game/net/requests/advertisement_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"
#include "game/ui/shop/ads/popup_ad_mob.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::Ref;

COMPONENT(Advertisement)

void Advertisement::enabled() {
    m_nextDayTimer = run(NextDayTime());
    // NONE means that SetData has not been called yet; otherwise the placement is read afresh each
    // time the button comes back.
    if (curentAdType != ADMOB_TYPE::NONE) SetData(curentAdType);
}

// A refused answer has left no records at all, and would close every placement.
void Advertisement::SetData(ADMOB_TYPE type) {
    curentAdType = type;
    takeRecord();
    // A hidden button does not ask; enabled() comes through here again once it is shown.
    if (account().admobData.empty() && object().activeInScene()) AdMobLoad();
}

void Advertisement::AdMobLoad() {
    testPhotonServer::RequestAdvertisementInfo(bound(this, [this](int, int) { takeRecord(); }));
}

void Advertisement::takeRecord() {
    const auto& records = account().admobData;
    const auto found = std::ranges::find(records, static_cast<int>(curentAdType), &AdvertisementInfo::adMobId);
    // A copy, so the button does not hang on the account's list, which may change under it.
    curAd = found == records.end() ? std::nullopt : std::optional(*found);
    // The old countdown must stop first, or it would go on writing over the new label.
    m_Timer.stop();
    if (!curAd) return AdMobPreparing();
    SetIcon();
    SetInfo();
}

void Advertisement::SetIcon() {
    setPictureNow(m_iconReward, tables().GetAdMobMainData(curAd->adMobId)->AdMobRewardIcon);
}

void Advertisement::AdMobPreparing() {
    onClick(m_BtnAdMob, OnClickNotAdMob);
    setText(m_LbAdMob, GetUIText("Commodity_Preparing"));
}

void Advertisement::SetInfo() {
    // A running wait takes the button before any click is bound to it.
    if (timeLeft().count > 0) return NextTimeStart();
    onClick(m_BtnAdMob, this, &Advertisement::OnClickAdMob);
    const Row<JAdMobMainData> row = tables().GetAdMobMainData(curAd->adMobId);
    setText(m_LbAdMob,
            engine::format(GetUIText("Commodity_FreeCount"), curAd->dayRemainCount, row->AdMobMaxViewCycleCount));
}

engine::TimeSpan Advertisement::timeLeft() const {
    return curAd ? engine::Ticks(curAd->nextInitTime) - serverNow() : engine::TimeSpan();
}

// Also runs after a watched video with no wait due: the routine then ends at once, and AdMobLoad
// brings back the click that is cleared here.
void Advertisement::NextTimeStart() {
    if (m_BtnAdMob) m_BtnAdMob->onClick.clear();
    m_Timer = run(NextInitTime());
}

engine::Routine Advertisement::NextInitTime() {
    // The time left is taken anew from the server's clock in each frame, so skipped frames add no
    // error.
    while (timeLeft().count > 0) {
        setText(m_LbAdMob, clockText(timeLeft()));
        co_await engine::nextFrame();
    }
    AdMobLoad();
}

engine::Routine Advertisement::NextDayTime() {
    // With a login check at 23:50 the loop runs until midnight, when the start of the new day is
    // later than the check.
    const engine::Ticks checked = GameManager::ins()->LastLoginCheckTime;
    while (checked >= engine::startOfDay(serverNow())) co_await engine::seconds(1);
    AdMobLoad();
}

void Advertisement::OnClickNotAdMob() { toast("SERVER_ERROR_0016"); }

void Advertisement::OnClickAdMob() {
    const auto popup = windows().ShowPopup<PopupAdMob>();
    if (!popup) return;
    const Ref<engine::Object> offer = &popup->object();
    popup->SetInfo(*curAd, bound(this, [this, offer] { AdvertisementPlay(offer); }));
}

// A video that cannot be shown is no fault of the player's, who is rewarded all the same.
void Advertisement::AdvertisementPlay(Ref<engine::Object> offer) {
    // A reload while the popup was open may have left this placement without a record.
    if (!curAd) return;
    // Holds copies, so the reward can be requested after the button's record has changed.
    const auto reward = [button = Ref<Advertisement>(this), ad = *curAd, offer] {
        RequestAdvertisementWatchEnd(button, ad, offer);
    };
    // The loading popup holds the back key too.
    const auto release = [] { zvOutGameUIMng::Instance()->HideLoadingPopup(false); };
    zvOutGameUIMng::Instance()->ShowLoadingPopup(false);
    ZVAdsMgr::Instance()->DoShowAds(reward, release, [=] {
        release();
        reward();
    });
}

void Advertisement::RequestAdvertisementWatchEnd(Ref<Advertisement> button, const AdvertisementInfo& ad,
                                                 Ref<engine::Object> offer) {
    testPhotonServer::RequestAdvertisementWatchEnd(ad, [=](const AdvertisementInfo* renewed, const auto* gains) {
        // Without a renewed record the offer stays open and no reward is shown.
        if (!renewed) return;
        windows().ClosePopup(offer);
        if (button) {
            button->curAd = *renewed;
            button->NextTimeStart();
        }
        if (gains) ShowRewardPopup(*gains, "Commodity_PopupTop_Notice");
        SendAFAds();
    });
}

}  // namespace zorvane
