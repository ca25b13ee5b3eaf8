#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Random.h"
#include "SharedCode/Battles/BattleAiDecision.h"

namespace vettle {

class BattleTeam;
struct AiConfig;
struct AiDecision;

struct AiWeightStep { // in the history of a move
    const char* name;
    float weight;
};

// One ability on one target.
struct MovePrediction {
    AbilityPtr ability;
    UnitPtr target;
    float skillPower = 0; // ranks it
    float initialWeight = 0, currentWeight = 0;
    MoveProbability probability = {};
    std::vector<AiWeightStep> weightHistory = {};
};

// Plays the robots that nobody steers: it weighs every move and draws one of them, with a generator of its own. Buffs
// are no moves, nor is what still rests.
class BattleAi {
public:
    explicit BattleAi(std::int32_t seed) : _seed(seed), _random(seed) {}

    // Begins the move, or skips the turn when there is none.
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
