#include "SharedCode/BossFight/BossFightActions.h"

#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"

namespace vettle {

ActionOutcome BossFightSetEventVisitedAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player,
                                                        bool commit) const {
    if (!event.IsInActivePhase()) return ActionResult::InvalidEventState;
    if (commit) event.SetUserVisitedEvent(player);
    return ActionResult::Success;
}

// Rewards can still be claimed after the event has ended.
ActionOutcome ClaimBossFightCompletedRewardsAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player,
                                                              bool commit) const {
    const BossFightRewardsConfig* config = event.FindRewardsConfig(player);
    if (!config) return ActionResult::InvalidEventState;
    if (commit) event.ClaimCompletedRewards(player, *config);
    return ActionResult::Success;
}

ActionOutcome ClaimFreeBossTicketAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player, bool commit) const {
    const BossFightEventContent* content = event.EventContent();
    if (!event.IsInActivePhase() || !content || !content->freeTicketRules) return ActionResult::InvalidEventState;
    if (!event.IsFreeTicketReadyToClaim(player.Now())) return ActionResult::FreeTicketClaimUnavailable;
    if (commit) event.ClaimFreeTickets(player);
    return ActionResult::Success;
}

ActionOutcome PlayerBuyBossFightPremiumForResourceAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player,
                                                                    bool commit) const {
    if (!event.IsInActivePhase()) return PlatformResult::NoSuchEvent;
    const BossFightEventContent* content = event.EventContent();
    const auto* priced = content ? content->premiumPrice.As<LiveOpsResourcePriceConfig>() : nullptr;
    const bool hasPrice = priced && priced->price && priced->price->resource && priced->price->amount > 0;
    if (event.isPremiumUnlocked || !hasPrice) return ActionResult::InvalidEventState;
    if (!priced->price->IsEnough(player)) return ActionResult::NotEnoughResources;
    if (!event.FindRewardsConfig(player)) return ActionResult::InvalidEventState;
    if (!commit) return ActionResult::Success;

    if (!priced->price->TrySpend(player, {.source = "hc_exchange", .extraInfo = "boss_fight"}))
        return ActionResult::NotEnoughResources;
    TryUnlockPremium(player, &event);
    return ActionResult::Success;
}

ActionOutcome BossFightSetDamageCheatAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player,
                                                       bool commit) const {
    const BossFightRewardsConfig* config = event.FindRewardsConfig(player);
    if (!config || config->milestones.IsEmpty()) return ActionResult::InvalidEventState;
    if (commit) event.SetTotalDamage(totalDealtDamage, *config);
    return ActionResult::Success;
}

ActionOutcome BossFightUnlockPremiumCheatAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player,
                                                           bool commit) const {
    if (!event.FindRewardsConfig(player)) return ActionResult::InvalidEventState;
    if (commit && !TryUnlockPremium(player, &event)) return ActionResult::InvalidEventState;
    return ActionResult::Success;
}

ActionOutcome BossFightAddTicketsCheatAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player,
                                                        bool commit) const {
    if (commit && ticketsAmount > 0)
        event.AddTickets(player, {.source = "cheats", .extraInfo = "boss_fight"}, ticketsAmount);
    return ActionResult::Success;
}

ActionOutcome BossFightAddEndlessChestProgressCheatAction::ExecuteOn(BossFightEventModel& event, PlayerModel& player,
                                                                     bool commit) const {
    if (progressAmount < 1 || !event.IsEndlessChestUnlocked(player)) return ActionResult::InvalidEventState;
    if (commit) EndlessChestLogic::AddProgress(player, event, progressAmount);
    return ActionResult::Success;
}

void BossFightSetInfoPopupShownAction::Describe(Record<BossFightSetInfoPopupShownAction>& record) {
    DescribeEvent(record, 230);
}

void BossFightSetDamageCheatAction::Describe(Record<BossFightSetDamageCheatAction>& record) {
    DescribeEvent(record, 232);
    record.Member(2, "_totalDealtDamage", &BossFightSetDamageCheatAction::totalDealtDamage);
}

void BossFightUnlockPremiumCheatAction::Describe(Record<BossFightUnlockPremiumCheatAction>& record) {
    DescribeEvent(record, 233);
}

void ClaimBossFightCompletedRewardsAction::Describe(Record<ClaimBossFightCompletedRewardsAction>& record) {
    DescribeEvent(record, 234);
}

void BossFightSetEventVisitedAction::Describe(Record<BossFightSetEventVisitedAction>& record) {
    DescribeEvent(record, 235);
}

void ClaimFreeBossTicketAction::Describe(Record<ClaimFreeBossTicketAction>& record) { DescribeEvent(record, 236); }

void BossFightAddTicketsCheatAction::Describe(Record<BossFightAddTicketsCheatAction>& record) {
    DescribeEvent(record, 237);
    record.Member(2, "_ticketsAmount", &BossFightAddTicketsCheatAction::ticketsAmount);
}

void BossFightSetWelcomePopupShownAction::Describe(Record<BossFightSetWelcomePopupShownAction>& record) {
    DescribeEvent(record, 238);
}

void BossFightSetEndPopupShownAction::Describe(Record<BossFightSetEndPopupShownAction>& record) {
    DescribeEvent(record, 239);
}

void PlayerBuyBossFightPremiumForResourceAction::Describe(Record<PlayerBuyBossFightPremiumForResourceAction>& record) {
    DescribeEvent(record, 241);
}

void BossFightAddEndlessChestProgressCheatAction::Describe(
    Record<BossFightAddEndlessChestProgressCheatAction>& record) {
    DescribeEvent(record, 244);
    record.Member(2, "_progressAmount", &BossFightAddEndlessChestProgressCheatAction::progressAmount);
}

} // namespace vettle
