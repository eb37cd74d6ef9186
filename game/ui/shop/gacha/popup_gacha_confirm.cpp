/*
 * Asks the player to confirm a gacha draw, after weighing its price against the goods held and its
 * characters against the room left. SetData works out both answers and sets the labels and buttons
 * from them, and it keeps the row and the count for the clicks that follow. A draw that can be
 * paid for leads to ACT_CONFIRM, and one that cannot leads to the shop. The tutorial's rolling
 * popup only tells how many draws remain.
 */
#include "game/ui/shop/gacha/popup_gacha_confirm.h"

#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/shop_requests.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/shop/gacha/gacha_rules.h"
#include "game/ui/shop/shop/shop_window.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;

COMPONENT(PopupGachaConfirm)
COMPONENT(PopupTutorialGachaConfirm)
COMPONENT(PopupTutorialGachaRollingConfirm)

namespace {

// Free gems do not count towards paid ones here.
int inPurse(int goodsId) {
    // Goods without an entry count as 0 held, so a missing purse reads as too poor and not as an
    // error.
    const auto& purses = account().userData.teamInfoData.DicGoods;
    const auto purse = purses.find(GoodsId(goodsId));
    return purse == purses.end() ? 0 : purse->second.goodsCount;
}

// An item draw passes whatever the roster holds. For characters the whole count must fit: with 95
// owned and a limit of 100, a draw of 5 passes and a draw of 6 does not.
bool hasRoomFor(const JGacha_ConfigData& config, int count) {
    const int64_t owned = std::ssize(account().userData.GetUserCharacterList());
    return drawsItems(config) || owned + count <= mostCharacters(*tables().GetGlobalData());
}

}  // namespace

void PopupGachaConfirm::Init() {
    PopupBase::Init();
    onClick(m_btnCancel, this, &PopupGachaConfirm::OnClickClose);
    onClick(m_btnConfirm, this, &PopupGachaConfirm::OnClickConfirm);
    onClick(m_btnShop, this, &PopupGachaConfirm::OnClickShop);
}

void PopupGachaConfirm::SetData(Row<JGacha_ConfigData> data, int count) {
    m_GachaData = std::move(data);
    m_GachaCount = count;
    const DrawPrice price = priceOf(*m_GachaData, count);
    const Row<JGoodsData> goods = tables().GetGoodsData(price.goodsId);
    const int held = inPurse(price.goodsId);
    // The two answers stay apart because they steer different things: canPay chooses which button
    // is shown, while fits only enables or disables the confirm button.
    const bool canPay = held >= price.count, fits = hasRoomFor(*m_GachaData, count);

    for (const auto& icon : {m_txtCostIcon, m_txtCostIconHold}) loadInto(icon, goods->ItemIcon);
    setText(m_lblCostValue, format("{0:N0}", price.count));
    setText(m_lblCostValueHold, format("{0:N0}", held));
    m_lblCostValueHold->setColour(canPay ? m_lblCostValue->colour() : Constants::COLOR_TEXT_RED);
    setText(m_lblMessage, format(GetUIText(canPay ? "Gacha_Confirm_Msg" : "Gacha_Popup_NoEnoughTicketDesc"),
                                 GetUIText(goods->NameId), count));
    // Lack of goods wins over lack of room. The text for a payable draw is set even when all is
    // well, but the next line shows it only if the characters do not fit.
    setText(m_lblWarning, GetUIText(canPay ? "SERVER_ERROR_1100" : "Gacha_Confirm_NotEnough"));
    show(m_lblWarning, !canPay || !fits);
    show(m_btnShop, !canPay);
    show(m_btnConfirm, canPay);
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, fits);
}

void PopupGachaConfirm::OnClickShop() {
    testPhotonServer::RequestShop(bound(this, [this](int, int, const ResShopList* list) {
        // Without a list the popup stays open, so the player can try again or cancel.
        if (!list) return;
        if (const auto shop = windows().PushWindow<ShopWindow>()) shop->RequestShopList(shopOfDraw(*m_GachaData), list);
        OnClickClose();
    }));
}

void confirmDraw(Row<JGacha_ConfigData> config, int count, OnDrawConfirmed confirmed) {
    const auto popup = windows().ShowPopup<PopupGachaConfirm>();
    // If the popup cannot be shown, the callback is dropped and no draw follows.
    if (!popup) return;
    popup->SetData(std::move(config), count);
    popup->ACT_CONFIRM = std::move(confirmed);
}

void PopupTutorialGachaRollingConfirm::SetData(int count) {
    const int total = tables().GetGlobalData()->GachaTutorialCount;
    // With 10 tutorial draws in total and 3 made, this reads 7 / 10. At 10 made it reads 0 / 10
    // and the button below is disabled.
    setText(m_lblCostValue, format("{0}  /  {1}", total - count, total));
    ZorvaneUtil::SetButtonEnable(m_btnConfirm, count < total);
}

}  // namespace zorvane
