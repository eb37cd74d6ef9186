#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/peer/game_peer.h"

namespace engine {

// What both ends of a connection say to each other. `Hello` carries the application's name under key 0.
enum class MessageType : uint8_t { Hello, Welcome, Encrypt, Request, Response, Event };

struct PeerMessage {
    MessageType type = MessageType::Hello;
    uint8_t code = 0;
    int16_t returnCode = 0;
    PeerTable table;
};

// Bytes that come in at the back and leave at the front.
class ByteQueue {
public:
    void append(std::string_view bytes) { m_bytes.append(bytes); }
    std::string_view view() const { return std::string_view(m_bytes).substr(m_taken); }
    void drop(size_t count);
    std::string takeAll();

private:
    std::string m_bytes;
    size_t m_taken = 0;
};

// A frame is its payload's length in 32 bits, then the payload: type, code, 16 bits of return code, and entries of
// a key, a type and a value until it ends. Numbers are little-endian.
constexpr size_t kMaxPayload = 4 << 20;

// The message as one frame; empty when it is too large to be sent.
std::string frameOf(const PeerMessage& message);

// Cuts what arrives back into messages.
class FrameReader {
public:
    void append(std::string_view bytes) { m_bytes.append(bytes); }
    // Whether it holds a message for sure, so that the rest can wait.
    bool isFull() const { return m_bytes.view().size() >= sizeof(uint32_t) + kMaxPayload; }
    std::optional<PeerMessage> next();
    // True once something came that is no frame; nothing is read after that.
    bool malformed() const { return m_malformed; }
    // What has come after the last message that was read.
    std::string takeRest() { return m_bytes.takeAll(); }

private:
    ByteQueue m_bytes;
    bool m_malformed = false;
};

}  // namespace engine
