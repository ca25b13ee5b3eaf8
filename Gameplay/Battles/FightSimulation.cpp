#include "Gameplay/Battles/FightSimulation.h"

#include "Gameplay/Battles/RobotMaking.h"
#include "Gameplay/Battles/RobotsOfEnemy.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Inventory/ModuleSaveData.h"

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

} // namespace

FightSimulation::FightSimulation(FightSides sides, const SharedGameConfig& config, FightSeeds seeds,
                                 std::shared_ptr<BattlePresentation> presentation)
    : _squad(std::move(sides.squad)) {
    if (!sides.opponents.empty()) sides.level.waves = {LevelWaveStaticData()};
    const LevelModes mode = sides.opponents.empty() ? LevelModes::PVE : LevelModes::Tournament;
    Loop::Current().random.Seed(seeds.battle);
    battle = std::make_shared<SimulatedBattle>(
        BattleSurroundings{events, config, _squad, std::move(presentation)}, std::move(sides.level),
        BattleStartParams{config.battleModesConfig[mode], seeds.ai}, std::move(sides.opponents));
    events.On<EventType::OnVictory>().Add(
        [this](const EventType::OnVictory& victory) { End(BattleEndResult::Victory, victory.progress); });
    events.On<EventType::OnDefeat>().Add([this](const EventType::OnDefeat&) { End(BattleEndResult::Defeat, 0); });

    battle->Initialize();
    battle->autoplay.isFeatureEnabled = true;
    battle->SetMaxMoveCount(kMaxMoves);
    for (std::size_t i = 0; i < _squad.size(); ++i)
        events.Raise(EventType::OnSelectUnit{.state = true, .id = _squad[i]->Id(), .index = static_cast<int>(i)});
    battle->enemy->SpawnWave();
    events.Raise(EventType::OnAutobattleUpdate{.isOn = true});
    events.Raise(EventType::OnStartBattle{});
}

FightSimulation::~FightSimulation() { battle->Dispose(); }

void FightSimulation::End(BattleEndResult result, int stars) {
    _isOver = true;
    _fight.result = result;
    _fight.stars = stars;
}

SimulatedFight FightSimulation::Result() const {
    SimulatedFight fight = _fight;
    fight.moves = battle->MovesMade();
    fight.waves = battle->enemy->WaveIndex() + (fight.IsWon() ? 1 : 0);
    fight.hpLeft = battle->player.GetHpPercentLeft();
    fight.enemyHpLeft = battle->enemy->GetHpPercentLeft();
    return fight;
}

std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleTemplateId>& modules, int level, int rank,
                                            const SharedGameConfig& config) {
    std::vector<ModuleMaking> makings;
    for (const ModuleTemplateId& id : modules) makings.push_back({.id = id, .level = level, .rank = rank});
    return CreateRobot(makings, config);
}
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleSaveData>& modules,
                                            const SharedGameConfig& config) {
    std::vector<ModuleMaking> makings;
    for (const ModuleSaveData& saved : modules)
        makings.push_back({.id = saved.TemplateId(), .level = saved.level, .rank = saved.rank});
    return CreateRobot(makings, config);
}

} // namespace vettle
