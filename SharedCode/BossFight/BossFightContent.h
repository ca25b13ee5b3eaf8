#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/LocalizedText.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct LiveOpsPriceConfig;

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

struct BossFightEventContent : LiveOpsEventContent {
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
    EndlessChestConfigId endlessChestId;

    static void Describe(Record<BossFightEventContent>& record);
};

} // namespace vettle
