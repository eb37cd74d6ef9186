/*
 * Holds the design tables in one slot each and answers look-ups on them. Text comes from the
 * source through LoadTable, or directly through SetTableJsonData, and waits in its slot; text
 * tables skip the wait and go straight to the shared Texts. The look-ups of rows pass through find
 * or byId, which call parsed to turn waiting text into rows. What they return shares ownership of
 * the parsed table, so rows in use survive a reload.
 */
#include "game/tables/zv_table_json_data.h"
#include "game/tables/missing_text.h"

#include <filesystem>
#include <fstream>

#include "engine/base/text.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/product_kinds.h"
#include "game/tables/stage_records.h"
#include "game/tables/table.h"
#include "game/tables/texts.h"
#include "game/tables/ui_text.h"

namespace zorvane {

namespace {

// The tables that are needed before any bundle is there.
bool isStartTable(TABLEDATA table) { return table <= TABLEDATA::JMiniGame; }

// The range leans on the order of TABLEDATA: a table declared between JLocalize_Arbeit and
// JLocalize_Tutorial counts as a text table, so a new entry must be placed with care.
bool isTextTable(TABLEDATA table) {
    return table == TABLEDATA::JLocalize_Common || table == TABLEDATA::JLocalize_UI ||
           (table >= TABLEDATA::JLocalize_Arbeit && table <= TABLEDATA::JLocalize_Tutorial);
}

}  // namespace

// Loading fills the text and clears the rows; parsing takes the text and sets the rows. With
// neither, the table gives no rows.
struct ZVTableJsonData::Slot {
    std::string text;  // until the table is parsed
    std::shared_ptr<Table> rows;
};

// Only the part after the last slash counts; without a slash, rfind gives npos, and npos + 1 wraps
// to 0, which keeps the whole path. A file that cannot be opened gives none, whereas an empty file
// gives an empty text.
TableText readTableFile(std::string_view path, bool) {
    const std::string name(path.substr(path.rfind('/') + 1));
    std::ifstream file("data/tables/" + name + ".json", std::ios::binary);
    if (!file) return {};
    return std::string(std::istreambuf_iterator<char>(file), {});
}

ZVTableJsonData& ZVTableJsonData::Instance() {
    static ZVTableJsonData store;
    return store;
}

ZVTableJsonData::ZVTableJsonData(TableSource source) : m_source(std::move(source)), m_texts(new Texts) { Init(); }

// Defined here because Slot and Texts are complete only in this file, and destroying the vector
// and the unique_ptr needs their full types.
ZVTableJsonData::~ZVTableJsonData() = default;

// One slot for each value below MAX, so a table's number serves as its index. The constructor
// needs this before the first load. References obtained from parsed end here, as the old slots are
// destroyed.
void ZVTableJsonData::Init() { m_tables = std::vector<Slot>(static_cast<size_t>(TABLEDATA::MAX)); }

void ZVTableJsonData::LoadTable(TABLEDATA table, bool useBundle) {
    const std::string name(tableInfo(table).name);
    const char* folder = isStartTable(table) ? "common/database/" : "Common/Database/";
    // A bundle is asked for the bare name, the packaged resources for the name with its folder.
    // When the source gives none, the slot is not touched, so an earlier version of the table
    // keeps serving.
    if (TableText text = m_source(useBundle ? name : folder + name, useBundle))
        SetTableJsonData(table, *std::move(text));
}

void ZVTableJsonData::SetTableJsonData(TABLEDATA table, std::string text) {
    // Replacing the whole slot also drops rows parsed from an earlier text, so the next look-up
    // parses the new one. This must come before SetUIText, which takes the text out of the slot.
    m_tables[static_cast<size_t>(table)] = {std::move(text), nullptr};
    SetUIText(table);
}

// Texts do not wait for a look-up: every screen needs them from its first frame.
void ZVTableJsonData::SetUIText(TABLEDATA table) {
    if (!isTextTable(table)) return;
    // Taking the text out leaves the slot empty, so a row look-up on a text table finds nothing
    // and never parses it a second time.
    m_texts->addTable(tableInfo(table).name, std::exchange(m_tables[static_cast<size_t>(table)].text, {}));
}

void ZVTableJsonData::SetDicDataInfo(TABLEDATA table) {
    Slot& slot = m_tables[static_cast<size_t>(table)];
    // The text is emptied whatever the parse yields, so a table is parsed at most once for each
    // load and its text does not stay in memory beside the rows.
    slot.rows = Table::parse(tableInfo(table), std::exchange(slot.text, {}));
}

// Reads the description of the record type, so it works before the table is loaded.
const engine::Field* ZVTableJsonData::GetFieldInfo(TABLEDATA table, std::string_view variable) {
    return tableInfo(table).record().field(variable);
}

// Text still in the slot is the sign that parsing is due. The result refers into the slot and may
// be null; it changes with the next load of the table, so callers copy the pointer if they keep
// rows.
const std::shared_ptr<Table>& ZVTableJsonData::parsed(TABLEDATA table) {
    const Slot& slot = m_tables[static_cast<size_t>(table)];
    if (!slot.text.empty()) SetDicDataInfo(table);
    return slot.rows;
}

ZVTableJsonData::Found ZVTableJsonData::find(TABLEDATA table, std::string_view fields,
                                             std::initializer_list<Value> values) {
    const std::shared_ptr<Table>& rows = parsed(table);
    if (!rows) return {};
    // The table travels with the span, so the rows stay alive even if the slot is refilled while
    // the caller uses them.
    return {rows, fields.empty() ? rows->rows() : rows->where(fields, values)};
}

// The returned row points at one record but owns a share of the whole table: holding a single row
// keeps all of its table in memory.
template <TABLEDATA table, class Key>
Row<RecordOf<table>> ZVTableJsonData::byId(Key id) {
    const std::shared_ptr<Table>& rows = parsed(table);
    const void* row = rows ? rows->byId(id) : nullptr;
    return row ? share<RecordOf<table>>(rows, row) : Row<RecordOf<table>>();
}

const std::string& ZVTableJsonData::GetUIText(std::string_view id) const { return m_texts->find(id); }

const std::string& GetUIText(std::string_view key) {
    const std::string& text = tables().GetUIText(key);
    // An empty key is a quiet request for no text. The warning covers unknown keys and also known
    // ones whose text is blank in the device's language.
    if (text.empty() && !key.empty()) engine::logOnce(engine::LogLevel::Warning, kMissingText + std::string(key));
    return text;
}

using T = TABLEDATA;

// The last argument is the name of the look-up. A table listed without one produces no code here,
// the others get an overload for whole numbers and one for texts. The declarations in the header
// expand the same list and must keep the same shape.
#define TABLE_LOOKUP(number, table, record, key, ...)                                               \
    __VA_OPT__(                                                                                     \
        Row<record> ZVTableJsonData::__VA_ARGS__(int id) { return byId<T::table>(id); } Row<record> \
            ZVTableJsonData::__VA_ARGS__(std::string_view id) { return byId<T::table>(id); })
TABLES(TABLE_LOOKUP)
#undef TABLE_LOOKUP

Row<JGameFormulaData> ZVTableJsonData::GetGameFormulaData() { return byId<T::JGameFormula>(0); }
Row<JGlobalDataData> ZVTableJsonData::GetGlobalData() { return byId<T::JGlobalData>(0); }
Row<JClubSettingData> ZVTableJsonData::GetClubSettingData() { return byId<T::JClubSetting>(0); }
Row<JClubBattleSetData> ZVTableJsonData::GetClubBattleSetData() { return byId<T::JClubBattleSet>(0); }
// This settings row is looked up under 1, unlike the ones above, which use 0.
Row<JArbeitSettingData> ZVTableJsonData::GetArbeitSettingData() { return byId<T::JArbeitSetting>(1); }

Rows<JLoadingData> ZVTableJsonData::GetLoadingDataList() { return GetTableData<T::JLoading>(); }
Rows<JSubStoryData> ZVTableJsonData::GetSubStoryData() { return GetTableData<T::JSubStory>(); }
Rows<JTeamChallengeData> ZVTableJsonData::GetTeamChallengeData() { return GetTableData<T::JTeamChallenge>(); }
Rows<JUndergroundStadiumData> ZVTableJsonData::GetUnderGroundStadiumTableData() {
    return GetTableData<T::JUndergroundStadium>();
}

// Look-ups by whole numbers, given in the order of the fields.
#define ALL(name, table, field) \
    Rows<RecordOf<T::table>> ZVTableJsonData::name(int a) { return all<T::table>(field, a); }
// If several rows match, the first in the file is returned, so the order of the file matters where
// the fields do not single out one row.
#define FIRST1(name, table, field) \
    Row<RecordOf<T::table>> ZVTableJsonData::name(int a) { return first<T::table>(field, a); }
#define FIRST2(name, table, fields) \
    Row<RecordOf<T::table>> ZVTableJsonData::name(int a, int b) { return first<T::table>(fields, a, b); }
#define FIRST3(name, table, fields) \
    Row<RecordOf<T::table>> ZVTableJsonData::name(int a, int b, int c) { return first<T::table>(fields, a, b, c); }
#define FIRST4(name, table, fields)                                             \
    Row<RecordOf<T::table>> ZVTableJsonData::name(int a, int b, int c, int d) { \
        return first<T::table>(fields, a, b, c, d);                             \
    }
ALL(GetAiDataList, JAi, "AIGroupId")
ALL(GetAdmobRewardDataGroup, JAdMobReward, "GroupId")
ALL(GetChoiceCharacterData, JChoiceCharacter, "GroupId")
ALL(GetChoieItemData, JChoiceItem, "GroupId")
ALL(GetGatchaItemPreview, JGacha_ItemPreview, "ProbId")
ALL(GetGoldenPassRewardDataList, JGoldenPassReward, "RewardGroupId")
ALL(GetGoldenPassMissionDataList, JGoldenPassMission, "MissionGroupId")
ALL(GetPresetSlotDataList, JEquipmentPresetSlot, "GroupId")
ALL(GetSubStoryStageDataInChapter, JSubStoryStage, "ChapterId")
ALL(GetSubStoryShopData, JSubStoryShop, "GroupId")
ALL(GetSKill_CommonGroupData, JSkill_Common, "SkillGroupId")
ALL(GetSKill_TeamGroupData, JSKill_Team, "SkillGroupId")
ALL(GetTutorialGroupData, JTutorial, "GroupId")
FIRST1(GetChallengeTowerData_PrevId, JChallengeTower, "PrevStageId")
FIRST1(GetUnderGroundStadiumData_PrevID, JUndergroundStadium, "PrevStageId")
FIRST1(GetPresetTabData, JEquipmentPresetTab, "GroupId")
FIRST1(GetCombineCharacterData, JCombineCharacterPiece, "InputRarity")
FIRST2(GetSkill_TranscendGrowInfoData, JSkill_TranscendGrowInfo, "Rarity,Transcend")
FIRST1(GetStoryModeDialogGroupData, JStoryModeDialogGroup, "StageDialogGroupId")
FIRST2(GetSupporterCheerData, JSupporterCheer, "PersonId,Rarity")
FIRST1(GetSubStoryData, JSubStory, "ChapterId")
FIRST1(GetRaidStadiumData, JRaidStadium, "RaidStageGroupId")
FIRST3(GetRaidRankData, JRaidRank, "RaidStageGroupId,ElementalType,RaidRank")
FIRST1(GetRelayGameCheerCardDataByGroupID, JRelayGameCheerCard, "CheerBuffGroupId")
FIRST2(GetGoldenPassRewardData, JGoldenPassReward, "RewardGroupId,RewardLevel")
FIRST3(GetCharacterExpData, JCharacterExp, "Rarity,Grade,CurrentLv")
FIRST3(GetCharacterUpGradeData, JCharacterUpGrade, "Rarity,Grade,ElementalType")
FIRST3(GetCharacterTranscendUpData, JCharacterTranscendUp, "Rarity,TranscendGrade,ElementalType")
FIRST4(GetCharacterAwakenData, JCharacterAwaken, "Rarity,AttributeType,ElementalType,AwakenSlot")
FIRST3(GetCharacterPieceExtractData, JCharacterPieceExtract,
       "InputCharacterRarity,InputCharacterGrade,InputCharacterTranscendUp")

Rows<JEquipNodeMapData> ZVTableJsonData::GetEquipNodeMapDataList(std::string_view nodeType) {
    auto nodes = all<T::JEquipNodeMap>("NodeType", nodeType);
    // Sorts the caller's own list of pointers, not the table. Nodes with the same number keep the
    // order of the file.
    std::ranges::stable_sort(nodes, {}, [](const Row<JEquipNodeMapData>& node) { return node->Num; });
    return nodes;
}

Row<JUndergroundStadiumData> ZVTableJsonData::GetNextUnderGroundStadiumData(int current) {
    // Stages are linked backwards: the next one is the stage that names the current one as its
    // PrevStageId. After the last stage there is no row.
    return GetUnderGroundStadiumData_PrevID(current);
}
Row<JEquipNodeInfoData> ZVTableJsonData::GetEquipNodeInfoData(std::string_view nodeType) {
    return first<T::JEquipNodeInfo>("NodeType", nodeType);
}
Row<JSkill_GrowInfoData> ZVTableJsonData::GetSkill_GrowInfoData(int rarity) {
    const auto found = first<T::JSkill_GrowInfo>("Rarity", rarity);
    return found ? found : Row(JSkill_GrowInfoData());
}
Row<JClubBattleResultData> ZVTableJsonData::GetClubBattleResultData(eGUILD_MATCH_STATUS state) {
    for (const auto& phase : GetTableData<T::JClubBattleResult>())
        if (engine::trimmed(phase->ClubBattleType) == engine::enumName(state)) return phase;
    return {};
}
Row<JEquipReinforceData> ZVTableJsonData::GetEquipReinforceData(int rarity, int grade, int reinforce) {
    // With reinforce 4 this looks for the row of 5; past the last step there is no row.
    return first<T::JEquipReinforce>("Rarity,Grade,Reinforce", rarity, grade, reinforce + 1);
}
Row<JCombineBadgeData> ZVTableJsonData::GetCombineBadgeData(int subItem, bool isInput) {
    return first<T::JCombineBadge>(isInput ? "InputSubItemId" : "OutputSubItemId", subItem);
}
Row<JCombineItemData> ZVTableJsonData::GetCombineItemData(int item, bool isInput) {
    return first<T::JCombineItem>(isInput ? "MaterialSubItemId" : "RewardItemId", item);
}
Row<JAchievementData> ZVTableJsonData::GetAchievementData(int group, int grade) {
    const auto grades = all<T::JAchievement>("AchievementGroup", group);
    for (const auto& row : grades)
        if (row->AchievementGrade == grade + 1 || row->AchievementGrade == static_cast<int>(grades.size())) return row;
    const auto table = GetTableData<T::JAchievement>();
    return table.empty() ? Row<JAchievementData>() : table.back();
}

int ZVTableJsonData::GetAchievementGroupMaxCount(int group) {
    return static_cast<int>(all<T::JAchievement>("AchievementGroup", group).size());
}

int ZVTableJsonData::GetEquipNodeMapCount(std::string_view nodeType, int rarity, int grade) {
    return static_cast<int>(std::ranges::count_if(all<T::JEquipNodeMap>("NodeType", nodeType), [&](const auto& node) {
        // Lower rarities count in full, the ring's own rarity only up to its grade. For rarity 3
        // and grade 2, a node of rarity 2 and grade 5 counts, one of rarity 3 and grade 3 does
        // not. Nodes with a rarity below 1 are left out.
        return node->Rarity >= 1 && (node->Rarity < rarity || (node->Rarity == rarity && node->Grade <= grade));
    }));
}

int ZVTableJsonData::GetUnderGroundStadiumData_NextID(int id) { return GetNextUnderGroundStadiumData(id)->Id; }

int ZVTableJsonData::GetMaxUnderGroundStadiumFloor() {
    // Stays 0 when the table is missing or empty.
    int highest = 0;
    for (const auto& floor : GetTableData<T::JUndergroundStadium>()) highest = std::max(highest, floor->FloorNum);
    return highest;
}

}  // namespace zorvane
