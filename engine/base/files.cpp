/*
 * Reads a whole file into a string, and writes one by filling a neighbour named with .new and
 * renaming it over the old file. Both writers share replace; the one for good also syncs the data
 * before the rename and the folder after it. Failures come back as false, with the path and the
 * text of errno.
 */
#include "engine/base/files.h"

#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <memory>

namespace engine {

namespace {

struct Close {
    void operator()(std::FILE* file) const { std::fclose(file); }
};
using OpenFile = std::unique_ptr<std::FILE, Close>;

// Call it right after the step that failed, because later library calls may change errno.
bool failed(const std::string& file, std::string* why) {
    if (why) *why = file + ": " + std::strerror(errno);
    return false;
}

bool replace(const std::string& file, std::string_view bytes, bool synced, std::string* why) {
    const std::string fresh = file + ".new";
    OpenFile out(std::fopen(fresh.c_str(), "wb"));
    const bool written = out && std::fwrite(bytes.data(), 1, bytes.size(), out.get()) == bytes.size() &&
                         std::fflush(out.get()) == 0 && (!synced || fsync(fileno(out.get())) == 0);
    // Closing can still report a failed write, so its result counts too; release keeps the deleter
    // from closing the file twice.
    if (!written || std::fclose(out.release()) != 0) return failed(fresh, why);
    // On POSIX the rename swaps the name in one step, so a reader finds either the old contents or
    // the new.
    return std::rename(fresh.c_str(), file.c_str()) == 0 || failed(file, why);
}

}  // namespace

bool readFile(const std::string& file, std::string& bytes, std::string* why) {
    bytes.clear();
    const OpenFile in(std::fopen(file.c_str(), "rb"));
    if (!in) return failed(file, why);
    std::error_code error;
    const auto size = std::filesystem::file_size(file, error);
    // Without a known size nothing is read here and the loop below takes it all.
    bytes.resize(error ? 0 : size);
    bytes.resize(std::fread(bytes.data(), 1, bytes.size(), in.get()));
    // A file that grew meanwhile, or one that does not tell its size.
    char more[4096];
    while (const size_t count = std::fread(more, 1, sizeof more, in.get())) bytes.append(more, count);
    return !std::ferror(in.get()) || failed(file, why);
}

bool writeFile(const std::string& file, std::string_view bytes, std::string* why) {
    return replace(file, bytes, false, why);
}

bool writeFileForGood(const std::string& file, std::string_view bytes, std::string* why) {
    if (!replace(file, bytes, true, why)) return false;
    // The new name stands in the folder.
    const OpenFile folder(std::fopen(std::filesystem::absolute(file).parent_path().c_str(), "r"));
    return (folder && fsync(fileno(folder.get())) == 0) || failed(file, why);
}

}  // namespace engine
