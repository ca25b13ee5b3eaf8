#include "UI/Widgets/ButtonAudioClicker.h"

#include "Architecture/Audio/AudioService.h"
#include "Architecture/GameServices.h"

namespace vettle {

void ButtonAudioClicker::OnPressed() {
    Services().audio.PlaySound(GameSound::ClickDefault);
    Button::OnPressed();
}

} // namespace vettle
