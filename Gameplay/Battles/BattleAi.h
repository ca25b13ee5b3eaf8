#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Random.h"
#include "SharedCode/Analytics/BattleAiDecision.h"

namespace vettle {

class BattleTeam;
struct AiConfig;
struct AiDecision;

struct AiWeightStep { // an entry in the history of a move
    const char* name;
    float weight;
};

// An ability used on a target.
struct MovePrediction {
    AbilityPtr ability;
    UnitPtr target;
    float skillPower = 0; // determines the initial weight
    float initialWeight = 0, currentWeight = 0;
    MoveProbability probability = {};
    std::vector<AiWeightStep> weightHistory = {};
};

// Controls the robots that no player controls. It weighs every possible move and draws one with its own random
// generator. It never uses buffs.
class BattleAi {
public:
    explicit BattleAi(std::int32_t seed) : _seed(seed), _random(seed) {}

    // Starts a move, or skips the turn if none is possible.
    void MakeTurn(const UnitPtr& robot, BattleTeam& team, const AiConfig& config);
    std::optional<MovePrediction> TryGetAndClearLastMoveData() { return std::exchange(_lastSelectedMove, {}); }

private:
    std::optional<MovePrediction> SelectMove(const AiDecision& decision, const AiConfig& config);
    void SendAnalytics(const AiDecision& decision, const std::vector<MovePrediction>& moves,
                       const MovePrediction& selected, float randomWeight) const;

    const std::int32_t _seed;
    Random _random;
    std::optional<MovePrediction> _lastSelectedMove;
};

} // namespace vettle
