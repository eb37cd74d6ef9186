/*
 * Plays whole matches with the player's team at chosen training levels and checks the shares that
 * are won. Each trial puts its opponents into the account or the game manager, after the team has
 * been fielded, and the fixture then plays the match by the trial's rule. A plain run plays one
 * match at each extreme level; MATCH_SEEDS adds the fair level, where a share means something. The
 * last two tests play nothing and compare the power of rivals with that of a team and with the
 * numbers stored for them.
 */
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/net/protocol/league_records.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/stages/entry/entry_stage.h"
#include "server/players/sample_players.h"
#include "server/rules/teams.h"
#include "tests/match/newcomer_fixture.h"

namespace zorvane {
namespace {

using T = TABLEDATA;
using enum eInGameRule;

constexpr int kFirstBot = 800001;

// Both statics are made at the first call and kept, so the returned reference stays valid for the
// whole run. The tables must stand before the players, which are made from them. A place beyond
// the last player throws.
const server::Player& samplePlayer(int place) {
    static server::Tables content("data/tables/");
    static const std::vector<server::Player> players = server::samplePlayers(content, 0);
    return players.at(2 + place);  // behind the newcomer and the veteran
}

// Numbers from kFirstBot on are bots, for which the reply carries only the flag and the team only
// the number: kFirstBot + 3 gives userSn 800004. Lower numbers are places among the sample
// players, whose league team fills the TeamInfo part of the reply.
TeamCharacterInfoData_PVP rivalTeam(int rival) {
    TeamCharacterInfoData_PVP team;
    ResMainLeagueBattleIn reply{.isBot = rival >= kFirstBot};
    if (reply.isBot)
        team.userSn = rival;
    else
        static_cast<TeamInfo&>(reply) = server::teamInfo(samplePlayer(rival), samplePlayer(rival).leagueTeam);
    team.ConvertTeamCharacterInfoData(reply);
    return team;
}

void chooseWeekday(int stage) { GameManager::ins()->ChallengeDailyBattleData = tables().GetWeeklyGameStageData(stage); }

void chooseUnderground(int floor) {
    GameManager::ins()->UnderGroundStadiumData = tables().GetUnderGroundStadiumData(floor);
}

// A stage followed by the digit of its rank. The gym asks for all three teams.
void chooseRaid(int stageAndRank) {
    RaidGameTeamInfo& raid = account().userData.RaidGameTeam;
    // 1023 is split into stage 102 and rank 3, so a rank has to fit in one digit.
    raid.SetRaidStageData(stageAndRank / 10, stageAndRank % 10);
    // The same account may have been given teams by an earlier seed, so they are emptied before
    // the new ones join.
    raid.ResetTeamMember();
    raid.JoinRaidTeam(0, {1, 2, 3, 4, 5});
    if (raid.RAID_TYPE() != eRaidType::REINFORCE) return;
    raid.JoinRaidTeam(1, {6, 7, 8, 9, 10});
    raid.JoinRaidTeam(2, {11, 12, 13, 14, 15});
}

void chooseLeague(int rival) { account().competitionData.LeagueData.targetTeamInfoData = rivalTeam(rival); }
void chooseClub(int rival) { account().CLUB_BATTLE.TargetTeamInfo = rivalTeam(rival); }
void chooseFriend(int rival) { account().friendData.targetTeamInfoData = rivalTeam(rival); }

// The choice is a plain function pointer, which lets the table below be constexpr; its id means
// whatever that function makes of it.
struct Trial {
    const char* name;
    eInGameRule rule;
    void (*choose)(int id);
    int id;
    int tooLow, fair, enough;  // levels of the team; 0 where nobody is too weak
    float onAuto, withCare;    // the shares that are won at the fair one
};

// Weekday4, for example, must be won in at most 15 of 100 matches at level 12 and in at least 85
// at level 55. At level 36 the share on auto play may lie 0.2 to either side of 0.8.
constexpr Trial kTrials[] = {
    {"Weekday1", INGAME_CHALLENGE_DailyBattle, chooseWeekday, 101, 0, 6, 20, 0.7f, 0.9f},
    {"Weekday4", INGAME_CHALLENGE_DailyBattle, chooseWeekday, 504, 12, 36, 55, 0.8f, 0.9f},
    {"Underground1", INGAME_CHALLENGE_UNDERGROUND, chooseUnderground, 1, 0, 9, 24, 0.8f, 0.9f},
    {"Underground5", INGAME_CHALLENGE_UNDERGROUND, chooseUnderground, 5, 15, 40, 60, 0.65f, 0.9f},
    {"RaidRank1", INGAME_RAID, chooseRaid, 1011, 0, 12, 24, 0.65f, 0.8f},
    {"RaidRank3", INGAME_RAID, chooseRaid, 1023, 5, 25, 45, 0.6f, 0.8f},
    {"NextRaid", INGAME_RAID, chooseRaid, 2021, 8, 30, 50, 0.65f, 0.8f},
    {"Gym", INGAME_RAID, chooseRaid, 3011, 24, 42, 60, 0.6f, 0.7f},
    {"LeagueEntry", INGAME_MAINLEAGUE, chooseLeague, 5, 1, 17, 35, 0.65f, 0.8f},
    {"LeagueMiddle", INGAME_MAINLEAGUE, chooseLeague, 18, 18, 40, 60, 0.65f, 0.85f},
    {"LeagueBot", INGAME_MAINLEAGUE, chooseLeague, kFirstBot + 3, 10, 27, 45, 0.7f, 0.8f},
    {"ClubBattle", INGAME_CLUBBATTLE, chooseClub, 5, 1, 17, 35, 0.65f, 0.8f},
    {"Friend", INGAME_FRIENDBATTLE, chooseFriend, 10, 4, 25, 50, 0.8f, 0.9f},
};

class TrialsTest : public NewcomerTest {
protected:
    // The fixture has put rows of its own into these.
    TrialsTest() {
        // As part of the constructor this runs after the base fixture's own constructor and before
        // SetUp.
        for (const T table : {T::JWeeklyGameStage, T::JUndergroundStadium, T::JRelayGameStage, T::JRelayGameEnemy,
                              T::JRaidStadium, T::JRaidRank, T::JRaidStage, T::JClubBattleSet, T::JMainLeagueEnemy})
            tables().LoadTable(table, false);
    }

    // The team is fielded before the opponents are chosen. The base has to be named in the last
    // call, since this method hides the one that plays the match.
    bool wins(const Trial& trial, int level, bool withCare = false, int seed = 1) {
        fieldWithBench(level);
        trial.choose(trial.id);
        return NewcomerTest::wins(trial.rule, withCare, seed);
    }
};

// The parameter comes through WithParamInterface, because TestWithParam would bring in
// testing::Test a second time beside the fixture.
class TrialBalance : public TrialsTest, public testing::WithParamInterface<Trial> {};

// One match each without training and with plenty. With MATCH_SEEDS=50 that many are played of each kind, also at the
// level where the odds are fair, and the shares that were won are printed.
TEST_P(TrialBalance, TrainingDecides) {
    const Trial& trial = GetParam();
    const std::optional<int> asked = matchesAsked();
    // With a single match the share is 0 or 1, so the limits 0.15 and 0.85 simply ask for a defeat
    // and a win. With 50 matches they allow at most 7 wins and ask for at least 43.
    const auto share = [&](const char* kind, int level, bool withCare = false) {
        int won = 0;
        // Seeds start at 1, so the quick run plays the same seed as the first match of a long one.
        for (int seed = 1; seed <= asked.value_or(1); ++seed) won += wins(trial, level, withCare, seed);
        const float share = float(won) / float(asked.value_or(1));
        if (asked) std::cout << trial.name << ", level " << level << ", " << kind << ": " << share << std::endl;
        return share;
    };
    if (trial.tooLow > 0) EXPECT_LE(share("untrained", trial.tooLow), 0.15f);
    EXPECT_GE(share("well trained", trial.enough), 0.85f);
    // One match could not tell anything about the fair level: 0 and 1 both lie outside 0.7 plus or
    // minus 0.2.
    if (!asked) return;
    EXPECT_NEAR(share("on auto play", trial.fair), trial.onAuto, 0.2f);
    EXPECT_NEAR(share("with care", trial.fair, true), trial.withCare, 0.2f);
}

// The names become part of the test names, so they must differ from each other and hold nothing
// but letters and digits.
INSTANTIATE_TEST_SUITE_P(All, TrialBalance, testing::ValuesIn(kTrials),
                         [](const auto& trial) { return trial.param.name; });

class RelayBalance : public TrialsTest {
protected:
    // How many grounds of the relay a squad of twelve passes, without cheer cards, before it is beaten.
    int run(int level, bool withCare = false, int seed = 1) {
        fieldWithBench(level);
        // The reference is to the account's own pointer. A new squad for each run keeps anything
        // an earlier run left in the old one out of this count, while within a run the same squad
        // goes from ground to ground.
        auto& squad = account().userData.RelayGameTeam = std::make_shared<RelayGameTeamInfo>();
        // Twelve characters fill a grid of four by three: number 6 goes to (1, 1) and number 12 to
        // (3, 2).
        for (int sn = 1; sn <= 12; ++sn)
            squad->SetMember((sn - 1) % 4, (sn - 1) / 4, account().userData.GetUserCharacter(sn));
        int passed = 0;
        for (const auto& row : tables().GetTableData<T::JRelayGameStage>()) {
            // A row without an enemy group has nobody to beat, and is not counted as passed
            // either.
            if (row->EnemyGroupId == 0) continue;
            // The list is replaced by this one row, so that the next match is played on it.
            squad->SetStageList({{.groundId = row->GroundId,
                                  .worldId = row->WorldId,
                                  .stageId = row->Id,
                                  .enemyId = row->EnemyGroupId,
                                  .isStay = 1}});
            if (!NewcomerTest::wins(INGAME_RELAYGAME, withCare, seed)) break;
            ++passed;
        }
        return passed;
    }
};

// With MATCH_SEEDS the share that passes each ground is printed, for those who have just opened the relay.
TEST_F(RelayBalance, TrainingDecidesHowFarASquadRuns) {
    constexpr int kGrounds = 5, kOpensAt = 21;
    // run() has no limit of its own. The equality at level 40 therefore also fails if the table
    // gets a sixth ground that such a squad passes.
    EXPECT_LT(run(8), kGrounds);
    EXPECT_EQ(run(40), kGrounds);
    // Without MATCH_SEEDS this is 0: no runs are played below, and the conditions on it keep the
    // shares from being divided by zero.
    const int matches = matchesAsked().value_or(0);
    for (const bool withCare : {false, true}) {
        std::vector<int> passed(kGrounds + 1);
        // A run that passed three grounds is counted at 3, 2 and 1, so each entry holds how many
        // runs got at least that far. Entry 0 stays unused, and run() must not return more than
        // kGrounds.
        for (int seed = 1; seed <= matches; ++seed)
            for (int ground = run(kOpensAt, withCare, seed); ground > 0; --ground) ++passed[ground];
        for (int ground = 1; ground <= kGrounds && matches > 0; ++ground)
            std::cout << "Relay " << ground << (withCare ? " with care: " : " on auto play: ")
                      << float(passed[ground]) / float(matches) << std::endl;
        if (matches > 0) EXPECT_NEAR(float(passed[kGrounds]) / float(matches), 0.5f, 0.25f);
    }
}

// The entry page does the sum itself, so the tests compare the number that it works out.
int powerOf(const std::vector<int>& enemies) { return EntryStage{.enemyIdList = enemies}.enemyPower(); }

TEST_F(TrialsTest, ThePowerShownIsEvenWhereTheOddsAre) {
    // The bounds are open: rivals of 1100 against a team of 1000 are even, rivals of 1200 are not.
    const auto isEven = [](int rivals, int level) {
        const float share = float(rivals) / float(field(level));
        return share > 0.85f && share < 1.15f;
    };
    // Difficulties 1 to 4 are measured at these levels; any other throws. The outer two, 6 and 36,
    // are the fair levels of Weekday1 and Weekday4 above, so a change there belongs here too.
    for (const auto& stage : tables().GetTableData<T::JWeeklyGameStage>())
        EXPECT_TRUE(isEven(powerOf(stage->EnemyIdList), std::array{6, 14, 26, 36}.at(stage->Difficulty - 1)))
            << stage->Id;
    // Again the first and last levels are the fair ones of Underground1 and Underground5.
    for (const auto& floor : tables().GetTableData<T::JUndergroundStadium>())
        EXPECT_TRUE(isEven(powerOf(floor->EnemyIdList), std::array{9, 12, 20, 26, 40}.at(floor->Id - 1))) << floor->Id;
}

// Away games show these numbers, and choose rivals by them.
TEST_F(TrialsTest, RivalsHaveThePowerThatIsToldOfThem) {
    // The number of a bot must match exactly, while that of a sample player may be off by 0.3 of
    // the sum of its five members.
    for (const auto& bot : tables().GetTableData<T::JMainLeagueEnemy>())
        EXPECT_EQ(bot->BattlePoint, powerOf(bot->EnemyList)) << bot->Id;
    for (int place = 0; place < 36; ++place) {
        const TeamCharacterInfoData_PVP team = rivalTeam(place);
        float power = 0;
        for (int member = 0; member < 5; ++member)
            power += static_cast<float>(team.GetCharacterInfoByPosition(member)->BATTLE_POWER());
        EXPECT_NEAR(float(samplePlayer(place).leagueTeam.battlePower) / power, 1, 0.3f) << place;
    }
}

}  // namespace
}  // namespace zorvane
