#pragma once

#include "game/account/areas/athletic_team_info.h"
#include "game/account/areas/raid_game_team_info.h"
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
struct PostBoxData;
struct ResultDataBase;
struct UserCharacterData;
struct UserResultBaseData;
struct RewardDatabase;
struct UserCharacterExp;
struct UserEquipItem;
struct UserItemData;
struct UserSubItem;
struct UserTeam;
class RelayGameTeamInfo;
enum class ContentMode : int;
enum class PARTS : int;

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

    const UserCharacters& GetUserCharacterList() const { return UserCharacterList.all(); }
    UserCharacterPtr GetUserCharacter(int64_t serial) const { return UserCharacterList.find(serial); }
    // A character that the account did not have is also marked in the collection, except while the log-in fills it.
    void SetUserCharacterData(UserCharacterPtr character);
    void SetUserCharacterDataInLogin(UserCharacterPtr character);
    void DelUserCharacterData(int64_t serial) { UserCharacterList.remove(serial); }
    // Makes a character without the server, with the next serial of the client's own; none for an id below 1.
    UserCharacterPtr CreateUserCharacter(int characterId, bool isAdd);
    // The same of a random row of the table; between these grades when both are given.
    UserCharacterPtr CreateUserCharacter(int lowestGrade, int highestGrade, bool isAdd);
    UserCharacterPtr CreateUserCharacter(bool isAdd) { return CreateUserCharacter(0, 0, isAdd); }
    UserCharacterPtr CreateUserCharacter(const UserCharacterData& record, bool isAdd);
    int Create_CharacterSnNumber() const { return static_cast<int>(UserCharacterList.size()) + 1; }
    // Makes a roster to play with, without any server.
    void Init();
    UserCharacters GetUserCharacterList_Half() const;

    // The character that the character screens show, and the list through which they step.
    const UserCharacterPtr& GetCurUCData() const { return curSelectUCData; }
    void SetCurUCData(UserCharacterPtr character);  // brought up to date
    void SetCurUCDataForSn(int64_t serial) { curSelectUCData = GetUserCharacter(serial); }
    const UserCharacters& GetUserCharacterSortList() const { return curUCDataSortList; }
    void SetUserCharacterSortList(UserCharacters list) { curUCDataSortList = std::move(list); }
    void ResetCurUCData();

    const UserCharacters& GetUserLockerRommCharList() const { return UserLockerRoomCharacterList.all(); }
    void SetUserLockerRoomCharacterData(UserCharacterPtr character);
    void DelUserLockerRoomCharacterData(int64_t serial) { UserLockerRoomCharacterList.remove(serial); }

    const UserItems& GetUserItemList() const { return UserItemList.all(); }
    UserItemPtr GetUserItem(int itemId) const { return UserItemList.find(itemId); }
    UserItemPtr GetUserItem(int64_t serial) const;
    UserItemPtr CreateUserSubItem(const UserSubItem& record);
    UserItemPtr CreateUserSubItem(const UserItemData& record);
    void AddUserSubItem(const UserSubItem& total);  // sets the count of an item that is held

    const UserEquipments& GetUserEquipmentItemList() const { return UserEquipmentItemList.all(); }
    UserEquipmentPtr GetUserEquipmentItem(int64_t serial) const { return UserEquipmentItemList.find(serial); }
    static UserEquipmentPtr GetUserEquipmentItem(int64_t serial, const UserEquipments& items);
    // An item with a serial that is held adds nothing.
    Row<JItem_EquipData> CreateEquipment(const UserEquipItem& record);
    UserEquipmentPtr CreateEquipment(const UserItemData& record);
    UserEquipmentPtr CreateEmblem(const UserItemData& record) const;  // for no list
    void UpdateUserEquipmentData(UserEquipmentPtr item);              // takes the place of the one with its serial
    // Moves an item from its wearer to a character, on the client alone.
    void SetUserEquipmentInfoData(PARTS part, int64_t characterSn, int64_t equipmentSn);
    const UserEquipments& GetUserLockerEquipItemList() const { return UserLockerEquipItemList.all(); }
    void CreateLockerRoomEquipment(UserEquipmentPtr item);
    void DeleteUserLockerEquipItem(int64_t serial) { UserLockerEquipItemList.remove(serial); }

    const UserInvitations& GetUserInvitationList() const { return UserInvitationList.all(); }
    UserInvitationPtr GetUserInvitation(int64_t serial) const { return UserInvitationList.find(serial); }
    void CrateInvitation(const AwayGameTicket& ticket);
    // Removes invitations, despite its name.
    void DeleteEquipItemList(const std::vector<int64_t>& serials);

    // Take the totals of a reply. After a battle the bundle is rewritten to what was gained, for showing: it must not
    // be applied again.
    void SetResDataItem(RewardDatabase rewards);
    void SetResDataItemAndCharacter(RewardDatabase& rewards);
    // The older forms of a battle's result. The first leaves no goods to show.
    UserResultBaseData SetResDataItemAndCharacter(RewardDatabase& rewards, bool isAdd);
    UserResultBaseData SetResDataItemAndCharacter(const ResultDataBase& result, bool isAdd);
    void SetResDataItemAndCharacter(const std::vector<UserItemData>& newItems,
                                    const std::vector<UserItemData>& updatedItems,
                                    const std::vector<UserCharacterData>& newCharacters,
                                    const std::vector<PostBoxData>& newPosts);
    void SetUserCharacterLevelUp(const std::vector<UserCharacterExp>& records);
    void UpdateUserEquipmentPresetData(int64_t serial, int presetCount);
    // Remove what was sold or used up. Items are taken off their wearers first. A list may be the account's own.
    void DeleteEquipItemList(UserEquipments items);
    void DeleteUserSubItem(UserItems items);
    void DeleteUserSubItem(const UserItemPtr& item) { DeleteUserSubItem(UserItems{item}); }
    void DeleteUserCharacterList(UserCharacters characters);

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
    // By place, some may be none; empty without the team.
    UserCharacters GetTeamUcDataList(const TeamPtr& team) const;
    UserCharacters GetTeamUcDataList(int teamNumber) const { return GetTeamUcDataList(GetUserTeamInfo(teamNumber)); }
    void AddTeamInfoData(TeamPtr team);              // none is ignored
    TeamPtr UpdateUserTeam(const UserTeam& record);  // the new team comes last
    const TeamPtr& GetLeagueTeamInfo() const { return UserLeagueTeamInfo; }
    void SetLeagueTeamInfo(TeamPtr team);  // none is ignored
    void SetLeagueTeamInfo(const ResGetLeagueDefTeam& reply);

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
    bool markNew(UserEquipmentInfoData& item) const;  // false for a serial that is held
    void takeCharacter(const UserCharacterExp& record);

    OwnedList<UserCharacterInfo> UserCharacterList;
    OwnedList<UserCharacterInfo> UserLockerRoomCharacterList;
    OwnedList<UserItemInfoData> UserItemList;
    OwnedList<UserEquipmentInfoData> UserEquipmentItemList;
    OwnedList<UserEquipmentInfoData> UserLockerEquipItemList;
    OwnedList<UserInvitationInfoData> UserInvitationList;
    int userCharacterCustomSn = 1;
    UserCharacterPtr curSelectUCData;
    UserCharacters curUCDataSortList;
    std::vector<TeamPtr> m_teams;
    TeamPtr UserLeagueTeamInfo;
};

}  // namespace zorvane
