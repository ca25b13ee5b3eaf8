#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "Platform/Engine/Core/Tween.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class AudioResourceProvider;

// Music, or ambience: one endless piece at a time. The next one begins when the last has faded out.
class AudioTrack : public Service {
public:
    explicit AudioTrack(std::string kind) : _kind(std::move(kind)) { _source.isLooping = true; }

    Task<> PlayAsync(AudioResourceProvider& clips, AudioContainer piece, Duration fade);
    Task<> PlayAsync(std::shared_ptr<const AudioClip> clip, Duration fade); // once it is ready to be heard
    void Stop(Duration fade);
    void Resume(Duration fade);                  // is heard again at the end of it
    void SetVolume(float volume, Duration fade); // plays on, if it was stopped

    void StepBack(Duration length); // softer for so long, whatever its volume

    AudioSource* Source() { return _source.Clip() ? &_source : nullptr; } // null until something has played

private:
    struct Next {
        std::shared_ptr<const AudioClip> clip;
        float volume;
        Duration fade;
    };

    void ChangeTo(Next next);
    void BeginNext();
    void FadeTo(float volume, Duration fade, std::function<void()> onCompleted = {});

    const std::string _kind;
    void Tell(float volume, float share);

    AudioSource _source;
    float _volume = 0; // by itself
    float _share = 1;  // that is left of it while it steps back
    LatestTween _fade, _stepping;

    std::optional<Next> _next; // while the last piece fades out
    int _requests = 0;
};

} // namespace vettle
