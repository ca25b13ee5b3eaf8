#pragma once

#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

// How fast the game's clock runs: faster in a sped-up battle, not at all while somebody talks.
class TimeScaleService : public Service, public IResettable {
public:
    void SetTimeScale(float value); // also while paused
    bool IsTimeSpeedUp() const { return _currentTimeScale > 1.0f; }

    void Pause(); // a second one makes `Resume` go back to a standstill
    void Resume();
    void ResetState() override { SetTimeScale(1.0f); }

private:
    float _currentTimeScale = 1.0f;
};

} // namespace vettle
