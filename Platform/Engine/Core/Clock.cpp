#include "Platform/Engine/Core/Clock.h"

#include "Platform/Engine/Core/Loop.h"

namespace vettle {

void Clocks::Advance(Duration passed) {
    const Duration scaled = timeScale == 1.0f ? passed : Duration(passed * static_cast<double>(timeScale));
    _real = {_real.now + passed, passed};
    _game = {_game.now + scaled, scaled};
}

Duration RealNow() { return Loop::Current().clocks.Now(Clock::Real); }

std::int64_t Stopwatch::ElapsedMilliseconds() const {
    return std::chrono::floor<std::chrono::milliseconds>(Now() - _start).count();
}

Duration Stopwatch::Now() {
    const Clocks& clocks = Loop::Current().clocks;
    return clocks.precise ? clocks.precise() : clocks.Now(Clock::Real);
}

} // namespace vettle
