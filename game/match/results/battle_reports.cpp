/*
 * Reports a finished match to the server, with one function for each rule, and passes the answer's
 * result and body on to the caller. What is sent comes from the match and from the current account
 * and game state, so these must still describe the match just played. Rules whose requests take
 * the same parameters share sendOutcome() or sendStars(). Some functions also change the match or
 * the account on the way, so a report belongs to a match once.
 */
#include "game/match/results/battle_reports.h"

#include "engine/base/lists.h"
#include "engine/base/numbers.h"
#include "game/account/account_steps.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/models/user_invitation_info_data.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/enums.h"
#include "game/net/requests/athletic_requests.h"
#include "game/net/requests/away_requests.h"
#include "game/net/requests/club_battle_requests.h"
#include "game/net/requests/friend_requests.h"
#include "game/net/requests/league_requests.h"
#include "game/net/requests/raid_requests.h"
#include "game/net/requests/relay_requests.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/trial_requests.h"
#include "game/tables/league_records.h"
#include "game/tables/stage_records.h"

namespace zorvane::reports {

using namespace steps;
using namespace testPhotonServer;

namespace {

// Drops the middle number of a request's answer, which no report passes on. `done` is moved into
// the callback, as the answer may come after the caller has returned.
PhotonCallBack withoutProtocol(OnAnswer done) {
    return [done = std::move(done)](int result, int, const std::string& body) { done(result, body); };
}

// The request function comes in as a parameter, so that one body serves the rules that send stage,
// outcome and battle count.
void sendOutcome(auto request, int stageId, const ZVInGameManager& match, OnAnswer done) {
    request(stageId, match.info.resultType, match.GetBattleCount(), withoutProtocol(std::move(done)));
}

// The server decides on the stars, from what the match has reached for each condition.
void sendStars(auto request, const auto& stage, const ZVInGameManager& match, OnAnswer done) {
    // Both arrays keep one order: values[i] is what the match has reached for the condition
    // ids[i].
    const StageStars ids = stageStars(stage.StarclearConditionId);
    StageStars values{};
    std::ranges::transform(ids, values.begin(),
                           [&](int id) { return match.GetStageClearCondition(BattleResultConditionId(id)); });
    request(stage.Id, match.info.resultType, ids, values, match.GetBattleCount(), withoutProtocol(std::move(done)));
}

// Of a boss whose level has not been beaten.
float damageSoFar(const ZVInGamePlayingManager::ManagerInfo& play) {
    const auto& inside = play.enemyTeamCtr->info.insideCharCtrList;
    const CharacterRef boss = inside.empty() ? nullptr : inside.front();
    // The null check has to come first, since the others read the boss. With 5000 as its greatest
    // health and 1200 left, the damage is 3800; a dead boss, or one whose level is in the list,
    // adds nothing.
    if (!boss || boss->info.isDead || engine::contains(play.atlheticLevelIdList, boss->info.charData->level)) return 0;
    return boss->GetCharStatApplyValue(eCharacterStat::HealthMax) - boss->GetCharStatApplyValue(eCharacterStat::Health);
}

}  // namespace

// A scouter whose rest is over is asked for before the answer is taken.
void story(ZVInGameManager& match, OnAnswer done) {
    // Whether to ask is decided when the answer arrives, not when the report is sent. The offer is
    // stored before `done` runs, so what follows finds the new one, or null if none came. The
    // battle's own result and body go through unchanged.
    const auto afterScouter = [done](int result, const std::string& body) {
        if (!owned().IsAwayGameScouterInfo()) return done(result, body);
        RequestAwayGameScouterInfo([=](bool, const ResAwayGameScouterInfo* offer) {
            owned().curAwayGameScouterInfo = offer ? std::make_shared<ResAwayGameScouterInfo>(*offer) : nullptr;
            done(result, body);
        });
    };
    sendStars(RequestStoryStageBattleEnd, *account().storyData.curStoryStageData, match, afterScouter);
}

void subStory(ZVInGameManager& match, OnAnswer done) {
    sendStars(RequestSubStoryStageBattleEnd, *game().curSubStoryData, match, done);
}

void teamChallenge(ZVInGameManager& match, OnAnswer done) {
    const int stageId = match.stage<ZVInGameStageData_TeamChallenge>()->teamChallengeStageData->Id;
    sendOutcome(RequestTeamChallengeBattleEnd, stageId, match, done);
}

void tower(ZVInGameManager& match, OnAnswer done) {
    sendOutcome(RequestChallengeTowerBattleEnd, game().ChallengeTowerData->Id, match, done);
}

void dailyBattle(ZVInGameManager& match, OnAnswer done) {
    sendOutcome(RequestChallengeWeeklyBattleEnd, game().ChallengeDailyBattleData->Id, match, done);
}

void underground(ZVInGameManager& match, OnAnswer done) {
    sendOutcome(RequestUnderGroundBattleEnd, game().UnderGroundStadiumData->Id, match, done);
}

void mainLeague(ZVInGameManager& match, OnAnswer done) {
    // The opponent and the auto flag come from the league's own data; the match gives only the
    // outcome and the battle count.
    const auto& league = account().competitionData.LeagueData;
    RequestMainLeagueBattleEnd(match.info.resultType, league.targetTeamInfoData.userSn, league.IsAutoMode,
                               match.GetBattleCount(), withoutProtocol(done));
}

void awayGame(ZVInGameManager& match, OnAnswer done) {
    const UserInvitationPtr& ticket = owned().curAwayGameTicketData;
    // Without a ticket the number 0 is sent.
    RequestAwayGameBattleEnd(ticket ? ticket->ticketSn : 0, match.info.resultType, match.GetBattleCount(), done);
}

// Nothing depends on the answer: the result is shown after an error too.
void friendMatch(ZVInGameManager& match, OnAnswer done) {
    // Written into the match itself, so that later readers of the outcome see GIVE_UP as well.
    if (match.info.isGiveUp) match.info.resultType = BattleResult::GIVE_UP;
    RequestFriendlyBattleEnd(match.info.resultType, [done] { done(0, {}); });
}

void relayGame(ZVInGameManager& match, OnAnswer done) {
    // Runs before the request is made, and is left out after a draw or when the player has given
    // up.
    if (match.info.resultType != BattleResult::DRAW && !match.info.isGiveUp)
        match.info.playingMgr->info.playerTeamCtr->UpdateRelayGameMemberHP();
    sendOutcome(RequestRelayGameStageBattleEnd, match.info.stageData->stageID, match, done);
}

void raid(ZVInGameManager& match, OnAnswer done) {
    const ZVInGameStageData_Raid& stage = *match.stage<ZVInGameStageData_Raid>();
    RequestRaidBattleEnd(stage.stageID, stage.raidRankData->RaidRank, match.info.resultType, match.GetBattleCount(),
                         withoutProtocol(done));
}

void clubBattle(ZVInGameManager& match, OnAnswer done) {
    const TeamCharacterInfoData_PVP& rival = account().CLUB_BATTLE.TargetTeamInfo;
    // A draw is sent as a loss, but `match.info` keeps DRAW, so its later readers can still tell
    // the two apart.
    const BattleResult outcome = match.info.resultType;
    const auto left = static_cast<int>(match.info.playingMgr->info.playerTeamCtr->info.aliveCharCtrList.size());
    RequestClubBattleEnd(rival.guildCode, rival.userSn, outcome == BattleResult::DRAW ? BattleResult::LOSE : outcome,
                         match.GetBattleCount(), left, withoutProtocol(done));
}

void athletic(ZVInGameManager& match, OnAnswer done) {
    ZVInGamePlayingManager::ManagerInfo& play = match.info.playingMgr->info;
    // The field itself grows, and the result screen counts up to the same total. A second call
    // would add the boss's damage again.
    play.athleticTotalDamage += damageSoFar(play);
    RequestAthleticBattleEnd(engine::toInt(play.athleticTotalDamage), play.atlheticLevelIdList, withoutProtocol(done));
}

}  // namespace zorvane::reports
