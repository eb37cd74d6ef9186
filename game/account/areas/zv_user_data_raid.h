/*
 * Holds the state of raids: how often each group was played, the chosen team, the room, the users
 * waiting in it and the players with their teams. The parts are independent and each is reset by
 * its own call, so no single method here clears them all. Waiting users own a flat character list,
 * whereas a player has several teams by number and shows the one selected.
 */
#pragma once

#include <array>
#include <map>
#include <optional>
#include <span>

#include "game/account/models/team_sum_power.h"
#include "game/account/models/user_character_data.h"
#include "game/net/protocol/stage_records.h"

namespace zorvane {

struct RaidCountInfo {
    int chapterGroupId = 0;
    int freeCount = 0;
    int cashCount = 0;
};

// A raid room that several players share. Only the developers' tests put anybody into it.
class zvUserData_Raid {
public:
    struct cRaidCountData {
        int m_RaidClearGroupID = 0;
        int m_FreeCount = 0;
        int m_CashCount = 0;

        // The braces fill the fields in the order of their declaration, so moving a field above
        // would silently swap the counts.
        void ConvertRaidCountData(const RaidCountInfo& info) {
            *this = {info.chapterGroupId, info.freeCount, info.cashCount};
        }
    };

    struct cRaidUserInfo {
        // Teams count from 1 here, and zvUserData_Raid::Init goes back to that.
        int m_CurrentTeamNumber = 1;
    };

    struct cRaidRoomInfo {
        std::string m_UserUniqID;
        int m_SuperpeerID = 0;
        std::array<int, 4> m_ArrayRoomPosIndex{};

        // The first position is not taken over.
        void ConvertRaidRoomInfoData(std::string uniqId, int superpeerId, std::span<const int> positions);
    };

    struct cRaidPlayerTeamData {
        bool isRoomMaster = false;
        bool isBotUser = false;
        // Compared with the serial of the account's team to find the player's own entry.
        int64_t m_RaidSn = 0;
        int m_Rank = 0;
        int m_Score = 0;
        int memberSeq = 0;
        BattleRecordBase battleRecord;
        std::optional<BattleUserData> userData;
        std::map<int, UserCharacters> m_DicTeamCharacterInfo;  // by team number
        // Starts at 0, so GetCurrentCharacterListData answers none until this is a key of the map
        // above.
        int m_SelectTeamNo = 0;

        void SetArenaPlayerData(bool isBot, int64_t serial, int sequence, int rank, int score);
        const UserCharacters* GetCurrentCharacterListData() const;
    };

    struct cRaidPlayerListDataMng {
        int64_t m_MySnNumber = 0;
        int64_t m_isRoomMasterSn = 0;
        // Found by position, not by serial. If two entries that are not bots share the account's
        // serial, the first one counts as the player's.
        std::vector<cRaidPlayerTeamData> m_DicRaidPlayerUserData;

        // Each may answer none.
        const cRaidPlayerTeamData* GetMyRaidPlayerTeamData() const;
        const cRaidPlayerTeamData* GetRaidPlayerData(int index) const;
        const UserCharacters* GetRaidPlayerData_ForCharacterList(int index) const;
        const std::vector<cRaidPlayerTeamData>& GetRaidPlayerDataList() const { return m_DicRaidPlayerUserData; }
        // Resets both serials along with the list, and ends the life of every pointer that the
        // getters gave out.
        void ClearRaidPlayerList() { *this = {}; }
    };

    struct cRaidWaitingUser {
        std::string m_RaidPlayerUniqID;
        int m_TeamIndex = 0;
        int64_t m_CaptainSn = 0;
        int m_Level = 0;
        std::string m_NickName;
        int m_TotalPower = 0;
        UserCharacters m_UserList;

        // The player, with copies of one to six characters; false for any other number.
        bool ConvertRaidUserListData(int raidIndex, int teamIndex, const std::vector<UserCharacterData>& characters);
        cRaidWaitingUser deepCopyData() const { return *this; }
    };

    std::vector<cRaidCountData> UserRaidCountDataList;
    cRaidUserInfo RaidUserInfoData;
    std::optional<cRaidRoomInfo> RaidRoomInfoData;
    std::vector<cRaidWaitingUser> RaidWaitingPlayerList;
    cRaidPlayerListDataMng m_RaidPlayerDataMng;

    // Resets the chosen team number and leaves the counts, room and lists alone.
    void Init() { RaidUserInfoData = {}; }
    const cRaidCountData* GetUserRaidCountInfo(int id) const { return GetUserRaidCountInfo_ForGroupID(id); }
    const cRaidCountData* GetUserRaidCountInfo_ForGroupID(int groupId) const;  // may be none
    // An earlier room is replaced by one with default values, not kept.
    void CreateRaidRoom() { RaidRoomInfoData = cRaidRoomInfo(); }
    // Empties the waiting list; the room and m_RaidPlayerDataMng stay as they are.
    void ClearRaidPlayerData() { RaidWaitingPlayerList.clear(); }
    // A made-up player who waits with copies of these characters.
    void CreateRaidWaitingPlayerList(int teamIndex, const std::vector<UserCharacterData>& characters);
    void CreateRaidWaitingPlayerList(const std::string& uniqId, int teamIndex, const UserCharacters& characters);
};

}  // namespace zorvane
