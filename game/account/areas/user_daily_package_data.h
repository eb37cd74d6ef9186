#pragma once

#include <cstdint>
#include <map>

namespace zorvane {

struct DailyPackageInfo {
    int GroupId = 0;
    int64_t IsReceiveRewardFlag = 0;  // a bit for each day
    int DailyCount = 0;
    int64_t ExpireTime = 0;  // ticks of the server
};
struct DailyPackageDataInfo : DailyPackageInfo {
    DailyPackageDataInfo& ConvertDailyInfoData(const DailyPackageInfo& package) {
        static_cast<DailyPackageInfo&>(*this) = package;
        return *this;
    }
};

// The daily packages by group. Nothing sells any.
class UserDailyPackageData {
public:
    void AddDailyPackage(const DailyPackageInfo& package);  // a group's former one stays until it has expired
    const DailyPackageDataInfo* GetDailyPackageInfo(int groupID) const;  // may be none
    void ClearAllData() { m_DicUserDailyPackageInfo.clear(); }

private:
    std::map<int, DailyPackageDataInfo> m_DicUserDailyPackageInfo;
};

}  // namespace zorvane
