/*
 * Keeps downloaded bundles in one folder and holds their total size under a limit. The folder
 * itself is the only record: the constructor adds up the sizes found there, and last use is the
 * file's modification time. A store checks the hash, moves the file in, marks it as used and then
 * makes room, while `m_size` follows each change.
 */
#include "engine/assets/bundle_cache.h"

#include <algorithm>
#include <filesystem>
#include <vector>

#include "engine/assets/hash.h"
#include "engine/base/log.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

constexpr std::string_view ending = ".bundle";

struct CachedFile {
    fs::path path;
    int64_t size;
    fs::file_time_type used;  // the file's own time tells its last use, so that it outlives the program
};

// A folder that cannot be opened gives an empty list, and files with another ending are neither
// counted nor removed.
std::vector<CachedFile> cachedFiles(const std::string& folder) {
    std::vector<CachedFile> files;
    std::error_code error;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder, error))
        if (entry.path().extension() == ending)
            files.push_back({entry.path(), int64_t(entry.file_size(error)), entry.last_write_time(error)});
    return files;
}

bool refused(std::string* why, std::string reason) {
    if (why) *why = std::move(reason);
    return false;
}

// Also between file systems, where a plain rename fails; the cache never shows half a file.
bool moveFile(const fs::path& from, const fs::path& to, std::error_code& error) {
    fs::rename(from, to, error);
    if (error != std::errc::cross_device_link) return !error;
    // The copy grows under an ending that `cachedFiles` passes over. The rename that follows stays
    // within one folder, so the finished file appears at once.
    const fs::path part = to.string() + ".part";
    fs::copy_file(from, part, fs::copy_options::overwrite_existing, error);
    if (!error) fs::rename(part, to, error);
    // A separate error, so that tidying up does not overwrite the one that decides the result.
    std::error_code ignored;
    fs::remove(error ? part : from, ignored);
    return !error;
}

}  // namespace

BundleCache::BundleCache(std::string folder, int64_t limit) : m_folder(std::move(folder)), m_limit(limit) {
    std::error_code error;
    fs::create_directories(m_folder, error);
    m_usable = fs::is_directory(m_folder, error);
    if (!m_usable) logError(m_folder + ": no place for downloaded bundles");
    for (const CachedFile& file : cachedFiles(m_folder)) m_size += file.size;
    // The limit may be smaller than what the folder already holds.
    makeRoom();
}

std::string BundleCache::path(std::string_view address, std::string_view hash) const {
    if (hash.empty()) return "";
    // The line break keeps the two parts distinct; without it "ab" with "c" and "a" with "bc"
    // would share a file.
    return m_folder + "/" + contentHash(std::string(hash) + "\n" + std::string(address)) + std::string(ending);
}

std::string BundleCache::file(std::string_view address, std::string_view hash) const {
    std::string file = path(address, hash);
    std::error_code error;
    if (!fs::is_regular_file(file, error)) file.clear();
    return file;
}

bool BundleCache::contains(std::string_view address, std::string_view hash) const {
    return !file(address, hash).empty();
}

bool BundleCache::store(std::string_view address, std::string_view hash, const std::string& download,
                        std::string* why) {
    const std::string place = path(address, hash);
    if (place.empty()) return refused(why, download + ": a download without a hash is not kept");
    // An unreadable download hashes to "", which cannot match here because `path` has already
    // turned an empty hash away. The comparison is exact, so the hash must be in lower case.
    if (fileHash(download) != hash) return refused(why, download + ": the contents do not match their hash");

    std::error_code error;
    const auto size = int64_t(fs::file_size(download, error));
    if (size > m_limit) return refused(why, download + ": larger than the whole cache");
    // A file stored again replaces the old one, so only the difference counts: 300 bytes over 300
    // add nothing.
    const int64_t former = contains(address, hash) ? int64_t(fs::file_size(place, error)) : 0;
    if (!moveFile(download, place, error)) return refused(why, place + ": " + error.message());
    m_size += size - former;
    // Has to come before `makeRoom`: a renamed file keeps the time of its download, and could
    // otherwise be among the first to go.
    markUsed(address, hash);
    makeRoom();
    return true;
}

void BundleCache::markUsed(std::string_view address, std::string_view hash) {
    std::error_code error;
    fs::last_write_time(path(address, hash), fs::file_time_type::clock::now(), error);
}

// For a bundle that is not kept, `file` gives "", its size cannot be read, and `m_size` stays as
// it was.
void BundleCache::remove(std::string_view address, std::string_view hash) {
    const std::string kept = file(address, hash);
    std::error_code error;
    const auto size = int64_t(fs::file_size(kept, error));
    if (!error && fs::remove(kept, error)) m_size -= size;
}

void BundleCache::clear() {
    std::error_code error;
    for (const CachedFile& file : cachedFiles(m_folder)) fs::remove(file.path, error);
    m_size = 0;
}

// Removes from the oldest on and stops as soon as the rest fits. With a limit of 100 and files of
// 10, 15 and 95 bytes, oldest first, the total goes from 120 to 110 to 95, and the last one stays.
// A file that cannot be removed still counts, and the next one is tried.
void BundleCache::makeRoom() {
    if (m_size <= m_limit) return;
    std::vector<CachedFile> files = cachedFiles(m_folder);
    std::ranges::sort(files, {}, &CachedFile::used);
    std::error_code error;
    for (const CachedFile& file : files) {
        if (m_size <= m_limit) return;
        if (fs::remove(file.path, error)) m_size -= file.size;
    }
}

}  // namespace engine
