#pragma once

#include <httplib.h>

#include <string>
#include <thread>

// A web server on a port of its own while the test runs.
class Site {
public:
    explicit Site(httplib::Server& server, const std::string& scheme = "http") : m_server(server) {
        base = scheme + "://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1"));
        m_thread = std::thread([&server] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~Site() {
        m_server.stop();
        m_thread.join();
    }

    std::string base;

private:
    httplib::Server& m_server;
    std::thread m_thread;
};
