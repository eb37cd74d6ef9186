#pragma once

#include <memory>
#include <string>
#include <string_view>

struct Mix_Chunk;

namespace engine {

// A sound as it was stored: WAV or Ogg Vorbis. Its length is known at once; it is decoded when first heard.
class SoundClip {
public:
    // None, and a line in the log, when the bytes hold no sound.
    static std::shared_ptr<SoundClip> read(std::string bytes, std::string name);

    ~SoundClip();
    const std::string& name() const { return m_name; }
    float length() const { return m_length; }  // seconds

private:
    friend class Speakers;
    SoundClip(std::string bytes, std::string name, float length);

    std::string m_bytes;
    std::string m_name;
    float m_length;
    Mix_Chunk* m_decoded = nullptr;
};

}  // namespace engine
