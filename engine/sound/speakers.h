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
    // The channel it plays on, -1 when there is none left. The clip must live until `stop`.
    int play(SoundClip& clip, bool loop, float volume);
    void setVolume(int channel, float volume);
    void pause(int channel, bool paused);
    void stop(int channel);

private:
    bool playMusic(const SoundClip& clip, bool loop);

    int m_bufferSize;
    bool m_open;
    _Mix_Music* m_music = nullptr;
};

}  // namespace engine
