/*
 * Draws one package as a card and starts its purchase. The card keeps its own copy of the product;
 * a click offers that copy, and a confirmed purchase comes back with the renewed product, which is
 * drawn before ACT_PURCHASE tells the owner. If the card no longer shows that package, the owner
 * is told directly.
 */
#include "game/ui/shop/packages/shop_package_buy_button.h"

#include "engine/base/format.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/widgets/cards/card_looks.h"

namespace zorvane {

using engine::format;

COMPONENT(ShopPackageBuyButton)

std::string packageStateText(const ShopProduct& product) {
    if (const auto& month = product.PackageMonthList)
        return format(GetUIText("Shop_MonthPackage_RewardDay"), month->remainRecvDay);
    if (!product.PackageRankUpList) return "";
    const int group = tables().GetPackageData(product.id)->PackageGroupId;
    const auto steps = tables().all<TABLEDATA::JPackageRankUp>("PackageGroupId", group);
    // Finds the first step above the level last rewarded: with steps at 10, 20 and 30 and a last
    // level of 10, it is 20. When none is left the text gets 1.
    const auto next = std::ranges::find_if(
        steps, [&](const auto& step) { return step->AccountLevel > product.PackageRankUpList->lastRecvLevel; });
    return format(GetUIText("Shop_RankupPackage_RewardRank"), next == steps.end() ? 1 : (*next)->AccountLevel);
}

void ShopPackageBuyButton::SetData(const ShopProduct& product) {
    m_product = product;
    SetInfo();
}

void ShopPackageBuyButton::SetInfo() {
    const ShopProduct& product = m_product;
    setText(m_Name, GetUIText(product.ItemName));
    setText(m_Desc, GetUIText(tables().GetPackageData(product.id)->PackageDesc));
    replacePicture(m_Image, product.ItemIcon);
    setText(m_Money, product.priceText());
    // A limit of 0 shows no counter. With a limit of 3 and one bought, "(1/3)" follows the
    // button's text.
    setText(m_Buy, format(product.BuyMaxCount != 0 ? "{0} ({1}/{2})" : "{0}", GetUIText("Team_BuySlotButton"),
                          product.BuyNowCount, product.BuyMaxCount));
    setText(m_Time, packageStateText(product));
    engine::show(m_SoldOut, product.isSoldOut());
    onClick(m_Btn, this, &ShopPackageBuyButton::OnClickBuy);
}

void ShopPackageBuyButton::OnClickBuy() {
    if (m_product.isSoldOut()) return;
    // A purchase is counted also when the card has gone or shows another package by then.
    offerProduct(m_product,
                 [card = engine::Ref(this), purchased = ACT_PURCHASE](int id, int count, const ShopProduct& product) {
                     // Either way the action runs once: OnClickConfirm calls it itself, and
                     // purchased is a copy that doesn't need the card.
                     card && card->m_product.id == id ? card->OnClickConfirm(id, count, product) : purchased(id);
                 });
}

void ShopPackageBuyButton::OnClickConfirm(int idx, int /*buyCount*/, const ShopProduct& product) {
    SetData(product);
    // Comes last, because the owner may fill this card with another package in answer.
    ACT_PURCHASE(idx);
}

}  // namespace zorvane
