/*
 * Carries the shared steps of a match. Create, init, ready and playing start each send a hang
 * event under the step's name and only then run the continuation they were given. The record from
 * baseInfo() holds the pause permission, which the ready step grants and the result step
 * withdraws. Restarting and stopping both pass through Clear(), which empties the shared managers
 * and puts the time scale back.
 */
#include "game/match/lifecycle/zv_in_game_base_manager.h"

#include "engine/objects/world.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/match/timing/zv_in_game_event_manager.h"
#include "game/ui/framework/zv_back_button_manager.h"

namespace zorvane {

using engine::Action;
using engine::Ref;

void ZVInGameBaseManager::DoActionGameCreate(Action<> inOnFinish) {
    baseInfo().isGamePauseAble = false;
    SendHangEvent("OnGameCreate");
    inOnFinish();
}

void ZVInGameBaseManager::DoActionGameInit(Action<> inOnFinish) {
    SendHangEvent("OnGameInit", Ref<ZVInGameBaseManager>(this));
    inOnFinish();
}

void ZVInGameBaseManager::DoActionGameReady(Action<> inOnFinish) {
    baseInfo().isGamePauseAble = true;
    SendHangEvent("OnGameReady", Ref<ZVInGameBaseManager>(this));
    inOnFinish();
}

void ZVInGameBaseManager::DoActionGamePlayingStart(Action<> inOnFinish) {
    SendHangEvent("OnGamePlayingStart");
    inOnFinish();
}

// A pause can only be ended while pausing is allowed.
void ZVInGameBaseManager::DoActionGameResult(Action<> inOnFinish) {
    DoActionGamePause(false);
    baseInfo().isGamePauseAble = false;
    SetGameSpeedable(false);
    inOnFinish();
}

// Clearing comes first, so that started() does not begin among the waits and skills of the former
// round.
void ZVInGameBaseManager::Restart() {
    Clear();
    started();
}

void ZVInGameBaseManager::GameStop(Action<> inOnFinish) {
    Clear();
    inOnFinish();
}

void ZVInGameBaseManager::Clear() {
    // Each manager is looked up with existing() and skipped when there is none.
    if (const auto skills = ZVInGameSkillManager::existing()) skills->Clear();
    if (const auto backKey = ZVBackButtonManager::existing()) backKey->Clear();
    dropAllWaits();
    engine::world().setTimeScale(ManagerInfo::timeScaleBase);
}

void ZVInGameBaseManager::DoGameDestroy() {
    // The exchange sets the flag and tests its old value at once, so a second call leaves the time
    // scale alone.
    if (!std::exchange(baseInfo().isGameDestroy, true)) engine::world().setTimeScale(ManagerInfo::timeScaleBase);
}

void ZVInGameBaseManager::dropAllWaits() {
    if (const auto loop = ZVInGameEventManager::existing()) loop->Clear();
}

void ZVInGameBaseManager::AddHangEvent(std::string inEventName, HangEventReceiveStruct::Listener inDelegate) {
    HangEventManager::Receive(std::move(inEventName), this, std::move(inDelegate));
}

void ZVInGameBaseManager::SendHangEvent(std::string inEventCode, std::any inParams) {
    HangEventManager::Send(std::move(inEventCode), this, std::move(inParams));
}

}  // namespace zorvane
