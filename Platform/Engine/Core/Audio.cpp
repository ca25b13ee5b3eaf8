#include "Platform/Engine/Core/Audio.h"

#include "Platform/Engine/Core/Tween.h"

namespace vettle {

std::shared_ptr<const Samples> AudioClip::GetSamples() const {
    std::call_once(_isRendered, [&] {
        if (_render) _samples = std::make_shared<const Samples>(_render());
    });
    return _samples;
}

AudioSource::~AudioSource() {
    if (!Loop::IsRunning()) return;
    Stop();
    KillTweensOf(this); // such as a fade of the volume
}

void AudioSource::SetClip(std::shared_ptr<const AudioClip> clip) {
    Stop();
    _clip = std::move(clip);
}

void AudioSource::SetVolume(float volume) {
    _volume = volume;
    if (_voice) Loop::Current().audio->SetVolume(*_voice, volume); // also while paused
}

void AudioSource::Play() {
    if (!_clip || IsPlaying()) return;
    const bool wasPaused = !_resumed && _played > Duration();
    if (!wasPaused)
        Start();
    else if (_voice)
        Loop::Current().audio->SetPaused(*_voice, false);
    _resumed = RealNow();
}

void AudioSource::Start() {
    Stop();
    _loops = isLooping;
    if (AudioOutput* output = Loop::Current().audio) _voice = output->Start(*_clip, _volume, _loops);
}

void AudioSource::Pause() {
    if (!IsPlaying()) return;
    _played = Time();
    _resumed.reset();
    if (_voice) Loop::Current().audio->SetPaused(*_voice, true);
}

void AudioSource::Stop() {
    if (_voice) Loop::Current().audio->Stop(*_voice);
    _voice.reset();
    _resumed.reset();
    _played = {};
}

bool AudioSource::IsPlaying() const { return _resumed && (_loops || Time() < _clip->length); }

Duration AudioSource::Time() const { return _played + (_resumed ? RealNow() - *_resumed : Duration()); }

} // namespace vettle
