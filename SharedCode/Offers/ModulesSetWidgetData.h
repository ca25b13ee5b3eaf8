#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct ModulesSetWidgetData {
    ElementType element{};
    Rarity rarity{};
    List<ModuleTemplateId> modules = Empty;

    static void Describe(Record<ModulesSetWidgetData>& record);
};

} // namespace vettle
