// The running game: engine, device, backend and services.
#pragma once

#include "App/GameConfiguration.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Assets/AssetResourceContainer.h"
#include "Services/GameServices.h"
#include "Services/Session/GameBackend.h"

namespace vettle {

struct GameOptions {
    Vector2 pixels = Screen::referenceSize;
    std::filesystem::path folder = {}; // of the saved game; if empty, nothing is kept after the game ends
    MemoryFiles files = {};            // the saved game to start with, if there is no folder
    std::optional<UtcTime> date = {};  // start time if there is no folder; null: a fixed default date
    bool acceptsCheats = false;        // as in a development build; only if there is no folder
    std::function<LoadedConfig()> loadConfig = &LoadGameConfig;
};

class Game : public Service {
public:
    explicit Game(const GameOptions& options = {});

    Engine engine;
    const std::shared_ptr<Device> device;
    GameBackend backend;

private:
    Task<> StartAsync();
    void ReloadLevelOnKey();

    AssetResourceContainer _resources;
    std::optional<GameServices> _services; // null until the core scene is loaded
};

} // namespace vettle
