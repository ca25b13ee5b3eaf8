// Audio clips and the sources that play them. Without an `AudioOutput`, a source is silent but takes the same time.
#pragma once

#include "Platform/Engine/Core/Asset.h"

namespace vettle {

// 16-bit stereo: left and right samples alternate, with `kSampleRate` pairs per second.
using Samples = std::vector<std::int16_t>;
inline constexpr int kSampleRate = 44100;

class AudioClip : public LoadedAsset {
public:
    // Without `render`, the clip is silence.
    AudioClip(std::string name, Duration length, std::function<Samples()> render = {})
        : name(std::move(name)), length(length), _render(std::move(render)) {}

    // The first call renders the samples, on the calling thread. Returns null for silence.
    std::shared_ptr<const Samples> GetSamples() const;

    const std::string name;
    const Duration length;

private:
    const std::function<Samples()> _render;
    mutable std::once_flag _isRendered;
    mutable std::shared_ptr<const Samples> _samples;
};

// Plays sounds on a device. A voice is one playing sound.
class AudioOutput {
public:
    using Voice = int;

    virtual ~AudioOutput() = default;
    virtual void Prepare(const AudioClip&) {} // on any thread, so that `Start` has no delay
    virtual std::optional<Voice> Start(const AudioClip& clip, float volume, bool isLooping) = 0;
    virtual void SetVolume(Voice voice, float volume) = 0;
    virtual void SetPaused(Voice voice, bool isPaused) = 0;
    virtual void Stop(Voice voice) = 0;
    virtual void Suspend(bool /*isSuspended*/) {} // all voices, while the game is in the background
};

// Plays one clip at a time, in real time. Keeps the clip loaded; the sound stops when the source is destroyed.
class AudioSource {
public:
    AudioSource() = default;
    AudioSource(const AudioSource&) = delete;
    ~AudioSource();

    const std::shared_ptr<const AudioClip>& Clip() const { return _clip; }
    void SetClip(std::shared_ptr<const AudioClip> clip); // stops the previous clip
    float Volume() const { return _volume; }
    void SetVolume(float volume);

    void Play(); // from the start, or from the paused position
    void Pause();
    void Stop();
    bool IsPlaying() const;
    Duration Time() const; // since the start, without pauses

    bool isLooping = false; // takes effect at the next start

private:
    void Start();

    std::shared_ptr<const AudioClip> _clip;
    float _volume = 1;
    bool _loops = false;
    std::optional<AudioOutput::Voice> _voice;
    Duration _played;                 // up to the last pause
    std::optional<Duration> _resumed; // null while paused or stopped
};

} // namespace vettle
