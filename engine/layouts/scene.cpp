/*
 * Builds a scene by copying a layout's tree under a new root, either through the world's scene
 * change or right away, and reports completion in a record shared with the caller.
 */
#include "engine/layouts/scene.h"

#include "engine/objects/copy.h"

namespace engine {

SceneRequest loadScene(std::string_view name) { return loadScene(world().part<Templates>().find(name)); }

SceneRequest loadScene(TemplatePtr scene, SceneMode mode) {
    if (!scene) return nullptr;
    const auto load = std::make_shared<SceneLoad>();
    const std::string name = scene->name();
    // Owns the layout, so that it still exists if the world builds later.
    const auto build = [name, scene = std::move(scene)] {
        world().build(name, nullptr, [&](Object& root) { copyTree(scene->root(), root); });
    };
    const auto finish = [load] { *load = {1, true}; };
    if (mode == SceneMode::Single) {
        world().loadScene(name, build, finish);
    } else {
        build();
        finish();
    }
    return load;
}

}  // namespace engine
