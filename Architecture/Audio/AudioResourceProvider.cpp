#include "Architecture/Audio/AudioResourceProvider.h"

#include "Architecture/Assets/AssetLoaderService.h"

namespace vettle {

Task<> AudioResourceProvider::LoadAsync(AssetLoaderService& assetLoader) {
    _staticData = co_await assetLoader.LoadAsync<AudioStaticData>("AudioStaticData");
    if (!_staticData) throw std::runtime_error("the game needs the asset AudioStaticData");
    _clips = co_await assetLoader.LoadAssetsByLabel<AudioClip>(interfaceSounds);
}

std::shared_ptr<const AudioClip> AudioResourceProvider::GetSoundClip(const Text& name) const {
    const auto clip = std::ranges::find(_clips, name.View(), &AudioClip::name);
    if (clip == _clips.end()) return nullptr;
    return {std::shared_ptr<void>(), *clip}; // it is never unloaded
}

} // namespace vettle
