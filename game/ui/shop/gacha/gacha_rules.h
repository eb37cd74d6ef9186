#pragma once

#include "engine/base/dates.h"
#include "game/tables/offer_rules.h"
#include "game/tables/row.h"

// Which draws are open, and where their results stand.
namespace zorvane {

inline constexpr int kHeroRarity = 3;
inline constexpr int kLegendRarity = 4;

// In the order of the list. Both ends of a draw's time belong to it; a text that is no date sets no limit.
Rows<JGacha_ConfigData> openDraws(Rows<JGacha_ConfigData> all, engine::Ticks now);

// Pictures hold no words: the name of a draw's main picture is also the key of its title.
std::string drawTitle(const JGacha_ConfigData& config);

// The tab of the shop that sells what it costs.
int shopOfDraw(const JGacha_ConfigData& config);

// In rows of five; a single one in the middle.
engine::Vec3 tilePlace(int index, int count);

// How a draw shows a rarity. One that has no look of its own has no sprites and no name.
struct RarityLook {
    std::string_view ball, bag, lid;  // what hides the result
    std::string_view nameId, nameColour = "{0}";
    engine::Colour light;
    int opening = 0;  // the variant, where this is a draw's best
};
const RarityLook& rarityLook(int rarity);
std::string rarityName(int rarity);  // in its colour

}  // namespace zorvane
