#include "UI/Controls/ButtonAudioClicker.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

void ButtonAudioClicker::OnPressed() {
    Services().audio.PlaySound(_sound);
    Button::OnPressed();
}

} // namespace vettle
