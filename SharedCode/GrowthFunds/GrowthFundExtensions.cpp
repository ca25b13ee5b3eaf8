#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"

#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

static const GrowthFundState* StateOf(const GrowthFundConfig& fund, const PlayerModel& player) {
    return player.GrowthFunds().TryGetState(fund.growthFundId);
}

const GrowthFundMilestonesConfig* GrowthFundExtensions::GetMilestonesConfig(const GrowthFundConfig& fund,
                                                                            const PlayerModel& player) {
    const GrowthFundState* state = StateOf(fund, player);
    return state && state->IsPurchased() ? state->purchasedMilestonesConfig.Get() : fund.milestonesConfig.Get();
}

int GrowthFundExtensions::GetReachedCount(const GrowthFundConfig& fund, const PlayerModel& player) {
    const GrowthFundMilestonesConfig* config = GetMilestonesConfig(fund, player);
    if (!config || !fund.mode) return 0;
    const auto& milestones = config->milestones;
    const int progress = fund.mode->GetProgress(player);
    const auto next =
        std::ranges::find_if(milestones, [&](const auto& milestone) { return milestone->requirement > progress; });
    return static_cast<int>(next - milestones.begin());
}

std::vector<GrowthFundMilestoneState> GrowthFundExtensions::GetMilestoneStates(const GrowthFundConfig& fund,
                                                                               const PlayerModel& player) {
    const GrowthFundMilestonesConfig* config = GetMilestonesConfig(fund, player);
    const GrowthFundState* state = StateOf(fund, player);
    const int reached = GetReachedCount(fund, player);
    std::vector<GrowthFundMilestoneState> states;
    for (int i = 0; config && i < config->milestones.Size(); ++i) {
        const bool isClaimed = state && (state->IsCompleted() || state->claimedMilestones.Contains(i));
        states.push_back(isClaimed     ? GrowthFundMilestoneState::Claimed
                         : i < reached ? GrowthFundMilestoneState::ReadyToClaim
                                       : GrowthFundMilestoneState::InProgress);
    }
    return states;
}

List<int> GrowthFundExtensions::GetClaimableIndexes(const GrowthFundConfig& fund, const PlayerModel& player) {
    List<int> indexes = Empty;
    const GrowthFundState* state = StateOf(fund, player);
    if (!state || !state->IsPurchased()) return indexes;
    const int reached = GetReachedCount(fund, player);
    for (int i = 0; i < reached; ++i)
        if (!state->claimedMilestones.Contains(i)) indexes.Add(i);
    return indexes;
}

bool GrowthFundExtensions::IsPurchased(const GrowthFundConfig& fund, const PlayerModel& player) {
    const GrowthFundState* state = StateOf(fund, player);
    return state && state->IsPurchased();
}

bool GrowthFundExtensions::IsCompleted(const GrowthFundConfig& fund, const PlayerModel& player) {
    const GrowthFundState* state = StateOf(fund, player);
    return state && state->IsCompleted();
}

bool GrowthFundExtensions::IsAvailable(const GrowthFundConfig& fund, const PlayerModel& player) {
    if (fund.IsDeleted() || IsCompleted(fund, player)) return false;
    return !fund.precursor || IsCompleted(*fund.precursor, player);
}

bool GrowthFundExtensions::IsRedLabelRequired(const GrowthFundConfig& fund, const PlayerModel& player) {
    const GrowthFundState* state = StateOf(fund, player);
    return !state || state->visitedRedLabelStep < 0;
}

Poly<PlayerReward> GrowthFundExtensions::GetFeaturedTotal(const PlayerReward& featured,
                                                          const List<Poly<PlayerReward>>& rewards) {
    Poly<PlayerReward> total;
    for (const Poly<PlayerReward>& reward : rewards)
        if (featured.MergedWith(*reward)) total = total ? total->MergedWith(*reward) : reward;
    return total;
}

} // namespace vettle
