#pragma once

#include "UI/Rewards/TrophyStageItem.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

VETTLE_ENUM(TrophyStageItemState, None = 0, Locked, Claim, ClaimPrevious, Claimed);

// A level beside the road, with the part of the road that leads to the next level.
class TrophyRoadItem : public TrophyStageItem {
public:
    Event<> claimClicked;

    void Show(const TrophyRoadLevelConfig& level) override;
    int Level() const { return _level; }
    int RequiredExperience() const { return _requiredExperience; }

    void SetState(TrophyStageItemState state);
    TrophyStageItemState State() const { return _state; }
    void SetRemainingExperience(int experience);                  // for the tooltips; call it after `SetState`
    void ExtendRoadTo(const TrophyRoadItem& next, float between); // draws the road from this plate to the next one
    void ShowProgress(float share) { _fill->fillAmount = _shine->fillAmount = share; }
    float PointOnRoad(float share) const; // distance from the left edge of this item
    float ClaimButtonWidth() const;       // 0 while it is hidden

private:
    void OnCreated() override;
    void Arrange();
    void OnButtonPressed();
    std::string RemainingExperienceText() const;
    TooltipPayload CreateTooltip(const LocalizationKey& title, const LocalizationKey& description) const;

    Part<Button> _button{this, "button"}; // covers the whole item
    Part<View> _bar{this, "bar"};
    Part<Image> _fill{this, "fill", Required, "bar"};
    Part<Image> _shine{this, "shine", Required, "bar"};
    Part<Image> _boardLight{this, "boardLight"}; // shown when the rewards can be claimed
    Part<Image> _board{this, "board"};           // behind the rewards
    Part<Label> _levelText{this, "levelText", Required, "board"};
    Part<View> _claimState{this, "claimState"};
    Part<View> _claimPreviousState{this, "claimPreviousState"};
    Part<View> _claimedState{this, "claimedState"};
    Part<View> _lockedState{this, "lockedState"};
    Part<Button> _claimButton{this, "claimButton", Required, "claimState"};
    Part<Label> _experienceText{this, "experienceText", Required, "lockedState"}; // that the level needs
    Setting<float> _margin{this, "margin", 60};                                   // beside the rewards
    Setting<float> _head{this, "head", 66};                                       // above them
    Setting<float> _minWidth{this, "minWidth", 560};

    std::shared_ptr<const TrophyRoadScrollItemData> _data; // null for a level without a landmark
    TrophyStageItemState _state{};
    int _level = 0;
    int _requiredExperience = 0;
    int _remainingExperience = 0;
    float _roadLength = 0;
};

} // namespace vettle
