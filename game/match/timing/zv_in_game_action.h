#pragma once

#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

// One step of a presentation: it is started with a continuation and calls it when it is done. Steps, units and groups
// are made with `std::make_shared`. Whoever plays one holds it; what is dropped while it runs ends there.
class ZVInGameAction : public std::enable_shared_from_this<ZVInGameAction> {
public:
    using Delegate = std::function<void(engine::Action<> done)>;

    ZVInGameAction() = default;
    explicit ZVInGameAction(std::string name) : name(std::move(name)) {}
    ZVInGameAction(const ZVInGameAction&) = delete;
    ZVInGameAction& operator=(const ZVInGameAction&) = delete;
    virtual ~ZVInGameAction() = default;

    virtual void Reset();
    // A step that needs no time has called back before this returns.
    void DoAction(engine::Action<> inOnFinish);
    void DoPause();
    void DoResume();
    // Performs the step in place of `OnDoAction`.
    void SetOnAction(Delegate onAction) { setOnAction = std::move(onAction); }

    std::string name;
    bool isPause = false;
    bool isPauseable = true;
    bool isStart = false;
    bool isFinish = false;
    Delegate setOnAction;
    engine::Action<> onActionListener;  // once it has been started
    engine::Action<> onPauseListener;
    engine::Action<> onResumeListener;

protected:
    virtual void OnDoAction(engine::Action<> done) { done(); }
    virtual void OnDoPause() {}
    virtual void OnDoResume() {}
    // Marks the step finished, then calls `then`.
    engine::Action<> Continuation(engine::Action<> then);
};

// A step with two outcomes.
class ZVInGameActionSuccessOrFail : public ZVInGameAction {
public:
    using ZVInGameAction::DoAction;
    using ZVInGameAction::SetOnAction;
    using ZVInGameAction::ZVInGameAction;
    using Outcomes = std::function<void(engine::Action<> success, engine::Action<> fail)>;

    void DoAction(engine::Action<> inOnSuccess, engine::Action<> inOnFail);
    void SetOnAction(Outcomes onAction) { setOnActionSuccessOrFail = std::move(onAction); }

    Outcomes setOnActionSuccessOrFail;
    engine::Action<> onSuccessListener;
    engine::Action<> onFailListener;

protected:
    using ZVInGameAction::OnDoAction;
    virtual void OnDoAction(engine::Action<> /*success*/, engine::Action<> /*fail*/) {}
};

}  // namespace zorvane
