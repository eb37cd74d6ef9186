#pragma once

#include <string>

#include "engine/sound/clip.h"

struct _Mix_Music;

namespace engine {

// The sound device. A long clip is decoded while it plays; there is room for one such at a time, the music.
class Speakers {
public:
    explicit Speakers(int bufferSize);
    ~Speakers();

    bool open() const { return m_open; }
    int bufferSize() const { return m_bufferSize; }
    // The channel it plays on, -1 when there is none left. It frees its channel when it has come to its end.
    int play(const std::shared_ptr<SoundClip>& clip, bool loop, float volume);
    void setVolume(int channel, float volume);
    void pause(int channel, bool paused);
    void stop(int channel);

private:
    bool playMusic(const std::shared_ptr<SoundClip>& clip, bool loop);

    int m_bufferSize;
    bool m_open;
    float m_turnedDown = 1;  // belongs to the device's thread
    _Mix_Music* m_music = nullptr;
    std::shared_ptr<SoundClip> m_musicClip;  // read from while it plays
};

}  // namespace engine
