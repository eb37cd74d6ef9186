#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/assets/asset.h"
#include "engine/base/text.h"
#include "engine/objects/callbacks.h"
#include "engine/sound/mixer.h"
#include "game/app/common/singletons.h"

namespace zorvane {

struct SoundBaseData;
struct ZVInGameCharacterData;
enum class SoundType : int;

// Plays the music, the sounds of the interface, effects and voices, at the volumes that the player chose. In power-save
// mode only the music is heard. What is not known or has no clip stays silent.
class SoundManager : public MonoSingleton<SoundManager> {
    FIELDS(SoundManager, MonoSingleton<SoundManager>)
public:
    using Clip = std::shared_ptr<engine::SoundClip>;

    // Told the key of each sound that is played, and the name of each piece of music.
    inline static engine::Action<const std::string&> onPlayed;

    SoundManager();
    ~SoundManager() override;
    void created() override;
    void update() override;

    // From 0 to 1; kept on the device. Effects that play keep their volume.
    float volumeGlobalBGM() const { return m_volumeGlobalBGM; }
    float volumeGlobalSFX() const { return m_volumeGlobalSFX; }
    bool muteBGM() const { return audioSourceForBGM.mute; }
    bool muteSFX() const { return audioSourceForSFXOneShot.mute; }
    void SetVolumeGlobalBGM(float volume);
    void SetVolumeGlobalSFX(float volume);
    void SetMuteBGM(bool mute);
    void SetMuteSFX(bool mute);

    engine::Routine LoadSoundTable();

    bool IsKnown(SoundType type, std::string_view key) const;
    void PlayUISound(std::string_view _soundName);
    void PlayUISoundLoop(std::string_view _soundName);
    void PlaySFXSound(std::string_view _soundName);
    void PlayVoiceSound(std::string_view _soundName);
    // The character's own sound, or that of its gender, or the common one.
    void PlaySFXSound_Character(std::string_view _soundName, const ZVInGameCharacterData& _charData);
    void PlayVoiceSound_Character(std::string_view _soundName, const ZVInGameCharacterData& _charData);
    void PlaySFX(SoundType _soundType, std::string_view _soundName, bool _loop);
    // One clip starts at most every tenth of a second; one that loops ends after twenty seconds.
    void PlaySFXAudioClip(const Clip& _audioClip, float _volume, bool _loop);
    void StopSFX();
    void StopSFXLoop();
    void PauseSFX(bool _isPause);          // the interface goes on
    void SetPitchSFX(float /*_pitch*/) {}  // effects sound the same at every speed of the match

    // A row of the music table, over and over. The music before it fades out first; the newest request wins.
    void PlayBGM(int _bgmId, float _volume, float _delay, bool _isStartLoading);
    void PlayBGMAudioClip(const Clip& _audioClip, float _delay, bool _loop);
    void StopBGM();
    void PauseBGM(bool _pause) { audioSourceForBGM.pause(_pause); }
    const std::string& PlayingBGMName() const { return playingBGMName; }  // "" when none plays or is about to

private:
    using SoundPtr = std::shared_ptr<SoundBaseData>;
    using Sounds = engine::TextMap<std::vector<SoundPtr>>;  // several sounds of one key take turns at random

    void ParseJson(SoundType type, std::string_view text);
    void playCharacter(SoundType type, std::string_view name, const ZVInGameCharacterData& character);
    void PlaySFX(const SoundPtr& sound, bool loop);
    void playOnce(engine::SoundSource& source, const Clip& clip, float volume);
    static std::string_view GetAssetName(std::string_view _assetPath);
    engine::Routine CoLoadAndPlay(SoundPtr sound, bool loop);
    engine::Routine CoEndLoop();
    engine::Routine CoPlayBGM(std::string path, float delay, bool isStartLoading);
    engine::Routine CoSwitchBGM(Clip clip, float delay, bool loop);
    engine::Routine CoFadeOutBGM();
    void fadeOutBGM();

    double m_jingleEnds = 0;  // real time
    float m_musicShare = 1;   // less during a jingle
    float m_musicVolume = 1;  // of its group
    float m_volumeGlobalBGM = 0;
    float m_volumeGlobalSFX = 0;
    std::array<Sounds, 4> m_sounds;  // by type
    engine::SoundSource audioSourceForBGM;
    engine::SoundSource audioSourceForSFXOneShot;
    engine::SoundSource audioSourceForSFXLoop;
    engine::SoundSource m_interface;  // its one-shots

    struct Started {
        Clip clip;
        double until;      // game time, which may stand still
        double untilReal;  // real time
    };
    std::vector<Started> playingSoundOneShotAudioClip;  // too young to start again
    engine::RoutineSlot m_loadingLoop;
    engine::RoutineSlot m_loopEnd;

    std::string playingBGMName;
    engine::RoutineSlot m_loadingBGM;
    engine::RoutineSlot m_switchingBGM;
    engine::RoutineSlot m_fadingBGM;
};

// The sound that an asset holds; none for other assets.
SoundManager::Clip clipOf(const engine::AssetPtr& asset);

}  // namespace zorvane
