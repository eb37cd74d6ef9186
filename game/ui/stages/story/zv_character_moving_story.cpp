/*
 * Moves the figure through a queue of points, one tween for each point. Walks and teleports append
 * to the queue and call tpFinishedEvent, which takes the front point; the tween's finished event
 * calls it again, until an empty queue leads to Clear and its end message.
 */
#include "game/ui/stages/story/zv_character_moving_story.h"

#include "engine/widgets/widget.h"

namespace zorvane {

using engine::Vec3;

COMPONENT(zvCharacterMoving_Story)

void zvCharacterMoving_Story::created() {
    characterTp = object().getOrAdd<engine::TweenPosition>();
    characterTp->finished.add(this, &zvCharacterMoving_Story::tpFinishedEvent);
    HideCharacter();
    engine::hide(StartEffect);
}

void zvCharacterMoving_Story::InitCharacterView(Vec3 _startPos, int /*_currentStartIndex*/) {
    put(_startPos, false);
    SetTp(_startPos);
}

void zvCharacterMoving_Story::ShowCharacter_Moving(const std::vector<Vec3>& _charPosTrList, int /*_currentPosIndex*/) {
    if (_charPosTrList.empty()) return Clear();
    Qu_CharacterPos.insert(Qu_CharacterPos.end(), _charPosTrList.begin(), _charPosTrList.end());
    // Points still waiting count too: with the limit at 4, two waiting and two new ones already
    // cause the jump to the first new point.
    if (std::ssize(Qu_CharacterPos) >= MAX_CHARACTER_HIDECOUNTER) put(_charPosTrList.front(), true);
    tpFinishedEvent();
}

void zvCharacterMoving_Story::ShowCharacter_Teleport(Vec3 _charPosTr) {
    Qu_CharacterPos.push_back(_charPosTr);
    put(_charPosTr, true);
    tpFinishedEvent();
}

void zvCharacterMoving_Story::HideCharacter() { engine::hide(CharacterObj); }

void zvCharacterMoving_Story::tpFinishedEvent() {
    if (Qu_CharacterPos.empty()) return Clear();
    SetTp(Qu_CharacterPos.front());
    Qu_CharacterPos.pop_front();
}

void zvCharacterMoving_Story::SetVecLeft(bool isLeft) {
    charVecLeft = isLeft;
    if (CharacterContorller) CharacterContorller->setScale({isLeft ? -1.f : 1.f, 1, 1});
}

void zvCharacterMoving_Story::SetTp(Vec3 movingPos) {
    engine::show(CharacterObj);
    // Compared with the place before the tween starts. From x 100 to x 40 the figure is mirrored;
    // with equal x it is not.
    SetVecLeft(movingPos.x < object().position().x);
    // The time is the same for any distance, so longer legs are walked faster.
    engine::playTween<engine::TweenPosition>(object(), object().position(), movingPos, characterMoving_SpeedSec);
}

void zvCharacterMoving_Story::put(Vec3 place, bool withEffect) {
    object().setPosition(place);
    StartEffect->setPosition(place);
    engine::show(StartEffect, withEffect);
    if (withEffect) engine::restartTweens(StartEffect);
}

}  // namespace zorvane
