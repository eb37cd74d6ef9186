#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/net/protocol/stage_records.h"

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

struct BattleUserTeamData {
    int TeamNo = 0;
    std::vector<BattleCharacterData> Characters;
    int64_t CaptainSn = 0;
    int64_t Sn = 0;
    bool IsBot = false;
};

struct BattlePlayerTeamData {
    BattleUserData UserData;
    BattleUserTeamData TeamData;
};

// A team together with what its owner shows of it.
struct UserTeamDataBase : BattleUserTeamData {
    UserTeamDataBase() = default;
    explicit UserTeamDataBase(const BattlePlayerTeamData& player)
        : BattleUserTeamData{player.TeamData.TeamNo, player.TeamData.Characters, player.TeamData.CaptainSn},
          m_TeamName(player.UserData.TeamName),
          m_TeamMark(player.UserData.TeamMark),
          m_Level(player.UserData.Level) {}

    std::string m_TeamName;
    int64_t m_TeamSn = 0;
    int m_TeamMark = 0;
    int m_Level = 0;
};

enum class EquipOptionType { ChangeVariable = 1 };

// An item's option that changes one variable of a skill.
struct EqiupOptionStruct {
    EqiupOptionStruct() = default;
    // A sample to try things with.
    explicit EqiupOptionStruct(bool /*isTest*/)
        : id(1),
          equipOptionType(EquipOptionType::ChangeVariable),
          targetSkillId(100021),
          targetVarName("SkillProb"),
          changeValue("100") {}

    int id = 0;
    EquipOptionType equipOptionType{};
    int targetSkillId = 0;
    std::string targetVarName, changeValue;
};

}  // namespace zorvane
