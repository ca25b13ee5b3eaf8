#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {
namespace {

using Fund = GrowthFundConfig;
using Milestones = GrowthFundMilestonesConfig;

std::string NameOf(const Poly<GrowthFundModeLink>& mode) { return mode ? mode->Name() : ""; }

void CheckProduct(const SharedGameConfig& config, const Fund& fund, std::set<StoreProductId>& used,
                  const SheetReport& report) {
    const auto error = [&](const char* text) {
        report.Error(fund.growthFundId, "ProductId", text, "ProductId", fund.productId, "InAppProducts");
    };
    const InAppProductInfo* product = config.inAppProducts.Find(fund.productId);
    if (!product) return error("{0} '{1}' is missing in {2}");
    if (!product->hasDynamicContent) error("{0} '{1}' must have dynamic content");
    if (!used.insert(fund.productId).second) error("{0} '{1}' is already used by another fund");
}

void CheckFund(const SharedGameConfig& config, const Fund& fund, const SheetReport& report) {
    const auto* tower = fund.mode.As<TowerGrowthFundModeLink>();
    if (!fund.mode) report.Error(fund.growthFundId, "Mode", "Mode is missing");
    if (tower && !config.towerConfig.ContainsKey(tower->towerId))
        report.Error(fund.growthFundId, "Mode", "{0} references tower '{1}', which is missing in {2}", "Mode",
                     tower->towerId, "TowerConfig");
    if (IsAbsentOrEmpty(fund.staticDataAssetKey))
        report.Error(fund.growthFundId, "StaticDataAssetKey",
                     "StaticDataAssetKey is empty, so the fund's static data can never be loaded");
    if (!fund.milestonesConfig)
        report.Error(fund.growthFundId, "MilestonesConfig", "MilestonesConfig is missing");
    else if (fund.milestonesConfig.IsResolved() && fund.milestonesConfig->IsDeleted())
        report.Error(fund.growthFundId, "MilestonesConfig",
                     "{0} is the deleted sentinel '{1}', point it at a live milestones config", "MilestonesConfig",
                     kDeletedGrowthFundRow);
}

void CheckPrecursor(const Fund& fund, const Fund& precursor, const SheetReport& report) {
    const std::string mode = NameOf(fund.mode);
    if (precursor.IsDeleted() || NameOf(precursor.mode) != mode)
        return report.Error(fund.growthFundId, "Precursor", "{0} '{1}' must be a live fund of {2}", "Precursor",
                            precursor.growthFundId, mode);
    const Milestones *before = precursor.milestonesConfig.Get(), *current = fund.milestonesConfig.Get();
    if (!before || !current || before->milestones.IsEmpty() || current->milestones.IsEmpty()) return;
    const Owned<GrowthFundMilestone>&last = before->milestones.Last(), &first = current->milestones.First();
    if (last && first && first->requirement <= last->requirement)
        report.Error(fund.growthFundId, "MilestonesConfig",
                     "Starts at requirement {0}, which must be above the last requirement of {1} '{2}'",
                     first->requirement, "Precursor", precursor.growthFundId);
}

// The funds of a mode form one chain. The first fund has no precursor.
void CheckChains(const SharedGameConfig& config, const SheetReport& report) {
    std::vector<const Fund*> live;
    for (const Fund& fund : config.growthFunds)
        if (!fund.IsDeleted()) live.push_back(&fund);

    struct Starts {
        int count = 0;
        std::string ids;
    };
    OrderedMap<std::string, Starts> startsByMode;
    for (const Fund* fund : live) {
        const auto followers =
            std::ranges::count_if(live, [&](const Fund* other) { return other->precursor.Get() == fund; });
        if (followers > 1)
            report.Error(fund->growthFundId, "Precursor", "Is the {0} of {1} funds, a chain can't branch", "Precursor",
                         followers);
        if (fund->precursor.IsResolved()) CheckPrecursor(*fund, *fund->precursor, report);
        if (!fund->mode || fund->precursor) continue;
        Starts& starts = startsByMode[NameOf(fund->mode)];
        starts.ids += (starts.count++ > 0 ? ", " : "") + fund->growthFundId.String();
    }
    for (const auto& [mode, starts] : startsByMode)
        if (starts.count > 1)
            report.Error("", "Precursor", "Funds {0} all start a chain for {1}, a mode has one chain", starts.ids,
                         mode);
}

bool IsAmongMilestones(const PlayerReward& featured, const Milestones& milestones) {
    return std::ranges::any_of(milestones.milestones, [&](const Owned<GrowthFundMilestone>& milestone) {
        return milestone && std::ranges::any_of(milestone->rewards, [&](const Poly<PlayerReward>& reward) {
                   return reward && !reward->MergedWith(featured).IsNull();
               });
    });
}

void CheckMilestones(const Milestones& row, const SheetReport& report) {
    if (row.milestones.IsEmpty()) return report.Error(row.growthFundMilestonesId, "Milestones", "Milestones is empty");
    int previous = 0;
    for (int i = 0; i < row.milestones.Size(); ++i) {
        const GrowthFundMilestone milestone = row.milestones[i] ? *row.milestones[i] : GrowthFundMilestone();
        if (milestone.requirement <= previous)
            report.Error(row.growthFundMilestonesId, "Milestones", "Milestone {0} requirement {1} must be above {2}", i,
                         milestone.requirement, previous);
        if (!HasShowableCount(milestone.rewards))
            report.Error(row.growthFundMilestonesId, "Milestones", "Milestone {0} has {1} rewards, expected 1 to {2}",
                         i, milestone.rewards.Size(), kMaxShownRewards);
        previous = milestone.requirement;
    }
    if (!HasShowableCount(row.featuredRewards))
        return report.Error(row.growthFundMilestonesId, "FeaturedRewards", "{0} has {1} rewards, expected 1 to {2}",
                            "FeaturedRewards", row.featuredRewards.Size(), kMaxShownRewards);
    for (const Poly<PlayerReward>& featured : row.featuredRewards)
        if (!featured || !IsAmongMilestones(*featured, row))
            report.Error(row.growthFundMilestonesId, "FeaturedRewards", "Featured {0} matches no milestone reward",
                         featured ? GetKindName(*featured) : "");
}

} // namespace

void ValidateGrowthFunds(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "GrowthFunds");
    std::set<StoreProductId> used;
    for (const Fund& fund : config.growthFunds) {
        if (fund.IsDeleted()) continue;
        CheckFund(config, fund, report);
        CheckProduct(config, fund, used, report);
    }
    CheckChains(config, report);
}

void ValidateGrowthFundMilestones(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "GrowthFundMilestones");
    for (const Milestones& row : config.growthFundMilestones)
        if (!row.IsDeleted()) CheckMilestones(row, report);
}

} // namespace vettle
