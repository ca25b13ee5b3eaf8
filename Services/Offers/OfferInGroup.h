#pragma once

#include "Services/StaticData/StaticData.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;

// An offer as it stands in its group. Both are rows of the configuration, which stay readable when a new session brings
// another player.
struct OfferInGroup {
    const ShopOfferInfo* offer = nullptr;
    const ShopOfferGroupInfo* group = nullptr;

    explicit operator bool() const { return offer && group; }
    bool operator==(const OfferInGroup&) const = default;
};

// Whether it may be shown: it can be bought, or its group keeps what is sold out.
bool IsOfferAvailable(const OfferInGroup& shown, const PlayerModel& player);
bool IsFreeOffer(const ShopOfferInfo& offer);
std::vector<const ShopOfferGroupInfo*> ActiveOfferGroups(const PlayerModel& player);
std::vector<OfferInGroup> AvailableOffers(const ShopOfferGroupInfo& group, const PlayerModel& player);

// Of the first group that has the offer. Throws for an offer that no group has.
const OfferPlacementId& GetOfferPlacementId(const SharedGameConfig& config, const ShopOfferInfo& offer);
SectionTabId GetPlacementOfferInfo(const SharedGameConfig& config, const ShopOfferInfo& offer); // null ids: in no tab

// Where an offer was bought, as the analytics tell it. `location` is "offer_promo" or "season_pass".
RewardSource OfferRewardSource(const ShopOfferInfo& offer, Text location);
RewardSource ShopRewardSource(const SharedGameConfig& config, const ShopOfferInfo& offer); // "Bundles_daily"
inline Text DayByDayLocation(int chapterIndex) { return Text("dbd_event_" + std::to_string(chapterIndex)); }
Text NotEnoughLocation(const MetaResourceBase& missing);

} // namespace vettle
