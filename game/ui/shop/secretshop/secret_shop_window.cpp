/*
 * Shows a small offer that the server draws and that runs out after a while. Replies to the timed
 * request and to the paid reset both end in SetShopInfo, which builds new shared slots, lists them
 * as cards and starts the countdown whose callback asks for the next list. A purchase comes back
 * from its card through ClickBuy and is counted on the slot itself, so the list only has to be
 * refreshed, with no new request.
 */
#include "game/ui/shop/secretshop/secret_shop_window.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/offer_rules.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::format;

COMPONENT(SecretShopWindow)
COMPONENT(PopupSecretShopReset)

namespace {

// Before a list is asked for again whose time was up when it came.
constexpr int kPauseSeconds = 10;

std::string renewalCostText() { return format("{0:N0}", tables().GetGlobalData()->SecretShopResetCost); }

// Whole minutes, rounded down and never below zero: 150 seconds left give 2, 59 seconds give 0.
std::string resetTimeText(engine::TimeSpan left) {
    const int64_t minutes = std::max<int64_t>(0, left.count / engine::oneMinute.count);
    return format(GetUIText("SecretShop_ResetTime"), format(GetUIText("Arbeit_Time_Minute"), minutes));
}

}  // namespace

void SecretShopWindow::Init() {
    _windowName = EWINDOW_NAME::SecretShopWindow;
    onClick(m_BtnRenewal, this, &SecretShopWindow::OnClickRenewal);
}

void SecretShopWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    SetLabel();
}

void SecretShopWindow::SetLabel() {
    const auto rowOf = [](int id) { return tables().GetSecretShopLevelData(id); };
    const int accountLevel = account().userData.GetTeamLevel();
    const int level = secretShopLevel(accountLevel, tables().GetTableData<TABLEDATA::JSecretShopLevel>().size(), rowOf);
    const int from = rowOf(level - 1)->RequireAccountLevel, to = rowOf(level)->RequireAccountLevel;
    setText(m_LbLevel, format("{0:00}", level));
    setText(m_LbTeamLevel, rowOf(level) ? format(GetUIText("SecretShop_AccountLevel"), accountLevel, to)
                                        : GetUIText("SecretShop_MaxLevel"));
    // The bar runs from the account level that the row before requires to the one that this
    // level's row requires. With 10 and 20, an account level of 15 fills half of it. If the upper
    // bound is not above the lower one the bar is full, and no division by zero can occur.
    setValue(m_LevelProgressBar,
             to > from ? static_cast<float>(accountLevel - from) / static_cast<float>(to - from) : 1);
    setText(m_LbGoods, renewalCostText());
}

void SecretShopWindow::SetShopInfo(int64_t resetTime, const std::vector<SecretShopInfo>& infoList) {
    // A reset confirmed from an old question would replace the offer that has just come.
    for (const ePopup name : {ePopup::PopupSecretShopBuy, ePopup::PopupSecretShopReset})
        if (const auto question = windows().GetPopup(name)) question->OnClickClose();
    m_shopItemList.clear();
    // Entries whose id has no row in the table are left out, so ClickBuy can read m_shopData
    // without a check.
    for (const SecretShopInfo& slot : infoList)
        if (const Row<JSecretShopListData> row = tables().GetSecretShopListData(slot.shopId))
            m_shopItemList.push_back(std::make_shared<SecretShopSlot>(row, slot));
    InitScrollView();

    ShopItemListReset(engine::Ticks(resetTime));
}

void SecretShopWindow::ShopItemListReset(engine::Ticks reset) {
    // A reset time of now or earlier moves the deadline to ten seconds from now. This keeps
    // requests apart when replies keep coming with a time that has already passed.
    const engine::Ticks now = serverNow();
    countDown(m_LbTime, now < reset ? reset : now + engine::oneSecond * kPauseSeconds, resetTimeText,
              bound(this, &SecretShopWindow::ReqSecretShopList));
}

void SecretShopWindow::InitScrollView() {
    m_ScrollView.Show<SecretShopItem>("SecretShopItem", m_shopItemList,
                                      std::bind_front(&SecretShopWindow::UpdateSlot, this));
}

void SecretShopWindow::UpdateSlot(SecretShopItem& card, const ShopItem& item) {
    // The card hands its slot to the callback, so the same handler serves whatever slot the card
    // is filled with.
    card.SetData(item);
    card.ACT_BUY = bound(this, &SecretShopWindow::ClickBuy);
}

void SecretShopWindow::ClickBuy(ShopItem item) {
    // With a maximum below 1 there is no count to keep.
    if (item->m_shopData->BuyMaxCount < 1) return;
    ++item->m_shopInfo.buyCount;
    m_ScrollView.Refresh();
}

void SecretShopWindow::OnClickRenewal() {
    if (const auto question = windows().ShowPopup<PopupSecretShopReset>())
        question->SetData(bound(this, &SecretShopWindow::ReqSecretReset));
}

void SecretShopWindow::ReqSecretReset() {
    testPhotonServer::RequestSecretShopReset(bound(this, [this](const ResSecretShopReset* reply) {
        // The reply brings a whole offer with its own time, so the countdown starts anew as well.
        // Without a reply the present offer stays.
        if (reply) SetShopInfo(reply->resetTime, reply->shopList);
    }));
}

void SecretShopWindow::ReqSecretShopList() {
    testPhotonServer::RequestSecretShopList(bound(this, [this](const ResSecretShopList* reply) {
        if (reply) SetData(*reply);
    }));
}

void PopupSecretShopReset::SetData(engine::Action<> _actYes) {
    ACT_CONFIRM = std::move(_actYes);
    setText(m_LbGoods, renewalCostText());
}

}  // namespace zorvane
