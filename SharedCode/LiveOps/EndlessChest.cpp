#include "SharedCode/LiveOps/EndlessChest.h"

#include "Platform/Values/Format.h"
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"

namespace vettle {

const EndlessChestConfig* EndlessChestLogic::FindConfig(const PlayerModel& player, const IEndlessChestHost& host) {
    const EndlessChestConfigId id = host.EndlessChestId();
    return id.IsNull() ? nullptr : player.Config().endlessChestConfigs.Find(id);
}

void EndlessChestLogic::AddProgress(PlayerModel& player, IEndlessChestHost& host, std::int64_t amount) {
    const EndlessChestConfig* config = FindConfig(player, host);
    if (amount <= 0 || !config || config->progressPerChest < 1 || !host.IsEndlessChestUnlocked(player)) return;
    const auto total = static_cast<unsigned __int128>(host.endlessChestProgress) + static_cast<std::uint64_t>(amount);
    const auto perChest = static_cast<std::uint64_t>(config->progressPerChest);
    const auto maxChests =
        static_cast<unsigned __int128>(std::numeric_limits<int>::max() - host.endlessChestEarnedCount);
    host.endlessChestEarnedCount += static_cast<int>(std::min(total / perChest, maxChests));
    host.endlessChestProgress = static_cast<std::int64_t>(total % perChest);
}

void EndlessChestLogic::Claim(PlayerModel& player, IEndlessChestHost& host, GrantRecorder& grants) {
    const EndlessChestConfig* config = FindConfig(player, host);
    if (!config) return;
    std::vector<int> weights;
    for (const Owned<EndlessChestRewardItem>& item : config->items) weights.push_back(item->weight);
    PcgRandom random(player.Now());
    std::vector<const PlayerReward*> picked;
    const int count = std::min(host.endlessChestEarnedCount, kMaxDraws);
    for (int i = 0; i < count; ++i) {
        const int index = random.NextIndex(weights);
        if (index >= 0) picked.push_back(&*config->items[index]->reward);
    }
    host.endlessChestEarnedCount -= count; // before the rewards are granted, because a reward may fill another chest
    const RewardSource source = host.GetEndlessChestAnalyticsSource();
    for (const PlayerReward* reward : picked) reward->Consume(player, source, grants);
}

std::vector<std::string> CollectConfigErrors(const EndlessChestConfig& config) {
    std::vector<std::string> errors;
    const auto report = [&](const char* text, const auto&... rest) {
        errors.push_back(Format(text, config.configId, rest...));
    };
    if (config.progressPerChest < 1)
        report("EndlessChest '{0}' has ProgressPerChest {1}, it must be greater than 0.", config.progressPerChest);
    if (config.items.IsEmpty()) report("EndlessChest '{0}' has no items in the reward pool.");
    for (int i = 0; i < config.items.Size(); ++i) {
        const Owned<EndlessChestRewardItem>& item = config.items[i];
        if (!item) {
            report("EndlessChest '{0}' item {1} is empty, remove the row or fill both Items[].Reward and "
                   "Items[].Weight.",
                   i);
            continue;
        }
        if (!item->reward) report("EndlessChest '{0}' item {1} has an empty Items[].Reward.", i);
        if (item->weight < 1)
            report("EndlessChest '{0}' item {1} has Items[].Weight {2}, it must be greater than 0.", i, item->weight);
        else if (item->weight > 255)
            report("EndlessChest '{0}' item {1} has Items[].Weight {2}, it can't be higher than 255.", i, item->weight);
    }
    return errors;
}

std::vector<std::string> FindEndlessChestProblems(const SharedGameConfig& config, const EndlessChestConfigId& id) {
    if (id.IsNull()) return {};
    const EndlessChestConfig* chest = config.endlessChestConfigs.Find(id);
    if (!chest) return {Format("EndlessChestId '{0}' is not present in the EndlessChests table.", id)};
    return CollectConfigErrors(*chest);
}

ActionOutcome ClaimEndlessChestAction::Execute(PlayerModel& player, bool commit) const {
    auto* event = player.FindEvent<LiveOpsEventModelRoot>(eventId);
    auto* host = dynamic_cast<IEndlessChestHost*>(event);
    if (!host) return PlatformResult::NoSuchEvent;
    if (host->endlessChestEarnedCount < 1 || !EndlessChestLogic::FindConfig(player, *host))
        return ActionResult::InvalidEventState;
    if (!commit) return ActionResult::Success;

    GrantRecorder grants;
    EndlessChestLogic::Claim(player, *host, grants);
    player.Publish(EndlessChestClaimedMessage{eventId, grants.rewards});
    return ActionResult::Success;
}

void ClaimEndlessChestAction::Describe(Record<ClaimEndlessChestAction>& record) {
    record.Code(242);
    record.Member(1, "_eventId", &ClaimEndlessChestAction::eventId);
}

} // namespace vettle
