/*
 * Keeps requests in one list from the moment they are made until they are answered or forgotten. A
 * request enters as Held, becomes Sent once the send callback accepts it, and becomes Lost if a
 * new connection starts before its answer.
 */
#include "game/net/connection/server_packet_manager.h"

#include <algorithm>

namespace zorvane {

void cServerPacketManager::AddPacket(Protocol protocolType, std::string value, PhotonCallBack callBackMsg) {
    m_ServerPacketList.push_back({protocolType, std::move(value), std::move(callBackMsg)});
}

// Answers carry only the protocol id, so the oldest Sent request with that id gets the answer: of
// two alike, the first made is served first. Held and Lost ones are passed over.
std::optional<ServerPacketMsg> cServerPacketManager::DelPacket(Protocol type) {
    const auto packet = std::ranges::find_if(m_ServerPacketList, [type](const ServerPacketMsg& waiting) {
        return waiting.m_ProtocalID == type && waiting.stage == ServerPacketMsg::Stage::Sent;
    });
    if (packet == m_ServerPacketList.end()) return std::nullopt;
    std::optional<ServerPacketMsg> answered = std::move(*packet);
    m_ServerPacketList.erase(packet);
    return answered;
}

// A refused request stays Held and does not stop the loop, so a later one may go out before it.
void cServerPacketManager::SendHeld(const std::function<bool(const ServerPacketMsg&)>& send) {
    for (ServerPacketMsg& packet : m_ServerPacketList)
        if (packet.stage == ServerPacketMsg::Stage::Held && send(packet)) packet.stage = ServerPacketMsg::Stage::Sent;
}

// Held requests keep their stage and can still go out over the new connection.
void cServerPacketManager::Init() {
    for (ServerPacketMsg& packet : m_ServerPacketList)
        if (packet.stage == ServerPacketMsg::Stage::Sent) packet.stage = ServerPacketMsg::Stage::Lost;
}

void cServerPacketManager::Forget(Protocol type) {
    std::erase_if(m_ServerPacketList, [type](const ServerPacketMsg& packet) { return packet.m_ProtocalID == type; });
}

bool cServerPacketManager::holdsAny() const {
    return std::ranges::count(m_ServerPacketList, ServerPacketMsg::Stage::Held, &ServerPacketMsg::stage) > 0;
}

}  // namespace zorvane
