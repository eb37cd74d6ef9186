/*
 * Holds the account's stores by value in a single object, which needs their complete types and
 * creates and destroys them together.
 */
#pragma once

#include "game/app/game_manager.h"
#include "game/standins/account.h"

namespace zorvane {

// The account's stores. A log-in fills them; a restart replaces them all.
struct GameManager::UserInfo {
    zvUserData userData;
    zvUserData_Story storyData;
    zvUserData_Mail mailData;
    zvUserData_Raid raidData;
    zvUserData_Competition competitionData;
    zvUserData_Mission missionData;
    zvUserData_Collection collectionData;
    zvUserData_Contents contentsData;
    zvUserData_Tutorial tutorialData;
    zvUserData_Friend friendData;
    UserData_Quest questData;
    UsetData_TimePackage timePackageData;
    UserData_Achievement achievement;
    UserData_Club club;
    UserData_Arbeit arbeit;
    UserData_GuideMission guideMissionData;
    std::vector<AdvertisementInfo> admobData;
};

// Needs mUserInfo to be set. References to the stores end with that object, so do not keep them
// across a restart.
inline GameManager::UserInfo& account() { return *GameManager::ins()->mUserInfo; }

}  // namespace zorvane
