#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct MetaResourceBase;

struct RechargeableConfig {
    CurrenciesType currency{};
    int rechargeLimit = 0;
    int rechargeAmount = 0;
    ModelDuration duration;

    static void Describe(Record<RechargeableConfig>& record);
};

struct ResourceConversionConfig {
    int id = 0;
    Poly<MetaResourceBase> received;
    Poly<MetaResourceBase> spent;
    int rate = 0;

    static void Describe(Record<ResourceConversionConfig>& record);
};

struct ProcessingPlantConfig {
    Rarity rarity{};
    int scrapDustPerBlueprint = 0;
    bool canAutoConvert = false;

    static void Describe(Record<ProcessingPlantConfig>& record);
};

} // namespace vettle
