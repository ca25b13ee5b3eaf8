// Plays as somebody does who has just finished the tutorial, without a screen: he fights, equips, builds and levels up
// what he can, takes what the game offers, and spends it with care. He knows only what a screen shows and gets nothing
// that a player could not get. He looks before he taps, so whatever the game refuses him is an error.
#pragma once

#include "Services/Map/Campaign.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "Simulation/SimulatedFights.h"
#include "Simulation/SimulatedServer.h"

#include <random>

namespace vettle {

struct BlueprintSaveData;
struct BossFightEventModel;
struct DayByDayEventModel;
struct ITowerRoomConfig;
struct RecipeCondition;
struct RobotSaveData;
struct SeasonPassEventModel;
struct TLEChestEventModel;

struct GameContent {
    static const GameContent& Get(); // read once

    std::shared_ptr<const SharedGameConfig> config;
    std::shared_ptr<const GameConfigBase> server;
    std::shared_ptr<const OperationsPlan> operations;
    std::shared_ptr<StaticDataFiles> data;
};

struct FightStory { // how it went until it was won
    int attempts = 0;
    int defeats = 0;
    int power = 0;  // of the squad that won
    double day = 0; // on which it was won; none before
};

// What he has done so far. The difference of two of them tells what a visit or a day had to offer.
struct SimulatedDeeds {
    int fights = 0, defeats = 0;
    int repeats = 0, lostRepeats = 0; // of what he had won before, for pay
    int levels = 0, rooms = 0;        // won for the first time
    int levelUps = 0, ranks = 0;      // of modules
    int artifactLevels = 0;
    int chests = 0, claims = 0;
    int idleVisits = 0; // that brought neither a new victory nor a better module
};

LevelContainer ToLevel(const ITowerRoomConfig& room);

// What he can do without. Of events the boss is one.
VETTLE_ENUM(Pastime, Artifacts = 0, Towers, League, Boss, Events, Vuvo);

struct Habits {
    // Steers each blow, takes levels back from what nobody wears, and spends his Vuvo where they bring most. Who does
    // not lets the robots fight alone.
    bool playsWell = false;
    std::set<Pastime> without = {};
};

class SimulatedPlayer : public PlayerModel, public Campaign, private MessageReceiver {
public:
    explicit SimulatedPlayer(int seed);

    // Looks in after so long an absence, takes what has come in, spends it and fights until his energy is gone.
    void Visit(ModelDuration absence);
    void VisitOn(double day);       // since his start
    void Buy(const OfferId& offer); // with money

    std::map<std::string, FightStory> story; // by level or room: "Junkyard Easy 4", "Rock 10"
    SimulatedDeeds deeds;
    Habits habits;
    std::map<std::string, int> refusals;                                        // which he expected, by action
    using Amounts = std::map<std::string, std::map<std::string, std::int64_t>>; // by source, then by what it is
    Amounts income, spending;
    int TotalPower() const;
    RobotContainers Squad() const;
    std::vector<RobotContainers> LeagueOpponents(); // in his division. None before he has reached it
    void Improve();                                 // all that he can afford
    double Days() const;
    int LevelsWon() const; // each counts at each difficulty
    int LevelsWon(LevelDifficulty difficulty) const;
    int TowerRoomsWon() const;

    const MapData& GetMapData() const override;
    const MapStaticData& GetMapStaticData() const override { return GameContent::Get().data->Get<MapStaticData>(); }
    const MapInfoStaticData& GetMapInfo() const override { return GameContent::Get().data->Get<MapInfoStaticData>(); }

private:
    struct Goal { // something that he has not won yet
        std::string name;
        int power = 0;
        std::function<bool()> fight;
    };

    bool DoesWithout(Pastime pastime) const { return habits.without.contains(pastime); }
    void Do(const Poly<PlayerActionRoot>& action); // throws when it is refused
    // False: refused for that reason. Any other one throws.
    bool Try(const Poly<PlayerActionRoot>& action, ActionOutcome expected);
    bool HasOrBuys(const Poly<MetaResourceBase>& resource, int amount); // what is missing, for Vuvo
    void Receive(std::type_index type, const void* message) override;
    void WinTutorialLevels(int count, const ModuleTemplateId& skeleton);
    List<ModuleTemplateId> Skeletons();
    void PassMinutes(int minutes);

    // Workshop
    void Equip();
    void BuildRobots();
    void Dress(const RobotSaveData& robot, std::set<std::string>& used);
    int PowerOf(const ModuleSaveData& module);
    std::vector<const ModuleSaveData*> WornModules();
    std::vector<const ModuleSaveData*> ModulesToGrow();
    BlueprintSaveData* FindForRecipe(const ModuleSaveData& module, const RecipeCondition& condition,
                                     std::map<std::string, int>& given);
    bool LevelUpOnce();
    bool RankUpOnce();
    void ResetWhatNobodyWears();
    void WearArtifacts();
    bool GrowArtifactOnce();

    // Fights
    bool Fight(int level);
    FightSeeds NextSeeds();
    FightSides OurSide() const;
    SimulatedFight FightOut(FightSides sides, GameMode mode);
    SimulatedFight FightOut(LevelContainer level, GameMode mode);
    void Report(const CountingPresentation& seen, GameMode mode);
    bool TryGoal(); // false: there is none that he could reach
    std::vector<Goal> FindGoals();
    void GoTo(MapSectorType sector, LevelDifficulty difficulty);
    void Repeat(); // what pays best
    bool HasEnergy();

    // What the game offers
    void Collect();
    void OpenLetters();
    void CollectTrophyRoad();
    void CollectIdleIncome();
    void OpenChests();
    void TakeFreeOffers();
    void BuyVettle();
    void RecycleBlueprints();
    void TakePartInEvents();
    void TakePart(DayByDayEventModel& event);
    void TakePart(SeasonPassEventModel& season);
    void TakePart(BossFightEventModel& boss);
    void FightBossOnce(BossFightEventModel& boss);
    void TakePart(TLEChestEventModel& chest);
    void FightInLeague();
    void FightOpponent(int participant);

    std::mt19937 _random;
    EpochTime _start;
    std::map<std::string, int> _lostWith; // power, by goal
    std::map<std::tuple<std::string, int, int>, int> _powers;
    std::optional<SimulatedServer> _server;
};

} // namespace vettle
