#pragma once

#include <string>
#include <vector>

#include "game/account/models/item_equip_info.h"
#include "game/account/owned.h"
#include "game/match/combat/character_stat_group.h"
#include "game/match/combat/combat_types.h"
#include "game/match/lifecycle/in_game_rule.h"
#include "game/match/lifecycle/zv_in_game_util.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/tables/character_records.h"

namespace zorvane {

struct ZVInGameLocalModeCharacterInitParams;

struct IdValueStruct {
    int id = 0;
    float value = 0;
};

// An equipment item in a match. Only one of an account has stats.
struct ZVInGameCharacterItemData {
    ZVInGameCharacterItemData() = default;
    explicit ZVInGameCharacterItemData(const UserEquipmentPtr& item) { SetInfoForUCItemData(item); }
    ZVInGameCharacterItemData(int inLevel, int inItemId) : id(inItemId), level(inLevel) {}

    void SetInfoForId(int inId) { id = inId; }
    void SetInfoForUCItemData(const UserEquipmentPtr& item);
    void UpdateData();

    std::string name;  // 1001_Armor_5
    int64_t sn = 0;
    int id = 0;
    int level = 1;
    int grade = 1;
    int reinforceValue = 0;
    EquipParts bodyPartType = EquipParts::NONE;
    std::vector<ZVInGameCharacterStatStruct> mainStatInfoList;
    std::vector<ZVInGameCharacterStatStruct> subStatInfoList;
    std::vector<IdValueStruct> itemSkillIdValueList;
    UserEquipmentPtr refUCItemData;
    Row<JItem_EquipData> equipTableData;
    StatGroupPtr statInfo = std::make_shared<ZVInGameCharacterStatGroupSturct>();

private:
    void UpdateDataForUCItemData();
};

// One character for one match: who it is, its stats, items and skills. Construct it, set `inGameRule`, `isPvpMode`
// and `IsDuoState`, then call `UpdateCharData()` once.
struct ZVInGameCharacterData {
    // The skills of one slot.
    struct SkillGroupStruct {
        eSkillType skillType = eSkillType::NONE;
        int level = 1;
        std::vector<int> mainIdList;
        std::vector<int> subIdList;

        // The effects and balls that they show; a path may come twice.
        std::vector<std::string> GetSkillAniFxPathList() const;
    };

    ZVInGameCharacterData() = default;
    ZVInGameCharacterData(int inCharId, int inTeamPassSkillGroupId)
        : charId(inCharId), teamPassSkillGroupId(inTeamPassSkillGroupId) {}
    ZVInGameCharacterData(const ZVInGameLocalModeCharacterInitParams& record, int inTeamPassSkillGroupId) {
        SetInfo(record, inTeamPassSkillGroupId);
    }

    void SetInfo(const ZVInGameLocalModeCharacterInitParams& record, int inTeamPassSkillGroupId);
    void SetInfo(const UserCharacterPtr& owned, int inTeamPassSkillGroupId);
    // The stand-in that fills an empty place during passes.
    void SetInfoGhost();

    // Without a table row the data stays as it is.
    void UpdateCharData();
    void UpdateEnemyData();
    void SetCharData(const Row<JCharacterData>& row, int inTeamPassSkillGroupId);
    void SetCharData(const Row<JEnemyData>& row, int inTeamPassSkillGroupId);
    void SetCharSkill(int inSkillGroupId, int inTeamPassSkillGroupId);
    void SetAIData(int inAIGroupId);
    void SetCharItemData();
    void SetAwakenStat();
    void ReSetAISkillCount();

    // None for a slot without skills.
    const SkillGroupStruct* GetSkillGroup(eSkillType slot) const;
    // The slot that a skill has for this character: an enemy's AI skills are numbered by its own AI rows.
    eSkillType GetSkillType(const ZVSkillTableData& skill) const;

    bool isEnemyType = false;  // of the enemy table
    bool isPvpMode = false;
    eInGameRule inGameRule = eInGameRule::NONE;
    bool IsDuoState = false;  // its duo partner plays in the same team

    int64_t sn = 0;  // of the owned character
    int64_t totalExp = 0;
    int charId = 0;  // 0: nobody
    int CharPersonId = 0;
    int TeamId = 0;
    int CollectionId = 0;
    std::string NameID;
    std::string DescriptionID;
    std::string charName;  // in the player's language, as is the next
    std::string AttackScriptText;
    int level = 1;
    int levelMax = 1;
    int Grade = 0;
    int transcendGrade = 0;
    int awakenGrade = 0;
    eElementalType playerType = eElementalType::NONE;
    eAttributeType subPlayerType = eAttributeType::None;
    eCharBodyType bodyType = eCharBodyType::None;
    eCharGenderType bodyGenderType = eCharGenderType::None;
    eCharacterRankType rankType = eCharacterRankType::Normal;

    StatGroupPtr statStruct;     // of the row at the level, and of awakening; none until the data is filled
    StatGroupPtr addStatStruct;  // of `addStatDataList`
    std::vector<ZVInGameCharacterStatStruct> addStatDataList;
    std::vector<IdLevelStruct> itemIdLevelList;  // of a character without an account
    std::vector<ZVInGameCharacterItemData> itemDataList;

    int skillGroupId = 0;
    int teamPassSkillGroupId = 0;
    std::vector<SkillGroupStruct> skillGroupDic;  // one for each slot, in the order the slots came
    std::vector<IdLevelStruct> addSkillIdLvList;
    int specialSkillLevel = 1;
    int powerSkillLevel = 1;
    int defenceSkillLevel = 1;
    int transcendSkillLevel = 0;
    int leaderSkillLevel = 1;
    int teamSkillLevel = 1;
    std::string SpecialSkillIcon;
    std::string SpecialSkillResoureBallName;
    std::string DefenceSkillIcon;
    std::vector<int> DoubleShotChar{0};  // the partners' persons
    bool isDoubleShotMain = false;
    int turnStackMax = 0;
    int turnStack = 0;
    int turnStackUsed = 0;

    int aiGroupId = 0;
    Rows<JAIData> refAiTableData;
    // For each of an enemy's AI rows, how often each of its skill groups has been used.
    std::vector<std::vector<int>> dic_AiSkillCount;

    std::string bodyPrefabName;  // one that is set beforehand goes before the row's
    std::string bodySkillPrefabName;
    std::string ofnSkillPrefabName;
    std::string cutSceneResourceName;
    std::string shotCutSceneResourceName;
    std::string thumbResourceName;
    std::string doubleShotFaceResourceName;

    UserCharacterPtr refUCData;
    Row<JCharacterData> refCharTableData;
    Row<JEnemyData> refEnemyTableData;

    // Written by its team.
    int relayFormation = 0;
    int relayOrder = 0;
    int relaySpawnHp = 0;
    int raidTeamIndex = 0;

private:
    template <class Record>
    void takeShared(const Record& row);
    void takeSkill(const ZVSkillTableData& skill, eSkillType slot);
    int skillLevelOf(eSkillType slot) const;
};

}  // namespace zorvane
