#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "Platform/Engine/Core/Tween.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class AudioResourceProvider;

// Plays music or ambience, one endless piece at a time. The next piece begins after the last one has faded out.
class AudioTrack : public Service {
public:
    explicit AudioTrack(std::string kind) : _kind(std::move(kind)) { _source.isLooping = true; }

    Task<> PlayAsync(AudioResourceProvider& clips, AudioContainer piece, Duration fade);
    // Begins after the clip's samples have been computed.
    Task<> PlayAsync(std::shared_ptr<const AudioClip> clip, Duration fade);
    void Stop(Duration fade);
    void Resume(Duration fade);                  // playback continues at the end of the fade
    void SetVolume(float volume, Duration fade); // also continues a stopped piece

    void LowerVolumeFor(Duration length); // lowers the sound for this time, independent of the volume

    AudioSource* Source() { return _source.Clip() ? &_source : nullptr; } // null before the first piece

private:
    struct Next {
        std::shared_ptr<const AudioClip> clip;
        float volume;
        Duration fade;
    };

    void ChangeTo(Next next);
    void StartNextPiece();
    void FadeTo(float volume, Duration fade, std::function<void()> onCompleted = {});
    void ApplyVolume(float volume, float share);

    const std::string _kind;
    AudioSource _source;
    float _volume = 0;       // the volume without `_volumeFactor`
    float _volumeFactor = 1; // the factor by which `LowerVolumeFor` lowers the volume
    LatestTween _fade, _factorFade;

    std::optional<Next> _next; // set while the last piece fades out
    int _requests = 0;
};

} // namespace vettle
