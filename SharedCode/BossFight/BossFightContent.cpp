#include "SharedCode/BossFight/BossFightContent.h"

#include "Platform/Records/Record.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"

namespace vettle {

void BossTicketFreeTicketRules::Describe(Record<BossTicketFreeTicketRules>& record) {
    record.Member(1, "InitialTicketAmount", &BossTicketFreeTicketRules::initialTicketAmount);
    record.Member(2, "RegenedFreeTicketAmount", &BossTicketFreeTicketRules::regenedFreeTicketAmount);
    record.Member(3, "RegenInterval", &BossTicketFreeTicketRules::regenInterval);
}

void BossFightWaveScalingPercents::Describe(Record<BossFightWaveScalingPercents>& record) {
    record.Member(1, "WaveAttackScalingPercent", &BossFightWaveScalingPercents::waveAttackScalingPercent);
    record.Member(2, "WaveHealthScalingPercent", &BossFightWaveScalingPercents::waveHealthScalingPercent);
    record.Member(3, "WaveDefenseScalingPercent", &BossFightWaveScalingPercents::waveDefenseScalingPercent);
    record.Member(4, "WaveInitiativeScalingPercent", &BossFightWaveScalingPercents::waveInitiativeScalingPercent);
    record.Member(5, "WavePiercingScalingPercent", &BossFightWaveScalingPercents::wavePiercingScalingPercent);
    record.Member(6, "WaveCritRateScalingPercent", &BossFightWaveScalingPercents::waveCritRateScalingPercent);
    record.Member(7, "WaveCritAvoidanceScalingPercent", &BossFightWaveScalingPercents::waveCritAvoidanceScalingPercent);
    record.Member(8, "WaveCritDamageScalingPercent", &BossFightWaveScalingPercents::waveCritDamageScalingPercent);
    record.Member(9, "WaveDodgeScalingPercent", &BossFightWaveScalingPercents::waveDodgeScalingPercent);
    record.Member(10, "WaveAccuracyScalingPercent", &BossFightWaveScalingPercents::waveAccuracyScalingPercent);
    record.Member(11, "WaveResistanceScalingPercent", &BossFightWaveScalingPercents::waveResistanceScalingPercent);
    record.Member(12, "WaveTenacityScalingPercent", &BossFightWaveScalingPercents::waveTenacityScalingPercent);
    record.Member(13, "WaveToxicImmunityScalingPercent",
                  &BossFightWaveScalingPercents::waveToxicImmunityScalingPercent);
    record.Member(14, "WaveDischargeImmunityScalingPercent",
                  &BossFightWaveScalingPercents::waveDischargeImmunityScalingPercent);
    record.Member(15, "WaveBurningImmunityScalingPercent",
                  &BossFightWaveScalingPercents::waveBurningImmunityScalingPercent);
}

void BossFightEventContent::Describe(Record<BossFightEventContent>& record) {
    record.Code(5);
    record.Member(1, "EventNameLocalized", &BossFightEventContent::eventNameLocalized);
    record.Member(2, "BundleAssetKey", &BossFightEventContent::bundleAssetKey);
    record.Member(3, "Priority", &BossFightEventContent::priority);
    record.Member(4, "MainMenuRightSidePanelPriority", &BossFightEventContent::mainMenuRightSidePanelPriority);
    record.Member(5, "BossNpcTemplateId", &BossFightEventContent::bossNpcTemplateId);
    record.Member(6, "RewardsConfig", &BossFightEventContent::rewardsConfig);
    record.Member(7, "RewardAssetKey", &BossFightEventContent::rewardAssetKey);
    record.Member(8, "FreeTicketRules", &BossFightEventContent::freeTicketRules);
    record.Member(9, "DisplayInMainMenu", &BossFightEventContent::displayInMainMenu);
    record.Member(10, "BossElement", &BossFightEventContent::bossElement);
    record.Member(11, "EnvironmentId", &BossFightEventContent::environmentId);
    record.Member(12, "BaseBossLevel", &BossFightEventContent::baseBossLevel);
    record.Member(13, "WaveScalingPercents", &BossFightEventContent::waveScalingPercents);
    record.Member(14, "ArenaPassiveEffectId", &BossFightEventContent::arenaPassiveEffectId);
    record.Member(15, "ArenaPassiveEffectBaseLevel", &BossFightEventContent::arenaPassiveEffectBaseLevel);
    record.Member(16, "ArenaPassiveEffectScalingPercent", &BossFightEventContent::arenaPassiveEffectScalingPercent);
    record.Member(17, "EntryTicketCost", &BossFightEventContent::entryTicketCost);
    record.Member(18, "EventMatchingKey", &BossFightEventContent::eventMatchingKey);
    record.Member(19, "PremiumPrice", &BossFightEventContent::premiumPrice).NullOnFailure();
    record.Member(20, "PremiumPassBonusTicketAmount", &BossFightEventContent::premiumPassBonusTicketAmount);
    record.Member(21, "CompletedBattlesToEnableSkip", &BossFightEventContent::completedBattlesToEnableSkip);
    record.Member(22, "SkipBonusDamageMaxPercent", &BossFightEventContent::skipBonusDamageMaxPercent);
    record.Member(23, "EndlessChestId", &BossFightEventContent::endlessChestId);
}

} // namespace vettle
