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
// content's bundles. Works in threads of its own.
class WebServer {
public:
    struct Settings {
        int port = 0;            // 0: a free one
        std::string gameServer;  // the address that clients are told
        std::string content;     // packed into bundles when a client first asks where they are; empty: it has none
        std::string bundles;     // the folder for them
        // With it, `POST /trouble` takes a Trouble as JSON from programs on this machine, though not from web pages.
        std::function<void(Trouble)> makeTrouble;
        int requestSeconds = 5;  // for sending a whole request
    };
    explicit WebServer(Settings settings);
    ~WebServer();
    WebServer(const WebServer&) = delete;

    // "http://127.0.0.1:3080"
    const std::string& address() const { return m_address; }

    void setMinVersion(std::string version);
    // A message closes the servers, an empty one opens them.
    void setMaintenance(std::string message);

private:
    struct Running;
    void offerConfiguration();
    void offerSignIn();
    void offerBundles();
    void offerTrouble();
    void listen();

    Settings m_settings;
    std::string m_address;
    std::unique_ptr<Running> m_running;
};

}  // namespace server
