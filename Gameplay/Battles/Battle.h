#pragma once

#include "Gameplay/Battles/Autoplay.h"
#include "Gameplay/Battles/BattleAi.h"
#include "Gameplay/Battles/BattleSteps.h"
#include "Gameplay/Battles/BattleSurroundings.h"
#include "Gameplay/Battles/BattleTaskReports.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Gameplay/Battles/PlayerTeam.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

enum class ApplicationState : std::int32_t;
struct BattleModeConfig;
struct BattleOccasion;
struct BattleRewards;
namespace EventType {
struct OnStartBattle;
}

VETTLE_ENUM(BattleEndResult, Victory = 0, Defeat, Retreat, LeftGame);

struct BattleMusic { // whatever is empty does not change
    std::optional<GameSound> music = {};
    std::optional<GameSound> ambience = {};
};

struct BattleStartParams {
    const BattleModeConfig& modeConfig;
    std::int32_t aiSeed = 0;
    bool isPlayerFirstMoveForced = false;          // the player's first robot starts each round
    std::optional<RobotContainers> opponents = {}; // robots made of modules, instead of the level's enemies
};

// A turn-based fight between two sides. It starts with `OnStartBattle`. In the player's turns, the caller uses
// `SelectAbility` and `ClickUnit`. A battle never waits for a clock, only for its presentation, which may answer at
// once.
class Battle : public std::enable_shared_from_this<Battle> {
public:
    Battle(const BattleSurroundings& surroundings, LevelContainer level, const BattleStartParams& params);
    virtual ~Battle();
    Battle(const Battle&) = delete;

    virtual void Initialize(); // needs a shared pointer to this battle
    void Dispose();            // ends the battle without a result, sends nothing, and restores the robots

    const BattleSurroundings outside; // the rest of the game
    EventService& events = outside.events;
    RobotContainers& selectedRobots = outside.selectedRobots; // the player's robots in this battle
    LevelContainer level;
    PlayerTeam player;
    std::unique_ptr<EnemyTeam> enemy;
    Autoplay autoplay;
    BattleTaskReports reporter;

    // Notifies the presentation. An exception there is logged and does not affect the fight.
    template <auto News, class... Values> void Notify(const Values&... values) const {
        try {
            (*outside.presentation.*News)(values...);
        } catch (const std::exception&) {
            LogPresentationError();
        }
    }
    const SharedGameConfig& Config() const { return outside.config; }
    BattleTeam& TeamOf(Team side) { return side == Team::Player ? static_cast<BattleTeam&>(player) : *enemy; }
    bool IsBoss(const Text& robotId) const;

    // The player's turn
    bool isCanTakeAction = true;
    bool isSkillUseInProgress = false;
    bool IsPlayersTurn() const { // true if the player may still choose an action
        return GetState() == FightState::StartTurn && currentRobot->team == Team::Player && isCanTakeAction;
    }
    void SelectAbility(const AbilityPtr& ability);
    void ClickUnit(const UnitPtr& unit, bool isLongTouch = false);
    void SkipTurn();

    // The order of turns
    UnitPtr currentRobot;
    Units roundSequence; // of the current round; a tutorial may change it
    bool IsBattleStarted() const { return _isBattleStarted; }
    bool IsBattleFinished() const { return _isBattleStarted && _isBattleFinished; } // true until `CleanupSession`
    bool IsEffectInAction() const { return _isEffectInAction; }
    int RoundIndex() const { return _roundIndex; } // completed rounds since the wave arrived
    // removes the marks of the active robot and of possible targets, on both sides
    void DisableRobotsMarkers();

    // While this is set, a new state waits for `Proceed`. If another state is entered meanwhile, it replaces the
    // waiting one.
    bool isCanNotProceed = false;
    void Proceed(std::optional<int> turnIndex = {}); // `turnIndex` selects the next robot by its place in the round
    void UpdateState(FightState state);
    FightState GetState() const { return _steps.Current(); }

    // Moves. The skills of both sides count.
    void SetMaxMoveCount(int count);
    int MovesMade() const { return _movesMade; }
    bool IsOutOfMoves() const { return _maxMoveCount && *_maxMoveCount - _movesMade < 1; }

    // The end. Only the first result counts.
    void FinishStartedBattle(BattleEndResult result);
    void Skip(bool isPlayerWinner, const BattleRewards& rewards);
    bool IsSkipped() const { return _isSkipBattle; } // also true after the fight, until the next one starts
    bool IsDraw() const { return _isDraw; }          // the last robots of both sides have fallen together: a defeat
    void OnApplicationQuit();
    virtual BattleEndResult GetLeaveBattleResult() const { return BattleEndResult::Retreat; }
    virtual GameMode GetGameMode() const = 0;
    virtual BattleOccasion GetOccasion() const; // describes the battle for analytics
    virtual BattleMusic GetMusic() const { return {GameSound::BattleMusics, GameSound::BattleAmbience}; }
    virtual bool CanMiss(Team /*attacker*/) const { return true; }

    const AbilityUsedContext* UsedAbility() const { return _usedAbility ? &*_usedAbility : nullptr; }

    Event<UnitPtr> onRobotDestroyed; // the robot is still on its side
    Event<UnitPtr> onEffectComplete; // after its skill was shown
    Event<> onBattleBegun;           // before the first turn, also after each new wave
    Event<UnitPtr, SkillEffectName> onSkillEffectAdded, onSkillEffectRemoved;

    // For the two sides and their units
    void UseAbility(BattleTeam& team, bool isAnnounced);
    void ShowWave();

protected:
    // Differences between the modes
    virtual void OnBattleRunStarted() {}
    virtual void HandleBattleStarted();
    virtual void PrepareBattleTurn() {}
    virtual void UpdateTurnSequence();
    virtual int CountWavesWon(bool isVictory) const { return enemy->WaveIndex() + (isVictory ? 1 : 0); }
    virtual BattleRewards FinishStartedActiveBattle(BattleEndResult result);
    virtual bool ShouldRefreshBestHistoricalSquad() const { return true; }
    virtual void HandleBattleFinished(BattleEndResult result);
    virtual void CleanupSession(); // prepares the scene for another fight
    void ResetBattleFinishedState() { _isBattleFinished = false; }

    List<ModuleTemplateId> GetSelectedSkeletonIds() const;
    int GetProgress() const; // stars: 3, minus one for each lost robot

private:
    void OnStartBattle(const EventType::OnStartBattle& start);
    void OnStartTurn();
    void EndCurrentState();
    Task<> ExecuteAsync(FightState state);
    bool TrySwitchToDisconnectedState();
    void OnAppStateChanged(ApplicationState state);

    // States
    void ExecuteStart();
    Task<> ActivateRobotAsync();
    Task<> CheckDestroyActiveRobotAsync();
    void MakeTurn();
    Task<> ShowSkillAsync();
    Task<> EndTurnAsync();
    Task<> CheckDestroyedAsync();
    Task<> DestroyAsync();
    Task<> CheckDefeatAsync();

    // Steps of the states
    Task<> UseAbilityAsync(BattleTeam* team, bool isAnnounced);
    Task<> TickEffectsAsync(UnitPtr robot, EffectTickTrigger trigger);
    Task<> ApplyEffectsAsync(Units robots);
    Task<> TryPreventAsync(Units robots);
    template <auto Question, class... Values> Task<> Show(Values... values) {
        try {
            return CatchPresentationErrors((*outside.presentation.*Question)(std::move(values)...));
        } catch (const std::exception&) {
            LogPresentationError();
            return outside.presentation->Now();
        }
    }
    Task<> CatchPresentationErrors(Task<> show);
    Task<> CatchPresentationErrorsAsync(Task<> show);
    static void LogPresentationError();
    Task<> ShowPassiveAsync(std::optional<PassivePresentation> show);
    Task<> ShowAllAsync(std::vector<Task<>> shows);
    void Hit(int skillUse);
    void OnSkillUsed(BattleTeam& team);
    Units GetVictimsAndCurrentRobot() const;

    void UpdateTurn();
    void UpdateNeighbors();
    void RefreshSequences();
    void OnUpdateList(const UnitPtr& unit);
    void TryMakePlayerAutoTurn();
    void MakeAiTurn(BattleTeam& team);
    void RaiseMovesUpdated() const;
    bool TrySetBattleFinished() { return !std::exchange(_isBattleFinished, true); }
    void Report(BattleEndResult result);
    void RefreshBestHistoricalSquadData() const;
    void TrackPlayerSetup() const;
    void TrackBattleFinished(BattleEndResult result) const;
    void TrackSkillUsed(const Unit& robot);
    int GetDurationInMilliseconds() const;

    const BattleStartParams _params;
    BattleSteps _steps{[this](FightState state) { return ExecuteAsync(state); }};
    Running _abilityUse;

    Units _victimUnits;
    std::optional<AbilityUsedContext> _usedAbility;
    BattleTeam* _actingTeam = nullptr;
    int _skillUse = 0, _skillUseToHit = 0;
    bool _isEffectInAction = false;

    int _turnIndex = 0;
    int _roundIndex = 0;
    int _movesMade = 0;
    std::optional<int> _maxMoveCount;
    bool _isBattleStarted = false;
    bool _isBattleFinished = false;
    bool _isSkipBattle = false;
    bool _isDraw = false;
    bool _isDisposed = false;
    std::optional<Duration> _startTime;
    BattleAi _ai;
    std::vector<Subscription> _subscriptions;
};

} // namespace vettle
