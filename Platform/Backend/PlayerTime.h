#pragma once

#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

// The player's time, which the device's clock shows. It never goes back: if the clock was set forward and then
// corrected, this time stays ahead.
class PlayerTime {
public:
    PlayerTime(const WallClock& phone, ModelDuration ahead) : phone(phone), _ahead(ahead) {}

    EpochTime Now() const { // also advances without a connection, when the model's time stands still
        return EpochTime(std::chrono::floor<std::chrono::milliseconds>(phone.UtcNow())) + _ahead;
    }
    LocalTime ToPhoneTime(EpochTime time) const { return phone.ToLocal(UtcTime((time - _ahead).ToChrono())); }

    const WallClock& phone;

private:
    ModelDuration _ahead;
};

} // namespace vettle
