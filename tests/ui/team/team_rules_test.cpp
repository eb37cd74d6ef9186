/*
 * Checks the rules around a team: which buffs its members bring, how edits move them, which names
 * are refused and how the locker is sorted, along with the popups and widgets that show this. Many
 * tests swap in small tables, so that the expected result can be worked out from rows in the same
 * test. The buff rules append to a list, which the fixture folds into a short string for
 * comparison. Widget tests set their data, let some frames pass and then read the shown texts.
 */
#include "engine/base/format.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/net/protocol/away_records.h"
#include "game/tables/stage_records.h"
#include "game/ui/team/locker_order.h"
#include "game/ui/team/popup_change_team_name.h"
#include "game/ui/team/popup_team_buff.h"
#include "game/ui/team/popup_team_skill_change.h"
#include "game/ui/team/team_draft.h"
#include "game/ui/team/team_thumbnail.h"
#include "game/ui/team/tool_tip_team_buff.h"
#include "tests/ui/widgets/widgets_fixture.h"

namespace zorvane {
namespace {

class TeamRules : public WidgetsTest {
protected:
    // Takes bare JSON objects joined by commas; the array around them is added here.
    static void table(TABLEDATA name, const std::string& rows) {
        tables().SetTableJsonData(name, "{\"array\":[" + rows + "]}");
    }
    // Each as its icon and the persons who bring it.
    static std::string told(const TeamBuffs& buffs) {
        // "a(235)" is icon a brought by persons 2, 3 and 5. The ids run together without a
        // separator, so the cases keep to one-digit persons.
        std::string text;
        for (const TeamBuff& buff : buffs) {
            text += buff.icon + "(";
            for (const TeamMember& member : buff.members) text += std::to_string(member.personId);
            text += ")";
        }
        return text;
    }
    std::vector<std::string> listedKinds() {
        player.seconds(0.3f);
        std::vector<std::string> kinds;
        // Stops at the first row that is not shown, so it counts on rows being numbered from 0
        // without a gap.
        for (int row = 0; player.shown(engine::format("View/{0}", row)); ++row)
            kinds.push_back(player.textOf(engine::format("View/{0}/m_lblTitle", row)));
        return kinds;
    }
};

TEST_F(TeamRules, WhichBuffsMembersBring) {
    // The number of people must match exactly: four members of team 7 reach neither the row for 3
    // nor the row for 5, and bring nothing. Of two rows with the same team and number the first
    // counts, so three members give a and not b. Team 3 has a fitting row, but its skill group 9
    // has no skill, so it adds no buff.
    table(TABLEDATA::JTeamCombination, R"({"Id":1,"TeamId":7,"NumberOfPeople":3,"SkillGroupId":1},
        {"Id":2,"TeamId":7,"NumberOfPeople":3,"SkillGroupId":2}, {"Id":3,"TeamId":7,"NumberOfPeople":5,"SkillGroupId":2},
        {"Id":4,"TeamId":2,"NumberOfPeople":2,"SkillGroupId":2}, {"Id":5,"TeamId":3,"NumberOfPeople":1,"SkillGroupId":9})");
    // Zeros in PersonId are empty places. A row of zeros alone asks for nobody and is met even by
    // an empty team, hence b(). In a(57) the persons follow the row's order and not the team's,
    // and the member with person 0 is left out.
    table(TABLEDATA::JPersonalCombination, R"({"Id":1,"PersonId":[5,0,7],"SkillGroupId":1},
        {"Id":2,"PersonId":[0,0],"SkillGroupId":2}, {"Id":3,"PersonId":[8],"SkillGroupId":1})");
    table(TABLEDATA::JSkill_Common,
          R"({"Id":11,"SkillGroupId":1,"SkillIcon":"a"},{"Id":21,"SkillGroupId":2,"SkillIcon":"b"})");
    // A member's skill group leads to a skill, group 1 to Id 151, and that skill names the
    // partner. Persons 1 and 2 name each other and give one entry, x(12). Without person 1's group
    // there is none, although 2 still names 1. Person 3 is named by their own skill and pairs with
    // themselves.
    table(TABLEDATA::JSkill_Double, R"({"Id":151,"SkillIcon":"x","DoubleShotChar":[2]},
        {"Id":251,"SkillIcon":"y","DoubleShotChar":[1]}, {"Id":351,"SkillIcon":"z","DoubleShotChar":[3]})");
    // The first member leads. Group 1 finds Id 141, while group 2 would need 241, which is not in
    // the table, so that team gets no leader's buff even though its second member has group 1.
    table(TABLEDATA::JSkill_Leader, R"({"Id":141,"SkillIcon":"lead"})");

    const struct {
        void (*rule)(TeamBuffs&, const TeamMembers&);
        TeamMembers members;  // team, person, skill group
        const char* buffs;
    } cases[] = {
        {AddTeamBuff, {{2, 1}, {7, 2}, {7, 3}, {2, 4}, {7, 5}}, "b(14)a(235)"},
        {AddTeamBuff, {{7, 1}, {7, 2}, {7, 3}, {7, 4}}, ""},
        {AddTeamBuff, {{3, 1}}, ""},
        {AddPersonalBuff, {}, "b()"},
        {AddPersonalBuff, {{1, 7}, {1, 0}, {1, 5}}, "a(57)b()"},
        {AddPersonalBuff, {{1, 7}, {1, 8}}, "b()a(7)"},
        {AddDoubleShot, {{1, 1, 1}, {1, 2, 2}}, "x(12)"},
        {AddDoubleShot, {{1, 1, 0}, {1, 2, 2}}, ""},
        {AddDoubleShot, {{1, 3, 3}}, "z(33)"},
        {AddLeaderPassiveAway, {{1, 4, 1}, {1, 5, 1}}, "lead(4)"},
        {AddLeaderPassiveAway, {{1, 4, 2}, {1, 5, 1}}, ""},
        {AddLeaderPassiveAway, {}, ""},
    };
    for (const auto& one : cases) {
        TeamBuffs buffs;
        one.rule(buffs, one.members);
        // The pointer difference is the case's index in the table, counted from 0.
        EXPECT_EQ(told(buffs), one.buffs) << "case " << &one - cases;
    }

    TeamBuffs buffs;
    // For both calls 0 means that there is none, and nothing is added. Leader 99 does get an
    // entry, with an empty description.
    AddTeamMark(buffs, 0);
    AddLeaderPassive(buffs, 0);
    EXPECT_TRUE(buffs.empty());
    AddLeaderPassive(buffs, 99);
    EXPECT_EQ(buffs.at(0).description, "");
    // Empty places in a team come as null pointers and are left out of the members.
    EXPECT_EQ(teamMembers({nullptr, ownCharacter(kMilo)}).size(), 1u);
}

TEST_F(TeamRules, EnemiesAreListedInTheOrderOfTheirStage) {
    table(TABLEDATA::JEnemy,
          R"({"Id":1,"TeamId":1,"CharPersonId":11,"SkillGroupId":101},{"Id":2,"TeamId":1,"CharPersonId":12})");
    // Enemy 9 has no row in the enemy table and is passed over, so enemy 1 leads. Its skill group
    // 101 leads to leader skill 10141.
    table(TABLEDATA::JStoryStage, R"({"Id":1,"EnemyTeamMark":1,"EnemyIdList":[9,1,2]})");
    table(TABLEDATA::JTeamChallenge, R"({"Id":1,"EnemyIdList":[1,2]})");
    table(TABLEDATA::JMainLeagueEnemy, R"({"Id":4,"TeamMark":2})");
    table(TABLEDATA::JSkill_Leader,
          R"({"Id":10141,"SkillIcon":"Skill_Leader_Attack"},{"Id":10241,"SkillIcon":"Skill_Double"})");
    using Kinds = std::vector<std::string>;
    const auto popup = windows().ShowPopup<PopupTeamBuff>();
    popup->SetDataAway(tables().GetStoryStageData(1));
    EXPECT_EQ(listedKinds(), (Kinds{"Team mark", "Leader's skill", "Team boost"}));
    // The team challenge row has no team mark, and here the boost is listed ahead of the leader's
    // skill.
    popup->SetDataAway(tables().GetTeamChallengeData().at(0));
    EXPECT_EQ(listedKinds(), (Kinds{"Team boost", "Leader's skill"}));

    // For a bot the pool number finds the league enemy, here row 4, so no opponent record is
    // needed and null is passed. That row has only a mark to show.
    const auto ticket = std::make_shared<UserInvitationInfoData>(AwayGameTicket{.poolSn = 4, .isBot = 1});
    popup->SetDataAway(ticket, nullptr);
    EXPECT_EQ(listedKinds(), Kinds{"Team mark"});
    // The same ticket now stands for a real player, whose team comes from the opponent record.
    ticket->isBot = 0;
    ResAwayGameEnemyInfo opponent;
    opponent.characters = {{.characterId = 5}, {1, kMilo, 38}, {2, kPia, 40}};
    // The leader is found by serial and not by place. Serial 2 is Pia, hence the icon of skill
    // 10241, while the level on the double shot is Milo's 38.
    opponent.leaderSn = 2;
    popup->SetDataAway(ticket, &opponent);
    EXPECT_EQ(listedKinds(), (Kinds{"Leader's skill", "Team boost", "Double shot"}));
    EXPECT_EQ(player.find("View/0/m_txtIcon")->get<engine::Texture>()->name(), "Skill_Double");
    EXPECT_EQ(player.textOf("View/2/Level"), "Lv.38");
    look("team_buffs_opponent");
}

TEST_F(TeamRules, EditsKeepPersonsApartAndPlacesPacked) {
    // The fourth shows the same person as the first.
    const UserCharacters all{ownCharacter(kMilo), ownCharacter(kPia), ownCharacter(kNori), ownCharacter(kMilo + 1),
                             ownCharacter(1030134)};
    // Five places of character serials, then the leader's serial, then a number that the edits
    // carry along unchanged. Edits close gaps: serial 3 joined at place 4 lands at place 2, and
    // swapping places 0 and 3 gives {2, 1}. Serial 4 shows the same person as 1, so it may replace
    // 1 at place 0 and take over the lead, but cannot stand beside it. Removing the leader sets
    // the lead to 0. A refused edit, such as joining a full team or removing an absent serial,
    // yields no draft.
    const TeamDraft team{{1, 2, 0, 0, 0}, 1, 5};
    const struct {
        std::optional<TeamDraft> edited, expected;
    } cases[] = {
        {team.joined(3), TeamDraft{{1, 2, 3, 0, 0}, 1, 5}},
        {team.joined(4, 3), TeamDraft{{1, 2, 3, 0, 0}, 1, 5}},
        {team.joined(4), std::nullopt},
        {team.joined(1, 4), std::nullopt},
        {team.joined(0, 4), TeamDraft{{4, 2, 0, 0, 0}, 4, 5}},
        {team.swapped(0, 3), TeamDraft{{2, 1, 0, 0, 0}, 1, 5}},
        {team.without(1), TeamDraft{{2, 0, 0, 0, 0}, 0, 5}},
        {team.without(3), std::nullopt},
        {team.filledFrom({all[3], all[4], all[2]}), TeamDraft{{1, 2, 5, 3, 0}, 1, 5}},
        {TeamDraft{{1, 2, 7, 8, 9}}.joined(3), std::nullopt},
    };
    for (const auto& one : cases) EXPECT_EQ(one.edited, one.expected) << "case " << &one - cases;
}

TEST_F(TeamRules, NamesThatATeamCannotTake) {
    // The filter matches inside a name and ignores case, so "Bad" stops "soBAD". Comparison with
    // team names does heed case: "otters" is free although this team is called "Otters". One
    // letter is too short. Length depends on the kind of letter, since six wide ones are refused
    // while the six of "otters" pass.
    table(TABLEDATA::JStringFilter, R"({"Id":1,"Texts":""},{"Id":2,"Texts":"Bad"})");
    const TeamPtr team = user().UpdateUserTeam({1});
    team->SetTeamName("Otters");
    user().UpdateUserTeam({2})->SetTeamName("Owls");
    const std::pair<const char*, std::string_view> cases[] = {
        {"", "Team_TeamName_Change_ToastMsg_Need_Message"},      {"A", "LogIn_Nickname_Impossible"},
        {"青空青空青空", "LogIn_Nickname_Impossible"},           {"青空青空青", ""},
        {"soBAD", "Team_TeamName_Change_ToastMsg_NotAvailable"}, {"Otters", "Team_TeamName_Change_ToastMsg_SameName"},
        {"Owls", "Team_TeamName_Change_ToastMsg_NotAvailable"},  {"otters", ""},
    };
    for (const auto& [name, why] : cases) EXPECT_EQ(whyTeamNameIsRefused(name, *team), why) << name;
}

TEST_F(TeamRules, ConfirmingWithoutASkillStoresNothing) {
    const TeamPtr team = user().UpdateUserTeam({1});
    team->SetTeamSkill(261);
    const auto popup = windows().ShowPopup<PopupTeamSkillChange>();
    // An empty skill stands for nothing chosen.
    popup->SetData(1, SkillTeamInfo(), false);
    // Any call of the listener fails the test, so confirming must close the popup without
    // reporting a choice.
    popup->ACT_CONFIRM = [](SkillTeamInfo) { ADD_FAILURE(); };
    player.seconds(0.3f);
    player.touch("m_btnConfirm");
    player.seconds(0.3f);
    EXPECT_FALSE(popup);
    EXPECT_EQ(team->TEAM_SKILL().TABLE()->Id, 261);
}

TEST_F(TeamRules, TheLockerListsWhatCanBeMovedFirst) {
    const UserCharacters owned{ownCharacter(kMilo),    ownCharacter(kPia),   ownCharacter(kCoach),
                               ownCharacter(kWhistle), ownCharacter(kCoach), ownCharacter(kNori)};
    // The lists are built with the least movable entry first, so the expected order is the exact
    // reverse. Milo and the first coach are both locked, but Milo is also in a team and therefore
    // comes last, behind Pia, who is marked as main.
    user().UpdateUserTeam({1, owned[0]->Sn});
    owned[0]->IsLock = owned[1]->IsMain = owned[2]->IsLock = true;
    EXPECT_EQ(GetUcDataSort(owned, std::nullopt, {}), UserCharacters(owned.rbegin(), owned.rend()));

    const UserEquipments items{ownEquipment(kRing), ownEquipment(kRing), ownEquipment(kWhetstone),
                               ownEquipment(kJersey)};
    // Both rings belong to a preset. Only the first is also worn, which puts it behind the other.
    items[0]->presetCount = items[1]->presetCount = 1;
    owned[0]->SetEquipment(*items[0]);
    EXPECT_EQ(GetUeDataSort(items, EquipFilterInfo(), {}), UserEquipments(items.rbegin(), items.rend()));
}

TEST_F(TeamRules, ATeamsToolTipTellsItsBuffsOrCloses) {
    ScopedObject holder;
    const auto tip = openToolTip<ToolTipTeamBuff>(holder);
    tip->SetData(2);
    look("team_buff_tool_tip");
    EXPECT_EQ(player.textOf("m_Names/Line1"), "2 players");
    EXPECT_EQ(player.textOf("m_Names/Line3"), "4 players");
    EXPECT_EQ(player.textOf("m_Names/Line4"), "");
    // No buffs are known for team 99, so the tip closes itself. It is gone a frame later, and the
    // reference then turns false.
    tip->SetData(99);
    player.frames(1);
    EXPECT_FALSE(tip);
}

TEST_F(TeamRules, TheChooserTellsOfAClickOnceHoweverOftenItIsSetUp) {
    user().UpdateUserTeam({1});
    user().UpdateUserTeam({2, ownCharacter(kMilo)->Sn});
    const auto chooser = place<TeamThumbnail>("TeamThumbnail");
    // Set up twice on purpose: if each call added another click handler, a single press would be
    // reported twice.
    chooser->InitView(UserTeamType::Normal);
    chooser->InitView(UserTeamType::Challenge);
    std::vector<int> chosen;
    chooser->OnClickTeamSlotListener = [&](int number) { chosen.push_back(number); };
    player.frames(1);
    const auto second = player.find("SelectTeamBtn")->children().at(1);
    // Presses at the button's place on screen, so the click takes the same way as a player's. The
    // child at index 1 reports team number 2, as teams count from 1.
    player.holdAt(*engine::Driver::placeOf(*second), 0.1f);
    EXPECT_EQ(chosen, std::vector{2});
    EXPECT_EQ(user().currentTeamIndex, 2);
    EXPECT_EQ(second->get<engine::Sprite>()->name(), "manager_raid_teamChoice_button_on");
    // The list keeps all five places, although the chosen team has one member.
    EXPECT_EQ(chooser->UserTeamCharacterList.size(), 5u);
}

}  // namespace
}  // namespace zorvane
