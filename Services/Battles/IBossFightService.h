#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

struct LevelWaveStaticData;

struct BossFightBattleResultData { // the changes made by the last fight
    std::int64_t battleDamage = 0;
    std::int64_t previousTotalDamage = 0;
    int previousTrophyRoadLevel = 0;
    std::int64_t previousEndlessChestProgress = 0;
    bool isEndedEarly = false; // the fight ended early because the event was about to end
};

// The part of the boss feature that a battle uses.
struct IBossFightService : Service {
    virtual std::optional<ModelGuid> GetCurrentEventId() const = 0;
    virtual std::optional<LevelWaveStaticData> TryCreateWave(int wave) const = 0; // counted from 1
    virtual void SetLastBattleResult(const BossFightBattleResultData& result) = 0;
    virtual std::optional<BossFightBattleResultData> GetLastBattleResult() const { return {}; }
};

} // namespace vettle
