#pragma once

#include <memory>

#include "game/match/combat/combat_types.h"
#include "game/match/combat/zv_in_game_char_no_use_switch_object.h"
#include "game/match/skills/skill_types.h"

namespace zorvane {

// What a stat object does to a character beyond its stats: stun, provoke, hide, cleanse or lock an ability. Each action
// has a lock record of its own, so that two of a kind keep the lock until both have finished.
class ZVInGameSkillSpeicialActionBase {
public:
    virtual ~ZVInGameSkillSpeicialActionBase() = default;

    // Started again, it cleanses and provokes anew and keeps its one lock.
    void DoActionStart(ZVInGameCharacterController& character);
    void DoActionFinish();

protected:
    virtual void OnDoActionStart() = 0;
    virtual void OnDoActionPlaying() {}
    virtual void OnDoActionFinish();
    void lock(const ZVInGameCharNoUseSwitchStruct& abilities);
    // Takes the effects of a kind off the character, and keeps new ones away.
    void cleanse(eSkillEffectType kind, eAbilityLock immunity);

    CharacterRef charCtr;

private:
    void Init();
    void DoActionPlaying() { OnDoActionPlaying(); }

    NoUseSwitchPtr charNoUseSwitchInfo;
};

struct ZVInGameSkillSpecialActionCollection {
    // None for a type that is only a mark on a skill, such as Boom or PureDamage.
    static std::unique_ptr<ZVInGameSkillSpeicialActionBase> CreateSkillSpecialAction(eSkillSpecialActionType type);
};

}  // namespace zorvane
