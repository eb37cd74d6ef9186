#pragma once

#include <functional>
#include <list>
#include <optional>
#include <string>

#include "engine/objects/callbacks.h"

namespace zorvane {

enum class Protocol : int;

// What a request is answered with: the server's result, the protocol id and the body as JSON.
using PhotonCallBack = engine::Action<int, int, const std::string&>;

// A request that waits for its answer.
struct ServerPacketMsg {
    // A lost one was sent over a connection that has ended. It is not repeated, since the server may have carried it
    // out; the response timer leads out of the wait.
    enum class Stage { Held, Sent, Lost };

    Protocol m_ProtocalID{};
    std::string m_JsonData;
    PhotonCallBack m_Listener;
    Stage stage = Stage::Held;
};

// The requests on their way, in the order they were made.
class cServerPacketManager {
public:
    void AddPacket(Protocol protocolType, std::string value, PhotonCallBack callBackMsg);
    // Takes out the oldest request of that id that can be answered.
    std::optional<ServerPacketMsg> DelPacket(Protocol type);
    // Offers each request that has not gone out yet; `send` tells whether it did.
    void SendHeld(const std::function<bool(const ServerPacketMsg&)>& send);

    // For a new connection: gives up the answers of the former one.
    void Init();
    // Nobody waits for these any more.
    void Forget(Protocol type);
    bool empty() const { return m_ServerPacketList.empty(); }
    // Whether some have not gone out yet.
    bool holdsAny() const;

private:
    std::list<ServerPacketMsg> m_ServerPacketList;
};

}  // namespace zorvane
