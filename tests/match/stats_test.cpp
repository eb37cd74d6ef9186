/*
 * Checks how groups of stats are summed into the current values of a character, how health is
 * limited, and how battle power follows from them. A sheet keeps a list of groups plus updateStat
 * for changes during a match, and curStat is brought up to date by UpdateCurrentStat, which must
 * run after a change and before a read. Battle power also depends on the formula table, which is
 * global: the fixture fills it for each test and empties it afterwards.
 */
#include <gtest/gtest.h>

#include "game/match/combat/character_stat_object.h"
#include "game/tables/character_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

using enum eCharacterStat;
using Group = ZVInGameCharacterStatGroupSturct;
using Sheet = ZVInGameCharacterStatObject;

struct Stats : testing::Test {
    Stats() {
        setFormula(R"("CriProbAcc":100,"CriProbDex":100,"CriDmgAcc":100,"CriDmgDex":100,"CriProbMax":70,)"
                   R"("CriDmgMax":300,"AtkPerAcc":100,"PassPerAcc":100,"AtkPerDex":100,"PassPerDex":100,)"
                   R"("CriProbAccBase":1,"CriDmgAccBase":1,"AtkPerAccBase":0.5,"PassPerAccBase":0.5)");
    }
    ~Stats() override { tables().SetTableJsonData(TABLEDATA::JGameFormula, ""); }
    static void setFormula(const std::string& fields) {
        tables().SetTableJsonData(TABLEDATA::JGameFormula, R"({"array":[{)" + fields + "}]}");
    }
    // The group gets neither a name nor a kind, which the removal test below makes use of.
    static StatGroupPtr group(std::initializer_list<ZVInGameCharacterStatStruct> stats) {
        const auto made = std::make_shared<Group>();
        for (const auto& [stat, value, percent] : stats) made->AddStat(stat, value, percent);
        return made;
    }
};

TEST_F(Stats, EveryStatHasAPlaceOfItsOwn) {
    std::set<int> places;
    for (const engine::EnumMember& member : engine::enumList<eCharacterStat>().members)
        places.insert(statIndex(eCharacterStat(member.value)));
    // Two stats in one place would make the set smaller than kStatCount. Together with the
    // smallest and largest place this shows that the places fill the range from 0 without a gap.
    EXPECT_EQ(places.size(), size_t(kStatCount));
    EXPECT_EQ(*places.begin(), 0);
    EXPECT_EQ(*places.rbegin(), kStatCount - 1);
    // Numbers between or beyond the known stats must give -1, so that they are not taken for an
    // index.
    for (const int none : {-1, 7, 118, 1004, 2011, 100002, INT_MAX}) EXPECT_EQ(statIndex(eCharacterStat(none)), -1);
}

TEST_F(Stats, ValuesAndPercentagesAddSeparately) {
    Sheet sheet;
    sheet.AddStat(group({{Attack, 100, 10}}), false);
    sheet.AddStat(group({{Attack, 50, 10}, {eCharacterStat(17), 5, 0}}), false);
    sheet.UpdateCurrentStat();
    EXPECT_EQ(sheet.curStat->GetStatValue(Attack), 150);
    EXPECT_EQ(sheet.curStat->GetStatValueAddPercent(Attack), 20);
    // Values add up to 150 and percentages to 20, and 150 * 1.2 is 180. Raising each group by its
    // own 10 percent would give only 165.
    EXPECT_EQ(sheet.curStat->GetStatApplyValue(Attack), 180);
    EXPECT_FALSE(sheet.curStat->GetStatData(Defence));
}

TEST_F(Stats, HealthStaysWithinWhatTheInitialGroupsAllow) {
    // The flag true marks an initial group, and those alone set the maximum: the 500 health added
    // with false changes nothing below.
    Sheet sheet;
    const StatGroupPtr character = group({{Health, 1000, 0}, {Shield, 50, 0}});
    sheet.AddStat(character, true);
    sheet.AddStat(group({{Health, 500, 0}}), false);
    const auto healthAfter = [&](float change) {
        sheet.updateStat.AddStat(Health, change, 0);
        sheet.UpdateCurrentStat();
        return sheet.curStat->GetStatApplyValue(Health);
    };
    // The changes pile up in updateStat without a limit; only the applied value is limited. 1000 -
    // 300 is 700, then +200 in all is cut to 1000, then +100 still gives 1000, and -4900 ends at
    // 0.
    EXPECT_EQ(healthAfter(-300), 700);
    EXPECT_EQ(healthAfter(500), 1000);
    EXPECT_EQ(healthAfter(-100), 1000);  // the surplus is lost first
    EXPECT_EQ(healthAfter(-5000), 0);
    sheet.updateStat.AddStat(Shield, 10, 0);
    sheet.UpdateCurrentStat();
    EXPECT_EQ(sheet.curStat->GetStatApplyValue(Shield), 50);

    // Without an initial group the maximum is 0, and so is the health.
    Sheet noMaximum;
    noMaximum.AddStat(group({{Health, 1000, 0}}), false);
    noMaximum.UpdateCurrentStat();
    EXPECT_EQ(noMaximum.curStat->GetStatApplyValue(Health), 0);
}

TEST_F(Stats, GroupsAreTakenAwayOnceOrByNameOrKind) {
    Sheet sheet;
    const StatGroupPtr twice = group({{Attack, 10, 0}});
    const StatGroupPtr named = std::make_shared<Group>("buff", eCharacterStatGroupType::Skill);
    // The list starts with four entries. Removing by pointer takes one of the two equal ones, an
    // empty name takes none, "buff" takes both named ones, and the kind None takes the unnamed
    // group that is left.
    for (const StatGroupPtr& one : {twice, twice, named, named}) sheet.AddStat(one, false);
    sheet.SubStat(twice);
    EXPECT_EQ(sheet.StatList.size(), 3u);
    sheet.SubStat("");
    EXPECT_EQ(sheet.StatList.size(), 3u);
    sheet.SubStat("buff");
    EXPECT_EQ(sheet.StatList.size(), 1u);
    sheet.SubStat(eCharacterStatGroupType::None);
    EXPECT_FALSE(sheet.IsHasStat());
}

TEST_F(Stats, BonusesAgainstPlayersCountOnlyWhenSwitchedOn) {
    Sheet sheet;
    sheet.AddStat(group({{Health, 1000, 0}, {PvpHealth, 100, 0}, {PvpHealthPer, 10, 0}, {PvpMissProb, 5, 0}}), true);
    sheet.UpdateCurrentStat();
    EXPECT_EQ(sheet.curStat->GetStatApplyValue(Health), 1000);
    // The switch alone changes nothing; the values follow with the next update. Then (1000 + 100)
    // * 1.1 gives 1210, and the maximum rises along with the health.
    sheet.isUsePvpStat = true;
    sheet.UpdateCurrentStat();
    EXPECT_FLOAT_EQ(sheet.curStat->GetStatApplyValue(Health), 1210);
    EXPECT_FLOAT_EQ(sheet.curStat->GetStatApplyValue(HealthMax), 1210);
    EXPECT_EQ(sheet.curStat->GetStatApplyValue(MissProb), 5);
}

TEST_F(Stats, BattlePowerToTheDigit) {
    Sheet sheet;
    sheet.AddStat(group({{Attack, 100, 0}, {Defence, 50, 0}, {Health, 1000, 0}}), true);
    sheet.UpdateCurrentStat();
    // Compared exactly, so even a different order of the float operations may show up here.
    EXPECT_EQ(sheet.GetAttackTotalValue(), 104.28571f);
    EXPECT_EQ(sheet.GetDefenceTotalValue(), 10.142858f);
    EXPECT_EQ(sheet.GetDexToTalValue(), 0);
    // 104.28571 + 10.142858 + 0 is about 114.43, of which the whole number is kept.
    EXPECT_EQ(sheet.battlePower, 114);
    sheet.SetCharacterInfo(5, 1, 1, 1, 2);
    EXPECT_EQ(sheet.GetTranscendValue(), 693);
    // The power of the stats alone must stay at 114 after the character's details were set.
    EXPECT_EQ(sheet.statsAlone().GetBattlePowerValue(), 114);
}

TEST_F(Stats, AFormulaWithoutStepsGivesNoBonusForThem) {
    Sheet sheet;
    sheet.AddStat(group({{Attack, 100, 0}, {Accuracy, 200, 0}, {Dexterity, 100, 0}}), true);
    // The steps such as AtkPerAcc are absent here, so accuracy and dexterity must add nothing,
    // even with a base of 3 for attack. What remains is the 104 that Attack 100 brings.
    setFormula(R"("CriProbMax":70,"CriDmgMax":300,"AtkPerAccBase":3)");
    sheet.UpdateCurrentStat();
    EXPECT_EQ(sheet.GetDexToTalValue(), 0);
    EXPECT_EQ(sheet.battlePower, 104);
    // With no formula row at all the power is 0, but only once the sheet is updated again.
    tables().SetTableJsonData(TABLEDATA::JGameFormula, "");
    sheet.UpdateCurrentStat();
    EXPECT_EQ(sheet.battlePower, 0);
}

TEST_F(Stats, RowsGiveTheirStatsAtALevel) {
    JCharacterData row;
    row.Attack = {10, 20, 30};
    row.Health = {7};
    row.CatchProb = 2.5f;
    const auto at = [&](int level, eCharacterStat stat) {
        Group group;
        group.SetInfo(row, level);
        // All eleven stats are entered, even those for which the row has no value.
        EXPECT_EQ(group.statDataList().size(), 11u);
        return group.GetStatValue(stat);
    };
    EXPECT_EQ(at(1, Attack), 10);
    // A level past the end of the list gets the last entry and level 0 the first. A list with one
    // entry holds for all levels, and CatchProb is a single number that no level changes.
    EXPECT_EQ(at(9, Attack), 30);
    EXPECT_EQ(at(0, Attack), 10);
    EXPECT_EQ(at(5, Health), 7);
    EXPECT_EQ(at(5, CatchProb), 2.5f);
    EXPECT_EQ(at(5, Defence), 0);
}

}  // namespace
}  // namespace zorvane
