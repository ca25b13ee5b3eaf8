#pragma once

#include "Platform/Device/Haptics.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class Preferences;
class UpdateService;

// Plays short haptic effects if the player has enabled them, at most one in a tenth of a second.
class VibrationService : public Service {
public:
    VibrationService(UpdateService& update, Preferences& preferences, Haptics& haptics);

    void Vibrate() { PlayPreset(HapticPreset::LightImpact); }
    void PlayPreset(HapticPreset preset);

    bool GetVibrationState() const { return _vibrationState; }
    void SetVibrationState(bool isOn);

private:
    void Update();

    Preferences& _preferences;
    Haptics& _haptics;
    bool _vibrationState = false;
    bool _isVibrationPlaying = false;
    float _currentTimerValue = 0; // in seconds; runs continuously and does not restart with an effect
};

} // namespace vettle
