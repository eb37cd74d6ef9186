#pragma once

#include "game/account/areas/athletic_team_info.h"
#include "game/account/areas/raid_game_team_info.h"
#include "game/account/areas/relay_game_team_info.h"
#include "game/account/areas/user_daily_package_data.h"
#include "game/account/models/team_character_info_data_pvp.h"
#include "game/account/owned.h"
#include "game/account/owned_list.h"
#include "game/account/team_info_data.h"
#include "game/login/ludovia_login_data.h"
#include "game/tables/row.h"

namespace zorvane {

struct AwayGameTicket;
struct JItem_EquipData;
struct ResAwayGameScouterInfo;
struct RewardDatabase;
struct UserCharacterExp;
struct UserEquipItem;
struct UserItemData;
struct UserSubItem;
struct UserTeam;
enum class ContentMode : int;

// The client's copy of the account: what the player owns, their teams, and the header. Replies fill and change it;
// screens hold the same objects.
class zvUserData {
public:
    zvUserData();
    ~zvUserData();

    LudoviaLoginData ludoviaLoginData;
    UserDailyPackageData UserDailyPackageInfo;
    TeamInfoData teamInfoData;
    const std::string& GetTeamName() const { return teamInfoData.Name; }
    void SetTeamName(std::string name) { teamInfoData.Name = std::move(name); }
    int GetTeamLevel() const { return teamInfoData.Level; }
    int GetTeamTotalExp() const { return teamInfoData.Exp; }

    const UserCharacters& GetUserCharacterList() const { return m_characters.all(); }
    UserCharacterPtr GetUserCharacter(int64_t serial) const { return m_characters.find(serial); }
    // A character that the account did not have is also marked in the collection, except while the log-in fills it.
    void SetUserCharacterData(UserCharacterPtr character);
    void SetUserCharacterDataInLogin(UserCharacterPtr character);
    void DelUserCharacterData(int64_t serial) { m_characters.remove(serial); }
    // Makes a character without the server, with the next serial of the client's own; none for an id below 1.
    UserCharacterPtr CreateUserCharacter(int characterId, bool isAdd);

    // The character that the character screens show, and the list through which they step.
    const UserCharacterPtr& GetCurUCData() const { return curSelectUCData; }
    void SetCurUCData(UserCharacterPtr character);  // brought up to date
    void SetCurUCDataForSn(int64_t serial) { curSelectUCData = GetUserCharacter(serial); }
    const UserCharacters& GetUserCharacterSortList() const { return curUCDataSortList; }
    void SetUserCharacterSortList(UserCharacters list) { curUCDataSortList = std::move(list); }
    void ResetCurUCData();

    const UserCharacters& GetUserLockerRommCharList() const { return m_lockerCharacters.all(); }
    void SetUserLockerRoomCharacterData(UserCharacterPtr character);
    void DelUserLockerRoomCharacterData(int64_t serial) { m_lockerCharacters.remove(serial); }

    const UserItems& GetUserItemList() const { return m_items.all(); }
    UserItemPtr GetUserItem(int itemId) const { return m_items.find(itemId); }
    UserItemPtr CreateUserSubItem(const UserSubItem& record);
    UserItemPtr CreateUserSubItem(const UserItemData& record);
    void AddUserSubItem(const UserSubItem& total);  // sets the count of an item that is held

    const UserEquipments& GetUserEquipmentItemList() const { return m_equipment.all(); }
    UserEquipmentPtr GetUserEquipmentItem(int64_t serial) const { return m_equipment.find(serial); }
    // An item with a serial that is held adds nothing.
    Row<JItem_EquipData> CreateEquipment(const UserEquipItem& record);
    UserEquipmentPtr CreateEquipment(const UserItemData& record);
    void UpdateUserEquipmentData(UserEquipmentPtr item);  // takes the place of the one with its serial
    const UserEquipments& GetUserLockerEquipItemList() const { return m_lockerEquipment.all(); }
    void CreateLockerRoomEquipment(UserEquipmentPtr item);
    void DeleteUserLockerEquipItem(int64_t serial) { m_lockerEquipment.remove(serial); }

    const UserInvitations& GetUserInvitationList() const { return m_invitations.all(); }
    UserInvitationPtr GetUserInvitation(int64_t serial) const { return m_invitations.find(serial); }
    void CrateInvitation(const AwayGameTicket& ticket);
    // Removes invitations, despite its name.
    void DeleteEquipItemList(const std::vector<int64_t>& serials);

    // Take the totals of a reply. After a battle the bundle is rewritten to what was gained, for showing: it must not
    // be applied again.
    void SetResDataItem(RewardDatabase rewards);
    void SetResDataItemAndCharacter(RewardDatabase& rewards);
    void SetUserCharacterLevelUp(const std::vector<UserCharacterExp>& records);
    void UpdateUserEquipmentPresetData(int64_t serial, int presetCount);
    // Remove what was sold or used up. Items are taken off their wearers first.
    void DeleteEquipItemList(const UserEquipments& items);
    void DeleteUserSubItem(const UserItems& items);
    void DeleteUserCharacterList(const UserCharacters& characters);

    bool IsFullCharacterSlot() const;
    bool WillFullCharacterSlot(int more) const;  // no place for so many more
    bool IsFullEquipInventory() const;
    bool WillFullEquipInventory(int more) const;
    bool IsFullInvitationTicketInventory() const;

    // Brings all numbers up to date, once the log-in has filled the account.
    void UpdateData();

    int currentTeamIndex = 1;  // the team that goes into the next battle
    const std::vector<TeamPtr>& UserCharacterTeamInfoList() const { return m_teams; }
    int GetUserTeamCount() const { return static_cast<int>(m_teams.size()); }
    TeamPtr GetUserTeamInfo(int teamNumber) const;
    UserCharacters GetTeamUcDataList(int teamNumber) const;  // by place, some may be none; empty without the team
    void AddTeamInfoData(TeamPtr team);
    TeamPtr UpdateUserTeam(const UserTeam& record);  // the new team comes last
    const TeamPtr& GetLeagueTeamInfo() const { return UserLeagueTeamInfo; }
    void SetLeagueTeamInfo(TeamPtr team);
    // Where a character stands; 0 is the league defence team.
    const std::vector<int>& GetTeamNumbers(int64_t characterSn) const;

    // The team that the player last took into a content, which also becomes the current one.
    int GetContentsTeamIndex(ContentMode mode);
    void SaveContentsTeamIndex(ContentMode mode, int teamNumber);
    void DeleteContentsTeamIndex();  // of the older contents, at a log-out

    std::shared_ptr<RelayGameTeamInfo> RelayGameTeam;  // none until the relay game's stages arrive
    bool IsSetRelayTeam() const;                       // it has a leader
    RaidGameTeamInfo RaidGameTeam;
    AthleticTeamInfo ATHLETIC_INFO;

    std::shared_ptr<ResAwayGameScouterInfo> curAwayGameScouterInfo;
    bool IsAwayGameScouterInfo() const;       // the scouter can be sent again
    UserInvitationPtr curAwayGameTicketData;  // being played
    TeamCharacterInfoData_PVP targetTeamInfoData;

private:
    bool addNew(const UserEquipmentPtr& item);
    void takeCharacter(const UserCharacterExp& record);

    OwnedList<UserCharacterInfo> m_characters;
    OwnedList<UserCharacterInfo> m_lockerCharacters;
    OwnedList<UserItemInfoData> m_items;
    OwnedList<UserEquipmentInfoData> m_equipment;
    OwnedList<UserEquipmentInfoData> m_lockerEquipment;
    OwnedList<UserInvitationInfoData> m_invitations;
    int userCharacterCustomSn = 1;
    UserCharacterPtr curSelectUCData;
    UserCharacters curUCDataSortList;
    std::vector<TeamPtr> m_teams;
    TeamPtr UserLeagueTeamInfo;
    mutable std::unordered_map<int64_t, std::vector<int>> m_teamNumbers;
    mutable int m_teamNumbersOf = -1;  // the changes to teams that they include
};

}  // namespace zorvane
