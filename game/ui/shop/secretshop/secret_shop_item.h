#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/net/protocol/shop_records.h"
#include "game/tables/shop_records.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/widgets/hold.h"
#include "game/ui/widgets/scopes.h"

namespace zorvane {

// A place of one offer. Shared, so that a purchase is counted on the offer that it was made from.
struct SecretShopSlot {
    Row<JSecretShopListData> m_shopData;
    SecretShopInfo m_shopInfo;
};
using SecretShopSlotPtr = std::shared_ptr<SecretShopSlot>;

// The card of a slot. While it is held, a tooltip tells what it sells.
class SecretShopItem : public engine::Component {
    FIELDS(SecretShopItem, engine::Component, m_ItemName, m_ItemCount, m_PriceCount, m_BuyCount, m_BuyComplete,
           m_SpGrade, m_PriceIcon, m_Image, BlackObj, BuyButton)
    HANDLERS(OnPress)
public:
    void SetData(SecretShopSlotPtr item);
    const SecretShopSlotPtr& GetData() const { return m_shopItem; }
    void OnClickBuy();
    void ClickConfirm(SecretShopSlotPtr item) { ACT_BUY(item); }
    void OnPress(bool isPress);

    engine::Action<SecretShopSlotPtr> ACT_BUY;  // it has been bought
    engine::Action<bool> ACT_PRESS;

private:
    void SetInfo();
    void SetName();
    void SetGrade();
    void showToolTip();

    engine::Ref<engine::Label> m_ItemName, m_ItemCount, m_PriceCount, m_BuyCount, m_BuyComplete;
    engine::Ref<engine::Sprite> m_SpGrade;
    engine::Ref<engine::Texture> m_PriceIcon, m_Image;
    engine::Ref<engine::Object> BlackObj;
    engine::Ref<engine::Button> BuyButton;

    SecretShopSlotPtr m_shopItem;
    Hold m_hold;
    ScopedObject m_ToolTipReward;
};

// Asks before a slot is bought. Price and limit are the server's to judge.
class PopupSecretShopBuy : public PopupBase {
    FIELDS(PopupSecretShopBuy, PopupBase, m_ConfirmBtn, m_CancelBtn, m_Image, m_ProductName, m_ProductCount,
           m_ProductBuyCount, m_ProductBuySum, m_ProductBuyIcon, m_ProductHaveSum, m_ProductHaveIcon)
public:
    void Init() override;
    void SetData(SecretShopSlotPtr Item);
    void OnClickConfirm();
    void ReqShopBuyItem();

    engine::Action<SecretShopSlotPtr> ACT_CONFIRM;  // after the reply, when the popup is gone

private:
    engine::Ref<engine::Button> m_ConfirmBtn, m_CancelBtn;
    engine::Ref<engine::Texture> m_Image, m_ProductBuyIcon, m_ProductHaveIcon;
    engine::Ref<engine::Label> m_ProductName, m_ProductCount, m_ProductBuyCount, m_ProductBuySum, m_ProductHaveSum;
    SecretShopSlotPtr m_ShopItem;
};

}  // namespace zorvane
