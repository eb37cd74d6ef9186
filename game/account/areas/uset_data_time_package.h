#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/net/protocol/shop_records.h"
#include "game/tables/row.h"

namespace zorvane {

struct AchievementInfo;
struct JTimePackage;

// Packages that an achievement puts on sale for a while. The lobby shows each once, and then its time runs.
class UsetData_TimePackage {
public:
    struct Package {
        int id = 0;  // of JTimePackage
        int PackageID = 0;
        int Type = 0;         // the MissionConditionType of the achievement; 0 when the server brought the offer
        int64_t endTime = 0;  // ticks of the server; 0 until the sale has started
        int buyCount = 0;
        int open = 0;  // 1 once it was shown

        void TimeStart(int seconds);
    };
    using PackagePtr = std::shared_ptr<Package>;

    // The shop's list tells what can be bought; the server is then asked for the offers so far.
    void SetPackage(const ResShopList& shopData);
    // Achievements have gone on: new offers may come of that.
    void SetData(const std::vector<AchievementInfo>& achievements);

    // On offer now. The review server's players see every package, whatever they have earned.
    std::vector<PackagePtr> GetTimePackageList() const;
    void Open(const std::vector<int>& packageIds) const;
    void AddBuycount(Package& package) const;
    void PackageItemTimeStart();  // of every offer that is neither started nor bought

    // At every log-in: whether another account than the last one uses the device. Its offers are forgotten.
    bool Init();
    // The marker of the last account, which is as secret as its key.
    static std::string_view GetSaveUserKey() { return "TIME_PACKAGE_USER_KEY"; }
    static std::string GetUserKey();
    static void SetTimePackageUserKey();

private:
    void SetInfo();
    void SetShopList();
    void TimePackageLoad();
    void addStarted(const std::vector<TimePackage>& offers);
    void SetTimePackage(const JTimePackage& row, int type);
    static void Save(const Package& data);

    std::vector<ShopInfo> m_ShopList;
    std::map<int, ShopInfo> m_DicShopList;             // the first shop that sells each package
    std::vector<Row<JTimePackage>> m_TimePackageList;  // those that can still be bought
    std::vector<PackagePtr> PacakgeList;
};

}  // namespace zorvane
