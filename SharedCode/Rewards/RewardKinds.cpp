#include "SharedCode/Rewards/RewardKinds.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Rewards/CurrencyReward.h"

namespace vettle {

void SparePartBoxReward::Describe(Record<SparePartBoxReward>& record) {
    record.Code(29);
    record.Member(1, "BoxId", &SparePartBoxReward::boxId);
    record.Member(2, "Amount", &SparePartBoxReward::amount);
}

void ArtifactsFeatureUnlockReward::Describe(Record<ArtifactsFeatureUnlockReward>& record) {
    record.Code(25);
    record.Member(1, "IsUnlocked", &ArtifactsFeatureUnlockReward::isUnlocked);
}

void BlueprintReward::Describe(Record<BlueprintReward>& record) {
    record.Code(13);
    record.Member(1, "TemplateId", &BlueprintReward::templateId);
    record.Member(2, "Amount", &BlueprintReward::amount);
}

void BossFightFeatureUnlockReward::Describe(Record<BossFightFeatureUnlockReward>& record) {
    record.Code(24);
    record.Member(1, "IsBossFightUnlock", &BossFightFeatureUnlockReward::isBossFightUnlock);
}

void IdleIncomeFeatureUnlockReward::Describe(Record<IdleIncomeFeatureUnlockReward>& record) {
    record.Code(23);
    record.Member(1, "IsUnlocked", &IdleIncomeFeatureUnlockReward::isUnlocked);
}

void ModuleClassUnlockReward::Describe(Record<ModuleClassUnlockReward>& record) {
    record.Code(10);
    record.Member(1, "ClassLevel", &ModuleClassUnlockReward::classLevel);
}

void ModuleReward::Describe(Record<ModuleReward>& record) {
    record.Code(6);
    record.Member(6, "ModuleTemplateId", &ModuleReward::moduleTemplateId);
}

void OneTimeReward::Describe(Record<OneTimeReward>& record) {
    record.Code(18);
    record.Member(1, "_rewardId", &OneTimeReward::rewardId);
    record.Member(2, "_reward", &OneTimeReward::reward);
}

void PlayerExperienceReward::Describe(Record<PlayerExperienceReward>& record) {
    record.Code(7);
    record.Member(1, "_exp", &PlayerExperienceReward::exp);
}

void ProcessingPlantFeatureUnlockReward::Describe(Record<ProcessingPlantFeatureUnlockReward>& record) {
    record.Code(28);
    record.Member(1, "IsUnlock", &ProcessingPlantFeatureUnlockReward::isUnlock);
}

void ProfileFrameReward::Describe(Record<ProfileFrameReward>& record) {
    record.Code(4);
    record.Member(1, "FrameType", &ProfileFrameReward::frameType);
}

void QuestsFeatureUnlockReward::Describe(Record<QuestsFeatureUnlockReward>& record) {
    record.Code(14);
    record.Member(1, "IsQuestsUnlock", &QuestsFeatureUnlockReward::isQuestsUnlock);
}

void RobotReward::Describe(Record<RobotReward>& record) {
    record.Code(8);
    record.Member(1, "_templateId", &RobotReward::templateId);
    record.Member(2, "_robotRarity", &RobotReward::robotRarity);
    record.Member(3, "_level", &RobotReward::level);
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

} // namespace vettle
