/*
 * Creates the account's stores, whose complete types are needed only here.
 */
#include "game/app/state/user_info.h"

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
#include "game/net/protocol/shop_records.h"

namespace zorvane {

template <class Store>
Store& GameManager::UserInfo::make() {
    // The shared pointer remembers how to destroy a Store, even after m_stores holds it as a
    // pointer to void.
    auto store = std::make_shared<Store>();
    // Stays valid when m_stores grows, since only the pointers move and not the stores.
    Store& made = *store;
    m_stores.push_back(std::move(store));
    return made;
}

// The header's member initialisers run here, so each make call is instantiated where its store is
// complete.
GameManager::UserInfo::UserInfo() = default;

}  // namespace zorvane
