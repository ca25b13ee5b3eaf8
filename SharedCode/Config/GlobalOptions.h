#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct MetaResourcePrice;
struct ModuleSharedData;
struct PlayerSegmentInfoBase;
class PlayerModelBase;

VETTLE_ENUM(DLCWarningSensitivity, AnyConnection = 0, MobileConnection, Never);

struct InitialCurrency {
    CurrenciesType currency{};
    int amount = 0;

    static void Describe(Record<InitialCurrency>& record);
};

struct GlobalOptions {
    int rateUsCooldownHours = 0;
    int rateUsShowTimeMax = 0;
    bool allowShowRateUs = false;
    int tournamentBattleMoveCount = 0;
    ConfigRef<PlayerSegmentInfoBase> tournamentEntranceEnabledSegment;
    DLCWarningSensitivity dlcWarningSensitivity{};
    ModelDuration tournamentPlayerHistoryLifetime;
    ModelDuration tournamentClaimOldRewardsTimeLimit;
    ConfigRef<PlayerSegmentInfoBase> autoplayUnlockedSegment;
    ConfigRef<ModuleSharedData> abstractPowerSkeleton;
    int tournamentHubCardSortPriority = 0;
    List<Owned<InitialCurrency>> initialCurrencies;
    Owned<InitialCurrency> featureUnlockTutorialReward;
    Fix64 skipBattleSmoothing;
    Fix64 skipBattlePlayerPowerFactor;
    int tournamentMainMenuRightSidePanelPriority = 0;
    ConsentFlowMode consentFlowMode{};
    List<Text> consentFlowRequiredRegions;
    List<Text> analyticsFallbackProxyUrls;
    Owned<MetaResourcePrice> sagaChallengePrice;
    List<OfferPlacementId> balancedOfferPlacements = Empty;
    ModelDuration promoResumeMinBackgroundTime;

    bool IsBalancedOfferPlacement(const OfferPlacementId& placement) const;
    bool IsTournamentEntranceEnabled(const PlayerModelBase& player) const; // true if no segment is set
    bool IsAutoplayUnlocked(const PlayerModelBase& player) const;          // false if no segment is set
    ConsentFlowMode GetConsentFlowMode(const PlayerModelBase& player) const;

    static void Describe(Record<GlobalOptions>& record);
};

} // namespace vettle
