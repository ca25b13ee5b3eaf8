#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// Shows the campaign level, its difficulty and its rewards before the battle.
class RewardsPanelComponent : public View {
public:
    void OpenPanel();
    void ClosePanel();
    bool IsPanelActive() const { return IsActive(); }

    bool CatchesTouches() const override { return true; }

private:
    void OnCreated() override;
    void ShowLevel();
    Task<> ShowRewardsAsync();

    Latest _filling;
    Part<Button> _closeBackgroundButton{this, "closeBackgroundButton"};
    Part<View> _panel{this, "panel"};
    Part<Label> _levelNameText{this, "levelNameText", Required, "panel"};
    Part<Label> _levelStageText{this, "levelStageText", Required, "panel"};
    PartList<Image> _difficulties{this, "difficulties", 3, "panel"}; // one lit icon for each step of difficulty
    Part<View> _rewardsContainer{this, "rewardsContainer", Required, "panel"};
    Part<Button> _okButton{this, "okButton", Required, "panel"};
    Part<Button> _closeButton{this, "closeButton", Required, "panel"};
};

} // namespace vettle
