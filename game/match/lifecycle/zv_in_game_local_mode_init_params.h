#pragma once

#include "game/account/owned.h"
#include "game/match/combat/character_stat_group.h"
#include "game/match/combat/character_types.h"
#include "game/match/combat/combat_types.h"
#include "game/match/lifecycle/zv_in_game_util.h"

namespace zorvane {

// Describes a character for a match: one of an account, or one of the tables with the plain fields.
struct ZVInGameLocalModeCharacterInitParams {
    std::string name;
    bool isEnemyData = false;  // `characterID` is an enemy row
    bool isPvpType = false;    // it plays for another player
    int64_t sn = 0;
    int characterID = 0;
    int level = 1;
    int transcendGrade = 0;
    eCharacterRankType rankType{};
    eAttributeType subPlayerType = eAttributeType::None;
    std::string prefabName;      // instead of its own body
    std::string ofnSkillPrefab;  // and of its skill's
    int specialSkillLevel = 1;
    int powerSkillLevel = 1;
    int defenceSkillLevel = 1;
    int transcendSkillLevel = 0;
    std::vector<IdLevelStruct> charItemIdLevelList;  // with their reinforcement
    std::vector<ZVInGameCharacterStatStruct> addStatDataList;
    std::vector<IdLevelStruct> addSkillIdLvList;
    UserCharacterPtr refUCData;

    void SetInfo(const UserCharacterPtr& inParams);

    FIELDS(ZVInGameLocalModeCharacterInitParams, void, name, isEnemyData, isPvpType, sn, characterID, level,
           transcendGrade, rankType, subPlayerType, prefabName, ofnSkillPrefab, specialSkillLevel, powerSkillLevel,
           defenceSkillLevel, transcendSkillLevel, charItemIdLevelList, addSkillIdLvList)
};

struct ZVInGameLocalModeTeamInitParams {
    std::string name;
    int markId = 0;
    int teamPassSkillGroupId = 0;
    int supportCharacterID = 0;  // in local mode
    std::vector<ZVInGameLocalModeCharacterInitParams> characterInitParamsList;

    FIELDS(ZVInGameLocalModeTeamInitParams, void, name, markId, teamPassSkillGroupId, supportCharacterID,
           characterInitParamsList)
};

// Both teams as the stage's set-up describes them or, in local mode, the scene.
struct ZVInGameLocalModeInitParams {
    int stadiumID = 1;
    ZVInGameLocalModeTeamInitParams team1InitParams;  // the player's
    ZVInGameLocalModeTeamInitParams team2InitParams;

    FIELDS(ZVInGameLocalModeInitParams, void, stadiumID, team1InitParams, team2InitParams)
};

}  // namespace zorvane
