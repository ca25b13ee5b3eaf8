#include "SharedCode/Battles/AiConfig.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"

namespace vettle {
namespace {

constexpr struct {
    const char* name;
    Fix32 AiConfig::* value;
} kMultipliers[]{
    {"AttackRelevanceMultiplier", &AiConfig::attackRelevanceMultiplier},
    {"TargetHpLeftAttackMultiplier", &AiConfig::targetHpLeftAttackMultiplier},
    {"TargetHpLeftHealMultiplier", &AiConfig::targetHpLeftHealMultiplier},
    {"SplashAttackMultiplier", &AiConfig::splashAttackMultiplier},
    {"SplashHealMultiplier", &AiConfig::splashHealMultiplier},
    {"SplashAttackKillsMultiplier", &AiConfig::splashAttackKillsMultiplier},
    {"HealRelevanceMultiplier", &AiConfig::healRelevanceMultiplier},
};
constexpr int kSkillKinds = 2, kWeightsPerSkill = 18, kUnitsInParty = 3;

void CheckWeight(const FormatArgument& name, Fix32 value) {
    if (value <= Fix32())
        Fail("Ai weight {0} value {1} is not valid. Must be greater than zero", name, value.ToFloat());
}

template <class T> void CheckCount(const char* name, const List<T>& list, int required) {
    if (list.Size() != required)
        Fail("Not enough weights defined in {0}. Defined {1}, Required {2}", name, list.Size(), required);
}

} // namespace

void ValidateAiWeights(const SharedGameConfig& config) {
    CheckEach(config.aiConfigs, [](const AiConfig& ai) {
        for (const auto& multiplier : kMultipliers) CheckWeight(multiplier.name, ai.*multiplier.value);

        CheckCount("InitialWeights", ai.initialWeights, kSkillKinds);
        for (const Owned<AiInitialWeightsList>& skill : ai.initialWeights) {
            CheckCount("InitialWeights", skill->weights, kWeightsPerSkill);
            for (const Fix32 weight : skill->weights) CheckWeight(skill->skillType, weight);
        }
        CheckCount("UnitsInPartyLeftWeights", ai.unitsInPartyLeftWeights, kUnitsInParty);
        for (const Owned<UnitsInPartyLeftParam>& weight : ai.unitsInPartyLeftWeights)
            CheckWeight(Format("Units left {0}", weight->unitsLeft), weight->multiplier);

        CheckCount("ElementComparisonWeights", ai.elementComparisonWeights,
                   static_cast<int>(ValuesOf<ElementComparisonResult>().size()));
        for (const Owned<ElementComparisonParam>& weight : ai.elementComparisonWeights)
            CheckWeight(Format("Comparison result {0}", weight->comparisonResult), weight->multiplier);
    });
}

void ValidateBattleModes(const SharedGameConfig& config) {
    for (const LevelModes mode : ValuesOf<LevelModes>()) {
        const BattleModeConfig* row = config.battleModesConfig.Find(mode);
        if (!row) Fail("Required ai config: {0} not found", mode);
        if (!row->enemyAiConfig.IsResolved()) Fail("Ai config {0} {1} reference not valid", mode, "EnemyAiConfig");
        if (!row->playerAiConfig.IsResolved()) Fail("Ai config {0} {1} reference not valid", mode, "PlayerAiConfig");
    }
}

} // namespace vettle
