#pragma once

#include "game/match/timing/zv_in_game_tween_object.h"

namespace zorvane {

// Waits of one line. They run in the scene's loop and end with their owner:
//
//     delay(this, 0.5f, [this] { ShowResult(); });

// Scaled time: it follows the match's speed and stands still in its pauses.
TimerPtr delay(const WaitOwner& owner, float seconds, engine::Action<> action);
TimerPtr delayReal(const WaitOwner& owner, float seconds, engine::Action<> action);

struct TimedAction {
    float seconds;
    engine::Action<> action;
};
// A show: each action at its own second from now. The group stops and pauses them together.
ZVInGameTweenObject delays(const WaitOwner& owner, std::initializer_list<TimedAction> actions);

// For several that run at once: `then` runs when what this returns has been called `count` times, and at once for
// none. Each of them gets a copy.
//
//     const engine::Action<> done = whenAllDone(team.size(), inOnFinish);
//     for (const auto& character : team) character->MoveHome(done);
engine::Action<> whenAllDone(size_t count, engine::Action<> then);

}  // namespace zorvane
