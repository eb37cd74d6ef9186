/*
 * Drives a damage bar from a running total. SetUIObject ties the struct to its widget and must
 * come first, since drawing does nothing without one. After that each SetCurDamageValue stores the
 * value, works out its share of the total and redraws with a short flash.
 */
#include "game/match/hud/ui_guild_damage_meter_struct.h"

#include "engine/base/numbers.h"
#include "engine/motion/tween.h"
#include "game/match/hud/hud_parts.h"
#include "game/tables/ui_text.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

void UIGuildDamageMeterStruct::SetUIObject(const engine::Ref<UIIconTitleValuePatternObject>& pattern) {
    uiHpBar = pattern;
    hpBarFg_sub = partOf<engine::Sprite>(objectOf(pattern), "fg_sub");
    addUIText = numberedText(18126);
    InitAniHPBar();
}

void UIGuildDamageMeterStruct::InitAniHPBar() const {
    engine::stopTweens(hpBarFg_sub);
    if (hpBarFg_sub) hpBarFg_sub->setAlpha(0);
}

void UIGuildDamageMeterStruct::SetCurDamageValue(float value) {
    curDamageValue = value;
    // The share is worked out here and kept, so totalDamageValue must be set beforehand; changing
    // it later shows only at the next value.
    damagePercent = filledShare(value, totalDamageValue);
    UpdateVIew();
}

void UIGuildDamageMeterStruct::UpdateVIew() const {
    if (!uiHpBar) return;
    // Rounded down: 1234.9 counts as 1234, and 0.4 as 0, which hides the title.
    const int damage = engine::toInt(std::floor(curDamageValue));
    uiHpBar->SetSliderValue(damagePercent);
    uiHpBar->SetTitle(engine::format("{0} {1:N0}", addUIText, damage));
    engine::show(uiHpBar->classInfo.titleLabel, damage > 0);
    // Ends a flash still running, so that values in quick succession start it afresh. It then
    // brightens for 0.1 seconds and fades over the next 0.3.
    InitAniHPBar();
    engine::fadeTo(hpBarFg_sub, 1, {.time = 0.1f, .ease = engine::Ease::Linear});
    engine::fadeTo(hpBarFg_sub, 0, {.time = 0.3f, .delay = 0.1f, .ease = engine::Ease::Linear});
}

}  // namespace zorvane
