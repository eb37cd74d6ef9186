/*
 * Runs one goods counter of the top bar. SetUI binds it to a kind of goods and decides whether it
 * is shown; UpdateValue then writes the amount held, with the limit for goods that refill. A click
 * on the add button leads to a place to get more, and a click on the counter opens a refill
 * tooltip for shoes or league tickets. m_eGoods and m_isActive steer all of these.
 */
#include "game/ui/widgets/top_bar/out_game_top_bar_goods.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/item_records.h"
#include "game/tables/league_records.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/tooltips/tool_tip_refill.h"

namespace zorvane {

using enum GoodsId;

COMPONENT(OutGameTopBarGoods)

namespace {

// Row of the normal shop that the buying popup offers for league tickets.
constexpr int kLeagueTicketInShop = 10002;

// How many come back by themselves; none for goods that do not.
std::optional<int> refillLimit(GoodsId goods) {
    // A reference to the account's own data: UpdateMaxShoes brings the maximum up to date there
    // before it is read.
    TeamInfoData& header = account().userData.teamInfoData;
    switch (goods) {
        case SHOES:
            header.UpdateMaxShoes();
            return header.MaxShoes;
        case WEEKLY_TICKET:
            return tables().GetGlobalData()->DefaultRechargeWeeklyGameGoods;
        case TOWER_TICKET:
            return tables().GetGlobalData()->DefaultRechargeChallengeTowerGoods;
        case LEAGUE_TICKET:
            return tables().GetMainLeagueData(1)->MaxTicketCount;
        default:
            return {};
    }
}

// Gives the shop window's target as text; goods not named here lead to "0".
const char* shopOf(GoodsId goods) {
    if (goods == BLUE_GEM || goods == FREE_BLUE_GEM) return "1";
    if (goods == GOLD || goods == NORMAL_GATCHA_TICKET || goods == ITEM_GATCHA_TICKET) return "3";
    return goods == FRIEND_GATCHA_TICKET ? "4" : "0";
}

}  // namespace

void OutGameTopBarGoods::created() {
    onClick(m_btnAdd, this, &OutGameTopBarGoods::OnClickAdd);
    onClick(m_Button, this, &OutGameTopBarGoods::OnClickMain);
}

void OutGameTopBarGoods::SetUI(GoodsId eGoods, bool useLink) {
    // An open tooltip tells of the former goods, so it closes before they change.
    m_toolTip.close();
    m_eGoods = eGoods;
    const Row<JGoodsData> row = tables().GetGoodsData(static_cast<int>(eGoods));
    // Must come before UpdateValue, which does nothing while the counter is inactive.
    SetActive(bool(row));
    replacePicture(m_icon, row->ItemIcon);
    show(m_btnAdd, useLink);
    UpdateValue();
}

void OutGameTopBarGoods::UpdateValue() {
    if (!m_isActive) return;
    const int held = account().userData.teamInfoData.GetGoodsCount(m_eGoods);
    const std::optional<int> limit = refillLimit(m_eGoods);
    // Holding 7 of at most 10 shows "7/10", and 12500 without a limit shows "12,500". The 0 merely
    // fills the second argument, which the shorter pattern does not use.
    setText(m_lblValue, engine::format(limit ? "{0:N0}/{1:N0}" : "{0:N0}", held, limit.value_or(0)));
}

void OutGameTopBarGoods::SetActive(bool isActive) {
    m_isActive = isActive;
    show(m_Panel, isActive);
}

void OutGameTopBarGoods::OnClickAdd() {
    if (!m_isActive) return;
    // Shoes have a popup of their own, league tickets open the buying popup directly, and all
    // other goods go to the shop window.
    if (m_eGoods == SHOES) return windows().ShowShoesRechargePopup();
    if (m_eGoods != LEAGUE_TICKET) return windows().ShortCutWindow(EWINDOW_NAME::ShopWindow, shopOf(m_eGoods), "NONE");
    if (const auto shop = windows().ShowPopup<PopupShopBuy>())
        shop->SetData({ShopType::Normal, tables().GetShopNormalData(kLeagueTicketInShop)});
}

void OutGameTopBarGoods::OnClickMain() {
    // Weekly and tower tickets show a limit as well, but a click on them opens no tooltip.
    if (m_eGoods == SHOES) ShowToolTipShoes();
    if (m_eGoods == LEAGUE_TICKET) ShowToolTipLeagueTicket();
}

void OutGameTopBarGoods::showToolTip(std::string_view name) {
    // The tooltip only reports a click on its blocker. This counter owns the holder, so it does
    // the closing.
    if (const auto opened = m_toolTip.open(name, &object()))
        opened->get<ToolTipRefill>()->ACT_CLICK_BLOCK = engine::bound(this, [this] { m_toolTip.close(); });
}

}  // namespace zorvane
