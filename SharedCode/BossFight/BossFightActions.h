#pragma once

#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/LiveOps/EventAction.h"

namespace vettle {

struct BossFightSetInfoPopupShownAction final : EventMarkAction<BossFightEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(BossFightEventModel& event, PlayerModel&) const override { event.isInfoPopupShown = true; }
    static void Describe(Record<BossFightSetInfoPopupShownAction>& record);
};

struct BossFightSetWelcomePopupShownAction final : EventMarkAction<BossFightEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(BossFightEventModel& event, PlayerModel&) const override { event.isWelcomePopupShown = true; }
    static void Describe(Record<BossFightSetWelcomePopupShownAction>& record);
};

// Finishes the event for the player.
struct BossFightSetEndPopupShownAction final : EventMarkAction<BossFightEventModel> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(BossFightEventModel& event, PlayerModel& player) const override { event.SetEndPopupShown(player); }
    static void Describe(Record<BossFightSetEndPopupShownAction>& record);
};

// The player opens the event. The first visit starts the timer of the free tickets.
struct BossFightSetEventVisitedAction final : EventAction<BossFightEventModel> {
    using EventAction::EventAction;
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<BossFightSetEventVisitedAction>& record);
};

struct ClaimBossFightCompletedRewardsAction final : EventAction<BossFightEventModel> {
    using EventAction::EventAction;
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimBossFightCompletedRewardsAction>& record);
};

struct ClaimFreeBossTicketAction final : EventAction<BossFightEventModel> {
    using EventAction::EventAction;
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<ClaimFreeBossTicketAction>& record);
};

struct PlayerBuyBossFightPremiumForResourceAction final : EventAction<BossFightEventModel> {
    using EventAction::EventAction;
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<PlayerBuyBossFightPremiumForResourceAction>& record);
};

using BossFightCheat = EventAction<BossFightEventModel, CheatAction>;

struct BossFightSetDamageCheatAction final : BossFightCheat {
    std::int64_t totalDealtDamage = 0;

    BossFightSetDamageCheatAction() = default;
    BossFightSetDamageCheatAction(ModelGuid eventId, std::int64_t total)
        : EventAction(eventId), totalDealtDamage(total) {}
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<BossFightSetDamageCheatAction>& record);
};

struct BossFightUnlockPremiumCheatAction final : BossFightCheat {
    using EventAction::EventAction;
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<BossFightUnlockPremiumCheatAction>& record);
};

struct BossFightAddTicketsCheatAction final : BossFightCheat {
    int ticketsAmount = 0;

    BossFightAddTicketsCheatAction() = default;
    BossFightAddTicketsCheatAction(ModelGuid eventId, int amount) : EventAction(eventId), ticketsAmount(amount) {}
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<BossFightAddTicketsCheatAction>& record);
};

struct BossFightAddEndlessChestProgressCheatAction final : BossFightCheat {
    std::int64_t progressAmount = 0;

    BossFightAddEndlessChestProgressCheatAction() = default;
    BossFightAddEndlessChestProgressCheatAction(ModelGuid eventId, std::int64_t amount)
        : EventAction(eventId), progressAmount(amount) {}
    ActionOutcome ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const override;
    static void Describe(Record<BossFightAddEndlessChestProgressCheatAction>& record);
};

} // namespace vettle
