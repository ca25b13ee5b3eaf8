#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/EndlessChest.h"

namespace vettle {

using namespace std::chrono_literals;

void ValidateRechargeables(const SharedGameConfig& config) {
    CheckEach(config.rechargeableConfigs, [](const RechargeableConfig& row) {
        if (row.rechargeLimit < 1) Fail("Rechargeable {0} have negative or 0 RechargeLimit", row.currency);
        if (row.rechargeAmount < 1) Fail("Rechargeable {0} have negative or 0 RechargeAmount", row.currency);
        if (row.duration < ModelDuration(1s))
            Fail("Rechargeable {0} have negative or too small Duration", row.currency);
    });
}

static std::string GetKindName(const Poly<MetaResourceBase>& resource) {
    return resource ? FamilyOf<MetaResourceBase>().ClassOf(*resource)->table().name : "";
}

void ValidateResourceConversions(const SharedGameConfig& config) {
    CheckEach(config.resourceConversions, [](const ResourceConversionConfig& row) {
        const auto isSpendable = [](const Poly<MetaResourceBase>& resource) {
            return resource.As<CurrencyMetaResource>() || resource.As<TLEChestKeyMetaResource>();
        };
        if (!row.spent) Fail("ResourceConversions '{0}': Spent resource is missing.", row.id);
        if (!isSpendable(row.received) && !row.received.As<BossFightTicketMetaResource>())
            Fail("ResourceConversions '{0}': Received resource '{1}' is not requestable and cannot be a conversion "
                 "target.",
                 row.id, GetKindName(row.received));
        if (!isSpendable(row.spent))
            Fail("ResourceConversions '{0}': Spent resource '{1}' is not spendable and cannot be used as a conversion "
                 "cost.",
                 row.id, GetKindName(row.spent));
        if (row.rate < 1) Fail("ResourceConversions '{0}': Rate must be greater than 0 (was {1}).", row.id, row.rate);
        if (*row.received == *row.spent)
            Fail("ResourceConversions '{0}': Received and Spent must differ (both '{1}').", row.id,
                 GetKindName(row.received));
    });
}

void ValidateProcessingPlant(const SharedGameConfig& config) {
    CheckEach(config.processingPlant, [](const ProcessingPlantConfig& row) {
        if (row.scrapDustPerBlueprint <= 0)
            Fail("ProcessingPlant '{0}': ScrapDustPerBlueprint must be greater than 0.", row.rarity);
    });
}

void ValidateEndlessChests(const SharedGameConfig& config) {
    CheckEach(config.endlessChestConfigs, [](const EndlessChestConfig& chest) {
        std::string problems;
        for (const std::string& problem : CollectConfigErrors(chest))
            problems += (problems.empty() ? "" : "\n") + problem;
        if (!problems.empty()) Fail(problems);
    });
}

} // namespace vettle
