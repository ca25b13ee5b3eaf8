// The battle that a player is fighting. The client fights it; the model keeps who entered, what was paid, and grants
// the rewards once.
#pragma once

#include "Platform/Values/EpochTime.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Battles/LevelModes.h"
#include "SharedCode/Battles/SquadSnapshot.h"

namespace vettle {

class ModelLog;
struct BattleModeConfig;
struct PlayerReward;

VETTLE_ENUM(ActiveBattleResolveMethod, ClientBattle = 1, SkipBattle);

struct TeamBase {
    static void Describe(Record<TeamBase>& record);
};

struct RobotsTeam : TeamBase {
    Squad robots;

    static void Describe(Record<RobotsTeam>& record);
};

struct BattleResult {
    bool isVictory = false;
    List<Poly<PlayerReward>> consumedRewards = Empty;
};

struct ActiveBattleBase : Polymorphic {
    Owned<RobotsTeam> userTeam = New;
    ConfigPtr<BattleModeConfig> battleModeConfig;
    bool isFinished = false;

    virtual LevelModes Mode() const = 0;

    // Takes the price and the snapshot of the robots. False, and nothing happens, if the battle may not begin.
    bool TryStart(PlayerModel& player, const List<ModuleTemplateId>& skeletons);
    std::optional<BattleResult> TryFinish(PlayerModel& player, bool isVictory); // none if it was finished before
    // Starts, decides by the squad's power and the roll (from 0 to below 1), and finishes.
    std::optional<BattleResult> TryResolveBySkip(PlayerModel& player, const List<ModuleTemplateId>& skeletons,
                                                 Fix64 roll);

    static void Describe(Record<ActiveBattleBase>& record);

protected:
    virtual bool IsStartPossible(PlayerModel& player) const = 0;
    virtual bool IsSkipPossible(PlayerModel& player) const = 0;
    virtual bool TryConsumeStartPrice(PlayerModel& player) const = 0;
    virtual Fix64 GetOpponentTeamPower(const SharedGameConfig& config) const = 0;
    virtual List<Poly<PlayerReward>> GrantRewards(PlayerModel& player, bool isVictory) = 0;
    virtual void DoFinish(PlayerModel&, bool /*isVictory*/) {}
};

struct BattleData {
    Poly<ActiveBattleBase> activeBattle;
    Owned<PcgRandom> random;

    void InitializeRandom(EpochTime now);
    Fix64 NextRoll() { return random->NextFix64(); }
    void SetActiveBattle(Poly<ActiveBattleBase> battle, const ModelLog& log);
    void DeleteCurrentBattle() { activeBattle = nullptr; }

    static void Describe(Record<BattleData>& record);
};

bool IsSquadChoiceValid(const List<ModuleTemplateId>& skeletons);                      // one to three robots
const BattleModeConfig* FindSkippableMode(const PlayerModel& player, LevelModes mode); // null if it has no skips

// Decides it by the powers and the roll (from 0 to below 1), and tells analytics how.
bool IsSkippedBattleWon(PlayerModel& player, Fix64 squadPower, Fix64 opponentPower, Fix64 roll);
// One half for equal powers; the configuration says how steep it is.
Fix64 SkipBattleVictoryChance(const SharedGameConfig& config, Fix64 playerPower, Fix64 opponentPower);

} // namespace vettle
