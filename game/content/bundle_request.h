#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/assets/bundle_cache.h"
#include "engine/device/web.h"

namespace engine {
class Bundle;
class World;
}  // namespace engine

namespace zorvane {

// Downloaded bundles on the player's device.
class GameCache : public engine::BundleCache {
public:
    explicit GameCache(engine::World&);
    static GameCache& instance();
    // What a bundle is kept under: its address without the server's name, so that a server may move.
    static std::string key(std::string_view address);
    static std::string folder();
};

// One bundle on its way to the game. A web address is downloaded into the cache unless its version is there already;
// any other address names a local file.
class BundleRequest {
public:
    // An empty hash is any version; such a bundle is not kept.
    BundleRequest(std::string address, std::string hash);

    bool done() const { return !m_call || m_call->done(); }
    // Once, after it is done. None when it did not arrive, with the reason, or is no bundle.
    std::shared_ptr<engine::Bundle> open(std::string& why);
    const std::string& address() const { return m_address; }
    float progress() const { return m_call ? m_call->progress() : 1; }

private:
    std::string m_address;
    std::string m_key;  // in the cache
    std::string m_hash;
    std::string m_file;  // where it is, or will be once it is downloaded
    std::optional<engine::WebCall> m_call;
};

bool isWebAddress(std::string_view address);

// Puts one "/" between the parts of an address; an empty first part adds nothing.
std::string joinedAddress(std::string_view first, std::string_view second);

// With the unit that keeps the number small: "2MB".
std::string byteCountText(double bytes, const char* const (&units)[5]);

}  // namespace zorvane
