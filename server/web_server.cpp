#include "server/web_server.h"

#include <httplib.h>

#include <thread>

#include "engine/assets/pack.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "server/game_server.h"

namespace server {

namespace {

constexpr const char* kHost = "127.0.0.1";

// As the client reads it.
struct ClientConfig {
    bool ServerStatus = true;
    std::string MaintenanceMsg;
    std::string MinVersion;
    std::string ReviewVersion;
    std::string GameServerUrl;
    std::string ReviewServerUrl;
    FIELDS(ClientConfig, void, ServerStatus, MaintenanceMsg, MinVersion, ReviewVersion, GameServerUrl, ReviewServerUrl)
};

}  // namespace

struct WebServer::Running {
    httplib::Server server;
    std::thread thread;
};

WebServer::WebServer(Settings settings, std::function<void(Trouble)> makeTrouble)
    : m_settings(std::move(settings)), m_running(std::make_unique<Running>()) {
    httplib::Server& server = m_running->server;
    server.set_payload_max_length(64 << 10);
    server.set_keep_alive_max_count(1);  // stopping would wait for connections that are kept
    const auto tellConfig = [this](const httplib::Request&, httplib::Response& response) {
        const ClientConfig config{m_settings.maintenance.empty(), m_settings.maintenance, m_settings.minVersion, "",
                                  m_settings.gameServer,          m_settings.gameServer};
        response.set_content(engine::toJson(config), "application/json");
    };
    server.Get("/maintenance/checkmaintenance", tellConfig);
    server.Get("/.*/TextFiles/Config.txt", tellConfig);
    server.Get("/.*/TextFiles/abRedirectionAddress.txt", [this](const httplib::Request&, httplib::Response& response) {
        response.set_content(m_address + "/bundles", "text/plain");
    });
    if (!m_settings.content.empty()) {
        for (const std::string& fault : engine::packContent(m_settings.content, m_settings.bundles + "/Android").faults)
            engine::logError(fault);
        server.set_mount_point("/bundles", m_settings.bundles);
    }
    server.Post("/trouble", [makeTrouble](const httplib::Request& request, httplib::Response& response) {
        std::string why;
        if (auto trouble = engine::fromJson<Trouble>(request.body, engine::Keys::Exact, &why))
            return makeTrouble(std::move(*trouble));
        response.status = 400;
        response.set_content(why, "text/plain");
    });

    const int port = m_settings.port ? m_settings.port : server.bind_to_any_port(kHost);
    if (port <= 0 || (m_settings.port && !server.bind_to_port(kHost, port)))
        throw std::runtime_error("the web server cannot listen on port " + std::to_string(port));
    m_address = "http://" + std::string(kHost) + ":" + std::to_string(port);
    m_running->thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();  // it could not be stopped before
}

WebServer::~WebServer() {
    m_running->server.stop();
    m_running->thread.join();
}

}  // namespace server
