/*
 * Gives equipment its random options and raises them. An item keeps them in three comma-separated
 * texts for ids, base values and raised steps, where the same position means the same option.
 * `rollOptions` adds one entry to each, and `raiseOption` rewrites the last text without changing
 * its order.
 */
#include "server/rules/equipment_options.h"

#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "game/tables/item_records.h"
#include "server/rules/rewards.h"

namespace server {
namespace {

void append(std::string& list, const std::string& entry) { list += (list.empty() ? "" : ",") + entry; }

// Each range begins where the one before ends, and is walked in steps of `Term`.
float drawValue(engine::Random& random, const JEquipOptionData& option) {
    // Range i runs from `bounds[i]` to `bounds[i + 1]`, so three ranges need four bounds.
    const float bounds[] = {option.StartSetValue, option.ValueRange1, option.ValueRange2, option.ValueRange3};
    const auto range = drawByWeight(
        random, {engine::toInt(option.ValueProb1), engine::toInt(option.ValueProb2), engine::toInt(option.ValueProb3)});
    if (!range || option.Term <= 0) return option.StartSetValue;
    // From 1 to 2 with a `Term` of 0.5 there are 2 steps, and the draw of 0, 1 or 2 gives 1, 1.5
    // or 2. Both ends can come up.
    const int steps = std::max(engine::toInt((bounds[*range + 1] - bounds[*range]) / option.Term), 0);
    return bounds[*range] + option.Term * static_cast<float>(random.whole(0, steps + 1));
}

}  // namespace

void rollOptions(Call& call, UserEquipItem& item) {
    const auto* row = call.tables.find<T::JItem_Equip>(item.itemId);
    if (!row) return;
    // An item has its own luck, so that what else is drawn does not hang on how many items came before.
    engine::Random random(static_cast<uint32_t>(call.player.serial * 100'003 + item.sn));
    const auto& options = call.tables.rows<T::JEquipOption>();
    // Runs parallel to `options`; a weight of 0 keeps out the rows of other groups.
    std::vector<int> weights;
    for (const JEquipOptionData& option : options)
        weights.push_back(option.OptionGroupId == row->RandomOptionGroup ? option.GroupProb : 0);
    for (int i = 0; i < row->RandomOptionCount; ++i) {
        const auto drawn = drawByWeight(random, weights);
        if (!drawn) return;
        // An option drawn once can't come again on this item.
        weights[*drawn] = 0;
        append(item.equipOptionId, std::to_string(options[*drawn].Id));
        append(item.optionBaseValue, engine::toText(drawValue(random, options[*drawn]), "0.##"));
        append(item.optionReinforceValue, "0");
    }
}

void raiseOption(Call& call, UserEquipItem& item) {
    if (item.optionReinforceValue.empty()) return;
    // The text is emptied as it is split, because `append` builds it anew below.
    std::vector<std::string> steps = engine::split(std::exchange(item.optionReinforceValue, {}), ",");
    std::string& raised = steps[call.random.whole(0, static_cast<int>(steps.size()))];
    // An entry that can't be read as a number counts as 0 and becomes 1.
    raised = std::to_string(engine::parseNumber<int>(raised).value_or(0) + 1);
    for (const std::string& step : steps) append(item.optionReinforceValue, step);
}

}  // namespace server
