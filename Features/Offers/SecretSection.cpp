#include "Features/Offers/SecretSection.h"

#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {
namespace {

// True even if all offers are sold.
bool IsSecretSectionAvailable(const ShopSection& section, const PlayerModel& player) {
    const List<OfferPlacementId> placements = section.config->GetPlacementIds();
    return player.ProcessingPlant().isUnlocked &&
           std::ranges::any_of(player.Config().offerGroups,
                               [&](const ShopOfferGroupInfo& group) { return placements.Contains(group.placement); });
}

ShopSectionNotificationType BadgeOfSecretSection(const ShopSection& section, const PlayerModel& player) {
    using enum ShopSectionNotificationType;
    if (!IsSecretSectionAvailable(section, player)) return None;
    if (HasPurchasableOffer(section.config->GetPlacementIds(), player, true)) return GiftBox;
    const NotificationsData& seen = player.Notifications();
    const bool isNew = std::ranges::any_of(GetOfferTabs(*section.config, player), [&](const ShopTab* tab) {
        return seen.unseenActivationTabs.Contains({section.Id(), tab->tabId});
    });
    return isNew || !seen.visitedShopPlacements.Contains({section.Id(), {}}) ? Attention : None;
}

void ListenToSecretSection(Scope& scope, std::function<void()> again) {
    scope.Add(Services().hub.Listen<ProcessingPlantUnlockMessage>([again](const auto&) { again(); }));
    scope.Add(Services().offers.onOffersRefreshed.Listen([again](bool hasChanged) {
        if (hasChanged) again();
    }));
}

} // namespace

void RegisterSecretSection(ShopService& shop) {
    shop.Register({.kind = ShopSectionKind::Secret,
                   .isAvailable = IsSecretSectionAvailable,
                   .badge = BadgeOfSecretSection,
                   .listen = ListenToSecretSection});
}

void SecretSectionGroupContent::Initialize(const ShopSection& section, UICurrencyComponent&) {
    const auto offers = Services().offers.GetOffersByPlacementIds(section.config->GetPlacementIds().Items());
    _presetTimer->SetActive(!offers.empty());
    if (!offers.empty()) _presetTimer->Initialize(*offers.front().group);
    _offers = &Attach<OffersContent>(_offersRoot->Content(), [](const OfferInGroup& offer) {
        return ShopRewardSource(Services().backend.Player().Config(), *offer.offer);
    });
    _offers->countChanged.Add([this] { contentUpdated.Raise(); });
    _offers->Show(offers);
}

} // namespace vettle
