/*
 * Checks how teams stand, walk, replace fallen players and start over. A test lines the teams up,
 * calls an action on the home team, lets the player advance by some seconds and then compares the
 * result. The lists of characters inside, outside and alive, the place numbers and the positions
 * in the world have to agree with each other. Actions end later than they are called, so their
 * callbacks are counted after the time has run.
 */
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_char_hp_bar_object.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/teams/zv_in_game_team_formation_group_object.h"
#include "game/match/teams/zv_in_game_team_formation_object.h"
#include "game/net/protocol/raid_records.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using enum eInGameRule;
using Serials = std::vector<int64_t>;

class TeamsTest : public MatchTest {
protected:
    static Serials serials(const std::vector<CharacterRef>& characters) {
        Serials all;
        for (const CharacterRef& character : characters) all.push_back(character->info.charSn);
        return all;
    }
    // Searches the home team alone and dereferences the result unchecked, so the number must
    // belong to a home character.
    static CharacterRef member(int64_t sn) {
        return *std::ranges::find(home().info.charCtrList, sn,
                                  [](const CharacterRef& one) { return one->info.charSn; });
    }
    // The place is looked up from the current number and the team's current formation, so a
    // character whose number has just changed counts as off until it gets there.
    static engine::Vec3 offPlace(const CharacterRef& character) {
        return character->object().worldPosition() -
               character->info.myTeamCtr->GetCurrentFormationPosition(character->info.formationNo);
    }
    // Height is left out. Characters inside may be up to 0.5 off on either axis, those outside
    // only 0.001.
    static bool isOnPlace(const CharacterRef& character) {
        const engine::Vec3 off = offPlace(character);
        return std::max(std::abs(off.x), std::abs(off.z)) <= (character->IsInside() ? 0.5f : 0.001f);
    }
    // Two seconds leave time for the walks to end, so callers can check lists and places right
    // after it.
    void knockOut(int64_t sn) {
        int answers = 0;
        home().DoActionCharacterDead(member(sn), [&] { ++answers; });
        player.seconds(2);
        EXPECT_EQ(answers, 1);
    }
};

TEST_F(TeamsTest, EverybodyReachesTheNewFormationAtEverySpeed) {
    lineUp();
    for (const auto& [defence, speed] :
         {std::pair{eTeamFormationType::Defence_Inside, 1.f}, {eTeamFormationType::Defence_Outside_Top, 20.f}}) {
        match().SetGameSpeed(speed, true);
        int answers = 0;
        home().DoActionChanegFormationType(eTeamFormationType::Offence, 1, {}, [&] { ++answers; });
        guests().DoActionChanegFormationType(defence, 1);
        player.seconds(2);
        picture("formation_" + std::string(engine::enumName(defence)));
        EXPECT_EQ(answers, 1);
        // Asking for the formation the guests already hold must not set anybody walking. The look
        // comes 0.3 s in at speed 1 and 0.015 s in at speed 20, before a needless walk could be
        // over.
        guests().DoActionChanegFormationType(defence, 1);
        player.seconds(0.3f / speed);
        EXPECT_NE(guests().info.outsideCharCtrList[0]->view->curAniName, "walk") << "has no way to go";
        player.seconds(2);
        for (const auto* team : {&home(), &guests()})
            for (const CharacterRef& character : team->info.charCtrList) {
                EXPECT_TRUE(isOnPlace(character));
                // Home characters inside and guests outside stand at negative x, the others do
                // not. For a home character outside, both sides of the comparison are false.
                EXPECT_EQ(character->object().worldPosition().x < 0, (team == &home()) == character->IsInside());
            }
    }
}

TEST_F(TeamsTest, AChangeOfFormationCompletesWithoutFormations) {
    lineUp();
    // There are no places to walk to now, and the last call even has no character. A caller that
    // waits for its answer must get it all the same.
    home().initParams.formationObject = nullptr;
    int answers = 0;
    home().DoActionChanegFormationType(eTeamFormationType::Offence, 0.5f, {}, [&] { ++answers; });
    home().DoActionMoveFormation(member(1), 1, {}, [&] { ++answers; });
    home().DoActionMoveFormation(nullptr, 1, {}, [&] { ++answers; });
    player.seconds(1);
    EXPECT_EQ(answers, 3);
}

TEST_F(TeamsTest, PlacesGoByTheirIndexAndAnUnknownFormationChangesNothing) {
    const auto holder = engine::world().make("Formations");
    const auto formation = holder->addChild("Default");
    // Index 2 has to give "4", the third name in sorted order; the order of adding would give "2".
    for (const char* name : {"4", "1", "2"}) formation->addChild(name);
    const auto group = holder->add<ZVInGameTeamFormationGroupObject>();
    EXPECT_FALSE(group->DoSelectFormation(eTeamFormationType::Offence));
    EXPECT_EQ(group->place(2)->name(), "4");
    EXPECT_FALSE(group->place(3));
    EXPECT_FALSE(group->place(-1));
}

TEST_F(TeamsTest, AKnockOutWalksTheSubstituteInUntilNobodyIsLeft) {
    lineUp();
    home().DoActionCharacterDead(member(2), {});
    player.seconds(0.45f);
    picture("substitute_walks_in");
    player.seconds(2);
    picture("substitute_is_in");
    // 5 takes over place 1 from 2 but joins the end of the list, so list order and place number
    // are different things.
    EXPECT_EQ(serials(home().info.insideCharCtrList), (Serials{1, 3, 4, 5}));
    EXPECT_EQ(member(5)->info.formationNo, 1);
    EXPECT_EQ(member(2)->info.curFormationSideType, eFormationSideType::Outside_Top);
    EXPECT_TRUE(isOnPlace(member(5)) && isOnPlace(member(2)));

    knockOut(1);
    EXPECT_EQ(member(1)->info.formationNo, 5) << "the first free place outside";
    EXPECT_EQ(member(1)->info.curFormationSideType, eFormationSideType::Outside_Middle);
    member(1)->info.formationNo = 6;  // as after a team pass
    knockOut(3);
    EXPECT_EQ(member(3)->info.formationNo, 7) << "not on top of 1";
    knockOut(4);
    EXPECT_FALSE(home().info.isLose);
    knockOut(5);
    EXPECT_TRUE(home().info.isLose);
    // The order is that of falling: 5 left this list when it walked in for 2 and comes back last.
    EXPECT_EQ(serials(home().info.outsideCharCtrList), (Serials{2, 1, 3, 4, 5}));

    match().ResetGame();
    EXPECT_FALSE(home().info.isLose);
    EXPECT_EQ(serials(home().info.insideCharCtrList), (Serials{1, 2, 3, 4}));
    // No time passes after the reset, so everybody must be put in place directly; the 0.5 leeway
    // for walkers does not apply.
    for (const CharacterRef& character : home().info.charCtrList) EXPECT_LT(offPlace(character).length(), 0.001f);
}

TEST_F(TeamsTest, WhoFallsOutsideIsOutWhereTheyStand) {
    lineUp();
    knockOut(5);
    EXPECT_EQ(serials(home().info.outsideCharCtrList), Serials{5});
    EXPECT_EQ(serials(home().info.aliveCharCtrList), (Serials{1, 2, 3, 4}));
    EXPECT_EQ(member(5)->info.formationNo, 4);
    EXPECT_TRUE(player.shown("Team1/UIFX_Out"));
}

TEST_F(TeamsTest, AReplayCallsWalksOff) {
    lineUp();
    // The reset comes 0.3 s into the walk and has to drop the callback as well. A walk still
    // running would pull characters off their places in the two seconds that follow.
    home().DoActionCharacterDead(member(1), [] { ADD_FAILURE(); });
    player.seconds(0.3f);
    match().ResetGame();
    player.seconds(2);
    for (const CharacterRef& character : home().info.charCtrList) EXPECT_LT(offPlace(character).length(), 0.001f);
}

// The squad's lines are 1 5 9, 2 6 10, 3 7 11 and 4 8 12.
TEST_F(TeamsTest, RelayLinesReplaceInOrderAndCarryTheirHealth) {
    RelayGameTeamInfo& squad = *account().userData.RelayGameTeam;
    squad.GetMember(1)->m_Hp = squad.GetMember(6)->m_Hp = 0;
    squad.GetMember(3)->m_Hp = 40;
    start(INGAME_RELAYGAME);
    turns().Halt();
    // 5 stands in for 1 from the start and is the jumper, while 1 stays captain. Without 1 and 6,
    // ten of twelve are alive.
    EXPECT_EQ(serials(home().info.insideCharCtrList), (Serials{5, 2, 3, 4}));
    EXPECT_EQ(home().info.aliveCharCtrList.size(), 10u);
    EXPECT_EQ(home().info.jumperCharCtr, member(5));
    EXPECT_EQ(home().info.captainCharCtr, member(1));
    EXPECT_EQ(member(3)->GetCharStatApplyValue(eCharacterStat::Health), 40);

    // 8 follows 4 in the same line and inherits place 3. Whoever is out goes to the bench, not
    // outside.
    knockOut(4);
    EXPECT_EQ(member(8)->info.formationNo, 3);
    EXPECT_EQ(member(4)->object().worldPosition(), ZVInGameTeamController::POSITION_BENCH);
    knockOut(2);
    EXPECT_EQ(serials(home().info.insideCharCtrList), (Serials{5, 3, 8, 10})) << "6 had no health to begin with";
    knockOut(10);
    EXPECT_EQ(serials(home().info.insideCharCtrList), (Serials{5, 3, 8}));

    // 40 - 2.1 leaves 37.9, which is stored as 37: the fraction is cut off, not rounded.
    member(3)->AddCharUpdateStat(eCharacterStat::Health, -2.1f, 0);
    home().UpdateRelayGameMemberHP();
    EXPECT_EQ(squad.GetMember(3)->m_Hp, 37);
    EXPECT_EQ(squad.GetMember(1)->m_Hp, 0);
}

TEST_F(TeamsTest, RaidTeamsTakeTheCourtOneAfterAnother) {
    account().userData.RaidGameTeam.SetLeader(1, 8);
    lineUp(INGAME_RAID);
    for (int sn = 1; sn <= 5; ++sn) knockOut(sn);
    // The first five are out, but ten more wait in the other two teams, so the raid goes on.
    EXPECT_FALSE(home().info.isLose);
    turns().UpdateTeamCharCount(1);
    turns().info.reserveTeamPassSkill = true;
    int answers = 0;
    match().ChangeNextRaidTeam(0, [&] { ++answers; });
    ASSERT_TRUE(player.waitFor([&] { return answers == 1; }));
    EXPECT_FALSE(turns().info.reserveTeamPassSkill) << "it was the former team's";
    const auto board = match().initParams.uiManager->GetTeamInfoUIPatternObject(1);
    EXPECT_EQ(board->classInfo.valueLabel->text(), "5");
    EXPECT_EQ(serials(home().info.insideCharCtrList), (Serials{6, 7, 8, 9}));
    EXPECT_EQ(home().info.captainCharCtr, member(8));
    EXPECT_TRUE(isOnPlace(member(6)));
    EXPECT_TRUE(member(6)->view->hpBar->object().activeInScene());
    EXPECT_FALSE(member(1)->view->hpBar->object().activeInScene());
    EXPECT_EQ(member(1)->object().position(), ZVInGameTeamController::POSITION_BENCH);
    knockOut(6);
    knockOut(7);
    EXPECT_EQ(member(7)->info.formationNo, 5) << "the places of the former team are free again";

    match().ResetGame();
    EXPECT_EQ(serials(home().info.insideCharCtrList), (Serials{1, 2, 3, 4}));
    EXPECT_EQ(home().info.aliveCharCtrList.size(), 15u);
}

TEST_F(TeamsTest, TheJumperGetsTheBallOnlyWhenAlone) {
    lineUp();
    // The choice is random, hence the repeats: if 1 were as likely as the three others, thirty
    // draws would miss it with a chance of 0.75^30, about 0.02%.
    for (int draw = 0; draw < 30; ++draw) {
        home().UpdateNextHasBallCharacterControllerForRandom(eFormationSideType::Inside);
        EXPECT_NE(home().info.nextHasBallCharCtr, member(1));
    }
    home().info.insideCharCtrList = {member(1)};
    home().UpdateNextHasBallCharacterControllerForRandom(eFormationSideType::Inside);
    EXPECT_EQ(home().info.nextHasBallCharCtr, member(1));
}

TEST(FormationObject, FindsItsSidesAmongItsOwnChildren) {
    using enum eSideType;
    engine::World world;
    const auto root = world.make("formation");
    const auto top = root->addChild("outside_top");
    // This "inside" hangs below outside_top and not directly below the formation, so it must not
    // be taken for a side.
    top->addChild("inside");
    const auto formation = root->add<ZVInGameTeamFormationObject>();
    // There is no place 7 below this side, so the side itself is returned; a side that is missing
    // gives null.
    EXPECT_EQ(formation->GetFormationWorldPosition(7, outside_top), top);
    EXPECT_FALSE(formation->GetFormationWorldPosition(0, inside));
}

}  // namespace
}  // namespace zorvane
