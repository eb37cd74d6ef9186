#pragma once

#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

struct JSecretShopListData;
struct ShopProduct;

// What a bundle adds to the account, which has not taken it yet. Both kinds of gems count as one, after the other
// goods.
RewardInfos gainsOfPurchase(const RewardDatabase& totals);

// Shows what a purchase has brought.
class PopupShopResult : public PopupBase {
    FIELDS(PopupShopResult, PopupBase, m_btnConfirm, m_RewardPanel, m_BtnBgClose)
public:
    void Init() override;

    void SetInfo(const ShopProduct& product, int count);
    void SetInfo(const RewardDatabase& reward);  // before the account takes it
    void SetInfo(const JSecretShopListData& item);

private:
    engine::Ref<engine::Button> m_btnConfirm, m_BtnBgClose;
    engine::Ref<RewardRow> m_RewardPanel;
};

}  // namespace zorvane
