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
        // Nobody tells a clock that was set right from a long night. What makes good most of the difference does that.
        const bool isSet = step < ModelDuration() || step * 2 > _ahead;
        if (isSet) _ahead = std::max(_latest - device, ModelDuration());
        return _latest = device + _ahead;
    }
    ModelDuration Ahead() const { return _ahead; } // of the device

private:
    EpochTime _latest;
    ModelDuration _ahead;
};

} // namespace vettle
