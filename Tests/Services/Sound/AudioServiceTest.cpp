#include "Services/Sound/AudioService.h"
#include "Platform/Device/Device.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Sound/AudioResourceProvider.h"
#include "Services/StaticData/GameData.h"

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
        data.sounds[GameSound::MenuMusics] = {Piece("theme")};
        data.sounds[GameSound::LevelUp] = {Piece("fanfare"), Piece("fanfare2")};
        data.greatMoments = {"fanfare", "fanfare2"};
        catalogue.AddRecord<AudioStaticData>("AudioStaticData", [data] { return data; });
        AddClip("click", {AudioResourceProvider::interfaceSounds});
        AddClip("fanfare", {AudioResourceProvider::interfaceSounds});
        AddClip("fanfare2", {AudioResourceProvider::interfaceSounds});
        AddClip("theme");
        AddClip("battle");
        provider.LoadAsync(loader);
        Run(0.1);
        audio.Retain(*this);
    }
    static AudioContainer Piece(const char* name) {
        AudioContainer piece;
        piece.name = name;
        return piece;
    }
    void AddClip(const std::string& name, std::vector<std::string> labels = {}) {
        const auto read = [name] { return std::make_shared<AudioClip>(name, Seconds(1)); };
        catalogue.Add("Sounds/" + name, typeid(AudioClip), read, std::move(labels));
    }
    IResourceProvider* FindResourceProvider(std::type_index) const override { return &provider; }
    void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) loop.Frame(Seconds(0.05));
    }
    // Returns the piece and its volume in percent, such as "theme at 50".
    std::string Music() {
        const AudioSource* const source = audio.GetMusicSource();
        if (!source || !source->IsPlaying()) return "silence";
        return source->Clip()->name + " at " + std::to_string(std::lround(source->Volume() * 20) * 5);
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

TEST_F(AudioServiceTest, PlaysASoundAtMostThreeTimesAtOnceAndReportsItsEnd) {
    for (int i = 0; i < 5; ++i) audio.PlaySound(GameSound::ClickTab, counted);
    audio.StopSound("click"); // the stopped sound has not started yet, but `onEnded` is still called after its length
    Run(1.4);
    EXPECT_EQ(ended, 0);
    Run(0.2);
    EXPECT_EQ(ended, 3);
    audio.PlaySound(GameSound::Error, counted); // this occasion has no sound
    Run(2);
    EXPECT_EQ(ended, 3);
}

TEST_F(AudioServiceTest, DoesNotReportTheEndOfASoundAfterRelease) {
    audio.PlaySound(GameSound::ClickTab, counted);
    Run(0.7);
    audio.Release();
    Run(2);
    EXPECT_EQ(ended, 0);
    EXPECT_FALSE(audio.GetStaticData().First(GameSound::ClickTab)) << "screens may still call this";
}

TEST_F(AudioServiceTest, SavesTheSettingsForSoundAndMusic) {
    audio.SetSoundState(false);
    audio.SetMusicState(false);
    audio.PlaySound(GameSound::ClickTab, counted);
    audio.PlayMusicAsync(GameSound::MenuMusics);
    Run(2);
    EXPECT_EQ(ended, 0);
    EXPECT_EQ(Music(), "silence");
    const AudioService next(device.preferences);
    EXPECT_FALSE(next.GetSoundState());
    EXPECT_FALSE(next.GetMusicState());
}

TEST_F(AudioServiceTest, FadesOutThePieceBeforeTheNextBegins) {
    audio.PlayMusicAsync(GameSound::MenuMusics);
    Run(0.5);
    EXPECT_EQ(Music(), "theme at 50");
    Run(0.7);
    EXPECT_EQ(Music(), "theme at 100");

    audio.PlayMusicAsync(Piece("nothing")); // there is no such piece
    audio.PlayMusicAsync(Piece("battle"));
    Run(0.5);
    audio.MusicVolume(0.2f, Seconds(0.1)); // applies to the new piece
    Run(0.4);
    EXPECT_EQ(Music(), "theme at 5");
    Run(1.2);
    EXPECT_EQ(Music(), "battle at 20");
}

TEST_F(AudioServiceTest, LowersTheMusicDuringSpecialSounds) {
    audio.PlayMusicAsync(GameSound::MenuMusics);
    Run(1.2);
    audio.PlaySound(GameSound::LevelUp);
    Run(0.25);
    EXPECT_EQ(Music(), "theme at 35");
    audio.MusicVolume(0.5f, Duration()); // the volume is lowered at the same time
    Run(2);
    EXPECT_EQ(Music(), "theme at 50");
}

TEST_F(AudioServiceTest, PlaysARandomVariant) {
    struct RecordingOutput : AudioOutput {
        std::optional<Voice> Start(const AudioClip& clip, float, bool) override {
            heard.insert(clip.name);
            return std::nullopt;
        }
        void SetVolume(Voice, float) override {}
        void SetPaused(Voice, bool) override {}
        void Stop(Voice) override {}

        std::set<std::string> heard;
    } ear;
    loop.audio = &ear;
    for (int i = 0; i < 30; ++i) {
        audio.PlaySound(GameSound::LevelUp);
        Run(1.1);
    }
    loop.audio = nullptr;
    EXPECT_EQ(ear.heard, (std::set<std::string>{"fanfare", "fanfare2"}));
}

TEST_F(AudioServiceTest, StopMusicAlsoCancelsTheNextPiece) {
    audio.PlayMusicAsync(Piece("theme"));
    audio.StopMusic(); // while the piece is loading
    Run(2);
    EXPECT_EQ(Music(), "silence");

    audio.PlayMusicAsync(Piece("theme"));
    Run(1.5);
    audio.PlayMusicAsync(Piece("battle"));
    Run(0.5);
    audio.StopMusic(); // while the last piece fades out
    Run(3);
    EXPECT_EQ(Music(), "silence");
}

TEST_F(AudioServiceTest, ResumingWhileOnePieceFadesOutKeepsTheNext) {
    AudioTrack track("Ambience");
    track.PlayAsync(provider, Piece("theme"), Seconds(1));
    Run(1.5);
    track.PlayAsync(provider, Piece("battle"), Seconds(1));
    Run(0.5);
    track.Resume(Seconds(1));
    Run(2);
    EXPECT_EQ(track.Source()->Clip()->name, "battle");
}

TEST_F(AudioServiceTest, UnloadsClipsThatAreNotPlaying) {
    audio.LoadSoundsAsync({"battle", "", "nothing"});
    audio.PlayMusicAsync(Piece("theme"));
    Run(0.2);
    const auto loaded = [&] { return catalogue.LoadedKeys(); };
    EXPECT_EQ(loaded(), (std::vector<std::string>{"AudioStaticData", "Sounds/battle", "Sounds/click", "Sounds/fanfare",
                                                  "Sounds/fanfare2", "Sounds/theme"}));
    audio.RequestUnloadPossibleClips();
    EXPECT_EQ(loaded(), (std::vector<std::string>{"AudioStaticData", "Sounds/click", "Sounds/fanfare",
                                                  "Sounds/fanfare2", "Sounds/theme"}));
    EXPECT_EQ(audio.GetSoundLengthSeconds(Piece("click")), 1);
    EXPECT_EQ(audio.GetSoundLengthSeconds(Piece("battle")), 0);
}

// Returns a fault that a player would hear, or "".
std::string FindFault(const AudioClip& clip) {
    const Samples& samples = *clip.GetSamples();
    double sum = 0;
    int loudest = 0, widestStep = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        sum += samples[i];
        loudest = std::max(loudest, std::abs(samples[i]));
        if (i >= 2) widestStep = std::max(widestStep, std::abs(samples[i] - samples[i - 2]));
    }
    const auto isLength = Seconds(static_cast<double>(samples.size()) / 2 / kSampleRate) == clip.length;
    if (!isLength) return "has another length than it reports";
    constexpr int most = 30'000; // louder samples would be cut off
    if (loudest < 1000 || loudest > most) return "is too quiet or too loud: " + std::to_string(loudest);
    if (std::abs(sum / static_cast<double>(samples.size())) * 500 > std::max(loudest, 10'000))
        return "is not centred around zero";
    if (std::abs(samples.front() - samples[samples.size() - 2]) > widestStep) return "clicks when it is repeated";
    return "";
}

TEST(GameSoundsTest, AllSoundsExistAndHaveNoAudibleFaults) {
    Loop loop;
    Catalogue catalogue;
    AddSounds(catalogue);
    std::set<Text> names;
    const AudioStaticData data = ReadGameData()->Get<AudioStaticData>();
    for (const auto& [occasion, sounds] : data.sounds)
        for (const AudioContainer& sound : sounds) names.insert(sound.name);
    EXPECT_GT(names.size(), 50u);
    for (const Text& name : names) {
        const auto clip = catalogue.LoadNow<AudioClip>("Sounds/" + name.String());
        ASSERT_TRUE(clip) << name;
        EXPECT_EQ(FindFault(clip.Asset()), "") << name;
    }
}

} // namespace
} // namespace vettle
