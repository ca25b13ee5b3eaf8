#include "UI/Rewards/RewardCells.h"

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Services/GameServices.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/StaticData/LookData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Rewards/ItemInfo.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {
namespace {

// Creates a card for a module, and a plain cell for any other item.
RewardItemViewBase& CreateCell(std::shared_ptr<ItemViewModel> item, Node& parent) {
    if (std::get_if<ModuleItem>(&item->item) || dynamic_cast<const ModuleReward*>(item->Reward())) {
        auto& card = Build<ModuleCardItemView>(parent, "module");
        card.Show(std::move(item));
        return card;
    }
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
        const auto* const blueprint = reward->As<BlueprintReward>();
        const bool isNew = reward->As<ModuleReward>() || (blueprint && IsNewModule(blueprint->templateId));
        RewardItemViewBase& cell = CreateItemCell({.item = *reward, .isNew = isNew}, parent);
        cell.isShowTooltip = cell.isShowTooltip && options.isShowTooltip;
        cell.tooltipAnchorPosition = options.tooltipAnchorPosition;
        cell.tooltipSortingLayerOverride = options.tooltipSortingLayerOverride;
        cells.push_back(&cell);
    }
    CreateItemInfoGroup(cells);
    ShrinkToFit(parent);
    return cells;
}

void ShrinkToFit(const Node& place) {
    if (LayoutGroup* const group = place.GetLayoutGroup()) group->ShrinkToFit();
    constexpr float kSmall = 0.6f; // below this scale, normal amounts are unreadable
    if (place.scale->x >= kSmall) return;
    for (RewardItemView* const cell : place.FindAllBelow<RewardItemView>()) cell->EnlargeAmount();
}

RewardItemViewBase& CreateItemCell(ItemViewModel item, Node& parent) {
    return CreateCell(std::make_shared<ItemViewModel>(std::move(item)), parent);
}

void CreateItemInfoGroup(const std::vector<RewardItemViewBase*>& cells) {
    const auto group = std::make_shared<ItemInfoGroup>();
    for (RewardItemViewBase* cell : cells) {
        if (!cell->model || !HasItemInfo(*cell->model)) continue;
        cell->SetItemInfoGroup(group, static_cast<int>(group->size()));
        group->push_back(cell->model);
    }
}

std::vector<RewardItemViewBase*> ReplaceRewardCells(const List<Poly<PlayerReward>>& rewards, Node& parent,
                                                    const RewardCellOptions& options) {
    for (Node* child : parent.Children()) child->DestroyAtOnce();
    return CreateRewardCells(rewards, parent, options);
}

void ShowSmallRewards(const List<Poly<PlayerReward>>& rewards, Label& line, Node& cells,
                      const RewardCellOptions& options) {
    std::string text;
    bool isLine = true;
    for (const Poly<PlayerReward>& reward : rewards) {
        const auto* const linked = reward.As<ICurrencyStaticDataLinkedReward>();
        const CurrencyStaticData* const look =
            linked ? Services().metaRewards.GetStaticDataByMetaReward(*linked) : nullptr;
        isLine = isLine && look;
        if (look) text += Format("<sprite name={0}>\u00a0{1}   ", look->sprite, FormattedAmount(linked->amount));
    }
    line.text = isLine ? text : "";
    ReplaceRewardCells(isLine ? List<Poly<PlayerReward>>(Empty) : rewards, cells, options);
}

} // namespace vettle
