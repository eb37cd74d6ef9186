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
    const engine::AssetPtr scene = bundle->load(m_levelName);
    if (scene) m_request = engine::loadScene(scene->decoded<engine::Template>(engine::Template::read));
    if (!m_request) fail(engine::format("{0} has no scene \"{1}\"", bundle->file(), m_levelName));
}

engine::Wait finished(std::shared_ptr<const ABLoadOperation> operation) {
    return engine::until([operation = std::move(operation)] { return operation->IsDone(); });
}

}  // namespace zorvane
