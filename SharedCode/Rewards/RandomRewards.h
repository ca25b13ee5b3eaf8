#pragma once

#include "Platform/Records/RecordFwd.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class SharedGameConfig;

// Each token of a case becomes a print key, or a key of a running chest event.
struct PrintTokenCaseReward final : IResolvableMetaReward {
    static constexpr Rarity ShownRarity = Rarity::Epic;

    int count = 0;

    PrintTokenCaseReward() = default;
    explicit PrintTokenCaseReward(int count) : count(count) {}

    // The rewards that a token can become, all equally likely. Without a running chest event, these are only print
    // keys.
    static List<Poly<PlayerReward>> GetPrintTokenPool(const PlayerModel& player);
    static bool HasActiveTLEPrintTokens(const PlayerModel& player) { return GetPrintTokenPool(player).Size() > 1; }

    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    List<Poly<PlayerReward>> ResolveRewardsToView(const PlayerModel& player) const override;
    List<Poly<PlayerReward>> ResolveRewardsForPurchase(PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<PrintTokenCaseReward>& record);
};

// Random blueprints of modules that chests can contain. Each blueprint is drawn separately.
struct RandomBlueprintReward final : IResolvableMetaReward {
    Rarity rarity{};
    ModuleType moduleType{}; // `None`: any
    ElementType element{};   // `None`: any
    int count = 0;

    RandomBlueprintReward() = default;
    RandomBlueprintReward(Rarity rarity, ModuleType moduleType, ElementType element, int count)
        : rarity(rarity), moduleType(moduleType), element(element), count(count) {}

    // The modules to draw from. If no module has the type and the element, these are all modules of the rarity.
    std::vector<ModuleTemplateId> GetBlueprintPool(const SharedGameConfig& config) const;

    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    List<Poly<PlayerReward>> ResolveRewardsToView(const PlayerModel&) const override { return {*this}; }
    List<Poly<PlayerReward>> ResolveRewardsForPurchase(PlayerModel& player) const override;
    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    static void Describe(Record<RandomBlueprintReward>& record);

private:
    std::vector<ModuleTemplateId> FindModules(const SharedGameConfig& config, ModuleType type, ElementType of) const;
};

} // namespace vettle
