#include "game/tables/check_groups.h"

#include <algorithm>
#include <map>

#include "engine/base/format.h"
#include "engine/base/text.h"

namespace zorvane {

namespace {

using engine::format;
using engine::JsonValue;

// Groups are told by fields named like "Rarity,Grade"; the numbers in each count on from `first` without a gap.
constexpr struct {
    std::string_view table, group, number;
    int first = 1;
} kSeries[] = {
    {"JAccountInfo", "", "CurrentLv", 2},
    {"JCharacterExp", "Rarity,Grade", "CurrentLv"},
    {"JEquipExp", "Rarity,Grade", "CurrentLv"},
    {"JEquipReinforce", "Rarity,Grade", "Reinforce"},
    {"JClubLevel", "", "CurrentLv"},
    {"JArbeitLevel", "", "CurrentLv", 2},
    {"JSecretShopLevel", "", "CurrentLv", 2},
    {"JQuestMission", "QuestId", "Step"},
    {"JGuideMissionList", "GroupId,Day", "Order"},
    {"JTutorial", "GroupId", "StepIndex"},
    {"JAchievement", "AchievementGroup", "AchievementGrade"},
    {"JAttendanceReward", "GroupId", "Day"},
    {"JGoldenPassReward", "RewardGroupId", "RewardLevel"},
    {"JStoryWorld", "Difficulty", "WorldNum"},
    {"JStoryStage", "WorldId", "StageNum"},
    {"JStoryModeDialog", "StageDialogGroupId", "DialogOrder"},
    {"JChallengeTower", "", "FloorNum"},
    {"JUndergroundStadium", "", "FloorNum"},
    {"JTeamChallenge", "", "StageNum"},
    {"JWeeklyGameStage", "DaySet", "Difficulty"},
    {"JRaidRank", "RaidStageGroupId,ElementalType", "RaidRank"},
    {"JMainLeagueTier", "", "TierIndex"},
    {"JEquipNodeMap", "NodeType", "Num"},
};

// Chances in thousandths, which are all that can happen.
constexpr struct {
    std::string_view table, group, rate;
} kRates[] = {
    {"JGacha_Prob", "GachaGroupId", "Prob"},
    {"JGacha_Item", "ProbId", "Ratio"},
    {"JGacha_ItemPreview", "ProbId", "Ratio"},
    {"JGacha_TutorialProb", "", "Prob"},
};

// Fields that name other rows of their group.
constexpr struct {
    std::string_view table, group, number, others;
} kLinks[] = {
    {"JEquipNodeMap", "NodeType", "Num", "OpenNum"},
    {"JEquipNodeMap", "NodeType", "Num", "ConditionNum"},
};

// Fields that name the row before or after, no two the same one. A copied row still names its model's neighbour.
constexpr struct {
    std::string_view table, neighbour;
} kChains[] = {
    {"JStoryStage", "PrevStoryId"},
    {"JChallengeTower", "PrevStageId"},
    {"JUndergroundStadium", "PrevStageId"},
    {"JCharacter", "UpgradeId"},
};

// The rows of each group, under a text that names it.
std::map<std::string, std::vector<const JsonValue*>> grouped(const JsonValue& rows, std::string_view fields) {
    std::map<std::string, std::vector<const JsonValue*>> groups;
    for (const JsonValue& row : rows.items()) {
        std::string group;
        for (const std::string& field : engine::split(fields, ","))
            if (!field.empty())
                group += row[field].isText() ? format(" {0} {1}", field, row[field].toText())
                                             : format(" {0} {1}", field, row[field].toWhole());
        groups[group].push_back(&row);
    }
    return groups;
}

}  // namespace

void checkGroups(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults) {
    for (const engine::CheckedFile& file : files) {
        const auto complain = [&](const JsonValue& row, std::string why) {
            faults.push_back({file.content.file, format("line {0}", row.line), std::move(why)});
        };
        const JsonValue& rows = file.json["array"];
        for (const auto& [table, fields, rate] : kRates) {
            if (file.content.name() != table) continue;
            for (const auto& [group, members] : grouped(rows, fields)) {
                int64_t sum = 0;
                for (const JsonValue* row : members) sum += (*row)[rate].toWhole();
                if (sum != 1000)
                    complain(*members.front(), format("the {0} of{1} adds up to {2}, not to 1000", rate,
                                                      group.empty() ? " all rows" : group, sum));
            }
        }
        for (const auto& [table, neighbour] : kChains) {
            if (file.content.name() != table) continue;
            for (const auto& [group, members] : grouped(rows, neighbour))
                if (members.size() > 1 && (*members.front())[neighbour].toWhole() != 0)
                    complain(*members[1], format("another row has the{0}, too", group));
        }
        for (const auto& [table, fields, number, others] : kLinks) {
            if (file.content.name() != table) continue;
            for (const auto& [group, members] : grouped(rows, fields))
                for (const JsonValue* row : members)
                    for (const JsonValue& other : (*row)[others].items())
                        if (other.toWhole() != 0 && !std::ranges::count(members, other.toWhole(), [&](const auto* one) {
                                return (*one)[number].toWhole();
                            }))
                            complain(*row, format("{0} names {1}, which no {2} is in{3}", others, other.toWhole(),
                                                  number, group));
        }
        for (const auto& [table, fields, number, first] : kSeries) {
            if (file.content.name() != table) continue;
            for (auto& [group, members] : grouped(rows, fields)) {
                std::ranges::stable_sort(members, {}, [&](const JsonValue* row) { return (*row)[number].toWhole(); });
                int64_t next = first;
                for (const JsonValue* row : members) {
                    const int64_t found = (*row)[number].toWhole();
                    if (found != next)
                        complain(*row, format("{0} is {1} where {2} should follow{3}", number, found, next,
                                              group.empty() ? "" : ", in" + group));
                    next = found + 1;
                }
            }
        }
    }
}

}  // namespace zorvane
