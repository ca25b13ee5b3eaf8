#pragma once

#include "Platform/Values/Enum.h"
#include "Services/AutoEquip/AutoEquipBuild.h"
#include "SharedCode/Modules/ModuleSaveData.h"

namespace vettle {

class SharedGameConfig;

// The modules in the other slots while a candidate is rated: default modules, the strongest modules, or the strongest
// modules of the skeleton's element (of any element if there are none).
VETTLE_ENUM(ReferenceContextMode, None, Strongest, SkeletonElement);

struct AutoEquipSearchOptions {
    bool usePowerEnergyFront = true; // tries only modules that no other module beats in both power and energy
    bool groupFrontByElement = true; // only a module of the same element can beat another
    ReferenceContextMode referenceContext = ReferenceContextMode::SkeletonElement;
    int elementQuota = 1; // the minimum number of modules to try for each element
    bool includeModulesOfOtherRobots = false;
};

struct AutoEquipRequest {
    ModuleSaveData skeleton{};
    std::vector<ModuleSaveData> candidates{};
    std::vector<ModuleTemplateId> currentModuleIds{}; // the robot's current modules
    std::shared_ptr<const SharedGameConfig> config{};
    AutoEquipSearchOptions searchOptions{};
};

// The modules that the search can put into each slot. Several threads read it at once, so it never changes. It keeps
// the configuration alive.
class AutoEquipSearchSpace {
public:
    struct Slot {
        // First the skeleton's default module (null: it has none), then the candidates.
        std::vector<const AutoEquipModule*> all, searched;
        int maxLaterEnergy = 0; // the maximum that all later slots together can add
    };

    explicit AutoEquipSearchSpace(const AutoEquipRequest& request);
    AutoEquipSearchSpace(const AutoEquipSearchSpace&) = delete;

    const AutoEquipModule& Skeleton() const { return _skeleton; }
    const std::array<Slot, kAutoEquipSlotCount>& Slots() const { return _slots; }
    AutoEquipBuildEvaluator CreateEvaluator() const;

    AutoEquipModules CurrentModules() const;                 // a default module where the robot wears no candidate
    bool IsAlternative(const AutoEquipModule* option) const; // whether the robot does not wear this module yet

private:
    void SelectSearchedModules(const AutoEquipSearchOptions& options);

    const std::shared_ptr<const SharedGameConfig> _config;
    const AutoEquipModule _skeleton;
    const std::vector<ModuleTemplateId> _currentModuleIds;
    std::deque<AutoEquipModule> _modules;
    std::array<Slot, kAutoEquipSlotCount> _slots;
};

} // namespace vettle
