#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

// The server's time, which follows the device's clock but never goes back. If the player sets the clock back,
// this time stays ahead of it. When the player corrects the clock, this time follows it again.
class ServerTime {
public:
    ServerTime() = default;
    ServerTime(EpochTime latest, ModelDuration ahead, EpochTime correctedAt) // from saved values
        : _latest(latest), _ahead(ahead), _correctedAt(correctedAt) {}

    EpochTime AdvanceTo(EpochTime device) {
        const EpochTime last = _latest - _ahead; // the device's clock at the last update
        const ModelDuration step = device - last;
        // If the clock jumps forward, the player either corrected it or was away. A jump that removes more than half of
        // the difference is a correction. Some players correct the clock in several steps. So until a week after the
        // last correction, a jump of more than two weeks also counts as one.
        const bool isPartialCorrection = step > kMaxAbsence && last - _correctedAt < kTrustPeriod;
        if (step < ModelDuration() || step * 2 > _ahead || isPartialCorrection) Set(device);
        return _latest = device + _ahead;
    }
    ModelDuration Ahead() const { return _ahead; }         // difference to the device's clock
    EpochTime CorrectedAt() const { return _correctedAt; } // time of the last correction, by the corrected clock

private:
    void Set(EpochTime device) {
        const ModelDuration before = std::exchange(_ahead, std::max(_latest - device, ModelDuration()));
        if (std::max(_ahead - before, before - _ahead) > kMaxDrift) _correctedAt = device;
    }

    static constexpr ModelDuration kMaxAbsence{std::chrono::hours(14 * 24)};
    static constexpr ModelDuration kTrustPeriod{std::chrono::hours(7 * 24)};
    static constexpr ModelDuration kMaxDrift{std::chrono::minutes(1)}; // devices correct smaller errors automatically

    EpochTime _latest;
    ModelDuration _ahead;
    EpochTime _correctedAt;
};

} // namespace vettle
