#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/Controls/ButtonAudioClicker.h"
#include "UI/Controls/FrameChangerComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The player's profile. If the player owns the frame for beta players, this window selects it.
class PlayerWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void SetupInfo();
    void SetupFrame();

    Part<FrameChangerComponent> _frameChanger{this, "frameChanger"};
    Part<Label> _namePlayer{this, "namePlayer"};
    Part<ButtonAudioClicker> _changeNameButton{this, "changeNameButton"};
    Part<Label> _playersPowerText{this, "playersPowerText"};
    Part<Label> _numbersOfRobotsText{this, "numbersOfRobotsText"};
    Part<Label> _numbersOfModulesText{this, "numbersOfModulesText"};
};

} // namespace vettle
