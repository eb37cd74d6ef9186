/*
 * Carries the main league's requests and keeps its state in the account. Most go through
 * sendToLeague, which shows a notice when the league is closed and then tells the handler, so that
 * the caller can be answered. The status checks, the defence team and the entry and end of a
 * battle do not use it, and so raise no such notice here. A battle's start also sets the game rule
 * before the caller goes on.
 */
#include "game/net/requests/league_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/league_operations.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane::testPhotonServer {

using engine::Action;
using namespace steps;

namespace {

// The one error that sendToLeague still reports to its handler.
constexpr ResponseResult kClosed = ResponseResult::MAINLEAGUE_NOT_OPEN;

zvUserData_Competition::MainLeague& league() { return account().competitionData.LeagueData; }

// Without onConfirm, confirming the notice runs no further step and the player stays in the same
// window.
void showClosedNotice(Action<> onConfirm = {}) {
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_Notice"),
                                      GetUIText("Commodity_PopupText_EndLeagueSchedule_1") + "\n\n" +
                                          GetUIText("Commodity_PopupText_EndLeagueSchedule_2"),
                                      std::move(onConfirm));
}

// What confirming the notice does: Stay keeps the window, Leave closes the popups and the window
// through ShowMainLeageCalculate.
enum class AfterNotice { Stay, Leave };

// `onReply` hears of a success, and of a closed league once the notice shows.
template <Protocol protocol, class Handler>
void sendToLeague(const RequestOf<protocol>& request, AfterNotice after, Handler onReply) {
    send<protocol>(request, [=](int result, ReplyOf<protocol>* reply) {
        // The notice is put up before onReply runs, so a caller that hears of the closed league
        // need not show one.
        if (result == kClosed) after == AfterNotice::Leave ? ShowMainLeageCalculate() : showClosedNotice();
        // Any other error ends here without onReply, so the done of a request sent this way is not
        // called. Callers must not wait for it to clear a state.
        if (result == 0 || result == kClosed) onReply(result, reply);
    });
}

// A closed league reaches done as a null reply, after the notice.
template <Protocol protocol>
void askForList(OnReply<ReplyOf<protocol>> done) {
    sendToLeague<protocol>({}, AfterNotice::Leave, [done](int, const ReplyOf<protocol>* reply) { done(reply); });
}

}  // namespace

void RequestMainLeagueInfo(OnSuccess done) {
    sendToLeague<Protocol::MainLeagueInfo>({}, AfterNotice::Stay, [done](int result, ResMainLeagueInfo* reply) {
        if (reply) {
            if (reply->leagueTicket) header().ConvertGoodsInfo(*reply->leagueTicket);
            // Rewards that come with the league's info are entered in the account here, but done
            // only learns whether the request succeeded.
            takeGains(reply->rewardDatabase);
            league().SetUserInfo(*reply);
        }
        done(result == 0);
    });
}

void RequestMainLeagueTargetList(OnSuccess done) {
    const auto onReply = [done](int, const ResMainLeagueTargetList* reply) {
        if (reply) league().SetLeageData(*reply);
        done(reply != nullptr);
    };
    sendToLeague<Protocol::MainLeagueTargetList>({}, AfterNotice::Stay, onReply);
}

void RequestMainLeageTargetRefresh(OnReply<ResMainLeagueTargetRefresh> done) {
    const auto onReply = [done](int result, const ResMainLeagueTargetRefresh* reply) {
        if (reply) league().SetLeageData(*reply);
        // A closed league is answered with null. A success that brings no reply is not answered at
        // all, unlike in RequestMainLeagueTargetList, which answers false.
        if (reply || result == kClosed) done(reply);
    };
    sendToLeague<Protocol::MainLeagueTargetRefresh>({}, AfterNotice::Leave, onReply);
}

void RequestMainLeagueHistory(OnReply<ResMainLeagueHistory> done) { askForList<Protocol::MainLeagueHistory>(done); }

void RequestMainLeagueRankList(OnReply<ResMainLeagueRankList> done) { askForList<Protocol::MainLeagueRankList>(done); }

// Success answers true with the gains, and a closed league answers false with null.
void RequestMainLeagueRankReward(OnGains done) {
    sendToLeague<Protocol::MainLeagueRankReward>({}, AfterNotice::Leave, [done](int result, ResReward* reply) {
        if (reply) done(true, takeGains(reply->rewardDatabase));
        if (result == kClosed) done(false, nullptr);
    });
}

void ShowMainLeageCalculate() {
    showClosedNotice([] {
        // The popups are closed first, and then the window beneath them is taken off.
        windows().CloseAllPopup(false);
        windows().PopWindow();
    });
}

// No reply counts as not open, so done cannot tell a failed request from a closed league.
void RequestMainLeagueStatus(Action<bool> done) {
    send<Protocol::MainLeagueStatus>({},
                                     [done](int, const ResMainLeagueStatus* reply) { done(reply && reply->isOpen); });
}

void RequestMainLeagueTargetRefreshStatus(OnReply<ResMainLeagueTargetRefreshStatus> done) {
    ask<Protocol::MainLeagueTargetRefreshStatus>({}, done);
}

void RequestMainLeagueDefenceTeamSave(TeamPtr teamData, Action<bool, TeamPtr> done) {
    // Must come before the request is built, which reads battlePower from the team; otherwise an
    // outdated value could be sent.
    teamData->UpdateData_BattlePower();
    const ReqSaveLeagueDefTeam request{.teamCharacterSnList = teamData->m_PlaceSnNo(),
                                       .leaderSn = teamData->LeaderSn,
                                       .supporterSn = teamData->SupportSn,
                                       .battlePower = teamData->TeamSnumPowerData.battlePower};
    send<Protocol::SaveLeagueDefTeam>(request, [=](int, const ResEmpty* reply) {
        // The team becomes the account's league team only once the server has taken it. done gets
        // the same team in either case, so the flag alone tells whether it was saved.
        if (reply) owned().SetLeagueTeamInfo(teamData);
        done(reply != nullptr, teamData);
    });
}

void RequestMainLeagueDefenceTeamLoad(OnResultFirst<ResGetLeagueDefTeam> done) {
    send<Protocol::GetLeagueDefTeam>({}, [done](int result, const ResGetLeagueDefTeam* reply) {
        // The reply is stored before done runs, so the caller can already read the team from the
        // account.
        if (reply) owned().SetLeagueTeamInfo(*reply);
        done(result, idOf(Protocol::GetLeagueDefTeam), reply);
    });
}

// Stores nothing and hands result and reply straight to the caller.
void RequestMainLeagueBatleIn(int64_t targetSn, OnResultAndReply<ResMainLeagueBattleIn> done) {
    sendQuietly<Protocol::MainLeagueBattleIn>({.targetSn = targetSn}, done);
}

// done is called only when the battle starts. If the league is closed, the player gets the notice
// and leaves the window, and done stays silent.
void RequestMainLeagueBatleStart(int teamId, int64_t targetSn, bool autoMode, OnReply<ResMainLeagueBattleStart> done) {
    const auto onReply = [done](int, const ResMainLeagueBattleStart* reply) {
        if (!reply) return;
        if (reply->leagueTicket) header().ConvertGoodsInfo(*reply->leagueTicket);
        // Set before done, so that whatever the caller starts there already finds the league's
        // rule.
        game().currentInGameRule = eInGameRule::INGAME_MAINLEAGUE;
        // Uses the server's clock rather than the device's, and only if the account has supporter
        // info.
        if (header().SupporterInfo) header().SupporterInfo->lastSupportTime = serverNow().count;
        countAchievement(MissionConditionType::Mainleague_Play);
        done(reply);
    };
    sendToLeague<Protocol::MainLeagueBattleStart>({.selectTeamNo = teamId, .targetSn = targetSn, .autoMode = autoMode},
                                                  AfterNotice::Leave, onReply);
}

void RequestMainLeagueBattleEnd(BattleResult inResult, int64_t inTargetSn, bool isAutoMode,
                                const BattleCountMap& inDicBattleCount, PhotonCallBack done) {
    const ReqMainLeagueBattleEnd end{.targetSn = inTargetSn, .autoMode = isAutoMode};
    // withOutcome joins the battle's result and counts to the request. The answer goes to done
    // directly, so the caller has to deal with errors and with a league that closed during the
    // battle.
    sendUnchecked<Protocol::MainLeagueBattleEnd>(withOutcome(end, inResult, inDicBattleCount), done);
}

}  // namespace zorvane::testPhotonServer
