#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct MetaResourceBase : Polymorphic {
    static void Describe(Record<MetaResourceBase>& record);
};

struct BossFightTicketMetaResource : MetaResourceBase {
    BossFightEventMatchingKeyId eventMatchingKey;

    static void Describe(Record<BossFightTicketMetaResource>& record);
};

struct CurrencyMetaResource : MetaResourceBase {
    CurrenciesType type{};

    static void Describe(Record<CurrencyMetaResource>& record);
};

struct MetaResourcePrice {
    Poly<MetaResourceBase> resource;
    int amount = 0;

    static void Describe(Record<MetaResourcePrice>& record);
};

struct TLEChestKeyMetaResource : MetaResourceBase {
    Text keyId;

    static void Describe(Record<TLEChestKeyMetaResource>& record);
};

} // namespace vettle
