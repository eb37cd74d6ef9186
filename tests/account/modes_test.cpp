/*
 * Runs the teams of raid, athletic and relay modes, the club, the presets and the chat store
 * against small table rows and replies built by hand. The team tests change a team, look at the
 * text kept on the device, and let a reload or a second object read it back. That text belongs to
 * the account named by friendCode, so switching the code must switch the teams. Characters sold in
 * between have to leave their seats, and the lead has to pass on.
 */
#include <gtest/gtest.h>

#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/equip_presets.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/areas/zv_user_data_chat.h"
#include "game/account/models/user_equipment_info_data.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_application.h"
#include "game/net/protocol/raid_records.h"
#include "game/tables/ui_text.h"
#include "tests/account/roster.h"

namespace zorvane {
namespace {

// The teams of single modes, the league, the club and the presets.
struct Modes : Roster {
    // An empty seat becomes 0, so a comparison covers the position of each member and the gaps as
    // well.
    static Serials serials(const UserCharacters& members) {
        Serials result;
        for (const UserCharacterPtr& member : members) result.push_back(member ? member->Sn : 0);
        return result;
    }
    // Takes the character out of the account only through the user; the tests then call the team's
    // own refresh before they look at its seats.
    static void sell(int64_t sn) { user().DeleteUserCharacterList({user().GetUserCharacter(sn)}); }
};

TEST_F(Modes, RaidTeamsStayOnTheDeviceForEachTypeOfRaid) {
    set(T::JRaidStage, R"({"Id":10,"RaidStageGroupId":1},{"Id":20,"RaidStageGroupId":2})");
    set(T::JRaidStadium, R"({"Id":1,"RaidStageGroupId":1,"RaidType":1},{"Id":2,"RaidStageGroupId":2,"RaidType":2})");
    RaidGameTeamInfo raid;
    // The raid type is found through the tables: stage 10 has group 1, whose stadium row has type
    // 1, while stage 20 leads over group 2 to type 2.
    raid.SetRaidStageData(10, 3);
    EXPECT_EQ(raid.TEAM_SKILL().TABLE()->Id, 2001);
    EXPECT_EQ(stored().getText("RaidTeamNormalSkill"), "2001");
    // Four members fill a row of five seats, the last one stored as 0. The first to join leads,
    // and the leader text has one entry for each of three teams.
    raid.JoinRaidTeam(0, {1, 2, 3, 4});
    EXPECT_EQ(stored().getText("RaidTeamNormal0"), "1,2,3,4,0,");
    EXPECT_EQ(stored().getText("RaidTeamNormalLeader"), "1,0,0,");
    raid.RemoveRaidTeam(0, 1);
    EXPECT_EQ(raid.GetLeader(0), 2);
    // With 1 removed and 2 and 3 sold, only 4 is left. The refresh must move it to the first seat
    // and make it leader, and the battle points then equal its power alone.
    for (const int sn : {2, 3}) sell(sn);
    raid.RefreshTeamMember();
    EXPECT_EQ(serials(raid.TeamMemberData()[0]), (Serials{4, 0, 0, 0, 0}));
    EXPECT_EQ(raid.GetLeader(0), 4);
    EXPECT_EQ(raid.BATTLE_POINT(), user().GetUserCharacter(4)->BATTLE_POWER());

    raid.SetRaidStageData(20, 1);
    EXPECT_EQ(raid.RAID_TYPE(), eRaidType::REINFORCE);
    raid.SetTeamSkill(2002);
    raid.JoinRaidTeam(2, {5, 6});
    raid.SetLeader(2, 6);
    // A new object has nothing but the stored text to go by, so members, leader and skill must all
    // have been saved by the calls above.
    RaidGameTeamInfo restarted;
    restarted.SetRaidStageData(20, 1);
    EXPECT_EQ(serials(restarted.TeamMemberData()[2]), (Serials{5, 6, 0, 0, 0}));
    EXPECT_EQ(restarted.GetLeader(2), 6);
    EXPECT_EQ(restarted.TEAM_SKILL().TABLE()->Id, 2002);
    // Back on the first type, leader 4 and skill 2001 show that the changes made for the second
    // type went to entries of their own.
    restarted.SetRaidStageData(10, 1);
    EXPECT_EQ(restarted.GetLeader(0), 4);
    EXPECT_EQ(restarted.TEAM_SKILL().TABLE()->Id, 2001);
    // Teams are numbered 0 to 2, so joining team 3 must be ignored and its leader reads as 0.
    restarted.JoinRaidTeam(3, {1});
    EXPECT_EQ(restarted.GetLeader(3), 0);
}

TEST_F(Modes, TheAthleticTeamClosesItsGapsAndKeepsALeader) {
    // Zeros, the unknown serial 77 and the unreadable x are all skipped; 5 and 6 move to the front
    // and 5 takes the lead.
    stored().setText("AthleticTeam", "0,77,0,5,x,6");
    AthleticTeamInfo athletic;
    athletic.LoadTeam();
    EXPECT_EQ(serials(athletic.TeamMemberData()), (Serials{5, 6, 0, 0, 0, 0}));
    EXPECT_EQ(athletic.TEAM_LEADER(), 5);
    // Joining replaces the whole team instead of adding to it, so 5 and 6 are gone.
    athletic.JoinTeam({1, 2, 3});
    EXPECT_EQ(stored().getText("AthleticTeam"), "1,2,3,0,0,0,");
    // 5 is no longer a member and its removal changes nothing. Removing 1 passes the lead to 2,
    // which is stored at once.
    athletic.RemoveTeam(5);
    athletic.RemoveTeam(1);
    EXPECT_EQ(stored().getText("AthleticTeamLeader"), "2");
    EXPECT_EQ(athletic.TEAM_MARK(), 100);
    athletic.SetTeamMark(7);
    EXPECT_EQ(stored().getText("keyAthleticTeamMark_F"), "7");
    // The mark's key ends in the friend code, so under another code the mark falls back to 100,
    // the value read when none was set.
    user().teamInfoData.friendCode = "G";
    EXPECT_EQ(athletic.TEAM_MARK(), 100);
}

TEST_F(Modes, AnotherAccountOfTheDeviceFindsNoTeamsOfTheFirst) {
    set(T::JRaidStage, R"({"Id":10,"RaidStageGroupId":1})");
    set(T::JRaidStadium, R"({"Id":1,"RaidStageGroupId":1,"RaidType":1})");
    RaidGameTeamInfo raid;
    raid.SetRaidStageData(10, 1);
    raid.JoinRaidTeam(0, {1, 2});
    AthleticTeamInfo athletic;
    athletic.JoinTeam({1, 2});
    RelayGameTeamInfo relay;
    relay.SetMember(0, 0, user().GetUserCharacter(1));
    relay.SaveMember();
    ZorvaneApplication::Instance()->SetTeamSkill_ID(1, 2002, 1);
    // The first round finds what was saved above, the second sees an account without teams, and
    // the third proves that the writes made as G left those of F alone.
    for (const auto& [account, leader] : {std::pair("F", 1), {"G", 0}, {"F", 1}}) {
        user().teamInfoData.friendCode = account;
        raid.LoadTeam();
        // These two objects outlive the change of account and must load again after it; the relay
        // team is built anew in each round instead.
        athletic.LoadTeam();
        EXPECT_EQ(raid.GetLeader(0), leader);
        EXPECT_EQ(athletic.TEAM_LEADER(), leader);
        EXPECT_EQ(bool(RelayGameTeamInfo().GetLeaderData()), leader == 1);
        EXPECT_EQ(ZorvaneApplication::Instance()->GetTeamSkill_ID(1), leader * 2002);
        if (leader == 1) continue;
        raid.JoinRaidTeam(0, {2});
        ZorvaneApplication::Instance()->SetTeamSkill_ID(1, 2001, 1);
    }
}

TEST_F(Modes, TheRelaySquadIsKeptUntilTheServerHasIt) {
    {
        RelayGameTeamInfo relay;
        relay.SetMember(0, 0, user().GetUserCharacter(1));
        relay.SetMember(1, 1, user().GetUserCharacter(2));
        // There are four rows, 0 to 3, so row 4 is refused and serial 3 never reaches the stored
        // text.
        relay.SetMember(4, 0, user().GetUserCharacter(3));
        relay.SaveMember();
        EXPECT_EQ(stored().getText("keyRelayMember"), "1,0,0|0,2,0|0,0,0|0,0,0");
    }
    RelayGameTeamInfo relay;
    // An empty seat is still an object with an index. Indexes run across the rows first, seat * 4
    // + row, so row 1, seat 0 is 1 and row 1, seat 2 is 9.
    EXPECT_EQ(relay.GetMember(1, 0)->m_index, 1);
    EXPECT_TRUE(relay.GetLeaderData()->m_isLeader());
    EXPECT_EQ(relay.GetWorldState(), eRelayState::Ready);
    relay.SetMember(0, 1, user().GetUserCharacter(4));
    // The lead passes from 1 to 4 within the first row. Once 4 is sold too there is no leader,
    // although 2 still stands in the second row, where it moves up to the first seat. The refresh
    // also stores the result.
    sell(1);
    relay.RefreshCharData();
    EXPECT_TRUE(relay.GetLeaderData()->m_isLeader());
    sell(4);
    relay.RefreshCharData();
    EXPECT_FALSE(relay.GetLeaderData());
    EXPECT_EQ(stored().getText("keyRelayMember"), "0,0,0|2,0,0|0,0,0|0,0,0");

    ResRelayGameTeamInfo reply;
    // Four rows of three seats give indexes 0 to 11, so 12 and -1 are dropped and three members
    // remain.
    for (const auto& [index, hp] : {std::pair(0, 0), {4, 30}, {9, 50}, {12, 9}, {-1, 9}})
        reply.characterList.push_back({.sn = 100 + index, .teamIndex = index, .characterId = 1, .level = 1, .hp = hp});
    relay.UpdateTeamInfo(reply);
    EXPECT_EQ(relay.AllCharList().size(), 3u);
    EXPECT_EQ(relay.GetMember(1, 2)->m_charInfo->Sn, 109);
    // Indexes 0 and 4 share the first row; sorting puts the member with 30 hp ahead of the one
    // with 0.
    EXPECT_EQ(relay.TeamMemberData_Sort()[0][0]->m_Hp, 30);
    EXPECT_EQ(relay.GetWorldState(), eRelayState::Play);
    // Member 100 came with 0 hp, so with these two nobody is left standing and the world is lost.
    for (const int sn : {104, 109}) relay.GetMember(sn)->m_Hp = 0;
    EXPECT_EQ(relay.GetWorldState(), eRelayState::Fail);
}

TEST_F(Modes, ARelayWorldKnowsWhereTheSquadStandsAndHowItCameThere) {
    set(T::JRelayGameStage,
        R"({"Id":31,"WorldId":3,"GroundId":2},{"Id":30,"WorldId":3,"GroundId":1,"OpenStageId":[31]})");
    set(T::JRelayGameCheerBuff, R"({"Id":5,"GroupId":9})");
    set(T::JRelayGameCheerCard, R"({"Id":1,"CheerBuffGroupId":9,"Grade":4})");
    RelayGameTeamInfo relay;
    EXPECT_FALSE(relay.GetStageLastClear());
    relay.SetStageList({{.groundId = 1, .worldId = 3, .stageId = 30}, {.groundId = 2, .worldId = 3, .stageId = 31}});
    EXPECT_EQ(relay.CURRENT_STAGE_ID(), 30);
    relay.IS_SERVER_TEAM_DATA = true;
    // Buff 5 belongs to group 9, and the cheer card of that group has grade 4, so one card is
    // expected.
    relay.SetStage({.groundId = 1, .worldId = 3, .stageId = 30, .buffId = 5, .isClear = 1, .isStay = 1, .clearNum = 1});
    EXPECT_EQ(relay.GetWorldState(), eRelayState::Play);
    ASSERT_EQ(relay.LIST_BUFF_CARD.size(), 1u);
    EXPECT_EQ(relay.LIST_BUFF_CARD[0].GRADE(), 4);
    // Stage 31 opens no further stage, so clearing it completes the world. The stay moves here and
    // must be taken from stage 30.
    relay.SetStage({.groundId = 2, .worldId = 3, .stageId = 31, .isClear = 1, .isStay = 1, .clearNum = 3});
    EXPECT_EQ(relay.GetWorldState(), eRelayState::Complete);
    EXPECT_EQ(relay.GetStageInfo(30)->isStay, 0);
    // The stay stage is the list's own entry and no copy, so a change made through it shows up
    // when the stage is looked up.
    relay.GetStayStageInfo()->buffId = 7;
    EXPECT_EQ(relay.GetStageInfo(31)->buffId, 7);
    // The higher clearNum, 3 against 1, decides which clear was the last. The path holds ground 1
    // but not ground 2, where the squad now stands.
    EXPECT_EQ(relay.GetStageLastClear()->stageId, 31);
    EXPECT_EQ(relay.GetStageClearPath_Ground(), std::vector{1});

    ZorvaneTimeManager::Instance()->SetServerNowTime(engine::moment(2026, 5, 4, 15, 30));
    relay.WORLD_RESET_TIME = engine::moment(2026, 5, 4, 10);
    // After a reset today the next one waits for midnight: from 15:30 that is 8.5 hours, or 510
    // minutes. A reset on the day before leaves nothing to wait for.
    EXPECT_NEAR(relay.GetWorldResetAbleTime().totalMinutes(), 510, 0.1);
    relay.WORLD_RESET_TIME = engine::moment(2026, 5, 3, 23);
    EXPECT_EQ(relay.GetWorldResetAbleTime(), engine::TimeSpan());
}

TEST_F(Modes, ClubsGrowByTheirLevels) {
    set(T::JClubLevel, R"({"Id":1,"CurrentLv":1,"RequireExp":100,"AddMaxMember":1},
        {"Id":2,"CurrentLv":2,"RequireExp":200,"AddMaxMember":2},{"Id":3,"CurrentLv":3,"RequireExp":300,"AddMaxMember":3})");
    set(T::JClubSetting, R"({"DefaultClubMemberCount":20})");
    UserData_Club club;
    struct {
        int level, exp, now, next;
    } cases[] = {{1, 40, 40, 100}, {2, 150, 50, 200}, {2, 20, 0, 200}, {3, 900, 0, 200}};
    // Exp is a total: at level 2, 150 less the 100 of level 1 gives 50, and 20 gives 0 instead of
    // a negative number. Level 3 is the last row and shows 0 of 200 however far 900 goes beyond
    // it.
    for (const auto& [level, exp, now, next] : cases) {
        club.SetInfo(GuildInfo{.level = level, .exp = exp});
        EXPECT_EQ(club.GetNowExp(), now) << level << " " << exp;
        EXPECT_EQ(club.GetNextExp(), next) << level << " " << exp;
    }
    // Level 1 stays at the default 20 although its row adds 1; level 3 comes to six more.
    EXPECT_EQ(club.GetMaxMember(1), 20);
    EXPECT_EQ(club.GetMaxMember(3), 26);
}

TEST_F(Modes, ClubMissionsEndWithTheClub) {
    set(T::JClubMission, R"({"Id":1,"Count":3},{"Id":2,"Count":1})");
    UserData_Club club;
    club.SetInfo(GuildInfo{.level = 1});
    // Mission 9 has no table row and is left out; mission 1 stands at 2 of 3, so nothing is new
    // yet.
    club.SetMission({{.missionId = 1, .count = 2}, {.missionId = 9, .count = 5}});
    EXPECT_EQ(club.GetMissionList().size(), 1u);
    EXPECT_FALSE(club.isNewIcon());
    // Mission 1 reaches its 3 and lights the icon. Mission 2 is not in the list, and its update
    // must not count, or the icon would stay on after mission 1 is rewarded.
    club.UpdateMission({{.missionId = 1, .count = 3}, {.missionId = 2, .count = 5}});
    EXPECT_TRUE(club.isNewIcon());
    club.SetMissionRewardCompleted(1);
    club.SetMissionRewardCompleted(8);
    EXPECT_FALSE(club.isNewIcon());
    club.SetMission({{.missionId = 2}, {.missionId = 1}});
    EXPECT_EQ(club.GetMissionList().at(0).id, 2) << "in the server's order";
    // An empty record means no club, and the missions go with it.
    club.SetInfo({});
    EXPECT_TRUE(club.GetMissionList().empty());
}

TEST_F(Modes, ADefenceTeamLosesWhoWasSold) {
    ClubBattleInfo battle;
    ResGetGuildBattleTeam reply;
    // 77 is not in the roster: its place closes up, and as it was also the leader, the lead falls
    // to 1, the first member found.
    reply.placeNo1 = 77, reply.placeNo2 = 1, reply.placeNo4 = 2, reply.leaderSn = 77;
    const TeamPtr team = battle.SetDefTeamInServer(reply);
    EXPECT_EQ(team->m_PlaceSnNo(), (Serials{1, 2, 0, 0, 0}));
    EXPECT_EQ(team->LeaderSn, 1);
    EXPECT_EQ(battle.MatchRemainTime(), 0);
    // Members are sorted by battle power, highest first, so b with 5 comes before a with 3.
    const ClubBattleClubInfo club({}, {{.friendCode = "a", .battlePower = 3}, {.friendCode = "b", .battlePower = 5}});
    EXPECT_EQ(club.m_listTeam[0].friendCode, "b");
    EXPECT_EQ(club.TotalBattlePoint(), 8);
    EXPECT_FALSE(club.GetMemberInfo("c"));
}

TEST_F(Modes, PresetsTellWhereAnItemIsUsed) {
    const auto preset = [](int tab, int slot, int64_t armor) {
        PreSetInfo made;
        made.tabId = tab, made.slotId = slot, made.armorSn = armor;
        return made;
    };
    EquipPresets presets;
    EXPECT_FALSE(presets.IsPresetTabButtonLock(1));
    EXPECT_TRUE(presets.IsPresetTabButtonLock(2));
    // Receiving a preset for tab 2 unlocks it, even with no armor in it. Item 8 is used in tab 0,
    // slots 1 and 3, and in tab 1, slot 2, which makes one entry per tab.
    presets.SetPresetInfo({preset(0, 1, 8), preset(0, 2, 0), preset(1, 2, 8), preset(0, 3, 8), preset(2, 1, 0)});
    EXPECT_FALSE(presets.IsPresetTabButtonLock(2));
    const auto uses = presets.GetEquipPresetTabSlotInfo(8, PARTS::ARMOR);
    ASSERT_EQ(uses.size(), 2u);
    EXPECT_EQ(uses[0].slotIds, (std::vector{1, 3}));
    EXPECT_TRUE(presets.GetEquipPresetTabSlotInfo(8, PARTS::RING).empty());
    // An update changes presets already known; tab 5 was never received, so it is not added and
    // stays locked.
    presets.UpdatePresetData({preset(0, 1, 9), preset(5, 1, 9)});
    EXPECT_EQ(presets.GetPresetInfo(0, 1)->armorSn, 9);
    EXPECT_TRUE(presets.IsPresetSlotLock(5, 1));
    presets.UpdatePresetTabName(0, "Best");
    // Slot names belong to a tab and slot together, so slot 2 of tab 1 keeps its empty name.
    presets.UpdatePresetSlotName(0, 2, "Second");
    EXPECT_EQ(presets.GetPresetTabName(0), "Best");
    EXPECT_EQ(presets.GetPresetInfo(0, 2)->slotName, "Second");
    EXPECT_EQ(presets.GetPresetInfo(1, 2)->slotName, "");
    EXPECT_EQ(presets.GetPresetTabName(7), "");
}

TEST(ChatStore, KeepsTheLatestOfEachTypeAndDropsAFormerChannel) {
    zvUserData_Chat chat;
    chat.ChangeChannelNo(1);
    chat.PushMsgToChatDataList({.m_ChatType = eChatType::NOTICE});
    // Ten messages are kept for each type: of twelve, 0 and 1 are dropped, and with the notice
    // there are eleven.
    for (int i = 0; i < 12; ++i)
        chat.PushMsgToChatDataList({.m_ChatType = eChatType::NORMAL, .m_Text = std::to_string(i)});
    // Entering the same channel again must drop nothing; only the move to 2 clears messages.
    chat.ChangeChannelNo(1);
    EXPECT_EQ(chat.GetChatMsgList_All().size(), 11u);
    EXPECT_EQ(*chat.GetChatMsgList_Type(eChatType::NORMAL).at(0).m_Text, "2");
    chat.ChangeChannelNo(2);
    EXPECT_EQ(chat.GetChatMsgList_All().size(), 1u);
}

}  // namespace
}  // namespace zorvane
