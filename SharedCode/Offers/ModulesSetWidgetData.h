#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class SharedGameConfig;

// Modules that make a robot together, shown with its element and rarity.
struct ModulesSetWidgetData {
    ElementType element{};
    Rarity rarity{};
    List<ModuleTemplateId> modules = Empty;

    static void Describe(Record<ModulesSetWidgetData>& record);
};

// What keeps the modules from making a robot. The owner is named in each problem.
std::vector<std::string> FindModulesSetProblems(const char* owner, const List<ModuleTemplateId>& modules,
                                                const SharedGameConfig& config);

} // namespace vettle
