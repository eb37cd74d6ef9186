/*
 * Filters and sorts lists of characters and adds up their strength. The filters for owned
 * characters go through filtered, which treats an empty choice as no filter, and then through
 * matching; those for plain records call matching directly, so an empty choice gives an empty
 * list. Results are new lists, and the caller's own stays unchanged.
 */
#include "game/account/character_choice.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "game/account/models/user_character_info.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane::ZorvaneUtil {

int GetTeamSumPower(const UserCharacters& characters) {
    // Added up as a double and converted once at the end, so fractions are not lost at each
    // character.
    double sum = 0;
    for (const UserCharacterPtr& character : characters)
        if (character) sum += character->battlePower;
    return engine::toInt(sum);
}

// Attack plus defence from the current stats, which must be present; battlePower plays no part.
float GetCharacterSumpower_New(const UserCharacterInfo& character) {
    const auto& stats = *character.statData.curStat;
    return stats.GetStatValue(eCharacterStat::Attack) + stats.GetStatValue(eCharacterStat::Defence);
}

namespace {

template <class One, class Value, class Get>
std::vector<One> matching(const std::vector<One>& all, const std::vector<Value>& values, Get get) {
    std::vector<One> kept;
    // The values form the outer loop, which groups the result in their order: grades 5, 3 over
    // characters of grade 3, 5, 3 give 5, 3, 3. A value listed twice yields its matches twice.
    for (const Value value : values)
        for (const One& one : all)
            if (get(one) == value) kept.push_back(one);
    return kept;
}

// Once a value is given, every pointer is followed, so the list must then hold no empty places.
template <class Value, class Get>
UserCharacters filtered(const UserCharacters& characters, const std::vector<Value>& values, Get get) {
    return values.empty() ? characters
                          : matching(characters, values, [&](const UserCharacterPtr& one) { return get(*one); });
}

}  // namespace

UserCharacters GetFilter_PlayerType(const UserCharacters& characters, const std::vector<eElementalType>& types) {
    return filtered(characters, types,
                    [](const auto& one) { return eElementalType(one.m_refCharacterTableData->ElementalType); });
}

UserCharacters GetFilter_Grade(const UserCharacters& characters, const std::vector<int>& grades) {
    // Read from the character's table row, unlike the overload for records, which reads the
    // record's own grade.
    return filtered(characters, grades, [](const auto& one) { return one.m_refCharacterTableData->Grade; });
}

std::vector<UserCharacterData> GetFilter_Grade(const std::vector<UserCharacterData>& records,
                                               const std::vector<int>& grades) {
    return matching(records, grades, [](const auto& one) { return one.Grade; });
}

UserCharacters GetFilter_Team(const UserCharacters& characters, const std::vector<int>& teams) {
    return filtered(characters, teams, [](const auto& one) { return one.m_refCharacterTableData->TeamId; });
}

std::vector<UserCharacterData> GetFilter_Team(const std::vector<UserCharacterData>& records,
                                              const std::vector<int>& teams) {
    // Records carry no team here, so each is looked up by its character id, which must have a row
    // in the table.
    return matching(records, teams, [](const auto& one) { return tables().GetCharacterData(one.CharacterId)->TeamId; });
}

UserCharacters GetFilter_AddAttribute(const UserCharacters& characters, const std::vector<eAttributeType>& types) {
    return filtered(characters, types, [](const auto& one) { return one.m_AddState; });
}

UserCharacters GetBasicSort(UserCharacters characters, bool isDescending) {
    // Negating the level turns round just the order within a grade. Descending, grade 4 level 5,
    // grade 3 level 10 and grade 3 level 20 become 3/20, 3/10, 4/5. Full ties keep their earlier
    // order.
    std::ranges::stable_sort(characters, {}, [&](const UserCharacterPtr& one) {
        return std::pair(one->Grade, isDescending ? -one->Level : one->Level);
    });
    return characters;
}

}  // namespace zorvane::ZorvaneUtil
