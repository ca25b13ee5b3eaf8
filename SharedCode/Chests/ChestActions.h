// The standard chest gives blueprints. The chests of live events have their own keys and pools.
#pragma once

#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/LiveOps/EventAction.h"

namespace vettle {

struct ModuleSharedData;

struct ChestsRewardCompletedMessage {
    List<Poly<PlayerReward>> rewards;
    GachaChestDropType dropType{};
};

struct TLEChestDropCompletedMessage {
    List<Poly<PlayerReward>> rewards;
    GachaChestDropType dropType{};
    ModelGuid eventId;
};

// The modules of unlocked classes, and all modules that the player already has.
std::vector<const ModuleSharedData*> GetAvailableChestModules(const PlayerModel& player);

struct GachaChestsBlueprintRewardAction final : PlayerAction {
    GachaChestDropType dropType{};

    GachaChestsBlueprintRewardAction() = default;
    explicit GachaChestsBlueprintRewardAction(GachaChestDropType type) : dropType(type) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GachaChestsBlueprintRewardAction>& record);
};

struct GachaChestBluePrintRewardsFreeAction final : PlayerAction {
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GachaChestBluePrintRewardsFreeAction>& record);
};

struct DropTLEGachaChestsRewardAction final : PlayerAction {
    GachaChestDropType dropType{};
    ModelGuid eventId;

    DropTLEGachaChestsRewardAction() = default;
    DropTLEGachaChestsRewardAction(GachaChestDropType type, ModelGuid eventId) : dropType(type), eventId(eventId) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<DropTLEGachaChestsRewardAction>& record);
};

struct AddTLEChestKeysAction final : CheatAction {
    int amount = 0;
    Text keyId;

    AddTLEChestKeysAction() = default;
    AddTLEChestKeysAction(int amount, Text keyId) : amount(amount), keyId(std::move(keyId)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<AddTLEChestKeysAction>& record);
};

struct SetTLEChestWelcomeShownAction final : EventMarkAction<TLEChestEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(TLEChestEventModel& event, PlayerModel& player) const override;
    static void Describe(Record<SetTLEChestWelcomeShownAction>& record);
};

struct SetTLEChestEndSoonPopupLastShowTimeAction final : EventMarkAction<TLEChestEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(TLEChestEventModel& event, PlayerModel& player) const override;
    static void Describe(Record<SetTLEChestEndSoonPopupLastShowTimeAction>& record);
};

struct SetTLEChestShopTabVisitedAction final : EventMarkAction<TLEChestEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(TLEChestEventModel& event, PlayerModel& player) const override;
    static void Describe(Record<SetTLEChestShopTabVisitedAction>& record);
};

struct ConvertExpiredTLEChestKeysAction final : EventAction<TLEChestEventModel> {
    using EventAction::EventAction;
    ActionOutcome ExecuteOn(TLEChestEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<ConvertExpiredTLEChestKeysAction>& record);
};

} // namespace vettle
