#include "Tests/Platform/Records/Examples.h"
#include "Platform/Records/Record.h"

namespace vettle {

void CurrencySaveData::Describe(Record<CurrencySaveData>& record) {
    record.Member(1, "type", &CurrencySaveData::type);
    record.Member(2, "amount", &CurrencySaveData::amount);
}

void RobotSaveData::Describe(Record<RobotSaveData>& record) {
    record.Member(1, "id", &RobotSaveData::id);
    record.Member(4, "modules", &RobotSaveData::modules);
    record.Member(5, "level", &RobotSaveData::level).Flags(Transient);
}

void PlayerReward::Describe(Record<PlayerReward>& record) { record.CountsDepth(); }

void CurrencyReward::Describe(Record<CurrencyReward>& record) {
    record.Code(5);
    record.Member(1, "_type", &CurrencyReward::_type);
    record.Member(2, "_amount", &CurrencyReward::_amount);
}

void ActiveBattleBase::Describe(Record<ActiveBattleBase>& record) {
    record.Member(3, "IsFinished", &ActiveBattleBase::isFinished);
}

void SagaActiveBattle::Describe(Record<SagaActiveBattle>& record) {
    record.Base<ActiveBattleBase>().Code(3);
    record.Member(57, "RewardsDefeat", &SagaActiveBattle::rewardsDefeat);
}

void ModuleSharedData::Describe(Record<ModuleSharedData>& record) {
    record.Key(&ModuleSharedData::id);
    record.Member(1, "Id", &ModuleSharedData::id);
    record.Member(2, "UpgradesTo", &ModuleSharedData::upgradesTo);
}

void ArtifactLevelConfig::Describe(Record<ArtifactLevelConfig>& record) {
    record.Key(&ArtifactLevelConfig::level);
    record.Member(1, "Level", &ArtifactLevelConfig::level);
}

void RankRarityId::Describe(Record<RankRarityId>& record) {
    record.Member(1, "Rank", &RankRarityId::rank);
    record.Member(2, "Rarity", &RankRarityId::rarity);
}

void AllForms::Describe(Record<AllForms>& record) {
    record.Member(1, "flag", &AllForms::flag);
    record.Member(2, "large", &AllForms::large);
    record.Member(3, "seed", &AllForms::seed);
    record.Member(4, "share", &AllForms::share);
    record.Member(5, "exact", &AllForms::exact);
    record.Member(6, "shortExact", &AllForms::shortExact);
    record.Member(7, "guid", &AllForms::guid);
    record.Member(8, "time", &AllForms::time);
    record.Member(9, "slot", &AllForms::slot);
    record.Member(10, "maybeNumber", &AllForms::maybeNumber);
    record.Member(11, "maybeTime", &AllForms::maybeTime);
    record.Member(12, "map", &AllForms::map).Limit(1'000'000);
    record.Member(13, "set", &AllForms::set);
    record.Member(14, "queue", &AllForms::queue);
    record.Member(15, "module", &AllForms::module).NullOnFailure();
    record.Member(16, "artifactLevel", &AllForms::artifactLevel);
    record.Member(17, "reference", &AllForms::reference);
    record.Member(18, "contents", &AllForms::contents).BeforeVersion(16);
    record.Member(19, "rankRarity", &AllForms::rankRarity);
    record.AfterRead([](AllForms& forms) { ++forms.steps; });
}

namespace {
constexpr CodedClass kRewards[]{Coded<CurrencyReward>()};
constexpr CodedClass kBattles[]{Coded<SagaActiveBattle>()};
constexpr ClassesOfFeature kFeatures[]{kRewards, kBattles};
} // namespace
std::span<const ClassesOfFeature> AllCodedClasses() { return kFeatures; }

} // namespace vettle
