#include "SharedCode/Offers/ModulesSetWidgetData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void ModulesSetWidgetData::Describe(Record<ModulesSetWidgetData>& record) {
    record.Member(1, "Element", &ModulesSetWidgetData::element);
    record.Member(2, "Rarity", &ModulesSetWidgetData::rarity);
    record.Member(3, "Modules", &ModulesSetWidgetData::modules);
}

} // namespace vettle
