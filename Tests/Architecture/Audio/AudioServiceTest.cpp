#include "Architecture/Audio/AudioService.h"
#include "Architecture/Assets/AssetLoaderService.h"
#include "Architecture/Audio/AudioResourceProvider.h"
#include "Platform/Device/Device.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct AudioServiceTest : testing::Test, IAssetResourceContainer {
    AudioServiceTest() {
        AudioStaticData data;
        AudioContainer click;
        click.name = "click";
        click.delay = 0.5f;
        data.sounds[GameSound::ClickTab] = {click};
        catalogue.AddRecord<AudioStaticData>("AudioStaticData", [data] { return data; });
        catalogue.Add("click", typeid(AudioClip), [] { return std::make_shared<AudioClip>("click", Seconds(1)); },
                      {AudioResourceProvider::interfaceSounds});
        provider.LoadAsync(loader);
        Run(0.1);
        audio.Retain(*this);
    }
    IResourceProvider* FindResourceProvider(std::type_index) const override { return &provider; }
    void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) loop.Frame(Seconds(0.05));
    }

    Loop loop;
    Catalogue catalogue;
    AssetLoaderService loader{catalogue};
    TestDevice device{UtcTime()};
    mutable AudioResourceProvider provider;
    AudioService audio{device.preferences};
    int ended = 0;
    const SoundOptions counted{.onEnded = [this] { ++ended; }};
};

TEST_F(AudioServiceTest, PlaysAtMostThreeOfASoundAndTellsWhenItIsOver) {
    for (int i = 0; i < 5; ++i) audio.PlaySound(GameSound::ClickTab, counted);
    Run(1.4);
    EXPECT_EQ(ended, 0);
    Run(0.2);
    EXPECT_EQ(ended, 3);
    audio.PlaySound(GameSound::Error, counted); // there is none for that
    Run(2);
    EXPECT_EQ(ended, 3);
}

TEST_F(AudioServiceTest, RemembersThatThePlayerWantsNone) {
    audio.SetSoundState(false);
    audio.PlaySound(GameSound::ClickTab, counted);
    Run(2);
    EXPECT_EQ(ended, 0);
    EXPECT_FALSE(AudioService(device.preferences).GetSoundState());
}

} // namespace
} // namespace vettle
