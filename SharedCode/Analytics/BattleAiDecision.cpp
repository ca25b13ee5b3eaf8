#include "SharedCode/Analytics/BattleAiDecision.h"

#include "Platform/Records/Record.h"

namespace vettle {

void BattleAiDecisionHistoryStep::Describe(Record<BattleAiDecisionHistoryStep>& record) {
    record.Member(1, "Name", &BattleAiDecisionHistoryStep::name);
    record.Member(2, "Weight", &BattleAiDecisionHistoryStep::weight);
}

void MoveProbability::Describe(Record<MoveProbability>& record) {
    record.Member(1, "WeightRangeMax", &MoveProbability::weightRangeMax);
    record.Member(2, "WeightRangeMin", &MoveProbability::weightRangeMin);
    record.Member(3, "ProbabilityPercent", &MoveProbability::probabilityPercent);
    record.Member(4, "Priority", &MoveProbability::priority);
}

void BattleAiDecisionVariantData::Describe(Record<BattleAiDecisionVariantData>& record) {
    record.Member(1, "AbilityId", &BattleAiDecisionVariantData::abilityId);
    record.Member(2, "InitialWeight", &BattleAiDecisionVariantData::initialWeight);
    record.Member(3, "Steps", &BattleAiDecisionVariantData::steps);
    record.Member(4, "Probability", &BattleAiDecisionVariantData::probability);
    record.Member(5, "TargetUnitId", &BattleAiDecisionVariantData::targetUnitId);
}

void PowerStatusEffectsData::Describe(Record<PowerStatusEffectsData>& record) {
    record.Member(1, "Pump", &PowerStatusEffectsData::pump);
    record.Member(2, "Nerf", &PowerStatusEffectsData::nerf);
}

void RobotPlainData::Describe(Record<RobotPlainData>& record) {
    record.Member(1, "Hp", &RobotPlainData::hp);
    record.Member(2, "MaxHp", &RobotPlainData::maxHp);
    record.Member(3, "Element", &RobotPlainData::element);
    record.Member(4, "ID", &RobotPlainData::id);
    record.Member(5, "Characteristics", &RobotPlainData::characteristics);
    record.Member(6, "StatusEffectsData", &RobotPlainData::statusEffectsData);
}

void BattleAiDecisionData::Describe(Record<BattleAiDecisionData>& record) {
    record.Member(1, "TurnRobotId", &BattleAiDecisionData::turnRobotId);
    record.Member(2, "OwnRobots", &BattleAiDecisionData::ownRobots);
    record.Member(3, "OpponentRobots", &BattleAiDecisionData::opponentRobots);
    record.Member(4, "AllMoves", &BattleAiDecisionData::allMoves);
    record.Member(5, "SelectedAbilityId", &BattleAiDecisionData::selectedAbilityId);
    record.Member(6, "TargetUnitID", &BattleAiDecisionData::targetUnitID);
    record.Member(7, "RandomWeight", &BattleAiDecisionData::randomWeight);
    record.Member(8, "InitialRandomSeed", &BattleAiDecisionData::initialRandomSeed);
}

} // namespace vettle
