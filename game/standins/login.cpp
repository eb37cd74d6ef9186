/*
 * Drives the start screen from its first moment to the change of scene. The start tables come
 * first, then the bundles if they are enabled, then the remaining tables, and at last the touch
 * button. CoLoadTables is the backbone and awaits CoFetchContent, which waits for m_hasContent,
 * the flag set when download() completes. If bundles had to be downloaded, a sliding puzzle may be
 * open, and then its start button leads to ready() instead of the end of loading.
 */
#include "game/standins/login.h"

#include "engine/base/format.h"
#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/app/zorvane_scene.h"
#include "game/app/zorvane_time_manager.h"
#include "game/content/ab_downloader.h"
#include "game/content/asset_bundle_manager.h"
#include "game/content/mini_game_sliding_puzzle.h"
#include "game/content/sound_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager.h"

namespace zorvane {

COMPONENT(zvLoginManager)

void zvLoginManager::started() {
    // Music and loading wait for this callback, as both come after the start tables.
    ZorvaneDataStorage::Instance()->SettingStartDB(bound(this, [this] {
        SoundManager::ins()->PlayBGM(2, 1, 0, true);
        run(CoLoadTables());
    }));
}

engine::Routine zvLoginManager::CoLoadTables() {
    if (ZorvaneApplication::Instance()->EnableBundle) co_await CoFetchContent();
    const auto tables = ZorvaneDataStorage::Instance();
    tables->TableLoadChangeValueListener = bound(this, [this](int total, int done) {
        // The casts keep the fraction: 3 of 12 gives 0.25, where whole numbers would give 0.
        showProgress(GetUIText("DownloadMsg_DataLoading"), static_cast<float>(done) / static_cast<float>(total));
    });
    co_await tables->LoadLocalDatabase_New();
    // The puzzle exists only if something had to be downloaded and its view was found; otherwise
    // the touch button appears at once.
    if (!slidingPuzzle) co_return ready();
    slidingPuzzle->OnClickStartGame = bound(this, [this] {
        slidingPuzzle->object().destroy();
        ready();
    });
    // Comes after the handler is set, so a click on the puzzle's start button finds it in place.
    slidingPuzzle->OnResourceLoadFinished();
}

// Without a server of its own the program packs its content itself.
engine::Routine zvLoginManager::CoFetchContent() {
    const auto game = ZorvaneApplication::Instance();
    // Download addresses equal to the defaults mean that no server was configured. This must be
    // decided before Initialize.
    game->isBundleLocalTestMode = ZorvaneApplication::addresses.downloads == ServerAddresses().downloads;
    game->DataInit();
    const auto content = AssetBundleManager::Instance();
    co_await content->Initialize();
    // With nothing to download, both the puzzle and the wait are skipped.
    if (!content->willDownloadAssetBundleNameList.empty()) {
        if (const auto view =
                engine::instantiate("StartLoading/MiniGame/MiniGame_Puzzle", engine::world().find("UI Root")))
            slidingPuzzle = view->get<MiniGameSlidingPuzzle>();
        download();
        // An error leaves the flag false, so this keeps waiting through each retry.
        co_await engine::until([this] { return m_hasContent; });
    }
    for (const char* const bundle : {"common_ui", "common_sound"})
        if (const auto opening = ABDownloader::Instance()->LoadBundleAsync(bundle, false)) co_await finished(opening);
}

// Also serves as the retry: the error popup calls it again, which sets the listeners anew and
// starts another download routine.
void zvLoginManager::download() {
    const auto content = AssetBundleManager::Instance();
    content->onChangeLoadAssetBundleProgressListener = bound(this, [this, content] {
        // The percentage becomes a share of the bar, so 45 gives 0.45.
        showProgress(engine::format("{0} [{1}/{2}]", content->curLoadAssetBundleData()->uiText,
                                    content->downloadedCount, content->willDownloadAssetBundleNameList.size()),
                     static_cast<float>(content->GetDownloadPercent()) / 100);
    });
    content->errorListener = bound(this, [this](const std::string& error) {
        windows().ShowPopupConfirmMessage(GetUIText("BUNDLE_MESSAGE_ALERT"), error,
                                          bound(this, [this] { download(); }));
    });
    content->run(content->DownloadAssetBundle(bound(this, [this] { m_hasContent = true; })));
}

void zvLoginManager::showProgress(const std::string& text, float share) {
    engine::show(spLoadingG);
    engine::show(laLoadingPer);
    setText(laLoadingPer, text);
    setValue(spLoadingG, share);
}

// Swaps the progress display for the touch button. Without a button it stops after hiding the
// progress.
void zvLoginManager::ready() {
    engine::hide(spLoadingG);
    engine::hide(laLoadingPer);
    if (!btnTouchLogin) return;
    engine::show(btnTouchLogin);
    setText(btnTouchLogin->object().getBelow<engine::Label>(), GetUIText("Login_TouchScreen"));
    onClick(btnTouchLogin, [] {
        // The connect time is set before the scene change is asked for.
        ZorvaneTimeManager::Instance()->SetClientConnectTime();
        ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    });
}

}  // namespace zorvane
