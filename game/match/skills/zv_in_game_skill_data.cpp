/*
 * Turns a table row into a skill record for one level. SetInfo finds the row, or is given it, and
 * resolve copies it field by field, picks the level's values from the lists and reads stat and
 * event names into enums. The animation to play is worked out last, from the fields already filled
 * in.
 */
#include "game/match/skills/zv_in_game_skill_data.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/app/zorvane_data_storage.h"
#include "game/tables/row.h"
#include "game/tables/ui_text.h"

namespace zorvane {

using engine::parseEnum;

// Spaces around the name and the case are ignored, so " None " counts as no resource.
bool isNoResource(std::string_view resource) {
    const std::string_view name = engine::trimmed(resource);
    return name.empty() || engine::equalIgnoringCase(name, "none");
}

// Gives a pointer so that two answers can be told apart: PerUp has a rule that says no animation,
// while Shield, for example, has no rule and gives null. The table is static, so the pointer stays
// valid.
const eSkillCharAniType* skillAnimationOf(eSkillEffect effect) {
    static constexpr std::pair<eSkillEffect, eSkillCharAniType> stSkillAniTypeParserTable[] = {
        {eSkillEffect::Damage, eSkillCharAniType::AttackSkill},
        {eSkillEffect::Buff, eSkillCharAniType::BuffSkill},
        {eSkillEffect::DeBuff, eSkillCharAniType::DebuffSkill},
        {eSkillEffect::Heal, eSkillCharAniType::HealSkill},
        {eSkillEffect::PerUp, eSkillCharAniType::None}};
    for (const auto& [of, animation] : stSkillAniTypeParserTable)
        if (of == effect) return &animation;
    return nullptr;
}

// Level and id are set before the lookup, so a record without a row still tells which skill was
// asked for.
void ZVInGameSkillDataStruct::SetInfo(int skillLevel, int skillId) {
    level = skillLevel;
    Id = skillId;
    skillTableData = ZorvaneDataStorage::Instance()->GetSkillData(skillId);
    if (skillTableData)
        SetInfo(skillLevel, skillTableData);
    else
        engine::logWarning("There is no skill " + std::to_string(skillId));
}

// A null row changes nothing. After a failed resolve the row is still held in skillTableData, next
// to the fields that were read before the failure.
void ZVInGameSkillDataStruct::SetInfo(int skillLevel, SkillPtr skill) {
    if (!skill) return;
    level = skillLevel;
    skillTableData = std::move(skill);
    if (!resolve(*skillTableData))
        engine::logError("Skill " + std::to_string(Id) + " names a stat or an event that does not exist");
}

// Stops at the first name that is not in its enum, and the fields further down keep what they had.
// With a bad StatName, for instance, the ids and the effect are set, but the values, the chance
// and the target rules are not. Moving a line across one of the parseEnum calls changes what such
// a record holds.
bool ZVInGameSkillDataStruct::resolve(const ZVSkillTableData& skill) {
    Id = skill.Id;
    SkillGroupId = skill.SkillGroupId;
    SkillType = skill.SkillTypeId;
    skillGroupChildType = eSkillGroupChildType(skill.SkillPattenNumberId);
    SkillPattenNumberId = skill.SkillPattenNumberId;
    DescriptionId = skill.DescriptionId;
    SkillIcon = skill.SkillIcon;
    SkillEffectType = eSkillEffectType(skill.SkillEffectType);
    SkillEffect = eSkillEffect(skill.SkillEffect);
    BallType = !engine::equalIgnoringCase(engine::trimmed(skill.SkillBallResoure), "none");
    isSkillProbMyself = BallType == 1;
    SkillUseTurn = skill.SkillUseTurn;
    RefTargetType = eSkillRefTargetType(skill.RefTargetId);
    if (!parseEnum(skill.RefTargetStat, RefTargetStatType)) return false;
    if (!parseEnum(skill.RefTargetStat1, RefTargetStatType1)) return false;
    StatText = isNoResource(skill.StatTextId) ? "" : GetUIText(skill.StatTextId);
    if (!parseEnum(skill.StatName, StatNameType)) return false;
    // Levels count from 1 and the index from 0: level 3 reads index 2. A list of five entries
    // gives its fifth at level 7.
    StatAddValue = GetValueInArray(skill.StatAddValue, level - 1);
    StatAddPercent = GetValueInArray(skill.StatAddPercent, level - 1);
    StatAddValue1 = GetValueInArray(skill.StatAddValue1, level - 1);
    StatAddPercent1 = GetValueInArray(skill.StatAddPercent1, level - 1);
    ActiveSkillIdList = skill.ActiveSkillIdList;
    SkillProb = GetValueInArray(skill.SkillProb, level - 1);
    if (!parseEnum(skill.SkillProbType, SkillProbType)) return false;
    SpecialActionType = eSkillSpecialActionType(skill.SpecialAction);
    SkillBallResoure = skill.SkillBallResoure;
    TargetResourceNameIcon = skill.TargetResourceNameIcon;
    TargetResourceNameOnce = skill.TargetResourceNameOnce;
    TargetResourceNameKeep = skill.TargetResourceNameKeep;
    sfxResourceNameActive = skill.SkillSound;
    targetSelectId = applyTargetSelectId = skill.TargetSetId;
    targetSelectData = ZVInGameTargetSelectData(skill.TargetSetId);
    // The same column also gave RefTargetType above; here it is the id of a target rule.
    refTargetSelectId = skill.RefTargetId;
    refTargetSelectData = ZVInGameTargetSelectData(skill.RefTargetId);
    skillProbTargetId = skill.SkillProbTargetId;
    skillProbTargetSelectData = ZVInGameTargetSelectData(skill.SkillProbTargetId);
    subValue_1 = GetValueInArray(skill.Variable1, level - 1);
    subValue_2 = GetValueInArray(skill.Variable2, level - 1);
    subValue_3 = GetValueInArray(skill.Variable3, level - 1);
    charAniType = eSkillCharAniType(skill.AnimationType);
    fxPrefab = skill.FxPrefab;
    // Has to come after SkillEffect and charAniType are set, as it reads both.
    UpdateApplyCharAniType();
    return true;
}

// The table's own animation comes first, then the rule that a main skill plays none, then the
// effect. A sub skill that heals gets HealSkill; a main one with the same effect gets None. If the
// effect has no rule, applyCharAniType stays as it was.
void ZVInGameSkillDataStruct::UpdateApplyCharAniType() {
    if (!skillTableData) return;
    if (charAniType != eSkillCharAniType::None)
        applyCharAniType = charAniType;
    else if (skillTableData->SkillPattenNumberId == static_cast<int>(eSkillGroupChildType::Main))
        applyCharAniType = eSkillCharAniType::None;
    else if (const eSkillCharAniType* animation = skillAnimationOf(SkillEffect))
        applyCharAniType = *animation;
}

}  // namespace zorvane
