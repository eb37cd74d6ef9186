/*
 * Asks whether to buy a product and carries the purchase out. SetData draws the product and its
 * price for m_CurCount; a confirm then sends goods purchases to the server and money purchases to
 * the store. The popup with a choice of count passes every change through SetInputCount, which
 * keeps the count in range and redraws the price. ACT_CONFIRM is called after a successful
 * purchase.
 */
#include "game/ui/shop/buying/popup_shop_buy.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/app/common/constants.h"
#include "game/login/zv_store_manager.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/buying/popup_shop_result.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/forms/count_chooser.h"

namespace zorvane {

COMPONENT(PopupShopBuy)
COMPONENT(PopupNormalShopBuy)

void offerProduct(const ShopProduct& product, OnBought bought) {
    const auto popup = windows().ShowPopup<PopupShopBuy>();
    // Without a popup nothing is bought and the action is dropped.
    if (!popup) return;
    popup->SetData(product);
    popup->ACT_CONFIRM = std::move(bought);
}

void PopupBuyQuestion::Init() {
    PopupBase::Init();
    onClick(m_btnConfirm, this, &PopupBuyQuestion::OnClickConfirm);
    onClick(m_btnCancel, this, &PopupBuyQuestion::OnClickCancel);
}

void PopupBuyQuestion::SetData(const ShopProduct& product) {
    m_product = product;
    // An icon called "FileName" in the table counts as no picture.
    replacePicture(m_Image, product.ItemIcon == "FileName" ? "" : product.ItemIcon);
    setText(m_ProductName, GetUIText(product.ItemName));
    // Added in 64 bits, so a large bonus cannot overflow; 100 with a bonus of 10 shows 110, and a
    // sum of 0 leaves the label empty.
    const int64_t amount = int64_t{product.BuyCount} + product.BonusCount;
    setText(m_ProductCount, amount == 0 ? "" : product.amountText(amount));
    // A BuyMaxCount of 0 means no limit, so nothing is said of what remains.
    setText(m_ProductBuyCount,
            product.BuyMaxCount == 0 ? "" : engine::format(GetUIText("Shop_RemainCount"), product.remaining()));
    SetProductBuy();
    SetBuyIcon();
}

void PopupBuyQuestion::SetBuyIcon() {
    for (const auto& icon : {m_ProductBuyIcon, m_ProductHaveIcon}) replacePicture(icon, m_product.priceIcon());
}

void PopupBuyQuestion::SetProductBuy() {
    setText(m_ProductBuySum, m_product.priceText(m_CurCount));
    show(m_ProductHaveView, m_product.costsGoods());
    // With no held amount beside it, the price moves to x 0 and keeps its height.
    if (!m_product.costsGoods()) return m_ProductBuyView->setPosition({0, m_ProductBuyView->position().y, 0});
    setText(m_ProductHaveSum, engine::toText(heldGoods(), "N0"));
    // Two pieces at 20 each turn a holding of 30 red, as 40 are needed.
    m_ProductHaveSum->setColour(canPay() ? engine::Colour() : Constants::COLOR_TEXT_RED);
}

int PopupBuyQuestion::heldGoods() const { return heldCount(ProductType::GOODS, m_product.PriceId); }

// A purchase that goes on without its popup tells the shop instead.
void PopupShopBuy::destroyed() {
    const auto store = m_endListener ? zvStoreManager::existing() : nullptr;
    // Cleared only while it is still this popup's own, so a listener set by another popup
    // survives.
    if (store && store->ItemBuyEndListener.isSame(m_endListener)) store->ItemBuyEndListener = nullptr;
    PopupBase::destroyed();
}

void PopupShopBuy::OnClickConfirm() {
    // A money purchase keeps the popup open, since its listener works through it; one for goods
    // can close at once. A product that costs neither does nothing.
    if (m_product.costsMoney()) return ReqShopCheckPurchase();
    if (!m_product.costsGoods()) return;
    ReqShopBuyItem();
    OnClickClose();
}

void PopupShopBuy::OnClickWithdraw() { windows().ShowPopup(ePopup::PopupWithdraw); }

void PopupShopBuy::ReqShopBuyItem() {
    // Takes copies of all it needs, because the popup closes right after the request is sent.
    const auto answered = [product = m_product, count = m_CurCount, bought = ACT_CONFIRM](bool ok) {
        if (!ok) return;
        if (const auto result = windows().ShowPopup<PopupShopResult>()) result->SetInfo(product, count);
        bought(product.id, count, product);
    };
    testPhotonServer::RequestShopBuyItem(static_cast<int>(m_product.ShopType), m_product.id, m_CurCount, answered);
}

void PopupShopBuy::ReqShopCheckPurchase() {
    // Made once and used again for a second try, so destroyed() can recognise it in the store.
    if (!m_endListener)
        m_endListener = bound(this, [this](bool ok) {
            // A failed purchase does nothing here, and the player can confirm again.
            if (ok) Answer(engine::Action<>([this] { ACT_CONFIRM(m_product.id, m_CurCount, m_product); }));
        });
    zvStoreManager::Instance()->IAB_PurchaseProduct(m_product, m_endListener);
}

void PopupNormalShopBuy::Init() {
    PopupShopBuy::Init();
    onClick(m_btnLeft, this, &PopupNormalShopBuy::OnClickLeft);
    onClick(m_btnRight, this, &PopupNormalShopBuy::OnClickRight);
    onClick(m_btnMin, this, &PopupNormalShopBuy::OnClickMin);
    onClick(m_btnMax, this, &PopupNormalShopBuy::OnClickMax);
    m_inputCount->onChange.set(this, &PopupNormalShopBuy::OnChangeCount);
}

void PopupNormalShopBuy::SetNormalData(const ShopProduct& product) {
    // Must come first: heldGoods() reads the price's id from the product that this stores.
    SetData(product);
    SetBuyCount(product);
}

void PopupNormalShopBuy::SetBuyCount(const ShopProduct& product) {
    m_MaxCount = mostAtOnce(product, heldGoods(), tables().GetGlobalData()->ShopOnceBuyMaxCount);
    SetInputCount(kMinCount);
}

void PopupNormalShopBuy::SetInputCount(int64_t count) {
    // Clamped before it is narrowed to int: with a maximum of 12, 0 becomes 1 and 13 becomes 12.
    // m_MaxCount must not be below kMinCount.
    m_CurCount = static_cast<int>(std::clamp<int64_t>(count, kMinCount, m_MaxCount));
    // A count set by a button is not a typed one; OnChangeCount raises the flag again after this
    // call.
    m_isTyped = false;
    setText(m_inputCount, engine::toText(m_CurCount, "N0"));
    SetProductBuy();
    // Typing is closed while even the present count cannot be paid.
    if (m_inputBoxCollider) m_inputBoxCollider->setEnabled(canPay());
}

// What is no number leaves the count as it was.
void PopupNormalShopBuy::OnChangeCount() {
    const std::string text = m_inputCount->value();
    // Text that SetInputCount wrote itself ends here, so the two do not keep calling each other.
    if (text == engine::toText(m_CurCount, "N0")) return;
    const auto typed = typedCount(text, m_CurCount, m_isTyped);
    // An emptied field goes back to 1.
    SetInputCount(text.empty() ? kMinCount : typed.value_or(m_CurCount));
    // True only if the number was taken as typed: 50 cut down to 12 counts as set by the popup.
    m_isTyped = typed == m_CurCount;
}

}  // namespace zorvane
