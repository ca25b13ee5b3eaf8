#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/PromoValidation.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {
namespace {

template <class Library> std::vector<const ITowerRoomConfig*> ListRooms(const Library& rooms) {
    std::vector<const ITowerRoomConfig*> all;
    for (const auto& room : rooms) all.push_back(&room);
    return all;
}

struct Rule {
    std::string_view sheet;
    void (*check)(const SharedGameConfig& config);
};
constexpr Rule kRules[]{
    {"TournamentLeagueConfigs", ValidateTournamentLeagueConfigs},
    {"TournamentLeagueRewards", ValidateTournamentRewardConfigs},
    {"TrophyRoadLevels", ValidateTrophyRoadLevelConfig},
    {"Offers", ValidateOffers},
    {"OfferPlacement", ValidateOfferPlacement},
    {"ShopSections", ValidateShop},
    {"AiConfig", ValidateAiWeights},
    {"GlobalOptions", ValidateGlobalOptions},
    {"ModulesConfig", ValidateModulesConfig},
    {"Abilities", ValidateAbilitiesValues},
    {"Abilities", ValidateAbilitiesEffectsType},
    {"Effects", ValidateEffects},
    {"GeneralTowerRooms",
     [](const SharedGameConfig& c) { ValidateTowerRooms(c, "GeneralTowerRooms", ListRooms(c.generalTowerRooms)); }},
    {"RockTowerRooms",
     [](const SharedGameConfig& c) { ValidateTowerRooms(c, "RockTowerRooms", ListRooms(c.rockTowerRooms)); }},
    {"PaperTowerRooms",
     [](const SharedGameConfig& c) { ValidateTowerRooms(c, "PaperTowerRooms", ListRooms(c.paperTowerRooms)); }},
    {"ScissorTowerRooms",
     [](const SharedGameConfig& c) { ValidateTowerRooms(c, "ScissorTowerRooms", ListRooms(c.scissorTowerRooms)); }},
    {"TowerConfig", ValidateTowerConfig},
    {"BotRobotSquads", ValidateBotConfigs},
    {"FirstIAPBonus", ValidateFirstIAPBonusConfigs},
    {"MonthlySubscription", ValidateMonthlySubscriptionConfigs},
    {"BattleModesConfig", ValidateBattleModes},
    {"RechargeableConfigs", ValidateRechargeables},
    {"BossFightRewardsConfigs", ValidateBossFightRewardsConfigs},
    {"ModuleRanks", ValidateModuleRanks},
    {"IdleIncomeLevels", ValidateIdleIncomePositiveStarsUpValues},
    {"IdleIncomeLevels", ValidateIdleIncomePositiveAndNegativeValues},
    {"IdleIncome", ValidateIdleIncomeDuration},
    {"ResourceConversions", ValidateResourceConversions},
    {"ProcessingPlant", ValidateProcessingPlant},
    {"EndlessChests", ValidateEndlessChests},
    {"TutorialStepRewards", ValidateTutorialStepRewards},
};

using Report = void (*)(const SharedGameConfig& config, ConfigValidationResult& problems);
constexpr Report kReports[]{
    ValidateArtifactConfigs,
    ValidateBotSquadArtifacts,
    ValidateGrowthFunds,
    ValidateGrowthFundMilestones,
    ValidatePromotions,
    ValidatePassiveAbilities,
    ValidatePromoResumeMinBackgroundTime,
};

bool FollowsRules(const SharedGameConfig& config, ConfigValidationResult& problems) {
    for (const Rule& rule : kRules) {
        try {
            rule.check(config);
        } catch (const BrokenRule& broken) {
            problems.Error(rule.sheet, broken.key, broken.what());
            return false;
        } catch (const std::exception& error) {
            problems.Error(rule.sheet, "", error.what());
            return false;
        }
    }
    return true;
}

void RunSeparateValidations(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const std::size_t before = problems.messages.size();
    for (const Report report : kReports) report(config, problems);

    int count = 0;
    std::string errors;
    for (const ValidationMessage& message : std::span(problems.messages).subspan(before)) {
        if (message.level != ConfigLogLevel::Error) continue;
        if (count++ > 0) errors += '\n';
        errors += message.sheetName + " | ConfigKey: " + message.configKey + " | Message: " + message.message;
    }
    if (count > 0)
        problems.Error("SharedGameConfig", "",
                       Format("Separate Game config validation failed with {0} error(s):\n", count) + errors + "\n");
}

} // namespace

void SharedGameConfig::BuildTimeValidate(ConfigValidationResult& problems) const {
    SharedConfigBase::BuildTimeValidate(problems);
    if (FollowsRules(*this, problems)) RunSeparateValidations(*this, problems);
}

} // namespace vettle
