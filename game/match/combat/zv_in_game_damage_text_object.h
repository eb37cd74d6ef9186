#pragma once

#include "engine/objects/world.h"
#include "game/match/combat/combat_types.h"

namespace engine {
class Label;
}

namespace zorvane {

// The number that rises over a character that has been hurt. The character's view fades it and gives it back.
class ZVInGameDamageTextObject : public engine::Component {
    FIELDS(ZVInGameDamageTextObject, engine::Component, striker_TextColorInfo, attacker_TextColorInfo,
           defender_TextColorInfo, damageValueObject, subDamageValueObject, subDamageValueObject_2)
public:
    struct BarColorInfo {
        engine::Colour bodyColor;
        engine::Colour OutlineColor{0.5f, 0.5f, 0.5f, 1};
        FIELDS(BarColorInfo, void, bodyColor, OutlineColor)
    };

    static engine::Ref<ZVInGameDamageTextObject> DoCreateAndShow(const DamagePtr& inDamageInfo,
                                                                 const engine::Ref<engine::Object>& inParentObject);

    void SetDamageInfo(const DamagePtr& inDamageInfo);
    void DoShow(bool inBool) { object().setActive(inBool); }
    void UpdateView();  // the total
    void UpdateViewText(int inDamageValue);

    // The damage in its parts: the base, what the element adds, and what the attribute adds.
    void UpdateViewText();
    void UpdateViewSubTextColor();
    void UpdateViewSubTextColor_1();
    void UpdateViewSubTextColor_2();
    // In the colours of the attacker's element.
    void UpdateViewSubTextColor(const engine::Ref<engine::Label>& inTextObject);

private:
    engine::Routine CrtMoveUp();

    BarColorInfo striker_TextColorInfo;   // passion
    BarColorInfo attacker_TextColorInfo;  // fighting
    BarColorInfo defender_TextColorInfo;  // courage
    engine::Ref<engine::Label> damageValueObject;
    engine::Ref<engine::Label> subDamageValueObject;
    engine::Ref<engine::Label> subDamageValueObject_2;

    DamagePtr damageInfo;
};

}  // namespace zorvane
