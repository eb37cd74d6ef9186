/*
 * Holds the player's account in plain memory, as structs with open fields and a few lookups.
 * Characters are held by shared pointers, so that lists and teams can refer to the same record.
 * The lookups walk their vectors from the front, the first match wins, and a miss gives an empty
 * answer instead of an exception.
 */
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "game/net/protocol/shop_records.h"
#include "game/tables/item_records.h"

namespace zorvane {

struct UserCharacterInfo {
    int64_t Sn = 0;
    int CharacterId = 0;
    bool IsMain = false;
};
using UserCharacterPtr = std::shared_ptr<UserCharacterInfo>;

struct TeamCharacterInfoData {
    std::array<int, 5> characters{};
    // Places count from 0 to 4. Any other, such as -1 or 5, gives 0, the same as a place that was
    // not filled.
    int GetCharacterId(int place) const { return place >= 0 && place < 5 ? characters[place] : 0; }
};

struct UserInvitationInfoData {
    Row<JItem_AwayGameData> m_refTableData;
};

struct zvUserData {
    struct RelayGameTeamIMember {
        UserCharacterPtr m_charInfo;
    };
    struct {
        std::vector<std::vector<std::shared_ptr<RelayGameTeamIMember>>> TeamMemberData;
    } RelayGameTeam;
    struct {
        std::vector<std::vector<UserCharacterPtr>> TeamMemberData;
    } RaidGameTeam;

    int currentTeamIndex = 1;
    std::shared_ptr<UserInvitationInfoData> curAwayGameTicketData;
    std::vector<UserCharacterPtr> characters;
    // The first of each pair is the team's number, which GetUserTeamInfo looks for; the position
    // in the vector means nothing to it.
    std::vector<std::pair<int, std::shared_ptr<TeamCharacterInfoData>>> teams;
    int level = 0;

    // The account's own list, not a copy: what the caller changes here is changed for everyone.
    std::vector<UserCharacterPtr>& GetUserCharacterList() { return characters; }
    // Null when no team has this number.
    std::shared_ptr<TeamCharacterInfoData> GetUserTeamInfo(int teamNumber) const {
        for (const auto& [number, team] : teams)
            if (number == teamNumber) return team;
        return nullptr;
    }
    int GetTeamLevel() const { return level; }
};

struct zvUserData_Story {
    struct Clear {
        int world, stage;
        std::vector<int> stars;
    };
    std::vector<Clear> clears;
    // A stage without a record gives three zeros, so it reads like one cleared with no stars. A
    // recorded one comes back with as many entries as were stored.
    std::vector<int> GetStoryStageClearStar(int inWorldID, int inStageID) const {
        for (const Clear& clear : clears)
            if (clear.world == inWorldID && clear.stage == inStageID) return clear.stars;
        return {0, 0, 0};
    }
};

struct UserData_Club {
    int inits = 0;
    void Init() { ++inits; }
};

struct zvUserData_Mail {};
struct zvUserData_Raid {};
struct zvUserData_Competition {};
struct zvUserData_Mission {};
struct zvUserData_Collection {};
struct zvUserData_Contents {};
struct zvUserData_Tutorial {};
struct zvUserData_Friend {};
struct UserData_Quest {};
struct UsetData_TimePackage {};
struct UserData_Achievement {};
struct UserData_Arbeit {};
struct UserData_GuideMission {};

}  // namespace zorvane
