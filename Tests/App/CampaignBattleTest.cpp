// A campaign battle from its scene to its result, with real levels.
#include "App/GameHost.h"
#include "Features/Battle/BattleState.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/Battles/PVEBattle.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Battles/StatisticService.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/TimeScaleService.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/SlowPresentation.h"
#include "UI/Loading/LoadingCurtain.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct CampaignBattleTest : testing::Test {
    CampaignBattleTest() {
        game.RunUntil([this] { return game.Shows<WorkshopHUD>(); }, 5s);
        game.Run(1s);
    }

    // Starts a battle for which the player has chosen robots and paid.
    std::shared_ptr<PVEBattle> Enter(MapSectorType sector, int level) {
        GameServices& services = Services();
        Grant(game, {CurrencyReward(CurrenciesType::Battergy, 2)}); // the price of a battle
        services.narrative.narrativesCompletionOverride = true;     // no dialogue before or after the battle
        services.map.SetCurrentMapType(sector);
        services.map.SetCurrentLevelIndex(level);
        services.map.SetLevelMode(LevelModes::PVE);
        services.states.Enter<LoadLevelState>(SceneName::Battle);
        game.RunUntil([] { return Services().states.IsActive<BattleState>(); }, 5s);
        game.RunUntil([] { return Services().curtain.ActiveSources().empty(); }, 5s);
        const auto battle = Factory().CurrentBattle();
        const auto campaign = std::dynamic_pointer_cast<PVEBattle>(battle);
        if (!campaign) throw std::runtime_error("no battle of the campaign");
        const auto rewards = services.map.CalculatePveLevelRewards(campaign->level);
        campaign->SetBattlePlan(rewards, rewards, rewards, services.map.CalculatePveLevelDefeatRewards(campaign->level),
                                campaign->level.power);
        EXPECT_TRUE(campaign->TryStartBattle());
        campaign->autoplay.isUnlocked = true;
        services.events.Raise(EventType::OnAutobattleUpdate{.isOn = true});
        return campaign;
    }
    static GameFactory& Factory() { return Services().gameFactory; }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(CampaignBattleTest, BattlePaysItsRewardsOnce) {
    const auto battle = Enter(MapSectorType::Junkyard, 1);
    EXPECT_EQ(battle->player.units.size(), 3u);
    EXPECT_FALSE(battle->enemy->units.empty());
    std::vector<EventType::OnVictory> victories;
    const Subscription result = Services().events.On<EventType::OnVictory>().Listen(
        [&](const EventType::OnVictory& victory) { victories.push_back(victory); });
    Services().events.Raise(EventType::OnStartBattle{});
    game.RunUntil([&] { return !victories.empty(); }, 300s);

    EXPECT_EQ(victories.front().progress, 3);
    EXPECT_GT(Services().statistics.GetKilledEnemies(), 0);
    EXPECT_FALSE(victories.front().rewards.rewards.IsEmpty());
    EXPECT_FALSE(Services().backend.Player().battleData->activeBattle);
    EXPECT_EQ(Services().map.GetCurrentMapLevelProgress(LevelDifficulty::Easy, 1), 3);
    battle->FinishStartedBattle(BattleEndResult::Defeat);
    game.Run(1s);
    EXPECT_EQ(victories.size(), 1u);
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    game.Run(3s);
    EXPECT_EQ(Services().statistics.GetKilledEnemies(), 0);
}

TEST_F(CampaignBattleTest, BattleSurvivesEveryInterruption) {
    Factory().createViews = [](const TemplateId&) { return std::make_shared<SlowPresentation>(); };
    const auto interruptions = std::to_array<std::pair<const char*, std::function<void(Battle&)>>>({
        {"nothing", [](Battle&) {}},
        {"connection lost and back", [this](Battle&) { game.SetFault("loss:+ConnectionLost*1"); }},
        {"paused",
         [this](Battle& battle) {
             Services().timeScale.Pause();
             game.Run(500ms);
             const int moves = battle.MovesMade();
             game.Run(5s);
             EXPECT_EQ(battle.MovesMade(), moves);
             Services().timeScale.Resume();
         }},
        {"given up", [](Battle& battle) { battle.FinishStartedBattle(battle.GetLeaveBattleResult()); }},
        {"left", [](Battle&) { Services().states.Enter<LoadLevelState>(SceneName::Workshop); }},
    });
    Random chance(4);
    for (int round = 0; round < 2; ++round) {
        for (const auto& [name, interrupt] : interruptions) {
            SCOPED_TRACE(name);
            int results = 0;
            const auto count = [&](const auto&) { ++results; };
            const Subscription won = Services().events.On<EventType::OnVictory>().Listen(count);
            const Subscription lost = Services().events.On<EventType::OnDefeat>().Listen(count);
            const auto battle = Enter(MapSectorType::Junkyard, 2); // a level without a dialogue after it
            std::map<std::shared_ptr<RobotContainer>, CharacteristicsData> before;
            for (const UnitPtr& unit : battle->player.units)
                before[unit->container] = unit->container->GetCharacteristics();
            Services().events.Raise(EventType::OnStartBattle{});
            game.Run(chance.Range(0, 3000) * 1ms);
            interrupt(*battle);
            const bool isLeft = std::string_view(name) == "left";
            if (!isLeft) game.RunUntil([&] { return results > 0; }, 300s);
            game.Run(3s);
            EXPECT_LE(results, 1);
            EXPECT_EQ(!!Services().backend.Player().battleData->activeBattle, isLeft && results == 0);
            Services().states.Enter<LoadLevelState>(SceneName::Workshop);
            game.Run(2s);
            for (const auto& [robot, characteristics] : before) EXPECT_EQ(robot->GetCharacteristics(), characteristics);
        }
    }
}

} // namespace
} // namespace vettle
