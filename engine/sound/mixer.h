#pragma once

#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/fields.h"
#include "engine/sound/clip.h"

namespace engine {

class SoundSource;
class Speakers;

struct MixerGroup {
    std::string name;
    float volume = 1;  // of all its sources
    FIELDS(MixerGroup, void, name, volume)
};

// Plays what its sources ask for. What is playing, and for how long, follows from the seconds stepped alone, so that a
// run without a sound device goes the same way.
class Mixer {
public:
    enum Output { Silent, Audible };

    // Without a sound device an audible mixer is silent, which is logged.
    explicit Mixer(Output output, int bufferSize = 2048);
    ~Mixer();
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    // Made when first asked for.
    MixerGroup& group(std::string_view name);
    // In samples; a shorter buffer is heard sooner. Playing sounds end.
    void setBufferSize(int samples);
    // Once a frame, in real seconds.
    void step(float seconds);
    // All at once, while nobody sees the program.
    void pause(bool paused);
    // The clips under way, the oldest first, but for those without any volume.
    std::vector<std::string> heard() const;

private:
    friend class SoundSource;

    // One sound under way.
    struct Voice {
        SoundSource* source;
        std::shared_ptr<SoundClip> clip;
        float volume = 1;   // its own, beside that of the source
        bool once = false;  // beside the source's clip
        bool loop = false;
        float delay = 0;
        float position = 0;
        int channel = -1;  // of the speakers, once it can be heard
    };

    void openSpeakers(int bufferSize);
    void start(Voice voice);
    void sound(Voice& voice);
    template <class Which>
    void stop(const Which& which);
    float loudness(const Voice& voice) const;
    void holdBack(const Voice& voice);

    std::unique_ptr<Speakers> m_speakers;  // none when silent
    bool m_paused = false;
    std::list<MixerGroup> m_groups;
    std::vector<Voice> m_voices;
    Mixer* m_former;
};

// The one in use: the newest alive.
Mixer& mixer();

// Plays one clip, and any number of one-shots beside it. Stops with its owner.
class SoundSource {
public:
    explicit SoundSource(Mixer& mixer) : m_mixer(mixer) {}
    ~SoundSource() { stop(); }
    SoundSource(const SoundSource&) = delete;
    SoundSource& operator=(const SoundSource&) = delete;

    // These are heard at once, also by what is playing.
    MixerGroup* group = nullptr;
    float volume = 1;
    bool mute = false;
    bool loop = false;

    const std::shared_ptr<SoundClip>& clip() const { return m_clip; }
    // Another clip ends the one that plays.
    void setClip(std::shared_ptr<SoundClip> clip);

    // From the beginning, after a delay in seconds.
    void play(float delay = 0);
    void playOnce(std::shared_ptr<SoundClip> clip, float ownVolume = 1);
    // One-shots too.
    void stop();
    void pause(bool paused);
    // Also while it waits for its delay; not while paused.
    bool isPlaying() const;

private:
    friend class Mixer;

    Mixer& m_mixer;
    std::shared_ptr<SoundClip> m_clip;
    bool m_paused = false;
};

}  // namespace engine
