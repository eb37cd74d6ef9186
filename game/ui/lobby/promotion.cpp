/*
 * Picks one cross promotion from the list that the game manager holds and keeps it, so that a
 * click concerns the same entry that the button shows. With visits left the label shows their
 * number; otherwise it counts down to the next reset and then asks the server for the list again.
 * A visit is claimed on the server first, and the page opens only when the answer brings gains.
 */
#include "game/ui/lobby/promotion.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/account_requests.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/rewards/popup_reward.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

COMPONENT(Promotion)

namespace {

int visitsLeft(const CrossPromotion& promotion) { return promotion.maxCount - promotion.watchingCount; }

}  // namespace

const CrossPromotion* choosePromotion(const std::vector<CrossPromotion>& all, engine::Ticks now) {
    const CrossPromotion* first = nullptr;
    for (const CrossPromotion& promotion : all) {
        // Both ends are exclusive: from startTime 100 to endTime 200 a promotion runs at 101 to
        // 199.
        if (now.count <= promotion.startTime || promotion.endTime <= now.count) continue;
        if (visitsLeft(promotion) > 0) return &promotion;
        if (!first) first = &promotion;
    }
    return first;
}

void Promotion::Init() {
    onClick(m_btnPromotion, this, &Promotion::OnClickPromotion);
    SetInfo();
}

void Promotion::SetInfo() {
    const CrossPromotion* chosen = choosePromotion(GameManager::ins()->CrossPromotionInfoList, serverNow());
    m_CrossPromotion = chosen ? std::optional(*chosen) : std::nullopt;
    chosen ? SetCrossPromotion() : hide(m_btnPromotion);
}

void Promotion::SetCrossPromotion() {
    show(m_btnPromotion);
    // A countdown from an earlier call must not go on writing into a label that may now show a
    // number.
    stopCountdown(m_LbValue);
    if (const int left = visitsLeft(*m_CrossPromotion); left > 0)
        return setText(m_LbValue, engine::format(GetUIText("Commodity_FreeCount"), left, m_CrossPromotion->maxCount));
    // The reply leads back to SetInfo, which chooses afresh, so another promotion may take this
    // one's place.
    const engine::Action<> redraw = bound(this, [this] { SetInfo(); });
    countDown(m_LbValue, engine::Ticks(m_CrossPromotion->nextInitTime), clockText,
              [redraw] { testPhotonServer::RequestCrossPromotionInfo(redraw); });
}

void Promotion::OnClickPromotion() {
    if (!m_CrossPromotion || visitsLeft(*m_CrossPromotion) <= 0) return;
    // The page is captured now, because SetInfo may replace or empty m_CrossPromotion before the
    // reply arrives.
    const auto visit = [this, page = m_CrossPromotion->URL](const RewardDatabase* gains) {
        if (!gains) return;
        engine::device().outside.open(page);
        ShowRewardPopup(*gains, "Commodity_PopupTop_Notice");
        SetInfo();
    };
    testPhotonServer::RequestCrossPromotionReward(m_CrossPromotion->promotionId, bound(this, visit));
}

}  // namespace zorvane
