// The checks of the configuration, in the order in which they run.
#pragma once

namespace vettle {

class ConfigValidationResult;
class GameConfigBase;
class SharedGameConfig;
struct ITowerRoomConfig;

void ValidateTournamentLeagueConfigs(const SharedGameConfig& config);
void ValidateTournamentRewardConfigs(const SharedGameConfig& config);
void ValidateTrophyRoadLevelConfig(const SharedGameConfig& config);
void ValidateOffers(const SharedGameConfig& config);
void ValidateOfferPlacement(const SharedGameConfig& config);
void ValidateShop(const SharedGameConfig& config);
void ValidateAiWeights(const SharedGameConfig& config);
void ValidateGlobalOptions(const SharedGameConfig& config);
void ValidateModulesConfig(const SharedGameConfig& config);
void ValidateAbilitiesValues(const SharedGameConfig& config);
void ValidateAbilitiesEffectsType(const SharedGameConfig& config);
void ValidateEffects(const SharedGameConfig& config);
void ValidateTowerRooms(const SharedGameConfig& config, std::string_view sheet,
                        std::vector<const ITowerRoomConfig*> rooms);
void ValidateTowerConfig(const SharedGameConfig& config);
void ValidateBotConfigs(const SharedGameConfig& config);
void ValidateFirstIAPBonusConfigs(const SharedGameConfig& config);
void ValidateMonthlySubscriptionConfigs(const SharedGameConfig& config);
void ValidateBattleModes(const SharedGameConfig& config);
void ValidateRechargeables(const SharedGameConfig& config);
void ValidateBossFightRewardsConfigs(const SharedGameConfig& config);
void ValidateModuleRanks(const SharedGameConfig& config);
void ValidateIdleIncomePositiveStarsUpValues(const SharedGameConfig& config);
void ValidateIdleIncomePositiveAndNegativeValues(const SharedGameConfig& config);
void ValidateIdleIncomeDuration(const SharedGameConfig& config);
void ValidateResourceConversions(const SharedGameConfig& config);
void ValidateProcessingPlant(const SharedGameConfig& config);
void ValidateEndlessChests(const SharedGameConfig& config);
void ValidateTutorialStepRewards(const SharedGameConfig& config);

// These continue after a problem. They may meet rows that an earlier check has reported.
void ValidateArtifactConfigs(const SharedGameConfig& config, ConfigValidationResult& problems);
void ValidateBotSquadArtifacts(const SharedGameConfig& config, ConfigValidationResult& problems);
void ValidateGrowthFunds(const SharedGameConfig& config, ConfigValidationResult& problems);
void ValidateGrowthFundMilestones(const SharedGameConfig& config, ConfigValidationResult& problems);
void ValidatePassiveAbilities(const SharedGameConfig& config, ConfigValidationResult& problems);
void ValidatePromoResumeMinBackgroundTime(const SharedGameConfig& config, ConfigValidationResult& problems);

// Checks all rewards, prices and dates in any tables.
void ValidateRecords(GameConfigBase& tables, const SharedGameConfig& config, ConfigValidationResult& problems);

} // namespace vettle
