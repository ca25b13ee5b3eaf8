// Promotions: which one opens by itself over the workshop, and which ones a HUD has in its corner. Each feature enters
// its kinds where the game's services are created.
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

// Of equal priority, the earlier one comes first. The file of shows has their names.
VETTLE_ENUM(PromoPopupType, Offers, FirstIAPBonus, RollingOffers);

struct PromoPopupCandidate {
    std::string id;                                   // within its type
    const IPromoAutoShowSettings* settings = nullptr; // for as long as the player is the same
};

struct PromoPopupKind {
    std::function<std::vector<PromoPopupCandidate>(PlayerModel& player)> candidates; // asked afresh each time
    std::function<Task<>(std::string id, PromoPopupAnalyticsContext context)> showAsync; // until it is closed
};

// The same in the corner, where they stand in another order.
VETTLE_ENUM(PromoCornerSource, FirstIAPBonus, Offers, RollingOffers);

struct PromoCornerItem {
    int priority = 0;                                              // the smallest first
    std::function<PromoCornerEntryViewBase*(Node& parent)> create; // null when that fails, which has been logged
};

struct PromoCornerKind {
    std::function<std::vector<PromoCornerItem>(LocationId location)> items;
    // Calls `refresh` whenever there may be others, for as long as the scope lives.
    std::function<void(Scope& scope, std::function<void()> refresh)> listen = {};
};

class PromoPopupController : public Service {
public:
    explicit PromoPopupController(Files& files) : _shows(files) {}

    // Shows at most one, the most important that the player has not seen too often.
    std::optional<Task<>> TryShowNext(PlayerModel& player);

    std::map<PromoPopupType, PromoPopupKind> popups;
    std::map<PromoCornerSource, PromoCornerKind> corner;

private:
    bool IsWithinCappings(const IPromoAutoShowSettings& settings, std::uint64_t player, const std::string& key,
                          EpochTime now) const;
    bool IsWithinFatigueGroups(const IPromoAutoShowSettings& settings, const PlayerModel& player) const;
    bool WasShownSince(std::uint64_t player, const std::string& key, EpochTime bound, int count) const;

    PromoShowsRegistry _shows;
};

void EnterPromotions(WorkshopSteps& steps);

} // namespace vettle
