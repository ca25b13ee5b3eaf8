#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Services/StaticData/SoundData.h"

namespace vettle {

// A button that is heard, for those whose listeners play no sound of their own.
class ButtonAudioClicker : public Button {
protected:
    void OnPressed() override;

private:
    Setting<GameSound> _sound{this, "sound", GameSound::ClickDefault};
};

} // namespace vettle
