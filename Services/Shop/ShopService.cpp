#include "Services/Shop/ShopService.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Shop/ShopActions.h"

namespace vettle {

ShopSectionNotificationType GetHigherPrioNotification(ShopSectionNotificationType a, ShopSectionNotificationType b) {
    for (const auto urgent : {ShopSectionNotificationType::GiftBox, ShopSectionNotificationType::Attention})
        if (a == urgent || b == urgent) return urgent;
    return ShopSectionNotificationType::None;
}

namespace {

bool HasOffers(const ShopSection& section, const PlayerModel& player) {
    return HasPurchasableOffer(section.config->GetPlacementIds(), player);
}

bool IsVisited(const ShopSection& section, const Text& tab, const PlayerModel& player) {
    return player.Notifications().visitedShopPlacements.Contains({section.Id(), ShopTabId(tab)});
}

// Whether a tab with offers has not been opened yet, or has received new offers since.
bool HasNewTab(const ShopSection& section, const PlayerModel& player) {
    const bool isOneTab = FindOnlyTab(*section.config, player) != nullptr;
    return std::ranges::any_of(GetOfferTabs(*section.config, player), [&](const ShopTab* tab) {
        const SectionTabId id{section.Id(), tab->tabId};
        return (!isOneTab && !player.Notifications().visitedShopPlacements.Contains(id)) ||
               player.Notifications().unseenActivationTabs.Contains(id);
    });
}

ShopSectionNotificationType BadgeOfOffers(const ShopSection& section, const PlayerModel& player, bool countsTabs) {
    using enum ShopSectionNotificationType;
    if (HasPurchasableOffer(section.config->GetPlacementIds(), player, true)) return GiftBox;
    if (!HasOffers(section, player)) return None;
    return !IsVisited(section, {}, player) || (countsTabs && HasNewTab(section, player)) ? Attention : None;
}

} // namespace

ShopService::ShopService(OfferService& offers, AssetLoaderService& assetLoader, ICustomAppStateManager& appState,
                         ProgressionEventHub& hub, BackendClient& backend)
    : _assetLoader(assetLoader), _appState(appState), _hub(hub), _backend(backend) {
    for (const ShopSectionKind kind : {ShopSectionKind::Offer, ShopSectionKind::Currency})
        Register({.kind = kind,
                  .isAvailable = HasOffers,
                  .badge =
                      [kind](const auto& section, const PlayerModel& player) {
                          return BadgeOfOffers(section, player, kind == ShopSectionKind::Offer);
                      },
                  .listen =
                      [&offers](Scope& scope, std::function<void()> again) {
                          scope.Add(offers.onOffersRefreshed.Listen([again](bool hasChanged) {
                              if (hasChanged) again();
                          }));
                      }});
}

void ShopService::Register(ShopSectionRules rules) { _rules[rules.kind] = std::move(rules); }

void ShopService::Retain(IAssetResourceContainer&) {
    _subscriptions.push_back(_appState.onSessionStarted.Listen<&ShopService::Rebuild>(*this));
    _subscriptions.push_back(_hub.Listen<NotificationsUpdatedMessage, &ShopService::RaiseBadgesChanged>(*this));
    _subscriptions.push_back(_hub.Listen<FreeRewardClaimedMessage, &ShopService::RaiseBadgesChanged>(*this));
    Rebuild();
}

void ShopService::Release() {
    _subscriptions.clear();
    _listening.reset();
    _sections.clear();
    _loaded.clear();
}

void ShopService::Rebuild() {
    _listening = std::make_unique<Scope>();
    _sections.clear();
    const PlayerModel* const player = _backend.PlayerUnchecked();
    if (!player) return;
    std::vector<AssetReference<ShopSectionStaticData>> loaded;
    std::set<ShopSectionKind> kinds;
    for (const ShopSectionData& section : player->Config().shopSections) {
        const std::string key = section.staticDataAssetKey ? section.staticDataAssetKey->value.String() : "";
        AssetReference<ShopSectionStaticData> data = _assetLoader.LoadNow<ShopSectionStaticData>(key);
        if (!data) {
            LogError(Format("Could not load section {0} static data asset: {1}", section.section, key));
        } else if (const ShopSectionKind kind = data.Asset().kind; _rules.contains(kind)) {
            _sections.push_back({&section, &data.Asset()});
            kinds.insert(kind);
            loaded.push_back(std::move(data));
        }
    }
    _loaded = std::move(loaded);
    for (const ShopSectionKind kind : kinds)
        if (const auto& listen = _rules[kind].listen)
            listen(*_listening, [this, kind] {
                onSectionRefreshRequired.Raise(kind);
                onBadgesChanged.Raise();
            });
    onSectionsUpdated.Raise();
    onBadgesChanged.Raise();
}

const ShopSection* ShopService::Find(const SectionId& id) const {
    const auto found = std::ranges::find(_sections, id, &ShopSection::Id);
    return found == _sections.end() ? nullptr : &*found;
}

bool ShopService::IsAvailable(const ShopSection& section) const {
    const ShopSectionRules& rules = _rules.at(section.data->kind);
    return !rules.isAvailable ? section.data->HasValidReferences() : rules.isAvailable(section, _backend.Player());
}

ShopSectionNotificationType ShopService::BadgeOf(const ShopSection& section) const {
    const auto& badge = _rules.at(section.data->kind).badge;
    return badge && _backend.PlayerUnchecked() ? badge(section, _backend.Player()) : ShopSectionNotificationType::None;
}

ShopSectionNotificationType ShopService::Badge() const {
    auto all = ShopSectionNotificationType::None;
    for (const ShopSection& section : _sections) all = GetHigherPrioNotification(all, BadgeOf(section));
    return all;
}

} // namespace vettle
