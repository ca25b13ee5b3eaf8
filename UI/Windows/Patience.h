#pragma once

#include "Platform/Engine/Core/Clock.h"

namespace vettle {

// How long somebody waits for something to appear before he goes on without it. Ask it in each frame, or now and then:
// time while the game is covered (`Foreground::IsCovered`) doesn't count.
class Patience {
public:
    explicit Patience(Duration limit);
    bool IsOver();

private:
    Duration _left;
    Duration _asked;
};

} // namespace vettle
