#pragma once

#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

// The speed of the game's clock: faster in a sped-up battle, stopped during dialogues.
class TimeScaleService : public Service, public IResettable {
public:
    void SetTimeScale(float value); // takes effect even while paused
    bool IsTimeSpeedUp() const { return _currentTimeScale > 1.0f; }

    void Pause(); // after two calls, `Resume` leaves the clock stopped
    void Resume();
    void ResetState() override { SetTimeScale(1.0f); }

private:
    float _currentTimeScale = 1.0f;
};

} // namespace vettle
