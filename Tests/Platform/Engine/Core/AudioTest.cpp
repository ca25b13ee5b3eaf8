#include "Platform/Engine/Core/SdlAudio.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct RecordingOutput : AudioOutput {
    std::optional<Voice> Start(const AudioClip& clip, float volume, bool isLooping) override {
        text += clip.name + (isLooping ? " loops at " : " at ") + std::to_string(static_cast<int>(volume * 100)) + "; ";
        return ++voices;
    }
    void SetVolume(Voice, float volume) override { text += std::to_string(static_cast<int>(volume * 100)) + "; "; }
    void SetPaused(Voice, bool isPaused) override { text += isPaused ? "paused; " : "on; "; }
    void Stop(Voice) override { text += "stopped; "; }

    int voices = 0;
    std::string text;
};

TEST(AudioTest, SourceTakesTheSameTimeWithAndWithoutOutput) {
    for (const bool isHeard : {false, true}) {
        SCOPED_TRACE(isHeard);
        Loop loop;
        RecordingOutput output;
        if (isHeard) loop.audio = &output;
        {
            AudioSource source;
            source.SetClip(std::make_shared<AudioClip>("click", 1s));
            source.Play();
            loop.Frame(600ms);
            source.Pause();
            loop.Frame(600ms);
            EXPECT_FALSE(source.IsPlaying());
            source.SetVolume(0.5f);
            source.Play();
            loop.Frame(300ms);
            EXPECT_TRUE(source.IsPlaying());
            EXPECT_EQ(source.Time(), Duration(900ms));
            loop.Frame(100ms);
            EXPECT_FALSE(source.IsPlaying());
            source.isLooping = true;
            source.Play();
            loop.Frame(5s);
            EXPECT_TRUE(source.IsPlaying());
        }
        EXPECT_EQ(output.text, isHeard ? "click at 100; paused; 50; on; stopped; click loops at 50; stopped; " : "");
    }
}

TEST(AudioTest, StoppingAnEndedVoiceAffectsNoOther) {
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    const AudioClip clip("quiet", 250ms, [] { return Samples(kSampleRate / 2); });
    SdlAudio loudspeakers;
    const Loop loop;
    loudspeakers.Prepare(clip); // opens the device; `Start` would not wait for a slow one
    const auto first = loudspeakers.Start(clip, 1, true);
    ASSERT_TRUE(first);
    loudspeakers.Stop(*first);
    const auto second = loudspeakers.Start(clip, 1, true);
    ASSERT_TRUE(second);
    EXPECT_NE(first, second);
    loudspeakers.Stop(*first);                                          // the second voice may use its channel now
    for (int i = 0; i < 1000 && Mix_Playing(-1) > 1; ++i) SDL_Delay(1); // waits until the first voice has faded out
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_FALSE(loudspeakers.Start(AudioClip("click", 1s), 1, false));
}

TEST(AudioTest, CopiesThatStartTogetherAreHeardOnce) {
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    const AudioClip clip("hit", 250ms, [] { return Samples(kSampleRate / 2); });
    SdlAudio loudspeakers;
    Loop loop;
    loudspeakers.Prepare(clip);
    EXPECT_TRUE(loudspeakers.Start(clip, 1, false));
    EXPECT_FALSE(loudspeakers.Start(clip, 1, false));
    loop.Frame(16ms);
    EXPECT_TRUE(loudspeakers.Start(clip, 1, false));
}

} // namespace
} // namespace vettle
