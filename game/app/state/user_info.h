/*
 * Gathers the account's stores in one object that other code reaches through account(). Each store
 * is created by make, owned by m_stores and exposed as a reference, so this header gets by with
 * forward declarations.
 */
#pragma once

#include <memory>
#include <vector>

#include "game/app/state/game_manager.h"

namespace zorvane {

struct AdvertisementInfo;
class ClubBattleInfo;
class EquipPresets;
class UserData_Achievement;
class UserData_Arbeit;
class UserData_Club;
class UserData_GuideMission;
class UserData_Quest;
class UsetData_TimePackage;
class zvUserData;
class zvUserData_Collection;
class zvUserData_Competition;
class zvUserData_Contents;
class zvUserData_Friend;
class zvUserData_Mail;
class zvUserData_Mission;
class zvUserData_Raid;
class zvUserData_Story;
class zvUserData_Tutorial;

// The account's stores. A log-in fills them; a restart replaces them all. Who uses one includes its header.
struct GameManager::UserInfo {
private:
    std::vector<std::shared_ptr<void>> m_stores;  // first, since the others are made in it
    // Defined in the source file, as it needs the complete type of the store.
    template <class Store>
    Store& make();

public:
    UserInfo();
    // A copy would point to the same stores instead of having its own.
    UserInfo(const UserInfo&) = delete;

    // These references are bound once, in the order of declaration, and cannot be pointed
    // elsewhere. New stores therefore take a new UserInfo.
    zvUserData& userData = make<zvUserData>();
    zvUserData_Story& storyData = make<zvUserData_Story>();
    zvUserData_Mail& mailData = make<zvUserData_Mail>();
    zvUserData_Raid& raidData = make<zvUserData_Raid>();
    zvUserData_Competition& competitionData = make<zvUserData_Competition>();
    zvUserData_Mission& missionData = make<zvUserData_Mission>();
    zvUserData_Collection& collectionData = make<zvUserData_Collection>();
    zvUserData_Contents& contentsData = make<zvUserData_Contents>();
    zvUserData_Tutorial& tutorialData = make<zvUserData_Tutorial>();
    zvUserData_Friend& friendData = make<zvUserData_Friend>();
    UserData_Quest& questData = make<UserData_Quest>();
    UsetData_TimePackage& timePackageData = make<UsetData_TimePackage>();
    UserData_Achievement& achievement = make<UserData_Achievement>();
    UserData_Club& club = make<UserData_Club>();
    ClubBattleInfo& CLUB_BATTLE = make<ClubBattleInfo>();
    EquipPresets& presets = make<EquipPresets>();
    UserData_Arbeit& arbeit = make<UserData_Arbeit>();
    UserData_GuideMission& guideMissionData = make<UserData_GuideMission>();
    // A plain list, made the same way because its element type is only declared here.
    std::vector<AdvertisementInfo>& admobData = make<std::vector<AdvertisementInfo>>();
};

// Needs the game manager's mUserInfo to be set. The reference is good only as long as that object
// lives, so fetch it anew after a restart.
inline GameManager::UserInfo& account() { return *GameManager::ins()->mUserInfo; }

}  // namespace zorvane
