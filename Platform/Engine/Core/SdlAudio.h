#pragma once

#include "Platform/Engine/Core/Audio.h"

#include <SDL_mixer.h>

namespace vettle {

// Plays sounds on the machine's loudspeakers. The first clip opens the device on another thread, and the game is silent
// until then, because some devices need seconds. Must outlive the running loop, whose thread pool opens the device.
class SdlAudio : public AudioOutput {
public:
    SdlAudio();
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
        Duration start;
        bool isSuspended = false;
    };

    void Open(); // at the first call, on any thread
    bool IsOpenSoon();
    std::optional<int> ChannelOf(Voice voice) const; // null when the voice has ended

    std::once_flag _openOnce;
    std::atomic<bool> _isOpen = false;
    bool _hasWaited = false;
    std::vector<Channel> _channels; // only used after the device has opened
    Voice _lastVoice = 0;
};

} // namespace vettle
