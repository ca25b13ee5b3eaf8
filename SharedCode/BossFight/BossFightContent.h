#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/LiveOps/EndlessChestConfig.h"

namespace vettle {

struct CharacteristicsData;
struct EffectConfig;
struct LiveOpsPriceConfig;
class SharedGameConfig;

struct BossTicketFreeTicketRules {
    int initialTicketAmount = 0;
    int regenedFreeTicketAmount = 0;
    ModelDuration regenInterval;

    static void Describe(Record<BossTicketFreeTicketRules>& record);
};

struct BossFightWaveScalingPercents {
    int waveAttackScalingPercent = 0;
    int waveHealthScalingPercent = 0;
    int waveDefenseScalingPercent = 0;
    int waveInitiativeScalingPercent = 0;
    int wavePiercingScalingPercent = 0;
    int waveCritRateScalingPercent = 0;
    int waveCritAvoidanceScalingPercent = 0;
    int waveCritDamageScalingPercent = 0;
    int waveDodgeScalingPercent = 0;
    int waveAccuracyScalingPercent = 0;
    int waveResistanceScalingPercent = 0;
    int waveTenacityScalingPercent = 0;
    int waveToxicImmunityScalingPercent = 0;
    int waveDischargeImmunityScalingPercent = 0;
    int waveBurningImmunityScalingPercent = 0;

    static void Describe(Record<BossFightWaveScalingPercents>& record);
};

// The boss returns stronger after each wave. Each battle starts at the first wave. Its damage is the health of all
// cleared waves, plus the damage dealt in the last one.
struct BossFightEventContent : LiveOpsEventContent, EndlessChestContent {
    static constexpr int FirstWave = 1;
    static constexpr int MaxSupportedWave = 500; // the highest wave that a battle can report
    static constexpr int MaxArenaPassiveEffectPower = 1'000'000;

    LocalizedText eventNameLocalized;
    Text bundleAssetKey;
    int priority = 0;
    int mainMenuRightSidePanelPriority = 0;
    NPCTemplateId bossNpcTemplateId;
    BossFightRewardsConfigId rewardsConfig;
    Text rewardAssetKey;
    Owned<BossTicketFreeTicketRules> freeTicketRules;
    bool displayInMainMenu = false;
    ElementType bossElement{};
    BossFightEnvironmentConfigId environmentId;
    int baseBossLevel = 0;
    Owned<BossFightWaveScalingPercents> waveScalingPercents;
    EffectId arenaPassiveEffectId;
    int arenaPassiveEffectBaseLevel = 0;
    int arenaPassiveEffectScalingPercent = 0;
    int entryTicketCost = 0;
    BossFightEventMatchingKeyId eventMatchingKey;
    Poly<LiveOpsPriceConfig> premiumPrice;
    int premiumPassBonusTicketAmount = 0;
    int completedBattlesToEnableSkip = 0;
    int skipBonusDamageMaxPercent = 0;

    int GetBossLevel(int wave) const;
    bool HasBoss(const SharedGameConfig& config) const; // whether the boss has characteristics for its base level
    CharacteristicsData GetBossCharacteristics(const SharedGameConfig& config,
                                               int wave) const; // throws if there is no boss
    int GetArenaPassiveEffectLevel(int wave) const;
    Fix64 GetArenaPassiveEffectPower(const EffectConfig* effect, int wave) const; // 0 without an effect

    int GetCurrentWave(const SharedGameConfig& config, std::int64_t totalDamage) const;
    std::int64_t GetCurrentWaveRemainingHealth(const SharedGameConfig& config, std::int64_t totalDamage) const;
    bool IsValidWaveDamage(const SharedGameConfig& config, int wave, std::int64_t damage, bool isCompleted) const;
    std::int64_t GetBattleDamage(const SharedGameConfig& config, int wave, std::int64_t damage, bool isCompleted) const;

    void Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const override;
    // Events with the same key should not overlap, because rewards refer to events by key.
    bool ShouldWarnAboutOverlapWith(const LiveOpsEventContent& other) const override;
    static void Describe(Record<BossFightEventContent>& record);
};

} // namespace vettle
