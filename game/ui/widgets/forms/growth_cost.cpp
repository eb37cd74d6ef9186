/*
 * Shows what a step of growth costs and tells whether the player can pay it. GrowthCost::Show
 * draws the goods at the discounted cost, gives the sub items to its slots and starts a watch on
 * that cost. When the watch sees another cost it refreshes the current view. The remaining
 * functions colour a cost and open the popup that combines badges.
 */
#include "game/ui/widgets/forms/growth_cost.h"

#include "engine/base/format.h"
#include "game/account/zv_user_data.h"
#include "game/app/common/constants.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_global_buff_info.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/game_common.h"
#include "game/tables/growth_rules.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/equipment/bag/popup_combine.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/widgets/cards/card_looks.h"
#include "game/ui/widgets/cards/item_thumbnail.h"
#include "game/ui/widgets/growth_texts.h"
#include "game/ui/widgets/rewards/reward_lists.h"

namespace zorvane {

COMPONENT(GrowthItemSlot)
COMPONENT(GrowthCost)

namespace {

// Without a kind of discount the list is empty, so isDiscounted is false and shownCost stays at
// goodsCost.
std::vector<UserGlobalBuffInfo> discountsOf(const GrowthPrice& price) {
    return price.discount ? GameManager::ins()->GetGlobalBuff(*price.discount) : std::vector<UserGlobalBuffInfo>();
}

bool isHeld(const ProductAmount& item) { return heldCount(item.type, item.id) >= item.count; }

}  // namespace

bool GrowthPrice::isDiscounted() const { return !discountsOf(*this).empty(); }

int GrowthPrice::shownCost() const {
    int cost = goodsCost;
    // Each buff works on what the one before it left, not on the table's cost.
    for (const UserGlobalBuffInfo& buff : discountsOf(*this)) cost = discounted(cost, buff.buffInfo.buffValue);
    return cost;
}

std::vector<UserSubItem> GrowthPrice::sentItems() const {
    std::vector<UserSubItem> sent;
    for (const ProductAmount& item : items) sent.push_back({.itemId = item.id, .itemCount = item.count});
    return sent;
}

void GrowthItemSlot::SetData(int id, int count, engine::Action<const JItem_SubData&> clicked) {
    const Row<JItem_SubData> row = tables().GetItemSubData(id);
    const int held = heldCount(ProductType::SUB_ITEM, id);
    // An id without a row blanks both texts, as the slot may still show the item of an earlier
    // price.
    setText(m_Name, row ? GetUIText(row->NameId) : "");
    setText(m_Count, row ? materialCountText(held, count) : "");
    if (row)
        m_thumb->UpdateView(row);
    else
        m_thumb->Init();
    onClick(m_Button, [row, clicked = std::move(clicked)] { clicked(*row); });
}

bool GrowthCost::Show(const std::optional<GrowthPrice>& price) {
    object().setActive(price.has_value());
    if (!price) return false;
    const int cost = price->shownCost();
    // Measured against the discounted cost: if 100 in the table has come down to 80, a player with
    // 85 can pay.
    const bool isShort = heldCount(ProductType::GOODS, price->goodsId) < cost;
    replacePicture(m_GoodsIcon, tables().GetGoodsData(price->goodsId)->ItemIcon);
    showCost(m_GoodsLabel, engine::toText(cost, "N0"), isShort);
    show(m_sprGlobaBuff, price->isDiscounted());
    SetSubItem(price->items);
    m_watch = run(watchPrice([price = *price] { return price.shownCost(); }));
    // Asks about each item of the price, even one for which the layout has no slot.
    return !isShort && std::ranges::all_of(price->items, isHeld);
}

void GrowthCost::SetSubItem(const ProductAmounts& items) {
    const size_t shown = std::min(items.size(), m_SubItems.size());
    SetSubItemPosition(shown);
    for (size_t i = 0; i < shown; ++i) m_SubItems[i]->SetData(items[i].id, items[i].count, ACT_CLICK_ITEM);
}

void GrowthCost::SetSubItemPosition(size_t shown) {
    const float pitch = shown == 2 ? 240 : 200;
    for (size_t i = 0; i < m_SubItems.size(); ++i) {
        // With three items and four slots, the first three are placed and the fourth is hidden,
        // whatever it showed before.
        show(m_SubItems[i], i < shown);
        if (i < shown) m_SubItems[i]->object().setPosition({placeInRow(i, shown, pitch), 0, 0});
    }
}

// Remembers the cost at its start and asks again after each second of real time. It ends after one
// refresh. The function is taken by value, so it lives in the coroutine across the waits.
engine::Routine watchPrice(std::function<int()> price) {
    const int shown = price();
    while (price() == shown) co_await engine::realSeconds(1);
    windows().RefreshCurrentView();
}

void showCost(const engine::Ref<engine::Label>& label, std::string_view cost, bool isShort) {
    setText(label, cost);
    // White is set too, because the label may still be red from an earlier cost.
    if (label) label->setColour(isShort ? Constants::COLOR_TEXT_RED : engine::Colour{1, 1, 1, 1});
}

void offerBadgeRecipe(const JItem_SubData& item, std::string_view noRecipeToast) {
    if (item.UseType != UseType::BADGE) return;
    const Row<JCombineBadgeData> recipe = tables().GetCombineBadgeData(item.Id, false);
    if (!recipe) return noRecipeToast.empty() ? void() : toast(noRecipeToast);
    const int input = recipe->InputSubItemId;
    // The popup is filled with the recipe's input, the badge to be used up, and not with the item
    // that was passed in.
    if (const auto popup = windows().ShowPopup<PopupSubItemCombine>())
        popup->SetData(account().userData.GetUserItem(input), item.UseType, input, false);
}

}  // namespace zorvane
