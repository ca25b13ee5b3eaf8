#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {

bool ModuleClassUnlockReward::IsConsumed(const PlayerModel& player) const {
    return player.TrophyRoad().GetMaxUnlockedModuleClass() >= classLevel;
}

void ModuleClassUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    player.TrophyRoad().UnlockModuleClass(classLevel);
    grants.Record(*this);
}

bool ArtifactsFeatureUnlockReward::IsConsumed(const PlayerModel& player) const { return player.Artifacts().isUnlocked; }

void ArtifactsFeatureUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource& source,
                                               GrantRecorder& grants) const {
    const bool isFirstTime = isUnlocked && !player.Artifacts().isUnlocked;
    player.Artifacts().isUnlocked = isUnlocked;
    if (isFirstTime)
        for (const Poly<PlayerReward>& initial : player.Config().artifactsConstants->initialArtifacts)
            initial->Consume(player, source);
    if (isUnlocked) player.Publish(ArtifactsFeatureUnlockedMessage{});
    grants.Record(*this);
}

bool BossFightFeatureUnlockReward::IsConsumed(const PlayerModel& player) const {
    return player.LiveOpsProgress().bossFightFeatureUnlocked;
}

void BossFightFeatureUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    player.LiveOpsProgress().bossFightFeatureUnlocked = isBossFightUnlock;
    if (isBossFightUnlock) player.Publish(BossFightFeatureUnlockedMessage{});
    grants.Record(*this);
}

bool SeasonPassFeatureUnlockReward::IsConsumed(const PlayerModel& player) const {
    return player.LiveOpsProgress().seasonPassFeatureUnlocked;
}

void SeasonPassFeatureUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    player.LiveOpsProgress().seasonPassFeatureUnlocked = isSeasonPassUnlock;
    if (isSeasonPassUnlock) player.Publish(SeasonPassFeatureUnlockedMessage{});
    grants.Record(*this);
}

bool IdleIncomeFeatureUnlockReward::IsConsumed(const PlayerModel& player) const {
    return player.IdleIncome().isUnlocked;
}

void IdleIncomeFeatureUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    player.IdleIncome().isUnlocked = isUnlocked;
    if (isUnlocked) player.Publish(IdleIncomeFeatureUnlockMessage{});
    grants.Record(*this);
}

bool ProcessingPlantFeatureUnlockReward::IsConsumed(const PlayerModel& player) const {
    return player.ProcessingPlant().isUnlocked;
}

void ProcessingPlantFeatureUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource&,
                                                     GrantRecorder& grants) const {
    if (IsConsumed(player)) return;
    player.ProcessingPlant().isUnlocked = isUnlock;
    player.Publish(ProcessingPlantUnlockMessage{});
    grants.Record(*this);
}

bool TournamentFeatureUnlockReward::IsConsumed(const PlayerModel& player) const {
    const TournamentDivisionClientState* state = player.TournamentState();
    return !state || state->tournamentFeatureUnlocked; // without a league there is nothing to unlock
}

void TournamentFeatureUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    if (IsConsumed(player)) return;
    TournamentDivisionClientState& state = *player.TournamentState();
    state.tournamentFeatureUnlocked = isTournamentUnlock;
    List<Text> defenders = Empty;
    for (const Owned<RobotSaveData>& robot : player.Robots().robots)
        if (defenders.Size() < GameConfig::MaxRobotsPerSquad) defenders.Add(robot->id);
    state.defenceSquad->robots = std::move(defenders);
    player.ServerListener().OnTournamentFeatureUnlocked();
    player.Publish(TournamentFeatureUnlockedEventMessage{});
    grants.Record(*this);
}

bool TowerFeatureUnlockReward::IsConsumed(const PlayerModel& player) const {
    return towerId.IsEmpty() || player.Towers().IsTowerUnlocked(towerId);
}

void TowerFeatureUnlockReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    if (towerId.IsNull()) return player.Log().Error("Failed to consume TowerFeatureUnlockReward: TowerId is null.");
    if (towerId.IsEmpty())
        return player.Log().Error("Failed to consume TowerFeatureUnlockReward: TowerId value is null or empty.");
    if (IsConsumed(player)) return;
    player.Towers().SetTowerUnlocked(towerId, isTowerUnlock);
    grants.Record(*this);
}

void ModuleClassUnlockReward::Describe(Record<ModuleClassUnlockReward>& record) {
    record.Code(10);
    record.Member(1, "ClassLevel", &ModuleClassUnlockReward::classLevel);
}

void ArtifactsFeatureUnlockReward::Describe(Record<ArtifactsFeatureUnlockReward>& record) {
    record.Code(25);
    record.Member(1, "IsUnlocked", &ArtifactsFeatureUnlockReward::isUnlocked);
}

void BossFightFeatureUnlockReward::Describe(Record<BossFightFeatureUnlockReward>& record) {
    record.Code(24);
    record.Member(1, "IsBossFightUnlock", &BossFightFeatureUnlockReward::isBossFightUnlock);
}

void IdleIncomeFeatureUnlockReward::Describe(Record<IdleIncomeFeatureUnlockReward>& record) {
    record.Code(23);
    record.Member(1, "IsUnlocked", &IdleIncomeFeatureUnlockReward::isUnlocked);
}

void ProcessingPlantFeatureUnlockReward::Describe(Record<ProcessingPlantFeatureUnlockReward>& record) {
    record.Code(28);
    record.Member(1, "IsUnlock", &ProcessingPlantFeatureUnlockReward::isUnlock);
}

void SeasonPassFeatureUnlockReward::Describe(Record<SeasonPassFeatureUnlockReward>& record) {
    record.Code(11);
    record.Member(1, "IsSeasonPassUnlock", &SeasonPassFeatureUnlockReward::isSeasonPassUnlock);
}

void TournamentFeatureUnlockReward::Describe(Record<TournamentFeatureUnlockReward>& record) {
    record.Code(9);
    record.Member(1, "IsTournamentUnlock", &TournamentFeatureUnlockReward::isTournamentUnlock);
}

void TowerFeatureUnlockReward::Describe(Record<TowerFeatureUnlockReward>& record) {
    record.Code(22);
    record.Member(1, "TowerId", &TowerFeatureUnlockReward::towerId);
    record.Member(2, "IsTowerUnlock", &TowerFeatureUnlockReward::isTowerUnlock);
}

void QuestsFeatureUnlockReward::Describe(Record<QuestsFeatureUnlockReward>& record) {
    record.Code(14);
    record.Member(1, "IsQuestsUnlock", &QuestsFeatureUnlockReward::isQuestsUnlock);
    record.AfterRead([](QuestsFeatureUnlockReward& reward) { reward.isQuestsUnlock = false; });
}

} // namespace vettle
