#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/shop_records.h"
#include "game/tables/shop_records.h"
#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/shop/buying/product_card.h"

namespace zorvane {

// A place of one offer. Shared, so that a purchase is counted on the offer that it was made from.
struct SecretShopSlot {
    Row<JSecretShopListData> m_shopData;
    SecretShopInfo m_shopInfo;
};
using SecretShopSlotPtr = std::shared_ptr<SecretShopSlot>;

// The card of a slot. Equipment shows its rarity and its grade.
class SecretShopItem : public ProductCard {
    FIELDS(SecretShopItem, ProductCard, m_SpGrade)
public:
    void SetData(SecretShopSlotPtr item);
    const SecretShopSlotPtr& GetData() const { return m_shopItem; }
    void OnClickBuy() override;
    void ClickConfirm(SecretShopSlotPtr item) { ACT_BUY(item); }

    engine::Action<SecretShopSlotPtr> ACT_BUY;  // it has been bought

private:
    void SetInfo();
    void SetName();
    void SetGrade();
    RewardInfo explained() const override { return {shopProduct.BuyType, shopProduct.BuyId, shopProduct.BuyCount}; }

    engine::Ref<engine::Sprite> m_SpGrade;
    SecretShopSlotPtr m_shopItem;
};

// Asks before a slot is bought. Price and limit are the server's to judge.
class PopupSecretShopBuy : public PopupBuyQuestion {
    FIELDS(PopupSecretShopBuy, PopupBuyQuestion)
public:
    void SetData(SecretShopSlotPtr Item);
    void OnClickConfirm() override;
    void ReqShopBuyItem();

    engine::Action<SecretShopSlotPtr> ACT_CONFIRM;  // after the reply, when the popup is gone

private:
    SecretShopSlotPtr m_ShopItem;
};

}  // namespace zorvane
