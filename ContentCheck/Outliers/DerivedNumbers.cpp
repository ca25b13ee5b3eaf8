#include "ContentCheck/Outliers/DerivedNumbers.h"

#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Device/Store.h"
#include "Services/Map/Campaign.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"

namespace vettle {
namespace {

// Prices and worths in Vuvo. Null if the shop sells nothing to compare with.
struct ShopPrices {
    const SharedGameConfig& config;
    const std::map<std::string, double> store = ReadStorePrices();

    std::optional<double> WorthOf(CurrenciesType type, int amount) const {
        if (type == CurrenciesType::Vuvo) return amount;
        if (const ShopOfferInfo* const bag = config.offers.Find("vettle_1000"); bag && type == CurrenciesType::Vettle) {
            const auto* const coins = bag->rewards.IsEmpty() ? nullptr : bag->rewards[0].As<CurrencyReward>();
            if (!coins || coins->amount <= 0 || !bag->metaResourcePrice) return {};
            return 1.0 * amount * bag->metaResourcePrice->amount / coins->amount;
        }
        for (const ResourceConversionConfig& row : config.resourceConversions)
            if (*row.received == CurrencyMetaResource(type)) return 1.0 * amount * row.rate;
        return {};
    }
    std::optional<double> WorthOf(const ShopOfferInfo& offer) const {
        double sum = 0;
        for (const Poly<PlayerReward>& reward : offer.rewards) {
            if (reward.As<OneTimeReward>()) continue; // has a label of its own
            const auto* const currency = reward.As<CurrencyReward>();
            const std::optional<double> worth = currency ? WorthOf(currency->type, currency->amount) : std::nullopt;
            if (!worth) return {};
            sum += *worth;
        }
        return sum;
    }
    std::optional<double> PriceOf(const ShopOfferInfo& offer) const {
        if (offer.metaResourcePrice) {
            const auto* const paid = offer.metaResourcePrice->resource.As<CurrencyMetaResource>();
            return paid ? WorthOf(paid->type, offer.metaResourcePrice->amount) : std::nullopt;
        }
        // A pack of Vuvo is compared with the smallest pack, any other offer with the best pack that costs no more.
        const ShopOfferInfo* const smallest = config.offers.Find("vuvo_80");
        double rate = smallest ? RateOf(*smallest) : 0;
        if (!IsPackOfVuvo(offer))
            for (const ShopOfferInfo& pack : config.offers)
                if (IsPackOfVuvo(pack) && CostOf(pack) <= CostOf(offer)) rate = std::max(rate, RateOf(pack));
        return CostOf(offer) > 0 && rate > 0 ? std::optional(CostOf(offer) * rate) : std::nullopt;
    }

private:
    double CostOf(const ShopOfferInfo& offer) const { // in the store's currency
        const auto price = store.find(offer.storeProduct.Key().String());
        return price == store.end() ? 0 : price->second;
    }
    static bool IsPackOfVuvo(const ShopOfferInfo& offer) { // without a purchase limit
        const auto isVuvo = [](const Poly<PlayerReward>& reward) {
            const auto* const currency = reward.As<CurrencyReward>();
            return reward.As<OneTimeReward>() || (currency && currency->type == CurrenciesType::Vuvo);
        };
        return offer.storeProduct && !offer.maxPurchasesPerActivation && !offer.maxPurchasesPerPlayer &&
               std::ranges::all_of(offer.rewards, isVuvo);
    }
    double RateOf(const ShopOfferInfo& pack) const { // Vuvo for one unit of money
        return CostOf(pack) > 0 ? WorthOf(pack).value_or(0) / CostOf(pack) : 0;
    }
};

// Cost of the levels that the player's modules gained between two phases.
int PriceOfLevels(const TutorialStepRewardConfig& before, const TutorialStepRewardConfig& after, CurrenciesType type) {
    int sum = 0;
    for (const Owned<TutorialStepModule>& module : after.modules)
        for (const Owned<TutorialStepModule>& old : before.modules) {
            if (old->id.Key() != module->id.Key() || !module->id.IsResolved()) continue;
            for (int level = old->level; level < module->level; ++level)
                for (const MetaResourcePrice& price : module->id->GetLevelUpPrice(level))
                    if (const auto* const paid = price.resource.As<CurrencyMetaResource>(); paid && paid->type == type)
                        sum += price.amount;
        }
    return sum;
}

int PayOf(const ITowerRoomConfig& room) {
    for (const Poly<PlayerReward>& reward : room.victoryRewards)
        if (const auto* const coins = reward.As<CurrencyReward>(); coins && coins->type == CurrenciesType::Vettle)
            return coins->amount;
    return 0;
}

int PayOf(const LevelStaticData& level, bool isFirst) {
    const LevelPayment pay = CalculateRewards(level.rewards.easyLevelData.rewards, isFirst);
    const int* const coins = pay.Find(CurrenciesType::Vettle);
    return coins ? *coins : 0;
}

} // namespace

void CompareLabelsWithPrices(const SharedGameConfig& config, Mistakes& mistakes) {
    const ShopPrices prices{config};
    for (const ShopOfferInfo& offer : config.offers) {
        if (!offer.offerLabels) continue;
        const std::optional<double> price = prices.PriceOf(offer), worth = prices.WorthOf(offer);
        if (!price || !worth || *price <= 0 || *worth <= 0) continue;
        const auto compare = [&](const char* column, const Text& label, double expected, double tolerance) {
            if (label.IsEmpty() || std::abs(std::strtod(label.String().c_str(), nullptr) - expected) <= tolerance)
                return;
            mistakes.Note(
                "Offers", offer.offerId.AsText(),
                Format("the label says {0}, but by the shop's own prices for Vuvo and Vettle the value is {1}", label,
                       ToPlainText(std::round(expected * 100) / 100)),
                column);
        };
        compare("OfferLabels.DiscountValue", offer.offerLabels->discountValue, std::round(100 * (1 - *price / *worth)),
                5);
        compare("OfferLabels.XValue", offer.offerLabels->xValue, *worth / *price, 0.05);
    }
}

void CompareCurrenciesOfLessons(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    const TutorialStepRewardConfig* before = nullptr;
    for (const TutorialStepRewardConfig& step : config.tutorialStepRewards) {
        const TutorialStepRewardConfig* const last = std::exchange(before, &step);
        // the road pays rewards, too
        if (!last || step.trophyRoadClaimedLevel != last->trophyRoadClaimedLevel) continue;
        LevelPayment won;
        const bool hasWon = step.completedPveLevels > last->completedPveLevels;
        if (hasWon) {
            const auto* const level = data.Find<LevelStaticData>(Format("Junkyard_{0}", step.completedPveLevels));
            if (!level) continue;
            won = CalculateRewards(level->rewards.easyLevelData.rewards, true);
        }
        const auto compare = [&](CurrenciesType type, int had, int has, const char* column) {
            const int* const paid = won.Find(type);
            const MetaResourcePrice& entry = *config.globalOptions->sagaChallengePrice;
            const bool costsIt = hasWon && *entry.resource == CurrencyMetaResource(type);
            const int left = had + (paid ? *paid : 0) - (costsIt ? entry.amount : 0) - PriceOfLevels(*last, step, type);
            if (has != left)
                mistakes.Note("TutorialStepRewards", Text(ToName(step.phase)),
                              Format("the phase begins with {0} {1}, but the phase before leaves {2}", has, type, left),
                              column);
        };
        for (const CurrenciesType type : {CurrenciesType::Vettle, CurrenciesType::Battergy})
            compare(type, last->AmountOf(type), step.AmountOf(type), "Currencies[]");
        compare(CurrenciesType::XP, last->playerExperience, step.playerExperience, "PlayerExperience");
    }
}

void CompareTowerRewards(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    struct Tower {
        const char* id;
        const char* level; // the level that players have just won when the tower opens
    };
    for (const Tower& tower : {Tower{"General", "Junkyard_8"}, Tower{"Rock", "GarageSales_6"}}) {
        const ITowerRoomConfig* const room = FindTowerRoom(config, tower.id, 0);
        const auto* const level = data.Find<LevelStaticData>(tower.level);
        if (!room || !level) continue;
        const MetaResourcePrice* const entry = FindChallengePrice(config, tower.id);
        const int pay = PayOf(*room), cost = entry ? entry->amount : 0;
        const int price = config.globalOptions->sagaChallengePrice->amount;
        const int repeated = PayOf(*level, false), first = PayOf(*level, true);
        const std::string who = Format("the first room pays {0} Vettle for {1} Battergy", pay, cost);
        if (pay * price <= repeated * cost)
            mistakes.Note("TowerConfig", tower.id,
                          Format("{0}, but repeating {1} pays {2} for {3}", who, tower.level, repeated, price));
        if (pay >= first)
            mistakes.Note("TowerConfig", tower.id,
                          Format("{0}, but {1} pays only {2} the first time", who, tower.level, first));
    }
}

} // namespace vettle
