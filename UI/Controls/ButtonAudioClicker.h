#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

// A button that plays a sound, for buttons whose listeners play none.
class ButtonAudioClicker : public Button {
protected:
    void OnPressed() override;

private:
    Setting<GameSound> _sound{this, "sound", GameSound::ClickDefault};
};

} // namespace vettle
