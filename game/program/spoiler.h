#pragma once

#include <filesystem>
#include <optional>
#include <vector>

#include "server/trouble.h"

namespace zorvane {

// Chooses the one request of a journey whose reply is spoiled. To try many without playing the way to each again, it
// leaves each to a copy of the process, and the journey itself goes on unharmed when that has ended.
class Spoiler {
public:
    // The first request of the trouble's operation.
    void aim(server::Trouble trouble) { m_aim = std::move(trouble); }
    // The first request of every operation, each in a copy. That writes to FOLDER/OPERATION.log and leaves
    // OPERATION.failed when it fails; an operation that has its log is not tried again.
    void aimAtAll(std::filesystem::path folder, server::Trouble trouble) {
        m_branches.emplace_back(std::move(folder), std::move(trouble));
    }

    // What is to happen to this request. A copy works on a copy of the folder `files`.
    std::optional<server::Trouble> strike(const std::string& operation, const std::filesystem::path& files);

    bool isAiming() const { return m_aim.has_value(); }
    bool hasStruck() const { return m_hasStruck; }
    // A copy ends here: it lacks the threads that a tidy end would wait for.
    void endCopy(bool hasPassed) const;

private:
    std::optional<server::Trouble> m_aim;
    std::vector<std::pair<std::filesystem::path, server::Trouble>> m_branches;
    bool m_hasStruck = false;
    bool m_isCopy = false;
};

}  // namespace zorvane
