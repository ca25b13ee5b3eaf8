#include "UI/Rewards/RewardItemViewBase.h"

#include "Services/GameServices.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

void RewardItemViewBase::SetItemInfoGroup(std::shared_ptr<const ItemInfoGroup> group, int index) {
    _itemInfoGroup = std::move(group);
    _itemInfoIndex = index;
}

void RewardItemViewBase::SetInteractable(bool isInteractable) {
    interactable = isInteractable;
    catchesTouches = isInteractable;
}

void RewardItemViewBase::SetClaimedState(RewardClaimState state) {
    if (model) model->claimState = state;
    _readyToClaimView->SetActive(state == RewardClaimState::ReadyToClaim);
    _claimedView->SetActive(state == RewardClaimState::Claimed);
}

void RewardItemViewBase::SetSelectionState(bool isSelected, bool isHighlighted) {
    _claimedView->SetActive(isSelected);
    _readyToClaimView->SetActive(isHighlighted);
}

void RewardItemViewBase::MarkReceived() {
    if (model) model->claimState = RewardClaimState::Claimed;
}

std::string RewardItemViewBase::GetLocalizedName() const { return Translate(look.name, look.value); }
std::string RewardItemViewBase::GetLocalizedDescription() const { return Translate(look.description, look.value); }

// Who is told of the tap may claim the reward: whether it explains is decided before.
void RewardItemViewBase::OnPressed() {
    const bool isWaiting = model && model->claimState == RewardClaimState::ReadyToClaim;
    const bool explains = isShowTooltip && !isWaiting;
    Button::OnPressed();
    if (explains && Exists()) ShowTooltip();
}

void RewardItemViewBase::ShowTooltip() {
    const TooltipPayload payload{.name = GetLocalizedName(),
                                 .description = GetLocalizedDescription(),
                                 .anchorPosition = tooltipAnchorPosition,
                                 .tooltipSortingLayerOverride = tooltipSortingLayerOverride};
    UITooltipManager& tooltips = Services().tooltips;
    if (tooltipDescriptionHighlightText.empty())
        tooltips.ShowTooltipForRect<PreloadedUITooltip>(GetItemRectForHint(), payload);
    else
        tooltips.ShowTooltipForRect<UITooltipDescriptionHighlight>(GetItemRectForHint(),
                                                                   {payload, tooltipDescriptionHighlightText});
}

} // namespace vettle
