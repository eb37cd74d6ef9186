/*
 * Small helpers for finding, placing and filling HUD widgets. Lookups pass a missing parent on as
 * a missing result and setters then do nothing, so calls can be chained without checks between
 * them.
 */
#include "game/match/hud/hud_parts.h"

#include "engine/base/numbers.h"
#include "game/ui/widgets/ui_icon_title_value_pattern_object.h"

namespace zorvane {

using engine::Object;
using engine::Ref;

Ref<Object> childOf(const Ref<Object>& parent, std::string_view path) { return parent ? parent->find(path) : nullptr; }

Ref<UIIconTitleValuePatternObject> patternOf(const Ref<Object>& parent, std::string_view path) {
    return UIIconTitleValuePatternObject::DoCreate(childOf(parent, path));
}

void placeAt(const Ref<Object>& object, engine::Vec3 position) {
    if (object) object->setPosition(position);
}

void placeAtX(const Ref<Object>& object, float x) {
    if (object) object->setPosition({x, object->position().y, object->position().z});
}

// 30 of 120 gives 0.25, and 150 of 120 is held at 1. The test on the maximum keeps the division
// from meeting 0 and gives 0 for negative maximums too.
float filledShare(float value, float maximum) { return maximum > 0 ? std::clamp(value / maximum, 0.f, 1.f) : 0; }

void setFill(const Ref<engine::Sprite>& bar, float share) {
    if (bar) bar->setFill(share);
}

std::string GetPrettyNumber(float number) { return engine::toText(engine::toInt(number), "N0"); }

std::string_view spriteOf(std::span<const std::string_view> sprites, int kind) {
    // Kind 2 picks sprites[1]; 0, negative kinds and those past the end give the empty view.
    return kind >= 1 && kind <= std::ssize(sprites) ? sprites[kind - 1] : std::string_view();
}

std::string_view attributeIconOf(eAttributeType attribute) {
    // The order has to follow eAttributeType, whose value picks the entry.
    static constexpr std::string_view attributeIconList[] = {
        "ingame_SkillAttribute_Health_icon", "ingame_SkillAttribute_Attack_icon", "ingame_SkillAttribute_Defence_icon",
        "ingame_SkillAttribute_Accuracy_icon", "ingame_SkillAttribute_Dexterity_icon"};
    return spriteOf(attributeIconList, static_cast<int>(attribute));
}

}  // namespace zorvane
