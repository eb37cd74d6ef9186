#pragma once

#include <stdexcept>
#include <string>

namespace server {

// Another server works in the folder.
struct FolderInUse : std::runtime_error {
    FolderInUse(std::string folder, std::string address);
    const std::string folder;
    const std::string address;  // where to play on that server; empty when it serves its own game alone
};

// Holds a server's folder for this process alone. The system lets go of it when the process ends, however it does.
class FolderLock {
public:
    // Makes the folder. Throws FolderInUse.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

    // For whoever asks for the folder meanwhile.
    void announce(const std::string& address) const;

private:
    int m_file;
};

}  // namespace server
