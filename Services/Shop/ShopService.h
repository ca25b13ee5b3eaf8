// Which sections the shop has now, what each wants the player to know, and what changes that.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Scope.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "Services/StaticData/ShopData.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {

class BackendClient;
class ICustomAppStateManager;
class OfferService;
class ProgressionEventHub;
struct PlayerModel;

VETTLE_ENUM(ShopSectionNotificationType, None = 0,
            GiftBox,    // something is free
            Attention); // a red dot: something new

// The more urgent one: a gift before anything else.
ShopSectionNotificationType GetHigherPrioNotification(ShopSectionNotificationType a, ShopSectionNotificationType b);

// Both are rows: of the configuration, which stays readable, and of the game's data.
struct ShopSection {
    const ShopSectionData* config = nullptr;
    const ShopSectionStaticData* data = nullptr;

    const SectionId& Id() const { return config->section; }
};

// Each feature enters its kind of section where the game's services are created. A kind that nobody has entered has no
// button and no badge.
//     shop.Enter({.kind = ShopSectionKind::GrowthFund, .isAvailable = HasFund, .badge = BadgeOfFunds});
struct ShopSectionRules {
    ShopSectionKind kind{};
    std::function<bool(const ShopSection&, PlayerModel&)> isAvailable; // none: always
    std::function<ShopSectionNotificationType(const ShopSection&, PlayerModel&)> badge;
    // Calls `again` whenever one of these answers may have changed, for as long as the scope lives.
    std::function<void(Scope& scope, std::function<void()> again)> listen = {};
};

class ShopService : public Service, public IResourceUser {
public:
    ShopService(OfferService& offers, AssetLoaderService& assetLoader, ICustomAppStateManager& appState,
                ProgressionEventHub& hub, BackendClient& backend);

    void Enter(ShopSectionRules rules);

    // In the order in which the shop shows them. They may be unavailable.
    const std::vector<ShopSection>& Sections() const { return _sections; }
    const ShopSection* Find(const SectionId& id) const; // null if there is no such section
    bool IsAvailable(const ShopSection& section) const;
    ShopSectionNotificationType BadgeOf(const ShopSection& section) const;
    ShopSectionNotificationType Badge() const; // of the whole shop: also of sections that can't be entered

    Event<> onSectionsUpdated;                       // with a new session: nobody keeps one beyond that
    Event<ShopSectionKind> onSectionRefreshRequired; // ask the sections of that kind again
    Turns chestOpenings;                             // one after another

    Event<> onBadgesChanged; // of any section

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

private:
    void Rebuild();
    void RaiseBadgesChanged() { onBadgesChanged.Raise(); }

    AssetLoaderService& _assetLoader;
    ICustomAppStateManager& _appState;
    ProgressionEventHub& _hub;
    BackendClient& _backend;
    std::map<ShopSectionKind, ShopSectionRules> _rules;
    std::vector<AssetReference<ShopSectionStaticData>> _loaded;
    std::vector<ShopSection> _sections;
    std::unique_ptr<Scope> _listening;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
