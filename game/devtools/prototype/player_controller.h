/*
 * Holds a player's state in one component and his appearance in another. The controller's setters
 * go straight to the view, so view must be assigned before the first of them runs, and started()
 * already calls one. Actions turn the player for a while and then let rest() bring back the
 * direction that fits his team and side.
 */
#pragma once

#include "engine/motion/animator.h"
#include "engine/motion/sprite_renderer.h"
#include "engine/widgets/label.h"
#include "game/devtools/directing.h"
#include "game/match/combat/character_types.h"

namespace zorvane {

// PlayerView holds a PlayerRef and comes before the controller's definition, so the name has to be
// known here.
class PlayerController;
class ZorvanePartIndicatorFront;
using PlayerRef = engine::Ref<PlayerController>;

// Avoid is the value the reactions branch on: ReceiveShoot dodges instead of catching, and a plain
// shot then puts nobody out.
ENUM(BeshotType, CatchPerfect = 0, CatchNormal = 1, Avoid = 2)
ENUM(MarkType, EXCLAMATION = 0, STEAL = 1)

struct SkillEffectInfo {
    bool IsNew = false;  // the turn in which it came does not count
    // Zero means that no effect is left; removing an effect sets just this and leaves IsNew alone.
    int Duration = 0;
};

// What is seen of a player of the older match model.
class PlayerView : public engine::Component {
    // The animator, the part indicator, the ball and the centre are not listed, because bindBody
    // finds them on the body.
    FIELDS(PlayerView, engine::Component, playerController, goRim, goSelectMark, goBubbleMarkList, goPlayerFront,
           frontTemplate, spritePlayerType, spriteHP, spriteStamina, textDamage)
public:
    void created() override;
    // Calls inOnFinish even when no body could be made, so a caller waiting for it is not held up.
    engine::Routine OnInitViewAsync(engine::Action<> inOnFinish);

    void TriggerAnimation(bool isFront, std::string name, float delay);
    void UpdateHealthBar();
    void UpdateStaminaBar();
    void UpdateTypeOfPlayer();
    // UpdateHasBall switches the same rim, so the later of the two calls decides whether it is
    // seen.
    void UpdateIsSelected(bool value) { engine::show(goRim, value); }
    void UpdateCanSelected(bool value) { engine::show(goSelectMark, value); }
    void UpdateHasBall(bool value);
    void UpdateIsRightDirection(bool value);
    void DisplayDamageText(std::string_view txt, engine::Colour color);
    void PopExpressionMark(MarkType type);

    // goBall stays empty when the body has no DummyBall below it.
    engine::Ref<engine::Object> goPlayerFront, goBall, goCenter;

private:
    void bindBody();
    void fillBar(const engine::Ref<engine::SpriteRenderer>& bar, int value, int most) const;

    PlayerRef playerController;
    engine::Ref<engine::Object> goRim, goSelectMark;
    // Indexed by MarkType, so the exclamation mark comes first and the steal mark second.
    std::vector<engine::Ref<engine::Object>> goBubbleMarkList;
    // Being non-empty is the signal that OnInitViewAsync waits for.
    std::string frontTemplate;
    engine::Ref<engine::Animator> animFront;
    engine::Ref<ZorvanePartIndicatorFront> partsFront;
    engine::Ref<engine::SpriteRenderer> spritePlayerType, spriteHP, spriteStamina;
    engine::Ref<engine::Label> textDamage;
    float barInitValue = 0;
};

// A player of the older match model. Each action is a short choreography whose steps are never called off.
class PlayerController : public engine::Component {
    FIELDS(PlayerController, engine::Component, view, PlaceNumber, IsInner, IsLeftTeam, MaxHealth, MaxStamina)
    HANDLERS(OnShootEnd, OnPassEnd)
public:
    void started() override { rest(); }

    bool IsSelected() const { return isSelected; }
    bool HasBall() const { return hasBall; }
    bool IsRightDirection() const { return isRightDirection; }
    bool IsTargeted() const { return isTargeted; }
    int CurrHealth() const { return currHealth; }
    int CurrStamina() const { return currStamina; }
    eElementalType PlayerType() const { return playerType; }
    // The assignment inside the argument stores the value and hands on the same one, so state and
    // picture change together.
    void SetIsSelected(bool value) { view->UpdateIsSelected(isSelected = value); }
    void SetHasBall(bool value) { view->UpdateHasBall(hasBall = value); }
    void SetIsRightDirection(bool value) { view->UpdateIsRightDirection(isRightDirection = value); }
    void SetIsTargeted(bool value) { view->UpdateCanSelected(isTargeted = value); }
    void SetCurrHealth(int value);
    void SetCurrStamina(int value);
    void SetPlayerType(eElementalType value);

    void DirectShoot(const PlayerRef& catcher, ShootType type);
    void ReceiveShoot(const PlayerRef& shooter, ShootType type);
    // Whether the player stays in play. There is no damage in this model: whoever is hit is out.
    bool DamageHandlingProcess(const PlayerRef&, ShootType, BeshotType) const { return false; }
    void RemoveBuffEffect() { BuffInfo.Duration = 0; }
    void RemoveDebuffEffect() { DebuffInfo.Duration = 0; }
    // The one second before he rests is also the time that the stage's HandOver and Pass wait
    // after this call.
    void PlayPass(const PlayerRef& targetPlayer) { actTowards(targetPlayer, "Pass", 1); }
    void ReceivePass(const PlayerRef& castPlayer) { actTowards(castPlayer, "CatchPass", 0.5f); }
    void PassSteal();
    void MoveToShift(engine::Vec3 pos);  // and changes between inside and outside
    void Move(engine::Vec3 pos);

    // The animations call these when the ball leaves the hand.
    virtual void OnShootEnd();
    virtual void OnPassEnd();

    void trigger(std::string name, float delay = 0) { view->TriggerAnimation(true, std::move(name), delay); }
    // In world space, to match setWorldPosition, with which the stage later puts players back.
    engine::Vec3 place() const { return object().worldPosition(); }

    engine::Ref<PlayerView> view;
    // Inner places double as BlockAttribute values when blocks are dealt, and PassSteal treats 5
    // to 10 as outer places.
    int PlaceNumber = 0;
    bool IsInner = false, IsLeftTeam = false;
    // Upper limits for the current values, and the divisors of the two bars.
    int MaxHealth = 0, MaxStamina = 0;
    SkillEffectInfo BuffInfo, DebuffInfo;

private:
    // A left player faces right when inside and left when outside; a right player does the
    // opposite.
    void rest() { SetIsRightDirection(IsLeftTeam == IsInner); }
    void flip() { SetIsRightDirection(!isRightDirection); }
    void turnTowards(const PlayerRef& other, float restAfter);
    void actTowards(const PlayerRef& other, std::string animation, float restAfter);
    void runUp();

    // Change these through the setters, since a direct write would leave the view showing the old
    // state.
    bool isSelected = false, hasBall = false, isRightDirection = false, isTargeted = false;
    int currHealth = 0, currStamina = 0;
    eElementalType playerType = eElementalType::NONE;
};

}  // namespace zorvane
