/*
 * Draws a shop product on its card with price, purchase limit and sold-out cover, and opens a
 * tooltip on a long press. A derived card has to fill shopProduct before it calls showProduct, and
 * supplies the purchase and the explained reward.
 */
#include "game/ui/shop/buying/product_card.h"

#include "engine/base/format.h"
#include "game/app/common/constants.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

namespace zorvane {

using engine::format;

void ProductCard::showProduct() {
    setText(m_ItemName, GetUIText(shopProduct.ItemName));
    setText(m_ItemCount, shopProduct.amountText(shopProduct.BuyCount));
    replacePicture(m_Image, shopProduct.ItemIcon);
    setText(m_PriceCount, shopProduct.priceText());
    replacePicture(m_PriceIcon, shopProduct.priceIcon());
    showLimit();
    onClick(BuyButton, this, &ProductCard::OnClickBuy);
}

void ProductCard::showLimit() {
    const RESETDAY period = shopProduct.ResetType;
    const bool resets = period != RESETDAY::None;
    // The enum's name is part of the text key, as in "Shop_BuyReset_Week", so renaming a member
    // needs a new key in the texts.
    const std::string limitKey = resets ? format("Shop_BuyReset_{0}", engine::enumName(period)) : "Shop_BuyMax";
    show(m_BuyCount, shopProduct.BuyMaxCount != 0);
    setText(m_BuyCount, format(GetUIText(limitKey), shopProduct.BuyNowCount, shopProduct.BuyMaxCount));
    engine::show(BlackObj, shopProduct.isSoldOut());
    // Tells the days until the limit resets; without a period GetResetDay gives 0.
    setText(m_BuyComplete,
            format(GetUIText(resets ? "Shop_ResetMaxMsg" : "Shop_BuyMaxMsg"), GetResetDay(period, serverNow())));
}

void ProductCard::OnPress(bool isPress) {
    ACT_PRESS(isPress);
    m_hold.press(*this, isPress, Constants::LONG_PRESS_INTERVAL, [this] { showToolTip(); });
    // Closes on every release, whether or not the hold lasted long enough to open the tooltip.
    if (!isPress) m_ToolTipReward.close();
}

void ProductCard::showToolTip() {
    if (const auto tip = shopProduct.costsGoods() ? openToolTip<ToolTipReward>(m_ToolTipReward) : nullptr)
        tip->SetData(explained(), object().worldPosition());
}

}  // namespace zorvane
