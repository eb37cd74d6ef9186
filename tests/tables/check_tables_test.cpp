#include "game/tables/check_tables.h"

#include <gtest/gtest.h>

#include "game/tables/check_texts.h"
#include "game/tables/table.h"

namespace zorvane {
namespace {

engine::CheckedFile fileOf(const std::string& area, const std::string& name, const std::string& text) {
    return {{.file = name, .area = area, .path = name}, *engine::fromJson<engine::JsonValue>(text)};
}

std::string told(const engine::ContentFaults& faults) {
    std::string lines;
    for (const auto& [file, place, reason] : faults) lines += file + ", " + place + ": " + reason + "\n";
    return lines;
}

// What is wrong when the content holds these rows and otherwise empty tables.
std::string faultsOf(const std::map<std::string_view, std::string>& tables) {
    std::vector<engine::CheckedFile> files;
    for (int i = 0; i < static_cast<int>(TABLEDATA::MAX); ++i) {
        const std::string_view name = tableInfo(static_cast<TABLEDATA>(i)).name;
        const auto rows = tables.find(name);
        if (rows != tables.end() && rows->second == "missing") continue;
        const std::string text = "{\"array\": [\n" + (rows == tables.end() ? "" : rows->second) + "]}";
        files.push_back(fileOf("tables", std::string(name), text));
    }
    engine::ContentFaults faults;
    checkTables(files, faults);
    return told(faults);
}

TEST(CheckTables, RowsThatAgreeAreFine) {
    EXPECT_EQ(faultsOf({{"JGoods", R"({"Id": 1, "NameId": "Gold"})"},
                        {"JLocalize_Goods", R"({"Id": "Gold", "KOR": "Gold"})"},
                        {"JStoryStage", R"({"Id": 5, "StarclearGoodsId": [1, 0], "StoryPrologue": 0, "Bgm": 0})"},
                        {"JAi", R"({"Id": 1, "SkillGroupId": [12], "FirstTargetId": 0})"},
                        {"JSkill_Common", R"({"Id": 121, "SkillGroupId": 12, "StatTextId": "NONE"})"},
                        {"JGlobalData", R"({"MinDamage": 1}, {"MinDamage": 1})"}}),
              "");
}

TEST(CheckTables, EachFaultIsToldWithItsFileAndRow) {
    const struct {
        std::map<std::string_view, std::string> tables;
        std::string fault;
    } cases[] = {
        {{{"JBgm", "missing"}}, "JAccountInfo, : there is no table JBgm beside this one\n"},
        {{{"JBgm", "{\"Id\": 3},\n{\"Id\": 3}"}}, "JBgm, line 3, 3: the key is there twice\n"},
        {{{"JSkill_Common", "{\"Id\": 7}"}, {"JSkill_Power", "{\"Id\": 7}"}},
         "JSkill_Power, line 2, 7: the key is there twice\n"},
        {{{"JBgm", R"({"Id": 3, "Filename": "a"})"}}, "JBgm, line 2, 3: there is no field Filename\n"},
        {{{"JBgm", R"({"Id": 3, "FileName": 4})"}}, "JBgm, line 2, 3: FileName has a value of the wrong type\n"},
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
    for (const auto& [tables, fault] : cases) EXPECT_EQ(faultsOf(tables), fault);
}

TEST(CheckTables, OnlyATableThatNothingReadsMayBeEmpty) {
    engine::ContentFaults faults;
    checkTablesHaveRows({fileOf("tables", "JBgm", R"({"array": []})"), fileOf("tables", "JAi", R"({"array": [{}]})"),
                         fileOf("tables", "JRelayGameChapter", R"({"array": []})")},
                        faults);
    EXPECT_EQ(told(faults), "JBgm, : the game reads this table, and it has no rows\n");
}

TEST(CheckTexts, ALanguageAPlaceholderOrAKeyThatIsMissingIsTold) {
    engine::ContentFaults faults;
    checkTexts({fileOf("tables", "JLocalize_UI", R"({"array": [{"Id": "Fine", "KOR": "{0} of {1:N0}", "JPN": "{1}/{0}"},
                    {"Id": "Half", "KOR": "a"}, {"Id": "Odd", "KOR": "{0}", "JPN": "a"}]})"),
                fileOf("tables", "JStoryModeDialog", R"({"array": [{"EventType": "CharOn1", "Value2": "Line"},
                    {"EventType": "CharOn2", "Value2": "None"}]})"),
                fileOf("layouts", "Popup", R"({"UIText": {"key": "Fine"}, "children": [{"UIText": {"key": "Gone"}},
                    {"TabBar": {"keys": ["Fine", "Tab"]}}]})")},
               faults);
    EXPECT_EQ(told(faults),
              "JLocalize_UI, line 2: Half lacks a language\n"
              "JLocalize_UI, line 2: the languages of Odd differ in their placeholders\n"
              "JStoryModeDialog, line 1: there is no text Line\n"
              "Popup, line 1: there is no text Gone\n"
              "Popup, line 2: there is no text Tab\n");
}

}  // namespace
}  // namespace zorvane
