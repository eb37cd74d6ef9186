/*
 * Brings the game's content onto the device and shows how far it is. The bundle steps set an error
 * listener, ask before a download, fetch what is missing and then open the base bundles; the table
 * step loads the sound table and the local database. They all share one loading bar, which
 * progress listeners drive, so a listener is removed when its work is over. A puzzle or a film
 * fills the wait, and leaving either leads to ServerConnectReady.
 */
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/layouts/template.h"
#include "engine/widgets/basic_widgets.h"
#include "engine/widgets/video_player.h"
#include "game/app/phone/attribution.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_data_storage.h"
#include "game/content/ab_downloader.h"
#include "game/content/asset_bundle_manager.h"
#include "game/content/mini_game_sliding_puzzle.h"
#include "game/content/sound_manager.h"
#include "game/content/zorvane_resource_character_object.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/login/zv_login_manager/zv_login_manager.h"
#include "game/tables/ui_text.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using engine::format;
using engine::Routine;

namespace {

constexpr const char* kBaseBundles[] = {"common_ui", "common_sound"};

void tellFirstDownload(eAppsFlyerUnique event) {
    // No stored key means that this device has no account yet, which is taken as a first download.
    if (ZorvaneApplication::Instance()->UserKey().empty()) SendAFUnique(event);
}

}  // namespace

void zvLoginManager::InitBundleCheck(Report report) {
    if (!ZorvaneApplication::Instance()->EnableBundle) return report(false);
    // The listener must be in place before the routine starts, since on failure CheckResource does
    // not report and only the listener's message leads on.
    stopAtBundleErrors();
    run(CheckResource(std::move(report)));
}

Routine zvLoginManager::CheckResource(Report report) {
    if (CurrentLoginStep != Step::LoadBundleStart) co_await AssetBundleManager::Instance()->Initialize();
    // Otherwise the error has been told, and its message leads on.
    if (AssetBundleManager::Instance()->isAssetBundleInit) report(true);
}

void zvLoginManager::stopAtBundleErrors() {
    AssetBundleManager::Instance()->errorListener = bound(this, [this](const std::string& error) {
        windows().ShowPopupConfirmMessage(GetUIText("BUNDLE_MESSAGE_ALERT"), error, bound(this, [this] {
                                              // Stops the running routines first; otherwise a
                                              // download or load from the failed try could still
                                              // finish and move the flow on from its new step.
                                              stopRoutines();
                                              goTo(Step::LoadBundleReady);
                                          }));
    });
}

void zvLoginManager::LoadBundleStart(Done done) {
    const auto content = AssetBundleManager::Instance();
    if (content->willDownloadAssetBundleNameList.empty()) return void(run(LoadResource(done)));
    const auto application = ZorvaneApplication::Instance();
    // The escape key is off while the question is open. Accepting turns it on again, and declining
    // quits the program.
    application->isEscapeDisable = true;
    const auto download = [=, this] {
        application->isEscapeDisable = false;
        DownLoadBundle(bound(this, [=, this] { run(LoadResource(done)); }));
    };
    const std::string size = AssetBundleManager::GetTotalFileSizeString(content->willDownloadFileSize);
    windows().ShowPopupConfirmMessage(GetUIText("Commodity_Msg_DataDownload"),
                                      format(GetUIText("Commodity_Msg_DataDownloadDesc"), size), bound(this, download),
                                      [] { engine::world().quit(); });
}

void zvLoginManager::showBundleProgress(std::string caption) {
    const auto content = AssetBundleManager::Instance();
    content->onChangeLoadAssetBundleProgressListener = bound(this, [this, content, caption] {
        // Without a current bundle there is no name to show, so the bar stays as it is. With "{0}
        // [{1}/{2}]", 3 of 12 bundles done reads as the bundle's text and [3/12].
        if (!content->curLoadAssetBundleData()) return;
        InitLoadingBar(true, 100,
                       format(caption, content->curLoadAssetBundleData()->uiText, content->downloadedCount,
                              content->willDownloadAssetBundleNameList.size()));
        SetLoadingBarPer(content->GetDownloadPercent());
    });
}

void zvLoginManager::DownLoadBundle(Done done) {
    const auto content = AssetBundleManager::Instance();
    showBundleProgress("{0} [{1}/{2}]");
    SetMinigamePuzzle();
    tellFirstDownload(eAppsFlyerUnique::Downloads_Start);
    run(content->DownloadAssetBundle(bound(this, [this, content, done] {
        // Removed before the bar is hidden, or late progress would bring the bar back.
        content->onChangeLoadAssetBundleProgressListener = nullptr;
        InitLoadingBar(false);
        RemoveBundleVideoPlayer();
        tellFirstDownload(eAppsFlyerUnique::Downloads_Done);
        done();
    })));
}

Routine zvLoginManager::LoadResource(Done done) {
    showBundleProgress("{0}");
    for (const char* const bundle : kBaseBundles) {
        const auto opening = ABDownloader::Instance()->LoadBundleAsync(bundle, false);
        if (!opening) continue;
        co_await finished(opening);
        if (opening->Error().empty()) continue;
        ABDownloader::Instance()->RemoveOperation(bundle);
        // Ends the routine without calling done. The listener set in stopAtBundleErrors shows the
        // error and leads back to LoadBundleReady.
        co_return AssetBundleManager::Instance()->errorListener(opening->Error());
    }
    AssetBundleManager::Instance()->onChangeLoadAssetBundleProgressListener = nullptr;
    InitLoadingBar(false);
    done();
}

void zvLoginManager::SetMinigamePuzzle() {
    engine::hide(videoSkipButton);
    // A repeated download keeps the puzzle that is already there.
    if (slidingPuzzle) return;
    const auto view = engine::instantiate("StartLoading/MiniGame/MiniGame_Puzzle", goParentIntro);
    slidingPuzzle = view ? view->get<MiniGameSlidingPuzzle>() : nullptr;
    if (slidingPuzzle) slidingPuzzle->OnClickStartGame = bound(this, [this] { OnClickMiniGameStartGameButton(); });
}

void zvLoginManager::OnClickMiniGameStartGameButton() {
    // The member is emptied before the puzzle is destroyed, so a later SetMinigamePuzzle makes a
    // new one.
    if (slidingPuzzle) std::exchange(slidingPuzzle, {})->object().destroy();
    goTo(Step::ServerConnectReady);
}

void zvLoginManager::TableLoadReady(const Done& done) {
    // Table loading that happens after this step must not show the bar again.
    ZorvaneDataStorage::Instance()->TableLoadFinishListener = nullptr;
    InitLoadingBar(false);
    done();
}

Routine zvLoginManager::TableDataLoadStart(Done done) {
    const auto storage = ZorvaneDataStorage::Instance();
    storage->TableLoadChangeValueListener = bound(this, [this](int total, int loaded) {
        InitLoadingBar(true, total, GetUIText("DownloadMsg_DataLoading"));
        SetLoadingBarPer(loaded);
    });
    co_await SoundManager::ins()->LoadSoundTable();
    co_await storage->LoadLocalDatabase_New();
    InitLoadingBar(false);
    done();
}

void zvLoginManager::InitLoadingBar(bool shown, int maxCount, std::string caption) {
    engine::show(spLoadingG, shown);
    Max_LoadingCount = maxCount;
    Current_Text = std::move(caption);
    // Showing leaves the fill as it was until SetLoadingBarPer sets it; hiding clears the fill and
    // the text for the next use.
    if (shown) return;
    setValue(spLoadingG, 0);
    setText(laLoadingPer, "");
}

void zvLoginManager::SetLoadingBarPer(int value) {
    // A maximum of 0 gives 0 instead of a division by zero. The casts keep the fraction: 30 of 120
    // is 0.25, shown as 25%.
    const float fraction = Max_LoadingCount > 0 ? static_cast<float>(value) / static_cast<float>(Max_LoadingCount) : 0;
    setValue(spLoadingG, fraction);
    setText(laLoadingPer, format("{0} {1}%", Current_Text, engine::toInt(fraction * 100)));
}

void zvLoginManager::ClearLoading() { InitLoadingBar(false); }

Routine zvLoginManager::loadingBar() {
    const auto characters = ZorvaneResourceStorage::Instance()->CharacterObject;
    InitLoadingBar(true, 100, GetUIText("DownloadMsg_DataLoading"));
    // Looks at the progress once a frame, so 0.5 shows as 50%. Without a character object there is
    // nothing to wait for, and the bar is hidden at once.
    while (characters && characters->GetLoadingConditionPer() < 1) {
        SetLoadingBarPer(engine::toInt(characters->GetLoadingConditionPer() * 100));
        co_await engine::nextFrame();
    }
    InitLoadingBar(false);
}

void zvLoginManager::LoadBundleVideoPlayer() {
    if (!m_video) m_video = engine::instantiate("StartLoading/VideoPlayer/VideoPlayerView");
    if (const auto player = m_video ? m_video->getBelow<engine::VideoPlayer>() : nullptr) {
        // The film must end for the flow to go on, as its end leads to ServerConnectReady.
        player->looping = false;
        player->reachedEnd.set(this, &zvLoginManager::EndReached);
    }
    SetVideoSkipButton();
}

void zvLoginManager::SetVideoSkipButton() {
    engine::show(videoSkipButton);
    onClick(videoSkipButton, this, &zvLoginManager::OnClickMiniGameStartGameButton);
}

// A film has one clip.
void zvLoginManager::EndReached() { OnClickVideoSkipButton(); }

void zvLoginManager::OnClickVideoSkipButton() {
    RemoveBundleVideoPlayer();
    goTo(Step::ServerConnectReady);
}

void zvLoginManager::RemoveBundleVideoPlayer() {
    engine::hide(videoSkipButton);
    // There may be no film, since DownLoadBundle also calls this after a download that showed just
    // the puzzle.
    if (m_video) m_video->destroy();
}

}  // namespace zorvane
