#include "Services/Scene/SceneLoader.h"

#include "Platform/Engine/Scene/Scenes.h"

namespace vettle {

static std::string NameOf(SceneName scene) { return std::string(ToName(scene)); }

Task<> SceneLoader::LoadAsync(SceneName name) {
    return EnqueueAsync([this, name] { return LoadSceneAsync(name); });
}

Task<> SceneLoader::UnloadCurrentAsync() {
    return EnqueueAsync([this] { return UnloadCurrentSceneAsync(); });
}

Task<> SceneLoader::EnqueueAsync(std::function<Task<>()> operation) {
    const Completion<> end; // completes even if this operation fails, so that the next one can start
    const std::optional<Task<>> previous = std::exchange(_lastOperation, end.Result());
    if (previous) co_await previous->Try();
    co_await operation();
}

Task<> SceneLoader::LoadSceneAsync(SceneName name) {
    co_await UnloadCurrentSceneAsync();
    co_await _scenes.LoadAsync(NameOf(name));
    _scenes.SetActive(NameOf(name));
    _currentGameScene = name;
}

Task<> SceneLoader::UnloadCurrentSceneAsync() {
    if (_currentGameScene == SceneName::None) co_return;
    co_await _scenes.UnloadAsync(NameOf(std::exchange(_currentGameScene, SceneName::None)));
}

} // namespace vettle
