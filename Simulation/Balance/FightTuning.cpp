// Finds levels for the enemies of the campaign and the towers. Simulated players visit the game three times a day and
// meet each fight on its planned day. The levels are set so that the planned share of these players wins at the first
// try.
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Loop.h"
#include "Platform/Values/Format.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Towers/Towers.h"
#include "Simulation/Balance/Balance.h"
#include "Simulation/Balance/EvenPower.h"
#include "Simulation/Balance/FightNumbers.h"
#include "Simulation/SimulatedMonth.h"

namespace vettle {
namespace {

// Planned share of victories at the first try, by the number of the level or room.
constexpr std::array kVictoryShares{0.95, 0.9, 0.85, 0.9, 0.8, 0.6, 0.9, 0.8, 0.55, 0.85, 0.75, 0.5};
constexpr std::array kTowerVictoryShares{0.95, 0.9, 0.85, 0.8, 0.85, 0.8, 0.85, 0.8, 0.7, 0.4};
constexpr int kHighestLevel = 99; // of an enemy
constexpr int kUnreachablePower = 1'000'000'000;

constexpr char kLevelsFile[] = "Content/Data/LevelStaticData.json";

struct TunedFight {
    std::string name;
    std::string file; // its path below the game's folder
    std::string key;  // in this file, as in `FightNumbers`
    double day = 0;   // on which the players meet the fight
    double victoryShare = 0;
    std::vector<int*> levels; // of the enemies
    int* power = nullptr;
    std::function<LevelContainer()> make;
};

struct DayRange { // days of the month
    double begin, end;
};

void AddCampaign(std::vector<TunedFight>& fights) {
    using enum LevelDifficulty;
    using enum MapSectorType;
    struct Part {
        LevelDifficulty difficulty;
        MapSectorType sector;
        DayRange days;
    };
    constexpr std::array kParts{Part{Easy, GarageSales, {0.6, 4.5}}, Part{Easy, Downtown, {4.9, 9.3}},
                                Part{Normal, Junkyard, {9, 13.5}},   Part{Normal, GarageSales, {14, 18.5}},
                                Part{Normal, Downtown, {19, 24}},    Part{Hard, Junkyard, {22, 29}},
                                Part{Hard, GarageSales, {31, 50}},   Part{Hard, Downtown, {52, 95}}};
    for (const Part& part : kParts)
        for (int number = 1; number <= 12; ++number) {
            const std::string name = Format("{0}_{1}", part.sector, number);
            auto& level = const_cast<LevelStaticData&>(*GameContent::Get().data->Find<LevelStaticData>(Text(name)));
            const auto [fight, member] = part.difficulty == Hard ? std::pair(&level.hardLevelData, "hardLevelData")
                                         : part.difficulty == Normal
                                             ? std::pair(&level.normalLevelData, "normalLevelData")
                                             : std::pair(&level.easyLevelData, "easyLevelData");
            TunedFight tuned{
                .name = name + " " + std::string(ToName(part.difficulty)),
                .file = kLevelsFile,
                .key = name + "/" + member,
                .day = std::lerp(part.days.begin, part.days.end, (number - 1) / 11.0),
                .victoryShare = kVictoryShares.at(number - 1),
                .levels = {},
                .power = &fight->power,
                .make = [&level, difficulty = part.difficulty] { return ToLevelContainer(level, difficulty); }};
            for (LevelWaveStaticData& wave : fight->waves)
                for (UnitLevelData& enemy : wave.entities) tuned.levels.push_back(&enemy.level);
            fights.push_back(std::move(tuned));
        }
}

// The first rooms of a tower are easy. Players meet its first boss after three or four days and its last boss after
// weeks.
double GetPlannedDay(const std::string& tower, int room, int count) {
    struct Climb {
        double begin, firstBoss, end;
    };
    const std::map<std::string, Climb> climbs{
        {"General", {0.6, 4, 43}}, {"Rock", {5.2, 9, 27}}, {"Paper", {8, 12.5, 35}}, {"Scissor", {11.5, 16, 42}}};
    const Climb& climb = climbs.at(tower);
    if (room <= 10) return std::lerp(climb.begin, climb.firstBoss, (room - 1) / 9.0);
    return std::lerp(climb.firstBoss + 1, climb.end, (room - 11.0) / (count - 11));
}

void AddTowers(std::vector<TunedFight>& fights) {
    const SharedGameConfig& config = *GameContent::Get().config;
    for (const TowerConfig* tower : GetTowers(config)) {
        const std::string id = tower->towerId.String();
        const int count = GetTowerRoomCount(config, tower->towerId);
        for (int index = 0; index < count; ++index) {
            auto& room = const_cast<ITowerRoomConfig&>(*FindTowerRoom(config, tower->towerId, index));
            TunedFight tuned{.name = Format("{0} {1}", id, room.RoomIdValue()),
                             .file = Format("Content/Config/{0}TowerRooms.csv", tower->roomsSource),
                             .key = std::to_string(room.RoomIdValue()),
                             .day = GetPlannedDay(id, index + 1, count),
                             .victoryShare = kTowerVictoryShares.at(index % kTowerVictoryShares.size()),
                             .levels = {},
                             .power = &room.power,
                             .make = [&room] { return ToLevel(room); }};
            for (Owned<TowerWave>& wave : room.waves)
                for (Owned<TowerEnemy>& enemy : wave->enemies)
                    if (enemy) tuned.levels.push_back(&enemy->level);
            fights.push_back(std::move(tuned));
        }
    }
}

void ScaleLevels(const TunedFight& fight, const std::vector<int>& original, double factor) {
    for (std::size_t i = 0; i < original.size(); ++i)
        *fight.levels[i] = std::clamp(static_cast<int>(std::lround((original[i] + 3) * factor)) - 3, 0, kHighestLevel);
}

struct SeenSquad {
    int power = 0;
    RobotContainers robots;
};
using Squads = std::vector<SeenSquad>;

double ShareOfVictories(std::span<const SeenSquad> squads, const TunedFight& fight) {
    int won = 0, fights = 0;
    for (const SeenSquad& squad : squads)
        for (int seed = 1; seed <= 4; ++seed, ++fights)
            won += SimulateFight(squad.robots, fight.make(), *GameContent::Get().config, {seed * 7 + fights, seed})
                       .IsWon();
    return static_cast<double>(won) / fights;
}

void Tune(const Squads& squads, const TunedFight& fight) {
    std::vector<int> original;
    for (const int* level : fight.levels) original.push_back(*level);
    double weak = 0.1, strong = 12;
    for (int step = 0; step < 9; ++step) {
        const double factor = std::sqrt(weak * strong);
        ScaleLevels(fight, original, factor);
        (ShareOfVictories(squads, fight) >= fight.victoryShare ? weak : strong) = factor;
    }
    ScaleLevels(fight, original, weak);
}

// Returns the power that players read before the fight. Null: the squads do not show it.
std::optional<int> MeasurePower(const Squads& squads, const TunedFight& fight, int minSquads) {
    std::vector<FightAttempt> attempts;
    for (int seed = 1; const SeenSquad& squad : squads) {
        const SimulatedFight result =
            SimulateFight(squad.robots, fight.make(), *GameContent::Get().config, {seed * 7, seed});
        attempts.push_back({squad.power, result.IsWon()});
        ++seed;
    }
    const std::optional<int> power = FindEvenPower(attempts, minSquads);
    return power ? std::optional((*power + 25) / 50 * 50) : std::nullopt;
}

void WriteFights(const std::vector<TunedFight>& fights) {
    std::map<std::string, FightNumbersByKey> byFile;
    for (const TunedFight& fight : fights) {
        FightNumbers& numbers = byFile[fight.file][fight.key];
        numbers.power = *fight.power;
        for (const int* level : fight.levels) numbers.enemyLevels.push_back(*level);
    }
    for (const auto& [file, numbers] : byFile) {
        const std::string before = ReadGameFile(file);
        const std::string text =
            file == kLevelsFile ? ReplaceInLevels(before, numbers) : ReplaceInTowerRooms(before, numbers);
        const std::filesystem::path path = GameFile(file);
        if (text != before) DiskFiles(path.parent_path()).Write(path.filename(), text);
        std::printf("%s %s\n", text != before ? "changed  " : "unchanged", file.c_str());
    }
}

} // namespace

void TuneFights(const SimulationSize& size, const FightTuning& tuning) {
    const Loop loop;
    std::vector<TunedFight> fights;
    AddCampaign(fights);
    AddTowers(fights);
    std::erase_if(fights, [&](const TunedFight& fight) { return fight.name.find(tuning.fights) == std::string::npos; });
    if (fights.empty()) throw std::invalid_argument("no fight is called " + tuning.fights);
    std::ranges::sort(fights, {}, &TunedFight::day);
    if (tuning.changesLevels)
        for (const TunedFight& fight : fights) *fight.power = kUnreachablePower;
    SimulatedPlayers players = MakeSimulatedPlayers(size.players, size.firstSeed);
    Squads seen;
    std::vector<double> seenPowers(players.size()); // the last one of each player in `seen`
    auto next = fights.begin();
    SimulateDays(kThreeVisits, players, size.days, [&](double day) {
        Squads now;
        for (const auto& player : players) now.emplace_back(player->TotalPower(), player->Squad());
        for (std::size_t i = 0; i < now.size(); ++i)
            // without this limit, the squads of players who hardly grow would dominate
            if (now[i].power >= seenPowers[i] * 1.03) {
                seenPowers[i] = now[i].power;
                seen.push_back(now[i]);
            }
        for (; tuning.changesLevels && next != fights.end() && next->day <= day; ++next) {
            Tune(now, *next);
            const int weakest = std::ranges::min(now, {}, &SeenSquad::power).power;
            *next->power = MeasurePower(seen, *next, size.players).value_or(weakest); // so that all players try it
        }
    });
    PrintIncome(players, size.days);
    std::erase_if(fights, [&](const TunedFight& fight) {
        const std::optional<int> power = MeasurePower(seen, fight, size.players);
        if (power) *fight.power = *power;
        std::printf("%-24s %s\n", fight.name.c_str(),
                    power ? Format("power {0}", *power).c_str()
                          : "unchanged: nearly all squads are too weak or too strong");
        return !power;
    });
    WriteFights(fights);
}

} // namespace vettle
