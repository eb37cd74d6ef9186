#pragma once

#include <memory>
#include <mutex>

#include "engine/assets/asset.h"

namespace engine {

// Holds one asset of a source, so that it is read once however many ask for it, at once or in the background.
class AssetSlot {
public:
    template <class Read>
    AssetPtr get(Read&& read) {
        std::lock_guard lock(m_mutex);
        if (!m_asset) m_asset = read();
        return m_asset;
    }
    void releaseUnused() {
        std::lock_guard lock(m_mutex);
        if (m_asset.use_count() == 1) m_asset.reset();
    }
    std::shared_ptr<Asset> take() {
        std::lock_guard lock(m_mutex);
        return std::exchange(m_asset, nullptr);
    }

private:
    std::mutex m_mutex;
    std::shared_ptr<Asset> m_asset;
};

}  // namespace engine
