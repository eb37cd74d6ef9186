#pragma once

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/text.h"

namespace zorvane {

// The server as a program of its own. It dies without a chance to tidy up.
class ServerProcess {
public:
    explicit ServerProcess(const std::string& folder) {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "zorvane_server";
        m_pid = fork();
        if (m_pid == 0) {
            dup2(ends[1], STDOUT_FILENO);
            execl(program.c_str(), program.c_str(), "--folder", folder.c_str(), "--port", "0", "--web", "0",
                  "--trouble", "on", nullptr);
            _exit(1);
        }
        close(ends[1]);
        std::string line;
        for (char letter; read(ends[0], &letter, 1) == 1 && letter != '\n';) line += letter;
        close(ends[0]);
        // "Game on port N, web on URL, certificate in FILE"
        const std::vector<std::string> words = engine::split(engine::replaceAll(line, ",", ""), " ");
        if (words.size() != 10) throw std::runtime_error("the server did not start: " + line);
        address = "127.0.0.1:" + words[3];
        web = words[6];
        certificate = words[9];
    }
    ~ServerProcess() {
        kill(m_pid, SIGKILL);
        waitpid(m_pid, nullptr, 0);
    }
    ServerProcess(const ServerProcess&) = delete;

    std::string address, web, certificate;

private:
    pid_t m_pid;
};

}  // namespace zorvane
