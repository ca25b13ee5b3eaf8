#pragma once

#include "Platform/Engine/Core/Audio.h"

#include <SDL_mixer.h>

namespace vettle {

// The machine's loudspeakers. Opened by the first clip that can be heard, so that the game starts no later for them.
class SdlAudio : public AudioOutput {
public:
    SdlAudio() = default;
    SdlAudio(const SdlAudio&) = delete;
    ~SdlAudio() override;

    void Prepare(const AudioClip& clip) override;
    std::optional<Voice> Start(const AudioClip& clip, float volume, bool isLooping) override;
    void SetVolume(Voice voice, float volume) override;
    void SetPaused(Voice voice, bool isPaused) override;
    void Stop(Voice voice) override;
    void Suspend(bool isSuspended) override;

private:
    struct Channel {
        Voice voice = 0; // the last one that played there
        std::shared_ptr<const Samples> samples;
        Mix_Chunk chunk{};
        bool isSuspended = false;
    };

    bool Open();                                     // once, on any thread
    std::optional<int> ChannelOf(Voice voice) const; // none when it has come to its end

    std::once_flag _isTried;
    std::vector<Channel> _channels; // none without loudspeakers
    Voice _lastVoice = 0;
};

} // namespace vettle
