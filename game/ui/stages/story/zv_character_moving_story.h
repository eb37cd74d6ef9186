#pragma once

#include <deque>
#include <vector>

#include "engine/motion/widget_tween.h"

namespace zorvane {

// The player's figure on the story's map. It walks from point to point, facing its way.
class zvCharacterMoving_Story : public engine::Component {
    FIELDS(zvCharacterMoving_Story, engine::Component, StartEffect, CharacterObj, CharacterContorller,
           MAX_CHARACTER_HIDECOUNTER, characterMoving_SpeedSec)
public:
    void InitCharacterView(engine::Vec3 _startPos, int _currentStartIndex);
    // The points follow those that are still to be walked. A long way begins with a jump.
    void ShowCharacter_Moving(const std::vector<engine::Vec3>& _charPosTrList, int _currentPosIndex);
    void ShowCharacter_Teleport(engine::Vec3 _charPosTr);
    void HideCharacter();
    void Clear() { std::exchange(MovingEndMsg, {})(); }
    void tpFinishedEvent();

    bool isVecLeft() const { return charVecLeft; }
    void SetVecLeft(bool isLeft);

    engine::Ref<engine::Object> CharacterObj;
    engine::Action<> MovingEndMsg;  // once per setting

    void created() override;

private:
    void SetTp(engine::Vec3 movingPos);
    void put(engine::Vec3 place, bool withEffect);

    engine::Ref<engine::Object> StartEffect;
    engine::Ref<engine::Object> CharacterContorller;  // what is mirrored
    engine::Ref<engine::TweenPosition> characterTp;
    std::deque<engine::Vec3> Qu_CharacterPos;
    int MAX_CHARACTER_HIDECOUNTER = 4;
    float characterMoving_SpeedSec = 0.25f;
    bool charVecLeft = false;
};

}  // namespace zorvane
