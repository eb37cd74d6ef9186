#pragma once

#include <deque>

#include "engine/motion/animator.h"
#include "game/match/combat/combat_types.h"
#include "game/match/skills/skill_types.h"
#include "game/match/timing/zv_in_game_tween_object.h"
#include "game/match/turns/turn_types.h"

namespace zorvane {

class ZorvanePartIndicatorFront;
class ZVInGameCharHpBarObject;

// What is seen of a character: its animations, its health bar, and the words and numbers over it. It holds no rules.
// Texts and effects have a file of their own, character_view_effects.cpp.
class ZVInGameCharacterView : public engine::Component {
    FIELDS(ZVInGameCharacterView, engine::Component, isUsed, isUseHpBarChange, isUsedCharHeadEluarAngles,
           vecCharHeadEluarAngles)
public:
    using ObjectRef = engine::Ref<engine::Object>;

    bool isUsed = true;  // without it there is no bar
    bool isUseHpBarChange = true;
    bool isUsedCharHeadEluarAngles = false;
    engine::Vec3 vecCharHeadEluarAngles;

    CharacterRef charCtr;
    engine::Ref<ZVInGameCharHpBarObject> hpBar;  // persons only
    bool isHasBallOffIdle = false;
    bool isForceNoChangePlayAni = false;  // only a request that locks too is accepted
    std::string curAniName;

    // Of the body that is shown.
    ObjectRef goPlayerFront;
    engine::Ref<engine::Animator> animFront;
    engine::Ref<ZorvanePartIndicatorFront> partsFrontForDirectionLeft;
    ObjectRef goBall, goCenter, goArmLeft, goArmRight, goHead, goShootThrow, goBody, goCharHead, goBodyBoneRoot;

    void lateUpdate() override;

    void SetCharacterCtr(const CharacterRef& owner);
    void InitCharAni();
    void ResetGame(const CharacterRef& owner);
    void RemoveSelf() { RemoveHpBarList(); }
    void SetSortOrder(int value);

    // Calls back after the time or, without one, when the state has run; at once when it is refused or cannot be
    // played. An animation that a later one replaces does not call back.
    void DoAnimationPlay(std::string_view inName, bool isNoChangePlayAni = false, float inAniTime = 0,
                         engine::Action<> inOnFinish = {});
    // Lifts the lock and ends the waits of a shot. The animation itself goes on.
    void DoAnimationStop();
    void DoAnimationIdle(bool isNoChangePlayAni = false);
    void DoAnimationHit(engine::Action<> inOnFinish = {});
    void DoAnimationWin(engine::Action<> inOnFinish = {});
    bool IsIdleState() const;
    bool IsOpenState() const { return animFront && animFront->state() == "Open"; }

    void InitHPBar();
    void RemoveHpBarList();
    void DoShowHpBar(bool shown);
    // `inIsSub`: the fill drops at once and a trail follows; otherwise it grows.
    void DoAnimationUpdateHealthBar(bool inIsSub, float inTime, engine::Action<> inOnFinish = {});
    void DoUpdateViewHPBarData();
    void DoUpdateViewHPBarSkillIcon();
    void DoUpdateViewHPBarTurnStack();

    // Texts that come together are shown one after the other.
    void DoShowDamageText(const DamagePtr& record);
    void DoShowBuff(std::string_view text, eSkillActionType kind);
    void DoShowBuff(const ObjectRef& text, engine::Action<> inOnFinish = {});
    void DoShowBuffNext(engine::Action<> inOnFinish = {});
    void DoActionHealText(float amount);
    void ShowIntensityHealthPerText();

    void DoShowFxCatch();
    void DoShowFxPrefectCatch();
    void DoShowFxCritical();
    void DoShowFxMiss();
    void DoShowFxSteal();
    void DoShowFxDefenceSkillSuccess(engine::Action<> inOnFinish = {});  // calls back at once
    void DoShowFxStack(engine::Action<> inOnFinish);
    void DoShowFxBoomFin();
    void DoShowFxIntensityHealth();
    void DoShowFxTranscendSkillOn();
    void DoShowFxTranscendSkillOff();
    void DoShowFxTranscendSkillContinue();
    void DoRemoveFxTranscendSkillContinue();
    void DoShowFxOutMark(bool shown);
    void DoShowFxRaidOutMark(bool shown);
    void DoShowFxRevival();
    void DoShowFxDamage(const ObjectRef& parent, engine::Action<> inOnFinish);
    void DoShowFxDoubleShootCutScene(const CharacterRef& main, const CharacterRef& sub, engine::Action<> inOnFinish);
    void DoHideFxDoubleShootCutScene();
    void DoShowFxCatchingAddEffect(eOfnBlockTimingEventResultType result);
    void DoHidexCatchingAddEffect();

private:
    std::string_view idleState() const;
    void playThenIdle(std::string_view state, engine::Action<> inOnFinish);
    void showDamageNow(const DamagePtr& record);
    void fadeAway(const ObjectRef& text, float time, engine::Action<> inOnFinish = {});
    void clearTexts();
    void showMark(ObjectRef& mark, std::string_view key, bool shown);

    ZVInGameTweenObject curAniTweenObject{this};
    ZVInGameTweenObject m_texts{this};  // their waits, and the texts themselves
    double m_lastNumber = 0;            // when the latest damage is due to show
    std::deque<ObjectRef> buffTextObjectList;
    bool isPlayingBuffText = false;
    ObjectRef fxOutMarkObject, fxRaidOutMarkObject, transcendEffectObject, fxDoubleShootAniObj, fxCatchingAddEffectObj;
};

}  // namespace zorvane
