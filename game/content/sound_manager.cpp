/*
 * Plays effects and music through four sources: music, one-shot effects, looping effects and
 * interface one-shots. An effect is asked for by type and key, looked up in the tables that
 * `LoadSoundTable` fills, loaded on its first use and then started, with the clip kept in its row.
 * Music passes through routines that load it, fade out the old piece and start the new one;
 * `playingBGMName` already names the new piece while the old one fades. Every frame `update`
 * lowers or raises the music's mixer group around long interface sounds.
 */
#include "game/content/sound_manager.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/device/device.h"
#include "engine/widgets/taken_clicks.h"
#include "game/app/state/game_manager.h"
#include "game/content/sound_components.h"
#include "game/content/sound_records.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/tables/settings_records.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {

using engine::AssetPtr;
using engine::AssetType;
using engine::format;
using engine::Routine;

COMPONENT(SoundManager)

namespace {

// The player's choices are stored under these keys, so renaming one loses what was saved.
constexpr std::string_view KEY_BGM_VOLUME = "SETTING_BGM_VOLUME";
constexpr std::string_view KEY_SFX_VOLUME = "SETTING_SFX_VOLUME";
constexpr std::string_view KEY_BGM_MUTE = "SETTING_BGM_MUTE";
constexpr std::string_view KEY_SFX_MUTE = "SETTING_SFX_MUTE";
constexpr float kUsualVolume = 0.7f;

constexpr float soundOneShotPlayGapMin = 0.1f;
constexpr float kLongestLoop = 20;
constexpr float kFadeTime = 1;

// A long sound of the interface is a jingle, behind which the music steps back.
constexpr float kShortestJingle = 2;
constexpr float kBehindJingle = 0.3f;
constexpr float kStepBackTime = 0.5f;

// The groups with their volumes; all of them go through "Master".
void readMixer() {
    const AssetPtr data = engine::assets().load("StartLoading/Sound/ZVAudioMixer", AssetType::Text);
    const auto groups = data ? engine::fromJson<std::vector<engine::MixerGroup>>(data->bytes) : std::nullopt;
    if (!groups) return engine::logError("there is no audio mixer: all sounds play at their full volume");
    const auto master = std::ranges::find(*groups, "Master", &engine::MixerGroup::name);
    // Master is multiplied into each group here: with Master at 0.5, a group at 0.8 is set to 0.4.
    // Without a Master the groups keep their own values.
    const float all = master == groups->end() ? 1 : master->volume;
    for (const engine::MixerGroup& group : *groups) engine::mixer().group(group.name).volume = group.volume * all;
}

}  // namespace

SoundManager::Clip clipOf(const AssetPtr& asset) {
    // Callers need to test only the clip, as a missing asset and one of another type both give
    // null.
    if (!asset || asset->type != AssetType::Sound) return nullptr;
    return asset->decoded<engine::SoundClip>(
        [](const engine::Asset& sound) { return engine::SoundClip::read(sound.bytes, sound.name); });
}

// A row named "Hit" for character 7 gets the key "Hit_7". `playCharacter` builds its keys in the
// same way, so the two formats must change together.
std::string SoundBaseData::key() const {
    switch (variation) {
        case SoundVariation::CharacterId:
            return format("{0}_{1}", name, characterId);
        case SoundVariation::GenderType:
            return format("{0}_{1}", name, engine::enumName(gender));
        case SoundVariation::None:
            break;
    }
    return name;
}

SoundManager::SoundManager()
    : audioSourceForBGM(engine::mixer()),
      audioSourceForSFXOneShot(engine::mixer()),
      audioSourceForSFXLoop(engine::mixer()),
      m_interface(engine::mixer()) {}

SoundManager::~SoundManager() = default;

void SoundManager::created() {
    MonoSingleton::created();
    // This must come before the music group's volume is read below: `update` writes that group
    // from `m_musicVolume` every frame and would otherwise undo what the mixer file says.
    readMixer();
    audioSourceForBGM.group = &engine::mixer().group("BGM");
    m_musicVolume = audioSourceForBGM.group->volume;
    audioSourceForSFXOneShot.group = audioSourceForSFXLoop.group = m_interface.group = &engine::mixer().group("SFX");
    engine::world().part<engine::TakenClicks>().taken.connect(
        this, [](const engine::Object& widget) { playCommonSound(widget, eSoundTrigger::OnClick); });
    const engine::Settings& settings = engine::device().settings;
    // The setters also write to the settings, so the usual volume is stored on the first start.
    SetVolumeGlobalSFX(settings.getFloat(KEY_SFX_VOLUME, kUsualVolume));
    SetVolumeGlobalBGM(settings.getFloat(KEY_BGM_VOLUME, kUsualVolume));
    SetMuteSFX(settings.getInt(KEY_SFX_MUTE) == 1);
    SetMuteBGM(settings.getInt(KEY_BGM_MUTE) == 1);
}

void SoundManager::update() {
    // The share moves by at most 1 in half a second, so stepping back from 1 to 0.3 takes 0.35
    // seconds. Unscaled time keeps this going at any speed of the game.
    const float step = engine::unscaledFrameTime() / kStepBackTime;
    const float aim = engine::realTime() < m_jingleEnds ? kBehindJingle : 1;
    m_musicShare += std::clamp(aim - m_musicShare, -step, step);
    // The group is changed and not the source, whose own volume belongs to the player's setting
    // and the fade-out.
    audioSourceForBGM.group->volume = m_musicVolume * m_musicShare;
}

void SoundManager::SetVolumeGlobalSFX(float volume) {
    m_volumeGlobalSFX = volume;
    engine::device().settings.setFloat(KEY_SFX_VOLUME, volume);
}

void SoundManager::SetVolumeGlobalBGM(float volume) {
    m_volumeGlobalBGM = volume;
    engine::device().settings.setFloat(KEY_BGM_VOLUME, volume);
    // Music that has not started takes its volume in `CoSwitchBGM`. During a fade the next step
    // overwrites this value, unless it is 0, which ends the fade.
    if (audioSourceForBGM.isPlaying()) audioSourceForBGM.volume = volume;
}

void SoundManager::SetMuteSFX(bool mute) {
    audioSourceForSFXOneShot.mute = audioSourceForSFXLoop.mute = m_interface.mute = mute;
    engine::device().settings.setInt(KEY_SFX_MUTE, mute);
}

void SoundManager::SetMuteBGM(bool mute) {
    audioSourceForBGM.mute = mute;
    engine::device().settings.setInt(KEY_BGM_MUTE, mute);
}

Routine SoundManager::LoadSoundTable() {
    for (const auto& [type, name] :
         {std::pair(SoundType::UI, "sounddata/sounddata_ui"), std::pair(SoundType::SFX, "sounddata/sounddata_sfx"),
          std::pair(SoundType::Voice, "sounddata/sounddata_voice")}) {
        const auto read = [this, type](const AssetPtr& table) {
            if (table) ParseJson(type, table->bytes);
        };
        // The tables load one after another, and one that does not arrive leaves its sounds as
        // they were.
        co_await ZorvaneResourceStorage::LoadAssetAsync(name, AssetType::Text, read);
    }
}

void SoundManager::ParseJson(SoundType type, std::string_view text) {
    std::string why;
    const auto rows = engine::fromJson<std::vector<SoundBaseData>>(text, engine::Keys::Exact, &why);
    if (!rows) return engine::logError(format("the sound table {0} cannot be read: {1}", engine::enumName(type), why));
    // The table is built aside and swapped in whole at the end, so text that cannot be read leaves
    // the former sounds in place.
    Sounds sounds;
    for (const SoundBaseData& row : *rows) {
        // Without nameless rows an empty key matches nothing, which `playCommonSound` relies on to
        // stay silent.
        if (row.name.empty()) continue;
        // Rows with the same key become variants of one sound. Shared ownership lets a routine
        // that is loading a row keep it when the table is replaced.
        const SoundPtr& sound = sounds[row.key()].emplace_back(std::make_shared<SoundBaseData>(row));
        sound->isOfInterface = type == SoundType::UI;
    }
    m_sounds[static_cast<size_t>(type)] = std::move(sounds);
}

bool SoundManager::IsKnown(SoundType type, std::string_view key) const {
    return m_sounds[static_cast<size_t>(type)].contains(key);
}

void SoundManager::PlayUISound(std::string_view _soundName) { PlaySFX(SoundType::UI, _soundName, false); }
void SoundManager::PlayUISoundLoop(std::string_view _soundName) { PlaySFX(SoundType::UI, _soundName, true); }
void SoundManager::PlaySFXSound(std::string_view _soundName) { PlaySFX(SoundType::SFX, _soundName, false); }
void SoundManager::PlayVoiceSound(std::string_view _soundName) { PlaySFX(SoundType::Voice, _soundName, false); }

void SoundManager::PlaySFXSound_Character(std::string_view _soundName, const ZVInGameCharacterData& _charData) {
    playCharacter(SoundType::SFX, _soundName, _charData);
}

void SoundManager::PlayVoiceSound_Character(std::string_view _soundName, const ZVInGameCharacterData& _charData) {
    playCharacter(SoundType::Voice, _soundName, _charData);
}

void SoundManager::playCharacter(SoundType type, std::string_view name, const ZVInGameCharacterData& character) {
    const std::string own = format("{0}_{1}", name, character.charId);
    const std::string shared = format("{0}_{1}", name, engine::enumName(character.bodyGenderType));
    // For "Attack" and character 12 this tries "Attack_12", then "Attack_" with the gender's name,
    // then plain "Attack". If that is unknown too, `PlaySFX` does nothing.
    PlaySFX(type, IsKnown(type, own) ? own : IsKnown(type, shared) ? shared : name, false);
}

void SoundManager::PlaySFX(SoundType _soundType, std::string_view _soundName, bool _loop) {
    const Sounds& sounds = m_sounds[static_cast<size_t>(_soundType)];
    const auto found = sounds.find(_soundName);
    // Testing for power-save mode here also spares the loading of the clip. `PlaySFXAudioClip`
    // tests again, for clips that reach it directly or finish loading later.
    if (found == sounds.end() || GameManager::ins()->IsPowerSaveMode()) return;
    const std::vector<SoundPtr>& variants = found->second;
    // This relies on `whole` leaving out its upper bound: three variants must give 0, 1 or 2.
    const int chosen = variants.size() == 1 ? 0 : engine::globalRandom().whole(0, static_cast<int>(variants.size()));
    PlaySFX(variants[static_cast<size_t>(chosen)], _loop);
}

void SoundManager::PlaySFX(const SoundPtr& sound, bool loop) {
    // The first request only starts the loading, and `CoLoadAndPlay` comes back here once the clip
    // is there. A loop's routine is remembered so that `StopSFXLoop` can cancel it before it is
    // heard.
    if (!sound->clip) {
        const engine::RoutineHandle loading = run(CoLoadAndPlay(sound, loop));
        if (loop) m_loadingLoop = loading;
        return;
    }
    // Interface one-shots have their own source, which `PauseSFX` leaves alone. An interface loop
    // shares the source of the other loops and is paused with them.
    if (sound->isOfInterface && !loop)
        playOnce(m_interface, sound->clip, sound->volume);
    else
        PlaySFXAudioClip(sound->clip, sound->volume, loop);
    const float length = sound->clip->length();
    // A jingle of 3 seconds started at 10 ends the step back at 12.5, so the music is at full
    // volume again by 12.85, just before the jingle is over.
    if (sound->isOfInterface && length >= kShortestJingle) m_jingleEnds = engine::realTime() + length - kStepBackTime;
    onPlayed(sound->key());
}

Routine SoundManager::CoLoadAndPlay(SoundPtr sound, bool loop) {
    const auto keep = [sound](const AssetPtr& asset) { sound->clip = clipOf(asset); };
    co_await ZorvaneResourceStorage::LoadAssetAsync(sound->path, AssetType::Sound, keep, true);
    // After a failed load the clip is still null. Calling `PlaySFX` then would load it again
    // without end; as it is, only the next request tries once more.
    if (sound->clip) PlaySFX(sound, loop);
}

void SoundManager::PlaySFXAudioClip(const Clip& _audioClip, float _volume, bool _loop) {
    if (!_audioClip || GameManager::ins()->IsPowerSaveMode()) return;
    if (_loop) {
        // There is one source for loops, so a new loop takes the place of the one before.
        audioSourceForSFXLoop.setClip(_audioClip);
        audioSourceForSFXLoop.volume = m_volumeGlobalSFX * _volume;
        audioSourceForSFXLoop.loop = true;
        audioSourceForSFXLoop.play();
        m_loopEnd = run(CoEndLoop());
        return;
    }
    playOnce(audioSourceForSFXOneShot, _audioClip, _volume);
}

void SoundManager::playOnce(engine::SoundSource& source, const Clip& clip, float volume) {
    const double now = engine::gameTime(), realNow = engine::realTime();
    // An entry lapses as soon as either clock has passed it. Game time may stand still, and real
    // time then frees the clip; in a sped-up game the game clock gets there first.
    std::erase_if(playingSoundOneShotAudioClip,
                  [=](const Started& started) { return started.until <= now || started.untilReal <= realNow; });
    // The list serves both one-shot sources, so a clip just started on one is held back on the
    // other as well.
    if (std::ranges::find(playingSoundOneShotAudioClip, clip, &Started::clip) != playingSoundOneShotAudioClip.end())
        return;
    source.playOnce(clip, m_volumeGlobalSFX * volume);
    // A clip of 0.04 seconds may start again after 0.04, a longer one after 0.1.
    const float gap = std::min(soundOneShotPlayGapMin, clip->length());
    playingSoundOneShotAudioClip.push_back({clip, now + gap, realNow + gap});
}

Routine SoundManager::CoEndLoop() {
    co_await engine::seconds(kLongestLoop);
    StopSFXLoop();
}

void SoundManager::StopSFX() {
    audioSourceForSFXOneShot.stop();
    m_interface.stop();
    // The jingle has been cut off, so the music may rise again at once.
    m_jingleEnds = 0;
}

// Also one that is still being loaded.
void SoundManager::StopSFXLoop() {
    m_loadingLoop.stop();
    audioSourceForSFXLoop.stop();
}

void SoundManager::PauseSFX(bool _isPause) {
    audioSourceForSFXOneShot.pause(_isPause);
    audioSourceForSFXLoop.pause(_isPause);
}

std::string_view SoundManager::GetAssetName(std::string_view _assetPath) { return engine::lastPart(_assetPath); }

void SoundManager::PlayBGM(int _bgmId, float /*_volume*/, float _delay, bool _isStartLoading) {
    const Row<JBgmData> music = ZVTableJsonData::Instance().GetBgmData(_bgmId);
    if (!music) return;
    // An earlier request is dropped even if the piece asked for already plays: with A playing and
    // B loading, asking for A cancels B and lets A go on. An unknown id has returned before this
    // and changes nothing.
    m_loadingBGM.stop();
    // The last part of the path is compared with the name of the clip, so the two must agree for a
    // piece to be recognised.
    if (GetAssetName(music->FileName) != playingBGMName)
        m_loadingBGM = run(CoPlayBGM(music->FileName, _delay, _isStartLoading));
}

Routine SoundManager::CoPlayBGM(std::string path, float delay, bool isStartLoading) {
    AssetPtr asset;
    if (isStartLoading) {  // the log-in has its music before there is any bundle
        const engine::AssetRequest request = engine::assets().loadLater("StartLoading/Sound/" + path, AssetType::Sound);
        co_await engine::until([&request] { return request->done; });
        asset = request->asset;
    } else {
        co_await ZorvaneResourceStorage::LoadAssetAsync(
            path, AssetType::Sound, [&asset](const AssetPtr& loaded) { asset = loaded; }, true);
    }
    // If loading gave no clip, this call returns early and the present music goes on.
    PlayBGMAudioClip(clipOf(asset), delay, true);
}

void SoundManager::PlayBGMAudioClip(const Clip& _audioClip, float _delay, bool _loop) {
    if (!_audioClip || _audioClip->name() == playingBGMName) return;
    // The name is set before the fade begins, so asking for the same piece again meanwhile does
    // not restart the switch. Listeners hear of it now, ahead of the first note.
    onPlayed(playingBGMName = _audioClip->name());
    m_switchingBGM = run(CoSwitchBGM(_audioClip, _delay, _loop));
}

Routine SoundManager::CoSwitchBGM(Clip clip, float delay, bool loop) {
    fadeOutBGM();
    // Both pieces share one source, and the fade ends by clearing its clip. Setting the new clip
    // any earlier would let the fade remove it.
    co_await engine::until([this] { return !m_fadingBGM.running(); });
    audioSourceForBGM.setClip(clip);
    // The fade has left the source almost silent, so its volume must be set anew.
    audioSourceForBGM.volume = m_volumeGlobalBGM;
    audioSourceForBGM.loop = loop;
    audioSourceForBGM.play(delay);
}

void SoundManager::StopBGM() {
    // With the name cleared, the same piece can be asked for again. The loading and switching
    // routines are stopped before the fade, or they would start their music after it.
    playingBGMName.clear();
    m_loadingBGM.stop();
    m_switchingBGM.stop();
    fadeOutBGM();
}

void SoundManager::fadeOutBGM() {
    // A fade already under way is left to finish, since a second one would begin at the lowered
    // volume and take a full second again.
    if (audioSourceForBGM.clip() && !m_fadingBGM.running()) m_fadingBGM = run(CoFadeOutBGM());
}

Routine SoundManager::CoFadeOutBGM() {
    const float start = audioSourceForBGM.volume;
    // From 0.7 the volume is 0.35 when half the time is left. Music already at volume 0 skips the
    // wait.
    for (float left = kFadeTime; left > 0 && audioSourceForBGM.volume > 0; left -= engine::frameTime()) {
        audioSourceForBGM.volume = start * left / kFadeTime;
        co_await engine::nextFrame();
    }
    // Having no clip tells `fadeOutBGM` that there is nothing left to fade.
    audioSourceForBGM.setClip(nullptr);
}

}  // namespace zorvane
