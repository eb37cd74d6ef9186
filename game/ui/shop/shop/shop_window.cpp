/*
 * Builds the shop's tabs from the server's list and the tables, and shows the products of one of
 * them. Open asks for the list before there is a window; RequestShopList then replaces
 * m_DicShopList, and SetData picks the tab that ShowSubMenu shows. A tab of packages opens a popup
 * over the listed tab, so m_curShopInfo can belong to another tab than m_TapIndex. Purchases are
 * counted on a tab's entries, from which its products are then built again. The list can be empty
 * after a reply, which is why m_TapIndex is compared with its size before use.
 */
#include "game/ui/shop/shop/shop_window.h"

#include "engine/base/format.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/login/zv_store_manager.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/lobby/promotion.h"
#include "game/ui/shop/ads/advertisement.h"
#include "game/ui/shop/packages/popup_shop_package.h"
#include "game/ui/shop/shop/shop_item.h"
#include "game/ui/shop/shop_side_menu.h"
#include "game/ui/widgets/banner_strip.h"

namespace zorvane {

COMPONENT(ShopWindow)

namespace {

// None for an entry without a row in the tab's group.
std::optional<ShopProduct> productOf(const ShopTab& tab, const ShopData& entry) {
    const auto isHere = [&](const auto& row) { return row && row->GroupId == tab.row->GroupId; };
    const int id = entry.shopInfo.shopId;
    // The tab's type decides which table counts, so an id that has a row in both is still read
    // from the right one. Tabs of other types, packages among them, get no product here.
    if (const auto row = tables().GetShopNormalData(id); tab.type() == ShopType::Normal && isHere(row))
        return ShopProduct(*row, entry);
    if (const auto row = tables().GetShopBlueCoinData(id); tab.type() == ShopType::BlueCoin && isHere(row))
        return SetBlueCoinData(*row, entry);
    return std::nullopt;
}

ShopMenuRow menuRowOf(const JShopInfo& row) {
    // The end is left unset, so the tabs of the shop show no countdown in the menu.
    return {GetUIText(row.ShopName), row.ShopIcon + "_On_JP", row.ShopIcon + "_Off_JP",
            memberNamed<ShopBadge>(row.EventIcon)};
}

ShopEntries packagesIn(const std::vector<ShopTab>& tabs) {
    // Takes the first tab of packages. Without one the result is empty, which callers need not
    // tell apart from a failure.
    const auto packages = std::ranges::find(tabs, ShopType::Package, &ShopTab::type);
    return packages == tabs.end() ? ShopEntries() : packages->entries;
}

std::string momentText(engine::Ticks moment) {
    const engine::Calendar date = engine::calendar(moment);
    // Month before day, no year, and the time in two digits: the fifth of March at seven past nine
    // is 3/5 09:07.
    return engine::format("{0}/{1} {2:00}:{3:00}", date.month, date.day, date.hour, date.minute);
}

}  // namespace

ShopType ShopTab::type() const { return memberNamed<ShopType>(row->ShopType); }

std::vector<ShopProduct> ShopTab::products() const {
    std::vector<ShopProduct> all;
    for (const auto& entry : entries)
        if (auto product = productOf(*this, *entry)) all.push_back(std::move(*product));
    // Products with the same SortId keep the order of their entries.
    std::ranges::stable_sort(all, {}, &ShopProduct::SortId);
    return all;
}

std::vector<ShopTab> shopTabs(const ResShopList& list, engine::Ticks now) {
    std::vector<ShopTab> tabs;
    for (const Row<JShopInfo>& row : tables().GetTableData<TABLEDATA::JShopInfo>()) {
        const auto end = engine::parseDate(row->EndTime);
        // A row without a readable EndTime does not run out. An end equal to now already counts as
        // over.
        if (!row->IsView || (end && *end <= now)) continue;
        ShopTab tab{row};
        tab.entries = entriesOf(list, tab.type());
        // productOf knows only the normal and the blue coin products and would empty a tab of
        // packages, so those keep their entries unfiltered.
        if (tab.type() != ShopType::Package)
            std::erase_if(tab.entries, [&](const auto& entry) { return !productOf(tab, *entry); });
        // Checked after the filter, so a tab whose entries all lack a matching row disappears too.
        if (!tab.entries.empty()) tabs.push_back(std::move(tab));
    }
    std::ranges::stable_sort(tabs, {}, [](const ShopTab& tab) { return tab.row->SortId; });
    return tabs;
}

void ShopWindow::Open(int shopId, engine::Action<> leave) {
    // The callback keeps only copies and is not bound to an object, because the window that it
    // fills is created inside it.
    testPhotonServer::RequestShop([shopId, leave](int, int, const ResShopList* list) {
        if (!list) return;  // the shop would stand empty
        leave();
        if (const auto shop = windows().PushWindow<ShopWindow>()) shop->RequestShopList(shopId, list);
    });
}

void ShopWindow::Init() {
    _windowName = EWINDOW_NAME::ShopWindow;
    m_SideMenu->ACT_CLICK_MENU = bound(this, [this](int index) { OnClickSideMenu(index); });
    m_Promotion->Init();
}

void ShopWindow::OnEnterWindow() {
    BaseMainWindow::OnEnterWindow();
    zvStoreManager::Instance()->IAB_Init(*this);
}

// When the popup of the packages has closed, the goods are again those of the list.
void ShopWindow::OnStartWindow() {
    BaseMainWindow::OnStartWindow();
    if (m_TapIndex < std::ssize(m_DicShopList)) m_curShopInfo = m_DicShopList[m_TapIndex].row;
    UpdateTopBarGoods();
}

void ShopWindow::OnDayChange() {
    if (m_TapIndex >= std::ssize(m_DicShopList)) return;
    // The id is kept instead of the index, because the tabs of the new list may stand at other
    // places. If this one is gone, RequestShopList falls back to the first.
    const int shopId = m_DicShopList[m_TapIndex].row->Id;
    testPhotonServer::RequestShop(
        bound(this, [=, this](int, int, const ResShopList* list) { RequestShopList(shopId, list); }));
}

void ShopWindow::disabled() {
    engine::hide(m_Event);
    // The counterpart of IAB_Init in OnEnterWindow. It asks for an existing store, so that closing
    // the window does not need one.
    if (const auto store = zvStoreManager::existing()) store->Clear(*this);
}

void ShopWindow::RequestShopList(int _shopId, const ResShopList* _shopData) {
    if (!_shopData) return;
    showBanners();
    m_DicShopList = shopTabs(*_shopData, serverNow());
    renewPackages(packagesIn(m_DicShopList));
    const auto asked = std::ranges::find(m_DicShopList, _shopId, [](const ShopTab& tab) { return tab.row->Id; });
    // Index 0 is also passed on for an empty list; SetData finds it past the end and clears the
    // view.
    SetData(asked == m_DicShopList.end() ? 0 : static_cast<int>(asked - m_DicShopList.begin()));
    m_AdMob->SetData(ADMOB_TYPE::SHOP);
    m_Promotion->SetInfo();
}

void ShopWindow::showBanners() {
    const auto rows = tables().all<TABLEDATA::JShopBanner>("Platform", bannerPlatform());
    std::vector<std::string> pictures;
    for (const auto& row : rows) pictures.push_back(row->BannerImage);
    // The rows are captured by copy, as a click comes long after this method has returned.
    // Pictures and rows have the same order, so the index of the picture finds its row.
    const auto clicked = [this, rows](int index) {
        if (rows[index]->ShopPackageId > 0) OnClickBanner(rows[index]->ShopPackageId);
    };
    m_ShopBanner->Show(pictures, bound(this, clicked));
}

void ShopWindow::SetData(int index) {
    std::vector<ShopMenuRow> rows;
    for (const ShopTab& tab : m_DicShopList) rows.push_back(menuRowOf(*tab.row));
    if (index >= std::ssize(m_DicShopList)) {
        m_ScrollView.Clear();
        return m_SideMenu->SetData(0, {});
    }
    // The popup of the packages opens over the first tab that has a list.
    const auto hasList = [](const ShopTab& tab) { return tab.type() != ShopType::Package; };
    // A tab with a list stands for itself; for packages the first tab with a list is taken as the
    // ground under the popup. With packages at 0 and normal goods at 1, asking for 0 shows tab 1
    // first, then opens the popup, and the menu marks 1.
    const auto listed =
        hasList(m_DicShopList[index]) ? m_DicShopList.begin() + index : std::ranges::find_if(m_DicShopList, hasList);
    const int chosen = static_cast<int>(listed - m_DicShopList.begin());
    // This has to come before the call for the index itself, which sets m_curShopInfo last and so
    // leaves the top bar with the goods of the packages.
    if (listed != m_DicShopList.end() && chosen != index) ShowSubMenu(chosen);
    ShowSubMenu(index);
    m_SideMenu->SetData(chosen, std::move(rows));
}

void ShopWindow::OnClickSideMenu(int index) {
    if (index == m_SideMenu->SelectIndex()) return;
    // Packages do not move the mark in the menu. SelectIndex thus stays on the listed tab, and a
    // second click on the packages opens their popup again.
    if (m_DicShopList[index].type() != ShopType::Package) m_SideMenu->SetButton(index);
    ShowSubMenu(index);
}

void ShopWindow::ShowSubMenu(int index) {
    const ShopTab& tab = m_DicShopList[index];
    m_curShopInfo = tab.row;
    UpdateTopBarGoods();
    // Returns before m_TapIndex is set, so purchases and the change of day still refer to the tab
    // whose products are listed.
    if (tab.type() == ShopType::Package) {
        if (const auto popup = windows().ShowPopup<PopupShopPackage>()) popup->SetData(tab.entries, 0);
        return;
    }
    m_TapIndex = index;
    SetShopProductList(tab);
    SetEventTime(*tab.row);
}

void ShopWindow::SetShopProductList(const ShopTab& tab) {
    m_ScrollView.Show<ShopItem>("Shop/ShopItem", tab.products(), std::bind_front(&ShopWindow::UpdateThumbSlot, this));
}

void ShopWindow::UpdateThumbSlot(ShopItem& item, const ShopProduct& product) {
    item.SetData(product);
    item.ACT_BUY = bound(this, &ShopWindow::ClickBuy);
}

void ShopWindow::UpdateTopBarGoods() const {
    std::vector<GoodsId> goods;
    for (const int id : m_curShopInfo->TopBarGoodsId)
        if (tables().GetGoodsData(id)) goods.push_back(GoodsId(id));
    std::deque<bool> links = m_curShopInfo->TopBarGoodsShotCut;
    // Missing flags are filled with false, so that there is a link for each of the goods passed
    // below.
    links.resize(goods.size());
    if (goods.size() == 1) windows().SetTopGoods(goods[0], links[0]);
    if (goods.size() == 2) windows().SetTopGoods(goods[0], goods[1], links[0], links[1]);
    if (goods.size() == 3) windows().SetTopGoods(goods[0], goods[1], goods[2], links[0], links[1], links[2]);
    if (goods.size() == 4)
        windows().SetTopGoods(goods[0], goods[1], goods[2], goods[3], links[0], links[1], links[2], links[3]);
}

void ShopWindow::SetEventTime(const JShopInfo& row) {
    const auto start = engine::parseDate(row.StartTime), end = engine::parseDate(row.EndTime);
    // Only a row with both dates is shown as an event; one date alone counts as none.
    const bool isTimed = start && end;
    engine::show(m_Event, isTimed);
    if (isTimed) setText(m_EventTime, engine::format("{0} ~ {1}", momentText(*start), momentText(*end)));
    // The advertisement and the promotion share this height, so they move together when the event
    // time appears.
    const float height = isTimed ? -161 : -287.2f;
    m_AdMob->object().setPosition({-379, height, 0});
    m_Promotion->object().setPosition({-515, height, 0});
}

void ShopWindow::ClickBuy(int id, int buyCount, const ShopProduct& product) {
    if (product.BuyMaxCount < 1 || m_TapIndex >= std::ssize(m_DicShopList)) return;
    countPurchase(m_DicShopList[m_TapIndex].entries, id, buyCount);
    // The cards show products that were built from the entries, so the tab is shown again to bring
    // out the new count.
    SetData(m_TapIndex);
}

void ShopWindow::ResetItemInfo(int shopId, int itemId) {
    // The purchase may belong to a tab that is not listed now, so the tab is found by its id. The
    // listed one is shown again either way.
    for (const ShopTab& tab : m_DicShopList)
        if (tab.row->Id == shopId) countPurchase(tab.entries, itemId, 1);
    if (m_TapIndex < std::ssize(m_DicShopList)) SetShopProductList(m_DicShopList[m_TapIndex]);
}

void ShopWindow::OnClickBanner(int idx) { offerPackagePage(packagesIn(m_DicShopList), idx); }

}  // namespace zorvane
