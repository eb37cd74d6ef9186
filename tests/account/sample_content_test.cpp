/*
 * Checks the balance of the loaded game tables, not of rows made up for a test. The fixture loads
 * each table, and two helpers turn a character or an enemy into one battle power, so that both
 * sides can be compared.
 */
#include <gtest/gtest.h>

#include <climits>

#include "game/account/models/user_character_info.h"
#include "game/match/combat/character_stat_object.h"
#include "game/tables/settings_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

// The numbers that the game comes with.
struct SampleContent : testing::Test {
    SampleContent() {
        for (int table = 0; table < static_cast<int>(TABLEDATA::MAX); ++table)
            tables().LoadTable(static_cast<TABLEDATA>(table), false);
    }
    // Empties the shared tables again, so that later tests start without this content.
    ~SampleContent() override { tables().Init(); }

    static int power(int characterId, int level = 1) {
        UserCharacterInfo character(characterId);
        character.Level = level;
        return character.BATTLE_POWER();
    }
    // An enemy's power is read from a stat sheet: the group is filled from its row and added, and
    // the current stats are updated before the power is asked for. The id must have a row, since
    // the result is dereferenced.
    static int enemyPower(int enemyId) {
        const auto group = std::make_shared<ZVInGameCharacterStatGroupSturct>();
        group->SetInfo(*tables().GetEnemyData(enemyId));
        ZVInGameCharacterStatObject sheet;
        sheet.AddStat(group, true);
        sheet.UpdateCurrentStat();
        return sheet.GetBattlePowerValue();
    }
};

TEST_F(SampleContent, GrowingMakesStronger) {
    for (const Row<JCharacterData>& row : tables().GetTableData<TABLEDATA::JCharacter>()) {
        if (row->MaxLv == 1) continue;  // they are there to be fed to others
        EXPECT_GT(power(row->Id), 100) << row->Id;
        EXPECT_GT(power(row->Id, row->MaxLv), power(row->Id)) << row->Id;
        // An UpgradeId of 0 means there is no further form, and INT_MAX then lets the comparison
        // pass.
        const int next = row->UpgradeId ? power(row->UpgradeId) : INT_MAX;
        EXPECT_GT(next, power(row->Id)) << row->Id;
    }
}

TEST_F(SampleContent, TheFirstTeamIsStrongerThanItsFirstOpponents) {
    int own = 0, theirs = 0;
    for (const int id : tables().GetGlobalData()->StartCharacter) own += power(id);
    for (const int id : tables().GetStoryStageData(1011001)->EnemyIdList) theirs += enemyPower(id);
    // Without this, an empty enemy list would make the next check pass for nothing.
    EXPECT_GT(theirs, 0);
    EXPECT_GT(own, theirs);
}

}  // namespace
}  // namespace zorvane
