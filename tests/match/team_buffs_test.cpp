/*
 * Checks which buffs reach which characters when a match is lined up: from mark, leader,
 * supporter, combinations, cheer cards, raid rank, away ticket and deck. Most tests first put
 * their input into the account or the tables, then call lineUp, and afterwards read the stat
 * groups on the characters, found by the end of their code name or as the last one added. Two
 * tests look at event counts and the best player instead, and the deck test works without a match.
 */
#include <gmock/gmock.h>

#include "game/account/areas/relay_game_team_info.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/teams/team_deck_buff.h"
#include "game/net/protocol/friend_records.h"
#include "game/tables/zv_table_json_data.h"
#include "tests/match/match_fixture.h"

namespace zorvane {
namespace {

using testing::ElementsAre;
using Event = eSkillActiveActionEventType;

constexpr int kWholeTeam = 6;  // a target rule of the sample content
constexpr int kSelf = 1;

class TeamBuffsTest : public MatchTest {
protected:
    // How many groups of a source each character of the side holds.
    static std::vector<int> groups(const ZVInGameTeamController& side, std::string_view suffix) {
        // The result has one number for each entry of charCtrList, in its order, so characters who
        // are not on the court are counted too.
        std::vector<int> counts;
        for (const CharacterRef& character : side.info.charCtrList)
            counts.push_back(static_cast<int>(
                std::ranges::count_if(character->info.statObject.StatList,
                                      [&](const StatGroupPtr& group) { return group->codeName.ends_with(suffix); })));
        return counts;
    }
    // Reads the group added last, so it depends on the order in which buffs are given. The list
    // must not be empty.
    static const ZVInGameCharacterStatGroupSturct& lastGroup(const CharacterRef& character) {
        return *character->info.statObject.StatList.back();
    }
};

TEST_F(TeamBuffsTest, AReplayGivesMarkLeaderAndSupporterBuffsOnce) {
    // The reference is bound to the account's own field, so the id set next is what lineUp finds
    // there.
    const auto& supporter = account().userData.teamInfoData.SupporterInfo = std::make_shared<FriendInfo>();
    supporter->mainCharacterID = 1010133;
    lineUp();
    // The mark is set after the line-up, so its buff can come only from the ResetGame calls below.
    home().info.markId = 1;
    // The second round shows that a reset does not stack the buffs: each count must still be 1.
    for (int replay = 0; replay < 2; ++replay) {
        home().ResetGame();
        EXPECT_THAT(groups(home(), "Team1_TeamMark_Buff"), ElementsAre(1, 1, 1, 1, 1));
        EXPECT_THAT(groups(home(), "_TeamLeader_Buff"), ElementsAre(1, 1, 1, 1, 1));
        EXPECT_THAT(groups(home(), "_Supporter_Leader_Buff"), ElementsAre(1, 1, 1, 1, 1));
    }
    EXPECT_THAT(groups(guests(), "Team1_TeamMark_Buff"), testing::Each(0));

    // InitBuff has to cope with a side that has no captain, and the count of leader buffs must
    // still be 1.
    home().info.captainCharCtr = nullptr;
    home().InitBuff();
    EXPECT_THAT(groups(home(), "_TeamLeader_Buff"), ElementsAre(1, 1, 1, 1, 1));
}

TEST_F(TeamBuffsTest, CombinationsCountDifferentCharactersExactly) {
    lineUp();
    const auto& characters = home().info.charCtrList;
    struct Member {
        int id, team, person;
    };
    // Four places belong to team 1, but character 2 fills two of them, so only three different
    // characters count. The fifth place belongs to team 2.
    for (int place = 0;
         const Member& member : {Member{1, 1, 301}, {2, 1, 302}, {2, 1, 302}, {3, 1, 304}, {4, 2, 201}}) {
        ZVInGameCharacterData& data = *characters[place++]->info.charData;
        std::tie(data.charId, data.TeamId, data.CharPersonId) = std::tie(member.id, member.team, member.person);
    }
    home().InitTeamCombinationBuff(characters);
    ASSERT_EQ(home().info.curTeamCombiTableList.size(), 1u);
    EXPECT_EQ(home().info.curTeamCombiTableList[0]->NumberOfPeople, 3);
    // The buff goes to the whole side, so the character of the other team holds it as well.
    EXPECT_EQ(lastGroup(characters[4]).codeName, "Team1_TeamCombiStat");
    EXPECT_TRUE(lastGroup(characters[4]).IsHasStat());

    home().InitPersnolCombinationBuff(characters);
    ASSERT_EQ(home().info.curPersonalDataList.size(), 1u);
    // Person 302 stands in two places and is matched once.
    EXPECT_THAT(home().info.curPersonalDataList[0]->PersonId, ElementsAre(301, 302, 304));
    EXPECT_THAT(groups(home(), "_PersnolCombi"), testing::Contains(testing::Ge(1)));
}

TEST_F(TeamBuffsTest, EqualCheerCardsAddUp) {
    const auto card = [](int id, int target, int value) {
        return RelayGameCheer{
            Row(JRelayGameCheerBuffData{.Id = id, .TargetSetId = target, .StatType = "Attack", .Value = value}), {}};
    };
    // Cards 9 and 4 have the same target and stat, so 5 and 3 must end up in one group of 8 on the
    // captain. The card for the whole team stays apart, and the last character on the court sees
    // only its 1.
    account().userData.RelayGameTeam->LIST_BUFF_CARD = {card(9, kSelf, 5), card(2, kWholeTeam, 1), card(4, kSelf, 3)};
    lineUp(eInGameRule::INGAME_RELAYGAME);
    EXPECT_EQ(lastGroup(home().info.captainCharCtr).GetStatValue(eCharacterStat::Attack), 8);
    EXPECT_EQ(lastGroup(home().info.insideCharCtrList.back()).GetStatValue(eCharacterStat::Attack), 1);
    EXPECT_THAT(groups(guests(), "_RelayGame_Buff"), testing::Each(0));
    EXPECT_THAT(groups(home(), "_TeamLeader_Buff"), testing::Each(1)) << "all twelve follow their leader";
}

TEST_F(TeamBuffsTest, ARaidStrengthensTheBossAndOnlyTheTeamOnTheCourt) {
    // The three lists belong together by position. " None " drops the second stat with its 8 and
    // 2, and Defence stands third, where there is no value but a percentage of 3.
    tables().SetTableJsonData(TABLEDATA::JRaidRank, R"({"array": [{"Id": 1, "RaidStageGroupId": 1, "RaidRank": 1,
        "StatName": ["Attack", " None ", "Defence"], "StatAddValue": [7, 8], "StatAddPercent": [1, 2, 3]}]})");
    account().userData.RaidGameTeam.SetRaidStageData(1, 1);
    lineUp(eInGameRule::INGAME_RAID);
    const auto& rank = lastGroup(guests().info.charCtrList[0]);
    EXPECT_EQ(rank.statDataList().size(), 2u);
    EXPECT_EQ(rank.GetStatValue(eCharacterStat::Attack), 7);
    EXPECT_EQ(rank.GetStatValue(eCharacterStat::Defence), 0);
    EXPECT_EQ(rank.GetStatValueAddPercent(eCharacterStat::Defence), 3);
    EXPECT_EQ(groups(home(), "_TeamLeader_Buff").front(), 1);
    // The character at index 5 is not yet on the court, so the leader's buff reaches him only with
    // the change of team.
    EXPECT_EQ(groups(home(), "_TeamLeader_Buff")[5], 0);
    home().ChangeNextRaidTeam();
    EXPECT_EQ(groups(home(), "_TeamLeader_Buff")[5], 1);
}

TEST_F(TeamBuffsTest, AnAwayTicketBuffsThePlayerWithWhatItNamesInFull) {
    tables().SetTableJsonData(TABLEDATA::JAwayGameBuff,
                              R"({"array": [{"Id": 1, "TargetSetId": 6, "StatType": "Health"}]})");
    AwayGameTicket& ticket = *account().userData.curAwayGameTicketData;
    ticket.isBot = 0;
    // Ids and values are paired by position. The second good buff has no value and the bad buff 99
    // has no row, so both are left out; 20 and -5 remain, which makes two groups for each
    // character.
    ticket.goodBuffId = {1, 1};
    ticket.goodBuffValue = {20};
    ticket.badBuffId = {99, 1};
    ticket.badBuffValue = {-1, -5};
    lineUp(eInGameRule::INGAME_AWAYGAME);
    EXPECT_THAT(groups(home(), "_AwayGame_Buff"), testing::Each(2));
    EXPECT_EQ(lastGroup(home().info.captainCharCtr).GetStatValue(eCharacterStat::Health), -5);
    // A change of health from a buff moves the maximum by the same amount.
    EXPECT_EQ(lastGroup(home().info.captainCharCtr).GetStatValue(eCharacterStat::HealthMax), -5);
    EXPECT_THAT(groups(guests(), "_AwayGame_Buff"), testing::Each(0));
    EXPECT_EQ(guests().info.teamName, "Host");
}

TEST_F(TeamBuffsTest, EventsOfTheWholeSideCountOnce) {
    lineUp();
    // One call for TurnStart must add up to 1 for the side, while one call for ChangeHealth comes
    // to 6, so the two kinds of event are counted differently.
    for (const auto& [event, count] : {std::pair{Event::TurnStart, 1}, {Event::ChangeHealth, 6}}) {
        home().SetCharActionCount(event, 0);
        home().UpdateSkillActionEvent(event);
        EXPECT_EQ(home().info.teamActionCount.GetValue(event), count);
    }
}

TEST_F(TeamBuffsTest, TheBestPlayerHasMostKnockOutsThenMostDamage) {
    lineUp();
    const auto& characters = home().info.charCtrList;
    characters[0]->info.actionCount.SetValue(Event::DamageValue, 900);
    characters[3]->info.actionCount.SetValue(Event::DamageValue, 5);
    home().UpdateMvpCharCtrList();
    // Damage alone does not qualify: nobody has a hit yet, so the list stays empty despite the
    // 900.
    EXPECT_TRUE(home().info.mvpCharCtrList.empty());
    // Three characters now tie with two hits. The 5 damage of the one at index 3 decides, and the
    // 900 at index 0 still counts for nothing.
    for (const int place : {1, 3, 4}) characters[place]->info.actionCount.SetValue(Event::Hit, 2);
    home().UpdateMvpCharCtrList();
    EXPECT_THAT(home().info.mvpCharCtrList, ElementsAre(characters[3]));
}

TEST_F(TeamBuffsTest, DeckBuffsAreEarnedByCharactersAndEnemiesTogether) {
    using Entry = TeamDeckBuffTableStruct;
    const Entry three{.curFilterType = Entry::eFilterType::TeamCount, .teamNo = 5, .charCount = 3};
    const Entry friends{.curFilterType = Entry::eFilterType::Person, .checkCharPersonIdList = {10, 11}};
    // The stats are added before the entries are copied into the list below.
    three.buffStatGroupObj->AddStat(eCharacterStat::Attack, 30, 0);
    friends.enemyTeamStatGroupObj->AddStat(eCharacterStat::Defence, 4, 0);
    // The last entry asks for persons but names none, and it must not count as earned.
    zvTeamDataUtil::stTeamDeckBuffDataList = {
        std::make_shared<Entry>(friends), std::make_shared<Entry>(three),
        std::make_shared<Entry>(Entry{.curFilterType = Entry::eFilterType::Person})};
    const Row first(JCharacterData{.Id = 1, .TeamId = 5, .CharPersonId = 10}),
        second(JCharacterData{.Id = 2, .TeamId = 5});

    cTeamDeckBuff deck;
    // The same character twice counts once, so team 5 has only two members here, and person 11 is
    // absent: neither buff is earned.
    deck.SetData(Rows<JCharacterData>{first, first, second});
    EXPECT_TRUE(deck.IsNullOrEmpty());
    // The enemy is the third member of team 5 and also person 11, so he completes both conditions
    // at once.
    deck.SetData({first, second}, {Row(JEnemyData{.Id = 3, .TeamId = 5, .CharPersonId = 11})});
    EXPECT_EQ(deck.teamDeckBuffDataList.size(), 2u);
    EXPECT_EQ(deck.statData.curStat->GetStatValue(eCharacterStat::Attack), 30);
    EXPECT_EQ(deck.enemyTeamStatData.curStat->GetStatValue(eCharacterStat::Defence), 4);
    // The list is global and would otherwise reach the tests that run later in the same program.
    zvTeamDataUtil::stTeamDeckBuffDataList.clear();
}

}  // namespace
}  // namespace zorvane
