/*
 * Checks when sounds start, pause and end, using silent clips built in memory. Time passes only
 * through mixer.step(), so the tests need no waiting, and each mixer test runs once without a
 * device and once with one. A source plays its own clip plus any number of one-shots and counts as
 * playing while one of them lasts. A source and the mixer can be paused separately.
 */
#include "engine/sound/mixer.h"

#include <gtest/gtest.h>

namespace {

using engine::Mixer;
using engine::SoundClip;
using engine::SoundSource;

// Silence of the given length: 8 bits, 8000 samples a second.
std::string wave(float seconds) {
    // Copies the low bytes of the value as they lie in memory, which gives the little-endian order
    // of WAV files on a little-endian machine.
    const auto number = [](uint32_t value, int bytes) {
        return std::string(reinterpret_cast<const char*>(&value), bytes);
    };
    // Samples of 8 bits are unsigned, so silence is the middle value 0x80 and not 0.
    const std::string samples(static_cast<size_t>(seconds * 8000), '\x80');
    // Plain samples, one channel, 8000 samples and 8000 bytes a second, one byte per sample, 8
    // bits: 16 bytes, the size written in front of them.
    const std::string format =
        number(1, 2) + number(1, 2) + number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2);
    const std::string body = "WAVEfmt " + number(16, 4) + format + "data" + number(samples.size(), 4) + samples;
    return "RIFF" + number(body.size(), 4) + body;
}
std::shared_ptr<SoundClip> clipOf(float seconds) { return SoundClip::read(wave(seconds), "clip"); }

// The same rules hold with and without a device.
class MixerTest : public testing::TestWithParam<Mixer::Output> {
protected:
    MixerTest() { setenv("SDL_AUDIODRIVER", "dummy", 1); }
    Mixer mixer{GetParam()};
    // Declared after the mixer, so it is destroyed while the mixer still exists.
    SoundSource source{mixer};
};
INSTANTIATE_TEST_SUITE_P(WithAndWithoutADevice, MixerTest, testing::Values(Mixer::Silent, Mixer::Audible));

TEST_P(MixerTest, PlaysAClipForItsLengthAfterItsDelay) {
    source.play();
    EXPECT_FALSE(source.isPlaying());  // there is no clip
    source.setClip(clipOf(1));
    source.play(0.5f);
    EXPECT_TRUE(source.isPlaying());
    // The delay and the clip take 1.5 seconds together. After 0.75 and 0.5 a quarter is left, and
    // the last step uses it up exactly.
    mixer.step(0.75f);
    mixer.step(0.5f);
    EXPECT_TRUE(source.isPlaying());
    mixer.step(0.25f);
    EXPECT_FALSE(source.isPlaying());
}

TEST_P(MixerTest, LoopsUntilStopped) {
    source.loop = true;
    source.setClip(clipOf(0.5f));
    source.play();
    // One step may cover many rounds, here forty of half a second.
    mixer.step(20);
    EXPECT_TRUE(source.isPlaying());
    source.setClip(nullptr);
    EXPECT_FALSE(source.isPlaying());
}

TEST_P(MixerTest, PausesWithItsOneShots) {
    source.setClip(clipOf(1));
    source.play();
    source.playOnce(clipOf(2));
    source.playOnce(nullptr);
    source.pause(true);
    mixer.step(5);
    EXPECT_FALSE(source.isPlaying());
    source.pause(false);
    // The 5 seconds under pause do not count. After 1.5 seconds the clip of 1 has ended and half a
    // second of the one-shot is left.
    mixer.step(1.5f);
    EXPECT_TRUE(source.isPlaying());  // the longer one-shot
    source.stop();
    EXPECT_FALSE(source.isPlaying());
}

TEST_P(MixerTest, StandsStillWhileNobodySeesTheProgram) {
    SoundSource held(mixer);
    for (SoundSource* each : {&source, &held}) {
        each->setClip(clipOf(1));
        each->play();
    }
    held.pause(true);
    mixer.pause(true);
    mixer.step(5);
    // Started while the mixer stands still, so its 2 seconds begin when the mixer goes on: 1.5
    // leaves it playing, and one more second ends it.
    source.playOnce(clipOf(2));
    mixer.pause(false);
    mixer.step(1.5f);
    EXPECT_TRUE(source.isPlaying());  // the one-shot
    mixer.step(1);
    EXPECT_FALSE(source.isPlaying());
    // Its own pause outlasted that of the mixer, so none of its one second was used up by the
    // steps above.
    held.pause(false);
    EXPECT_TRUE(held.isPlaying());
}

TEST_P(MixerTest, ForgetsSourcesThatEnd) {
    {
        SoundSource brief(mixer);
        brief.playOnce(clipOf(3));
    }
    // The one-shot had 3 seconds left when its source ended, and the mixer must not reach for that
    // source now.
    mixer.step(1);
    mixer.setBufferSize(1024);
    EXPECT_EQ(&mixer.group("BGM"), &mixer.group("BGM"));
    EXPECT_NE(&mixer.group("BGM"), &mixer.group("SFX"));
}

TEST_P(MixerTest, PlaysLongMusicBesideOtherLongClips) {
    SoundSource other(mixer);
    for (SoundSource* each : {&source, &other}) {
        each->setClip(clipOf(20));
        each->play();
    }
    // Leaves one second of each clip, so both have to keep exact time over a long stretch.
    mixer.step(19);
    EXPECT_TRUE(source.isPlaying() && other.isPlaying());
    mixer.step(1);
    EXPECT_FALSE(source.isPlaying() || other.isPlaying());
}

TEST(SoundClips, KnowTheirLengthWithoutADevice) {
    EXPECT_FLOAT_EQ(clipOf(1.5f)->length(), 1.5f);

    std::string ogg = "OggS" + std::string(24, '\0') + "\x01vorbis" + std::string(4, '\0') + "\x02";
    ogg += std::string("\x40\x1f\0\0", 4) + std::string(14, '\0') + "OggS" + std::string(2, '\0');
    ogg += std::string("\x80\x3e\0\0\0\0\0\0", 8);
    EXPECT_FLOAT_EQ(SoundClip::read(ogg, "ogg")->length(), 2);  // 16000 samples at 8000 a second

    const std::string whole = wave(1);
    // The header still promises 8000 sample bytes but 4000 are there, so the length follows what
    // is present.
    EXPECT_FLOAT_EQ(SoundClip::read(whole.substr(0, whole.size() - 4000), "cut")->length(), 0.5f);
    // Forty bytes end right behind the word "data", before the size of the samples.
    for (const std::string& bytes :
         {std::string(), std::string("RIFF"), whole.substr(0, 40), std::string("OggS\x01vorbis")})
        EXPECT_FALSE(SoundClip::read(bytes, "broken")) << bytes.size();
}

}  // namespace
