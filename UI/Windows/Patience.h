#pragma once

#include "Platform/Engine/Core/Clock.h"

namespace vettle {

// A time limit for something that should appear. Call `IsOver` in each frame, or now and then. Time while the game is
// covered (`Foreground::IsCovered`) does not count.
class Patience {
public:
    explicit Patience(Duration limit);
    bool IsOver();

private:
    Duration _left;
    Duration _lastCheck;
};

} // namespace vettle
