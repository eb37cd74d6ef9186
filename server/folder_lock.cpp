/*
 * Holds a folder by an exclusive flock on its lock file, in which the holder also writes its
 * address for an opener that is turned away.
 */
#include "server/folder_lock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

#include "engine/base/files.h"

namespace server {

FolderInUse::FolderInUse(std::string folder, std::string address)
    : std::runtime_error("Another server is open in " + folder),
      folder(std::move(folder)),
      address(std::move(address)) {}

FolderLock::FolderLock(const std::string& folder) {
    std::filesystem::create_directories(folder);
    const std::string file = folder + "/lock";
    // Without O_CLOEXEC a program started from here would inherit the descriptor and could keep
    // the lock after this process ends.
    m_file = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (m_file < 0) throw std::runtime_error(file + ": " + std::strerror(errno));
    if (flock(m_file, LOCK_EX | LOCK_NB) != 0) {
        close(m_file);
        std::string address;
        engine::readFile(file, address);
        throw FolderInUse(folder, address);
    }
    announce("");
}

FolderLock::~FolderLock() { close(m_file); }

void FolderLock::announce(const std::string& address) const {
    // Emptied first, so that a shorter address leaves no tail of a longer one.
    if (ftruncate(m_file, 0) == 0) static_cast<void>(pwrite(m_file, address.data(), address.size(), 0));
}

}  // namespace server
