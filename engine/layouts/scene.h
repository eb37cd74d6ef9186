#pragma once

#include <memory>
#include <string_view>

#include "engine/layouts/template.h"

namespace engine {

// A scene that was asked for. It takes effect at the end of a frame, after those asked for earlier.
struct SceneLoad {
    float progress = 0;
    bool done = false;  // its objects stand and had their first hooks
};
using SceneRequest = std::shared_ptr<const SceneLoad>;

// An additive scene joins the one that stands, at once, and ends with it.
enum class SceneMode { Single, Additive };

// A scene is a layout whose root bears the scene's name. It replaces all objects that are not kept. None when nothing
// knows the name.
SceneRequest loadScene(std::string_view name);
SceneRequest loadScene(TemplatePtr scene, SceneMode mode = SceneMode::Single);

}  // namespace engine
