// Sound: clips with a name and a length, and the sources that play them. Without an output they play silently in time.
#pragma once

#include "Platform/Engine/Core/Asset.h"

namespace vettle {

struct AudioClip : LoadedAsset {
    AudioClip(std::string name, Duration length, std::filesystem::path recording = {})
        : name(std::move(name)), length(length), recording(std::move(recording)) {}

    const std::string name;
    const Duration length;
    const std::filesystem::path recording; // none: silence of that length
};

// Where sounds are heard. A voice is one sound that plays.
class AudioOutput {
public:
    using Voice = int;

    virtual ~AudioOutput() = default;
    virtual std::optional<Voice> Start(const AudioClip& clip, float volume, bool isLooping) = 0;
    virtual void SetVolume(Voice voice, float volume) = 0;
    virtual void SetPaused(Voice voice, bool isPaused) = 0;
    virtual void Stop(Voice voice) = 0;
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
    std::string mixerGroup;

private:
    void Start();

    std::shared_ptr<const AudioClip> _clip;
    float _volume = 1;
    bool _loops = false;
    std::optional<AudioOutput::Voice> _voice;
    Duration _played;                 // before the last pause
    std::optional<Duration> _resumed; // not while paused
};

// Beside everything else, to its end.
void PlayOneShot(const AudioClip& clip, float volume = 1);

} // namespace vettle
