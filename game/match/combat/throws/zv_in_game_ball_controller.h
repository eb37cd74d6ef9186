#pragma once

#include "engine/objects/world.h"
#include "game/match/combat/combat_types.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

class ZVInGameSkillInvokeObject;

// The match ball. It hangs in its holder's hand or under its home parent; what is seen of it is the shot ball of the
// current throw, with the effects that ride on it.
class ZVInGameBallController : public engine::Component {
    FIELDS(ZVInGameBallController, engine::Component, m_Ball, m_Shadow)
public:
    using ObjectRef = engine::Ref<engine::Object>;

    static engine::Ref<ZVInGameBallController> DoCreate(const ObjectRef& inParentObject);
    // What a match should have at hand before play.
    static std::vector<std::string> GetResourceNameList();

    ObjectRef goCurrentShoot;
    ObjectRef curPassBuff;  // pass count, turn stacks or team pass: the last call wins
    ObjectRef curTeamPassTrail;
    ObjectRef orgParentObject;

    void lateUpdate() override;
    void destroyed() override;

    // Onto a hand's anchor or, for none, back under the home parent where it is.
    void SetParentObject(const ObjectRef& inParentObject);
    // The same, but it sits on the home parent too. Without any parent nothing happens.
    struct AtOrigin {};
    void SetParentObject(const ObjectRef& inParentObject, AtOrigin);

    // Each replaces the shot ball and returns it. A skill without a ball of its own gives none and changes nothing.
    ObjectRef SelectShootBallObject(const engine::Ref<ZVInGameSkillInvokeObject>& inInvokeObject);
    ObjectRef SelectShootBallObject(std::string_view inBallResourceName);
    ObjectRef SelectShootBallObject(eOffenceActionType inOffenceType, const CharacterRef& inShooter = {},
                                    const CharacterRef& inCatcher = {});
    void DoShowCurrentBallObject(bool inBool);
    void Reset();
    // Back to its pool, bare: the next match takes it from there.
    void RemoveSelf();

    // 0 only clears.
    void DoShowPassFx(int inCount);
    void DoShowStackFx(int inStackCount);
    void DoShowTeamPassFx(int inTeamPassSkillGroupId);
    void DoShowTeamPassTrail(int inTeamPassSkillGroupId);
    void TeamPassTrailMoveTo(engine::Vec3 inStartPosition, std::vector<engine::Vec3> inTargetPositionArr,
                             std::vector<float> inMoveTimeArr, float inDelayTime);
    void TeamPassTrailChangeParent(bool inChangeToBallController);

    // Calls back when the effect is over, at once when there is none to show.
    void DoShowEffectAtCatch(eOffenceActionType inOffenceType, const CharacterRef& inCharCtr,
                             const engine::Action<>& inOnFinish = {});
    void DoShowFxJumpBallTouch(const ObjectRef& inParentObject);
    // In a straight line, in place of the flight that it was on.
    void FlyTo(engine::Vec3 place, float time);
    // The jump ball's flight into the catcher's hands.
    void MoveBallWithCurve(const CharacterRef& inCatcher, engine::Action<> inOnFinish);

private:
    ObjectRef replace(ObjectRef& slot, std::string_view name);
    engine::Routine CoFlyCurve(CharacterRef catcher, engine::Action<> onFinish);

    ObjectRef m_Ball, m_Shadow;
};

}  // namespace zorvane
