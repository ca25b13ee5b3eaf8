#include "SharedCode/Chests/ChestActions.h"

#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

using AvailableModules = std::vector<const ModuleSharedData*>;

AvailableModules GetAvailableChestModules(const PlayerModel& player) {
    const PlayerProgress& progress = *player.playerProgress;
    AvailableModules available;
    for (const ModuleSharedData& module : player.Config().modulesConfig) {
        if (module.chestsClassNumber <= 0) continue;
        if (progress.inventoryData->IsModuleUnlocked(module.templateId) ||
            progress.trophyRoadData->unlockedModuleClasses.Contains(module.chestsClassNumber))
            available.push_back(&module);
    }
    return available;
}

namespace {

// The tutorial determines the first drops of a new player. Null for later drops.
const ModuleTemplateId* FindTutorialDrop(const GachaChestsConfig& config, int number) {
    return number == 1   ? &config.gachaChestTutorialRewardDropX1
           : number == 2 ? &config.gachaChestTutorialRewardDropX2
                         : nullptr;
}

int DropCountOf(const GachaChestsConfig& config, GachaChestDropType type) {
    return type == GachaChestDropType::DropX1 ? config.gachaChestX1DropCount : config.gachaChestX2DropCount;
}

bool CanFillEachDrop(const PlayerModel& player, GachaChestDropType type, const AvailableModules& available) {
    const GachaChestsConfig& config = *player.Config().gachaChestsConfig;
    const int first = player.GachaChests().gachaChestNumberOfDrops, end = first + DropCountOf(config, type);
    int number = first;
    for (const ModuleTemplateId* tutorial; number < end && (tutorial = FindTutorialDrop(config, number)); ++number)
        if (std::ranges::none_of(available, [&](auto* module) { return module->templateId == *tutorial; }))
            return false;
    return number >= end || std::ranges::any_of(available, [](auto* module) { return module->chestsWeight > 0; });
}

const ModuleSharedData& DrawModule(const AvailableModules& available, PcgRandom& random) {
    std::int64_t total = 0, sum = 0;
    for (const ModuleSharedData* module : available) total += std::int64_t{module->chestsWeight} * 10'000;
    const int drawn = random.NextInt(static_cast<int>(std::min<std::int64_t>(total, std::numeric_limits<int>::max())));
    for (const ModuleSharedData* module : available)
        if (drawn < (sum += std::int64_t{module->chestsWeight} * 10'000)) return *module;
    return *available.back();
}

void DropRewards(PlayerModel& player, GachaChestDropType type, const AvailableModules& available) {
    const GachaChestsConfig& config = *player.Config().gachaChestsConfig;
    const int count = DropCountOf(config, type);
    int& number = player.GachaChests().gachaChestNumberOfDrops;
    PcgRandom random(player.Now());
    GrantRecorder grants;
    for (int i = 0; i < count; ++i, ++number) {
        const ModuleTemplateId* tutorial = FindTutorialDrop(config, number);
        BlueprintReward(tutorial ? *tutorial : DrawModule(available, random).templateId, 1)
            .Consume(player, {.source = "gacha_standard"}, grants);
    }
    player.PublishTaskUpdateData(ChestOpened{ChestType::Standalone, count});
    player.Publish(ChestsRewardCompletedMessage{grants.rewards, type});
}

RewardSource PriceSource(const AvailableModules& available) {
    return {.source = "gacha_standard", .extraValue = static_cast<int>(available.size())};
}

} // namespace

ActionOutcome GachaChestsBlueprintRewardAction::Execute(PlayerModel& player, bool commit) const {
    const GachaChestsConfig& config = *player.Config().gachaChestsConfig;
    const auto& price = dropType == GachaChestDropType::DropX1 ? config.gachaChestX1Price : config.gachaChestX2Price;
    if (!price || !price->resource || !price->IsEnough(player)) return PlatformResult::UnknownError;
    const AvailableModules available = GetAvailableChestModules(player);
    if (!CanFillEachDrop(player, dropType, available)) return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;

    DropRewards(player, dropType, available);
    price->TrySpend(player, PriceSource(available));
    return ActionResult::Success;
}

ActionOutcome GachaChestBluePrintRewardsFreeAction::Execute(PlayerModel& player, bool commit) const {
    GachaChestData& chests = player.GachaChests();
    const AvailableModules available = GetAvailableChestModules(player);
    if (!chests.IsAvailableFreeDrop(player.Now(), player.Config().gachaChestsConfig->gachaChestFreePeriodHours) ||
        !CanFillEachDrop(player, GachaChestDropType::DropX1, available))
        return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;

    DropRewards(player, GachaChestDropType::DropX1, available);
    chests.lastGiftClaimTime = player.Now();
    ReportTransaction(player,
                      {.itemId = ToName(CurrenciesType::Free), .category = ItemCategory::Currency, .amount = -1},
                      PriceSource(available));
    player.Publish(CurrencyUpdatedMessage{CurrenciesType::Free, -1});
    return ActionResult::Success;
}

// Works in each phase of the event.
ActionOutcome DropTLEGachaChestsRewardAction::Execute(PlayerModel& player, bool commit) const {
    auto* event = player.FindEvent<TLEChestEventModel>(eventId);
    if (!event || !event->EventContent()) return ActionResult::InvalidEventState;
    const ChestPool whole = event->GetPool();
    if (!CanBeDrawn(whole)) return ActionResult::InvalidEventState;
    if (!event->IsEnoughKeysToBuy(dropType)) return ActionResult::NotEnoughResources;
    if (!std::ranges::all_of(whole, [&](auto* item) { return item->reward->CanBeGranted(player); }))
        return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;

    const int count = event->GetDropsAmountForDropType(dropType);
    PcgRandom random(player.Now());
    GrantRecorder grants;
    for (int i = 0; i < count; ++i, ++event->chestDropsCount) {
        const ChestPool pool = event->GetPoolOfNextDrop(player);
        std::vector<int> weights;
        for (const TLEChestRewardItem* item : pool) weights.push_back(item->weight);
        const auto index = static_cast<std::size_t>(random.NextIndex(weights));
        pool[index]->reward->Consume(player, {.source = "gacha_tle"}, grants);
    }
    player.PublishTaskUpdateData(ChestOpened{ChestType::AnyTLEChest, count});
    player.Publish(TLEChestDropCompletedMessage{grants.rewards, dropType, eventId});
    event->AddKeys(player, {.source = "gacha_tle", .extraValue = event->EventContent()->rewardsToDrop.Size()},
                   -event->GetBuyPrice(dropType));
    return ActionResult::Success;
}

ActionOutcome AddTLEChestKeysAction::Execute(PlayerModel& player, bool commit) const {
    TLEChestEventModel* event = FindChestEvent(player, keyId);
    if (!event) return ActionResult::InvalidEventState;
    if (commit) event->AddKeys(player, CheatRewardSource, amount);
    return ActionResult::Success;
}

void SetTLEChestWelcomeShownAction::MarkEvent(TLEChestEventModel& event, PlayerModel& player) const {
    player.Publish(NotificationsUpdatedMessage{});
    event.isWelcomePopupShown = true;
}

void SetTLEChestEndSoonPopupLastShowTimeAction::MarkEvent(TLEChestEventModel& event, PlayerModel& player) const {
    event.endSoonPopupLastShowTime = player.Now();
}

void SetTLEChestShopTabVisitedAction::MarkEvent(TLEChestEventModel& event, PlayerModel& player) const {
    event.isShopTabVisited = true;
    player.Publish(NotificationsUpdatedMessage{});
}

ActionOutcome ConvertExpiredTLEChestKeysAction::ExecuteOn(TLEChestEventModel& event, PlayerModel& player,
                                                          bool commit) const {
    if (event.isExpiredKeyConversionCompleted || event.phase != LiveOpsEventPhase::Review || !event.EventContent())
        return ActionResult::InvalidEventState;
    if (commit) event.ConvertExpiredKeys(player);
    return ActionResult::Success;
}

void GachaChestsBlueprintRewardAction::Describe(Record<GachaChestsBlueprintRewardAction>& record) {
    record.Code(153);
    record.Member(1, "_dropType", &GachaChestsBlueprintRewardAction::dropType);
}

void GachaChestBluePrintRewardsFreeAction::Describe(Record<GachaChestBluePrintRewardsFreeAction>& record) {
    record.Code(160);
}

void DropTLEGachaChestsRewardAction::Describe(Record<DropTLEGachaChestsRewardAction>& record) {
    record.Code(166);
    record.Member(1, "_dropType", &DropTLEGachaChestsRewardAction::dropType);
    record.Member(2, "_eventId", &DropTLEGachaChestsRewardAction::eventId);
}

void AddTLEChestKeysAction::Describe(Record<AddTLEChestKeysAction>& record) {
    record.Code(168);
    record.Member(1, "_amount", &AddTLEChestKeysAction::amount);
    record.Member(2, "_keyId", &AddTLEChestKeysAction::keyId);
}

void SetTLEChestWelcomeShownAction::Describe(Record<SetTLEChestWelcomeShownAction>& record) {
    DescribeEvent(record, 217);
}
void SetTLEChestEndSoonPopupLastShowTimeAction::Describe(Record<SetTLEChestEndSoonPopupLastShowTimeAction>& record) {
    DescribeEvent(record, 218);
}
void ConvertExpiredTLEChestKeysAction::Describe(Record<ConvertExpiredTLEChestKeysAction>& record) {
    DescribeEvent(record, 219);
}
void SetTLEChestShopTabVisitedAction::Describe(Record<SetTLEChestShopTabVisitedAction>& record) {
    DescribeEvent(record, 221);
}

} // namespace vettle
