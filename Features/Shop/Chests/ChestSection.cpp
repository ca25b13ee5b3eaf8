#include "Features/Shop/Chests/ChestSection.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Features/Shop/Chests/ChestPopups.h"
#include "Features/Shop/Chests/TLEChestView.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Shop/FreeDrop.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

ShopSectionNotificationType BadgeOfFabricator(const PlayerModel& player) {
    using enum ShopSectionNotificationType;
    if (IsAvailableFreeDrop(&player, Services().tutorial, player.Now())) return GiftBox;
    return Services().currencies.CurrentPlayerHasAny(CurrenciesType::PrintKey) ? Attention : None;
}

static ShopSectionNotificationType BadgeOfChests(const ShopSection&, const PlayerModel& player) {
    const auto events = ChestEvents().IsNotificationNeeded() ? ShopSectionNotificationType::Attention
                                                             : ShopSectionNotificationType::None;
    return GetHigherPrioNotification(BadgeOfFabricator(player), events);
}

static void ListenToChests(Scope& scope, std::function<void()> again) {
    scope.Add(Services().hub.Listen<CurrencyUpdatedMessage>([again](const CurrencyUpdatedMessage& updated) {
        if (updated.type == CurrenciesType::PrintKey || updated.type == CurrenciesType::Free) again();
    }));
    scope.Add(Services().hub.Listen<MetaResourceAmountUpdatedMessage>([again](const auto& updated) {
        if (updated.resource.template As<TLEChestKeyMetaResource>()) again();
    }));
    scope.Add(ChestEvents().onEventsChanged.Listen([again] { again(); }));
}

// --- steps in the workshop

static std::optional<Task<>> TryShowChestNews(const TleChestEventController* chest, bool isEndSoon) {
    if (!chest || !Services().tutorial.IsLastPhaseCompleted()) return {};
    return ShowChestNewsAsync(chest->id, isEndSoon);
}

static std::optional<Task<>> TryShowChestEnd() {
    const TleChestEventController* const chest = ChestEvents().FindEndPopup();
    return chest ? TryEndChest(chest->id) : std::nullopt;
}

void RegisterChests(ShopService& shop, WorkshopSteps& steps) {
    shop.Register(
        {.kind = ShopSectionKind::ModuleFactory, .isAvailable = {}, .badge = BadgeOfChests, .listen = ListenToChests});
    const auto listen = [](Behaviour& workshop, std::function<void()> again) {
        workshop.Listen(ChestEvents().onEventsChanged, std::move(again));
    };
    steps.Register({.step = WorkshopStep::ChestEnd, .tryStart = TryShowChestEnd, .listen = listen});
    steps.Register({.step = WorkshopStep::ChestWelcome,
                    .tryStart = [] { return TryShowChestNews(ChestEvents().FindWelcomePopup(), false); }});
    steps.Register({.step = WorkshopStep::ChestEndsSoon,
                    .tryStart = [] { return TryShowChestNews(ChestEvents().FindEndSoonPopup(), true); }});
}

} // namespace vettle
