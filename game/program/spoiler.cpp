/*
 * Tries spoiled replies in forked copies of the process. For each branch strike calls branchOff:
 * the original waits there for the copy to end, gets false and goes on, while the copy gets true
 * and leaves the loop with its trouble aimed. The copy works at the usual path, and the original
 * folder lies beside it as ".kept" until it is moved back.
 */
#include "game/program/spoiler.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/files.h"

namespace zorvane {

namespace fs = std::filesystem;

namespace {

// When the time is up, SIGALRM ends the copy, which then counts as failed.
constexpr unsigned kLongestCopy = 600;  // seconds

// Files that are open have moved with their folder. What the copy writes must go to its own ones.
void reopenFiles(const fs::path& moved, const fs::path& own) {
    for (const fs::directory_entry& entry : fs::directory_iterator("/proc/self/fd")) {
        // With /a/files.kept as the moved folder, /a/files.kept/x gives "x", and /dev/null gives a
        // path that starts with "..". A pipe or socket has no absolute path and gives an empty
        // one.
        const fs::path below = fs::read_symlink(entry).lexically_relative(moved);
        if (below.empty() || *below.begin() == "..") continue;
        const int descriptor = std::stoi(entry.path().filename());
        const int fresh = open((own / below).c_str(), fcntl(descriptor, F_GETFL));
        // The descriptor keeps its number, so code that holds it goes on unaware.
        dup2(fresh, descriptor);
        close(fresh);
    }
}

// True in the copy, at once; false in this process, when the copy has ended.
bool branchOff(const std::string& name, const fs::path& files) {
    // O_EXCL makes this fail when the log exists, which is how an operation already tried is
    // skipped.
    const int log = open((name + ".log").c_str(), O_WRONLY | O_CREAT | O_EXCL, 0644);
    if (log < 0) return false;
    const fs::path kept = files.string() + ".kept";
    fs::rename(files, kept);
    fs::copy(kept, files, fs::copy_options::recursive);
    const pid_t copy = fork();
    if (copy == 0) {
        for (const int stream : {STDOUT_FILENO, STDERR_FILENO}) dup2(log, stream);
        reopenFiles(fs::canonical(kept), files);
        alarm(kLongestCopy);
        return true;
    }
    close(log);
    // A failed fork is tested first, because waitpid with -1 would wait for any child.
    if (int end = 0; copy < 0 || waitpid(copy, &end, 0) < 0 || end != 0) engine::writeFile(name + ".failed", "");
    fs::remove_all(files);
    fs::rename(kept, files);
    return false;
}

}  // namespace

std::optional<server::Trouble> Spoiler::strike(const std::string& operation, const fs::path& files) {
    if (m_hasStruck) return std::nullopt;
    for (const auto& [folder, trouble] : m_branches) {
        m_isCopy = branchOff(folder / operation, files);
        if (!m_isCopy) continue;
        m_aim = trouble;
        m_aim->protocol = operation;
        break;
    }
    m_hasStruck = m_aim && m_aim->protocol == operation;
    // The aim is emptied as it is handed out, so that isAiming() turns false while hasStruck()
    // stays true.
    return m_hasStruck ? std::exchange(m_aim, std::nullopt) : std::nullopt;
}

void Spoiler::endCopy(bool hasPassed) const {
    if (m_isCopy) _exit(hasPassed ? 0 : 1);
}

}  // namespace zorvane
