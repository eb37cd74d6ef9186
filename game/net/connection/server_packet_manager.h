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

// The requests on their way, in the order they were made, and the two timers that turn silence into a way out: one for
// answers, in game time, and one for the internet, in real time. Both ways lead to the title.
class cServerPacketManager {
public:
    void AddPacket(Protocol protocolType, std::string value, PhotonCallBack callBackMsg);
    // Takes out the oldest request of that id that can be answered. The others go on waiting from now.
    std::optional<ServerPacketMsg> DelPacket(Protocol type);
    // Offers each request that has not gone out yet; `send` tells whether it did.
    void SendHeld(const std::function<bool(const ServerPacketMsg&)>& send);

    // For a new connection: stops the timers, and gives up the answers of the former one.
    void Init();
    void StartResponseTimer() { isTimerStart = true; }
    void StartOfflineTimer() { isServerDisconnectTimeOutRaiting = true; }
    void StopOfflineTimer();

    // Once a frame.
    void UpdateTimer();
    void UpdateServerDisconnectTimer();

private:
    void RestartResponseTimer(bool start);

    std::list<ServerPacketMsg> m_ServerPacketList;
    bool isTimerStart = false;
    float curTime = 0;
    bool isServerDisconnectTimeOutRaiting = false;
    float curTimeOutDisconnectingTime = 0;
};

}  // namespace zorvane
