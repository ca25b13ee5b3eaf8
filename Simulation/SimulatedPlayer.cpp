#include "Simulation/SimulatedPlayer.h"

#include "App/GameConfiguration.h"
#include "Gameplay/Battles/Unit.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Records/Table.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/StaticData/GameData.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Tasks/TaskConversions.h"
#include "SharedCode/Tasks/TaskFacts.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "SharedCode/Tutorial/TutorialStepState.h"

namespace vettle {
namespace {

constexpr EpochTime kStart{1'760'000'000'000};
constexpr ModelDuration kMinute{60'000}, kDay = kMinute * 60 * 24;

const LevelStaticData& LevelOf(MapSectorType sector, int level) {
    return *GameContent::Get().data->Find<LevelStaticData>(Format("{0}_{1}", sector, level));
}

} // namespace

LevelContainer ToLevel(const ITowerRoomConfig& room) {
    LevelContainer level;
    level.power = room.power;
    level.waves = Empty;
    for (const Owned<TowerWave>& wave : room.waves) {
        LevelWaveStaticData enemies;
        for (const Owned<TowerEnemy>& enemy : wave->enemies) {
            if (!enemy) continue;
            const Text& id = enemy->templateValue.Key();
            UnitLevelData entry{.unit = {}, .level = enemy->level, .elementType = enemy->element};
            static_cast<ConfigRefBase&>(entry.unit) =
                ConfigRefBase(id, GameContent::Get().data->Find<EnemyStaticData>(id.String()));
            enemies.entities.Add(entry);
        }
        level.waves.Add(std::move(enemies));
    }
    return level;
}

const GameContent& GameContent::Get() {
    static const GameContent content = [] {
        static Catalogue catalogue;
        const LoadedConfig loaded = LoadGameConfig();
        GameContent all;
        all.config = std::dynamic_pointer_cast<const SharedGameConfig>(loaded.shared);
        all.server = loaded.server;
        all.operations = ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")), *all.config,
                                            dynamic_cast<const ServerGameConfig&>(*loaded.server));
        all.data = ReadGameData();
        AddGameData(catalogue, all.data);
        return all;
    }();
    return content;
}

SimulatedPlayer::SimulatedPlayer(int seed)
    // players start on different days, so they meet the events at different times
    : _random(static_cast<unsigned>(seed)), _start(kStart + kDay * 5 * seed) {
    SetActiveConfig(GameContent::Get().config);
    StartClock(_start);
    Stats().createdAt = _start;
    GameInitializeNewPlayerModel(_start, {.value = static_cast<std::uint64_t>(seed), .kind = 1}, "Rusty");
    for (const MainTutorialPhase phase : ValuesOf<MainTutorialPhase>())
        if (phase != MainTutorialPhase::None) Do(AddCompletedTutorialAction(ToName(phase)));
    Do(AssignCurrentMapSectorAction(MapSectorType::Junkyard));
    const TutorialStepRewardConfig& end = Config().tutorialStepRewards[MainTutorialPhase::Tutorial_Phase_7];
    const auto apply = [&] {
        if (TutorialStepStateUtils::Apply(*this, end, "first", "First") != ActionResult::Success)
            throw std::runtime_error("the tutorial does not end with a robot");
    };
    apply();
    WinTutorialLevels(end.completedPveLevels, end.robotSkeleton.Key());
    apply(); // again, because the levels above changed the balance that the tutorial leaves
    _server.emplace(*this);
    Messages().ConnectTo(this);
}

void SimulatedPlayer::WinTutorialLevels(int count, const ModuleTemplateId& skeleton) {
    for (int level = 1; level <= count; ++level) {
        CampaignLevelTerms terms;
        terms.sectorType = MapSectorType::Junkyard;
        terms.levelIndex = level;
        terms.difficulty = LevelDifficulty::Easy;
        terms.rewardsOneStar = terms.rewardsTwoStars = terms.rewardsThreeStars = terms.rewardsDefeat = Empty;
        Do(StartPveBattleAction(terms, {skeleton}));
        Do(FinishPveBattleAction(true, SagaActiveBattle::MaxStars));
    }
}

const MapData& SimulatedPlayer::GetMapData() const { return Map(); }
double SimulatedPlayer::Days() const {
    return static_cast<double>((Now() - _start).milliseconds) / static_cast<double>(kDay.milliseconds);
}

bool SimulatedPlayer::Try(const Poly<PlayerActionRoot>& action, ActionOutcome expected) {
    const ActionOutcome outcome = action->Run(*this, true);
    if (_server) _server->RunIssued();
    if (outcome == ActionResult::Success) return true;
    const PlayerActionRoot& refused = *action;
    const std::string what = Format("{0}: {1}", NameOf(typeid(refused)), outcome.Name());
    if (outcome != expected) throw std::runtime_error("the game refuses the action " + what);
    ++refusals[what];
    return false;
}
void SimulatedPlayer::Do(const Poly<PlayerActionRoot>& action) { Try(action, ActionResult::Success); }

void SimulatedPlayer::Receive(std::type_index type, const void* message) {
    if (type != typeid(AnalyticsEventMessage)) return;
    const AnalyticsEventRoot& event = *static_cast<const AnalyticsEventMessage*>(message)->event;
    const auto* const transaction = dynamic_cast<const PlayerEventEconomyTransaction*>(&event);
    if (!transaction) return;
    Amounts& amounts = transaction->direction == TransactionDirection::Income ? income : spending;
    amounts[transaction->source.String()][transaction->itemId.String()] += transaction->amount.value_or(0);
}

List<ModuleTemplateId> SimulatedPlayer::Skeletons() {
    List<ModuleTemplateId> skeletons = Empty;
    for (const Owned<RobotSaveData>& robot : Robots().robots) skeletons.Add(robot->skeletonModuleId);
    return skeletons;
}

void SimulatedPlayer::PassMinutes(int minutes) {
    StartClock(Now() + kMinute * minutes);
    Tick();
}

// Fights

bool SimulatedPlayer::HasEnergy() { return Config().globalOptions->sagaChallengePrice->IsEnough(*this); }

FightSeeds SimulatedPlayer::NextSeeds() {
    const auto seed = [this] { return static_cast<std::int32_t>(_random()); };
    return {.battle = seed(), .ai = seed()};
}

FightSides SimulatedPlayer::CreateSides() const {
    return {.squad = Squad(), .level = {}, .player = habits.playsWell ? PlayWell : nullptr};
}

SimulatedFight SimulatedPlayer::RunFight(FightSides sides, GameMode mode) {
    const auto seen = std::make_shared<CountingPresentation>();
    const SimulatedFight fight = FightSimulation(std::move(sides), Config(), NextSeeds(), seen).Result();
    ReportFight(*seen, mode);
    if (fight.IsWon()) PublishTaskUpdateData(BattleWon{mode, RobotsCount::Any});
    playerTotals.defeats += !fight.IsWon();
    return fight;
}

SimulatedFight SimulatedPlayer::RunFight(LevelContainer level, GameMode mode) {
    FightSides sides = CreateSides();
    sides.level = std::move(level);
    return RunFight(std::move(sides), mode);
}

void SimulatedPlayer::ReportFight(const CountingPresentation& seen, GameMode mode) {
    PublishTaskUpdateData(BattleStarted{mode});
    for (int i = 0; i < seen.kills; ++i) PublishTaskUpdateData(BattleEnemyKilled{mode, EnemyType::Any});
    for (int i = 0; i < seen.heals; ++i) PublishTaskUpdateData(BattleHealAbilityUsed{mode});
    for (int i = 0; i < seen.attacks; ++i) PublishTaskUpdateData(BattleAttackAbilityUsed{mode, EnemyType::Any});
    PublishTaskUpdateData(BattleDamageDealt{mode, EnemyType::Any, TaskModuleType::Any, static_cast<int>(seen.damage)});
    PassMinutes(2); // the length of a fight with its screens
    ++playerTotals.fights;
}

bool SimulatedPlayer::Fight(int levelIndex) {
    const MapSectorType sector = GetCurrentMapType();
    const LevelContainer level = ToLevelContainer(LevelOf(sector, levelIndex), GetCurrentMapDifficulty());
    const List<Poly<PlayerReward>> pay =
        ToMetaRewards(CalculateRewards(level.rewardsForWin, IsFirstCompletion(levelIndex)));
    CampaignLevelTerms terms;
    terms.sectorType = sector;
    terms.levelIndex = levelIndex;
    terms.difficulty = GetCurrentMapDifficulty();
    terms.rewardsOneStar = terms.rewardsTwoStars = terms.rewardsThreeStars = pay;
    terms.rewardsDefeat = ToMetaRewards(CalculateDefeatRewards(level.rewardsForDefeat));
    terms.opponentPower = level.power;
    Do(StartPveBattleAction(terms, Skeletons()));

    const bool isFirst = IsFirstCompletion(levelIndex);
    const int before = GetCurrentMapTotalProgress(terms.difficulty);
    const SimulatedFight fight = RunFight(level, GameMode::Saga);
    Do(FinishPveBattleAction(fight.IsWon(), fight.IsWon() ? std::max(1, fight.stars) : 0));
    const int after = GetCurrentMapTotalProgress(terms.difficulty);
    for (const MilestoneReward* milestone :
         GetCrossedMilestones(*GetMilestones(sector, terms.difficulty), after, after - before)) {
        List<Poly<PlayerReward>> rewards = Empty;
        for (const CurrencyData& reward : milestone->rewards) rewards.Add(ToMetaReward(reward.type, reward.amount));
        Do(ClaimMapProgressRewardAction(rewards, RewardSource{.source = "map_rewards"}));
    }
    playerTotals.levels += isFirst && fight.IsWon();
    return fight.IsWon();
}

void SimulatedPlayer::GoTo(MapSectorType sector, LevelDifficulty difficulty) {
    if (GetCurrentMapType() != sector) Do(AssignCurrentMapSectorAction(sector));
    if (GetCurrentMapDifficulty() != difficulty) Do(AssignLocationDifficultyAction(sector, difficulty));
}

// Repeats a level that the squad wins safely: one that lacks stars if there is any, otherwise the one that pays the
// most Vettle.
void SimulatedPlayer::Repeat() {
    const double maxPower = TotalPower() * 0.8;
    std::pair<bool, int> best; // whether stars are missing, and the Vettle
    int level = 0;
    std::pair<MapSectorType, LevelDifficulty> where;
    for (const MapSectorStaticData& sector : GetMapStaticData().sectors)
        for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>())
            for (int i = 1; i <= sector.maxLevels; ++i) {
                const int stars = GetMapLevelProgress(sector.mapSectorType, difficulty, i);
                if (stars == 0) continue;
                const LevelContainer data = ToLevelContainer(LevelOf(sector.mapSectorType, i), difficulty);
                const LevelPayment pay = CalculateRewards(data.rewardsForWin, false);
                const int* const vettle = pay.Find(CurrenciesType::Vettle);
                const std::pair worth{stars < MAX_STARS_PER_LEVEL, vettle ? *vettle : 0};
                if (worth <= best || (level > 0 && data.power > maxPower)) continue;
                best = worth, level = i;
                where = {sector.mapSectorType, difficulty};
            }
    GoTo(where.first, where.second);
    playerTotals.lostRepeats += !Fight(level);
    ++playerTotals.repeats;
}

// Returns the next level of each unlocked sector and difficulty, and the next room of each unlocked tower.
std::vector<SimulatedPlayer::Goal> SimulatedPlayer::FindGoals() {
    std::vector<Goal> goals;
    for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>())
        for (const MapSectorStaticData& sector : GetMapStaticData().sectors) {
            const MapSectorType type = sector.mapSectorType;
            if (!IsPreviousEpisodeCompleted(type) || !IsDifficultyUnlocked(difficulty, type)) continue;
            int next = 1;
            while (next <= sector.maxLevels && GetMapLevelProgress(type, difficulty, next) > 0) ++next;
            if (next > sector.maxLevels) continue;
            goals.push_back({.name = Format("{0} {1} {2}", type, ToName(difficulty), next),
                             .power = ToLevelContainer(LevelOf(type, next), difficulty).power,
                             .fight = [this, type, difficulty, next] {
                                 GoTo(type, difficulty);
                                 return Fight(next);
                             }});
        }
    for (const TowerConfig* tower : GetTowers(Config())) {
        const TowerId& id = tower->towerId;
        if (IsIgnored(OptionalFeature::Towers) || !GetTowerAvailability(*this, id).isUnlocked ||
            IsTowerCompleted(*this, id))
            continue;
        const ITowerRoomConfig* const room = FindTowerRoom(Config(), id, GetCurrentTowerRoom(*this, id));
        goals.push_back({.name = Format("{0} {1}", id, room->RoomIdValue()), .power = room->power, .fight = [=, this] {
                             Do(StartTowerBattleAction(tower->towerId, room->RoomIdValue(), Skeletons()));
                             const bool isWon = RunFight(ToLevel(*room), ToTask(tower->roomsSource)).IsWon();
                             Do(FinishTowerBattleAction(isWon));
                             playerTotals.rooms += isWon;
                             return isWon;
                         }});
    }
    return goals;
}

// Tries the weakest goal. Skips a goal that the player lost, until the next day or until the squad has become stronger.
bool SimulatedPlayer::FightForGoal() {
    const int power = TotalPower(), today = static_cast<int>(Days());
    const double maxPower = power * (habits.playsWell ? 1.15 : 1.02);
    std::vector<Goal> goals = FindGoals();
    std::erase_if(goals, [&](const Goal& goal) {
        const auto lost = _defeats.find(goal.name);
        return goal.power > maxPower ||
               (lost != _defeats.end() && lost->second.day == today && power < lost->second.power * 1.03);
    });
    if (goals.empty()) return false;
    const Goal& goal = *std::ranges::min_element(goals, {}, &Goal::power);
    FightHistory& fight = fightHistory[goal.name];
    ++fight.attempts;
    if (goal.fight()) {
        fight.power = power;
        fight.day = Days();
    } else {
        ++fight.defeats;
        _defeats[goal.name] = {.power = power, .day = today};
    }
    return true;
}

void SimulatedPlayer::Visit(ModelDuration absence) {
    StartClock(Now() + absence);
    for (int tick = 0; tick < 100; ++tick) Tick(); // each tick recharges a currency only once
    const auto progress = [this] {
        return playerTotals.levels + playerTotals.rooms + playerTotals.levelUps + playerTotals.ranks;
    };
    const int before = progress();
    for (Collect(); HasEnergy(); Improve())
        if (!FightForGoal()) Repeat();
    Collect();
    playerTotals.idleVisits += progress() == before;
}

void SimulatedPlayer::VisitOn(double day) {
    const auto absence = std::llround((day - Days()) * static_cast<double>(kDay.milliseconds));
    Visit(ModelDuration{std::max<std::int64_t>(absence, 0)});
}

int SimulatedPlayer::LevelsWon() const {
    int won = 0;
    for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>()) won += LevelsWon(difficulty);
    return won;
}

int SimulatedPlayer::LevelsWon(LevelDifficulty difficulty) const {
    int won = 0;
    for (const MapSectorStaticData& sector : GetMapStaticData().sectors)
        for (int level = 1; level <= sector.maxLevels; ++level)
            won += GetMapLevelProgress(sector.mapSectorType, difficulty, level) > 0;
    return won;
}

int SimulatedPlayer::TowerRoomsWon() const {
    int won = 0;
    for (const Owned<TowerSaveData>& tower : Towers().towers) won += tower->lastCompletedRoomIndex + 1;
    return won;
}

} // namespace vettle
