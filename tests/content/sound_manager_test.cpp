/*
 * Runs the sound manager on tables and silent WAV files written to a temporary folder, then asks
 * the mixer which clips are sounding. SoundTest lays out the content before it is loaded, and
 * step() moves device, assets, mixer and world on together in frames of 0.02 s, so a test is a
 * request, a wait and a look at heard(). Where the key matters rather than the clip, the static
 * onPlayed hook records it. The waits are to be read against the clip lengths: effects last 0.5 s,
 * Title and Lobby 3 s.
 */
#include "game/content/sound_manager.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "engine/device/device.h"
#include "engine/widgets/button.h"
#include "game/app/state/game_manager.h"
#include "game/content/sound_components.h"
#include "game/content/zorvane_resource_storage.h"
#include "game/match/combat/char_gender_type.h"
#include "game/match/combat/zv_in_game_character_data.h"
#include "game/tables/zv_table_json_data.h"

namespace zorvane {
namespace {

using namespace engine;
namespace fs = std::filesystem;

class SoundTest : public testing::Test {
protected:
    // The order matters: tables and clips must be on disk before LoadTable() and LoadSoundTable()
    // read them. LoadSoundTable() is a routine, so the closing step gives it frames in which to
    // finish before a test asks for a sound.
    SoundTest() {
        // Id 2 names BGM/Title, yet the clip is written as sounds/Title.wav and heard() reports
        // Title: the folder part of the entry plays no role in finding it.
        put("tables/JBgm.json", R"({"array":[{"Id":2,"FileName":"BGM/Title"},{"Id":3,"FileName":"Lobby"}]})");
        // UI_Click and click lead to different clips, Own and Click, so the common click can be
        // told from a keyed one. No wave is written for Nowhere, which makes lost a key with a row
        // but no clip.
        put("tables/sounddata_ui.json", R"([{"name":"","path":"Click"},{"name":"click","path":"Click"},
                                            {"name":"UI_Click","path":"Own"},{"name":"UI_Open","path":"HitA"},
                                            {"name":"UI_Close","path":"HitB"},{"name":"UI_Warning","path":"All"},
                                            {"name":"Msg_Saved","path":"Women"},{"name":"won","path":"Title"},{"name":"lost","path":"Nowhere"}])");
        // The two rows of hit differ only in their clip and leave the choice to chance. The rows
        // of call are limited to one character, to one gender, and not at all.
        put("tables/sounddata_sfx.json", R"([{"name":"hit","path":"HitA"},{"name":"hit","path":"HitB"},
            {"name":"call","path":"Own","variation":1,"characterId":1001},
            {"name":"call","path":"Women","variation":2,"gender":2},{"name":"call","path":"All"}])");
        for (const char* name : {"Click", "HitA", "HitB", "Own", "Women", "All"}) wave(name, 0.5f);
        wave("Title", 3);
        wave("Lobby", 3);
        connectContent();
        ZVTableJsonData::Instance().Init();
        ZVTableJsonData::Instance().LoadTable(TABLEDATA::JBgm, false);
        sound = SoundManager::ins();
        sound->run(sound->LoadSoundTable());
        step(0.1f);
    }
    // The table singleton outlives the fixture, so it is initialised again and given readTableFile
    // back as its source; a later test would otherwise look into the removed folder.
    ~SoundTest() override {
        fs::remove_all(folder);
        ZVTableJsonData::Instance().Init();
        ZVTableJsonData::Instance().SetSource(readTableFile);
    }

    // The stream is a temporary that closes at the end of its statement, so the file is complete
    // when put() returns.
    void put(const std::string& path, const std::string& bytes) const {
        fs::create_directories(fs::path(folder + "/" + path).parent_path());
        std::ofstream(folder + "/" + path, std::ios::binary) << bytes;
    }
    // Silence of this length, 1000 bytes a second.
    void wave(const std::string& name, float seconds) const {
        // Copies the value's bytes as they lie in memory. WAV numbers are little-endian, so this
        // holds on little-endian hosts only.
        const auto number = [](uint32_t value) { return std::string(reinterpret_cast<const char*>(&value), 4); };
        // Samples are unsigned 8-bit, where 0x80 is the middle and therefore silence; zeros would
        // be full deflection. At 0.5 s this makes 500 bytes, and the RIFF size below becomes 536.
        const std::string data(static_cast<size_t>(seconds * 1000), '\x80');
        // The short fields hold zero bytes, hence the explicit length of 4: without it the string
        // would end at the first zero and shift the rest of the header.
        put("sounds/" + name + ".wav", "RIFF" + number(36 + static_cast<uint32_t>(data.size())) + "WAVEfmt " +
                                           number(16) + std::string("\1\0\1\0", 4) + number(1000) + number(1000) +
                                           std::string("\1\0\x8\0", 4) + "data" +
                                           number(static_cast<uint32_t>(data.size())) + data);
    }
    // Rounds to whole frames: 0.1 s is 5 frames, 0.08 s is 4. The mixer gets the full 0.02 s
    // whatever the world's time scale is, so sounds run on while the world stands still.
    void step(float seconds) {
        for (int i = 0; i < std::lround(seconds / 0.02f); ++i) {
            device.step(0.02f);
            assets.step();
            mixer.step(0.02f);
            world.step(0.02f);
        }
    }
    std::vector<std::string> heard() const { return mixer.heard(); }
    using Names = std::vector<std::string>;

    // Has to stay above assets, which is constructed from it. The process id keeps test processes
    // running side by side out of each other's folder.
    std::string folder = (fs::temp_directory_path() / ("sounds" + std::to_string(getpid()))).string();
    Device device;
    Assets assets{folder};
    Mixer mixer{Mixer::Silent};
    World world;
    Ref<SoundManager> sound;
};

TEST_F(SoundTest, SettingsAreKept) {
    EXPECT_EQ(device.settings.getFloat("SETTING_BGM_VOLUME"), 0.7f);
    EXPECT_TRUE(device.settings.has("SETTING_SFX_MUTE"));
    sound->SetVolumeGlobalSFX(0.25f);
    // A stored 2 must read as not muted and a stored 1 as muted, so the value is not simply taken
    // as zero or nonzero.
    device.settings.setInt("SETTING_BGM_MUTE", 2);
    device.settings.setInt("SETTING_SFX_MUTE", 1);
    // Destroying the manager makes the next ins() build another, which can know the values only
    // from the device settings.
    sound->object().destroyNow();
    sound = SoundManager::ins();
    EXPECT_EQ(sound->volumeGlobalSFX(), 0.25f);
    EXPECT_FALSE(sound->muteBGM());
    EXPECT_TRUE(sound->muteSFX());
}

TEST_F(SoundTest, SettingsAreHeardAtOnce) {
    sound->PlayBGM(3, 1, 0, false);
    step(0.1f);
    sound->SetVolumeGlobalBGM(0);
    sound->SetVolumeGlobalSFX(0);
    sound->PlayUISound("click");
    step(0.2f);
    EXPECT_EQ(heard(), Names{});
    // The music was turned down, not stopped: with its volume back, Lobby is heard again without a
    // second PlayBGM(). The effects have volume too by now, so it is the mute that keeps Click
    // out.
    sound->SetVolumeGlobalSFX(0.5f);
    sound->SetVolumeGlobalBGM(0.5f);
    sound->SetMuteSFX(true);
    sound->PlayUISound("click");
    step(0.1f);
    EXPECT_EQ(heard(), Names{"Lobby"});
}

TEST_F(SoundTest, AnEffectStartsOnceInATenthOfASecond) {
    sound->PlayUISound("click");
    step(0.08f);
    EXPECT_EQ(heard(), Names{"Click"});
    // Only 0.08 s after the first start, so this request is dropped, not queued. The next comes at
    // 0.2 s and is heard beside the first clip, which still has 0.3 s to run.
    sound->PlayUISound("click");
    EXPECT_EQ(heard().size(), 1u);
    step(0.12f);
    sound->PlayUISound("click");
    EXPECT_EQ(heard().size(), 2u);
    // One key has a row without a clip, another has no row; neither may sound or fail.
    for (const char* silent : {"lost", "unknown", ""}) sound->PlayUISound(silent);
    step(1);
    EXPECT_EQ(heard(), Names{});

    GameManager::ins()->isRepeatBattle = true;
    GameManager::ins()->SetPowerSaveMode(true);
    // Click is loaded by now and would be heard without a step, as above, so the empty list comes
    // from power saving during repeat battles.
    sound->PlayUISound("click");
    EXPECT_EQ(heard(), Names{});
}

TEST_F(SoundTest, SoundsOfOneKeyTakeTurns) {
    // A fixed seed makes the twenty draws the same in each run. The test asks that both clips turn
    // up, not that they alternate strictly.
    globalRandom() = Random(1);
    std::set<std::string> names;
    for (int i = 0; i < 20; ++i) {
        sound->PlaySFXSound("hit");
        // One round takes 0.7 s, longer than the 0.5 s clip and the tenth of a second between
        // starts, so back() is the clip of this round.
        step(0.1f);
        names.insert(heard().back());
        step(0.6f);
    }
    EXPECT_EQ(names, (std::set<std::string>{"HitA", "HitB"}));
}

TEST_F(SoundTest, CharactersHaveVoicesOfTheirOwn) {
    const auto call = [this](int id, eCharGenderType gender) {
        ZVInGameCharacterData character;
        character.charId = id;
        character.bodyGenderType = gender;
        sound->PlaySFXSound_Character("call", character);
        step(0.1f);
        const std::string name = heard().at(0);
        step(0.6f);
        return name;
    };
    // Character 1001 is female too, so the row with her id must win over the one for her gender.
    // 1002 falls back to the gender row, and 1003 to the row without conditions.
    EXPECT_EQ(call(1001, eCharGenderType::Female), "Own");
    EXPECT_EQ(call(1002, eCharGenderType::Female), "Women");
    EXPECT_EQ(call(1003, eCharGenderType::Male), "All");
}

TEST_F(SoundTest, ALoopEndsByItself) {
    sound->PlayUISoundLoop("click");
    step(15);
    // Asking again must not add a second loop: heard() still holds one Click after 30 s. It is
    // gone 21 s after this request although nobody calls StopSFXLoop().
    sound->PlayUISoundLoop("click");
    step(15);
    EXPECT_EQ(heard(), Names{"Click"});
    step(6);
    EXPECT_EQ(heard(), Names{});
}

TEST_F(SoundTest, ALoopThatEndsBeforeItsClipIsThereStaysSilent) {
    sound->PlayUISoundLoop("click");
    // No frame has passed, so the clip is still to be loaded. Its arrival during the step must not
    // start a loop that has already been given up.
    sound->StopSFXLoop();
    step(0.2f);
    EXPECT_EQ(heard(), Names{});
}

TEST_F(SoundTest, TheInterfaceIsHeardWhileTheMatchStandsStill) {
    sound->PlaySFXSound("call");
    step(0.1f);
    // Time scale 0 stops the world's time and PauseSFX() holds the match effect. The clicks, 0.2 s
    // apart, still get past the limit of one start in a tenth of a second, so that limit cannot be
    // counted in scaled time.
    world.setTimeScale(0);
    sound->PauseSFX(true);
    for (int clicks = 0; clicks < 2; ++clicks) {
        sound->PlayUISound("click");
        step(0.2f);
        EXPECT_EQ(heard().size(), 2u + clicks);
    }
    step(1);
    // Over a second has passed and All lasts 0.5 s: a paused sound keeps its place in heard() and
    // plays its remainder once released.
    EXPECT_EQ(heard(), Names{"All"});
    sound->PauseSFX(false);
    step(1);
    EXPECT_EQ(heard(), Names{});
}

TEST_F(SoundTest, ObjectsSoundWithoutCode) {
    const auto object = world.make("button");
    // Both components are set up while the object is inactive, so switching it on is the first
    // change they see, and that must stay silent.
    object->setActive(false);
    const auto key = object->add<PlaySFXSound>();
    key->id = "click";
    key->trigger = eSoundTrigger::OnDeactivate;
    const auto clip = object->add<PlayAudioClip>();
    clip->audioClip = "Own";
    clip->playDisable = true;
    clip->delay = 0.2f;
    object->setActive(true);
    step(0.5f);
    EXPECT_EQ(heard(), Names{});
    // Destruction counts as deactivation. Click sounds at once and Own after its delay of 0.2 s,
    // so the delayed start must outlive the object that asked for it.
    object->destroyNow();
    step(0.1f);
    EXPECT_EQ(heard(), Names{"Click"});
    step(0.2f);
    EXPECT_EQ(heard(), (Names{"Click", "Own"}));
    step(1);

    const auto other = world.make("button");
    other->add<PlaySFXSound>()->id = "click";
    other->get<PlaySFXSound>()->trigger = eSoundTrigger::OnRelease;
    other->send("OnPress", true);
    // With the trigger on release, neither the press nor the click may sound; only OnPress with
    // false does.
    other->send("OnClick");
    step(0.1f);
    EXPECT_EQ(heard(), Names{});
    other->send("OnPress", false);
    step(0.1f);
    EXPECT_EQ(heard(), Names{"Click"});

    int told = 0;
    const auto events = other->add<AnimationEventListner>();
    // No handler is set yet, and the call must pass without one. Afterwards send() reaches the
    // same method by its name.
    events->CallEventInt(3);
    events->ACT_INT = [&](int value) { told = value; };
    other->send("CallEventInt", 4);
    EXPECT_EQ(told, 4);
}

TEST_F(SoundTest, OnlyATakenClickSoundsAndAnOwnSoundTakesItsPlace) {
    std::vector<std::string> played;
    // The hook is static and captures locals of this test, so it must be emptied before they go
    // out of scope, as the last line does.
    SoundManager::onPlayed = [&](const std::string& key) { played.push_back(key); };
    const auto click = [&](const Ref<Button>& button) {
        played.clear();
        Touch touch;
        button->clicked(touch);
        button->object().send("OnClick");
        step(0.2f);
        return played;
    };
    const Ref<Button> button = world.make("button")->add<Button>();
    EXPECT_EQ(click(button), Names{"UI_Click"});
    button->setEnabled(false);
    EXPECT_EQ(click(button), Names{});
    // With the second argument true, the disabled button still takes clicks, and the sound goes
    // with the taking, not with the enabled state.
    button->setEnabled(false, true);
    EXPECT_EQ(click(button), Names{"UI_Click"});

    const auto own = button->object().add<PlaySFXSound>();
    own->id = "click";
    EXPECT_EQ(click(button), Names{"click"});
    // The button's own sound replaces the common one only while it answers to clicks; set to
    // another trigger, it lets UI_Click return.
    own->trigger = eSoundTrigger::OnActivate;
    EXPECT_EQ(click(button), Names{"UI_Click"});
    SoundManager::onPlayed = {};
}

TEST_F(SoundTest, WhatOpensAndClosesTogetherMakesOneSound) {
    std::vector<std::string> played;
    SoundManager::onPlayed = [&](const std::string& key) { played.push_back(key); };
    const auto soundsOf = [&](const std::function<void()>& frame) {
        played.clear();
        frame();
        step(0.2f);
        return played;
    };
    const Ref<Object> question = world.make("question"), answer = world.make("answer"), reward = world.make("reward");
    reward->add<PlaySFXSound>()->id = "click";
    reward->get<PlaySFXSound>()->trigger = eSoundTrigger::OnActivate;
    // These only report an opening or closing and leave the objects' active state alone. The own
    // sound of reward therefore never shows up in played, and an empty list there means that the
    // common sound was held back.
    const auto open = [](const Ref<Object>& view) { playCommonSound(*view, eSoundTrigger::OnActivate); };
    const auto close = [](const Ref<Object>& view) { playCommonSound(*view, eSoundTrigger::OnDeactivate); };

    EXPECT_EQ(soundsOf([&] { open(question); }), Names{"UI_Open"});
    // The choice waits until the frame's reports are in: opening wins over closing, an object
    // opened and closed in one frame counts for nothing, and a message sound replaces both.
    EXPECT_EQ(soundsOf([&] { open(answer), close(question); }), Names{"UI_Open"});
    EXPECT_EQ(soundsOf([&] { open(question), close(question); }), Names{}) << "nobody has seen it";
    EXPECT_EQ(soundsOf([&] { close(answer), open(reward); }), Names{}) << "its own sound is enough";
    EXPECT_EQ(soundsOf([&] { close(reward); }), Names{"UI_Close"});
    EXPECT_EQ(soundsOf([&] { playMessageSound("Msg_Saved"), close(question); }), Names{"Msg_Saved"});
    // Msg_Full has no row in the table, so the warning stands in for it.
    EXPECT_EQ(soundsOf([&] { playMessageSound("Msg_Full"); }), Names{"UI_Warning"});
    SoundManager::onPlayed = {};
}

TEST_F(SoundTest, MusicStepsBackForAJingle) {
    const float usual = mixer.group("BGM").volume;
    sound->PlayUISound("click");
    step(0.6f);
    EXPECT_EQ(mixer.group("BGM").volume, usual);
    // won plays Title, 3 s long. At 0.6 s the music group is below half its volume, and at 3.6 s
    // it is back at exactly the old value; the short click before leaves it there.
    sound->PlayUISound("won");
    step(0.6f);
    EXPECT_LT(mixer.group("BGM").volume, usual / 2);
    step(3);
    EXPECT_EQ(mixer.group("BGM").volume, usual);

    sound->PlayUISound("won");
    step(0.6f);
    // Stopped 0.6 s into the jingle, the music must come back now instead of waiting for the
    // clip's full length.
    sound->StopSFX();
    step(0.6f);
    EXPECT_EQ(mixer.group("BGM").volume, usual);
}

TEST_F(SoundTest, MusicGivesWayToTheNewest) {
    sound->PlayBGM(2, 1, 0, false);
    step(0.2f);
    EXPECT_EQ(heard(), Names{"Title"});
    sound->PlayBGM(3, 1, 0, false);
    // Half a second after the change the old music is still fading and the new one has not begun;
    // the two never overlap at the moments looked at.
    step(0.5f);
    EXPECT_EQ(heard(), Names{"Title"});
    step(1);
    EXPECT_EQ(heard(), Names{"Lobby"});
    // Lobby is 3 s long and still heard 5.5 s after the request, so music repeats.
    step(4);
    EXPECT_EQ(heard(), Names{"Lobby"});

    // Asked for and given up while the fade runs.
    sound->PlayBGM(2, 1, 0, false);
    step(0.3f);
    sound->PlayBGM(3, 1, 0, false);
    step(0.3f);
    // Two requests are open when the stop comes. Neither may start once the fade is over.
    sound->StopBGM();
    step(2);
    EXPECT_EQ(heard(), Names{});
    sound->PlayBGM(3, 1, 0, false);
    step(0.2f);
    sound->StopBGM();
    // Stop and request fall into the same frame. The later call wins, so the stop must not take
    // the new request with it.
    sound->PlayBGM(3, 1, 0, false);
    step(2);
    EXPECT_EQ(heard(), Names{"Lobby"});
}

}  // namespace
}  // namespace zorvane
