#include "SharedCode/Battles/BattleData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

bool ActiveBattleBase::TryStart(PlayerModel& player, const List<ModuleTemplateId>& skeletons) {
    if (!IsStartPossible(player)) {
        player.Log().Error("Attempting to start active battle when ValidateCanStart fails");
        return false;
    }
    Squad robots = CreateSquad(player, skeletons); // before the price is paid, because a damaged robot throws
    if (!TryConsumeStartPrice(player)) {
        player.Log().Error("Attempting to start active battle when player doesn't have enough resources for entry");
        return false;
    }
    userTeam->robots = std::move(robots);
    return true;
}

std::optional<BattleResult> ActiveBattleBase::TryFinish(PlayerModel& player, bool isVictory) {
    if (std::exchange(isFinished, true)) return std::nullopt;
    BattleResult result{isVictory, GrantRewards(player, isVictory)};
    DoFinish(player, isVictory);
    return result;
}

std::optional<BattleResult> ActiveBattleBase::TryResolveBySkip(PlayerModel& player,
                                                               const List<ModuleTemplateId>& skeletons, Fix64 roll) {
    if (!IsSkipPossible(player)) {
        player.Log().Error("Attempting to start active battle when IsResolveBySkipPossibleForPlayer fails");
        return std::nullopt;
    }
    if (!TryStart(player, skeletons)) return std::nullopt;

    const SharedGameConfig& config = player.Config();
    const Fix64 squadPower = GetSquadPower(userTeam->robots, *config.powerConstants);
    return TryFinish(player, IsSkippedBattleWon(player, squadPower, GetOpponentTeamPower(config), roll));
}

bool IsSkippedBattleWon(PlayerModel& player, Fix64 squadPower, Fix64 opponentPower, Fix64 roll) {
    const SharedGameConfig& config = player.Config();
    const Fix64 power = squadPower * config.globalOptions->skipBattlePlayerPowerFactor;
    const Fix64 chance = SkipBattleVictoryChance(config, power, opponentPower);
    const bool isVictory = roll < chance;

    PlayerEventSkipBattleResolved event;
    event.playerPower = power;
    event.opponentPower = opponentPower;
    event.rolledRandom = roll;
    event.result = isVictory;
    event.calculatedChance = chance;
    event.rawPlayerPower = squadPower;
    player.EmitAnalyticsEvent(event);
    player.Log().Debug("SkipBattleResolved player {0}->{1}, opponent {2} chance {3} randomRoll {4} result {5}",
                       squadPower, power, opponentPower, chance, roll, isVictory);
    return isVictory;
}

void BattleData::InitializeRandom(EpochTime now) { random = PcgRandom(now); }

void BattleData::SetActiveBattle(Poly<ActiveBattleBase> battle, const ModelLog& log) {
    if (activeBattle)
        log.Warning("Active battle {0} force clearing",
                    FamilyOf<ActiveBattleBase>().ClassOf(*activeBattle)->table().name);
    activeBattle = std::move(battle);
}

bool IsSquadChoiceValid(const List<ModuleTemplateId>& skeletons) {
    return !skeletons.IsEmpty() && skeletons.Size() <= GameConfig::MaxUnitsInTeam;
}

const BattleModeConfig* FindSkippableMode(const PlayerModel& player, LevelModes mode) {
    const BattleModeConfig* config = player.Config().battleModesConfig.Find(mode);
    return config && config->isSkipEnabled ? config : nullptr;
}

Fix64 SkipBattleVictoryChance(const SharedGameConfig& config, Fix64 playerPower, Fix64 opponentPower) {
    // Neither the division nor `Pow` accepts 0.
    const auto makePositive = [](Fix64 power) { return power <= 0 ? Fix64::FromRaw(42) : power; };
    const Fix64 ratio = makePositive(opponentPower) / makePositive(playerPower);
    return Fix64(1) / (1 + Pow(ratio, config.globalOptions->skipBattleSmoothing));
}

void ActiveBattleBase::Describe(Record<ActiveBattleBase>& record) {
    record.Member(1, "UserTeam", &ActiveBattleBase::userTeam);
    record.Member(2, "BattleModeConfig", &ActiveBattleBase::battleModeConfig);
    record.Member(3, "IsFinished", &ActiveBattleBase::isFinished);
}

void BattleData::Describe(Record<BattleData>& record) {
    record.Member(1, "ActiveBattle", &BattleData::activeBattle);
    record.Member(2, "Random", &BattleData::random);
}

void TeamBase::Describe(Record<TeamBase>&) {}

void RobotsTeam::Describe(Record<RobotsTeam>& record) {
    record.Code(1);
    record.Member(2, "Robots", &RobotsTeam::robots);
}

} // namespace vettle
