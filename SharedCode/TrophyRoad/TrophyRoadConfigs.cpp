#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {
namespace {

struct RewardKind {
    std::type_index reward;
    TrophyRoadRewardType type;
};

const RewardKind kRewardKinds[]{
    {typeid(TournamentFeatureUnlockReward), TrophyRoadRewardType::TournamentPremium},
    {typeid(SeasonPassFeatureUnlockReward), TrophyRoadRewardType::SeasonPassPremium},
    {typeid(ModuleClassUnlockReward), TrophyRoadRewardType::ModuleClassPremium},
    {typeid(TowerFeatureUnlockReward), TrophyRoadRewardType::TowerPremium},
    {typeid(BossFightFeatureUnlockReward), TrophyRoadRewardType::BossFightPremium},
    {typeid(IdleIncomeFeatureUnlockReward), TrophyRoadRewardType::IdleIncome},
    {typeid(ArtifactsFeatureUnlockReward), TrophyRoadRewardType::ArtifactsPremium},
    {typeid(ProcessingPlantFeatureUnlockReward), TrophyRoadRewardType::ProcessingPlantPremium},
    {typeid(PlayerExperienceReward), TrophyRoadRewardType::General},
    {typeid(CurrencyReward), TrophyRoadRewardType::General},
    {typeid(BlueprintReward), TrophyRoadRewardType::General},
    {typeid(ArtifactReward), TrophyRoadRewardType::General},
    {typeid(ArtifactBoxReward), TrophyRoadRewardType::General},
    {typeid(SparePartBoxReward), TrophyRoadRewardType::General},
    {typeid(RandomBlueprintReward), TrophyRoadRewardType::General},
    {typeid(PrintTokenCaseReward), TrophyRoadRewardType::General},
};

} // namespace

TrophyRoadRewardType TrophyRoadLevelConfig::GetRewardType() const {
    if (rewards.IsEmpty()) throw std::logic_error(Format("[TROPHYROAD] Rewards for {0} are empty or null", level));
    if (!rewards.First()) throw std::logic_error(Format("[TROPHYROAD] First reward for {0} is null", level));
    const PlayerReward& first = *rewards.First();
    const auto found = std::ranges::find(kRewardKinds, std::type_index(typeid(first)), &RewardKind::reward);
    if (found == std::end(kRewardKinds))
        throw std::logic_error(Format("[TROPHYROAD] Unknown reward type for level {0}", level));
    return found->type;
}

void TrophyRoadLevelConfig::Describe(Record<TrophyRoadLevelConfig>& record) {
    record.Member(1, "Level", &TrophyRoadLevelConfig::level);
    record.Member(2, "Experience", &TrophyRoadLevelConfig::experience);
    record.Member(3, "Rewards", &TrophyRoadLevelConfig::rewards);
    record.Member(4, "AssetKey", &TrophyRoadLevelConfig::assetKey);
    record.Key(&TrophyRoadLevelConfig::level);
}

} // namespace vettle
