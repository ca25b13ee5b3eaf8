#pragma once

#include "Services/Session/ServicesBootstrapper.h"
#include "Services/Sound/AudioTrack.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

class Preferences;

struct SoundOptions {
    std::optional<float> volume = {}; // in place of the sound's own
    bool isLooping = false;           // until it is stopped
    int maxSameSounds = 3;
    std::function<void()> onEnded = {}; // when its time is over, even if it was stopped before
};

// Plays the game's sounds, its music and its ambience, if the player wants to hear them.
class AudioService : public Service, public IResourceUser {
public:
    static constexpr Duration kFade = Seconds(1);

    explicit AudioService(Preferences& preferences);

    void PlaySound(GameSound sound, SoundOptions options = {});
    void PlaySound(const AudioContainer& sound, SoundOptions options = {});
    float GetSoundLengthSeconds(const AudioContainer& sound) const;
    // The first one of those that play it.
    void StopSound(const Text& name);
    void PauseSound(const Text& name);
    void ResumeSound(const Text& name);

    // A piece, or one of those for an occasion, by chance.
    template <class Piece> Task<> PlayMusicAsync(Piece music, Duration fade = kFade) {
        return PlayAsync(_music, std::move(music), fade);
    }
    void StopMusic(Duration fade = kFade) { _music.Stop(fade); }
    void PauseMusic();
    void ResumeMusic();
    void MusicVolume(float volume, Duration fade);
    AudioSource* GetMusicSource() { return _music.Source(); } // null until there was music

    // Heard by who wants music.
    template <class Piece> Task<> PlayAmbienceAsync(Piece ambience, Duration fade = kFade) {
        return PlayAsync(_ambience, std::move(ambience), fade);
    }
    void StopAmbience(Duration fade = kFade) { _ambience.Stop(fade); }
    void ResumeAmbience(Duration fade = kFade);

    void PlayMenuMusic();                                       // with its ambience
    void PlayTitleMusic(std::shared_ptr<const AudioClip> clip); // before the game's sounds are loaded

    const AudioStaticData& GetStaticData() const; // without sounds while the game reloads
    // So that nothing waits for its sound in a battle.
    Task<> LoadSoundsAsync(std::vector<Text> names, CancelToken token = {});
    void RequestUnloadPossibleClips(); // all but the interface's

    // What plays already goes on.
    bool GetSoundState() const { return _soundState; }
    void SetSoundState(bool isOn);
    bool GetMusicState() const { return _musicState; }
    void SetMusicState(bool isOn);

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

private:
    using Source = std::shared_ptr<AudioSource>;

    Task<> PlayAsync(AudioTrack& track, AudioContainer piece, Duration fade);
    Task<> PlayAsync(AudioTrack& track, GameSound pieces, Duration fade);
    Task<> PlaySourceAsync(Source source, Duration delay, std::function<void()> onEnded);
    Source FindSource(const Text& name) const; // null if none plays it

    Preferences& _preferences;
    AudioResourceProvider* _resources = nullptr; // while it is retained
    CancelSource _retained;
    std::vector<Source> _sources; // those that wait too
    AudioTrack _music{"Music"}, _ambience{"Ambience"};
    bool _soundState, _musicState;
};

} // namespace vettle
