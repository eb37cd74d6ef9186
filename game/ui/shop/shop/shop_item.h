#pragma once

#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/widgets/hold.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// The card of a product in the shop's list. While one that costs goods is held, a tooltip tells what it gives.
class ShopItem : public engine::Component {
    FIELDS(ShopItem, engine::Component, m_ItemName, m_ItemCount, m_ItemBounsCount, m_PriceCount, m_BuyCount,
           m_BuyComplete, m_EvnetIcon, m_PriceIcon, m_Image, BlackObj, BuyButton)
    HANDLERS(OnPress)
public:
    void SetData(const ShopProduct& product);
    void OnClickBuy();
    void OnPress(bool isPress);

    OnBought ACT_BUY;
    engine::Action<bool> ACT_PRESS;

private:
    void SetInfo();
    void showLimit();
    void showToolTip();

    engine::Ref<engine::Label> m_ItemName, m_ItemCount, m_ItemBounsCount, m_PriceCount, m_BuyCount, m_BuyComplete;
    engine::Ref<engine::Sprite> m_EvnetIcon;
    engine::Ref<engine::Texture> m_PriceIcon, m_Image;
    engine::Ref<engine::Object> BlackObj;  // covers one that is sold out
    engine::Ref<engine::Button> BuyButton;

    ShopProduct shopProduct;
    Hold m_hold;
    ScopedObject m_ToolTipReward;
};

}  // namespace zorvane
