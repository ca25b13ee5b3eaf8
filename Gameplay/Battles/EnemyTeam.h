#pragma once

#include "Gameplay/Battles/BattleTeam.h"
#include "Services/StaticData/BattleData.h"

namespace vettle {

class SharedGameConfig;

enum class EnemyLayout { Default, Big, Boss }; // how the enemies' places lie: small ones, big or few ones, a boss

// The other side: one wave after another, as the level has them.
class EnemyTeam : public BattleTeam {
public:
    explicit EnemyTeam(Battle& battle) : BattleTeam(battle, Team::Enemy) {}

    EnemyLayout layout{};
    Event<> onWaveChanged; // a later wave stands there
    Event<> onEnemyKilled;
    Event<> onBossKilled;

    int WaveIndex() const { return _waveIndex; } // counted from 0
    int MaxWaves() const;
    bool IsNextWaveExists() const { return _waveIndex + 1 < MaxWaves(); }

    void SpawnWave();
    void AnnounceNextWave(); // the next one is the current one from now on

    // While the player chooses his robots
    void PreviewNextWave() { Preview(std::min(_waveIndex + 1, MaxWaves())); }
    void PreviewPreviousWave() { Preview(std::max(_waveIndex - 1, 0)); }
    void DestroyPreview() { RemoveAll(); }

    Units GetRobotsForAttack(const Units& opponents, int distance) const; // by the chosen ability, the front ones first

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
    void Spawn(UnitParameters parameters); // where there still is room

private:
    void Preview(int waveIndex);
    EnemyLayout LayoutOf(const List<UnitLevelData>& wave) const;

    int _waveIndex = 0;
    int _unitsIndex = 0; // the next free place
};

// A robot of the level's kind, as strong as that level makes it. Null if the configuration doesn't know it.
std::shared_ptr<RobotContainer> CreateEnemyRobot(const UnitLevelData& entry, const SharedGameConfig& config);

} // namespace vettle
