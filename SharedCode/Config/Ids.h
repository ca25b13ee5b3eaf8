// Ids of configuration rows. All are texts; separate types prevent mix-ups.
#pragma once

#include "Platform/Values/StringId.h"

namespace vettle {

struct AbilityId : StringId<AbilityId> {
    using StringId::StringId;
};
struct AiConfigId : StringId<AiConfigId> {
    using StringId::StringId;
};
struct ArtifactCharacteristicId : StringId<ArtifactCharacteristicId> {
    using StringId::StringId;
};
struct ArtifactSetId : StringId<ArtifactSetId> {
    using StringId::StringId;
};
struct ArtifactSlotId : StringId<ArtifactSlotId> {
    using StringId::StringId;
};
struct BossFightEnvironmentConfigId : StringId<BossFightEnvironmentConfigId> {
    using StringId::StringId;
};
struct BossFightEventMatchingKeyId : StringId<BossFightEventMatchingKeyId> {
    using StringId::StringId;
};
struct BossFightRewardsConfigId : StringId<BossFightRewardsConfigId> {
    using StringId::StringId;
};
struct BotSquadId : StringId<BotSquadId> {
    using StringId::StringId;
};
struct CharacteristicsGrowthTableId : StringId<CharacteristicsGrowthTableId> {
    using StringId::StringId;
};
struct EffectId : StringId<EffectId> {
    using StringId::StringId;
};
struct EndlessChestConfigId : StringId<EndlessChestConfigId> {
    using StringId::StringId;
};
struct FatigueGroupId : StringId<FatigueGroupId> {
    using StringId::StringId;
};
struct FirstIAPBonusId : StringId<FirstIAPBonusId> {
    using StringId::StringId;
};
struct GrowthFundId : StringId<GrowthFundId> {
    using StringId::StringId;
};
struct GrowthFundMilestonesId : StringId<GrowthFundMilestonesId> {
    using StringId::StringId;
};
struct ModuleTemplateId : StringId<ModuleTemplateId> {
    using StringId::StringId;
};
struct MonthlySubscriptionId : StringId<MonthlySubscriptionId> {
    using StringId::StringId;
};
struct NPCTemplateId : StringId<NPCTemplateId> {
    using StringId::StringId;
};
struct PassiveAbilityId : StringId<PassiveAbilityId> {
    using StringId::StringId;
};
struct SectionId : StringId<SectionId> {
    using StringId::StringId;
};
struct ShopTabId : StringId<ShopTabId> {
    using StringId::StringId;
};
struct SparePartBoxId : StringId<SparePartBoxId> {
    using StringId::StringId;
};
struct TournamentLeagueRewardsId : StringId<TournamentLeagueRewardsId> {
    using StringId::StringId;
};
struct TowerId : StringId<TowerId> {
    using StringId::StringId;
    static const TowerId General; // the tower without an element
};
inline const TowerId TowerId::General{"General"};

} // namespace vettle
