#pragma once

#include "Platform/Engine/Core/Audio.h"

struct Mix_Chunk;

namespace vettle {

// The machine's loudspeakers. Opened by the first clip that has a recording, so that the game starts no later for them.
class SdlAudio : public AudioOutput {
public:
    SdlAudio() = default;
    SdlAudio(const SdlAudio&) = delete;
    ~SdlAudio() override;

    std::optional<Voice> Start(const AudioClip& clip, float volume, bool isLooping) override;
    void SetVolume(Voice voice, float volume) override;
    void SetPaused(Voice voice, bool isPaused) override;
    void Stop(Voice voice) override;

private:
    enum class State { Closed, Open, Broken };

    bool Open();
    Mix_Chunk* Load(const std::filesystem::path& recording);
    std::optional<int> ChannelOf(Voice voice) const; // none when it has come to its end

    State _state = State::Closed;
    std::map<std::filesystem::path, Mix_Chunk*> _chunks;
    std::vector<Voice> _voices; // by channel, the last one that played there
    Voice _lastVoice = 0;
};

} // namespace vettle
