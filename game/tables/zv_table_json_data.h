#pragma once

#include <functional>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include <optional>

#include "game/tables/row.h"
#include "game/tables/tabledata.h"

namespace engine {
struct Field;
}

namespace zorvane {

class Table;
class Texts;
enum class eGUILD_MATCH_STATUS : int;

using TableText = std::optional<std::string>;  // none for a table that is missing
// Gives the text of a table, from a bundle that is open or from the packaged resources.
using TableSource = std::function<TableText(std::string_view path, bool inBundle)>;
// Reads data/tables/, whatever folder the path names.
TableText readTableFile(std::string_view path, bool inBundle);

// The design tables and the game's texts. A table is parsed by the first look-up that needs it. A table or row that
// is missing gives no row or an empty list.
class ZVTableJsonData {
public:
    static ZVTableJsonData& Instance();

    explicit ZVTableJsonData(TableSource source = readTableFile);
    ~ZVTableJsonData();

    void SetSource(TableSource source) { m_source = std::move(source); }
    // Forgets the tables. Rows that someone holds and the texts stay.
    void Init();
    // A table that is missing stays as it was.
    void LoadTable(TABLEDATA table, bool useBundle);
    void SetTableJsonData(TABLEDATA table, std::string text);

    // In the language of the device; "" for an unknown key. The text stays valid for good.
    const std::string& GetUIText(std::string_view id) const;

    // Every table's own look-up by key, such as GetCharacterData(id).
#define TABLE_LOOKUP(number, table, record, key, ...) \
    __VA_OPT__(Row<record> __VA_ARGS__(int id); Row<record> __VA_ARGS__(std::string_view id);)
    TABLES(TABLE_LOOKUP)
#undef TABLE_LOOKUP

    Row<JShopBanner> GeShopBannerData(std::string_view id) { return GetShopBannerData(id); }
    // Of the table's record, to the letter; may be none.
    static const engine::Field* GetFieldInfo(TABLEDATA table, std::string_view variable);

    Row<JGameFormulaData> GetGameFormulaData();
    Row<JGlobalDataData> GetGlobalData();
    Row<JClubSettingData> GetClubSettingData();
    Row<JClubBattleSetData> GetClubBattleSetData();
    Row<JArbeitSettingData> GetArbeitSettingData();

    Rows<JLoadingData> GetLoadingDataList();
    Rows<JSubStoryData> GetSubStoryData();
    Rows<JTeamChallengeData> GetTeamChallengeData();
    Rows<JUndergroundStadiumData> GetUnderGroundStadiumTableData();

    Rows<JAIData> GetAiDataList(int group);
    Rows<JAdMobRewardData> GetAdmobRewardDataGroup(int group);
    Rows<JChoiceCharacterData> GetChoiceCharacterData(int group);
    Rows<JChoiceItemData> GetChoieItemData(int group);
    Rows<JGacha_ItemPreview> GetGatchaItemPreview(int probId);
    Rows<JGoldenPassRewardData> GetGoldenPassRewardDataList(int group);
    Rows<JGoldenPassMissionData> GetGoldenPassMissionDataList(int group);
    Rows<JEquipmentPresetSlotData> GetPresetSlotDataList(int group);
    Rows<JSubStoryStageData> GetSubStoryStageDataInChapter(int chapter);
    Rows<JShopNormal> GetSubStoryShopData(int chapter);
    Rows<JSkill_CommonData> GetSKill_CommonGroupData(int group);
    Rows<JSkill_CommonData> GetSKill_TeamGroupData(int group);
    Rows<JTutorialData> GetTutorialGroupData(int group);
    // By their number within the map.
    Rows<JEquipNodeMapData> GetEquipNodeMapDataList(std::string_view nodeType);

    Row<JChallengeTowerData> GetChallengeTowerData_PrevId(int previous);
    Row<JUndergroundStadiumData> GetUnderGroundStadiumData_PrevID(int previous);
    Row<JUndergroundStadiumData> GetNextUnderGroundStadiumData(int current);
    Row<JEquipNodeInfoData> GetEquipNodeInfoData(std::string_view nodeType);
    Row<JEquipmentPresetTabData> GetPresetTabData(int group);
    Row<JCombineCharacterPieceData> GetCombineCharacterData(int inputRarity);
    // A blank row for an unknown rarity.
    Row<JSkill_GrowInfoData> GetSkill_GrowInfoData(int rarity);
    Row<JSkill_TranscendGrowInfoData> GetSkill_TranscendGrowInfoData(int rarity, int transcend);
    Row<JStoryModeDialogGroupData> GetStoryModeDialogGroupData(int group);
    Row<JSupporterCheerData> GetSupporterCheerData(int person, int rarity);
    Row<JSubStoryData> GetSubStoryData(int chapter);
    Row<JRaidStadiumData> GetRaidStadiumData(int stageGroup);
    Row<JRaidRankData> GetRaidRankData(int stageGroup, int element, int rank);
    Row<JRelayGameCheerCardData> GetRelayGameCheerCardDataByGroupID(int buffGroup);
    Row<JGoldenPassRewardData> GetGoldenPassRewardData(int group, int level);
    Row<JClubBattleResultData> GetClubBattleResultData(eGUILD_MATCH_STATUS state);
    Row<JCharacterExpData> GetCharacterExpData(int rarity, int grade, int level);
    Row<JCharacterUpGradeData> GetCharacterUpGradeData(int rarity, int grade, int element);
    Row<JCharacterTranscendUpData> GetCharacterTranscendUpData(int rarity, int transcendGrade, int element);
    Row<JCharacterAwakenData> GetCharacterAwakenData(int rarity, int attribute, int element, int slot);
    Row<JCharacterPieceExtractData> GetCharacterPieceExtractData(int rarity, int grade, int transcendGrade);
    // The step that follows `reinforce`.
    Row<JEquipReinforceData> GetEquipReinforceData(int rarity, int grade, int reinforce);
    // By what a recipe takes, or by what it makes.
    Row<JCombineBadgeData> GetCombineBadgeData(int subItem, bool isInput);
    Row<JCombineItemData> GetCombineItemData(int item, bool isInput);
    // The grade that follows `grade`, or the group's last one. The table's last row for an unknown group.
    Row<JAchievementData> GetAchievementData(int group, int grade);

    int GetAchievementGroupMaxCount(int group);
    // The nodes that a ring of this rarity and grade has.
    int GetEquipNodeMapCount(std::string_view nodeType, int rarity, int grade);
    int GetUnderGroundStadiumData_NextID(int id);
    int GetMaxUnderGroundStadiumFloor();

    // For a screen's own searches: GetTableData<TABLEDATA::JQuest>(), first<TABLEDATA::JRaidRank>("RaidRank", 3).
    // Fields, named like "Rarity,Grade", are whole numbers or texts that must equal the values; others throw. Rows keep
    // the order of the file.
    template <TABLEDATA table>
    Rows<RecordOf<table>> GetTableData() {
        return share<RecordOf<table>>(find(table, "", {}));
    }
    template <TABLEDATA table, class... Values>
    Rows<RecordOf<table>> all(std::string_view fields, const Values&... values) {
        return share<RecordOf<table>>(find(table, fields, {values...}));
    }
    template <TABLEDATA table, class... Values>
    Row<RecordOf<table>> first(std::string_view fields, const Values&... values) {
        const Found found = find(table, fields, {values...});
        return found.rows.empty() ? Row<RecordOf<table>>() : share<RecordOf<table>>(found.table, found.rows[0]);
    }

private:
    struct Slot;
    struct Found {
        std::shared_ptr<const void> table;
        std::span<const void* const> rows;
    };
    using Value = std::variant<int, std::string_view>;

    void SetUIText(TABLEDATA table);
    void SetDicDataInfo(TABLEDATA table);
    const std::shared_ptr<Table>& parsed(TABLEDATA table);
    // All rows when no fields are named.
    Found find(TABLEDATA table, std::string_view fields, std::initializer_list<Value> values);
    template <TABLEDATA table, class Key>
    Row<RecordOf<table>> byId(Key id);

    template <class Record>
    static Row<Record> share(const std::shared_ptr<const void>& table, const void* row) {
        return std::shared_ptr<const Record>(table, static_cast<const Record*>(row));
    }
    template <class Record>
    static Rows<Record> share(const Found& found) {
        Rows<Record> rows;
        rows.reserve(found.rows.size());
        for (const void* row : found.rows) rows.push_back(share<Record>(found.table, row));
        return rows;
    }

    TableSource m_source;
    std::vector<Slot> m_tables;
    std::unique_ptr<Texts> m_texts;
};

inline ZVTableJsonData& tables() { return ZVTableJsonData::Instance(); }

}  // namespace zorvane
