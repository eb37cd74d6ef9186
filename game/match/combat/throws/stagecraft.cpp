/*
 * Turns character references into world places, and carries out the facing, animation and movement
 * that throws ask for. The place lookups fall back on one another, from hand to body centre to
 * standing point to the world origin. put and slide stop the character's "moveto" tweens first, so
 * that an older move does not pull against the new place.
 */
#include "game/match/combat/throws/stagecraft.h"

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"

namespace zorvane::stagecraft {

using engine::Vec3;

engine::Ref<engine::Object> objectOf(const engine::Component* component) {
    return component ? &component->object() : nullptr;
}

Vec3 placeOf(const CharacterRef& character) { return character ? character->object().worldPosition() : Vec3{}; }

Vec3 centreOf(const CharacterRef& character) {
    return character && character->view->goCenter ? character->view->goCenter->worldPosition() : placeOf(character);
}

Vec3 handOf(const CharacterRef& character) {
    return character && character->view->goBall ? character->view->goBall->worldPosition() : centreOf(character);
}

bool facesLeft(const CharacterRef& character) {
    return character && character->info.curDirectionType == eDirectionType::Left;
}

// The time grows with distance up to 20 units: with longest at 1, 10 units take 0.5 s, while 2
// units would take 0.1 and are raised to 0.2.
float flightTime(Vec3 from, Vec3 to, float longest) {
    return std::max(0.2f, longest * std::min((to - from).length(), 20.f) / 20);
}

void face(const CharacterRef& character, const engine::Component* target) {
    if (character && target) character->UpdateChracterDirection(objectOf(target));
}

void showHandBall(const CharacterRef& character, bool shown) {
    if (character) character->DoShowBall(shown);
}

void play(const CharacterRef& character, std::string_view animation, engine::Action<> onEnd) {
    if (character) character->view->DoAnimationPlay(animation, false, 0, std::move(onEnd));
}

void playThenIdle(const CharacterRef& character, std::string_view animation) {
    // The reference is captured by value, since the caller's own may be gone when the animation
    // ends; idle then tests it again.
    play(character, animation, [character] { idle(character); });
}

void idle(const CharacterRef& character) {
    if (character) character->view->DoAnimationIdle();
}

void put(const CharacterRef& character, Vec3 place) {
    engine::stopTweens(character, "moveto");
    if (character) character->object().setWorldPosition(place);
}

void slide(const CharacterRef& character, Vec3 to, float time, engine::Ease ease) {
    engine::stopTweens(character, "moveto");
    engine::moveTo(character, to, {.time = time, .ease = ease, .space = engine::Space::World});
}

void dash(const CharacterRef& character, Vec3 to, float time) {
    if (!character) return;
    slide(character, to, time, engine::Ease::InOutBack);
    character->UpdateChracterDirection(to);
    // The run is played on animFront directly rather than through DoAnimationPlay, and is skipped
    // when there is none.
    if (character->view->animFront) character->view->animFront->play("run");
}

void jolt(const CharacterRef& character) { engine::shake(character, {0.5f, 0, 0.5f}, {.time = 0.15f}); }

}  // namespace zorvane::stagecraft
