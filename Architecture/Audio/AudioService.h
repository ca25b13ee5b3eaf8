#pragma once

#include "Architecture/Services/ServicesBootstrapper.h"
#include "Architecture/StaticData/SoundData.h"
#include "Platform/Engine/Core/Audio.h"

namespace vettle {

class AudioResourceProvider;
class Preferences;

struct SoundOptions {
    std::optional<float> volume = {}; // in place of the sound's own
    bool isLooping = false;
    int maxSameSounds = 3;
    std::function<void()> onEnded = {};
};

// Plays the game's sounds, if the player wants to hear them.
class AudioService : public Service, public IResourceUser {
public:
    explicit AudioService(Preferences& preferences);

    void PlaySound(GameSound sound, SoundOptions options = {});
    void PlaySound(const AudioContainer& sound, SoundOptions options = {});

    bool GetSoundState() const { return _soundState; }
    void SetSoundState(bool isOn);

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

private:
    using Source = std::shared_ptr<AudioSource>;
    Task<> PlayAsync(Source source, Duration delay, std::function<void()> onEnded);

    Preferences& _preferences;
    const AudioResourceProvider* _resources = nullptr; // while it is retained
    std::vector<Source> _sources;                      // those that wait too
    bool _soundState = true;
};

} // namespace vettle
