/*
 * Goes through the rows of all files in the area "tables" and reports lists whose length or order
 * does not fit. A row passes up to three tests: fields that belong side by side, steps that must
 * rise, and, in JCharacter alone, values for the levels. The tests do not depend on each other, so
 * one row can bring several faults. Nothing is kept between rows; what is found is appended to the
 * caller's faults.
 */
#include "game/tables/check_lists.h"

#include <algorithm>
#include <functional>

#include "engine/base/format.h"
#include "engine/base/text.h"

namespace zorvane {

namespace {

using engine::format;
using engine::JsonValue;

// The first field of an entry is the measure for the others, so the order within an entry matters.
constexpr std::string_view kSideBySide[] = {
    "RewardProductType,RewardItemId,RewardItemCount",
    "RewardItemType,RewardItemId,RewardItemCount",
    "FirstRewardProductType,FirstRewardItemId,FirstRewardItemCount",
    "DailyRewardProductType,DailyRewardItemId,DailyRewardItemCount",
    "StarCount,StarRewardProductType,StarRewardId,StarRewardCount",
    "StarclearConditionId,StarclearConditionValue,StarclearGoodsId,StarclearGoodsCount",
    "AwayGameTicketId,AwayGameTicketRatio",
    "RandomItemId,RandomItemRatio,RandomItemCount",
    "TopBarGoodsId,TopBarGoodsShotCut",
    "CheerCardSlot1,Slot1Rate",
    "CheerCardSlot2,Slot2Rate",
    "CheerCardSlot3,Slot3Rate",
    "StatName,StatAddValue,StatAddPercent",
    "AthleticRewardGroupId,AthleticRewardRate",
    "ArbeitGrade,ArbeitGradeProb",
    "GlobalDropGoodsCount,GlobalDropGoodsRate",
    "GlobalDropSubItemCount,GlobalDropSubItemRate",
};

// Steps that players reach one after another.
constexpr std::string_view kRising[] = {"StarCount", "TranscendMaxLv", "AwakenMaxLv"};

constexpr std::string_view kLevelValues[] = {"Health", "Attack", "Defence", "Accuracy", "Dexterity"};

// The two lists can raise the limit above MaxLv: 50 there with steps 60 and 70 in TranscendMaxLv
// gives 70.
int64_t highestLevel(const JsonValue& character) {
    int64_t highest = character["MaxLv"].toWhole();
    for (const std::string_view raised : {"TranscendMaxLv", "AwakenMaxLv"})
        for (const JsonValue& level : character[raised].items()) highest = std::max(highest, level.toWhole());
    return highest;
}

}  // namespace

void checkLists(const std::vector<engine::CheckedFile>& files, engine::ContentFaults& faults) {
    for (const engine::CheckedFile& file : files) {
        if (file.content.area != "tables") continue;
        for (const JsonValue& row : file.json["array"].items()) {
            const auto complain = [&](std::string why) {
                faults.push_back(
                    {file.content.file, format("line {0}, {1}", row.line, row["Id"].toWhole()), std::move(why)});
            };
            for (const std::string_view together : kSideBySide) {
                const std::vector<std::string> fields = engine::split(together, ",");
                const JsonValue& first = row[fields.front()];
                // Where the first field is no list, the whole entry is passed over. Otherwise 3
                // types with 3 ids and 2 counts bring one fault, for the counts.
                for (const std::string& field : fields)
                    if (first.isArray() && row[field].items().size() != first.items().size())
                        complain(format("{0} has {1} values beside {2} of {3}", field, row[field].items().size(),
                                        first.items().size(), fields.front()));
            }
            for (const std::string_view field : kRising) {
                const JsonValue::Array& steps = row[field].items();
                const auto valueOf = [](const JsonValue& step) { return step.toWhole(); };
                // Equal neighbours count as well, so 10, 20, 20 is reported. A list of fewer than
                // two steps passes.
                if (std::ranges::adjacent_find(steps, std::greater_equal(), valueOf) != steps.end())
                    complain(format("{0} does not rise", field));
            }
            if (file.content.name() != "JCharacter") continue;
            // More values than levels are allowed; only too few are a fault.
            for (const std::string_view field : kLevelValues)
                if (const int64_t count = std::ssize(row[field].items()); count < highestLevel(row))
                    complain(format("{0} has {1} values for {2} levels", field, count, highestLevel(row)));
        }
    }
}

}  // namespace zorvane
