#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

// The server's time: the device's, but it never goes back. When somebody sets the device back, the difference is added;
// when he sets it right again, that goes.
class ServerTime {
public:
    ServerTime() = default;
    ServerTime(EpochTime latest, ModelDuration ahead) : _latest(latest), _ahead(ahead) {} // as it was saved

    EpochTime At(EpochTime device) {
        const ModelDuration step = device - (_latest - _ahead); // the device's own, since the last time
        // Nobody tells a clock that was set right from a long night. What makes good most of the difference does that,
        // and so does what is longer than most people stay away: some set it right in several steps.
        const bool isSet = step < ModelDuration() || step * 2 > _ahead || step > kLongestNight;
        if (isSet) _ahead = std::max(_latest - device, ModelDuration());
        return _latest = device + _ahead;
    }
    ModelDuration Ahead() const { return _ahead; } // of the device

private:
    static constexpr ModelDuration kLongestNight{std::chrono::hours(14 * 24)};

    EpochTime _latest;
    ModelDuration _ahead;
};

} // namespace vettle
