// A character's side of the skills: its slots, what sits on it, and the events that set those off.

#include "engine/base/lists.h"
#include "game/match/combat/zv_in_game_char_buff_skill_object.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/combat/zv_in_game_character_view.h"
#include "game/match/combat/zv_in_game_damage_struct.h"
#include "game/match/effects/effects.h"
#include "game/match/skills/skill_slots.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_stat_object.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"
#include "game/match/timing/delays.h"

namespace zorvane {

namespace {

using Character = ZVInGameCharacterController;
using Event = eSkillActiveActionEventType;
using Lasting = ZVInGameSkillLastingObject;

// Over a copy: whatever a skill does may change the list.
template <class Skill, class Call>
void forEachSkill(std::vector<Skill> skills, const Call& call) {
    // Each entry is tested right before its call, as a list may hold empty references.
    for (const Skill& skill : skills)
        if (skill) call(*skill);
}

// The common part of the RemoveSkill overloads: every hit and stat skill that matches is told to
// remove itself. The lists are tidied and the icons redrawn once at the end, not per overload.
template <class Test>
void removeSkills(Character& character, const Test& matches) {
    const auto remove = [&](Lasting& skill) {
        if (matches(skill)) skill.RemoveSelf();
    };
    forEachSkill(character.info.addSkillHitList, remove);
    forEachSkill(character.info.addSkillStatList, remove);
    character.RefleshSkill();
}

// Lengthens or, with a negative number, shortens the matching skills. Zero leaves before the lists
// are walked and the icons redrawn.
template <class Test>
void addTurns(Character& character, float turns, const Test& matches) {
    if (turns == 0) return;
    const auto add = [&](Lasting& skill) {
        if (matches(skill)) skill.UpdateTurnCount(turns);
    };
    forEachSkill(character.info.addSkillStatList, add);
    forEachSkill(character.info.addSkillHitList, add);
    character.RefleshSkill();
}

}  // namespace

// Tells the skills on this character that something has happened. The event is recorded and
// counted even if no skill is there to hear it. Then one pass sorts the hits into those that fire,
// those that wait and those that failed, and only afterwards are they acted upon, so no skill
// changes the conditions while others are still being checked.
void Character::UpdateSkillActionEvent(Event inActionEventName, const InvokeRef& inSkillInvokeObj,
                                       engine::Action<> inOnFinish, bool inShowFxOnce) {
    info.curSkillActiveActionEventType = inActionEventName;
    AddCharActionCount(inActionEventName, 1);
    if (info.addSkillHitList.empty()) return inOnFinish();

    RefleshHitSkill();
    std::vector<HitRef> passed, failed;
    forEachSkill(info.addSkillHitList, [&](ZVInGameSkillHitObject& hit) {
        // A hit that this check removes takes no further part in the event.
        if (hit.DoCheckAndRemoveSkillForActionEvent(inActionEventName)) return;
        if (hit.CheckInvokeSkillCondition(inActionEventName, inSkillInvokeObj)) {
            // A sub defence skill does not fire here. It is kept in curDefSuccessSkillHitList
            // until DoActionDefSuccessSkill plays it. That list outlives the event, hence addOnce:
            // a hit that passes twice still waits once.
            const bool waits = hit.curCharSkillType == eCharacterSkillType::Defence_Sub;
            engine::addOnce(waits ? info.curDefSuccessSkillHitList : passed, HitRef(&hit));
        } else if (hit.tableData->SkillProbType == inActionEventName) {
            // Only a hit whose own trigger is this event counts as failed. One that listens for
            // another event is passed over in silence.
            failed.push_back(&hit);
        }
    });
    // The list is published before any hit is applied, so it is complete while the skills run.
    // Failures are then reported ahead of the first ApplySkill.
    info.curApplySkillHitList = passed;
    forEachSkill(std::move(failed), [&](auto& hit) { hit.DoActionConditionFail(inActionEventName); });
    forEachSkill(std::move(passed), [&](auto& hit) { hit.ApplySkill(inShowFxOnce); });
    // The finish comes right after the last ApplySkill call has returned; no time is left for
    // effects to play out.
    inOnFinish();
}

// Shows only the effects of the hits that would fire, by the same conditions as
// UpdateSkillActionEvent, without applying them. The first check can still remove a hit, so this
// is not a mere query.
void Character::ApplySkillFxToApplySkillHit(Event inActionEventName, const InvokeRef& inSkillInvokeObj) {
    forEachSkill(info.addSkillHitList, [&](ZVInGameSkillHitObject& hit) {
        if (!hit.DoCheckAndRemoveSkillForActionEvent(inActionEventName) &&
            hit.CheckInvokeSkillCondition(inActionEventName, inSkillInvokeObj) &&
            hit.curCharSkillType != eCharacterSkillType::Defence_Sub)
            hit.ApplySkillFx();
    });
}

// Uses find, so asking for a slot the character lacks gives null and does not add an empty entry
// to the table.
Character::InvokeRef Character::GetSkillInvoke(eCharacterSkillType inCharSkillType) const {
    const auto slot = info.skillInvokeObjectTable.find(inCharSkillType);
    return slot == info.skillInvokeObjectTable.end() ? nullptr : slot->second;
}

// Invokes the skill in a slot and then raises the event tied to that slot, if it has one. The
// result is null when the slot is empty, and then no event is raised either.
Character::InvokeRef Character::DoSkillInvoke(eCharacterSkillType inCharSkillType, const DamagePtr& inDamageInfo) {
    const InvokeRef skill = GetSkillInvoke(inCharSkillType);
    if (!skill) return nullptr;
    // The random data of the damage has to be in place before InvokeSkill, which otherwise would
    // run without it.
    if (inDamageInfo) skill->SetRandomData(inDamageInfo->randomData);
    skill->InvokeSkill();
    if (const Event trigger = skillSlot(inCharSkillType).trigger; trigger != Event::None)
        UpdateSkillActionEvent(trigger);
    return skill;
}

void Character::DoSkillApply(eCharacterSkillType inCharSkillType) {
    if (const InvokeRef skill = GetSkillInvoke(inCharSkillType)) skill->HitSkill(eCatcherActionType::Normal);
}

// The hit is placed under the parent that InitSkill creates, so that has to run first. The local
// pose is kept, which makes the skill follow the character.
void Character::AddHitSkill(const HitRef& inObject) {
    if (!inObject) return;
    inObject->object().setParent(info.skillHitParent, engine::Keep::Local);
    engine::addOnce(info.addSkillHitList, inObject);
    info.charBuffSkillObj->AddBuff(*inObject);
    RefleshHitSkill();
}

// Like AddHitSkill, but the closing refresh also redraws the icons on the bar, as RefleshStatSkill
// does.
void Character::AddStatSkill(const StatRef& inObject) {
    if (!inObject) return;
    inObject->object().setParent(info.skillStatParent, engine::Keep::Local);
    engine::addOnce(info.addSkillStatList, inObject);
    info.charBuffSkillObj->AddBuff(*inObject);
    RefleshStatSkill();
}

// Takes the hit off the list and the buff display. The object itself is left alone here.
void Character::SubHitSkill(const HitRef& inObject) {
    if (!inObject) return;
    std::erase(info.addSkillHitList, inObject);
    info.charBuffSkillObj->SubBuff(*inObject);
    RefleshHitSkill();
}

void Character::SubStatSkill(const StatRef& inObject) {
    if (!inObject) return;
    std::erase(info.addSkillStatList, inObject);
    info.charBuffSkillObj->SubBuff(*inObject);
    RefleshStatSkill();
}

void Character::RefleshHitSkill() {
    std::erase(info.addSkillHitList, nullptr);
    // Waiting defence skills are cleared of empty references too, so DoActionDefSuccessSkill can
    // tell by an empty list that there is nothing to show.
    std::erase(info.curDefSuccessSkillHitList, nullptr);
}

void Character::RefleshStatSkill() {
    std::erase(info.addSkillStatList, nullptr);
    view->DoUpdateViewHPBarSkillIcon();
}

void Character::RefleshSkill() {
    RefleshHitSkill();
    RefleshStatSkill();
}

// An empty list of names matches every skill. Otherwise the name of the effect's enumerator has to
// be among them, letter for letter.
void Character::RemoveSkill(const std::vector<std::string>& inEffectNames) {
    removeSkills(*this, [&](const Lasting& skill) {
        return inEffectNames.empty() ||
               std::ranges::count(inEffectNames, engine::enumName(skill.tableData->SkillEffect));
    });
}

void Character::RemoveSkill(eSkillEffectType inSkillEffectType) {
    removeSkills(*this, [&](const Lasting& skill) { return skill.tableData->SkillEffectType == inSkillEffectType; });
}

// Both have to match, so the same skill put on by another character stays.
void Character::RemoveSkill(const CharacterRef& inStarterCtr, int inSkillId) {
    removeSkills(*this,
                 [&](const Lasting& skill) { return skill.starterCtr == inStarterCtr && skill.skillId == inSkillId; });
}

// For most types the turns go to the skills lying on the character. DefenceSkill means the
// character's own slot instead: the front of defenceSkillList, where createSkillSlots puts the
// main skill before the sub one. That entry can be null, hence the test.
void Character::AddSkillStatTurnCount(eSkillEffectType inSkillEffectType, float inValue) {
    if (inValue == 0 || inSkillEffectType == eSkillEffectType::None) return;
    if (inSkillEffectType != eSkillEffectType::DefenceSkill)
        addTurns(*this, inValue,
                 [&](const Lasting& skill) { return skill.tableData->SkillEffectType == inSkillEffectType; });
    else if (!info.defenceSkillList.empty() && info.defenceSkillList.front())
        info.defenceSkillList.front()->UpdateTurnCount(inValue);
}

void Character::AddSkillStatTurnCount(float inValue) {
    addTurns(*this, inValue, [](const Lasting&) { return true; });
}

// Plays the defence skills that UpdateSkillActionEvent has set aside. The order is effect, skills,
// event, and one second later inOnFinish. With nothing waiting, the finish comes at once.
void Character::DoActionDefSuccessSkill(engine::Action<> inOnFinish) {
    RefleshHitSkill();
    if (info.curDefSuccessSkillHitList.empty()) return inOnFinish();
    view->DoShowFxDefenceSkillSuccess([this, inOnFinish] {
        forEachSkill(info.curDefSuccessSkillHitList, [](auto& hit) { hit.ApplySkill(true); });
        // Cleared before the next event is raised, because that event may set new hits aside, and
        // clearing afterwards would lose them.
        info.curDefSuccessSkillHitList.clear();
        UpdateSkillActionEvent(Event::SubDefenceSkill);
        delay(this, 1, inOnFinish);
    });
}

void Character::DoActionSkillActiveFail() {
    view->DoAnimationPlay("idel2", false, 1, [this] { view->DoAnimationIdle(); });
    playFx("InGame/FX/StatFx/StatFX_NoBody", {.on = this});
}

// Looks through the hit skills only and returns a list of its own, so the caller may remove skills
// while walking it.
std::vector<Character::HitRef> Character::GetSkillHitObjectListForSkillActionEffectType(eSkillEffect inType) const {
    std::vector<HitRef> hits = info.addSkillHitList;
    std::erase_if(hits, [&](const HitRef& hit) { return !hit || hit->tableData->SkillEffect != inType; });
    return hits;
}

int Character::GetTurnStack() const { return info.charData->turnStack; }

int Character::GetTurnStackUsed() const { return info.charData->turnStackUsed; }

// A maximum of zero or less means the character has no stack, and nothing is redrawn. Otherwise
// the sum is capped: 4 plus 3 with a maximum of 5 gives 5.
void Character::AddTurnStack(int inValue) {
    ZVInGameCharacterData& data = *info.charData;
    if (data.turnStackMax <= 0) return;
    data.turnStack = std::min(data.turnStack + inValue, data.turnStackMax);
    view->DoUpdateViewHPBarTurnStack();
}

// Notes the present stack as the used one and returns it. The stack itself is not lowered.
int Character::SetTurnStackUsed() { return info.charData->turnStackUsed = info.charData->turnStack; }

// Collects the team mates who can join a double shot, in the order of DoubleShotChar. The list is
// emptied before the check for the main role, so a character without that role ends up with none.
// The team's character list must be filled by then.
void Character::InitDoubleSkill() {
    if (!info.myTeamCtr || !info.charData) return;
    info.doubleSkillCharCtrList.clear();
    if (!info.charData->isDoubleShotMain) return;
    const std::vector<CharacterRef>& team = info.myTeamCtr->info.charCtrList;
    for (const int person : info.charData->DoubleShotChar) {
        const auto partner = std::ranges::find_if(team, [&](const CharacterRef& mate) {
            return mate && mate->info.charData && mate->info.charData->CharPersonId == person;
        });
        if (partner == team.end()) continue;
        // A raid team is split into groups, and there a partner counts only with the same
        // raidTeamIndex.
        if (!info.myTeamCtr->IsRaidTeam() || (*partner)->info.charData->raidTeamIndex == info.charData->raidTeamIndex)
            info.doubleSkillCharCtrList.push_back(*partner);
    }
}

// Draws among the partners who are inside at this moment. With three partners and one of them out,
// the index is 0 or 1. The filter works on a copy, so the one left out can be drawn again later.
CharacterRef Character::GetDoubleSkillableCharCtrForRandom() {
    std::vector<CharacterRef> inside = info.doubleSkillCharCtrList;
    std::erase_if(inside, [](const CharacterRef& partner) { return !partner || !partner->IsInside(); });
    return inside.empty() ? nullptr : inside[GetRandom(0, static_cast<int>(inside.size()))];
}

}  // namespace zorvane
