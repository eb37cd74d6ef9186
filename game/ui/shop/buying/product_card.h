#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/widgets/hold.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// The base of a product's card in a shop's list. While one that costs goods is held, a tooltip tells what it gives.
class ProductCard : public engine::Component {
    FIELDS(ProductCard, engine::Component, m_ItemName, m_ItemCount, m_PriceCount, m_BuyCount, m_BuyComplete,
           m_PriceIcon, m_Image, BlackObj, BuyButton)
    HANDLERS(OnPress)
public:
    virtual void OnClickBuy() = 0;
    void OnPress(bool isPress);

    engine::Action<bool> ACT_PRESS;

protected:
    void showProduct();
    virtual RewardInfo explained() const = 0;

    engine::Ref<engine::Label> m_ItemName;
    ShopProduct shopProduct;

private:
    void showLimit();
    void showToolTip();

    engine::Ref<engine::Label> m_ItemCount, m_PriceCount, m_BuyCount, m_BuyComplete;
    engine::Ref<engine::Texture> m_PriceIcon, m_Image;
    engine::Ref<engine::Object> BlackObj;  // covers one that is sold out
    engine::Ref<engine::Button> BuyButton;
    Hold m_hold;
    ScopedObject m_ToolTipReward;
};

}  // namespace zorvane
