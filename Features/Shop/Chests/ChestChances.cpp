#include "Features/Shop/Chests/ChestChances.h"

#include "Platform/Device/Device.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

using Modules = std::vector<const ModuleSharedData*>;

// An exact tie is rounded to the even digit.
float RoundedTo(float value, int decimals) {
    const double factor = std::pow(10.0, decimals);
    return static_cast<float>(std::nearbyint(static_cast<double>(value) * factor) / factor);
}

int WeightOf(const Modules& modules, const std::function<bool(const ModuleSharedData&)>& isWanted) {
    int sum = 0;
    for (const ModuleSharedData* module : modules)
        if (module->chestsWeight > 0 && isWanted(*module)) sum += module->chestsWeight;
    return sum;
}

float ShareOf(const std::function<bool(const ModuleSharedData&)>& isWanted) {
    const Modules modules = GetChestModules();
    const auto total = static_cast<float>(WeightOf(modules, [](const auto&) { return true; }));
    return total > 0 ? static_cast<float>(WeightOf(modules, isWanted)) / total * 100 : 0;
}

} // namespace

Modules GetChestModules() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return {};
    Modules modules = GetAvailableChestModules(*player);
    std::ranges::stable_sort(modules, std::greater(), &ModuleSharedData::chestsWeight);
    return modules;
}

float GetPercentageByType(ModuleType type) {
    return RoundedTo(ShareOf([&](const ModuleSharedData& module) { return module.type == type; }), 1);
}
float GetPercentageByRarity(Rarity rarity) {
    return ShareOf([&](const ModuleSharedData& module) { return module.rarity == rarity; });
}

float GetDropPercentage(const List<Owned<TLEChestRewardItem>>& rewards,
                        const std::function<bool(const PlayerReward&)>& isWanted) {
    float total = 0, wanted = 0;
    for (const Owned<TLEChestRewardItem>& item : rewards) {
        if (!item) continue;
        total += static_cast<float>(item->weight);
        if (item->reward && isWanted(*item->reward)) wanted += static_cast<float>(item->weight);
    }
    return total > 0 ? RoundedTo(wanted / total * 100, 4) : 0;
}

// Has its own random numbers, because the game's generator belongs to battles.
ModulePreviews::ModulePreviews()
    : _random(static_cast<std::int32_t>(TicksOf(Services().device.clock.UtcNow()) / 10'000)) {}

Modules ModulePreviews::Owned() {
    const PlayerModel& player = Services().backend.Player();
    Modules owned;
    for (const auto& module : player.Inventory().modules)
        if (const ModuleSharedData* data = module->sharedData.Get()) owned.push_back(data);
    return owned;
}

Modules ModulePreviews::ExcludeShown(Modules modules) const {
    std::erase_if(modules, [&](const ModuleSharedData* module) { return _shown.contains(module->templateId); });
    return modules;
}

const ModuleSharedData* ModulePreviews::Next(const ChestsStaticData& odds) {
    if (!Services().backend.PlayerUnchecked()) return nullptr;
    const auto own = static_cast<float>(odds.weightPreviewOwnModulesDropChance);
    const auto any = static_cast<float>(odds.weightPreviewAvailableModuleDropChance);
    Modules first = ExcludeShown(Owned()), second = ExcludeShown(GetChestModules());
    if (own < _random.Range(0.0f, own + any)) std::swap(first, second);
    const Modules& from = first.empty() ? second : first;
    if (from.empty()) return nullptr;
    const ModuleSharedData* const next =
        from[static_cast<std::size_t>(_random.Range(0, static_cast<int>(from.size())))];
    _shown.insert(next->templateId);
    if (ExcludeShown(Owned()).empty() && ExcludeShown(GetChestModules()).empty()) _shown.clear();
    return next;
}

void ChestBluePrintComponent::SetPercentage(float percentage) { _percentageText->text = FormattedChance(percentage); }

void ChestBluePrintComponent::SetRange(int minAmount, int maxAmount) {
    if (_rangeText)
        _rangeText->text = minAmount == maxAmount ? Translate("chest_amount", minAmount)
                                                  : Translate("chest_range", minAmount, maxAmount);
}

void ChestRarityChance::Show(Rarity rarity, float percentage) {
    SetActive(percentage > 0);
    _nameText->text = Translate(GetRarityLocalizedKey(rarity));
    _nameText->UpdateColor(rarity);
    _percentageText->text = FormattedChance(percentage);
    _fill->color = _nameText->color.Get();
    _fill->fillAmount = percentage / 100;
}

void ShowRarities(const PartList<ChestRarityChance>& rows, const std::function<float(Rarity)>& percentageOf) {
    const std::vector<Rarity>& rarities = ValuesOf<Rarity>();
    for (int i = 0; i < rows.Count(); ++i) {
        const Rarity rarity = rarities.at(rarities.size() - 1 - static_cast<std::size_t>(i));
        rows[i].Show(rarity, percentageOf(rarity));
    }
}

} // namespace vettle
