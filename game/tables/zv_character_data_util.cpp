/*
 * Filters character rows by field values and turns total experience into a level with its
 * progress. A filter names a field through its type, and the list functions drop each character
 * that fails at least one filter. The experience data first fetches the character and the level
 * rows of its rarity and grade, then walks those rows, adding up their costs until the sum passes
 * the experience given.
 */
#include "game/tables/zv_character_data_util.h"

#include <algorithm>
#include <cmath>

#include "engine/base/lists.h"
#include "engine/base/log.h"
#include "game/tables/growth_rules.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

int GetCharLevelMax(const Row<JCharacterData>& character, int transcendGrade, int awakenGrade) {
    return character ? levelCapOf(*character, transcendGrade, awakenGrade) : 1;
}

namespace zvCharacterDataUtil {

namespace {

// A type without an entry here, such as Group, matches no character: asking for it empties the
// list, and excluding by it removes nobody.
constexpr std::pair<eFilterType, int JCharacterData::*> FilterFuncTable[] = {
    {eFilterType::CharacterId, &JCharacterData::Id},
    {eFilterType::TeamId, &JCharacterData::TeamId},
    {eFilterType::Grade, &JCharacterData::Grade},
    {eFilterType::Body, &JCharacterData::BodyType},
    {eFilterType::ElementType, &JCharacterData::ElementalType},
    {eFilterType::CharPersonId, &JCharacterData::CharPersonId}};

bool stCheckFilterFunc(int value, const FilterStruct& filter) {
    return filter.isArray ? engine::contains(filter.checkValueList, value) : value == filter.checkValue;
}

}  // namespace

bool FilterStruct::matches(const JCharacterData& character) const {
    for (const auto& [type, field] : FilterFuncTable)
        if (type == filterType) return stCheckFilterFunc(character.*field, *this);
    return false;
}

std::string FilterStruct::name() const {
    std::string values;
    for (int value : checkValueList) values += std::to_string(value) + ",";
    values = values.empty() ? "[" + std::to_string(checkValue) + "]" : "{" + values + "}";
    return "[" + std::string(engine::enumName(filterType)) + "]" + values + (isExclude ? "[True]" : "[False]");
}

Rows<JCharacterData> GetFilterList(Rows<JCharacterData> characters, const std::vector<FilterStruct>& filters) {
    std::erase_if(characters, [&](const Row<JCharacterData>& character) {
        // A character goes when an asking filter misses it or an excluding one hits it; both cases
        // are the same comparison. With no filters everyone stays.
        return std::ranges::any_of(
            filters, [&](const FilterStruct& filter) { return filter.matches(*character) == filter.isExclude; });
    });
    return characters;
}

Rows<JCharacterData> GetFilterList(Rows<JCharacterData> characters, const std::vector<FilterStruct>& including,
                                   const std::vector<FilterStruct>& excluding) {
    std::vector<FilterStruct> filters = including;
    engine::append(filters, excluding);
    // The list a filter came in decides its role, so an isExclude set by the caller is
    // overwritten.
    for (size_t i = 0; i < filters.size(); ++i) filters[i].isExclude = i >= including.size();
    return GetFilterList(std::move(characters), filters);
}

bool CharExpData::SetRefTableData(int characterId) {
    _refCharTableData = tables().GetCharacterData(characterId);
    _refExpTableDataList =
        tables().all<TABLEDATA::JCharacterExp>("Rarity,Grade", _refCharTableData->Rarity, _refCharTableData->Grade);
    return _refCharTableData && !_refExpTableDataList.empty();
}

CharExpData::CharExpData(int charId, int64_t exp, int64_t curExp, int transcendGrade, int awakenGrade) {
    if (charId < 1) return;
    this->charId = charId;
    this->exp = exp;
    if (!SetRefTableData(charId)) {
        engine::logError("No experience levels for character " + std::to_string(charId));
        return;
    }

    this->transcendGrade = transcendGrade;
    levelMax = std::max(1, GetCharLevelMax(_refCharTableData, transcendGrade, awakenGrade));
    const auto& steps = _refExpTableDataList;
    const int first = steps[0]->RequireExp;
    // Short of the first step the level stays 1 and limitExp turns negative: 30 experience against
    // a first step of 100 gives limitExp -70 and about 30 percent.
    if (exp < first) {
        beforeTotalExp = curExp;
        totalExp = first;
        limitExp = exp - first;
        expPercent = static_cast<float>(exp) / static_cast<float>(first) * 100;
        return;
    }
    for (const auto& step : steps) {
        beforeTotalExp = totalExp;
        totalExp += step->RequireExp;
        if (totalExp <= exp) continue;
        level = step->CurrentLv - 1;
        // The divisor is above 0, since this step has just lifted the total past exp. With steps
        // of 100 and 200, 150 experience gives 50 / 200, so 25 percent, rounded to two decimals.
        // The level is one below the row's CurrentLv, because that row is still being earned.
        const double share = static_cast<double>(exp - beforeTotalExp) / step->RequireExp;
        expPercent = static_cast<float>(std::nearbyint(share * 10000) / 100);
        return;
    }
    // The experience covers the whole table: the level is the cap if a row has it, else that of
    // the last row. The experience is cut to the table's sum and expPercent stays 0.
    const auto last = std::ranges::find(steps, levelMax, [](const auto& step) { return step->CurrentLv; });
    level = (last == steps.end() ? steps.back() : *last)->CurrentLv;
    this->exp = beforeTotalExp = limitExp = totalExp;
}

}  // namespace zvCharacterDataUtil
}  // namespace zorvane
