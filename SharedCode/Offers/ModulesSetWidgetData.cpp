#include "SharedCode/Offers/ModulesSetWidgetData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

std::vector<std::string> FindModulesSetProblems(const char* owner, const List<ModuleTemplateId>& modules,
                                                const SharedGameConfig& config) {
    std::vector<std::string> problems;
    std::set<ModuleType> types;
    for (int i = 0; i < modules.Size(); ++i) {
        const ModuleSharedData* module = config.modulesConfig.Find(modules[i]);
        if (modules[i].IsNull())
            problems.push_back(Format("{0} module {1} is empty", owner, i));
        else if (!module)
            problems.push_back(Format("{0} references unknown module {1}", owner, modules[i]));
        else if (!types.insert(module->type).second)
            problems.push_back(Format("{0} has more than one {1} module", owner, module->type));
    }
    if (!modules.IsEmpty() && !types.contains(ModuleType::Skeleton))
        problems.push_back(std::string(owner) + " has no Skeleton module");
    return problems;
}

void ModulesSetWidgetData::Describe(Record<ModulesSetWidgetData>& record) {
    record.Member(1, "Element", &ModulesSetWidgetData::element);
    record.Member(2, "Rarity", &ModulesSetWidgetData::rarity);
    record.Member(3, "Modules", &ModulesSetWidgetData::modules);
}

} // namespace vettle
