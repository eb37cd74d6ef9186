#pragma once

// The one way to an effect of the match. Its key is a layout's path or a name in data/effects.json, where only the last
// part of a path counts. Effects are pooled; one that nothing knows gives none, and its completion comes all the same.
//
//     playFx("InGame/FX/IngameFX_Normal_hit", {.on = catcher}, inOnFinish);
//     m_trail = makeFx("InGame/ball/PowerShoot", {.parent = &object()});
//     removeFx(m_trail);

#include <optional>

#include "engine/objects/world.h"

namespace zorvane {

class ZVInGameCharacterController;

struct FxPlace {
    engine::Ref<engine::Object> parent;           // without one, the court's holder of effects
    engine::Ref<ZVInGameCharacterController> on;  // placed on that character, as the effect's own settings say
    std::optional<engine::Vec3> at;               // in the world
    std::optional<int> depth;                     // added to its own sorting orders
};

// Stays until it is removed.
engine::Ref<engine::Object> makeFx(std::string_view key, const FxPlace& place = {});
// Is removed when it has run its course, or after `time` where that is above 0; then `onFinish` runs, always in a later
// frame. One that loops runs for a second.
engine::Ref<engine::Object> playFx(std::string_view key, const FxPlace& place = {}, engine::Action<> onFinish = {},
                                   float time = 0);
// Takes it off its character and gives it back. None is let be.
void removeFx(engine::Ref<engine::Object> effect);

// Those that an owner keeps until it gives them all back.
using FxList = std::vector<engine::Ref<engine::Object>>;
void keepFx(FxList& list, const engine::Ref<engine::Object>& effect);  // at the end; those that are gone leave it
void dropFx(FxList& list, const engine::Ref<engine::Object>& effect);
void removeAllFx(FxList& list);

}  // namespace zorvane
