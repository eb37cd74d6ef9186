#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "engine/objects/ref.h"

namespace engine {
class Button;
class Object;
}  // namespace engine

// These accept a missing button or object.
namespace zorvane::ZorvaneUtil {

// A disabled button is grey, and touches pass through it. It still takes clicks when `isClickAble`.
void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble = false,
                     float alpha = 1);
void SetButtonEnable(const engine::Ref<engine::Button>& button, bool isEnable, bool isClickAble,
                     engine::Colour defaultColor, float alpha = 1);
void SetWidgetAllColor(const engine::Ref<engine::Object>& object, engine::Colour colour);
void SetLayerRecursively(const engine::Ref<engine::Object>& object, std::string_view layerName);

}  // namespace zorvane::ZorvaneUtil
