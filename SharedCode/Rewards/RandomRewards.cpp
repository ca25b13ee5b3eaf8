#include "SharedCode/Rewards/RandomRewards.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PrintTokenCaseReward::Describe(Record<PrintTokenCaseReward>& record) {
    record.Code(31);
    record.Member(1, "Count", &PrintTokenCaseReward::count);
}

void RandomBlueprintReward::Describe(Record<RandomBlueprintReward>& record) {
    record.Code(30);
    record.Member(1, "Rarity", &RandomBlueprintReward::rarity);
    record.Member(2, "ModuleType", &RandomBlueprintReward::moduleType);
    record.Member(3, "Element", &RandomBlueprintReward::element);
    record.Member(4, "Count", &RandomBlueprintReward::count);
}

} // namespace vettle
