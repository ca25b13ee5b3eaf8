#include "Services/Session/GameOnServer.h"

#include "Platform/Device/DeviceSystem.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "SharedCode/Analytics/GameAnalytics.h"
#include "SharedCode/Config/CoreOptions.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/PaidFeatures/KeptRows.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Server/EventCalendar.h"
#include "SharedCode/Server/EventOverlaps.h"
#include "SharedCode/Server/LeagueServer.h"
#include "SharedCode/Server/MadeUpNames.h"
#include "SharedCode/Server/NameRequests.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "SharedCode/Server/PlannedMails.h"
#include "SharedCode/Server/PlayerWatch.h"

namespace vettle {

static std::vector<std::unique_ptr<ServerFeature>> MakeFeatures(const LoadedConfig& config) {
    std::vector<std::unique_ptr<ServerFeature>> features;
    auto league = std::make_unique<LeagueServer>();
    features.push_back(std::make_unique<PlayerWatch>(*league));
    features.push_back(std::move(league));
    features.push_back(std::make_unique<NameRequests>());
    const auto* server = dynamic_cast<const ServerGameConfig*>(config.server.get());
    if (!server) return features; // a test with its own configuration
    auto plan = std::dynamic_pointer_cast<const OperationsPlan>(config.plan);
    try {
        if (!plan)
            plan = ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")),
                                      dynamic_cast<const SharedGameConfig&>(*config.shared), *server);
    } catch (const std::exception& error) { // an error in a planned mail or event must not stop the game
        LogError(error.what());
        return features;
    }
    for (const EventOverlap& overlap : FindOverlaps(*plan, *server))
        if (overlap.isHarmful) LogWarning(overlap.ToString());
    features.push_back(std::make_unique<EventCalendar>(plan));
    features.push_back(std::make_unique<PlannedMails>(plan));
    return features;
}

BackendGame DescribeGame(const DeviceSystem& system, std::function<LoadedConfig()> loadConfig) {
    BackendGame game;
    game.makePlayer = [] { return Poly<PlayerModelBase>(PlayerModel()); };
    game.createPlayerName = &InventPlayerName;
    game.logicVersion = kLogicVersion;
    game.clientVersion = system.version;
    game.isDevelopment = system.isDebugBuild;
    game.loadConfig = std::move(loadConfig);
    game.makeFeatures = &MakeFeatures;
    game.findKeptRows = &FindKeptRows;
    game.analytics = &GameAnalytics();
    return game;
}

} // namespace vettle
