#pragma once

#include <map>

#include "game/account/models/item_equip_info.h"
#include "game/account/models/user_item_info_data.h"
#include "game/match/combat/character_stat_object.h"

namespace zorvane {

struct BattleItemData;
struct JEquipNodeInfoData;
struct JEquipNodeMapData;
struct JEquipOptionData;
struct JEquipReinforceData;
struct UserEquipItem;

// An owned equipment item: its options, the open nodes of a ring, who wears it, and the stats it lends to the wearer.
class UserEquipmentInfoData : public UserItemInfoData {
public:
    // One stat that options and nodes give.
    struct cStatInfo {
        eCharacterStat m_Type = eCharacterStat::None;
        float m_Value = 0;
        int m_OptionGrade = 0;
        float GetValue() const { return m_Value; }
        int GetGrade() const { return m_OptionGrade; }
        eCharacterStat GetStatType() const { return m_Type; }
        void SetValue(eCharacterStat stat, float value) { *this = {stat, value, m_OptionGrade}; }
        void SetValue(eCharacterStat stat, float value, int grade) { *this = {stat, value, grade}; }
        void AddValue(float value) { m_Value += value; }
        void Clear() { *this = {m_Type}; }
        std::string name() const;  // for logs
    };
    // A stat as it is shown.
    struct StatInfo {
        eCharacterStat eType = eCharacterStat::None;
        std::string Label;
        float Value = 0;

        void UdpateMainStat(int equipId, int level);
        void UpdateOptionStat(std::string_view optionId, std::string_view value);
    };

    struct cEmblemInfo {
        int m_Index = 0;
        int m_Sn = 0;
        void InitData(int index, int sn) { *this = {index, sn}; }
    };

    enum class eEquipItemSortType { None = 0, Grade = 1, Group = 2, Enchant = 3, CharStat = 4 };
    enum class eEquipItemGroupSortType { None = 0, Equip = 1, EquipType = 2, Grade = 3, Group = 4, Enchant = 5 };
    enum class eActionType { None = 0, New, Select_On, Select_Off, Lock_On, Lock_Off, Equip_On, Equip_Off, Sell };
    // The highest first; items that are equal keep their order.
    static UserEquipments GetSortList(UserEquipments items, eEquipItemSortType by);

    PARTS currentParts = PARTS::NONE;
    int Grade = 1;
    int Group = 1;
    std::vector<cStatInfo> m_DicSubStat_New;  // one for each stat
    std::map<int, float> m_DicSkill;

    std::string name() const override;
    UserItemPtr ShallowCopy() const override { return std::make_shared<UserEquipmentInfoData>(*this); }
    const ItemEquipInfo& TABLE() const { return _ItemEquipInfo; }
    const Row<JItem_EquipData>& refJItemEquipTableData() const { return _ItemEquipInfo.row(); }
    void UpdateEquipTable(int equipId);  // reads the row again
    bool IsNullOrEmpty() const { return ItemId == 0; }
    bool IsPreset() const { return presetCount > 0; }

    // Fill the item from the server's record, or from another item to compare it with; the copy is worn by nobody.
    void ConvertUserEquipmentItemInfoData(const UserEquipItem& record);
    void ConvertUserEquipmentItemInfoData(const UserItemData& item);
    void ConvertUserEquipmentItemInfoData_Relay(const UserItemData& item);  // as if the server had sent it
    std::shared_ptr<BattleItemData> ConvertBattleItemData() const;

    // Take lists that belong together entry by entry, separated by commas. The second and third are the older forms,
    // and bring item and wearer up to date.
    void ConvertEquipStat(std::string_view optionIds, std::string_view baseValues, std::string_view steps);
    void ConvertEquipOption_SubStat(std::string_view stats, std::string_view values, std::string_view grades);
    void ConvertEquipOption_SkillStat(std::string_view skillIds, std::string_view values);
    const std::string& Option_ID() const { return equipOptionId; }
    const std::string& Option_BaseValue() const { return equipOptionBaseValue; }
    const std::string& Option_ReinforceValue() const { return equipOptionReinforceValue; }

    // After a reply has changed the texts of the options; UpdateData() comes next.
    void UpdateSubStatData();
    // After a change to the item; the wearer's stats follow with UpdateDataUCData().
    void UpdateData() { m_isStatDataCurrent = false; }
    // What the item lends to its wearer: a new group after each change. Summed up when it is asked for, since most of a
    // large collection is worn by nobody.
    const StatGroupPtr& GetStatGroup();
    void UpdateStatData();
    void UpdateDataUCData();

    // None for a stat that neither options nor nodes give.
    const cStatInfo* GetSubStat(eCharacterStat stat) const;
    StatInfo STAT_MAIN() const;
    std::vector<StatInfo> STAT_OPTION() const;

    int EXP_CURRENT() const { return GetCurrentExp(exp); }
    int GetCurrentExp(int totalExp) const;              // gained within the level
    int GetRequireExp(int inLevel) const;               // to leave the level
    Row<JEquipReinforceData> GetReinforceData() const;  // the next step
    bool IsLevelMax() const;
    bool isReinforceMax() const;
    void SetEnchant(int reinforcement);
    void AddEnchant(int steps) { SetEnchant(reinforceValue + steps); }
    // For tests: random options, each of a stat that the item lacks.
    void AddOptionSubStat(int count);

    // 0 takes it off.
    void SetEquipmentCharracterData(int64_t characterSn);
    int64_t GetEquipmentCharracterSn() const { return m_EquipUserCharacterSn; }
    UserCharacterPtr GetEquipmentCharracterData() const;
    bool IsEquiped() const { return m_EquipUserCharacterSn > 0; }

    // The nodes of a ring, by their number from 0.
    const std::vector<bool>& ListNodeState();
    int NodeMapCount() const;
    bool GetNodeSelect(int index);
    void AddNodeChioce(int nodeId);  // opens one; UpdateData() comes next
    Row<JEquipNodeInfoData> GetNodeInfo() const;

private:
    ZVInGameCharacterStatObject statData;
    bool m_isStatDataCurrent = false;

    void readRow();
    void readOptions();
    void readOldOptions();
    void readSkills();
    void readNodes();
    void addOpenNodes();
    void AddNodeStat(const JEquipNodeMapData& node);
    cStatInfo& subStat(eCharacterStat stat);
    Row<JEquipExpData> expRow(int inLevel) const;

    int64_t m_EquipUserCharacterSn = 0;
    ItemEquipInfo _ItemEquipInfo;
    std::vector<bool> m_listNodeChoice;
    std::vector<std::pair<Row<JEquipOptionData>, float>> m_shownOptions;  // as they were last read from their texts
};

class UserEmblemInfoData : public UserEquipmentInfoData {};

}  // namespace zorvane
