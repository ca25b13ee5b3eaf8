#include "Architecture/Audio/AudioService.h"

#include "Architecture/Audio/AudioResourceProvider.h"
#include "Platform/Device/Preferences.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

static constexpr const char* kSoundState = "Settings.SoundState";

AudioService::AudioService(Preferences& preferences) : _preferences(preferences) {
    if (!preferences.Has(kSoundState)) preferences.SetInt(kSoundState, 1);
    _soundState = preferences.GetInt(kSoundState) == 1;
}

void AudioService::SetSoundState(bool isOn) {
    _soundState = isOn;
    _preferences.SetInt(kSoundState, isOn);
}

void AudioService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<AudioResourceProvider>();
}

void AudioService::Release() {
    _sources.clear();
    _resources = nullptr;
}

void AudioService::PlaySound(GameSound sound, SoundOptions options) {
    if (!_soundState || !_resources) return;
    const AudioContainer* found = _resources->GetStaticData().First(sound);
    found ? PlaySound(*found, std::move(options)) : LogInfo("Sound empty or null");
}

void AudioService::PlaySound(const AudioContainer& sound, SoundOptions options) {
    if (!_soundState) return;
    auto clip = _resources ? _resources->GetSoundClip(sound.name) : nullptr;
    if (!clip) return LogInfo("Sound '" + sound.name.String() + "' does not exist");
    const auto isSame = [&](const Source& source) { return source->Clip()->name == clip->name; };
    if (std::ranges::count_if(_sources, isSame) >= options.maxSameSounds)
        return LogInfo("Too much duplicates for sound: " + clip->name);

    auto source = std::make_shared<AudioSource>();
    source->mixerGroup = sound.audioMixerGroup.String();
    source->SetClip(std::move(clip));
    source->SetVolume(options.volume.value_or(sound.volume));
    source->isLooping = options.isLooping;
    _sources.push_back(source);
    PlayAsync(std::move(source), Seconds(sound.delay), std::move(options.onEnded));
}

Task<> AudioService::PlayAsync(Source source, Duration delay, std::function<void()> onEnded) {
    co_await Delay(delay, Clock::Real);
    if (std::ranges::find(_sources, source) == _sources.end()) co_return; // all sounds were released meanwhile
    source->Play();
    if (source->isLooping) co_return;
    co_await Delay(source->Clip()->length, Clock::Real);
    std::erase(_sources, source);
    if (onEnded) onEnded();
}

} // namespace vettle
