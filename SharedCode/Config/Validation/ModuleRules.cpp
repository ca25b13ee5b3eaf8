#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {
namespace {

constexpr int kPreviewsPerClass = 5;

void CheckClassPreviews(const ConfigLibrary<ModuleTemplateId, ModuleSharedData>& modules) {
    OrderedMap<int, OrderedMap<int, int>> timesByClass; // how often each index is used
    for (const ModuleSharedData& module : modules) {
        if (module.chestsClassNumber <= 1) continue; // the first class is unlocked from the start and has no preview
        OrderedMap<int, int>& times = timesByClass[module.chestsClassNumber];
        if (module.classPreviewItemIndex > 0) ++times[module.classPreviewItemIndex];
    }
    for (const auto& [number, times] : timesByClass) {
        int count = 0;
        std::string repeated;
        for (const auto& [index, uses] : times) {
            count += uses;
            if (uses > 1) repeated += (repeated.empty() ? "" : ", ") + std::to_string(index);
        }
        if (count != kPreviewsPerClass)
            Fail("Class {0} must have exactly 5 ClassPreviewItemIndex values set, but has {1}", number, count);
        if (!repeated.empty()) Fail("Class {0} has duplicate ClassPreviewItemIndex values: {1}", number, repeated);
    }
}

void CheckDefaultModules(const ModuleSharedData& module) {
    constexpr std::array kTypes{ModuleType::Torso, ModuleType::Head, ModuleType::Legs, ModuleType::LeftHand,
                                ModuleType::RightHand}; // in the order of the configuration
    const auto defaults = module.defaultModules->Modules();
    for (std::size_t i = 0; i < kTypes.size(); ++i) {
        if (!defaults[i].IsResolved())
            Fail("ModuleConfig: {0} has no DefaultModules setup for ModuleType: {1}, add default module",
                 module.templateId, kTypes[i]);
        if (defaults[i]->type != kTypes[i])
            Fail(Format("ModuleConfig: {0} has invalid DefaultModules setup for ModuleType: {1}, ", module.templateId,
                        kTypes[i]) +
                 Format("there is different type of module: {0}, fix setup", defaults[i]->type));
    }
}

void CheckModule(const ModuleSharedData& module) {
    const bool isSkeleton = module.type == ModuleType::Skeleton;
    if (isSkeleton && !module.defaultModules)
        Fail("Skeleton ModuleConfig: {0} have no DefaultModules setup, add default modules for skeleton",
             module.templateId);
    if (!isSkeleton && module.defaultModules)
        Fail(Format("ModuleConfig: {0} has DefaultModules but it's not skeleton, only skeletons must have default "
                    "modules, ",
                    module.templateId) +
             "remove default modules setup");
    if (!isSkeleton) return;

    CheckDefaultModules(module);
    if (!module.initialAbility)
        Fail("ModuleConfig: {0} has no InitialAbility setup, but it is expected", module.templateId);
    if (module.initialAbility->cooldown > 1)
        Fail(Format("ModuleConfig: {0} has Ability setup: {1}, ", module.templateId, module.initialAbility.Key()) +
             "with cooldown more than 1, skeletons must have ability with cooldown 1");
}

} // namespace

void ValidateModulesConfig(const SharedGameConfig& config) {
    CheckClassPreviews(config.modulesConfig);
    CheckEach(config.modulesConfig, CheckModule);
}

void ValidateModuleRanks(const SharedGameConfig& config) {
    CheckEach(config.moduleRanks, [&](const ModuleRankConfig& row) {
        if (row.templateId == "skeleton_abstract_power_module") return; // players can't own it
        const Rarity rarity = config.modulesConfig[row.templateId].rarity;
        const int count = row.rankData.Size();
        for (int rank = 0; rank < count; ++rank)
            if (!row.rankData[rank])
                Fail("Module {0} has no energy at rank {1}, write 0 if it needs none", row.templateId, rank);
        if (!config.ranksRarity.ContainsKey({rarity, count - 1}))
            Fail("Module {0} has more ranks in ModuleRanks table than maximum for {1} rarity", row.templateId, rarity);
        if (config.ranksRarity.ContainsKey({rarity, count}))
            Fail("Module {0} has not enough ranks for {1} rarity in ModuleRanks table", row.templateId, rarity);
    });
}

} // namespace vettle
