#pragma once

#include "engine/peer/game_peer.h"
#include "engine/peer/tls.h"

namespace engine {

class Socket;
struct PeerMessage;

using ConnectionId = uint32_t;

// Hears what a server's connections have to tell, only from inside `PeerServer::service`.
class PeerServerListener {
public:
    virtual void onRequest(ConnectionId connection, const PeerRequest& request, bool encrypted) = 0;
    // Once for every connection that is gone, whoever ended it; its id never comes back.
    virtual void onClosed(ConnectionId connection) = 0;

protected:
    ~PeerServerListener() = default;
};

// The server's side of the game peer. Belongs to one thread, which calls `service` over and over.
class PeerServer {
public:
    struct Settings {
        std::string address = "127.0.0.1:0";  // port 0 takes a free one
        std::string certificate;              // files in PEM form, see `makeCertificate`
        std::string key;
        size_t maxConnections = 64;  // one more ends the idlest
        std::string application;     // the only one that may connect; empty lets any in
        int handshakeSeconds = 10;   // for saying hello, and for encrypting
    };

    // Throws when it can't listen there or can't use the certificate.
    PeerServer(const Settings& settings, PeerServerListener& listener);
    ~PeerServer();

    int port() const;

    // Receives and sends whatever is due; waits at most so long for something to arrive.
    void service(int waitMilliseconds = 0);

    // False when the connection is gone or the message is too large.
    bool respond(ConnectionId connection, const PeerResponse& response);
    bool raise(ConnectionId connection, const PeerEvent& event);

    // Ends the connection after what was already sent to it.
    void drop(ConnectionId connection);

private:
    struct Connection;

    void await(int milliseconds) const;
    void accept();
    void makeRoom();
    void serve(ConnectionId id, Connection& connection);
    void take(ConnectionId id, Connection& connection, PeerMessage& message);
    bool isWelcome(const PeerMessage& hello) const;
    bool isOver(Connection& connection) const;
    bool send(ConnectionId id, const PeerMessage& message);

    const Settings m_settings;
    PeerServerListener& m_listener;
    TlsContext m_tls;
    std::unique_ptr<Socket> m_socket;
    std::map<ConnectionId, std::unique_ptr<Connection>> m_connections;
    ConnectionId m_lastId = 0;
};

// The files of a self-signed certificate for this machine. Makes them in the folder when it has no usable pair.
struct CertificateFiles {
    std::string certificate;
    std::string key;
};
CertificateFiles makeCertificate(const std::string& folder);

}  // namespace engine
