#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/BossFight/BossFightContent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {

using Growth = BossFightWaveScalingPercents;
struct Scaled {
    int CharacteristicsData::* value;
    int Growth::* percent;
};

static constexpr std::array kScaled{
    Scaled{&CharacteristicsData::attack, &Growth::waveAttackScalingPercent},
    Scaled{&CharacteristicsData::health, &Growth::waveHealthScalingPercent},
    Scaled{&CharacteristicsData::defense, &Growth::waveDefenseScalingPercent},
    Scaled{&CharacteristicsData::initiative, &Growth::waveInitiativeScalingPercent},
    Scaled{&CharacteristicsData::piercing, &Growth::wavePiercingScalingPercent},
    Scaled{&CharacteristicsData::critRate, &Growth::waveCritRateScalingPercent},
    Scaled{&CharacteristicsData::critAvoidance, &Growth::waveCritAvoidanceScalingPercent},
    Scaled{&CharacteristicsData::critDamage, &Growth::waveCritDamageScalingPercent},
    Scaled{&CharacteristicsData::dodge, &Growth::waveDodgeScalingPercent},
    Scaled{&CharacteristicsData::accuracy, &Growth::waveAccuracyScalingPercent},
    Scaled{&CharacteristicsData::resistance, &Growth::waveResistanceScalingPercent},
    Scaled{&CharacteristicsData::tenacity, &Growth::waveTenacityScalingPercent},
    Scaled{&CharacteristicsData::toxicImmunity, &Growth::waveToxicImmunityScalingPercent},
    Scaled{&CharacteristicsData::dischargeImmunity, &Growth::waveDischargeImmunityScalingPercent},
    Scaled{&CharacteristicsData::burningImmunity, &Growth::waveBurningImmunityScalingPercent},
};

static int WaveIndex(int wave) {
    return std::max(wave, BossFightEventContent::FirstWave) - BossFightEventContent::FirstWave;
}

// Each wave grows from the rounded value of the previous one. Halves are rounded up.
static int Grow(int value, int percent) {
    const std::int64_t grown = value + (std::int64_t{value} * std::max(0, percent) + 50) / 100;
    return static_cast<int>(std::min<std::int64_t>(grown, std::numeric_limits<int>::max()));
}

static int Scale(int value, int percent, int waves) {
    value = std::max(0, value);
    for (int i = 0; i < waves; ++i) {
        const int grown = Grow(value, percent);
        if (grown == value) break; // further waves have the same value
        value = grown;
    }
    return value;
}

int BossFightEventContent::GetBossLevel(int wave) const { return baseBossLevel + WaveIndex(wave); }
int BossFightEventContent::GetArenaPassiveEffectLevel(int wave) const {
    return arenaPassiveEffectBaseLevel + WaveIndex(wave);
}

bool BossFightEventContent::HasBoss(const SharedGameConfig& config) const {
    const NPCCharacteristics* boss = config.npcs.Find(bossNpcTemplateId);
    return boss && !boss->levelCharacteristics.IsEmpty() && baseBossLevel >= 0 &&
           baseBossLevel <= boss->levelCharacteristics.Last()->level;
}

CharacteristicsData BossFightEventContent::GetBossCharacteristics(const SharedGameConfig& config, int wave) const {
    CharacteristicsData boss = GetForLevel(config.npcs[bossNpcTemplateId].levelCharacteristics, baseBossLevel);
    for (const auto& [value, percent] : kScaled)
        boss.*value = Scale(boss.*value, waveScalingPercents ? (*waveScalingPercents).*percent : 0, WaveIndex(wave));
    boss.armorRegenPerWave = 0;
    return boss;
}

Fix64 BossFightEventContent::GetArenaPassiveEffectPower(const EffectConfig* effect, int wave) const {
    if (!effect || effect->levelValue.IsEmpty() || arenaPassiveEffectBaseLevel < 1) return 0;
    Fix64 power = effect->levelValue[std::min(arenaPassiveEffectBaseLevel, effect->levelValue.Size()) - 1];
    if (power <= 0) return 0;
    const int percent = std::clamp(arenaPassiveEffectScalingPercent, 0, 1'000'000'000);
    const int growths = WaveIndex(wave);
    if (growths == 0 || percent == 0) return power;

    const Fix64 maximum = MaxArenaPassiveEffectPower;
    const Fix64 factor = Fix64(percent + 100) / Fix64(100);
    for (int i = 0; i < growths && power < maximum; ++i)
        power = power > maximum / factor ? maximum : power * factor; // prevents an overflow
    return std::min(power, maximum);
}

namespace {

// Calculates the boss's health wave by wave.
class WaveHealth {
public:
    WaveHealth(const BossFightEventContent& content, const SharedGameConfig& config)
        : _health(content.GetBossCharacteristics(config, BossFightEventContent::FirstWave).health),
          _percent(content.waveScalingPercents ? content.waveScalingPercents->waveHealthScalingPercent : 0) {}

    int Value() const { return _health; }
    void Next() { _health = Grow(_health, _percent); }
    bool IsGrowing() const { return Grow(_health, _percent) != _health; }

private:
    int _health, _percent;
};

struct WaveReached {
    int wave = BossFightEventContent::FirstWave;
    std::int64_t damage = 0; // in this wave
    int health = 0;
};

WaveReached FindWave(const BossFightEventContent& content, const SharedGameConfig& config, std::int64_t totalDamage) {
    WaveHealth health(content, config);
    WaveReached reached{.damage = std::max<std::int64_t>(0, totalDamage)};
    while (health.Value() > 0 && reached.damage >= health.Value()) {
        if (!health.IsGrowing()) { // all further waves have the same health
            const std::int64_t maximum = std::numeric_limits<int>::max() - reached.wave;
            reached.wave += static_cast<int>(std::min(reached.damage / health.Value(), maximum));
            reached.damage %= health.Value();
            break;
        }
        reached.damage -= health.Value();
        ++reached.wave;
        health.Next();
    }
    reached.health = health.Value();
    return reached;
}

} // namespace

int BossFightEventContent::GetCurrentWave(const SharedGameConfig& config, std::int64_t totalDamage) const {
    return FindWave(*this, config, totalDamage).wave;
}

std::int64_t BossFightEventContent::GetCurrentWaveRemainingHealth(const SharedGameConfig& config,
                                                                  std::int64_t totalDamage) const {
    const WaveReached reached = FindWave(*this, config, totalDamage);
    return reached.health < 1 ? 0 : reached.health - reached.damage;
}

bool BossFightEventContent::IsValidWaveDamage(const SharedGameConfig& config, int wave, std::int64_t damage,
                                              bool isCompleted) const {
    if (wave < FirstWave || damage < 0) return false;
    const int health = GetBossCharacteristics(config, wave).health;
    return isCompleted ? damage == health : damage <= health;
}

std::int64_t BossFightEventContent::GetBattleDamage(const SharedGameConfig& config, int wave, std::int64_t damage,
                                                    bool isCompleted) const {
    WaveHealth health(*this, config);
    std::int64_t total = isCompleted ? 0 : damage;
    for (int cleared = isCompleted ? wave : wave - 1; cleared > 0; --cleared, health.Next()) total += health.Value();
    return total;
}

} // namespace vettle
