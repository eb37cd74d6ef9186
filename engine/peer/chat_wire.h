#pragma once

#include "engine/peer/game_peer.h"

// What a chat peer and its hub say to each other. The hub answers a request with an event of the same code.
namespace engine {

// Above the codes of other services, so that one port can serve them all.
enum class ChatCode : uint8_t { Enter = 240, Subscribe, Unsubscribe, Publish, Whisper, Befriend, Status };

struct ChatPacket {
    ChatCode code{};
    std::string channel = {};
    std::string user = {};  // who enters, is whispered to, or has spoken
    std::string text = {};  // at the entry: the proof
    int number = 0;         // asked: messages of history; answered: 1 when it is granted

    // What is missing reads as empty.
    static ChatPacket read(uint8_t code, const PeerTable& table) {
        const auto value = [&]<class T>(uint8_t key, T missing) {
            const T* found = find<T>(table, key);
            return found ? *found : missing;
        };
        const std::string none;
        return {ChatCode(code), value(0, none), value(1, none), value(2, none), value(3, int32_t())};
    }
    template <class RequestOrEvent>
    RequestOrEvent as() const {
        return {static_cast<uint8_t>(code), {{0, channel}, {1, user}, {2, text}, {3, number}}};
    }
};

}  // namespace engine
