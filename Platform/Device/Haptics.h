#pragma once

namespace vettle {

enum class HapticPreset {
    Selection,
    Success,
    Warning,
    Failure,
    LightImpact,
    MediumImpact,
    HeavyImpact,
    RigidImpact,
    SoftImpact,
    None
};

// Short vibrations. A desktop can't vibrate, so it only counts them.
class Haptics {
public:
    void Play(HapticPreset preset) {
        if (preset != HapticPreset::None) ++played[preset];
    }

    std::map<HapticPreset, int> played;
};

} // namespace vettle
