// The current sections of the shop, their badges, and the events that change them.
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
            GiftBox,    // a free offer
            Attention); // a red dot for something new

// Returns the more urgent badge: a gift box comes first.
ShopSectionNotificationType GetHigherPrioNotification(ShopSectionNotificationType a, ShopSectionNotificationType b);

// A section's configuration row, which stays valid, and its static data.
struct ShopSection {
    const ShopSectionData* config = nullptr;
    const ShopSectionStaticData* data = nullptr;

    const SectionId& Id() const { return config->section; }
};

// The rules for one kind of section. Each feature registers its own when the game's services are created. Sections
// without rules are not shown:
//     shop.Register({.kind = ShopSectionKind::GrowthFund, .isAvailable = HasFund, .badge = BadgeOfFunds});
struct ShopSectionRules {
    ShopSectionKind kind{};
    std::function<bool(const ShopSection&, const PlayerModel&)> isAvailable; // null: always available
    std::function<ShopSectionNotificationType(const ShopSection&, const PlayerModel&)> badge;
    // Calls `again` whenever one of these results may have changed, until the scope is destroyed.
    std::function<void(Scope& scope, std::function<void()> again)> listen = {};
};

class ShopService : public Service, public IResourceUser {
public:
    ShopService(OfferService& offers, AssetLoaderService& assetLoader, ICustomAppStateManager& appState,
                ProgressionEventHub& hub, BackendClient& backend);

    void Register(ShopSectionRules rules);

    // In the order in which the shop displays them, including unavailable ones.
    const std::vector<ShopSection>& Sections() const { return _sections; }
    const ShopSection* Find(const SectionId& id) const; // null: there is no such section
    bool IsAvailable(const ShopSection& section) const;
    ShopSectionNotificationType BadgeOf(const ShopSection& section) const;
    ShopSectionNotificationType Badge() const; // for the whole shop, including unavailable sections

    Event<> onSectionsUpdated;                       // raised for each new session; do not keep a section after that
    Event<ShopSectionKind> onSectionRefreshRequired; // sections of this kind may have changed
    Turns chestOpenings;                             // chests are opened one after another

    Event<> onBadgesChanged; // a badge of any section may have changed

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
