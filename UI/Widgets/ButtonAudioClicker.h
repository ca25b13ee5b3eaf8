#pragma once

#include "Architecture/Audio/AudioService.h"
#include "Architecture/GameServices.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// A button that is heard.
class ButtonAudioClicker : public Button {
protected:
    void OnPressed() override {
        Services().audio.PlaySound(GameSound::ClickDefault);
        Button::OnPressed();
    }
};

} // namespace vettle
