#pragma once

#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

// The sound and the vibration that confirm a press.
inline void GivePressFeedback(GameSound sound, HapticPreset haptic = HapticPreset::SoftImpact) {
    Services().audio.PlaySound(sound);
    Services().vibration.PlayPreset(haptic);
}

} // namespace vettle
