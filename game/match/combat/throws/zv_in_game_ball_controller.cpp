/*
 * Dresses, carries and flies the match ball. Three effect slots, for the shot ball, the buff and
 * the team pass trail, are filled and cleared through replace, so a new effect takes the place of
 * the old one. Tables turn a kind of shot, its shooter or a level into a resource name, where an
 * empty name means nothing to show. lateUpdate reads whether the shot ball is active and shows the
 * spinning ball and its shadow to match. The home parent, set on creation, is what tells a held
 * ball from a free one.
 */
#include "game/match/combat/throws/zv_in_game_ball_controller.h"

#include "engine/motion/smooth.h"
#include "engine/motion/tween.h"
#include "game/app/zorvane_application.h"
#include "game/content/zv_resource_manager.h"
#include "game/match/combat/object_mover.h"
#include "game/match/combat/throws/stagecraft.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/effects.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"

namespace zorvane {

using engine::Vec3;
using ObjectRef = ZVInGameBallController::ObjectRef;

COMPONENT(ZVInGameBallController)

namespace {

using Offence = eOffenceActionType;

constexpr double kSpin = 720;  // degrees a second

template <class Key>
struct Named {
    Key key;
    std::string_view name;
};

constexpr Named<Offence> shootBallResourcePathTable[] = {{Offence::NormalShoot, "NomalShoot"},
                                                         {Offence::PowerShoot, "PowerShoot"},
                                                         {Offence::DoubleShoot, "Double_Shoot"},
                                                         {Offence::Pass, "NomalShoot"},
                                                         {Offence::MissShoot, "NomalShoot"}};
constexpr Named<Offence> hitResourcePathTable[] = {{Offence::NormalShoot, "InGame/FX/IngameFX_Normal_hit"},
                                                   {Offence::PowerShoot, "InGame/FX/IngameFX_Power_hit"},
                                                   {Offence::DoubleShoot, "InGame/FX/IngameFX_Special_hit"},
                                                   {Offence::SpecialShoot, "InGame/FX/IngameFX_Special_hit"},
                                                   {Offence::TeamPassShoot, "InGame/FX/IngameFX_Special_hit"}};
constexpr Named<eElementalType> shootElementalBallPathTable[] = {{eElementalType::PASSION, "Plus_PowerShoot_Striker"},
                                                                 {eElementalType::FIGHTING, "Plus_PowerShoot_Attacker"},
                                                                 {eElementalType::COURAGE, "Plus_PowerShoot_Defender"}};
constexpr Named<eAttributeType> shootAttributeBallPathTable[] = {{eAttributeType::Accuracy, "PowerShoot_Accuracy"},
                                                                 {eAttributeType::Attack, "PowerShoot_Attack"},
                                                                 {eAttributeType::Defence, "PowerShoot_Defence"},
                                                                 {eAttributeType::Dexterity, "PowerShoot_Dexterity"},
                                                                 {eAttributeType::Health, "PowerShoot_Health"}};
constexpr std::string_view passBuffResourcePathList[] = {"PassBuffLv1", "PassBuffLv3", "PassBuffLv5"};
constexpr std::string_view stackFxResourcePathList[] = {"StackLV1", "StackLV2", "StackLV3", "StackLV4"};
constexpr std::string_view teamPassBuffResourcePathList[] = {"TeamPassFX_Ball1", "TeamPassFX_Ball2", "TeamPassFX_Ball3",
                                                             "TeamPassFX_Ball4"};

std::string ballPath(std::string_view name) { return "InGame/ball/" + std::string(name); }

template <class Table, class Key>
std::string_view nameIn(const Table& table, Key key) {
    for (const auto& entry : table)
        if (entry.key == key) return entry.name;
    return {};
}

// Levels count from 1; those past the end take the last.
std::string_view atLevel(std::span<const std::string_view> names, int level) {
    // With three names, level 2 takes the second and level 9 the third. Below 1 the name is empty,
    // which clears a slot; the test comes before the cast, where a negative level would turn huge.
    return level < 1 ? "" : names[std::min<size_t>(level, names.size()) - 1];
}

std::string_view teamPassEffect(int id) {
    // An id past the four names falls back to the first, where atLevel alone would give the last:
    // 5 gives TeamPassFX_Ball1. An id of 0 still gives nothing.
    return atLevel(teamPassBuffResourcePathList, id > std::ssize(teamPassBuffResourcePathList) ? 1 : id);
}

std::string_view specialBallOf(const ZVInGameCharacterController& shooter) {
    const auto skill = shooter.GetSkillInvoke(eCharacterSkillType::Special_Main);
    const std::string& name = skill && !isNoResource(skill->tableData->SkillBallResoure)
                                  ? skill->tableData->SkillBallResoure
                                  : shooter.info.charData->SpecialSkillResoureBallName;
    return isNoResource(name) ? "" : engine::trimmed(name);
}

// Whatever has no ball of its own gets that of a power shot.
std::string_view shotBallOf(Offence type, const CharacterRef& shooter, const CharacterRef& catcher) {
    using Damage = ZVInGameDamageStruct;
    std::string_view name = nameIn(shootBallResourcePathTable, type);
    if (!shooter) return name.empty() ? nameIn(shootBallResourcePathTable, Offence::PowerShoot) : name;
    // A normal shot with an elemental or attribute damage bonus over this catcher trades its plain
    // ball for the elemental one. Should playerType have no entry, the name turns empty and the
    // next steps choose.
    if (type == Offence::NormalShoot && (Damage::GetCharElementalTypeDamageAddPercent(shooter, catcher) > 0 ||
                                         Damage::GetCharAttTypeDamageAddPercent(shooter, catcher) > 0))
        name = nameIn(shootElementalBallPathTable, shooter->info.playerType);
    if (type == Offence::SpecialShoot) name = specialBallOf(*shooter);
    // Power shots come here by kind, others because no name was found: a team pass shot by an
    // Attack shooter gets PowerShoot_Attack, and one whose subPlayerType is not in the table ends
    // with PowerShoot.
    if (type == Offence::PowerShoot || name.empty())
        name = nameIn(shootAttributeBallPathTable, shooter->info.subPlayerType);
    return name.empty() ? nameIn(shootBallResourcePathTable, Offence::PowerShoot) : name;
}

}  // namespace

engine::Ref<ZVInGameBallController> ZVInGameBallController::DoCreate(const ObjectRef& inParentObject) {
    constexpr std::string_view path = "InGame/IngameMain/ZVInGameBallController";
    const ObjectRef made = zvResourceManager::ins()->Instantiate(path, inParentObject);
    if (!made) {
        engine::logError("There is no ball: " + std::string(path));
        return nullptr;
    }
    // RemoveSelf may have cached the object with its component still on it, so the component is
    // looked for before one is added, and the home parent is set anew.
    const auto ball = made->getOrAdd<ZVInGameBallController>();
    ball->orgParentObject = inParentObject;
    return ball;
}

std::vector<std::string> ZVInGameBallController::GetResourceNameList() {
    std::vector<std::string> paths;
    // Hit effects go in as they stand, since their table holds full paths; the others need
    // ballPath. Shared balls appear more than once, NomalShoot three times.
    for (const auto& ball : shootBallResourcePathTable) paths.push_back(ballPath(ball.name));
    for (const auto& effect : hitResourcePathTable) paths.emplace_back(effect.name);
    for (const std::string_view effect : passBuffResourcePathList) paths.push_back(ballPath(effect));
    for (const auto& ball : shootElementalBallPathTable) paths.push_back(ballPath(ball.name));
    for (const std::string_view effect : teamPassBuffResourcePathList) paths.push_back(ballPath(effect));
    for (const std::string_view effect : teamPassBuffResourcePathList) paths.push_back(ballPath(effect) + "_Trail");
    return paths;
}

// The ball spins while it flies; its shadow stays on the floor and shrinks as it rises. In a hand, the figure draws it.
void ZVInGameBallController::lateUpdate() {
    const bool flies = goCurrentShoot && goCurrentShoot->activeSelf();
    // The buff is hidden just when the ball is under its home parent with no active shot ball; in
    // a hand it stays visible.
    if (curPassBuff) curPassBuff->setActive(flies || object().parent() != orgParentObject);
    if (!m_Ball || !m_Shadow) return;
    m_Ball->setActive(flies);
    m_Shadow->setActive(flies);
    if (!flies) return;
    // The angle is wrapped in double before it is narrowed, so the float stays small: 100.25 s
    // gives 72180 degrees, wrapped to 180.
    m_Ball->setAngles({0, 0, static_cast<float>(std::fmod(engine::gameTime() * kSpin, 360))});
    const Vec3 place = object().worldPosition();
    // At height 5 the shadow has 1 / 1.6 = 0.625 of its size. A ball below the floor counts as
    // height 0, so the scale stays at 1 or less.
    const float size = 1 / (1 + 0.12f * std::max(place.y, 0.f));
    m_Shadow->setWorldPosition({place.x, 0, place.z});
    m_Shadow->setScale({size, size, 1});
}

// A held ball goes with its holder's body, while its trail may lie on the court.
void ZVInGameBallController::destroyed() {
    if (curTeamPassTrail) curTeamPassTrail->destroy();
}

void ZVInGameBallController::SetParentObject(const ObjectRef& inParentObject) {
    const ObjectRef parent = inParentObject ? inParentObject : orgParentObject;
    object().setParent(parent, engine::Keep::World);
    const bool isHeld = parent != orgParentObject;
    // A flight still running would pull the ball out of the hand, so it ends here. A ball sent
    // home keeps its tweens.
    if (isHeld) engine::stopTweens(object());
    // Held, it sits on the anchor; at home, it keeps the local position that the world-preserving
    // change of parent gave it. The other parts of the transform are passed at their defaults.
    object().setTransform({.position = isHeld ? Vec3{} : object().position()});
}

void ZVInGameBallController::SetParentObject(const ObjectRef& inParentObject, AtOrigin) {
    if (!inParentObject && !orgParentObject) return;
    SetParentObject(inParentObject);
    object().setTransform({});
}

ObjectRef ZVInGameBallController::replace(ObjectRef& slot, std::string_view name) {
    // The slot is emptied before the old effect is removed, so it is not left pointing at a
    // removed one when the name is empty and nothing follows.
    removeFx(std::exchange(slot, nullptr));
    if (name.empty()) return nullptr;
    return slot = makeFx(ballPath(name), {.parent = &object()});
}

ObjectRef ZVInGameBallController::SelectShootBallObject(const engine::Ref<ZVInGameSkillInvokeObject>& inInvokeObject) {
    if (!inInvokeObject || isNoResource(inInvokeObject->tableData->SkillBallResoure)) return nullptr;
    return SelectShootBallObject(inInvokeObject->tableData->SkillBallResoure);
}

ObjectRef ZVInGameBallController::SelectShootBallObject(std::string_view inBallResourceName) {
    return replace(goCurrentShoot, inBallResourceName);
}

ObjectRef ZVInGameBallController::SelectShootBallObject(Offence inOffenceType, const CharacterRef& inShooter,
                                                        const CharacterRef& inCatcher) {
    // Without this test a special shot with no shooter would get the PowerShoot ball, as
    // shotBallOf falls back to it.
    const bool hasNone = inOffenceType == Offence::None || (inOffenceType == Offence::SpecialShoot && !inShooter);
    return replace(goCurrentShoot, hasNone ? "" : shotBallOf(inOffenceType, inShooter, inCatcher));
}

void ZVInGameBallController::DoShowCurrentBallObject(bool inBool) {
    if (goCurrentShoot) goCurrentShoot->setActive(inBool);
}

void ZVInGameBallController::Reset() {
    replace(curTeamPassTrail, "");
    replace(curPassBuff, "");
    replace(goCurrentShoot, "");
}

void ZVInGameBallController::RemoveSelf() {
    Reset();
    zvResourceManager::ins()->DestroyOrCache(&object());
}

void ZVInGameBallController::DoShowPassFx(int inCount) {
    replace(curTeamPassTrail, "");
    // One pass gives PassBuffLv1, two give PassBuffLv3, three or more PassBuffLv5. The team pass
    // trail is cleared too, which the stack and team pass effects leave alone.
    replace(curPassBuff, atLevel(passBuffResourcePathList, inCount));
}

void ZVInGameBallController::DoShowStackFx(int inStackCount) {
    // Two stacks make a level: 1 and 2 give StackLV1, 3 and 4 StackLV2, 7 and more StackLV4, while
    // 0 comes to level 0 and clears.
    replace(curPassBuff, atLevel(stackFxResourcePathList, (inStackCount + 1) / 2));
}

void ZVInGameBallController::DoShowTeamPassFx(int inTeamPassSkillGroupId) {
    replace(curPassBuff, teamPassEffect(inTeamPassSkillGroupId));
}

void ZVInGameBallController::DoShowTeamPassTrail(int inTeamPassSkillGroupId) {
    const std::string effect(teamPassEffect(inTeamPassSkillGroupId));
    replace(curTeamPassTrail, effect.empty() ? "" : effect + "_Trail");
}

void ZVInGameBallController::TeamPassTrailMoveTo(Vec3 inStartPosition, std::vector<Vec3> inTargetPositionArr,
                                                 std::vector<float> inMoveTimeArr, float inDelayTime) {
    if (!curTeamPassTrail) return;
    TeamPassTrailChangeParent(false);
    curTeamPassTrail->getOrAdd<ObjectMover>()->MoveTo(inStartPosition, std::move(inTargetPositionArr),
                                                      std::move(inMoveTimeArr), inDelayTime);
}

void ZVInGameBallController::TeamPassTrailChangeParent(bool inChangeToBallController) {
    if (!curTeamPassTrail) return;
    // World placement is kept on the way out, so the trail does not jump; on the way back it is
    // then drawn onto the ball's origin.
    curTeamPassTrail->setParent(inChangeToBallController ? &object() : orgParentObject, engine::Keep::World);
    if (inChangeToBallController) curTeamPassTrail->setPosition({});
}

void ZVInGameBallController::DoShowEffectAtCatch(Offence inOffenceType, const CharacterRef& inCharCtr,
                                                 const engine::Action<>& inOnFinish) {
    const std::string_view effect = nameIn(hitResourcePathTable, inOffenceType);
    // Passes and missed shots, for instance, have no hit effect, and effects can be switched off;
    // the callback then runs at once, so a caller waiting on it goes on.
    if (effect.empty() || !ZorvaneApplication::Instance()->isFx) return inOnFinish();
    playFx(effect, inCharCtr ? FxPlace{.on = inCharCtr} : FxPlace{.at = object().worldPosition()}, inOnFinish);
}

void ZVInGameBallController::DoShowFxJumpBallTouch(const ObjectRef& inParentObject) {
    playFx("InGame/FX/IngameFX_Jumpball_touch",
           {.parent = inParentObject ? inParentObject : &object(), .at = object().worldPosition()});
}

void ZVInGameBallController::FlyTo(Vec3 place, float time) {
    engine::stopTweens(object());
    engine::moveTo(object(), place, {.time = time, .ease = engine::Ease::Linear, .space = engine::Space::World});
}

void ZVInGameBallController::MoveBallWithCurve(const CharacterRef& inCatcher, engine::Action<> inOnFinish) {
    SetParentObject(nullptr);
    run(CoFlyCurve(inCatcher, std::move(inOnFinish)));
}

engine::Routine ZVInGameBallController::CoFlyCurve(CharacterRef catcher, engine::Action<> onFinish) {
    const Vec3 to = stagecraft::placeOf(catcher);
    // From a fixed start, over a point 5 high at half the catcher's x and z, to 1 above where it
    // stands: a catcher at (6, 0, 2) gives (0, 1, 10), (3, 5, 1), (6, 1, 2). The place is read
    // once, so later steps of the catcher are not followed.
    const std::vector<Vec3> path{{0, 1, 10}, {to.x / 2, 5, to.z / 2}, to + Vec3{0, 1, 0}};
    SelectShootBallObject(Offence::Pass);
    for (float share = 0; share < 1;) {
        // The share grows by the frame time, so the flight lasts about a second; the cap makes the
        // last step land on the end itself.
        share = std::min(share + engine::frameTime(), 1.f);
        object().setWorldPosition(engine::alongPath(path, share));
        co_await engine::nextFrame();
    }
    stagecraft::play(catcher, "catch pass");
    // The reference is tested again because the catcher may go during the flight. The hand ball
    // replaces the flying one, and onFinish runs either way.
    if (catcher) catcher->HasBall = true;
    DoShowCurrentBallObject(false);
    stagecraft::showHandBall(catcher, true);
    onFinish();
}

}  // namespace zorvane
