#pragma once

#include <string>

#include "engine/base/format.h"
#include "game/tables/ui_text.h"

// The numbers of the screens on which characters and equipment grow.
namespace zorvane {

enum class eCharacterStat : int;

std::string percentText(const auto& number) { return engine::format(GetUIText("Commodity_Percentage"), number); }
std::string topLevelText();                      // "Lv.MAX"
std::string expText(int64_t exp, int64_t need);  // "(1,200/3,400)"

bool isBaseStat(eCharacterStat stat);                    // all others are percentages
std::string gainText(eCharacterStat stat, float value);  // "+1,200", "+2.5%"

// "3/5", with the first number in red when it is the smaller one.
std::string materialCountText(int held, int needed);

}  // namespace zorvane
