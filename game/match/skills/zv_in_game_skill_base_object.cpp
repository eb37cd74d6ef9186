/*
 * Carries the behaviour that live skill objects have in common: handing their context to the next
 * stage, telling listeners about turn changes, running linked skills, and ending. Ending goes
 * through RemoveSelf, which marks the object, takes it off the manager, lets the subclass clean up
 * in OnRemove and then destroys the scene object. Since listeners and linked skills can end the
 * object in the middle of a call, the methods test isRemoved and loop over copies or emptied
 * lists. The lasting variant adds a turn count that ends the object at 0, and effects shown on the
 * target.
 */
#include "game/match/skills/zv_in_game_skill_base_object.h"

#include "engine/base/format.h"
#include "engine/base/lists.h"
#include "engine/base/text.h"
#include "game/app/zorvane_application.h"
#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/match/effects/effects.h"
#include "game/match/skills/zv_in_game_skill_hit_object.h"
#include "game/match/skills/zv_in_game_skill_invoke_object.h"
#include "game/match/skills/zv_in_game_skill_manager.h"
#include "game/tables/ui_text.h"

namespace zorvane {

namespace {

// Picks the key of the word that describes a change. The direction matters only for the last two
// results; damage, heal and shield have one word for both. The effect is tested first, so a Damage
// skill on AddAttackPer still says "Damage".
const char* changeWord(const ZVInGameSkillDataStruct& skill, bool rises) {
    using enum eSkillEffect;
    const eSkillEffect effect = skill.SkillEffect;
    if (effect == Damage || effect == DotDamage) return "Damage";
    if (effect == Heal || effect == DotHeal) return "Heal";
    if (effect == Shield) return "Creation";
    if (effect == TurnCancel || skill.StatNameType == eCharacterStat::AddAttackPer)
        return rises ? "TurnCancelUp" : "TurnCancelDown";
    return rises ? "Increase" : "Decrease";
}

// Writes the stat's name and its change. A percentage wins over the plain value when both are
// there. The number is written without its sign, since the word carries the direction: -25 percent
// on an ordinary debuff gives "25%" with the word for "Decrease".
std::string statText(const ZVInGameSkillDataStruct& skill, const ZVInGameCharacterStatStruct& stat) {
    const bool isPercent = stat.ValueAddPercent != 0;
    const float value = isPercent ? stat.ValueAddPercent : stat.ApplyValue();
    // Tested before the switch, so with a value of 0 no kind of stat gets a number or a word.
    if (value == 0) return skill.StatText + " ";
    std::string pattern, number = engine::toText(std::abs(value), isPercent ? "#.##" : "N0");
    switch (stat.statType) {
        case eCharacterStat::AntiBuff:
        case eCharacterStat::AntiDebuff:
            return skill.StatText;
        case eCharacterStat::DamageReflection:
        case eCharacterStat::DamageAbsorb:
        case eCharacterStat::ReverseHeal:
            pattern = " " + GetUIText("Application");
            break;
        case eCharacterStat::IntensityHealthPer:
            // Formatted twice: this call puts "{0}%" where the number goes, and the last line of
            // the function then fills the number in. The percent sign is already in the pattern
            // here, so it is not added to the number.
            pattern = " " + engine::format(GetUIText("Heal"), "{0}%");
            break;
        default:
            pattern = " " + GetUIText(changeWord(skill, value > 0));
            if (isPercent) number += "%";
    }
    return skill.StatText + " " + engine::format(pattern, number);
}

// Values 1 to 12 have numbered keys, so Stun, which is 7, gives "SpecialAction_7". Boom and Sneak
// lie outside that range and have their own. The others give an empty key, which the caller takes
// as nothing to say.
std::string specialActionKey(eSkillSpecialActionType type) {
    using enum eSkillSpecialActionType;
    if (type >= Return && type <= Provoke) return "SpecialAction_" + std::to_string(static_cast<int>(type));
    return type == Boom ? "Boom" : type == Sneak ? "Sneak" : "";
}

}  // namespace

void ZVInGameSkillBaseObject::Load() { setRecord(ZVInGameSkillManager::ins()->GetSkillData(skillId, level)); }

// The record must not be null, as it is read at once. Id and level are copied from it so that they
// cannot disagree with the record in use.
void ZVInGameSkillBaseObject::setRecord(SkillDataPtr record) {
    tableData = std::move(record);
    skillId = tableData->Id;
    level = tableData->level;
}

// Must run before the next object is invoked, because its conditions and target rules read these
// references. The record is not handed on; the next object has to have its own. The random source
// is assigned directly, without going through the virtual SetRandomData.
void ZVInGameSkillBaseObject::adopt(ZVInGameSkillBaseObject& next) const {
    next.object().setParent(&object(), engine::Keep::Local);
    next.starterCtr = starterCtr;
    next.invokerCtr = invokerCtr;
    next.targetCtr = targetCtr;
    next.curCharSkillType = curCharSkillType;
    next.curSkillType = curSkillType;
    next.curSkillAddEffectType = curSkillAddEffectType;
    next.curTurnCountType = curTurnCountType;
    next.randomData = randomData;
}

std::vector<CharacterRef> ZVInGameSkillBaseObject::select(const ZVInGameTargetSelectData& rule) const {
    ZVInGameTargetSelectData::SelectTargetListStruct request{
        .selfCharCtr = starterCtr, .invkerCharCtr = invokerCtr, .randomData = randomData};
    request.SetTableData(&rule);
    return ZVInGameTargetSelectData::GetSelectTargetList(request);
}

// Without a starter, its character data or the table row there is nobody to ask, and the type in
// the record stands.
eSkillType ZVInGameSkillBaseObject::SkillType() const {
    if (!starterCtr || !starterCtr->info.charData || !tableData->skillTableData) return tableData->SkillType;
    return starterCtr->info.charData->GetSkillType(*tableData->skillTableData);
}

void ZVInGameSkillBaseObject::DoShowFx(bool inShow) {
    for (const auto& effect : fxObjectList)
        if (effect) effect->setActive(inShow);
}

// Entries whose receiver is gone are dropped here, so the list does not fill up with them.
void ZVInGameSkillBaseObject::addListener(const TurnListener& listener) {
    auto& listeners = onChangeTurnCountListenerList;
    std::erase_if(listeners, [](const TurnListener& other) { return !other.receiver; });
    engine::addOnce(listeners, listener);
}

void ZVInGameSkillBaseObject::DoOnChangeTurnCountListener() {
    const engine::EngineCall staysInMemory;
    // Loops over a copy because a listener may subscribe or unsubscribe while it is called. One
    // that ends this object stops the rest from being told.
    for (const TurnListener& listener : std::vector(onChangeTurnCountListenerList))
        if (listener.receiver && !isRemoved) (*listener.receiver.*listener.method)(*this);
}

// Runs the linked skills through one invocation object, made at the first use and used again while
// it lives. This object's target becomes the invoker, while the starter stays the same through the
// whole chain.
void ZVInGameSkillBaseObject::ApplyLinkActiveSkill() {
    if (isRemoved) return;
    std::erase(linkSkillInvokeList, nullptr);
    if (linkSkillInvokeList.empty()) {
        const auto made = ZVInGameSkillInvokeObject::CreateSkillInvokObject(tableData->ActiveSkillIdList, level);
        if (!made) return;
        linkSkillInvokeList.push_back(made);
    }
    const auto link = linkSkillInvokeList.front();
    link->MakeLinkSkill();
    link->SetSkillStarter(starterCtr);
    link->SetSkillInvoker(targetCtr);
    link->SetCharacterSkillType(curCharSkillType);
    link->SetRandomData(randomData);
    link->object().setParent(&object(), engine::Keep::Local);
    link->InvokeSkill();
    // InvokeSkill can already have ended the link, so the reference is tested again before the
    // hit.
    if (link) link->HitSkill(eCatcherActionType::Normal);
}

void ZVInGameSkillBaseObject::RemoveLinkSkill() {
    // The list is emptied before the first removal, so a call that comes back here meanwhile finds
    // nothing to remove twice.
    for (const auto& link : std::exchange(linkSkillInvokeList, {}))
        if (link) link->RemoveWithAppliedHits();
}

void ZVInGameSkillBaseObject::AddCustomRemoveAction(RemoveAction action) {
    auto& actions = customRemoveSkillActionFuncList;
    if (action) engine::addOnce(actions, action);
}

void ZVInGameSkillBaseObject::DoActionCustomRemoveAction() {
    // Each listed action runs once. One that is added during the loop goes into the emptied list
    // and is not run by this loop.
    for (const RemoveAction action : std::exchange(customRemoveSkillActionFuncList, {})) action(*this);
}

void ZVInGameSkillBaseObject::RemoveSelf() {
    if (isRemoved) return;
    // Set before anything else, so that a call back into RemoveSelf from the clean-up returns at
    // once.
    isRemoved = true;
    const engine::EngineCall staysInMemory;
    // Held apart because OnRemove may already destroy the scene object; the reference is tested
    // before destroyNow.
    const engine::Ref<engine::Object> own = &object();
    if (const auto registry = ZVInGameSkillManager::existing()) registry->SubSkillObj(*this);
    OnRemove();
    if (own) own->destroyNow();
}

// Joins the stat's change and the special action with ", ", or gives whichever of the two exists.
// A skill that has a stat text but gets no stat yields an empty string, even if it has a special
// action.
std::string ZVInGameSkillBaseObject::GetStatEffectText(const ZVInGameSkillDataStruct& skill,
                                                       const ZVInGameCharacterStatStruct* stat) {
    std::string text;
    if (!engine::trimmed(skill.StatText).empty()) {
        if (!stat) return "";
        text = statText(skill, *stat);
    }
    const std::string key = specialActionKey(skill.SpecialActionType);
    if (key.empty()) return text;
    return text + (text.empty() ? "" : ", ") + GetUIText(key);
}

// Changes the turns left, tells the listeners, and then runs the hook for whole turns. Going from
// 2 to 1.5 runs no hook; going on to 1 does. At 0 the hook still runs before the object ends.
// Other ways of counting and a negative SkillUseTurn are ignored.
void ZVInGameSkillLastingObject::SetTurnCount(float inTurnCount) {
    if (isRemoved || curTurnCountType != eSkillTurnCountType::TurnCount || tableData->SkillUseTurn < 0) return;
    if (inTurnCount == curActiveTurnTime) return;
    const engine::EngineCall staysInMemory;
    const bool wentDown = inTurnCount < curActiveTurnTime;
    curActiveTurnTime = inTurnCount;
    DoOnChangeTurnCountListener();
    if (wentDown && inTurnCount == std::floor(inTurnCount)) OnWholeTurnDown();
    // Reads the field again rather than the argument, since a listener or the hook may have set a
    // new count.
    if (curActiveTurnTime <= 0) RemoveSelf();
}

bool ZVInGameSkillLastingObject::canShowFx(std::string_view name) const {
    return !isRemoved && targetCtr && !isNoResource(name) && ZorvaneApplication::Instance()->isFx;
}

// A lasting effect is made once, and further calls do nothing while it lives. One that does not
// stay is played anew at each call.
void ZVInGameSkillLastingObject::showKeepFx(bool stays) {
    if (!canShowFx(tableData->TargetResourceNameKeep) || (stays && fxKeepObject)) return;
    const std::string key = "InGame/FX/StatFx/" + tableData->TargetResourceNameKeep;
    fxKeepObject = stays ? makeFx(key, {.on = targetCtr}) : playFx(key, {.on = targetCtr});
    keepFx(fxObjectList, fxKeepObject);
}

void ZVInGameSkillLastingObject::RemoveAllFx() {
    removeAllFx(fxObjectList);
    // Cleared so that showKeepFx can make the lasting effect again.
    fxKeepObject = nullptr;
}

}  // namespace zorvane
