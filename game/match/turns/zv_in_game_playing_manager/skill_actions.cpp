/*
 * Plays the skills of a turn, either as a posed action or as a thrown ball, and then the sub skill
 * that may follow. playSkillOffence invokes the skill and sends it to DoActionSkill or, if it
 * carries a ball, to throwBallSkill; both ways build an action object, attach its listeners and
 * start it, after a cut-in for special skills. The listeners carry the flow onward, so each early
 * exit must still call the callback it was given or the turn would stay where it is. The shots
 * share info.curDamageInfo, curShootInfo and info.curTurnCheckType, which decides whether a sub
 * skill follows.
 */
#include "game/match/combat/throws/zv_in_game_special_shoot.h"
#include "game/match/combat/throws/zv_in_game_special_skill.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/skills/skill_slots.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"

namespace zorvane {

namespace {

using Slot = eCharacterSkillType;
using SkillRef = ZVInGamePlayingManager::Skill;

// The sub skill that follows a skill: one that is only posed, and one that is thrown.
struct SubSlots {
    eSkillType type;
    Slot afterAction = Slot::None;
    Slot afterShot = Slot::Special_Sub;
};

// The two columns differ for some types: a TranscendSkill is followed by Transcend_Sub after a
// pose but by Special_Sub after a shot, and a DoubleShotSkill has a sub skill only after a shot. A
// type that is not listed gets None and Special_Sub.
SubSlots subSlotsOf(eSkillType type) {
    static constexpr SubSlots kSlots[] = {
        {eSkillType::SpecialSkill, Slot::Special_Sub, Slot::Special_Sub},
        {eSkillType::PowerSkill, Slot::Power_Sub, Slot::Power_Sub},
        {eSkillType::DefenceSkill, Slot::Defence_Sub, Slot::Defence_Sub},
        {eSkillType::TeamSkill, Slot::Team_Sub, Slot::Team_Sub},
        {eSkillType::TranscendSkill, Slot::Transcend_Sub, Slot::Special_Sub},
        {eSkillType::DoubleShotSkill, Slot::None, Slot::Double_Sub},
    };
    const auto found = std::ranges::find(kSlots, type, &SubSlots::type);
    return found == std::end(kSlots) ? SubSlots{type} : *found;
}

// Gives the skill that flies: the attached one if there is one, otherwise the skill itself.
// Callers may therefore pass either the main skill or its ball.
const SkillRef& ballOf(const SkillRef& skill) { return skill->shootAttackSkill ? skill->shootAttackSkill : skill; }
bool canBeDodged(const SkillRef& skill) { return skill->curSkillType == eSkillType::PowerSkill; }
bool canBeCaught(const SkillRef& skill) { return skill->curSkillType != eSkillType::TeamSkill; }

ZVInGamePlayingManager::SkillShot makeShot(const SkillRef& ball, bool mayContinue) {
    const eSkillEffect effect = ball->tableData->SkillEffect;
    const std::string& attacker = ball->invokerCtr->object().name();
    if (effect == eSkillEffect::Chain) {
        const auto chain = std::make_shared<ZVInGameSpecialShoot_Chain>();
        chain->name = "SpcialShoot_Chain_" + attacker;
        chain->catcherCtrList = ball->targetCtrList;
        return chain;
    }
    // Sub shots are made with mayContinue false, so a sub skill with the Continue effect is thrown
    // as a plain special shot. Chain does not depend on it.
    if (effect == eSkillEffect::Continue && mayContinue) {
        const auto shot = std::make_shared<ZVInGameSpecialShoot_Continue>();
        shot->name = "SpcialShoot_Continue_" + attacker;
        return shot;
    }
    return std::make_shared<ZVInGameSpecialShoot>("SpcialShoot_" + attacker);
}

void endSkillEvent(const CharacterRef& defender) {
    if (defender) defender->info.curSkillActiveActionEventType = eSkillActiveActionEventType::None;
}

}  // namespace

void ZVInGamePlayingManager::playSkillOffence(Slot slot, Done done) {
    const bool isDouble = slot == Slot::Double_Main;
    // A double shot may begin without an attacker; the one drawn here is written to both the turn
    // and the damage info so that the two agree.
    if (isDouble && !info.curOfnCharCtr)
        info.curOfnCharCtr = info.curDamageInfo->ofnCharCtr = info.ofnTeamCtr->GetDoubleShootCharForRandom();
    const Character attacker = info.curOfnCharCtr;
    const Skill main = attacker ? attacker->DoSkillInvoke(slot) : nullptr;
    if (!main) return done();
    // A double skill without a ball is posed straight away, without the handover the other skills
    // wait for.
    if (isDouble && !main->shootAttackSkill) return DoActionSkill(main, done);
    handOver([this, attacker, main, done] {
        // Tested again when the handover is over, so a reference that is empty by then ends the
        // step instead of being followed.
        if (!main) return done();
        if (main->shootAttackSkill) return throwBallSkill(main, done);
        if (const Character defender = info.curDamageInfo->defCharCtr)
            attacker->UpdateChracterDirection(ObjectRef(&defender->object()));
        DoActionSkill(main, done);
    });
}

void ZVInGamePlayingManager::throwBallSkill(const Skill& main, Done done) {
    const Character attacker = info.curOfnCharCtr;
    const Slot slot = main->curCharSkillType;
    if (slot == Slot::Team_Main) zoomOnBall(attacker, 18);
    if (slot == Slot::Power_Main || slot == Slot::Double_Main) after(0.2f, [attacker] { zoomOnBall(attacker, 17); });
    // Leaves before the loop below, so the child skills of a double shot are not applied here.
    if (slot == Slot::Double_Main) return DoActionDoubleShoot(main, done);
    const Skill ball = main->shootAttackSkill;
    // Goes over a copy, so the loop stays valid even if applying a skill changes the list. The
    // ball is left out because its effect belongs to the shot thrown afterwards.
    for (const Skill& child : std::vector(main->skillInvokeList))
        if (child && child != ball) child->HitSkill(eCatcherActionType::Normal);
    DoActionSpecialShoot(ball, done);
}

void ZVInGamePlayingManager::DoActionSkill(const Character& inCharCtr, Slot inSkillType, Done inOnFinish) {
    const eSkillType type = skillSlot(inSkillType).type;
    // Reduces a slot to a main slot by its type: defence and team keep their own, and all other
    // types use Special_Main.
    const Slot slot = type == eSkillType::DefenceSkill ? Slot::Defence_Main
                      : type == eSkillType::TeamSkill  ? Slot::Team_Main
                                                       : Slot::Special_Main;
    DoActionSkill(inCharCtr ? inCharCtr->DoSkillInvoke(slot) : nullptr, std::move(inOnFinish));
}

void ZVInGamePlayingManager::DoActionSkill(const Skill& inSkillInvkeObject, Done inOnFinish) {
    const Skill skill = inSkillInvkeObject;
    if (!skill) {
        // A missing skill still ends the step: the turn is marked as OfnNoAction and the callback
        // runs at once.
        info.curTurnCheckType = eTurnCheckType::OfnNoAction;
        return inOnFinish();
    }
    const eSkillType type = skill->SkillType();
    const bool isOffence = type != eSkillType::DefenceSkill;
    const Character thrower = skill->invokerCtr;
    skill->SetSkillAddEffectType(info.curOfnBlockTimingEventResultType);
    skill->SetRefDamageInfo(info.curDamageInfo);
    skill->SetRandomData(info.randomData);

    const auto action = std::make_shared<ZVInGameSpecialSkill>();
    // The action gets a damage record of its own, while the skill refers to the turn's. Writing
    // the thrower into the action's record therefore leaves the turn's attacker alone.
    prepareThrow(*action, std::make_shared<ZVInGameDamageStruct>());
    action->damageInfo->ofnCharCtr = action->shooterCtr = thrower;
    action->skillInvokeObj = skill;
    action->isNoShowCutScene = debugSwitch.isSkipSkillAction;
    action->isOffenceSkill = isOffence;
    action->mStartListener = step([=, this] {
        resumeAfterCutIn();
        // Special skills are left out because the cut-in has already presented their thrower.
        if (isOffence && type != eSkillType::SpecialSkill && info.uiMgr)
            info.uiMgr->DoAniShowUICharSkillShotCut(thrower->info.teamTypeNo, thrower);
    });
    action->mCatchFinishListener = step([=, this] {
        if (isOffence && !debugSwitch.isSkipSkillAction) leaveSkillStage();
        if (skill) skill->HitSkill(eCatcherActionType::Normal);
        after(0, [=, this] { followSkillAction(thrower, subSlotsOf(type).afterAction, inOnFinish); });
    });
    if (skillSlot(skill->curCharSkillType).type != eSkillType::SpecialSkill) return action->DoAction();
    playCutIn(thrower, [action] { action->DoAction(); });
}

// Ends a posed skill in one of two ways. A sub skill with a ball is thrown, and that shot then
// reports the result; otherwise the sub skill, if there is one, takes effect at once, the turn is
// marked as Skill, and the callback follows after one second.
void ZVInGamePlayingManager::followSkillAction(const Character& thrower, Slot subSlot, Done done) {
    const Skill sub = thrower->DoSkillInvoke(subSlot);
    if (sub && sub->shootAttackSkill) return DoActionSpecialShootSub(sub, done);
    if (sub) sub->HitSkill(eCatcherActionType::Normal);
    curShootInfo = {};
    info.curTurnCheckType = eTurnCheckType::Skill;
    after(1, done);
}

// A cut-in plays at the base speed, and the clock stands still for it.
void ZVInGamePlayingManager::playCutIn(const Character& character, Done then) {
    // Without a HUD nothing is paused, so the action can start directly with no resume owed.
    if (!info.uiMgr) return then();
    DoGamePlayTimePause();
    info.gameMgr->SetGameSpeedable(false);
    info.uiMgr->DoShowCharSkillCutScene(character, step([this, then] {
                                            resumeAfterCutIn();
                                            then();
                                        }));
}

// Undoes both halves of the pause in playCutIn. It runs when the cut-in ends and again from the
// start listener of the action, so it has to stay harmless when repeated.
void ZVInGamePlayingManager::resumeAfterCutIn() {
    DoGamePlayTimeResume();
    info.gameMgr->SetGameSpeedable(true);
}

void ZVInGamePlayingManager::leaveSkillStage() {
    resumeAfterCutIn();
    // Passing the current speed applies it again without storing it. It comes after the resume,
    // which first makes speed changes possible again.
    DoActionToggleGameSpeed(debugSwitch.battleSpeed);
    focusOnCourt();
    if (!info.uiMgr) return;
    info.uiMgr->DoShowAnimationGamePlayingTopMenu(true, 0.25f);
    info.uiMgr->DoHideCharSkillCutScene();
}

// The skill names its own target and deals its own damage; the target's reaction is drawn anew.
void ZVInGamePlayingManager::aimSkillShot(const Skill& skill, bool canDodge, bool canCatch) {
    ZVInGameDamageStruct& damage = *info.curDamageInfo;
    const Characters& targets = ballOf(skill)->targetCtrList;
    // The first target becomes the defender in the turn and in the damage info alike. With an
    // empty list the defender chosen earlier stays.
    if (!targets.empty() && targets.front()) info.curDefCharCtr = damage.defCharCtr = targets.front();
    damage.damageValue = 0;
    const bool canCatchPerfectly = skill->tableData->SpecialActionType != eSkillSpecialActionType::PerfectCatchIgnore;
    // A perfect catch needs an ordinary catch to be possible. A team skill passes canCatch as
    // false and so rules out both, whatever its special action type; a power skill may be dodged
    // and caught, and perfectly caught unless its type is PerfectCatchIgnore.
    damage.UpdateCatcherActionType(canDodge, canCatch, canCatch && canCatchPerfectly);
    skill->SetRefDamageInfo(info.curDamageInfo);
}

void ZVInGamePlayingManager::DoActionSpecialShoot(const Skill& inSkillInvkeObject, Done inOnFinish) {
    const Skill skill = inSkillInvkeObject;
    if (!skill) return inOnFinish();
    aimSkillShot(skill, canBeDodged(skill), canBeCaught(skill));
    skill->SetRandomData(info.randomData);
    skill->SetSkillAddEffectType(info.curOfnBlockTimingEventResultType);
    const SkillShot shot = makeShot(ballOf(skill), true);
    // A sub skill takes the path without cut-in or follow-up, so it does not set off another sub
    // skill.
    if (skill->tableData->skillGroupChildType == eSkillGroupChildType::Sub)
        return DoActionSpecialShootSub(skill, shot, std::move(inOnFinish));
    DoActionSpecialShoot(skill, shot, std::move(inOnFinish));
}

void ZVInGamePlayingManager::DoActionDoubleShoot(const Skill& inSkillInvkeObject, Done inOnFinish) {
    if (!inSkillInvkeObject) return inOnFinish();
    aimSkillShot(inSkillInvkeObject, true, true);
    const auto shot = std::make_shared<ZVInGameDoubleShoot>();
    shot->name = "DoubleShoot_" + info.curOfnCharCtr->object().name();
    // The partner may be empty; the strips shown at the start then name the attacker alone.
    shot->subShooterCtr = info.curOfnCharCtr->GetDoubleSkillableCharCtrForRandom();
    DoActionSpecialShoot(inSkillInvkeObject, shot, std::move(inOnFinish));
}

void ZVInGamePlayingManager::DoActionSpecialShoot(const Skill& inSkillInvkeObject, const SkillShot& inShootObject,
                                                  Done inOnFinish) {
    if (!inSkillInvkeObject || !inShootObject) return inOnFinish();
    const eSkillType slotType = skillSlot(inSkillInvkeObject->curCharSkillType).type;
    const Character attacker = info.curOfnCharCtr;
    Characters throwers{attacker};
    if (const auto* both = dynamic_cast<ZVInGameDoubleShoot*>(inShootObject.get()); both && both->subShooterCtr)
        throwers.push_back(both->subShooterCtr);

    prepareSkillShot(inSkillInvkeObject, inShootObject, [=, this] {
        focusOnCourt();
        followSkillShot(subSlotsOf(slotType).afterShot, inOnFinish);
    });
    inShootObject->mStartListener = step([=, this] {
        resumeAfterCutIn();
        // These two have had a cut-in or strips of their own.
        if (slotType != eSkillType::SpecialSkill && slotType != eSkillType::TeamSkill && info.uiMgr)
            info.uiMgr->DoAniShowUICharSkillShotCut(attacker->info.teamTypeNo, throwers);
    });
    if (inSkillInvkeObject->SkillType() != eSkillType::SpecialSkill) return inShootObject->DoAction();
    playCutIn(attacker, [inShootObject] { inShootObject->DoAction(); });
}

// The sub skill follows only a shot that has struck.
void ZVInGamePlayingManager::followSkillShot(Slot subSlot, Done done) {
    const eTurnCheckType check = info.curTurnCheckType;
    // A shot that missed, was dodged or was perfectly caught ends after one second with no sub
    // skill. Any other result waits 0.1 seconds and tries the sub skill: if one is used, the end
    // comes another second later, 1.1 in all, and if not, it comes at once.
    if (check == eTurnCheckType::Miss || check == eTurnCheckType::Dodge || check == eTurnCheckType::PercectCatch)
        return after(1, done);
    const auto finish = [this, done] {
        endSkillEvent(info.curDefCharCtr);
        done();
    };
    after(0.1f, [this, subSlot, finish] {
        if (useSkill(info.curOfnCharCtr, subSlot, info.curDamageInfo->catcherActionType)) return after(1, finish);
        finish();
    });
}

void ZVInGamePlayingManager::DoActionSpecialShootSub(const Skill& inSkillInvkeObject, Done inOnFinish) {
    const Skill skill = inSkillInvkeObject;
    if (!skill) return inOnFinish();
    const eSkillCharAniType animation = skill->tableData->charAniType;
    // The sub skill's animation decides which kind of shot the turn counts as. Any other animation
    // leaves the offence type of the main action in place.
    if (animation == eSkillCharAniType::PowerShoot) info.curOffenceType = eOffenceActionType::PowerShoot;
    if (animation == eSkillCharAniType::NormalShoot) info.curOffenceType = eOffenceActionType::NormalShoot;
    aimSkillShot(skill, canBeDodged(skill), canBeCaught(skill));
    skill->SetRandomData(info.randomData);
    DoActionSpecialShootSub(skill, makeShot(ballOf(skill), false), std::move(inOnFinish));
}

void ZVInGamePlayingManager::DoActionSpecialShootSub(const Skill& inSkillInvkeObject, const SkillShot& inShootObject,
                                                     Done inOnFinish) {
    if (!inSkillInvkeObject || !inShootObject) return inOnFinish();
    prepareSkillShot(inSkillInvkeObject, inShootObject, [this, inOnFinish] {
        endSkillEvent(info.curDefCharCtr);
        inOnFinish();
    });
    inShootObject->DoAction();
}

void ZVInGamePlayingManager::prepareSkillShot(const Skill& skill, const SkillShot& shot, Done checked) {
    prepareThrow(*shot, info.curDamageInfo);
    shot->skillInvokeObj = skill;
    shot->mFinishListener = step([this, checked] {
        // The result is taken out of curShootInfo as it is read, so the next throw starts without
        // an old one; the temporary keeps it alive until the call returns. The turn check must be
        // updated before checked() runs, because followSkillShot decides by it.
        UpdateTurnCheckType(std::exchange(curShootInfo, {}).get());
        checked();
    });
}

}  // namespace zorvane
