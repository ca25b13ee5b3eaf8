#pragma once

#include "Platform/Engine/Core/Audio.h"
#include "Services/Assets/ResourceProvider.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

// What is heard when, and the clips. Those of the interface carry a label in the catalogue and stay loaded.
class AudioResourceProvider : public ResourceProvider<> {
public:
    using Clip = std::shared_ptr<const AudioClip>;
    static constexpr const char* interfaceSounds = "InterfaceSounds";

    Task<> LoadAsync(AssetLoaderService& assetLoader) override;

    const AudioStaticData& GetStaticData() const { return *_staticData; }
    Clip GetSoundClip(const Text& name) const; // null if it is not loaded

    // Ready to be heard at once, until the clips are released; whoever plays one keeps it. Null if there is none.
    Task<Clip> LoadClipAsync(Text name);
    void ReleaseClips() { _managed.clear(); }

private:
    Resource<AudioStaticData> _staticData{this};
    AssetLoaderService* _assetLoader = nullptr;
    std::map<std::string, Clip, std::less<>> _interface, _managed;
};

// Its samples are computed, if anybody can hear them.
Task<> PrepareAsync(ByWaiter, std::shared_ptr<const AudioClip> clip);

// The sounds of Content/Sounds, each as "Sounds/Click".
void AddSounds(Catalogue& catalogue);

} // namespace vettle
