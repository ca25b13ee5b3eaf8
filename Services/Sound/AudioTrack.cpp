#include "Services/Sound/AudioTrack.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Sound/AudioResourceProvider.h"

namespace vettle {

Task<> AudioTrack::PlayAsync(AudioResourceProvider& clips, AudioContainer piece, Duration fade) {
    const int request = ++_requests;
    if (piece.name.IsEmpty()) {
        LogInfo(_kind + " empty or null");
        co_return;
    }
    if (_source.Clip() && piece.name == _source.Clip()->name) {
        _next.reset();
        SetVolume(piece.volume, fade);
        LogInfo(_kind + " already playing: " + piece.name.String());
        co_return;
    }
    auto clip = co_await clips.LoadClipAsync(piece.name);
    if (!clip)
        LogInfo(_kind + " '" + piece.name.String() + "' is not exist");
    else if (request == _requests) // nobody has wished for something else or for silence meanwhile
        ChangeTo({std::move(clip), piece.volume, fade});
}

void AudioTrack::ChangeTo(Next next) {
    const bool isHeard = _source.IsPlaying() && _source.Volume() > 0 && next.fade > Duration();
    _next = std::move(next);
    isHeard ? FadeTo(0, _next->fade, [this] { BeginNext(); }) : BeginNext();
}

void AudioTrack::BeginNext() {
    const Next next = *std::exchange(_next, std::nullopt);
    _source.SetClip(next.clip);
    _source.SetVolume(0);
    SetVolume(next.volume, next.fade);
}

void AudioTrack::SetVolume(float volume, Duration fade) {
    if (_next) {
        _next->volume = volume;
        return;
    }
    _source.Play();
    FadeTo(volume, fade);
}

void AudioTrack::Stop(Duration fade) {
    ++_requests;
    _next.reset();
    FadeTo(0, fade, [this] { _source.Stop(); });
}

void AudioTrack::Resume(Duration fade) {
    if (Source() && !_next) FadeTo(1, fade, [this] { _source.Play(); });
}

void AudioTrack::FadeTo(float volume, Duration fade, std::function<void()> onCompleted) {
    _fade.Start(::vettle::ChangeTo([this] { return _source.Volume(); }, volume, fade,
                                   [this](float now) { _source.SetVolume(now); })
                    .Of({&_source, {}})
                    .With(Ease::Linear),
                {.clock = Clock::Real, .onCompleted = std::move(onCompleted)});
}

} // namespace vettle
