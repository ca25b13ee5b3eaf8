#pragma once

#include "Platform/Values/List.h"
#include "UI/Rewards/RewardItemViewBase.h"

namespace vettle {

class Label;

struct RewardCellOptions {
    TooltipAnchorPosition tooltipAnchorPosition = TooltipAnchorPosition::MiddleLeft;
    std::optional<SortingLayer> tooltipSortingLayerOverride = {};
    bool isShowTooltip = true; // false: a tap only raises the cell's event
};

// Creates a cell for each reward below `parent`, whose layout places them. The order is: new modules, blueprints,
// artifacts, boxes, currencies, unlocks. A tap on a cell opens the item info, which can switch to the other cells. If
// the place has too little room, the cells shrink.
//     CreateRewardCells(rewards, *_rewardsPlace);
std::vector<RewardItemViewBase*> CreateRewardCells(const List<Poly<PlayerReward>>& rewards, Node& parent,
                                                   const RewardCellOptions& options = {});

// The same, but replaces everything below `parent`.
std::vector<RewardItemViewBase*> ReplaceRewardCells(const List<Poly<PlayerReward>>& rewards, Node& parent,
                                                    const RewardCellOptions& options = {});

// For places with little room. Shows the rewards in one line of pictures and amounts. If one of the rewards needs a
// cell, all are shown in cells.
void ShowSmallRewards(const List<Poly<PlayerReward>>& rewards, Label& line, Node& cells,
                      const RewardCellOptions& options = {});

// Shrinks cells that were added one by one, so that they fit their place.
void ShrinkToFit(const Node& place);

// Creates a single cell without a group. A tap on it shows a tooltip.
RewardItemViewBase& CreateItemCell(ItemViewModel item, Node& parent);

// Lets the item info switch between these cells, in this order. Unlocks are left out: their tooltip says everything
// about them.
void CreateItemInfoGroup(const std::vector<RewardItemViewBase*>& cells);

} // namespace vettle
