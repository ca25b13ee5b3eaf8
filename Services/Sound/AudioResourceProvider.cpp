#include "Services/Sound/AudioResourceProvider.h"

#include "Platform/Engine/Core/AudioSynthesis.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/ThreadPool.h"
#include "Platform/Records/Json.h"

namespace vettle {

static std::string KeyOf(const Text& clip) { return "Sounds/" + clip.String(); }

Task<> AudioResourceProvider::LoadAsync(AssetLoaderService& assetLoader) {
    _assetLoader = &assetLoader;
    co_await ResourceProvider::LoadAsync(assetLoader);
    for (const AudioClip* clip : co_await assetLoader.LoadAssetsByLabel<AudioClip>(interfaceSounds))
        _interface.try_emplace(clip->name, std::shared_ptr<void>(), clip);
}

AudioResourceProvider::Clip AudioResourceProvider::GetSoundClip(const Text& name) const {
    for (const auto* clips : {&_interface, &_managed})
        if (const auto found = clips->find(name.View()); found != clips->end()) return found->second;
    return nullptr;
}

Task<AudioResourceProvider::Clip> AudioResourceProvider::LoadClipAsync(Text name) {
    const std::string key = KeyOf(name);
    if (!_assetLoader->Has<AudioClip>(key)) co_return nullptr;
    const Clip clip = (co_await _assetLoader->LoadAsync<AudioClip>(key)).Share();
    co_await PrepareAsync({}, clip);
    if (clip) _managed.try_emplace(clip->name, clip);
    co_return clip;
}

Task<> PrepareAsync(ByWaiter, std::shared_ptr<const AudioClip> clip) {
    if (AudioOutput* const output = Loop::Current().audio; output && clip)
        co_await RunOnPool([output, clip](const WorkToken&) { output->Prepare(*clip); });
}

void AddSounds(Catalogue& catalogue) {
    const auto library = std::make_shared<const SoundLibrary>(FromJson<SoundLibrary>(ReadGameFolder("Content/Sounds")));
    const auto add = [&](const OrderedMap<Text, SoundScore>& scores, const std::vector<std::string>& labels) {
        for (const auto& [name, score] : scores)
            catalogue.Add(
                KeyOf(name), typeid(AudioClip), [library, &name, &score] { return library->MakeClip(name, score); },
                labels);
    };
    add(library->sounds, {AudioResourceProvider::interfaceSounds});
    add(library->music, {});
}

} // namespace vettle
