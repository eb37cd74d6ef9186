/*
 * Starts asset and scene loads from an opened bundle, leaves each in m_request for IsDone to
 * follow, and gives coroutines a way to wait for them.
 */
#include "game/content/ab_load_operation.h"

#include "engine/assets/assets.h"
#include "engine/assets/bundle.h"
#include "engine/base/format.h"

namespace zorvane {

engine::AssetPtr ABLoadAssetOperation::GetAsset() const {
    const engine::AssetPtr asset = m_request ? m_request->asset : nullptr;
    return asset && asset->type == m_type ? asset : nullptr;
}

void ABLoadAssetOperation::start(const std::shared_ptr<engine::Bundle>& bundle) {
    m_request = engine::assets().loadLater(bundle, m_assetName);
}

void ABLoadLevelOperation::start(const std::shared_ptr<engine::Bundle>& bundle) {
    m_request = loadSceneFrom(bundle->load(m_levelName), m_loadSceneMode);
    // Without a request only an error makes IsDone true, so a wait for this operation would not
    // end if the failure were not noted.
    if (!m_request) fail(engine::format("{0} has no scene \"{1}\"", bundle->file(), m_levelName));
}

engine::Wait finished(std::shared_ptr<const ABLoadOperation> operation) {
    // The condition shares ownership, so the operation outlives a caller that drops its own
    // pointer during the wait.
    return engine::until([operation = std::move(operation)] { return operation->IsDone(); });
}

engine::SceneRequest loadSceneFrom(const engine::AssetPtr& scene, engine::SceneMode mode) {
    if (!scene || scene->type != engine::AssetType::Template) return nullptr;
    return engine::loadScene(scene->decoded<engine::Template>(engine::Template::read), mode);
}

}  // namespace zorvane
