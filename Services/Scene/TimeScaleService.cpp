#include "Services/Scene/TimeScaleService.h"

namespace vettle {

static float& EngineTimeScale() { return Loop::Current().clocks.timeScale; }

void TimeScaleService::SetTimeScale(float value) { EngineTimeScale() = _currentTimeScale = value; }
void TimeScaleService::Pause() { _currentTimeScale = std::exchange(EngineTimeScale(), 0.0f); }
void TimeScaleService::Resume() { EngineTimeScale() = _currentTimeScale; }

} // namespace vettle
