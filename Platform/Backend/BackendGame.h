#pragma once

#include "Platform/Model/ContentHash.h"
#include "Platform/Model/Ids.h"
#include "Platform/Model/KeptRow.h"
#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/ServerFeature.h"
#include "Platform/Model/SharedConfigBase.h"
#include "Platform/Records/Wire.h"

namespace vettle {

class AnalyticsRegistry;

// One version of the configuration. It is replaced only as a whole, between two sessions.
struct LoadedConfig {
    std::shared_ptr<const SharedConfigBase> shared;
    std::shared_ptr<const GameConfigBase> server; // may be null
    BackendContentHash baselineHash;
    BackendContentHash patchesHash;
    std::vector<std::pair<PlayerExperimentId, ExperimentVariantId>> experiments;
    std::shared_ptr<const GameConfigBase> plan = {}; // the plan of events and mails; null: the current plan
};

// The game's settings and functions for the backend, set at start-up.
struct BackendGame {
    Poly<PlayerModelBase> (*makePlayer)() = nullptr;
    std::string (*createPlayerName)(std::uint64_t seed) = nullptr; // creates the name of a new player
    int logicVersion = 0;
    std::string clientVersion;
    bool isDevelopment = false; // cheats are accepted only if this is true

    std::function<LoadedConfig()> loadConfig; // called at the start of each session
    std::function<std::vector<std::unique_ptr<ServerFeature>>(const LoadedConfig& config)> makeFeatures =
        [](const LoadedConfig&) { return std::vector<std::unique_ptr<ServerFeature>>(); };
    // Returns the configuration rows whose terms must be kept for the player, with table and key only. `division` is
    // null if the player is in none. The function may be null.
    List<KeptRow> (*findKeptRows)(const PlayerModelBase& player, const DivisionModelBase* division) = nullptr;
    const AnalyticsRegistry* analytics = nullptr; // selects the events for the player's event log; may be null

    Pass PassFor(Purpose purpose, const SharedConfigBase* config) const {
        return {.purpose = purpose, .version = logicVersion, .resolver = config};
    }
};

} // namespace vettle
