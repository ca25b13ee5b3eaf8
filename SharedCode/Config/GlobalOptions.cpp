#include "SharedCode/Config/GlobalOptions.h"

#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

void InitialCurrency::Describe(Record<InitialCurrency>& record) {
    record.Member(1, "Currency", &InitialCurrency::currency);
    record.Member(2, "Amount", &InitialCurrency::amount);
}

void GlobalOptions::Describe(Record<GlobalOptions>& record) {
    record.Member(1, "RateUsCooldownHours", &GlobalOptions::rateUsCooldownHours);
    record.Member(2, "RateUsShowTimeMax", &GlobalOptions::rateUsShowTimeMax);
    record.Member(3, "AllowShowRateUs", &GlobalOptions::allowShowRateUs);
    record.Member(4, "TournamentBattleMoveCount", &GlobalOptions::tournamentBattleMoveCount);
    record.Member(10, "TournamentEntranceEnabledSegment", &GlobalOptions::tournamentEntranceEnabledSegment);
    record.Member(14, "DLCWarningSensitivity", &GlobalOptions::dlcWarningSensitivity);
    record.Member(16, "TournamentPlayerHistoryLifetime", &GlobalOptions::tournamentPlayerHistoryLifetime);
    record.Member(17, "TournamentClaimOldRewardsTimeLimit", &GlobalOptions::tournamentClaimOldRewardsTimeLimit);
    record.Member(18, "AutoplayUnlockedSegment", &GlobalOptions::autoplayUnlockedSegment);
    record.Member(19, "AbstractPowerSkeleton", &GlobalOptions::abstractPowerSkeleton);
    record.Member(20, "TournamentHubCardSortPriority", &GlobalOptions::tournamentHubCardSortPriority);
    record.Member(21, "InitialCurrencies", &GlobalOptions::initialCurrencies);
    record.Member(22, "FeatureUnlockTutorialReward", &GlobalOptions::featureUnlockTutorialReward);
    record.Member(23, "SkipBattleSmoothing", &GlobalOptions::skipBattleSmoothing);
    record.Member(24, "SkipBattlePlayerPowerFactor", &GlobalOptions::skipBattlePlayerPowerFactor);
    record.Member(25, "TournamentMainMenuRightSidePanelPriority",
                  &GlobalOptions::tournamentMainMenuRightSidePanelPriority);
    record.Member(26, "ConsentFlowMode", &GlobalOptions::consentFlowMode);
    record.Member(27, "ConsentFlowRequiredRegions", &GlobalOptions::consentFlowRequiredRegions);
    record.Member(28, "AnalyticsFallbackProxyUrls", &GlobalOptions::analyticsFallbackProxyUrls);
    record.Member(29, "SagaChallengePrice", &GlobalOptions::sagaChallengePrice);
    record.Member(30, "BalancedOfferPlacements", &GlobalOptions::balancedOfferPlacements);
    record.Member(31, "PromoResumeMinBackgroundTime", &GlobalOptions::promoResumeMinBackgroundTime);
}

bool GlobalOptions::IsBalancedOfferPlacement(const OfferPlacementId& placement) const {
    return balancedOfferPlacements.Contains(placement);
}

bool GlobalOptions::IsTournamentEntranceEnabled(const PlayerModelBase& player) const {
    const PlayerSegmentInfoBase* segment = tournamentEntranceEnabledSegment.Get();
    return !segment || segment->Includes(player);
}

bool GlobalOptions::IsAutoplayUnlocked(const PlayerModelBase& player) const {
    const PlayerSegmentInfoBase* segment = autoplayUnlockedSegment.Get();
    return segment && segment->Includes(player);
}

// `EnforceAllow` does not apply where the law requires the consent form.
ConsentFlowMode GlobalOptions::GetConsentFlowMode(const PlayerModelBase& player) const {
    if (consentFlowMode != ConsentFlowMode::EnforceAllow) return consentFlowMode;
    if (!player.lastKnownLocation) {
        player.Log().Debug("The player's location is not known, so no consent is asked for");
        return consentFlowMode;
    }
    const Text& country = player.lastKnownLocation->countryIsoCode;
    const bool isRequired = consentFlowRequiredRegions.Contains(country);
    player.Log().Debug("Consent in {0} is required: {1}", country, isRequired);
    return isRequired ? ConsentFlowMode::Normal : ConsentFlowMode::EnforceAllow;
}

} // namespace vettle
