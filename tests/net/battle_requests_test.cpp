/*
 * Drives the request functions for side stories, trials, away games, raids, relays, leagues and
 * club battles against the fixture's server. A table row compares the request that goes out, what
 * the callback hears for different kinds of answer and, where given, the account or game state
 * left behind. setTable fills the game tables before check runs, since some handlers look up the
 * ids that an answer names. Cases that do not fit a row follow check as single attempts, and some
 * of these read game state that the table run has left.
 */
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/net/requests/athletic_requests.h"
#include "game/net/requests/away_requests.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/net/requests/raid_requests.h"
#include "game/net/requests/relay_requests.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/trial_requests.h"
#include "tests/net/requests_fixture.h"

namespace zorvane {

namespace {

using namespace steps;
using namespace testPhotonServer;

using BattleRequests = RequestsTest;

// Goes out as battleResult:1 in the end requests below.
constexpr BattleResult kWin = BattleResult::WIN;
// The requests carry this map as an array of six counters, so the single entry of 3 under Pass
// becomes battleCount:[0,0,0,0,3,0]. Counts missing from the map are still sent as zeros, which
// keeps the positions fixed.
const BattleCountMap kPasses{{BattleCount::Pass, 3}};

TEST_F(BattleRequests, TheSideStory) {
    // Entering stage 5 must leave curSubStoryData at the entry with Id 5, so that entry has to
    // exist.
    setTable(TABLEDATA::JSubStoryStage, "{'Id':5}");
    // A row holds the call, the request as protocol number and body, the answer's body, the texts
    // the callback must hear and, optionally, a condition on the state. The texts, divided by
    // bars, stand for a refusal with 502, a success without a body and a success with the row's
    // body. The battle end shows all three: 502 4603 body, 0 4603 '' and 0 4603 body. The empty
    // success is a case of its own because some callbacks report false for it and others true.
    check({
        {[&] { RequestSubStoryStageBattleIn(1, 5, hear); }, "4601 {selectTeamNo:1,stageId:5}", "'any':1",
         "!false | true | true", [&] { return game().curSubStoryData->Id == 5; }},
        {[&] {
             // The distinct numbers, 1 to 3 and 4 to 6, let the expected body tell the condition
             // ids from the values if the two lists were ever swapped.
             RequestSubStoryStageBattleEnd(5, kWin, {1, 2, 3}, {4, 5, 6}, kPasses, hear);
         },
         "4603 {battleResult:1,battleCount:[0,0,0,0,3,0],stageId:5,conditionId:[1,2,3],conditionValue:[4,5,6]}",
         "'any':1", "502 4603 body | 0 4603 '' | 0 4603 body"},
        {[&] { RequestSubStoryShopList(hear); }, "4604", "'any':1", "!4604 502 none | 4604 0 none | 4604 0 *"},
        {[&] { RequestSubStoryShopBuy(3, hear); }, "4605 {shopId:3}", bundle, "!4605 502 | 4605 0 | 4605 0", rewarded},
    });
}

TEST_F(BattleRequests, Trials) {
    // The requests ask for 11 while the start answers of tower and daily battle name 12. With both
    // ids in the table, the conditions can tell which of the two was followed.
    setTable(TABLEDATA::JChallengeTower, "{'Id':11},{'Id':12}");
    setTable(TABLEDATA::JWeeklyGameStage, "{'Id':11},{'Id':12}");
    // Battle starts treat a success without a body like a refusal: both are heard as false -1, and
    // it takes a body to get the id. The battle-in calls hear true for either kind of success.
    check({
        {[&] { RequestChallengeTowerList(hear); }, "1100", "'towerTicket':4,'lastClearTowerId':9",
         "!1100 502 | 1100 0 | 1100 0",
         [&] { return header().GetGoodsCount(GoodsId::TOWER_TICKET) == 4 && game().ChallengeTowerLastClearID == 9; }},
        {[&] { RequestChallengeTowerBattleIn(1, 11, hear); }, "1101 {selectTeamNo:1,towerId:11}", "'any':1",
         "!false | true | true"},
        {[&] { RequestChallengeTowerBattleStart(11, hear); }, "1102 {towerId:11}", "'towerId':12",
         "!false -1 | false -1 | true 12",
         [&] { return isRule(eInGameRule::INGAME_CHALLENGE_TOWER) && game().ChallengeTowerData->Id == 12; }},
        {[&] { RequestChallengeTowerBattleEnd(11, kWin, kPasses, hear); },
         "1104 {battleResult:1,battleCount:[0,0,0,0,3,0],towerId:11}", "'any':1",
         "502 1104 body | 0 1104 '' | 0 1104 body"},
        {[&] { RequestChallengeTowerSweepReward(11, hear); }, "1106 {towerId:11}", bundle,
         "!false none | false none | true 50", [&] { return header().GetGoodsCount(GoodsId::TOWER_TICKET) == 0; }},
        {[&] { RequestChallengeWeeklyList(hear); }, "1200", "'any':1", "!502 1200 none | 0 1200 none | 0 1200 *"},
        {[&] { RequestChallengeDailyBattleIn(1, 11, hear); }, "1201 {selectTeamNo:1,dungeonId:11}", "'any':1",
         "!false | true | true"},
        {[&] { RequestChallengeDailyBattleStart(11, hear); }, "1202 {dungeonId:11}", "'dungeonId':12",
         "!false -1 | false -1 | true 12",
         [&] {
             // The answer names dungeon 12 and the callback hears 12, yet the data kept is that of
             // dungeon 11, the one asked for. The tower start differs: there the callback and
             // ChallengeTowerData both follow the answer's 12.
             return isRule(eInGameRule::INGAME_CHALLENGE_DailyBattle) && game().ChallengeDailyBattleData->Id == 11;
         }},
        {[&] { RequestChallengeWeeklyBattleEnd(11, kWin, kPasses, hear); },
         "1204 {battleResult:1,battleCount:[0,0,0,0,3,0],dungeonId:11}", "'any':1",
         "502 1204 body | 0 1204 '' | 0 1204 body"},
        {[&] { RequestTeamChallengeStageList(hear); }, "6500", "'stageList':[3]", "!6500 502 | 6500 0 | 6500 0",
         [&] { return game().TeamChallengeClearStageList.size() == 1; }},
        {[&] { RequestTeamChallengeBattleIn(1, 11, hear); }, "6501 {selectTeamNo:1,stageId:11}", "'any':1",
         "!false | true | true"},
        {[&] { RequestTeamChallengeBattleStart(11, false, hear); }, "6502 {usePaidTicket:false}", "'any':1",
         "!false -1 | false -1 | true 11", [&] { return isRule(eInGameRule::INGAME_TEAM_CHALLENGE); }},
        {[&] { RequestTeamChallengeBattleEnd(11, kWin, kPasses, hear); },
         "6503 {battleResult:1,battleCount:[0,0,0,0,3,0],stageId:11}", "'any':1",
         "502 6503 body | 0 6503 '' | 0 6503 body", [&] { return game().TeamChallengeClearStageList.back() == 11; }},
        {[&] { RequestUnderGroundStadiumInfo(hear); }, "6000", "'nowStadiumId':10", "!6000 502 | 6000 0 | 6000 0",
         [&] { return game().UnderGroundStadiumLastClearID == 10; }},
        {[&] { RequestUnderGroundBattleIn(1, 11, hear); }, "6001 {selectTeamNo:1,stadiumId:11}", "'any':1",
         "!false 502 | true 0 | true 0"},
        {[&] { RequestUnderGroundBattleStart(11, hear); }, "6002", "'shoesCount':495", "!false -1 | false -1 | true 11",
         [&] {
             // Request 6002 sends no stadium id and its answer names none, so the 11 that the
             // callback hears comes from the argument of the call. The shoes must end at the
             // answer's 495.
             return isRule(eInGameRule::INGAME_CHALLENGE_UNDERGROUND) && header().GetGoodsCount(GoodsId::SHOES) == 495;
         }},
        {[&] { RequestUnderGroundBattleEnd(11, kWin, kPasses, hear); },
         "6003 {battleResult:1,battleCount:[0,0,0,0,3,0],stadiumId:11}", "'stadiumId':11",
         "502 6003 body | 0 6003 '' | 0 6003 body", [&] { return game().UnderGroundStadiumLastClearID == 11; }},
    });
    // The refusal's own number reaches the callback: 3101 here, where the row above heard 502. A
    // caller can thus tell a stadium that is not reset from another refusal.
    EXPECT_EQ(
        attempt([&] { RequestUnderGroundBattleIn(1, 11, hear); }, ResponseResult::UNDERGROUND_STADIUM_NOT_RESET, ""),
        "false 3101");
    // The answer is a success and names stage 12, but the battle reported is a lost one.
    attempt([&] { RequestTeamChallengeBattleEnd(12, BattleResult::LOSE, {}, hear); }, ResponseResult::OK,
            "'stageId':12");
    // Stage 3 comes from the stage list row and 11 from the won battle. A list that took in every
    // finished battle would also hold 12, so clearing has to depend on the result and not on the
    // answer alone.
    EXPECT_EQ(game().TeamChallengeClearStageList, (std::vector{3, 11}));
}

TEST_F(BattleRequests, AwayGames) {
    // A ticket counts as held when its serial can be looked up; a null lookup is how the rows
    // prove that one was removed.
    const auto holds = [](int64_t serial) { return owned().GetUserInvitation(serial) != nullptr; };
    // Gives the account ticket 5 and makes it the current one. Rows call this inside their request
    // step, so a run starts with the ticket in hand even if the run before it sold, exchanged or
    // played it away.
    const auto hold = [] {
        owned().CrateInvitation({.ticketSn = 5});
        owned().curAwayGameTicketData = owned().GetUserInvitation(5);
    };
    // Serial 5 is the ticket in hand and 6 the one an answer brings, so a condition on both tells
    // adding from replacing. In the slot row the answer's slotCount of 2 is not stored as it
    // stands: the account must show 30 slots.
    check({
        {[&] { RequestAwayGameTicketList(hear); }, "4502", "'ticketList':[{'ticketSn':6}]",
         "!4502 502 none | 4502 0 none | 4502 0 *", [&] { return holds(6); }},
        {[&] {
             // The appended tickets must join those already held, so 5 and 6 are both found
             // afterwards. An empty success is heard as true here, but without a list.
             hold();
             RequestAwayGameTicketAppendList(50, hear);
         },
         "4508 {shouldRequestIndex:50}", "'ticketList':[{'ticketSn':6}]", "!false none | true none | true *",
         [&] { return holds(5) && holds(6); }},
        {[&] {
             // A sale counts once an answer with a body confirms it; the empty success is heard as
             // false none, like a refusal. With the body, ticket 5 is gone and the callback hears
             // the bundle's 50.
             hold();
             RequestAwayGameTicketSell({5}, hear);
         },
         "4503 {sellTicketSnList:[5]}", "'sellTicketSnList':[5]," + bundle, "!false none | false none | true 50",
         [&] { return !holds(5); }},
        {[&] {
             // One answer does three things: it brings ticket 6, removes ticket 5 and books the
             // price. They are checked together, so a half-applied exchange fails the row.
             hold();
             RequestAwayGameTicketExchange({5}, hear);
         },
         "4509 {ticketSnList:[5]}", "'ticket':{'ticketSn':6},'removeTicketSnList':[5],'updateGoods':" + price,
         "!502 body none | 0 '' none | 0 body *", [&] { return paid() && holds(6) && !holds(5); }},
        {[&] { RequestAwayGameTicketSlotExpand(hear); }, "4501", "'slotCount':2", "!4501 502 | 4501 0 | 4501 0",
         [&] { return header().CurrentInvitationSlot == 30; }},
        {[&] { RequestAwayGameScouterInfo(hear); }, "4500", "'any':1", "!false none | false none | true *"},
        {[&] { RequestAwayGameEnemyInfo(5, hear); }, "4507 {ticketSn:5}", "'teamMarkId':3",
         "!false none | false none | true *", [&] { return owned().targetTeamInfoData.teamMarkId == 3; }},
        {[&] { RequestAwayGameBattleIn(5, 2, hear); }, "4504 {selectTeamNo:2,ticketSn:5}", "'any':1",
         "!false | false | true"},
        {[&] { RequestAwayGameBattleStart(hear); }, "4505", "'any':1", "!false | false | true",
         [&] { return isRule(eInGameRule::INGAME_AWAYGAME); }},
        {[&] {
             // The match uses up its ticket: 5 must be gone and the current ticket cleared too, or
             // it would go on naming a ticket that is no longer held. The shoes end at the
             // answer's 9.
             hold();
             RequestAwayGameBattleEnd(5, kWin, kPasses, hear);
         },
         "4506 {battleResult:1,battleCount:[0,0,0,0,3,0],ticketSn:5}", "'ticketSn':6,'shoesCount':9",
         "!502 body | 0 '' | 0 body",
         [&] { return !holds(5) && !owned().curAwayGameTicketData && header().GetGoodsCount(GoodsId::SHOES) == 9; }},
    });
}

TEST_F(BattleRequests, RaidAndRelay) {
    // Stage 3 is the one relay stage in the table; stage 1, which begin puts into the run, has no
    // entry. The two stage selections below use one of each.
    setTable(TABLEDATA::JRelayGameStage, "{'Id':3,'StageType':3}");
    // Returns a reference so that a row can also overwrite the list. The answer brings stage 5
    // before stage 2, but 2 is expected in front: the stored order is not the order of arrival.
    const auto raids = []() -> auto& { return owned().RaidGameTeam.RaidStageList; };
    // Fetches the shared pointer anew on each call, because begin replaces the team object and a
    // stage answer can create one. A pointer taken once would go on showing the old run.
    const auto run = [] { return owned().RelayGameTeam; };
    // Starts a run with stage 1 and a single cheer card to choose from. The number matters:
    // answers below bring two cards, so a size of 2 proves that the list was replaced, where
    // appending would give 3.
    const auto begin = [&] {
        owned().RelayGameTeam = std::make_shared<RelayGameTeamInfo>();
        run()->SetStageList({{.stageId = 1}});
        run()->SELECT_ABLE_CHEER_CARD = {{4, 6}};
    };
    // Raid battles send a stage object with id and rank, relay battles a bare stageId. The stage
    // answer sets the reset time to its 8, while the initialization answer has no time and the run
    // must still end up with one above zero.
    check({
        {[&] { RequestRaidStageList(hear); }, "4800", "'raidStageList':[{'stageId':5},{'stageId':2}]",
         "!false | false | true", [&] { return raids().size() == 2 && raids()[0].stageId == 2; }},
        {[&] { RequestRaidBattleIn(5, 2, hear); }, "4801 {stage:{stageId:5,rank:2}}", "'any':1", "502 | 0 | 0"},
        {[&] { RequestRaidBattleStart(hear); }, "4802", "'any':1", "!false | true | true"},
        {[&] {
             // Puts rank 2 back before each run, since a success moves the entry on: the answer's
             // nextStage has stage 5 at rank 3, and the entry in the list must follow.
             raids() = {{5, 2}};
             RequestRaidBattleEnd(5, 2, kWin, kPasses, hear);
         },
         "4803 {battleResult:1,battleCount:[0,0,0,0,3,0],stage:{stageId:5,rank:2}}",
         "'nextStage':{'stageId':5,'rank':3}", "!502 4803 body | 0 4803 '' | 0 4803 body",
         [&] { return raids()[0].rank == 3; }},
        {[&] { RequestRelayGameStage(hear); }, "4700", "'resetTime':8,'stageList':[{'stageId':1}]",
         "!false | true | true", [&] { return run() && run()->GetStageInfo(1) && run()->WORLD_RESET_TIME.count == 8; }},
        {[&] { RequestRelayGameInitialization(hear); }, "4702", "'any':1", "!false | true | true",
         [&] { return run() && run()->WORLD_RESET_TIME.count > 0; }},
        {[&] {
             // There has to be a run first, for the relay team belongs to it; after the answer
             // IsSetRelayTeam must hold.
             begin();
             RequestRelayGameTeamInfo(hear);
         },
         "4701", "'characterList':[{'sn':1,'characterId':1010311,'hp':5}]", "!4701 502 | 4701 0 | 4701 0",
         [&] { return owned().IsSetRelayTeam(); }},
        {[&] {
             // The new run has neither characters nor equipment, so both lists go out empty
             // instead of being left out.
             begin();
             RequestRelayGameTeamSetting(hear);
         },
         "4710 {equipItemSnList:[],characters:[]}", "'any':1", "!false | true | true",
         [&] { return run()->IS_SERVER_TEAM_DATA; }},
        {[&] { RequestRelayGameStageBattleIn(1, hear); }, "4703 {stageId:1}", "'any':1", "!false | true | true"},
        {[&] { RequestRelayGameStageBattleStart(hear); }, "4704", "'any':1", "!false | true | true",
         [&] { return isRule(eInGameRule::INGAME_RELAYGAME); }},
        {[&] {
             // Winning marks stage 1 as cleared in the run and replaces the one card from begin
             // with the answer's two.
             begin();
             RequestRelayGameStageBattleEnd(1, kWin, kPasses, hear);
         },
         "4705 {battleResult:1,battleCount:[0,0,0,0,3,0],stageId:1,characters:[]}",
         "'stage':{'stageId':1,'isClear':1},'cheerCardList':[{},{}]", "!502 4705 body | 0 4705 '' | 0 4705 body",
         [&] { return run() && run()->StageClear(1) && run()->SELECT_ABLE_CHEER_CARD.size() == 2; }},
        {[&] { RequestRelayGameSelectStage(3, hear); }, "4706 {selectStageId:3}", bundle,
         "!false none | true none | true 50", rewarded},
        {[&] {
             // Differs from the row before in two ways: stage 1 has no table entry, and the answer
             // lists it as the stage to stay on. Stage 1 then becomes the current one, and the
             // bundle in the same answer is neither heard nor credited.
             begin();
             RequestRelayGameSelectStage(1, hear);
         },
         "4706 {selectStageId:1}", "'stageList':[{'stageId':1,'isStay':1}]," + bundle,
         "!false none | true none | true none", [&] { return run()->CURRENT_STAGE_ID() == 1 && !rewarded(); }},
        {[&] {
             begin();
             RequestRelayGameGetCheerCardList(hear);
         },
         "4707", "'cheerCardList':[{},{}]", "!4707 502 | 4707 0 | 4707 0",
         [&] { return run()->SELECT_ABLE_CHEER_CARD.size() == 2; }},
        {[&] {
             // Choosing a card closes the choice: the answer's buff 6 is stored on stage 1, and
             // the list of selectable cards is emptied, which leaves nothing to pick a second
             // time.
             begin();
             RequestRelayChearCardSelect(1, 4, hear);
         },
         "4708 {stageId:1,pickCheerCardId:4}", "'card':{'buffId':6}", "!4708 502 | 4708 0 | 4708 0",
         [&] { return run()->GetStageInfo(1)->buffId == 6 && run()->SELECT_ABLE_CHEER_CARD.empty(); }},
        {[&] { RequestRelayGameShopBuyItem(4, 2, hear); }, "4709 {shopId:4,count:2}", bundle, "!false | true | true",
         rewarded},
    });
    // A start whose success has no body must lead into the relay rules as well. Unlike the battle
    // starts of the trials, this one needs nothing from the answer.
    attempt([&] { RequestRelayGameStageBattleStart(hear); }, ResponseResult::OK, "");
    EXPECT_TRUE(isRule(eInGameRule::INGAME_RELAYGAME));
}

TEST_F(BattleRequests, Leagues) {
    // The status answer names athletic 1, so AthleticData can be found only if the table has that
    // id.
    setTable(TABLEDATA::JAthletic, "{'Id':1}");
    const auto league = []() -> auto& { return account().competitionData.LeagueData; };
    // Compared by pointer below: after a save the league must hold this very object and not a
    // copy.
    const auto team = std::make_shared<TeamCharacterInfoData>();
    // With just the supporter set, the request shows the defaults as they are sent: five zero
    // serials, leader 0 and battle power 0 beside supporterSn:7.
    team->SupportSn = 7;
    // Request 4005 has two rows because its answer may bring the score with ticket goods or a
    // reward bundle, and the two end up in different parts of the league data. A target refresh
    // takes over resetCount, while the goods in its answer must leave the account's own unchanged,
    // as !paid() demands.
    check({
        {[&] { RequestMainLeagueInfo(hear); }, "4005", "'currentScore':9,'leagueTicket':" + price, "!- | true | true",
         [&] { return paid() && league().UserInfo.currentScore == 9; }},
        {[&] { RequestMainLeagueInfo(hear); }, "4005", bundle, "!- | true | true",
         [&] { return rewarded() && league().rewardData.goodsList[0].goodsCount == 50; }},
        {[&] { RequestMainLeagueTargetList(hear); }, "4007", "'targets':[{}]", "!- | false | true",
         [&] { return league().targetList.size() == 1; }},
        {[&] { RequestMainLeageTargetRefresh(hear); }, "4008", "'resetCount':2,'updateGoods':[" + price + "]",
         "!- | - | *", [&] { return league().ResetCount == 2 && !paid(); }},
        {[&] { RequestMainLeagueHistory(hear); }, "4006", "'any':1", "!- | none | *"},
        {[&] { RequestMainLeagueRankList(hear); }, "4011", "'any':1", "!- | none | *"},
        {[&] { RequestMainLeagueRankReward(hear); }, "4009", bundle, "!- | - | true 50", rewarded},
        {[&] { RequestMainLeagueStatus(hear); }, "4010", "'isOpen':true", "!false | false | true"},
        {[&] { RequestMainLeagueTargetRefreshStatus(hear); }, "4012", "'any':1", "!none | none | *"},
        {[&] { RequestMainLeagueDefenceTeamSave(team, hear); },
         "4000 {teamCharacterSnList:[0,0,0,0,0],leaderSn:0,supporterSn:7,battlePower:0}", "'any':1",
         "!false * | false * | true *", [&] { return owned().GetLeagueTeamInfo() == team; }},
        {[&] { RequestMainLeagueDefenceTeamLoad(hear); }, "4001", "'placeNo1':2,'leaderSn':2",
         "!502 4001 none | 0 4001 none | 0 4001 *", [&] { return owned().GetLeagueTeamInfo()->LeaderSn == 2; }},
        {[&] { RequestMainLeagueBatleIn(8, hear); }, "4002 {targetSn:8}", "'any':1", "502 * | 0 none | 0 *"},
        {[&] {
             // The condition reads through this pointer, so it has to be set. A new object for
             // each run means that a support time other than 0 was written by the start itself.
             steps::header().SupporterInfo = std::make_shared<FriendInfo>();
             RequestMainLeagueBatleStart(2, 8, true, hear);
         },
         "4003 {selectTeamNo:2,targetSn:8,autoMode:true}", "'any':1", "!- | - | *",
         [&] { return isRule(eInGameRule::INGAME_MAINLEAGUE) && steps::header().SupporterInfo->lastSupportTime != 0; }},
        {[&] { RequestMainLeagueBattleEnd(kWin, 8, true, kPasses, hear); },
         "4004 {battleResult:1,battleCount:[0,0,0,0,3,0],targetSn:8,autoMode:true}", "'any':1",
         "502 4004 body | 0 4004 '' | 0 4004 body"},
        {[&] { RequestAthleticStatus(hear); }, "5100", "'athleticId':1", "!5100 502 | 5100 0 | 5100 0",
         [&] { return game().AthleticStatus && game().AthleticData; }},
        {[&] { RequestAthleticInfo(hear); }, "5101", "'any':1", "502 * | 0 none | 0 *"},
        {[&] { RequestAthleticBattleIn(hear); }, "5102", "'any':1", "502 | 0 | 0"},
        {[&] {
             // The leader is passed apart from the team but belongs to it, so serial 1 goes out
             // twice: as leaderSn and in the list.
             RequestAthleticBattleStart(1, {1, 2}, hear);
         },
         "5103 {leaderSn:1,teamCharacterSnList:[1,2]}", "'allRewardList':[{}]", "502 | 0 | 0"},
        {[&] { RequestAthleticBattleEnd(90, {3}, hear); }, "5104 {damage:90,levelIdList:[3]}", "'any':1",
         "!502 5104 body | 0 5104 '' | 0 5104 body"},
    });
    // The entry comes from the battle start, the one row whose answer has an allRewardList.
    EXPECT_EQ(game().AthleticRewardList.size(), 1u);
}

TEST_F(BattleRequests, AClosedLeagueIsToldInANotice) {
    // A refused call with the text its callback hears and the number of popups open after it.
    struct Closed {
        std::function<void()> call;
        const char* heard;
        size_t notices;
    };
    // Asking for the status stays silent, while the other four calls open one notice each. The
    // braced list lives as long as the loop, so c may refer into it.
    for (const Closed& c : {Closed{[&] { RequestMainLeagueStatus(hear); }, "false", 0},
                            Closed{[&] { RequestMainLeagueInfo(hear); }, "false", 1},
                            Closed{[&] { RequestMainLeageTargetRefresh(hear); }, "none", 1},
                            Closed{[&] { RequestMainLeagueRankReward(hear); }, "false none", 1},
                            Closed{[&] { RequestMainLeagueBatleStart(1, 1, false, hear); }, "-", 1}}) {
        EXPECT_EQ(attempt(c.call, ResponseResult::MAINLEAGUE_NOT_OPEN, ""), c.heard);
        EXPECT_EQ(size_t(windows().GetPopupCount()), c.notices) << c.heard;
        // Popups outlast an attempt. Left open, the notice of one case would be added to the next,
        // which would then count 2.
        windows().CloseAllPopup(true);
    }
}

TEST_F(BattleRequests, ClubBattles) {
    const auto battle = []() -> auto& { return account().CLUB_BATTLE; };
    // Puts the player, user 8, into a club led by boss, as its one listed member with a battle
    // power of 99.
    const auto join = [] {
        account().club.SetInfo(GuildInfo{.leaderName = "boss"});
        account().club.myMemberInfo = {.userSn = 8};
        account().club.MEMBER = {{.userSn = 8, .battlePower = 99}};
    };
    // Left at its defaults, so the saved team goes out as zeros, battlePower:0 included.
    const auto team = std::make_shared<TeamCharacterInfoData>();
    // Without a club RequestClubBattleApplyInfo sends nothing, hence the empty request text. It
    // hears 4901 0 in all three runs, even the refused one, because the server is not asked.
    check({
        {[&] { RequestClubBattleStatus(hear); }, "4900", "'nowStatus':2", "!4900 502 | 4900 0 | 4900 0",
         [&] { return battle().MATCH_STATE == eGUILD_MATCH_STATUS::FIRST_BATTLE; }},
        {[&] { RequestClubBattleApply(hear); }, "4902", "'any':1", "!false | true | true",
         [&] { return battle().STATE_APPLY; }},
        {[&] { RequestClubBattleApplyInfo(hear); }, "", "'any':1", "4901 0 | 4901 0 | 4901 0"},
        {[&] {
             // With a club the same request does go out, a refusal is heard as 502, and the totals
             // land in the battle data.
             join();
             RequestClubBattleApplyInfo(hear);
         },
         "4901", "'totalWin':3,'totalLose':1", "!4901 502 | 4901 0 | 4901 0",
         [&] { return battle().TOTAL_WIN == 3 && battle().TOTAL_LOSE == 1; }},
        {[&] {
             join();
             RequestClubBattleHomeInfo(hear);
         },
         "4906", "'memberInfo':[{'name':'boss'},{'battlePower':5}]", "!false | true | true",
         [&] {
             // The answer lists boss first and carries no member level. The owner mark has to come
             // from the name matching the club's leaderName, and the owner is expected at index 1,
             // behind the member with battle power 5.
             return battle().HOME.m_listTeam.size() == 2 &&
                    battle().HOME.m_listTeam[1].ClubMemberLevel == GuildMemberLevel::OWNER;
         }},
        {[&] { RequestClubBattleAwayInfo(hear); }, "4907", "'matchGuild':{'guildMark':4}", "!false | true | true",
         [&] { return battle().AWAY.m_ClubInfo.guildMark == 4; }},
        {[&] {
             // Saving also updates the player's own entry in the member list: its battle power
             // falls from 99 to the team's 0. Joining again puts 99 back for the next run.
             join();
             RequestClubBattleSaveTeam(team, hear);
         },
         "4912 {leaderSn:0,teamCharacterSnList:[0,0,0,0,0],battlePower:0}", "'any':1", "!false | true | true",
         [&] { return battle().GetDefTeam() == team && account().club.MEMBER[0].battlePower == 0; }},
        {[&] { RequestClubBattleLoadTeam("c", 8, true, hear); }, "4913 {useBattle:true,guildCode:c,userSn:8}",
         "'any':1", "!false none | true none | true *"},
        {[&] { RequestClubBattleIn("c", 8, hear); }, "4915 {targetGuildCode:c,targetSn:8}", "'any':1",
         "!none | none | *"},
        {[&] { RequestClubBattleStart("c", 8, hear); }, "4916 {targetGuildCode:c,targetSn:8}", "'any':1",
         "502 | 0 | 0"},
        {[&] { RequestClubBattleEnd("c", 8, kWin, kPasses, 2, hear); },
         "4917 {battleResult:1,battleCount:[0,0,0,0,3,0],targetGuildCode:c,targetSn:8,remainCount:2}", "'any':1",
         "!502 4917 body | 0 4917 '' | 0 4917 body"},
        {[&] { RequestClubBattleCurWeekRankList(hear); }, "4918", "'any':1", "!none | none | *"},
        {[&] { RequestClubBattleTotalRankList(hear); }, "4903", "'any':1", "!none | none | *"},
        {[&] { RequestClubBattleLastWeekRankList(hear); }, "4904", "'any':1", "!none | none | *"},
        {[&] { RequestGuildMatchHistory(hear); }, "4905", "'any':1", "!none | none | *"},
        {[&] { RequestGuildBattleHistory(2, hear); }, "4914 {page:2}", "'any':1", "!none | none | *"},
        {[&] { RequestHighRankGuildList(hear); }, "4909", "'any':1", "!502 none | 0 none | 0 *"},
        {[&] { RequestGuildMatchCheer("c", 60, hear); }, "4908 {guildCode:c,gold:60}", "'updateGoods':" + price,
         "!false | true | true", paid},
        {[&] { RequestGuldMatchReward(hear); }, "4910", bundle, "!none | none | *", rewarded},
        {[&] { RequestGuildMatchWeeklyReward(hear); }, "4911", bundle, "!none false | none true | * true", rewarded},
    });
    // An empty success gives no match times.
    attempt([&] { RequestClubBattleStatus(hear); }, ResponseResult::OK, "");
    // 100,000 days are some 273 years: with no end known the match counts as practically endless,
    // where a remaining time of zero would read as already over.
    EXPECT_GT(engine::TimeSpan(battle().MatchRemainTime()).days(), 100'000);
}

}  // namespace

}  // namespace zorvane
