/*
 * Fills the raid records and searches them. Waiting users are all built by waitingWith, which
 * makes new characters out of plain records; the test path then adds a random level and a
 * nickname, while ConvertRaidUserListData adds the account's team name. The lookups answer with
 * pointers into the held lists and maps, or null, so a result must not be kept across a change of
 * its container.
 */
#include "game/account/areas/zv_user_data_raid.h"

#include "engine/base/random.h"
#include "game/account/models/user_character_info.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/user_info.h"

namespace zorvane {

using Raid = zvUserData_Raid;

namespace {

// The first record's character becomes the captain, so the order of the records matters. Without
// records the captain's serial stays 0.
Raid::cRaidWaitingUser waitingWith(int teamIndex, const std::vector<UserCharacterData>& characters) {
    Raid::cRaidWaitingUser user{.m_TeamIndex = teamIndex};
    for (const UserCharacterData& record : characters)
        user.m_UserList.push_back(account().userData.CreateUserCharacter(record, false));
    if (!characters.empty()) user.m_CaptainSn = characters.front().Sn;
    return user;
}

Raid::cRaidWaitingUser testUser(int teamIndex, const std::vector<UserCharacterData>& characters) {
    Raid::cRaidWaitingUser user = waitingWith(teamIndex, characters);
    user.m_Level = engine::globalRandom().whole(1, 10);
    user.m_NickName = "Tester";
    return user;
}

}  // namespace

void Raid::cRaidRoomInfo::ConvertRaidRoomInfoData(std::string uniqId, int superpeerId, std::span<const int> positions) {
    m_UserUniqID = std::move(uniqId);
    m_SuperpeerID = superpeerId;
    // The shorter side sets the end. Of six positions, those at 1, 2 and 3 are copied; of two,
    // just the one at 1, and the other places keep their earlier values.
    for (size_t i = 1; i < std::min(positions.size(), m_ArrayRoomPosIndex.size()); ++i)
        m_ArrayRoomPosIndex[i] = positions[i];
}

void Raid::cRaidPlayerTeamData::SetArenaPlayerData(bool isBot, int64_t serial, int sequence, int rank, int score) {
    isBotUser = isBot;
    m_RaidSn = serial;
    memberSeq = sequence;
    m_Rank = rank;
    m_Score = score;
}

const UserCharacters* Raid::cRaidPlayerTeamData::GetCurrentCharacterListData() const {
    const auto team = m_DicTeamCharacterInfo.find(m_SelectTeamNo);
    return team == m_DicTeamCharacterInfo.end() ? nullptr : &team->second;
}

const Raid::cRaidPlayerTeamData* Raid::cRaidPlayerListDataMng::GetMyRaidPlayerTeamData() const {
    // A bot is passed over even if it carries the account's own serial.
    for (const cRaidPlayerTeamData& player : m_DicRaidPlayerUserData)
        if (!player.isBotUser && player.m_RaidSn == account().userData.teamInfoData.Sn) return &player;
    return nullptr;
}

const Raid::cRaidPlayerTeamData* Raid::cRaidPlayerListDataMng::GetRaidPlayerData(int index) const {
    return index >= 0 && index < std::ssize(m_DicRaidPlayerUserData) ? &m_DicRaidPlayerUserData[index] : nullptr;
}

const UserCharacters* Raid::cRaidPlayerListDataMng::GetRaidPlayerData_ForCharacterList(int index) const {
    const cRaidPlayerTeamData* player = GetRaidPlayerData(index);
    return player ? player->GetCurrentCharacterListData() : nullptr;
}

bool Raid::cRaidWaitingUser::ConvertRaidUserListData(int /*raidIndex*/, int teamIndex,
                                                     const std::vector<UserCharacterData>& characters) {
    // A wrong number of characters still overwrites the whole record, leaving an empty list and
    // captain 0; level, nickname and power return to their defaults either way.
    const bool fits = !characters.empty() && characters.size() <= 6;
    *this = waitingWith(teamIndex, fits ? characters : std::vector<UserCharacterData>());
    // Set after the assignment above, which would otherwise wipe it.
    m_RaidPlayerUniqID = account().userData.GetTeamName();
    return fits;
}

const Raid::cRaidCountData* Raid::GetUserRaidCountInfo_ForGroupID(int groupId) const {
    const auto count = std::ranges::find(UserRaidCountDataList, groupId, &cRaidCountData::m_RaidClearGroupID);
    // Without the lower bound, group 0 would match a count record still at its default.
    return groupId < 1 || count == UserRaidCountDataList.end() ? nullptr : &*count;
}

void Raid::CreateRaidWaitingPlayerList(int teamIndex, const std::vector<UserCharacterData>& characters) {
    cRaidWaitingUser& user = RaidWaitingPlayerList.emplace_back(testUser(teamIndex, characters));
    user.m_TotalPower = engine::globalRandom().whole(100, 10000);
}

void Raid::CreateRaidWaitingPlayerList(const std::string& uniqId, int teamIndex, const UserCharacters& characters) {
    std::vector<UserCharacterData> records;
    // Empty places are dropped, so the captain is the first character present.
    for (const UserCharacterPtr& character : characters)
        if (character) records.push_back(*character);
    cRaidWaitingUser& user = RaidWaitingPlayerList.emplace_back(testUser(teamIndex, records));
    user.m_RaidPlayerUniqID = uniqId;
    user.m_NickName += "_" + uniqId;
    // Summed from the new copies, where the other overload draws a random number.
    user.m_TotalPower = TeamSumPower(user.m_UserList).battlePower;
}

}  // namespace zorvane
