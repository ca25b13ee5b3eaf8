// Plays the campaign as a new player does after the tutorial, without a screen: he fights the next level, and after a
// defeat he equips, builds and levels up what he can, then tries again or repeats a level for its pay. He knows only
// what a screen shows and gets nothing that a player could not get.
#pragma once

#include "Gameplay/Battles/FightSimulation.h"
#include "Services/Map/Campaign.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Server/OperationsPlan.h"

#include <random>

namespace vettle {

struct BlueprintSaveData;
struct RecipeCondition;

struct GameContent {
    static const GameContent& Get(); // read once

    std::shared_ptr<const SharedGameConfig> config;
    std::shared_ptr<const OperationsPlan> operations;
    std::shared_ptr<StaticDataFiles> data;
};

struct LevelStory { // how one level went
    int attempts = 0;
    int defeats = 0;
    int power = 0;   // of the squad that won
    int minutes = 0; // of waiting before that
    int stars = 0;
};

class SimulatedPlayer : public PlayerModel, public Campaign {
public:
    explicit SimulatedPlayer(int seed);

    // False when he gives up: he has played for so many days, or the difficulty is still locked.
    bool PlaySector(MapSectorType sector, int maxDays, int lastLevel = 99,
                    LevelDifficulty difficulty = LevelDifficulty::Easy);

    // Looks in after so long an absence, takes what has come in, spends it and fights until his energy is gone.
    void Visit(ModelDuration absence);

    std::map<std::pair<MapSectorType, int>, LevelStory> story;
    int fights = 0, defeats = 0; // wherever they were
    int stepsMissing = 0;        // moments in which there was nothing to do and nothing to wait for
    int TotalPower() const;
    RobotContainers Squad() const;
    bool Improve(); // all that he can afford
    double Days() const;
    int LevelsWon() const; // each counts at each difficulty
    int TowerRoomsWon() const;

    const MapData& GetMapData() const override;
    const MapStaticData& GetMapStaticData() const override { return GameContent::Get().data->Get<MapStaticData>(); }
    const MapInfoStaticData& GetMapInfo() const override { return GameContent::Get().data->Get<MapInfoStaticData>(); }

private:
    template <class Action> ActionOutcome Try(const Action& action); // which he may not be able to pay
    template <class Action> void Do(const Action& action);           // throws when it is refused
    void WinTutorialLevels(int count, const ModuleTemplateId& skeleton);
    void OpenLetters();
    void Equip();
    void BuildRobots();
    std::vector<const ModuleSaveData*> WornModules();
    const BlueprintSaveData* FindForRecipe(const ModuleSaveData& module, const RecipeCondition& condition);
    bool LevelUpOnce();
    bool RankUpOnce();
    bool Fight(int level);
    SimulatedFight FightOut(const LevelContainer& level);
    bool PlayOnce(bool hasLost); // whether he has lost now
    bool ClimbTower();           // false: no room is open that he could win
    bool GoWhereALevelIsLeft();
    void Collect();
    void CollectTrophyRoad();
    void CollectIdleIncome();
    void OpenChests();
    bool HasEnergy();
    bool WaitForEnergy();
    int LevelToRepeat() const;

    std::mt19937 _random;
    EpochTime _start;
};

} // namespace vettle
