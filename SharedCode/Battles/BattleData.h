// The battle that the player is fighting. The battle itself runs on the client. The model takes the price, keeps the
// squad, and grants the rewards once. League battles have their own: `LeagueBattleActions.h`.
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

    // Takes the price and stores a snapshot of the robots. Returns false and changes nothing if the battle can't start.
    bool TryStart(PlayerModel& player, const List<ModuleTemplateId>& skeletons);
    // None if the battle is already finished.
    std::optional<BattleResult> TryFinish(PlayerModel& player, bool isVictory);
    // Starts the battle, decides it by the power of both squads and the roll (0 to below 1), and finishes it.
    std::optional<BattleResult> TryResolveBySkip(PlayerModel& player, const List<ModuleTemplateId>& skeletons,
                                                 Fix64 roll);

    static void Describe(Record<ActiveBattleBase>& record);

protected:
    virtual bool IsStartPossible(const PlayerModel& player) const = 0;
    virtual bool IsSkipPossible(const PlayerModel& player) const = 0;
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

bool IsSquadChoiceValid(const List<ModuleTemplateId>& skeletons); // one to three robots
// Null if the mode does not allow skips.
const BattleModeConfig* FindSkippableMode(const PlayerModel& player, LevelModes mode);

// Decides a skipped battle by the power of both squads and the roll (0 to below 1). Reports the result to analytics.
bool IsSkippedBattleWon(PlayerModel& player, Fix64 squadPower, Fix64 opponentPower, Fix64 roll);
// One half for equal powers. The configuration sets how fast the chance changes with the powers.
Fix64 SkipBattleVictoryChance(const SharedGameConfig& config, Fix64 playerPower, Fix64 opponentPower);

} // namespace vettle
