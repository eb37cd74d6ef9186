/*
 * Turns widget events, layout components and animation events into calls on the sound manager. The
 * two playing components start routines that wait out a delay before they ask for the sound, while
 * the animation listener asks at once. Common opening and closing sounds, and those of messages,
 * are first gathered in `ViewSounds`, one per world, which picks a single sound when the frame
 * reaches its scene-switch stage. Common clicks skip that step.
 */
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

// The key is taken by value because the routine goes on after the component's call has returned.
// `SFXType` starts at 0 but the matching `SoundType` values start at 1, hence the table: 1 gives
// SFX, and an out-of-range 5 is clamped to 2 and gives Voice.
engine::Routine CoPlaySound(SFXType type, std::string id, float delay) {
    co_await engine::seconds(delay);
    constexpr SoundType kinds[] = {SoundType::UI, SoundType::SFX, SoundType::Voice};
    SoundManager::ins()->PlaySFX(kinds[std::clamp(static_cast<int>(type), 0, 2)], id, false);
}

engine::Routine CoPlayClip(std::string path, float volume, float delay) {
    // The clip is loaded only after the delay, so the loading time comes on top of it.
    co_await engine::seconds(delay);
    const auto play = [volume](const engine::AssetPtr& sound) {
        SoundManager::ins()->PlaySFXAudioClip(clipOf(sound), volume, false);
    };
    co_await ZorvaneResourceStorage::LoadAssetAsync(path, engine::AssetType::Sound, play);
}

// What opens and closes within one frame makes one sound at its end: a message before an opening, and that before a
// closing. What closes again at once has never been heard.
class ViewSounds {
public:
    explicit ViewSounds(engine::World& world) {
        world.onStage(engine::FrameStage::SceneSwitch, [this] { play(); });
    }

    std::string message;

    // An empty sound still counts as the newest opening, so a view with its own sound also
    // silences the common sounds of that frame. The text is kept as a view until the stage runs
    // and must therefore be a literal or empty.
    void opens(const engine::Object& view, std::string_view sound) {
        m_newest = engine::AnyRef(&view);
        m_opening = sound;
    }
    void closes(const engine::Object& view, std::string_view sound) {
        if (m_newest.entity() == &view)
            m_newest = {};
        else
            m_closing = sound;
    }

private:
    void play() {
        const std::string_view view = m_newest ? m_opening : m_closing;
        // The exchange empties the message, so it sounds in one frame only.
        const std::string sound = message.empty() ? std::string(view) : std::exchange(message, {});
        m_newest = {};
        m_closing = {};
        const auto manager = sound.empty() ? nullptr : SoundManager::existing();
        if (manager) manager->PlayUISound(sound);
    }

    engine::AnyRef m_newest;
    std::string_view m_opening, m_closing;
};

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
    std::string_view common = commonSound(moment);
    // Comparing the common sounds rather than the moments lets a component set to `OnRelease`
    // replace the click, as both map to "UI_Click". A component without an id replaces nothing.
    if (own && !own->id.empty() && commonSound(own->trigger) == common) common = {};
    ViewSounds& views = engine::world().part<ViewSounds>();
    if (moment == eSoundTrigger::OnActivate)
        views.opens(object, common);
    else if (moment == eSoundTrigger::OnDeactivate)
        views.closes(object, common);
    else if (const auto sound = SoundManager::existing())
        sound->PlayUISound(common);
}

void playMessageSound(const std::string& textId) {
    const auto sound = SoundManager::existing();
    const bool hasOwn = sound && sound->IsKnown(SoundType::UI, textId);
    engine::world().part<ViewSounds>().message = hasOwn ? textId : "UI_Warning";
}

void PlaySFXSound::on(eSoundTrigger event) const {
    if (event != trigger || id.empty()) return;
    const auto sound = SoundManager::ins();
    // The manager runs the routine, so hiding or destroying this object during the delay does not
    // stop it.
    sound->run(CoPlaySound(sfxType, id, delay));
}

void PlayAudioClip::disabled() {
    if (playDisable) playIf(true, *SoundManager::ins());
}

void PlayAudioClip::playIf(bool wanted, engine::Component& runner) const {
    if (wanted && !audioClip.empty()) runner.run(CoPlayClip(audioClip, volume, delay));
}

std::optional<float> PlayAudioClip::lasts() const {
    // Being hidden adds nothing here. Otherwise a delay of 0.5 and a clip of 1.5 seconds give 2,
    // and a clip that cannot be loaded gives 0.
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
