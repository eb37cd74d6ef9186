#pragma once

#include <map>
#include <optional>

#include "game/account/models/character_skill_info_data.h"
#include "game/account/models/item_equip_info.h"
#include "game/account/models/user_character_data.h"
#include "game/account/owned.h"
#include "game/match/combat/character_stat_object.h"
#include "game/match/combat/character_types.h"
#include "game/tables/character_records.h"

namespace zorvane {

struct UserCharacter;
struct UserCharacterExp;

// A character as the screens and the match know it: its table row, what it wears, its stats and its battle power. A
// copy shows the character as it was.
class UserCharacterInfo : public UserCharacterData {
public:
    UserCharacterInfo();
    explicit UserCharacterInfo(int characterId);  // one that the player need not own
    virtual ~UserCharacterInfo() = default;
    void Init();  // nobody, at level 1

    bool m_IsBot = false;  // described by an enemy row
    eAttributeType m_AddState = eAttributeType::None;
    Row<JCharacterData> m_refCharacterTableData;
    Row<JEnemyData> m_refEnemyDataTableData;
    int battlePower = 0;  // as last computed
    ZVInGameCharacterStatObject statData;

    // Fill the character from a record. What the record does not tell stays: a reward's record leaves equipment, skills
    // and awakening alone.
    void ConvertUserCharacterData(const UserCharacter& record);
    void ConvertUserCharacterData(const UserCharacterExp& record);
    void ConvertUserCharacterData(const UserCharacterData& record);
    // UpdateUEData then looks for the items in this list, not among the account's.
    template <class Record>
    void ConvertUserCharacterData(const Record& record, UserEquipments items) {
        ConvertUserCharacterData(record);
        SetRefUEDataList(std::move(items));
    }
    void SetRefUEDataList(UserEquipments items) { refUEDataList = std::move(items); }
    void SetDataForCharacterId(int characterId, bool isEnemy);
    void SetLevelUp(int64_t totalExp);  // the level itself is set before
    void SetScondAttribute(int attribute);
    void SetRandomAddStat();

    bool IsNullOrEmpty() const { return CharacterId == 0; }
    std::string name() const;  // for logs
    eCharacterPlayerType GetCharacterType() const;

    // The battle power of this very moment. It is computed again only when something has changed.
    int BATTLE_POWER();
    void UpdateData() { UpdateStatData(); }
    virtual void UpdateStatData();
    // Of the sheet as it stands, without building it again.
    void UpdateBattlePower();
    int GetBattlePower();
    // Of the table row alone, without what awakening and items add.
    int GetStat(ePARTS_MAIN_STAT stat) const;

    int GetLevelMax() const;
    bool IsLevelMax() const { return Level >= GetLevelMax(); }
    int64_t GetCurrentExp() const;          // gained within the level
    int GetCurrentMaxExp(int level) const;  // to leave the level; 0 at the highest
    float GetCurGrade() const;              // with the transcend grade as hundredths
    // "Try": the character can ever do it. "Able": it can do it now.
    bool IsTranscendence() const { return IsTryTranscendence() && TranscendGrade > 0; }
    bool IsTryTranscendence() const { return m_refCharacterTableData->MaxTranscendGrade > 0; }
    bool IsTranscendenceGradeMax() const;
    bool IsAbleTranscendence() const { return !IsTranscendenceGradeMax() && Level == GetLevelMax(); }
    int GetCurTranscendenceGrade() const;
    int GetAwakenGrade() const;  // how many slots are open
    bool IsAwaken() const { return IsTryAwaken() && GetAwakenGrade() > 0; }
    bool IsTryAwaken() const { return m_refCharacterTableData->MaxAwakenGrade > 0; }
    bool IsAwakenGradeMax() const {
        return IsTryAwaken() && GetAwakenGrade() >= m_refCharacterTableData->MaxAwakenGrade;
    }
    bool IsAbleAwaken() const { return !IsAwakenGradeMax() && Level == GetLevelMax(); }
    bool IsAwakenSlot(int id) const;

    // What it wears, by serial. An item that the account does not hold counts for nothing, but keeps its part.
    void SetEquipmentSN(PARTS part, int64_t serial);  // 0 changes nothing
    int64_t GetUserEquipmentInfoSn(PARTS part) const;
    std::vector<int64_t> GetUserEquipmentInfoSnList() const;
    virtual UserEquipmentPtr GetUserEquipmentInfoData(PARTS part) const;
    virtual UserEquipments GetUserEquipmentInfoDataList() const;
    bool IsHasEquipItem() const { return !m_DicEquipmentSn.empty(); }
    // These tell the item, too.
    void SetEquipment(int64_t serial);
    void SetEquipment(UserEquipmentInfoData& item);
    void SetEquipment(UserEquipmentInfoData& item,
                      bool inUseOnce);  // the item, and the former one, only when `inUseOnce`
    void UpdateUEData();                // all that an owned character wears, again
    void RelaseEquipment(const UserEquipmentInfoData& item);
    void RelaseUserEquipmentInfoData(PARTS part);
    void RelaseUserEquipmentInfoData(int64_t serial);
    void ResetUserEquipmentAll();

    bool IsInTeam(int teamNo) const;
    bool IsInTeam() const;  // any of the account's, the league defence team included
    bool IsInTeam_Arbeit() const;
    bool IsInTeam_Raid() const { return false; }
    bool isTeamEquip(const std::vector<int>& teamNos) const;
    void RelaseTeamAll();
    void ResetTeamInfoAll();  // leaves the gaps open

    void InitSkillData();
    void UpdateCharacterSkillLevel();
    const CharacterSkillInfoData* GetUserCharacterSkillData(eSkillType type) const;
    int GetUserCharacterSkillLevel(eSkillType type) const;
    int GetUserCharacterSkillLevelMax(eSkillType) const { return 1; }

    Row<JSkill_SpecialData> SKILL_SPECIAL() const;
    Row<JSkill_PowerData> SKILL_POWER() const;
    Row<JSkill_DefenceData> SKILL_DEFENCE() const;
    Row<JSkill_TranscendData> SKILL_TRANSCEND() const;  // none before the first transcendence
    Row<JSkill_LeaderData> SKILL_LEADER() const;
    Row<JSkill_DoubleData> SKILL_DOUBLE() const;
    Row<JSkill_SpecialData> SKILL_SPECIAL_DUO() const;
    bool IsDuoSkill() const { return m_refCharacterTableData->DuoCharPersonId > 0; }
    Row<JSkill_GrowInfoData> SKILL_GROW_UP() const;
    Row<JSkill_TranscendGrowInfoData> SKILL_GROW_UP_TRANSCEND() const;
    Row<JPersonalCombinationData> SKILL_PERSONAL() const;
    Rows<JTeamCombinationData> SKILL_TEAM_COMBINATION() const;

    const std::string& SKILL_LEDAER_NAME() const;
    const std::string& SKILL_PERSONAL_NAME() const;
    const std::string& SKILL_TEAM_COMBINATION_NAME() const;
    // At the character's level, with coloured values; "" for a skill that it lacks.
    std::string SKILL_SPECIAL_DESC() const;
    std::string SKILL_POWER_DESC() const;
    std::string SKILL_DEFENCE_DESC() const;
    std::string SKILL_TRANSCEND_DESC() const;
    std::string SKILL_LEADER_DESC() const;
    std::string SKILL_DOUBLE_DESC() const;
    std::string SKILL_SPECIAL_DUO_DESC() const;
    std::string SKILL_PERSONAL_DESC() const;
    std::map<int, std::string> SKILL_TEAM_COMBINATION_DESC() const;  // by the number of people it takes

protected:
    // A new sheet of the character's own stats and those of what it wears.
    void buildStats(StatGroupPtr own, int rarity);

    std::map<eSkillType, CharacterSkillInfoData> m_CharacterSkillInfoList;

private:
    // Wears the items that the record names, in this order.
    void wearItemsOf(const UserCharacterData& record, std::initializer_list<PARTS> parts);
    void finishConversion();
    bool isPowerCurrent() const;
    int skillRow(int code) const { return m_refCharacterTableData->SkillGroupId * 100 + code; }

    std::vector<std::pair<PARTS, int64_t>> m_DicEquipmentSn;  // in the order they were put on
    std::optional<UserEquipments> refUEDataList;
    // What the battle power was computed from.
    UserCharacterData m_computedFrom;
    std::vector<StatGroupPtr> m_lentGroups;
};

}  // namespace zorvane
