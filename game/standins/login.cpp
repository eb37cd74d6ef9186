#include "game/standins/login.h"

#include "engine/widgets/basic_widgets.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_scene.h"
#include "game/app/zorvane_time_manager.h"
#include "game/content/sound_manager.h"
#include "game/standins/local_bundles.h"
#include "game/tables/ui_text.h"

namespace zorvane {

COMPONENT(zvLoginManager)

void zvLoginManager::started() {
    ZorvaneDataStorage::Instance()->SettingStartDB(bound(this, [this] {
        SoundManager::ins()->PlayBGM(2, 1, 0, true);
        run(CoLoadTables());
    }));
}

engine::Routine zvLoginManager::CoLoadTables() {
    if (ZorvaneApplication::Instance()->EnableBundle) co_await openLocalBundles();
    const auto tables = ZorvaneDataStorage::Instance();
    engine::show(spLoadingG);
    tables->TableLoadChangeValueListener = bound(this, [this](int total, int done) {
        setText(laLoadingPer, GetUIText("DownloadMsg_DataLoading"));
        setValue(spLoadingG, static_cast<float>(done) / static_cast<float>(total));
    });
    co_await tables->LoadLocalDatabase_New();
    ready();
}

void zvLoginManager::ready() {
    engine::hide(spLoadingG);
    engine::hide(laLoadingPer);
    if (!btnTouchLogin) return;
    engine::show(btnTouchLogin);
    setText(btnTouchLogin->object().getBelow<engine::Label>(), GetUIText("Login_TouchScreen"));
    onClick(btnTouchLogin, [] {
        ZorvaneTimeManager::Instance()->SetClientConnectTime();
        ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    });
}

}  // namespace zorvane
