#include "Services/Sound/AudioService.h"

#include "Platform/Device/Preferences.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Sound/AudioResourceProvider.h"
#include "Services/Utils/Chance.h"

namespace vettle {

static constexpr const char* kSoundState = "Settings.SoundState";
static constexpr const char* kMusicState = "Settings.MusicState";

static bool ReadState(Preferences& preferences, const char* key) {
    if (!preferences.Has(key)) preferences.SetInt(key, 1);
    return preferences.GetInt(key) == 1;
}

AudioService::AudioService(Preferences& preferences)
    : _preferences(preferences), _soundState(ReadState(preferences, kSoundState)),
      _musicState(ReadState(preferences, kMusicState)) {}

void AudioService::SetSoundState(bool isOn) {
    _soundState = isOn;
    _preferences.SetInt(kSoundState, isOn);
}

void AudioService::SetMusicState(bool isOn) {
    _musicState = isOn;
    _preferences.SetInt(kMusicState, isOn);
}

void AudioService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<AudioResourceProvider>();
    _retained = {};
}

// The music continues while the game reloads.
void AudioService::Release() {
    _retained.Cancel();
    _sources.clear();
    RequestUnloadPossibleClips();
    _resources = nullptr;
}

const AudioStaticData& AudioService::GetStaticData() const {
    static const AudioStaticData silence;
    return _resources ? _resources->GetStaticData() : silence;
}

void AudioService::PlaySound(GameSound sound, SoundOptions options) {
    if (!_soundState || !_resources) return;
    const List<AudioContainer>& variants = GetStaticData()[sound];
    if (variants.IsEmpty()) return LogInfo("Sound empty or null");
    PlaySound(GetRandomElement(variants), std::move(options));
}

void AudioService::PlaySound(const AudioContainer& sound, SoundOptions options) {
    if (!_soundState) return;
    auto clip = _resources ? _resources->GetSoundClip(sound.name) : nullptr;
    if (!clip) return LogInfo("Sound '" + sound.name.String() + "' does not exist");
    const auto isSame = [&](const Source& source) { return source->Clip()->name == clip->name; };
    if (std::ranges::count_if(_sources, isSame) >= options.maxSameSounds)
        return LogInfo("Too much duplicates for sound: " + clip->name);

    const List<Text>& greatMoments = GetStaticData().greatMoments;
    if (HasItem(greatMoments, sound.name)) _music.LowerVolumeFor(clip->length);
    auto source = std::make_shared<AudioSource>();
    source->SetClip(std::move(clip));
    source->SetVolume(options.volume.value_or(sound.volume));
    source->isLooping = options.isLooping;
    _sources.push_back(source);
    PlaySourceAsync(std::move(source), Seconds(sound.delay), std::move(options.onEnded));
}

Task<> AudioService::PlaySourceAsync(Source source, Duration delay, std::function<void()> onEnded) {
    const CancelToken retained = _retained.Token();
    const Duration length = source->Clip()->length;
    if (delay > Duration()) co_await Delay(delay, Clock::Real).With(retained);
    // Does not start a sound that was stopped during the delay.
    if (HasItem(_sources, source)) source->Play();
    if (source->isLooping) co_return;
    co_await Delay(length, Clock::Real).With(retained);
    std::erase(_sources, source);
    if (onEnded) onEnded();
}

float AudioService::GetSoundLengthSeconds(const AudioContainer& sound) const {
    const auto clip = _resources ? _resources->GetSoundClip(sound.name) : nullptr;
    return clip ? ToSeconds(clip->length) : 0;
}

AudioService::Source AudioService::FindSource(const Text& name) const {
    const auto found =
        std::ranges::find_if(_sources, [&](const Source& source) { return name == source->Clip()->name; });
    return found == _sources.end() ? nullptr : *found;
}

void AudioService::StopSound(const Text& name) {
    const Source source = FindSource(name);
    if (!source) return;
    source->Stop();
    std::erase(_sources, source);
}

void AudioService::PauseSound(const Text& name) {
    if (const Source source = FindSource(name)) source->Pause();
}

void AudioService::ResumeSound(const Text& name) {
    if (const Source source = FindSource(name)) source->Play();
}

Task<> AudioService::PlayAsync(AudioTrack& track, AudioContainer piece, Duration fade) {
    if (_musicState && _resources) co_await track.PlayAsync(*_resources, std::move(piece), fade);
}

Task<> AudioService::PlayAsync(AudioTrack& track, GameSound pieces, Duration fade) {
    return PlayAsync(track, _resources ? GetRandomElement(GetStaticData()[pieces]) : AudioContainer(), fade);
}

void AudioService::PlayMenuMusic() {
    PlayMusicAsync(GameSound::MenuMusics);
    PlayAmbienceAsync(GameSound::MenuAmbience);
}

void AudioService::PlayTitleMusic(std::shared_ptr<const AudioClip> clip) {
    if (_musicState) _music.PlayAsync(std::move(clip), Duration());
}

void AudioService::PauseMusic() {
    if (AudioSource* const source = GetMusicSource()) source->Pause();
}

void AudioService::ResumeMusic() {
    if (AudioSource* const source = GetMusicSource()) source->Play();
}

void AudioService::MusicVolume(float volume, Duration fade) {
    if (_musicState && GetMusicSource()) _music.SetVolume(volume, fade);
}

void AudioService::ResumeAmbience(Duration fade) {
    if (_musicState) _ambience.Resume(fade);
}

Task<> AudioService::LoadSoundsAsync(std::vector<Text> names, CancelToken token) {
    if (!_resources) co_return;
    std::vector<Task<std::shared_ptr<const AudioClip>>> clips;
    for (Text& name : names)
        if (!name.IsEmpty()) clips.push_back(_resources->LoadClipAsync(std::move(name)));
    co_await WhenAll(std::move(clips)).With(std::move(token));
}

void AudioService::RequestUnloadPossibleClips() {
    if (_resources) _resources->ReleaseClips();
}

} // namespace vettle
