#pragma once

#include "engine/widgets/sprite.h"

namespace zorvane {

class UIIconTitleValuePatternObject;

// The bar of a club's damage board: shows the damage dealt so far, and flashes whenever that is set.
struct UIGuildDamageMeterStruct {
    void SetUIObject(const engine::Ref<UIIconTitleValuePatternObject>& pattern);
    void SetCurDamageValue(float value);
    void UpdateVIew() const;
    void InitAniHPBar() const;  // the flash begins unseen

    engine::Ref<UIIconTitleValuePatternObject> uiHpBar;
    engine::Ref<engine::Sprite> hpBarFg_sub;
    float curDamageValue = 0;
    float totalDamageValue = 0;  // fills the bar
    float damagePercent = 0;
    std::string addUIText;  // stands before the number
};

}  // namespace zorvane
