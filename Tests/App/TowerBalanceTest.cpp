// Prints tables for balancing the towers. First, each room's power from the tables, the computed power of its enemies,
// and its reward; then the enemies of each wave. VETTLE_ENEMY_LEVEL=12 rates all enemies at that level,
// VETTLE_ENEMY=junk_guard prints only one enemy.
#include "Platform/Engine/Core/Loop.h"
#include "Services/Map/LevelProvider.h"
#include "Services/StaticData/BattleData.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "Simulation/SimulatedPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

int PayOf(const ITowerRoomConfig& room) {
    for (const Poly<PlayerReward>& reward : room.victoryRewards)
        if (const auto* const coins = reward.As<CurrencyReward>(); coins && coins->type == CurrenciesType::Vettle)
            return coins->amount;
    return 0;
}

// The content check compares the rewards of the first rooms with the campaign.
TEST(TowerBalance, EachRoomHasAReward) {
    const Loop loop;
    const SharedGameConfig& config = *GameContent::Get().config;
    for (const TowerConfig* tower : GetTowers(config))
        for (int index = 0; index < GetTowerRoomCount(config, tower->towerId); ++index) {
            const ITowerRoomConfig& room = *FindTowerRoom(config, tower->towerId, index);
            std::printf("%-8s %3d %7d %7.0f %6d\n", tower->towerId.String().c_str(), room.RoomIdValue(), room.power,
                        RatingOf(ToLevel(room)), PayOf(room));
            EXPECT_GT(PayOf(room), 0) << tower->towerId << " " << index + 1;
        }
}

TEST(TowerBalance, EnemiesHaveMorePowerAtAHigherLevel) {
    const Loop loop;
    const SharedGameConfig& config = *GameContent::Get().config;
    const char* const level = std::getenv("VETTLE_ENEMY_LEVEL");
    const char* const only = std::getenv("VETTLE_ENEMY");
    const TowerId tower("General");
    for (int index = 0; index < GetTowerRoomCount(config, tower); ++index) {
        const LevelContainer room = ToLevel(*FindTowerRoom(config, tower, index));
        for (const EnemyRating& enemy : RateEnemies(room, level ? std::optional(std::atoi(level)) : std::nullopt))
            if (!only || enemy.enemy == only)
                std::printf("room %3d wave %d %-14s level %3d %7.0f\n", index + 1, enemy.wave, enemy.enemy.c_str(),
                            enemy.level, enemy.power);
    }
    const LevelContainer first = ToLevel(*FindTowerRoom(config, tower, 0));
    const std::vector<EnemyRating> weak = RateEnemies(first, 1), strong = RateEnemies(first, 20);
    ASSERT_FALSE(weak.empty());
    for (std::size_t i = 0; i < weak.size(); ++i) EXPECT_LT(weak[i].power, strong[i].power) << weak[i].enemy;
}

// If all enemies were faster than the player's robots, or all were slower, initiative would be worth nothing.
TEST(TowerBalance, RobotsAreFasterThanSomeEnemies) {
    const Loop loop;
    SimulatedPlayer player(1);
    for (int day = 1; day <= 8; ++day) player.VisitOn(day);
    const RobotContainers squad = player.Squad();
    const TowerId tower("General");
    int pairs = 0, faster = 0;
    for (int index = 0; index < GetTowerRoomCount(player.Config(), tower); ++index) {
        const ITowerRoomConfig& room = *FindTowerRoom(player.Config(), tower, index);
        if (std::abs(room.power - player.TotalPower()) > player.TotalPower() / 5) continue;
        for (const auto& wave : room.waves)
            for (const auto& enemy : wave->enemies) {
                const int initiative = GetForLevel(enemy->templateValue->levelCharacteristics, enemy->level).initiative;
                pairs += std::ssize(squad);
                faster += std::ranges::count_if(
                    squad, [&](const auto& robot) { return robot->GetCharacteristics().initiative >= initiative; });
            }
    }
    EXPECT_GT(faster * 5, pairs);
    EXPECT_LT(faster * 5, pairs * 4);
}

} // namespace
} // namespace vettle
