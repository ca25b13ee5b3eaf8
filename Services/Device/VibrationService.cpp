#include "Services/Device/VibrationService.h"

#include "Platform/Device/Preferences.h"
#include "Services/Scene/UpdateService.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

constexpr const char* kVibrationState = "Settings.VibrationState";

VibrationService::VibrationService(UpdateService& update, Preferences& preferences, Haptics& haptics)
    : _preferences(preferences), _haptics(haptics) {
    update.onUpdate.Add<&VibrationService::Update>(*this);
    if (preferences.Has(kVibrationState))
        _vibrationState = preferences.GetInt(kVibrationState) == 1;
    else
        SetVibrationState(false);
}

void VibrationService::PlayPreset(HapticPreset preset) {
    if (!_vibrationState || std::exchange(_isVibrationPlaying, true)) return;
    _haptics.Play(preset);
}

void VibrationService::SetVibrationState(bool isOn) {
    _vibrationState = isOn;
    _preferences.SetInt(kVibrationState, isOn ? 1 : 0);
}

void VibrationService::Update() {
    if (!_vibrationState) return;
    _currentTimerValue += Loop::Current().clocks.Delta();
    if (_currentTimerValue <= GameConfig::IntervalBetween) return;
    _currentTimerValue = 0;
    _isVibrationPlaying = false;
}

} // namespace vettle
