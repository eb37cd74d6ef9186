/*
 * Filters and sorts the draws on offer, and turns a rarity or a tile's index into looks and
 * places. The functions keep no state; the only shared data is a constant table of looks. Whatever
 * falls outside that table gets its blank first entry.
 */
#include "game/ui/shop/gacha/gacha_rules.h"

#include "engine/base/format.h"
#include "game/app/common/constants.h"
#include "game/tables/ui_text.h"

namespace zorvane {

Rows<JGacha_ConfigData> openDraws(Rows<JGacha_ConfigData> all, engine::Ticks now) {
    std::erase_if(all, [now](const Row<JGacha_ConfigData>& row) {
        // A date that cannot be read becomes now, and now < now is false, so that end excludes
        // nothing.
        return now < engine::parseDate(row->StartTime).value_or(now) ||
               engine::parseDate(row->EndTime).value_or(now) < now;
    });
    // Stable, so draws with equal GachaSortNum keep the order of the table.
    std::ranges::stable_sort(all, {}, [](const Row<JGacha_ConfigData>& row) { return row->GachaSortNum; });
    return all;
}

std::string drawTitle(const JGacha_ConfigData& config) { return GetUIText(config.MainImage); }

int shopOfDraw(const JGacha_ConfigData& config) {
    switch (GachaType(config.GachaType)) {
        case GachaType::PREMIUM:
        case GachaType::ITEM:
            return 3;
        case GachaType::FRIENDSHIP:
            return 4;
        default:
            return 1;
    }
}

engine::Vec3 tilePlace(int index, int count) {
    if (count == 1) return {};
    // Whole-number division picks the row: index 7 of 10 gives column 2 and row 1, so x = 2 * 230
    // - 460 = 0 and y = 120 - 240 = -120.
    return {static_cast<float>(index % 5 * 230 - 460), static_cast<float>(120 - index / 5 * 240), 0};
}

const RarityLook& rarityLook(int rarity) {
    using namespace Constants;
    // clang-format off
    static constexpr RarityLook looks[] = {
        {},
        {"Gacha_Result_Normal_Jp", "Bag_Normal1", "Bag_Normal2", "Gacha_ProbInfo_Normal", "{0}", {0.75f, 0.82f, 1, 1}, 1},
        {"Gacha_Result_High_Jp", "Bag_High1", "Bag_High2", "Gacha_ProbInfo_High", COLOR_TEXT_GREEN_CODE, {0.45f, 1, 0.65f, 1}, 2},
        {"Gacha_Result_Hero_Jp", "Bag_Hero1", "Bag_Hero2", "Gacha_ProbInfo_Heroic", COLOR_TEXT_PUPLE_CODE, {0.85f, 0.55f, 1, 1}, 2},
        {"Gacha_Result_Special_Jp", "Bag_Legend1", "Bag_Legend2", "Gacha_ProbInfo_Legend", COLOR_TEXT_RED_CODE, {1, 0.84f, 0.3f, 1}, 3}};
    // clang-format on
    return looks[rarity >= 1 && rarity <= kLegendRarity ? rarity : 0];
}

std::string rarityName(int rarity) {
    const RarityLook& look = rarityLook(rarity);
    // The blank entry has no nameId, so no text is looked up for it.
    return look.nameId.empty() ? "" : engine::format(look.nameColour, GetUIText(look.nameId));
}

}  // namespace zorvane
