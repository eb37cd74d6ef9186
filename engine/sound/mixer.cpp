/*
 * Keeps the sounds under way as voices and moves them on by the seconds stepped; speakers, if
 * there are any, only follow. Sources add and remove voices, and a voice gets its channel in
 * `sound` once its delay is over. Volumes are worked out anew at each step, so changes to a source
 * or group need no call. Voices point to their source, whose destructor removes them, so a mixer
 * must outlive its sources.
 */
#include "engine/sound/mixer.h"

#include "engine/sound/speakers.h"

namespace engine {

namespace {
Mixer* s_mixer = nullptr;
}

Mixer& mixer() {
    if (!s_mixer) throw std::logic_error("there is no mixer");
    return *s_mixer;
}

Mixer::Mixer(Output output, int bufferSize) : m_former(std::exchange(s_mixer, this)) {
    if (output == Audible) openSpeakers(bufferSize);
}

Mixer::~Mixer() {
    // Mixers may go in any order: this finds the pointer that leads here, be it `s_mixer` or a
    // newer mixer's `m_former`. If A, B and C were made in turn and B goes, C then leads to A.
    Mixer** link = &s_mixer;
    while (*link != this) link = &(*link)->m_former;
    *link = m_former;
}

// The groups are in a list so that references and the sources' pointers stay valid when another is
// added.
MixerGroup& Mixer::group(std::string_view name) {
    const auto known = std::ranges::find(m_groups, name, &MixerGroup::name);
    return known != m_groups.end() ? *known : m_groups.emplace_back(MixerGroup{std::string(name)});
}

void Mixer::setBufferSize(int samples) {
    if (!m_speakers || m_speakers->bufferSize() == samples) return;
    // The voices' channel numbers belong to the old speakers and mean nothing to the new ones.
    m_voices.clear();
    m_speakers.reset();  // the device can be open only once
    openSpeakers(samples);
}

void Mixer::openSpeakers(int bufferSize) {
    m_speakers = std::make_unique<Speakers>(bufferSize);
    if (!m_speakers->open()) m_speakers.reset();
}

void Mixer::pause(bool paused) {
    if (std::exchange(m_paused, paused) == paused) return;
    for (const Voice& voice : m_voices) holdBack(voice);
}

// Either pause is enough to hold a channel, so ending one doesn't undo the other.
void Mixer::holdBack(const Voice& voice) {
    if (m_speakers && voice.channel >= 0) m_speakers->pause(voice.channel, m_paused || voice.source->m_paused);
}

void Mixer::step(float seconds) {
    if (m_paused) return;
    for (Voice& voice : m_voices) {
        if (voice.source->m_paused) continue;
        const bool waited = voice.delay > 0;
        voice.delay -= seconds;
        if (voice.delay > 0) continue;
        // A voice whose delay ends within a step has already played for the rest of it: 0.5
        // seconds left and a step of 0.75 give a position of 0.25.
        voice.position += waited ? -voice.delay : seconds;
        voice.delay = 0;
        if (waited) sound(voice);
        if (m_speakers && voice.channel >= 0) m_speakers->setVolume(voice.channel, loudness(voice));
    }
    // What the speakers still hold of it may ring out.
    std::erase_if(m_voices, [](const Voice& voice) { return !voice.loop && voice.position >= voice.clip->length(); });
}

std::vector<std::string> Mixer::heard() const {
    std::vector<std::string> names;
    for (const Voice& voice : m_voices)
        if (voice.delay <= 0 && loudness(voice) > 0) names.push_back(voice.clip->name());
    return names;
}

void Mixer::start(Voice voice) {
    m_voices.push_back(std::move(voice));
    if (m_voices.back().delay <= 0) sound(m_voices.back());
}

void Mixer::sound(Voice& voice) {
    if (!m_speakers) return;
    const int channel = m_speakers->play(voice.clip, voice.loop, loudness(voice));
    // The speakers may have come to a sound's end before the clock here did, and have given its channel away.
    for (Voice& other : m_voices)
        if (other.channel == channel) other.channel = -1;
    // Set after the loop, which would otherwise take the number from this voice too.
    voice.channel = channel;
    // A one-shot may start while its source or the mixer is paused, and must then wait.
    holdBack(voice);
}

template <class Which>
void Mixer::stop(const Which& which) {
    std::erase_if(m_voices, [&](const Voice& voice) {
        const bool ends = which(voice);
        if (ends && m_speakers && voice.channel >= 0) m_speakers->stop(voice.channel);
        return ends;
    });
}

float Mixer::loudness(const Voice& voice) const {
    const SoundSource& source = *voice.source;
    return source.mute ? 0 : voice.volume * source.volume * (source.group ? source.group->volume : 1);
}

void SoundSource::setClip(std::shared_ptr<SoundClip> clip) {
    if (clip == m_clip) return;
    m_mixer.stop([this](const Mixer::Voice& voice) { return voice.source == this && !voice.once; });
    m_clip = std::move(clip);
}

void SoundSource::play(float delay) {
    m_mixer.stop([this](const Mixer::Voice& voice) { return voice.source == this && !voice.once; });
    // Comes before the new voice starts, which would otherwise be held back; it also lets paused
    // one-shots go on.
    pause(false);
    if (m_clip) m_mixer.start({.source = this, .clip = m_clip, .loop = loop, .delay = delay});
}

void SoundSource::playOnce(std::shared_ptr<SoundClip> clip, float ownVolume) {
    // `once` keeps the voice from being ended by `setClip` and `play`.
    if (clip) m_mixer.start({.source = this, .clip = std::move(clip), .volume = ownVolume, .once = true});
}

void SoundSource::stop() {
    m_mixer.stop([this](const Mixer::Voice& voice) { return voice.source == this; });
    m_paused = false;
}

void SoundSource::pause(bool paused) {
    if (m_paused == paused) return;
    m_paused = paused;
    for (const Mixer::Voice& voice : m_mixer.m_voices)
        if (voice.source == this) m_mixer.holdBack(voice);
}

bool SoundSource::isPlaying() const {
    return !m_paused &&
           std::ranges::any_of(m_mixer.m_voices, [this](const Mixer::Voice& voice) { return voice.source == this; });
}

}  // namespace engine
