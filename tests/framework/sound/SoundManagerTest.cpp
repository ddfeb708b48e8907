/*
 * Drives the SoundManager against a mixer that can be told to refuse, and adds up what is heard.
 * Sounds made by add() hold one level throughout, so a single sample from hear() is the sum of
 * what plays, each sound scaled by its volume, and shows which of them are on. The last test loads
 * from a scripted server and watches the events instead.
 */
#include "framework/sound/SoundManager.hpp"

#include "platform/device/Device.hpp"
#include "platform/sound/Mixer.hpp"

#include "support/ScriptedServer.hpp"

#include <gtest/gtest.h>

namespace {

/// Refuses whatever goes beyond its limit.
class SmallMixer : public Mixer {
public:
    std::shared_ptr<SoundChannel> play(
        std::shared_ptr<const SoundData> sound, double from, double volume, bool loops) override {
        if (limit == 0) return nullptr;
        --limit;
        return Mixer::play(std::move(sound), from, volume, loops);
    }
    // Plays still to be granted, not channels at a time: a sound that ends or is stopped gives
    // nothing back.
    int limit = 1000;
};

class SoundManagerTest : public testing::Test {
protected:
    static Device::Options withMixer(const std::shared_ptr<SmallMixer>& mixer) {
        mixer->setHasDevice(true);
        Device::Options options = Device::quiet();
        options.soundOutput = mixer;
        return options;
    }

    int hear() {
        // 1000 steps for two channels, about 23 ms; the 500,000 samples of add() outlast the few
        // calls a test makes.
        std::vector<std::int16_t> samples(2000);
        mixer->mix(samples);
        mixer->sendEndEvents();
        return samples.back();
    }

    int add(int level, std::string_view name = {}) {
        return manager.addSound(soundFromSamples(std::vector<std::int16_t>(500'000, static_cast<short>(level))), name);
    }

    std::shared_ptr<SmallMixer> mixer = std::make_shared<SmallMixer>();
    Device device {withMixer(mixer)};
    SoundManager& manager = SoundManager::getInstance();
};

// The ID belongs to the recording, not to the name: registering pop again gives 0 again and leaves
// "bang" unknown. The first ID is 0 only in a manager that holds no sounds yet.
TEST_F(SoundManagerTest, KnowsSoundsByNameInTheOrderOfRegistration) {
    const auto pop = soundFromSamples({1, 2, 3});
    EXPECT_EQ(manager.addSound(pop, "pop"), 0);
    EXPECT_EQ(add(1, "clap"), 1);
    EXPECT_EQ(manager.addSound(pop, "bang"), 0) << "the same recording";
    EXPECT_EQ(manager.getSoundIDByName("clap"), 1);
    try {
        manager.getSoundIDByName("bang");
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_STREQ(
            error.what(), "SoundManager.getSoundIDByName: soundName - \"bang\" has not been registered to any sound.");
    }
}

// At .5 the factor is .5^4 = .0625, so 16000 and 1600 are heard as 1000 + 100. Muting leaves the
// volume as it was set, and muting everything is kept apart from muting the effects, so lifting it
// brings back the same 2600.
TEST_F(SoundManagerTest, PlaysWithTheFourthPowerOfEachSetting) {
    const int music = add(16000), effect = add(1600);
    EXPECT_EQ(manager.fxVolume(), 0);
    manager.setVolume(.5);
    manager.setBackgroundMusic(music);
    manager.playSoundEffect(effect);
    EXPECT_EQ(hear(), 1100);
    manager.setVolume(1, "soundEffects");
    EXPECT_EQ(hear(), 2600);
    manager.mute(true, "background");
    EXPECT_EQ(hear(), 1600);
    EXPECT_TRUE(manager.backgroundMuted());
    EXPECT_EQ(manager.backgroundVolume(), .5);
    manager.mute(false, "background");
    manager.mute(true);
    EXPECT_EQ(hear(), 0);
    EXPECT_FALSE(manager.fxMuted());
    manager.mute(false);
    EXPECT_EQ(hear(), 2600);
    manager.stopSoundFX();
    EXPECT_EQ(hear(), 1000) << "the music goes on";
    EXPECT_THROW(manager.mute(true, "music"), std::logic_error);
}

TEST_F(SoundManagerTest, BringsBackFromTheBackgroundWhatWasNotStopped) {
    const int music = add(1000), effect = add(100);
    manager.setVolume(1);
    manager.setBackgroundMusic(music);
    manager.playSoundEffect(effect);

    manager.pauseBackgroundMusic(true);
    manager.pauseAllSounds();
    EXPECT_EQ(hear(), 0);
    manager.resumeAllSounds();
    EXPECT_EQ(hear(), 1100) << "also the music that the player had paused";

    manager.pauseBackgroundMusic(true);
    // Stopping must also end the paused state, or resumeAllSounds() would bring the music back as
    // it did above.
    manager.stopBackgroundMusic();
    manager.pauseAllSounds();
    manager.resumeAllSounds();
    EXPECT_EQ(hear(), 100) << "the music of a game that was left stays away";

    manager.pauseAllSounds();
    manager.stopAllSounds();
    manager.resumeAllSounds();
    EXPECT_EQ(hear(), 0);
}

TEST_F(SoundManagerTest, GivesUpWhenTheDeviceRefusesAFirstSoundButNotTheThirtyThird) {
    manager.setMaxSoundChannels(32);
    const int many = add(1), one = add(1);
    mixer->limit = 32;
    for (int i = 0; i < 32; ++i) manager.playSoundEffect(many);
    manager.playSoundEffect(one);
    EXPECT_TRUE(manager.systemHasAudio());

    // With 32 sounding, a refusal passes for a full device. At 31 the mixer, whose limit is still
    // 0, refuses again; now the manager takes the audio for missing and stays silent even after
    // the limit is raised.
    manager.stopSoundFX(many, false); // Only the last one.
    manager.playSoundEffect(one);
    EXPECT_FALSE(manager.systemHasAudio());
    mixer->limit = 1000;
    manager.stopAllSounds();
    manager.playSoundEffect(one);
    hear();
    EXPECT_EQ(hear(), 0);
}

// Neither a page that is no sound nor a path without an answer stops the queue: each brings an
// error, and one completion follows the fourth request. The s suffix keeps the zero bytes inside
// wav; as a plain literal the text would end at the first.
TEST_F(SoundManagerTest, LoadsSoundsOneAfterTheOther) {
    using namespace std::string_literals;
    // A WAV file of two samples.
    const std::string wav =
        "RIFF\x28\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x44\xAC\0\0\x88\x58\1\0\2\0\x10\0data\4\0\0\0\1\0\1\0"s;
    ScriptedServer server;
    server.answer("/a.wav", {.body = wav});
    server.answer("/b.wav", {.body = "<html>Sorry</html>"});
    server.answer("/c.wav", {.body = wav});
    std::string heard;
    Listening listenings[] = {
        manager.on(EventType::COMPLETE, [&] { heard += "complete "; }),
        manager.on(EventType::IO_ERROR, [&] { heard += "error "; }),
    };
    for (const char* path : {"/a.wav", "/b.wav", "/missing.wav", "/c.wav"})
        manager.loadSound(server.address(path), path);
    EXPECT_LT(manager.checkLoadProgress(), 1);
    // The bound of 1000 rounds keeps a load that does not complete from hanging the test.
    for (int i = 0; i < 1000 && heard.find("complete") == std::string::npos; ++i) device.run(100);
    EXPECT_EQ(manager.checkLoadProgress(), 1);
    EXPECT_EQ(heard, "error error complete ");
    EXPECT_EQ(server.requests().size(), 4U);
    EXPECT_EQ(manager.loadSound(server.address("/c.wav")), manager.getSoundIDByName("/c.wav"));
}

} // namespace
