#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/objects/ref.h"

namespace zorvane {

class ZVInGameCharacterController;
class ZVInGameSkillBaseObject;
class ZVInGameSkillLastingObject;
class ZVInGameSkillStatObject;

// The skill effects on a character that the player gets to see: the icons of its bar, the one effect on its body, and
// the texts that float up one after another. A newer effect replaces an older one of its kind. Made with
// `std::make_shared`.
class ZVInGameCharBuffSkillObject : public std::enable_shared_from_this<ZVInGameCharBuffSkillObject> {
public:
    using SkillRef = engine::Ref<ZVInGameSkillLastingObject>;

    std::vector<SkillRef> skillAllList;  // the newest first
    SkillRef curStatSkillObj;            // whose effect is on the body

    void SetCharCtr(const engine::Ref<ZVInGameCharacterController>& inCharCtr);
    void AddBuff(ZVInGameSkillLastingObject& inSkill);
    void SubBuff(ZVInGameSkillLastingObject& inSkill);
    void RefleshSkill();
    void UpdateViewSkillIcon();

private:
    void removeReplacedBy(const ZVInGameSkillLastingObject& skill);
    void SetCurShowBuff(const SkillRef& skill);
    void UpdateViewStatFxObjectList(bool isFirstSkill);

    engine::Ref<ZVInGameCharacterController> charCtr;
    std::deque<engine::Ref<ZVInGameSkillStatObject>> statFxObjList;  // their texts are still to come
    bool isStatFxEnable = false;
};

}  // namespace zorvane
