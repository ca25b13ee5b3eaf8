// A player who has just finished the tutorial, simulated without a screen. The player fights, equips robots, builds and
// levels up modules, claims rewards and spends carefully, and uses only information that the screens show. The player
// checks the conditions before each action, so an unexpected refusal is an error.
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
    static const GameContent& Get(); // loaded at the first call

    std::shared_ptr<const SharedGameConfig> config;
    std::shared_ptr<const GameConfigBase> server;
    std::shared_ptr<const OperationsPlan> operations;
    std::shared_ptr<StaticDataFiles> data;
};

struct FightHistory { // The attempts until the first victory
    int attempts = 0;
    int defeats = 0;
    int power = 0;  // of the squad that won
    double day = 0; // of the victory; 0: not won yet
};

// Totals since the player's start. The difference between two copies shows what happened in between.
struct SimulatedTotals {
    int fights = 0, defeats = 0;
    int repeats = 0, lostRepeats = 0; // fights that the player had won before, repeated for their rewards
    int levels = 0, rooms = 0;        // won for the first time
    int levelUps = 0, ranks = 0;      // of modules
    int artifactLevels = 0;
    int chests = 0, claims = 0;
    int idleVisits = 0; // visits that brought neither a new victory nor a better module
};

LevelContainer ToLevel(const ITowerRoomConfig& room);

// Features that a simulated player can ignore. `Events` includes the boss.
VETTLE_ENUM(OptionalFeature, Artifacts = 0, Towers, League, Boss, Events, Vuvo);

struct Habits {
    // Controls each turn of the robots, resets the levels of unused modules, and spends Vuvo where they help most. If
    // false, the robots fight automatically.
    bool playsWell = false;
    std::set<OptionalFeature> ignoredFeatures = {};
};

class SimulatedPlayer : public PlayerModel, public Campaign, private MessageReceiver {
public:
    explicit SimulatedPlayer(int seed);

    // Passes the time of the absence, claims what has accumulated, spends it, and fights until the energy is used up.
    void Visit(ModelDuration absence);
    void VisitOn(double day);       // days since the player's start
    void Buy(const OfferId& offer); // with real money

    std::map<std::string, FightHistory> fightHistory; // by level or room: "Junkyard Easy 4", "Rock 10"
    SimulatedTotals playerTotals;
    Habits habits;
    std::map<std::string, int> refusals;                                        // number of expected refusals by action
    using Amounts = std::map<std::string, std::map<std::string, std::int64_t>>; // by source, then by item
    Amounts income, spending;
    int TotalPower() const;
    RobotContainers Squad() const;
    // of the player's division; empty if the player has not unlocked the league
    std::vector<RobotContainers> LeagueOpponents();
    void Improve(); // buys all affordable improvements
    double Days() const;
    int LevelsWon() const; // each difficulty counts separately
    int LevelsWon(LevelDifficulty difficulty) const;
    int TowerRoomsWon() const;

    const MapData& GetMapData() const override;
    const MapStaticData& GetMapStaticData() const override { return GameContent::Get().data->Get<MapStaticData>(); }
    const MapInfoStaticData& GetMapInfo() const override { return GameContent::Get().data->Get<MapInfoStaticData>(); }

private:
    struct Goal { // a level or room that the player has not won yet
        std::string name;
        int power = 0;
        std::function<bool()> fight;
    };
    struct Defeat {
        int power = 0; // of the squad that lost
        int day = 0;   // since the player's start
    };

    bool IsIgnored(OptionalFeature feature) const { return habits.ignoredFeatures.contains(feature); }
    void Do(const Poly<PlayerActionRoot>& action); // throws if the action is refused
    // Returns false if the action is refused for the expected reason. Throws if it is refused for another one.
    bool Try(const Poly<PlayerActionRoot>& action, ActionOutcome expected);
    bool TryProvide(const Poly<MetaResourceBase>& resource, int amount); // buys missing resources with Vuvo
    void Receive(std::type_index type, const void* message) override;
    void WinTutorialLevels(int count, const ModuleTemplateId& skeleton);
    List<ModuleTemplateId> Skeletons();
    void PassMinutes(int minutes);

    // Workshop
    void Equip();
    void BuildRobots();
    bool EquipOnce(const RobotSaveData& robot);
    int PowerOf(const std::vector<ModuleSaveData>& modules) const; // of a robot without artifacts and squad
    std::vector<const ModuleSaveData*> FindEquippedModules();
    std::vector<const ModuleSaveData*> FindModulesToUpgrade();
    BlueprintSaveData* FindBlueprintForRecipe(const ModuleSaveData& module, const RecipeCondition& condition,
                                              std::map<std::string, int>& given);
    bool LevelUpOnce();
    bool RankUpOnce();
    void ResetUnusedModules();
    void EquipArtifacts();
    bool UpgradeArtifactOnce();

    // Fights
    bool Fight(int level);
    FightSeeds NextSeeds();
    FightSides CreateSides() const;
    SimulatedFight RunFight(FightSides sides, GameMode mode);
    SimulatedFight RunFight(LevelContainer level, GameMode mode);
    void ReportFight(const CountingPresentation& seen, GameMode mode);
    bool FightForGoal(); // returns false if no goal is within reach
    std::vector<Goal> FindGoals();
    void GoTo(MapSectorType sector, LevelDifficulty difficulty);
    void Repeat(); // fights again in a level that the player has won
    bool HasEnergy();

    // Rewards and offers
    void Collect();
    void OpenMails();
    void CollectTrophyRoad();
    void CollectIdleIncome();
    void OpenChests();
    void TakeFreeOffers();
    void BuyVettle();
    void RecycleBlueprints();
    void ParticipateInEvents();
    void ParticipateIn(DayByDayEventModel& event);
    void ParticipateIn(SeasonPassEventModel& season);
    void ParticipateIn(BossFightEventModel& boss);
    void FightBossOnce(BossFightEventModel& boss);
    void ParticipateIn(TLEChestEventModel& chest);
    void FightInLeague();
    void FightOpponent(int participant);

    std::mt19937 _random;
    EpochTime _start;
    std::map<std::string, Defeat> _defeats; // the last one of each goal
    std::optional<SimulatedServer> _server;
};

} // namespace vettle
