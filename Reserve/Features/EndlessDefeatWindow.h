#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The end of a battle that nobody wins: how far the player has come.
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
