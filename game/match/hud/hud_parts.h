#pragma once

#include "engine/widgets/basic_widgets.h"
#include "game/match/combat/character_types.h"

namespace zorvane {

// What the HUD's widgets share. Each accepts a missing object.

class UIIconTitleValuePatternObject;

engine::Ref<engine::Object> childOf(const engine::Ref<engine::Object>& parent, std::string_view path);
template <class T>
engine::Ref<T> partOf(const engine::Ref<engine::Object>& parent, std::string_view path) {
    const engine::Ref<engine::Object> child = childOf(parent, path);
    return child ? child->get<T>() : nullptr;
}
engine::Ref<UIIconTitleValuePatternObject> patternOf(const engine::Ref<engine::Object>& parent, std::string_view path);
template <class T>
engine::Ref<engine::Object> objectOf(const engine::Ref<T>& component) {
    return component ? &component->object() : nullptr;
}
template <class T>
bool isInSight(const engine::Ref<T>& component) {
    return component && component->object().activeInScene();
}

void placeAt(const engine::Ref<engine::Object>& object, engine::Vec3 position);
void placeAtX(const engine::Ref<engine::Object>& object, float x);

// From 0 to 1; a maximum of 0 gives 0.
float filledShare(float value, float maximum);
void setFill(const engine::Ref<engine::Sprite>& bar, float share);
std::string GetPrettyNumber(float number);  // cut toward zero: 1,234,567

// The entry for an element or an attribute, which count from 1; "" for none.
std::string_view spriteOf(std::span<const std::string_view> sprites, int kind);
std::string_view attributeIconOf(eAttributeType attribute);

}  // namespace zorvane
