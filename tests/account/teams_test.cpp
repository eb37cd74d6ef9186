/*
 * Checks that the account keeps teams, characters, goods and equipment consistent while server
 * replies arrive one after another. A test feeds records into the account that Roster provides and
 * reads them back through the team, the character or the device's store. Teams hold serial
 * numbers, so their members have to be found again after a reply, and changes to a team must reach
 * the characters in it.
 */
#include <gtest/gtest.h>

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/content_mode.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/league_records.h"
#include "tests/account/roster.h"

namespace zorvane {
namespace {

using Teams = Roster;

TEST_F(Teams, MembersCloseUpAndAreFoundAgainAfterAReply) {
    const TeamPtr one = team(1, {0, 3, 0, 2, 77});
    // Empty places are closed up in order. Serial 77 belongs to nobody in the account but keeps
    // its place and counts as a member; looking it up gives null and it adds no battle power.
    EXPECT_EQ(one->m_PlaceSnNo(), (Serials{3, 2, 77, 0, 0}));
    EXPECT_EQ(one->GetTeamCharacterCount(), 3);
    EXPECT_FALSE(one->GetCharacterInfoByPosition(2));
    const UserCharacterPtr later = own(3);
    EXPECT_EQ(one->GetCharacterInfoByPosition(0), later);
    EXPECT_EQ(one->TeamSnumPowerData.battlePower, later->BATTLE_POWER() + user().GetUserCharacter(2)->BATTLE_POWER());
    // The list keeps all five places, with null for 77 and for the empty ones, so indexes match
    // positions. An unknown team gives no entries at all.
    EXPECT_EQ(user().GetTeamUcDataList(1), (UserCharacters{later, user().GetUserCharacter(2), {}, {}, {}}));
    EXPECT_TRUE(user().GetTeamUcDataList(8).empty());
}

TEST_F(Teams, MembersMoveWithinTheirTeam) {
    const TeamPtr one = team(1, {1, 2, 3, 4, 5});
    EXPECT_TRUE(one->ChangePosition(1, 4));
    EXPECT_EQ(one->m_PlaceSnNo(), (Serials{1, 5, 3, 4, 2}));
    for (const int outside : {-1, 5}) {
        EXPECT_FALSE(one->ChangePosition(0, outside));
        EXPECT_FALSE(one->ChangePosition(outside, 0));
        one->ReleaseTeamByPosition(outside);
    }
    // Serial 13 finds the place that holds serial 3, so the match is not made on the serial
    // number.
    EXPECT_EQ(one->GetPositionNum(user().GetUserCharacter(13)), 2);
    one->ReleaseTeam(user().GetUserCharacter(13));
    // The release leaves a gap: {1, 5, 0, 4, 2}. With four members, place 4 is refused although 2
    // stands there, while moving from 3 to 2 is allowed and fills the gap. UpdateData later closes
    // up what remains.
    EXPECT_FALSE(one->ChangePosition(0, 4));
    EXPECT_TRUE(one->ChangePosition(3, 2));
    EXPECT_EQ(one->m_PlaceSnNo(), (Serials{1, 5, 4, 0, 2}));
    one->UpdateData();
    EXPECT_EQ(one->m_PlaceSnNo(), (Serials{1, 5, 4, 2, 0}));
}

TEST_F(Teams, ACharacterKnowsItsTeamsThroughEveryChange) {
    team(1, {1, 2, 0, 0, 0});
    team(2, {1, 3, 0, 0, 0});
    const auto stands = [](int sn, int number) { return user().GetUserCharacter(sn)->IsInTeam(number); };
    EXPECT_TRUE(stands(1, 1) && stands(1, 2) && stands(2, 1) && !stands(3, 1));
    team(1, {4, 0, 0, 0, 0});
    // Replacing team 1 takes its mark from 1 and 2 and gives it to 4; character 1 stays in team 2.
    EXPECT_TRUE(!stands(1, 1) && stands(1, 2) && !stands(2, 1) && stands(4, 1));
    EXPECT_EQ(user().UserCharacterTeamInfoList().back()->TeamNo, 1);
    // A fresh record of the character must not lose the team it stands in.
    own(4);
    EXPECT_TRUE(stands(4, 1));
    user().GetUserCharacter(1)->RelaseTeamAll();
    EXPECT_FALSE(user().GetUserCharacter(1)->IsInTeam());
    ResGetLeagueDefTeam league;
    league.placeNo2 = 6;
    league.supporterSn = 7;
    user().SetLeagueTeamInfo(std::make_shared<TeamCharacterInfoData>(league));
    // The league team counts for IsInTeam without a number, its supporter included, yet it does
    // not answer to number 0.
    for (const int sn : {6, 7}) EXPECT_TRUE(user().GetUserCharacter(sn)->IsInTeam()) << sn;
    EXPECT_FALSE(stands(6, 0));
}

TEST_F(Teams, EachContentRemembersItsTeam) {
    for (const int number : {1, 2, 3}) team(number, {number, 0, 0, 0, 0});
    EXPECT_EQ(user().GetContentsTeamIndex(ContentMode::STORY_MODE), 1);
    // Teams 1 to 3 exist, so 4 and -2 fall back to team 1. currentTeamIndex follows the team that
    // is used, not the one that was saved.
    for (const auto& [saved, used] : {std::pair(3, 3), {4, 1}, {-2, 1}}) {
        user().SaveContentsTeamIndex(ContentMode::STORY_MODE, saved);
        EXPECT_EQ(user().GetContentsTeamIndex(ContentMode::STORY_MODE), used) << saved;
        EXPECT_EQ(user().currentTeamIndex, used);
    }
    for (const auto mode : {ContentMode::AWAY_GAME_MODE, ContentMode::UNDERGROUND_MODE})
        user().SaveContentsTeamIndex(mode, 2);
    // Deletion is selective: the away game loses its entry while UNDERGROUND_MODE keeps 2. At
    // tutorial step 2 even that stored value is passed over for team 1.
    user().DeleteContentsTeamIndex();
    EXPECT_FALSE(stored().has("AWAY_GAME_MODE"));
    EXPECT_EQ(stored().getInt("UNDERGROUND_MODE"), 2);
    user().teamInfoData.tutorialStep = 2;
    EXPECT_EQ(user().GetContentsTeamIndex(ContentMode::UNDERGROUND_MODE), 1);
}

TEST_F(Teams, NamesStayOnTheDevice) {
    team(3, {1, 0, 0, 0, 0})->SetTeamName("Aces");
    // Names are stored by team number and friend code, so they outlast a new reply for the team,
    // but another friend code no longer finds them.
    EXPECT_EQ(stored().getText("TeamName_3_F"), "Aces");
    EXPECT_EQ(team(3, {2, 0, 0, 0, 0})->GetTeamName(), "Aces");
    user().teamInfoData.friendCode = "G";
    EXPECT_NE(user().GetUserTeamInfo(3)->GetTeamName(), "Aces");
}

TEST_F(Teams, TheScouterIsReadyByTheServersClock) {
    const engine::Ticks now(900'000'000'000'000'000);
    ZorvaneTimeManager::Instance()->SetServerNowTime(now);
    EXPECT_FALSE(user().IsAwayGameScouterInfo());
    const auto answer = [&](bool isClear, int64_t time) {
        user().curAwayGameScouterInfo = std::make_shared<ResAwayGameScouterInfo>(isClear, 1, time);
        return user().IsAwayGameScouterInfo();
    };
    // Ready means not cleared and a time that has passed: one hour ago is ready, one hour ahead is
    // not, and a cleared one is not even with time 0.
    EXPECT_TRUE(answer(false, now.count - engine::oneHour.count));
    EXPECT_FALSE(answer(false, now.count + engine::oneHour.count));
    EXPECT_FALSE(answer(true, 0));
}

TEST_F(Teams, ATeamWithoutASkillTakesTheFirst) {
    set(T::JGlobalData, R"({"DefaultTeamSlot":3})");
    const TeamPtr second = team(2, {1, 0, 0, 0, 0});
    EXPECT_EQ(second->TEAM_SKILL().TABLE()->Id, 2001);
    second->SetTeamSkill(2002);
    EXPECT_EQ(team(2, {3, 0, 0, 0, 0})->TEAM_SKILL().TABLE()->Id, 2002);
    // Three slots joined by bars, of which team 2 writes the second. The choice of 2002 has
    // survived the reply in between.
    EXPECT_EQ(stored().getText("teamskill"), "0|2002|0");
}

// One opponent in the replies of all contents.
template <class Reply>
Reply opponent(const Serials& places, const Serials& characters) {
    Reply reply;
    reply.placeNo1 = places[0], reply.placeNo2 = places[1], reply.placeNo3 = places[2];
    reply.leaderSn = places[1];
    // The last two digits of a serial give the character id, so 503 is character 3. These records
    // may come in another order than the places.
    for (const int64_t sn : characters)
        reply.characters.push_back({.sn = sn, .characterId = static_cast<int>(sn % 100), .level = 1});
    return reply;
}

template <class Reply>
void meets(TeamCharacterInfoData_PVP& team) {
    const auto ids = [&] { return std::array{team.GetCharacterId(0), team.GetCharacterId(1), team.GetCharacterId(2)}; };
    team.ConvertTeamCharacterInfoData(opponent<Reply>({501, 502, 503}, {503, 501, 502}));
    EXPECT_EQ(ids(), (std::array{1, 2, 3}));
    EXPECT_EQ(team.LeaderSn, 502);
    const int power = team.TeamSnumPowerData.battlePower;
    EXPECT_GT(power, 0);
    // Serial 550 becomes character id 50, which does not get into the team: 503 moves up, and as
    // 550 was the leader, the first member 501 takes over.
    team.ConvertTeamCharacterInfoData(opponent<Reply>({501, 550, 503}, {503, 501, 550}));
    EXPECT_EQ(ids(), (std::array{1, 3, 0}));
    EXPECT_EQ(team.LeaderSn, 501);
    EXPECT_LT(team.TeamSnumPowerData.battlePower, power);
    // With no places set, the members stand in the order of the character list.
    team.ConvertTeamCharacterInfoData(opponent<Reply>({0, 0, 0}, {503, 501}));
    EXPECT_EQ(ids(), (std::array{3, 1, 0}));
}

TEST_F(Teams, OpponentsOfEveryContentStandAtTheirPlaces) {
    TeamCharacterInfoData_PVP team;
    meets<ResMainLeagueBattleIn>(team);
    meets<ResAwayGameEnemyInfo>(team);
    meets<ResFriendlyBattleTeamInfo>(team);
    meets<ResGuildBattleIn>(team);
}

TEST_F(Teams, ALeagueBotComesFromItsTable) {
    TeamCharacterInfoData_PVP team;
    ResMainLeagueBattleIn reply;
    reply.isBot = true;
    team.ConvertTeamCharacterInfoData(reply);
    EXPECT_EQ(team.TeamSnumPowerData.battlePower, 0);
    // A bot's team depends on userSn, so it has to be set before the conversion; the reply brings
    // no characters, and without the serial the power stays 0.
    team.userSn = 5;
    team.ConvertTeamCharacterInfoData(reply);
    EXPECT_EQ(team.m_PlaceSnNo(), (Serials{101, 102, 104, 105, 0}));
    EXPECT_EQ(team.GetCharacterInfoByPosition(2)->Level, 7);
    EXPECT_EQ(team.userLevel, 33);
    EXPECT_EQ(team.teamMarkId, 8);
    EXPECT_TRUE(team.m_IsBot);
}

TEST_F(Teams, ARewardLeavesWhatACharacterHasGrown) {
    const auto grown = std::make_shared<UserCharacterInfo>();
    user().CreateEquipment({.sn = 40, .itemId = 1});
    grown->ConvertUserCharacterData(UserCharacter{.sn = 3,
                                                  .characterId = 3,
                                                  .level = 5,
                                                  .offenceSkillLevel = 4,
                                                  .transcendGrade = 2,
                                                  .awaken = {7},
                                                  .armorSn = 40});
    user().SetUserCharacterData(grown);
    const RewardDatabase rewards{.goodsList = {{1, 500, 0}},
                                 .characterList = {{.sn = 3, .characterId = 3, .level = 6, .exp = 90}, {.sn = 50}},
                                 .subItemList = {{7, 12}}};
    user().SetResDataItem(rewards);
    // The reward is merged into the existing object, so pointers held elsewhere still see the
    // change. Skill level, awaken slots and armor are not named in the reward and keep their
    // values.
    EXPECT_EQ(user().GetUserCharacter(3), grown);
    EXPECT_EQ(grown->Level, 6);
    EXPECT_EQ(grown->SpecialSkillLevel, 4);
    EXPECT_EQ(grown->AwakenSlot, std::vector{7});
    EXPECT_EQ(grown->GetUserEquipmentInfoSn(PARTS::ARMOR), 40);
    EXPECT_FALSE(user().GetUserCharacter(50));

    RewardDatabase battle{.goodsList = {{1, 550, 0}}, .subItemList = {{7, 15}, {8, 2}}};
    // Replies carry new totals, and this call rewrites them in place as gains: 550 - 500 = 50 and
    // 15 - 12 = 3. Item 8 was not there before, so its whole total of 2 is the gain.
    user().SetResDataItemAndCharacter(battle);
    EXPECT_EQ(battle.goodsList[0].goodsCount, 50);
    EXPECT_EQ(battle.subItemList[0].itemCount, 3);
    EXPECT_EQ(battle.subItemList[1].itemCount, 2);
    user().SetUserCharacterLevelUp({{.sn = 3, .level = 8, .exp = 100}, {.sn = 60, .level = 2}});
    EXPECT_EQ(grown->Level, 8);
    EXPECT_EQ(grown->TotalExp, 100);
}

TEST_F(Teams, RecordedRepliesOfALeagueEvening) {
    const auto opponent = engine::fromJson<ResMainLeagueBattleIn>(R"({"level":12,"teamMarkId":4,"leaderSn":701,
        "placeNo1":700,"placeNo2":701,"characters":[{"sn":701,"characterId":2,"level":3,"armorSn":9},
        {"sn":700,"characterId":1,"level":1}],"equip_items":[{"sn":9,"itemId":1,"level":1}],"battlePower":0})");
    auto& league = account().competitionData.LeagueData;
    league.SetLeageData(*engine::fromJson<ResMainLeagueTargetList>(
        R"({"resetCount":2,"winningStreak":3,"targets":[{"userSn":44,"name":"Comets","tierId":6}]})"));
    league.SetTargetData(league.targetList.at(0));
    league.targetTeamInfoData.ConvertTeamCharacterInfoData(*opponent);
    auto end = engine::fromJson<ResMainLeagueBattleEnd>(R"({"winningStreak":4,"rewardDatabase":{
        "goodsList":[{"goodsId":1,"goodsCount":1250}],"subItemList":[{"itemId":7,"itemCount":3}]}})");
    // Must come before the reward: gold goes from 1000 to the total 1250, and just the difference
    // of 250 is shown.
    user().teamInfoData.SetGoodsData(GoodsId::GOLD, 1000);
    user().SetResDataItemAndCharacter(end->rewardDatabase);

    std::string shown =
        engine::format("{0}, level {1}, power {2}\n", league.targetTeamInfoData.userName,
                       league.targetTeamInfoData.userLevel, league.targetTeamInfoData.TeamSnumPowerData.battlePower);
    for (const UserGoods& gain : end->rewardDatabase.goodsList)
        shown += engine::format("{0} +{1}\n", engine::enumName(GoodsId(gain.goodsId)), gain.goodsCount);
    for (const UserSubItem& gain : end->rewardDatabase.subItemList)
        shown += engine::format("item {0} +{1}\n", gain.itemId, gain.itemCount);
    // Power 300 is worked out from the members, as the reply itself says battlePower 0.
    EXPECT_EQ(shown, "Comets, level 12, power 300\nGOLD +250\nitem 7 +3\n");
}

TEST_F(Teams, PromotionsThatNobodyHasSeenAreShownTogether) {
    auto& league = account().competitionData.LeagueData;
    league.SetUserInfo({.currentTierId = 8, .prevMaxTierId = 9, .rewardDatabase = {.goodsList = {{1, 50}}}});
    league.SetUserInfo({.currentTierId = 7, .prevMaxTierId = 8, .rewardDatabase = {.goodsList = {{1, 70}, {2, 5}}}});
    // The best earlier tier stays from the first promotion, the current tier comes from the
    // second, and goods add up by id: 50 + 70 = 120.
    EXPECT_EQ(league.UserInfo.prevMaxTierId, 9);
    EXPECT_EQ(league.UserInfo.currentTierId, 7);
    EXPECT_EQ(engine::toJson(RewardDatabase{.goodsList = {{1, 120}, {2, 5}}}), engine::toJson(league.rewardData));
}

TEST_F(Teams, WhatIsSoldLeavesTheAccount) {
    set(T::JItem_Equip, R"({"Id":1,"Parts":1})");
    user().CreateEquipment({.sn = 40, .itemId = 1});
    const UserEquipmentPtr item = user().GetUserEquipmentItem(40);
    const UserCharacterPtr wearer = user().GetUserCharacter(3);
    wearer->SetEquipment(40);
    // Items are matched by object and not by serial: the null is skipped, and a copy with serial
    // 40 deletes nothing.
    user().DeleteEquipItemList(UserEquipments{nullptr, std::make_shared<UserEquipmentInfoData>(*item)});
    EXPECT_TRUE(user().GetUserEquipmentItem(40));
    user().DeleteEquipItemList(UserEquipments{item});
    EXPECT_FALSE(user().GetUserEquipmentItem(40));
    // Deleting also takes the item off its wearer, or the slot would name an item that is gone.
    EXPECT_EQ(wearer->GetUserEquipmentInfoSn(PARTS::ARMOR), 0);

    user().SetUserCharacterSortList({wearer, user().GetUserCharacter(4)});
    user().DeleteUserCharacterList({wearer});
    EXPECT_FALSE(user().GetUserCharacter(3));
    EXPECT_EQ(user().GetUserCharacterSortList().size(), 1u);

    for (const int id : {1, 3}) user().CreateUserSubItem(UserSubItem{id, 1});
    const UserItemPtr unknown = std::make_shared<UserItemInfoData>(UserSubItem{2, 1});
    user().DeleteUserSubItem({user().GetUserItem(1), unknown, user().GetUserItem(3)});
    EXPECT_FALSE(user().GetUserItem(1));
    // The unowned item 2 ends the deletion: item 1 before it is gone, item 3 after it stays.
    EXPECT_TRUE(user().GetUserItem(3));
}

}  // namespace
}  // namespace zorvane
