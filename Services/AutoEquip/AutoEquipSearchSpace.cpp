#include "Services/AutoEquip/AutoEquipSearchSpace.h"

#include "Services/AutoEquip/AutoEquipCandidateFilter.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

AutoEquipSearchSpace::AutoEquipSearchSpace(const AutoEquipRequest& request)
    : _config(request.config), _skeleton(AutoEquipModule::FromOwned(request.skeleton)),
      _currentModuleIds(request.currentModuleIds) {
    if (!_config) throw std::invalid_argument("Auto-equip requires a configuration");
    if (_skeleton.power.type != ModuleType::Skeleton)
        throw std::invalid_argument("Auto-equip requires a skeleton module");

    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const SkeletonDefaultModules* const defaults = _skeleton.defaultModules;
        const ModuleSharedData* const row = defaults ? defaults->Modules()[i].Get() : nullptr;
        _slots[i].all = {row ? &_modules.emplace_back(AutoEquipModule::CreateDefault(*row)) : nullptr};
        for (const ModuleSaveData& candidate : request.candidates)
            if (candidate.Type() == kAutoEquipSlots[i])
                _slots[i].all.push_back(&_modules.emplace_back(AutoEquipModule::FromOwned(candidate)));
        _slots[i].searched = _slots[i].all;
    }
    if (request.searchOptions.usePowerEnergyFront) SelectSearchedModules(request.searchOptions);

    int energy = 0;
    for (Slot& slot : _slots | std::views::reverse) {
        slot.maxLaterEnergy = energy;
        int most = 0;
        for (const AutoEquipModule* const option : slot.searched)
            if (option) most = std::max(most, option->energy);
        energy += most;
    }
}

AutoEquipBuildEvaluator AutoEquipSearchSpace::CreateEvaluator() const {
    return AutoEquipBuildEvaluator(*_config->powerConstants);
}

void AutoEquipSearchSpace::SelectSearchedModules(const AutoEquipSearchOptions& options) {
    AutoEquipBuildEvaluator evaluator = CreateEvaluator();
    AutoEquipModules defaults;
    std::ranges::transform(_slots, defaults.begin(), [](const Slot& slot) { return slot.all.front(); });
    const auto rate = [&](AutoEquipModules others, std::size_t slot, const AutoEquipModule* candidate) {
        others[slot] = candidate;
        return evaluator.Evaluate(_skeleton, others);
    };

    AutoEquipModules reference = defaults;
    if (options.referenceContext != ReferenceContextMode::None) {
        const ElementType element = _skeleton.power.element;
        const bool prefersElement =
            options.referenceContext == ReferenceContextMode::SkeletonElement && element != ElementType::None;
        for (std::size_t i = 0; i < _slots.size(); ++i) {
            std::pair<bool, Fix64> best;
            for (const AutoEquipModule* const candidate : _slots[i].all | std::views::drop(1)) {
                const bool isPreferred = prefersElement && candidate->power.element == element;
                const std::pair rating(isPreferred, rate(defaults, i, candidate));
                if (reference[i] != defaults[i] && rating <= best) continue;
                reference[i] = candidate;
                best = rating;
            }
        }
    }

    for (std::size_t i = 0; i < _slots.size(); ++i) {
        std::vector<AutoEquipCandidate> candidates;
        for (const AutoEquipModule* const candidate : _slots[i].all | std::views::drop(1))
            candidates.push_back({candidate, rate(reference, i, candidate)});
        _slots[i].searched = KeepPowerEnergyFront(candidates, options.groupFrontByElement, options.elementQuota);
        _slots[i].searched.insert(_slots[i].searched.begin(), defaults[i]);
    }
}

AutoEquipModules AutoEquipSearchSpace::CurrentModules() const {
    AutoEquipModules current;
    std::ranges::transform(_slots, current.begin(), [this](const Slot& slot) {
        const auto candidates = slot.all | std::views::drop(1);
        const auto worn = std::ranges::find_if_not(candidates, [this](auto* module) { return IsAlternative(module); });
        return worn == candidates.end() ? slot.all.front() : *worn;
    });
    return current;
}

bool AutoEquipSearchSpace::IsAlternative(const AutoEquipModule* option) const {
    return option && !option->power.isDefault && !HasItem(_currentModuleIds, option->power.templateId);
}

} // namespace vettle
