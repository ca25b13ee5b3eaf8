#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class Scenes;

// Loads the scenes of levels. Each scene replaces the previous one, and calls run one after another. The core scene
// always stays loaded.
class SceneLoader : public Service {
public:
    explicit SceneLoader(Scenes& scenes) : _scenes(scenes) {}

    SceneName CurrentScene() const { return _currentGameScene; } // `None` while one scene replaces another

    Task<> LoadAsync(SceneName name);
    Task<> UnloadCurrentAsync();

private:
    Task<> EnqueueAsync(std::function<Task<>()> operation);
    Task<> LoadSceneAsync(SceneName name);
    Task<> UnloadCurrentSceneAsync();

    Scenes& _scenes;
    SceneName _currentGameScene = SceneName::Initial;
    std::optional<Task<>> _lastOperation;
};

} // namespace vettle
