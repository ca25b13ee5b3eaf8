// The events of screens and battles, one struct for each. Changes of the player model are published by
// `ProgressionEventHub`.
#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class Battle;
class RobotContainer;
class Unit;
struct AbilityStaticData;
struct PlayerReward;
struct TournamentBattleResult;
enum class GachaChestDropType : std::int32_t;

struct BattleRewards {
    List<Poly<PlayerReward>> rewards;         // null after a boss fight, or if the result was not recorded
    Owned<TournamentBattleResult> tournament; // the result of a league battle, including its rewards
    bool isEndedByServer = false;             // the player was away for too long
};

namespace EventType {

using UnitPtr = std::shared_ptr<Unit>;

// Battles, from the selection of robots to the result

struct OnInitializeHUD { // raised when the battle's scene is ready, and again when the fight begins
    std::shared_ptr<Battle> battle;
    bool isAutoplayVisible = false;
};
struct OnSelectUnit { // the player adds a robot to the team (`state` is true) or removes it
    bool state = false;
    Text id; // the robot's id
    int index = 0;
    bool keepPositions = false;
    bool tutorial = false;
};
struct OnStartBattle { // the fight begins or is skipped
    bool isSkipped = false;
};
struct OnUnitsUpdated { // a unit has joined or left a team
    std::vector<UnitPtr> units;
    Team team{};
};
struct OnNextWave {
    int wave = 1; // counted from 1
    int maxWave = 1;
    bool isFirstWave = false;
};
struct OnNextRound { // not raised for the first round
    int round = 2;
};
struct OnChangeTurn {
    UnitPtr robot;
};
struct OnSkillUpdate { // `state`: the player can choose an ability
    bool state = false;
    bool isAutoMove = false; // the robot fights automatically
};
struct OnSkillUsed {
    const AbilityStaticData* abilityStaticData = nullptr; // null: the ability has no visual data
};
struct OnStartAttack {};
struct OnEndAttack {};
struct OnBattleEffectUpdate { // a skill animation covers the scene, so the HUD is hidden
    bool state = false;       // true: the animation is over
};
struct BattleMovesCountUpdated {
    int movesCountLeft = 0;
    float movesPercentLeft = 1; // from 0 to 1
};
struct OnAutobattleUpdate { // the player has switched automatic fighting on or off
    bool isOn = false;
};
struct OnEnemyKilled {};
struct OnBossKilled {};
struct OnVictory {
    int progress = 0; // in stars: 3 minus the number of lost robots
    bool isOutOfMoves = false;
    BattleRewards rewards;
};
struct OnDefeat {
    bool isOutOfMoves = false;
    BattleRewards rewards;
};
struct OnRetreat {
    BattleRewards rewards;
};

// Taps on units

struct OnClickedUnit {
    Text id; // the unit's id
    std::shared_ptr<RobotContainer> robotContainer;
};
struct OnClickedUnitEffectsBar {
    UnitPtr unit;
};
struct OnClickedUnitRemove {
    UnitPtr unit;
};

// Scenes, maps and towers

struct OnSceneLoaded {
    SceneName sceneName{};
};
struct OnMainMapUpdateType {
    MapSectorType state{};
    std::optional<std::string> title; // already translated
};
struct OnBackToLocalMap {};
struct OnGlobalDifficultyStateChanged {
    std::optional<bool> opened;
};
struct OnGlobalMapReady {};
struct OnLocalMapReady {};
struct OnTowerRoomChanged {
    TowerId towerId;
    int roomIndex = 0;
    int roomId = 0;
    std::optional<int> waveIndex;
};

// The workshop

struct WorkshopBackgroundAnimationLoaded {};
struct OnGachaChestDrop {
    GachaChestDropType type{};
};
struct OnTLEGachaChestDrop {
    GachaChestDropType type{};
};

} // namespace EventType
} // namespace vettle
