#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Towers/TowerData.h"

namespace vettle {

int SagaGrowthFundModeLink::GetProgress(const PlayerModel& player) const { return player.Map().GetProgressByStars(); }

int TowerGrowthFundModeLink::GetProgress(const PlayerModel& player) const {
    return player.Towers().TryGetLastCompletedRoomIndex(towerId).value_or(-1) + 1;
}

std::string ToText(const GrowthFundModeLink& mode) { return mode.Name(); }

template <class Row, class Id> static Row DeletedRow(Id Row::* key) {
    Row row;
    row.*key = kDeletedGrowthFundRow;
    return row;
}

const void* FindDeletedGrowthFundRow(std::type_index row) {
    static const auto fund = DeletedRow(&GrowthFundConfig::growthFundId);
    static const auto milestones = DeletedRow(&GrowthFundMilestonesConfig::growthFundMilestonesId);
    if (row == typeid(GrowthFundConfig)) return &fund;
    return row == typeid(GrowthFundMilestonesConfig) ? &milestones : nullptr;
}

void GrowthFundModeLink::Describe(Record<GrowthFundModeLink>&) {}

void GrowthFundConfig::Describe(Record<GrowthFundConfig>& record) {
    record.Member(1, "GrowthFundId", &GrowthFundConfig::growthFundId);
    record.Member(2, "Mode", &GrowthFundConfig::mode);
    record.Member(3, "TabPriority", &GrowthFundConfig::tabPriority);
    record.Member(4, "StaticDataAssetKey", &GrowthFundConfig::staticDataAssetKey);
    record.Member(5, "MilestonesConfig", &GrowthFundConfig::milestonesConfig);
    record.Member(6, "ProductId", &GrowthFundConfig::productId);
    record.Member(7, "Precursor", &GrowthFundConfig::precursor);
    record.Key(&GrowthFundConfig::growthFundId);
}

void GrowthFundMilestone::Describe(Record<GrowthFundMilestone>& record) {
    record.Member(1, "Requirement", &GrowthFundMilestone::requirement);
    record.Member(2, "Rewards", &GrowthFundMilestone::rewards);
}

void GrowthFundMilestonesConfig::Describe(Record<GrowthFundMilestonesConfig>& record) {
    record.Member(1, "GrowthFundMilestonesId", &GrowthFundMilestonesConfig::growthFundMilestonesId);
    record.Member(2, "Milestones", &GrowthFundMilestonesConfig::milestones);
    record.Member(3, "FeaturedRewards", &GrowthFundMilestonesConfig::featuredRewards);
    record.Key(&GrowthFundMilestonesConfig::growthFundMilestonesId);
}

void SagaGrowthFundModeLink::Describe(Record<SagaGrowthFundModeLink>& record) { record.Code(1); }

void TowerGrowthFundModeLink::Describe(Record<TowerGrowthFundModeLink>& record) {
    record.Code(2);
    record.Member(1, "TowerId", &TowerGrowthFundModeLink::towerId);
}

} // namespace vettle
