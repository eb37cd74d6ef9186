#pragma once

#include "engine/base/fields.h"
#include "game/tables/character_records.h"
#include "game/tables/row.h"

namespace zorvane {

// The highest level that the transcend and awakening grades of a character allow.
int GetCharLevelMax(const Row<JCharacterData>& character, int transcendGrade, int awakenGrade);

namespace zvCharacterDataUtil {

ENUM(eFilterType, None = 0, CharacterId = 1, TeamId = 2, Grade = 3, Body = 4, ElementType = 5, CharPersonId = 6,
     Group = 7, UseInGame = 8)

// Asks for characters with a value, or with one of several; or removes them.
struct FilterStruct {
    eFilterType filterType = eFilterType::None;
    int checkValue = 0;
    std::vector<int> checkValueList;
    bool isExclude = false;
    bool isArray = false;

    FilterStruct() = default;
    FilterStruct(eFilterType type, int value, bool exclude) : filterType(type), checkValue(value), isExclude(exclude) {}
    FilterStruct(eFilterType type, std::vector<int> values, bool exclude)
        : filterType(type), checkValueList(std::move(values)), isExclude(exclude), isArray(true) {}
    void Set(eFilterType type, int value, bool exclude) { *this = {type, value, exclude}; }
    void Set(eFilterType type, std::vector<int> values, bool exclude) { *this = {type, std::move(values), exclude}; }

    // Never for a type that stands for no field of the table.
    bool matches(const JCharacterData& character) const;
    // For logs, like "[Grade]{3,4,}[False]".
    std::string name() const;
};

// The characters that match all filters that ask, and none that removes.
Rows<JCharacterData> GetFilterList(Rows<JCharacterData> characters, const std::vector<FilterStruct>& filters);
Rows<JCharacterData> GetFilterList(Rows<JCharacterData> characters, const std::vector<FilterStruct>& including,
                                   const std::vector<FilterStruct>& excluding);

// The level that a character has reached with its total experience.
struct CharExpData {
    int charId = 0;
    int level = 1;
    int64_t exp = 1;  // no more than the whole table asks for
    float expPercent = 0;
    int64_t totalExp = 0;        // at which the next level begins
    int64_t limitExp = 0;        // below 0: what the first level still takes; above: the whole table, at its end
    int64_t beforeTotalExp = 0;  // at which the level began
    int levelMax = 1;
    int transcendGrade = 0;
    Row<JCharacterData> _refCharTableData;
    Rows<JCharacterExpData> _refExpTableDataList;  // of its grade and rarity

    CharExpData() = default;
    // `curExp` is where a character below the first level is said to have begun.
    CharExpData(int charId, int64_t exp, int64_t curExp, int transcendGrade, int awakenGrade);
    // False when the tables lack the character or its levels.
    bool SetRefTableData(int characterId);
};

}  // namespace zvCharacterDataUtil
}  // namespace zorvane
