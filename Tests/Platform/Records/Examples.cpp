#include "Tests/Platform/Records/Examples.h"
#include "Platform/Records/Record.h"

namespace vettle {

void Currency::Describe(Record<Currency>& record) {
    record.Member(1, "type", &Currency::type);
    record.Member(2, "amount", &Currency::amount);
}

void Robot::Describe(Record<Robot>& record) {
    record.Member(2, "old_id", &Robot::oldId).BeforeVersion(16);
    record.Member(1, "id", &Robot::id);
    record.Member(4, "modules", &Robot::modules).Limit(3);
    record.Member(5, "level", &Robot::level).Flags(Transient);
}

void Reward::Describe(Record<Reward>& record) { record.CountsDepth(); }

void CurrencyReward::Describe(Record<CurrencyReward>& record) {
    record.Code(5);
    record.Member(1, "_type", &CurrencyReward::_type);
    record.Member(2, "_amount", &CurrencyReward::_amount);
}

void BoxReward::Describe(Record<BoxReward>& record) {
    record.Code(26);
    record.Member(1, "Content", &BoxReward::content);
}

void BattleBase::Describe(Record<BattleBase>& record) {
    record.Member(3, "IsFinished", &BattleBase::isFinished);
    record.AfterRead([](BattleBase& battle) { battle.stepsAfterReading += "base "; });
}

void SagaBattle::Describe(Record<SagaBattle>& record) {
    record.Base<BattleBase>().Code(3);
    record.Member(1, "Rewards", &SagaBattle::rewards);
    record.AfterRead([](SagaBattle& battle) { battle.stepsAfterReading += "battle"; });
}

void ModuleConfig::Describe(Record<ModuleConfig>& record) {
    record.Key(&ModuleConfig::id);
    record.Member(1, "Id", &ModuleConfig::id);
    record.Member(2, "UpgradesTo", &ModuleConfig::upgradesTo);
}

void LevelConfig::Describe(Record<LevelConfig>& record) {
    record.Key(&LevelConfig::level);
    record.Member(1, "Level", &LevelConfig::level);
    record.Member(2, "Price", &LevelConfig::price);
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
    record.Member(12, "map", &AllForms::map);
    record.Member(13, "set", &AllForms::set);
    record.Member(14, "queue", &AllForms::queue);
    record.Member(15, "module", &AllForms::module).NullOnFailure();
    record.Member(16, "level", &AllForms::level).NullOnFailure();
    record.Member(17, "reference", &AllForms::reference);
    record.Member(18, "contents", &AllForms::contents);
    record.Member(19, "rankRarity", &AllForms::rankRarity);
}

const void* SmallConfig::FindRow(std::type_index row, const ConfigKey& key) const {
    if (row == typeid(ModuleConfig)) return key.As<ModuleId>() == module.id ? &module : nullptr;
    return key.As<int>() == level.level ? &level : nullptr;
}

namespace {
constexpr CodedClass kRewards[]{Coded<CurrencyReward>(), Coded<BoxReward>()};
constexpr CodedClass kBattles[]{Coded<SagaBattle>()};
constexpr ClassesOfFeature kFeatures[]{kRewards, kBattles};
} // namespace
std::span<const ClassesOfFeature> AllCodedClasses() { return kFeatures; }

} // namespace vettle
