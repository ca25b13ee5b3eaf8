#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

class FrameRateService : public Service {
public:
    FrameRateService() { SetFrameRate(GameConfig::MaxFrameRate); }
    void SetFrameRate(int framesPerSecond) { Loop::Current().targetFrameRate = framesPerSecond; }
};

} // namespace vettle
