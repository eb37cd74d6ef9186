/*
 * Checks the game manager, the lookups in the tables and the loading of tables against short rows
 * written in the tests themselves. Most tests run on a bare device and world and read from the
 * captured log what the manager tried to open. The last one runs the whole game and swaps the
 * source that the tables are read from. The log sink and the tables live outside the fixtures, so
 * the destructors put them back for the next test.
 */
#include <gmock/gmock.h>

#include "engine/device/device.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_data_storage.h"
#include "game/match/skills/zv_skill_table_data.h"
#include "game/tables/character_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/app/game_fixture.h"

namespace zorvane {
namespace {

using testing::HasSubstr;

// The rows are JSON objects separated by commas; the brackets around them are added here.
void setTable(TABLEDATA table, const std::string& rows) {
    tables().SetTableJsonData(table, R"({"array":[)" + rows + "]}");
}

// Collects what the windows are asked for.
class GameManagerTest : public testing::Test {
protected:
    GameManagerTest() {
        former =
            engine::setLogSink([this](engine::LogLevel, std::string_view line) { asked.append(line).append("\n"); });
        // Type 1 compares Value with the team's level, type 2 takes it as the Id of a story stage.
        // Stage 5 is given below and stage 6 is left out on purpose.
        setTable(TABLEDATA::JOpenContents, R"({"Id":1,"ContentsType":"AwayGame","OpenContentsType":1,"Value":10},
                                              {"Id":2,"ContentsType":"SubStory","OpenContentsType":2,"Value":5},
                                              {"Id":3,"ContentsType":"Arbeit","OpenContentsType":2,"Value":6})");
        setTable(TABLEDATA::JStoryStage, R"({"Id":5,"WorldId":1,"StageNum":3})");
        setTable(TABLEDATA::JStoryWorld, R"({"Id":1})");
        // One short of the level 10 that AwayGame asks for, so the tests start with it closed.
        account().userData.teamInfoData.Level = 9;
    }
    ~GameManagerTest() override {
        // The sink holds this fixture's address, so it must go before the members do; a line
        // logged while they are destroyed would otherwise be appended to a dead string.
        engine::setLogSink(former);
        tables().Init();
    }
    std::string shortCut(int content, const std::string& target) {
        // Emptied first, so that the result holds the lines of this one call.
        asked.clear();
        game->ShortCut(content, target, "a", "b");
        return asked;
    }

    // Members are made in this order and destroyed in reverse: device and world stand before the
    // manager is asked for, and outlast the reference to it.
    engine::Device device;
    engine::World world;
    engine::Ref<GameManager> game = GameManager::ins();
    engine::LogSink former;
    std::string asked;
};

TEST_F(GameManagerTest, ContentsOpenByLevelOrStage) {
    EXPECT_TRUE(game->CheckContentsOpen("Unlisted"));
    EXPECT_FALSE(game->CheckContentsOpen("AwayGame"));
    // The bound is inclusive: 9 is too low and exactly 10 opens.
    account().userData.teamInfoData.Level = 10;
    EXPECT_TRUE(game->CheckContentsOpen("AwayGame"));
    EXPECT_FALSE(game->CheckContentsOpen("Arbeit"));  // its stage does not exist
    EXPECT_FALSE(game->CheckContentsOpen("SubStory"));
}

TEST_F(GameManagerTest, AShortCutIsFollowedUnlessItsOwnContentIsClosed) {
    // Nothing can open here, which the windows tell.
    const std::string closed = "SERVER_ERROR_0417", tower = "Failed : TowerWindow", draws = "Failed : GachaWindow";
    EXPECT_THAT(shortCut(1, "AwayWindow"), HasSubstr(closed));
    EXPECT_THAT(shortCut(1, "TowerWindow"), HasSubstr(tower));
    EXPECT_THAT(shortCut(1, "PopupBag"), HasSubstr("PopupBag"));
    EXPECT_THAT(shortCut(1, "Nothing"), HasSubstr(closed));
    EXPECT_THAT(shortCut(2, "GachaWindow"), HasSubstr(closed));
    // Unlike contents 1 and 2, this one leaves no line at all, neither the closed message nor a
    // failed window.
    EXPECT_EQ(shortCut(3, "GachaWindow"), "");
    EXPECT_THAT(shortCut(0, "GachaWindow"), HasSubstr(draws));
    EXPECT_EQ(shortCut(0, "Nothing"), "");
}

TEST_F(GameManagerTest, PreferencesLiveOnTheDevice) {
    EXPECT_FALSE(device.settings.has("repeatBattleSpeed"));
    // The first read also stores the default, which the check below sees. CheckNotShowNotice, read
    // further down, leaves no such trace.
    EXPECT_EQ(game->repeatBattleSpeed(), eRepeatBattleSpeed::X2);
    EXPECT_TRUE(device.settings.has("repeatBattleSpeed"));
    EXPECT_TRUE(game->bPowerSaveMode());
    EXPECT_FALSE(game->CheckNotShowNotice());
    EXPECT_FALSE(device.settings.has("CheckNotShowNotice"));
    // Written past the manager, to show that the getter reads the device again and keeps no copy
    // of the true it gave before.
    device.settings.setInt("bPowerSaveMode", 2);
    EXPECT_FALSE(game->bPowerSaveMode());
    game->SetRepeatBattleSpeed(eRepeatBattleSpeed::X4);
    // Initialize puts the defaults back over stored choices: power saving is on again and the
    // speed falls from X4 to X2.
    game->Initialize();
    EXPECT_TRUE(game->bPowerSaveMode());
    EXPECT_EQ(game->repeatBattleSpeed(), eRepeatBattleSpeed::X2);
}

TEST_F(GameManagerTest, AReplacedListIsEmptiedButNotItself) {
    const auto first = std::make_shared<std::vector<int>>(std::vector{1, 2});
    game->SetDailyBattleClearList(first);
    // Replacing a list empties the former one, so handing in the same list again must be told
    // apart, or 1 and 2 would be lost.
    game->SetDailyBattleClearList(first);
    // 2 is in the list already and is not added twice; 3 is new and goes to the end.
    game->SetDailyBattleStageClearId(2);
    game->SetDailyBattleStageClearId(3);
    EXPECT_EQ(*first, (std::vector{1, 2, 3}));
    // Null still empties the former list, and the getter then gives an empty list, not a null
    // pointer.
    game->SetDailyBattleClearList(nullptr);
    EXPECT_TRUE(first->empty());
    EXPECT_TRUE(game->DailyBattleClearList()->empty());
}

TEST_F(GameManagerTest, ARefreshInThePastComesInASecond) {
    // The clock stands still, so the time read in the setter and the one read in the comparison
    // are the same.
    device.clock.hold(engine::moment(2024, 1, 1));
    game->SetUnderGroundRefreshTime(engine::moment(2020, 1, 1));
    EXPECT_EQ(game->UnderGroundRefreshTime(), serverNow() + engine::oneSecond);
    game->SetUnderGroundRefreshTime(engine::moment(2030, 1, 1));
    EXPECT_EQ(game->UnderGroundRefreshTime(), engine::moment(2030, 1, 1));
}

TEST_F(GameManagerTest, LevelsComeFromTheTables) {
    JCharacterData character;
    character.MaxLv = 30;
    character.MaxTranscendGrade = 3;
    character.TranscendMaxLv = {40, 50, 60};
    const auto most = [&](int transcend, int awaken) {
        return ZorvaneDataStorage::GetCharLevelMax(Row(character), transcend, awaken);
    };
    EXPECT_EQ(most(0, 2), 30);
    // Grade 1 takes the first entry of TranscendMaxLv, 40. Awaken grade 2 changes nothing while
    // MaxAwakenGrade is unset.
    EXPECT_EQ(most(1, 2), 40);
    character.MaxAwakenGrade = 3;
    character.AwakenMaxLv = {70, 80, 90};
    // Awaken grade 5 is cut to the maximum of 3, whose entry is 90, and goes before the transcend
    // grade. An empty row gives level 1.
    EXPECT_EQ(most(1, 5), 90);
    EXPECT_EQ(ZorvaneDataStorage::GetCharLevelMax({}, 1, 1), 1);

    setTable(TABLEDATA::JAccountInfo, R"({"Id":1,"RequireExp":100},{"Id":2,"RequireExp":100})");
    // Each level takes 100, so a total of 150 leaves 50 of the second 100, a share of 0.5. From
    // 200 on no further level is listed and the share stays 0.
    const std::pair<int, float> cases[] = {{0, 0.f}, {150, 0.5f}, {200, 0.f}, {201, 0.f}};
    for (const auto& [total, share] : cases) EXPECT_EQ(ZorvaneDataStorage::GetUserExpPercent(total), share) << total;
}

class TableLoadTest : public GameTest {
protected:
    // The test's source refers to its local variables, so the file reader is back before the base
    // class takes the game down.
    ~TableLoadTest() override { tables().SetSource(readTableFile); }
};

TEST_F(TableLoadTest, TablesComeOneByOneAndThenTheSkills) {
    player.frames(2);
    const auto storage = ZorvaneDataStorage::Instance();
    std::vector<std::string> asked;
    tables().SetSource([&](std::string_view path, bool) -> TableText {
        asked.emplace_back(path);
        // The comparison minds case, so the capital K in JSKill_Team has to stay.
        const bool skills = path.ends_with("JSkill_Common") || path.ends_with("JSKill_Team");
        if (!skills) return {};
        // Id 1 stands in both tables. The common one wins, as its type NONE shows below, so two
        // skills remain out of three rows.
        return path.ends_with("Team") ? R"({"array":[{"Id":1},{"Id":3}]})" : R"({"array":[{"Id":1}]})";
    });
    std::vector<int> progress;
    int finished = 0;
    storage->TableLoadChangeValueListener = [&](int total, int done) {
        EXPECT_EQ(total, 178);
        progress.push_back(done);
    };
    storage->run(storage->LoadLocalDatabase_New([&] { ++finished; }));
    ASSERT_TRUE(player.waitFor([&] { return storage->isDataLoadComplate; }));
    // Four reads come on top of the 178 that are reported as progress. Tables with empty text
    // count as done too.
    EXPECT_EQ(asked.size(), 4u + 178u);
    ASSERT_EQ(progress.size(), 178u);
    EXPECT_EQ(progress.front(), 1);
    EXPECT_EQ(progress.back(), 178);
    EXPECT_EQ(finished, 1);
    ASSERT_EQ(storage->ListSkillTableData.size(), 2u);
    EXPECT_EQ(storage->GetSkillData(1)->SkillTypeId, eSkillType::NONE);
    EXPECT_EQ(storage->GetSkillData(3)->SkillTypeId, eSkillType::TeamSkill);
    EXPECT_FALSE(storage->GetSkillData(2));
}

}  // namespace
}  // namespace zorvane
