#pragma once

#include "Gameplay/Battles/BattleTeam.h"
#include "Services/StaticData/BattleData.h"

namespace vettle {

class SharedGameConfig;

enum class EnemyLayout { Default, Big, Boss }; // places for three small enemies, for fewer or large ones, or for a boss

// The enemy's side, with the waves of the level.
class EnemyTeam : public BattleTeam {
public:
    explicit EnemyTeam(Battle& battle) : BattleTeam(battle, Team::Enemy) {}

    EnemyLayout layout{};
    Event<> onWaveChanged; // a later wave has arrived
    Event<> onEnemyKilled;
    Event<> onBossKilled;

    int WaveIndex() const { return _waveIndex; } // starts at 0
    int MaxWaves() const;
    bool IsNextWaveExists() const { return _waveIndex + 1 < MaxWaves(); }

    void SpawnWave();
    void AnnounceNextWave(); // makes the next wave the current one

    // While the player chooses robots
    void PreviewNextWave() { Preview(std::min(_waveIndex + 1, MaxWaves())); }
    void PreviewPreviousWave() { Preview(std::max(_waveIndex - 1, 0)); }
    void DestroyPreview() { RemoveAll(); }

    // the targets of the chosen ability, from the front on
    Units GetRobotsForAttack(const Units& opponents, int distance) const;

    int GetTeamPower() const override;
    std::string GetRobotAnalyticsDescription(const Unit* unit) const override;
    bool IsDefeated() const override;
    void OnSpawnRobots() override;
    void RefreshUnits() override;
    void RemoveDestroyed(const UnitPtr& unit) override;
    void HandleOpponentAbilitySelected(const Unit& robot, const AbilityContainer& selected) override;
    void Reset() override { _waveIndex = 0; }
    bool IsStartDelayEnabled() const override { return true; }

protected:
    virtual void SpawnWaveRobots();
    void Spawn(UnitParameters parameters); // does nothing if there is no place left

private:
    void Preview(int waveIndex);
    EnemyLayout ChooseLayout(const List<UnitLevelData>& wave) const;

    int _waveIndex = 0;
    int _unitsIndex = 0; // the next free place
};

// Creates the robot of an enemy, as strong as its level demands. Null if the configuration has no such enemy.
std::shared_ptr<RobotContainer> CreateEnemyRobot(const UnitLevelData& entry, const SharedGameConfig& config);

} // namespace vettle
