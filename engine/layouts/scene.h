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

// A scene is a layout whose root bears the scene's name. It replaces all objects that are not kept. None when nothing
// knows the name.
SceneRequest loadScene(std::string_view name);
SceneRequest loadScene(TemplatePtr scene);

}  // namespace engine
