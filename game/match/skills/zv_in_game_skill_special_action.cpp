/*
 * Carries out what a skill does to a character besides changing its numbers: taking effects off,
 * shutting abilities or drawing the enemy's aim. Every action works through one lock record, added
 * to the character at the start and taken out at the finish, so holding a record is also the sign
 * that the action is running. A start stores the character, drops any earlier record and then
 * calls the derived step, which locks anew. Provoking also keeps the character's place in its
 * team's list.
 */
#include "game/match/skills/zv_in_game_skill_special_action.h"

#include "game/match/combat/zv_in_game_character_controller/zv_in_game_character_controller.h"
#include "game/match/teams/zv_in_game_team_controller/zv_in_game_team_controller.h"

namespace zorvane {

namespace {

using Base = ZVInGameSkillSpeicialActionBase;
using Type = eSkillSpecialActionType;
using enum eAbilityLock;

class ZVInGameSkillSA_BuffRemove : public Base {
    void OnDoActionStart() override { cleanse(eSkillEffectType::Buff, isNoBuff); }
};
class ZVInGameSkillSA_DebuffRemove : public Base {
    void OnDoActionStart() override { cleanse(eSkillEffectType::Debuff, isNoDebuff); }
};
class ZVInGameSkillSA_UnusualRemove : public Base {
    void OnDoActionStart() override { cleanse(eSkillEffectType::Unusual, isNoUnusual); }
};
class ZVInGameSkillSA_OffSkillUnused : public Base {
    void OnDoActionStart() override { lock({isCantOffenceSkill}); }
};
class ZVInGameSkillSA_DefSkillUnused : public Base {
    void OnDoActionStart() override { lock({isCantDefenceSkill}); }
};
class ZVInGameSkillSA_Stun : public Base {
    void OnDoActionStart() override { lock({isNoTurnAction, isNoUseBlock, isNoSpawnBlock}); }
};
class ZVInGameSkillSA_StealUnused : public Base {
    void OnDoActionStart() override { lock({isCantSteal}); }
};
class ZVInGameSkillSA_CatchUnused : public Base {
    void OnDoActionStart() override { lock({isCantCatch}); }
};
class ZVInGameSkillSA_DodgeUnused : public Base {
    void OnDoActionStart() override { lock({isCantMiss}); }
};
class ZVInGameSkillSA_HealUnused : public Base {
    void OnDoActionStart() override { lock({isCantHeal}); }
};
class ZVInGameSkillSA_Sneak : public Base {
    void OnDoActionStart() override { lock({isUntargetable}); }
};

// The latest to provoke stands last in its team's list, and stays there while any provocation lasts.
class ZVInGameSkillSA_Provoke : public Base {
    void OnDoActionStart() override {
        lock({isForceTargeting});
        const auto team = charCtr->info.myTeamCtr;
        if (!team) return;
        // Erasing first moves a character that provokes again to the end instead of listing it
        // twice: [A, B] with A provoking anew becomes [B, A].
        std::erase(team->info.enemyTargetingForceCharCtrList, charCtr);
        team->info.enemyTargetingForceCharCtrList.push_back(charCtr);
        team->DoChangeTargetingCharListener(charCtr);
    }
    void OnDoActionFinish() override {
        // The base takes out this action's own record first; otherwise the lock test below would
        // still see it and the character would stay in the list.
        Base::OnDoActionFinish();
        if (const auto team = charCtr->info.myTeamCtr; team && !charCtr->HasLock(isForceTargeting))
            std::erase(team->info.enemyTargetingForceCharCtrList, charCtr);
    }
};

// Gives every action class a factory of the same signature, so that the table can hold plain
// function pointers.
template <class Action>
std::unique_ptr<Base> make() {
    return std::make_unique<Action>();
}

constexpr std::pair<Type, std::unique_ptr<Base> (*)()> classTypeTable[] = {
    {Type::BuffRemove, make<ZVInGameSkillSA_BuffRemove>},
    {Type::DebuffRemove, make<ZVInGameSkillSA_DebuffRemove>},
    {Type::UnusualRemove, make<ZVInGameSkillSA_UnusualRemove>},
    {Type::OffSkillUnused, make<ZVInGameSkillSA_OffSkillUnused>},
    {Type::DefSkillUnused, make<ZVInGameSkillSA_DefSkillUnused>},
    {Type::Stun, make<ZVInGameSkillSA_Stun>},
    {Type::StealUnused, make<ZVInGameSkillSA_StealUnused>},
    {Type::CatchUnused, make<ZVInGameSkillSA_CatchUnused>},
    {Type::DodgeUnused, make<ZVInGameSkillSA_DodgeUnused>},
    {Type::HealUnused, make<ZVInGameSkillSA_HealUnused>},
    {Type::Sneak, make<ZVInGameSkillSA_Sneak>},
    {Type::Provoke, make<ZVInGameSkillSA_Provoke>},
};

}  // namespace

std::unique_ptr<Base> ZVInGameSkillSpecialActionCollection::CreateSkillSpecialAction(Type type) {
    for (const auto& [of, create] : classTypeTable)
        if (of == type) return create();
    return nullptr;
}

void Base::DoActionStart(ZVInGameCharacterController& character) {
    charCtr = &character;
    Init();
    OnDoActionStart();
    DoActionPlaying();
}

// The lock of an earlier start makes way for the new one.
void Base::Init() {
    // The qualified call bypasses overrides: a restart swaps the record without running the
    // derived clean-up.
    if (charNoUseSwitchInfo) Base::OnDoActionFinish();
}

void Base::DoActionFinish() {
    // Without a record there is nothing to undo, so finishing twice or before a start does
    // nothing.
    if (charCtr && charNoUseSwitchInfo) OnDoActionFinish();
}

void Base::OnDoActionFinish() {
    charCtr->info.noUseSwitch.SubNoUseSwitchInfo(std::exchange(charNoUseSwitchInfo, nullptr));
}

void Base::lock(const ZVInGameCharNoUseSwitchStruct& abilities) {
    // This overwrites the member, so an action may lock once per start; a second call would leave
    // the first record on the character with nothing to take it out.
    charNoUseSwitchInfo = std::make_shared<ZVInGameCharNoUseSwitchStruct>(abilities);
    charCtr->info.noUseSwitch.AddNoUseSwitchInfo(charNoUseSwitchInfo);
}

void Base::cleanse(eSkillEffectType kind, eAbilityLock immunity) {
    // The removal can reach the very skill that owns this action. Its finish then finds no record,
    // as none is set yet, and the lock below is added afterwards; ApplySkill finishes the action
    // once more for that case.
    charCtr->RemoveSkill(kind);
    lock({immunity});
}

}  // namespace zorvane
