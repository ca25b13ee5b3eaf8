#pragma once

#include "Services/Session/ServicesBootstrapper.h"
#include "Services/Sound/AudioTrack.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

class Preferences;

struct SoundOptions {
    std::optional<float> volume = {}; // replaces the sound's own volume
    bool isLooping = false;           // plays until it is stopped
    int maxSameSounds = 3;
    std::function<void()> onEnded = {}; // called after the length of the clip, even if the sound was stopped earlier
};

// Plays the game's sounds, music and ambience, as far as the player's settings allow.
class AudioService : public Service, public IResourceUser {
public:
    static constexpr Duration kFade = Seconds(1);

    explicit AudioService(Preferences& preferences);

    void PlaySound(GameSound sound, SoundOptions options = {});
    void PlaySound(const AudioContainer& sound, SoundOptions options = {});
    float GetSoundLengthSeconds(const AudioContainer& sound) const;
    // If several sources play this clip, only the first one is changed.
    void StopSound(const Text& name);
    void PauseSound(const Text& name);
    void ResumeSound(const Text& name);

    // `music` is a piece, or an occasion with several pieces, of which a random one is played.
    template <class Piece> Task<> PlayMusicAsync(Piece music, Duration fade = kFade) {
        return PlayAsync(_music, std::move(music), fade);
    }
    void StopMusic(Duration fade = kFade) { _music.Stop(fade); }
    void PauseMusic();
    void ResumeMusic();
    void MusicVolume(float volume, Duration fade);
    AudioSource* GetMusicSource() { return _music.Source(); } // null before the first music

    // The ambience depends on the setting for music.
    template <class Piece> Task<> PlayAmbienceAsync(Piece ambience, Duration fade = kFade) {
        return PlayAsync(_ambience, std::move(ambience), fade);
    }
    void StopAmbience(Duration fade = kFade) { _ambience.Stop(fade); }
    void ResumeAmbience(Duration fade = kFade);

    void PlayMenuMusic();                                       // including the ambience
    void PlayTitleMusic(std::shared_ptr<const AudioClip> clip); // can be used before the game's sounds are loaded

    const AudioStaticData& GetStaticData() const; // empty while the game reloads
    // Loads sounds in advance, so that a battle does not have to wait for them.
    Task<> LoadSoundsAsync(std::vector<Text> names, CancelToken token = {});
    void RequestUnloadPossibleClips(); // unloads all clips except those of the interface

    // Sounds that are already playing do not stop.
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
    Source FindSource(const Text& name) const; // null: no source plays this clip

    Preferences& _preferences;
    AudioResourceProvider* _resources = nullptr; // null until `Retain`
    CancelSource _retained;
    std::vector<Source> _sources; // including sources that wait for their delay
    AudioTrack _music{"Music"}, _ambience{"Ambience"};
    bool _soundState, _musicState;
};

} // namespace vettle
