#pragma once

#include "Platform/Engine/Core/Clock.h"

namespace vettle {

// By a curtain, or by what the player can put away: a pop-up, a talk, a film, a lost connection. A pop-up that takes no
// touches doesn't count, so that whoever is caught behind it gets out.
bool IsGameCovered();

// How long somebody waits for something to appear before he goes on without it. Ask it in each frame, or now and then:
// time while the game is covered doesn't count.
class Patience {
public:
    explicit Patience(Duration limit);
    bool IsOver();

private:
    Duration _left;
    Duration _asked;
};

} // namespace vettle
