#include "Features/TrophyRoad/TrophyRoadItem.h"

#include "Services/GameServices.h"
#include "Services/StaticData/RoadData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

// The look of a landmark that is still locked.
static MaterialPointer CreateLockedMaterial() {
    static constexpr Color kDusk{0.3f, 0.26f, 0.44f, 1};
    auto material = std::make_shared<Material>();
    material->Set("_Color", kDusk);
    return material;
}

void TrophyRoadItem::OnCreated() {
    _button->OnClick([this] { OnButtonPressed(); });
    _claimButton->OnClick([this] { claimClicked.Raise(); });
}

void TrophyRoadItem::Show(const TrophyRoadLevelConfig& level) {
    TrophyStageItem::Show(level);
    _data = GetLandmark(level);
    _level = level.level;
    _requiredExperience = level.experience;
    _levelText->text = Translate("common_text_lvl_amount", level.level);
    _claimButton->text = Translate(_data ? "feature_trophy_road_btn_unlock" : "common_btn_claim");
    _experienceText->text = "<sprite name=icon_xp> " + FormattedAmount(level.experience);
    Arrange();
}

void TrophyRoadItem::Arrange() {
    constexpr float kFrame = 24;
    constexpr float kLight = 12;
    Node* const shown = cells.empty() ? nullptr : cells.front()->Parent();
    const Vector2 board =
        shown ? shown->PreferredSize(1e6f) * shown->scale->x + Vector2{2, 2} * kFrame + Vector2{0, _head} : Vector2();
    _board->SetSize(board);
    _boardLight->SetSize(board + Vector2{2, 2} * kLight);
    layoutSize = Vector2(std::max(_minWidth.Get(), board.x + 2 * _margin), 0);
}

// A tap on rewards that can be claimed claims them. Before and after that, a tap on a reward explains it.
void TrophyRoadItem::SetState(TrophyStageItemState state) {
    using enum TrophyStageItemState;
    _state = state;
    _claimState->SetActive(state == Claim);
    _boardLight->SetActive(state == Claim && _board->IsActiveSelf());
    _claimPreviousState->SetActive(state == ClaimPrevious);
    _claimedState->SetActive(state == Claimed);
    _lockedState->SetActive(state == Locked);
    if (landmark) landmark->SetMaterial(state == Locked ? CreateLockedMaterial() : nullptr);
    plate->SetBox(state == Locked ? "roadPlateDark" : "roadPlate");
    _button->interactable = _data || state == Claim || state == ClaimPrevious;
    for (RewardItemViewBase* const cell : cells) {
        cell->SetInteractable(state != Claim);
        // The cards at a landmark are only a preview.
        if (state == Claimed && !_data) cell->SetClaimedState(RewardClaimState::Claimed);
    }
}

void TrophyRoadItem::SetRemainingExperience(int experience) {
    _remainingExperience = experience;
    for (RewardItemViewBase* const cell : cells) {
        cell->tooltipDescriptionHighlightText = RemainingExperienceText();
        cell->UpdateIsNewLabel();
    }
}

std::string TrophyRoadItem::RemainingExperienceText() const {
    if (_state == TrophyStageItemState::ClaimPrevious) return Translate("feature_trophy_road_hint_info_claim_prev");
    if (_remainingExperience < 1)
        return Translate(_data ? "feature_trophy_road_hint_unlocked" : "common_text_reward_is_claimed");
    return Translate("feature_trophy_road_txt_hint_left_xp", _remainingExperience);
}

TooltipPayload TrophyRoadItem::CreateTooltip(const LocalizationKey& title, const LocalizationKey& description) const {
    return {.name = Translate(title), .description = Translate(description)};
}

void TrophyRoadItem::OnButtonPressed() {
    using enum TrophyStageItemState;
    UITooltipManager& tooltips = Services().tooltips;
    if (_state == Claim) {
        claimClicked.Raise();
    } else if (_state == ClaimPrevious) {
        tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *plate, CreateTooltip("common_text_claim_previously", "feature_trophy_road_hint_info_claim_prev"));
    } else if (_data) {
        const TooltipPayload text = CreateTooltip(_data->lockedTooltipTitleKey, _data->lockedTooltipDescriptionKey);
        tooltips.ShowTooltipForRect<UITooltipDescriptionHighlight>(*plate, {text, RemainingExperienceText()});
    }
}

void TrophyRoadItem::ExtendRoadTo(const TrophyRoadItem& next, float between) {
    _roadLength = (layoutSize->x + next.layoutSize->x) / 2 + between;
    _bar->SetInsetFromLeft(layoutSize->x / 2, _roadLength);
}

float TrophyRoadItem::ClaimButtonWidth() const { return _claimState->IsActiveSelf() ? _claimButton->Size().x : 0; }

float TrophyRoadItem::PointOnRoad(float share) const { return layoutSize->x / 2 + _roadLength * share; }

} // namespace vettle
