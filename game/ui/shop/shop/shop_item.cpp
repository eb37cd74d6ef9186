/*
 * Fills the card of a listed product and, when it is bought, sends it down one of two paths that
 * both report back through ClickConfirm.
 */
#include "game/ui/shop/shop/shop_item.h"

#include "engine/base/format.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::format;

COMPONENT(ShopItem)

void ShopItem::SetData(const ShopProduct& product) {
    shopProduct = product;
    SetInfo();
}

void ShopItem::SetInfo() {
    showProduct();
    show(m_ItemBounsCount, shopProduct.BonusCount != 0);
    setText(m_ItemBounsCount, format(GetUIText("Shop_BonusCount"), shopProduct.amountText(shopProduct.BonusCount)));
    show(m_EvnetIcon, shopProduct.EventIcon != ShopBadge::None);
    setSprite(m_EvnetIcon, badgeSprite(shopProduct.EventIcon, 2));
}

void ShopItem::OnClickBuy() {
    const OnBought bought = bound(this, &ShopItem::ClickConfirm);
    // A product that does not cost goods goes to offerProduct, which takes the callback at once.
    // For the others the popup gets the product first and then the callback; if no popup opens,
    // the click ends here.
    if (!shopProduct.costsGoods()) return offerProduct(shopProduct, bought);
    const auto popup = windows().ShowPopup<PopupNormalShopBuy>();
    if (!popup) return;
    popup->SetNormalData(shopProduct);
    popup->ACT_CONFIRM = bought;
}

}  // namespace zorvane
