#include "Gameplay/Battles/BossFightSkip.h"

#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/BossFight/BossFightContent.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Power/PowerFormulas.h"
#include "SharedCode/Power/RobotPowerData.h"

namespace vettle {
namespace {

constexpr int kMaxSupportedWave = BossFightEventContent::MaxSupportedWave;

// These functions limit their results to the range from 0 to the largest 32-bit integer.

constexpr Fix64 kMaxValue = std::numeric_limits<std::int32_t>::max();

Fix64 Add(Fix64 a, Fix64 b) {
    a = std::max(a, Fix64()), b = std::max(b, Fix64());
    return a >= kMaxValue - b ? kMaxValue : a + b;
}
Fix64 Multiply(Fix64 a, Fix64 b) {
    if (a <= 0 || b <= 0) return 0;
    a = std::min(a, kMaxValue);
    return b > 1 && a >= kMaxValue / b ? kMaxValue : a * b;
}
Fix64 Divide(Fix64 a, Fix64 b) {
    if (a <= 0) return 0;
    if (b <= 0) return kMaxValue;
    if (b >= 1) return std::min(a, kMaxValue) / b;
    return a >= kMaxValue * b ? kMaxValue : a / b;
}

// The squad as one average robot

struct SquadInput {
    int robots = 0;
    Fix64 healthSum;
    CharacteristicsData average;
    Fix64 attackPower; // of an average attack
};

CharacteristicsData Average(const CharacteristicsData& sum, int count) {
    CharacteristicsData average;
    for (const SingleCharacteristicType type : ValuesOf<SingleCharacteristicType>())
        average[type] = (Fix64(sum[type]) / Fix64(count)).CeilToInt();
    return average;
}

std::optional<SquadInput> Measure(const Squad& squad) {
    CharacteristicsData sum;
    std::int64_t health = 0;
    Fix64 power;
    int attacks = 0;
    for (const Owned<FullRobotData>& robot : squad) {
        if (!robot) return {};
        sum += robot->characteristics;
        health += robot->characteristics.health;
        for (const FullModuleData* const module : robot->AllModules()) {
            const ModulePowerData data = module->PowerData();
            if (!data.initialAbility || !data.abilityLevel || data.initialAbility->skillType != SkillType::Attack)
                continue;
            power += (Fix64(data.abilityLevel->typeValueMin) + Fix64(data.abilityLevel->typeValueMax)) / 2;
            ++attacks;
        }
    }
    if (health < 1 || attacks == 0) return {};
    return SquadInput{squad.Size(), static_cast<int>(std::min<std::int64_t>(health, kMaxValue.FloorToInt())),
                      Average(sum, squad.Size()), power / attacks};
}

// The boss's abilities

struct BossAbilities {
    int splashCount = 0, singleCount = 0;
    Fix64 splashPower, singlePower; // average values
    Fix64 dotDamage;                // per turn
};

BossAbilities Measure(const List<AbilityId>& ids, const SharedGameConfig& config, const SquadInput& squad) {
    BossAbilities boss;
    Fix64 dots;
    int dotCount = 0;
    for (const AbilityId& id : ids) {
        const AbilityConfig* const ability = config.abilitiesConfig.Find(id);
        if (!ability) continue;
        for (const auto& effect : ability->effects) {
            if (!IsDotEffect(effect->effectName) || effect->levelValue.IsEmpty()) continue;
            const Fix64 value = effect->levelValue.First();
            if (value <= 0) continue;
            dots += value * GetDotResistMultiplier(effect->effectName, squad.average, *config.powerConstants);
            ++dotCount;
        }
        if (!ability->abilityLevels || ability->abilityLevels->abilityLevelData.IsEmpty()) continue;
        const AbilityLevelData& level = *ability->abilityLevels->abilityLevelData.First();
        const Fix64 power = (Fix64(level.typeValueMin) + Fix64(level.typeValueMax)) / 2;
        if (power <= 0) continue;
        const bool isSplash = ability->target == TargetType::AOE;
        ++(isSplash ? boss.splashCount : boss.singleCount);
        (isSplash ? boss.splashPower : boss.singlePower) += power;
    }
    if (boss.splashCount > 0) boss.splashPower /= boss.splashCount;
    if (boss.singleCount > 0) boss.singlePower /= boss.singleCount;
    // the boss always has an attack
    if (boss.splashCount + boss.singleCount == 0) boss.singleCount = 1, boss.singlePower = 1;
    if (dotCount > 0) boss.dotDamage = Multiply(squad.average.health, dots / dotCount);
    return boss;
}

Fix64 GetArenaDamage(const SharedGameConfig& config, const BossFightEventContent& event, const SquadInput& squad) {
    const EffectConfig* const effect = config.effects.Find(event.arenaPassiveEffectId);
    if (!effect || !IsDotEffect(effect->effectName)) return 0;
    const Fix64 power = event.GetArenaPassiveEffectPower(effect, BossFightEventContent::FirstWave);
    return Multiply(Multiply(squad.average.health, power),
                    GetDotResistMultiplier(effect->effectName, squad.average, *config.powerConstants));
}

Fix64 GetBossDamage(const BossAbilities& boss, const CharacteristicsData& own, const SquadInput& squad, Fix64 arena,
                    const PowerConstants& constants) {
    const Fix64 defence =
        PowerFormulas::DefenceMultiplier(squad.average.defense, std::max(own.piercing, 0), own.attack, constants);
    const Fix64 attack = Multiply(own.attack, defence);
    const int abilities = boss.splashCount + boss.singleCount;
    // The squad loses robots during the fight, so a splash hits (robots + 1) / 2 of them on average.
    const Fix64 splashShare = Fix64::Ratio(boss.splashCount * (squad.robots + 1), 2 * abilities);
    const Fix64 singleShare = Fix64::Ratio(boss.singleCount, abilities);
    return Add(Add(Multiply(attack, boss.splashPower * splashShare), Multiply(attack, boss.singlePower * singleShare)),
               Add(boss.dotDamage, arena));
}

Fix64 ToGrowthFactor(int percent) { return 1 + Fix64(std::max(percent, 0)) / 100; }

// Returns how many bosses the damage defeats, with a fraction for the last one. `bars` is the damage as a multiple of
// the first boss's health; each boss is stronger than the one before by the factor `growth`.
std::optional<Fix64> GetReachableWave(Fix64 bars, Fix64 growth) {
    if (growth <= 1) return bars;
    const Fix64 sum = Add(1, Multiply(bars, growth - 1));
    if (sum <= 0) return {};
    return Log(sum) / Log(growth);
}

} // namespace

std::optional<BossFightSkipResult> EstimateBossFight(const SharedGameConfig& config, const BossFightEventContent& event,
                                                     const List<AbilityId>& bossAbilities, const Squad& squad) {
    const std::optional<SquadInput> input = squad.IsEmpty() ? std::nullopt : Measure(squad);
    if (!input || !event.HasBoss(config)) return {};
    const CharacteristicsData boss = event.GetBossCharacteristics(config, BossFightEventContent::FirstWave);
    if (boss.attack < 1 || boss.health < 1) return {};

    const PowerConstants& constants = *config.powerConstants;
    const Fix64 defence = PowerFormulas::DefenceMultiplier(std::max(boss.defense, 0), input->average.piercing,
                                                           input->average.attack, constants);
    const Fix64 squadDamage = Multiply(input->average.attack, input->attackPower * defence);
    const Fix64 bossDamage = GetBossDamage(Measure(bossAbilities, config, *input), boss, *input,
                                           GetArenaDamage(config, event, *input), constants);
    if (squadDamage <= 0 || bossDamage <= 0) return {};

    const Fix64 turns = Multiply(Divide(input->healthSum, bossDamage), Fix64::Ratio(input->robots + 1, 2));
    const BossFightWaveScalingPercents growth =
        event.waveScalingPercents ? *event.waveScalingPercents : BossFightWaveScalingPercents();
    const auto wave = GetReachableWave(Divide(Multiply(turns, squadDamage), boss.health),
                                       ToGrowthFactor(growth.waveHealthScalingPercent) *
                                           ToGrowthFactor(growth.waveAttackScalingPercent));
    if (!wave) return {};

    BossFightSkipResult result;
    if (*wave > 0) {
        const Fix64 reached = std::min(*wave, Fix64(kMaxSupportedWave));
        const int whole = reached.FloorToInt();
        result.reachedWave = std::clamp(whole + 1, 1, kMaxSupportedWave);
        const int health = event.GetBossCharacteristics(config, result.reachedWave).health;
        if (health > 0) result.lastWaveDamage = std::min(health, Multiply(health, *wave - whole).RoundToInt());
    }
    result.baseBattleDamage = event.GetBattleDamage(config, result.reachedWave, result.lastWaveDamage, false);
    if (result.baseBattleDamage <= 0) return {};
    return result;
}

} // namespace vettle
