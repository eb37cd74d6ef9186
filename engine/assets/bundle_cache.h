#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Downloaded bundles on disk, by address and content hash. Its files are named by a hash of both, so that nothing
// from the network names a file. Beyond the size limit, those unused for longest go first.
class BundleCache {
public:
    // Makes the folder when it is missing.
    BundleCache(std::string folder, int64_t limit);

    bool usable() const { return m_usable; }
    int64_t size() const { return m_size; }

    bool contains(std::string_view address, std::string_view hash) const;
    // "" when it is not there.
    std::string file(std::string_view address, std::string_view hash) const;
    // Moves a finished download in once its contents match the hash. One without a hash is never kept. The download
    // stays where it is when it is refused.
    bool store(std::string_view address, std::string_view hash, const std::string& download,
               std::string* why = nullptr);
    void markUsed(std::string_view address, std::string_view hash);
    void remove(std::string_view address, std::string_view hash);
    void clear();

private:
    std::string path(std::string_view address, std::string_view hash) const;
    void makeRoom();

    std::string m_folder;
    int64_t m_limit;
    int64_t m_size = 0;
    bool m_usable = false;
};

}  // namespace engine
