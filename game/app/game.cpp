#include "game/app/game.h"

#include "engine/layouts/scene.h"
#include "engine/widgets/panel.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/state/game_manager.h"
#include "game/app/state/user_info.h"
#include "game/app/zorvane_scene.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/match/effects/effect_list.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/popup_base.h"
#include "game/ui/framework/window_manager/window_manager.h"
#include "game/ui/framework/window_names.h"

namespace zorvane {

namespace {

// A step of the log-in, which `--open` passes over.
void loadTables() {
    for (int table = 0; table < static_cast<int>(TABLEDATA::MAX); ++table)
        tables().LoadTable(static_cast<TABLEDATA>(table), false);
}

// Where windows and popups can open at once.
void enterOutGame() {
    if (windows().mWindowParent()) return;
    GameManager::ins()->SetSceneStatus(eScene_Status::OutGame);
    engine::instantiate(ZorvaneScene::SceneName_OutGame);
}

// A layout or class that the window manager has no name for yet is laid over whatever shows.
bool openUnlisted(const std::string& name) {
    const engine::Ref<engine::Object> parent = windows().popupParent();
    const engine::Ref<engine::Object> made = engine::instantiate(name, parent ? parent : engine::uiRoot());
    if (!made) return false;
    made->getOrAdd<engine::Panel>()->setDepth(windows().GetCurrentPopupDepth() + 1);
    if (const auto popup = made->get<PopupBase>()) popup->ACT_CLOSE = [](auto object) { object->destroy(); };
    return true;
}

// A match that no entry has prepared is the story's first stage.
void chooseStage() {
    eInGameRule& rule = GameManager::ins()->currentInGameRule;
    const Rows<JStoryStageData> stages = tables().GetTableData<TABLEDATA::JStoryStage>();
    if (rule != eInGameRule::NONE || stages.empty()) return;
    rule = eInGameRule::INGAME_STORY;
    account().storyData.curStoryStageData = stages.front();
}

}  // namespace

Game::Game(engine::AppOptions options) : app(std::move(options)) {
    connectContent();
    connectEffectList();
    app.title = "zorvane";
    app.open = [this](const std::string& name) { return open(name); };
    if (app.options.open.empty() && app.options.script.empty())
        engine::loadScene("Logo");
    else
        loadTables();  // a script says itself where it begins
}

bool Game::open(const std::string& name) {
    if (name == "Logo" || name == ZorvaneScene::SceneName_Login || name.starts_with("TestScene_"))
        return engine::loadScene(name) != nullptr;
    if (name == ZorvaneScene::SceneName_OutGame || name == ZorvaneScene::SceneName_InGame) {
        if (!ZorvaneScene::Instance()) engine::instantiate("StartLoading/LoadingScreen");
        if (name == ZorvaneScene::SceneName_InGame) chooseStage();
        ZorvaneScene::ChangeScene(name);
        return true;
    }
    EWINDOW_NAME window;
    ePopup popup;
    if (engine::parseEnum(name, window)) {
        enterOutGame();
        windows().ShortCutWindow(window, "None", "None");  // as a link of the game does, which also fills it
        return engine::world().part<engine::Templates>().find(name) != nullptr;
    }
    if (engine::parseEnum(name, popup)) return enterOutGame(), bool(windows().ShowPopup(popup));
    return openUnlisted(name);
}

}  // namespace zorvane
