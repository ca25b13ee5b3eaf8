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
    else if (request == _requests) // no other call has changed or stopped the track meanwhile
        ChangeTo({std::move(clip), piece.volume, fade});
}

Task<> AudioTrack::PlayAsync(std::shared_ptr<const AudioClip> clip, Duration fade) {
    const int request = ++_requests;
    co_await PrepareAsync({}, clip);
    if (request == _requests) ChangeTo({std::move(clip), 1, fade});
}

void AudioTrack::ChangeTo(Next next) {
    const bool isHeard = _source.IsPlaying() && _source.Volume() > 0 && next.fade > Duration();
    _next = std::move(next);
    isHeard ? FadeTo(0, _next->fade, [this] { StartNextPiece(); }) : StartNextPiece();
}

void AudioTrack::StartNextPiece() {
    const Next next = *std::exchange(_next, std::nullopt);
    _source.SetClip(next.clip);
    ApplyVolume(0, _volumeFactor);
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

void AudioTrack::ApplyVolume(float volume, float share) {
    _volume = volume;
    _volumeFactor = share;
    _source.SetVolume(volume * share);
}

void AudioTrack::LowerVolumeFor(Duration length) {
    constexpr float kLeft = 0.33f;
    const Duration back = Seconds(0.15f), again = Seconds(0.8f);
    const Duration between = std::max<Duration>(length - again, Duration());
    const auto fadeTo = [this](float share, Duration time, std::function<void()> onCompleted) {
        _factorFade.Start(::vettle::ChangeTo([this] { return _volumeFactor; }, share, time,
                                             [this](float now) { ApplyVolume(_volume, now); })
                              .Of({&_source, {}}),
                          {.clock = Clock::Real, .onCompleted = std::move(onCompleted)});
    };
    fadeTo(kLeft, back, [=] { fadeTo(kLeft, between, [=] { fadeTo(1, again, {}); }); });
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
    _fade.Start(::vettle::ChangeTo([this] { return _volume; }, volume, fade,
                                   [this](float now) { ApplyVolume(now, _volumeFactor); })
                    .Of({&_source, {}})
                    .With(Ease::Linear),
                {.clock = Clock::Real, .onCompleted = std::move(onCompleted)});
}

} // namespace vettle
