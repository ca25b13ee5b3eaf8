#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void BlueprintAutoConvertRule::Describe(Record<BlueprintAutoConvertRule>& record) {
    record.Member(1, "Type", &BlueprintAutoConvertRule::type);
    record.Member(2, "Rarity", &BlueprintAutoConvertRule::rarity);
}

void ProcessingPlantData::Describe(Record<ProcessingPlantData>& record) {
    record.Member(1, "IsHowToPlayVisited", &ProcessingPlantData::isHowToPlayVisited);
    record.Member(2, "IsUnlocked", &ProcessingPlantData::isUnlocked);
    record.Member(3, "AutoConvertRules", &ProcessingPlantData::autoConvertRules);
    record.Member(4, "IsFeatureUnlockRewardGranted", &ProcessingPlantData::isFeatureUnlockRewardGranted);
}

} // namespace vettle
