#pragma once

#include <deque>
#include <map>
#include <memory>
#include <vector>

#include "game/match/combat/combat_types.h"
#include "game/match/skills/skill_types.h"

namespace zorvane {

class ZVInGameSkillLastingObject;
class ZVInGameSkillStatObject;
class ZVInGameTimer;

// The skill effects on a character that the player gets to see: the icons of its bar, the one effect on its body, and
// the texts that float up one after another. A newer effect replaces an older one of its kind. Made with
// `std::make_shared`.
class ZVInGameCharBuffSkillObject : public std::enable_shared_from_this<ZVInGameCharBuffSkillObject> {
public:
    using SkillRef = engine::Ref<ZVInGameSkillLastingObject>;

    std::vector<SkillRef> skillAllList;  // the newest first
    SkillRef curStatSkillObj;            // whose effect is on the body

    void SetCharCtr(const CharacterRef& inCharCtr);
    void AddBuff(ZVInGameSkillLastingObject& inSkill);
    void SubBuff(ZVInGameSkillLastingObject& inSkill);
    void RefleshSkill();
    void UpdateViewSkillIcon();

private:
    // The effects of one kind, among which a newer one replaces its like.
    struct ZVInGameCharBuffSkillTypeStruct {
        std::vector<SkillRef> skillAllList;  // the oldest first

        void AddSkill(const SkillRef& skill);
        void SubSkill(const SkillRef& skill) { std::erase(skillAllList, skill); }
        void Refleah() { std::erase(skillAllList, nullptr); }
        std::vector<SkillRef> FindSkillType(const ZVInGameSkillLastingObject& newer) const;
    };

    void SetCurShowBuff(const SkillRef& skill);
    void UpdateViewStatFxObjectList(bool isFirstSkill);

    CharacterRef charCtr;
    std::map<eSkillEffectType, ZVInGameCharBuffSkillTypeStruct> buffTypeInfoTable;
    std::deque<engine::Ref<ZVInGameSkillStatObject>> statFxObjList;  // their texts are still to come
    std::weak_ptr<ZVInGameTimer> m_nextText;                         // while texts are being shown
};

}  // namespace zorvane
