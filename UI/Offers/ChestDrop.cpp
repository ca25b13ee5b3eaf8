#include "UI/Offers/ChestDrop.h"

#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/FreeDrop.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/PopUps/Refusal.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {

int CountParts(const ChestDrop& drop) {
    const PlayerModel& player = Services().backend.Player();
    if (!drop.event.IsNone()) {
        const auto* const event = player.FindEvent<TLEChestEventModel>(drop.event);
        return event ? event->GetDropsAmountForDropType(drop.type) : 0;
    }
    const GachaChestsConfig& config = *player.Config().gachaChestsConfig;
    return drop.type == GachaChestDropType::DropX1 ? config.gachaChestX1DropCount : config.gachaChestX2DropCount;
}

std::optional<MetaResourcePrice> PriceOf(const ChestDrop& drop) {
    const PlayerModel& player = Services().backend.Player();
    if (drop.event.IsNone()) {
        const GachaChestsConfig& config = *player.Config().gachaChestsConfig;
        const bool isSmall = drop.type == GachaChestDropType::DropX1;
        return isSmall ? *config.gachaChestX1Price : *config.gachaChestX2Price;
    }
    const auto* const event = player.FindEvent<TLEChestEventModel>(drop.event);
    if (!event || !event->EventContent()) return std::nullopt;
    if (!event->IsInActivePhase() && !event->IsEnoughKeysToBuy(drop.type)) return std::nullopt;
    return MetaResourcePrice{TLEChestKeyMetaResource(event->EventContent()->keyId), event->GetBuyPrice(drop.type)};
}

static bool CanPay(const ChestDrop& drop, const MetaResourcePrice& price) {
    const PlayerModel& player = Services().backend.Player();
    const auto* const event = player.FindEvent<TLEChestEventModel>(drop.event); // another event may use the same keys
    return event ? event->IsEnoughKeysToBuy(drop.type) : price.IsEnough(player);
}

// The question closes when the event ends, or when a single print is free again.
static Subject SubjectOf(const ChestDrop& drop) {
    if (!drop.event.IsNone()) return SubjectOfEvent(drop.event);
    const auto isNeeded = [] {
        const PlayerModel& player = Services().backend.Player();
        return !IsAvailableFreeDrop(&player, Services().tutorial, player.Now());
    };
    return drop.type == GachaChestDropType::DropX1 && isNeeded() ? Subject{isNeeded} : Subject();
}

// The question shows the whole price, not only the missing part.
Task<bool> AskForKeysAsync(ChestDrop drop) {
    const bool isOfEvent = !drop.event.IsNone();
    const ShortageOptions options{.isRewardScreenRequired = false, .subject = SubjectOf(drop)};
    for (;;) {
        const std::optional<MetaResourcePrice> price = PriceOf(drop);
        if (!price) {
            ShowRefusal(PlatformResult::NoSuchEvent);
            co_return false;
        }
        if (CanPay(drop, *price)) co_return true;
        const auto answer = co_await AskForMissingAsync(*price, isOfEvent ? "GachaChestTLE" : "GachaChest", options);
        if (answer != NotEnoughCurrencyFeedbackType::Success) co_return false;
    }
}

void RequestAnotherDrop(const ChestDrop& drop) {
    if (drop.event.IsNone())
        Services().events.Raise(EventType::OnGachaChestDrop{drop.type});
    else
        Services().events.Raise(EventType::OnTLEGachaChestDrop{drop.type});
}

} // namespace vettle
