#include "SharedCode/Currencies/EconomyConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"

namespace vettle {

void RechargeableConfig::Describe(Record<RechargeableConfig>& record) {
    record.Member(1, "Currency", &RechargeableConfig::currency);
    record.Member(2, "RechargeLimit", &RechargeableConfig::rechargeLimit);
    record.Member(3, "RechargeAmount", &RechargeableConfig::rechargeAmount);
    record.Member(4, "Duration", &RechargeableConfig::duration);
    record.Key(&RechargeableConfig::currency);
}

void ResourceConversionConfig::Describe(Record<ResourceConversionConfig>& record) {
    record.Member(1, "Id", &ResourceConversionConfig::id);
    record.Member(2, "Received", &ResourceConversionConfig::received);
    record.Member(3, "Spent", &ResourceConversionConfig::spent);
    record.Member(4, "Rate", &ResourceConversionConfig::rate);
    record.Key(&ResourceConversionConfig::id);
}

void ProcessingPlantConfig::Describe(Record<ProcessingPlantConfig>& record) {
    record.Member(1, "Rarity", &ProcessingPlantConfig::rarity);
    record.Member(2, "ScrapDustPerBlueprint", &ProcessingPlantConfig::scrapDustPerBlueprint);
    record.Member(3, "CanAutoConvert", &ProcessingPlantConfig::canAutoConvert);
    record.Key(&ProcessingPlantConfig::rarity);
}

void GachaChestsConfig::Describe(Record<GachaChestsConfig>& record) {
    record.Member(1, "GachaChestX1Price", &GachaChestsConfig::gachaChestX1Price);
    record.Member(2, "GachaChestX2Price", &GachaChestsConfig::gachaChestX2Price);
    record.Member(3, "GachaChestX1DropCount", &GachaChestsConfig::gachaChestX1DropCount);
    record.Member(4, "GachaChestX2DropCount", &GachaChestsConfig::gachaChestX2DropCount);
    record.Member(5, "GachaChestTutorialRewardDropX1", &GachaChestsConfig::gachaChestTutorialRewardDropX1);
    record.Member(6, "GachaChestTutorialRewardDropX2", &GachaChestsConfig::gachaChestTutorialRewardDropX2);
    record.Member(7, "GachaChestIsFreeDrop", &GachaChestsConfig::gachaChestIsFreeDrop);
    record.Member(8, "GachaChestFreePeriodHours", &GachaChestsConfig::gachaChestFreePeriodHours);
    record.Member(9, "GachaChestPriority", &GachaChestsConfig::gachaChestPriority);
}

} // namespace vettle
