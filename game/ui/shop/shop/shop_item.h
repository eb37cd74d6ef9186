#pragma once

#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/shop/buying/product_card.h"

namespace zorvane {

// The card of a product in the shop's list, with its bonus and its badge.
class ShopItem : public ProductCard {
    FIELDS(ShopItem, ProductCard, m_ItemBounsCount, m_EvnetIcon)
public:
    void SetData(const ShopProduct& product);
    void OnClickBuy() override;
    void ClickConfirm(int id, int count, const ShopProduct& product) { ACT_BUY(id, count, product); }

    OnBought ACT_BUY;

private:
    void SetInfo();
    RewardInfo explained() const override { return {shopProduct.BuyType, shopProduct.BuyId, 0}; }

    engine::Ref<engine::Label> m_ItemBounsCount;
    engine::Ref<engine::Sprite> m_EvnetIcon;
};

}  // namespace zorvane
