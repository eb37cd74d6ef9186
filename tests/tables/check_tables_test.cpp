/*
 * Feeds small handwritten tables, layouts and other content to the content checks and compares the
 * full text of the faults with what is expected. Each test builds its files from JSON with fileOf,
 * runs one check, and turns the collected faults into lines with told. Since the whole text is
 * compared, rows that are correct matter as much as faulty ones: a fault too many fails the test
 * as well. Order counts too, and so do line breaks inside the JSON, because faults name the line
 * of their row.
 */
#include "game/tables/check_tables.h"

#include <gtest/gtest.h>

#include "game/content/check_places.h"
#include "game/content/check_words.h"
#include "game/tables/check_groups.h"
#include "game/tables/check_lists.h"
#include "game/tables/check_texts.h"
#include "game/tables/table.h"

namespace zorvane {
namespace {

// The text must be valid JSON, for the result of parsing is dereferenced unchecked. The area tells
// the checks what kind of file it is: "tables", "layouts", "art", or empty for files such as
// figures.
engine::CheckedFile fileOf(const std::string& area, const std::string& name, const std::string& text) {
    return {{.file = name, .area = area, .path = name}, *engine::fromJson<engine::JsonValue>(text)};
}

std::string told(const engine::ContentFaults& faults) {
    std::string lines;
    for (const auto& [file, place, reason] : faults) lines += file + ", " + place + ": " + reason + "\n";
    return lines;
}

// What is wrong when the content holds these rows and otherwise empty tables.
std::string faultsOf(const std::map<std::string_view, std::string>& tables,
                     std::vector<engine::CheckedFile> files = {}) {
    // Goes through the game's own list of tables, so a key in tables that is not in that list is
    // passed over without a word. Files handed in by the caller stand before the generated ones.
    for (int i = 0; i < static_cast<int>(TABLEDATA::MAX); ++i) {
        const std::string_view name = tableInfo(static_cast<TABLEDATA>(i)).name;
        const auto rows = tables.find(name);
        // The word "missing" in place of rows leaves the table out altogether, which differs from
        // an empty table.
        if (rows != tables.end() && rows->second == "missing") continue;
        const std::string text = "{\"array\": [\n" + (rows == tables.end() ? "" : rows->second) + "]}";
        files.push_back(fileOf("tables", std::string(name), text));
    }
    engine::ContentFaults faults;
    checkTables(files, faults);
    return told(faults);
}

TEST(CheckTables, RowsThatAgreeAreFine) {
    // Shows what must pass: references to 0 and "NONE" name nothing and need no row, while goods
    // 1, the text Gold and skill group 12 are all found. In JBgm one of two rows lacks FileName,
    // which is not yet a fault. JGlobalData has two equal rows without an Id, and they do not
    // count as a key used twice.
    EXPECT_EQ(faultsOf({{"JGoods", R"({"Id": 1, "NameId": "Gold"})"},
                        {"JLocalize_Goods", R"({"Id": "Gold", "KOR": "Gold"})"},
                        {"JStoryStage", R"({"Id": 5, "StarclearGoodsId": [1, 0], "StoryPrologue": 0, "Bgm": 0})"},
                        {"JAi", R"({"Id": 1, "SkillGroupId": [12], "FirstTargetId": 0})"},
                        {"JSkill_Common", R"({"Id": 121, "SkillGroupId": 12, "StatTextId": "NONE"})"},
                        {"JBgm", R"({"Id": 1}, {"Id": 2, "FileName": ""})"},
                        {"JGlobalData", R"({"MinDamage": 1}, {"MinDamage": 1})"}}),
              "");
}

TEST(CheckTables, EachFaultIsToldWithItsFileAndRow) {
    std::string nineRows;
    for (char id = '1'; id <= '9'; ++id) nineRows += std::string(R"({"Id": )") + id + R"(, "FileName": ""}, )";
    // Each case holds one mistake and the single line it must cause. Some keys are shared between
    // tables: Id 7 in both JSkill_Common and JSkill_Power is a duplicate, as is one text key in
    // two JLocalize tables. 3000000000 does not fit into 32 signed bits, hence the wrong type. The
    // 0 in EnemyIdList passes while 8 is told, and a reward of product type 4 is looked up in
    // JCharacter.
    const struct {
        std::map<std::string_view, std::string> tables;
        std::string fault;
    } cases[] = {
        {{{"JBgm", "missing"}}, "JAccountInfo, : there is no table JBgm beside this one\n"},
        {{{"JBgm", "{\"Id\": 3},\n{\"Id\": 3}"}}, "JBgm, line 3, 3: the key is there twice\n"},
        {{{"JSkill_Common", "{\"Id\": 7}"}, {"JSkill_Power", "{\"Id\": 7}"}},
         "JSkill_Power, line 2, 7: the key is there twice\n"},
        {{{"JBgm", R"({"Id": 3, "Filename": "a"})"}}, "JBgm, line 2, 3: there is no field Filename\n"},
        {{{"JBgm", nineRows + R"({"Id": 10})"}},
         "JBgm, line 2, 10: FileName is missing, and all other rows have it; nothing is written as 0, \"None\" or "
         "[]\n"},
        {{{"JBgm", R"({"Id": 3, "FileName": 4})"}}, "JBgm, line 2, 3: FileName has a value of the wrong type\n"},
        {{{"JBgm", R"({"Id": 3000000000})"}}, "JBgm, line 2, 3000000000: Id has a value of the wrong type\n"},
        {{{"JLocalize_Mission", R"({"Id": "Same"})"}, {"JLocalize_UI", R"({"Id": "Same"})"}},
         "JLocalize_Mission, line 2, Same: the key is there twice\n"},
        {{{"JShopInfo", R"({"Id": 3, "ShopType": "Norm"})"}},
         "JShopInfo, line 2, 3: ShopType names no member of ShopType: \"Norm\"\n"},
        {{{"JCharacterAwaken", R"({"Id": 3, "StatName": "attack"})"}},
         "JCharacterAwaken, line 2, 3: StatName names no member of eCharacterStat: \"attack\"\n"},
        {{{"JStoryStage", R"({"Id": 3, "EnemyIdList": [0, 8]})"}},
         "JStoryStage, line 2, 3: EnemyIdList names 8, which JEnemy does not have\n"},
        {{{"JDailyMission", R"({"Id": 3, "RewardProductType2": 4, "RewardItemId2": 9})"}},
         "JDailyMission, line 2, 3: RewardItemId2 names 9, which JCharacter does not have\n"},
        {{{"JStoryWorld", R"({"Id": 3, "StarRewardProductType": [0, 99], "StarRewardId": [1, 1]})"}},
         "JStoryWorld, line 2, 3: StarRewardId has the unknown product type 99\n"},
    };
    // A failure prints both texts, and the loop goes on to the remaining cases.
    for (const auto& [tables, fault] : cases) EXPECT_EQ(faultsOf(tables), fault);
}

TEST(CheckTables, WhatAFieldNamesMayHangOnItsTableAndOnItsRow) {
    // The same value can be right in one row and wrong in another. PackageGroupId 5 is found for
    // the MonthPackage in JPackageMonth, but the NormalPackage is looked up in JPackageNormal,
    // which is empty. Only characters with UseGaCha need a CollectionSlot, so 3 is told. Value1 is
    // a character's name for CharOn1, whereas the 0.5 of FadeIn is not looked up.
    const std::map<std::string_view, std::string> tables = {
        {"JPackage", R"({"Id": 1, "PackageType": "MonthPackage", "PackageGroupId": 5},
                        {"Id": 2, "PackageType": "NormalPackage", "PackageGroupId": 5})"},
        {"JPackageMonth", R"({"Id": 9, "PackageGroupId": 5})"},
        {"JCharacter", R"({"Id": 1, "UseGaCha": true}, {"Id": 2, "UseGaCha": false}, {"Id": 3, "UseGaCha": true})"},
        {"JCollectionData", R"({"Id": 1, "CollectionSlot": [1, 2]})"},
        {"JStoryModeDialog", R"({"Id": 1, "EventType": "CharOn1", "Value1": "Nori"},
                                {"Id": 2, "EventType": "FadeIn", "Value1": "0.5"})"}};
    EXPECT_EQ(faultsOf(tables),
              "JCharacter, line 2, 3: Id names 3, which JCollectionData does not have\n"
              "JPackage, line 3, 2: PackageGroupId names 5, which JPackageNormal does not have\n"
              "JStoryModeDialog, line 2, 1: Value1 names Nori, which JStoryModeCharList does not have\n");
}

TEST(CheckTables, FilesAreLookedUpUnderTheNameThatTheGameBuilds) {
    // The tables hold only part of a name; the check has to complete it as the game does.
    // Shop_Fair needs art ending in _On_JP and _Off_JP, StageNum 2 needs a stage_2 in the layout,
    // and hairStyle Lon becomes Figure_Hair_Lon.
    const std::map<std::string_view, std::string> tables = {
        {"JShopInfo", R"({"Id": 3, "ShopIcon": "Shop_Fair"})"},
        {"JTeamChallenge", R"({"Id": 1, "StageNum": 1}, {"Id": 2, "StageNum": 2})"},
        {"JEnemy", R"({"Id": 4, "CharPersonId": 101}, {"Id": 5, "CharPersonId": 102})"}};
    EXPECT_EQ(faultsOf(tables, {fileOf("art", "shop_fair_on_jp", "{}"),
                                fileOf("layouts", "TeamChallengeWindow", R"({"children": [{"name": "stage_1"}]})"),
                                fileOf("", "figures", R"({"persons": [{"person": 101, "hairStyle": "Lon"}]})"),
                                fileOf("tables", "GlobalBuff", R"({"array": [{"Id": 1, "PackageBuffId": 7}]})")}),
              "JEnemy, line 2, 5: CharPersonId names 102, which figures.json does not have\n"
              "JShopInfo, line 2, 3: ShopIcon names Shop_Fair_Off_JP, which art/ does not have\n"
              "JTeamChallenge, line 2, 2: StageNum names stage_2, which layouts/TeamChallengeWindow does not have\n"
              "figures, line 1, 101: hairStyle names Figure_Hair_Lon, which art/ does not have\n"
              "GlobalBuff, line 1, 1: PackageBuffId names 7, which JPackageBuff does not have\n");
}

TEST(CheckTables, DatesCanBeReadAndEndAfterTheyBegin) {
    // "None" is a valid end that sets no limit. The last row passes because a day without a time
    // lies before 10:00 on the same day. The rows have no Id, so the faults name just the line.
    EXPECT_EQ(faultsOf({{"JQuest", R"({"StartTime": "soon", "EndTime": "None"},
                                      {"StartTime": "2026-05-02", "EndTime": "2026-05-01"},
                                      {"StartTime": "2026-05-02", "EndTime": "2026-05-02 10:00"})"}}),
              "JQuest, line 2: StartTime is no date: \"soon\"\n"
              "JQuest, line 3: StartTime lies behind the end\n");
}

// Unlike faultsOf, this hands over exactly the given files, and tables that are absent cause no
// fault.
std::string groupFaults(const std::vector<engine::CheckedFile>& files) {
    engine::ContentFaults faults;
    checkGroups(files, faults);
    return told(faults);
}

TEST(CheckGroups, RatesAddUpAndStepsCountOn) {
    // Groups are gathered by key, not by neighbourhood: 400 and 600 of group 1 make 1000 although
    // group 2 stands between them, and the steps 2, 1 of quest 1 are fine in either order. Quest 2
    // jumps from 1 to 3. OpenNum 2 exists under Health but not under Attack, and its 0 opens
    // nothing.
    EXPECT_EQ(groupFaults({fileOf("tables", "JGacha_Prob", R"({"array": [{"GachaGroupId": 1, "Prob": 400},
                               {"GachaGroupId": 2, "Prob": 990}, {"GachaGroupId": 1, "Prob": 600}]})"),
                           fileOf("tables", "JQuestMission", R"({"array": [{"QuestId": 1, "Step": 2},
                               {"QuestId": 1, "Step": 1}, {"QuestId": 2, "Step": 1},
                               {"QuestId": 2, "Step": 3}]})"),
                           fileOf("tables", "JEquipNodeMap", R"({"array": [
                               {"NodeType": "Attack", "Num": 1, "OpenNum": [2, 0]},
                               {"NodeType": "Health", "Num": 1}, {"NodeType": "Health", "Num": 2}]})")}),
              "JGacha_Prob, line 2: the Prob of GachaGroupId 2 adds up to 990, not to 1000\n"
              "JQuestMission, line 3: Step is 3 where 2 should follow, in QuestId 2\n"
              "JEquipNodeMap, line 2: OpenNum names 2, which no Num is in NodeType Attack\n");
}

TEST(CheckGroups, AStepNamesItsNeighbour) {
    EXPECT_EQ(groupFaults({fileOf("tables", "JCharacter", R"({"array": [
                               {"Id": 12, "CharPersonId": 1, "Grade": 2, "UpgradeId": 13},
                               {"Id": 13, "CharPersonId": 1, "Grade": 3, "UpgradeId": 24},
                               {"Id": 14, "CharPersonId": 1, "Grade": 4, "UpgradeId": 25},
                               {"Id": 24, "CharPersonId": 2, "Grade": 4, "UpgradeId": 25},
                               {"Id": 25, "CharPersonId": 2, "Grade": 5},
                               {"Id": 31, "CharPersonId": 3, "Grade": 1, "UpgradeId": 33},
                               {"Id": 33, "CharPersonId": 3, "Grade": 3}]})"),
                           fileOf("tables", "JChallengeTower", R"({"array": [{"Id": 7, "FloorNum": 1},
                               {"Id": 8, "FloorNum": 2, "PrevStageId": 7},
                               {"Id": 9, "FloorNum": 3, "PrevStageId": 7}]})")}),
              "JCharacter, line 3: UpgradeId is 24, not 14\n"
              "JCharacter, line 4: UpgradeId is 25, not 0\n"
              "JCharacter, line 8: Grade is 3 where 2 should follow, in CharPersonId 3 Rarity 0 SkillGroupId 0\n"
              "JChallengeTower, line 3: PrevStageId is 7, not 8\n");
}

TEST(CheckGroups, ACopyHasNothingOfItsModels) {
    // Each table mixes a forgotten change with a repetition that is allowed. The third Box starts
    // after the first has ended, and a BillingKey of "None" is no shared key. The trainer may use
    // the same Card picture as character 11, but the name Tess belongs to two persons. An icon
    // position may return in another world, not in the same one, and two stages may not follow the
    // same PrevStoryId.
    EXPECT_EQ(groupFaults({fileOf("tables", "JPackage", R"({"array": [
                               {"Id": 1, "PackageName": "Box", "BillingKey": "None", "EndTime": "2026-01-01 00:00:00"},
                               {"Id": 2, "PackageName": "Box", "BillingKey": "None"},
                               {"Id": 3, "PackageName": "Box", "StartTime": "2026-12-01 00:00:00"}]})"),
                           fileOf("tables", "JCharacter", R"({"array": [
                               {"Id": 11, "CharPersonId": 1, "NameId": "Tess", "CharCardThumbResource": "Card"},
                               {"Id": 12, "CharPersonId": 1, "SkillGroupId": 2, "ElementalType": 2},
                               {"Id": 21, "CharPersonId": 2, "NameId": "Tess"},
                               {"Id": 31, "CharPersonId": 3, "CharCardThumbResource": "Card", "IsTrainer": true}]})"),
                           fileOf("tables", "JStoryStage", R"({"array": [
                               {"Id": 1, "WorldId": 1, "StageNum": 1, "IconPosX": 8},
                               {"Id": 2, "WorldId": 1, "StageNum": 2, "IconPosX": 8, "PrevStoryId": 1},
                               {"Id": 3, "WorldId": 2, "StageNum": 1, "IconPosX": 8, "PrevStoryId": 1}]})")}),
              "JPackage, line 3: the PackageName Box goes with the Id 1 and with 2\n"
              "JCharacter, line 4: the NameId Tess goes with the CharPersonId 1 and with 2\n"
              "JStoryStage, line 4: the PrevStoryId 1 goes with the Id 2 and with 3\n"
              "JStoryStage, line 3: the WorldId 1 IconPosX 8 IconPosY 0 goes with the Id 1 and with 2\n");
}

TEST(CheckGroups, RowsAreThereForWhatIsLookedUp) {
    // The lookup uses Rarity and Grade together: the pair 1 and 2 has its row in JEquipExp, while
    // 1 and 3 has none, although Rarity 1 alone would match.
    EXPECT_EQ(groupFaults({fileOf("tables", "JItem_Equip", R"({"array": [{"Rarity": 1, "Grade": 2},
                               {"Rarity": 1, "Grade": 3}]})"),
                           fileOf("tables", "JEquipExp", R"({"array": [{"Rarity": 1, "Grade": 2, "CurrentLv": 1}]})")}),
              "JItem_Equip, line 2: JEquipExp has no row with the Rarity 1 Grade 3\n");
}

TEST(CheckGroups, WhatPlayersMustReachIsGiven) {
    // The highest StarCount is compared with the conditions that are not 0. World 1 gives 3 + 2 =
    // 5 and wants 5; world 2 gives 2 and wants 3. IconPosX 1 merely keeps stage 2 from sharing its
    // place with stage 1, which would be another fault. The mission wants 2 entries of group 7,
    // and one row has it.
    EXPECT_EQ(groupFaults({fileOf("tables", "JStoryWorld", R"({"array": [
                               {"Id": 1, "Difficulty": 1, "WorldNum": 1, "StarCount": [2, 5]},
                               {"Id": 2, "Difficulty": 1, "WorldNum": 2, "StarCount": [1, 3]}]})"),
                           fileOf("tables", "JStoryStage", R"({"array": [
                               {"Id": 1, "WorldId": 1, "StageNum": 1, "StarclearConditionId": [101, 201, 301]},
                               {"Id": 2, "WorldId": 1, "StageNum": 2, "StarclearConditionId": [101, 0, 301], "IconPosX": 1,
                                "PrevStoryId": 1},
                               {"Id": 3, "WorldId": 2, "StageNum": 1, "StarclearConditionId": [101, 201]}]})"),
                           fileOf("tables", "JGuideMission", R"({"array": [{"Id": 7, "CompleteRewardNeedCount": 2}]})"),
                           fileOf("tables", "JGuideMissionList", R"({"array": [
                               {"GroupId": 7, "Day": 1, "Order": 1}]})")}),
              "JStoryWorld, line 3: StarCount wants 3, and JStoryStage gives 2\n"
              "JGuideMission, line 1: CompleteRewardNeedCount wants 2, and JGuideMissionList gives 1\n");
}

TEST(CheckWords, TheyStandInTheGamesOwnLists) {
    engine::ContentFaults faults;
    // The list depends on the table as well as the field: "Turn" is a good ConditionType in JAi,
    // while JDailyMission knows Story_Clear but not Story. Both kinds of ShortCutId, a popup and a
    // window, are accepted. An effect without a form is fine, but its name must be unique.
    checkWords({fileOf("tables", "JDailyMission", R"({"array": [{"Id": 1, "ConditionType": "Story_Clear",
                    "ShortCutId": "PopupBag"}, {"Id": 2, "ConditionType": "Story", "ShortCutId": "StoryWindow"}]})"),
                fileOf("tables", "JAi", R"({"array": [{"Id": 1, "ConditionType": "Turn"}]})"),
                fileOf("tables", "JEnemy", R"({"array": [{"Id": 4, "BodyType": 9, "Gender": 1}]})"),
                fileOf("", "effects", R"([{"name": "Glow", "form": "Blob"}, {"name": "Ray"}, {"name": "Ray"}])")},
               faults);
    EXPECT_EQ(told(faults),
              "JDailyMission, line 2, 2: ConditionType has the unknown word \"Story\"\n"
              "JEnemy, line 1, 4: BodyType has the unknown number 9\n"
              "effects, line 1, Glow: \"Blob\" is no EffectForm\n"
              "effects, line 1, Ray: it is there twice\n");
}

TEST(CheckPlaces, WorldsStagesAndRewardsHaveTheirsInALayout) {
    engine::ContentFaults faults;
    // Difficulty 1 with WorldNum 1 goes with Id 1011, so Difficulty 2 with the same WorldNum needs
    // 1021. The layout lists map 1 for EASY only, which leaves that second world without a place
    // as well.
    checkPlaces({fileOf("tables", "JStoryWorld", R"({"array": [{"Id": 1011, "Difficulty": 1, "WorldNum": 1},
                     {"Id": 1012, "Difficulty": 2, "WorldNum": 1}]})"),
                 fileOf("layouts", "StoryWindow", R"({"children": [{"zvMapInfo": {"m_ChapterPosDataList":
                     [{"m_MapType": "EASY", "m_PosDataList": [{"m_MapNumber": 1}]}]}}]})"),
                 fileOf("tables", "JRelayGameStage", R"({"array": [{"Id": 101, "WorldId": 1, "GroundId": 1},
                     {"Id": 102, "WorldId": 1, "GroundId": 2}, {"Id": 201, "WorldId": 2, "GroundId": 1}]})"),
                 fileOf("layouts", "RelayGameMapPreset_01", R"({"children": [{"Point": {"GROUND_ID": 1}}]})"),
                 fileOf("layouts", "RelayGameMapPreset_02", R"({"children": [{"Point": {"GROUND_ID": 1}}]})"),
                 fileOf("tables", "JAttendanceInfo",
                        R"({"array": [{"Id": 3, "GroupId": 5, "PrefabName": "Week", "Name": "Fair"}]})"),
                 fileOf("tables", "JAttendanceReward", R"({"array": [{"GroupId": 5}, {"GroupId": 5}]})"),
                 fileOf("layouts", "Week", R"({"children": [{"name": "m_RewardList", "children": [{"name": "1"}]}]})")},
                faults);
    // The number of a relay layout comes from the WorldId, 1 giving RelayGameMapPreset_01, where
    // only ground 1 has a place. The second layout has the right ground but no m_Worldid, and is
    // therefore taken for world 1. Both rewards of group 5 need a child of m_RewardList, and Week
    // has one.
    EXPECT_EQ(told(faults),
              "JStoryWorld, line 2, 1012: its Id should be 1021\n"
              "JStoryWorld, line 2, 1012: StoryWindow lists no map 1 for NORMAL in its m_ChapterPosDataList\n"
              "JRelayGameStage, line 2, 102: RelayGameMapPreset_01 has no place with the GROUND_ID 2\n"
              "JRelayGameStage, line 2, 201: RelayGameMapPreset_02 shows the stages of world 1: its m_Worldid should "
              "be 2\n"
              "JAttendanceInfo, line 1, 3: Week does not show its name Fair\n"
              "JAttendanceInfo, line 1, 3: it has 2 rewards, and Week has 1 places for them in its m_RewardList\n");
}

TEST(CheckLists, ThoseThatGoTogetherAreEquallyLongAndStepsRise) {
    engine::ContentFaults faults;
    // Lists read side by side must match: two product types and two items stand beside a single
    // count. For a character, the highest level sets the length. TranscendMaxLv reaches 3, beyond
    // MaxLv 2, so each value list needs 3 entries and Attack has 2. The repeated 3 is a fault of
    // its own, since every step must raise the level.
    checkLists({fileOf("tables", "JCoupon", R"({"array": [{"Id": 1, "RewardProductType": [1, 1], "RewardItemId": [1, 3],
                    "RewardItemCount": [5]}]})"),
                fileOf("tables", "JCharacter", R"({"array": [{"Id": 7, "MaxLv": 2, "TranscendMaxLv": [3, 3],
                    "Health": [1, 2, 3], "Attack": [1, 2], "Defence": [1, 2, 3], "Accuracy": [1, 2, 3],
                    "Dexterity": [1, 2, 3]}]})")},
               faults);
    EXPECT_EQ(told(faults),
              "JCoupon, line 1, 1: RewardItemCount has 1 values beside 2 of RewardProductType\n"
              "JCharacter, line 1, 7: TranscendMaxLv does not rise\n"
              "JCharacter, line 1, 7: Attack has 2 values for 3 levels\n");
}

TEST(CheckTables, OnlyATableThatNothingReadsMayBeEmpty) {
    engine::ContentFaults faults;
    // This check is separate from checkTables, which is why faultsOf can fill in empty tables
    // without causing faults. A single row without fields is enough for JAi, and JRelayGameChapter
    // may stay empty because the game does not read it.
    checkTablesHaveRows({fileOf("tables", "JBgm", R"({"array": []})"), fileOf("tables", "JAi", R"({"array": [{}]})"),
                         fileOf("tables", "JRelayGameChapter", R"({"array": []})")},
                        faults);
    EXPECT_EQ(told(faults), "JBgm, : the game reads this table, and it has no rows\n");
}

TEST(CheckTexts, ALanguageAPlaceholderOrAKeyThatIsMissingIsTold) {
    engine::ContentFaults faults;
    // Fine shows that order and number format of placeholders may differ between languages. Skill
    // 7 has a StatAddValue in JSkill_Power, and 8 does not exist. Of the texts that are alike in
    // both languages only Copy is told: Lv. {0}, x{0}, the capitals of GAME OVER and the name Play
    // Store must pass.
    checkTexts({fileOf("tables", "JLocalize_UI", R"({"array": [{"Id": "Fine", "KOR": "{0} of {1:N0}", "JPN": "{1}/{0}"},
                    {"Id": "Half", "KOR": "a"}, {"Id": "Odd", "KOR": "{0}", "JPN": "a"},
                    {"Id": "Skill", "KOR": "{StatAddValue_7}", "JPN": "{StatAddValue_8}"},
                    {"Id": "Open", "KOR": "{0 of {1}", "JPN": "{0}/{1}"}, {"Id": "End", "KOR": "a", "JPN": "a}"},
                    {"Id": "Name", "KOR": "Lv. {0}", "JPN": "Lv. {0}"}, {"Id": "Copy", "KOR": "Go on", "JPN": "Go on"},
                    {"Id": "Cry", "KOR": "GAME OVER", "JPN": "GAME OVER"},
                    {"Id": "Store", "KOR": "Play Store", "JPN": "Play Store"},
                    {"Id": "Times", "KOR": "x{0}", "JPN": "x{0}"}]})"),
                fileOf("tables", "JSkill_Power", R"({"array": [{"Id": 7, "StatAddValue": [5]}]})"),
                fileOf("tables", "JStoryModeDialog", R"({"array": [{"EventType": "CharOn1", "Value2": "Line"},
                    {"EventType": "CharOn2", "Value2": "None"}]})"),
                fileOf("layouts", "Popup", R"({"UIText": {"key": "Fine"}, "children": [{"UIText": {"key": "Gone"}},
                    {"TabBar": {"keys": ["Fine", "Tab"]}}]})")},
               faults);
    // A text with a broken brace gets that one fault and no second one about differing
    // placeholders. Keys are collected from dialog rows and, in layouts, from children at any
    // depth shown here, both single keys and lists: Gone is a UIText, Tab an entry of a TabBar.
    // The dialog's "None" stands for no text.
    EXPECT_EQ(told(faults),
              "JLocalize_UI, line 2: Half lacks a language\n"
              "JLocalize_UI, line 2: the languages of Odd differ in their placeholders\n"
              "JLocalize_UI, line 3: Skill names StatAddValue of skill 8, which has none\n"
              "JLocalize_UI, line 4: Open has a brace without its other half\n"
              "JLocalize_UI, line 4: End has a brace without its other half\n"
              "JLocalize_UI, line 5: Copy is the same in both languages\n"
              "JStoryModeDialog, line 1: there is no text Line\n"
              "Popup, line 1: there is no text Gone\n"
              "Popup, line 2: there is no text Tab\n");
}

}  // namespace
}  // namespace zorvane
