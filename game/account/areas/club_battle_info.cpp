/*
 * Turns what the server tells about a club battle into the state that the client works with: a
 * club with its sorted members, the defending team and the team under attack. The defending team
 * is filtered against the account's characters before it is kept. For a target,
 * SetTargetTeamInfoData has to run before SetTartgetData, because it starts from an empty record
 * and would wipe the club code, name and serial.
 */
#include "game/account/areas/club_battle_info.h"

#include <numeric>

#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"

namespace zorvane {

ClubBattleClubInfo::ClubBattleClubInfo(const GuildMatchGuildInfo& club,
                                       const std::vector<GuildMatchMemberInfo>& members)
    : m_ClubInfo(club) {
    for (const GuildMatchMemberInfo& member : members) m_listTeam.push_back({member});
    // The sort is stable, so members of equal power keep the order of the reply.
    std::ranges::stable_sort(m_listTeam, std::greater(), &ClubBattleTeamInfo::battlePower);
}

int ClubBattleClubInfo::TotalBattlePoint() const {
    return std::accumulate(m_listTeam.begin(), m_listTeam.end(), 0,
                           [](int sum, const ClubBattleTeamInfo& member) { return sum + member.battlePower; });
}

const ClubBattleTeamInfo* ClubBattleClubInfo::GetMemberInfo(std::string_view friendCode) const {
    const auto member = std::ranges::find(m_listTeam, friendCode, &ClubBattleTeamInfo::friendCode);
    // Points into m_listTeam, so it holds only until that list changes.
    return member == m_listTeam.end() ? nullptr : &*member;
}

int64_t ClubBattleInfo::MatchRemainTime() const {
    return std::max<int64_t>(0, (m_RefreshStateTime - serverNow()).count);
}

// Those whom the account has lost leave, and the others move up.
static UserTeam CheckDefTeamEnablePlayer(const ResGetGuildBattleTeam& reply) {
    TeamPlaces places(5);
    places.fill(placesOf(reply));
    places.removeLost();
    const std::vector<int64_t>& serials = places.serials();
    // The leader is asked for after removeLost, so the choice is made among the places as they are
    // now.
    return {0, serials[0], serials[1], serials[2], serials[3], serials[4], places.leader(reply.leaderSn)};
}

const TeamPtr& ClubBattleInfo::SetDefTeamInServer(const ResGetGuildBattleTeam& reply) {
    // Makes a new object each time; whoever still holds the earlier pointer keeps the earlier
    // team.
    m_DefTeam = std::make_shared<TeamCharacterInfoData>(CheckDefTeamEnablePlayer(reply));
    return m_DefTeam;
}

bool ClubBattleInfo::SetDefTeamEnableCheck(int64_t serial) {
    return account().userData.GetUserCharacter(serial) != nullptr;
}

void ClubBattleInfo::SetTargetTeamInfoData(const ResGuildBattleIn& reply) {
    TargetTeamInfo = {};
    TargetTeamInfo.ConvertTeamCharacterInfoData(reply);
}

void ClubBattleInfo::SetTartgetData(std::string clubCode, std::string userName, int64_t userSn) {
    TargetTeamInfo.guildCode = std::move(clubCode);
    TargetTeamInfo.userName = std::move(userName);
    TargetTeamInfo.userSn = userSn;
}

}  // namespace zorvane
