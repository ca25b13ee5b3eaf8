#pragma once

#include "Platform/Values/Enum.h"
#include "Services/AutoEquip/AutoEquipBuild.h"
#include "SharedCode/Inventory/ModuleSaveData.h"

namespace vettle {

class SharedGameConfig;

// What the other slots hold while a candidate is rated: nothing, the strongest modules, or those of the skeleton's
// element where there are some.
VETTLE_ENUM(ReferenceContextMode, None, Strongest, SkeletonElement);

struct AutoEquipSearchOptions {
    bool usePowerEnergyFront = true; // tries only modules that no other one beats
    bool groupFrontByElement = true; // and only one of the same element beats another
    ReferenceContextMode referenceContext = ReferenceContextMode::SkeletonElement;
    int elementQuota = 1; // so many of each element are tried in any case
    bool includeModulesOfOtherRobots = false;
};

struct AutoEquipRequest {
    ModuleSaveData skeleton{};
    std::vector<ModuleSaveData> candidates{};
    std::vector<ModuleTemplateId> currentModuleIds{}; // that the robot wears
    std::shared_ptr<const SharedGameConfig> config{};
    AutoEquipSearchOptions searchOptions{};
};

// What the search can put into each slot. Several threads read it at once, so it never changes, and it keeps the rows
// that it shows.
class AutoEquipSearchSpace {
public:
    struct Slot {
        // The skeleton's default module first, null if it has none, then the candidates.
        std::vector<const AutoEquipModule*> all, searched;
        int energyBehind = 0; // the most that the slots behind this one can add
    };

    explicit AutoEquipSearchSpace(const AutoEquipRequest& request);
    AutoEquipSearchSpace(const AutoEquipSearchSpace&) = delete;

    const AutoEquipModule& Skeleton() const { return _skeleton; }
    const std::array<Slot, kAutoEquipSlotCount>& Slots() const { return _slots; }
    AutoEquipBuildEvaluator CreateEvaluator() const;

    AutoEquipModules CurrentModules() const;                 // default ones where nothing is worn that is a candidate
    bool IsAlternative(const AutoEquipModule* option) const; // to what the robot wears

private:
    void SelectSearchedModules(const AutoEquipSearchOptions& options);

    const std::shared_ptr<const SharedGameConfig> _config;
    const AutoEquipModule _skeleton;
    const std::vector<ModuleTemplateId> _currentModuleIds;
    std::deque<AutoEquipModule> _modules;
    std::array<Slot, kAutoEquipSlotCount> _slots;
};

} // namespace vettle
