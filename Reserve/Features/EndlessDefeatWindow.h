#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The end of an endless battle, with the player's points.
class EndlessDefeatWindow : public WindowBase {
public:
    EndlessDefeatWindow() : WindowBase(Absent) {}
    bool CatchesTouches() const override { return true; }

private:
    void OnStateOpening() override;

    Part<Label> _earnedPointsText{this, "earnedPointsText"};
    Part<Button> _continueButton{this, "continueButton"};
};

} // namespace vettle
