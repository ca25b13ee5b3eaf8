#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct ConvertBlueprintsToScrapDustAction final : PlayerAction {
    OrderedMap<ModuleTemplateId, int> blueprintAmounts;
    bool isAutoConversion = false;

    ConvertBlueprintsToScrapDustAction() = default;
    ConvertBlueprintsToScrapDustAction(OrderedMap<ModuleTemplateId, int> amounts, bool isAutoConversion)
        : blueprintAmounts(std::move(amounts)), isAutoConversion(isAutoConversion) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ConvertBlueprintsToScrapDustAction>& record);
};

struct PlayerReward;

// The refund for resetting these modules: the currencies that their levels cost by today's table.
List<Poly<PlayerReward>> GetModuleResetRefund(const PlayerModel& player, const List<ModuleTemplateId>& moduleIds);

// Resets the levels; the ranks stay.
struct ResetModuleLevelsAction final : PlayerAction {
    List<ModuleTemplateId> moduleIds;

    ResetModuleLevelsAction() = default;
    explicit ResetModuleLevelsAction(List<ModuleTemplateId> ids) : moduleIds(std::move(ids)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ResetModuleLevelsAction>& record);
};

struct SetBlueprintAutoConvertAction final : PlayerAction {
    ModuleType type{};
    Rarity rarity{};
    bool enabled = false;

    SetBlueprintAutoConvertAction() = default;
    SetBlueprintAutoConvertAction(ModuleType type, Rarity rarity, bool isEnabled)
        : type(type), rarity(rarity), enabled(isEnabled) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetBlueprintAutoConvertAction>& record);
};

struct SetProcessingPlantHowToPlayVisitedAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetProcessingPlantHowToPlayVisitedAction>& record);
};

struct ClaimProcessingPlantUnlockRewardAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimProcessingPlantUnlockRewardAction>& record);
};

} // namespace vettle
