#pragma once

#include "game/ui/framework/base_main_window.h"
#include "game/ui/shop/secretshop/secret_shop_item.h"
#include "game/ui/widgets/forms/popup_confirm.h"
#include "game/ui/widgets/lists/ui_list_view.h"

namespace zorvane {

// A few goods that the server draws, until their time is up or the player pays for others. Who opens it brings the
// list.
class SecretShopWindow : public BaseMainWindow {
    FIELDS(SecretShopWindow, BaseMainWindow, m_LbLevel, m_LbTeamLevel, m_LbTime, m_LbGoods, m_BtnRenewal,
           m_LevelProgressBar, m_ScrollView)
public:
    using ShopItem = SecretShopSlotPtr;

    void Init() override;
    void OnStartWindow() override;

    void SetData(const ResSecretShopList& shopList) { SetShopInfo(shopList.resetTime, shopList.shopList); }
    // A purchase that still waits for its confirmation is called off: its slot holds something else now.
    void SetShopInfo(int64_t resetTime, const std::vector<SecretShopInfo>& infoList);
    int GetViewList() const { return static_cast<int>(m_shopItemList.size()); }
    void ClickBuy(ShopItem item);
    void OnClickRenewal();
    void ReqSecretReset();
    void ReqSecretShopList();

private:
    void SetLabel();
    void ShopItemListReset(engine::Ticks reset);
    void InitScrollView();
    void UpdateSlot(SecretShopItem& card, const ShopItem& item);

    engine::Ref<engine::Label> m_LbLevel, m_LbTeamLevel, m_LbTime, m_LbGoods;
    engine::Ref<engine::Button> m_BtnRenewal;
    engine::Ref<engine::Progress> m_LevelProgressBar;
    CUIListView m_ScrollView;
    std::vector<ShopItem> m_shopItemList;
};

// Asks before gems are spent on a new offer.
class PopupSecretShopReset : public PopupConfirm {
    FIELDS(PopupSecretShopReset, PopupConfirm, m_LbGoods)
public:
    void SetData(engine::Action<> _actYes);
    void OnClickYes() { OnClickConfirm(); }
    void OnClickNo() { OnClickClose(); }

private:
    engine::Ref<engine::Label> m_LbGoods;
};

}  // namespace zorvane
