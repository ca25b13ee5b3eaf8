#include "SharedCode/Rewards/RewardKinds.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/MergeRewards.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {

void PlayerExperienceReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    player.TrophyRoad().AddPlayerExperience(player, amount, source);
    grants.Record(*this);
}

Poly<PlayerReward> PlayerExperienceReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &PlayerExperienceReward::amount);
}

void BlueprintReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    const bool isNewModule = !player.Inventory().IsModuleUnlocked(templateId);
    const int stored = player.Inventory().AddBlueprint(player, templateId, amount, source);
    if (isNewModule) grants.Record(ModuleReward(templateId));
    if (stored > 0) grants.Record(BlueprintReward(templateId, stored));
}

Poly<PlayerReward> BlueprintReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &BlueprintReward::amount, &BlueprintReward::templateId);
}

void ModuleReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder&) const {
    player.Log().Error("ModuleReward is not supported: NoOp");
}

void SparePartBoxReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    const SparePartBoxConfig& box = player.Config().sparePartBoxesConfig[boxId];
    player.SparePartBoxes().AddSparePartBoxes(player, box, amount, source);
    grants.Record(*this);
}

Poly<PlayerReward> SparePartBoxReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &SparePartBoxReward::amount, &SparePartBoxReward::boxId);
}

void ProfileFrameReward::ConsumeCore(PlayerModel& player, const RewardSource&, GrantRecorder& grants) const {
    auto& frames = player.ProfileFrames().acquieredFrames;
    if (!frames.Contains(frameType)) {
        frames.Add(frameType);
        player.Publish(FramesUpdatedMessage{});
    }
    grants.Record(*this);
}

OneTimeReward::OneTimeReward(Text rewardId, CurrencyReward reward)
    : rewardId(std::move(rewardId)), reward(std::move(reward)) {}

bool OneTimeReward::IsConsumed(const PlayerModel& player) const {
    return player.BonusCurrencies().claimedBonusCurrencies.Contains(rewardId);
}

void OneTimeReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    auto& claimed = player.BonusCurrencies().claimedBonusCurrencies;
    if (!IsConsumed(player))
        claimed.Add(rewardId);
    else if (reward->amount < 0)
        claimed.Remove(rewardId);
    else
        return;
    reward->Consume(player, source, grants);
}

List<Poly<PlayerReward>> OneTimeReward::ResolveRewardsToView(const PlayerModel& player) const {
    return IsConsumed(player) ? List<Poly<PlayerReward>>(Empty) : List<Poly<PlayerReward>>{*reward};
}

List<Poly<PlayerReward>> OneTimeReward::ResolveRewardsForPurchase(PlayerModel& player) const {
    return IsConsumed(player) ? List<Poly<PlayerReward>>(Empty) : List<Poly<PlayerReward>>{*this};
}

std::optional<int> OneTimeReward::TryGetGrantedAmount(const PlayerModel& player,
                                                      const MetaResourceBase& resource) const {
    return IsConsumed(player) ? std::nullopt : reward->TryGetGrantedAmount(player, resource);
}

void PlayerExperienceReward::Describe(Record<PlayerExperienceReward>& record) {
    record.Code(7);
    record.Member(1, "_exp", &PlayerExperienceReward::amount);
}

void BlueprintReward::Describe(Record<BlueprintReward>& record) {
    record.Code(13);
    record.Member(1, "TemplateId", &BlueprintReward::templateId);
    record.Member(2, "Amount", &BlueprintReward::amount);
}

void ModuleReward::Describe(Record<ModuleReward>& record) {
    record.Code(6);
    record.Member(6, "ModuleTemplateId", &ModuleReward::moduleTemplateId);
}

void SparePartBoxReward::Describe(Record<SparePartBoxReward>& record) {
    record.Code(29);
    record.Member(1, "BoxId", &SparePartBoxReward::boxId);
    record.Member(2, "Amount", &SparePartBoxReward::amount);
}

void ProfileFrameReward::Describe(Record<ProfileFrameReward>& record) {
    record.Code(4);
    record.Member(1, "FrameType", &ProfileFrameReward::frameType);
}

void RobotReward::Describe(Record<RobotReward>& record) {
    record.Code(8);
    record.Member(1, "_templateId", &RobotReward::templateId);
    record.Member(2, "_robotRarity", &RobotReward::robotRarity);
    record.Member(3, "_level", &RobotReward::level);
}

void OneTimeReward::Describe(Record<OneTimeReward>& record) {
    record.Code(18);
    record.Member(1, "_rewardId", &OneTimeReward::rewardId);
    record.Member(2, "_reward", &OneTimeReward::reward);
}

} // namespace vettle
