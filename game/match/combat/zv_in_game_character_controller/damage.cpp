// How a character is hurt, healed and knocked out.

#include "engine/base/numbers.h"
#include "engine/motion/tween.h"
#include "game/app/state/game_manager.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/zorvane_ani_event_controller.h"
#include "game/match/hud/zv_in_game_ui_manager/zv_in_game_ui_manager.h"
#include "game/match/lifecycle/hang_event_manager.h"
#include "game/match/lifecycle/zv_in_game_camera_controller.h"
#include "game/match/lifecycle/zv_in_game_manager/zv_in_game_manager.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/timing/delays.h"
#include "game/match/turns/zv_in_game_playing_manager/zv_in_game_playing_manager.h"

namespace zorvane {

using enum eCharacterStat;
using Character = ZVInGameCharacterController;
using Damage = ZVInGameDamageStruct;
using Event = eSkillActiveActionEventType;

namespace {

constexpr float kBarTime = 0.3f;
constexpr float kRevivalTime = 1.5f;

// Turns a percent stat into a factor: 25 gives 0.25.
float shareOf(const Character& character, eCharacterStat percent) {
    return character.GetCharStatApplyValue(percent) * 0.01f;
}

// Only a direct hit by one of the four listed shots heals the attacker; damage over time, team
// pass shots and hits without an attacker do not.
bool drainsLife(const Damage& record) {
    using enum eOffenceActionType;
    const eOffenceActionType offence = record.offenceType;
    return !record.isDotDamage && record.ofnCharCtr && record.damageType == eDamageType::Normal &&
           (offence == NormalShoot || offence == PowerShoot || offence == SpecialShoot || offence == SpecialShootSkip);
}

void shakeCamera() {
    if (const auto camera = ZVInGameCameraController::existing()) camera->shake({4, 2, 0});
}

}  // namespace

// Applies one hit and returns the health it took, 0 for a null record. The order matters:
// teammates take their shares first, the loss is computed before any stat changes, and death is
// judged after suffer, which may have revived the character.
float Character::DoApplyDamage(DamagePtr inDamageInfo) {
    if (!inDamageInfo) return 0;
    Damage& record = *inDamageInfo;
    const bool wasEmpty = IsHPEmpty();
    const float damage = shareWithTeam(record);
    // The record now carries what is left after sharing, so the shown number and the events use
    // this character's own part. The loss itself uses the unrounded value.
    record.damageValue = engine::toInt(damage);
    const Loss loss = lossFrom(damage);
    suffer(loss);
    const bool dead = IsHPEmpty();
    countDamage(record, damage);
    UpdateSkillActionEvent(Event::ChangeHealth);
    info.onChangeHPListener();

    // The word comes first, then the number, and the bar 0.2 later: a critical shot shows its
    // number at 0.7 and moves the bar at 0.9. The lambda holds the pointer, since the local
    // reference would not outlive the call.
    delay(this, record.isShootAttack ? reactToBall(record, dead) : 0, [this, inDamageInfo] {
        view->DoShowDamageText(inDamageInfo);
        delay(this, 0.2f, [this] { view->DoAnimationUpdateHealthBar(true, kBarTime); });
    });
    SendHangEvent("OnApplyCharDamage", inDamageInfo);
    if (dead) SendHangEvent("OnApplyCharHit", inDamageInfo);
    // Uses the damage after sharing, rounded down: 255 at 10 percent drains 25.
    if (drainsLife(record))
        record.ofnCharCtr->DoApplyLifeDrain(std::floor(damage * shareOf(*record.ofnCharCtr, LifeDrain)));
    if (record.isShootAttack)
        reflect(record, damage);
    else
        reactToSkill(dead, wasEmpty);
    // Only the hit that empties the health sets this off, not later hits on a character that is
    // already down.
    if (dead && !wasEmpty) explode();
    zoomOnDamage(record, dead);

    if (IsMatter() && currentMatchRule() == eInGameRule::INGAME_ATHLETIC) {
        if (const auto hud = ZVInGameUIManager::existing()) {
            hud->RedrawCharacterStatus();
            // Reports what got past the shield, including any part beyond the remaining health.
            if (record.ofnCharCtr) hud->UpdateDamageStatus(record.ofnCharCtr->info.charSn, loss.passed);
        }
    }
    return loss.health;
}

// Returns what is left for this character.
float Character::shareWithTeam(const Damage& record) {
    const auto damage = static_cast<float>(record.damageValue);
    // Team pass shots and damage that is not Normal are taken in full by this character.
    if (!info.myTeamCtr || record.offenceType == eOffenceActionType::TeamPassShoot ||
        record.damageType != eDamageType::Normal)
        return damage;
    // Shares are collected before any is dealt, because DoApplyDamage on a teammate may change the
    // team's list.
    std::vector<std::pair<CharacterRef, float>> shares;
    float total = 0;
    for (const CharacterRef& mate : info.myTeamCtr->info.insideCharCtrList) {
        if (!mate || mate.get() == this || mate->info.isDead || shareOf(*mate, DamageAbsorb) <= 0) continue;
        total += shares.emplace_back(mate, shareOf(*mate, DamageAbsorb)).second;
    }
    // Teammates with 50 and 25 percent split 100 damage into 50 and 25, and 25 remain here. Above
    // a total of 100 percent the sum is capped and divided in proportion, so nothing is absorbed
    // twice.
    const float absorbed = std::min(total, 1.f) * damage;
    for (const auto& [mate, share] : shares)
        if (mate) mate->DoApplyDamage(Damage::MakeSecond(this, mate, engine::floorToInt(absorbed / total * share)));
    return damage - absorbed;
}

// Works out the loss without changing anything, so CheckWillDead can use it as a forecast. The
// shield takes its part first and only the rest reaches the health.
Character::Loss Character::lossFrom(float damage) const {
    const auto lostOf = [&](eCharacterStat pool, eCharacterStat max, float amount) {
        // The changes count from the maximum that it began with: an athletic target gets a new one with each level.
        const ZVInGameCharacterStatGroupSturct& changes = info.statObject.updateStat;
        const float change = changes.GetStatApplyValue(pool);
        const float most = GetCharStatApplyValue(max) - changes.GetStatApplyValue(max);
        // Limits the loss to what the pool still holds. With a maximum of 1000 and a change of
        // -700, a hit of 500 would need 1200, so only 300 are lost; a hit of 200 is lost in full.
        return most < amount - change ? change + most : amount;
    };
    Loss loss;
    if (GetCharStatApplyValue(Shield) > 0 && GetCharStatApplyValue(Shield_Max) > 0)
        loss.shield = lostOf(Shield, Shield_Max, damage);
    loss.passed = damage - loss.shield;
    loss.health = lostOf(Health, HealthMax, loss.passed);
    return loss;
}

void Character::suffer(const Loss& loss) {
    // For a Matter target the damage beyond its health is collected: 500 passed with 300 health
    // left adds 200.
    if (const auto turns = IsMatter() ? GameManager::ins()->inGamePlayingManager() : nullptr)
        turns->info.athleticOverflowDamage += loss.passed - loss.health;
    const Damage::DebugSwitch& debug = Damage::debugSwitch;
    if (!debug.isForceNoDamage && !(debug.isForceNoDamage_MyTeam && info.teamTypeNo == 1)) {
        info.statObject.updateStat.AddStat(Shield, -loss.shield, 0);
        AddCharUpdateStat(Health, -loss.health, 0);
    }
    if (GetCharStatApplyValue(Shield) <= 0) {
        // Runs over a copy, because RemoveSelf may take entries out of the list during the loop.
        for (const StatRef& skill : std::vector(info.addSkillStatList))
            if (skill && (skill->tableData->StatNameType == Shield || skill->tableData->StatNameType == Shield_Max))
                skill->RemoveSelf();
    }
    // The revival belongs here, before DoApplyDamage asks again whether the health is empty; a
    // revived character is then not treated as dead.
    if (IsHPEmpty()) DoIntensityHealthPer();
}

// Must follow suffer, since the attacker is recorded as the killer only if the health is empty by
// now.
void Character::countDamage(const Damage& record, float damage) {
    if (!record.ofnCharCtr) return;
    record.ofnCharCtr->AddCharActionCount(Event::DamageValue, damage);
    record.ofnCharCtr->AddCharActionCount(record.isSkillDamage ? Event::SkillDamageValue : Event::NormalDamageValue,
                                          damage);
    if (IsHPEmpty()) info.killedMeCharCtr = record.ofnCharCtr;
}

// Returns how long the number waits for the word that is shown first.
float Character::reactToBall(const Damage& record, bool dead) {
    const bool caught = record.catcherActionType == eCatcherActionType::Catch;
    if (caught) UpdateSkillActionEvent(Event::Catch);
    if (record.catcherActionType == eCatcherActionType::Normal) UpdateSkillActionEvent(Event::Normal);
    if (record.isCritical) UpdateSkillActionEvent(Event::CritialcalDamage);
    // A catch that the character survives hides the critical sign; a catch that empties the health
    // goes on to the critical check.
    if (caught && !dead) {
        view->DoShowFxCatch();
        return 1;
    }
    if (!record.isCritical) return 0;
    view->DoShowFxCritical();
    delay(this, 1, shakeCamera);
    return 0.7f;
}

// A survivor plays the damage motion and the emptying hit plays the knockout; a character that was
// already empty only shakes.
void Character::reactToSkill(bool dead, bool wasEmpty) {
    if (!dead) {
        view->DoAnimationPlay("damage");
        // What has taken over meanwhile may be waited for, and must not be cut short.
        delay(this, 0.5f, [this] {
            if (view->curAniName == "damage") view->DoAnimationIdle();
        });
    } else if (!wasEmpty) {
        view->DoAnimationHit();
    }
    engine::shake(object(), {0.5f, 0, 0.5f}, {.time = 0.15f});
}

// The turn engine applies the largest reflection when the action is over.
void Character::reflect(const Damage& record, float damage) {
    const float share = shareOf(*this, DamageReflection);
    if (share == 0 || record.offenceType == eOffenceActionType::TeamPassShoot) return;
    const auto turns = GameManager::ins()->inGamePlayingManager();
    if (!turns) return;
    turns->info.isReflectionTurn = true;
    const int amount = engine::floorToInt(damage * share);
    DamagePtr& pending = turns->info.damageReflectionObject;
    // Rounded down, so 210 damage at 25 percent reflects 52, which replaces a pending 40. On a tie
    // the earlier one stays.
    if (!pending || pending->damageValue < amount) pending = Damage::MakeSecond(this, record.ofnCharCtr, amount);
}

void Character::explode() {
    // A copy again, as an applied skill may change the list.
    for (const StatRef& skill : std::vector(info.addSkillStatList)) {
        if (!skill || skill->tableData->SpecialActionType != eSkillSpecialActionType::Boom) continue;
        skill->ApplyLinkActiveSkill();
        view->DoShowFxBoomFin();
    }
}

void Character::zoomOnDamage(const Damage& record, bool dead) {
    // A knockout zooms except in the relay rule; a survivor zooms only for Second damage.
    const bool zooms =
        dead ? currentMatchRule() != eInGameRule::INGAME_RELAYGAME : record.damageType == eDamageType::Second;
    const auto events = zooms ? object().getBelow<ZorvaneAniEventController>() : nullptr;
    if (events) dead ? events->CameraZoom_Dead(19) : events->CameraZoom(18);
}

// Compares the damage behind the shield with the current health. Shares taken by teammates and a
// possible revival are not counted.
bool Character::CheckWillDead(const Damage& inDamageInfo) const {
    return lossFrom(static_cast<float>(inDamageInfo.damageValue)).passed >= GetCharStatApplyValue(Health);
}

void Character::DoApplyHeal(const DamagePtr& inDamageInfo) {
    if (!inDamageInfo || HasLock(eAbilityLock::isCantHeal)) return;
    const auto amount = static_cast<float>(inDamageInfo->damageValue);
    const float heal = shareOf(*this, HealPower) * amount + amount;
    // A reversed heal gives no health at all: 100 with 20 percent HealPower makes 120, and 50
    // percent ReverseHeal turns that into 60 damage, which goes through DoApplyDamage like any
    // other.
    if (const float reversed = shareOf(*this, ReverseHeal); reversed > 0) {
        DoApplyDamage(Damage::MakeSecond(this, this, engine::floorToInt(heal * reversed)));
        return;
    }
    // Health gains at most what is missing and never a negative amount, while the text shows the
    // full heal.
    gainHealth(std::max(0.f, std::min(heal, healthMissing())));
    view->DoActionHealText(heal);
}

void Character::DoApplyLifeDrain(float inDrainValue) {
    // Amounts below 1 are dropped, so a tiny drain raises no heal events and shows no text.
    if (std::abs(inDrainValue) < 1) return;
    gainHealth(std::min(inDrainValue, healthMissing()));
    view->DoActionHealText(inDrainValue);
}

float Character::healthMissing() const { return GetCharStatApplyValue(HealthMax) - GetCharStatApplyValue(Health); }

// Adds the gain as given; capping it at the missing health is up to the caller.
void Character::gainHealth(float gain) {
    AddCharUpdateStat(Health, gain, 0);
    UpdateSkillActionEvent(Event::Heal);
    AddCharActionCount(Event::HealValue, gain);
    UpdateSkillActionEvent(Event::ChangeHealth);
    info.onChangeHPListener();
    view->DoAnimationUpdateHealthBar(false, kBarTime);
}

bool Character::CanIntensityHealthPer() const {
    return GetCharStatApplyValue(IntensityHealthPer) > 0 && !info.isUsedIntensityHealthPer;
}

// Works once, as the flag is set before the healing. At 30 percent and a maximum of 1000 it
// restores 300. The health returns at once, while the text and the effect wait for kRevivalTime.
void Character::DoIntensityHealthPer() {
    if (!CanIntensityHealthPer()) return;
    info.isUsedIntensityHealthPer = true;
    DoApplyIntensityHealthPer(shareOf(*this, IntensityHealthPer) * GetCharStatApplyValue(HealthMax), kRevivalTime);
    delay(this, kRevivalTime, [this] { view->DoShowFxIntensityHealth(); });
}

void Character::DoApplyIntensityHealthPer(float inPerValue, float inFxDelay) {
    if (std::abs(inPerValue) < 1) return;
    gainHealth(inPerValue);
    delay(this, inFxDelay, [this] {
        view->DoAnimationUpdateHealthBar(false, kBarTime);
        view->ShowIntensityHealthPerText();
    });
}

void Character::DoActionDead() {
    // The exchange lets only the first call through, so the knockout is counted and announced
    // once.
    if (std::exchange(info.isDead, true)) return;
    ResetTurnStack();
    ResetTurnStackUsed();
    RemoveSkill();
    if (info.killedMeCharCtr) info.killedMeCharCtr->AddCharActionCount(Event::Hit, 1);
    AddCharActionCount(Event::Dead, 1);
    // Listeners are told last, when the turn stacks and skills are already cleared and the counts
    // are made.
    info.onDeadListener();
}

void Character::AddCharActionCount(Event inActionEventName, float inValue) {
    info.actionCount.AddValue(inActionEventName, 1);
    if (info.myTeamCtr) info.myTeamCtr->AddCharActionCountFromChar(inActionEventName, inValue);
}

void Character::SendHangEvent(std::string inEventName, std::any inParams) {
    HangEventManager::Send(std::move(inEventName), this, std::move(inParams));
}

}  // namespace zorvane
