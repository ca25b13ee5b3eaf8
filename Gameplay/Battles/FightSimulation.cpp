#include "Gameplay/Battles/FightSimulation.h"

#include "Gameplay/Battles/RobotMaking.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleSaveData.h"

namespace vettle {

namespace {

constexpr int kMaxMoves = 10'000; // ends a fight in which both sides only heal

struct SimulatedBattle : Battle {
    using Battle::Battle;
    GameMode GetGameMode() const override { return GameMode::Any; }
};

} // namespace

FightSimulation::FightSimulation(FightSides sides, const SharedGameConfig& config, FightSeeds seeds,
                                 std::shared_ptr<BattlePresentation> presentation)
    : _squad(std::move(sides.squad)) {
    const bool isLeague = !sides.opponents.empty();
    if (isLeague) sides.level.waves = {LevelWaveStaticData()};
    Loop::Current().random.Seed(seeds.battle);
    const BattleSurroundings surroundings{events, config, _squad, std::move(presentation)};
    BattleStartParams params{config.battleModesConfig[isLeague ? LevelModes::Tournament : LevelModes::PVE], seeds.ai};
    if (isLeague) params.opponents = std::move(sides.opponents);
    battle = sides.mode ? sides.mode(surroundings, std::move(sides.level), params)
                        : std::make_shared<SimulatedBattle>(surroundings, std::move(sides.level), params);
    events.On<EventType::OnVictory>().Add(
        [this](const EventType::OnVictory& victory) { End(BattleEndResult::Victory, victory.progress); });
    events.On<EventType::OnDefeat>().Add([this](const EventType::OnDefeat&) { End(BattleEndResult::Defeat, 0); });

    battle->Initialize();
    battle->autoplay.isFeatureEnabled = true;
    battle->SetMaxMoveCount(isLeague ? config.globalOptions->tournamentBattleMoveCount : kMaxMoves);
    for (std::size_t i = 0; i < _squad.size(); ++i)
        events.Raise(EventType::OnSelectUnit{.state = true, .id = _squad[i]->Id(), .index = static_cast<int>(i)});
    battle->enemy->SpawnWave();
    events.Raise(EventType::OnAutobattleUpdate{.isOn = !sides.player});
    events.Raise(EventType::OnStartBattle{});
    while (sides.player && !_isOver) sides.player(*battle);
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
    std::vector<ModuleDescription> descriptions;
    for (const ModuleTemplateId& id : modules) descriptions.push_back({.id = id, .level = level, .rank = rank});
    return CreateRobot(descriptions, config);
}
std::shared_ptr<RobotContainer> CreateRobot(const std::vector<ModuleSaveData>& modules,
                                            const SharedGameConfig& config) {
    std::vector<ModuleDescription> descriptions;
    for (const ModuleSaveData& saved : modules)
        descriptions.push_back({.id = saved.TemplateId(), .level = saved.level, .rank = saved.rank});
    return CreateRobot(descriptions, config);
}

} // namespace vettle
