/*
 * Brings one bundle from the web, the cache or a local path and opens it. The constructor settles
 * which: a local address is its own file, a version in the cache is reused, and otherwise a
 * download starts into a numbered temporary file. After that download, open stores a bundle that
 * has a hash in GameCache and opens the kept file; one without a hash is opened from the temporary
 * file, which is then removed.
 */
#include "game/content/bundle_request.h"

#include <filesystem>

#include "engine/assets/assets.h"
#include "engine/base/format.h"
#include "engine/base/numbers.h"
#include "engine/device/device.h"
#include "engine/objects/world.h"

namespace zorvane {

namespace {

constexpr int64_t kCacheSize = 2'147'400'000;

// Downloads have names of our own: what comes from the network never names a file.
std::string nextDownload() {
    static int downloads = 0;
    return GameCache::folder() + "/" + std::to_string(++downloads) + ".download";
}

}  // namespace

GameCache::GameCache(engine::World&) : BundleCache(folder(), kCacheSize) {}

GameCache& GameCache::instance() { return engine::world().part<GameCache>(); }

std::string GameCache::key(std::string_view address) {
    const size_t server = address.find("://");
    const size_t path = server == address.npos ? 0 : address.find('/', server + 3);
    return std::string(address.substr(std::min(path, address.size())));
}

std::string GameCache::folder() { return engine::device().profile.dataFolder + "/gameCache"; }

// Members are set in the order of their declaration, so m_address must stay ahead of m_key and
// m_file, which read it.
BundleRequest::BundleRequest(std::string address, std::string hash)
    : m_address(std::move(address)), m_key(GameCache::key(m_address)), m_hash(std::move(hash)), m_file(m_address) {
    if (!isWebAddress(m_address)) return;
    GameCache& cache = GameCache::instance();
    m_file = cache.file(m_key, m_hash);
    if (m_file.empty()) {
        m_file = nextDownload();
        // Only this path sets m_call, by which done, progress and open tell a download from a file
        // that is already there.
        m_call = engine::device().web.download(m_address, m_file);
    } else {
        cache.markUsed(m_key, m_hash);
    }
}

std::shared_ptr<engine::Bundle> BundleRequest::open(std::string& why) {
    if (!m_call) {
        const auto bundle = engine::assets().openBundle(m_file);
        // A kept one that has been damaged would stand in the way of a new download for good.
        if (!bundle && isWebAddress(m_address)) GameCache::instance().remove(m_key, m_hash);
        return bundle;
    }
    why = m_call->error();
    if (!why.empty()) return nullptr;
    if (!m_hash.empty() && GameCache::instance().store(m_key, m_hash, m_file, &why))
        return engine::assets().openBundle(GameCache::instance().file(m_key, m_hash));
    // With a hash this is reached only when store has failed, and the result is null.
    const auto bundle = m_hash.empty() ? engine::assets().openBundle(m_file) : nullptr;
    std::error_code ignored;
    std::filesystem::remove(m_file, ignored);
    return bundle;
}

bool isWebAddress(std::string_view address) {
    return address.starts_with("http://") || address.starts_with("https://");
}

std::string joinedAddress(std::string_view first, std::string_view second) {
    std::string all(first);
    if (!all.empty() && all.back() != '/') all += '/';
    return all += second;
}

// 3,000,000 is divided twice, to about 2.86, and gives "3" with units[2]. The limit of 4 keeps the
// index inside the five units.
std::string byteCountText(double bytes, const char* const (&units)[5]) {
    size_t unit = 0;
    for (; bytes > 1024 && unit < 4; ++unit) bytes /= 1024;
    return std::to_string(engine::roundToInt(bytes)) + units[unit];
}

}  // namespace zorvane
