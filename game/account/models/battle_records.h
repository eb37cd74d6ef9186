#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace zorvane {

// An item as the set-up of a battle would carry it. The texts are those of the item.
struct BattleItemData {
    int64_t Sn = 0;
    int ItemId = 0;
    int Type = 0;
    int Count = 0;
    int Enchant = 0;
    std::string OptionType, OptionValue, OptionGrade;
    std::string Skill, SkillValue;
    std::shared_ptr<BattleItemData> Emblem1, Emblem2;
};

struct BattleCharacterData {
    int64_t Sn = 0;
    bool IsBot = false;
    int CharacterId = 0;
    int Level = 0;
    int Grade = 0;
    int SpecialSkillLevel = 0;
    int PowerSkillLevel = 0;
    int DefenceSkillLevel = 0;
    int LeaderSkillLevel = 0;
    int SecondAttribute = 0;
    std::shared_ptr<BattleItemData> healthItem, attackItem, defenceItem, accuracyItem, dexterityItem, ringItem;
    int TranscendGrade = 0;
};

}  // namespace zorvane
