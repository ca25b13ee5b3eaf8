#pragma once

#include "Platform/Engine/Core/Motion.h"
#include "Platform/Engine/UI/Button.h"
#include "UI/Items/ItemFrame.h"
#include "UI/Rewards/ItemViewModel.h"
#include "UI/Rewards/RewardTraits.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

// A cell that shows an item. A tap explains it, unless it waits to be claimed: then the tap is its owner's alone.
class RewardItemViewBase : public Button {
public:
    std::shared_ptr<ItemViewModel> model; // none: nothing is known of it, and a tap explains nothing
    bool isShowTooltip = true;
    TooltipAnchorPosition tooltipAnchorPosition = TooltipAnchorPosition::MiddleLeft;
    std::optional<SortingLayer> tooltipSortingLayerOverride;
    std::string tooltipDescriptionHighlightText; // a second, brighter sentence

    // From now on a tap opens the item info, which can go on to the others of the group.
    void SetItemInfoGroup(std::shared_ptr<const ItemInfoGroup> group, int index);
    void SetInteractable(bool isInteractable);
    void StayBright(); // also while it takes no tap: it only shows something then
    void SetClaimedState(RewardClaimState state);
    void SetSelectionState(bool isSelected, bool isHighlighted); // marked like those
    void MarkReceived();                                         // without a mark
    void UpdateIsNewLabel(); // of a blueprint, after the player may have got its module

    Motion Arrive(); // from nothing, with a flash; it is not to be seen before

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
