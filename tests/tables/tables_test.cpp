/*
 * Feeds small JSON tables to a ZVTableJsonData store and reads them back through typed getters,
 * searches and helper functions. The Tables fixture owns a fresh store for each test, so nothing
 * carries over between its cases; the Characters fixture works on the shared instance, because the
 * helpers it calls take no store as an argument. Rows go in as text through SetTableJsonData or a
 * loader callback, are indexed by the key that the catalogue names, and come out as Row handles.
 * Log catches the messages written on bad input.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "game/net/protocol/enums.h"
#include "game/tables/character_records.h"
#include "game/tables/item_records.h"
#include "game/tables/mission_records.h"
#include "game/tables/numbered_fields.h"
#include "game/tables/settings_records.h"
#include "game/tables/shop_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/table.h"
#include "game/tables/ui_text.h"
#include "game/tables/zv_character_data_util.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

using T = TABLEDATA;

// Wraps comma-separated JSON objects in the outer object that the store parses. An empty list
// gives a well-formed table without rows, which differs from a table that was never loaded.
std::string rows(const std::string& list) { return R"({"array":[)" + list + "]}"; }

// Collects what is logged while it lives.
struct Log {
    // Declared before former, so the string already exists when the initialiser below installs a
    // sink that appends to it.
    std::string lines;
    // setLogSink hands back the sink it replaces; the destructor puts that one back, since the new
    // sink captures this and must not outlive the object.
    engine::LogSink former =
        engine::setLogSink([this](engine::LogLevel, std::string_view line) { lines += std::string(line) + "\n"; });
    ~Log() { engine::setLogSink(former); }
};

// GoogleTest builds a new fixture for each test, so a table that a test does not set is unloaded
// there.
struct Tables : testing::Test {
    ZVTableJsonData tables;

    void set(T table, const std::string& list) { tables.SetTableJsonData(table, rows(list)); }
};

// Numbers are used as indices into the catalogue, so an entry added or removed in the middle
// shifts the names checked here. The loop then demands that a table's key is a real field of its
// record, with "ByPosition" as the one key that must not be a field.
TEST_F(Tables, CatalogueNamesEveryTableByItsNumber) {
    EXPECT_EQ(static_cast<int>(T::MAX), 178);
    EXPECT_EQ(tableInfo(static_cast<T>(25)).name, "JCharacter");
    EXPECT_EQ(tableInfo(static_cast<T>(151)).name, "JSKill_Team");
    EXPECT_EQ(tableInfo(static_cast<T>(177)).name, "JWeeklyMission");
    for (int i = 0; i < 178; ++i) {
        const TableInfo& table = tableInfo(static_cast<T>(i));
        EXPECT_EQ(table.record().field(table.key) == nullptr, table.key == "ByPosition") << table.name;
    }
}

TEST_F(Tables, AMissingOrMalformedTableAnswersWithNothing) {
    Log log;
    // The text breaks off after a complete first row, yet row 1 must not be kept: a table that
    // fails to parse counts as empty, and the log names it.
    tables.SetTableJsonData(T::JPackage, R"({"array":[{"Id":1},)");
    EXPECT_FALSE(tables.GetPackageData(1));
    // Reading through a missing row is allowed and yields a default record, so callers can take a
    // field without testing the row first.
    EXPECT_EQ(tables.GetPackageData(1)->PackageName, "");
    EXPECT_TRUE(tables.GetTableData<T::JPackage>().empty());
    EXPECT_NE(log.lines.find("JPackage"), std::string::npos);
    EXPECT_FALSE(tables.GetGlobalData());
    // A list search gives an empty list both before the table is loaded and after it is loaded
    // without rows.
    EXPECT_TRUE(tables.GetAiDataList(1).empty());
    set(T::JAi, "");
    EXPECT_TRUE(tables.GetAiDataList(1).empty());
}

TEST_F(Tables, RowsAreKeyedByNumberTextOrPosition) {
    set(T::JBillingKey, R"({"Id":"7","PlatformAOS":"seven"},{"Id":"A7","PlatformAOS":"text"},{"Id":""})");
    // An Id written as the text "7" is filed under the number 7, so the text lookup on the next
    // line misses it; "A7" is no number and stays a text key.
    EXPECT_EQ(tables.GetBillingKeyData(7)->PlatformAOS, "seven");
    EXPECT_FALSE(tables.GetBillingKeyData("7"));
    EXPECT_EQ(tables.GetBillingKeyData("A7")->PlatformAOS, "text");
    // One of the three rows counts here, although A7 is reachable by text. GetTableData therefore
    // does not count everything that a getter can find.
    EXPECT_EQ(tables.GetTableData<T::JBillingKey>().size(), 1u);

    set(T::JGlobalData, R"({"MinDamage":5},{"MinDamage":6})");
    // These rows have no Id and are told apart by position, so the first one, with 5, is the
    // answer.
    EXPECT_EQ(tables.GetGlobalData()->MinDamage, 5);
    set(T::JArbeitSetting, R"({"Id":2,"NeedResetBlueGem":2},{"Id":1,"NeedResetBlueGem":1})");
    // Here the row with Id 1 wins although it comes second in the text: the getter goes by Id and
    // not by position.
    EXPECT_EQ(tables.GetArbeitSettingData()->NeedResetBlueGem, 1);
    set(T::JStarclearCondition, R"({"Id":9,"ClearConditionType":3})");
    // The key is ClearConditionType, so 3 finds the row and its own Id 9 does not.
    EXPECT_EQ(tables.GetStarclearConditionData(3)->Id, 9);
    EXPECT_FALSE(tables.GetStarclearConditionData(9));
}

// The second row with Id 1 is dropped, not merged or put in place of the first, and the log names
// the table.
TEST_F(Tables, ARepeatedKeyKeepsTheFirstRow) {
    Log log;
    set(T::JBgm, R"({"Id":1,"FileName":"a"},{"Id":1,"FileName":"b"})");
    EXPECT_EQ(tables.GetBgmData(1)->FileName, "a");
    EXPECT_EQ(tables.GetTableData<T::JBgm>().size(), 1u);
    EXPECT_NE(log.lines.find("JBgm"), std::string::npos);
}

TEST_F(Tables, AHeldRowOutlivesAReload) {
    set(T::JBgm, R"({"Id":1,"FileName":"old"})");
    // A Row keeps its record alive on its own. After Init has emptied the store and a new text has
    // been loaded, held still reads "old" while a fresh lookup reads "new".
    const Row<JBgmData> held = tables.GetBgmData(1);
    EXPECT_EQ(held, tables.GetBgmData(1));
    tables.Init();
    EXPECT_FALSE(tables.GetBgmData(1));
    set(T::JBgm, R"({"Id":1,"FileName":"new"})");
    EXPECT_EQ(held->FileName, "old");
    EXPECT_EQ(tables.GetBgmData(1)->FileName, "new");
}

TEST_F(Tables, ATableIsAskedForByItsNameInABundleAndByItsPathOutside) {
    std::vector<std::string> asked;
    // The loader is given the path and whether it means a bundle, and returns nothing when it has
    // no text. Here it answers bundle requests alone, so the two loads from outside get nullopt.
    ZVTableJsonData store([&](std::string_view path, bool inBundle) -> TableText {
        asked.emplace_back(path);
        return inBundle ? TableText(rows(R"({"Id":4})")) : std::nullopt;
    });
    store.LoadTable(T::JGoods, true);
    EXPECT_TRUE(store.GetGoodsData(4));
    store.LoadTable(T::JBgm, false);
    store.LoadTable(T::JGoods, false);
    // In a bundle the bare name is asked for. Outside, the folder is spelled in lower case for
    // JBgm and with capitals for JGoods, so the path cannot be built from one common prefix.
    EXPECT_EQ(asked, (std::vector<std::string>{"JGoods", "common/database/JBgm", "Common/Database/JGoods"}));
}

// A row of zeros answers a search for zeros, unless the search names a field that its table lacks.
TEST_F(Tables, EverySearchNamesFieldsOfItsTable) {
    // An empty object gives each table one row in which the fields keep their defaults.
    for (int i = 0; i < 178; ++i) set(static_cast<T>(i), "{}");
    const auto count = [](const auto&... lists) { return (lists.size() + ...); };
    // Fourteen searches with one match apiece make 14; a search that found nothing would lower the
    // sum.
    EXPECT_EQ(count(tables.GetAiDataList(0), tables.GetAdmobRewardDataGroup(0), tables.GetChoiceCharacterData(0),
                    tables.GetChoieItemData(0), tables.GetGatchaItemPreview(0), tables.GetGoldenPassRewardDataList(0),
                    tables.GetGoldenPassMissionDataList(0), tables.GetPresetSlotDataList(0),
                    tables.GetSubStoryStageDataInChapter(0), tables.GetSubStoryShopData(0),
                    tables.GetSKill_CommonGroupData(0), tables.GetSKill_TeamGroupData(0),
                    tables.GetTutorialGroupData(0), tables.GetEquipNodeMapDataList("")),
              14u);
    // GetEquipReinforceData is passed -1 and still has to find a row of zeros, so its last
    // argument is not compared with the field as it stands. The Combine getters are tried with
    // both values of their flag, because the flag selects the field that is searched.
    EXPECT_TRUE(tables.GetChallengeTowerData_PrevId(0) && tables.GetUnderGroundStadiumData_PrevID(0) &&
                tables.GetPresetTabData(0) && tables.GetCombineCharacterData(0) && tables.GetEquipNodeInfoData("") &&
                tables.GetSkill_TranscendGrowInfoData(0, 0) && tables.GetStoryModeDialogGroupData(0) &&
                tables.GetSupporterCheerData(0, 0) && tables.GetSubStoryData(0) && tables.GetRaidStadiumData(0) &&
                tables.GetRaidRankData(0, 0, 0) && tables.GetRelayGameCheerCardDataByGroupID(0) &&
                tables.GetGoldenPassRewardData(0, 0) && tables.GetCharacterExpData(0, 0, 0) &&
                tables.GetCharacterUpGradeData(0, 0, 0) && tables.GetCharacterTranscendUpData(0, 0, 0) &&
                tables.GetCharacterAwakenData(0, 0, 0, 0) && tables.GetCharacterPieceExtractData(0, 0, 0) &&
                tables.GetEquipReinforceData(0, 0, -1) && tables.GetCombineBadgeData(0, true) &&
                tables.GetCombineBadgeData(0, false) && tables.GetCombineItemData(0, true) &&
                tables.GetCombineItemData(0, false));
}

TEST_F(Tables, SearchesGiveTheFirstOrEveryMatchInTheOrderOfTheFile) {
    set(T::JCharacterExp, R"({"Id":1,"Rarity":2,"Grade":1,"CurrentLv":4},{"Id":2,"Rarity":1,"Grade":2,"CurrentLv":4},
                             {"Id":3,"Rarity":1,"Grade":2,"CurrentLv":3},{"Id":4,"Rarity":1,"Grade":2,"CurrentLv":4})");
    // Rows 2 and 4 both have rarity 1, grade 2 and level 4; the earlier one is returned. Level 5
    // matches no row and gives an empty Row, not the nearest level.
    EXPECT_EQ(tables.GetCharacterExpData(1, 2, 4)->Id, 2);
    EXPECT_FALSE(tables.GetCharacterExpData(1, 2, 5));
    std::vector<int> ids;
    // Field names form one comma-separated string, matched in order with the values that follow,
    // so "Rarity,Grade" with 1, 2 leaves out row 1.
    for (const auto& row : tables.all<T::JCharacterExp>("Rarity,Grade", 1, 2)) ids.push_back(row->Id);
    EXPECT_EQ(ids, (std::vector{2, 3, 4}));

    // A misspelt field, or a number of values that differs from the number of names, throws
    // instead of finding nothing, so a wrong search cannot pass for an absent row.
    EXPECT_THROW(tables.first<T::JCharacterExp>("Level", 1), std::invalid_argument);
    EXPECT_THROW(tables.first<T::JCharacterExp>("Rarity,Grade", 1), std::invalid_argument);

    set(T::JCombineBadge, R"({"Id":1,"InputSubItemId":7,"OutputSubItemId":8})");
    // True searches the input side and false the output side: 8 is the output of this row, so the
    // same number fails with true.
    EXPECT_TRUE(tables.GetCombineBadgeData(8, false));
    EXPECT_FALSE(tables.GetCombineBadgeData(8, true));
    set(T::JClubBattleResult, R"({"Id":1,"ClubBattleType":"final"},{"Id":2,"ClubBattleType":" FINAL "})");
    // Spaces around the text are ignored but case is not, so " FINAL " matches the enumerator and
    // "final" does not.
    EXPECT_EQ(tables.GetClubBattleResultData(eGUILD_MATCH_STATUS::FINAL)->Id, 2);
    // Nothing was loaded for this getter in this test, and it still has to return a row.
    EXPECT_TRUE(tables.GetSkill_GrowInfoData(3));
}

TEST_F(Tables, AnAchievementShowsItsNextGradeOrItsLast) {
    set(T::JAchievement,
        R"({"Id":1,"AchievementGroup":5,"AchievementGrade":1},{"Id":2,"AchievementGroup":5,"AchievementGrade":2},
                            {"Id":3,"AchievementGroup":6,"AchievementGrade":1})");
    // The second argument is the grade already reached: 0 leads to grade 1, and 1 to grade 2. With
    // 2 reached there is no grade 3, so the last row of the group stays.
    EXPECT_EQ(tables.GetAchievementData(5, 0)->Id, 1);
    EXPECT_EQ(tables.GetAchievementData(5, 1)->Id, 2);
    EXPECT_EQ(tables.GetAchievementData(5, 2)->Id, 2);
    // An unknown group does not give an empty Row but Id 3, the last row of the table, although
    // that belongs to group 6.
    EXPECT_EQ(tables.GetAchievementData(9, 0)->Id, 3);
    EXPECT_EQ(tables.GetAchievementGroupMaxCount(5), 2);
    set(T::JAchievement, R"({"Id":4,"AchievementGroup":5,"AchievementGrade":1})");
    // Loading the table again must also renew whatever is kept per group, or the old Id 1 would
    // still answer.
    EXPECT_EQ(tables.GetAchievementData(5, 0)->Id, 4);
}

TEST_F(Tables, RingNodesAreSortedAndCountedUpToARarityAndGrade) {
    set(T::JEquipNodeMap,
        R"({"Id":1,"NodeType":"A","Num":3,"Rarity":1,"Grade":2},{"Id":2,"NodeType":"A","Num":1,"Rarity":2,"Grade":1},
        {"Id":3,"NodeType":"A","Num":1,"Rarity":3,"Grade":1},{"Id":4,"NodeType":"B","Num":0,"Rarity":1,"Grade":1})");
    std::vector<int> ids;
    for (const auto& node : tables.GetEquipNodeMapDataList("A")) ids.push_back(node->Id);
    // Sorted by Num, not by place in the file: rows 2 and 3 share Num 1 and come before row 1 with
    // Num 3. Row 4 is of another type and is left out.
    EXPECT_EQ(ids, (std::vector{2, 3, 1}));
    // Rarity is compared first, and grade matters just for nodes of the rarity asked for. Row 1
    // has rarity 1 but grade 2, so (1, 1) counts none. (3, 0) counts rows 1 and 2, whose rarity is
    // lower, whatever their grade; (3, 1) adds row 3.
    EXPECT_EQ(tables.GetEquipNodeMapCount("A", 1, 1), 0);
    EXPECT_EQ(tables.GetEquipNodeMapCount("A", 3, 0), 2);
    EXPECT_EQ(tables.GetEquipNodeMapCount("A", 3, 1), 3);
}

TEST_F(Tables, UndergroundFloorsAreChained) {
    EXPECT_EQ(tables.GetMaxUnderGroundStadiumFloor(), 0);
    set(T::JUndergroundStadium, R"({"Id":11,"FloorNum":1},{"Id":12,"PrevStageId":11,"FloorNum":2})");
    // The next floor is found backwards, as the row whose PrevStageId is the given Id: 12 names
    // 11. No row names 12, so the end of the chain gives 0.
    EXPECT_EQ(tables.GetUnderGroundStadiumData_NextID(11), 12);
    EXPECT_EQ(tables.GetUnderGroundStadiumData_NextID(12), 0);
    EXPECT_EQ(tables.GetMaxUnderGroundStadiumFloor(), 2);
}

TEST_F(Tables, TextsFollowTheDeviceAndTheLastTable) {
    // The language is changed through this object without loading anything again, so GetUIText has
    // to look at it on each call.
    engine::Device phone;
    set(T::JLocalize_UI,
        R"({"Id":"Hello","KOR":"k","ENG":"e","JPN":"j"},{"Id":"Old","KOR":"kept"},{"Id":"1001","KOR":"x"})");
    // Kept as a reference across the next load, which brings another text for the same key; it
    // must go on reading "k".
    const std::string& first = tables.GetUIText("Hello");
    set(T::JLocalize_Tutorial, R"({"Id":"Hello","KOR":"k2","ENG":"e2","JPN":"j2"})");
    // The table loaded last wins, hence the texts ending in 2. English and Other are given the
    // Korean column even though ENG is filled; Japanese gets its own.
    for (const auto& [language, text] : {std::pair(engine::Language::Korean, "k2"),
                                         {engine::Language::English, "k2"},
                                         {engine::Language::Other, "k2"},
                                         {engine::Language::Japanese, "j2"}}) {
        phone.profile.language = language;
        EXPECT_EQ(tables.GetUIText("Hello"), text);
    }
    EXPECT_EQ(first, "k");
    tables.Init();
    phone.profile.language = engine::Language::Korean;
    // Init clears rows but not these texts, so "Old" survives it.
    EXPECT_EQ(tables.GetUIText("Old"), "kept");
    // A key made of digits is not served as a text, although a row with that Id was loaded.
    EXPECT_EQ(tables.GetUIText("1001"), "");
    EXPECT_EQ(tables.GetUIText("Nowhere"), "");
    // Without a text for the number, the answer is a prefix and the number itself, and the flag
    // picks the prefix.
    EXPECT_EQ(GetUITextGame(7318, false), "UIText_7318");
    EXPECT_EQ(GetUITextGame(990007, true), "System_990007");
}

TEST(NumberedFields, ReadAsListsInTheirOrder) {
    using enum ProductType;
    JClubMissionData mission;
    mission.RewardProductType1 = 1;
    mission.RewardItemId1 = 10;
    mission.RewardItemCount1 = 100;
    mission.RewardItemId3 = 30;
    // Gaps keep their place: slot 2 stays as an empty entry, so index and field number go
    // together. Slot 3 has an Id but no type and is passed on as NONE.
    EXPECT_EQ(rewardsOf(mission), (ProductAmounts{{GOODS, 10, 100}, {}, {NONE, 30, 0}}));
    JEquipReinforceData step;
    step.SubItemId2 = 5;
    step.SubItemCount2 = 6;
    // Materials are SUB_ITEM by definition, so even the unfilled first slot carries that type.
    EXPECT_EQ(materialsOf(step), (ProductAmounts{{SUB_ITEM, 0, 0}, {SUB_ITEM, 5, 6}}));
    JEquipProductionData recipe;
    recipe.MaterialSubItemId3 = 7;
    EXPECT_EQ(materialsOf(recipe)[2].id, 7);
    JChallengeTowerData floor;
    floor.SweepRewardId3 = 8;
    EXPECT_EQ(sweepRewardsOf(floor)[2].id, 8);
    JGoldenPassRewardData level;
    level.NormalRewardItemId2 = 1;
    level.HighRewardItemId2 = 2;
    EXPECT_EQ(normalRewardsOf(level)[1].id, 1);
    EXPECT_EQ(highRewardsOf(level)[1].id, 2);
    JRewardData reward;
    reward.SubtemId3 = 1;
    reward.SubCount3Max = 2;
    reward.RewardGroup2 = 3;
    reward.ItemCount2Max = 4;
    // Unlike the lists above, this one drops unfilled slots, so two entries remain. A reward group
    // puts its number in the id and shows no count, which is why the 4 in ItemCount2Max does not
    // appear; a sub-item shows its maximum.
    EXPECT_EQ(shownRewardsOf(reward), (ProductAmounts{{NONE, 3, 0}, {SUB_ITEM, 1, 2}}));
}

struct Characters : testing::Test {
    ZVTableJsonData& tables = ZVTableJsonData::Instance();
    // The instance is shared by the whole process, so it is emptied here to keep rows from
    // reaching the next test.
    ~Characters() { tables.Init(); }
};

TEST_F(Characters, LevelCapsFollowAwakeningThenTranscendence) {
    JCharacterData row;
    // Without a row the cap is 1, so callers need not check for one.
    EXPECT_EQ(GetCharLevelMax({}, 1, 1), 1);
    row.MaxLv = 10;
    row.MaxTranscendGrade = 3;
    row.TranscendMaxLv = {20, 30};
    row.AwakenMaxLv = {40, 50, 60};
    // The arguments after the row are the transcend grade and the awaken grade. MaxAwakenGrade is
    // still 0, so awakening is ignored and grade 0 gives the plain MaxLv.
    EXPECT_EQ(GetCharLevelMax(Row(row), 0, 2), 10);
    EXPECT_EQ(GetCharLevelMax(Row(row), 1, 2), 20);
    // Grade 3 is allowed but the list has two entries, so the last, 30, is used; grade 1 reads the
    // first, 20.
    EXPECT_EQ(GetCharLevelMax(Row(row), 3, 2), 30);
    row.MaxAwakenGrade = 3;
    // Once awakening is possible it takes precedence over transcendence. Grade 5 is held to the
    // maximum of 3, which reads the third entry, 60.
    EXPECT_EQ(GetCharLevelMax(Row(row), 1, 5), 60);
}

TEST_F(Characters, ExperienceGivesTheLevelAndTheProgressWithinIt) {
    using zvCharacterDataUtil::CharExpData;
    tables.SetTableJsonData(T::JCharacter, rows(R"({"Id":5,"Rarity":1,"Grade":2,"MaxLv":3})"));
    // RequireExp is the step from the level before, so the totals are 0, 100 and 300. Row 4 has
    // another grade and must not join the sum.
    tables.SetTableJsonData(T::JCharacterExp, rows(R"({"Id":1,"Rarity":1,"Grade":2,"CurrentLv":1,"RequireExp":0},
        {"Id":2,"Rarity":1,"Grade":2,"CurrentLv":2,"RequireExp":100},{"Id":3,"Rarity":1,"Grade":2,"CurrentLv":3,"RequireExp":200},
        {"Id":4,"Rarity":1,"Grade":3,"CurrentLv":4,"RequireExp":1})"));
    struct Case {
        int64_t exp;
        int level;
        int64_t before, total;
        float percent;
        int64_t shown;
    };
    // With 150 the level is 2, which runs from 100 to 300, so progress is 50 of 200, or 25
    // percent. At the top level both bounds are 300, progress is 0 and surplus experience is cut:
    // 999 is shown as 300.
    for (const Case& c : {Case{0, 1, 0, 100, 0, 0},
                          {150, 2, 100, 300, 25, 150},
                          {101, 2, 100, 300, .5f, 101},
                          {300, 3, 300, 300, 0, 300},
                          {999, 3, 300, 300, 0, 300}}) {
        const CharExpData data(5, c.exp, c.exp, 0, 0);
        EXPECT_EQ(data.level, c.level) << c.exp;
        EXPECT_EQ(data.beforeTotalExp, c.before) << c.exp;
        EXPECT_EQ(data.totalExp, c.total) << c.exp;
        EXPECT_FLOAT_EQ(data.expPercent, c.percent) << c.exp;
        EXPECT_EQ(data.exp, c.shown) << c.exp;
    }
    Log log;
    // Character 6 has no row, so level 1 is given and a message logged.
    EXPECT_EQ(CharExpData(6, 50, 0, 0, 0).level, 1);
    EXPECT_NE(log.lines, "");
}

TEST_F(Characters, FiltersAskForAllAndRemoveAny) {
    using namespace zvCharacterDataUtil;
    Rows<JCharacterData> all;
    for (int id = 1; id <= 4; ++id) {
        JCharacterData character;
        character.Id = id;
        // Integer division gives the grades 0, 1, 1, 2 for the Ids 1 to 4.
        character.Grade = id / 2;
        all.emplace_back(character);
    }
    const auto kept = [&](const std::vector<FilterStruct>& filters) {
        std::vector<int> ids;
        for (const auto& character : GetFilterList(all, filters)) ids.push_back(character->Id);
        return ids;
    };
    using enum eFilterType;
    EXPECT_EQ(kept({}), (std::vector{1, 2, 3, 4}));
    // The flag tells a filter to remove its matches instead of keeping them. Grade 1 keeps 2 and
    // 3, then 3 is removed.
    EXPECT_EQ(kept({{Grade, 1, false}, {CharacterId, 3, true}}), (std::vector{2}));
    EXPECT_EQ(kept({{CharacterId, std::vector{1, 4}, false}}), (std::vector{1, 4}));
    // Removing by an empty list removes nobody, and neither does removing by a property that none
    // of the four has. Asking for that same property, as the next check does, leaves nobody.
    EXPECT_EQ(kept({{Grade, std::vector<int>{}, true}, {UseInGame, 1, true}}), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(kept({{UseInGame, 1, false}}), std::vector<int>{});
    // A comma follows each value, the last one too, and the final bracket holds the remove flag.
    EXPECT_EQ(FilterStruct(Grade, std::vector{3, 4}, false).name(), "[Grade]{3,4,}[False]");
}

}  // namespace
}  // namespace zorvane
