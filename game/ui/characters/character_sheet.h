#pragma once

#include <array>
#include <map>
#include <string>

#include "game/account/models/item_equip_info.h"
#include "game/tables/character_records.h"
#include "game/tables/stat_kinds.h"

namespace zorvane {

class UserCharacterInfo;

// Where a character's numbers come from, as the player reads them. Matches work with a sheet of their own.

// In the order in which screens list them.
inline constexpr std::array kMainStats = {eCharacterStat::Health, eCharacterStat::Attack, eCharacterStat::Defence,
                                          eCharacterStat::Dexterity, eCharacterStat::Accuracy};

// Of the main stats; 0 of any other. Each item's share is cut to a whole number.
int GetTotalValue(const UserCharacterInfo& character, eCharacterStat stat, bool addEquipStat);
int GetEquipStat(const UserCharacterInfo& character, eCharacterStat statType);
int GetAddStat(const UserCharacterInfo& character, PARTS eParts, eCharacterStat inStat);

int GetUserCharNowExp(const UserCharacterInfo& character);  // gained within the level

// A character's chances in percent: from its row, its awakening, its main stats and what it wears.
class RateSheet {
public:
    struct Rate {
        float stat = 0;
        float stat_add = 0;  // the share of the equipment
    };

    explicit RateSheet(const UserCharacterInfo& character);

    Rate operator[](eCharacterStat stat) const;

private:
    void AddPlayerExpandStat(eCharacterStat eType, float value) { m_rates[eType].stat += value; }
    void SetCharStatData(const UserCharacterInfo& character);
    void AddEquipOptionStat(const UserCharacterInfo& character, PARTS ePart);
    void addFromEquipment(eCharacterStat stat, float value);

    std::map<eCharacterStat, Rate> m_rates;
};

std::string rateText(float rate);  // "12.35", "12"

}  // namespace zorvane
