/*
 * Runs the battle between clubs: it follows the phases, loads both sides, saves a defending team,
 * sends attacks and fetches ranks, histories and rewards. Phases, records and both sides are kept
 * in one shared battle state on the account, while rank lists and histories go to the caller
 * without being stored here. Several steps also rely on the player's own club data, which must be
 * loaded first: it decides whether to ask for the apply info at all, who is marked as the home
 * side's owner, and whose battle power is updated.
 */
#include "game/net/requests/club_battle_requests.h"

#include "game/account/account_steps.h"
#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/user_data_club.h"
#include "game/net/protocol/club_battle_operations.h"
#include "game/net/requests/battle_counts.h"
#include "game/net/requests/request.h"

namespace zorvane::testPhotonServer {

using namespace steps;

namespace {

ClubBattleInfo& battle() { return account().CLUB_BATTLE; }

void setPhase(const ResGuildMatchStatus& status) {
    battle().MATCH_STATE = static_cast<eGUILD_MATCH_STATUS>(status.nowStatus);
    battle().MATCH_STATE_NEXT = static_cast<eGUILD_MATCH_STATUS>(status.nextStatus);
    battle().SetMatchRemainTime(status.endTime);
}

void setOwnBattlePower(int battlePower) {
    UserData_Club& club = account().club;
    // The player's entry is found by user serial in the loaded member list. If that list is still
    // empty or lacks the player, nothing is changed.
    const auto own = std::ranges::find(club.MEMBER, club.myMemberInfo.userSn, &GuildMemberInfo::userSn);
    if (own != club.MEMBER.end()) own->battlePower = battlePower;
}

}  // namespace

void RequestClubBattleStatus(OnStatus done) {
    send<Protocol::GuildMatchStatus>({}, [done](int result, const ResGuildMatchStatus* reply) {
        // With no reply a substitute status is applied, with its phases at their default values
        // and its end in the year 3000, so the remaining time does not run out. The caller still
        // gets the real result.
        setPhase(reply ? *reply : ResGuildMatchStatus{.endTime = engine::moment(3000, 1, 1).count});
        done(idOf(Protocol::GuildMatchStatus), result);
    });
}

void RequestClubBattleApply(OnSuccess done) {
    ask<Protocol::GuildMatchApply>({}, done, [](const ResEmpty&) { battle().STATE_APPLY = true; });
}

void RequestClubBattleApplyInfo(OnStatus done) {
    // Without a club no request is sent and the callback runs before this function returns, with
    // result 0. Callers must be ready for that and cannot take 0 as proof that the battle state
    // was refreshed.
    if (!account().club.Info()) return done(idOf(Protocol::GuildMatchApplyInfo), 0);
    ask<Protocol::GuildMatchApplyInfo>({}, done, [](const ResGuildMatchApplyInfo& reply) {
        battle().STATE_APPLY = reply.isApply;
        battle().STATE_MATCH = reply.isMatch;
        battle().STATE_NOMATCH = reply.noMatch;
        battle().TOTAL_RANK = reply.rank;
        battle().TOTAL_WIN = reply.totalWin;
        battle().TOTAL_LOSE = reply.totalLose;
    });
}

void RequestClubBattleHomeInfo(OnSuccess done) {
    ask<Protocol::GuildMatchInfo>({}, done, [](const ResGuildMatchInfo& reply) {
        // The home side is built in a local object and moved into the shared state at the end, so
        // the old one stays whole until the new one is complete.
        ClubBattleClubInfo home(*reply.matchGuild, reply.memberInfo);
        const auto& club = account().club.Info();
        // The owner is recognised by name, by comparing each member with the leader's name in the
        // player's own club data. If the club is not loaded, no one is marked.
        for (ClubBattleTeamInfo& member : home.m_listTeam)
            if (club && member.name == club->leaderName) member.ClubMemberLevel = GuildMemberLevel::OWNER;
        home.m_MyInfo = {*reply.myMemberInfo};
        battle().HOME = std::move(home);
    });
}

void RequestClubBattleAwayInfo(OnSuccess done) {
    ask<Protocol::GuildMatchTargetInfo>({}, done, [](const ResGuildMatchTargetInfo& reply) {
        battle().AWAY = ClubBattleClubInfo(*reply.matchGuild, reply.memberInfo);
    });
}

void RequestClubBattleSaveTeam(TeamPtr teamData, OnSuccess done) {
    // The power is recalculated first, so that the number sent matches the team as it stands now.
    // The same number is kept for the member list, which then agrees with the server.
    teamData->UpdateData_BattlePower();
    const int battlePower = teamData->TeamSnumPowerData.battlePower;
    const ReqSaveGuildBattleTeam request{
        .leaderSn = teamData->LeaderSn, .teamCharacterSnList = teamData->m_PlaceSnNo(), .battlePower = battlePower};
    send<Protocol::SaveGuildBattleTeam>(request, [=](int result, const ResEmpty*) {
        // The defending team and the member entry change only after a success, so a refused save
        // leaves the earlier team in place.
        if (result != 0) return done(false);
        battle().SetDefTeam(teamData);
        setOwnBattlePower(battlePower);
        done(true);
    });
}

void RequestClubBattleLoadTeam(std::string clubCode, int64_t userSn, bool isBattle, OnValue<TeamInfo> done) {
    ask<Protocol::GetGuildBattleTeam>({.useBattle = isBattle, .guildCode = std::move(clubCode), .userSn = userSn},
                                      done);
}

void RequestClubBattleIn(std::string inTargetGuildCode, int64_t inTargetSn, OnReply<ResGuildBattleIn> done) {
    ask<Protocol::GuildBattleIn>({.targetGuildCode = std::move(inTargetGuildCode), .targetSn = inTargetSn}, done);
}

void RequestClubBattleStart(std::string inTargetGuildCode, int64_t inTargetSn, OnResult done) {
    sendUnchecked<Protocol::GuildBattleStart>({.targetGuildCode = std::move(inTargetGuildCode), .targetSn = inTargetSn},
                                              resultOnly(done));
}

void RequestClubBattleEnd(std::string inTargetGuildCode, int64_t inTargetSn, BattleResult inBattleResult,
                          const BattleCountMap& inDicBattleCount, int inRemainCount, PhotonCallBack done) {
    const ReqGuildBattleEnd end{
        .targetGuildCode = std::move(inTargetGuildCode), .targetSn = inTargetSn, .remainCount = inRemainCount};
    // The counts are written into the report by action number, so an action numbered 3 with a
    // count of 5 sets slot 3 to 5. Actions missing from the map keep their default.
    askAndHandOn<Protocol::GuildBattleEnd>(withOutcome(end, inBattleResult, inDicBattleCount), done);
}

void RequestClubBattleCurWeekRankList(OnReply<ResGuildMatchCurrentRankList> done) {
    ask<Protocol::GuildMatchCurrentRankList>({}, done);
}

void RequestClubBattleTotalRankList(OnReply<ResGuildMatchTotalRankList> done) {
    ask<Protocol::GuildMatchTotalRankList>({}, done);
}

void RequestClubBattleLastWeekRankList(OnReply<ResGuildMatchLastWeekRankList> done) {
    ask<Protocol::GuildMatchLastWeekRankList>({}, done);
}

void RequestGuildMatchHistory(OnReply<ResGuildMatchHistory> done) { ask<Protocol::GuildMatchHistory>({}, done); }

void RequestGuildBattleHistory(int inPage, OnReply<ResGuildBattleHistory> done) {
    ask<Protocol::GuildBattleHistory>({.page = inPage}, done);
}

void RequestHighRankGuildList(OnResultAndReply<ResHighRankGuildList> done) {
    ask<Protocol::HighRankGuildList>({}, done);
}

void RequestGuildMatchCheer(std::string guildCode, int gold, OnSuccess done) {
    ask<Protocol::GuildMatchCheer>({.guildCode = std::move(guildCode), .gold = gold}, done,
                                   [](const ResGuildMatchCheer& reply) { replaceGoods(reply.updateGoods); });
}

void RequestGuldMatchReward(OnReply<std::vector<GuildMatchHistory>> done) {
    send<Protocol::GuldMatchReward>({}, [done](int, ResGuldMatchReward* reply) {
        // The gains are applied whether or not the caller looks at them, as the callback receives
        // only the list of battles. It gets null when there is no reply.
        if (reply) takeGains(reply->rewardDatabase);
        done(reply ? &reply->histories : nullptr);
    });
}

void RequestGuildMatchWeeklyReward(engine::Action<const ResGuildMatchWeeklyReward*, bool> done) {
    send<Protocol::GuildMatchWeeklyReward>({}, [done](int result, ResGuildMatchWeeklyReward* reply) {
        if (reply) takeGains(reply->rewardDatabase);
        // The reply and the success flag are separate: a result of 0 without a reply gives null
        // and true, so the pointer needs its own check.
        done(reply, result == 0);
    });
}

}  // namespace zorvane::testPhotonServer
