#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class SharedGameConfig;

// A robot that an offer shows: its modules, element and rarity.
struct ModulesSetWidgetData {
    ElementType element{};
    Rarity rarity{};
    List<ModuleTemplateId> modules = Empty;

    static void Describe(Record<ModulesSetWidgetData>& record);
};

// Returns the reasons why the modules do not make a robot. Each message starts with `owner`.
std::vector<std::string> FindModulesSetProblems(const char* owner, const List<ModuleTemplateId>& modules,
                                                const SharedGameConfig& config);

} // namespace vettle
