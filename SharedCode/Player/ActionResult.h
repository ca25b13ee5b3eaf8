// The results of the game's actions. Some actions return a `PlatformResult` instead, whose `UnknownError` is a
// different value.
#pragma once

#include "Platform/Model/ActionOutcome.h"

namespace vettle::ActionResult {

using PlatformResult::Success;

inline constexpr ActionOutcome::Kind UnknownError{"UnknownError"},
    FreeMaxPassionIncomeDisabled{"FreeMaxPassionIncomeDisabled"},
    FreeMaxPassionIncomeOutOfLimit{"FreeMaxPassionIncomeOutOfLimit"},
    PurchaseMaxPassionIncomeDisabled{"PurchaseMaxPassionIncomeDisabled"},
    PurchaseMaxPassionIncomeOutOfLimit{"PurchaseMaxPassionIncomeOutOfLimit"},
    InvalidEnemyParticipantId{"InvalidEnemyParticipantId"},
    InvalidTournamentBattleState{"InvalidTournamentBattleState"},
    InvalidBestHistoricalSquadPower{"InvalidBestHistoricalSquadPower"}, NotEnoughResources{"NotEnoughResources"},
    InvalidRobotsCollection{"InvalidRobotsCollection"}, RobotDoesntExist{"RobotDoesntExist"},
    ModuleNotInInventory{"ModuleNotInInventory"}, ModuleDoesntExist{"ModuleDoesntExist"},
    ModuleIsInUse{"ModuleIsInUse"}, ModuleNewRankNotValid{"ModuleNewRankNotValid"},
    BlueprintNotAvailable{"BlueprintNotAvailable"}, InvalidModuleType{"InvalidModuleType"},
    ModuleAlreadyUsed{"ModuleAlreadyUsed"}, DailyStreakClaimUnAvailable{"DailyStreakClaimUnAvailable"},
    NullAnalyticsEvent{"NullAnalyticsEvent"}, InvalidDivisionNotifications{"InvalidDivisionNotifications"},
    InvalidEventState{"InvalidEventState"}, FreeTicketClaimUnavailable{"FreeTicketClaimUnavailable"},
    MonthlySubscriptionRewardAlreadyClaimed{"MonthlySubscriptionRewardAlreadyClaimed"},
    MonthlySubscriptionInvalidDayIndex{"MonthlySubscriptionInvalidDayIndex"}, InvalidTowerState{"InvalidTowerState"},
    InvalidTowerRoom{"InvalidTowerRoom"}, BlueprintRarityNotAutoConvertible{"BlueprintRarityNotAutoConvertible"},
    ModuleLevelAlreadyDefault{"ModuleLevelAlreadyDefault"}, EmptyAnalyticsQueue{"EmptyAnalyticsQueue"},
    InvalidEnergy{"InvalidEnergy"}, DuplicateModuleType{"DuplicateModuleType"},
    InvalidArtifactConfig{"InvalidArtifactConfig"}, RollingOfferWrongPriceType{"RollingOfferWrongPriceType"},
    RollingOfferLocked{"RollingOfferLocked"}, ArtifactNotOwned{"ArtifactNotOwned"},
    ArtifactSlotLocked{"ArtifactSlotLocked"}, ArtifactSlotEmpty{"ArtifactSlotEmpty"},
    InvalidArtifactLevel{"InvalidArtifactLevel"}, InvalidArtifactCharacteristic{"InvalidArtifactCharacteristic"},
    ArtifactSecondaryCharacteristicsLimitReached{"ArtifactSecondaryCharacteristicsLimitReached"},
    ArtifactSecondaryCharacteristicMaxLevelReached{"ArtifactSecondaryCharacteristicMaxLevelReached"},
    ArtifactMaxLevelReached{"ArtifactMaxLevelReached"}, InvalidSpendValue{"InvalidSpendValue"},
    InvalidRandomBlueprint{"InvalidRandomBlueprint"}, InvalidPrintTokenCase{"InvalidPrintTokenCase"},
    ActiveBattleTypesMismatch{"ActiveBattleTypesMismatch"}, InvalidRobotsProvided{"InvalidRobotsProvided"},
    InvalidProgressProvided{"InvalidProgressProvided"}, InvalidRewardsProvided{"InvalidRewardsProvided"},
    TutorialStepRewardUnavailable{"TutorialStepRewardUnavailable"}, InvalidTowerId{"InvalidTowerId"},
    StartConditionsValidationFailed{"StartConditionsValidationFailed"},
    SkipConditionsValidationFailed{"SkipConditionsValidationFailed"}, GrowthFundNotFound{"GrowthFundNotFound"},
    GrowthFundInvalidMilestones{"GrowthFundInvalidMilestones"},
    GrowthFundMilestoneNotReached{"GrowthFundMilestoneNotReached"},
    GrowthFundMilestoneAlreadyClaimed{"GrowthFundMilestoneAlreadyClaimed"},
    GrowthFundUnavailable{"GrowthFundUnavailable"}, GrowthFundNotPurchased{"GrowthFundNotPurchased"},
    GrowthFundAlreadyPurchased{"GrowthFundAlreadyPurchased"};

} // namespace vettle::ActionResult
