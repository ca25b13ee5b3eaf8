#include "UI/Controls/ButtonAudioClicker.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

void ButtonAudioClicker::OnPressed() {
    Services().audio.PlaySound(GameSound::ClickDefault);
    Button::OnPressed();
}

} // namespace vettle
