#pragma once

#include <memory>
#include <string>

#include "engine/assets/asset.h"
#include "engine/layouts/scene.h"

namespace engine {
class Bundle;
}

namespace zorvane {

// A load from a bundle, which is opened first. Wait for it with `co_await finished(operation)`.
class ABLoadOperation {
public:
    virtual ~ABLoadOperation() = default;
    virtual bool IsDone() const = 0;
    // Why there will be no result; "" while there may be one.
    const std::string& Error() const { return m_downloadingError; }

protected:
    void fail(std::string why) { m_downloadingError = std::move(why); }

private:
    friend class ABDownloader;
    virtual void start(const std::shared_ptr<engine::Bundle>& bundle) = 0;

    std::string m_downloadingError;
};

class ABLoadBundleOperation : public ABLoadOperation {
public:
    bool IsDone() const override { return m_bundle || !Error().empty(); }
    const std::shared_ptr<engine::Bundle>& GetBundle() const { return m_bundle; }

private:
    void start(const std::shared_ptr<engine::Bundle>& bundle) override { m_bundle = bundle; }

    std::shared_ptr<engine::Bundle> m_bundle;
};

class ABLoadAssetOperation : public ABLoadOperation {
public:
    ABLoadAssetOperation(std::string assetName, engine::AssetType type)
        : m_assetName(std::move(assetName)), m_type(type) {}
    bool IsDone() const override { return m_request ? m_request->done : !Error().empty(); }
    // None before it is done, and when the bundle has nothing of that name and type.
    engine::AssetPtr GetAsset() const;

private:
    void start(const std::shared_ptr<engine::Bundle>& bundle) override;

    std::string m_assetName;
    engine::AssetType m_type;
    engine::AssetRequest m_request;
};

class ABLoadLevelOperation : public ABLoadOperation {
public:
    ABLoadLevelOperation(std::string levelName, engine::SceneMode loadSceneMode)
        : m_levelName(std::move(levelName)), m_loadSceneMode(loadSceneMode) {}
    bool IsDone() const override { return m_request ? m_request->done : !Error().empty(); }
    // None until the bundle is open.
    const engine::SceneRequest& request() const { return m_request; }

private:
    void start(const std::shared_ptr<engine::Bundle>& bundle) override;

    std::string m_levelName;
    engine::SceneMode m_loadSceneMode;
    engine::SceneRequest m_request;
};

engine::Wait finished(std::shared_ptr<const ABLoadOperation> operation);

// Begins to load the scene that an asset holds; none for any other asset.
engine::SceneRequest loadSceneFrom(const engine::AssetPtr& scene, engine::SceneMode mode = engine::SceneMode::Single);

}  // namespace zorvane
