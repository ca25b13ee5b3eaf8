#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

struct BattleAiDecisionHistoryStep {
    Text name;
    float weight = 0;

    static void Describe(Record<BattleAiDecisionHistoryStep>& record);
};

struct MoveProbability {
    float weightRangeMax = 0;
    float weightRangeMin = 0;
    float probabilityPercent = 0;
    int priority = 0;

    void SetWeightRange(float min, float max) { weightRangeMin = min, weightRangeMax = max; }
    bool IsInProbabilityRange(float value) const { return weightRangeMin <= value && value <= weightRangeMax; }

    static void Describe(Record<MoveProbability>& record);
};

struct BattleAiDecisionVariantData {
    AbilityId abilityId;
    float initialWeight = 0;
    List<Owned<BattleAiDecisionHistoryStep>> steps;
    Owned<MoveProbability> probability;
    Text targetUnitId;

    static void Describe(Record<BattleAiDecisionVariantData>& record);
};

struct PowerStatusEffectsData {
    Fix64 pump;
    Fix64 nerf;

    static void Describe(Record<PowerStatusEffectsData>& record);
};

struct RobotPlainData {
    float hp = 0;
    float maxHp = 0;
    ElementType element{};
    Text id;
    CharacteristicsData characteristics;
    Owned<PowerStatusEffectsData> statusEffectsData;

    static void Describe(Record<RobotPlainData>& record);
};

struct BattleAiDecisionData {
    Text turnRobotId;
    List<Owned<RobotPlainData>> ownRobots;
    List<Owned<RobotPlainData>> opponentRobots;
    List<Owned<BattleAiDecisionVariantData>> allMoves;
    AbilityId selectedAbilityId;
    Text targetUnitID;
    float randomWeight = 0;
    int initialRandomSeed = 0;

    static void Describe(Record<BattleAiDecisionData>& record);
};

} // namespace vettle
