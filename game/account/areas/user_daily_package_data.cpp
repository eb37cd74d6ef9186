/*
 * Keeps one daily package for each group, and lets a new one in only when the group has none or
 * its held one has expired.
 */
#include "game/account/areas/user_daily_package_data.h"

#include "game/app/state/zorvane_time_manager.h"

namespace zorvane {

void UserDailyPackageData::AddDailyPackage(const DailyPackageInfo& package) {
    const DailyPackageDataInfo* held = GetDailyPackageInfo(package.GroupId);
    // A package whose ExpireTime equals the present tick still holds its place.
    if (!held || held->ExpireTime < serverNow().count)
        m_DicUserDailyPackageInfo[package.GroupId].ConvertDailyInfoData(package);
}

const DailyPackageDataInfo* UserDailyPackageData::GetDailyPackageInfo(int groupID) const {
    const auto held = m_DicUserDailyPackageInfo.find(groupID);
    return held == m_DicUserDailyPackageInfo.end() ? nullptr : &held->second;
}

}  // namespace zorvane
