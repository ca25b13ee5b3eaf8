// Applies an ability to its targets. The random numbers are always drawn in the same order.
#pragma once

#include "Gameplay/Battles/BattleFormulas.h"
#include "Gameplay/Battles/RobotSkills.h"

namespace vettle {

class BattleTeam;
struct AbilityConfig;
struct AbilityUsedContext;

struct DamageResult {
    FinalDamageDetails finalDamage;
    bool isCrit = false; // may be true for a dodged hit, too
    bool didDodge = false;
    float elementBonusMultiplier = 1;
    // The attacker's element if it is stronger, else the target's. `None` if both are the same.
    ElementType elementType{};
};

struct SkillExecutionContext {
    UnitPtr robot;
    UnitPtr selectedUnit;    // the main target; the others get the splash
    AbilityUsedContext& use; // receives the damage of each hit
    BattleTeam& team;        // of `robot`
    int rankIndex = 0;
};

enum class HitReach { Target, Splash };

namespace DamageCalculator {
DamageResult RollDamage(const RobotContainer& attacker, const RobotContainer& target, const AbilityConfig& ability,
                        int rankIndex, HitReach reach, bool canMiss = true);
} // namespace DamageCalculator

namespace HealCalculator {
float CalculateHeal(const RobotContainer& target, const AbilityConfig& ability, int rankIndex, HitReach reach);
} // namespace HealCalculator

namespace EffectsCalculator {
// Draws one random number, which decides whether the target gets the effect.
bool IsEffectApplied(const RobotContainer& robot, const RobotContainer& target, const EffectConfig& effect,
                     Fix32 chance);
float GetDOTDamage(const RobotContainer& robot, const RobotContainer& target, const EffectConfig& effect,
                   int effectLevelIndex);
RobotSkills::Value GetEffectValues(const RobotContainer& robot, const RobotContainer& target,
                                   const EffectConfig& effect, int effectLevelIndex);
} // namespace EffectsCalculator

void ExecuteSkill(const SkillExecutionContext& context);

} // namespace vettle
