/*
 * Plays short clips, decoded whole, on 32 mixing channels, and streams one long clip as
 * SDL_mixer's music, which callers address as one more channel. Decoded sound is kept in its clip
 * for the next time, while the music's clip is held here for as long as its bytes may be read. The
 * mixed sum passes through `limit` before it reaches the device.
 */
#include "engine/sound/speakers.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <span>

#include "engine/base/log.h"

namespace engine {
namespace {

constexpr int channelCount = 32;
// Ordinary channels are 0 to 31, so 32 can't be mistaken for one.
constexpr int musicChannel = channelCount;
constexpr float longClip = 15;  // seconds

int level(float volume) { return static_cast<int>(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME + 0.5f); }

// Many sounds at once stay below what the device can play: their sum is turned down at once, and soon up again.
void limit(void* turnedDown, Uint8* bytes, int size) {
    constexpr float loudest = 0.95f, recovery = 1 / 20000.0f;
    float& share = *static_cast<float*>(turnedDown);
    for (float& sample : std::span(reinterpret_cast<float*>(bytes), static_cast<size_t>(size) / sizeof(float))) {
        // A sample of 1.9 brings the share down to 0.95 / 1.9 = 0.5 at once, and so comes out at
        // 0.95. From there it takes 10000 quiet samples to climb back to 1.
        share = std::min({1.0f, share + recovery, loudest / std::max(std::abs(sample), loudest)});
        sample *= share;
    }
}

// The stream reads the string's own memory, which must stay in place until the stream is closed.
SDL_RWops* stream(const std::string& bytes) { return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())); }

}  // namespace

Speakers::Speakers(int bufferSize)
    : m_bufferSize(bufferSize),
      m_open(SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_F32SYS, 2, bufferSize) == 0) {
    if (!m_open) {
        logWarning(std::string("There is no sound: ") + SDL_GetError());
        return;
    }
    Mix_AllocateChannels(channelCount);
    Mix_SetPostMix(limit, &m_turnedDown);
}

Speakers::~Speakers() {
    if (m_open) {
        stop(musicChannel);
        Mix_HaltChannel(-1);
        Mix_CloseAudio();
    }
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

int Speakers::play(const std::shared_ptr<SoundClip>& clip, bool loop, float volume) {
    int channel = musicChannel;
    // Music under way, even paused, keeps its place. A long clip that can't be the music, or fails
    // as such, is decoded whole like a short one.
    if (clip->m_length < longClip || Mix_PlayingMusic() || !playMusic(clip, loop)) {
        Mix_Chunk*& decoded = clip->m_decoded;
        if (!decoded) decoded = Mix_LoadWAV_RW(stream(clip->m_bytes), 1);
        if (!decoded) logOnce(LogLevel::Warning, "sound " + clip->m_name + ": " + SDL_GetError());
        channel = decoded ? Mix_PlayChannel(-1, decoded, loop ? -1 : 0) : -1;
    }
    if (channel >= 0) setVolume(channel, volume);
    return channel;
}

bool Speakers::playMusic(const std::shared_ptr<SoundClip>& clip, bool loop) {
    stop(musicChannel);
    m_music = Mix_LoadMUS_RW(stream(clip->m_bytes), 1);
    m_musicClip = clip;
    return m_music && Mix_PlayMusic(m_music, loop ? -1 : 0) == 0;
}

void Speakers::setVolume(int channel, float volume) {
    channel == musicChannel ? Mix_VolumeMusic(level(volume)) : Mix_Volume(channel, level(volume));
}

void Speakers::pause(int channel, bool paused) {
    if (channel == musicChannel)
        paused ? Mix_PauseMusic() : Mix_ResumeMusic();
    else
        paused ? Mix_Pause(channel) : Mix_Resume(channel);
}

void Speakers::stop(int channel) {
    if (channel != musicChannel) {
        Mix_HaltChannel(channel);
    } else if (m_music) {
        // Freeing also halts the music, so its clip may be let go only afterwards.
        Mix_FreeMusic(m_music);
        m_music = nullptr;
        m_musicClip.reset();
    }
}

}  // namespace engine
