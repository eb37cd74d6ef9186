/*
 * Runs the popups that sell golden pass upgrades and levels, and words the time that is left. An
 * upgrade goes from the package button through the shop's offer to a notice of success. When that
 * notice goes away, the shop list and then the pass are fetched again, and only then does
 * ACT_CONFIRM answer. Buying a level is a single request that answers ACT_Update. An INVALID_DATE
 * there leads to the lobby through showSeasonOver, which the pass's other requests use as well.
 */
#include "game/ui/shop/goldenpass/golden_pass_popups.h"

#include <cmath>

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/vocabulary.h"
#include "game/net/requests/golden_pass_requests.h"
#include "game/net/requests/shop_requests.h"
#include "game/tables/shop_records.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"
#include "game/ui/shop/buying/popup_shop_buy.h"
#include "game/ui/widgets/time_texts.h"

namespace zorvane {

using engine::format;
using engine::Ref;

COMPONENT(PopupGoldenPassUpgrade)
COMPONENT(PopupGoldenPassUpgradeFinish)
COMPONENT(PopupGoldenPassLevelUp)

namespace {

// Here a limit of 0 leaves nothing to buy.
bool isBoughtOut(const JPackage& package) {
    // A package that is missing from the list, or a list not loaded yet, counts as not bought out.
    // With a limit of 1, one purchase is enough to close it.
    const auto list = GameManager::ins()->ShopInfoData;
    return list && std::ranges::any_of(entriesOf(*list, ShopType::PackageGoldenPass), [&](const auto& entry) {
               return entry->shopInfo.shopId == package.Id && entry->shopInfo.buyCount >= package.BuyMaxCount;
           });
}

void showPackage(const Ref<engine::Button>& button, const Row<JPackage>& package) {
    const bool isBought = package && isBoughtOut(*package);
    const auto end = engine::parseDate(package->EndTime);
    // An end date that cannot be parsed sets no limit. Otherwise the server's time decides, not
    // the device's.
    button->setEnabled(!isBought && !(end && *end < serverNow()));
    // The package's texts and its mark are looked up by name under the button's parent, so these
    // child names must match the layout.
    const engine::Object& card = *button->object().parent();
    engine::show(card.find("Complete"), isBought);
    if (!package) return;
    setCaption(button, format("{0:N0}{1}", package->PriceCount, GetUIText("Shop_Money")));
    setText(card.find("Name")->get<engine::Label>(), GetUIText(package->PackageName));
    setText(card.find("Desc")->get<engine::Label>(), GetUIText(package->PackageDesc));
}

}  // namespace

// The tests run from the shortest span to the longest, so each may assume that the ones before it
// failed.
std::string passTimeText(engine::TimeSpan left) {
    const auto text = [](const char* unit) { return GetUIText(format("GoldenPass_Common_Remain_Time_{0}", unit)); };
    if (left.count <= 0) return text("End_Notice");
    if (left.days() > kMostDaysTold) return text("Open");
    // Rounding up keeps a running offer from showing 0: 0.3 seconds left reads as 1. Minutes round
    // up too, so 61 seconds read as 2 minutes.
    if (left < engine::oneMinute) return format(text("Second"), engine::toInt(std::ceil(left.totalSeconds())));
    if (left < engine::oneHour) return format(text("Minute"), engine::toInt(std::ceil(left.totalMinutes())));
    if (left < engine::oneDay) return format(text("Time"), left.hours());
    return format(text("Day"), left.days(), left.hours());
}

void showSeasonOver() {
    const auto toLobby = [] {
        // Popups are closed before the lobby is pushed, so none of the pass's popups is left lying
        // over it.
        windows().CloseAllPopup(false);
        windows().PushWindow(EWINDOW_NAME::LobbyWindow);
    };
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_PopupTop_Notice"),
                                      GetUIText("GoldenPass_Season_Popup_End_To_Lobby"), toLobby);
}

void PopupGoldenPassUpgrade::Init() {
    StorePopup::Init();
    onClick(m_btnPackage_1, this, &PopupGoldenPassUpgrade::OnClickPackage_1);
    onClick(m_btnPackage_2, this, &PopupGoldenPassUpgrade::OnClickPackage_2);
}

void PopupGoldenPassUpgrade::SetData(int _id) {
    const Row<JGoldenPassData> season = tables().GetGoldenPassData(_id);
    // An unknown season leaves the popup as it was. The packages must be stored before the two
    // updates below, because both read them.
    if (!season) return;
    m_package_1 = tables().GetPackageData(season->PackageId1);
    m_package_2 = tables().GetPackageData(season->PackageId2);
    loadInto(m_txtLoadFrame, season->PackageImg);
    UpdateTimer();
    UpdatePackageButton();
}

void PopupGoldenPassUpgrade::UpdateTimer() {
    // One timer serves both packages and follows the end of the first. Without a readable date no
    // countdown is started.
    if (const auto end = engine::parseDate(m_package_1->EndTime)) UpdateTimer(*end);
}

void PopupGoldenPassUpgrade::UpdateTimer(engine::Ticks _endTime) {
    // The callback redraws the buttons, and showPackage then compares each package's own end with
    // the server's time afresh.
    countDown(m_Timer, _endTime, passTimeText, bound(this, [this] { UpdatePackageButton(); }));
}

void PopupGoldenPassUpgrade::UpdatePackageButton() {
    showPackage(m_btnPackage_1, m_package_1);
    showPackage(m_btnPackage_2, m_package_2);
}

ShopProduct PopupGoldenPassUpgrade::ConvertPackageData(const JPackage& data) {
    return SetPackageData(data, ShopType::PackageGoldenPass);
}

void PopupGoldenPassUpgrade::buy(const Row<JPackage>& package) {
    if (!package) return;
    offerProduct(ConvertPackageData(*package), bound(this, [this](auto&&...) { PurchaseGoldenPassUpgradeFinish(); }));
}

void PopupGoldenPassUpgrade::PurchaseGoldenPassUpgradeFinish() {
    const auto notice = windows().ShowPopup<PopupGoldenPassUpgradeFinish>();
    // If the notice cannot be shown, the reload starts at once, so the purchase still reaches the
    // pass's data.
    if (!notice) return reloadAndClose();
    notice->ACT_FINISH = bound(this, [this] { reloadAndClose(); });
}

void PopupGoldenPassUpgrade::reloadAndClose() {
    // The requests are chained: the pass is asked for only after the shop list has been answered,
    // and the confirmation comes after both. Neither step looks at the status it is given.
    const OnStatus reloaded = bound(this, [this](int, int) { Answer(ACT_CONFIRM); });
    testPhotonServer::RequestShopList([reloaded](auto&&...) { testPhotonServer::RequestGoldenPassInfo(reloaded); });
}

void PopupGoldenPassUpgradeFinish::Init() {
    PopupBase::Init();
    onClick(m_BtnConfirm, this, &PopupGoldenPassUpgradeFinish::OnClickClose);
}

void PopupGoldenPassUpgradeFinish::destroyed() {
    PopupBase::destroyed();
    // Runs however the popup went away, not only on its button. While the scene is being left it
    // is skipped, so no reload starts from a screen that is being torn down.
    if (!engine::world().leavingScene()) ACT_FINISH();
}

void PopupGoldenPassLevelUp::SetData(Row<JGoldenPassData> inTableData, int inCurLevel) {
    if (!inTableData) return;
    // The argument is empty after the move, so the lines below read the member.
    m_refTableData = std::move(inTableData);
    setText(m_MsgLabel, format(GetUIText("GoldenPass_Levelup_Notice"), m_refTableData->NeedExpUpBlueJemCount));
    setText(m_TipLabel, format(GetUIText("GoldenPass_Levelup_Desc"), m_refTableData->GoldenPassExp));
    setText(m_CurLevelLabel, std::to_string(inCurLevel));
    // At level 4 the popup shows 4 and 5; each purchase is for a single level.
    setText(m_NextLevelLabel, std::to_string(inCurLevel + 1));
}

void PopupGoldenPassLevelUp::OnClickConfirm() {
    const auto answered = [this](int result) {
        if (result == 0) return Answer(ACT_Update);
        // Any other failure leaves the popup without a message from here.
        if (ResponseResult(result) == ResponseResult::INVALID_DATE) showSeasonOver();
    };
    // Needs a row from SetData, since the season's id is read from it.
    testPhotonServer::RequestGoldenPassLevelUp(m_refTableData->Id, bound(this, answered));
}

}  // namespace zorvane
