#include "Services/AutoEquip/AutoEquipCandidateFilter.h"

namespace vettle {

static bool Beats(const AutoEquipCandidate& one, const AutoEquipCandidate& other) {
    const int energy = one.module->energy, otherEnergy = other.module->energy;
    if (energy < otherEnergy || one.score < other.score) return false;
    if (energy > otherEnergy || one.score > other.score) return true;
    return one.module->power.templateId < other.module->power.templateId; // keeps only one of two equal modules
}

static bool IsStronger(const AutoEquipCandidate& one, const AutoEquipCandidate& other) {
    if (one.score != other.score) return one.score > other.score;
    return one.module->power.templateId < other.module->power.templateId;
}

static void EnsureElementQuota(std::vector<AutoEquipCandidate> candidates, int elementQuota,
                               std::vector<const AutoEquipModule*>& kept) {
    std::ranges::stable_sort(candidates, IsStronger);
    for (const ElementType element : {ElementType::Fire, ElementType::Water, ElementType::Earth}) {
        const auto isOfElement = [&](const AutoEquipModule* module) { return module->power.element == element; };
        auto missing = elementQuota - std::ranges::count_if(kept, isOfElement);
        for (const AutoEquipCandidate& candidate : candidates) {
            if (missing <= 0) break;
            if (!isOfElement(candidate.module) || HasItem(kept, candidate.module)) continue;
            kept.push_back(candidate.module);
            --missing;
        }
    }
}

std::vector<const AutoEquipModule*> KeepPowerEnergyFront(const std::vector<AutoEquipCandidate>& candidates,
                                                         bool groupByElement, int elementQuota) {
    std::vector<const AutoEquipModule*> kept;
    for (const AutoEquipCandidate& candidate : candidates) {
        const auto beatsIt = [&](const AutoEquipCandidate& other) {
            return (!groupByElement || other.module->power.element == candidate.module->power.element) &&
                   Beats(other, candidate);
        };
        if (std::ranges::none_of(candidates, beatsIt)) kept.push_back(candidate.module);
    }
    EnsureElementQuota(candidates, elementQuota, kept);
    return kept;
}

} // namespace vettle
