#include "ContentCheck/Rules/OfferMistakes.h"

#include "ContentCheck/Mistakes.h"
#include "Platform/Model/ConfigRows.h"
#include "Platform/Model/Schedule.h"
#include "Platform/Records/References.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "SharedCode/Shop/ShopSections.h"

namespace vettle {
namespace {

std::vector<std::string> PlacementsWithOffers(const SharedGameConfig& config) {
    std::vector<std::string> placements;
    for (const ShopOfferGroupInfo& group : config.offerGroups) placements.push_back(group.placement.String());
    return placements;
}

void CheckShop(const SharedGameConfig& config, Mistakes& mistakes) {
    const std::vector<std::string> placements = PlacementsWithOffers(config), sections = KeysOf(config.shopSections);
    for (const SectionId& opened :
         {kCurrencySection, kModuleFactorySection, kBundlesSection, SectionId("MonthlySubscription")})
        if (!HasItem(sections, opened.String()))
            mistakes.Add("ShopSections", "", Format("the game opens a section {0}, which has no row", opened));
    for (const char* const paid : {"FirstIAPBonus", "GrowthFund", "RollingOffers"})
        if (!HasItem(sections, paid))
            mistakes.Add("ShopSections", "",
                         Format("players claim their purchases in the section {0}, which has no row", paid));
    for (const FirstIAPBonusConfig& bonus : config.firstIAPBonusConfigs) {
        mistakes.RequireKnown("FirstIAPBonus", bonus.firstIAPBonusId.AsText(), "section",
                              bonus.shopSectionRedirection.AsText(), sections);
        int energy = 0;
        for (const ModuleTemplateId& id : bonus.robotVisual)
            if (const ModuleSharedData* const module = config.modulesConfig.Find(id)) energy += module->GetEnergy(0);
        if (energy < 0)
            mistakes.Add(
                "FirstIAPBonus", bonus.firstIAPBonusId.AsText(),
                Format("the skeleton has {0} energy too little for all modules, so players can't build this robot",
                       -energy),
                "RobotVisual");
    }
    for (const ShopSectionData& section : config.shopSections)
        for (const auto& tab : section.tabs)
            for (const OfferPlacementId& placement : tab->placementIds)
                mistakes.RequireKnown("ShopSections", section.section.AsText(), "group of offers at",
                                      placement.AsText(), placements);
    std::set<std::string> shown;
    for (const ShopSectionData& section : config.shopSections)
        for (const auto& tab : section.tabs)
            for (const OfferPlacementId& placement : tab->placementIds)
                if (!shown.insert(placement.String()).second)
                    mistakes.Add("ShopSections", section.section.AsText(),
                                 Format("{0} also stands in another tab", placement));
    for (const ShopSectionData& section : config.shopSections) { // the tabs of some sections have no offers
        const auto isBare = [](const auto& tab) { return tab->placementIds.IsEmpty(); };
        const auto bare = std::ranges::find_if(section.tabs, isBare);
        if (bare != section.tabs.end() && !std::ranges::all_of(section.tabs, isBare))
            mistakes.Add("ShopSections", section.section.AsText(),
                         Format("the tab {0} has no offers, but other tabs of this section have some", (*bare)->tabId));
    }
}

// These offers appear when the player lacks a currency, and need no placement in the shop.
bool HelpsWithShortage(const SharedGameConfig& config, const ShopOfferGroupInfo& group) {
    return std::ranges::any_of(group.offers, [&](const auto& offer) {
        const ShopOfferInfo* const info = config.offers.Find(OfferId(offer.Key()));
        return info && info->notEnoughResource;
    });
}

// The offers of an event need a group, and each group needs a place where it is shown.
void CheckOffersOfEvents(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes) {
    const std::vector<std::string> placements = PlacementsWithOffers(config);
    std::set<std::string> shown;
    for (const ShopSectionData& section : config.shopSections)
        for (const auto& tab : section.tabs)
            for (const OfferPlacementId& placement : tab->placementIds) shown.insert(placement.String());
    for (const OfferPlacement& place : config.offerPlacement)
        for (const OfferPlacementId& placement : place.placementIds) shown.insert(placement.String());
    VisitRows(events, [&](const ConfigEntry& entry, const void* row, const std::string& key) {
        WalkRecords(entry.record(), row, [&](const FoundRecord& found) {
            for (const MemberInfo& member : found.table.members) {
                if (member.type != kTypeOf<OfferPlacementId>) continue;
                const void* const value = static_cast<const char*>(found.members) + member.offset;
                const Text placement = static_cast<const OfferPlacementId*>(value)->AsText();
                if (placement.IsEmpty()) continue;
                mistakes.RequireKnown(entry.name, Text(key), "group of offers at", placement, placements);
                shown.insert(placement.String());
            }
        });
    });
    for (const OfferPlacementId& placement : config.globalOptions->balancedOfferPlacements)
        mistakes.RequireKnown("GlobalOptions", "BalancedOfferPlacements", "group of offers at", placement.AsText(),
                              placements);
    for (const ShopOfferGroupInfo& group : config.offerGroups)
        if (const std::string placement = group.placement.String();
            !shown.contains(placement) && !HelpsWithShortage(config, group))
            mistakes.Add("OfferGroups", group.groupId.AsText(),
                         Format("no tab, event or placement shows the offers at {0}", placement) +
                             SuggestNames(placement, {shown.begin(), shown.end()}),
                         "Placement");
}

void CheckPrinter(const GachaChestsConfig& chest, Mistakes& mistakes) {
    constexpr int kMaxPrints = 100; // at once; the game shows each of them
    const auto check = [&](const char* name, const Owned<MetaResourcePrice>& price, int prints) {
        if (!price || !price->resource || price->amount < 1)
            mistakes.Add("GachaChests", Format("{0}Price", name), "the price is missing");
        if (prints < 1 || prints > kMaxPrints)
            mistakes.Add("GachaChests", Format("{0}DropCount", name),
                         Format("{0} prints, expected 1 to {1}", prints, kMaxPrints));
    };
    check("GachaChestX1", chest.gachaChestX1Price, chest.gachaChestX1DropCount);
    check("GachaChestX2", chest.gachaChestX2Price, chest.gachaChestX2DropCount);
    if (chest.gachaChestIsFreeDrop && chest.gachaChestFreePeriodHours < ModelDuration(std::chrono::seconds(1)))
        mistakes.Add("GachaChests", "GachaChestFreePeriodHours", "the time between free prints must be longer than 0");
}

struct ChaptersOfSeasons {
    std::vector<std::string> names;
    std::map<OfferPlacementId, std::set<int>> sellers; // chapters that sell the offers of this placement
};

ChaptersOfSeasons FindChapters(const ServerGameConfig& events) {
    ChaptersOfSeasons found;
    for (const auto& season : events.seasonPassTemplates)
        for (int i = 0; i < season.content->chapters.Size(); ++i) {
            const Chapter& chapter = *season.content->chapters[i];
            found.sellers[chapter.premiumOffersPlacement].insert(i);
            const Text* const name = chapter.chapterName.localizations.Find("en");
            if (i == std::ssize(found.names)) found.names.push_back(name ? name->String() : std::to_string(i + 1));
        }
    return found;
}

// The reward counts the chapters from 0, and each chapter sells the offers of its own placement.
void CheckPremium(const SharedGameConfig& config, const ShopOfferInfo& offer, int chapter,
                  const ChaptersOfSeasons& chapters, Mistakes& mistakes) {
    const Text id = offer.offerId.AsText();
    const auto& [names, sellers] = chapters;
    if (chapter < 0 || chapter >= std::ssize(names))
        return mistakes.Add(
            "Offers", id,
            Format("no season has a chapter {0}: chapters count from 0 here, and there are {1}", chapter, names.size()),
            "Rewards");
    const std::string brought = Format("the reward is the premium of {0}: chapters count from 0 here", names[chapter]);
    for (const auto& group : config.OfferGroupsWith(offer.offerId)) {
        const auto found = sellers.find(group->placement);
        if (found == sellers.end()) {
            mistakes.Note("Offers", id, brought, "Rewards");
            continue;
        }
        for (const int seller : found->second)
            if (seller != chapter)
                mistakes.Add("Offers", id, Format("{0} sells this offer, but {1}", names[seller], brought), "Rewards");
    }
}

void CheckPremiums(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes) {
    const ChaptersOfSeasons chapters = FindChapters(events);
    for (const ShopOfferInfo& offer : config.offers)
        for (const Poly<PlayerReward>& reward : offer.rewards)
            if (const auto* const premium = reward.As<SeasonPassPremiumReward>())
                CheckPremium(config, offer, premium->chapterIndex, chapters, mistakes);
}

// The announcement of a machine tells players that the shop's gift contains a key.
void CheckKeysOfMachines(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes) {
    std::set<std::string> given;
    for (const ShopOfferInfo& offer : config.offers)
        for (const Poly<PlayerReward>& reward : offer.rewards)
            if (const auto* const keys = reward.As<TLEChestKeyRewardContainer>();
                keys && offer.metaResourcePrice && offer.metaResourcePrice->amount == 0)
                given.insert(keys->chestKeyReward->keyId.String());
    for (const auto& machine : events.tleChestsTemplates)
        if (const std::string key = machine.content->keyId.String(); !given.contains(key))
            mistakes.Note("TLEChestsTemplates", machine.templateId.AsText(),
                          Format("players read that the shop's gift contains a key for this machine, but no free offer "
                                 "contains a {0}",
                                 key),
                          "KeyId");
}

// An offer that sells Vettle for Vettle would give or take some for nothing. Offers whose rewards come only once would
// give nothing the next time.
void CheckTrades(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes) {
    const auto check = [&](const char* table, const Text& row, const MetaResourcePrice* price, const auto& rewards,
                           const char* column) {
        const auto* const paid = price ? price->resource.As<CurrencyMetaResource>() : nullptr;
        for (const Poly<PlayerReward>& reward : rewards)
            if (const auto* const given = reward.As<CurrencyReward>();
                paid && given && given->type == paid->type && (rewards.Size() == 1 || given->amount >= price->amount))
                mistakes.Add(
                    table, row,
                    Format("the offer costs {0} {1} and gives {2} {1}", price->amount, paid->type, given->amount),
                    column, Format("{0} Currency/{1}", price->amount, paid->type));
        const auto comesOnce = [](const Poly<PlayerReward>& reward) { return reward.As<OneTimeReward>() != nullptr; };
        if (!rewards.IsEmpty() && std::ranges::all_of(rewards, comesOnce))
            mistakes.Add(table, row, "all rewards come only once, so players who buy again get nothing");
    };
    for (const ShopOfferInfo& offer : config.offers)
        check("Offers", offer.offerId.AsText(), offer.metaResourcePrice ? &*offer.metaResourcePrice : nullptr,
              offer.rewards, "MetaResourcePrice");
    for (const auto& conveyor : events.rollingOffersTemplates)
        for (const auto& offer : conveyor.content->offers)
            check("RollingOffersTemplates", conveyor.templateId.AsText(), offer->ResourcePrice(), offer->rewards,
                  "Offers[].Price");
}

void CheckGift(const SharedGameConfig& config, const ShopOfferInfo& gift, Mistakes& mistakes) {
    const Text id = gift.offerId.AsText();
    const std::optional<int>&eachTime = gift.maxPurchasesPerActivation, &ever = gift.maxPurchasesPerPlayer;
    if (!eachTime && !ever)
        return mistakes.Add(
            "Offers", id, "the offer is free without a limit: set MaxPurchasesPerActivation or MaxPurchasesPerPlayer");
    constexpr int kNoLimit = std::numeric_limits<int>::max();
    if (const int atOnce = std::min(eachTime.value_or(kNoLimit), ever.value_or(kNoLimit)); atOnce > 1)
        mistakes.Note("Offers", id, Format("players can take this gift {0} times at once", atOnce),
                      eachTime ? "MaxPurchasesPerActivation" : "MaxPurchasesPerPlayer");
    const auto returns = [](const auto& group) {
        if (!group->activableParams) return false;
        const auto* const schedule = group->activableParams->schedule.template As<RecurringCalendarSchedule>();
        return group->activableParams->cooldown > ModelDuration() || (schedule && schedule->recurrence);
    };
    if (!eachTime && std::ranges::any_of(config.OfferGroupsWith(gift.offerId), returns))
        mistakes.Note(
            "Offers", id,
            "this limit holds for ever, although the gift returns: MaxPurchasesPerActivation is the limit for "
            "each time",
            "MaxPurchasesPerPlayer");
}

// Finds offers, leagues and subscriptions that the game leaves out without a message.
void CheckIgnoredRows(const SharedGameConfig& config, Mistakes& mistakes) {
    for (const ShopOfferInfo& offer : config.offers) {
        const Text id = offer.offerId.AsText();
        if (offer.rewards.IsEmpty())
            mistakes.Add("Offers", id, "no rewards, so players don't see the offer", "Rewards");
        if (config.OfferGroupsWith(offer.offerId).IsEmpty())
            mistakes.Add("Offers", id, "the offer is in none of the OfferGroups, so players don't see the offer");
        if (offer.metaResourcePrice && offer.metaResourcePrice->amount == 0) CheckGift(config, offer, mistakes);
        if (offer.notEnoughResource && offer.assetKey && offer.assetKey->value != "Shop/Offers/Currency")
            mistakes.Note("Offers", id,
                          "the card doesn't fit into the pop-up that NotEnoughResource adds the offer to: use "
                          "Shop/Offers/Currency, or empty NotEnoughResource and sell the offer in the shop",
                          "AssetKey");
        if (offer.maxPurchasesPerActivation.value_or(1) < 1 || offer.maxPurchasesPerPlayer.value_or(1) < 1)
            mistakes.Add("Offers", id, "the offer is sold out from the start: the limit must be at least 1");
    }
    for (const ShopOfferGroupInfo& group : config.offerGroups) {
        if (!group.activableParams) continue;
        const ActivableParams& when = *group.activableParams;
        if (when.lifetime.value_or(ModelDuration(1)) <= ModelDuration())
            mistakes.Add("OfferGroups", group.groupId.AsText(), "the lifetime must be longer than 0",
                         "ActivableParams.Lifetime");
        if (when.cooldown > ModelDuration() && !when.lifetime && !when.schedule && !when.maxConsumesPerActivation)
            mistakes.Add("OfferGroups", group.groupId.AsText(),
                         "without a Lifetime the group never ends, so it never comes again after its Cooldown",
                         "ActivableParams.Cooldown");
    }
    for (const MonthlySubscriptionConfig& row : config.monthlySubscriptionConfigs)
        if (!config.inAppProducts.ContainsKey(row.priceProductId))
            mistakes.Add("MonthlySubscription", row.monthlySubscriptionId.AsText(),
                         Format("there is no {0} in InAppProducts", row.priceProductId), "PriceProductId");
    for (const TournamentLeagueConfig& league : config.tournamentLeagueConfigs) {
        const Text id(std::to_string(league.configId));
        const auto* const schedule = league.schedule.As<RecurringCalendarSchedule>();
        if (!league.rewardsInfo)
            mistakes.Add("TournamentLeagueConfigs", id, "the league has no rewards, so no season begins");
        if (!schedule || !schedule->recurrence)
            mistakes.Add("TournamentLeagueConfigs", id, "no season follows the first one", "Schedule.Recurrence");
    }
}

} // namespace

void FindOfferMistakes(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes) {
    CheckShop(config, mistakes);
    CheckPrinter(*config.gachaChestsConfig, mistakes);
    CheckIgnoredRows(config, mistakes);
    CheckTrades(config, events, mistakes);
    CheckOffersOfEvents(config, events, mistakes);
    CheckPremiums(config, events, mistakes);
    CheckKeysOfMachines(config, events, mistakes);
}

} // namespace vettle
