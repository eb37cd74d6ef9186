#pragma once

#include <span>
#include <string_view>

#include "engine/objects/callbacks.h"
#include "game/account/owned.h"

namespace zorvane {

// What can keep a character from being fed, sold or extracted.
enum class Obstacle { Captain, InTeam, AtWork, Locked, Equipped };

// How a screen answers an obstacle: with a toast or, for `Locked` and `Equipped` without one, with the popup that
// removes it. Each screen lists its own, in the order in which it looks at them:
//
//     constexpr Refusal kRefusals[] = {{Obstacle::Captain, "ToastMsg_CaptainPlayer"}, {Obstacle::Locked}};
//     if (refuse(kRefusals, character)) return;
struct Refusal {
    Obstacle obstacle;
    std::string_view toastId = {};
};

// What a screen does when a popup has removed an obstacle.
struct Remedies {
    engine::Action<> unlocked = {};
    engine::Action<UserCharacterPtr> undressed = {};  // with the character as it is then
};

const Refusal* firstRefusal(std::span<const Refusal> refusals, const UserCharacterInfo& character);
void ShowPopupPlayerLock(const UserCharacterPtr& character, engine::Action<> unlocked = {});

// True when the character is refused; the player has then been told.
bool refuse(std::span<const Refusal> refusals, const UserCharacterPtr& character, const Remedies& remedies = {});

// What the player should know before these are given up; "" when there is nothing. A trainer's grade is no loss where
// it is fed, which is what it is for.
enum class Loss { Sold, Fed };
std::string lossWarning(const UserCharacters& characters, Loss loss = Loss::Sold);

}  // namespace zorvane
