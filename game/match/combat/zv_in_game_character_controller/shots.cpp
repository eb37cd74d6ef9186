// A character's own part of a throw: its step, its animation and the moment the ball leaves the hand.

#include "engine/motion/tween.h"
#include "engine/widgets/widget.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/zv_in_game_animator_controller.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/effects/sort_order_depth_object.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using engine::Action;
using engine::Ease;
using engine::Vec3;
using Character = ZVInGameCharacterController;

namespace {

// The throws that begin with a step forward, which takes as many seconds as it is long.
constexpr struct {
    // OutBack runs a little past the target and settles back, while OutCirc starts fast and slows
    // into the end. The power throws therefore glide twice as far, 1 against 0.5, without the
    // rebound.
    eOffenceActionType offence;
    std::string_view state;
    float step;
    Ease ease;
} kSteppedThrows[] = {{eOffenceActionType::NormalShoot, "shoot", 0.5f, Ease::OutBack},
                      {eOffenceActionType::DoubleShoot, "shoot", 0.5f, Ease::OutBack},
                      {eOffenceActionType::MissShoot, "shoot", 0.5f, Ease::OutBack},
                      {eOffenceActionType::PowerShoot, "power shoot", 1, Ease::OutCirc},
                      {eOffenceActionType::TeamPassShoot, "power shoot", 1, Ease::OutCirc}};

// One of the two is drawn.
constexpr struct {
    // A kind listed here is a gesture alone: the character plays it where it stands, with no step
    // and no turn.
    eSkillCharAniType kind;
    std::string_view states[2];
} stSkillAniTypeTable[] = {{eSkillCharAniType::AttackSkill, {"attack_1", "attack_2"}},
                           {eSkillCharAniType::BuffSkill, {"buff_1", "buff_2"}},
                           {eSkillCharAniType::DebuffSkill, {"debuff_1", "debuff_2"}},
                           {eSkillCharAniType::HealSkill, {"healing_1", "healing_2"}}};

// Under the athletic rule the position must not change before a throw, so this switches off both
// the step of kSteppedThrows and the walk in runUp. The lunge of a pass does not ask.
bool throwsFromTheSpot() { return currentMatchRule() == eInGameRule::INGAME_ATHLETIC; }

}  // namespace

// The other two overloads end here once they have chosen an animation. An empty name counts as a
// throw that is already over: inOnFinish runs at once and inOnThrow not at all. Otherwise the end
// of the awaited state leads to OnShootThrow first and inOnFinish second.
void Character::DirectShoot(std::string_view inAniName, Action<> inOnFinish, Action<> inOnThrow,
                            std::string_view inEndAniName) {
    if (inAniName.empty()) return inOnFinish();
    directShootAniTweenObject.Renew();
    info.onAniShootThrowListener = [this, inOnThrow] {
        info.onAniShootThrowListener = {};
        inOnThrow();
    };
    view->DoAnimationPlay(inAniName, true);
    mirrorBodyCamera();
    // The animator is read after DoAnimationPlay, since its state shows whether the animation was
    // really taken up. The end state is waited for only if that is so and the animator has such a
    // state. Otherwise the wait is for inAniName itself.
    const auto animator = view->animFront;
    const bool hasEnd = animator && animator->state() == inAniName && animator->hasState(inEndAniName);
    whenStatePlayed(directShootAniTweenObject, animator, std::string(hasEnd ? inEndAniName : inAniName), 0,
                    [this, inOnFinish] {
                        OnShootThrow();  // when the animation has not told of it
                        // The flag goes down before inOnFinish, so an animation started by that
                        // callback no longer meets it.
                        view->isForceNoChangePlayAni = false;
                        inOnFinish();
                    });
}

// A body may bring a camera for a cut-in. The opponents' looks the other way, after the animation has posed it.
void Character::mirrorBodyCamera() {
    const auto camera = info.charBodyObject ? info.charBodyObject->getBelow<engine::Camera>() : nullptr;
    if (!camera) return;
    // Angles and scale go back to neutral first, for both teams, so nothing is left of a mirroring
    // done in an earlier throw.
    camera->object().setAngles({});
    camera->object().setScale({1, 1, 1});
    if (info.teamTypeNo != 2) return;
    // The timer has no action of its own and serves to carry the late update listener. It hangs on
    // the tween object that DirectShoot renews at the start of a throw, so it belongs to this one
    // throw.
    directShootAniTweenObject.AddTimer(1'000'000, {})->onLateUpdateListener = [camera] {
        // The listener may still run when the body has been swapped or hidden, hence the test on
        // every update.
        if (!camera || !camera->object().activeInScene()) return;
        // The half turn is added to whatever the animation has just set: a y angle of 10 becomes
        // 190. This counts on the animation posing the camera anew each frame, as a second
        // addition on the same pose would give 370, which is the old view again.
        camera->object().setAngles(camera->object().angles() + Vec3{0, 180, 0});
        camera->object().setScale({-1, 1, -1});
    };
}

// Turns to the catcher, if there is one, and then picks animation and movement by type. The
// stepped throws are looked up first, the rest are told apart below. Every branch leads to
// inOnFinish, directly or through the overload that plays a named animation.
void Character::DirectShoot(const CharacterRef& inCatcher, eOffenceActionType inType, Action<> inOnFinish,
                            Action<> inOnThrow) {
    using enum eOffenceActionType;
    if (inCatcher) UpdateChracterDirection(ObjectRef(&inCatcher->object()));
    for (const auto& [offence, state, step, ease] : kSteppedThrows) {
        if (offence != inType) continue;
        // Step and animation start together. With facing() at 1, a normal shot from x = 3 slides
        // to 3.5 in half a second, and with facing() at -1 to 2.5. That is why the turn to the
        // catcher has to come before.
        if (!throwsFromTheSpot())
            engine::moveTo(object(), object().position() + Vec3{step * facing(), 0, 0}, {.time = step, .ease = ease});
        return DirectShoot(state, inOnFinish, inOnThrow);
    }
    const bool isSpecial = inType == SpecialShoot || inType == CaptainSkill;
    // With a skill body at hand there is no run-up, and inOnFinish is called as soon as the
    // animation has been started, without waiting for its end. SpecialShootSkip does not count as
    // special, so it takes the run-up even then.
    if (isSpecial && info.charBodySkillObject) {
        view->DoAnimationPlay("special shoot2", true);
        inOnFinish();
    } else if (isSpecial || inType == SpecialShootSkip) {
        const std::string_view state = info.charData && info.charData->IsDuoState ? "special shoot" : "strong shoot";
        // The name is captured as a view and read only after the walk and the effect. That holds
        // because both choices are literals; a view of a temporary string would dangle by then.
        runUp([this, state, inOnFinish, inOnThrow] { DirectShoot(state, inOnFinish, inOnThrow); });
    } else if (inType == Pass) {
        lunge();
        DirectShoot("pass", inOnFinish, inOnThrow);
    } else if (inType == Skill) {
        DirectShoot("special shoot2", inOnFinish, inOnThrow);
    } else {
        // An unknown type is logged but still reported as finished, so a caller waiting for the
        // callback can go on.
        engine::logError("there is no throw for " + std::string(engine::enumName(inType)));
        inOnFinish();
    }
}

// A short dart forward that ends where it began. From world x = 2 with facing() at 1 it reaches
// 2.2 after 0.3 seconds and is put back to 2 at 0.4. The return must come later than the move
// ends, or the tween would pull the character away again.
void Character::lunge() {
    const Vec3 place = object().worldPosition();
    engine::stopTweens(object(), "moveto");
    engine::moveTo(object(), place + Vec3{0.2f * facing(), 0, 0},
                   {.time = 0.3f, .ease = Ease::OutBack, .space = engine::Space::World});
    delay(this, 0.4f, [this, place] { object().setWorldPosition(place); });
}

// From near the centre line it first walks back.
void Character::runUp(Action<> throwBall) {
    if (throwsFromTheSpot()) {
        UpdateChracterDirection(Vec3{});
        return throwBall();
    }
    Vec3 start = object().position();
    // At x = -3 with facing() at 1 the target becomes -5 and the walk takes one second. At x = -4
    // or further out the character stays where it is.
    const bool walks = std::abs(start.x) < 4;
    if (walks) {
        start.x -= 2 * facing();
        UpdateChracterDirection(start);
        view->DoAnimationPlay("walk");
        engine::moveTo(object(), start, {.time = 1, .ease = Ease::InOutCubic});
    }
    // The delay equals the time of the walk, so the turn and the effect begin on arrival. Without
    // a walk the same steps run with a delay of 0.
    delay(this, walks ? 1 : 0, [this, start, throwBall] {
        // The negated start lies opposite through the centre. After walking back to x = -5 the
        // character looks towards 5, which undoes the turn made for the walk.
        UpdateChracterDirection(-start);
        view->DoAnimationIdle();
        view->DoShowFxStack(throwBall);
    });
}

// Turns the animation kind of a skill into a throw. Gestures come first, then the two plain shots,
// then the extra attack with a body of its own. A missing skill, one without table data or any
// other kind finishes at once.
void Character::DirectShoot(const InvokeRef& inSkill, Action<> inOnFinish, Action<> inOnThrow) {
    if (!inSkill || inSkill->skillTableDataList.empty()) return inOnFinish();
    const eSkillCharAniType kind = inSkill->tableData->applyCharAniType;
    // GetRandom(0, 2) must yield 0 or 1, the upper end left out, as the result indexes an array of
    // two.
    for (const auto& gesture : stSkillAniTypeTable)
        if (gesture.kind == kind) return DirectShoot(gesture.states[GetRandom(0, 2)], inOnFinish, inOnThrow);
    // The empty catcher means that no turn takes place and the step goes the way the character
    // already faces.
    const auto throwAs = [&](eOffenceActionType offence) {
        DirectShoot(CharacterRef(), offence, inOnFinish, inOnThrow);
    };
    if (kind == eSkillCharAniType::NormalShoot) return throwAs(eOffenceActionType::NormalShoot);
    if (kind == eSkillCharAniType::PowerShoot) return throwAs(eOffenceActionType::PowerShoot);
    if (kind != eSkillCharAniType::ExtraAttackSkill) return inOnFinish();

    // The character's own prefab goes before the one in the skill table. If the chosen one has no
    // resource, the throw falls back to the special shot.
    const std::string& own = info.charData->ofnSkillPrefabName;
    const std::string& body = own.empty() ? inSkill->tableData->fxPrefab : own;
    if (isNoResource(body)) return throwAs(eOffenceActionType::SpecialShoot);
    // The body must exist and be the current one before the animation is played, since the name is
    // meant for its animator. If that animator knows "Ani_End", the finish waits for it.
    CreateCharBodySkill("Prefab/Character/Skill/" + body);
    DoChangeCharBodySkill();
    DirectShoot("special shoot", inOnFinish, inOnThrow, "Ani_End");
}

// Puts the skill body in the place of the original, which is hidden and kept for
// DoChangeCharBodyOriginal. A missing skill body is made from the character data first; if there
// is none after that, nothing changes.
void Character::DoChangeCharBodySkill() {
    if (!info.charBodySkillObject && info.charData) CreateCharBodySkill(info.charData->bodySkillPrefabName);
    const ObjectRef body = info.charBodySkillObject;
    if (!body) return;
    view->DoAnimationIdle();
    engine::hide(info.charBodyOrginalObject);
    body->setActive(true);
    SetCharBodyObject(body);
    // Direction and ball are set again because both act on the parts of the current body, and the
    // new one has not been given either yet.
    UpdateChracterDirection(info.curDirectionType);
    DoShowBall(HasBall);
    SortOrderDepthObject::DoCreate(body, eSetSortOrderDepthType::World_X10000_Z1000)->UpdateSortOrderDepth();
}

// The way back from DoChangeCharBodySkill, also taken by ResetGame when another body than the
// original is on. The ball is shown again by HasBall, so a change of body does not lose it.
void Character::DoChangeCharBodyOriginal() {
    if (info.charBodySkillObject) view->DoAnimationIdle();
    CreateCharBodySkill({});
    engine::show(info.charBodyOrginalObject);
    SetCharBodyObject(info.charBodyOrginalObject);
    DoShowBall(HasBall);
}

}  // namespace zorvane
