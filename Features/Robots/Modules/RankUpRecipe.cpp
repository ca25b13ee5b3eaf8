#include "Features/Robots/Modules/RankUpRecipe.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

RankUpRecipe::RankUpRecipe(std::shared_ptr<const ModuleContainer> module)
    : _module(std::move(module)), _config(Services().modules.GetRankRarityConfig(*_module)) {
    for (int slot = 0; slot < SlotCount(); ++slot)
        if (IsOwn(slot)) Fill(slot, _module->TemplateId().AsText());
}

int RankUpRecipe::SlotCount() const { return _config ? _config->recipeCondition.Size() : 0; }
const RecipeCondition& RankUpRecipe::ConditionOf(int slot) const { return *_config->recipeCondition[slot]; }
bool RankUpRecipe::IsOwn(int slot) const { return ConditionOf(slot).type == RecipeConditionType::SameModule; }

const Text& RankUpRecipe::GetAssignedBlueprintId(int slot) const {
    static const Text kNone;
    const auto found = std::ranges::find(_assignments, slot, &SlotAssignment::slot);
    return found == _assignments.end() ? kNone : found->blueprints.templateId;
}

int RankUpRecipe::CountLeft(const Text& templateId) const {
    int left = Services().modules.GetBlueprintsCount(ModuleTemplateId(templateId));
    for (const SlotAssignment& assignment : _assignments)
        if (assignment.blueprints.templateId == templateId) left -= assignment.blueprints.count;
    return left;
}

// Each entry has the full number of blueprints, including those already assigned to other slots.
std::vector<BlueprintSaveData> RankUpRecipe::GetOffer(int slot) const {
    const RecipeCondition& condition = ConditionOf(slot);
    std::vector<BlueprintSaveData> offer = Services().modules.GetBlueprintsForRecipe(*_module, condition);
    std::erase_if(offer, [&](const BlueprintSaveData& one) { return CountLeft(one.templateId) < condition.amount; });
    std::ranges::stable_sort(offer, std::greater(), &BlueprintSaveData::count);
    return offer;
}

void RankUpRecipe::Fill(int slot, Text templateId) {
    Clear(slot);
    _assignments.push_back({slot, {std::move(templateId), ConditionOf(slot).amount}});
}

void RankUpRecipe::Clear(int slot) {
    std::erase_if(_assignments, [slot](const SlotAssignment& assignment) { return assignment.slot == slot; });
}

void RankUpRecipe::RemoveMissingBlueprints() {
    for (int slot = SlotCount() - 1; slot >= 0; --slot)
        if (!IsOwn(slot) && CountLeft(GetAssignedBlueprintId(slot)) < 0) Clear(slot);
}

bool RankUpRecipe::IsFilled(int slot) const {
    const Text& filling = GetAssignedBlueprintId(slot);
    return !filling.IsNull() && CountLeft(filling) >= 0;
}

bool RankUpRecipe::IsFilled() const {
    const auto slots = std::views::iota(0, SlotCount());
    return !slots.empty() && std::ranges::all_of(slots, [this](int slot) { return IsFilled(slot); });
}

std::vector<BlueprintSaveData> RankUpRecipe::GetBlueprints() const {
    std::vector<BlueprintSaveData> all;
    for (const SlotAssignment& assignment : _assignments) all.push_back(assignment.blueprints);
    return all;
}

} // namespace vettle
