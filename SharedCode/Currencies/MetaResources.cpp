#include "SharedCode/Currencies/MetaResources.h"

#include "Platform/Records/Record.h"

namespace vettle {

void MetaResourceBase::Describe(Record<MetaResourceBase>&) {}

void BossFightTicketMetaResource::Describe(Record<BossFightTicketMetaResource>& record) {
    record.Code(3);
    record.Member(1, "_eventMatchingKey", &BossFightTicketMetaResource::eventMatchingKey);
}

void CurrencyMetaResource::Describe(Record<CurrencyMetaResource>& record) {
    record.Code(1);
    record.Member(1, "_type", &CurrencyMetaResource::type);
}

void MetaResourcePrice::Describe(Record<MetaResourcePrice>& record) {
    record.Member(1, "Resource", &MetaResourcePrice::resource);
    record.Member(2, "Amount", &MetaResourcePrice::amount);
}

void TLEChestKeyMetaResource::Describe(Record<TLEChestKeyMetaResource>& record) {
    record.Code(2);
    record.Member(1, "_keyId", &TLEChestKeyMetaResource::keyId);
}

} // namespace vettle
