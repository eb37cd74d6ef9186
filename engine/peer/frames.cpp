/*
 * Turns messages into frames and back. `frameOf` writes one, and `FrameReader::next` cuts them one
 * at a time from the front of a `ByteQueue`. The helpers each take a piece off a view and leave it
 * shorter, so parsing is a chain of takes that ends at the first failure. Both directions must
 * agree on the order and width of the fields.
 */
#include "engine/peer/frames.h"

namespace engine {

namespace {

// These values go over the wire, so their order is part of the format.
enum class ValueType : uint8_t { Number, Text };

template <class T>
void put(std::string& bytes, T value) {
    // Lowest byte first: an `int16_t` of -2 becomes FE FF.
    for (size_t i = 0; i < sizeof(T); ++i) bytes += static_cast<char>(static_cast<uint64_t>(value) >> (8 * i));
}

template <class T>
bool take(std::string_view& bytes, T& value) {
    if (bytes.size() < sizeof(T)) return false;
    uint64_t number = 0;
    // Without the cast to `uint8_t`, a byte above 7F could count as negative and spoil the higher
    // bits.
    for (size_t i = 0; i < sizeof(T); ++i) number |= uint64_t{static_cast<uint8_t>(bytes[i])} << (8 * i);
    value = static_cast<T>(number);
    bytes.remove_prefix(sizeof(T));
    return true;
}

bool takeText(std::string_view& bytes, std::string& text) {
    uint32_t length = 0;
    // Compared with what is left after the length's own four bytes, before anything is copied.
    if (!take(bytes, length) || length > bytes.size()) return false;
    text = bytes.substr(0, length);
    bytes.remove_prefix(length);
    return true;
}

bool takeEntry(std::string_view& bytes, PeerTable& table) {
    uint8_t key = 0;
    ValueType type{};
    if (!take(bytes, key) || !take(bytes, type)) return false;
    auto [entry, isNew] = table.try_emplace(key);
    // A key that comes twice makes the whole message malformed.
    if (!isNew) return false;
    switch (type) {
        case ValueType::Number:
            return take(bytes, entry->second.emplace<int32_t>());
        case ValueType::Text:
            return takeText(bytes, entry->second.emplace<std::string>());
    }
    // Reached by a type byte that is neither of the two, since `take` casts whatever it finds.
    return false;
}

bool parse(std::string_view payload, PeerMessage& message) {
    // Relies on `Event` being the last of the types.
    if (!take(payload, message.type) || message.type > MessageType::Event) return false;
    if (!take(payload, message.code) || !take(payload, message.returnCode)) return false;
    while (!payload.empty()) {
        if (!takeEntry(payload, message.table)) return false;
    }
    return true;
}

}  // namespace

void ByteQueue::drop(size_t count) {
    m_taken += count;
    // Moves the rest forward only when at least half is used up, so small drops stay cheap. Of 100
    // bytes, dropping 30 moves nothing; dropping 20 more does.
    if (m_taken * 2 < m_bytes.size()) return;
    m_bytes.erase(0, m_taken);
    m_taken = 0;
}

std::string ByteQueue::takeAll() {
    drop(0);
    // Copied before the reset, because the view points into `m_bytes`.
    std::string all(view());
    *this = {};
    return all;
}

std::string frameOf(const PeerMessage& message) {
    std::string frame;
    // Holds the place of the length, which is known only at the end.
    put(frame, uint32_t{0});
    const size_t start = frame.size();
    put(frame, message.type);
    put(frame, message.code);
    put(frame, message.returnCode);
    for (const auto& [key, value] : message.table) {
        put(frame, key);
        if (const auto* number = std::get_if<int32_t>(&value)) {
            put(frame, ValueType::Number);
            put(frame, *number);
        } else {
            const std::string& text = std::get<std::string>(value);
            // Checked before the size is cut to 32 bits; the sum of all entries is checked at the
            // end.
            if (text.size() > kMaxPayload) return {};
            put(frame, ValueType::Text);
            put(frame, static_cast<uint32_t>(text.size()));
            frame += text;
        }
    }
    std::string length;
    put(length, static_cast<uint32_t>(frame.size() - start));
    // A message without entries has a payload of 4 bytes, so its frame is 04 00 00 00 and those 4,
    // 8 in all.
    return frame.size() - start > kMaxPayload ? std::string() : frame.replace(0, start, length);
}

std::optional<PeerMessage> FrameReader::next() {
    std::string_view bytes = m_bytes.view();
    uint32_t length = 0;
    // Shortens only the local view, so an incomplete frame stays whole in the queue.
    if (m_malformed || !take(bytes, length)) return {};
    // Judged from the length alone, without waiting for such a payload to arrive.
    m_malformed = length > kMaxPayload;
    if (m_malformed || bytes.size() < length) return {};

    PeerMessage message;
    m_malformed = !parse(bytes.substr(0, length), message);
    if (m_malformed) return {};
    // Only now, since parsing reads from the queue's own bytes.
    m_bytes.drop(sizeof length + length);
    return message;
}

}  // namespace engine
