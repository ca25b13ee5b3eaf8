#include "SharedCode/GrowthFunds/GrowthFundsData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"

namespace vettle {

void GrowthFundsData::RemoveDeletedConfigs(PlayerModel&) {
    if (!funds.IsEmpty()) throw std::logic_error("not built yet");
}

void GrowthFundState::Describe(Record<GrowthFundState>& record) {
    record.Member(1, "Fund", &GrowthFundState::fund);
    record.Member(2, "Status", &GrowthFundState::status);
    record.Member(3, "PurchasedMilestonesConfig", &GrowthFundState::purchasedMilestonesConfig);
    record.Member(4, "ClaimedMilestones", &GrowthFundState::claimedMilestones);
    record.Member(5, "VisitedRedLabelStep", &GrowthFundState::visitedRedLabelStep);
}

void GrowthFundsData::Describe(Record<GrowthFundsData>& record) { record.Member(1, "_funds", &GrowthFundsData::funds); }

void GrowthFundPurchaseContent::Describe(Record<GrowthFundPurchaseContent>& record) {
    record.Code(1004);
    record.Member(1, "FundId", &GrowthFundPurchaseContent::fundId);
    record.Member(2, "MilestonesId", &GrowthFundPurchaseContent::milestonesId);
}

} // namespace vettle
