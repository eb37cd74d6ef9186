/*
 * Counts steps towards the achievements of Google Play Games, one number for each condition in the
 * device's settings. A step reads the stored count, moves it on, reports the targets it has just
 * reached and stores the new count.
 */
#include "game/account/areas/user_data_achievement.h"

#include <utility>

#include "engine/base/format.h"
#include "engine/device/device.h"
#include "game/account/mission_condition_type.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/tables/mission_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::device;

namespace {

std::string GetKey(std::string_view condition) { return engine::format("Google_Achievement_{0}_Key", condition); }

// The achievements of one condition, and how far the player has come.
struct SocaialAchievement {
    MissionConditionType conditionType;
    Rows<JSocialAchievementData> achievement;
    int count;

    int AddCount() {
        // std::exchange sets the new count before ReportProgress runs, so there `count` is the new
        // value and `former` the old one.
        ReportProgress(std::exchange(count, countAfterStep(conditionType, count)));
        return count;
    }

    // A level can rise by several at once: every target on the way is reached.
    void ReportProgress(int former) const {
        // With targets 10 and 20, a rise from 8 to 21 reports both. The next step starts from 21,
        // so neither is reported twice.
        for (const auto& row : achievement)
            if (former < row->Count && row->Count <= count) device().services.playGames.reportAchievement(row->AOSKey);
    }
};

}  // namespace

int countAfterStep(MissionConditionType conditionType, int count) {
    return conditionType == MissionConditionType::Account_LevelUp ? account().userData.GetTeamLevel() : count + 1;
}

int UserData_Achievement::GetSocialAchievement(MissionConditionType conditionType) {
    return device().settings.getInt(GetKey(engine::enumName(conditionType)));
}

void UserData_Achievement::Init() {
    // These keys come from the table's text, those of SetCheck from the enum's name. The two must
    // be spelled alike, or old counts would stay.
    for (const auto& achievement : tables().GetTableData<TABLEDATA::JSocialAchievement>())
        device().settings.remove(GetKey(achievement->ConditionType));
}

void UserData_Achievement::SetCheck(MissionConditionType conditionType, int /*value*/) {
    const std::string_view condition = engine::enumName(conditionType);
    SocaialAchievement social{conditionType, tables().all<TABLEDATA::JSocialAchievement>("ConditionType", condition),
                              GetSocialAchievement(conditionType)};
    if (!social.achievement.empty()) device().settings.setInt(GetKey(condition), social.AddCount());
}

}  // namespace zorvane
