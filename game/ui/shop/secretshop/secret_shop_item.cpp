/*
 * Shows one slot of the secret shop and the popup that buys it. productOf turns the slot into an
 * ordinary ShopProduct, which both the item and the popup use for display. The purchase itself
 * goes by the slot's shopIndex; when the server accepts, the result is shown and ACT_CONFIRM gets
 * the slot, which the item has bound to its ClickConfirm.
 */
#include "game/ui/shop/secretshop/secret_shop_item.h"

#include "game/net/requests/shop_requests.h"
#include "game/ui/shop/buying/popup_shop_result.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/widgets/kind_looks.h"

namespace zorvane {

using engine::format;

COMPONENT(SecretShopItem)
COMPONENT(PopupSecretShopBuy)

namespace {

// Amounts, prices and limits read as in every other shop.
ShopProduct productOf(const SecretShopSlot& slot) {
    // The id is not filled in, so this product serves for display and can't be used to look up the
    // slot. The number already bought comes from the server's part of the slot, the rest from the
    // table's row.
    ShopProduct product;
    product.ShopType = ShopType::Normal;
    product.ItemName = slot.m_shopData->ItemName;
    product.ItemIcon = slot.m_shopData->ItemIcon;
    product.PriceId = slot.m_shopData->PriceGoodsId;
    product.PriceCount = slot.m_shopData->PriceGoodsCount;
    product.BuyType = ProductType(slot.m_shopData->BuyProductType);
    product.BuyId = slot.m_shopData->BuyItemId;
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
    // Rarities 2 to 4 map to places 0 to 2, so rarity 3 takes the second colour. Any other rarity
    // leaves the name plain. The {0} is filled with the name by SetName.
    return rarity >= 2 && rarity <= 4 ? colours[rarity - 2] : "{0}";
}

}  // namespace

void SecretShopItem::SetData(SecretShopSlotPtr item) {
    m_shopItem = std::move(item);
    SetInfo();
}

void SecretShopItem::SetInfo() {
    // Set before showProduct, which is handed no product. SetName and SetGrade follow it, so what
    // they write is what stays.
    shopProduct = productOf(*m_shopItem);
    showProduct();
    SetName();
    SetGrade();
}

void SecretShopItem::SetName() {
    const JSecretShopListData& row = *m_shopItem->m_shopData;
    setText(m_ItemName, format(nameColour(equipmentOf(row)->Rarity), GetUIText(row.ItemName)));
}

void SecretShopItem::SetGrade() {
    const Row<JItem_EquipData> equipment = equipmentOf(*m_shopItem->m_shopData);
    // Also hides the sprite when the item is filled with a slot that isn't equipment, as it may
    // still show the grade of the slot before.
    show(m_SpGrade, bool(equipment));
    if (equipment) setSprite(m_SpGrade, ZorvaneUtil::GetEquipGradeName(equipment->Grade));
}

void SecretShopItem::OnClickBuy() {
    const auto popup = windows().ShowPopup<PopupSecretShopBuy>();
    if (!popup) return;
    popup->SetData(m_shopItem);
    popup->ACT_CONFIRM = bound(this, &SecretShopItem::ClickConfirm);
}

void PopupSecretShopBuy::SetData(SecretShopSlotPtr Item) {
    m_ShopItem = std::move(Item);
    PopupBuyQuestion::SetData(productOf(*m_ShopItem));
}

void PopupSecretShopBuy::OnClickConfirm() {
    // The popup closes without waiting for the answer.
    ReqShopBuyItem();
    OnClickClose();
}

void PopupSecretShopBuy::ReqShopBuyItem() {
    // Takes copies of the slot and the action, since the popup may be gone or filled anew when the
    // answer arrives.
    const auto answered = [item = m_ShopItem, bought = ACT_CONFIRM](const SecretShopInfo* slot) {
        // Without a slot in the answer nothing was bought: no result is shown and ACT_CONFIRM is
        // not called.
        if (!slot) return;
        // The action below runs even if the result popup can't be shown.
        if (const auto result = windows().ShowPopup<PopupShopResult>()) result->SetInfo(*item->m_shopData);
        bought(item);
    };
    testPhotonServer::RequestSecretShopBuyItem(m_ShopItem->m_shopInfo.shopIndex, answered);
}

}  // namespace zorvane
