/*
 * Shows packages that are on sale for a limited time, either one new offer or a list with a side
 * menu. Both popups draw an offer through ShowOffer, which fills the card, the picture and the
 * countdown. A purchase is first counted in the account's data and then handed to ShopBuy, where
 * the single popup closes and the list loads itself again.
 */
#include "game/ui/shop/packages/popup_time_package.h"

#include "engine/base/format.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/shop/packages/shop_package_buy_button.h"
#include "game/ui/shop/shop_side_menu.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

COMPONENT(PopupTimePackage)
COMPONENT(PopupTimePackageList)

namespace {

// None before the sale has started, and on the review server, where it has no end.
std::optional<engine::Ticks> endOf(const UsetData_TimePackage::Package& offer) {
    if (offer.endTime == 0 || GameManager::ins()->isReviewServerConnected) return std::nullopt;
    return engine::Ticks(offer.endTime);
}

std::string saleTimeText(engine::TimeSpan left) {
    if (left.count <= 0) return "00:00:00";
    // Days are folded into the hours: 2 days and 3 hours read as 51 hours.
    const int hours = left.days() * 24 + left.hours();
    return engine::format(GetUIText("TimePackageBuyTime2"), hours, left.minutes(), left.seconds());
}

}  // namespace

void TimePackageView::ShowOffer(const UsetData_TimePackage::PackagePtr& offer) {
    const Row<JTimePackage> row = tables().GetTimePackageData(offer->id);
    m_BtnBuy->SetData(SetPackageData(*tables().GetPackageData(row->PackageID), ShopType::PackageNormal));
    // The action holds its own pointer to the offer, so the count goes to the offer that was
    // bought even if the popup has since moved to another. Counting comes first because the list's
    // ShopBuy fetches the offers again.
    m_BtnBuy->ACT_PURCHASE = [offer, bought = engine::Action<>(bound(this, [this] { ShopBuy(); }))](int) {
        account().timePackageData.AddBuycount(*offer);
        bought();
    };
    SetImage(*row);
    EventTime(*offer);
}

void TimePackageView::SetImage(const JTimePackage& row) { loadInto(m_Image, row.BackGroundImage); }

void TimePackageView::EventTime(const UsetData_TimePackage::Package& offer) {
    const auto end = endOf(offer);
    engine::show(m_ObjTime, end.has_value());
    if (end) countDown(m_LbTime, *end, saleTimeText);
}

void PopupTimePackage::SetClose() {
    TimePackageView::SetClose();
    ACT_FINISH();
}

void PopupTimePackageList::SetInfo() {
    m_PackageList = account().timePackageData.GetTimePackageList();
    // Reached on opening and again after each purchase, so buying the last offer closes the popup.
    if (m_PackageList.empty()) return OnClickClose();
    std::vector<ShopMenuRow> rows;
    for (const auto& offer : m_PackageList) {
        const std::string& icon = tables().GetTimePackageData(offer->id)->CategoryImage;
        const std::string& name = GetUIText(tables().GetPackageData(offer->PackageID)->PackageName);
        rows.push_back({.name = name, .iconOn = icon, .iconOff = icon, .end = endOf(*offer)});
    }
    sideMenu->SetData(0, std::move(rows));
    sideMenu->ACT_CLICK_MENU = bound(this, [this](int index) { SetTimePackage(index); });
    SetTimePackage(0);
}

void PopupTimePackageList::SetTimePackage(int idx) {
    sideMenu->SetButton(idx);
    // The menu rows were made from m_PackageList in the same order, so the menu's index fits here.
    ShowOffer(m_PackageList.at(idx));
}

}  // namespace zorvane
