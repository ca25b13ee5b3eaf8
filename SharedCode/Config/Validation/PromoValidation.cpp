#include "SharedCode/Config/Validation/PromoValidation.h"

#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"

namespace vettle {

static constexpr int kHistoryDays = IPromoAutoShowSettings::ShowHistoryRetentionDays;
static constexpr ModelDuration kMaxPeriod{std::chrono::hours(24 * kHistoryDays)};

static std::optional<PromoProblem> FindProblem(const PromoCapping& capping, const std::string& name) {
    if (capping.count < 0)
        return PromoProblem{Format("{0}.Count is {1}, expected 0 (no limit) or more", name, capping.count),
                            name + ".Count"};
    if (capping.count == 0) return std::nullopt;
    if (capping.period <= ModelDuration())
        return PromoProblem{name + ".Period must be greater than 0", name + ".Period"};
    if (capping.period > kMaxPeriod)
        return PromoProblem{
            Format("{0}.Period must not exceed {1} days, the show history is kept only that long", name, kHistoryDays),
            name + ".Period"};
    return std::nullopt;
}

template <class Settings>
static std::vector<PromoProblem> FindCommonProblems(const Settings& settings, const std::string& name) {
    std::vector<PromoProblem> problems;
    bool isLimited = false;
    for (int i = 0; i < settings.cappings.Size(); ++i) {
        const Owned<PromoCapping>& capping = settings.cappings[i];
        if (!capping) continue;
        isLimited |= capping->count > 0;
        if (auto problem = FindProblem(*capping, Format("{0}.Cappings[{1}]", name, i)))
            problems.push_back(std::move(*problem));
    }
    if (!settings.enabled) return problems;
    if (!isLimited)
        problems.push_back({name + " is enabled without a capping, set at least one capping with Count greater than 0",
                            name + ".Cappings[0].Count"});
    if (settings.fatigueGroups.IsEmpty())
        problems.push_back(
            {name + " is enabled without a fatigue group, set at least one fatigue group", name + ".FatigueGroups[0]"});
    return problems;
}

std::vector<PromoProblem> FindProblems(const PromoAutoShowSettings& settings, const std::string& name) {
    return FindCommonProblems(settings, name);
}

std::vector<PromoProblem> FindProblems(const TLEPromoAutoShowSettings& settings, const std::string& name,
                                       const SharedGameConfig& config) {
    std::vector<PromoProblem> problems = FindCommonProblems(settings, name);
    for (int i = 0; i < settings.fatigueGroups.Size(); ++i) {
        const FatigueGroupId& group = settings.fatigueGroups[i];
        const std::string field = Format("{0}.FatigueGroups[{1}]", name, i);
        if (group.IsNull())
            problems.push_back({field + " is empty, select a fatigue group", field});
        else if (!config.fatigueGroups.ContainsKey(group))
            problems.push_back({Format("{0} references unknown fatigue group {1}", field, group), field});
    }
    return problems;
}

std::vector<PromoProblem> FindProblems(const PromoEntrySettings& settings, const std::string& name) {
    if (settings.locations.IsEmpty() || settings.HasEntryIcon()) return {};
    return {{Format("{0}.EntryIcon is empty, an entry point shown in {0}.Locations needs an icon", name),
             name + ".EntryIcon"}};
}

static void ValidatePopup(const OfferPromoInfo& promo, const OfferId& offer, ConfigValidationResult& problems) {
    if (promo.popupAssetKey) return;
    const auto report = [&](const char* message) {
        problems.Error("Offers", offer, message, "PromoInfo.PopupAssetKey");
    };
    if (promo.entryIcon)
        report("PromoInfo.EntryIcon is set without PromoInfo.PopupAssetKey, an entry point needs a promo popup");
    if (promo.IsAutoShowEnabled())
        report("PromoInfo.AutoShow is enabled without PromoInfo.PopupAssetKey, auto show needs a promo popup");
}

static void ValidateAutoShow(const Owned<PromoAutoShowSettings>& settings, const char* sheet, const FormatArgument& key,
                             ConfigValidationResult& problems) {
    if (!settings) return;
    for (const PromoProblem& problem : FindProblems(*settings, "PromoInfo.AutoShow"))
        problems.Error(sheet, key, problem.message, problem.field);
}

void ValidatePromotions(const SharedGameConfig& config, ConfigValidationResult& problems) {
    for (const ShopOfferInfo& offer : config.offers)
        if (offer.promoInfo) ValidatePopup(*offer.promoInfo, offer.offerId, problems);
    for (const ShopOfferInfo& offer : config.offers)
        if (offer.promoInfo) ValidateAutoShow(offer.promoInfo->autoShow, "Offers", offer.offerId, problems);
    for (const FirstIAPBonusConfig& bonus : config.firstIAPBonusConfigs)
        if (bonus.promoInfo)
            ValidateAutoShow(bonus.promoInfo->autoShow, "FirstIAPBonus", bonus.firstIAPBonusId, problems);
    for (const FatigueGroupInfo& group : config.fatigueGroups) {
        if (group.cooldown <= ModelDuration())
            problems.Error("FatigueGroups", group.groupId, "Cooldown must be greater than 0", "Cooldown");
        else if (group.cooldown > kMaxPeriod)
            problems.Error("FatigueGroups", group.groupId,
                           Format("{0} must not exceed {1} days, the show history is kept only that long", "Cooldown",
                                  kHistoryDays),
                           "Cooldown");
    }
}

} // namespace vettle
