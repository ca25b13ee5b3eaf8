#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// Celebrates a new module. It is opened with its reward.
class NewModuleRewardWindow : public WindowBase {
public:
    bool CatchesTouches() const override { return true; }

private:
    void OnStateOpening() override;

    Part<Label> _titleText{this, "titleText"};
    Part<RewardItemView> _module{this, "module"};
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _infoText{this, "infoText"};
    Part<Button> _nextButton{this, "nextButton"};
};

} // namespace vettle
