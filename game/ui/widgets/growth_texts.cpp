/*
 * Formats levels, experience, stat gains and material counts for display.
 */
#include "game/ui/widgets/growth_texts.h"

#include "game/account/models/user_equipment_info_data.h"

namespace zorvane {

using engine::format;

std::string topLevelText() { return format(GetUIText("Commodity_Level"), GetUIText("Commodity_Max")); }

std::string expText(int64_t exp, int64_t need) { return format("({0:N0}/{1:N0})", exp, need); }

// Relies on the base stats standing together in the enum, from Health to Dexterity.
bool isBaseStat(eCharacterStat stat) { return stat >= eCharacterStat::Health && stat <= eCharacterStat::Dexterity; }

std::string gainText(eCharacterStat stat, float value) {
    return format(isBaseStat(stat) ? "+{0:N0}" : "+{0:0.##}%", value);
}

std::string materialCountText(int held, int needed) {
    // 3 of 5 gives "[FF0000]3[-]/5"; an equal count is white.
    return format("[{0}]{1}[-]/{2}", held < needed ? "FF0000" : "FFFFFF", held, needed);
}

}  // namespace zorvane
