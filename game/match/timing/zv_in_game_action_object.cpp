/*
 * Plays units of presentation through their start, playing and finish phases, and groups of units
 * in order or together. Each phase gets a callback that begins the next, so control moves on only
 * when a phase calls back. Skipping pauses a unit's phases and tweens and, after a short wait,
 * runs its finish phase. The callbacks that link phases and units refer to their owner weakly, so
 * dropping it ends the chain.
 */
#include "game/match/timing/zv_in_game_action_object.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;

namespace {

constexpr float kSkipDelay = 0.1f;

// Units and groups hold their callbacks, so a callback must not hold them in turn.
template <class T, class F>
Action<> whileAlive(T* owner, F fn) {
    return [owner = owner->weak_from_this(), fn = std::move(fn)] {
        if (const auto alive = owner.lock()) fn();
    };
}

std::string timeMark(float seconds) { return engine::format("_[{0:F2}]", seconds); }

}  // namespace

// The field actionName is declared before name and so copies the argument before it is moved from;
// the order of the two declarations matters.
ZVInGameActionObject::ZVInGameActionObject(std::string name) : actionName(name), name(std::move(name)) {}

ZVInGameActionObject::ZVInGameActionObject(std::string name, Phase playing) : ZVInGameActionObject(std::move(name)) {
    SetPlaying(std::move(playing));
}

void ZVInGameActionObject::SetPhase(ZVInGameAction& action, Phase phase) {
    action.SetOnAction([this, phase = std::move(phase)](Action<> done) { phase(*this, std::move(done)); });
}

void ZVInGameActionObject::DoAction(Action<> inOnFinish) {
    const double startedAt = engine::realTime();
    isSkipable = true;
    UpdateActionName();
    // The callbacks are built from last to first, since each captures the one that follows it.
    const Action<> finished = whileAlive(this, [this, startedAt, inOnFinish] {
        playingTime = static_cast<float>(engine::realTime() - startedAt);
        actionName = name + timeMark(playingTime);
        inOnFinish();
    });
    const Action<> finish = whileAlive(this, [this, finished] {
        // From here on a skip only calls back, as the finish phase is already due.
        isSkipable = false;
        actionFinish->DoAction(finished);
    });
    actionStart->DoAction(whileAlive(this, [this, finish] { actionPlaying->DoAction(finish); }));
}

void ZVInGameActionObject::DoActionSkip(Action<> inOnFinish) {
    if (!isSkipable || isSkip) return inOnFinish();
    isSkip = true;
    tweenObject.Pause();
    for (const ActionPtr& action : std::vector(actionAllList)) action->DoPause();
    delay(shared_from_this(), kSkipDelay, [this, inOnFinish] {
        // The loop above paused the finish phase as well, so its flag is cleared before it runs.
        actionFinish->DoResume();
        actionFinish->DoAction(inOnFinish);
    });
}

void ZVInGameActionObject::AddAction(const ActionPtr& action) {
    if (action) engine::addOnce(actionAllList, action);
}

void ZVInGameActionGroupObject::AddAction(const UnitPtr& unit) {
    if (!unit || engine::contains(actionAllList, unit)) return;
    actionAllList.push_back(unit);
    // The unit is counted already, so an unnamed second one in group "intro" becomes "intro_2".
    if (unit->name.empty()) unit->name = name + "_" + std::to_string(actionAllList.size());
}

void ZVInGameActionGroupObject::DoReset() {
    curActionNo = 0;
    curActionStatus = eStatus::None;
}

void ZVInGameActionGroupObject::DoActionOrder(Action<> inOnFinish, Action<> inOnChangeAction) {
    if (actionAllList.empty()) return inOnFinish();
    playingTimeStart = engine::realTime();
    curActionNo = 0;
    SetSkipable(true);
    DoNext(inOnFinish, inOnChangeAction);
}

void ZVInGameActionGroupObject::DoNext(const Action<>& onFinish, const Action<>& onChange) {
    if (curActionNo >= static_cast<int>(actionAllList.size())) return FinishOrder(onFinish);
    // The number moves on before the unit runs, so it already points to the next one; the local
    // pointer keeps the unit alive through the call.
    const UnitPtr unit = curAction = actionAllList[curActionNo++];
    onChange();
    unit->DoAction(whileAlive(this, [this, onFinish, onChange, unit = unit.get()] {
        unit->actionName += timeMark(playedSeconds());
        // The next unit starts from a timer rather than inside this callback, so a row of units
        // that need no time does not nest call in call.
        unit->tweenObject.AddTimer(
            delay(shared_from_this(), 0, [this, onFinish, onChange] { DoNext(onFinish, onChange); }));
    }));
}

void ZVInGameActionGroupObject::FinishOrder(const Action<>& onFinish) {
    playingTime = playedSeconds();
    name += engine::format("_{0:F2}", playingTime);
    SetSkipable(false);
    onFinish();
}

void ZVInGameActionGroupObject::DoActionReady(Action<> inOnFinish) {
    const Action<> done = whenAllDone(actionAllList.size(), std::move(inOnFinish));
    for (const UnitPtr& unit : std::vector(actionAllList)) unit->actionReady->DoAction(done);
}

void ZVInGameActionGroupObject::DoAction(Action<> inOnFinish) {
    const Action<> done = whenAllDone(actionAllList.size(), std::move(inOnFinish));
    for (const UnitPtr& unit : std::vector(actionAllList)) unit->DoAction(done);
}

void ZVInGameActionGroupObject::DoActionSkip(Action<> inOnFinish) {
    if (!isSkipable || isSkip) return inOnFinish();
    isSkip = true;
    onActionSkipListener();
    const Action<> done = whenAllDone(actionAllList.size(), std::move(inOnFinish));
    // Units that have ended call back at once. Those still waiting go to their finish phase
    // without playing, because SetSkipable marked them when the order began.
    for (const UnitPtr& unit : std::vector(actionAllList)) unit->DoActionSkip(done);
}

void ZVInGameActionGroupObject::SetSkipable(bool skipable) {
    isSkipable = skipable;
    for (const UnitPtr& unit : actionAllList) unit->isSkipable = skipable;
}

}  // namespace zorvane
