/*
 * Runs the limited-time package offers. The shop list decides which table rows can be offered at
 * all, the server's reply brings back earlier offers, and achievements add new ones. An offer has
 * no end until its clock is started, and it leaves the visible list when it is over or sold out.
 * On the review server achievements and purchases change nothing, and the list is made from the
 * table instead.
 */
#include "game/account/areas/uset_data_time_package.h"

#include "engine/device/device.h"
#include "game/account/mission_condition_type.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/enums.h"
#include "game/net/protocol/mission_records.h"
#include "game/net/requests/time_package_requests.h"
#include "game/tables/mission_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::device;
using engine::Ticks;

namespace {

constexpr const char* TimePackageSetringKey = "TIME_PACKAGE_";  // of what older versions kept for each package

Ticks saleEnd(Ticks start, int seconds) { return start + engine::oneSecond * seconds; }

bool isSoldOut(int packageId, int buyCount) { return buyCount >= tables().GetPackageData(packageId)->BuyMaxCount; }

// An endTime of 0 means that the clock has not started, so such an offer is not over. At the very
// tick of its end an offer is over.
bool isOver(const UsetData_TimePackage::Package& package) {
    return package.endTime > 0 && Ticks(package.endTime) <= serverNow();
}

bool isReviewServer() { return GameManager::ins()->isReviewServerConnected; }

}  // namespace

void UsetData_TimePackage::Package::TimeStart(int seconds) { endTime = saleEnd(serverNow(), seconds).count; }

void UsetData_TimePackage::SetPackage(const ResShopList& shopData) {
    // The order matters: SetInfo filters the table by this shop list, and the reply to
    // TimePackageLoad is matched against the filtered table.
    m_ShopList = shopData.shopList;
    SetInfo();
    TimePackageLoad();
}

void UsetData_TimePackage::SetInfo() {
    SetShopList();
    m_TimePackageList = tables().GetTableData<TABLEDATA::JTimePackage>();
    // What the shop doesn't list or the player has bought up is removed here, so neither
    // achievements nor the server's reply can offer it.
    std::erase_if(m_TimePackageList, [this](const auto& row) {
        const auto shop = m_DicShopList.find(row->PackageID);
        return shop == m_DicShopList.end() || isSoldOut(row->PackageID, shop->second.buyCount);
    });
}

void UsetData_TimePackage::SetShopList() {
    m_DicShopList.clear();
    // The range relies on the order of ShopType's values. For a shopId listed twice, emplace keeps
    // the first entry.
    for (const ShopInfo& shop : m_ShopList)
        if (const auto type = ShopType(shop.shopType); type >= ShopType::Package && type <= ShopType::PackageRankUp)
            m_DicShopList.emplace(shop.shopId, shop);
}

void UsetData_TimePackage::TimePackageLoad() {
    // The reply may come after the user info has gone. `this` is used only if the one present at
    // the time of asking still lives.
    const std::weak_ptr asked = GameManager::ins()->mUserInfo;
    testPhotonServer::RequestGetTimePackage([this, asked](const std::vector<TimePackage>& offers) {
        if (asked.lock()) addStarted(offers);
    });
}

void UsetData_TimePackage::addStarted(const std::vector<TimePackage>& offers) {
    for (const TimePackage& offer : offers) {
        const auto row = std::ranges::find(m_TimePackageList, offer.id, [](const auto& entry) { return entry->Id; });
        if (row == m_TimePackageList.end()) continue;
        const JTimePackage& package = **row;
        // Stricter than SetShopList: only a shop entry of the type PackageNormal brings an offer
        // back.
        const auto shop = std::ranges::find_if(m_ShopList, [&](const ShopInfo& one) {
            return one.shopId == package.PackageID && ShopType(one.shopType) == ShopType::PackageNormal;
        });
        if (shop == m_ShopList.end()) continue;
        const auto added = std::make_shared<Package>(
            Package{.id = package.Id, .PackageID = package.PackageID, .buyCount = shop->buyCount});
        // Without a start time the offer stays unopened and without an end. With one and a BuyTime
        // of 3600, it ends an hour after that start.
        if (offer.startTime > 0) {
            added->open = 1;
            added->endTime = saleEnd(Ticks(offer.startTime), package.BuyTime).count;
        }
        // The held offer is replaced by a new object, not changed. A pointer taken earlier keeps
        // showing the old state.
        std::erase_if(PacakgeList, [&](const PackagePtr& held) { return held->id == added->id; });
        PacakgeList.push_back(added);
    }
}

void UsetData_TimePackage::SetData(const std::vector<AchievementInfo>& achievements) {
    if (isReviewServer()) return;
    for (const AchievementInfo& achievement : achievements) {
        const auto group = tables().first<TABLEDATA::JAchievement>("AchievementGroup", achievement.groupId);
        if (!group) continue;
        auto type = MissionConditionType::None;
        engine::parseEnum(group->ConditionType, type);
        // A row with a Count below 1 matches whatever count is reported. Otherwise the count must
        // be equal: a row for 5 is met by 5, but not by 6.
        for (const auto& row : m_TimePackageList)
            if (row->AchievementGroupId == achievement.groupId && (row->Count < 1 || row->Count == achievement.count))
                SetTimePackage(*row, static_cast<int>(type));
    }
}

// A package is offered again only when its former sale is over without having sold out.
void UsetData_TimePackage::SetTimePackage(const JTimePackage& row, int type) {
    // Rows with different ids can sell the same package, so either match blocks. An offer whose
    // clock has not started blocks as well, since it isn't over.
    const bool isBlocked = std::ranges::any_of(PacakgeList, [&](const PackagePtr& former) {
        const bool isSame = former->id == row.Id || former->PackageID == row.PackageID;
        return isSame && (!isOver(*former) || isSoldOut(former->PackageID, former->buyCount));
    });
    if (isBlocked) return;
    // A former offer that is over stays in the list beside the new one, and GetTimePackageList
    // filters it out.
    PacakgeList.push_back(std::make_shared<Package>(Package{.id = row.Id, .PackageID = row.PackageID, .Type = type}));
    Save(*PacakgeList.back());
}

void UsetData_TimePackage::Save(const Package& data) { testPhotonServer::RequestSaveTimePackage(data.id); }

std::vector<UsetData_TimePackage::PackagePtr> UsetData_TimePackage::GetTimePackageList() const {
    std::vector<PackagePtr> offers;
    if (!isReviewServer()) {
        std::ranges::copy_if(PacakgeList, std::back_inserter(offers), [](const PackagePtr& package) {
            return !isOver(*package) && !isSoldOut(package->PackageID, package->buyCount);
        });
        return offers;
    }
    // The review server shows each package once, whatever the player's progress. These objects are
    // made anew for each call and are not held in PacakgeList.
    for (const auto& row : m_TimePackageList)
        if (std::ranges::none_of(offers, [&](const auto& offer) { return offer->PackageID == row->PackageID; }))
            offers.push_back(std::make_shared<Package>(Package{.id = row->Id, .PackageID = row->PackageID}));
    return offers;
}

void UsetData_TimePackage::Open(const std::vector<int>& packageIds) const {
    testPhotonServer::RequestOpenTimePackage(packageIds);
}

void UsetData_TimePackage::AddBuycount(Package& package) const {
    if (!isReviewServer()) ++package.buyCount;
}

void UsetData_TimePackage::PackageItemTimeStart() {
    // Only offers that are neither started nor bought get an end time. A sale already running
    // keeps its end, so calling this again does not prolong it.
    for (const PackagePtr& package : PacakgeList)
        if (package->endTime < 1 && package->buyCount < 1)
            package->TimeStart(tables().GetTimePackageData(package->id)->BuyTime);
}

// An older version kept it among the plain settings.
std::string UsetData_TimePackage::GetUserKey() {
    // The credentials come first. The plain setting counts only while they hold no marker.
    const std::string marker = device().credentials.getText(GetSaveUserKey());
    return marker.empty() ? device().settings.getText(GetSaveUserKey()) : marker;
}

void UsetData_TimePackage::SetTimePackageUserKey() {
    // The present user's key becomes the marker, and the copy in the plain settings is dropped so
    // that only one place holds it.
    device().credentials.setText(GetSaveUserKey(), device().credentials.getText("userKey"));
    device().settings.remove(GetSaveUserKey());
}

// Answers true when the offers were dropped because the marker belonged to another user or was
// missing. With an empty package table it stops before touching the marker, so a later call can
// still see the change.
bool UsetData_TimePackage::Init() {
    const auto packages = tables().GetTableData<TABLEDATA::JTimePackage>();
    if (packages.empty()) return false;
    // Has to be read before the next call overwrites it, or a change of user would go unnoticed.
    const std::string former = GetUserKey();
    SetTimePackageUserKey();
    if (!former.empty() && former == GetUserKey()) return false;
    // The entries were kept by package and not by user, so they must not pass to the next one.
    for (const auto& row : packages) device().settings.remove(TimePackageSetringKey + std::to_string(row->Id));
    PacakgeList.clear();
    return true;
}

}  // namespace zorvane
