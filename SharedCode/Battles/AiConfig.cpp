#include "SharedCode/Battles/AiConfig.h"

#include "Platform/Records/Record.h"

namespace vettle {

void AiInitialWeightsList::Describe(Record<AiInitialWeightsList>& record) {
    record.Member(1, "SkillType", &AiInitialWeightsList::skillType);
    record.Member(2, "Weights", &AiInitialWeightsList::weights);
}

void ElementComparisonParam::Describe(Record<ElementComparisonParam>& record) {
    record.Member(1, "ComparisonResult", &ElementComparisonParam::comparisonResult);
    record.Member(2, "Multiplier", &ElementComparisonParam::multiplier);
}

void UnitsInPartyLeftParam::Describe(Record<UnitsInPartyLeftParam>& record) {
    record.Member(1, "UnitsLeft", &UnitsInPartyLeftParam::unitsLeft);
    record.Member(2, "Multiplier", &UnitsInPartyLeftParam::multiplier);
}

void AiConfig::Describe(Record<AiConfig>& record) {
    record.Member(1, "ConfigId", &AiConfig::configId);
    record.Member(2, "InitialWeights", &AiConfig::initialWeights);
    record.Member(3, "UnitsInPartyLeftWeights", &AiConfig::unitsInPartyLeftWeights);
    record.Member(4, "ElementComparisonWeights", &AiConfig::elementComparisonWeights);
    record.Member(5, "TargetHpLeftAttackMultiplier", &AiConfig::targetHpLeftAttackMultiplier);
    record.Member(6, "TargetHpLeftHealMultiplier", &AiConfig::targetHpLeftHealMultiplier);
    record.Member(7, "SplashAttackMultiplier", &AiConfig::splashAttackMultiplier);
    record.Member(8, "SplashHealMultiplier", &AiConfig::splashHealMultiplier);
    record.Member(9, "SplashAttackKillsMultiplier", &AiConfig::splashAttackKillsMultiplier);
    record.Member(10, "AttackRelevanceMultiplier", &AiConfig::attackRelevanceMultiplier);
    record.Member(11, "HealRelevanceMultiplier", &AiConfig::healRelevanceMultiplier);
    record.Member(12, "TargetHpLeftAttackFocusParam", &AiConfig::targetHpLeftAttackFocusParam);
    record.Member(13, "IsDetailedTrackingEnabled", &AiConfig::isDetailedTrackingEnabled);
    record.Key(&AiConfig::configId);
}

} // namespace vettle
