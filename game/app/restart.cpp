/*
 * Takes down a finished run in one fixed pass, so that the game can start anew. Managers that hold
 * the run's state are destroyed together with their objects, while sound, account, windows, store
 * and ads are only reset in place. What is reached through a manager goes before that manager.
 */
#include "game/app/restart.h"

#include "game/app/scene_managers.h"
#include "game/app/state/user_info.h"
#include "game/app/state/zorvane_time_manager.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_scene.h"
#include "game/content/sound_manager.h"
#include "game/content/zorvane_resource_character_object.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/content/zv_resource_manager.h"
#include "game/login/zv_ads_mgr.h"
#include "game/login/zv_store_manager.h"
#include "game/net/connection/test_photon_server.h"
#include "game/ui/community/chat/zv_chat_manager.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/zv_out_game_ui_mng.h"

namespace zorvane {

namespace {

// Lets a null reference pass, so a manager that was never made needs no check at the call.
void destroy(const engine::Ref<engine::Object>& object) {
    if (object) object->destroyNow();
}
template <class T>
void destroy(const engine::Ref<T>& manager) {
    // The whole object goes, with whatever other components sit on it.
    if (manager) manager->object().destroyNow();
}

}  // namespace

void tearDownForRestart() {
    destroy(ZorvaneSingleModeData::existing());
    // The character object is found through the storage, so it has to go before the storage does.
    if (const auto storage = ZorvaneResourceStorage::existing()) destroy(storage->CharacterObject);
    destroy(ZorvaneResourceStorage::existing());
    destroy(ZorvaneTimeManager::existing());
    destroy(zvChatManager::Instance());
    destroy(ZorvaneDataStorage::existing());
    if (const auto facade = testPhotonServer::existing()) {
        // The connections are reached through the facade, which must still be there.
        for (const auto& connection : {facade->goLogin, facade->goGame, facade->goRaid}) destroy(connection);
        destroy(facade);
    }
    destroy(zvOutGameUIMng::existing());
    destroy(ZorvaneScene::Instance());

    const auto sound = SoundManager::ins();
    sound->StopSFX();
    sound->StopSFXLoop();
    sound->StopBGM();
    GameManager::ins()->ForgetAccount();
    windows().InitReStart();
    zvStoreManager::Instance()->ForgetPurchase();
    if (const auto ads = ZVAdsMgr::existing()) ads->ForgetListeners();
    destroy(zvResourceManager::existing());
}

}  // namespace zorvane
