#pragma once

#include "Platform/Engine/Core/Audio.h"

#include <SDL_mixer.h>

namespace vettle {

// Plays sounds on the machine's loudspeakers. The first clip opens the device, so that it does not delay the game's
// start.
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
        Voice voice = 0; // the last voice that played on this channel
        std::shared_ptr<const Samples> samples;
        Mix_Chunk chunk{};
        bool isSuspended = false;
    };

    // Opens the device at the first call, on any thread. Returns false if there is none.
    bool Open();
    std::optional<int> ChannelOf(Voice voice) const; // null when the voice has ended

    std::once_flag _openOnce;
    std::vector<Channel> _channels; // empty without an audio device
    Voice _lastVoice = 0;
};

} // namespace vettle
