/*
 * Plays a player's actions as timed steps of animation, turning and movement, and shows his state
 * on his figure. The controller's setters store a value and then have the view redraw it. The view
 * finds its parts through bindBody, either at creation or after OnInitViewAsync has built the
 * body. A throw only starts an animation; the ball leaves in OnShootEnd or OnPassEnd and flies to
 * the stage's Current_Catcher, which must therefore be set by then.
 */
#include "game/devtools/prototype/player_controller.h"

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/layouts/template.h"
#include "engine/motion/tween.h"
#include "engine/widgets/pictures.h"
#include "game/devtools/prototype/stage_manager.h"
#include "game/match/combat/body_markers.h"
#include "game/match/effects/fx_parts.h"
#include "game/match/timing/delays.h"

namespace zorvane {

using namespace engine;

COMPONENT(PlayerView)
COMPONENT(PlayerController)

namespace {

constexpr Vec3 kStealInside{1, 0, 4};
constexpr Vec3 kStealOutside[] = {{3, 0, 9}, {5.5f, 0, 2}, {3.5f, 0, -1}};  // for places 5 to 7, and again 8 to 10

std::string iconOf(eElementalType type) {
    switch (type) {
        case eElementalType::PASSION:
            return "character_gage_Striker_icon";
        case eElementalType::FIGHTING:
            return "character_gage_Attacker_icon";
        case eElementalType::COURAGE:
            return "character_gage_Defender_icon";
        default:
            return "no texture";
    }
}

// Null without a stage as well as without a catcher, so callers need only one test.
PlayerRef currentCatcher() {
    const auto stage = StageManager::Instance();
    return stage ? stage->Current_Catcher : nullptr;
}

}  // namespace

void PlayerView::created() {
    // The health bar's width is taken before it is ever filled, and serves as the full width of
    // both bars.
    if (spriteHP) barInitValue = spriteHP->object().scale().x;
    if (goPlayerFront) bindBody();
}

void PlayerView::bindBody() {
    animFront = goPlayerFront->get<Animator>();
    partsFront = goPlayerFront->get<ZorvanePartIndicatorFront>();
    if (const auto marker = goPlayerFront->getBelow<DummyBall>()) goBall = &marker->object();
    goCenter = centreOf(*goPlayerFront);
}

Routine PlayerView::OnInitViewAsync(Action<> inOnFinish) {
    // The name may arrive later than this call, so nothing is built until it is there. Parts are
    // looked up one frame after the body is shown, and the callback follows a frame after that.
    const Wait named = until([this] { return !frontTemplate.empty(); });
    co_await named;
    goPlayerFront = instantiate(frontTemplate, &object());
    show(goPlayerFront);
    co_await nextFrame();
    if (goPlayerFront) bindBody();
    co_await nextFrame();
    inOnFinish();
}

void PlayerView::TriggerAnimation(bool isFront, std::string name, float delay) {
    if (!isFront) return;
    // The name is copied because the parameter is gone when the delay ends. The animator is read
    // only then, so a body bound in the meantime is the one that plays.
    zorvane::delay(this, delay, [this, name] {
        if (animFront) animFront->trigger(name);
    });
}

void PlayerView::fillBar(const Ref<SpriteRenderer>& bar, int value, int most) const {
    if (!bar) return;
    Vec3 scale = bar->object().scale();
    // Always computed from the full width, not the current one, so repeated updates don't shrink
    // the bar further. With a full width of 2, a value of 30 out of 120 gives 0.5. A maximum of
    // zero gives an empty bar instead of a division by zero.
    scale.x = most > 0 ? barInitValue * static_cast<float>(value) / static_cast<float>(most) : 0;
    bar->object().setScale(scale);
}

void PlayerView::UpdateHealthBar() { fillBar(spriteHP, playerController->CurrHealth(), playerController->MaxHealth); }

void PlayerView::UpdateStaminaBar() {
    fillBar(spriteStamina, playerController->CurrStamina(), playerController->MaxStamina);
}

void PlayerView::UpdateTypeOfPlayer() {
    if (!spritePlayerType) return;
    const std::string name = "IngameSprite/" + iconOf(playerController->PlayerType());
    // A picture that isn't found leaves the present sprite in place.
    if (!world().part<Pictures>().find(name)) return logInfo("No PlayterType Sprite");
    spritePlayerType->setSprite(name);
}

void PlayerView::UpdateHasBall(bool value) {
    show(goBall, value);
    show(goRim, value);
}

void PlayerView::UpdateIsRightDirection(bool value) {
    if (partsFront) {
        show(partsFront->GoChestPlate, !value);
        partsFront->SetActiveObjList(!value);
    }
    if (!goPlayerFront) return;
    goPlayerFront->setAngles(facingAngles(value));
    goPlayerFront->setScale({1, 1, value ? 1.f : -1.f});
}

void PlayerView::DisplayDamageText(std::string_view txt, Colour color) {
    if (!textDamage) return;
    textDamage->setText(txt);
    textDamage->setColour(color);
    show(textDamage);
    moveTo(textDamage, {0, 1.5f, 0}, {.time = 0.5f});
    // The text moves for half a second and stays for another half before it is put back and
    // hidden.
    delay(this, 1, [this, start = textDamage->object().position()] {
        textDamage->object().setPosition(start);
        hide(textDamage);
    });
}

void PlayerView::PopExpressionMark(MarkType type) {
    // The cast turns a negative value into a huge one, so this one test rejects both ends of the
    // range.
    if (static_cast<size_t>(type) >= goBubbleMarkList.size()) return;
    const Ref<Object> mark = goBubbleMarkList[static_cast<size_t>(type)];
    mark->setPosition({globalRandom().fraction() < 0.5f ? -0.7f : 0.7f, globalRandom().between(0.4f, 0.6f), -0.15f});
    show(mark);
    delay(this, 0.5f, [mark] { hide(mark); });
}

void PlayerController::SetCurrHealth(int value) {
    // With a maximum of 100, 130 becomes 100 and -5 becomes 0. MaxHealth has to be set first,
    // since under a maximum of 0 every positive value ends as 0.
    currHealth = value > MaxHealth ? MaxHealth : std::max(value, 0);
    view->UpdateHealthBar();
}

void PlayerController::SetCurrStamina(int value) {
    currStamina = value > MaxStamina ? MaxStamina : std::max(value, 0);
    view->UpdateStaminaBar();
}

void PlayerController::SetPlayerType(eElementalType value) {
    playerType = value;
    view->UpdateTypeOfPlayer();
}

void PlayerController::turnTowards(const PlayerRef& other, float restAfter) {
    // At equal x there is no side to turn to, and the player keeps his direction until he rests.
    if (other && other->place().x != place().x) SetIsRightDirection(other->place().x > place().x);
    delay(this, restAfter, [this] { rest(); });
}

void PlayerController::actTowards(const PlayerRef& other, std::string animation, float restAfter) {
    turnTowards(other, restAfter);
    trigger(std::move(animation));
}

void PlayerController::DirectShoot(const PlayerRef& catcher, ShootType type) {
    if (type == ShootType::NORMAL) actTowards(catcher, "Shoot", 1);
    if (type == ShootType::POWER) runUp();
}

// A left player walks back to x = -7 with his back to the centre, then turns and runs to -1; a
// right player does the same at 7 and 1. The throw starts at 1.7 seconds, the sum of both legs, so
// a changed leg time needs a changed delay.
void PlayerController::runUp() {
    const auto go = [this](std::string gait, bool facesRight, float fromCentre, float time) {
        trigger(std::move(gait));
        SetIsRightDirection(facesRight);
        moveTo(object(), {IsLeftTeam ? -fromCentre : fromCentre, 0, object().position().z}, {.time = time});
    };
    go("Walk", !IsLeftTeam, 7, 1);
    delays(this, {{1, [this, go] { go("Run", IsLeftTeam, 1, 0.7f); }},
                  {1.7f, [this] { trigger(globalRandom().whole(0, 2) == 0 ? "PowerShoot" : "StrongShoot"); }}});
}

void PlayerController::ReceiveShoot(const PlayerRef& shooter, ShootType type) {
    const auto stage = StageManager::Instance();
    view->PopExpressionMark(MarkType::EXCLAMATION);
    turnTowards(shooter, 1);
    // A dodge ends here, without a catch animation or a camera shake.
    if (stage->BeshotType == BeshotType::Avoid) return trigger("Dodge");
    trigger(type == ShootType::NORMAL ? "CatchPass" : "CatchOverStrong");
    if (type >= ShootType::SPECIAL) trigger("CatchBackward");
    stage->CamController->Shake();
}

void PlayerController::PassSteal() {
    view->PopExpressionMark(MarkType::STEAL);
    // The thief is placed by where the catcher stands. For an inner catcher he also turns round,
    // and turns again after a second. For place 9 the index is (9 - 5) % 3 = 1, which gives {5.5,
    // 0, 2}; for a catcher at other outer places he stays where he is.
    if (const PlayerRef catcher = currentCatcher(); catcher && catcher->IsInner) {
        object().setWorldPosition(kStealInside);
        flip();
    } else if (catcher && catcher->PlaceNumber >= 5 && catcher->PlaceNumber <= 10) {
        object().setWorldPosition(kStealOutside[(catcher->PlaceNumber - 5) % 3]);
    }
    trigger("PassSteal");
    delay(this, 1, [this] {
        if (currentCatcher() && currentCatcher()->IsInner) flip();
    });
}

void PlayerController::MoveToShift(Vec3 pos) {
    // Turning and changing IsInner belong together: rest() derives the direction from IsInner, so
    // changing only one would make the player turn at his next rest.
    const auto changeSide = [this] {
        trigger("Idle");
        flip();
        IsInner = !IsInner;
    };
    trigger("Walk");
    delays(this, {{1, [this, pos] { moveTo(object(), pos, {.time = 1}); }}, {2, changeSide}});
}

void PlayerController::Move(Vec3 pos) {
    trigger("Walk");
    moveTo(object(), pos, {.time = 0.5f});
    // The delay equals the time of the move, so the walk stops on arrival.
    trigger("Idle", 0.5f);
}

void PlayerController::OnShootEnd() {
    if (currentCatcher()) StageManager::Instance()->Ball->ShootToPlayer(this, currentCatcher());
}

void PlayerController::OnPassEnd() {
    if (currentCatcher()) StageManager::Instance()->Ball->PassToPlayer(this, currentCatcher());
}

}  // namespace zorvane
