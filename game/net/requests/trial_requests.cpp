/*
 * Runs the tower, the weekly game, the team challenge and the underground stadium, each through an
 * in, a start and an end request. A start goes through one shared helper, which sets the game rule
 * and the stage's table row before the caller is told to begin. The ends of the team challenge and
 * the stadium record an accepted win in the same state that their list requests fill. The tower
 * and the weekly game only pass the raw answer on.
 */
#include "game/net/requests/trial_requests.h"

#include "engine/base/lists.h"
#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_contents.h"
#include "game/net/protocol/stage_operations.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

// `chooseStage` notes which stage the match is about, and answers the id for the caller.
template <Protocol protocol, class ChooseStage>
void start(const RequestOf<protocol>& request, eInGameRule rule, OnTrialStarted done, ChooseStage chooseStage) {
    // The result is ignored: a reply is what counts as a start. Without one the caller gets false
    // and -1, and the current rule and stage data stay untouched.
    send<protocol>(request, [=](int, const ReplyOf<protocol>* reply) {
        if (!reply) return done(false, -1);
        game().currentInGameRule = rule;
        // chooseStage runs as the argument, so the stage's data is in place before `done` can open
        // the match.
        done(true, chooseStage(*reply));
    });
}

// Records a win that the server has accepted, before the match hears of it.
template <Protocol protocol, class RecordClear>
void end(const RequestOf<protocol>& request, PhotonCallBack done, RecordClear recordClear) {
    // Worked out before sending, because the reply is not asked who won.
    const bool isWon = request.battleResult == static_cast<int>(BattleResult::WIN);
    sendUnchecked<protocol>(request, [=](int result, int protocolId, const std::string& body) {
        // The body is read here only to record the win, which needs a readable reply, a won match
        // and a result of 0. After a loss or a refusal the progress stays as it was, and the raw
        // body goes on to the caller in every case.
        if (const auto reply = readReply<protocol>(body); reply && isWon && result == 0) recordClear(*reply);
        done(result, protocolId, body);
    });
}

}  // namespace

void RequestChallengeTowerList(OnStatus done) {
    ask<Protocol::ChallengeTowerClearList>({}, done, [](const ResChallengeTowerList& reply) {
        // The list also brings the ticket count, so the goods display is refreshed once it is
        // stored.
        header().SetGoodsData(GoodsId::TOWER_TICKET, reply.towerTicket);
        game().ChallengeTowerLastClearID = reply.lastClearTowerId;
        windows().UpdateGoods();
    });
}

void RequestChallengeTowerBattleIn(int inTeamNo, int TowerID, OnSuccess done) {
    ask<Protocol::ChallengeTowerBattleIn>({.selectTeamNo = inTeamNo, .towerId = TowerID}, done);
}

void RequestChallengeTowerBattleStart(int TowerID, OnTrialStarted done) {
    const auto chooseStage = [](const ResChallengeTowerBattleStart& reply) {
        // The row follows the tower the server names in its reply, not the one that was asked for,
        // and the caller gets that same id.
        game().ChallengeTowerData = tables().GetChallengeTowerData(reply.towerId);
        return reply.towerId;
    };
    start<Protocol::ChallengeTowerBattleStart>({.towerId = TowerID}, eInGameRule::INGAME_CHALLENGE_TOWER, done,
                                               chooseStage);
}

void RequestChallengeTowerBattleEnd(int inTowerID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                    PhotonCallBack done) {
    // A win is not noted here: ChallengeTowerLastClearID is set by RequestChallengeTowerList, so a
    // caller that needs the new value has to ask for the list again.
    sendUnchecked<Protocol::ChallengeTowerBattleEnd>(
        withOutcome(ReqChallengeTowerBattleEnd{.towerId = inTowerID}, inBattleResult, inDicBattleCount), done);
}

void RequestChallengeTowerSweepReward(int TowerID, OnGains done) {
    askForValue<Protocol::ChallengeTowerSweepReward>(
        {.towerId = TowerID}, done, [](ResChallengeTowerSweepReward& reply) {
            // Tickets and rewards are booked before the contents' limits are worked out again, and
            // the goods display is refreshed last, so that it shows them all.
            header().SetGoodsData(GoodsId::TOWER_TICKET, reply.towerTicket);
            const RewardDatabase* gains = takeGains(reply.rewardDatabase);
            account().contentsData.UpdateContentsMaxCount();
            windows().UpdateGoods();
            return gains;
        });
}

void RequestChallengeWeeklyList(OnResultFirst<ResWeeklyGameList> done) {
    // Nothing is stored; the caller gets the reply itself. Note the order of the arguments: the
    // result comes before the protocol id, the reverse of RequestSubStoryShopList.
    send<Protocol::WeeklyGameClearList>({}, [done](int result, const ResWeeklyGameList* reply) {
        done(result, idOf(Protocol::WeeklyGameClearList), reply);
    });
}

void RequestChallengeDailyBattleIn(int inTeamNo, int inStageId, OnSuccess done) {
    // The daily battle uses the weekly game's operations, and its stage id travels as dungeonId.
    ask<Protocol::WeeklyGameBattleIn>({.selectTeamNo = inTeamNo, .dungeonId = inStageId}, done);
}

void RequestChallengeDailyBattleStart(int inStageId, OnTrialStarted done) {
    const auto chooseStage = [inStageId](const ResWeeklyGameBattleStart& reply) {
        // The table row is found by the stage that was asked for, while the id handed to the
        // caller comes from the reply.
        game().ChallengeDailyBattleData = tables().GetWeeklyGameStageData(inStageId);
        return reply.dungeonId;
    };
    start<Protocol::WeeklyGameBattleStart>({.dungeonId = inStageId}, eInGameRule::INGAME_CHALLENGE_DailyBattle, done,
                                           chooseStage);
}

void RequestChallengeWeeklyBattleEnd(int inStageId, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                     PhotonCallBack done) {
    // The callback gets the answer unread, and no clear is recorded for the weekly game.
    sendUnchecked<Protocol::WeeklyGameBattleEnd>(
        withOutcome(ReqWeeklyGameBattleEnd{.dungeonId = inStageId}, inBattleResult, inDicBattleCount), done);
}

void RequestTeamChallengeStageList(OnStatus done) {
    ask<Protocol::TeamChallengeStageList>({}, done, [](ResTeamChallengeStageList& reply) {
        // Replaces the whole list, to which RequestTeamChallengeBattleEnd then adds single wins.
        game().TeamChallengeClearStageList = std::move(reply.stageList);
    });
}

void RequestTeamChallengeBattleIn(int inTeamNo, int stageId, OnSuccess done) {
    ask<Protocol::TeamChallengeStageIn>({.selectTeamNo = inTeamNo, .stageId = stageId}, done);
}

void RequestTeamChallengeBattleStart(int stageId, bool usePaidTicket, OnTrialStarted done) {
    const auto chooseStage = [stageId](const ResTeamChallengeStageStart&) {
        game().TeamChallengeData = tables().GetTeamChallengeData(stageId);
        return stageId;
    };
    // The start names only the kind of ticket. The stage was named by
    // RequestTeamChallengeBattleIn, so that request has to come first, with the same stageId.
    start<Protocol::TeamChallengeStageStart>({.usePaidTicket = usePaidTicket}, eInGameRule::INGAME_TEAM_CHALLENGE, done,
                                             chooseStage);
}

void RequestTeamChallengeBattleEnd(int inStageID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                   PhotonCallBack done) {
    const auto request = withOutcome(ReqTeamChallengeStageEnd{.stageId = inStageID}, inBattleResult, inDicBattleCount);
    end<Protocol::TeamChallengeStageEnd>(request, done, [inStageID](const ResTeamChallengeStageEnd&) {
        std::vector<int>& cleared = game().TeamChallengeClearStageList;
        // Beating a stage again must not list it twice: with 1 and 2 cleared, a win on 2 changes
        // nothing, and a win on 3 gives 1, 2, 3.
        engine::addOnce(cleared, inStageID);
    });
}

void RequestUnderGroundStadiumInfo(OnStatus done) {
    ask<Protocol::UnderGroundStadiumInfo>({}, done, [](const ResUnderGroundStadiumInfo& reply) {
        game().UnderGroundStadiumLastClearID = reply.nowStadiumId;
        // The next reset arrives as a number of ticks and is wrapped before it is stored.
        game().SetUnderGroundRefreshTime(engine::Ticks(reply.nextResetTime));
    });
}

void RequestUnderGroundBattleIn(int inTeamNo, int StadiumId, engine::Action<bool, int> done) {
    const ReqUnderGroundStadiumIn request{.selectTeamNo = inTeamNo, .stadiumId = StadiumId};
    sendQuietly<Protocol::UnderGroundStadiumIn>(request, [done](int result, const ResEmpty*) {
        // A stadium that has not been reset is left to the caller, who gets the result code as the
        // second argument for this purpose. Other results go through the usual check, which the
        // quiet sending leaves to this line.
        if (result != ResponseResult::UNDERGROUND_STADIUM_NOT_RESET) checkResult(result);
        done(result == 0, result);
    });
}

void RequestUnderGroundBattleStart(int StadiumId, OnTrialStarted done) {
    const auto chooseStage = [StadiumId](const ResUnderGroundStadiumStart& reply) {
        header().SetShoesUpdate(reply.shoesCount, reply.shoesUpTime);  // a lost match does not tell them again
        game().UnderGroundStadiumData = tables().GetUnderGroundStadiumData(StadiumId);
        return StadiumId;
    };
    // The start request is empty: the stadium was named on entry, and StadiumId serves here only
    // to find the table row and answer the caller.
    start<Protocol::UnderGroundStadiumStart>({}, eInGameRule::INGAME_CHALLENGE_UNDERGROUND, done, chooseStage);
}

void RequestUnderGroundBattleEnd(int inStadiumID, BattleResult inBattleResult, const BattleCountMap& inDicBattleCount,
                                 PhotonCallBack done) {
    const auto request =
        withOutcome(ReqUnderGroundStadiumEnd{.stadiumId = inStadiumID}, inBattleResult, inDicBattleCount);
    // The last cleared stadium is taken from the reply, not from the request. It overwrites the
    // value that RequestUnderGroundStadiumInfo stored, and only after an accepted win.
    end<Protocol::UnderGroundStadiumEnd>(request, done, [](const ResUnderGroundStadiumEnd& reply) {
        game().UnderGroundStadiumLastClearID = reply.stadiumId;
    });
}

}  // namespace zorvane::testPhotonServer
