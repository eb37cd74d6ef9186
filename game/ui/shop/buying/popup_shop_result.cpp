/*
 * Shows the gains of a purchase in one reward panel, from three kinds of source: a product and its
 * count, a bundle of new account totals, or a row of the secret shop. The totals are turned into
 * gains by gainsOfPurchase, which compares them with what the account holds at that moment.
 */
#include "game/ui/shop/buying/popup_shop_result.h"

#include "engine/base/numbers.h"
#include "engine/widgets/button.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/shop_records.h"
#include "game/ui/shop/buying/shop_product.h"

namespace zorvane {

COMPONENT(PopupShopResult)

RewardInfos gainsOfPurchase(const RewardDatabase& totals) {
    using enum ProductType;
    RewardInfos gains;
    int gems = 0;
    for (const UserGoods& total : totals.goodsList) {
        const auto goods = static_cast<GoodsId>(total.goodsId);
        // The server sends new totals: 130 against 100 held is a gain of 30. Once the account has
        // taken them, the difference would be 0.
        const int gain = total.goodsCount - account().userData.teamInfoData.GetRealGoodsCount(goods);
        if (goods == GoodsId::BLUE_GEM || goods == GoodsId::FREE_BLUE_GEM)
            gems += gain;
        else
            gains.emplace_back(GOODS, total.goodsId, gain);
    }
    // Gains of 10 blue and 20 free gems become one line of 30; without a gain there is no line for
    // gems.
    if (gems > 0) gains.emplace_back(GOODS, static_cast<int>(GoodsId::BLUE_GEM), gems);
    for (const UserCharacterExp& character : totals.characterList)
        gains.emplace_back(CHARACTER, character.characterId, 0);
    for (const UserEquipItem& item : totals.equipItemList) gains.emplace_back(EQUIP_ITEM, item.itemId, 0);
    for (const UserSubItem& total : totals.subItemList)
        gains.emplace_back(SUB_ITEM, total.itemId, total.itemCount - heldCount(SUB_ITEM, total.itemId));
    for (const AwayGameTicket& ticket : totals.ticketList) gains.emplace_back(ticket);
    for (const UserBuffInfo& buff : totals.userBuffList) gains.emplace_back(USER_BUFF, buff.buffId, 0);
    return gains;
}

void PopupShopResult::Init() {
    PopupBase::Init();
    for (const auto& button : {m_btnConfirm, m_BtnBgClose}) onClick(button, this, &PopupShopResult::OnClickClose);
}

void PopupShopResult::SetInfo(const ShopProduct& product, int count) {
    // Packages keep their contents in a list, not in one BuyType and BuyId, so there is nothing to
    // show for them here.
    if (!product.costsGoods() && product.ShopType != ShopType::BlueCoin) return;
    // Worked out as a double, as the product may exceed an int; (100 + 10) * 3 gives 330.
    const double amount = (static_cast<double>(product.BuyCount) + product.BonusCount) * count;
    m_RewardPanel->Show({{product.BuyType, product.BuyId, engine::toInt(amount)}});
}

void PopupShopResult::SetInfo(const RewardDatabase& reward) { m_RewardPanel->Show(gainsOfPurchase(reward)); }

void PopupShopResult::SetInfo(const JSecretShopListData& item) { m_RewardPanel->Show(rewardInfos({boughtWith(item)})); }

}  // namespace zorvane
