#pragma once

#include "Services/StaticData/StaticData.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;

// An offer and its group. Both are configuration rows and stay valid when a new session starts.
struct OfferInGroup {
    const ShopOfferInfo* offer = nullptr;
    const ShopOfferGroupInfo* group = nullptr;

    explicit operator bool() const { return offer && group; }
    bool operator==(const OfferInGroup&) const = default;
};

// Whether the offer can be shown: it is active, and it can be bought or its group also shows sold-out offers.
bool IsOfferAvailable(const OfferInGroup& shown, const PlayerModel& player);
bool IsFreeOffer(const ShopOfferInfo& offer);
std::vector<const ShopOfferGroupInfo*> ActiveOfferGroups(const PlayerModel& player);
std::vector<OfferInGroup> AvailableOffers(const ShopOfferGroupInfo& group, const PlayerModel& player);

// Returns the placement of the first group that contains the offer. Throws if there is none.
const OfferPlacementId& GetOfferPlacementId(const SharedGameConfig& config, const ShopOfferInfo& offer);
// Null ids: no tab shows the offer.
SectionTabId GetPlacementOfferInfo(const SharedGameConfig& config, const ShopOfferInfo& offer);

// The source of a bought offer's rewards, for analytics. `location` is "offer_promo" or "season_pass".
RewardSource OfferRewardSource(const ShopOfferInfo& offer, Text location);
// The location is section and tab, such as "Bundles_daily".
RewardSource ShopRewardSource(const SharedGameConfig& config, const ShopOfferInfo& offer);
inline Text DayByDayLocation(int chapterIndex) { return Text("dbd_event_" + std::to_string(chapterIndex)); }
Text NotEnoughLocation(const MetaResourceBase& missing);

} // namespace vettle
