#pragma once

#include "game/account/areas/club_battle_info.h"
#include "game/account/areas/equip_presets.h"
#include "game/account/areas/user_data_achievement.h"
#include "game/account/areas/user_data_arbeit.h"
#include "game/account/areas/user_data_club.h"
#include "game/account/areas/user_data_guide_mission.h"
#include "game/account/areas/user_data_quest.h"
#include "game/account/areas/uset_data_time_package.h"
#include "game/account/areas/zv_user_data_collection.h"
#include "game/account/areas/zv_user_data_competition.h"
#include "game/account/areas/zv_user_data_contents.h"
#include "game/account/areas/zv_user_data_friend.h"
#include "game/account/areas/zv_user_data_mail.h"
#include "game/account/areas/zv_user_data_mission.h"
#include "game/account/areas/zv_user_data_raid.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/account/areas/zv_user_data_tutorial.h"
#include "game/account/zv_user_data.h"
#include "game/app/state/game_manager.h"
#include "game/net/protocol/shop_records.h"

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
    ClubBattleInfo CLUB_BATTLE;
    EquipPresets presets;
    UserData_Arbeit arbeit;
    UserData_GuideMission guideMissionData;
    std::vector<AdvertisementInfo> admobData;
};

inline GameManager::UserInfo& account() { return *GameManager::ins()->mUserInfo; }

}  // namespace zorvane
