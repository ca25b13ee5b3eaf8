// What happens on the screen and in battles, one struct for each event. What happens to the player comes from the
// progression event hub.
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

// What a battle has brought. All of it is null when there is nothing.
struct BattleRewards {
    List<Poly<PlayerReward>> rewards;
    Owned<TournamentBattleResult> tournament; // of the league, with its rewards in it
    bool isEndedByServer = false;             // the player was away for too long
};

namespace EventType {

using UnitPtr = std::shared_ptr<Unit>;

// A battle, from its choice of robots to its end

struct OnInitializeHUD { // when the battle stands on the scene, and again when the fight begins
    std::shared_ptr<Battle> battle;
    bool isAutoplayVisible = false;
};
struct OnSelectUnit { // the player puts a robot into his squad, or takes it out
    bool state = false;
    Text id; // of the robot
    int index = 0;
    bool keepPositions = false;
    bool tutorial = false;
};
struct OnStartBattle { // the fight begins, or is skipped
    bool isSkipped = false;
};
struct OnUnitsUpdated { // somebody has come to a side or left it
    std::vector<UnitPtr> units;
    Team team{};
};
struct OnNextWave {
    int wave = 1; // counted from 1
    int maxWave = 1;
    bool isFirstWave = false;
};
struct OnNextRound { // not at the first one
    int round = 2;
};
struct OnChangeTurn {
    UnitPtr robot;
};
struct OnSkillUpdate { // whether the player may choose an ability
    bool state = false;
    bool isAutoMove = false; // the robot fights by itself
};
struct OnSkillUsed {
    const AbilityStaticData* abilityStaticData = nullptr; // null if nobody has drawn it
};
struct OnStartAttack {};
struct OnEndAttack {};
struct OnBattleEffectUpdate { // a skill is being shown, so the HUD steps aside
    bool state = false;       // true when that is over
};
struct BattleMovesCountUpdated {
    int movesCountLeft = 0;
    float movesPercentLeft = 1; // a share, up to 1
};
struct OnAutobattleUpdate { // the player's switch
    bool isOn = false;
};
struct OnEnemyKilled {};
struct OnBossKilled {};
struct OnVictory {
    int progress = 0; // stars: 3, less one for each lost robot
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

// A finger on a fighter

struct OnClickedUnit {
    Text id; // of the unit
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
    std::optional<std::string> title; // in the player's language
};
struct OnBackToLocalMap {};
struct OnLockedSectorPressed {
    MapSectorType sector{};
};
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
