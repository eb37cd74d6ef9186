#pragma once

#include <functional>
#include <memory>
#include <string>

namespace httplib {
class Server;
}

namespace server {

struct Trouble;

// What the client asks for on the web before it connects: where the servers are, whether they are open, and the
// content's bundles. Works in threads of its own. `POST /trouble` takes a Trouble as JSON.
class WebServer {
public:
    struct Settings {
        int port = 0;            // 0: a free one
        std::string gameServer;  // the address that clients are told
        std::string content;     // packed into bundles when the server starts; empty: it has none
        std::string bundles;     // the folder for them
        std::string minVersion = "1.0.0";
        std::string maintenance;  // a message closes the servers
    };
    WebServer(Settings settings, std::function<void(Trouble)> makeTrouble);
    ~WebServer();
    WebServer(const WebServer&) = delete;

    // "http://127.0.0.1:3080"
    const std::string& address() const { return m_address; }

private:
    struct Running;
    Settings m_settings;
    std::string m_address;
    std::unique_ptr<Running> m_running;
};

}  // namespace server
