#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/UI/Button.h"
#include "UI/Items/ItemFrame.h"
#include "UI/Rewards/ItemViewModel.h"
#include "UI/Rewards/RewardTraits.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

// A cell that shows an item. A tap explains the item. If the reward is ready to claim, a tap only calls the listeners.
class RewardItemViewBase : public Button {
public:
    std::shared_ptr<ItemViewModel> model; // null if the item is unknown; a tap then explains nothing
    bool isShowTooltip = true;
    TooltipAnchorPosition tooltipAnchorPosition = TooltipAnchorPosition::MiddleLeft;
    std::optional<SortingLayer> tooltipSortingLayerOverride;
    std::string tooltipDescriptionHighlightText; // a second sentence in a brighter colour

    // A tap then opens the item info, which can switch to the other items of the group.
    void SetItemInfoGroup(std::shared_ptr<const ItemInfoGroup> group, int index);
    void SetInteractable(bool isInteractable);
    void KeepColorsWhenDisabled();
    void SetClaimedState(RewardClaimState state);
    // uses the marks of claimed and of claimable rewards for a selection
    void SetSelectionState(bool isSelected, bool isHighlighted);
    void MarkReceived();     // sets the state `Claimed` without the mark
    void UpdateIsNewLabel(); // for blueprints, because the player may have received the module

    Motion Arrive(); // the cell appears with a flash; it is invisible until this motion plays

    Rarity GetItemRarity() const { return look.rarity; }
    std::string GetLocalizedName() const;
    std::string GetLocalizedDescription() const;

protected:
    RewardItemViewBase() { text = ""; }
    void OnPressed() override;
    virtual Node& GetItemRectForHint() { return *this; }
    void ShowNewMark() { _newMark->SetActive(model && model->isNew); }

    RewardLook look;
    Part<ItemFrame> frame{this, "frame"};

private:
    void ShowTooltip();

    std::shared_ptr<const ItemInfoGroup> _itemInfoGroup;
    int _itemInfoIndex = 0;
    Part<Image> _claimedView{this, "claimedView"};
    Part<Image> _flash{this, "flash"};
    Part<Image> _newMark{this, "newMark"};
};

} // namespace vettle
