#pragma once

#include "Architecture/Assets/IAssetResourceContainer.h"
#include "Architecture/StaticData/SoundData.h"
#include "Platform/Engine/Core/Audio.h"

namespace vettle {

// What is heard when, and the clips of the interface, which stay loaded. These carry a label in the catalogue.
class AudioResourceProvider : public IResourceProvider {
public:
    static constexpr const char* interfaceSounds = "InterfaceSounds";

    Task<> LoadAsync(AssetLoaderService& assetLoader) override;

    const AudioStaticData& GetStaticData() const { return _staticData.Asset(); }
    std::shared_ptr<const AudioClip> GetSoundClip(const Text& name) const; // null if it is not loaded

private:
    AssetReference<AudioStaticData> _staticData;
    std::vector<const AudioClip*> _clips;
};

} // namespace vettle
