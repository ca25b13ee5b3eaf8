#pragma once

#include "Platform/Values/EpochTime.h"

namespace vettle {

// The server's time: the device's, but it never goes back and never stands still. While the device shows less than it
// has shown before, the difference is added.
class ServerTime {
public:
    ServerTime() = default;
    ServerTime(EpochTime latest, ModelDuration ahead) : _latest(latest), _ahead(ahead) {} // as it was saved

    EpochTime At(EpochTime device) {
        _ahead = device >= _latest ? ModelDuration() : std::max(_ahead, _latest - device);
        return _latest = device + _ahead;
    }
    ModelDuration Ahead() const { return _ahead; } // of the device

private:
    EpochTime _latest;
    ModelDuration _ahead;
};

} // namespace vettle
