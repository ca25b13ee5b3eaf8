// Sound: clips with a name and a length, and the sources that play them. Without an output they play silently in time.
#pragma once

#include "Platform/Engine/Core/Asset.h"

namespace vettle {

// 16 bits, left and right in turn, so many pairs a second.
using Samples = std::vector<std::int16_t>;
inline constexpr int kSampleRate = 44100;

class AudioClip : public LoadedAsset {
public:
    // Without samples it is silence of that length.
    AudioClip(std::string name, Duration length, std::function<Samples()> render = {})
        : name(std::move(name)), length(length), _render(std::move(render)) {}

    // Computed by the first who asks, on whatever thread; null for silence.
    std::shared_ptr<const Samples> GetSamples() const;

    const std::string name;
    const Duration length;

private:
    const std::function<Samples()> _render;
    mutable std::once_flag _isRendered;
    mutable std::shared_ptr<const Samples> _samples;
};

// Where sounds are heard. A voice is one sound that plays.
class AudioOutput {
public:
    using Voice = int;

    virtual ~AudioOutput() = default;
    virtual void Prepare(const AudioClip&) {} // on any thread, so that it can start at once
    virtual std::optional<Voice> Start(const AudioClip& clip, float volume, bool isLooping) = 0;
    virtual void SetVolume(Voice voice, float volume) = 0;
    virtual void SetPaused(Voice voice, bool isPaused) = 0;
    virtual void Stop(Voice voice) = 0;
    virtual void Suspend(bool /*isSuspended*/) {} // all of them, while the game is put away
};

// Keeps its clip loaded, and is silent as soon as it is gone. Sounds run in real time.
class AudioSource {
public:
    AudioSource() = default;
    AudioSource(const AudioSource&) = delete;
    ~AudioSource();

    const std::shared_ptr<const AudioClip>& Clip() const { return _clip; }
    void SetClip(std::shared_ptr<const AudioClip> clip); // stops the one before
    float Volume() const { return _volume; }
    void SetVolume(float volume);

    void Play(); // from the start, or from where it was paused
    void Pause();
    void Stop();
    bool IsPlaying() const;
    Duration Time() const; // since the start, without pauses

    bool isLooping = false; // from the next start on

private:
    void Start();

    std::shared_ptr<const AudioClip> _clip;
    float _volume = 1;
    bool _loops = false;
    std::optional<AudioOutput::Voice> _voice;
    Duration _played;                 // before the last pause
    std::optional<Duration> _resumed; // not while paused
};

} // namespace vettle
