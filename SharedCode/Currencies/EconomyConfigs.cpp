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

} // namespace vettle
