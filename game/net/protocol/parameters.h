#pragma once

// The one operation that carries every request and its answer between client and server.

#include "engine/peer/game_peer.h"
#include "game/net/protocol/vocabulary.h"

namespace zorvane {

constexpr uint8_t keyOf(ParameterCode code) { return static_cast<uint8_t>(code); }

// None when it is missing or of another kind.
template <class T>
const T* parameter(const engine::PeerTable& table, ParameterCode code) {
    return engine::find<T>(table, keyOf(code));
}

inline engine::PeerRequest requestOf(Protocol protocol, std::string body) {
    return {static_cast<uint8_t>(OperationCode::Carrier),
            {{keyOf(ParameterCode::ProtocolId), static_cast<int32_t>(protocol)},
             {keyOf(ParameterCode::ProtocolBody), std::move(body)}}};
}

inline engine::PeerResponse responseOf(Protocol protocol, ResponseResult result, std::string body) {
    return {static_cast<uint8_t>(OperationCode::Carrier), static_cast<int16_t>(result),
            requestOf(protocol, std::move(body)).table};
}

inline engine::PeerEvent eventOf(EventCode event, std::string body) {
    return {static_cast<uint8_t>(EventCode::InformEventData),
            {{keyOf(ParameterCode::EventCode), static_cast<int32_t>(event)},
             {keyOf(ParameterCode::EventBody), std::move(body)}}};
}

}  // namespace zorvane
