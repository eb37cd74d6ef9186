// From one battle into the next: the stage is reserved and begun, then the caller changes the scene.

#include "game/account/account_steps.h"
#include "game/account/areas/zv_user_data_story.h"
#include "game/app/zorvane_application.h"
#include "game/app/zorvane_scene.h"
#include "game/match/timing/zv_in_game_timer.h"
#include "game/net/requests/request.h"
#include "game/net/requests/story_requests.h"
#include "game/net/requests/trial_requests.h"
#include "game/tables/stage_records.h"
#include "game/tables/zv_table_json_data.h"
#include "game/ui/framework/window_manager/window_manager.h"

namespace zorvane {

using namespace steps;
using namespace testPhotonServer;
using engine::Action;

namespace {

constexpr float kTimeToRead = 1;  // for the message of a refusal

// The repeat series is cleared at once, not after the pause, so it is already over while the
// message of the refusal can still be read. The lobby window is set before the scene changes to
// the outer game.
void backToLobby() {
    game().ClearRepeatBattle();
    ZVInGameTimer::Delay(kTimeToRead, [] {
        windows().SetLobbyWindow();
        ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_OutGame);
    });
}

// Joins two continuations into the one callback that a request takes. They are captured by value,
// since the answer can arrive after the caller has returned.
OnSuccess ifAccepted(Action<> then, Action<> otherwise) {
    return [=](bool accepted) { accepted ? then() : otherwise(); };
}

// For a start whose refusal is not handed to the caller: the player is taken to the lobby instead.
// The number in the answer is ignored.
OnTrialStarted orBackToLobby(Action<> done) {
    return [done](bool started, int) { started ? done() : backToLobby(); };
}

// Two requests in a row: the start is sent only once the entry was accepted, and done runs after
// both. A refusal at either step ends in refused, so one answered chain calls one of the two.
void StoryStageBattleStart(int stageId, Action<> refused, Action<> done) {
    RequestStoryStageBattleIn(owned().currentTeamIndex, stageId,
                              ifAccepted([=] { RequestStoryStageBattleStart(ifAccepted(done, refused)); }, refused));
}

void SubStoryStageBattleStart(int stageId, Action<> refused, Action<> done) {
    RequestSubStoryStageBattleIn(
        owned().currentTeamIndex, stageId,
        ifAccepted([=] { RequestSubStoryStageBattleStart(ifAccepted(done, refused)); }, refused));
}

// The two refusals part ways here: a refused entry goes back to the caller, while a refused start
// leads to the lobby.
void ChallengeTowerBattleStart(int towerId, Action<> refused, Action<> done) {
    RequestChallengeTowerBattleIn(
        owned().currentTeamIndex, towerId,
        ifAccepted([=] { RequestChallengeTowerBattleStart(towerId, orBackToLobby(done)); }, refused));
}

// Both refusals lead to the lobby, so the caller's onFail is not used on this route. The unnamed
// parameter stays because enter() takes each chain through the same kind of function pointer.
void ChallengeDailyBattleStart(int stageId, Action<>, Action<> done) {
    const auto start = [=] { RequestChallengeDailyBattleStart(stageId, orBackToLobby(done)); };
    RequestChallengeDailyBattleIn(owned().currentTeamIndex, stageId, ifAccepted(start, backToLobby));
}

// Unlike the other chains, done receives a number: the result of the entry request, not that of
// the start.
void ChallengeUndergroundStart(int stadiumId, Action<> refused, Action<int> done) {
    RequestUnderGroundBattleIn(owned().currentTeamIndex, stadiumId, [=](bool isIn, int result) {
        const auto started = [=](bool isAccepted, int) { isAccepted ? done(result) : refused(); };
        if (isIn) return RequestUnderGroundBattleStart(stadiumId, started);
        // This one refusal still ends in done, after time to read the message and without a start
        // being sent. The receiver has to look at the number to tell it from a battle that has
        // begun; other refusals go to refused.
        if (result != ResponseResult::UNDERGROUND_STADIUM_NOT_RESET) return refused();
        ZVInGameTimer::Delay(kTimeToRead, [=] { done(result); });
    });
}

// Without a stage nothing happens. Without the server every stage is open.
template <class... Result>
void enter(const auto& stage, void (*chain)(int, Action<>, Action<Result...>), Action<> onFail,
           Action<Result...> onSuccess) {
    // Neither callback runs here, so a caller that waits for one hears nothing.
    if (!stage) return engine::logWarning("GameManager curStoryStageData is NULL");
    if (ZorvaneApplication::Instance()->isServerEnable) return chain(stage->Id, onFail, onSuccess);
    // Result{}... expands to no argument for Action<> and to a single 0 for Action<int>. Without a
    // success callback the scene is changed right here.
    onSuccess ? onSuccess(Result{}...) : ZorvaneScene::ChangeScene(ZorvaneScene::SceneName_InGame);
}

}  // namespace

void ZorvaneScene::goReplayGame_Story(Action<> onFail, Action<> onSuccess) {
    enter(account().storyData.curStoryStageData, StoryStageBattleStart, onFail, onSuccess);
}

void ZorvaneScene::goReplayGame_SubStory(Action<> onFail, Action<> onSuccess) {
    enter(game().curSubStoryData, SubStoryStageBattleStart, onFail, onSuccess);
}

void ZorvaneScene::goReplayGame_Tower(Action<> onFail, Action<> onSuccess) {
    enter(game().ChallengeTowerData, ChallengeTowerBattleStart, onFail, onSuccess);
}

void ZorvaneScene::goNextGameStage_Tower(Action<> onFail, Action<> onSuccess) {
    // Without the server the floor stays the current one, which is enough: enter() then only
    // checks that there is a floor and does not use its Id.
    Row<JChallengeTowerData> floor = game().ChallengeTowerData;
    if (floor && ZorvaneApplication::Instance()->isServerEnable) {
        // The next floor is found by its number, not by its Id: from FloorNum 12 the rows with 13
        // are looked up and the first is taken.
        const Rows<JChallengeTowerData> above =
            tables().all<TABLEDATA::JChallengeTower>("FloorNum", floor->FloorNum + 1);
        // Above the top floor there is nothing to enter, and neither callback is called.
        if (above.empty()) return;
        floor = above.front();
    }
    // Only the local floor moves up. ChallengeTowerData still holds the floor just played, so
    // whoever needs the new one must set it elsewhere.
    enter(floor, ChallengeTowerBattleStart, onFail, onSuccess);
}

void ZorvaneScene::goRetryGameStage_DailyBattle(Action<> onFail, Action<> onSuccess) {
    enter(game().ChallengeDailyBattleData, ChallengeDailyBattleStart, onFail, onSuccess);
}

void ZorvaneScene::goRetryGameStage_Underground(Action<> onFail, Action<int> onSuccess) {
    enter(game().UnderGroundStadiumData, ChallengeUndergroundStart, onFail, onSuccess);
}

void ZorvaneScene::goRetryNextStage_UnderGround(Action<> onFail, Action<int> onSuccess) {
    const Row<JUndergroundStadiumData> floor = game().UnderGroundStadiumData;
    // A missing current floor is passed on as it is, so that enter() logs it instead of floor->Id
    // being read through null.
    enter(floor ? tables().GetNextUnderGroundStadiumData(floor->Id) : floor, ChallengeUndergroundStart, onFail,
          onSuccess);
}

}  // namespace zorvane
