/*
 * Sells packages on pages chosen from a side menu. packagePages joins the table's pages with the
 * server's entries and drops those that have nothing more to give; the popup keeps the result and
 * addresses it by place, while callers name a page by its id. After a purchase or a new server
 * list SetInfo builds the pages again, returns to the wanted page if it is still there, and closes
 * the popup when none is left.
 */
#include "game/ui/shop/packages/popup_shop_package.h"

#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/packages/shop_package_buy_button.h"
#include "game/ui/shop/shop_side_menu.h"

namespace zorvane {

COMPONENT(PopupShopPackage)

namespace {

constexpr float kCardPitch = 232;

bool keepsItsPage(const ShopProduct& package) {
    if (package.BuyMaxCount < 0) return false;
    // A package that is sold out but has a reset period can be bought again later, so it holds its
    // page.
    if (!package.isSoldOut() || package.ResetType != RESETDAY::None) return true;
    const Row<JPackage> row = tables().GetPackageData(package.id);
    if (row->shopType() != ShopType::PackageRankUp) return false;
    const auto steps = tables().all<TABLEDATA::JPackageRankUp>("PackageGroupId", row->PackageGroupId);
    // A sold-out rank-up package holds its page until the team reaches the last step: if that is
    // at level 50, level 49 keeps the page and level 50 doesn't. The last row is taken for the
    // highest step.
    return !steps.empty() && account().userData.GetTeamLevel() < steps.back()->AccountLevel;
}

}  // namespace

std::vector<PackagePage> packagePages(const ShopEntries& entries) {
    std::vector<PackagePage> pages;
    for (const Row<JShopPackage>& row : tables().GetTableData<TABLEDATA::JShopPackage>()) {
        PackagePage page{row};
        for (const int id : {row->PackageId1, row->PackageId2, row->PackageId3, row->PackageId4}) {
            const auto entry = std::ranges::find(entries, id, [](const auto& one) { return one->shopInfo.shopId; });
            const Row<JPackage> package = tables().GetPackageData(id);
            // An id needs both a table row and a server entry; otherwise its place on the page is
            // left out.
            if (package && entry != entries.end()) page.packages.push_back(SetPackageData(*package, **entry));
        }
        // One such package is enough, and the sold-out ones beside it stay visible. A page without
        // packages fails the test and is dropped.
        if (std::ranges::any_of(page.packages, keepsItsPage)) pages.push_back(std::move(page));
    }
    // Stable, so pages with the same SortId keep the table's order.
    std::ranges::stable_sort(pages, {}, [](const PackagePage& page) { return page.row->SortId; });
    return pages;
}

void offerPackagePage(const ShopEntries& entries, int pageId) {
    std::vector<ShopInfo> infos;
    for (const auto& entry : entries) infos.push_back(entry->shopInfo);
    if (!testPhotonServer::IsPackageShopProductCheck(infos, pageId)) return toast("Shop_BuyMaxMsg");
    if (const auto popup = windows().ShowPopup<PopupShopPackage>()) popup->SetData(entries, pageId);
}

void renewPackages(const ShopEntries& entries) {
    if (const auto popup = windows().GetPopup(ePopup::PopupShopPackage))
        popup->object().get<PopupShopPackage>()->Renew(entries);
}

int PopupShopPackage::CurrentPage() const {
    // The menu's index is valid for the list it was filled from. Renew therefore asks for the page
    // before SetInfo replaces m_DicPackage. An index outside the list gives 0.
    const size_t chosen = m_SideMenu->SelectIndex();
    return chosen < m_DicPackage.size() ? m_DicPackage[chosen].row->Id : 0;
}

void PopupShopPackage::SetData(ShopEntries shopInfos, int id) {
    m_ShopDataList = std::move(shopInfos);
    SetInfo(id);
}

void PopupShopPackage::SetInfo(int id) {
    SetDicPackage();
    if (m_DicPackage.empty()) {
        toast("Shop_BuyMaxMsg");
        return OnClickClose();
    }
    // Stays 0, the first page, when the id is not among the pages. Otherwise it is the number of
    // rows before the page: 2 for the third.
    int position = 0;
    std::vector<ShopMenuRow> rows;
    for (const PackagePage& page : m_DicPackage) {
        if (page.row->Id == id) position = static_cast<int>(rows.size());
        rows.push_back({GetUIText(page.row->CategoryName), page.row->CategoryImage, page.row->CategoryImage});
    }
    SetUI(position);
    m_SideMenu->SetData(position, std::move(rows));
    m_SideMenu->ACT_CLICK_MENU = bound(this, [this](int index) { OnClickSideMenu(index); });
}

void PopupShopPackage::OnClickSideMenu(int idx) {
    m_SideMenu->SetButton(idx);
    SetUI(idx);
}

void PopupShopPackage::SetUI(int idx) {
    SetImage(idx);
    SetBuyButton(idx);
}

void PopupShopPackage::SetImage(int idx) { loadInto(m_Image, m_DicPackage.at(idx).row->BackGroundImage); }

void PopupShopPackage::SetBuyButton(int idx) {
    const auto& packages = m_DicPackage.at(idx).packages;
    // Centres the row of cards around 0. Four cards give a middle of 1.5 and stand at -348, -116,
    // 116 and 348; a single card stands at 0.
    const float middle = (static_cast<float>(packages.size()) - 1) / 2;
    for (size_t place = 0; place < m_BuyBtn.size(); ++place) {
        ShopPackageBuyButton& card = *m_BuyBtn[place];
        card.object().setActive(place < packages.size());
        if (place >= packages.size()) continue;
        card.object().setPosition({(static_cast<float>(place) - middle) * kCardPitch, 0, 0});
        card.SetData(packages[place]);
        card.ACT_PURCHASE = bound(this, [this](int id) { OnClickPurchase(id); });
    }
}

void PopupShopPackage::OnClickPurchase(int id) {
    // Counted before SetInfo, which judges the pages by these counts. The page is also looked up
    // before that, while the old list still holds it; if the purchase has used it up, SetInfo
    // falls back to the first page.
    countPurchase(m_ShopDataList, id, 1);
    int pageId = 0;
    for (const PackagePage& page : m_DicPackage)
        if (std::ranges::count(page.packages, id, &ShopProduct::id) > 0) pageId = page.row->Id;
    SetInfo(pageId);
}

}  // namespace zorvane
