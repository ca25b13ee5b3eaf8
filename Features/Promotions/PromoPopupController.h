// Decides which promotion opens by itself over the workshop, and holds the promotions for the corner of a HUD. Each
// feature registers its own when the game's services are created.
#pragma once

#include "Features/Promotions/PromoPopupAnalyticsContext.h"
#include "Features/Promotions/PromoShowsRegistry.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/Scope.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Node;
class PromoCornerEntryViewBase;
class WorkshopSteps;
struct IPromoAutoShowSettings;
struct PlayerModel;

// If priorities are equal, the earlier type comes first. The names are saved in the file of shows.
VETTLE_ENUM(PromoPopupType, Offers, FirstIAPBonus, RollingOffers);

struct PromoPopupCandidate {
    std::string id;                                   // unique within its type
    const IPromoAutoShowSettings* settings = nullptr; // valid while the player stays the same
};

struct PromoPopupKind {
    std::function<std::vector<PromoPopupCandidate>(const PlayerModel& player)> candidates; // called for each decision
    std::function<Task<>(std::string id, PromoPopupAnalyticsContext context)> showAsync; // ends when the pop-up closes
};

// The sources of entries in the corner. If priorities are equal, the earlier source comes first.
VETTLE_ENUM(PromoCornerSource, FirstIAPBonus, Offers, RollingOffers);

struct PromoCornerItem {
    int priority = 0;                                              // the lowest comes first
    std::function<PromoCornerEntryViewBase*(Node& parent)> create; // returns null if it fails; the error is logged
};

struct PromoCornerKind {
    std::function<std::vector<PromoCornerItem>(LocationId location)> items;
    // Calls `refresh` whenever the items may have changed, until `scope` ends.
    std::function<void(Scope& scope, std::function<void()> refresh)> listen = {};
};

class PromoPopupController : public Service {
public:
    explicit PromoPopupController(Files& files) : _shows(files) {}

    // Shows the most important promotion that the player has not seen too often. None if there is none.
    std::optional<Task<>> TryShowNext(const PlayerModel& player);

    std::map<PromoPopupType, PromoPopupKind> popups;
    std::map<PromoCornerSource, PromoCornerKind> corner;

private:
    bool IsWithinCappings(const IPromoAutoShowSettings& settings, std::uint64_t player, const std::string& key,
                          EpochTime now) const;
    bool IsWithinFatigueGroups(const IPromoAutoShowSettings& settings, const PlayerModel& player) const;
    bool WasShownSince(std::uint64_t player, const std::string& key, EpochTime bound, int count) const;

    PromoShowsRegistry _shows;
};

void RegisterPromotions(WorkshopSteps& steps);

} // namespace vettle
