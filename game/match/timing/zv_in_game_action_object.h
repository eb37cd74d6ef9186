#pragma once

#include "game/match/timing/zv_in_game_action.h"

namespace zorvane {

// A unit of presentation in four phases. The ready phase is run apart, before the unit's turn; until the finish phase,
// which puts everything into its end state, the unit can be skipped. Waits and moves belong into its tween group, so
// that they pause with it:
//
//     const auto title = std::make_shared<ZVInGameActionObject>("title");
//     title->SetReady([this] { show(m_Title, false); });
//     title->SetPlaying([this](ZVInGameActionObject& unit, Action<> done) {
//         show(m_Title, true);
//         unit.tweenObject.AddTimer(0.5f, done);
//     });
class ZVInGameActionObject : public std::enable_shared_from_this<ZVInGameActionObject> {
public:
    enum class eStatus { None, Ready, Start, Playing, Finish };
    using ActionPtr = std::shared_ptr<ZVInGameAction>;

    // What a phase does. One that takes no arguments needs no time.
    class Phase {
    public:
        template <class F>
        requires(std::is_invocable_v<F&> || std::is_invocable_v<F&, ZVInGameActionObject&, engine::Action<>>)
            Phase(F fn) {
            if constexpr (std::is_invocable_v<F&, ZVInGameActionObject&, engine::Action<>>)
                m_call = std::move(fn);
            else
                m_call = [fn = std::move(fn)](ZVInGameActionObject&, const engine::Action<>& done) mutable {
                    fn();
                    done();
                };
        }
        void operator()(ZVInGameActionObject& unit, engine::Action<> done) const { m_call(unit, std::move(done)); }

    private:
        std::function<void(ZVInGameActionObject&, engine::Action<>)> m_call;
    };

    explicit ZVInGameActionObject(std::string name = {});
    ZVInGameActionObject(std::string name, Phase playing);
    explicit ZVInGameActionObject(Phase playing) : ZVInGameActionObject({}, std::move(playing)) {}
    ZVInGameActionObject(const ZVInGameActionObject&) = delete;
    ZVInGameActionObject& operator=(const ZVInGameActionObject&) = delete;

    void SetReady(Phase phase) { SetPhase(*actionReady, std::move(phase)); }
    void SetStart(Phase phase) { SetPhase(*actionStart, std::move(phase)); }
    void SetPlaying(Phase phase) { SetPhase(*actionPlaying, std::move(phase)); }
    void SetFinish(Phase phase) { SetPhase(*actionFinish, std::move(phase)); }

    // Start, playing and finish phase.
    void DoAction(engine::Action<> inOnFinish);
    // Holds everything where it is and soon goes to the finish phase. Calls back at once when there is nothing to skip.
    void DoActionSkip(engine::Action<> inOnFinish);
    void DoActionFinish() { curActionStatus = eStatus::Finish; }
    // Further steps that pause when the unit is skipped.
    void AddAction(const ActionPtr& action);
    void SubAction(const ActionPtr& action) { std::erase(actionAllList, action); }
    void UpdateActionName() { actionName = name; }

    std::string actionName;  // with the measured time after a run
    std::string name;
    eStatus curActionStatus = eStatus::None;
    float playingTime = 0;  // seconds of real time
    bool isSkip = false;
    bool isSkipable = false;
    const ActionPtr actionReady = std::make_shared<ZVInGameAction>("Ready");
    const ActionPtr actionStart = std::make_shared<ZVInGameAction>("Start");
    const ActionPtr actionPlaying = std::make_shared<ZVInGameAction>("Playing");
    const ActionPtr actionFinish = std::make_shared<ZVInGameAction>("Finish");
    std::vector<ActionPtr> actionAllList{actionReady, actionStart, actionPlaying, actionFinish};
    ZVInGameTweenObject tweenObject;

private:
    void SetPhase(ZVInGameAction& action, Phase phase);
};

// Runs units one after another or all at once. A group can be skipped once, while it runs in order.
class ZVInGameActionGroupObject : public std::enable_shared_from_this<ZVInGameActionGroupObject> {
public:
    using eStatus = ZVInGameActionObject::eStatus;
    using UnitPtr = std::shared_ptr<ZVInGameActionObject>;

    explicit ZVInGameActionGroupObject(std::string name = {}) : name(std::move(name)) {}
    ZVInGameActionGroupObject(const ZVInGameActionGroupObject&) = delete;
    ZVInGameActionGroupObject& operator=(const ZVInGameActionGroupObject&) = delete;

    void AddAction(const UnitPtr& unit);
    void SubAction(const UnitPtr& unit) { std::erase(actionAllList, unit); }
    void DoReset();
    // Each unit starts in a later frame than the one before it has ended. `inOnChangeAction` runs before each.
    void DoActionOrder(engine::Action<> inOnFinish, engine::Action<> inOnChangeAction = {});
    // These three call back once every unit has; at once when there is none.
    void DoActionReady(engine::Action<> inOnFinish = {});
    void DoAction(engine::Action<> inOnFinish = {});
    void DoActionSkip(engine::Action<> inOnFinish = {});
    void SetSkipable(bool skipable);

    std::string name;
    eStatus curActionStatus = eStatus::None;
    float playingTime = 0;  // seconds of real time
    bool isSkip = false;
    bool isSkipable = false;
    int curActionNo = 0;  // of the next unit
    UnitPtr curAction;
    std::vector<UnitPtr> actionAllList;
    engine::Action<> onActionSkipListener;

private:
    void DoNext(const engine::Action<>& onFinish, const engine::Action<>& onChange);
    void FinishOrder(const engine::Action<>& onFinish);
    float playedSeconds() const { return static_cast<float>(engine::realTime() - playingTimeStart); }

    double playingTimeStart = 0;
};

}  // namespace zorvane
