#pragma once

#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

// What the player hears and feels when he has pressed something.
inline void GivePressFeedback(GameSound sound) {
    Services().audio.PlaySound(sound);
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
}

} // namespace vettle
