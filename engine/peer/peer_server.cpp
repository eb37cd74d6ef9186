/*
 * Runs the server's end of many connections on one thread. Each `service` call waits for the
 * sockets, accepts newcomers, lets every connection move its bytes and hand over a few messages,
 * and then removes those that are over. A connection must say hello before its requests reach the
 * listener, and a message out of turn gets it dropped. Dropping only sets a flag; the entry leaves
 * the map at the end of a round or when `makeRoom` needs its place. The listener may therefore
 * respond, raise or drop from inside `onRequest` without disturbing the loop over the connections.
 */
#include "engine/peer/peer_server.h"

#include <poll.h>

#include <chrono>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/peer/link.h"

namespace engine {

using Clock = std::chrono::steady_clock;

constexpr int kMessagesARound = 4;  // of one connection, so that nobody keeps the others waiting

struct PeerServer::Connection {
    Connection(Socket socket, TlsContext tls) : link(std::move(socket), std::move(tls)) {}

    PeerLink link;
    bool greeted = false;
    bool dropped = false;
    bool hasMore = false;                      // messages of the last round wait for the next
    std::optional<Clock::time_point> asked;    // when its last encrypted request came
    Clock::time_point settled = Clock::now();  // when it last owed nothing: neither a greeting nor a handshake

    // As long as this holds, `settled` stands still and the time limit in `isOver` runs.
    bool owes() const { return !greeted || dropped || link.cover() == PeerLink::Cover::Handshake; }
};

// One faulty request must not end the server for everybody.
template <class F>
static void withoutFault(F&& fn) {
    try {
        fn();
    } catch (const std::exception& fault) {
        logError(std::string("while serving a connection: ") + fault.what());
    }
}

PeerServer::PeerServer(const Settings& settings, PeerServerListener& listener)
    : m_settings(settings), m_listener(listener) {
    std::string why;
    m_tls = serverTls(settings.certificate, settings.key, why);
    if (!m_tls) throw std::runtime_error(why);

    HostAndPort place;
    auto addresses = parseAddress(settings.address, place) ? lookUp(place) : std::vector<SocketAddress>();
    if (addresses.empty()) throw std::runtime_error("no address: " + settings.address);
    m_socket = std::make_unique<Socket>(openSocket(addresses.front()));
    const int reuse = 1;
    setsockopt(m_socket->handle(), SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse);
    if (bind(m_socket->handle(), addresses.front().get(), addresses.front().length) != 0 ||
        listen(m_socket->handle(), SOMAXCONN) != 0) {
        throw std::runtime_error("can't listen at " + settings.address + ": " + std::strerror(errno));
    }
}

// Defined here because destroying the `unique_ptr` members needs the complete `Connection` and
// `Socket`, which the header only declares.
PeerServer::~PeerServer() = default;

int PeerServer::port() const {
    SocketAddress address;
    // getsockname reads this as the room available and then overwrites it with the length used.
    address.length = sizeof address.storage;
    getsockname(m_socket->handle(), address.get(), &address.length);
    // Both kinds of address have the port at the same place.
    return ntohs(reinterpret_cast<sockaddr_in*>(&address.storage)->sin_port);
}

void PeerServer::service(int waitMilliseconds) {
    await(waitMilliseconds);
    accept();
    for (auto& [id, connection] : m_connections) serve(id, *connection);

    // Collected first and told afterwards, so that the listener isn't called while the map is
    // being changed. When it hears of an id, sending to that id already returns false.
    std::vector<ConnectionId> closed;
    std::erase_if(m_connections, [&](const auto& entry) {
        if (!isOver(*entry.second)) return false;
        if (entry.second->greeted) closed.push_back(entry.first);
        return true;
    });
    for (ConnectionId id : closed) withoutFault([&] { m_listener.onClosed(id); });
}

void PeerServer::await(int milliseconds) const {
    std::vector<pollfd> sockets{{m_socket->handle(), POLLIN, 0}};
    for (const auto& [id, connection] : m_connections) {
        // A socket can nearly always be written to, so asking for POLLOUT with nothing to send
        // would end every wait at once.
        const short events = connection->link.hasToSend() ? POLLIN | POLLOUT : POLLIN;
        sockets.push_back({connection->link.handle(), events, 0});
    }
    // Messages already read into a link don't wake poll, so it must not sleep while some are left
    // over.
    const bool hasMore = std::ranges::any_of(m_connections, [](const auto& entry) { return entry.second->hasMore; });
    poll(sockets.data(), sockets.size(), hasMore ? 0 : milliseconds);
}

void PeerServer::accept() {
    for (;;) {
        Socket socket(accept4(m_socket->handle(), nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC));
        if (!socket) return;
        if (m_connections.size() >= m_settings.maxConnections) makeRoom();
        m_connections.emplace(++m_lastId, std::make_unique<Connection>(std::move(socket), m_tls));
    }
}

// Idle connections must not lock anybody out: the one goes that has never asked for anything, or not for longest.
void PeerServer::makeRoom() {
    // An empty `asked` sorts before every time, and on a tie the lowest id goes. Only encrypted
    // requests set it, so a connection that sent nothing but plain ones counts as never having
    // asked.
    const auto idlest =
        std::ranges::min_element(m_connections, {}, [](const auto& entry) { return entry.second->asked; });
    const ConnectionId id = idlest->first;
    const bool known = idlest->second->greeted;
    m_connections.erase(idlest);
    if (known) withoutFault([&] { m_listener.onClosed(id); });
}

void PeerServer::serve(ConnectionId id, Connection& connection) {
    connection.link.move();
    int left = kMessagesARound;
    while (left > 0) {
        auto message = connection.link.next();
        if (!message) break;
        // Messages after a drop are read and thrown away without using up the round's share, so
        // the link is emptied.
        if (connection.dropped) continue;
        take(id, connection, *message);
        --left;
    }
    // With six messages waiting, the first round takes four and sets this; the next takes two,
    // leaves `left` at 2 and clears it.
    connection.hasMore = left == 0;
    if (!connection.owes()) connection.settled = Clock::now();
}

void PeerServer::take(ConnectionId id, Connection& connection, PeerMessage& message) {
    if (!connection.greeted && message.type == MessageType::Hello && isWelcome(message)) {
        connection.greeted = connection.link.send({MessageType::Welcome});
    } else if (connection.greeted && message.type == MessageType::Request) {
        const bool encrypted = connection.link.cover() == PeerLink::Cover::Encrypted;
        if (encrypted) connection.asked = Clock::now();
        const PeerRequest request{message.code, std::move(message.table)};
        withoutFault([&] { m_listener.onRequest(id, request, encrypted); });
    } else {
        drop(id);
    }
}

bool PeerServer::isWelcome(const PeerMessage& hello) const {
    const auto* application = find<std::string>(hello.table, 0);
    return application && (m_settings.application.empty() || *application == m_settings.application);
}

bool PeerServer::isOver(Connection& connection) const {
    // A link that has ended may still hold messages, and they are served before the connection
    // goes.
    if (connection.hasMore) return false;
    if (connection.link.end() != PeerLink::End::None) return true;
    // The client closes when it has read everything; closing first could cost it the last messages.
    if (connection.dropped && !connection.link.hasToSend()) shutdown(connection.link.handle(), SHUT_WR);
    // With a limit of 10 seconds, a client that never says hello goes in the first round after
    // those 10 seconds. A dropped one that doesn't close its end is cut off in the same way.
    return Clock::now() - connection.settled > std::chrono::seconds(m_settings.handshakeSeconds);
}

bool PeerServer::send(ConnectionId id, const PeerMessage& message) {
    auto entry = m_connections.find(id);
    // A dropped connection takes nothing new, while what its link already holds still goes out.
    return entry != m_connections.end() && !entry->second->dropped && entry->second->link.send(message);
}

bool PeerServer::respond(ConnectionId connection, const PeerResponse& response) {
    return send(connection, {MessageType::Response, response.code, response.returnCode, response.table});
}

bool PeerServer::raise(ConnectionId connection, const PeerEvent& event) {
    return send(connection, {MessageType::Event, event.code, 0, event.table});
}

void PeerServer::drop(ConnectionId connection) {
    auto entry = m_connections.find(connection);
    if (entry != m_connections.end()) entry->second->dropped = true;
}

}  // namespace engine
