#pragma once

#include <string_view>

#include "engine/motion/ease.h"
#include "engine/objects/world.h"
#include "game/match/combat/combat_types.h"

// The small moves that throws are made of. An outcome plays on while the turn goes its way, so a character may have
// left the match by the time its move is due: a missing one is let be.
namespace zorvane::stagecraft {

engine::Ref<engine::Object> objectOf(const engine::Component* component);

// In the world. A body without the anchor gives where it stands.
engine::Vec3 placeOf(const CharacterRef& character);
engine::Vec3 centreOf(const CharacterRef& character);
engine::Vec3 handOf(const CharacterRef& character);
bool facesLeft(const CharacterRef& character);

// A second for 20 units and more, and never below 0.2.
float flightTime(engine::Vec3 from, engine::Vec3 to, float longest = 1);

void face(const CharacterRef& character, const engine::Component* target);
void showHandBall(const CharacterRef& character, bool shown);
void play(const CharacterRef& character, std::string_view animation, engine::Action<> onEnd = {});
void playThenIdle(const CharacterRef& character, std::string_view animation);
void idle(const CharacterRef& character);

// Both end the move that it was making.
void put(const CharacterRef& character, engine::Vec3 place);
void slide(const CharacterRef& character, engine::Vec3 to, float time, engine::Ease ease);
// Runs there whatever animation holds it.
void dash(const CharacterRef& character, engine::Vec3 to, float time);
void jolt(const CharacterRef& character);

}  // namespace zorvane::stagecraft
