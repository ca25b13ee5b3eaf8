#include "UI/Rewards/RewardCells.h"

#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {
namespace {

RewardItemViewBase& CreateCell(const Poly<PlayerReward>& reward, Node& parent) {
    auto item = std::make_shared<ItemViewModel>(ItemViewModel{reward});
    const auto* const blueprint = reward.As<BlueprintReward>();
    item->isNew = reward.As<ModuleReward>() || (blueprint && IsNewModule(blueprint->templateId));
    auto& cell = Build<RewardItemView>(parent, "reward");
    cell.Show(std::move(item));
    return cell;
}

} // namespace

std::vector<RewardItemViewBase*> CreateRewardCells(const List<Poly<PlayerReward>>& rewards, Node& parent,
                                                   const RewardCellOptions& options) {
    std::vector<const Poly<PlayerReward>*> ordered;
    for (const Poly<PlayerReward>& reward : rewards)
        if (!reward.IsNull()) ordered.push_back(&reward);
    std::ranges::stable_sort(ordered, {}, [](const Poly<PlayerReward>* reward) { return GroupOf(**reward); });
    std::vector<RewardItemViewBase*> cells;
    for (const Poly<PlayerReward>* reward : ordered) {
        RewardItemViewBase& cell = CreateCell(*reward, parent);
        cell.isShowTooltip = cell.isShowTooltip && options.isShowTooltip;
        cell.tooltipAnchorPosition = options.tooltipAnchorPosition;
        cell.tooltipSortingLayerOverride = options.tooltipSortingLayerOverride;
        cells.push_back(&cell);
    }
    CreateItemInfoGroup(cells);
    return cells;
}

void CreateItemInfoGroup(const std::vector<RewardItemViewBase*>& cells) {
    const auto group = std::make_shared<ItemInfoGroup>();
    for (RewardItemViewBase* cell : cells) {
        if (!cell->model) continue;
        cell->SetItemInfoGroup(group, static_cast<int>(group->size()));
        group->push_back(cell->model);
    }
}

} // namespace vettle
