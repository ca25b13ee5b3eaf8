#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class Scenes;

// Loads the scenes of levels, one in place of the other and in the order of the calls, beside the core scene that
// stays.
class SceneLoader : public Service {
public:
    explicit SceneLoader(Scenes& scenes) : _scenes(scenes) {}

    SceneName CurrentScene() const { return _currentGameScene; } // `None` while one gives way to another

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
