#include "UI/Rewards/RewardItemViewBase.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/ItemInfo.h"
#include "UI/Rewards/RewardLists.h"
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
    KeepColorsWhenDisabled();
}

void RewardItemViewBase::KeepColorsWhenDisabled() {
    ButtonColors plain;
    plain.disabled = plain.normal;
    colors = plain;
}

void RewardItemViewBase::SetClaimedState(RewardClaimState state) {
    if (model) model->claimState = state;
    frame->isClaimable = state == RewardClaimState::ReadyToClaim;
    _claimedView->SetActive(state == RewardClaimState::Claimed);
}

void RewardItemViewBase::SetSelectionState(bool isSelected, bool isHighlighted) {
    _claimedView->SetActive(isSelected);
    frame->isClaimable = isHighlighted;
}

void RewardItemViewBase::MarkReceived() {
    if (model) model->claimState = RewardClaimState::Claimed;
}

void RewardItemViewBase::UpdateIsNewLabel() {
    const auto* const blueprint = model ? dynamic_cast<const BlueprintReward*>(model->Reward()) : nullptr;
    if (!blueprint) return;
    model->isNew = IsNewModule(blueprint->templateId);
    ShowNewMark();
}

Motion RewardItemViewBase::Arrive() {
    scale = Vector3(0, 0, 1);
    _flash->group.alpha = 1;
    Sequence arrival;
    arrival.Append(ScaleTo(*this, 1, Seconds(0.25)).With(Ease::OutBack));
    arrival.Insert(Seconds(0.1), FadeTo(*_flash, 0, Seconds(0.25)));
    return arrival;
}

std::string RewardItemViewBase::GetLocalizedName() const { return GetName(look); }
std::string RewardItemViewBase::GetLocalizedDescription() const { return GetDescription(look); }

// Reads the state before the listeners are called, because they may claim the reward.
void RewardItemViewBase::OnPressed() {
    const bool isClaimable = model && model->claimState == RewardClaimState::ReadyToClaim;
    const bool explains = isShowTooltip && !isClaimable;
    Button::OnPressed();
    if (!explains || !Exists()) return;
    if (_itemInfoGroup)
        ShowItemInfo(_itemInfoGroup, _itemInfoIndex);
    else
        ShowTooltip();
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
