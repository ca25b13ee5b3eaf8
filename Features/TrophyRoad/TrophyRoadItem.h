#pragma once

#include "UI/Rewards/TrophyStageItem.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

VETTLE_ENUM(TrophyStageItemState, None = 0, Locked, Claim, ClaimPrevious, Claimed);

// A level beside the road, and the piece of road to the next one.
class TrophyRoadItem : public TrophyStageItem {
public:
    Event<> claimClicked;

    void Show(const TrophyRoadLevelConfig& level) override;
    int Level() const { return _level; }
    int RequiredExperience() const { return _requiredExperience; }

    void SetState(TrophyStageItemState state);
    TrophyStageItemState State() const { return _state; }
    void SetRemainingExperience(int experience);             // after its state; tooltips tell it
    void ReachTo(const TrophyRoadItem& next, float between); // from the middle of this plate to that of the next one
    void ShowProgress(float share) { _fill->fillAmount = _shine->fillAmount = share; }
    float PointOnRoad(float share) const; // from its left edge
    float ClaimButtonWidth() const;       // of the one above the road, while it waits there

private:
    void OnCreated() override;
    void Arrange();
    void OnButtonPressed();
    std::string RemainingExperienceText() const;
    TooltipPayload At(const LocalizationKey& title, const LocalizationKey& description) const;

    Part<Button> _button{this, "button"}; // all of it
    Part<View> _bar{this, "bar"};
    Part<Image> _fill{this, "fill", Required, "bar"};
    Part<Image> _shine{this, "shine", Required, "bar"};
    Part<Image> _boardLight{this, "boardLight"}; // while they wait
    Part<Image> _board{this, "board"};           // behind the rewards
    Part<Label> _levelText{this, "levelText", Required, "board"};
    Part<View> _claimState{this, "claimState"};
    Part<View> _claimPreviousState{this, "claimPreviousState"};
    Part<View> _claimedState{this, "claimedState"};
    Part<View> _lockedState{this, "lockedState"};
    Part<Button> _claimButton{this, "claimButton", Required, "claimState"};
    Part<Label> _experienceText{this, "experienceText", Required, "lockedState"}; // that it takes
    Setting<float> _margin{this, "margin", 60};                                   // beside the rewards
    Setting<float> _head{this, "head", 66};                                       // above them
    Setting<float> _minWidth{this, "minWidth", 560};

    std::shared_ptr<const TrophyRoadScrollItemData> _data; // of the landmark
    TrophyStageItemState _state{};
    int _level = 0;
    int _requiredExperience = 0;
    int _remainingExperience = 0;
    float _roadLength = 0;
};

} // namespace vettle
