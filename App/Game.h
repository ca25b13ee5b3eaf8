// The running game: everything that it stands on and, one after another, its states.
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
    std::filesystem::path folder = {}; // where the player is kept. Without one the game forgets him when it ends
    MemoryFiles files = {};            // that such a game begins with
    std::optional<UtcTime> date = {};  // when it begins for them; a usual day without one
    bool acceptsCheats = false;        // like a build for developers; such a game only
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
    void TestReloadKey();

    AssetResourceContainer _resources;
    std::optional<GameServices> _services; // as soon as the core scene is there
};

} // namespace vettle
