/*
 * Finds a sound's length from a few fields of its WAV or Ogg Vorbis bytes, without decoding them.
 * Each format's reader gives 0 for bytes that aren't its own, so `read` takes the larger result
 * and makes a clip only above 0.
 */
#include "engine/sound/clip.h"

#include <SDL_mixer.h>

#include "engine/base/log.h"

namespace engine {
namespace {

// Copies, since `at` may be unaligned. A number reaching past the end reads as 0.
template <class T>
T numberAt(std::string_view bytes, size_t at) {
    T value{};
    if (at + sizeof(T) <= bytes.size()) std::memcpy(&value, bytes.data() + at, sizeof(T));
    return value;
}

// 0 when the bytes are no sound of that kind.
float waveLength(std::string_view bytes) {
    if (bytes.size() < 12 || !bytes.starts_with("RIFF") || bytes.substr(8, 4) != "WAVE") return 0;
    uint32_t bytesPerSecond = 0;
    for (size_t at = 12; at + 8 <= bytes.size();) {
        const std::string_view kind = bytes.substr(at, 4);
        const size_t size = numberAt<uint32_t>(bytes, at + 4);
        // The byte rate lies 8 bytes into the chunk's body, behind its 8-byte header.
        if (kind == "fmt ") bytesPerSecond = numberAt<uint32_t>(bytes, at + 16);
        if (kind == "data" && bytesPerSecond > 0) {
            // The stated size may exceed what is there, so the shorter counts: 88200 bytes at
            // 176400 a second last 0.5 seconds.
            return static_cast<float>(std::min(size, bytes.size() - at - 8)) / static_cast<float>(bytesPerSecond);
        }
        // Bodies are padded to even sizes: one of 5 bytes moves on by 8 + 5 + 1 = 14.
        at += 8 + size + size % 2;
    }
    return 0;
}

// The last page tells how many samples there are.
float vorbisLength(std::string_view bytes) {
    const size_t head = bytes.substr(0, 200).find("\x01vorbis"), last = bytes.rfind("OggS");
    if (!bytes.starts_with("OggS") || head == bytes.npos) return 0;
    const auto rate = numberAt<uint32_t>(bytes, head + 12);
    const auto samples = numberAt<int64_t>(bytes, last + 6);
    return rate > 0 && samples > 0 ? static_cast<float>(samples) / static_cast<float>(rate) : 0;
}

}  // namespace

std::shared_ptr<SoundClip> SoundClip::read(std::string bytes, std::string name) {
    const float length = std::max(waveLength(bytes), vorbisLength(bytes));
    if (length > 0) return std::shared_ptr<SoundClip>(new SoundClip(std::move(bytes), std::move(name), length));
    logWarning("sound " + name + ": neither a WAV nor an Ogg Vorbis file");
    return nullptr;
}

SoundClip::SoundClip(std::string bytes, std::string name, float length)
    : m_bytes(std::move(bytes)), m_name(std::move(name)), m_length(length) {}

SoundClip::~SoundClip() {
    if (m_decoded) Mix_FreeChunk(m_decoded);
}

}  // namespace engine
