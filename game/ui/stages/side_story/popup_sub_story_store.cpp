/*
 * Runs the store of one side story chapter, from the list of products to the purchase. SetData
 * asks the server what has been bought, listProducts joins the answer with the chapter's table
 * rows, and draw hands them to the list view, which fills a SubStoryStoreItem for each. A tap on a
 * row goes back to the popup through ACT_PURCHASE, then through a confirmation to the server.
 * After a success the popup lowers its own count and draws again, without asking for the list
 * anew.
 */
#include "game/ui/stages/side_story/popup_sub_story_store.h"

#include "engine/base/format.h"
#include "game/app/common/products.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/requests/story_requests.h"
#include "game/tables/stage_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/shop/buying/shop_product.h"
#include "game/ui/widgets/rewards/reward_lists.h"
#include "game/ui/widgets/rewards/reward_thumbnail.h"
#include "game/ui/widgets/widget_states.h"

namespace zorvane {

using engine::format;
using engine::show;

COMPONENT(SubStoryStoreItem)
COMPONENT(PopupSubStoryStore)

namespace {

constexpr engine::Vec2 kRowSize{540, 125};

// A product that never resets gets the plain text; otherwise the text names the time of the next
// reset by the server's clock.
std::string soldOutText(RESETDAY period) {
    if (period == RESETDAY::None) return GetUIText("Shop_BuyMaxMsg");
    return format(GetUIText("Shop_ResetMaxMsg"), GetResetDay(period, serverNow()));
}

// Tells the player when it is.
bool isFullFor(ProductType type) {
    if (type == ProductType::EQUIP_ITEM) return IsFullEquipInventory();
    if (type == ProductType::CHARACTER) return IsFullCharacterSlot();
    return type == ProductType::AWAY_GAME_TICKET && IsFullInvitationTicketInventory();
}

}  // namespace

void SubStoryStoreItem::OnItemUpdate(ListItemDataPtr inData) {
    ListItem::OnItemUpdate(std::move(inData));
    const auto info = dataAs<SubStoryStoreItemData>();
    if (!info) return;
    const JSubStoryShopData& row = *info->m_Table;
    const auto type = ProductType(row.BuyProductType);
    m_RewardThumb->UpdateView(RewardInfo(type, row.BuyItemId, row.BuyItemCount));
    setText(m_lblCategory, GetProductTypeText(type, row.BuyItemId));
    setText(m_lblName, GetProductName(type, row.BuyItemId));
    setText(m_btnPurchaseValue, engine::toText(row.PriceGoodsCount, "N0"));
    loadInto(m_btnPurchaseIcon, GetProductIconName(ProductType::GOODS, row.PriceGoodsId));
    const auto badge = memberNamed<ShopBadge>(row.EventIcon);
    show(m_btnPurchase_Event, badge != ShopBadge::None);
    setSprite(m_btnPurchase_Event, badgeSprite(badge, 1));
    onClick(m_btnPurchase, this, &SubStoryStoreItem::OnClickPurchase);
    showLimit(*info);
}

// A BuyMaxCount of 0 means no limit, so such a product is never sold out, whatever its count says.
// With a limit of 5 and 0 left, the lock appears and the button is disabled, even if the player
// can pay.
void SubStoryStoreItem::showLimit(const SubStoryStoreItemData& info) {
    const JSubStoryShopData& row = *info.m_Table;
    const bool isSoldOut = row.BuyMaxCount != 0 && info.m_Purchase_Left == 0;
    show(m_LimitView, row.BuyMaxCount != 0);
    setText(m_lblLimitValue, format(GetUIText("Commodity_MissionAccount"), info.m_Purchase_Left, row.BuyMaxCount));
    show(m_Purchase_Complete_Lock, isSoldOut);
    setText(m_Purchase_Complete_Lock_Label, soldOutText(memberNamed<RESETDAY>(row.ResetType)));
    const bool canPay = heldCount(ProductType::GOODS, row.PriceGoodsId) >= row.PriceGoodsCount;
    ZorvaneUtil::SetButtonEnable(m_btnPurchase, canPay && !isSoldOut);
}

void SubStoryStoreItem::OnClickPurchase() {
    const Row<JSubStoryShopData> row = dataAs<SubStoryStoreItemData>()->m_Table;
    // Room is checked at the tap and not while drawing, because the check itself opens a popup
    // when there is none.
    if (!isFullFor(ProductType(row->BuyProductType))) ACT_PURCHASE(row->Id);
}

void PopupSubStoryStore::Init() {
    PopupBase::Init();
    onClick(m_btnBackFrame, [this] { OnClickClose(); });
    // Set for added and updated rows alike, so every row the view fills reports its purchases
    // here.
    m_ScrollView->onItemUpdated = m_ScrollView->onItemAdded = [this](ListView::Item item) {
        item->object().get<SubStoryStoreItem>()->ACT_PURCHASE =
            bound(this, &PopupSubStoryStore::OnClickStoreItemPurchase);
    };
}

// Also runs when the day changes, which replaces the local counts with the server's.
void PopupSubStoryStore::SetData(const Row<JSubStoryData>& data) {
    m_SubStoryChapter = data;
    testPhotonServer::RequestSubStoryShopList(bound(this, [this](int, int, const std::vector<ShopInfo>* bought) {
        // No list means that the request failed; the store closes, as it could not tell what is
        // left.
        if (!bought) return OnClickClose();
        listProducts(*bought);
        draw();
    }));
}

// Of a limited product that the server does not name, none is left.
void PopupSubStoryStore::listProducts(const std::vector<ShopInfo>& bought) {
    m_listShopItem.clear();
    for (const Row<JSubStoryShopData>& row : tables().GetSubStoryShopData(m_SubStoryChapter->ChapterId)) {
        SubStoryStoreItemData& item = m_listShopItem.emplace_back();
        item.m_Table = row;
        // With a limit of 5, 2 bought leave 3. If 7 were bought, say after the limit was lowered,
        // the result is 0 and not -2, which showLimit would not take for sold out.
        if (const auto entry = std::ranges::find(bought, row->Id, &ShopInfo::shopId); entry != bought.end())
            item.m_Purchase_Left = std::max(0, row->BuyMaxCount - entry->buyCount);
    }
    // Rows with the same SortId keep the order of the table.
    std::ranges::stable_sort(m_listShopItem, {}, [](const auto& item) { return item.m_Table->SortId; });
}

void PopupSubStoryStore::draw() {
    const int goodsId = m_SubStoryChapter->ShopGoodsId;
    setText(m_lblTitle, GetUIText(m_SubStoryChapter->ShopName));
    setText(m_lblLocalGoodsCnt, engine::toText(heldCount(ProductType::GOODS, goodsId), "N0"));
    loadInto(m_txtGoodsIcon, GetProductIconName(ProductType::GOODS, goodsId));
    const engine::Vec2 view = m_ScrollPanel->viewSize();
    // The top position puts the first row against the upper edge, measured from the centre: a view
    // 645 high gives (645 - 125) / 2 = 260.
    const ListProperties list{.max_lineCount = 8,
                              .listWidth = view.x,
                              .listHeight = view.y,
                              .itemWidth = kRowSize.x,
                              .itemHeight = kRowSize.y,
                              .itemTopPosition = (view.y - kRowSize.y) / 2};
    m_ScrollView->Show<SubStoryStoreItem>("SubStoryStoreItem", list, m_listShopItem);
}

void PopupSubStoryStore::OnClickStoreItemPurchase(int itemID) {
    // Only a result of 0 counts as bought; on any other the list stays as it is.
    const auto bought = bound(this, [this, itemID](int, int result) {
        if (result == 0) countPurchase(itemID);
    });
    windows().ShowPopupConfirmMessage(
        GetUIText("Commodity_PopupTop_Notice"), GetUIText("Shop_Popup_Text_BuyMessage"),
        [itemID, bought] { testPhotonServer::RequestSubStoryShopBuy(itemID, bought); }, [] {});
}

// Looks the product up by its id, because a change of day may have rebuilt the list while the
// server was answering. The redraw is needed for all rows, as the currency spent may leave others
// out of reach.
void PopupSubStoryStore::countPurchase(int itemID) {
    for (SubStoryStoreItemData& item : m_listShopItem)
        if (item.m_Table->Id == itemID) --item.m_Purchase_Left;
    draw();
}

}  // namespace zorvane
