#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>

#include "engine/base/fields.h"

namespace engine {

using PeerTable = std::map<uint8_t, std::variant<int32_t, std::string>>;

// The value under a key; none when the key is missing or holds the other kind.
template <class T>
const T* find(const PeerTable& table, uint8_t key) {
    auto entry = table.find(key);
    return entry == table.end() ? nullptr : std::get_if<T>(&entry->second);
}

struct PeerRequest {
    uint8_t code = 0;
    PeerTable table;
};
struct PeerResponse {
    uint8_t code = 0;
    int16_t returnCode = 0;
    PeerTable table;
};
struct PeerEvent {
    uint8_t code = 0;
    PeerTable table;
};

ENUM(StatusCode, SecurityExceptionOnConnect = 1022, ExceptionOnConnect = 1023, Connect = 1024, Disconnect = 1025,
     Exception = 1026, SendError = 1030, ExceptionOnReceive = 1039, TimeoutDisconnect = 1040,
     DisconnectByServerTimeout = 1041, DisconnectByServerUserLimit = 1042, DisconnectByServerLogic = 1043,
     DisconnectByServerReasonUnknown = 1044, EncryptionEstablished = 1048, EncryptionFailedToEstablish = 1049)

ENUM(DebugLevel, OFF = 0, ERROR = 1, WARNING = 2, INFO = 3, ALL = 5)

enum class PeerState : uint8_t {
    Disconnected = 0,
    Connecting = 1,
    Connected = 3,
    Disconnecting = 4,
    InitializingApplication = 10
};

// Hears what a peer has to tell, in the order it arrived and only from inside the peer's `Service`.
class GamePeerListener {
public:
    virtual void DebugReturn(DebugLevel level, const std::string& message) = 0;
    virtual void OnOperationResponse(const PeerResponse& response) = 0;
    virtual void OnStatusChanged(StatusCode statusCode) = 0;
    virtual void OnEvent(const PeerEvent& eventData) = 0;

protected:
    ~GamePeerListener() = default;
};

enum class PeerTransport { Tcp, Udp };

// One connection to a server. Made for a single attempt: a new connection takes a new peer. A handler may
// disconnect the peer or let go of it in the middle of `Service`; nothing is reported after either.
class GamePeer {
public:
    // None when this program has no such transport.
    static std::shared_ptr<GamePeer> create(GamePeerListener& listener, PeerTransport transport);
    using Maker = std::function<std::shared_ptr<GamePeer>(GamePeerListener&, PeerTransport)>;
    static void setMaker(Maker maker);

    virtual ~GamePeer() = default;

    // `address` is "host:port". True when the attempt has begun: its outcome is a status, never told from in here.
    virtual bool Connect(const std::string& address, const std::string& application) = 0;

    // Once a frame: moves data and runs the listener's callbacks.
    virtual void Service() = 0;

    // After `Connect` (1024). Answered by `EncryptionEstablished` or `EncryptionFailedToEstablish`.
    virtual bool EstablishEncryption() = 0;

    // False when the request can't go out. An encrypted one is refused until the encryption is established.
    virtual bool Send(const PeerRequest& request, bool reliable, uint8_t channel, bool encrypted) = 0;

    virtual PeerState State() const = 0;

    // For transports that work in a thread of their own.
    virtual void StopThread() {}
    virtual void Disconnect() = 0;

    int WarningSize = 100;  // more messages than this waiting for one `Service` are worth a warning
};

}  // namespace engine
