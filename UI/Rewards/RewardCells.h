#pragma once

#include "Platform/Values/List.h"
#include "UI/Rewards/RewardItemViewBase.h"

namespace vettle {

class Label;

struct RewardCellOptions {
    TooltipAnchorPosition tooltipAnchorPosition = TooltipAnchorPosition::MiddleLeft;
    std::optional<SortingLayer> tooltipSortingLayerOverride = {};
    bool isShowTooltip = true; // no: a tap tells `clicked` and no more
};

// A cell for each reward, below `parent`, whose layout places them: new modules first, then blueprints, artifacts,
// boxes, currencies and unlocks. A tap on one explains it and can go on to the others. A row or column of more than
// its place has room for becomes smaller.
//     CreateRewardCells(rewards, *_rewardsPlace);
std::vector<RewardItemViewBase*> CreateRewardCells(const List<Poly<PlayerReward>>& rewards, Node& parent,
                                                   const RewardCellOptions& options = {});

// The same, in place of all that stands there.
std::vector<RewardItemViewBase*> ReplaceRewardCells(const List<Poly<PlayerReward>>& rewards, Node& parent,
                                                    const RewardCellOptions& options = {});

// Where there is little room: pictures and amounts in one line, and cells only when one of them needs them.
void ShowSmallRewards(const List<Poly<PlayerReward>>& rewards, Label& line, Node& cells,
                      const RewardCellOptions& options = {});

// The same for cells that were put there one by one.
void ShrinkToFit(const Node& place);

// One cell, without a group: a tap shows a tooltip.
RewardItemViewBase& CreateItemCell(ItemViewModel item, Node& parent);

// Taps on these cells lead from one to the next, as they stand here. Unlocks have no more to tell than their
// tooltip, and stay out.
void CreateItemInfoGroup(const std::vector<RewardItemViewBase*>& cells);

} // namespace vettle
