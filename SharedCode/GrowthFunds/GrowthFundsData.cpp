#include "SharedCode/GrowthFunds/GrowthFundsData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void GrowthFundState::MarkPurchased(const GrowthFundMilestonesConfig* milestones) {
    purchasedMilestonesConfig = milestones;
    status = GrowthFundStatus::Purchased;
}

void GrowthFundState::MarkCompleted() {
    purchasedMilestonesConfig = nullptr;
    claimedMilestones = Empty;
    status = GrowthFundStatus::Completed;
}

bool GrowthFundState::ReplaceDeletedMilestonesConfig() {
    if (!purchasedMilestonesConfig || !purchasedMilestonesConfig->IsDeleted()) return false;
    purchasedMilestonesConfig = fund->milestonesConfig.Get();
    claimedMilestones = Empty;
    return true;
}

GrowthFundState* GrowthFundsData::TryGetState(const GrowthFundId& fund) {
    return const_cast<GrowthFundState*>(std::as_const(*this).TryGetState(fund));
}

const GrowthFundState* GrowthFundsData::TryGetState(const GrowthFundId& fund) const {
    const auto found = std::ranges::find_if(
        funds, [&](const auto& state) { return state && state->fund && state->fund->growthFundId == fund; });
    return found == funds.end() ? nullptr : &**found;
}

GrowthFundState& GrowthFundsData::GetOrCreateState(const GrowthFundConfig& fund) {
    if (GrowthFundState* state = TryGetState(fund.growthFundId)) return *state;
    GrowthFundState& state = *funds.Add(New);
    state.fund = &fund;
    return state;
}

void GrowthFundsData::RemoveDeletedConfigs(PlayerModel& player) {
    const int removed =
        funds.RemoveIf([](const auto& state) { return !state || !state->fund || state->fund->IsDeleted(); });
    if (removed > 0) player.Log().Warning("GrowthFund removed {0} states of deleted funds", removed);
    for (Owned<GrowthFundState>& state : funds) {
        if (!state->ReplaceDeletedMilestonesConfig()) continue;
        player.Log().Warning("GrowthFund {0} switched from deleted milestones to {1}, claims reset",
                             state->fund->growthFundId, state->fund->milestonesConfig.Key());
    }
}

void GrowthFundState::Describe(Record<GrowthFundState>& record) {
    record.Member(1, "Fund", &GrowthFundState::fund);
    record.Member(2, "Status", &GrowthFundState::status);
    record.Member(3, "PurchasedMilestonesConfig", &GrowthFundState::purchasedMilestonesConfig);
    record.Member(4, "ClaimedMilestones", &GrowthFundState::claimedMilestones);
    record.Member(5, "VisitedRedLabelStep", &GrowthFundState::visitedRedLabelStep);
}

void GrowthFundsData::Describe(Record<GrowthFundsData>& record) { record.Member(1, "_funds", &GrowthFundsData::funds); }

} // namespace vettle
