#include "Gameplay/Battles/FightSimulation.h"

#include "Gameplay/Battles/RobotsOfEnemy.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Inventory/ModuleSaveData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

namespace {

constexpr int kMaxMoves = 10'000; // two sides that only heal would fight for ever

class SimulatedBattle : public Battle {
public:
    SimulatedBattle(const BattleSurroundings& surroundings, LevelContainer level, const BattleStartParams& params,
                    RobotContainers opponents)
        : Battle(surroundings, std::move(level), params), _opponents(std::move(opponents)) {}

    GameMode GetGameMode() const override { return GameMode::Any; }

protected:
    std::unique_ptr<EnemyTeam> CreateEnemyTeam() override {
        if (_opponents.empty()) return Battle::CreateEnemyTeam();
        return std::make_unique<RobotsOfEnemy>(*this, _opponents);
    }

private:
    const RobotContainers _opponents;
};

SimulatedFight Simulate(RobotContainers squad, const RobotContainers& opponents, const LevelContainer& level,
                        const SharedGameConfig& config, FightSeeds seeds,
                        std::shared_ptr<BattlePresentation> presentation) {
    EventService events;
    Loop::Current().random.Seed(seeds.battle);
    if (!presentation) presentation = std::make_shared<BattlePresentation>();
    const LevelModes mode = opponents.empty() ? LevelModes::PVE : LevelModes::Tournament;
    const auto battle =
        std::make_shared<SimulatedBattle>(BattleSurroundings{events, config, squad, std::move(presentation)}, level,
                                          BattleStartParams{config.battleModesConfig[mode], seeds.ai}, opponents);

    SimulatedFight fight{.result = BattleEndResult::Retreat};
    events.On<EventType::OnVictory>().Add([&](const EventType::OnVictory& victory) {
        fight.result = BattleEndResult::Victory;
        fight.stars = victory.progress;
    });
    events.On<EventType::OnDefeat>().Add([&](const auto&) { fight.result = BattleEndResult::Defeat; });

    battle->Initialize();
    battle->autoplay.isFeatureEnabled = true;
    for (int i = 0; i < std::ssize(squad); ++i)
        events.Raise(
            EventType::OnSelectUnit{.state = true, .id = squad[static_cast<std::size_t>(i)]->Id(), .index = i});
    battle->enemy->SpawnWave();
    battle->SetMaxMoveCount(kMaxMoves);
    events.Raise(EventType::OnAutobattleUpdate{.isOn = true});
    events.Raise(EventType::OnStartBattle{});

    fight.moves = battle->MovesMade();
    fight.waves = battle->enemy->WaveIndex() + (fight.IsWon() ? 1 : 0);
    fight.hpLeft = battle->player.GetHpPercentLeft();
    fight.enemyHpLeft = battle->enemy->GetHpPercentLeft();
    battle->Dispose();
    return fight;
}

} // namespace

SimulatedFight SimulateFight(const RobotContainers& squad, const LevelContainer& level, const SharedGameConfig& config,
                             FightSeeds seeds, std::shared_ptr<BattlePresentation> presentation) {
    return Simulate(squad, {}, level, config, seeds, std::move(presentation));
}
SimulatedFight SimulateFight(const RobotContainers& squad, const RobotContainers& opponents,
                             const SharedGameConfig& config, FightSeeds seeds,
                             std::shared_ptr<BattlePresentation> presentation) {
    LevelContainer arena;
    arena.waves.AddNew();
    return Simulate(squad, opponents, arena, config, seeds, std::move(presentation));
}

std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleTemplateId>& modules, int level, int rank,
                                            const SharedGameConfig& config) {
    std::vector<ModuleSaveData> all;
    for (const ModuleTemplateId& id : modules)
        all.push_back({.level = level, .rank = rank, .sharedData = &config.modulesConfig[id]});
    return CreateRobot(all, config);
}

std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleSaveData>& modules,
                                            const SharedGameConfig& config) {
    std::shared_ptr<const ModuleContainer> skeleton;
    ModuleContainers body;
    AbilityContainers skills;
    for (const ModuleSaveData& saved : modules) {
        auto module = std::make_shared<ModuleContainer>(Owned<ModuleSaveData>(saved), config, nullptr);
        if (const AbilityConfig* const ability = module->SharedData().initialAbility.Get())
            skills.push_back(std::make_shared<AbilityContainer>(*ability, nullptr, saved.rank));
        if (module->Type() == ModuleType::Skeleton)
            skeleton = std::move(module);
        else
            body.push_back(std::move(module));
    }
    Owned<RobotSaveData> saved = New;
    saved->id = GetRandomString(7);
    auto robot = std::make_shared<RobotContainer>(std::move(skeleton), saved);
    robot->modules = std::move(body);
    robot->UpdateSkills(std::move(skills));
    return robot;
}

} // namespace vettle
