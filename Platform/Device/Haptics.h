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

// Short effects that are felt. A desktop has nothing to feel them with, so they are only counted.
class Haptics {
public:
    void Play(HapticPreset preset) {
        if (preset != HapticPreset::None) ++played[preset];
    }

    std::map<HapticPreset, int> played;
};

} // namespace vettle
