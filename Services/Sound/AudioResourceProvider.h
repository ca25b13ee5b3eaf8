#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

// The sounds for each occasion, and their clips. Clips of the interface have a label in the catalogue and stay loaded.
class AudioResourceProvider : public ResourceProvider<> {
public:
    using Clip = std::shared_ptr<const AudioClip>;
    static constexpr const char* interfaceSounds = "InterfaceSounds";

    Task<> LoadAsync(AssetLoaderService& assetLoader) override;

    const AudioStaticData& GetStaticData() const { return *_staticData; }
    Clip GetSoundClip(const Text& name) const; // null: the clip is not loaded

    // Loads a clip and computes its samples, so that it can start at once. It stays loaded until `ReleaseClips`, or as
    // long as the caller keeps it. Null: there is no such clip.
    Task<Clip> LoadClipAsync(Text name);
    void ReleaseClips() { _managed.clear(); }

private:
    Resource<AudioStaticData> _staticData{this};
    AssetLoaderService* _assetLoader = nullptr;
    std::map<std::string, Clip, std::less<>> _interface, _managed;
};

// Computes the samples of the clip in advance, if there is an audio output.
Task<> PrepareAsync(ByWaiter, std::shared_ptr<const AudioClip> clip);

// Adds the sounds of Content/Sounds, with keys such as "Sounds/Click".
void AddSounds(Catalogue& catalogue);

} // namespace vettle
