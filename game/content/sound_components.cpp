#include "game/content/sound_components.h"

#include <algorithm>
#include "game/content/sound_manager.h"
#include "game/content/sound_records.h"
#include "game/content/zorvane_resource_storage.h"

namespace zorvane {

COMPONENT(PlaySFXSound)
COMPONENT(PlayAudioClip)
COMPONENT(AnimationEventListner)

namespace {

engine::Routine CoPlaySound(SFXType type, std::string id, float delay) {
    co_await engine::seconds(delay);
    constexpr SoundType kinds[] = {SoundType::UI, SoundType::SFX, SoundType::Voice};
    SoundManager::ins()->PlaySFX(kinds[std::clamp(static_cast<int>(type), 0, 2)], id, false);
}

engine::Routine CoPlayClip(std::string path, float volume, float delay) {
    co_await engine::seconds(delay);
    const auto play = [volume](const engine::AssetPtr& sound) {
        SoundManager::ins()->PlaySFXAudioClip(clipOf(sound), volume, false);
    };
    co_await ZorvaneResourceStorage::LoadAssetAsync(path, engine::AssetType::Sound, play);
}

std::string_view commonSound(eSoundTrigger moment) {
    switch (moment) {
        case eSoundTrigger::OnActivate:
            return "UI_Open";
        case eSoundTrigger::OnDeactivate:
            return "UI_Close";
        default:
            return "UI_Click";
    }
}

}  // namespace

// Where nothing has sounded yet there is no manager, and none is made for this.
void playCommonSound(const engine::Object& object, eSoundTrigger moment) {
    const engine::Ref<PlaySFXSound> own = object.get<PlaySFXSound>();
    const std::string_view common = commonSound(moment);
    if (own && !own->id.empty() && commonSound(own->trigger) == common) return;
    if (const auto sound = SoundManager::existing()) sound->PlayUISound(common);
}

void PlaySFXSound::on(eSoundTrigger event) const {
    if (event != trigger || id.empty()) return;
    const auto sound = SoundManager::ins();
    sound->run(CoPlaySound(sfxType, id, delay));
}

void PlayAudioClip::disabled() {
    if (playDisable) playIf(true, *SoundManager::ins());
}

void PlayAudioClip::playIf(bool wanted, engine::Component& runner) const {
    if (wanted && !audioClip.empty()) runner.run(CoPlayClip(audioClip, volume, delay));
}

std::optional<float> PlayAudioClip::lasts() const {
    if (!playAwake && !playEnable) return 0;
    const auto clip = clipOf(ZorvaneResourceStorage::LoadAsset(audioClip, engine::AssetType::Sound));
    return clip ? delay + clip->length() : 0;
}

void AnimationEventListner::OnPlayUISound(const std::string& inKeyname) { SoundManager::ins()->PlayUISound(inKeyname); }
void AnimationEventListner::OnPlaySFXSound(const std::string& inKeyname) {
    SoundManager::ins()->PlaySFXSound(inKeyname);
}
void AnimationEventListner::OnPlayVoiceSound(const std::string& inKeyname) {
    SoundManager::ins()->PlayVoiceSound(inKeyname);
}

}  // namespace zorvane
