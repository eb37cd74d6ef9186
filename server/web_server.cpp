#include "server/web_server.h"

#include <httplib.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/assets/pack.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/peer/socket.h"
#include "server/game_server.h"

namespace server {

namespace {

using Clock = std::chrono::steady_clock;

constexpr const char* kHost = "127.0.0.1";
constexpr size_t kThreads = 64;  // as many clients are served at a time
constexpr std::chrono::minutes kAnswerTime(1);
constexpr int64_t kSlowestLine = 20'000;  // bytes a second: a large answer has longer
constexpr size_t kPiece = 64 << 10;       // sent at a time, so that the end is noticed soon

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

// The size limit sees only plain bodies whose length is told.
bool isBounded(const httplib::Request& request) {
    if (request.has_header("Transfer-Encoding") || request.has_header("Content-Encoding")) return false;
    return request.method == "GET" || request.method == "HEAD" || request.has_header("Content-Length");
}

// Browsers name the page that asks; a page that has bent its own name to this machine still sends that name.
bool isFromThisMachine(const httplib::Request& request) {
    const std::string address = request.get_header_value("Host"), host = address.substr(0, address.find(':'));
    return !request.has_header("Origin") && (host == kHost || host == "localhost");
}

// One client's connection. Request and answer have to be whole in time, and end with the server: the library limits
// only the pauses, and a client that sends or takes a little now and then would keep its thread for good.
class Visit : public httplib::Stream {
public:
    Visit(socket_t socket, const std::atomic<socket_t>& server, std::chrono::seconds requestTime)
        : m_socket(socket), m_server(server), m_requestEnd(Clock::now() + requestTime) {
        const int few = kPiece;  // what a larger buffer holds would count as taken
        setsockopt(socket, SOL_SOCKET, SO_SNDBUF, &few, sizeof few);
    }

    bool is_readable() const override { return isOpenUntil(m_requestEnd); }
    bool is_writable() const override {
        return isOpenUntil(m_requestEnd + kAnswerTime + std::chrono::seconds(m_taken / kSlowestLine));
    }
    ssize_t read(char* bytes, size_t size) override {
        return is_readable() ? recv(m_socket.handle(), bytes, size, 0) : -1;
    }
    ssize_t write(const char* bytes, size_t size) override {
        // The library lets a send wait for five seconds; a tunnel on a slow line can take nothing for longer.
        ssize_t taken = -1;
        while (is_writable()) {
            taken = send(m_socket.handle(), bytes, std::min(size, kPiece), MSG_NOSIGNAL);
            if (taken >= 0 || errno != EAGAIN) break;
        }
        m_taken += std::max<ssize_t>(taken, 0);
        return taken;
    }
    socket_t socket() const override { return m_socket.handle(); }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}

private:
    bool isOpenUntil(Clock::time_point end) const { return m_server != INVALID_SOCKET && Clock::now() < end; }

    const engine::Socket m_socket;
    const std::atomic<socket_t>& m_server;
    const Clock::time_point m_requestEnd;
    int64_t m_taken = 0;
};

struct TimedServer : httplib::Server {
    std::chrono::seconds requestTime{};

private:
    bool process_and_close_socket(socket_t socket) override {
        Visit visit(socket, svr_sock_, requestTime);
        bool isClosed = false;
        return process_request(visit, true, isClosed, nullptr);
    }
};

}  // namespace

struct WebServer::Running {
    TimedServer server;
    std::thread thread;
    std::once_flag packed;
    std::mutex mutex;  // of the configuration
    ClientConfig config;
};

WebServer::WebServer(Settings settings) : m_settings(std::move(settings)), m_running(std::make_unique<Running>()) {
    TimedServer& server = m_running->server;
    server.requestTime = std::chrono::seconds(m_settings.requestSeconds);
    server.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
    server.set_payload_max_length(64 << 10);
    server.set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        if (isBounded(request)) return httplib::Server::HandlerResponse::Unhandled;
        response.status = 411;
        return httplib::Server::HandlerResponse::Handled;
    });
    offerConfiguration();
    offerSignIn();
    if (!m_settings.content.empty()) offerBundles();
    if (m_settings.makeTrouble) offerTrouble();
    listen();
}

WebServer::~WebServer() {
    m_running->server.stop();
    m_running->thread.join();
}

void WebServer::setMinVersion(std::string version) {
    const std::lock_guard lock(m_running->mutex);
    m_running->config.MinVersion = std::move(version);
}

void WebServer::setMaintenance(std::string message) {
    const std::lock_guard lock(m_running->mutex);
    m_running->config.ServerStatus = message.empty();
    m_running->config.MaintenanceMsg = std::move(message);
}

void WebServer::offerConfiguration() {
    m_running->config = {
        .MinVersion = "1.0.0", .GameServerUrl = m_settings.gameServer, .ReviewServerUrl = m_settings.gameServer};
    const auto tellConfig = [this](const httplib::Request&, httplib::Response& response) {
        const std::lock_guard lock(m_running->mutex);
        response.set_content(engine::toJson(m_running->config), "application/json");
    };
    m_running->server.Get("/maintenance/checkmaintenance", tellConfig);
    m_running->server.Get("/.*/TextFiles/Config.txt", tellConfig);
}

// In place of the sign-in service, whose tokens the game server never sees.
void WebServer::offerSignIn() {
    m_running->server.Post("/o/oauth2/token", [](const httplib::Request&, httplib::Response& response) {
        response.set_content(R"({"access_token":"local","expires_in":3600,"id_token":"local"})", "application/json");
    });
    m_running->server.Get("/oauth2/v3/userinfo", [](const httplib::Request&, httplib::Response& response) {
        response.set_content(R"({"email_verified":true,"sub":"1"})", "application/json");
    });
}

void WebServer::offerBundles() {
    // On a full disk there may be no manifest in the end. What is thrown lets the next question pack again.
    const auto pack = [this] {
        const std::string folder = m_settings.bundles + "/Android";
        const std::vector<std::string> faults = engine::packContent(m_settings.content, folder).faults;
        for (const std::string& fault : faults) engine::logError(fault);
        if (!std::filesystem::exists(folder + "/Android")) throw std::runtime_error(faults.back());
    };
    const auto tellAddress = [this, pack](const httplib::Request&, httplib::Response& response) {
        try {
            std::call_once(m_running->packed, pack);
            response.set_content(m_address + "/bundles", "text/plain");
        } catch (const std::exception& fault) {
            response.status = 507;  // its text is shown to the player
            response.set_content(fault.what(), "text/plain");
        }
    };
    m_running->server.Get("/.*/TextFiles/abRedirectionAddress.txt", tellAddress);
    std::filesystem::create_directories(m_settings.bundles);
    m_running->server.set_mount_point("/bundles", m_settings.bundles);
}

void WebServer::offerTrouble() {
    m_running->server.Post("/trouble", [this](const httplib::Request& request, httplib::Response& response) {
        if (!isFromThisMachine(request)) return void(response.status = 403);
        std::string why;
        if (auto trouble = Trouble::read(request.body, why)) return m_settings.makeTrouble(std::move(*trouble));
        response.status = 400;
        response.set_content(why, "text/plain");
    });
}

void WebServer::listen() {
    httplib::Server& server = m_running->server;
    // The library's own options would let two servers share a port, each getting some of the requests.
    server.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    const int port = m_settings.port ? m_settings.port : server.bind_to_any_port(kHost);
    if (port <= 0 || (m_settings.port && !server.bind_to_port(kHost, port)))
        throw std::runtime_error("the web server cannot listen on port " + std::to_string(port));
    m_address = "http://" + std::string(kHost) + ":" + std::to_string(port);
    m_running->thread = std::thread([&server] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();  // it could not be stopped before
}

}  // namespace server
