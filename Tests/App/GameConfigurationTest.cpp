#include "App/GameConfiguration.h"
#include "SharedCode/Battles/SquadSnapshot.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/OpponentTeam.h"
#include "SharedCode/Modules/ModuleConfigs.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(GameConfiguration, IsTheSameAfterEachLoad) { // otherwise a reconnect would end the player's battle
    const LoadedConfig first = LoadGameConfig(), second = LoadGameConfig();
    ASSERT_TRUE(first.shared && first.server);
    EXPECT_NE(first.shared, second.shared);
    EXPECT_EQ(first.baselineHash, second.baselineHash);
}

// For each rank there must be other modules whose blueprints meet its conditions.
TEST(GameConfiguration, EveryRankCanBeReached) {
    const LoadedConfig loaded = LoadGameConfig();
    const auto& config = dynamic_cast<const SharedGameConfig&>(*loaded.shared);
    for (const ModuleSharedData& module : config.modulesConfig)
        for (const RankRarityConfig& step : config.ranksRarity) {
            if (step.rankRarityId.rarity != module.rarity) continue;
            for (const Owned<RecipeCondition>& condition : step.recipeCondition) {
                const bool canBeMet = std::ranges::any_of(config.modulesConfig, [&](const ModuleSharedData& other) {
                    const bool isOwn = other.templateId == module.templateId;
                    if (condition->type == RecipeConditionType::SameModule) return isOwn;
                    return !isOwn && other.type == module.type && other.rarity == condition->rarity &&
                           (condition->type == RecipeConditionType::RarityType || other.element == module.element);
                });
                EXPECT_TRUE(canBeMet) << module.templateId.String() << " at rank " << step.rankRarityId.rank;
            }
        }
}

// Otherwise the strongest players would win each season.
TEST(GameConfiguration, LeagueHasOpponentsForTheStrongestPlayers) {
    const LoadedConfig loaded = LoadGameConfig();
    const auto& config = dynamic_cast<const SharedGameConfig&>(*loaded.shared);
    int strongestPlayer = 0;
    std::vector<int> opponents;
    for (BotSquadConfig bots : config.botSquadConfigs) {
        opponents.push_back(bots.squadPower);
        for (auto& robot : bots.robots) // a player can have the same modules at their highest level and rank
            for (auto& module : robot->modules) {
                const ModuleSharedData& data = *config.modulesConfig.Find(module->templateId);
                module->level = data.GetMaxLevel();
                module->rank = data.ranks->rankData.Size() - 1;
            }
        Squad squad =
            TournamentDivisionOpponentTeamProvider::CreateFromTournamentData(config, CreateFullSquadData(bots, false));
        strongestPlayer = std::max(strongestPlayer, GetSquadPower(squad, *config.powerConstants).FloorToInt());
    }
    const auto equals = std::ranges::count_if(opponents, [&](int power) { return power > strongestPlayer * 0.8; });
    EXPECT_GE(equals, 10) << "half of a division: add stronger squads to BotRobotSquads.csv";
}

} // namespace vettle
