#include "SharedCode/Rewards/RandomRewards.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PersistentRandom.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/MergeRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

List<Poly<PlayerReward>> PrintTokenCaseReward::GetPrintTokenPool(const PlayerModel& player) {
    std::set<Text> keys; // sorted, so that the order of the events does not matter
    for (const TLEChestEventModel* event : EventsOf<TLEChestEventModel>(player))
        if (event->IsAcceptedOnClient() && event->IsInActivePhase() && event->EventContent())
            keys.insert(event->EventContent()->keyId);
    List<Poly<PlayerReward>> pool{CurrencyReward(CurrenciesType::PrintKey, 1)};
    for (const Text& key : keys) pool.Add(TLEChestKeyReward(1, key));
    return pool;
}

List<Poly<PlayerReward>> PrintTokenCaseReward::ResolveRewardsToView(const PlayerModel& player) const {
    if (HasActiveTLEPrintTokens(player)) return {*this};
    return {CurrencyReward(CurrenciesType::PrintKey, count)};
}

List<Poly<PlayerReward>> PrintTokenCaseReward::ResolveRewardsForPurchase(PlayerModel& player) const {
    const List<Poly<PlayerReward>> pool = GetPrintTokenPool(player);
    if (pool.Size() == 1) return {CurrencyReward(CurrenciesType::PrintKey, count)};
    List<Poly<PlayerReward>> rolled = Empty;
    for (int i = 0; i < std::min(count, kMaxDraws); ++i) rolled.Add(pool[player.Random().NextInt(pool.Size())]);
    return rolled;
}

void PrintTokenCaseReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    if (!HasActiveTLEPrintTokens(player))
        return CurrencyReward(CurrenciesType::PrintKey, count).Consume(player, source, grants);
    ReportTransaction(player, {.itemId = "key_box", .category = ItemCategory::Gacha, .amount = count}, source);
    const RewardSource fromCase = PrintTokenCaseRewardSource(source);
    ConsumeAll(ResolveRewardsForPurchase(player), player, fromCase, grants);
}

Poly<PlayerReward> PrintTokenCaseReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &PrintTokenCaseReward::count);
}

std::vector<ModuleTemplateId> RandomBlueprintReward::FindModules(const SharedGameConfig& config, ModuleType type,
                                                                 ElementType of) const {
    std::vector<ModuleTemplateId> found;
    for (const ModuleSharedData& module : config.modulesConfig)
        if (module.chestsClassNumber > 0 && module.rarity == rarity &&
            (type == ModuleType::None || module.type == type) && (of == ElementType::None || module.element == of))
            found.push_back(module.templateId);
    return found;
}

std::vector<ModuleTemplateId> RandomBlueprintReward::GetBlueprintPool(const SharedGameConfig& config) const {
    std::vector<ModuleTemplateId> pool = FindModules(config, moduleType, element);
    return pool.empty() ? FindModules(config, ModuleType::None, ElementType::None) : pool;
}

List<Poly<PlayerReward>> RandomBlueprintReward::ResolveRewardsForPurchase(PlayerModel& player) const {
    if (FindModules(player.Config(), moduleType, element).empty())
        player.Log().Error("Random blueprint has no modules for rarity {0}, type {1}, element {2}; "
                           "rolling from all {0} modules",
                           rarity, moduleType, element);
    const std::vector<ModuleTemplateId> pool = GetBlueprintPool(player.Config());
    if (pool.empty())
        player.Log().Error("Random blueprint pool is empty for rarity {0}, type {1}, element {2}", rarity, moduleType,
                           element);
    List<Poly<PlayerReward>> rolled = Empty;
    for (int i = 0; i < std::min(count, kMaxDraws) && !pool.empty(); ++i) {
        const int drawn = player.Random().NextInt(static_cast<int>(pool.size()));
        rolled.Add(BlueprintReward(pool[static_cast<std::size_t>(drawn)], 1));
    }
    return rolled;
}

void RandomBlueprintReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    const RewardSource rolled = RandomBlueprintRewardSource(source);
    ConsumeAll(ResolveRewardsForPurchase(player), player, rolled, grants);
}

Poly<PlayerReward> RandomBlueprintReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &RandomBlueprintReward::count, &RandomBlueprintReward::rarity,
                 &RandomBlueprintReward::moduleType, &RandomBlueprintReward::element);
}

void PrintTokenCaseReward::Describe(Record<PrintTokenCaseReward>& record) {
    record.Code(31);
    record.Member(1, "Count", &PrintTokenCaseReward::count);
}

void RandomBlueprintReward::Describe(Record<RandomBlueprintReward>& record) {
    record.Code(30);
    record.Member(1, "Rarity", &RandomBlueprintReward::rarity);
    record.Member(2, "ModuleType", &RandomBlueprintReward::moduleType);
    record.Member(3, "Element", &RandomBlueprintReward::element);
    record.Member(4, "Count", &RandomBlueprintReward::count);
}

} // namespace vettle
