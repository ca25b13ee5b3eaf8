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

// A version of the configuration. It is replaced as a whole, and only between two sessions.
struct LoadedConfig {
    std::shared_ptr<const SharedConfigBase> shared;
    std::shared_ptr<const GameConfigBase> server; // may be none
    BackendContentHash baselineHash;
    BackendContentHash patchesHash;
    std::vector<std::pair<PlayerExperimentId, ExperimentVariantId>> experiments;
    std::shared_ptr<const GameConfigBase> plan = {}; // of events and mails; null: today's
};

// All that start-up tells the backend of the game.
struct BackendGame {
    Poly<PlayerModelBase> (*makePlayer)() = nullptr;
    std::string (*makeUpName)(std::uint64_t seed) = nullptr; // of a new player
    int logicVersion = 0;
    std::string clientVersion;
    bool isDevelopment = false; // only then are cheats accepted

    std::function<LoadedConfig()> loadConfig; // asked at the start of each session
    std::function<std::vector<std::unique_ptr<ServerFeature>>(const LoadedConfig& config)> makeFeatures =
        [](const LoadedConfig&) { return std::vector<std::unique_ptr<ServerFeature>>(); };
    // Their tables and keys, for the player and his division, if he is in one; may be none.
    List<KeptRow> (*findKeptRows)(PlayerModelBase& player, const DivisionModelBase* division) = nullptr;
    const AnalyticsRegistry* analytics = nullptr; // says what belongs in the player's event log; may be none

    Pass PassFor(Purpose purpose, const SharedConfigBase* config) const {
        return {.purpose = purpose, .version = logicVersion, .resolver = config};
    }
};

} // namespace vettle
