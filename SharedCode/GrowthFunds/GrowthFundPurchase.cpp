#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

bool GrowthFundPurchaseContent::IsUseful(const PlayerModelBase& player) const {
    const GrowthFundState* state = AsPlayer(player).GrowthFunds().TryGetState(fundId);
    return AsPlayer(player).Config().growthFunds.ContainsKey(fundId) &&
           (!state || state->status == GrowthFundStatus::None);
}

void GrowthFundPurchaseContent::OnPurchased(PlayerModelBase& player) const { ApplyPurchase(AsPlayer(player), true); }

void GrowthFundPurchaseContent::ApplyPurchase(PlayerModel& player, bool showPurchaseCompleted) const {
    const GrowthFundConfig* fund = player.Config().growthFunds.Find(fundId);
    if (!fund)
        return player.Log().Warning("[GrowthFund] Fund {0} was purchased, but it is missing from config", fundId);
    GrowthFundState& state = player.GrowthFunds().GetOrCreateState(*fund);
    if (state.status != GrowthFundStatus::None)
        return player.Log().Warning("[GrowthFund] Fund {0} was purchased again, the purchase is ignored", fundId);
    const GrowthFundMilestonesConfig* milestones = player.Config().growthFundMilestones.Find(milestonesId);
    state.MarkPurchased(milestones ? milestones : fund->milestonesConfig.Get());
    player.Publish(GrowthFundPurchasedMessage{fundId, showPurchaseCompleted});
}

void GrowthFundPurchaseContent::Describe(Record<GrowthFundPurchaseContent>& record) {
    record.Code(1004);
    record.Member(1, "FundId", &GrowthFundPurchaseContent::fundId);
    record.Member(2, "MilestonesId", &GrowthFundPurchaseContent::milestonesId);
}

} // namespace vettle
