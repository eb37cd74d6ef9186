#pragma once

#include <string>
#include <string_view>

#include "engine/objects/world.h"
#include "game/app/phone/zv_ios.h"

namespace engine {
class Label;
class Slider;
struct SceneLoad;
}  // namespace engine

namespace zorvane {

class ZorvanePublicLoadingWindow;
enum class eResourceUseType : int;

ENUM(eSceneType, None = 0, Login = 1, OutGame = 2, InGame = 3)

// Changes between the log-in scene, the out-of-match game and the match, behind a loading panel. It comes with the
// log-in scene and stays until a restart.
class ZorvaneScene : public engine::Component {
    FIELDS(ZorvaneScene, engine::Component, Panel_Loading, m_TfParent, laLoadingPer, slLoadingPer)
public:
    static constexpr std::string_view SceneName_Login = "Login_Renewal";
    static constexpr std::string_view SceneName_OutGame = "OutGame";
    static constexpr std::string_view SceneName_InGame = "Ingame_Main_Renewal";

    // None until the log-in scene has brought it.
    static engine::Ref<ZorvaneScene> Instance();

    // Runs once, at the start of the next change.
    static void SetOnSceneChangeStart(engine::Action<> action) { onSceneChangeStart = std::move(action); }
    static void ChangeScene(std::string_view sceneName);
    static void go_Lobby();
    static void go_ChallengeScene();
    // From one battle into the next: `onSuccess` runs when the server has accepted it. `onFail` hears only of
    // a refusal that does not lead back to the lobby.
    static void goReplayGame_Story(engine::Action<> onFail, engine::Action<> onSuccess);
    static void goReplayGame_SubStory(engine::Action<> onFail, engine::Action<> onSuccess);
    static void goReplayGame_Tower(engine::Action<> onFail, engine::Action<> onSuccess);
    static void goNextGameStage_Tower(engine::Action<> onFail, engine::Action<> onSuccess);
    static void goRetryGameStage_DailyBattle(engine::Action<> onFail, engine::Action<> onSuccess);
    static void goRetryGameStage_Underground(engine::Action<> onFail, engine::Action<int> onSuccess);
    static void goRetryNextStage_UnderGround(engine::Action<> onFail, engine::Action<int> onSuccess);

    static const std::string& CurrentScene() { return currentScene; }
    static const std::string& LastScene() { return lastScene; }
    static eSceneType CurSceneType() { return curSceneType; }
    static eSceneType LastSceneType() { return lsstSceneType; }

    static void DoActionSceneBGM_Auto();
    // The theme of a character in the player's team, or else `inBgmId`.
    static void DoActionSceneBGM_Battle(int inBgmId);

    void AddLoading(float fraction) { UpdateLoadingPercent(fraction); }  // of the match's own loading
    void AwayGameLoadingEnd();
    engine::Routine PreLoadingData(float startPercent);

    ZViOS zviOS;
    engine::Ref<ZorvanePublicLoadingWindow> Panel_Loading;
    float loadingPercent = 0;  // of the match's own loading
    bool preLoadingComplete = false;

    void created() override;

private:
    void ShowLoadingPanel();
    engine::Routine AsyncChangeScene();
    engine::Routine AsyncChangeScene_AwayGame();
    engine::Routine CoLoadScene(bool showsProgress);
    void UpdateLoadingPercent(float fraction);
    void enterScene();

    inline static engine::Ref<ZorvaneScene> s_instance;
    inline static std::string lastScene;
    inline static std::string currentScene = "OutGame";
    inline static eSceneType lsstSceneType = eSceneType::None;
    inline static eSceneType curSceneType = eSceneType::None;
    inline static engine::Action<> onSceneChangeStart;

    std::shared_ptr<const engine::SceneLoad> async;  // of the change under way
    engine::Ref<engine::Object> m_TfParent;
    engine::Ref<engine::Object> m_ObjAwayGameLoading;
    engine::Ref<engine::Label> laLoadingPer;
    engine::Ref<engine::Slider> slLoadingPer;
};

}  // namespace zorvane
