#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

// The server's time: the device's, but it never goes back. When somebody sets the device back, the difference is added;
// when he sets it right again, that goes.
class ServerTime {
public:
    ServerTime() = default;
    ServerTime(EpochTime latest, ModelDuration ahead, EpochTime setAt) // as it was saved
        : _latest(latest), _ahead(ahead), _setAt(setAt) {}

    EpochTime AdvanceTo(EpochTime device) {
        const EpochTime last = _latest - _ahead; // what the device has shown then
        const ModelDuration step = device - last;
        // Nobody tells a clock that was set right from a long night. What makes good most of the difference does that.
        // Some set it right in several steps, but not over weeks: until it has run for a while, whatever is longer than
        // most people stay away is one of them.
        const bool isStep = step > kLongestNight && last - _setAt < kUntilTrusted;
        if (step < ModelDuration() || step * 2 > _ahead || isStep) Set(device);
        return _latest = device + _ahead;
    }
    ModelDuration Ahead() const { return _ahead; } // of the device
    EpochTime SetAt() const { return _setAt; }     // by the device's new time

private:
    void Set(EpochTime device) {
        const ModelDuration before = std::exchange(_ahead, std::max(_latest - device, ModelDuration()));
        if (std::max(_ahead - before, before - _ahead) > kDrift) _setAt = device;
    }

    static constexpr ModelDuration kLongestNight{std::chrono::hours(14 * 24)};
    static constexpr ModelDuration kUntilTrusted{std::chrono::hours(7 * 24)};
    static constexpr ModelDuration kDrift{std::chrono::minutes(1)}; // which a device makes good by itself

    EpochTime _latest;
    ModelDuration _ahead;
    EpochTime _setAt;
};

} // namespace vettle
