#include "game/ui/shop/shop/shop_item.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/app/common/constants.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

namespace zorvane {

using engine::format;

COMPONENT(ShopItem)

void ShopItem::SetData(const ShopProduct& product) {
    shopProduct = product;
    SetInfo();
}

void ShopItem::SetInfo() {
    const ShopProduct& product = shopProduct;
    setText(m_ItemName, GetUIText(product.ItemName));
    setText(m_ItemCount, product.amountText(product.BuyCount));
    show(m_ItemBounsCount, product.BonusCount != 0);
    setText(m_ItemBounsCount, format("+Bonus {0}", product.amountText(product.BonusCount)));
    replacePicture(m_Image, product.ItemIcon);
    setText(m_PriceCount, product.priceText());
    replacePicture(m_PriceIcon, product.priceIcon());
    show(m_EvnetIcon, product.EventIcon != ShopBadge::None);
    setSprite(m_EvnetIcon, badgeSprite(product.EventIcon, 2));
    showLimit();
    onClick(BuyButton, this, &ShopItem::OnClickBuy);
}

void ShopItem::showLimit() {
    const RESETDAY period = shopProduct.ResetType;
    const bool resets = period != RESETDAY::None;
    const std::string limitKey = resets ? format("Shop_BuyReset_{0}", engine::enumName(period)) : "Shop_BuyMax";
    show(m_BuyCount, shopProduct.BuyMaxCount != 0);
    setText(m_BuyCount, format(GetUIText(limitKey), shopProduct.BuyNowCount, shopProduct.BuyMaxCount));
    engine::show(BlackObj, shopProduct.isSoldOut());
    setText(m_BuyComplete, format(GetUIText(resets ? "Shop_ResetMaxMsg" : "Shop_BuyMaxMsg"),
                                  GetResetDay(period, engine::device().clock.local())));
}

void ShopItem::OnClickBuy() {
    if (!shopProduct.costsGoods()) return offerProduct(shopProduct, ACT_BUY);
    const auto popup = windows().ShowPopup<PopupNormalShopBuy>();
    if (!popup) return;
    popup->SetNormalData(shopProduct);
    popup->ACT_CONFIRM = ACT_BUY;
}

void ShopItem::OnPress(bool isPress) {
    ACT_PRESS(isPress);
    m_hold.press(*this, isPress, Constants::LONG_PRESS_INTERVAL, [this] { showToolTip(); });
    if (!isPress) m_ToolTipReward.close();
}

void ShopItem::showToolTip() {
    if (const auto tip = shopProduct.costsGoods() ? openToolTip<ToolTipReward>(m_ToolTipReward) : nullptr)
        tip->SetData({shopProduct.BuyType, shopProduct.BuyId, 0}, object().worldPosition());
}

}  // namespace zorvane
