#include "game/ui/shop/secretshop/secret_shop_item.h"

#include "game/app/common/constants.h"
#include "game/app/common/zorvane_util.h"
#include "game/net/requests/shop_requests.h"
#include "game/ui/shop/buying/popup_shop_result.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/tooltips/tool_tip_reward.h"

namespace zorvane {

using engine::format;

COMPONENT(SecretShopItem)
COMPONENT(PopupSecretShopBuy)

namespace {

// Amounts, prices and limits read as in every other shop.
ShopProduct productOf(const SecretShopSlot& slot) {
    ShopProduct product;
    product.ShopType = ShopType::Normal;
    product.PriceId = slot.m_shopData->PriceGoodsId;
    product.PriceCount = slot.m_shopData->PriceGoodsCount;
    product.BuyType = ProductType(slot.m_shopData->BuyProductType);
    product.BuyCount = slot.m_shopData->BuyItemCount;
    product.UnitString = slot.m_shopData->UnitString;
    product.BuyMaxCount = slot.m_shopData->BuyMaxCount;
    product.BuyNowCount = slot.m_shopInfo.buyCount;
    return product;
}

// None for a slot that sells anything else.
Row<JItem_EquipData> equipmentOf(const JSecretShopListData& row) {
    return tables().GetItemEquipData(ProductType(row.BuyProductType) == ProductType::EQUIP_ITEM ? row.BuyItemId : 0);
}

std::string_view nameColour(int rarity) {
    constexpr std::string_view colours[] = {"[28CB81]{0}[-]", "[DB49FF]{0}[-]", "[FF591C]{0}[-]"};
    return rarity >= 2 && rarity <= 4 ? colours[rarity - 2] : "{0}";
}

}  // namespace

void SecretShopItem::SetData(SecretShopSlotPtr item) {
    m_shopItem = std::move(item);
    SetInfo();
}

void SecretShopItem::SetInfo() {
    const ShopProduct product = productOf(*m_shopItem);
    SetName();
    SetGrade();
    setText(m_ItemCount, product.amountText(product.BuyCount));
    replacePicture(m_Image, m_shopItem->m_shopData->ItemIcon);
    setText(m_PriceCount, product.priceText());
    replacePicture(m_PriceIcon, product.priceIcon());
    show(m_BuyCount, product.BuyMaxCount != 0);
    setText(m_BuyCount, format(GetUIText("Shop_BuyMax"), product.BuyNowCount, product.BuyMaxCount));
    engine::show(BlackObj, product.isSoldOut());
    setText(m_BuyComplete, GetUIText("Shop_BuyMaxMsg"));
    onClick(BuyButton, this, &SecretShopItem::OnClickBuy);
}

void SecretShopItem::SetName() {
    const JSecretShopListData& row = *m_shopItem->m_shopData;
    setText(m_ItemName, format(nameColour(equipmentOf(row)->Rarity), GetUIText(row.ItemName)));
}

void SecretShopItem::SetGrade() {
    const Row<JItem_EquipData> equipment = equipmentOf(*m_shopItem->m_shopData);
    show(m_SpGrade, bool(equipment));
    if (equipment) setSprite(m_SpGrade, ZorvaneUtil::GetEquipGradeName(equipment->Grade));
}

void SecretShopItem::OnClickBuy() {
    const auto popup = windows().ShowPopup<PopupSecretShopBuy>();
    if (!popup) return;
    popup->SetData(m_shopItem);
    popup->ACT_CONFIRM = bound(this, &SecretShopItem::ClickConfirm);
}

void SecretShopItem::OnPress(bool isPress) {
    ACT_PRESS(isPress);
    m_hold.press(*this, isPress, Constants::LONG_PRESS_INTERVAL, [this] { showToolTip(); });
    if (!isPress) m_ToolTipReward.close();
}

void SecretShopItem::showToolTip() {
    const JSecretShopListData& row = *m_shopItem->m_shopData;
    if (const auto tip = openToolTip<ToolTipReward>(m_ToolTipReward))
        tip->SetData({ProductType(row.BuyProductType), row.BuyItemId, row.BuyItemCount}, object().worldPosition());
}

void PopupSecretShopBuy::Init() {
    PopupBase::Init();
    onClick(m_ConfirmBtn, this, &PopupSecretShopBuy::OnClickConfirm);
    onClick(m_CancelBtn, this, &PopupSecretShopBuy::OnClickClose);
}

void PopupSecretShopBuy::SetData(SecretShopSlotPtr Item) {
    m_ShopItem = std::move(Item);
    const JSecretShopListData& row = *m_ShopItem->m_shopData;
    const ShopProduct product = productOf(*m_ShopItem);
    replacePicture(m_Image, row.ItemIcon == "FileName" ? "" : row.ItemIcon);
    setText(m_ProductName, GetUIText(row.ItemName));
    setText(m_ProductCount, product.BuyCount != 0 ? product.amountText(product.BuyCount) : "");
    setText(m_ProductBuyCount, row.BuyMaxCount != 0 ? format(GetUIText("Shop_RemainCount"), product.remaining()) : "");
    setText(m_ProductBuySum, product.priceText());
    const int held = heldCount(ProductType::GOODS, row.PriceGoodsId);
    setText(m_ProductHaveSum, format("{0:N0}", held));
    m_ProductHaveSum->setColour(held < row.PriceGoodsCount ? Constants::COLOR_TEXT_RED : m_ProductBuySum->colour());
    for (const auto& icon : {m_ProductBuyIcon, m_ProductHaveIcon}) replacePicture(icon, product.priceIcon());
}

void PopupSecretShopBuy::OnClickConfirm() {
    ReqShopBuyItem();
    OnClickClose();
}

void PopupSecretShopBuy::ReqShopBuyItem() {
    const auto answered = [item = m_ShopItem, bought = ACT_CONFIRM](const SecretShopInfo* slot) {
        if (!slot) return;
        if (const auto result = windows().ShowPopup<PopupShopResult>()) result->SetInfo(*item->m_shopData);
        bought(item);
    };
    testPhotonServer::RequestSecretShopBuyItem(m_ShopItem->m_shopInfo.shopIndex, answered);
}

}  // namespace zorvane
