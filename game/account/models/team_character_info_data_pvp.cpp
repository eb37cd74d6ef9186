/*
 * Builds an opponent's team from the replies of several kinds of battle. Each conversion takes
 * over what its reply tells of the owner, then setMembers creates the members, fits the places to
 * them, settles the leader and sums the power. The members belong to this object and are not
 * looked up in the player's account.
 */
#include "game/account/models/team_character_info_data_pvp.h"

#include "engine/base/lists.h"
#include "game/account/models/user_character_info_pvp.h"
#include "game/net/protocol/away_records.h"
#include "game/net/protocol/club_battle_records.h"
#include "game/net/protocol/friend_records.h"
#include "game/net/protocol/league_records.h"
#include "game/tables/league_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

void TeamCharacterInfoData_PVP::ConvertTeamCharacterInfoData(const ResMainLeagueBattleIn& reply) {
    userLevel = reply.level;
    supporterId = reply.supporterId;
    // A real player's team is used as it came; what follows replaces the members of a computer
    // team by those of the enemy table.
    if (!reply.isBot) return setMembers(reply);
    TeamInfo team = reply;
    team.characters.clear();
    // The row is found by userSn, which this reply does not set, so it has to be set before the
    // call. Without a row the level and supporter of the reply stay and the team has no members.
    if (const Row<JMainLeagueEnemyData> row = tables().GetMainLeagueEnemyData(static_cast<int>(userSn))) {
        userLevel = row->TeamLv;
        supporterId = row->SupporterCharId;
        team.teamMarkId = row->TeamMark;
        // Table enemies have no serial of their own, so the id serves as both: enemy 501 gets
        // serial 501.
        for (const int enemy : row->EnemyList) team.characters.push_back({.sn = enemy, .characterId = enemy});
    }
    setMembers(team, true);
}

void TeamCharacterInfoData_PVP::ConvertTeamCharacterInfoData(const ResAwayGameEnemyInfo& reply) { setMembers(reply); }

// Unlike the other conversions, this one takes the owner's serial and name from the reply and
// assembles the team field by field.
void TeamCharacterInfoData_PVP::ConvertTeamCharacterInfoData(const ResFriendlyBattleTeamInfo& reply) {
    userSn = reply.userSn;
    userName = reply.name;
    userLevel = reply.level;
    setMembers({.teamMarkId = reply.teamMarkId,
                .placeNo1 = reply.placeNo1,
                .placeNo2 = reply.placeNo2,
                .placeNo3 = reply.placeNo3,
                .placeNo4 = reply.placeNo4,
                .placeNo5 = reply.placeNo5,
                .leaderSn = reply.leaderSn,
                .characters = reply.characters,
                .equip_items = reply.equipitems});
}

void TeamCharacterInfoData_PVP::ConvertTeamCharacterInfoData(const ResGuildBattleIn& reply) {
    userLevel = reply.level;
    setMembers(reply);
}

void TeamCharacterInfoData_PVP::setMembers(const TeamInfo& team, bool areBots) {
    m_IsBot = areBots;
    teamMarkId = team.teamMarkId;
    // Cleared first, so that the same object can take another reply without keeping old members.
    m_characters.clear();
    std::vector<int64_t> inOrder;
    for (const UserCharacter& record : team.characters) {
        const auto character = std::make_shared<UserCharacterInfo_PVP>(record, areBots, team.equip_items);
        // A character that turns out empty is left out of both lists, and its serial is taken from
        // the places further down.
        if (character->IsNullOrEmpty()) continue;
        m_characters.push_back(character);
        inOrder.push_back(character->Sn);
    }
    // The places of the reply have precedence. Only if no member stands in any of them are they
    // filled in list order, so members 501 and 502 take the first two.
    m_places.fill(placesOf(team));
    // Computer teams come without places.
    if (std::ranges::none_of(inOrder, [&](int64_t serial) { return m_places.has(serial); })) m_places.fill(inOrder);
    // The loop runs over a copy because remove changes the places themselves. If the places name
    // 11, 12 and 13 but 12 has no member, 12 is removed.
    for (const int64_t serial : std::vector(m_places.serials()))
        if (!engine::contains(inOrder, serial)) m_places.remove(serial);
    // The leader is settled only now, when the places no longer name anyone without a member.
    // Asked earlier, it could be a serial that is about to be removed.
    LeaderSn = m_places.leader(team.leaderSn);
    UpdateData();
}

// Replaces the lookup in the account, so the inherited GetPositionNum, GetCharacterId and
// IsFullChargeInSide work on these members. A serial that matches no member gives null.
UserCharacterPtr TeamCharacterInfoData_PVP::GetCharacterInfoByPosition(int place) const {
    if (place < 0 || place >= std::ssize(m_PlaceSnNo())) return nullptr;
    const auto member = std::ranges::find(m_characters, m_PlaceSnNo()[place], &UserCharacterInfo::Sn);
    return member == m_characters.end() ? nullptr : *member;
}

}  // namespace zorvane
