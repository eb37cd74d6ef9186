#include "game/match/skills/zv_in_game_skill_special_action.h"

#include "game/match/combat/zv_in_game_character_controller.h"
#include "game/match/teams/zv_in_game_team_controller.h"

namespace zorvane {

struct SpecialActionRule {
    eSkillSpecialActionType type;
    ZVInGameCharNoUseSwitchStruct locks;
    eSkillEffectType removes = eSkillEffectType::None;
};

namespace {

using Type = eSkillSpecialActionType;
using enum eAbilityLock;

constexpr SpecialActionRule kRules[] = {{Type::BuffRemove, {isNoBuff}, eSkillEffectType::Buff},
                                        {Type::DebuffRemove, {isNoDebuff}, eSkillEffectType::Debuff},
                                        {Type::UnusualRemove, {isNoUnusual}, eSkillEffectType::Unusual},
                                        {Type::OffSkillUnused, {isCantOffenceSkill}},
                                        {Type::DefSkillUnused, {isCantDefenceSkill}},
                                        {Type::Stun, {isNoTurnAction, isNoUseBlock, isNoSpawnBlock}},
                                        {Type::StealUnused, {isCantSteal}},
                                        {Type::CatchUnused, {isCantCatch}},
                                        {Type::DodgeUnused, {isCantMiss}},
                                        {Type::HealUnused, {isCantHeal}},
                                        {Type::Provoke, {isForceTargeting}},
                                        {Type::Sneak, {isUntargetable}}};

}  // namespace

std::unique_ptr<ZVInGameSkillSpeicialActionBase> ZVInGameSkillSpecialActionCollection::CreateSkillSpecialAction(
    Type type) {
    const auto rule = std::ranges::find(kRules, type, &SpecialActionRule::type);
    return rule == std::end(kRules) ? nullptr : std::make_unique<ZVInGameSkillSpeicialActionBase>(*rule);
}

ZVInGameSkillSpeicialActionBase::ZVInGameSkillSpeicialActionBase(const SpecialActionRule& rule) : m_rule(rule) {}

void ZVInGameSkillSpeicialActionBase::DoActionStart(ZVInGameCharacterController& character) {
    charCtr = &character;
    if (m_rule.removes != eSkillEffectType::None) character.RemoveSkill(m_rule.removes);
    if (!charNoUseSwitchInfo) {
        charNoUseSwitchInfo = std::make_shared<ZVInGameCharNoUseSwitchStruct>(m_rule.locks);
        character.info.noUseSwitch.AddNoUseSwitchInfo(charNoUseSwitchInfo);
    }
    const auto team = character.info.myTeamCtr;
    if (m_rule.type != Type::Provoke || !team) return;
    std::erase(team->info.enemyTargetingForceCharCtrList, charCtr);
    team->info.enemyTargetingForceCharCtrList.push_back(charCtr);
    team->DoChangeTargetingCharListener(charCtr);
}

void ZVInGameSkillSpeicialActionBase::DoActionFinish() {
    if (!charCtr || !charNoUseSwitchInfo) return;
    charCtr->info.noUseSwitch.SubNoUseSwitchInfo(std::exchange(charNoUseSwitchInfo, nullptr));
    const auto team = charCtr->info.myTeamCtr;
    if (m_rule.type == Type::Provoke && team && !charCtr->HasLock(isForceTargeting))
        std::erase(team->info.enemyTargetingForceCharCtrList, charCtr);
}

}  // namespace zorvane
