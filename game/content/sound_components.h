#pragma once

#include "engine/motion/effect.h"
#include "engine/objects/callbacks.h"
#include "engine/objects/component.h"

namespace zorvane {

// Sounds that layouts and animations start by themselves. All of them go through the sound manager.

ENUM(SFXType, UI = 0, SFX = 1, Voice = 2)
ENUM(eSoundTrigger, OnClick = 0, OnPress = 1, OnRelease = 2, OnActivate = 3, OnDeactivate = 4)

// Plays a sound by its key when its widget is touched, shown or hidden, whatever becomes of it during the delay.
class PlaySFXSound : public engine::Component {
    FIELDS(PlaySFXSound, engine::Component, delay, sfxType, id, trigger)
    HANDLERS(OnClick, OnPress)
public:
    float delay = 0;  // game time
    SFXType sfxType = SFXType::UI;
    std::string id;
    eSoundTrigger trigger = eSoundTrigger::OnClick;

    void enabled() override { on(eSoundTrigger::OnActivate); }
    void disabled() override { on(eSoundTrigger::OnDeactivate); }
    void OnClick() { on(eSoundTrigger::OnClick); }
    void OnPress(bool down) { on(down ? eSoundTrigger::OnPress : eSoundTrigger::OnRelease); }

private:
    void on(eSoundTrigger event) const;
};

// What every click, opening and closing sounds like. An object with a `PlaySFXSound` for that moment has its own sound
// instead; a press and a release count as a click.
void playCommonSound(const engine::Object& object, eSoundTrigger moment);

// A short message warns, unless the table of interface sounds has a row named after its text.
void playMessageSound(const std::string& textId);

// Plays a clip of its own as an effect. Only the one for being hidden outlasts its object.
class PlayAudioClip : public engine::Component, public engine::Lasting {
    FIELDS(PlayAudioClip, engine::Component, delay, audioClip, volume, playAwake, playEnable, playDisable)
public:
    float delay = 0;
    std::string audioClip;  // by name
    float volume = 1;
    bool playAwake = true;
    bool playEnable = false;
    bool playDisable = false;

    std::optional<float> lasts() const override;

    void created() override { playIf(playAwake, *this); }
    void enabled() override { playIf(playEnable, *this); }
    void disabled() override;

private:
    void playIf(bool wanted, engine::Component& runner) const;
};

// Hears the events of an animation: plays the sounds that they name and hands all else to the screen.
class AnimationEventListner : public engine::Component {
    FIELDS(AnimationEventListner, engine::Component)
    HANDLERS(CallEventString, CallEventFloat, CallEventInt, OnPlayUISound, OnPlaySFXSound, OnPlayVoiceSound)
public:
    engine::Action<std::string> ACT_STRING;
    engine::Action<float> ACT_FLOAT;
    engine::Action<int> ACT_INT;

    void CallEventString(const std::string& actionName) { ACT_STRING(actionName); }
    void CallEventFloat(float actionFloat) { ACT_FLOAT(actionFloat); }
    void CallEventInt(int actionIdx) { ACT_INT(actionIdx); }
    void OnPlayUISound(const std::string& inKeyname);
    void OnPlaySFXSound(const std::string& inKeyname);
    void OnPlayVoiceSound(const std::string& inKeyname);
};

}  // namespace zorvane
