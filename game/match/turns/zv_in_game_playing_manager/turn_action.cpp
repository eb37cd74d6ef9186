/*
 * Carries out the offence chosen for a turn, be it a shot, a miss, a skill, a pass or a team pass.
 * DoActionTurnStart looks up how it is played, fixes reaction and damage in info.curDamageInfo and
 * branches from there. Throws made here go through prepareThrow, which ties them to the manager
 * and guards against late reports. The outcome is left in curTurnCheckType before the finish
 * callback runs, and that callback is what moves the turn on, so each branch must see to it.
 */
#include "engine/base/lists.h"
#include "game/match/combat/throws/zv_in_game_normal_shoot.h"
#include "game/match/combat/throws/zv_in_game_pass.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/lifecycle/zv_in_game_referee_controller.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/turns/zv_in_game_playing_manager/turn_helpers.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

namespace {

using Event = eSkillActiveActionEventType;
using Offence = eOffenceActionType;
using PlayInfo = ZVInGamePlayingManager::PlayInfo;
using Slot = eCharacterSkillType;

// Must not be below 4, or PrepareGhostCharacter would pass the ghost over.
constexpr int kGhostReceiverPlace = 4;

// How an offence is played.
struct OffenceRule {
    enum Play { Nothing, Shot, Miss, Skill, Pass, TeamPass };

    Offence offence;
    Play play = Nothing;
    Slot slot = Slot::None;
    // Names the field to raise, or null for offences that are not counted.
    int PlayInfo::*counter = nullptr;  // of the player's uses
    Event trigger = Event::None;       // fired on the attacker
};

OffenceRule ruleOf(Offence offence) {
    static constexpr OffenceRule kRules[] = {
        {Offence::NormalShoot, OffenceRule::Shot, Slot::None, nullptr, Event::NormalShoot},
        {Offence::MissShoot, OffenceRule::Miss},
        {Offence::PowerShoot, OffenceRule::Skill, Slot::Power_Main, &PlayInfo::useCountPowerSkill, Event::StrongShoot},
        {Offence::SpecialShoot, OffenceRule::Skill, Slot::Special_Main, &PlayInfo::useCountSpecialSkill},
        {Offence::SpecialShootSkip, OffenceRule::Skill, Slot::Special_Main, &PlayInfo::useCountSpecialSkill},
        {Offence::DoubleShoot, OffenceRule::Skill, Slot::Double_Main, &PlayInfo::useCountDoubleShot},
        {Offence::TeamPassShoot, OffenceRule::Skill, Slot::Team_Main},
        {Offence::Pass, OffenceRule::Pass, Slot::None, &PlayInfo::useCountPass, Event::Pass},
        {Offence::TeamPassSkill, OffenceRule::TeamPass, Slot::None, &PlayInfo::useCountTeamSkill},
    };
    // An offence missing from the table comes back as Nothing, which ends the turn without action.
    // A team pass is counted once, at TeamPassSkill, because the TeamPassShoot that follows it has
    // no counter.
    const auto found = std::ranges::find(kRules, offence, &OffenceRule::offence);
    return found == std::end(kRules) ? OffenceRule{offence} : *found;
}

// The reaction that sets off a defence skill with this trigger.
std::optional<eCatcherActionType> reactionFor(Event trigger) {
    // A Miss trigger answers to a Dodge, not to the Miss reaction. For a trigger that is not
    // listed the result is empty, and an empty optional equals no reaction, so the skill stays
    // silent.
    switch (trigger) {
        case Event::Miss:
            return eCatcherActionType::Dodge;
        case Event::Catch:
            return eCatcherActionType::Catch;
        case Event::PerfectCatch:
            return eCatcherActionType::PerfectCatch;
        case Event::Normal:
            return eCatcherActionType::Normal;
        default:
            return {};
    }
}

PassSide passSide(const ZVInGameTeamController& team, eCharacterStat stat, eCharacterStat chance) {
    // Both values are taken over charCtrList, not just over those inside.
    const auto& all = team.info.charCtrList;
    return {static_cast<int>(all.size()), team.GetCharacterListStatValue(all, stat),
            team.GetCharacterListStatValue(all, chance)};
}

}  // namespace

void ZVInGamePlayingManager::DoActionTurnStart(Done inOnFinish) {
    DoGamePlayTimeResume();
    SendHangEvent("OnTurnOffenceActionStart");
    const OffenceRule offence = ruleOf(info.curOffenceType);
    // Fired before the damage is worked out, so that what the attacker's skills change can still
    // count in it.
    if (info.curOfnCharCtr && offence.trigger != Event::None)
        info.curOfnCharCtr->UpdateSkillActionEvent(offence.trigger);
    info.ofnTeamCtr->info.curEnemyDefCharCtr = info.curDefCharCtr;
    info.curDamageInfo = CreateDamageData();
    if (offence.counter && playerAttacks()) ++(info.*offence.counter);

    // Whatever cannot be played leaves it at this.
    info.curTurnCheckType = eTurnCheckType::OfnNoAction;
    switch (offence.play) {
        case OffenceRule::Shot:
            return handOver([this, inOnFinish] { playPlainShot(inOnFinish); });
        case OffenceRule::Miss:
            // Overrides the reaction that CreateDamageData has just drawn, so it has to come after
            // that call. The ball is not handed over first, unlike for a normal shot.
            info.curDamageInfo->catcherActionType = eCatcherActionType::Miss;
            return playPlainShot(inOnFinish);
        case OffenceRule::Skill:
            return playSkillOffence(offence.slot, inOnFinish);
        case OffenceRule::Pass:
            return playPass(inOnFinish);
        case OffenceRule::TeamPass:
            // The callback is used only if the team pass is refused; otherwise finishTeamPass
            // starts the shot as a further action.
            return playTeamPass(inOnFinish);
        case OffenceRule::Nothing:
            return inOnFinish();
    }
}

// The reaction and the damage stand before anything moves.
DamagePtr ZVInGamePlayingManager::CreateDamageData() {
    // These switches are static and shared by all damage structs, so they are copied again each
    // time and a change takes effect from the next damage on.
    ZVInGameDamageStruct::debugSwitch = {.isForceNoDamage = debugSwitch.isForceNoDamage,
                                         .isForceNoDamage_MyTeam = debugSwitch.isForceNoDamage_MyTeam,
                                         .isForceNoDead = debugSwitch.isForceNoDead,
                                         .isForceCritical = debugSwitch.isForceCritical,
                                         .isForceSubDamageType_1 = debugSwitch.isForceSubDamageType_1,
                                         .isForceSubDamageType_2 = debugSwitch.isForceSubDamageType_2,
                                         .isAttackDamageMultiply = debugSwitch.isAttackDamageMultiply,
                                         .attackDamageMultiply = debugSwitch.attackDamageMultiply,
                                         .isForceCatcherAction = debugSwitch.isForceCatcherAction,
                                         .forceCatcherActionType = debugSwitch.forceCatcherActionType};
    const Damage damage = std::make_shared<ZVInGameDamageStruct>();
    damage->ofnCharCtr = info.curOfnCharCtr;
    damage->defCharCtr = info.curDefCharCtr;
    damage->offenceType = info.curOffenceType;
    // Capped for the damage alone: with 7 passes and a maximum of 5 the damage sees 5, while
    // info.curPassCount stays at 7.
    damage->passCount = std::min(info.curPassCount, info.passCountMax);
    damage->ofnBlockAddDamagePercent = info.curOfnBlockAddDamagePercent;
    damage->SetRandomData(info.randomData);
    damage->UpdateCatcherActionType(true, true, true);
    damage->UpdateDamageValue(true);
    return damage;
}

// A throw outlives the turn's interest in it: after a hit it hands the ball on while the next turn begins,
// unless the referee has stepped in by then.
void ZVInGamePlayingManager::prepareThrow(ZVInGameShootBase& shot, Damage damage) {
    // Remembers the count of dropped steps as it is now. If the manager is gone or the count has
    // moved on, the throw belongs to a past state and its reports are ignored.
    const auto isCurrent = [self = engine::Ref(this), dropped = m_stepsDropped] {
        return self && self->m_stepsDropped == dropped;
    };
    shot.ballCtr = info.ballCtr;
    shot.cameraCtr = info.camaraCtr;
    shot.damageInfo = std::move(damage);
    // Also compares m_ballsGiven with its value at the start of the throw. If it was 4 then and is
    // 5 now, the ball has been given since, and this late report must not take it back.
    shot.onChangeHasBallChar = [this, isCurrent, given = m_ballsGiven](const Character& holder, bool showsBall) {
        if (isCurrent() && given == m_ballsGiven) SetHasBallCharacter(holder, showsBall);
    };
    // Not tied to m_ballsGiven, since a character who is out counts wherever the ball is by now.
    // addOnce keeps repeated reports from listing anyone twice.
    shot.mCharacterDeadListener = [this, isCurrent](const Character& out) {
        if (isCurrent()) engine::addOnce(info.curDeadCharCtrList, out);
    };
    // Needs a shot that a shared_ptr already owns, which is why callers create theirs with
    // make_shared. m_lastThrow keeps it after curShootInfo has been cleared.
    m_lastThrow = curShootInfo = shot.shared_from_this();
}

// If the attacker already has the ball, DoActionPass finishes at once and the shot follows
// directly. A ghost that held it leaves after the pass.
void ZVInGamePlayingManager::handOver(Done then) {
    const Character holder = info.curHasBallCharCtr();
    DoActionPass(holder, info.curDamageInfo->ofnCharCtr, [this, holder, then] {
        CheckHideGhostCharacter(holder);
        then();
    });
}

void ZVInGamePlayingManager::playPlainShot(Done done) {
    // Without both sides there is no throw, and the turn keeps the OfnNoAction set by
    // DoActionTurnStart.
    if (!info.curOfnCharCtr || !info.curDefCharCtr) return done();
    const auto shot = std::make_shared<ZVInGameNormalShoot>(std::string(engine::enumName(info.curOffenceType)) + "_" +
                                                            info.curOfnCharCtr->object().name());
    prepareThrow(*shot, info.curDamageInfo);
    shot->DoAction(step([this, done] {
        // Empties curShootInfo before the turn goes on. The returned pointer keeps the shot alive
        // just until this statement ends, which is long enough for the check.
        UpdateTurnCheckType(std::exchange(curShootInfo, {}).get());
        done();
    }));
}

void ZVInGamePlayingManager::UpdateTurnCheckType(const ZVInGameShootBase* inShootStruct) {
    if (!inShootStruct) return;
    const eCatcherActionType reaction = inShootStruct->damageInfo->catcherActionType;
    const Character catcher = inShootStruct->catcherCtr;
    // The order is the priority. Anyone in the dead list makes it a Kill, even if the catcher made
    // a perfect catch. A dead catcher counts only after the special reactions, and what remains is
    // Damage.
    info.curTurnCheckType = !info.curDeadCharCtrList.empty()               ? eTurnCheckType::Kill
                            : reaction == eCatcherActionType::PerfectCatch ? eTurnCheckType::PercectCatch
                            : reaction == eCatcherActionType::Dodge        ? eTurnCheckType::Dodge
                            : reaction == eCatcherActionType::Miss         ? eTurnCheckType::Miss
                            : catcher && catcher->info.isDead              ? eTurnCheckType::Kill
                                                                           : eTurnCheckType::Damage;
}

bool ZVInGamePlayingManager::GetIsPassSuccess(const Team& inOfnTeamCtr, const Team& inDefTeamCtr) {
    if (!inOfnTeamCtr || !inDefTeamCtr) return true;
    // One such defender inside is enough to make the pass succeed, with no roll at all.
    for (const Character& defender : inDefTeamCtr->info.insideCharCtrList)
        if (defender->HasLock(eAbilityLock::isCantSteal)) return true;
    const int chance = passChance(*tables().GetGameFormulaData(),
                                  passSide(*inOfnTeamCtr, eCharacterStat::Accuracy, eCharacterStat::PassSuccess),
                                  passSide(*inDefTeamCtr, eCharacterStat::Dexterity, eCharacterStat::StealProb));
    // A tie favours the pass: with a chance of 60 a roll of 60 arrives and 61 fails.
    return chance >= GetRandom(0, 100);
}

void ZVInGamePlayingManager::playPass(Done done) {
    const bool arrives = GetIsPassSuccess(info.ofnTeamCtr, info.defTeamCtr);
    // A reference into the damage data, so a ghost called in here is also the receiver that
    // completePass and stealPass find there.
    Character& receiver = info.curDamageInfo->defCharCtr;
    const bool needsGhost = !receiver;
    if (needsGhost) receiver = callGhostReceiver();
    // Gives a ghost the 0.7 that callGhostReceiver allows for its walk; a real receiver needs no
    // wait.
    after(needsGhost ? 0.7f : 0, [this, arrives, done] {
        // A failed roll still ends in a completed pass if there is no defender inside to steal it.
        const Character thief = arrives ? Character() : nearestDefender();
        if (thief && info.curDamageInfo->ofnCharCtr) return stealPass(thief, done);
        completePass(done);
    });
}

CharacterRef ZVInGamePlayingManager::callGhostReceiver() {
    if (info.ghostCharacterList.empty()) return {};
    const Character ghost = info.ghostCharacterList.front();
    // Clears the places of all ghosts first, so that PrepareGhostCharacter below brings on only
    // the one that gets a place here.
    HideGhostCharacter(false);
    ghost->info.formationNo = kGhostReceiverPlace;
    PrepareGhostCharacter(playerAttacks());
    info.ofnTeamCtr->DoActionMoveFormation(ghost, 0.7f);
    return ghost;
}

void ZVInGamePlayingManager::completePass(Done done) {
    const Character thrower = info.curDamageInfo->ofnCharCtr;
    const auto count = [this, done] {
        // Grows by curAddPassLevel, not by one: 3 passes and a level of 2 make 5.
        info.curPassCount += info.curAddPassLevel;
        info.ballCtr->DoShowPassFx(info.curPassCount);
        info.curTurnCheckType = eTurnCheckType::Pass;
        curShootInfo = {};
        done();
    };
    DoActionPass(thrower, info.curDamageInfo->defCharCtr, [this, thrower, count] {
        // A ghost that threw takes 0.2 to walk off, so the turn goes on only after 0.3.
        if (CheckHideGhostCharacter(thrower)) return after(0.3f, count);
        count();
    });
}

CharacterRef ZVInGamePlayingManager::nearestDefender() const {
    const Characters& defenders = info.defTeamCtr->info.insideCharCtrList;
    if (defenders.empty()) return {};
    // For a pass curDefCharCtr is the receiver. When it is empty, a ghost has been called, so its
    // place in the formation serves as the goal instead.
    const engine::Vec3 goal = info.curDefCharCtr ? info.curDefCharCtr->object().worldPosition()
                                                 : info.ofnTeamCtr->GetCurrentFormationPosition(kGhostReceiverPlace);
    return std::ranges::min(defenders, {},
                            [&](const Character& c) { return (c->object().worldPosition() - goal).length(); });
}

void ZVInGamePlayingManager::stealPass(const Character& thief, Done done) {
    // Both are kept for the callback, as either may be a ghost that has to leave once the steal is
    // over.
    const Character thrower = info.curDamageInfo->ofnCharCtr;
    const Character receiver = info.curDamageInfo->defCharCtr;
    // Only info names the thief as the defender; the damage data keeps the intended receiver.
    info.curDefCharCtr = thief;
    const auto steal = std::make_shared<ZVInGamePassSteal>();
    prepareThrow(*steal, info.curDamageInfo);
    steal->name = "PassSteal_" + thrower->object().name();
    steal->passStillCharCtr = thief;
    steal->DoAction(step([this, thrower, receiver, done] {
        info.curTurnCheckType = eTurnCheckType::PassSteal;
        curShootInfo = {};
        CheckHideGhostCharacter(thrower);
        CheckHideGhostCharacter(receiver);
        done();
    }));
}

void ZVInGamePlayingManager::DoActionPass(Character inShooter, Character inCatcher, Done inOnFinish) {
    DoActionPass(inShooter, inCatcher, std::move(inOnFinish), PassStyle());
}

void ZVInGamePlayingManager::DoActionPass(Character inShooter, Character inCatcher, Done inOnFinish,
                                          const PassStyle& style) {
    // Finishes within the same call when there is nothing to throw. handOver and the team pass
    // rely on this if the ball would go to the one who has it.
    if (!inShooter || !inCatcher || inShooter == inCatcher || isAthletic()) return inOnFinish();
    const ObjectRef from = &inShooter->object();
    const ObjectRef to = &inCatcher->object();
    inShooter->UpdateChracterDirection(to);
    inCatcher->UpdateChracterDirection(from);

    const auto pass = std::make_shared<ZVInGamePass>();
    // Gets damage data of its own, so marking it as a pass leaves info.curDamageInfo untouched.
    prepareThrow(*pass, std::make_shared<ZVInGameDamageStruct>());
    pass->damageInfo->offenceType = Offence::Pass;
    pass->shooterCtr = inShooter;
    pass->catcherCtr = inCatcher;
    pass->isUsedCameraFocus = false;
    pass->isCustomPass = style.isCustomPass;
    pass->customBallMoveTime = style.ballMoveTime;
    pass->customHeightMax = style.heightMax;
    pass->isBoundPass = style.isBoundPass;
    if (style.changeCatcherTeamFormation) {
        const Done turnDefence = [this, inCatcher, to] {
            // If no formation answers the side the catcher is on, the defence stays as it is.
            if (const auto formation = defenceAgainst(inCatcher->info.curFormationSideType))
                info.defTeamCtr->DoActionChanegFormationType(*formation, 0.5f, to);
        };
        // The flight time is read when the pass starts, and the defence turns after a quarter of
        // it, so 0.1 into a flight of 0.4. The listener holds a plain reference because a shared
        // pointer to the pass that stores it would keep that pass alive for good.
        pass->mPassStartListener =
            step([this, &flying = *pass, turnDefence] { after(flying.ballMoveTime / 4, turnDefence); });
    }
    // Ends here without turning the two players afterwards, as the next throw may follow at once.
    if (style.skipCatchAni) return pass->DoActionSkipCatchAni(step(std::move(inOnFinish)));
    pass->DoAction(step([=, this] {
        inShooter->UpdateChracterDirection(ObjectRef(&info.refreeCtr->object()));
        inCatcher->UpdateChracterDirection(from);
        inOnFinish();
    }));
}

// Lets the defender's skill answer the reaction just shown. Each way out leads to inOnFinish, so
// the turn goes on whether or not the skill fires.
void ZVInGamePlayingManager::DoActionDefCharCatchPassiveSkillActive(Done inOnFinish) {
    const Character defender = info.curDefCharCtr;
    // A defender may be listed as out in this turn before isDead tells, so both are checked.
    if (!defender || !info.curDamageInfo || defender->info.isDead ||
        engine::contains(info.curDeadCharCtrList, defender) || defender->HasLock(eAbilityLock::isCantDefenceSkill))
        return inOnFinish();
    const Skill skill = defender->GetSkillInvoke(Slot::Defence_Main);
    // Defence_Main only holds the trigger; the skill used below is Defence_Sub. A Catch trigger,
    // for example, needs a Catch, and a PerfectCatch does not set it off.
    if (!skill || reactionFor(skill->tableData->SkillProbType) != info.curDamageInfo->catcherActionType)
        return inOnFinish();
    if (info.uiMgr) info.uiMgr->DoShowDefSkillSuccessCutScene(defender, {});
    useSkill(defender, Slot::Defence_Sub);
    defender->view->DoShowFxDefenceSkillSuccess();
    after(0.2f, std::move(inOnFinish));
}

}  // namespace zorvane
