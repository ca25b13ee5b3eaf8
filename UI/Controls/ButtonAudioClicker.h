#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

// A button that is heard, for those whose listeners play no sound of their own.
class ButtonAudioClicker : public Button {
protected:
    void OnPressed() override;
};

} // namespace vettle
