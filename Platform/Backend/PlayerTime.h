#pragma once

#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

// The player's time, as his phone shows it. It never goes back, so it stays ahead of a phone whose clock was too far on
// for a while.
class PlayerTime {
public:
    PlayerTime(const WallClock& phone, ModelDuration ahead) : phone(phone), _ahead(ahead) {}

    EpochTime Now() const { // also while there is no connection, and the model stands still
        return EpochTime(std::chrono::floor<std::chrono::milliseconds>(phone.UtcNow())) + _ahead;
    }
    LocalTime OnPhone(EpochTime time) const { return phone.ToLocal(UtcTime((time - _ahead).ToChrono())); }

    const WallClock& phone;

private:
    ModelDuration _ahead;
};

} // namespace vettle
