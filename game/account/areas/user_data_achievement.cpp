#include "game/account/areas/user_data_achievement.h"

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/account/mission_condition_type.h"
#include "game/app/state/user_info.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::device;

namespace {

std::string GetKey(std::string_view condition) { return engine::format("Google_Achievement_{0}_Key", condition); }

}  // namespace

int countAfterStep(MissionConditionType conditionType, int count) {
    return conditionType == MissionConditionType::Account_LevelUp ? account().userData.GetTeamLevel() : count + 1;
}

int UserData_Achievement::GetSocialAchievement(MissionConditionType conditionType) {
    return device().settings.getInt(GetKey(engine::enumName(conditionType)));
}

void UserData_Achievement::Init() {
    for (const auto& achievement : tables().GetTableData<TABLEDATA::JSocialAchievement>())
        device().settings.remove(GetKey(achievement->ConditionType));
}

void UserData_Achievement::SetCheck(MissionConditionType conditionType, int /*value*/) {
    const std::string_view condition = engine::enumName(conditionType);
    const auto achievements = tables().all<TABLEDATA::JSocialAchievement>("ConditionType", condition);
    if (achievements.empty()) return;
    const int former = GetSocialAchievement(conditionType);
    const int count = countAfterStep(conditionType, former);
    for (const auto& achievement : achievements)
        if (former < achievement->Count && achievement->Count <= count)
            device().services.playGames.reportAchievement(achievement->AOSKey);
    device().settings.setInt(GetKey(condition), count);
}

}  // namespace zorvane
